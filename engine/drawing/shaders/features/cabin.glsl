// CABIN: what is inside the elevator takes the cabin's light, which blends into the floor's across the doorway.
#property color g_ElevatorAmbientSky 1 1 1 1
#property color g_ElevatorAmbientEquator 1 1 1 1
#property color g_ElevatorAmbientGround 1 1 1 1
#property color g_ElevatorLightColor 0 0 0 0
// The direction in which the cabin's light shines.
#property vector g_ElevatorLightDirection 0 -1 0 0
#property vector g_ElevatorDoorCenter 0 0 0 0
// From the doorway to the middle of the cabin; its length is the cabin's radius.
#property vector g_ElevatorDoorToCabin 0 0 0 0
#property float g_ElevatorLightingBlendDistance 0.5
#property keyword _ELEVATOR_IN_SCENE
#property keyword _PLAYER_IN_ELEVATOR

#vertex
vec3 cabinLight(Surface surface, vec3 floorLight) {
    float radius = length(g_ElevatorDoorToCabin.xz), blend = max(g_ElevatorLightingBlendDistance, 1e-3);
    vec3 fromDoor = surface.position - g_ElevatorDoorCenter.xyz;
    float inside = smoothstep(-blend, blend, dot(fromDoor.xz, g_ElevatorDoorToCabin.xz) / max(radius, 1e-3));
    inside *= 1 - smoothstep(1.3 * radius, 1.3 * radius + blend, distance(fromDoor.xz, g_ElevatorDoorToCabin.xz));
    // The doorway is set on arrival only, so during a ride the cabin may be at any height.
    inside *= max(_PLAYER_IN_ELEVATOR, step(abs(fromDoor.y), 2.5 * radius));

    float up = surface.normal.y, facing = -dot(surface.normal, g_ElevatorLightDirection.xyz);
    vec3 light = g_ElevatorAmbientSky.rgb * max(up, 0) + g_ElevatorAmbientGround.rgb * max(-up, 0) + g_ElevatorAmbientEquator.rgb * (1 - abs(up));
    light += g_ElevatorLightColor.rgb * max((facing + 0.25) / 1.25, 0);
    return mix(floorLight, light, inside * _ELEVATOR_IN_SCENE);
}
