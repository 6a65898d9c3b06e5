// A colour, or a picture, as it is: screens, fades, marks.
#property color _Color 1 1 1 1
#property float _Visibility 1
#property picture _MainTex

#vertex
#include scene
#include corner
out vec4 toPixelColor;
out vec2 toPixelUv;

void main() {
    vec3 place, normal;
    findPlace(place, normal);
    toPixelColor = cornerColor() * _Color * vec4(1, 1, 1, packedShade.a * clamp(_Visibility, 0, 1));
    toPixelUv = uv;
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
in vec4 toPixelColor;
in vec2 toPixelUv;

void main() {
    vec4 picture = texture(_MainTex, vec2(toPixelUv.x, 1 - toPixelUv.y));
    result = toPixelColor * vec4(toLinear(picture.rgb), picture.a);
}
