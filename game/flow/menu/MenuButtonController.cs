/// <summary>Gives a menu the push button on its object, and powers it.</summary>
internal sealed class MenuButtonController : Component
{
    public PushButtonAdvanced Button =>
        field ??= Object.Get<PushButtonAdvanced>() ?? throw new InvalidOperationException($"{Object.Name} has no push button");

    public void SetButtonActive(bool on)
    {
        if (Button.CanBeSelected() != on)
            Button.SetPowered(on);
    }
}
