/// <summary>
/// The dial that chooses which mirror the wheel turns. Each of its settle locations is one mirror, and shows that mirror's colour.
/// </summary>
internal sealed class ReflectorSelector : Component
{
    internal required AnchoredInteractiveObject _InteractiveObject;
    internal required ColorPaletteData _ColorPalette;
    internal required MeshRenderer[] _GlowRenderers;
    internal readonly Delegates _Delegates = new();

    /// <summary>Has the mirrors told again which of them is chosen.</summary>
    public void Repeat() => OnSettle(_InteractiveObject.SettleOptions.CurrentSettleLocationIndex);

    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnSettle, OnSettle);
        Hear(_InteractiveObject.OnMove, OnMove);
    }

    void OnSettle(int settleIndex)
    {
        ShowColor(settleIndex);
        _Delegates.OnSettle?.Invoke(settleIndex);
    }

    /// <summary>The hand covers the dial, so its colour tells what letting go would choose.</summary>
    void OnMove(float amount, float normalizedAmount) => ShowColor(_InteractiveObject.GetNearestSettleLocation());

    void ShowColor(int index) => _GlowRenderers.SetInstancedProperty(ShaderProps.EMISSION_COLOR, _ColorPalette.GetHDRColorAtIndex(index));

    internal sealed class Delegates
    {
        public IntEventData? OnSettle;
    }
}

/// <summary>Shows the colour of the chosen mirror on the wheel that turns it.</summary>
internal sealed class ReflectorAdjustmentController : Component
{
    internal required ColorPaletteData _ColorPalette;
    internal required MeshRenderer[] _GlowRenderers;
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable() => Hear(_Listeners.OnSelectorSettle, OnSelectorSettle);

    void OnSelectorSettle(int settleIndex) =>
        _GlowRenderers.SetInstancedProperty(ShaderProps.EMISSION_COLOR, _ColorPalette.GetHDRColorAtIndex(settleIndex));

    internal sealed class Listeners
    {
        public IntEventData? OnSelectorSettle;
    }
}
