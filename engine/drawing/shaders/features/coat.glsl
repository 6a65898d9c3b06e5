// COAT: a liquid, ice or embers laid over the surface. Each amount runs from 0 to 1.
// The liquid's colour; alpha is the amount.
#property color _WetnessColor 0 0 0 0
#property float _FrozenAmount 0
// Chars the surface and then makes it glow, as far as v says.
#property float _HeatAmount 0

#vertex
const vec3 ICE = vec3(0.22, 0.6, 1), FROST = vec3(0.86, 0.95, 1), CHAR = vec3(0.07, 0.035, 0.05);
const vec3 EMBER = vec3(1.1, 0.07, 0.01), WHITE_HEAT = vec3(1.3, 0.62, 0.06);

void coat(inout Surface surface) {
    float up = 0.5 + 0.5 * surface.normal.y, patches = blotches(position * 70);

    // Liquid covers the top first, and runs down in streaks.
    float wet = smoothstep(0, 0.35, _WetnessColor.a * 1.5 - 0.7 * (1 - up) - 0.45 * blotches(position * vec3(110, 14, 110)));
    vec3 soaked = mix(surface.color.rgb * _WetnessColor.rgb, _WetnessColor.rgb, 0.65);
    surface.color.rgb = mix(surface.color.rgb, soaked, 0.85 * wet);
    surface.gloss = mix(surface.gloss, 1, wet);

    float frozen = smoothstep(0, 0.6, _FrozenAmount * 1.2 - 0.6 * patches);
    surface.color.rgb = mix(surface.color.rgb, mix(ICE, FROST, smoothstep(0.65, 1.05, up + 0.5 * patches - 0.25)), 0.88 * frozen);
    surface.gloss = mix(surface.gloss, 0.9, frozen);
    surface.rim = mix(surface.rim, 1, frozen);
    surface.metal *= 1 - frozen;

    float heat = clamp(_HeatAmount, 0, 1) * weight();
    float facing = max(dot(surface.normal, normalize(eye.xyz - surface.position)), 0);
    float ember = smoothstep(0.2, 1.3, heat * (0.45 + 0.45 * facing + 0.4 * patches + 0.06 * sin(eye.w * 3 + patches * 14)));
    surface.color.rgb = mix(surface.color.rgb, CHAR, smoothstep(0, 0.6, heat));
    surface.glow += mix(EMBER, WHITE_HEAT, ember * ember * ember) * ember;
}
