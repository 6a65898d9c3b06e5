/// <summary>
/// The timed scan of a hand on a scanner's glass, with its sound, rumble and rising light. The scanner that owns it decides what a
/// scan means, and calls <see cref="Listen"/> when it is enabled and disabled.
/// </summary>
/// <param name="owner">Runs the scan's routine.</param>
/// <param name="checker">Met while a hand is on the glass.</param>
/// <param name="surface">The glass.</param>
internal sealed class HandScan(Component owner, ConditionChecker checker, Renderer surface, float seconds)
{
    const float SOUND_FADE = 0.05f; // seconds
    const float RUMBLE_RATE = 0.6f,
        MIN_RUMBLE = 0.1f,
        MAX_RUMBLE = 0.5f;

    Routine? _routine;
    Voice? _sound;
    bool _isHandPresent;

    public Action? Started { get; init; }

    /// <summary>Called when the hand has stayed for the whole scan. The progress stays at 1.</summary>
    public required Action Completed { get; init; }

    /// <summary>Called when the hand has left too early. The progress is back at 0.</summary>
    public required Action Canceled { get; init; }

    public void Listen(bool isListening)
    {
        if (isListening)
        {
            checker.OnConditionsUpdated.AddCallback(OnHandUpdated);
            return;
        }

        checker.OnConditionsUpdated.RemoveCallback(OnHandUpdated);
        Stop();
    }

    public void SetColor(Color color) => surface.SetInstancedProperty(ShaderProps.EMISSION_COLOR, color);

    public void SetProgress(float progress) => surface.SetInstancedProperty(ShaderProps.SCAN_PROGRESS, progress);

    /// <summary>Plays a sound at the glass.</summary>
    public Voice? PlaySound(string soundName) => VXAudioManager.PlaySound3DAtTransform(soundName, checker.Transform, pitch: 1);

    void OnHandUpdated(bool isPresent)
    {
        _isHandPresent = isPresent;
        if (!isPresent)
            return;

        Stop();
        _routine = owner.StartRoutine(Scan());
    }

    IEnumerator Scan()
    {
        Started?.Invoke();
        _sound = PlaySound("HandScanner_Scan");
        for (var elapsed = 0f; _isHandPresent && elapsed < seconds; elapsed += Time.Delta)
        {
            VXInput.SetRumble(FindNearerHand(), Math.Clamp(elapsed / seconds * RUMBLE_RATE, MIN_RUMBLE, MAX_RUMBLE));
            SetProgress(elapsed / seconds);
            yield return null;
        }

        FadeOutSound();
        SetProgress(_isHandPresent ? 1 : 0);
        (_isHandPresent ? Completed : Canceled)();
    }

    void Stop()
    {
        _routine?.Stop();
        FadeOutSound();
    }

    void FadeOutSound()
    {
        _sound?.FadeOut(SOUND_FADE);
        _sound = null;
    }

    VXInput.Controller FindNearerHand()
    {
        var (left, right) = (VXInput.Controller.LHandController, VXInput.Controller.RHandController);
        return DistanceTo(left) < DistanceTo(right) ? left : right;
    }

    float DistanceTo(VXInput.Controller controller) =>
        HandWatcher.FindHand(controller) is { } hand
            ? Vector3.Distance(hand.Transform.Position, checker.Transform.Position)
            : float.PositiveInfinity;
}
