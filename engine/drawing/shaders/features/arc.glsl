// ARC: lightning in a glass ball, from its middle to where up to five directions meet the glass. A direction of no length is left out.
#property vector _Direction01 0 0 0 0
#property vector _Direction02 0 0 0 0
#property vector _Direction03 0 0 0 0
#property vector _Direction04 0 0 0 0
#property vector _Direction05 0 0 0 0
#property color _ArcColor 1 0.45 0.95 1
// Radius of the glass ball, in metres.
#property float _ArcRadius 0.15

#vertex
out vec3 vFromMiddle, vArcLook;
flat out vec3 vArcs[5];
flat out vec4 vArcColor;

void arc(Surface surface) {
    vFromMiddle = surface.position - vec3(OBJECT(0).w, OBJECT(1).w, OBJECT(2).w);
    vArcLook = surface.position - eye.xyz;
    vArcs[0] = _Direction01.xyz * _ArcRadius;
    vArcs[1] = _Direction02.xyz * _ArcRadius;
    vArcs[2] = _Direction03.xyz * _ArcRadius;
    vArcs[3] = _Direction04.xyz * _ArcRadius;
    vArcs[4] = _Direction05.xyz * _ArcRadius;
    vArcColor = vec4(_ArcColor.rgb, eye.w);
}

#fragment
in vec3 vFromMiddle, vArcLook;
flat in vec3 vArcs[5];
flat in vec4 vArcColor;
const float ARC_WIDTH = 0.1, ARC_SPREAD = 0.22, ARC_WRITHING = 0.09;       // in radii

// How near the line of sight passes to each arc. They spread where they meet the glass.
void arc(inout vec4 color) {
    vec3 look = normalize(vArcLook);
    float glow = 0;
    for (int i = 0; i < 5; i++) {
        vec3 along = vArcs[i];
        float size = dot(along, along), slope = dot(along, look);
        float part = clamp((dot(vFromMiddle, along) - dot(vFromMiddle, look) * slope) / max(size - slope * slope, 1e-6), 0, 1);
        vec3 away = part * along - vFromMiddle;
        away += cross(look, along) * (ARC_WRITHING * sin(part * 11 + vArcColor.a * 17 + float(i) * 2.1) * 4 * part * (1 - part));
        away -= look * dot(away, look);
        float width = ARC_WIDTH + ARC_SPREAD * part * part * part * part;
        glow += max(1 - dot(away, away) / (width * width * size + 1e-9), 0);
    }
    color = mix(color, vec4(vArcColor.rgb, 1), min(0.55 * glow, 0.9));
}
