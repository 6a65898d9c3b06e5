// SUN: lit by one far light alone, and never fogged. For planets: they are round wherever in the picture they are.
// SUN_SKY: a dome in its own colours, with the sun and its halo on it.
#property color g_SimpleLightColor 1 1 1 1
#ifdef SUN_SKY
// The direction in which the sun shines.
#property vector _LightDirection 0 0 -1 0
#property color _SunColor 1 0.93 0.72 1
// In degrees.
#property float _SunRadius 4
#else
// The direction towards the light.
#property vector g_SimpleLightDir 0 1 0 0
#property color _NightColor 0.32 0.32 0.55 1
// With w = 1, the middle of the globe that the surface belongs to. Otherwise that is the object's own.
#property vector _GlobeCentre 0 0 0 0
#endif

#vertex
#ifdef SUN_SKY
out vec3 vSkyDirection;
flat out vec3 vToSun;
flat out vec4 vSun;
#endif

#ifndef SUN_SKY
// Perspective stretches what is off the picture's middle away from it, and would make an egg of a ball.
vec3 unstretched(vec3 position) {
    vec3 centre = mix(vec3(OBJECT(0).w, OBJECT(1).w, OBJECT(2).w), _GlobeCentre.xyz, _GlobeCentre.w);
    vec3 ahead = normalize(vec3(eyeProjection[0].w, eyeProjection[1].w, eyeProjection[2].w)), toCentre = normalize(centre - eye.xyz);
    float cosine = clamp(dot(ahead, toCentre), 0, 1);
    vec3 inwards = ahead - cosine * toCentre;
    return position - inwards * (dot(position - centre, inwards) * (1 - cosine) / max(dot(inwards, inwards), 1e-6));
}
#endif

vec3 sunLight(inout Surface surface, inout View view) {
    view.fog.a = 0;
#ifdef SUN_SKY
    vSkyDirection = surface.position - eye.xyz;
    vToSun = -_LightDirection.xyz;
    vSun = vec4(_SunColor.rgb, 1 / radians(_SunRadius));
    return vec3(1);
#else
    surface.position = unstretched(surface.position);
    float facing = dot(surface.normal, g_SimpleLightDir.xyz), day = smoothstep(-0.1, 0.3, facing);
    surface.gloss *= day;
    surface.rim *= 0.25 + 0.75 * day;
    return _NightColor.rgb * (1 - day) + g_SimpleLightColor.rgb * (day * (0.7 + 0.4 * facing));
#endif
}

#fragment
#ifdef SUN_SKY
in vec3 vSkyDirection;
flat in vec3 vToSun;
flat in vec4 vSun;

void sky(inout vec4 color) {
    vec3 fromSun = (normalize(vSkyDirection) - vToSun) * vSun.a;
    float radiiSquared = dot(fromSun, fromSun);
    color.rgb = mix(color.rgb, vSun.rgb, max(0.55 / (1 + 0.2 * radiiSquared), crispStep(1 - radiiSquared)));
}
#endif
