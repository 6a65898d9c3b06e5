using Vorlix;
using static NamedAssets;
using static Script;

// Tammy, and what she wears and holds.
internal sealed partial class CEOOffice
{
    // Seconds for which a hand that has touched Tammy's hat or sponge counts as reaching for it, so that her answer can be read.
    // While she guards the hat, its balloons are hard to hit.
    const float HAT_GRAB_TIME = 3.6f, SPONGE_GRAB_TIME = 8.5f;

    CEOOfficeTrainerCharacter _tammy = null!;

    void PlaceTammy()
    {
        var (briefing, tryTakeHat, hatAdvice, throwHat, keepSponge, spongeAdvice) = (
            new TextTreeData { Name = "Tammy_Briefing" }.Say("Growth").Gesturing("shrug").Say("Perk").Gesturing("point").Say("Loves").Say("Projector").Gesturing("explain").Say("Raise"),
            new TextTreeData { Name = "Tammy_TryTakeHat" }.Remark("Line"),
            new TextTreeData { Name = "Tammy_TryTakeHatAdvice" }.Remark("Line"),
            new TextTreeData { Name = "Tammy_ThrowHat" }.Remark("Line"),
            new TextTreeData { Name = "Tammy_KeepSponge" }.Remark("Line"),
            new TextTreeData { Name = "Tammy_KeepSpongeAdvice" }.Remark("Line"));
        var (hat, sponge) = (PlaceStrawHat(), PlaceSponge());
        var (hatGrabbed, spongeGrabbed) = (PlaceGrabZone("Hat", radius: 0.35f, height: 1.3f, HAT_GRAB_TIME), PlaceGrabZone("Sponge", radius: 0.25f, height: 0.5f, SPONGE_GRAB_TIME));
        Mark("clean_desk_place", new Vector3(4.1f, 0, 7.3f), yaw: 180).Object.Add(new VXInstanceID { _Data = OfficeIds.CleanDeskLocation });
        // At the feet of whoever has popped the balloons.
        Mark("hat_landing_place", new Vector3(3.2f, 0.02f, 5.95f)).Object.Add(new VXInstanceID { _Data = OfficeIds.HatThrowDestination });

        _tammy = CharacterBuilder.Place(TammyGraph.Row, Mark("tammy_place", new Vector3(1.9f, 0, 7.4f), yaw: 196), new CEOOfficeTrainerCharacter
        {
            _CleanDeskLocationID = OfficeIds.CleanDeskLocation,
            _HatThrowDestinationID = OfficeIds.HatThrowDestination,
            _StrawHatData = OfficeItems.StrawHat,
            _SpongeData = OfficeItems.Sponge,
            _HatGrabChecker = hatGrabbed.Checker,
            _SpongeGrabChecker = spongeGrabbed.Checker,
            _TryTakeHatTextTree = tryTakeHat,
            _HatAdviceTextTree = hatAdvice,
            _ThrowHatTextTree = throwHat,
            _SpongeTextTree = keepSponge,
            _SpongeAdviceTextTree = spongeAdvice,
            _Listeners = { OnPlayerAtCEODeskUpdated = OfficeChannels.AtDesk },
        }, new CEOOfficeTrainerAnim { _playerStopScrapingDelay = 8 }, new CEOOfficeTrainerAnimEvents());
        var head = _tammy.BodyRefs._Head!;
        _tammy._ChalkboardScrapeReceiver = head.Object.Add(new ChalkboardScrapeReceiver { _ReceiverSource = head, _listenRadius = 2 });
        _tammy._GameplayIntroController = _tammy.Speaks(TammySpeaker, new TextTreeController { _textTree = briefing });
        _tammy.Speaks(TammySpeaker with { RemarkTime = RemarkSpeaker.MIN_READING_TIME }, tryTakeHat, hatAdvice, throwHat, keepSponge, spongeAdvice);

        AddPoint(CharacterBase.BodyPart.Head, OfficeItems.TammyHead, "hat_place");
        AddPoint(CharacterBase.BodyPart.HandLeft, OfficeItems.TammyHandLeft, "sponge_place");
        AddPoint(CharacterBase.BodyPart.HandRight, OfficeItems.TammyHandRight, "grip.R");
        hatGrabbed.Zone.SetParent(_tammy.Object.Part("hat_place").Transform, keepWorldPose: false);
        spongeGrabbed.Zone.SetParent(_tammy.Object.Part("sponge_place").Transform, keepWorldPose: false);
        _tammy.SavedInEnding("Office_Tammy");

        PlaceEverydayHat(hat);
        if (OfficeVisits.IsEnding)
        {
            PlaceHatSequence(hat);
            PlaceEasel();
            PlaceWayToBriefing();
            PlaceTammysRemarks();
        }

        // Only Tammy's own clips fill these.
        void AddPoint(CharacterBase.BodyPart part, AttachPointData kind, string place) => _tammy.AddAttachPoint(part, new ItemAttachPoint
        {
            _Data = kind,
            _OptionalAttachLocation = _tammy.Object.Part(place).Transform,
            _mustBeActivated = true,
            _startAttachedObjectSelectable = false,
            _canAttachedObjectsSaveAttachState = part != CharacterBase.BodyPart.HandRight,
        }).Object.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>($"Office_{kind.Name}") });
    }

    /// <summary>In view from wherever the player stands, and clear of what they came for. At the table that is above the gap between scroll and safe.</summary>
    Speaker TammySpeaker => field ??= new(Bubble(DESK, 1.1f, 1.85f, 7.8f))
    {
        Scale = 0.8f,
        Elsewhere =
        [
            new(PointData(CARPET), Bubble(CARPET, 1.6f, 1.95f, 5.2f)),
            new(PointData(CONSOLE), Bubble(CONSOLE, -4.55f, 1.85f, 1.5f)),
            new(PointData(TABLE), Bubble(TABLE, -4.7f, 2.1f, 6.38f)),
            new(PointData(ICE), Bubble(ICE, 4.55f, 1.9f, 2.98f)),
            new(PointData(POPCORN), Bubble(POPCORN, 4.6f, 1.95f, 5)),
            new(PointData(SIDEBOARD), Bubble(SIDEBOARD, 4.4f, 1.9f, 6.48f)),
        ],
    };

    Transform Bubble(string point, float x, float y, float z) => Mark($"Tammy's bubble at {point}", new Vector3(x, y, z));

    /// <summary>The checker is met while an empty hand reaches for something of Tammy's. The caller puts the zone there.</summary>
    /// <param name="height">Metres. The hat's zone holds its balloons, too.</param>
    /// <param name="seconds">How long the checker stays met once the hand has left.</param>
    static (Transform Zone, ConditionChecker Checker) PlaceGrabZone(string name, float radius, float height, float seconds)
    {
        var (came, left, over) = (Channel($"Tammy_{name}Touched"), Channel($"Tammy_{name}Left"), Channel($"Tammy_{name}Safe"));
        var zone = Place($"Tammy's {name}", new CapsuleCollider { Radius = radius, Height = height, Centre = new Vector3(0, height / 2 - radius, 0), IsTrigger = true });
        var hand = FreeHandIn(zone.Get<Collider>()!);
        // Not the zone around a hand that waits, in which it takes a glove.
        hand._layerMask = Layers.Mask(GameLayers.PLAYER_HAND);
        When($"Tammy_HandAt{name}", hand).Raises(came, left);
        Place($"Tammy_{name}Timer", new ToggleTimer { _waitTime = seconds, _listeners = { timerStartEvent = left, timerCancelEvent = came }, _timerCompleteDelegate = over });
        var checker = When($"Tammy_{name}Grabbed", Heard(came, until: over));
        (checker._startActive, checker._resetConditionsOnDeactivate) = (false, true);
        return (zone.Transform, checker);
    }

    Sponge PlaceSponge()
    {
        var item = LooseItems.Place(OFFICE_THINGS, "sponge", Locator("sideboard_place"), mass: 0.08f, kind: OfficeItems.Sponge.Name);
        item.Fits(new AttachSettings { _AttachPoint = OfficeItems.TammyHandLeft });
        var sponge = item.Object.Add(new Sponge
        {
            _WettableProp = item.Object.Add(new WettableProperty { _canDry = false }),
            _SummoningIngredient = item.MakeIngredient(SummoningIngredient.Type.None),
        });
        item.Object.Add(new SpongeLook { _Sponge = sponge, _Renderers = [.. item.Object.GetAllInChildren<MeshRenderer>()], _DropRenderer = item.Object.Part("sponge_drop").Get<MeshRenderer>()! });
        item.Object.Add(new StartDisabled());
        Persist(item, "Office_Sponge");
        return sponge;
    }

    /// <summary>
    /// At the end of the sideboard that Tammy doesn't wipe, the chalkboard stands firm while it is scratched. Whoever has reached for the sponge three
    /// times is shown its place.
    /// </summary>
    void PlaceEasel()
    {
        var easel = Model.Load("ceo-office/furniture").Place("easel", Mark("sideboard_end", new Vector3(4.15f, 0.835f, 6.15f), yaw: -80));
        var holder = new SceneObject(OfficeItems.Easel.Name, easel.Part("easel_place").Transform);
        holder.Add(new SphereCollider { Radius = 0.15f, IsTrigger = true });
        holder.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>($"Office_{holder.Name}") });
        var point = holder.Add(new ItemAttachPoint { _Data = OfficeItems.Easel });

        var ghost = easel.Part("board_ghost");
        ghost.ActiveSelf = false;
        var spongeMissed = Channel("Office_SpongeMissed");
        ChannelRelay.On(_tammy._SpongeGrabChecker.OnConditionsUpdated).Is(true).FromThirdFailure().Raise(spongeMissed);
        var isWaiting = When("Office_EaselWaits", Heard(spongeMissed).Latched(), InState(_chalkboard, Chalkboard.State.Free), Not(Attached(point)), InState(_tammy, CEOOfficeTrainerCharacter.State.CleaningTable));
        ChannelRelay.On(isWaiting.OnConditionsUpdated).Call(isMet => ghost.ActiveSelf = isMet);
    }

    /// <summary>The state comes before the place: a socket asks the item what it is.</summary>
    static void Persist(Item item, string id) =>
        SaveObject.Persist(item.Object, id, new SavableStateMachine(), new SavableAttachable()).OnlyInEnding()._restoreStage = RestoreStage.StateMachines;
}
