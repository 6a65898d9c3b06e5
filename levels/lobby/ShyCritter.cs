using Vorlix;

/// <summary>
/// A critter that peeks out while the player looks elsewhere, and hides when it is looked at or a hand comes near.
/// </summary>
public sealed class ShyCritter : Component
{
    const float GAZE_ANGLE = 9;                  // degrees from the centre of the player's view
    const float MAX_WATCHED_SECONDS = 0.9f;
    const float FLEE_DISTANCE = 0.7f;              // metres

    Vector3 _peekPosition;
    float _secondsWatched;
    bool _isPeeking;

    /// <summary>World-space offset from the peek position to the hiding place.</summary>
    public required Vector3 HideOffset { get; init; }

    protected override void OnCreate()
    {
        _peekPosition = Transform.Position;
        Transform.Position += HideOffset;
    }

    protected override void OnStart() => StartRoutine(PeekLoop());

    protected override void OnTick()
    {
        if (!_isPeeking)
            return;

        if (Headset.HeadCamera is { } eyes)
        {
            var towards = Rotations.Look((eyes.Transform.Position - Transform.Position) with { Y = 0 });
            Transform.Rotation = Rotations.Towards(Transform.Rotation, towards, 90 * Time.Delta);
        }

        _secondsWatched = IsWatched() ? _secondsWatched + Time.Delta : 0;
        if (_secondsWatched > MAX_WATCHED_SECONDS || Run.Get<HandRegistry>().IsAnyNear(Transform.Position, FLEE_DISTANCE))
            Flee();
    }

    // This loop runs for hours, so it polls the clock instead of allocating wait objects.
    IEnumerator PeekLoop()
    {
        while (true)
        {
            for (var due = Time.Now + RandomSource.Gameplay.Range(4f, 9f); Time.Now < due;)
                yield return null;

            while (IsWatched())
                yield return VXYielders.WaitForSeconds(0.5f);

            // Rise in two stages: first the bead on the head, then the eyes.
            _isPeeking = true;
            for (var rise = Tween.Position(Transform, _peekPosition + 0.6f * HideOffset, 0.7f).Ease(Ease.OutSine); rise.IsPlaying;)
                yield return null;

            if (_isPeeking)
                yield return VXYielders.WaitForSeconds(0.6f);

            if (_isPeeking)
                Tween.Position(Transform, _peekPosition, 0.35f).Ease(Ease.OutBack);

            for (var hideTime = Time.Now + RandomSource.Gameplay.Range(8f, 16f); _isPeeking && Time.Now < hideTime;)
                yield return null;

            if (_isPeeking)
                Hide(1.2f);
        }
    }

    void Flee()
    {
        VXAudioManager.PlaySound3DAtTransform("zedAveve_peep", Transform, 0.6f);
        Hide(0.16f);
    }

    void Hide(float seconds)
    {
        (_isPeeking, _secondsWatched) = (false, 0);
        Tween.Kill(Transform);
        Tween.Position(Transform, _peekPosition + HideOffset, seconds).Ease(Ease.InQuad);
    }

    bool IsWatched() => Headset.HeadCamera is { } eyes && Vectors.Angle(eyes.Transform.Forward, _peekPosition - eyes.Transform.Position) < GAZE_ANGLE;
}
