// The look of the game: soft light from everywhere, one warm key light, blurred reflections, bright rims.
// Nearly all of it is worked out at the corners. Only what is small and sharp waits for the pixels: the gleam of the lamp in
// polished things, and edges that turn away.
#property color _Color 1 1 1 1
#property color _EmissionColor 0 0 0 0
#property color _HighlightColor 0 0 0 0
#property float _Visibility 1
#property float _Reflections 1

#vertex
#include scene
#include corner
centroid out vec4 toPixelColor, toPixelMirror, toPixelGleam, toPixelEdge;
#ifdef SEE_THROUGH
out float toPixelGlass;
#endif

void paint(vec3 place, vec3 normal) {
    vec3 toEye = eye.xyz - place;
    float distance = length(toEye);
    toEye /= distance;

    vec4 color = cornerColor() * _Color, shade = cornerShade();
    vec3 base = color.rgb;
    float gloss = packedLook.x, metal = packedLook.y, emit = packedLook.z * 4, rim = packedLook.w * 2, flatness = isFlat();
    float facing = dot(normal, toEye);
#ifdef SEE_THROUGH
    // Both sides are seen here; each is lit as the one in front.
    normal = facing < 0 ? -normal : normal;
    facing = abs(facing);
#endif
    float edge = 1 - max(facing, 0);
    vec3 mirror = 2 * facing * normal - toEye;

    vec3 lit = base * (1 - 0.75 * metal) * lightOn(place, normal) * shade.rgb;
    float reflected = key.w * _Reflections * OBJECT(3).z;
    vec3 probe = trilight(mirror.y) * (1.28 * reflected);
    vec3 polish = (0.05 * gloss * (1 - metal) + 0.8 * metal * base) * step(0.001, gloss) * shade.rgb;
    lit += probe * polish;

    // What glows by itself may be given another colour; where nothing does, that colour makes the whole thing glow.
    float isLamp = step(0.001, emit), hasLamps = OBJECT(3).x;
    vec3 glow = mix(base, _EmissionColor.rgb, _EmissionColor.a) * emit;
    float share = (1 - flatness) * (1 - 0.65 * clamp(2 * max(glow.r, max(glow.g, glow.b)), 0, 1));
    glow += _EmissionColor.rgb * (_EmissionColor.a * (1 - hasLamps));
    lit = lit * share + glow + base * (flatness * (1 - isLamp));
    lit += _HighlightColor.rgb * (_HighlightColor.a * 0.12);

    vec4 haze = fogAt(distance);
    haze.a *= 1 - flatness;
    share *= 1 - haze.a;
    toPixelColor = vec4(mix(lit, haze.rgb, haze.a), facing);
    // The gleam begins and ends nearer to the lamp's middle where things are polished.
    float sharpness = 1 / (0.24 - 0.21 * gloss);
    // That lamp hangs over the left shoulder of whoever looks, so things shine from every side.
    vec2 back = toEye.xz * inversesqrt(dot(toEye.xz, toEye.xz) + 1e-4);
    toPixelMirror = vec4(mirror.z * back.x - mirror.x * back.y, mirror.y, -dot(mirror.xz, back), -(0.76 + 0.16 * gloss) * sharpness);
    toPixelGleam = vec4(key.rgb * polish * (5 * share * reflected), sharpness);
    toPixelEdge.rgb = ((base * 0.5 + 0.5) * rim + probe * shade.rgb * (0.3 * gloss * edge * edge * sqrt(edge))) * share
        + _HighlightColor.rgb * (_HighlightColor.a * 1.2 * (1 - haze.a));
#ifdef SEE_THROUGH
    float cover = shade.a * clamp(_Visibility, 0, 1);
    toPixelEdge.a = color.a * cover;
    toPixelGlass = isGlass() * 0.75 * cover;
#else
    toPixelEdge.a = 1;
#endif
    gl_Position = toScreen * vec4(place, 1);
}

#fragment
// Centroid: where a thin triangle covers only the rim of a pixel, values from beyond its edge would sparkle.
centroid in vec4 toPixelColor, toPixelMirror, toPixelGleam, toPixelEdge;
#ifdef SEE_THROUGH
in float toPixelGlass;
#endif
const vec3 LAMP = vec3(-0.3417, 0.8299, -0.4394);

void main() {
    // No roots and no divisions: the processor that draws waits long for them.
    float edge = clamp(1 - toPixelColor.a, 0, 1), steep = edge * edge * (0.27 + 0.73 * edge);
    float lamp = dot(toPixelMirror.xyz, LAMP) * (1.5 - 0.5 * dot(toPixelMirror.xyz, toPixelMirror.xyz));
    lamp = clamp(lamp * toPixelGleam.a + toPixelMirror.w, 0, 1);
    vec3 color = toPixelColor.rgb + toPixelGleam.rgb * (lamp * lamp * (3 - 2 * lamp)) + toPixelEdge.rgb * steep;
#ifdef SEE_THROUGH
    result = vec4(color, min(toPixelEdge.a + toPixelGlass * steep, 1));
#else
    result = vec4(color, 1);
#endif
}
