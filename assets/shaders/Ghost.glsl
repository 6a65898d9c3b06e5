// A transparent copy of an item, marking where it belongs or where it lay.
#property color _HighlightColor 1 1 1 1
#property float _Visibility 1

#vertex
#include scene
#include vertex
out vec4 vColor;
out float vFacing;

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    vFacing = dot(normal, normalize(eye.xyz - worldPos));
    vColor = vec4(_HighlightColor.rgb, _HighlightColor.a * clamp(_Visibility, 0, 1));
    gl_Position = toClip(worldPos);
}

#fragment
in vec4 vColor;
in float vFacing;

void main() {
    float edge = 1 - clamp(vFacing, 0, 1);
    fragColor = vec4(vColor.rgb * (1 + 0.4 * edge * edge), vColor.a * (0.2 + 0.65 * edge * edge * edge));
}
