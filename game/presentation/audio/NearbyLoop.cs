/// <summary>A sound that goes on at its object while the player stands near.</summary>
internal sealed class NearbyLoop : Component
{
    const float FADE_TIME = 0.5f; // seconds

    [SoundName]
    internal required string _sound;

    /// <summary>Where it can be heard.</summary>
    internal required IReadOnlyList<VXTeleportPointData> _points;

    /// <summary>Whether it makes its sound at the moment.</summary>
    internal Func<bool> _isOn = static () => true;

    Voice? _loop;

    protected override void OnTick()
    {
        var isHeard = _isOn() && VXTeleportManager.GetCurrentPoint()?.Data is { } point && _points.Contains(point);
        if (isHeard)
        {
            _loop ??= VXAudioManager.PlaySound3DFollowTransform(_sound, Transform);
            return;
        }

        _loop?.FadeOut(FADE_TIME);
        _loop = null;
    }

    protected override void OnDisable()
    {
        _loop?.FadeOut(FADE_TIME);
        _loop = null;
    }
}
