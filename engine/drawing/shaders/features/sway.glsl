// SWAY: pushes the mesh aside as far as v says; a bent tube, towards its end. All vectors are in world space.
// Metres that the tip moves in a gust; _Offset shifts the gusts' phase, and _SwaySpeed is in radians a second.
#property vector _Wind 0 0 0 0
#property float _Offset 0
#property float _SwaySpeed 1.6
// The tip trails by this many metres.
#property vector _Velocity 0 0 0 0
// A motion smear: the back of the mesh reaches to where the object was.
#property vector _Position 0 0 0 0
#property vector _PrevPosition 0 0 0 0
// A sphere that vertices keep out of.
#property vector g_FrogTonguePosition 0 0 0 0
#property float g_FrogTongueRadius 0
#property float _TongueAvoidanceAmount 0
#include displacement

#vertex
void sway(inout Surface surface) {
#ifdef BEND
    float height = uv.x;
#else
    float height = weight();
#endif
    float phase = eye.w * _SwaySpeed + _Offset + dot(surface.position.xz, vec2(1.3, 0.9)) - 2 * height;
    vec3 gust = _Wind.xyz * (0.35 + 0.5 * sin(phase) + 0.15 * sin(2.3 * phase)) + cross(_Wind.xyz, vec3(0, 0.2, 0)) * sin(1.4 * phase + 1);
    vec3 offset = (gust - _Velocity.xyz) * (height * height);

    vec3 trail = _PrevPosition.xyz - _Position.xyz;
    float behind = max(dot(surface.normal, trail) * inversesqrt(dot(trail, trail) + 1e-10), 0);
    offset += trail * (behind * behind * behind * weight());

    vec3 fromTongue = surface.position - g_FrogTonguePosition.xyz;
    float gap = length(fromTongue) + 1e-5, reach = 2 * g_FrogTongueRadius + 1e-5, nearness = max(1 - gap / reach, 0);
    offset += fromTongue * (0.5 * reach * nearness * nearness / gap * _TongueAvoidanceAmount * weight());
    displace(surface, offset);
}
