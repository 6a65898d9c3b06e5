// Glyphs and other shapes from a signed distance field atlas: crisp at any size.
#include flat
#property texture _Sheet

#vertex
out vec4 vChannelMask;
out vec2 vEdge;

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    shadeVertex(worldPos, normal);
    vChannelMask = packedBakedLight;
    // x: edge softness, y: brightness of the shape.
    vEdge = vec2(packedShading.x, sqrt(clamp(dot(vColor.rgb, vec3(0.2, 0.7, 0.1)), 0, 1)));
}

#fragment
in vec4 vColor, vChannelMask;
in vec2 vUv, vEdge;
const float RANGE = 6;

void main() {
    float inside = (dot(texture(_Sheet, vUv / textureSize(_Sheet, 0)), vChannelMask) * 2 - 1) * RANGE, softness = vEdge.x;
    vec2 across = dFdx(vUv), along = dFdy(vUv);
    // Pixel width measured across the edge, so that glyphs seen at an angle stay sharp in the direction that isn't foreshortened.
    vec2 slope = vec2(dFdx(inside), dFdy(inside)) + 1e-5;
    float pixel = clamp(length(across * slope.x + along * slope.y) / length(slope), 1e-4, 2 * RANGE);
    float coverage = clamp((inside + pixel * 0.5) / (pixel + softness * RANGE), 0, 1);
    // Linear blending thins dark strokes and swells bright ones: this correction gives both the same weight.
    float corrected = coverage * mix(2 - coverage, coverage, vEdge.y);
    coverage = mix(corrected, coverage * coverage * (3 - 2 * coverage), softness);
    fragColor = vec4(vColor.rgb, vColor.a * coverage);
}
