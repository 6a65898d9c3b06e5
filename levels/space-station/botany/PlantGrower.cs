/// <summary>A machine that turns a seed on its pad into a sunflower, by laser. The seed itself goes back to its bag.</summary>
internal sealed class PlantGrower : Component, IContentCheck
{
    const string SUNFLOWER_PREFAB = "Item-Sunflower";

    // Seconds.
    const float WARM_UP_TIME = 0.15f;
    /// <summary>
    /// The routine waits this long twice when a flower grows, once for the beam and once after the
    /// swap, so a full run takes 2 seconds. A run that yields nothing takes 1.
    /// </summary>
    const float GROW_TIME = 1;

    internal required PushButton _Button;

    /// <summary>The pad.</summary>
    internal required ItemAttachPoint _SeedAttachPoint;

    internal AttachPointData _SunflowerSeedBagAttachPointData = DozewellItems.SeedBag;
    internal ItemData _SeedItemData = DozewellItems.Seed;

    /// <summary>The laser. Its second point says how far it reaches.</summary>
    internal required Line _LineRenderer;

    internal required Light _Light;

    /// <summary>Gives a sunflower, or null if there is none left. By default, the pool's of that name.</summary>
    internal Func<AttachableItem?> _SpawnSunflower = static () =>
        PoolManager.Instance?.Spawn(SUNFLOWER_PREFAB, Vector3.Zero, Quaternion.Identity)?.Get<AttachableItem>();

    ItemAttachPoint? _SunflowerSeedBagAttachPoint;
    AttachableItem? _SunflowerSeed;
    Vector3 _lineRendererDestination;
    float _lightIntensity;
    /// <summary>
    /// True from the moment the pad reports the seed attached until it reports the seed detached.
    /// Other items leave it as it is.
    /// </summary>
    bool _hasSeed;
    Routine? _growing;

    public void OnButtonPushed() => StartOnce(ref _growing, GrowPlantRoutine().WithoutSaving());

    /// <summary>
    /// Switching off touches only the two Enabled flags. Length and brightness keep their last
    /// values, which is why switching on has to reset them.
    /// </summary>
    public void ToggleLaser(bool on)
    {
        (_LineRenderer.Enabled, _Light.Enabled) = (on, on);
        if (!on)
            return;

        // Without this the beam would show at the strength the last run ended with until the
        // tween's first step.
        SetLaserIntensity(0);
        Tween.Value(0, 1, WARM_UP_TIME, SetLaserIntensity).Ease(Ease.Linear).Target(this);
    }

    /// <param name="intensity">0 to 1, of the light and of the laser's length.</param>
    public void SetLaserIntensity(float intensity)
    {
        // Both values are scaled from the ones stored at creation, not from the current ones, so
        // repeated calls don't compound. At 0.5 a stored intensity of 4 gives 2, and the beam ends
        // halfway to its destination.
        _Light.Intensity = float.Lerp(0, _lightIntensity, intensity);
        _LineRenderer.SetPoints(Vector3.Zero, Vector3.Lerp(Vector3.Zero, _lineRendererDestination, intensity));
    }

    /// <summary>
    /// Judges by what OnCreate looked up, so it gives a true answer only after creation.
    /// </summary>
    public IEnumerable<string> FindContentProblems()
    {
        if (_SunflowerSeed is null)
            yield return $"There is no seed {_SeedItemData.Name} to grow";

        if (_SunflowerSeedBagAttachPoint is null)
            yield return $"There is no attach point {_SunflowerSeedBagAttachPointData.Name} to send the seed back to";
    }

    protected override void OnCreate()
    {
        // The laser's end point and the light's intensity are read here, before the laser is first
        // switched on, because SetLaserIntensity overwrites both at their source.
        _SunflowerSeedBagAttachPoint = AttachPointManager.GetAttachPoint(_SunflowerSeedBagAttachPointData);
        _SunflowerSeed = ItemManager.GetItem(_SeedItemData)?.AttachableItem;
        (_lineRendererDestination, _lightIntensity) = (_LineRenderer.Points[1], _Light.Intensity);
        ToggleLaser(false);
    }

    protected override void OnEnable()
    {
        Hear(_Button.OnActivate, OnButtonPushed);
        Hear(_SeedAttachPoint.OnItemAttached, OnItemAttached);
        Hear(_SeedAttachPoint.OnItemDetached, OnItemDetached);
    }

    /// <summary>
    /// With |= another item can't clear the flag: false stays false and true stays true unless the
    /// seed itself arrives.
    /// </summary>
    void OnItemAttached(AttachableItem item) => _hasSeed |= item.Item.Data == _SeedItemData;

    /// <summary>
    /// The mirror of OnItemAttached: the seed gives "and false", which clears the flag, and another
    /// item gives "and true", which changes nothing.
    /// </summary>
    void OnItemDetached(AttachableItem item) => _hasSeed &= item.Item.Data != _SeedItemData;

    IEnumerator GrowPlantRoutine()
    {
        // The pad is closed for the whole run, so that the seed checked for below can't be swapped
        // by hand halfway. Both calls are undone at the end, on the path without a flower too.
        _SeedAttachPoint.SetBusy(true);
        _SeedAttachPoint.Deactivate();
        ToggleLaser(true);
        yield return VXYielders.WaitForSeconds(GROW_TIME);

        // The spawn comes last in the condition, so a flower is taken only when there is a seed to
        // turn into it. If none is left, the seed stays on the pad.
        if (_hasSeed && _SunflowerSeed is { } seed && _SpawnSunflower() is { } sunflower)
        {
            // The seed is hidden before the flower takes its place, and ReturnToBag shows it
            // again.
            seed.Object.ActiveSelf = false;
            sunflower.ForceAttach(_SeedAttachPoint);
            yield return VXYielders.WaitForSeconds(GROW_TIME);
            ReturnToBag(seed);
        }

        ToggleLaser(false);
        _SeedAttachPoint.Activate();
        _SeedAttachPoint.SetBusy(false);
        _Button.ForceDeactivate();
    }

    void ReturnToBag(AttachableItem seed)
    {
        if (_SunflowerSeedBagAttachPoint is not { } bag)
            return;

        // Moved while still switched off, so the seed doesn't reappear on the pad beside the
        // flower.
        seed.Transform.Position = bag.Transform.Position;
        seed.Object.ActiveSelf = true;
        seed.ForceAttach(bag);
    }
}
