// A column of light on the floor. It grows with _Visibility, is densest at its silhouette, and has soft bands that scroll upwards.
#property color _Color 1 1 1 1
#property float _Visibility 1

#vertex
#include scene
#include vertex
out vec4 vColor;
out vec3 vPattern;

void main() {
    vec3 worldPos, normal;
    toWorld(worldPos, normal);
    float rise = clamp(position.y * 20, 0, 1);
    vPattern = vec3(rise, position.y * 8 - eye.w * 3, dot(normal, normalize(eye.xyz - worldPos)));
    worldPos.y += position.y * OBJECT(1).y * (_Visibility - 1);
    vColor = vertexColor() * _Color * vec4(1, 1, 1, clamp(_Visibility, 0, 1));
    gl_Position = toClip(worldPos);
}

#fragment
in vec4 vColor;
in vec3 vPattern;

void main() {
    float side = 1 - abs(vPattern.z), band = 0.5 + 0.5 * sin(vPattern.y);
    fragColor = vColor * vec4(1, 1, 1, mix(1, (0.5 + side * side) * (0.7 + 0.3 * band), vPattern.x));
}
