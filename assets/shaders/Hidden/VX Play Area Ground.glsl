// A grid on the floor, fading by a mask that lies over the whole of it.
#property picture _MainTex
#property picture _MaskTex
#property float _Visibility 1

#vertex
#include scene
#include corner
out vec4 toPixelColor;
out vec4 toPixelUv;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    toPixelColor = cornerColor() * vec4(1, 1, 1, clamp(_Visibility, 0, 1));
    // Metres for the grid; for the mask, once across the whole area.
    toPixelUv = vec4(uv, step(0.001, uv));
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
in vec4 toPixelColor;
in vec4 toPixelUv;

void main() {
    result = toPixelColor * vec4(1, 1, 1, texture(_MainTex, toPixelUv.xy).a * texture(_MaskTex, toPixelUv.zw).a);
}
