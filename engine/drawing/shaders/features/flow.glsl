// FLOW: soft bands of light run along u, as far as v says.
// FLOW_BY_VISIBILITY: _Visibility fades the bands, not the surface.
#property color _FlowColor 1 0.96 0.84 0.7
// Bands from u = 0 to 1, and bands a second. _Direction turns them round, or multiplies their speed; _Offset shifts them by that many bands.
#property float _FlowBands 4
#property float _FlowSpeed 1
#property float _Direction 1
#property float _Offset 0
// Stretches the mesh along Z, and the bands keep their length: a beam is modelled one metre long.
#property float _Distance 1
// Only the stretch of u from _EndFlushAmount to _StartFlushAmount is drawn.
#property float _StartFlushAmount 1
#property float _EndFlushAmount 0
#moves _Distance
#ifdef FLOW_BY_VISIBILITY
#visibility Custom VISIBILITY_FLOWS
#endif

#vertex
out vec3 vFlow;
out vec4 vFlowColor;

void stretch(inout vec3 local) { local.z *= _Distance; }

void flow(View view) {
    vFlow.x = uv.x * _FlowBands * _Distance - fract(eye.w * _FlowSpeed * _Direction + _Offset);
    vFlow.y = _StartFlushAmount >= 1 ? 1 : _StartFlushAmount - uv.x - 1e-4;
    vFlow.z = _EndFlushAmount <= 0 ? 1 : uv.x - _EndFlushAmount - 1e-4;
    vFlowColor = vec4(fogged(_FlowColor.rgb, view), _FlowColor.a * weight());
#ifdef VISIBILITY_FLOWS
    vFlowColor.a *= clamp(_Visibility, 0, 1);
#endif
}

#fragment
in vec3 vFlow;
in vec4 vFlowColor;

void flow(inout vec4 color) {
    if (min(vFlow.y, vFlow.z) < 0)
        discard;

    float band = smoothstep(0.5, 0.8, abs(2 * fract(vFlow.x) - 1)) * vFlowColor.a;
    color.rgb = mix(color.rgb, vFlowColor.rgb, band);
#ifdef TRANSPARENT
    color.a = min(color.a * (1 + band), 1);
#endif
}
