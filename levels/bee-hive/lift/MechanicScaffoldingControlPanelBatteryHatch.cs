/// <summary>The hatch before the lift's battery. Its inside shows which plungers of the station's charger charge a small one.</summary>
internal sealed class MechanicScaffoldingControlPanelBatteryHatch : Component
{
    const int OPEN = 1;

    static readonly Color _unlit = new(0.1f, 0.1f, 0.1f);

    internal required AnchoredInteractiveObject _InteractiveObject;
    internal required ItemAttachPoint _BatteryAttachPoint;
    internal required VXInstanceIDData _BatteryChargerID;

    /// <summary>In the order of the charger's plungers.</summary>
    internal required SpriteRenderer[] _RecipeSprites;

    /// <summary>
    /// Taking hold of the hatch and letting go of it both lock the battery. It can be taken again
    /// once the hatch settles open.
    /// </summary>
    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnSettle, OnSettle);
        Hear(_InteractiveObject.OnSelectByInteractor, OnHandUpdated);
        Hear(_InteractiveObject.OnDeselectByInteractor, OnHandUpdated);
    }

    /// <summary>
    /// Without a charger, or without a recipe for a partial charge, the sprites keep the colours
    /// they have.
    /// </summary>
    protected override void OnStart()
    {
        if (
            VXInstanceIDManager.GetComponentOnObject<BatteryCharger>(_BatteryChargerID) is not { } charger
            || charger.GetRecipeForChargeState(Battery.State.Partial) is not { } recipe
        )
            return;

        // A sprite is lit if its index occurs in the recipe, in whatever order: a sequence of 2, 0
        // lights sprites 0 and 2 and dims sprite 1.
        for (var i = 0; i < _RecipeSprites.Length; i++)
            _RecipeSprites[i].Color = Array.IndexOf(recipe.Sequence, i) >= 0 ? charger.Settings.GetColorAtIndex(i) : _unlit;
    }

    /// <summary>
    /// The settle index tells where the hatch came to rest; any place but OPEN keeps the battery
    /// locked.
    /// </summary>
    void OnSettle(int settleIndex) => _BatteryAttachPoint.SetAttachedObjectsSelectable(settleIndex == OPEN);

    void OnHandUpdated(VXInteractiveObjectBase hatch, VXInteractorBase hand) => _BatteryAttachPoint.SetAttachedObjectsSelectable(false);
}
