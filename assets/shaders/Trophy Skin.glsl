// Light that leaves a trophy: a skin that grows away from it, brightest at its edges.
#property float _Scale 0

#vertex
#include scene
#include corner
out vec2 toPixelGlow;
const float THICKNESS = 0.006;   // metres

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    toPixelGlow = vec2(dot(normal, normalize(eye.xyz - place)), _Scale * (0.85 + 0.15 * sin(eye.w * 9)));
    gl_Position = toScreen * vec4(place + normal * (THICKNESS * _Scale), 1);
}

#fragment
in vec2 toPixelGlow;
const vec3 GOLD = vec3(1, 0.72, 0.25);

void main() {
    float edge = 1 - clamp(toPixelGlow.x, 0, 1);
    result = vec4(GOLD * (0.12 + edge * edge), toPixelGlow.y);
}
