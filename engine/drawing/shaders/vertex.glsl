// Vertex attributes and their transform to world space. Vertex shaders only.
layout(location = 0) in vec3 position;
layout(location = 1) in uint packedNormal;
layout(location = 2) in vec4 packedColor;
layout(location = 3) in vec4 packedBakedLight;
layout(location = 4) in vec4 packedShading;
layout(location = 5) in vec2 uv;

vec3 vertexNormal() {
    return vec3(packedNormal & 1023u, (packedNormal >> 10) & 1023u, (packedNormal >> 20) & 1023u) - 512;
}

vec4 vertexColor() { return vec4(packedColor.rgb * packedColor.rgb, packedColor.a); }
vec4 vertexBakedLight() { return vec4(packedBakedLight.rgb * packedBakedLight.rgb, packedBakedLight.a); }
float isFlat() { return float((packedNormal >> 30) & 1u); }
float isGlass() { return float(packedNormal >> 31); }

#ifdef SKINNED
layout(location = 7) in uvec4 boneIndices;
layout(location = 8) in vec4 boneWeights;
layout(std140) uniform Bones { vec4 bones[MAX_BONE_ROWS]; };

// One of the three rows of the blended bone matrix.
vec4 boneRow(int row) {
    uvec4 at = boneIndices * 3u + uint(row);
    return bones[at.x] * boneWeights.x + bones[at.y] * boneWeights.y + bones[at.z] * boneWeights.z + bones[at.w] * boneWeights.w;
}

void toWorld(vec3 local, out vec3 worldPos, out vec3 normal) {
    vec4 x = boneRow(0), y = boneRow(1), z = boneRow(2), from = vec4(local, 1);
    worldPos = vec3(dot(x, from), dot(y, from), dot(z, from));
    vec3 n = vertexNormal();
    normal = normalize(vec3(dot(x.xyz, n), dot(y.xyz, n), dot(z.xyz, n)));
}
#else
void toWorld(vec3 local, out vec3 worldPos, out vec3 normal) {
    vec4 x = OBJECT(0), y = OBJECT(1), z = OBJECT(2), from = vec4(local, 1);
    worldPos = vec3(dot(x, from), dot(y, from), dot(z, from));
    // The cofactor matrix keeps normals right under non-uniform scale. Mirrored objects need theirs flipped.
    vec3 n = vertexNormal() * OBJECT(3).y;
    normal = normalize(vec3(dot(cross(y.xyz, z.xyz), n), dot(cross(z.xyz, x.xyz), n), dot(cross(x.xyz, y.xyz), n)));
}
#endif

void toWorld(out vec3 worldPos, out vec3 normal) { toWorld(position, worldPos, normal); }
