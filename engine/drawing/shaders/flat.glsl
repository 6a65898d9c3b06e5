// Flat things in the world: lit like paper, or shown as they are.
#smooth
#property color _Color 1 1 1 1
#property float _Visibility 1

#vertex
#include scene
#include corner
out vec4 toPixelColor;
out vec2 toPixelUv;

void paint(vec3 place, vec3 normal) {
    vec3 toEye = eye.xyz - place;
    vec4 color = cornerColor() * _Color;
    float emit = packedLook.z * 4, flatness = isFlat();
    normal = dot(normal, toEye) < 0 ? -normal : normal;
    float share = (1 - flatness) * (emit > 0 ? 0.35 : 1);
    vec3 lit = color.rgb * (lightOn(place, normal) * share + max(emit, emit > 0 ? 0 : flatness));
    vec4 haze = fogAt(length(toEye));
    toPixelColor = vec4(mix(lit, haze.rgb, haze.a * (1 - flatness)), color.a * clamp(_Visibility, 0, 1));
    toPixelUv = uv;
    gl_Position = toScreen * vec4(place, 1);
}
