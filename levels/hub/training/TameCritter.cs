/// <summary>Somebody small who isn't shy at all. A hand that comes near makes it purr, and feels it.</summary>
internal sealed class TameCritter : ProximityInteractiveObject
{
    const float DEEPEST_BREATH = 0.05f;       // of its height
    const float CALM = 2, HAPPY = 9;          // radians a second

    Voice? _purr;
    float _breath;

    protected override bool CheckingForInteractors => IsActive;

    protected override void OnStart() => StartCheckingForInteractors();

    protected override void OnTick()
    {
        _breath += (_purr is null ? CALM : HAPPY) * Time.Delta;
        var height = DEEPEST_BREATH * MathF.Sin(_breath);
        Transform.LocalScale = new Vector3(1 - height / 2, 1 + height, 1 - height / 2);
    }

    protected override void SetHasNearbyInteractors(bool value)
    {
        var isNews = value != _purr is not null;
        base.SetHasNearbyInteractors(value);
        if (!isNews)
            return;

        _purr?.FadeOut();
        _purr = value ? Sound.Follow("zedAveve_purr", Transform) : null;
    }
}
