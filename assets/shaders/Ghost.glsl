// A see-through copy of a thing: where it goes, or where it lay.
#property color _HighlightColor 1 1 1 1
#property float _Visibility 1

#vertex
#include scene
#include corner
out vec4 toPixelColor;
out float toPixelFacing;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    toPixelFacing = dot(normal, normalize(eye.xyz - place));
    toPixelColor = vec4(_HighlightColor.rgb, _HighlightColor.a * clamp(_Visibility, 0, 1));
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
in vec4 toPixelColor;
in float toPixelFacing;

void main() {
    float edge = 1 - clamp(toPixelFacing, 0, 1);
    result = vec4(toPixelColor.rgb * (1 + 0.4 * edge * edge), toPixelColor.a * (0.2 + 0.65 * edge * edge * edge));
}
