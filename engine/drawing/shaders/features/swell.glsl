// SWELL: grows or shrinks the mesh as far as v says.
// SWELL_BY_VISIBILITY: _Visibility takes the place of _Scale.
#ifdef SWELL_BY_VISIBILITY
#visibility Custom VISIBILITY_SWELLS
#endif
// Scales the mesh about its origin. With a _SwellHeight it moves the surface out by _Scale times that many metres instead.
#property float _Scale 1
#property float _SwellHeight 0
// How far the mesh is scaled along each of its axes: 0 1 0 makes a column that only rises.
#property vector _SwellAxes 1 1 1 0
// A mesh that is stretched along X gets a waist, narrowest when its scale reaches _MaxScale.
#property float _ObjectScaleX 1
#property float _MaxScale 2
// Four bulges: their places along u, and their sizes from 0 to 1. The height is in metres, the length in u.
#property vector _DuvuvLocations 0 0 0 0
#property vector _BulgeVisibilities 0 0 0 0
#property float _BulgeHeight 0.05
#property float _BulgeLength 0.05
#include displacement

#vertex
#ifdef VISIBILITY_SWELLS
float swellScale() { return _Visibility; }
#else
float swellScale() { return _Scale; }
#endif

void swellLocal(inout vec3 local) {
    local *= mix(vec3(1), vec3(swellScale()), _SwellAxes.xyz * (_SwellHeight == 0 ? weight() : 0));
    local.yz *= 1 - 0.5 * weight() * clamp((_ObjectScaleX - 1) / max(_MaxScale - 1, 1e-3), 0, 1);
}

void swell(inout Surface surface) {
    vec4 away = (uv.x - _DuvuvLocations) / _BulgeLength;
    float bulge = min(dot(exp2(-4 * away * away), _BulgeVisibilities), 1) * weight();
    displace(surface, surface.normal * (swellScale() * _SwellHeight * weight() + bulge * _BulgeHeight));
    // Stretched rubber pales.
    surface.color.rgb = mix(surface.color.rgb, sqrt(surface.color.rgb), 0.6 * bulge);
}
