/// <summary>Marks an object as a performer in a scene.</summary>
internal sealed class Actor : Component;
