// BEAM: light in the air, unlit and added to the picture. It shows by _Visibility, or in drifting wisps by _SmokedVisibility.
#property float _LaserPower 1
#property float _SmokedVisibility 0
// A sphere in world space, in which the beam is brighter.
#property vector _HitPositionAndRadius 0 0 0 0
// 0 is brightest in the middle, like a ray; 1 at the silhouette, like a shell.
#property float _BeamHollowness 0
// 1 for a round ray along Z: whoever looks along it sees it as bright as from the side.
#property float _BeamIsRay 0
#visibility Custom VISIBILITY_BEAMS
#state Additive

#vertex
out vec2 vBeam;
out vec3 vFromHit;

void beam(Surface surface, View view) {
    float wisps = smoothstep(0.15, 0.75, blotches(surface.position * 16 + eye.w * vec3(0.9, -1.3, 0.5)));
    float shown = clamp(max(_Visibility, _SmokedVisibility * (0.25 + 0.75 * wisps)), 0, 1);
    // A shell lies on another object's mesh, whose vertex colours are not its own.
    vColor.rgb = mix(surface.color.rgb, _Color.rgb, _BeamHollowness);
    vBeam = vec2(surface.color.a * vertexBakedLight().a * shown * _LaserPower * (1 - view.fog.a), _BeamHollowness);
    vec3 along = normalize(vec3(OBJECT(0).z, OBJECT(1).z, OBJECT(2).z)), aside = view.toEye - dot(view.toEye, along) * along;
    vColor.a *= mix(1, inversesqrt(dot(aside, aside) + 1e-6), _BeamIsRay);
    vFromHit = _HitPositionAndRadius.w > 0 ? (surface.position - _HitPositionAndRadius.xyz) / _HitPositionAndRadius.w : vec3(1);
}

#fragment
in vec2 vBeam;
in vec3 vFromHit;

void beam(inout vec4 color) {
    float facing = clamp(vColor.a, 0, 1), core = facing * facing, hit = max(1 - dot(vFromHit, vFromHit), 0);
    float density = mix(core, 0.12 + (1 - facing) * (1 - facing), vBeam.y);
    core *= core;
    color = vec4(vColor.rgb * (1 + hit) + (0.25 + 0.5 * hit) * core * core * (1 - vBeam.y) * vBeam.x, min(density * vBeam.x, 1));
}
