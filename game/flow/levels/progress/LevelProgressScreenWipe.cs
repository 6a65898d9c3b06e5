/// <summary>
/// Covers a screen with bars that grow from its lower edge, one after another, and uncovers it again towards the upper edge.
/// </summary>
internal sealed class LevelProgressScreenWipe : Component
{
    // Seconds.
    const float IN_DURATION = 0.75f,
        IN_DURATION_STEP = 0.2f,
        IN_DELAY_STEP = 0.3f;
    const float OUT_DURATION = 0.15f,
        OUT_STEP = 0.1f;

    /// <summary>Rectangles as large as the screen, at least one. The first stands at the middle of the screen's lower edge.</summary>
    internal required IReadOnlyList<LayoutRect> _WipeGraphics;

    Vector2 _defaultPosition,
        _flippedPosition;
    Routine? _routine;

    public bool IsWiping { get; private set; }

    public void Wipe(bool on)
    {
        IsWiping = true;
        Restart(ref _routine, on ? WipeIn() : WipeOut());
    }

    public IEnumerator WipeIn()
    {
        var last = default(Tween);
        for (var i = 0; i < _WipeGraphics.Count; i++)
        {
            var bar = _WipeGraphics[i];
            bar.Object.ActiveSelf = true;
            bar.Transform.LocalScale = new Vector3(1, 0, 1);
            // A fifth bar and any further ones are as quick as the fourth.
            last = Scale(bar, pivot: 0, _defaultPosition, to: 1, IN_DURATION - IN_DURATION_STEP * Math.Min(i, 3)).Delay(IN_DELAY_STEP * i);
        }

        yield return last;
        IsWiping = false;
    }

    public IEnumerator WipeOut()
    {
        var last = default(Tween);
        for (var done = 0; done < _WipeGraphics.Count; done++)
            last = Scale(_WipeGraphics[^(done + 1)], pivot: 1, _flippedPosition, to: 0, OUT_DURATION + OUT_STEP * done)
                .Delay(OUT_STEP * done);

        yield return last;
        foreach (var bar in _WipeGraphics)
            bar.Object.ActiveSelf = false;

        IsWiping = false;
    }

    protected override void OnCreate()
    {
        _defaultPosition = _WipeGraphics[0].Position;
        _flippedPosition = _defaultPosition with { Y = -_defaultPosition.Y };
    }

    static Tween Scale(LayoutRect bar, float pivot, Vector2 position, float to, float seconds)
    {
        Tween.Kill(bar.Transform);
        (bar.Pivot, bar.Position) = (new Vector2(0.5f, pivot), position);
        return Tween.Scale(bar.Transform, new Vector3(1, to, 1), seconds).Ease(Ease.OutSine);
    }
}
