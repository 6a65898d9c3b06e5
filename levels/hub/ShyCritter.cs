using Vorlix;

/// <summary>
/// Somebody small who lives here and would rather not be seen. It comes out while nobody looks, watches, and is gone as soon as
/// it feels a pair of eyes or a hand too near.
/// </summary>
public sealed class ShyCritter : Component
{
    const float NOTICED = 9;                  // degrees beside the middle of the player's view
    const float BRAVERY = 0.9f;               // seconds that it bears being looked at
    const float TOO_NEAR = 0.7f;              // metres

    Vector3 _lookout;
    float _seenFor;
    bool _isOut;

    /// <summary>The way from where it watches to where nobody finds it.</summary>
    public required Vector3 Retreat { get; init; }

    protected override void OnCreate()
    {
        _lookout = Transform.Position;
        Transform.Position += Retreat;
    }

    protected override void OnStart() => StartRoutine(Live());

    protected override void OnTick()
    {
        if (!_isOut)
            return;

        if (Headset.Eyes is { } eyes)
        {
            var towards = Rotations.Look((eyes.Transform.Position - Transform.Position) with { Y = 0 });
            Transform.Rotation = Rotations.Towards(Transform.Rotation, towards, 90 * Time.Delta);
        }

        _seenFor = IsWatched() ? _seenFor + Time.Delta : 0;
        if (_seenFor > BRAVERY || Run.Get<Gloves>().IsOneNear(Transform.Position, TOO_NEAR))
            Duck();
    }

    // It does so for hours: waiting by looking at the clock leaves no garbage.
    IEnumerator Live()
    {
        while (true)
        {
            for (var due = Time.Now + Dice.Game.Range(4f, 9f); Time.Now < due;)
                yield return null;

            while (IsWatched())
                yield return VXYielders.WaitForSeconds(0.5f);

            // First the bead, then the eyes.
            _isOut = true;
            for (var peep = Tween.Position(Transform, _lookout + 0.6f * Retreat, 0.7f).Ease(Ease.OutSine); peep.IsPlaying;)
                yield return null;

            if (_isOut)
                yield return VXYielders.WaitForSeconds(0.6f);

            if (_isOut)
                Tween.Position(Transform, _lookout, 0.35f).Ease(Ease.OutBack);

            for (var bored = Time.Now + Dice.Game.Range(8f, 16f); _isOut && Time.Now < bored;)
                yield return null;

            if (_isOut)
                Leave(1.2f);
        }
    }

    void Duck()
    {
        Sound.Play("zedAveve_peep", Transform, 0.6f);
        Leave(0.16f);
    }

    void Leave(float seconds)
    {
        (_isOut, _seenFor) = (false, 0);
        Tween.Kill(Transform);
        Tween.Position(Transform, _lookout + Retreat, seconds).Ease(Ease.InQuad);
    }

    bool IsWatched() => Headset.Eyes is { } eyes && Vectors.Angle(eyes.Transform.Forward, _lookout - eyes.Transform.Position) < NOTICED;
}
