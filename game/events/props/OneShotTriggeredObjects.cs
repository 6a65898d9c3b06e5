/// <summary>
/// A prop that fires an effect and has no end poses, so a restore shows nothing. Set <c>_canBeInterrupted</c> to fire it more than once.
/// </summary>
internal abstract class OneShotTriggeredObject : TriggeredObjectBase
{
    /// <summary>The same effect as forward, unless overridden.</summary>
    protected override IEnumerator PlayReverseRoutine() => PlayForwardRoutine();

    protected sealed override void GoToForwardState() { }

    protected sealed override void GoToReverseState() { }
}

/// <summary>Knocks a transform and lets it swing back to rest.</summary>
internal sealed class PunchTriggeredObject : OneShotTriggeredObject
{
    /// <summary>Defaults to this transform.</summary>
    internal Transform? _transformOverride;

    internal Motion _motionType;

    /// <summary>An offset, Euler angles in degrees, or an addition to the scale.</summary>
    internal Vector3 _punchAmount;

    /// <summary>Seconds, or units of the amount a second if <see cref="_durationIsSpeed"/> is set.</summary>
    internal float _duration = 0.5f;

    internal bool _durationIsSpeed;

    /// <summary>Swings a second.</summary>
    internal int _vibrato = 10;

    /// <summary>How far it swings to the opposite side, 0 to 1.</summary>
    internal float _elasticity = 1;

    [SoundName]
    internal string _triggerSound = "";

    public enum Motion
    {
        Position = 0,
        Rotation = 1,
        Scale = 2,
    }

    protected override IEnumerator PlayForwardRoutine()
    {
        var punched = _transformOverride ?? Transform;
        // A killed punch takes its offset back.
        Tween.Kill(punched);
        if (_triggerSound != "")
            VXAudioManager.PlaySound3DAtTransform(_triggerSound, Transform);

        var seconds = _durationIsSpeed && _duration > 0 ? _punchAmount.Length() / _duration : _duration;
        var punch = _motionType switch
        {
            Motion.Position => Tween.PunchPosition(punched, _punchAmount, seconds, _vibrato, _elasticity),
            Motion.Rotation => Tween.PunchRotation(punched, _punchAmount, seconds, _vibrato, _elasticity),
            _ => Tween.PunchScale(punched, _punchAmount, seconds, _vibrato, _elasticity),
        };
        yield return punch.Id(this);
    }
}

/// <summary>Plays a sound when played forward, and nothing in reverse.</summary>
internal sealed class AudioTriggeredObject : OneShotTriggeredObject
{
    [SoundName]
    internal required string _AudioName;

    /// <summary>Defaults to this transform.</summary>
    internal Transform? _AudioLocation;

    internal float _volume = 1;

    /// <summary>The sound moves with its location.</summary>
    internal bool _follow;

    protected override IEnumerator PlayForwardRoutine()
    {
        if (_follow)
            VXAudioManager.PlaySound3DFollowTransform(_AudioName, _AudioLocation ?? Transform, _volume);
        else
            VXAudioManager.PlaySound3DAtTransform(_AudioName, _AudioLocation ?? Transform, _volume);

        yield return null;
    }

    protected override IEnumerator PlayReverseRoutine()
    {
        yield return null;
    }
}

/// <summary>Plays a timeline from its start, in either direction.</summary>
internal sealed class TimelineTriggeredObject : OneShotTriggeredObject
{
    internal required TimelineDirector _Director;

    protected override bool IsAnimating => _Director.IsPlaying;

    public override void CancelRoutines()
    {
        base.CancelRoutines();
        _Director.Stop();
    }

    protected override IEnumerator PlayForwardRoutine()
    {
        _Director.Play();
        // Waits for the director, not a clock: a listener that plays this prop again would otherwise cut off the last cues.
        while (_Director.IsPlaying)
            yield return null;
    }
}

/// <summary>Spawns a pooled object, in either direction. The object despawns itself.</summary>
internal sealed class PoolSpawnTriggeredObject : OneShotTriggeredObject, IContentCheck
{
    /// <summary>Takes the place of <see cref="_templateName"/>. The pool needn't know it beforehand.</summary>
    internal Template? _template;

    /// <summary>The name of one of the pool's templates.</summary>
    internal string _templateName = "";

    /// <summary>Defaults to this transform.</summary>
    internal Transform? _OptionalSpawnLocation;

    internal bool _makeChildOfSpawnLocation;

    public IEnumerable<string> FindContentProblems() =>
        _template is not null || PoolManager.Instance?.CanSpawn(_templateName) is true
            ? []
            : [$"spawns \"{_templateName}\", which the pool doesn't have"];

    protected override IEnumerator PlayForwardRoutine()
    {
        var location = _OptionalSpawnLocation ?? Transform;
        var parent = _makeChildOfSpawnLocation ? location : null;
        if (_template is not null)
            PoolManager.Instance?.Spawn(_template, location.Position, location.Rotation, parent);
        else
            PoolManager.Instance?.Spawn(_templateName, location.Position, location.Rotation, parent);

        yield break;
    }
}
