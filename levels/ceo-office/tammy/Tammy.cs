/// <summary>Tammy, who cleans the sideboard during the storm, with her sponge. She lets go of neither that nor her hat.</summary>
internal sealed class Tammy(CEOOffice office) : RoomPart(office)
{
    // Seconds for which a hand that has touched Tammy's hat or sponge counts as reaching for it, so that her answer can be read.
    // While she guards the hat, its balloons are hard to hit.
    const float HAT_GRAB_TIME = 3.6f,
        SPONGE_GRAB_TIME = 8.5f;

    // Seconds from the last screech until Tammy takes her sponge back: time to put the stinger away, look for the sponge, and take it.
    const float UNGUARDED_TIME = 20;

    public CEOOfficeTrainerCharacter Character { get; private set; } = null!;

    public Speaker Speaker => field ??= new(Mark("Tammy's bubble", new Vector3(0, 1.8f, 0), parent: Character.Transform)) { Scale = 0.8f };

    public override void Build()
    {
        var (briefing, tryTakeHat, hatAdvice, throwHat, keepSponge, spongeAdvice) = (
            new TextTreeData { Name = "Tammy_Briefing" }
                .Say("Growth")
                .Gesturing("shrug")
                .Say("Perk")
                .Gesturing("point")
                .Say("Loves")
                .Say("Projector")
                .Gesturing("explain")
                .Say("Raise"),
            new TextTreeData { Name = "Tammy_TryTakeHat" }.Remark("Line"),
            new TextTreeData { Name = "Tammy_TryTakeHatAdvice" }.Remark("Line"),
            new TextTreeData { Name = "Tammy_ThrowHat" }.Remark("Line"),
            new TextTreeData { Name = "Tammy_KeepSponge" }.Remark("Line"),
            new TextTreeData { Name = "Tammy_KeepSpongeAdvice" }.Remark("Line")
        );
        PlaceSponge();
        var (hatGrabbed, spongeGrabbed) = (
            PlaceGrabZone("Hat", radius: 0.35f, height: 1.3f, HAT_GRAB_TIME),
            PlaceGrabZone("Sponge", radius: 0.25f, height: 0.5f, SPONGE_GRAB_TIME)
        );
        Mark("clean_desk_place", new Vector3(4.35f, 0, 7.3f), yaw: 204)
            .Object.Add(new VXInstanceID { _Data = OfficeIds.CleanDeskLocation });
        // At the feet of whoever has popped the balloons.
        Mark("hat_landing_place", new Vector3(3.2f, 0.02f, 5.95f)).Object.Add(new VXInstanceID { _Data = OfficeIds.HatThrowDestination });

        Character = CharacterBuilder.Place(
            TammyGraph.Row,
            Mark("tammy_place", new Vector3(2.2f, 0, 7.25f), yaw: 200),
            new CEOOfficeTrainerCharacter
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
            },
            new CEOOfficeTrainerAnim { _playerStopScrapingDelay = UNGUARDED_TIME },
            new CEOOfficeTrainerAnimEvents()
        );
        var head = Character.BodyRefs._Head!;
        Character._ChalkboardScrapeReceiver = head.Object.Add(new ChalkboardScrapeReceiver { _ReceiverSource = head, _listenRadius = 2 });
        Character._GameplayIntroController = Character.Speaks(Speaker, new TextTreeController { _textTree = briefing });
        Character.Speaks(
            Speaker with
            {
                RemarkTime = RemarkSpeaker.MIN_READING_TIME,
            },
            tryTakeHat,
            hatAdvice,
            throwHat,
            keepSponge,
            spongeAdvice
        );

        // In the ending, all remarks come from the speaker of TammysAdvice.
        if (!OfficeVisits.IsEnding)
            AnswerGreetings(RemarkSpeaker.Place(Character, TammyGraph.Row, Speaker));

        AddPoint(CharacterBase.BodyPart.Head, OfficeItems.TammyHead, "hat_place");
        AddPoint(CharacterBase.BodyPart.HandLeft, OfficeItems.TammyHandLeft, "sponge_place");
        AddPoint(CharacterBase.BodyPart.HandRight, OfficeItems.TammyHandRight, "grip.R");
        hatGrabbed.Zone.SetParent(Character.Object.Part("hat_place").Transform, keepWorldPose: false);
        spongeGrabbed.Zone.SetParent(Character.Object.Part("sponge_place").Transform, keepWorldPose: false);
        Character.SavedInEnding("Office_Tammy");

