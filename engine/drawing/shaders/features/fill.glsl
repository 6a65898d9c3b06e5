// FILL: lights the surface from u = 0 up to a level, as far as v says.
// FILL_CUT: draws nothing beyond the level instead. A closed mesh looks solid where it is cut.
// FILL_BY_VISIBILITY: the level is _Visibility.
#ifdef FILL_BY_VISIBILITY
#visibility Custom VISIBILITY_FILLS
#else
#property float _Progress|_ScanProgress|_Power|_FillAmount 0
#endif
// The value at which the level reaches u = 1.
#property float _FillMax 1
#property color _FillColor 1 0.76 0.28 1
// Waves on the level: their height in u, times _Scale.
#property float _WaveHeight 0
#property float _Scale 1
#ifdef FILL_CUT
#state TwoSided
#endif

#vertex
out vec2 vFill;
out vec4 vFillColor;

void fill(Surface surface, View view) {
#ifdef FILL_BY_VISIBILITY
    float level = _Visibility / _FillMax;
#else
    float level = _Progress / _FillMax;
#endif
    level += _WaveHeight * _Scale * sin(dot(position.xz, vec2(30, 17)) + eye.w * 3) * clamp(8 * level * (1 - level), 0, 1);
    // Empty and full overshoot, so that no sliver is left at either end.
    vFill.x = (level <= 0 ? -1 : level >= 1 ? 2 : level) - uv.x;
#ifdef FILL_CUT
    vFillColor = vec4(fogged(mix(surface.color.rgb, vec3(1), 0.18) * diffuseLight(surface.position, vec3(0, 1, 0)) + surface.glow, view), 1);
#else
    vFillColor = vec4(fogged(_FillColor.rgb * (0.4 + 0.65 * view.facing), view), _FillColor.a * weight());
#endif
    vFill.y = 1 - view.fog.a;
}

#fragment
in vec2 vFill;
in vec4 vFillColor;

void fill(inout vec4 color) {
#ifdef FILL_CUT
    if (vFill.x < 0)
        discard;

    // The inside, in one flat colour, passes for the cut face.
    color.rgb = gl_FrontFacing ? color.rgb : vFillColor.rgb;
#else
    float front = clamp(1 - vFill.x * 14, 0, 1);
    color.rgb = mix(color.rgb, vFillColor.rgb + 0.6 * front * front * vFill.y, crispStep(vFill.x) * vFillColor.a);
#endif
}
