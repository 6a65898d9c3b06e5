using Vorlix;
using Vorlix.InteractionSystem;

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

    protected override void OnEnable()
    {
        _InteractiveObject.OnSettle += OnSettle;
        _InteractiveObject.OnSelectByInteractor.AddCallback(OnHandUpdated);
        _InteractiveObject.OnDeselectByInteractor.AddCallback(OnHandUpdated);
    }

    protected override void OnStart()
    {
        if (VXInstanceIDManager.GetComponentOnObject<BatteryCharger>(_BatteryChargerID) is not { } charger
            || charger.GetRecipeForChargeState(Battery.State.Partial) is not { } recipe)
            return;

        for (var i = 0; i < _RecipeSprites.Length; i++)
            _RecipeSprites[i].Color = Array.IndexOf(recipe.Sequence, i) >= 0 ? charger.Settings.GetColorAtIndex(i) : _unlit;
    }

    protected override void OnDisable()
    {
        _InteractiveObject.OnSettle -= OnSettle;
        _InteractiveObject.OnSelectByInteractor.RemoveCallback(OnHandUpdated);
        _InteractiveObject.OnDeselectByInteractor.RemoveCallback(OnHandUpdated);
    }

    void OnSettle(int settleIndex) => _BatteryAttachPoint.SetAttachedObjectsSelectable(settleIndex == OPEN);

    void OnHandUpdated(VXInteractiveObjectBase hatch, VXInteractorBase hand) => _BatteryAttachPoint.SetAttachedObjectsSelectable(false);
}
