// A picture laid over flat shapes; it is known by the name that sheets of shapes have.
#include flat
#property picture _Sheet

#vertex
void main() {
    vec3 place, normal;
    findPlace(place, normal);
    paint(place, normal);
}

#fragment
in vec4 toPixelColor;
in vec2 toPixelUv;

void main() {
    vec4 picture = texture(_Sheet, toPixelUv / textureSize(_Sheet, 0));
    result = toPixelColor * vec4(toLinear(picture.rgb), picture.a);
}
