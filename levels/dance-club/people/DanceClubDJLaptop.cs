/// <summary>The DJ's laptop, which wobbles when something hits it.</summary>
internal sealed class DanceClubDJLaptop : Component
{
    internal float _shakeDuration = 0.25f; // seconds
    internal float _shakeAmount = 10; // degrees
    internal int _vibrato = 10;
    internal float _elasticity = 1;
    internal readonly Delegates _Delegates = new();

    bool _isShaking;

    public void SetShaking(bool isShaking) => _isShaking = isShaking;

    protected override void OnContactEnter(in Contact contact)
    {
        // A hit during a wobble is dropped, as a second punch would start from a tilted pose. With
        // 0.25 seconds of shaking, hits at 0 and 0.1 seconds count as one, and another at 0.3
        // counts anew.
        if (_isShaking)
            return;

        SetShaking(true);
        Tween
            .PunchRotation(Transform, new Vector3(0, 0, _shakeAmount), _shakeDuration, _vibrato, _elasticity)
            .OnComplete(() => SetShaking(false));
        // Raised as the wobble starts, once for each.
        _Delegates.OnLaptopHit?.Invoke();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnLaptopHit;
    }
}
