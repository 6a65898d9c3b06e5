// What every shader knows: the eye, the light of the place, its lamps and its air. Everything is linear light.
layout(std140) uniform Scene {
    mat4 toScreen;
    vec4 eye;               // w: seconds since the game began
    vec4 sky, equator, ground;
    vec4 key;               // w: how strongly polished things mirror the place
    vec4 toKey;             // w: its power
    vec4 air;               // where fog begins, one by its depth, its density, how much of that goes by the square of the distance
    vec4 airKind;           // x: 0 thickens evenly, 1 by its density
    vec4 fog[4];            // its colour where it begins, and what is added after each third; w: how much it covers
    vec4 lampPlace[4];      // w: one by its squared range
    vec4 lampLight[4];
    vec4 lampWay[4];        // w: how sharp the edge of its cone is
    vec4 lampCone;          // where the cones end
};

// How much of the key light comes back.
const float ECHO = 0.8;

vec3 trilight(float up) {
    return sky.rgb * max(up, 0) + ground.rgb * max(-up, 0) + equator.rgb * (1 - abs(up));
}

vec3 lightOn(vec3 place, vec3 normal) {
    // Players turn round. So that they don't find the other half of a room dull, the key light comes back from the far side.
    float above = normal.y * toKey.y + 0.25, around = dot(normal.xz, toKey.xz);
    vec3 light = trilight(normal.y) + key.rgb * (toKey.w / 1.25 * max(above + max(around, -ECHO * around), 0));
#ifdef LAMPS
    for (int i = 0; i < LAMPS; i++) {
        vec3 way = lampPlace[i].xyz - place;
        float far = dot(way, way), fall = clamp(1 - far * lampPlace[i].w, 0, 1);
        way *= inversesqrt(max(far, 1e-6));
        float cone = clamp((dot(way, lampWay[i].xyz) - lampCone[i]) * lampWay[i].w, 0, 1);
        light += lampLight[i].rgb * (fall * fall * cone * max((dot(normal, way) + 0.3) / 1.3, 0));
    }
#endif
    return light;
}

vec4 fogAt(float distance) {
    float depth = clamp((distance - air.x) * air.y, 0, 1) * 3;
    vec4 color = fog[0] + fog[1] * min(depth, 1) + fog[2] * clamp(depth - 1, 0, 1) + fog[3] * max(depth - 2, 0);
    float thick = distance * air.z;
    color.a *= mix(depth / 3, 1 - exp2(-thick * mix(1, thick, air.w)), airKind.x);
    return color;
}
