using Vorlix;

/// <summary>Reminds the player, by blinking lamps and a hint, that the bathroom turns only on the next ride there: while the cabin's model shows another deck down.</summary>
internal sealed class RideReminder : Component
{
    const float BLINK_TIME = 0.45f;     // seconds

    static readonly Color _lit = Color.Hex("#FFC247");

    internal required Renderer[] _Lamps;
    internal required KeyPrompt _Prompt;
    [Hears] internal required IntEventData _OnOrientationChosen, _OnOrientationChanged;

    int _chosen, _current;
    Routine? _blinking;

    protected override void OnEnable()
    {
        _OnOrientationChosen.Subscribe(OnChosen);
        _OnOrientationChanged.Subscribe(OnChanged);
    }

    protected override void OnStart()
    {
        SetLit(false);
        _Prompt.Enabled = _chosen != _current;
    }

    protected override void OnDisable()
    {
        _OnOrientationChosen.Unsubscribe(OnChosen);
        _OnOrientationChanged.Unsubscribe(OnChanged);
    }

    void OnChosen(int orientation)
    {
        _chosen = orientation;
        Refresh();
    }

    void OnChanged(int orientation)
    {
        _current = orientation;
        Refresh();
    }

    void Refresh()
    {
        var isDue = _chosen != _current;
        if (isDue == _blinking is { IsRunning: true })
            return;

        _blinking?.Stop();
        SetLit(false);
        _Prompt.Enabled = isDue;
        if (isDue)
            _blinking = StartRoutine(Blink());
    }

    IEnumerator Blink()
    {
        for (var isLit = true; ; isLit = !isLit)
        {
            SetLit(isLit);
            yield return VXYielders.WaitForSeconds(BLINK_TIME);
        }
    }

    void SetLit(bool isLit) => _Lamps.SetInstancedProperty(ShaderProps.EMISSION_COLOR, isLit ? _lit : Color.BLACK);
}
