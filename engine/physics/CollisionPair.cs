namespace Engine;

/// <summary>Two colliders that overlap, as one of them sees it.</summary>
/// <param name="Own">The collider on the side of the component that is told.</param>
/// <param name="Body">The other collider's body when it began, also if it has lost it since; null for what has none.</param>
public readonly record struct CollisionPair(Collider Own, Collider Other, Body? Body);
