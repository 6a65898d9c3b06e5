// DISSOLVE: round holes with bright edges eat the surface as _Visibility falls or _BurnAmount rises.
#property float _BurnAmount 0
// Dark parts burn first.
#property texture _BurnPattern
// From hole to hole, in the mesh's own units.
#property float _HoleSpacing 0.05
#property color _EdgeColor 1.15 0.8 0.3 1
#visibility Hides VISIBILITY_DISSOLVES
#state TwoSided

#vertex
out vec4 vHoles;
out vec2 vBurnUv;
flat out vec4 vEdge;
// An arbitrary rotation, so that flat faces don't show the rows of the lattice.
const mat3 HOLE_AXES = mat3(0.79, 0.48, -0.38, -0.35, 0.86, 0.37, 0.5, -0.16, 0.85);

void dissolve() {
    float amount = _BurnAmount;
#ifdef VISIBILITY_DISSOLVES
    amount = max(amount, 1 - _Visibility);
#endif
    vec3 cell = HOLE_AXES * position / _HoleSpacing;
    // The holes' radius in cells: none shows at an amount of 0, and nothing is left at 1.
    vHoles = vec4(cell, amount <= 0 ? -1 : mix(0.15, 1.12, amount) - 0.3 * blotches(cell * 1.1) - 0.2 * (1 - min(amount * 8, 1)));
    vBurnUv = vec2(uv.x, 1 - uv.y);
    vEdge = vec4(_EdgeColor.rgb, min(_BurnAmount * 8, 1));
}

#fragment
in vec4 vHoles;
in vec2 vBurnUv;
flat in vec4 vEdge;

void dissolve(inout vec4 color) {
    vec3 toCentre = abs(fract(vHoles.xyz) - 0.5), toCorner = 0.5 - toCentre;
    float fromHole = sqrt(min(dot(toCentre, toCentre), dot(toCorner, toCorner))) - vHoles.w + 0.25 * texture(_BurnPattern, vBurnUv).r;
    float edge = crispStep(0.035 - fromHole), scorch = vEdge.a * clamp(1.3 - fromHole * 8, 0, 1);
    // In quarters of a pixel, for multisampling: a discarded pixel is gone as a whole, and the hole's edge would have steps.
    int quarters = int(4 * crispStep(fromHole) + 0.5);
    if (quarters == 0)
        discard;

    gl_SampleMask[0] = 0x11111111 * ((1 << quarters) - 1);

    color.rgb *= gl_FrontFacing ? vec3(1) : vec3(0.3, 0.2, 0.32);
    // What burns glows: nearly white at the rim, red where it begins to char, and a shine on what is still whole.
    vec3 ember = mix(vEdge.rgb, vEdge.rgb * mix(vec3(1, 0.35, 0.15), vec3(1, 1.15, 1.7), smoothstep(0.025, 0.008, fromHole)), vEdge.a);
    float shine = vEdge.a * max(1 - fromHole * 3, 0);
    color.rgb = mix(color.rgb, vec3(0.07, 0.035, 0.05), scorch) + vEdge.rgb * vec3(0.5, 0.25, 0.1) * (shine * shine);
    color = mix(color, vec4(ember, 1), edge);
}
