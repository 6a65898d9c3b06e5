// Unlit colour times texture, for screens, fades and markers.
#property color _Color 1 1 1 1
#property float _Visibility 1
#property texture _MainTex

#vertex
#include scene
#include vertex
out vec4 vColor;
out vec2 vUv;

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    vColor = vertexColor() * _Color * vec4(1, 1, 1, packedBakedLight.a * clamp(_Visibility, 0, 1));
    vUv = uv;
    gl_Position = toClip(worldPos);
}

#fragment
in vec4 vColor;
in vec2 vUv;

void main() {
    vec4 texel = texture(_MainTex, vec2(vUv.x, 1 - vUv.y));
    fragColor = vColor * vec4(toLinear(texel.rgb), texel.a);
}
