// Takes the steps out of slanting edges, by looking along them. The processor that draws reads a pixel in half the time when
// nothing lies between it and the next, so edges are found that way and only the colours along them are blended.
#vertex
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4 - 1, 0, 1); }

#fragment
uniform sampler2D picture, blended;
out vec4 result;

void main() {
    vec2 pixel = 1.0 / textureSize(picture, 0), at = gl_FragCoord.xy * pixel, x = vec2(pixel.x, 0), y = vec2(0, pixel.y);
    vec4 here = texture(picture, at);
    // Green stands for brightness.
    float m = here.g, n = texture(picture, at - y).g, s = texture(picture, at + y).g, w = texture(picture, at - x).g, e = texture(picture, at + x).g;
    float a = (texture(picture, at - x - y).g + n + w + m) / 4, b = (texture(picture, at + x - y).g + n + e + m) / 4;
    float c = (texture(picture, at - x + y).g + s + w + m) / 4, d = (texture(picture, at + x + y).g + s + e + m) / 4;
    float darkest = min(min(min(a, b), min(c, d)), m), brightest = max(max(max(a, b), max(c, d)), m);

    vec2 edge = vec2(c + d - a - b, a + c - b - d);
    edge = clamp(edge / (min(abs(edge.x), abs(edge.y)) + max((a + b + c + d) / 32, 1.0 / 128)), -8, 8) * pixel / 4;
    vec4 along = (texture(blended, at - edge) + texture(blended, at + edge)) / 2;
    // Letters and other flat shapes come with soft edges; a second time would blur them.
    bool isSoft = min(along.a, here.a) < 0.95;
    result = vec4(isSoft || along.g < darkest || along.g > brightest ? here.rgb : along.rgb, 1);
}
