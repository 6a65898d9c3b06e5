using Vorlix;

/// <summary>The bell on the counter. A tap on its button rings it; the harder, the louder.</summary>
public sealed class DeskBell : Component
{
    const float MIN_TAP_SPEED = 0.08f;          // metres per second
    const float MAX_TAP_SPEED = 1.2f;
    const float TRAVEL = 0.009f;              // metres

    // Seconds for the hammer to fall back before it can strike again.
    const float COOLDOWN = 0.12f;

    float _lastRingTime = -1, _restHeight;

    /// <summary>The button on top of the bell.</summary>
    public Transform Plunger { get; private set; } = null!;

    public event Action? Rung;

    protected override void OnCreate()
    {
        Plunger = Object.Part("bell_plunger").Add(new BellButton()).Transform;
        _restHeight = Plunger.LocalPosition.Y;
    }

    protected override void OnContactEnter(in Contact contact)
    {
        // A hand rings the bell from any side. Other contacts must be on its top: a falling object, or the bell landing upside down.
        var isFromAbove = Vector3.Dot(contact.Normal, Transform.Up) < -0.5f;
        var speed = contact.RelativeVelocity.Length();
        if ((contact.IsWithHand() || isFromAbove) && speed > MIN_TAP_SPEED && Time.Now - _lastRingTime > COOLDOWN)
            Ring(Math.Min(1, speed / MAX_TAP_SPEED));
    }

    void Ring(float strength)
    {
        _lastRingTime = Time.Now;
        VXAudioManager.PlaySound3DFollowTransform("Bell_Desk", Plunger, 0.6f + 0.4f * strength);
        StartRoutine(Press());
        Rung?.Invoke();
    }

    IEnumerator Press()
    {
        yield return Tween.LocalHeight(Plunger, _restHeight - TRAVEL, 0.03f).Ease(Ease.OutQuad);
        yield return Tween.LocalHeight(Plunger, _restHeight, 0.16f).Ease(Ease.OutBack);
    }
}

/// <summary>Makes the bell's plunger a fixture, so that a click on it rings the bell instead of picking it up.</summary>
internal sealed class BellButton : Component, IFixture
{
    public bool IsInteractable => true;
    public FixtureMotion Motion => FixtureMotion.Push;
    public Vector3 Pivot => Transform.Position;
    public Vector3 Axis => Transform.Up;
    public (float Back, float On) RemainingTravel => default;
}
