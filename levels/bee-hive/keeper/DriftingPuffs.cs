/// <summary>
/// Solid puffs of smoke that set off one after the other, swell, drift the same way, and shrink at its end. Then they begin anew.
/// </summary>
internal sealed class DriftingPuffs : Component
{
    // Shares of the way.
    const float SWOLLEN = 0.3f,
        SHRINKING = 0.65f;

    const float SWAY = 12; // degrees
    const float STOP_TIME = 1.5f; // seconds

    internal required Puff[] _puffs;

    /// <summary>From a puff's start, in its parent's space.</summary>
    internal required Vector3 _way;

    /// <summary>Seconds that a puff takes for the way.</summary>
    internal required float _time;

    float _elapsed,
        _strength;
    bool _isPlaying;

    public void Play()
    {
        if (!_isPlaying)
            _elapsed = 0;

        (_isPlaying, _strength, Enabled) = (true, 1, true);
    }

    /// <summary>The puffs shrink where they are.</summary>
    public void Stop() => _isPlaying = false;

    protected override void OnCreate()
    {
        Enabled = false;
        Hide();
    }

    protected override void OnEnable() => Show();

    protected override void OnDisable() => Hide();

    protected override void OnTick()
    {
        _elapsed += Time.Delta;
        if (!_isPlaying)
            _strength -= Time.Delta / STOP_TIME;

        if (_strength > 0)
            Show();
        else
            Enabled = false;
    }

    void Show()
    {
        for (var i = 0; i < _puffs.Length; i++)
        {
            var (body, start, size) = _puffs[i];
            var ways = _elapsed / _time - (float)i / _puffs.Length;
            var way = ways - MathF.Floor(ways);
            var scale = size * _strength * Ease.OutQuad.Evaluate(Math.Min(1, way / SWOLLEN));
            scale *= 1 - Ease.InOutQuad.Evaluate(Math.Max(0, (way - SHRINKING) / (1 - SHRINKING)));
            body.Object.ActiveSelf = ways > 0 && scale > 0.01f;
            body.LocalPosition = start + way * _way;
            body.LocalScale = new Vector3(scale);
            body.LocalRotation = Rotations.Euler(0, 70 * i + SWAY * MathF.Sin(MathF.Tau * way), 0);
        }
    }

    void Hide()
    {
        foreach (var puff in _puffs)
            puff.Body.Live()?.Object.ActiveSelf = false;
    }

    /// <param name="Size">The scale of the swollen puff.</param>
    internal readonly record struct Puff(Transform Body, Vector3 Start, float Size);
}
