/// <summary>
/// The kinds of item in the CEO's office, and the attach points that wait for them. Whoever places an item lists the points that it fits,
/// with its pose there at the point's own origin; whoever places a point turns it to suit.
/// </summary>
internal static class OfficeItems
{
    public const string MODEL = "ceo-office/things";

    // ---- the trophies
    public static ItemData Key => ItemKind("trophy_key");
    public static ItemData Cube => ItemKind("trophy_cube");

    // ---- what the summoning table takes
    public static ItemData Honey => ItemKind("office_honey");
    public static ItemData Butter => ItemKind("office_butter");
    public static ItemData Cheese => ItemKind("office_cheese");
    public static ItemData Stinger => ItemKind("office_stinger");
    public static ItemData Chalkboard => ItemKind("chalkboard");
    public static ItemData Sponge => ItemKind("sponge");

    // ---- what it gives
    public static ItemData Battery => ItemKind("office_battery");
    public static ItemData Corn => ItemKind("corn");

    // ---- what else is carried
    public static ItemData StrawHat => ItemKind("straw_hat");

    /// <summary>The projector's drum, which popcorn fills.</summary>
    public static ItemData Drum => ItemKind("projector_drum");

    // ---- where they go
    public static AttachPointData CEOHand => AttachPointKind("OfficeCEOHandRight");
    public static AttachPointData BookLock => AttachPointKind("SpellBookLock");

    /// <summary>Either of the table's two sockets for ingredients.</summary>
    public static AttachPointData Ingredient => AttachPointKind("SummoningIngredient");

    /// <summary>Where what was summoned appears.</summary>
    public static AttachPointData Result => AttachPointKind("SummoningResult");

    public static AttachPointData Console => AttachPointKind("GameConsoleBattery");

    /// <summary>Either of the projector's two sockets for batteries.</summary>
    public static AttachPointData ProjectorBattery => AttachPointKind("ProjectorBattery");

    public static AttachPointData ProjectorDrum => AttachPointKind("ProjectorDrum");
    public static AttachPointData Hopper => AttachPointKind("PopcornHopper");
    public static AttachPointData TammyHead => AttachPointKind("TammyHead");
    public static AttachPointData TammyHandRight => AttachPointKind("TammyHandRight");
    public static AttachPointData TammyHandLeft => AttachPointKind("TammyHandLeft");

    /// <summary>On the sideboard, for Karen's chalkboard.</summary>
    public static AttachPointData Easel => AttachPointKind("Easel");

    /// <summary>Where the chalkboard stays as Karen's ice melts.</summary>
    public static AttachPointData ChalkboardStand => AttachPointKind("ChalkboardStand");

    /// <summary>Any of the three points in the hem of Bud's apron.</summary>
    public static AttachPointData BudHem => AttachPointKind("BudHem");

    /// <summary>The string of the high balloon, from which the CEO's lunch hangs.</summary>
    public static AttachPointData BalloonString => AttachPointKind("BalloonString");

    /// <summary>Places the likeness of an item, which nothing can touch.</summary>
    public static SceneObject PlaceProp(string item, Transform at)
    {
        var prop = Model.Load(MODEL).Place(item, at);
        prop.Transform.LocalScale = Vector3.One / at.Scale;
        foreach (var collider in prop.GetAllInChildren<Collider>())
            collider.Destroy();

        return prop;
    }

    /// <summary>Saves an item that has states. The state comes before the place: a socket asks the item what it is.</summary>
    public static void PersistWithState(this Item item, string id)
    {
        var save = SaveObject.Persist(item.Object, id, new SavableStateMachine(), new SavableAttachable()).OnlyInEnding();
        save._restoreStage = RestoreStage.StateMachines;
    }
}
