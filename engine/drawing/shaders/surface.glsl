// The game's lighting model: soft ambient, one warm key light, blurred reflections and rim light.
// Nearly all of it is computed per vertex. Only the small, sharp terms are per pixel: the specular highlight
// and the rim.
#property color _Color 1 1 1 1
#property color _EmissionColor 0 0 0 0
#property color _HighlightColor 0 0 0 0
#property float _Visibility 1
#property float _Reflections 1

#vertex
#include scene
#include vertex
centroid out vec4 vColor, vReflection, vSpecular, vRim;
#ifdef TRANSPARENT
out float vGlass;
#endif

void shadeVertex(vec3 worldPos, vec3 normal) {
    vec3 toEye = eye.xyz - worldPos;
    float distance = length(toEye);
    toEye /= distance;

    vec4 color = vertexColor() * _Color, shade = vertexBakedLight();
    vec3 base = color.rgb;
    float gloss = packedShading.x, metal = packedShading.y, emit = packedShading.z * 4, rim = packedShading.w * 2, flatness = isFlat();
    float facing = dot(normal, toEye);
#ifdef TRANSPARENT
    // Transparent surfaces are two-sided: back faces are lit like front faces.
    normal = facing < 0 ? -normal : normal;
    facing = abs(facing);
#endif
    float edge = 1 - max(facing, 0);
    vec3 reflection = 2 * facing * normal - toEye;

    vec3 lit = base * (1 - 0.75 * metal) * diffuseLight(worldPos, normal) * shade.rgb;
    float reflected = key.w * _Reflections * OBJECT(3).z;
    vec3 probe = trilight(reflection.y) * (1.28 * reflected);
    vec3 specular = (0.05 * gloss * (1 - metal) + 0.8 * metal * base) * step(0.001, gloss) * shade.rgb;
    lit += probe * specular;

    // _EmissionColor recolours the emissive vertices. If the mesh has none, it makes the whole mesh glow.
    float isEmissive = step(0.001, emit), hasEmissiveVertices = OBJECT(3).x;
    vec3 glow = mix(base, _EmissionColor.rgb, _EmissionColor.a) * emit;
    float litFraction = (1 - flatness) * (1 - 0.65 * clamp(2 * max(glow.r, max(glow.g, glow.b)), 0, 1));
    glow += _EmissionColor.rgb * (_EmissionColor.a * (1 - hasEmissiveVertices));
    lit = lit * litFraction + glow + base * (flatness * (1 - isEmissive));
    lit += _HighlightColor.rgb * (_HighlightColor.a * 0.12);

    vec4 fogColor = fogAt(distance);
    fogColor.a *= 1 - flatness;
    litFraction *= 1 - fogColor.a;
    vColor = vec4(mix(lit, fogColor.rgb, fogColor.a), facing);
    // The glossier the surface, the tighter the highlight.
    float sharpness = 1 / (0.24 - 0.21 * gloss);
    // The highlight's light is fixed over the viewer's left shoulder, so that objects shine from every side.
    vec2 back = toEye.xz * inversesqrt(dot(toEye.xz, toEye.xz) + 1e-4);
    vReflection = vec4(reflection.z * back.x - reflection.x * back.y, reflection.y, -dot(reflection.xz, back), -(0.76 + 0.16 * gloss) * sharpness);
    vSpecular = vec4(key.rgb * specular * (5 * litFraction * reflected), sharpness);
    vRim.rgb = ((base * 0.5 + 0.5) * rim + probe * shade.rgb * (0.3 * gloss * edge * edge * sqrt(edge))) * litFraction
        + _HighlightColor.rgb * (_HighlightColor.a * 1.2 * (1 - fogColor.a));
#ifdef TRANSPARENT
    float opacity = shade.a * clamp(_Visibility, 0, 1);
    vRim.a = color.a * opacity;
    vGlass = isGlass() * 0.75 * opacity;
#else
    vRim.a = 1;
#endif
    gl_Position = viewProjection * vec4(worldPos, 1);
}

#fragment
// Centroid: where a thin triangle covers only the rim of a pixel, extrapolated values would sparkle.
centroid in vec4 vColor, vReflection, vSpecular, vRim;
#ifdef TRANSPARENT
in float vGlass;
#endif
const vec3 SPECULAR_LIGHT = vec3(-0.3417, 0.8299, -0.4394);

void main() {
    // No square roots and no divisions: they are slow on a software rasterizer.
    float edge = clamp(1 - vColor.a, 0, 1), fresnel = edge * edge * (0.27 + 0.73 * edge);
    float highlight = dot(vReflection.xyz, SPECULAR_LIGHT) * (1.5 - 0.5 * dot(vReflection.xyz, vReflection.xyz));
    highlight = clamp(highlight * vSpecular.a + vReflection.w, 0, 1);
    vec3 color = vColor.rgb + vSpecular.rgb * (highlight * highlight * (3 - 2 * highlight)) + vRim.rgb * fresnel;
#ifdef TRANSPARENT
    fragColor = vec4(color, min(vRim.a + vGlass * fresnel, 1));
#else
    fragColor = vec4(color, 1);
#endif
}
