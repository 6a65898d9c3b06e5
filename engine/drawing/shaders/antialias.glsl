// Post-process antialiasing that blurs along edges. A software rasterizer samples twice as fast without filtering,
// so edges are detected with nearest samples and only the two samples along the edge are bilinear.
#vertex
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4 - 1, 0, 1); }

#fragment
uniform sampler2D source, linearSource;
out vec4 fragColor;

void main() {
    vec2 pixel = 1.0 / textureSize(source, 0), at = gl_FragCoord.xy * pixel, x = vec2(pixel.x, 0), y = vec2(0, pixel.y);
    vec4 here = texture(source, at);
    // Green approximates luminance.
    float m = here.g, n = texture(source, at - y).g, s = texture(source, at + y).g, w = texture(source, at - x).g, e = texture(source, at + x).g;
    float a = (texture(source, at - x - y).g + n + w + m) / 4, b = (texture(source, at + x - y).g + n + e + m) / 4;
    float c = (texture(source, at - x + y).g + s + w + m) / 4, d = (texture(source, at + x + y).g + s + e + m) / 4;
    float darkest = min(min(min(a, b), min(c, d)), m), brightest = max(max(max(a, b), max(c, d)), m);

    vec2 edge = vec2(c + d - a - b, a + c - b - d);
    edge = clamp(edge / (min(abs(edge.x), abs(edge.y)) + max((a + b + c + d) / 32, 1.0 / 128)), -8, 8) * pixel / 4;
    vec4 along = (texture(linearSource, at - edge) + texture(linearSource, at + edge)) / 2;
    // Text and flat shapes are already antialiased, and marked by low alpha: a second pass would blur them.
    bool isSoft = min(along.a, here.a) < 0.95;
    fragColor = vec4(isSoft || along.g < darkest || along.g > brightest ? here.rgb : along.rgb, 1);
}
