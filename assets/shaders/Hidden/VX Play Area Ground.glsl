// The floor grid of the play area, faded by a mask.
#property texture _MainTex
#property texture _MaskTex
#property float _Visibility 1

#vertex
#include scene
#include vertex
out vec4 vColor;
out vec4 vUv;

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    vColor = vertexColor() * vec4(1, 1, 1, clamp(_Visibility, 0, 1));
    // The grid has four tiles per metre; the mask is stretched once over the whole area.
    vUv = vec4(uv * 4, step(0.001, uv));
    gl_Position = toClip(worldPos);
}

#fragment
in vec4 vColor;
in vec4 vUv;

void main() {
    float grid = textureGrad(_MainTex, fract(vUv.xy), dFdx(vUv.xy), dFdy(vUv.xy)).a;
    fragColor = vColor * vec4(1, 1, 1, grid * texture(_MaskTex, vUv.zw).a);
}
