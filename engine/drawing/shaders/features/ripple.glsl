// RIPPLE: rings spread over a level surface from a point in world space. The mesh needs four vertices to a ring's length.
#property vector _ImpactPoint 0 0 0 0
#property float _ImpactIntensity 0
// Metres from ring to ring. Height, speed and reach follow from it.
#property float _RippleLength 0.8
#include displacement

#vertex
// Ring lengths from the impact, the time in rings, and the strength.
out vec4 vRipple;
const float RING_COUNT = 4.5, RINGS_PER_SECOND = 1.4, RIPPLE_SLOPE = 0.3;

void ripple(inout Surface surface) {
    vec2 outwards = surface.position.xz - _ImpactPoint.xz;
    float rings = length(outwards) / _RippleLength, phase = rings - eye.w * RINGS_PER_SECOND;
    float strength = _ImpactIntensity * smoothstep(0, 1, 1 - rings / RING_COUNT) * weight();
    displace(surface, vec3(0, cos(phase * 6.2832) * strength * RIPPLE_SLOPE * _RippleLength / 6.2832, 0));
    surface.normal.xz += normalize(outwards + 1e-6) * (sin(phase * 6.2832) * strength * RIPPLE_SLOPE);
    surface.normal = normalize(surface.normal);
    // Troughs are darker.
    surface.color.rgb *= 1 + 0.3 * strength * (cos(phase * 6.2832) - 0.4);
    vRipple = vec4(outwards / _RippleLength, fract(eye.w * RINGS_PER_SECOND), strength);
}

#fragment
in vec4 vRipple;

// A pale line on each crest, thinner as the ring dies down. Measured here, or the rings would have the mesh's corners.
void ripple(inout vec4 color) {
    float fromCrest = abs(fract(length(vRipple.xy) - vRipple.z + 0.5) - 0.5);
    float line = clamp((0.13 * vRipple.w - fromCrest) * 25 + 0.5, 0, 1) * min(vRipple.w * 3, 1);
    color = mix(color, vec4(color.rgb * 0.9 + 0.45, 1), 0.75 * line);
}
