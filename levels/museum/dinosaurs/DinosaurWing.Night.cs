// The burial place, and other things that are there at night only.
internal sealed partial class DinosaurWing
{
    /// <summary>Earth covers what is buried, and the sign says where it will turn up.</summary>
    void PlaceBurial(ItemAttachPoint pit)
    {
        const float RISE_TIME = 0.5f; // seconds
        const float FLAT = 0.01f; // scale at which the mound hides below the rim

        var (invitation, answer) = (
            PlaceText("pit_text", "Dinosaurs_Bury", Palette.Ink, size: 0.042f).Object,
            PlaceText("pit_text", "Dinosaurs_Buried", Palette.Ink, size: 0.042f).Object
        );
        var rim = Locator("pit_rim").Position.Y;
        var mound = PlaceNightThing("mound", Root.PointToLocal(Locator("time_pit").Position with { Y = rim }));
        Hourglass.Place(
            pit,
            Root,
            Root.PointToLocal(Locator("pit_sign").PointToWorld(new Vector3(0, 0.46f, -0.015f))),
            chime: "Magic_Reveal",
            delay: 0.4f,
            yaw: 14,
            answer: "Annex_TimePasses",
            advice: "Annex_TimePassesAdvice"
        );
        PlaceRing(pit, rim);
        BuryWhatLiesThere(pit, rim);

        answer.ActiveSelf = false;
        mound.Transform.LocalScale = new Vector3(FLAT);
        ChannelRelay.On(pit.OnItemAttached).Call(_ => ShowBuried(true));
        ChannelRelay.On(pit.OnItemDetached).Call(_ => ShowBuried(false));
        ChannelRelay
            .On(pit.OnItemAttached)
            .UnlessRestoring()
            .Call(_ =>
            {
                VXAudioManager.PlaySound3DAtTransform("Splat_Soft", mound.Transform);
                ItemEffects.Spawn(ItemEffects.Poof, mound.Transform.Position, Color.Hex("#C39B73"), scale: 2);
            });

        void ShowBuried(bool isBuried)
        {
            (invitation.ActiveSelf, answer.ActiveSelf) = (!isBuried, isBuried);
            Tween.Scale(mound.Transform, isBuried ? 1 : FLAT, RISE_TIME).Ease(Ease.OutBack);
        }
    }

    /// <summary>
    /// However the capsule has come to lie on the hole, it is buried: also if it was dug up and dropped at once, for which a point takes
    /// nothing back.
    /// </summary>
    void BuryWhatLiesThere(ItemAttachPoint pit, float rim)
    {
        var hole = new SceneObject("Hole", Root).Add(new SphereCollider { Radius = 0.1f, IsTrigger = true });
        hole.Transform.Position = pit.Transform.Position with { Y = rim };
        var liesThere = When(
            "Dinosaurs_CapsuleInHole",
            ItemIn(hole, TimeCapsuleBuilder.Capsule),
            Not(Holding(TimeCapsuleBuilder.Capsule)),
            Not(Attached(pit))
        );
        ChannelRelay
            .On(liesThere.OnConditionsUpdated)
            .Is(true)
            .After(1)
            .While(liesThere)
            .Call(() =>
            {
                var capsule = ItemManager.GetItem(TimeCapsuleBuilder.Capsule)!.AttachableItem!;
                capsule.SetCanAttachTrue();
                capsule.ForceAttach(pit);
            })
            .OnlyInOvertime();
    }

    /// <summary>Marks the hole as a place that takes something.</summary>
    void PlaceRing(ItemAttachPoint pit, float rim)
    {
        const float RADIUS = 0.165f; // metres

        var ring = Model.Load("common/controls").Place("attach_ring", Root);
        ring.Transform.SetPose(pit.Transform.Position with { Y = rim + 0.006f }, Quaternion.Identity);
        ring.Transform.LocalScale *= RADIUS / ring.Get<MeshRenderer>()!.Mesh!.Bounds.Max.X;
        ring.Add(new AttachRing { _AttachPoint = pit });
        pit._Mark = ring.Transform;
        ring.OnlyInOvertime();
    }

    /// <summary>
    /// Returns an egg that has missed the pterodactyl to the cup, so that the next try is a press away. The caveman says why it missed.
    /// </summary>
    static void ReturnMissedEgg(ItemAttachPoint cup)
    {
        const float DELAY = 3; // seconds: it has fallen, and has not been recalled to elsewhere

        // Each flight counts for itself: the catapult may have been fired again meanwhile, with or without an egg.
        ChannelRelay
            .On(cup.OnItemDetached)
            .Where(static egg => !egg.InteractiveObject.HasInteractor())
            .After(DELAY)
            .Where(static egg =>
                egg is { Object.ActiveInHierarchy: true, IsAttached: false, Item.IsInInventory: false }
                && !egg.InteractiveObject.HasInteractor()
            )
            .Call(egg =>
            {
                ItemEffects.Spawn(ItemEffects.Poof, egg.Transform.Position);
                egg.SetCanAttachTrue();
                egg.ForceAttach(cup);
            })
            .Raise(EggMissed)
            .OnlyInOvertime();
    }

    SceneObject PlaceNightThing(string name, Vector3 position, float yaw = 0)
    {
        var thing = Model.Load("annex/night").Place(name, Root);
        thing.Transform.SetLocalPose(position, Rotations.Euler(0, yaw, 0));
        return thing.OnlyInOvertime();
    }
}
