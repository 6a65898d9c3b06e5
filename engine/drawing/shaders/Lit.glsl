// The surface shader of all models, opaque and glass alike. A material turns features on by keyword, and one that is off is not
// compiled in. Each feature's file says what its properties do; here is the order in which they apply.
#property color _Color|_BaseColor 1 1 1 1
#property color _EmissionColor 0 0 0 0
#property color _HighlightColor 0 0 0 0
#property vector _RimSpreadSoftnessOpacity 0 0 0 0
#property float _Visibility 1
#property float _Reflections 1
// How far the colour of light is ignored, and deep shade lifted: skin keeps its hue where blue light would turn orange into brown.
#property float _KeepsHue 0
#visibility Fades VISIBILITY_FADES
#include surface

#keyword FILL_CUT FILL
#keyword FILL_BY_VISIBILITY FILL
#keyword FLOW_BY_VISIBILITY FLOW
#keyword SWELL_BY_VISIBILITY SWELL
#keyword PICTURE_GOO PICTURE
#keyword PICTURE_SLIDE PICTURE
#keyword SUN_SKY SUN
#keyword DOORWAY_MASK DOORWAY

// Where several features could take _Visibility, the last of them does.
#feature CABIN cabin
#feature COAT coat
#feature SWELL swell
#feature SWAY sway
#feature PRESS press
#feature RIPPLE ripple
#feature SUN sun
#feature DOORWAY doorway
#feature BEND bend
#feature DISSOLVE dissolve
#feature FILL fill
#feature FLOW flow
#feature BEAM beam
#feature PICTURE picture
#feature BLOB blob
#feature ARC arc

#vertex
void main() {
    Surface surface = readSurface();
    vec3 local = position;
#ifdef SWELL
    swellLocal(local);
#endif
#ifdef BEND
    bend(local, surface);
#else
#ifdef FLOW
    stretch(local);
#endif
    toWorld(local, surface.position, surface.normal);
#endif

#ifdef SWELL
    swell(surface);
#endif
#ifdef SWAY
    sway(surface);
#endif
#ifdef RIPPLE
    ripple(surface);
#endif
#ifdef PRESS
    press(surface);
#endif
#ifdef COAT
    coat(surface);
#endif

    View view = viewOf(surface);
#ifdef SUN
    vec3 light = sunLight(surface, view);
#else
    vec3 light = diffuseLight(surface.position, surface.normal);
#endif
#ifdef CABIN
    light = cabinLight(surface, light);
#endif
    float brightness = min(max(light.r, max(light.g, light.b)), 1);
    light += _KeepsHue * max(0.65 + 0.35 * brightness - light, 0);
    shadeVertex(surface, view, light);

#ifdef FILL
    fill(surface, view);
#endif
#ifdef FLOW
    flow(view);
#endif
#ifdef BEAM
    beam(surface, view);
#endif
#ifdef PICTURE
    picture(surface, view);
#endif
#ifdef BLOB
    blob(surface, view);
#endif
#ifdef ARC
    arc(surface);
#endif
#ifdef DISSOLVE
    dissolve();
#endif
}

#fragment
void main() {
    vec4 color = diffuseColor();
#ifdef SUN_SKY
    sky(color);
#endif
#ifdef PICTURE
    picture(color);
#endif
#ifdef RIPPLE
    ripple(color);
#endif
#ifdef BLOB
    blob(color);
#endif
#ifdef BEAM
    beam(color);
#else
    color.rgb += shine();
#endif
#ifdef ARC
    arc(color);
#endif
#ifdef FLOW
    flow(color);
#endif
#ifdef FILL
    fill(color);
#endif
#ifdef DISSOLVE
    dissolve(color);
#endif
    fragColor = color;
}
