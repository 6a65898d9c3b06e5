// The default shader of models, opaque and glass alike.
#fades
#include surface

#vertex
void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    shadeVertex(worldPos, normal);
}
