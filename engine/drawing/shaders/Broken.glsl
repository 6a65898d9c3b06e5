// Fallback for a shader that fails to compile.
#vertex
#include scene
#include vertex
out vec3 vColor;

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    vColor = vertexColor().rgb;
    gl_Position = toClip(worldPos);
}

#fragment
in vec3 vColor;
void main() { fragColor = vec4(vColor, 1); }
