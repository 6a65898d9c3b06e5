/// <summary>The bell on the counter. A tap on its button rings it; the harder, the louder.</summary>
public sealed class DeskBell : Component
{
    const float SOFTEST_TAP = 0.08f;          // metres a second
    const float HARDEST_TAP = 1.2f;
    const float TRAVEL = 0.009f;              // metres

    // The hammer below has to fall back before it can strike again.
    const float PAUSE = 0.12f;

    float _lastRing = -1, _height;

    /// <summary>The button on top, which goes down.</summary>
    public Transform Plunger { get; private set; } = null!;

    public event Action? Rung;

    protected override void OnCreate()
    {
        Plunger = Object.Part("bell_plunger").Add(new BellButton()).Transform;
        _height = Plunger.LocalPosition.Y;
    }

    protected override void OnContactEnter(in Contact contact)
    {
        // However a hand comes to it, the button goes down under it. Of all else only what falls on it rings it, or a fall on its head.
        var isFromAbove = Vector3.Dot(contact.Normal, Transform.Up) < -0.5f;
        var speed = contact.RelativeVelocity.Length();
        if ((contact.IsByHand() || isFromAbove) && speed > SOFTEST_TAP && Time.Now - _lastRing > PAUSE)
            Ring(Math.Min(1, speed / HARDEST_TAP));
    }

    void Ring(float strength)
    {
        _lastRing = Time.Now;
        Sound.Follow("Bell_Desk", Plunger, 0.6f + 0.4f * strength);
        StartRoutine(Press());
        Rung?.Invoke();
    }

    IEnumerator Press()
    {
        yield return Tween.LocalHeight(Plunger, _height - TRAVEL, 0.03f).Ease(Ease.OutQuad);
        yield return Tween.LocalHeight(Plunger, _height, 0.16f).Ease(Ease.OutBack);
    }
}

/// <summary>Who looks at the button wants to ring, and not to take the bell along.</summary>
internal sealed class BellButton : Component, IFixture
{
    public bool IsReady => true;
    public Give Give => Give.In;
    public Vector3 Pivot => Transform.Position;
    public Vector3 Axis => Transform.Up;
    public (float Back, float On) Slack => default;
}
