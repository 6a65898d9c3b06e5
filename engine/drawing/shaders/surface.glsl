// The game's lighting model: soft ambient, one warm key light, blurred reflections and rim light.
// Nearly all of it is computed per vertex. Only the small, sharp terms are per pixel: the specular highlight
// and the rim.

#vertex
#include scene
#include vertex
centroid out vec4 vColor, vReflection, vSpecular, vRim;
#ifdef TRANSPARENT
out float vGlass;
#endif

// A vertex in world space, as the features pass it on.
struct Surface {
    vec3 position, normal;
    vec4 color;
    vec3 glow;
    float gloss, metal, rim;
};

struct View {
    vec3 toEye;
    float facing;
    vec4 fog;
};

Surface readSurface() {
    return Surface(vec3(0), vec3(0), vertexColor() * _Color, vec3(0), packedShading.x, packedShading.y, packedShading.w * 2);
}

// How much a feature applies to this vertex: its v, or fully if the whole mesh has no texture coordinates.
float weight() { return max(uv.y, OBJECT(3).w); }

// Smooth blotches from 0 to 1, about three units apart.
float blotches(vec3 p) { return 0.5 + dot(sin(p * vec3(1, 1.3, 0.9) + 1.7 * sin(p.yzx)), vec3(1.0 / 6)); }

vec3 limitLength(vec3 v, float limit) { return v * min(1, limit * inversesqrt(dot(v, v) + 1e-12)); }

vec3 fogged(vec3 color, View view) { return mix(color, view.fog.rgb, view.fog.a); }

View viewOf(inout Surface surface) {
    vec3 toEye = eye.xyz - surface.position;
    float distance = length(toEye);
    toEye /= distance;
    float facing = dot(surface.normal, toEye);
#ifdef TRANSPARENT
    // Transparent surfaces are two-sided: back faces are lit like front faces.
    surface.normal = facing < 0 ? -surface.normal : surface.normal;
    facing = abs(facing);
#endif
    vec4 fogColor = fogAt(distance);
    fogColor.a *= 1 - isFlat();
    return View(toEye, facing, fogColor);
}

// Deepens the shade, and eases off towards white, so that bright tiles keep their form. The hue stays.
vec3 grade(vec3 color) {
    float top = min(max(color.r, max(color.g, color.b)), 2.2);
    return color * (top + 0.6) / (top * (1.2 * top - 0.23) + 0.853);
}

void shadeVertex(Surface surface, View view, vec3 light) {
    vec4 shade = vertexBakedLight();
    vec3 base = surface.color.rgb, toEye = view.toEye;
    float gloss = surface.gloss, metal = surface.metal, emit = packedShading.z * 4, flatness = isFlat();
    float edge = 1 - max(view.facing, 0);
    vec3 reflection = 2 * view.facing * surface.normal - toEye;

    vec3 lit = base * (1 - 0.75 * metal) * light * shade.rgb;
    float reflected = key.w * _Reflections * OBJECT(3).z;
    vec3 probe = trilight(reflection.y) * (1.28 * reflected);
    vec3 specular = (0.05 * gloss * (1 - metal) + 0.8 * metal * base) * step(0.001, gloss) * shade.rgb;
    lit += probe * specular;

    // _EmissionColor recolours the emissive vertices. If the mesh has none, it makes the whole mesh glow.
    float isEmissive = step(0.001, emit), hasEmissiveVertices = OBJECT(3).x;
    vec3 glow = mix(base, _EmissionColor.rgb, _EmissionColor.a) * emit;
    float litFraction = (1 - flatness) * (1 - 0.65 * clamp(2 * max(glow.r, max(glow.g, glow.b)), 0, 1));
    glow += _EmissionColor.rgb * (_EmissionColor.a * (1 - hasEmissiveVertices));
    lit = grade(lit) * litFraction + glow + surface.glow + base * (flatness * (1 - isEmissive));
    lit += _HighlightColor.rgb * (_HighlightColor.a * 0.12);

    // A rim glow that begins at `spread` from the silhouette and is full `softness` nearer to it.
    vec3 rimGlow = _RimSpreadSoftnessOpacity.xyz;
    lit += (base * 0.5 + 0.5) * (rimGlow.z * clamp((rimGlow.x - 1 + edge) / (rimGlow.y + 1e-3), 0, 1));

    litFraction *= 1 - view.fog.a;
    vColor = vec4(fogged(lit, view), view.facing);
    // The glossier the surface, the tighter the highlight.
    float sharpness = 1 / (0.24 - 0.21 * gloss);
    // The highlight's light is fixed over the viewer's left shoulder, so that objects shine from every side.
    vec2 back = toEye.xz * inversesqrt(dot(toEye.xz, toEye.xz) + 1e-4);
    vReflection = vec4(reflection.z * back.x - reflection.x * back.y, reflection.y, -dot(reflection.xz, back), -(0.76 + 0.16 * gloss) * sharpness);
    vSpecular = vec4(key.rgb * specular * (5 * litFraction * reflected), sharpness);
    vRim.rgb = ((base * 0.5 + 0.5) * surface.rim + probe * shade.rgb * (0.3 * gloss * edge * edge * sqrt(edge))) * litFraction
        + _HighlightColor.rgb * (_HighlightColor.a * 1.2 * (1 - view.fog.a));
#ifdef TRANSPARENT
    float opacity = shade.a;
#ifdef VISIBILITY_FADES
    opacity *= clamp(_Visibility, 0, 1);
#endif
    vRim.a = surface.color.a * opacity;
    vGlass = isGlass() * 0.75 * opacity;
#else
    vRim.a = 1;
#endif
    gl_Position = toClip(surface.position);
}

#fragment
// Centroid: where a thin triangle covers only the rim of a pixel, extrapolated values would sparkle.
centroid in vec4 vColor, vReflection, vSpecular, vRim;
#ifdef TRANSPARENT
in float vGlass;
#endif
const vec3 SPECULAR_LIGHT = vec3(-0.3417, 0.8299, -0.4394);

// No square roots and no divisions here: they are slow on a software rasterizer.
float fresnel() {
    float edge = clamp(1 - vColor.a, 0, 1);
    return edge * edge * (0.27 + 0.73 * edge);
}

vec4 diffuseColor() {
#ifdef TRANSPARENT
    return vec4(vColor.rgb, min(vRim.a + vGlass * fresnel(), 1));
#else
    return vec4(vColor.rgb, 1);
#endif
}

// The specular highlight and the rim.
vec3 shine() {
    float highlight = dot(vReflection.xyz, SPECULAR_LIGHT) * (1.5 - 0.5 * dot(vReflection.xyz, vReflection.xyz));
    highlight = clamp(highlight * vSpecular.a + vReflection.w, 0, 1);
    return vSpecular.rgb * (highlight * highlight * (3 - 2 * highlight)) + vRim.rgb * fresnel();
}

// 1 where the value is above zero, with an edge one pixel wide.
float crispStep(float value) { return clamp(value / max(fwidth(value), 1e-6) + 0.5, 0, 1); }
