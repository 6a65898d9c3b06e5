/// <summary>
/// Factory for items that the player can pick up, with their body, sounds and shadow:
/// <code>LooseItems.Place("museum/things", "bone", shelf, mass: 0.3f).Fits(new AttachSettings { _AttachPoint = hip });</code>
/// </summary>
internal static class LooseItems
{
    /// <param name="node">The model's node, which also names the item's type.</param>
    /// <param name="locator">Gives the starting pose. The item doesn't become its child.</param>
    /// <param name="mass">Kilograms.</param>
    /// <param name="fitsPocket">False keeps it out of the fanny pack.</param>
    /// <param name="kind">Names the item's type in place of the node, for several models of one type.</param>
    public static Item Place(
        string model,
        string node,
        Transform? locator,
        float mass,
        string layer = GameLayers.INTERACTABLE,
        bool fitsPocket = true,
        string? kind = null
    )
    {
        var item = Model.Load(model).Place(node);
        if (locator is not null)
            item.Transform.SetPose(locator.Position, locator.Rotation);

        item.SetLayer(layer);
        item.Add(new Body { Mass = mass, AngularDrag = 0.6f });
        item.Add(new VXPhysicsInteractiveObject());
        item.Add(new LooseObjectSFX());
        item.Add(new BlobShadow());
        return item.MakeItem(kind ?? node, fitsPocket);
    }

    /// <summary>Makes an item of an object that can already be grabbed.</summary>
    /// <param name="kind">Names the item's type.</param>
    /// <param name="fitsPocket">False keeps it out of the fanny pack.</param>
    public static Item MakeItem(this SceneObject obj, string kind, bool fitsPocket = true)
    {
        var item = obj.Add(new Item { _Data = ItemKind(kind) });
        if (fitsPocket)
            obj.Add(new Pocketable());

        return item;
    }

    /// <summary>Makes the item attachable to these points too. It gets the default reaction unless it already has one.</summary>
    public static AttachableItem Fits(this Item item, params AttachSettings[] settings)
    {
        if (item.Object.Get<AttachReactionBase>() is null)
            item.Object.Add(new AttachReactionBase());

        var attachable = item.AttachableItem ?? item.Object.Add(new AttachableItem { _ItemAttachData = new() });
        // A copy, since several items may share their data.
        attachable._ItemAttachData = new()
        {
            Name = item.Data.Name,
            _attachSettings = [.. attachable.ItemAttachData._attachSettings, .. settings],
        };
        return attachable;
    }

    /// <param name="bounciness">0 to 1.</param>
    public static Item Bouncing(this Item item, float bounciness)
    {
        foreach (var collider in item.Object.GetAllInChildren<Collider>(includeInactive: true))
            collider.Bounciness = bounciness;

        return item;
    }

    /// <summary>Makes the item metal, which a metal detector finds.</summary>
    public static Item OfMetal(this Item item)
    {
        item.Object.Add(new SurfaceTag { _type = SurfaceTag.Type.Metallic });
        return item;
    }

    /// <summary>Gives the item a point that stabs, while a hand holds it or has thrown it.</summary>
    /// <param name="stabs">Which contacts stab: those of its triggers, of its solid colliders, or both.</param>
    public static StabAction AddPoint(this Item item, StabAction.EventType stabs)
    {
        var action = item.Object.Add(new StabAction { _eventType = stabs });
        item.Object.Add(new StabsFromHand { _InteractiveObject = item.InteractiveObject, _StabAction = action });
        return action;
    }

    /// <summary>
    /// Starts the item on a holder that never takes it back. Place and selectability are saved.
    /// </summary>
    /// <param name="holder">Gives the item's pose.</param>
    /// <param name="id">Key of the item's records; unique within the level.</param>
    /// <param name="isSelectable">False until a puzzle frees the item.</param>
    public static Item StartsOn(this Item item, Transform holder, string id, bool isSelectable = true) =>
        item.StartsOn(PlaceHolder(holder, AttachPointKind($"{id}_Holder"), isSelectable), id);

    /// <inheritdoc cref="StartsOn(Item, Transform, string, bool)"/>
    /// <param name="holder">Made by <see cref="PlaceHolder"/>, for callers that configure it further.</param>
    public static Item StartsOn(this Item item, ItemAttachPoint holder, string id)
    {
        // The item ignores its holder's setting while the level starts.
        item.InteractiveObject.startCanBeSelected = holder._startAttachedObjectSelectable;
        item.Fits(new AttachSettings { _AttachPoint = holder.Data, _noReactionRoutine = true })._OptionalStartingAttachPoint = new(
            holder.Data
        );
        SaveObject.Persist(item.Object, id, new SavableAttachable());
        // The game may have been saved after the item had left its holder, and before it could be taken.
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Where(_ => item.AttachableItem is { IsAttached: false })
            .Call(() => item.InteractiveObject.SetCanBeSelected(true));
        return item;
    }

