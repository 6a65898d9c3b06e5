// Everything solid or of glass that a modeller made.
#fades
#include surface

#vertex
void main() {
    vec3 place, normal;
    findPlace(place, normal);
    paint(place, normal);
}
