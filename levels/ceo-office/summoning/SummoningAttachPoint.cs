/// <summary>A socket of the summoning table. It knows the ingredient on its attach point.</summary>
internal sealed class SummoningAttachPoint : Component
{
    internal required ItemAttachPoint _AttachPoint;

    public VXEvent OnIngredientAttached { get; } = new();
    public VXEvent OnIngredientDetached { get; } = new();

    public ItemAttachPoint AttachPoint => _AttachPoint;

    /// <summary>Null on an empty socket, and for an item that is no ingredient.</summary>
    public SummoningIngredient? AttachedIngredient { get; private set; }

    public bool HasAttachedIngredient => AttachedIngredient is not null;

    protected override void OnEnable()
    {
        Hear(_AttachPoint.OnItemAttached, OnItemAttached);
        Hear(_AttachPoint.OnItemDetached, OnItemDetached);
    }

    void OnItemAttached(AttachableItem item)
    {
        AttachedIngredient = item.Object.Get<SummoningIngredient>();
        OnIngredientAttached.Raise();
    }

    void OnItemDetached(AttachableItem item)
    {
        AttachedIngredient = null;
        OnIngredientDetached.Raise();
    }
}
