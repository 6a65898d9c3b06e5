// PRESS: flattens what reaches through a plane against it, like a cheek on a window.
// The normal points to the side on which the body stays.
#property vector _PlaneNormal 0 0 0 0
#property vector _PointOnPlane 0 0 0 0
#property float _SmushAmount 1
// The colour of the flattened patch; alpha is how much of it shows.
#property color _SmushColor 1 1 1 0.25
#include displacement

#vertex
void press(inout Surface surface) {
    vec3 plane = _PlaneNormal.xyz;
    float height = dot(surface.position - _PointOnPlane.xyz, plane), depth = max(-height, 0), amount = clamp(_SmushAmount, 0, 1);
    // Straight back: sideways, small parts would swell over their neighbours. A trace of the depth keeps the layers in order.
    displace(surface, plane * (0.98 * depth * amount));

    float contact = smoothstep(0, 0.006, depth) * amount;
    surface.normal = normalize(mix(surface.normal, -plane, 0.95 * contact) + 1e-5);
    surface.color.rgb = mix(surface.color.rgb, _SmushColor.rgb, _SmushColor.a * contact);
}
