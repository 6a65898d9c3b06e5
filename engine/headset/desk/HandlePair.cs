namespace Engine;

/// <summary>
/// On both of two handles that are held at once. Each hand takes the one on its side, whichever the player looks at; and once one
/// is held, the other hand needs no look.
/// </summary>
public sealed class HandlePair(SceneObject left, SceneObject right) : Component
{
    public SceneObject HandleFor(bool isRight) => isRight ? right : left;
}
