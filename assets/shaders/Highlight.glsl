// Overlay on an item that can be picked up: an outline and a rim light.
#property color _HighlightColor 1 1 1 1
#property float _Visibility 1
#keyword SEE_THROUGH

#vertex
#include scene
#include vertex
out vec4 vColor;
out float vFacing;
const float WIDTH = 0.0045;     // as a fraction of the distance to the eye

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    vec3 toEye = eye.xyz - worldPos;
    float distance = length(toEye);
    vFacing = dot(normal, toEye) / distance;
    vColor = vec4(_HighlightColor.rgb, _HighlightColor.a * clamp(_Visibility, 0, 1));
    // Back-facing vertices are pushed out along their normals to form the outline.
    worldPos += normal * (smoothstep(0.1, -0.15, vFacing) * _Visibility * WIDTH * distance);
    gl_Position = toClip(worldPos);
}

#fragment
in vec4 vColor;
in float vFacing;

void main() {
    float edge = 1 - clamp(vFacing, 0, 1), rim = 0.06 + 0.6 * edge * edge * edge;
    vec3 bright = mix(vColor.rgb, vec3(1), 0.6);
    float outline = vColor.a;
#ifdef SEE_THROUGH
    // Glass doesn't hide its far side, of which only the edge belongs to the outline.
    outline *= smoothstep(-0.45, -0.15, vFacing);
#endif
    fragColor = vFacing < 0 ? vec4(vColor.rgb, outline) : vec4(bright, vColor.a * rim);
}
