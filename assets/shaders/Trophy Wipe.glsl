// The inside of a ball of light, in several thin layers. It closes from behind the player towards the trophy, which lies along its Z axis.
#property float _Visibility 1

#vertex
#include scene
#include corner
out vec3 toPixelWay, toPixelAxis;
out float toPixelVisibility;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    toPixelWay = place - eye.xyz;
    toPixelAxis = vec3(OBJECT(0).z, OBJECT(1).z, OBJECT(2).z);
    toPixelVisibility = _Visibility;
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
in vec3 toPixelWay, toPixelAxis;
in float toPixelVisibility;
const vec3 LIGHT = vec3(1, 0.86, 0.55), MIDDLE = vec3(1, 0.97, 0.88);

void main() {
    float off = acos(clamp(dot(normalize(toPixelWay), normalize(toPixelAxis)), -1, 1));
    // Radians from the trophy to where the light begins.
    float hole = mix(1.1, -0.5, sqrt(clamp(toPixelVisibility, 0, 1)));
    float cover = smoothstep(hole, hole + 0.5, off) * step(0.001, toPixelVisibility);
    // What the layers let through together is what one of this cover would.
    result = vec4(mix(MIDDLE, LIGHT, clamp(off, 0, 1)), 1 - pow(1 - min(cover, 0.999), 0.2));
}
