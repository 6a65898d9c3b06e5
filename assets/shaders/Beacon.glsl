// Light that rises from the floor. It grows as it becomes visible, is densest at its sides, and soft bands travel up in it.
#property color _Color 1 1 1 1
#property float _Visibility 1

#vertex
#include scene
#include corner
out vec4 toPixelColor;
out vec3 toPixelWay;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    float rise = clamp(position.y * 20, 0, 1);
    toPixelWay = vec3(rise, position.y * 8 - eye.w * 3, dot(normal, normalize(eye.xyz - place)));
    place.y += position.y * OBJECT(1).y * (_Visibility - 1);
    toPixelColor = cornerColor() * _Color * vec4(1, 1, 1, clamp(_Visibility, 0, 1));
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
in vec4 toPixelColor;
in vec3 toPixelWay;

void main() {
    float side = 1 - abs(toPixelWay.z), band = 0.5 + 0.5 * sin(toPixelWay.y);
    result = toPixelColor * vec4(1, 1, 1, mix(1, (0.5 + side * side) * (0.7 + 0.3 * band), toPixelWay.x));
}
