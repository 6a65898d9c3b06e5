// Copies the finished frame to the window.
#vertex
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4 - 1, 0, 1); }

#fragment
uniform sampler2D source;
out vec4 fragColor;

// Not texelFetch, which would decode sRGB to linear.
void main() { fragColor = vec4(texture(source, gl_FragCoord.xy / textureSize(source, 0)).rgb, 1); }
