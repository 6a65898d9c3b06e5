// Brings a finished picture to the window as it is.
#vertex
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4 - 1, 0, 1); }

#fragment
uniform sampler2D picture;
out vec4 result;

// Not by texelFetch: that would turn what is written into light.
void main() { result = vec4(texture(picture, gl_FragCoord.xy / textureSize(picture, 0)).rgb, 1); }
