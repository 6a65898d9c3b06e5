// Light that stands on the edges of the play area and fades upwards by its vertex colours.
#property float _Visibility 1

#vertex
#include scene
#include corner
out vec4 toPixelColor;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    toPixelColor = cornerColor() * vec4(1, 1, 1, clamp(_Visibility, 0, 1));
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
in vec4 toPixelColor;
void main() { result = vec4(toPixelColor.rgb, toPixelColor.a * toPixelColor.a); }
