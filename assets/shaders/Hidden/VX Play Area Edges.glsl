// A glowing border along the edges of the play area, faded upwards by its vertex colours.
#property float _Visibility 1

#vertex
#include scene
#include vertex
out vec4 vColor;

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    vColor = vertexColor() * vec4(1, 1, 1, clamp(_Visibility, 0, 1));
    gl_Position = toClip(worldPos);
}

#fragment
in vec4 vColor;
void main() { fragColor = vec4(vColor.rgb, vColor.a * vColor.a); }
