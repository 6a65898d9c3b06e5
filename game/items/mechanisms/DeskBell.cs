/// <summary>A bell that stands on a counter, too heavy to take. A tap anywhere rings it; the harder, the louder.</summary>
internal sealed class DeskBell : Component, IFixture
{
    const float MIN_TAP_SPEED = 0.08f; // metres per second
    const float MAX_TAP_SPEED = 1.2f;
    const float TRAVEL = 0.009f; // metres

    const float MASS = 50; // kilograms

    // Seconds for the hammer to fall back before it can strike again.
    const float COOLDOWN = 0.12f;

    float _lastRingTime = -1,
        _restHeight;

    /// <summary>The button on top of the bell.</summary>
    public Transform Plunger { get; private set; } = null!;

    public VXCallback Rung { get; } = new();

    bool IHandTarget.IsInteractable => true;
    FixtureMotion IFixture.Motion => FixtureMotion.Push;
    Vector3 IFixture.Pivot => Plunger.Position;
    Vector3 IFixture.Axis => Transform.Up;
    (float Back, float On) IFixture.RemainingTravel => default;

    public static DeskBell Place(string model, string node, Transform locator)
    {
        var bell = Model.Load(model).Place(node, locator);
        // Not kinematic: a hand that reaches past the bell steers round loose bodies only, and would ring it.
        bell.Add(new Body { Mass = MASS });
        bell.SetLayer(GameLayers.INTERACTABLE);
        return bell.Add(new DeskBell());
    }

    protected override void OnCreate()
    {
        Plunger = Object.Part("bell_plunger").Transform;
        _restHeight = Plunger.LocalPosition.Y;
    }

    protected override void OnContactEnter(in Contact contact)
    {
        // A hand rings the bell from any side, and an object that falls on its top.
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
        Rung.Run();
    }

    IEnumerator Press()
    {
        yield return Tween.LocalHeight(Plunger, _restHeight - TRAVEL, 0.03f).Ease(Ease.OutQuad);
        yield return Tween.LocalHeight(Plunger, _restHeight, 0.16f).Ease(Ease.OutBack);
    }
}
