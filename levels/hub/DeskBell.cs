/// <summary>The bell on the counter. A tap on its button rings it; the harder, the louder.</summary>
public sealed class DeskBell : Component
{
    const float MIN_TAP_SPEED = 0.08f;          // metres a second
    const float MAX_TAP_SPEED = 1.2f;
    const float TRAVEL = 0.009f;              // metres

    // The hammer below has to fall back before it can strike again.
    const float COOLDOWN = 0.12f;

    float _lastRingTime = -1, _restHeight;

    /// <summary>The button on top, which goes down.</summary>
    public Transform Plunger { get; private set; } = null!;

    public event Action? Rung;

    protected override void OnCreate()
    {
        Plunger = Object.Part("bell_plunger").Add(new BellButton()).Transform;
        _restHeight = Plunger.LocalPosition.Y;
    }

    protected override void OnContactEnter(in Contact contact)
    {
        // However a hand comes to it, the button goes down under it. Of all else only what falls on it rings it, or a fall on its head.
        var isFromAbove = Vector3.Dot(contact.Normal, Transform.Up) < -0.5f;
        var speed = contact.RelativeVelocity.Length();
        if ((contact.IsWithHand() || isFromAbove) && speed > MIN_TAP_SPEED && Time.Now - _lastRingTime > COOLDOWN)
            Ring(Math.Min(1, speed / MAX_TAP_SPEED));
    }

    void Ring(float strength)
    {
        _lastRingTime = Time.Now;
        Sound.PlayAttached("Bell_Desk", Plunger, 0.6f + 0.4f * strength);
        StartRoutine(Press());
        Rung?.Invoke();
    }

    IEnumerator Press()
    {
        yield return Tween.LocalHeight(Plunger, _restHeight - TRAVEL, 0.03f).Ease(Ease.OutQuad);
        yield return Tween.LocalHeight(Plunger, _restHeight, 0.16f).Ease(Ease.OutBack);
    }
}

/// <summary>Who looks at the button wants to ring, and not to take the bell along.</summary>
internal sealed class BellButton : Component, IFixture
{
    public bool IsInteractable => true;
    public FixtureMotion Motion => FixtureMotion.Push;
    public Vector3 Pivot => Transform.Position;
    public Vector3 Axis => Transform.Up;
    public (float Back, float On) RemainingTravel => default;
}
