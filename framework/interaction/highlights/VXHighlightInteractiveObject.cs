namespace Vorlix.InteractionSystem;

/// <summary>Lights an interactive object up while a hand or a pointer could take it.</summary>
internal sealed class VXHighlightInteractiveObject : VXHighlight
{
    VXInteractiveObjectBase? _InteractiveObject;

    public override void Highlight(bool on, Material? materialOverride = null)
    {
        if (!on || _InteractiveObject?.CanBeSelected() != false)
            base.Highlight(on, materialOverride);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _InteractiveObject = Object.Get<VXInteractiveObjectBase>();
    }

    protected override void OnEnable()
    {
        _InteractiveObject?.OnHoverEnterByInteractor.AddCallback(Light);
        _InteractiveObject?.OnHoverExitByInteractor.AddCallback(Darken);
        _InteractiveObject?.OnSelectByInteractor.AddCallback(Darken);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _InteractiveObject?.OnHoverEnterByInteractor.RemoveCallback(Light);
        _InteractiveObject?.OnHoverExitByInteractor.RemoveCallback(Darken);
        _InteractiveObject?.OnSelectByInteractor.RemoveCallback(Darken);
    }

    void Light(VXInteractiveObjectBase obj, VXInteractorBase interactor) => Highlight(true);

    void Darken(VXInteractiveObjectBase obj, VXInteractorBase interactor) => Highlight(false);
}
