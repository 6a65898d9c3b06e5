// A grid on the floor, fading by a mask that lies over the whole of it.
#property picture _MainTex
#property picture _MaskTex
#property float _Visibility 1

#vertex
#include scene
#include corner
out vec4 toPixelColor;
out vec4 toPixelUv;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    toPixelColor = cornerColor() * vec4(1, 1, 1, clamp(_Visibility, 0, 1));
    // The grid has four squares in a metre each way; the mask lies once over the whole area.
    toPixelUv = vec4(uv * 4, step(0.001, uv));
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
in vec4 toPixelColor;
in vec4 toPixelUv;

void main() {
    float grid = textureGrad(_MainTex, fract(toPixelUv.xy), dFdx(toPixelUv.xy), dFdy(toPixelUv.xy)).a;
    result = toPixelColor * vec4(1, 1, 1, grid * texture(_MaskTex, toPixelUv.zw).a);
}
