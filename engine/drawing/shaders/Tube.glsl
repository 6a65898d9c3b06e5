// A straight tube, bent along a curve through the world.
#property vector _BezierStartPoint 0 0 0 0
#property vector _BezierStartHandle 0 0 0 0
#property vector _BezierEndHandle 0 0 1 0
#property vector _BezierEndPoint 0 0 1 0
#property vector _StartEndRadius 0.02 0.02 0 0
#include surface

#vertex
void main() {
    vec3 a = _BezierStartPoint.xyz, b = _BezierStartHandle.xyz, c = _BezierEndHandle.xyz, d = _BezierEndPoint.xyz;
    float along = clamp(position.z, 0, 1), beyond = position.z - along;
    float t = along * clamp(_Visibility, 0, 1), u = 1 - t;
    float radius = mix(_StartEndRadius.x, _StartEndRadius.y, t);

    vec3 middle = a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t);
    vec3 way = (b - a) * (u * u) + (c - b) * (2 * u * t) + (d - c) * (t * t);
    way = dot(way, way) < 1e-10 ? normalize(d - a + vec3(0, 0, 1e-5)) : normalize(way);

    // Straight up from the plane that the curve lies in, so that the tube doesn't twist.
    vec3 up = cross(d - a, b - a + c - d);
    if (dot(up, up) < 1e-8 * dot(d - a, d - a))
        up = abs(way.y) < 0.9 ? vec3(0, 1, 0) : vec3(1, 0, 0);
    vec3 side = normalize(cross(up, way));
    up = cross(way, side);

    vec3 around = side * position.x + up * position.y, n = cornerNormal();
    paint(middle + (around + way * beyond) * radius, normalize(side * n.x + up * n.y + way * n.z));
}
