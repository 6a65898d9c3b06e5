// Vertex stage shared by text, sprites and canvases: two-sided, with diffuse lighting or unlit.
#antialiased
#property color _Color 1 1 1 1
#property float _Visibility 1

#vertex
#include scene
#include vertex
out vec4 vColor;
out vec2 vUv;

void shadeVertex(vec3 worldPos, vec3 normal) {
    vec3 toEye = eye.xyz - worldPos;
    vec4 color = vertexColor() * _Color;
    float emit = packedShading.z * 4, flatness = isFlat();
    normal = dot(normal, toEye) < 0 ? -normal : normal;
    float litFraction = (1 - flatness) * (emit > 0 ? 0.35 : 1);
    vec3 lit = color.rgb * (diffuseLight(worldPos, normal) * litFraction + max(emit, emit > 0 ? 0 : flatness));
    vec4 fogColor = fogAt(length(toEye));
    vColor = vec4(mix(lit, fogColor.rgb, fogColor.a * (1 - flatness)), color.a * clamp(_Visibility, 0, 1));
    vUv = uv;
    gl_Position = toClip(worldPos);
}
