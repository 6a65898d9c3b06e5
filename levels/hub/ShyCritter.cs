/// <summary>
/// Somebody small who lives here and would rather not be seen. It comes out while nobody looks, watches, and is gone as soon as
/// it feels a pair of eyes or a hand too near.
/// </summary>
public sealed class ShyCritter : Component
{
    const float NOTICED = 9;                  // degrees beside the middle of the player's view
    const float BRAVERY = 0.9f;               // seconds that it bears being looked at
    const float TOO_NEAR = 0.7f;              // metres

    Vector3 _hidden;
    float _seenFor;
    bool _isOut;

    /// <summary>Where it goes to have a look, from where it hides.</summary>
    public required Vector3 Peek { get; init; }

    protected override void OnCreate() => _hidden = Transform.LocalPosition;

    protected override void OnStart() => StartRoutine(Live());

    protected override void OnTick()
    {
        _seenFor = _isOut && IsWatched() ? _seenFor + Time.Delta : 0;
        if (_isOut && (_seenFor > BRAVERY || IsHandNear()))
            Duck();
    }

    IEnumerator Live()
    {
        while (true)
        {
            yield return Wait.Seconds(Dice.Show.Range(4f, 9f));
            while (IsWatched())
                yield return Wait.Seconds(0.5f);

            _isOut = true;
            // First the bead, then the eyes.
            yield return Tween.LocalPosition(Transform, _hidden + 0.45f * Peek, 0.7f).Ease(Ease.OutSine);
            if (_isOut)
                yield return Wait.Seconds(0.6f);

            if (_isOut)
                yield return Tween.LocalPosition(Transform, _hidden + Peek, 0.35f).Ease(Ease.OutBack);

            var bored = Time.Now + Dice.Show.Range(6f, 14f);
            while (_isOut && Time.Now < bored)
                yield return null;

            if (_isOut)
                Sink(1.2f);
        }
    }

    void Duck()
    {
        Sound.Play("zedAveve_peep", Transform, 0.6f);
        Sink(0.16f);
    }

    void Sink(float seconds)
    {
        _isOut = false;
        Tween.Kill(Transform);
        Tween.LocalPosition(Transform, _hidden, seconds).Ease(Ease.InQuad);
    }

    bool IsWatched() =>
        Headset.Eyes is { } eyes && Vectors.Angle(eyes.Transform.Forward, _hidden + Peek - eyes.Transform.Position) < NOTICED;

    bool IsHandNear()
    {
        foreach (var glove in Run.Get<Gloves>().All)
        {
            if (Vector3.Distance(glove.Transform.Position, Transform.Position) < TOO_NEAR)
                return true;
        }

        return false;
    }
}
