// BLOB: a soft plum shadow below each of two casters. _Visibility is a pair here, one value for each caster.
#property vector _CasterPos1 0 -10000 0 0
#property vector _CasterPos2 0 -10000 0 0
#property vector _CasterVisibility|_Visibility 1 1 0 0
// In metres: the shadow's radius on contact, and the caster's height at which it has faded away.
#property float _BlobRadius 0.35
#property float _BlobHeight 1.5
#visibility Custom VISIBILITY_CASTS

#vertex
out vec4 vBlobOffsets;
out vec2 vBlobStrengths;

void blob(Surface surface, View view) {
    vec2 heights = (vec2(_CasterPos1.y, _CasterPos2.y) - surface.position.y) / _BlobHeight, radii = _BlobRadius * (1 + 0.6 * clamp(heights, 0, 1));
    vBlobOffsets = vec4((surface.position.xz - _CasterPos1.xz) / radii.x, (surface.position.xz - _CasterPos2.xz) / radii.y);
    vBlobStrengths = _CasterVisibility.xy * clamp(1 - heights, 0, 1) * clamp(1 + heights * 10, 0, 1) * (max(surface.normal.y, 0) * (1 - view.fog.a));
}

#fragment
in vec4 vBlobOffsets;
in vec2 vBlobStrengths;
const vec3 PLUM_SHADE = vec3(0.3, 0.12, 0.33);

void blob(inout vec4 color) {
    vec2 spots = max(1 - vec2(dot(vBlobOffsets.xy, vBlobOffsets.xy), dot(vBlobOffsets.zw, vBlobOffsets.zw)), 0);
    spots = 1 - spots * spots * vBlobStrengths;
    color.rgb *= mix(PLUM_SHADE, vec3(1), spots.x * spots.y);
}
