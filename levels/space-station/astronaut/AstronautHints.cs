using static AstronautCharacter;

/// <summary>
/// The astronaut waves to whoever reaches out to him through the window. Asked a third time, he points at what the station lacks next. If
/// the astronaut himself waits for something, a first try is enough. While he is busy, he only gives a start.
/// </summary>
internal sealed class AstronautHints : Component
{
    const float POINT_TIME = 2.7f; // seconds: three jabs

    [SoundName]
    const string TAP_SOUND = "Window_Tap";

    /// <summary>Returns the place of what the player needs next.</summary>
    internal required Func<Vector3> _FindWhatIsLacking;

    /// <summary>Returns the place of what the player has to do before the astronaut can go on, if anything.</summary>
    internal Func<Vector3?> _FindWhatIsAwaited = static () => null;

    readonly FailureCount _requests = new();
    AstronautCharacter _Astronaut = null!;
    Transform _lookTarget = null!;
    Routine? _pointing;

    bool IsIdle => _Astronaut is { IsVisible: true, CurrentBehavior._state: BehaviorState.FollowPlayer };

    public void Ask()
    {
        if (!IsIdle)
        {
            ReachAnswer.Squash(_Astronaut.Transform);
            return;
        }

        if ((_FindWhatIsAwaited() ?? (_requests.Add() ? _FindWhatIsLacking() : null)) is { } place)
        {
            Show(place);
            return;
        }

        VXAudioManager.PlaySound3DAtTransform(TAP_SOUND, _Astronaut.BodyRefs._HandRight);
        _Astronaut.Anim.Wave();
    }

    /// <summary>Knocks on the window and points, unless the astronaut is busy.</summary>
    public void Show(Vector3 place)
    {
        if (!IsIdle)
            return;

        VXAudioManager.PlaySound3DAtTransform(TAP_SOUND, _Astronaut.BodyRefs._HandRight);
        StartOnce(ref _pointing, PointAt(place));
    }

    protected override void OnCreate()
    {
        _Astronaut = Object.Get<AstronautCharacter>()!;
        _lookTarget = new SceneObject("What the astronaut points at").Transform;
    }

    IEnumerator PointAt(Vector3 place)
    {
        // Aside, not back: the astronaut's face tells as much as his hand.
        var head = _Astronaut.AlignmentReferencePoint.Position;
        _lookTarget.Position = head + Transform.Forward + (place - head).Normalized();
        _Astronaut.LookAt?.OverrideTarget(_lookTarget);
        _Astronaut.Anim.SetIndicationDirection(_Astronaut.WayTo(place), immediately: true);
        _Astronaut.Anim.SetPointing(true);
        for (var end = Time.Now + POINT_TIME; IsIdle && Time.Now < end; )
            yield return null;

        _Astronaut.Anim.SetPointing(false);
        _Astronaut.LookAt?.ResetTarget();
    }
}
