/// <summary>The sound of all sprinklers. It goes along with the player, from one end of the lab to the other.</summary>
internal sealed class SpaceStationSprinklerAudio : Component
{
    const float HEIGHT = 3; // metres above the teleport point

    [Hears]
    internal BasicEventData? _sprinklerStartEvent;

    /// <summary>The points to which the sound moves with the player.</summary>
    internal required IReadOnlyList<VXTeleportPointData> _points;

    /// <summary>
    /// Both are children of this object, one unit to each side, so they move along when OnTeleport
    /// moves it.
    /// </summary>
    internal required Transform _leftChannel,
        _rightChannel;

    [SoundName]
    internal string _sprinklerStart = "Sprinklers_Start",
        _sprinklerStop = "Sprinklers_Stop",
        _sprinklerLoop = "Sprinklers_Loop";

    Voice? _leftLoop,
        _rightLoop;
    Routine? _sprinkleRoutine;

    protected override void OnEnable()
    {
        Hear(VXTeleportManager.OnTeleportFadedToBlack, OnTeleport);
        Hear(_sprinklerStartEvent, OnSprinkle);
    }

    protected override void OnDisable()
    {
        StopSprinkle(immediately: true);
    }

    void OnTeleport(VXTeleportPoint? from, VXTeleportPoint to)
    {
        // A teleport to a point that isn't listed leaves the sound where it was.
        if (_points.Contains(to.Data))
            Transform.Position = to.Transform.Position + HEIGHT * Vector3.UnitY;
    }

    void OnSprinkle()
    {
        // Without this, a second start would overwrite the loop fields while the old voices play
        // on, with nothing left here to stop them. On the first start all three fields are null
        // and nothing happens.
        StopSprinkle(immediately: true);
        _sprinkleRoutine = StartRoutine(Sprinkle());
    }

    IEnumerator Sprinkle()
    {
        VXAudioManager.PlaySound3DAtTransform(_sprinklerStart, Transform);
        _leftLoop = VXAudioManager.PlaySound3DFollowTransform(_sprinklerLoop, _leftChannel);
        _rightLoop = VXAudioManager.PlaySound3DFollowTransform(_sprinklerLoop, _rightChannel);
        yield return VXYielders.WaitForSeconds(SpaceStationSprinkler.SPRINKLERS_DURATION);
        VXAudioManager.PlaySound3DAtTransform(_sprinklerStop, Transform);
        // This also stops the routine that is running it, so it has to stay the last step.
        StopSprinkle(immediately: false);
    }

    void StopSprinkle(bool immediately)
    {
        StopLoop(ref _leftLoop, immediately);
        StopLoop(ref _rightLoop, immediately);
        _sprinkleRoutine?.Stop();
    }

    static void StopLoop(ref Voice? loop, bool immediately)
    {
        if (immediately)
            loop?.Stop();
        else
            loop?.FadeOut();

        // Passed by reference so that the field itself is cleared. A later stop, such as the one
        // in OnDisable, then leaves a voice that is fading out alone.
        loop = null;
    }
}
