using static AstronautCharacter;

/// <summary>While the astronaut has nothing to do but follow the player, he keeps pointing at what the station lacks next.</summary>
internal sealed class AstronautHints : Component
{
    const float PAUSE = 5, POINT_TIME = 2.7f;       // seconds: three jabs

    /// <summary>Returns the place of what the player needs next.</summary>
    internal required Func<Vector3> _FindWhatIsLacking;

    AstronautCharacter _Astronaut = null!;
    Transform _lookTarget = null!;

    bool IsIdle => _Astronaut is { IsVisible: true, CurrentBehavior._state: BehaviorState.FollowPlayer };

    protected override void OnCreate()
    {
        _Astronaut = Object.Get<AstronautCharacter>()!;
        _lookTarget = new SceneObject("What the astronaut points at").Transform;
    }

    protected override void OnEnable() => StartRoutine(PointAgainAndAgain());

    IEnumerator PointAgainAndAgain()
    {
        while (true)
        {
            yield return Wait.Seconds(PAUSE);
            if (IsIdle)
                yield return PointAt(_FindWhatIsLacking());
        }
    }

    IEnumerator PointAt(Vector3 place)
    {
        // Aside, not back: the astronaut's face tells as much as his hand.
        var head = _Astronaut.AlignmentReferencePoint.Position;
        _lookTarget.Position = head + Transform.Forward + (place - head).Normalized();
        _Astronaut.LookAt?.OverrideTarget(_lookTarget);
        _Astronaut.Anim.SetIndicationDirection(GetDirection(place), immediately: true);
        _Astronaut.Anim.SetPointing(true);
        for (var end = Time.Now + POINT_TIME; IsIdle && Time.Now < end;)
            yield return null;

        _Astronaut.Anim.SetPointing(false);
        _Astronaut.LookAt?.ResetTarget();
    }

    /// <summary>As the player sees it, who looks at the astronaut through a window.</summary>
    Vector2 GetDirection(Vector3 place)
    {
        var offset = Transform.PointToLocal(place) - _Astronaut.AlignmentReferenceLocalPos;
        return Math.Abs(offset.X) >= Math.Abs(offset.Y) ? new Vector2(-Math.Sign(offset.X), 0) : new Vector2(0, Math.Sign(offset.Y));
    }
}
