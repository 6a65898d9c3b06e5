namespace Engine;

/// <summary>An object whose triggers wait for a hand, such as a raised mitten. The crosshair stops at them as at a surface.</summary>
public interface ITouchZone;
