// The glow of a trophy: a shell that expands with _Scale, brightest at its rim.
#property float _Scale 0

#vertex
#include scene
#include vertex
out vec2 vGlow;
const float THICKNESS = 0.006;   // metres

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    vGlow = vec2(dot(normal, normalize(eye.xyz - worldPos)), _Scale * (0.85 + 0.15 * sin(eye.w * 9)));
    gl_Position = viewProjection * vec4(worldPos + normal * (THICKNESS * _Scale), 1);
}

#fragment
in vec2 vGlow;
const vec3 GOLD = vec3(1, 0.72, 0.25);

void main() {
    float edge = 1 - clamp(vGlow.x, 0, 1);
    fragColor = vec4(GOLD * (0.12 + edge * edge), vGlow.y);
}
