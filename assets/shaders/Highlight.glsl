// A second skin around a thing that can be taken: a line around its outline, and a gleam on edges that turn away.
#property color _HighlightColor 1 1 1 1
#property float _Visibility 1

#vertex
#include scene
#include corner
out vec4 toPixelColor;
out float toPixelFacing;
const float WIDTH = 0.0045;     // of the distance to the eye

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    vec3 toEye = eye.xyz - place;
    float distance = length(toEye);
    toPixelFacing = dot(normal, toEye) / distance;
    toPixelColor = vec4(_HighlightColor.rgb, _HighlightColor.a * clamp(_Visibility, 0, 1));
    // What faces away swells, and shows around what faces the eye.
    place += normal * (smoothstep(0.1, -0.15, toPixelFacing) * _Visibility * WIDTH * distance);
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
in vec4 toPixelColor;
in float toPixelFacing;

void main() {
    float edge = 1 - clamp(toPixelFacing, 0, 1), gleam = 0.06 + 0.6 * edge * edge * edge;
    vec3 bright = mix(toPixelColor.rgb, vec3(1), 0.6);
    result = toPixelFacing < 0 ? toPixelColor : vec4(bright, toPixelColor.a * gleam);
}
