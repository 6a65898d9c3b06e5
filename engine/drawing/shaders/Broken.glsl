// Stands in for a shader that the graphics driver refuses.
#vertex
#include scene
#include corner
out vec3 toPixelColor;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    toPixelColor = cornerColor().rgb;
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
in vec3 toPixelColor;
void main() { result = vec4(toPixelColor, 1); }
