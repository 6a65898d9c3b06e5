// A screen wipe on the inside of layered spheres. It closes from behind the player towards the trophy, which lies along local Z.
#property float _Visibility 1

#vertex
#include scene
#include vertex
out vec3 vDirection, vAxis;
out float vVisibility;

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    vDirection = worldPos - eye.xyz;
    vAxis = vec3(OBJECT(0).z, OBJECT(1).z, OBJECT(2).z);
    vVisibility = _Visibility;
    gl_Position = toClip(worldPos);
}

#fragment
in vec3 vDirection, vAxis;
in float vVisibility;
const vec3 LIGHT = vec3(1, 0.86, 0.55), CENTRE = vec3(1, 0.97, 0.88);

void main() {
    float angle = acos(clamp(dot(normalize(vDirection), normalize(vAxis)), -1, 1));
    // Angular radius of the opening around the trophy, in radians.
    float hole = mix(1.1, -0.5, sqrt(clamp(vVisibility, 0, 1)));
    float opacity = smoothstep(hole, hole + 0.5, angle) * step(0.001, vVisibility);
    // Alpha per layer, chosen so that five layers together reach this opacity.
    fragColor = vec4(mix(CENTRE, LIGHT, clamp(angle, 0, 1)), 1 - pow(1 - min(opacity, 0.999), 0.2));
}
