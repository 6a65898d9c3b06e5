/// <summary>Base class of displays that follow the position of a switch.</summary>
internal class ToggledSwitchController : Component
{
    [Hears]
    internal IntEventData? _SwitchPosition;

    public virtual void OnIntChanged(int index) { }

    protected override void OnEnable() => Hear(_SwitchPosition, OnIntChanged);
}

/// <summary>Activates the objects of the switch's position, and deactivates those of all others.</summary>
internal sealed class ToggledSwitchObjects : ToggledSwitchController
{
    internal required IReadOnlyList<ToggleObject> _ToggleObjects;

    public override void OnIntChanged(int index)
    {
        foreach (var entry in _ToggleObjects)
        {
            foreach (var obj in entry._Objects)
                obj.Live()?.ActiveSelf = index == entry._Index;
        }
    }

    public sealed record ToggleObject(IReadOnlyList<SceneObject> _Objects, int _Index);
}

/// <summary>Fades the sprites of the switch's position to their active colour and all others back, also while the game is paused.</summary>
internal sealed class ToggledSwitchSpriteColors : ToggledSwitchController
{
    internal required IReadOnlyList<ToggleObject> _ToggleObjects;
    internal float _TransitionTime; // seconds

    public override void OnIntChanged(int index)
    {
        foreach (var entry in _ToggleObjects)
        {
            var color = index == entry._Index ? entry._ActiveColor : entry._InactiveColor;
            foreach (var renderer in entry._Renderers)
            {
                Tween.Kill(renderer);
                Tween
                    .Of(renderer, static sprite => sprite.Color, static (sprite, value) => sprite.Color = value, color, _TransitionTime)
                    .Unscaled();
            }
        }
    }

    public sealed record ToggleObject(IReadOnlyList<SpriteRenderer> _Renderers, Color _ActiveColor, Color _InactiveColor, int _Index);
}