        // Until the storm, when the one with the balloons takes its place.
        var hat = OfficeItems.PlaceProp("straw_hat", Character.Object.Part("hat_place").Transform);
        hat.Part("hat_flame").ActiveSelf = false;
        ChannelRelay.On(Character.OnStateUpdated).Call(state => hat.ActiveSelf = state == (int)CEOOfficeTrainerCharacter.State.AtDesk);

        // Only Tammy's own clips fill these.
        void AddPoint(CharacterBase.BodyPart part, AttachPointData kind, string place) =>
            Character
                .AddAttachPoint(
                    part,
                    new ItemAttachPoint
                    {
                        _Data = kind,
                        _OptionalAttachLocation = Character.Object.Part(place).Transform,
                        _mustBeActivated = true,
                        _startAttachedObjectSelectable = false,
                        _canAttachedObjectsSaveAttachState = part != CharacterBase.BodyPart.HandRight,
                    }
                )
                .Object.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>($"Office_{kind.Name}") });
    }

    /// <summary>
    /// As long as Tammy stands beside the desk, she may be taken for one of the volunteers. She is silent while the CEO is busy with his
    /// book or his spell, of which nothing is saved.
    /// </summary>
    public void AnswerGreetings(RemarkSpeaker speaker)
    {
        const float SIZE = 0.4f; // metres
        ReachWatcher
            .Place("Tammy greeted", Character, SIZE)
            .Where(_ => Character.CurrentState == CEOOfficeTrainerCharacter.State.AtDesk && SessionManager.IsSavingEnabled)
            .Call(speaker.Remarks("Greeted"));
    }

    /// <summary>The checker is met while an empty hand reaches for something of Tammy's. The caller puts the zone there.</summary>
    /// <param name="height">Metres. The hat's zone holds its balloons, too.</param>
    /// <param name="seconds">How long the checker stays met once the hand has left.</param>
    (Transform Zone, ConditionChecker Checker) PlaceGrabZone(string name, float radius, float height, float seconds)
    {
        const float MIN_TIME = 0.1f; // seconds, in which a hand may pass by
        var (came, left, over) = (Channel($"Tammy_{name}Touched"), Channel($"Tammy_{name}Left"), Channel($"Tammy_{name}Safe"));
        var zone = Place(
            $"Tammy's {name}",
            new CapsuleCollider
            {
                Radius = radius,
                Height = height,
                Centre = new Vector3(0, height / 2 - radius, 0),
                IsTrigger = true,
            }
        );
        var hand = FreeHandIn(zone.Get<Collider>()!);
        // Not the zone around a hand that waits, in which it takes a glove.
        hand._layerMask = Layers.Mask(GameLayers.PLAYER_HAND);
        var isThere = When($"Tammy_HandAt{name}", hand);
        ChannelRelay
            .On(isThere.OnConditionsUpdated)
            .Is(true)
            .After(MIN_TIME)
            // The hand may take or lay down something that lies there, round which Tammy wipes.
            .Where(_ => isThere.AllConditionsMet && !ReachWatcher.IsForOther(zone.Transform))
            .Raise(came);
        ChannelRelay.On(isThere.OnConditionsUpdated).Is(false).Raise(left);
        Place(
            $"Tammy_{name}Timer",
            new ToggleTimer
            {
                _waitTime = seconds,
                _listeners = { timerStartEvent = left, timerCancelEvent = came },
                _timerCompleteDelegate = over,
            }
        );
        var checker = When($"Tammy_{name}Grabbed", Heard(came, until: over));
        (checker._startActive, checker._resetConditionsOnDeactivate) = (false, true);
        return (zone.Transform, checker);
    }

    void PlaceSponge()
    {
        var item = LooseItems.Place(OfficeItems.MODEL, "sponge", Locator("sideboard_place"), mass: 0.08f, kind: OfficeItems.Sponge.Name);
        item.Fits(new AttachSettings { _AttachPoint = OfficeItems.TammyHandLeft });
        var sponge = item.Object.Add(
            new Sponge
            {
                _WettableProp = item.Object.Add(new WettableProperty { _canDry = false }),
                _SummoningIngredient = item.MakeIngredient(SummoningIngredient.Type.None),
            }
        );
        item.Object.Add(
            new SpongeLook
            {
                _Sponge = sponge,
                _Renderers = [.. item.Object.GetAllInChildren<MeshRenderer>()],
                _DropRenderer = item.Object.Part("sponge_drop").Get<MeshRenderer>()!,
            }
        );
        item.Object.Add(new StartDisabled());
        item.PersistWithState("Office_Sponge");
    }
}
