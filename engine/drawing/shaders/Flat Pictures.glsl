// Textured canvas images. The texture is called _Sheet, like the shape atlas, so that both are set the same way.
#include flat
#property texture _Sheet

#vertex
void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    shadeVertex(worldPos, normal);
}

#fragment
in vec4 vColor;
in vec2 vUv;

void main() {
    vec4 texel = texture(_Sheet, vUv / textureSize(_Sheet, 0));
    fragColor = vColor * vec4(toLinear(texel.rgb), texel.a);
}
