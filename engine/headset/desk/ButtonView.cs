namespace Engine;

/// <summary>
/// For an object that shows what a button does, such as a screen. A player who looks at the object means the button, and a click pushes it.
/// </summary>
public sealed class ButtonView(Transform button) : Component
{
    public Transform Button => button;

    /// <summary>Whether a <see cref="ButtonView"/> shows what the button does. Players watch that while they push.</summary>
    internal static bool Shows(Collider? button) => button?.Object.GetInParents<ShownButton>() is not null;

    protected internal override void OnCreate() => button.Object.Add(new ShownButton());

    sealed class ShownButton : Component;
}
