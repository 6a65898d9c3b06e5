namespace Engine;

/// <summary>
/// For two handles that are held at once; each of them has one. Each hand takes the handle on its side, whichever the player looks at, and
/// also if they look between them. Once one handle is held, the other hand finds its own without a look.
/// </summary>
public sealed class HandlePair(SceneObject left, SceneObject right) : Component
{
    public SceneObject HandleFor(bool isRight) => isRight ? right : left;

    protected internal override void OnEnable() => EnabledComponents<HandlePair>.All.Add(this);

    protected internal override void OnDisable() => EnabledComponents<HandlePair>.All.Remove(this);
}
