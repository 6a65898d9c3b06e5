/*
 * Turns a bool event into the accessibility of the VXTeleportPoint on the same object, and into
 * the text and colour of a sign. SetOpen does this both at the start and for later events, while
 * Toggle adds the sound, so creation is silent.
 */
using Vorlix;
using Vorlix.Locomotion;

/// <summary>Opens or blocks its teleport point on an event, and shows the state on a sign. It starts blocked.</summary>
internal sealed class TeleportPointToggle : Component
{
    static readonly Color _openColor = Color.Hex("#2F6B6B");
    static readonly Color _closedColor = Color.Hex("#B9475C");

    internal readonly Listeners _Listeners = new();

    [Opens] VXTeleportPoint _point = null!;

    public required Text Sign { get; init; }

    protected override void OnCreate()
    {
        _point = Object.Get<VXTeleportPoint>()!;
        SetOpen(isOpen: false);
    }

    /// <summary>
    /// OnToggled has to be set before this runs, as a null channel is skipped without an error.
    /// Events raised while the component is disabled are not caught up on.
    /// </summary>
    protected override void OnEnable() => _Listeners.OnToggled?.Subscribe(Toggle);

    protected override void OnDisable() => _Listeners.OnToggled?.Unsubscribe(Toggle);

    void Toggle(bool isOpen)
    {
        SetOpen(isOpen);
        VXAudioManager.PlaySound3DAtTransform(isOpen ? "Bell_Desk" : "wood_stop", Sign.Transform);
    }

    void SetOpen(bool isOpen)
    {
        _point.SetPointAccessibility(isOpen ? VXTeleportPoint.Accessibility.Available : VXTeleportPoint.Accessibility.Blocked);
        Sign.Content = Localisation.Translate(isOpen ? "Training_Open" : "Training_Closed");
        Sign.TextColor = isOpen ? _openColor : _closedColor;
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnToggled;
    }
}
