namespace Engine;

/// <summary>
/// For two handles that are held at once; each of them has one. Each hand takes the handle on its side, whichever the player looks at.
/// Once one handle is held, the other hand finds its own without a look.
/// </summary>
public sealed class HandlePair(SceneObject left, SceneObject right) : Component
{
    public SceneObject HandleFor(bool isRight) => isRight ? right : left;
}
