// A gradient sky of three colours from zenith to nadir, drawn at the far plane.
#property color _Sky 1 1 1 1
#property color _Horizon 1 1 1 1
#property color _Ground 1 1 1 1

#vertex
#include scene
#include vertex
out vec3 vDirection;
out vec4 vSky, vHorizon, vGround;

void main() {
    vDirection = position;
    vSky = _Sky;
    vHorizon = _Horizon;
    vGround = _Ground;
    gl_Position = (eyeProjection * vec4(position, 1)).xyww;
}

#fragment
in vec3 vDirection;
in vec4 vSky, vHorizon, vGround;

void main() {
    float up = normalize(vDirection).y;
    fragColor = vec4(mix(vHorizon.rgb, up > 0 ? vSky.rgb : vGround.rgb, smoothstep(0, 1, abs(up))), 1);
}
