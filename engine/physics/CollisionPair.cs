namespace Engine;

/// <summary>The two colliders of a trigger or contact event, from the receiver's side.</summary>
/// <param name="Own">The collider on the receiving component's side.</param>
/// <param name="Body">The other collider's body at the time of the enter event, or null if it had none.</param>
public readonly record struct CollisionPair(Collider Own, Collider Other, Body? Body);
