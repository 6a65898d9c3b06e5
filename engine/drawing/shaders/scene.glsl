// Per-camera uniforms and lighting functions: eye, ambient, key light, fog and lights. All colours are linear.
layout(std140) uniform Scene {
    mat4 eyeProjection;     // of positions relative to the eye
    vec4 eye;               // w: seconds since the game began
    vec4 sky, equator, ground;
    vec4 key;               // key light colour; w: reflection intensity
    vec4 toKey;             // direction to the key light; w: its intensity
    vec4 keyBounce;         // x: the share of the key light that comes back from the far side
    vec4 fogParams;         // x: start, y: 1 / (end - start), z: density, w: 1 for exponential squared
    vec4 fogMode;           // x: 0 linear, 1 exponential
    vec4 fog[4];            // colour at the start, then the change over each third; w: opacity
    vec4 lightPosition[4];  // w: 1 / range squared
    vec4 lightColor[4];
    vec4 lightAxis[4];      // w: sharpness of the cone edge
    vec4 lightCutoff;       // cosine of the outer cone angle, per light
};

vec4 toClip(vec3 worldPos) { return eyeProjection * vec4(worldPos - eye.xyz, 1); }

vec3 trilight(float up) {
    return sky.rgb * max(up, 0) + ground.rgb * max(-up, 0) + equator.rgb * (1 - abs(up));
}

vec3 diffuseLight(vec3 worldPos, vec3 normal) {
    // What is bounced back keeps a room from being dull when the player turns round.
    float above = normal.y * toKey.y + 0.25, around = dot(normal.xz, toKey.xz);
    vec3 light = trilight(normal.y) + key.rgb * (toKey.w / 1.25 * max(above + max(around, -keyBounce.x * around), 0));
#ifdef LIGHT_COUNT
    for (int i = 0; i < LIGHT_COUNT; i++) {
        vec3 toLight = lightPosition[i].xyz - worldPos;
        float distSq = dot(toLight, toLight), falloff = clamp(1 - distSq * lightPosition[i].w, 0, 1);
        toLight *= inversesqrt(max(distSq, 1e-6));
        float cone = clamp((dot(toLight, lightAxis[i].xyz) - lightCutoff[i]) * lightAxis[i].w, 0, 1);
        light += lightColor[i].rgb * (falloff * falloff * cone * max((dot(normal, toLight) + 0.3) / 1.3, 0));
    }
#endif
    return light;
}

vec4 fogAt(float distance) {
    float depth = clamp((distance - fogParams.x) * fogParams.y, 0, 1) * 3;
    vec4 color = fog[0] + fog[1] * min(depth, 1) + fog[2] * clamp(depth - 1, 0, 1) + fog[3] * max(depth - 2, 0);
    float opticalDepth = distance * fogParams.z;
    color.a *= mix(depth / 3, 1 - exp2(-opticalDepth * mix(1, opticalDepth, fogParams.w)), fogMode.x);
    return color;
}
