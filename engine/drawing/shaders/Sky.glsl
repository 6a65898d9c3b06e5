// Three colours, from straight up to straight down. It stands behind everything.
#property color _Sky 1 1 1 1
#property color _Horizon 1 1 1 1
#property color _Ground 1 1 1 1

#vertex
#include scene
#include corner
out vec3 toPixelWay;
out vec4 toPixelSky, toPixelHorizon, toPixelGround;

void main() {
    toPixelWay = position;
    toPixelSky = _Sky;
    toPixelHorizon = _Horizon;
    toPixelGround = _Ground;
    gl_Position = (toScreen * vec4(eye.xyz + position, 1)).xyww;
}

#fragment
in vec3 toPixelWay;
in vec4 toPixelSky, toPixelHorizon, toPixelGround;

void main() {
    float up = normalize(toPixelWay).y;
    result = vec4(mix(toPixelHorizon.rgb, up > 0 ? toPixelSky.rgb : toPixelGround.rgb, smoothstep(0, 1, abs(up))), 1);
}
