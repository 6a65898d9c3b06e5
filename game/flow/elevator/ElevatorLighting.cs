/// <summary>A cabin has a light of its own here, be it one that never goes anywhere.</summary>
internal sealed class ElevatorLighting : Component;
