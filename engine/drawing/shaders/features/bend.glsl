// BEND: bends a Mesh.Tube along a cubic Bezier curve in world space. It grows from its start with _Visibility.
// Whoever sets the points sets the mesh's bounds.
#property vector _BezierStartPoint 0 0 0 0
#property vector _BezierStartHandle 0 0 0 0
#property vector _BezierEndHandle 0 0 0 0
#property vector _BezierEndPoint 0 0 0 0
#property vector _StartEndRadius 0.02 0.02 0 0
// Multiplies the radius.
#property float _Scale 1
// For a liquid: waves fall with it, and stretch on the way. Its thickness varies by this share of the radius, and it sways.
#property float _Waves 0
#visibility Hides VISIBILITY_GROWS
#moves

#vertex
const float GRAVITY = 9.8, START_SPEED = 1.5; // metres and seconds
const float WAVE_SPEED = 38; // radians a second

void bend(vec3 local, inout Surface surface) {
    vec3 a = _BezierStartPoint.xyz, b = _BezierStartHandle.xyz, c = _BezierEndHandle.xyz, d = _BezierEndPoint.xyz;
    float grown = 1, along = clamp(local.z, 0, 1), beyond = local.z - along;
#ifdef VISIBILITY_GROWS
    grown = clamp(_Visibility, 0, 1);
#endif
    float t = along * grown, u = 1 - t;
    float radius = mix(_StartEndRadius.x, _StartEndRadius.y, along) * _Scale * min(grown * 5, 1);

    vec3 centre = a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t);
    vec3 tangent = (b - a) * (u * u) + (c - b) * (2 * u * t) + (d - c) * (t * t);
    tangent = dot(tangent, tangent) < 1e-10 ? normalize(d - a + vec3(0, 0, 1e-5)) : normalize(tangent);

    // The up vector is the normal of the curve's plane, whichever way the curve turns, so that the tube never twists.
    vec3 firstTurn = cross(b - a, c - b), secondTurn = cross(c - b, d - c), span = d - a;
    vec3 up = dot(firstTurn, secondTurn) < 0 ? firstTurn - secondTurn : firstTurn + secondTurn;
    if (dot(up, up) < 1e-8 * dot(span, span) * dot(span, span))
        up = abs(span.y) < 0.9 * length(span) ? vec3(0, 1, 0) : vec3(1, 0, 0);
    vec3 side = normalize(cross(up, tangent));
    up = cross(tangent, side);

    // Seconds since the liquid here left the spout. It speeds up as it falls, so the waves grow longer.
    float fallen = length(centre - a), age = (sqrt(START_SPEED * START_SPEED + 2 * GRAVITY * fallen) - START_SPEED) / GRAVITY;
    float phase = WAVE_SPEED * (eye.w - age), wave = 0.6 * sin(phase) + 0.4 * sin(1.7 * phase + 1);
    centre += (side * sin(0.8 * phase) + up * sin(1.1 * phase + 2)) * (radius * _Waves * min(8 * fallen, 2 + fallen));
    radius *= 1 + _Waves * wave;

    vec3 n = vertexNormal();
    surface.position = centre + (side * local.x + up * local.y + tangent * beyond) * radius;
    surface.normal = normalize(side * n.x + up * n.y + tangent * n.z);
}
