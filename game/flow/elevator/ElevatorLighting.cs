/// <summary>Marker that enables cabin lighting in a scene, even if its cabin never moves.</summary>
internal sealed class ElevatorLighting : Component;
