/// <summary>The space around the guard's cap. He clutches it until all hands have left.</summary>
internal sealed class SecurityGuardHatTrigger : Component
{
    const float RADIUS = 0.65f; // metres

    internal uint _handLayer = Layers.Mask(GameLayers.PLAYER_HAND);

    readonly Collider[] _found = new Collider[1];
    Animator _animator = null!;
    Routine? _handCheckRoutine;

    protected override void OnCreate() => _animator = Object.GetInParents<Animator>()!;

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        // The guard's own head is always in there.
        if (
            touch.Body is not { } body
            || body.Object.GetInParents<SecurityGuardCharacter>() is not null
            || !StartOnce(ref _handCheckRoutine, HandCheck())
        )
            return;

        _animator.SetTrigger(AnimHashIDs.PLAYER_TOUCH_HAT_TRIGGER);
        _animator.SetBool(AnimHashIDs.PLAYER_TOUCHING_HAT_BOOL, true);
    }

    IEnumerator HandCheck()
    {
        yield return HandPresence.UntilGone(() =>
            Space.FindInSphere(Transform.Position, RADIUS, _found, _handLayer, TriggerMode.Include) > 0
        );
        _animator.SetBool(AnimHashIDs.PLAYER_TOUCHING_HAT_BOOL, false);
    }
}

/// <summary>The guard's back. Whatever touches it makes him jump.</summary>
internal sealed class SecurityGuardButtTrigger : Component
{
    const string ACHIEVEMENT = "HVL_SLAP";

    public VXCallback OnPoked { get; } = new();

    protected override void OnContactEnter(in Contact contact)
    {
        // The guard touches his own body, and the glass behind him.
        if (contact.Body is not { } body || body.Object.GetInParents<SecurityGuardCharacter>() is not null)
            return;

        Log.Info("BUTT HIT", this);
        Object.GetInParents<Animator>()?.SetTrigger(AnimHashIDs.PLAYER_POKE_BUTT_TRIGGER);
        VXServiceManager.UnlockAchievement(ACHIEVEMENT);
        OnPoked.Run();
    }
}
