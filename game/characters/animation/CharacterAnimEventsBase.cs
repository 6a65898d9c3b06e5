/// <summary>Receives the events of a character's clips, which call these methods by name. Add it beside the animator.</summary>
internal abstract class CharacterAnimEventsBase<T> : Component
    where T : CharacterBase
{
    /// <summary>Defaults to the nearest among the ancestors.</summary>
    [RequiredField]
    internal T _Character = null!;

    public virtual void LookAtPlayer(int look) => _Character.LookAt?.SetLookingAtPlayer(look > 0);

    public virtual void ResetLookTarget_AE() => _Character.LookAt?.ResetTarget();

    /// <summary>The event's text names the sound, and its number a <see cref="BodyReferences.Part"/>.</summary>
    public virtual void PlaySoundAtBodyPart([SoundName] ClipEvent clipEvent) =>
        VXAudioManager
            .PlaySound3DFollowTransform(clipEvent.Text, _Character.BodyRefs.GetBodyPart((BodyReferences.Part)clipEvent.Int) ?? Transform)
            ?.Release();

    /// <summary>As <see cref="PlaySoundAtBodyPart"/>, with the event's amount as the chance.</summary>
    public virtual void PlaySoundAtBodyPartRandomChance([SoundName] ClipEvent clipEvent)
    {
        if (RandomSource.Cosmetic.Value < clipEvent.Float)
            PlaySoundAtBodyPart(clipEvent);
    }

    /// <param name="bodyPartAttachPoint">A <see cref="CharacterBase.BodyPart"/>.</param>
    public virtual void AddItemToInventory_AE(int bodyPartAttachPoint)
    {
        if (ItemOnFullPoint(bodyPartAttachPoint) is { } item)
            _Character.Inventory?.AddItemToInventory(item, putInPocket: false);
    }

    /// <inheritdoc cref="AddItemToInventory_AE"/>
    public virtual void TakeItemOutOfPocket_AE(int bodyPartAttachPoint)
    {
        if (_Character.GetBodyAttachPoint(bodyPartAttachPoint) is not { } point || _Character.Inventory is not { } inventory)
            return;

        // An item that can't attach stays in the pocket: taken out, it would be inactive for good.
        if (
            inventory.PeekPocketItem()?.AttachableItem is not { IsAttached: false } item
            || item.ItemAttachData.GetAttachSettingsForPoint(point.Data).IsNull
        )
            return;

        inventory.TakeItemOutOfPocket();
        AddItemToInventory_AE(bodyPartAttachPoint);
        item.Transform.Position = point.Transform.Position;
        item.Object.ActiveSelf = true;
        item.ForceAttach(point);
    }

    /// <inheritdoc cref="AddItemToInventory_AE"/>
    public virtual void DetachItemFromBodyPart_AE(int bodyPartAttachPoint) =>
        ItemOnFullPoint(bodyPartAttachPoint)?.ForceDetach(useAttachTimeout: true);

    protected override void OnCreate() =>
        _Character ??= Object.GetInParents<T>() ?? throw new InvalidOperationException($"{Object.Name} is not part of a {typeof(T).Name}");

    AttachableItem? ItemOnFullPoint(int bodyPart) =>
        _Character.GetBodyAttachPoint(bodyPart) is { HasMaxObjectsAttached: true } point ? point.AttachedItem : null;
}

/// <summary>The event receiver of a character whose clips have no events of their own.</summary>
internal sealed class CharacterAnimEvents : CharacterAnimEventsBase<CharacterBase>;
