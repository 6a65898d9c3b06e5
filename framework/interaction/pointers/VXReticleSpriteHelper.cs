/*
 * Listens to the pointer's events and writes the result to the image on the same object. Sprite
 * and colour change independently: canvas hover swaps the sprite, while canvas presses and
 * interactive objects set the colour. Presses also punch the reticle's scale briefly. No state is
 * stored here, so where a handler needs to know what is hovered or selected, it asks the pointer.
 */
namespace Vorlix.InteractionSystem;

/// <summary>Changes a reticle's sprite and colour with its pointer's state. Add it to the reticle's image.</summary>
internal sealed class VXReticleSpriteHelper : Component
{
    /// <summary>Defaults to the pointer on a parent object.</summary>
    internal VXInteractorReticleCaster? reticleCaster;

    internal required Sprite uiSprite;
    internal required Sprite normalSprite;
    internal Color selectingColor = Color.WHITE;
    internal Color normalColor = Color.WHITE;
    internal Color interactiveHoverColor = Color.WHITE;

    Image _image = null!;

    protected override void OnCreate()
    {
        _image = Object.Get<Image>()!;
        // Resolved here because enabling dereferences the pointer without a null check. An
        // assigned pointer wins over one on a parent.
        reticleCaster ??= Object.GetInParents<VXInteractorReticleCaster>()!;
    }

    protected override void OnEnable()
    {
        var events = reticleCaster!.Events;
        Hear(events.OnSelectDown, PunchUnlessOverUI);
        Hear(events.OnUIHoverEnter, ShowUISprite);
        Hear(events.OnUIHoverExit, ShowNormalSprite);
        Hear(events.OnUISelect, PressUI);
        Hear(events.OnUIDeselect, ResetColor);
        Hear(events.OnInteractiveObjectHoverEnter, ShowHover);
        Hear(events.OnInteractiveObjectHoverExit, ResetColor);
        Hear(events.OnInteractiveObjectSelect, ShowSelecting);
        Hear(events.OnInteractiveObjectDeselect, ShowDeselected);
    }

    protected override void OnDisable()
    {
        var events = reticleCaster!.Events;
    }

    void PunchUnlessOverUI()
    {
        // A press on a canvas gets its own, inward punch from PressUI, so the outward one is left
        // out there.
        if (!reticleCaster!.HasHoveredUIObject())
            Tween.PunchScale(Transform, Transform.LocalScale * 1.05f, 0.15f);
    }

    void ShowUISprite(SceneObject _)
    {
        // While an interactive object is held, crossing a canvas leaves the sprite as it is.
        if (!reticleCaster!.HasSelectedInteractiveObject())
            _image.Sprite = uiSprite;
    }

    void ShowNormalSprite(SceneObject _) => _image.Sprite = normalSprite;

    void PressUI(SceneObject _)
    {
        _image.Color = selectingColor;
        Tween.PunchScale(Transform, Transform.LocalScale * 0.95f, 0.1f);
    }

    void ResetColor(Entity? _) => _image.Color = normalColor;

    void ShowHover(VXInteractiveObjectBase? _) => _image.Color = interactiveHoverColor;

    void ShowSelecting(VXInteractiveObjectBase? _) => _image.Color = selectingColor;

    /// <summary>
    /// The pointer may still be on an object after letting go, in which case the hover colour
    /// returns instead of the normal one.
    /// </summary>
    void ShowDeselected(VXInteractiveObjectBase? _) =>
        _image.Color = reticleCaster!.HasHoveredInteractiveObject() ? interactiveHoverColor : normalColor;
}
