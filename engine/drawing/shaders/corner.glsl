// The corners of a mesh, brought to their place in the world. Vertex shaders only.
layout(location = 0) in vec3 position;
layout(location = 1) in uint packedNormal;
layout(location = 2) in vec4 packedColor;
layout(location = 3) in vec4 packedShade;
layout(location = 4) in vec4 packedLook;
layout(location = 5) in vec2 uv;

vec3 cornerNormal() {
    return vec3(packedNormal & 1023u, (packedNormal >> 10) & 1023u, (packedNormal >> 20) & 1023u) - 512;
}

vec4 cornerColor() { return vec4(packedColor.rgb * packedColor.rgb, packedColor.a); }
vec4 cornerShade() { return vec4(packedShade.rgb * packedShade.rgb, packedShade.a); }
float isFlat() { return float((packedNormal >> 30) & 1u); }
float isGlass() { return float(packedNormal >> 31); }

#ifdef SKINNED
layout(location = 7) in uvec4 boneOf;
layout(location = 8) in vec4 boneShare;
layout(std140) uniform Bones { vec4 bones[BONE_ROOM]; };

// The three rows of the bones' common matrix.
vec4 boneRow(int row) {
    uvec4 at = boneOf * 3u + uint(row);
    return bones[at.x] * boneShare.x + bones[at.y] * boneShare.y + bones[at.z] * boneShare.z + bones[at.w] * boneShare.w;
}

void findPlace(out vec3 place, out vec3 normal) {
    vec4 x = boneRow(0), y = boneRow(1), z = boneRow(2), from = vec4(position, 1);
    place = vec3(dot(x, from), dot(y, from), dot(z, from));
    vec3 n = cornerNormal();
    normal = normalize(vec3(dot(x.xyz, n), dot(y.xyz, n), dot(z.xyz, n)));
}
#else
void findPlace(out vec3 place, out vec3 normal) {
    vec4 x = OBJECT(0), y = OBJECT(1), z = OBJECT(2), from = vec4(position, 1);
    place = vec3(dot(x, from), dot(y, from), dot(z, from));
    // Normals go by the areas of what they stand on, so uneven scale doesn't tilt them. Mirrored things have theirs inside out.
    vec3 n = cornerNormal() * OBJECT(3).y;
    normal = normalize(vec3(dot(cross(y.xyz, z.xyz), n), dot(cross(z.xyz, x.xyz), n), dot(cross(x.xyz, y.xyz), n)));
}
#endif
