/// <summary>Shakes its object when something collides with it.</summary>
internal sealed class ShakeOnHit : Component
{
    /// <summary>Seconds that a shake lasts. Hits during it, and for as long after a level has loaded, are ignored.</summary>
    internal float _cooldownTime = 1.5f;

    /// <summary>Degrees, or metres.</summary>
    internal float _strength = 20;

    /// <summary>Swings a second.</summary>
    internal int _vibrato = 5;

    internal ShakeType _shakeType = ShakeType.Rotation;

    float _lastHitTime;

    public enum ShakeType
    {
        Position = 0,
        Rotation = 1,
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (Time.SinceLoad - _lastHitTime < _cooldownTime)
            return;

        _lastHitTime = Time.SinceLoad;
        if (_shakeType == ShakeType.Rotation)
            Tween.ShakeRotation(Transform, new Vector3(_strength), _cooldownTime, _vibrato);
        else
            Tween.ShakePosition(Transform, new Vector3(_strength), _cooldownTime, _vibrato);
    }
}