    /// <summary>An attach point that holds an item from the start and never takes it back. It has an id for saved games.</summary>
    /// <param name="owner">The item that carries the point, if any.</param>
    public static ItemAttachPoint PlaceHolder(Transform at, AttachPointData kind, bool isSelectable = true, Item? owner = null)
    {
        var holder = PlaceSeat(at, kind, owner);
        // Otherwise an item that nobody has touched would be restored loose.
        (holder._canAttachedObjectsSaveAttachState, holder._startAttachedObjectSelectable) = (true, isSelectable);
        holder.Object.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>(kind.Name) });
        return holder;
    }

    /// <summary>Lets a holder take its item back from the player's hand.</summary>
    /// <param name="centre">Of the area in which the item must be let go, relative to the holder.</param>
    public static ItemAttachPoint TakingBack(this ItemAttachPoint holder, Vector3 centre, float radius)
    {
        var trigger = (SphereCollider)holder.GetAttachTrigger;
        trigger.Centre = centre;
        trigger.Radius = radius;
        holder._mustBeActivated = false;
        return holder;
    }

    /// <summary>Joins a mechanism or button on the item's model to it, so that the two bodies don't push each other.</summary>
    public static void Mount(this Item item, VXInteractiveObjectBase mechanism)
    {
        item.InteractiveObject._ChildInteractiveObjects.Add(mechanism);
        foreach (var part in mechanism.Object.GetAllInChildren<Collider>())
        {
            foreach (var collider in item.Object.GetAllInChildren<Collider>().Where(collider => collider != part))
                part.Ignore(collider);
        }
    }

    /// <summary>Makes the item food that leaves crumbs of the given colour.</summary>
    public static EdibleProperty MakeEdible(this Item item, Color crumbs, EdibleProperty.Type type = EdibleProperty.Type.None)
    {
        var edible = item.Object.Add(new EdibleProperty { _edibleType = type, eatSoundClip = "Eat_Munch" });
        // Ahead of the mouth, or the crumbs would fall out of sight.
        edible.OnEaten.Subscribe(() =>
            ItemEffects.Spawn(ItemEffects.Crumbs, VXCameraRig.instance.GetCenter().PointToWorld(new Vector3(0, -0.12f, 0.3f)), crumbs)
        );
        return edible;
    }

    /// <summary>Makes an object an attach point that takes what is brought into its trigger. Saved games know it.</summary>
    /// <param name="id">Key of the point's records, if not the name of its kind. Unique within the level.</param>
    public static ItemAttachPoint AddAttachPoint(this SceneObject obj, AttachPointData kind, Collider trigger, string? id = null)
    {
        trigger.IsTrigger = true;
        obj.Add(trigger);
        obj.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>(id ?? kind.Name) });
        return obj.Add(new ItemAttachPoint { _Data = kind, _AttachTrigger = trigger });
    }

    /// <summary>An attach point that takes items only from code: a dispenser's, or the tip of a skewer.</summary>
    /// <param name="owner">The item that carries the point, if any.</param>
    public static ItemAttachPoint PlaceSeat(Transform parent, AttachPointData type, Item? owner = null)
    {
        var seat = new SceneObject(type.Name, parent);
        seat.Add(new SphereCollider { Radius = 0.005f, IsTrigger = true });
        return seat.Add(
            new ItemAttachPoint
            {
                _Data = type,
                _mustBeActivated = true,
                _OptionalInteractiveObject = owner?.InteractiveObject,
                _canAttachedObjectsSaveAttachState = false,
            }
        );
    }

    /// <summary>Has a container offer the next thing from its seat, with a little hop, once one was taken.</summary>
    /// <param name="hop">Metres.</param>
    public static void AddDispenser(this SceneObject container, ItemAttachPoint seat, Template supply, float hop = 0.008f)
    {
        var movement = new PunchTriggeredObject
        {
            _punchAmount = new Vector3(0, hop, 0),
            _duration = 0.3f,
            _triggerSound = "Pop",
        };
        container.Add(
            new ItemSpawner
            {
                _AttachPoint = seat,
                _DispenserTriggeredObject = container.Add(movement),
                _itemTemplate = supply,
            }
        );
    }

    /// <summary>What a dispenser offers. Each one vanishes some time after it was let go.</summary>
    /// <param name="place">Creates one.</param>
    /// <param name="vanishesAfter">Seconds.</param>
    public static Template Supply(string name, AttachPointData seat, Func<Item> place, float vanishesAfter, Action<Item>? prepare = null) =>
        new(name, () =>
        {
            var item = place();
            item.Fits(new AttachSettings { _AttachPoint = seat, _noReactionRoutine = true });
            prepare?.Invoke(item);
            return item.Object.Add(new DespawnOnRelease { _InteractiveObject = item.InteractiveObject, _delay = vanishesAfter }).Object;
        });
}
