// Letters and other shapes from a sheet of distances to their edges: crisp at any size.
#include flat
#property picture _Sheet

#vertex
out vec4 toPixelPart;
out vec2 toPixelEdge;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    paint(place, normal);
    toPixelPart = packedShade;
    // How far the edge fades, and how bright the shape is.
    toPixelEdge = vec2(packedLook.x, sqrt(clamp(dot(toPixelColor.rgb, vec3(0.2, 0.7, 0.1)), 0, 1)));
}

#fragment
in vec4 toPixelColor, toPixelPart;
in vec2 toPixelUv, toPixelEdge;
const float RANGE = 6;

void main() {
    float inside = (dot(texture(_Sheet, toPixelUv / textureSize(_Sheet, 0)), toPixelPart) * 2 - 1) * RANGE, softness = toPixelEdge.x;
    vec2 across = dFdx(toPixelUv), along = dFdy(toPixelUv);
    // A pixel's width straight across the edge: seen at a slant, letters stay sharp where they aren't foreshortened.
    vec2 slope = vec2(dFdx(inside), dFdy(inside)) + 1e-5;
    float pixel = clamp(length(across * slope.x + along * slope.y) / length(slope), 1e-4, 2 * RANGE);
    float cover = clamp((inside + pixel * 0.5) / (pixel + softness * RANGE), 0, 1);
    // Where light adds up, thin dark strokes fade and bright ones swell: this gives both the same weight.
    float weighed = cover * mix(2 - cover, cover, toPixelEdge.y);
    cover = mix(weighed, cover * cover * (3 - 2 * cover), softness);
    result = vec4(toPixelColor.rgb, toPixelColor.a * cover);
}
