/// <summary>Marks the body with which a hand pushes objects, and plays its pats on walls and furniture.</summary>
internal sealed class HandCollider : Component
{
    // Metres per second.
    const float MIN_PAT_SPEED = 0.2f,
        MAX_PAT_SPEED = 1.5f;
    const float COOLDOWN = 0.12f; // seconds

    // Seconds. After a load the hands first jump to their tracked poses.
    const float MUTE_AFTER_LOAD = 0.5f;

    const string PAT = "Hand_Pat",
        SOFT_PAT = "Collide_Cushion";

    /// <summary>Seconds that the fingers need to close and take hold.</summary>
    const float CLOSING_TIME = 0.1f;

    // Kept, since a busy hand pats several times a second.
    readonly Template _dust = ItemEffects.Dust;

    HavrelHand _hand = null!;
    Collider[] _colliders = [];
    float _lastPatTime,
        _lastSlackTime = float.NegativeInfinity;

    protected override void OnCreate()
    {
        (_hand, _colliders) = (Object.Get<HavrelHand>()!, [.. Object.Components.OfType<Collider>()]);
        Sound.Preload(PAT, SOFT_PAT);
    }

    /// <summary>
    /// A slack hand, which rests or reaches, would knock over what it is about to take, and so would one that closes on it. A hand in flight
    /// would clear the table on its way, and a large item would snag on the hand that holds the pack open.
    /// </summary>
    protected override void OnStep()
    {
        if (_hand.IsSlack)
            _lastSlackTime = Time.Now;

        var isClosing = _hand.IsCurled && !_hand.HasSelectedInteractiveObject() && Time.Now < _lastSlackTime + CLOSING_TIME;
        var isSolid =
            !_hand.IsSlack && !isClosing && !_hand.IsFlying && _hand.GetSelectedInteractiveObject() is not PantsWaistInteractiveObject;
        foreach (var collider in _colliders)
            collider.Enabled = isSolid;
    }

    /// <summary>
    /// Plays a pat on static geometry, with a little dust for whoever plays without sound. Rigid bodies play their own impact sounds.
    /// </summary>
    protected override void OnContactEnter(in Contact contact)
    {
        if (Time.Now - _lastPatTime < COOLDOWN || Time.SinceLoad < MUTE_AFTER_LOAD)
            return;

        var speed = contact.RelativeVelocity.Length();
        if (contact.Body is null && speed > MIN_PAT_SPEED)
        {
            _lastPatTime = Time.Now;
            var isSoft = contact.Other.Surface is "Clothing" or "Carpet";
            ItemEffects.Spawn(_dust, contact.Point);
            VXAudioManager.PlaySound3DAtVector3(isSoft ? SOFT_PAT : PAT, contact.Point, Math.Min(1, speed / MAX_PAT_SPEED))?.Release();
        }
    }
}

internal static class ContactExtensions
{
    /// <summary>Whether the other body in the contact is one of the player's hands.</summary>
    public static bool IsWithHand(this in Contact contact) => contact.Body?.Object.Get<HandCollider>() is not null;
}
