/// <summary>A fork or a spit. Food that it stabs attaches to its tip, and can be cooked and eaten from there.</summary>
internal sealed class Skewer : Component
{
    internal required StabAction _StabAction;

    /// <summary>Food has to fit this point.</summary>
    internal required ItemAttachPoint _Tip;

    [SoundName]
    internal string _stabSound = "Fork_Stab";

    long _lastBurnTick;

    protected override void OnEnable()
    {
        Hear(_StabAction.OnObjectSuccessfullyStabbed, OnStabbed);
        Hear(BurnAction.OnBurn, OnBurn);
        Hear(EatAction.OnEat, PassToFood);
    }

    void OnStabbed(StabbableProperty stabbed)
    {
        // Only in the hand: food that is dropped on a fork just lies there.
        if (
            _Tip.AttachedItem is not null
            || _Tip.InteractiveObject?.HasInteractor() != true
            || stabbed.Object.Get<AttachableItem>() is not { } food
        )
            return;

        food.InteractiveObject.GetInteractor()?.ForceDeselect();
        food.ForceAttach(_Tip);
        if (food.AttachPoint == _Tip)
            VXAudioManager.PlaySound3DFollowTransform(_stabSound, _Tip.Transform);
    }

    /// <summary>A flame fires once for each collider of the skewer, but the food cooks at its own speed.</summary>
    void OnBurn(ActionPayload payload, SceneObject? target, Contact? contact)
    {
        if (target != Object || _lastBurnTick == Time.Tick)
            return;

        _lastBurnTick = Time.Tick;
        PassToFood(payload, target, contact);
    }

    /// <summary>Attached food has no rigid body of its own, so actions that touch it are aimed at the skewer.</summary>
    void PassToFood(ActionPayload payload, SceneObject? target, Contact? contact)
    {
        if (target == Object && _Tip.AttachedItem is { } food)
            payload.action?.TriggerAction(payload, food.Object, contact);
    }
}
