/// <summary>Moves the bubble of the controller beside it to a spot that is in view from the player's teleport point.</summary>
internal sealed class TextBoxTeleportController : Component
{
    /// <summary>From any other point the bubble stands where the controller was authored.</summary>
    internal IReadOnlyList<TextBoxLocation> _locations = [];

    TextBoxControllerBase? _textBoxController;
    Vector3 _defaultPosition;

    protected override void OnCreate()
    {
        (_textBoxController, _defaultPosition) = (Object.Get<TextBoxControllerBase>(), Transform.LocalPosition);
        if (_textBoxController is null)
            Log.Error($"No text box controller was found on {Object.Name}", this);
    }

    // The point changes with every kind of teleport, and behind the fade where there is one.
    protected override void OnEnable()
    {
        Hear(_textBoxController?.OnTextBoxStarted, OnTextBoxStarted);
        Hear(VXTeleportManager.OnActivePointChanged, PlaceFor);
    }

    void OnTextBoxStarted() => PlaceFor(VXTeleportManager.GetCurrentPoint());

    void PlaceFor(VXTeleportPoint? point)
    {
        if (_textBoxController?.GetActiveTextBox() is null)
            return;

        var location = _locations.FirstOrDefault(location => location.teleportPointData == point?.Data);
        if (location is null)
            Transform.LocalPosition = _defaultPosition;
        else
            Transform.Position = location.positioningTransform.Position;

        _textBoxController.UpdateTextBoxPosition();
        _textBoxController.UpdateTextBoxRotation(immediate: true);
        _textBoxController.UpdateLineSource(location?.mouth);
        _textBoxController.UpdateLineAnchor(location?.anchorPosition ?? _textBoxController.DefaultAnchorPosition);
    }

    /// <param name="mouth">Where the tail starts, if not at the speaker's own mouth: at another loudspeaker, for example.</param>
    public sealed record TextBoxLocation(
        VXTeleportPointData teleportPointData,
        Transform positioningTransform,
        TextBoxLine.AnchorPosition anchorPosition = default,
        Transform? mouth = null
    );
}
