// Takes the steps out of slanting edges, by looking along them.
#vertex
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4 - 1, 0, 1); }

#fragment
uniform sampler2D picture;
out vec4 result;

float brightness(vec3 color) { return dot(color, vec3(0.3, 0.6, 0.1)); }

void main() {
    vec2 pixel = 1.0 / textureSize(picture, 0), at = gl_FragCoord.xy * pixel;
    vec4 a4 = texture(picture, at + vec2(-0.5, -0.5) * pixel), b4 = texture(picture, at + vec2(0.5, -0.5) * pixel);
    vec4 c4 = texture(picture, at + vec2(-0.5, 0.5) * pixel), d4 = texture(picture, at + vec2(0.5, 0.5) * pixel), middle4 = texture(picture, at);
    // Letters and other flat shapes come with soft edges; a second time would blur them.
    if (min(min(a4.a, b4.a), min(c4.a, d4.a)) < 0.95) {
        result = vec4(middle4.rgb, 1);
        return;
    }

    float a = brightness(a4.rgb), b = brightness(b4.rgb), c = brightness(c4.rgb), d = brightness(d4.rgb), middle = brightness(middle4.rgb);
    float darkest = min(min(min(a, b), min(c, d)), middle), brightest = max(max(max(a, b), max(c, d)), middle);

    vec2 edge = vec2(c + d - a - b, a + c - b - d);
    edge = clamp(edge / (min(abs(edge.x), abs(edge.y)) + max((a + b + c + d) / 32, 1.0 / 128)), -8, 8) * pixel;
    vec3 near = (texture(picture, at - edge / 6).rgb + texture(picture, at + edge / 6).rgb) / 2;
    vec3 far = near / 2 + (texture(picture, at - edge / 2).rgb + texture(picture, at + edge / 2).rgb) / 4;
    float reached = brightness(far);
    result = vec4(reached < darkest || reached > brightest ? near : far, 1);
}
