/// <summary>The silent cashier: eyes each customer during the last line, and scans them as they leave the desk.</summary>
internal sealed class StorefrontCashierCharacter : CharacterBase
{
    public const float FIRE_SCAN_GUN_DELAY = 0.5f; // seconds

    /// <summary>In the order in which they are served.</summary>
    internal IReadOnlyList<CharacterData> _CustomersData = [];

    internal readonly Listeners _Listeners = new();

    StorefrontCashierAnim _CashierAnim = null!;
    CharacterBase?[] _Customers = [];
    int _customerIndex;
    bool _isEyeingCustomer;

    /// <summary>The head of whoever is scanned next, or just now.</summary>
    public Transform? ScannedHead { get; private set; }

    /// <summary>The only answer that a player gets who wants a word. While a customer is eyed, there is none.</summary>
    public void ScanPlayer()
    {
        if (_isEyeingCustomer)
            return;

        ScannedHead = Player.instance!.Head.Transform;
        _CashierAnim.Fire();
    }

    public void EnableRenderers() => ToggleRenderers(true);

    protected override void InitAnimReferences() => _CashierAnim = (StorefrontCashierAnim)_Anim;

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var channel in _Listeners.OnCustomerBeginLastLine)
            Hear(channel, OnPrepareToFire);
        foreach (var channel in _Listeners.OnCustomerLeaveDesk)
            Hear(channel, OnFireScanGun);

        Hear(_Listeners.EnableRenderers, EnableRenderers);
    }

    protected override void OnStart()
    {
        base.OnStart();
        ToggleRenderers(false);
        _Customers = [.. _CustomersData.Select(CharacterManager.GetCharacter)];
        LookAt?.SetPlayerInPositionForLookAt(true);
    }

    /// <summary>Ignored after the last customer.</summary>
    void OnPrepareToFire()
    {
        if (_Customers.ElementAtOrDefault(_customerIndex)?.BodyRefs.GetBodyPart(BodyReferences.Part.Head) is not { } head)
            return;

        (ScannedHead, _isEyeingCustomer) = (head, true);
        LookAt?.OverrideTarget(head);
        LookAt?.SetLookingAtPlayer(true);
        _CashierAnim.PrepareToFire();
    }

    void OnFireScanGun() => CallLater(FireScanGun, FIRE_SCAN_GUN_DELAY);

    void FireScanGun()
    {
        _CashierAnim.Fire();
        LookAt?.SetLookingAtPlayer(false);
        _customerIndex++;
        _isEyeingCustomer = false;
    }

    internal sealed class Listeners
    {
        public BasicEventData?[] OnCustomerBeginLastLine = [],
            OnCustomerLeaveDesk = [];
        public BasicEventData? EnableRenderers;
    }
}

internal sealed class StorefrontCashierAnim : CharacterAnim
{
    protected override IEnumerable<int> RequiredParameters =>
        [.. base.RequiredParameters, AnimHashIDs.PREPARE_TO_FIRE_TRIGGER, AnimHashIDs.FIRE_TRIGGER];

    public void PrepareToFire() => SetTrigger(AnimHashIDs.PREPARE_TO_FIRE_TRIGGER);

    public void Fire() => SetTrigger(AnimHashIDs.FIRE_TRIGGER);
}

internal sealed class StorefrontCashierAnimEvents : CharacterAnimEventsBase<StorefrontCashierCharacter>
{
    internal required ScanGun _ScanGun;

    public void FireScanGun_AE()
    {
        _ScanGun.Target = _Character.ScannedHead;
        _ScanGun.FireGun();
    }
}
