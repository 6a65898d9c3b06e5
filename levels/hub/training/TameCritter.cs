/// <summary>Somebody small who isn't shy at all. A hand that comes near makes it purr, and feels it.</summary>
internal sealed class TameCritter : ProximityInteractiveObject
{
    // Degrees, and radians a second, alone and under a hand.
    const float SWAY = 2.5f, SNUGGLE = 7;
    const float CALM = 1.5f, HAPPY = 5;
    const string PURR = "zedAveve_purr";

    Voice? _purr;
    Quaternion _rest;
    float _phase, _joy;

    protected override bool CheckingForInteractors => IsActive;

    protected override void OnCreate()
    {
        base.OnCreate();
        _rest = Transform.LocalRotation;
        Sound.Prepare(PURR);
    }

    protected override void OnStart() => StartCheckingForInteractors();

    protected override void OnTick()
    {
        _joy = Scalars.Towards(_joy, _purr is null ? 0 : 1, 3 * Time.Delta);
        _phase += float.Lerp(CALM, HAPPY, _joy) * Time.Delta;
        Transform.LocalRotation = _rest * Rotations.About(Vector3.UnitZ, float.Lerp(SWAY, SNUGGLE, _joy) * MathF.Sin(_phase));
    }

    protected override void SetHasNearbyInteractors(bool value)
    {
        var isNews = value != _purr is not null;
        base.SetHasNearbyInteractors(value);
        if (!isNews)
            return;

        _purr?.FadeOut();
        _purr = value ? Sound.Follow(PURR, Transform) : null;
    }
}
