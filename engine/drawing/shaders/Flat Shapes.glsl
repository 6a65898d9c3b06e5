// Letters and other shapes from a sheet of distances to their edges: crisp at any size.
#include flat
#property sheet _Sheet

#vertex
out vec4 toPixelPart;
out float toPixelSoftness;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    paint(place, normal);
    toPixelPart = packedShade;
    toPixelSoftness = packedLook.x;
}

#fragment
in vec4 toPixelColor, toPixelPart;
in vec2 toPixelUv;
in float toPixelSoftness;
const float RANGE = 6;

void main() {
    float inside = (dot(textureLod(_Sheet, toPixelUv / textureSize(_Sheet, 0), 0), toPixelPart) * 2 - 1) * RANGE;
    vec2 across = dFdx(toPixelUv), along = dFdy(toPixelUv);
    float pixel = max(sqrt(max(dot(across, across), dot(along, along))), 1e-4);
    float cover = clamp((inside + pixel * 0.5) / (pixel + toPixelSoftness * RANGE), 0, 1);
    cover = mix(cover, cover * cover * (3 - 2 * cover), toPixelSoftness);
    result = vec4(toPixelColor.rgb, toPixelColor.a * cover);
}
