/// <summary>A button of the reactor's keypad. It glows while it is in, and stays in until the code has been tested.</summary>
internal sealed class ReactorRoomAccessPanelButton : PushButtonListenerBase
{
    internal required SpriteRenderer _SpriteRenderer;

    /// <summary>What glows.</summary>
    internal required Renderer[] _TintableMeshes;

    internal Color _pushedColor = Color.WHITE,
        _correctColor = Color.WHITE,
        _incorrectColor = Color.WHITE;

    public PushButton PushButton => _PushButton;

    public Sprite ButtonSprite => _SpriteRenderer.Sprite;

    public void SetCorrect() => SetTintableMeshesColor(_correctColor);

    /// <param name="totalBlinkTime">Seconds.</param>
    public void BlinkIncorrect(float totalBlinkTime, int blinkCount) => StartRoutine(BlinkIncorrectRoutine(totalBlinkTime, blinkCount));

    protected override void OnButtonActivated() => SetTintableMeshesColor(_pushedColor);

    protected override void OnButtonDeactivated() => SetTintableMeshesColor(Color.BLACK);

    IEnumerator BlinkIncorrectRoutine(float totalBlinkTime, int blinkCount)
    {
        var step = VXYielders.WaitForSeconds(totalBlinkTime / blinkCount);
        for (var i = 0; i <= blinkCount; i++)
        {
            SetTintableMeshesColor(i % 2 == 0 ? _incorrectColor : _pushedColor);
            yield return step;
        }

        _PushButton.ForceDeactivate();
    }

    void SetTintableMeshesColor(Color color) => _TintableMeshes.SetInstancedProperty(ShaderProps.EMISSION_COLOR, color);
}

/// <summary>Shows one symbol of the reactor's code somewhere in the station.</summary>
internal sealed class ReactorRoomHiddenCodeSymbol : Component
{
    internal required SpriteRenderer _Renderer;

    /// <summary>The keypad.</summary>
    internal required VXInstanceIDData _AccessPanelID;

    /// <summary>Which symbol of the code, from 0.</summary>
    internal required int _sequenceIndex;

    protected override void OnStart()
    {
        if (VXInstanceIDManager.GetComponentOnObject<ReactorRoomAccessPanel>(_AccessPanelID) is { } panel)
            _Renderer.Sprite = panel.GetButtonSprite(panel.Sequence[_sequenceIndex]);
    }
}
