/// <summary>The popcorn machine, which grinds a cob and fills the projector's drum.</summary>
internal sealed class PopcornStand(CEOOffice office) : RoomPart(office)
{
    const string MODEL = "ceo-office/popcorn";

    /// <summary>
    /// Null until Build has run; IsDrumUnderSpout and the handlers of the button read it.
    /// </summary>
    public PopcornMachine Machine { get; private set; } = null!;

    /// <summary>Where Perk sits among the popcorn.</summary>
    public Transform PerkPlace { get; private set; } = null!;

    public override void Build()
    {
        var model = Model.Load(MODEL).Place("machine", Locator("popcorn_place"));
        PerkPlace = model.Part("perk_place").Transform;
        LocalisedText.Place(model.Part("sign_text").Transform, "Office_Popcorn_Sign", Palette.Ink, size: 0.09f, maxWidth: 0.38f);
        var cap = Model.Load("common/controls").Place("button_small", model.Part("button_place").Transform).Part("button_small_cap");
        cap.Name = "popcorn_button";
        var spout = model.Part("spout").Transform;
        Machine = model.Add(
            new PopcornMachine
            {
                _CornGrinder = PlaceHopper(model),
                _Button = Controls.ConfigureButton(cap, OfficeChannels.PopcornButtonPushed, radius: 0.06f, sinksBy: 0.012f),
                _ContainerParticles = PlacePopcorn(PopcornEffects.Popping(), model.Part("kettle").Transform),
                _DispenserParticles = PlacePopcorn(PopcornEffects.Pour(), spout),
                // The drum is full in two thirds of a pour.
                _FillAction = spout.Object.Add(new FillAction { _fillSpeed = 12 }),
                _dispenserRaycastSettings = new()
                {
                    _Origin = spout,
                    _distance = 0.3f,
                    _radius = 0.07f,
                    _LayerMask = Layers.Mask(GameLayers.INTERACTABLE),
                    _QueryTriggers = TriggerMode.Ignore,
                },
                _cornGrindTime = 2,
                _cornMoveDistance = 0.2f,
                _cornShakeAmount = 0.004f,
            }
        );
        Machine.SavedInEnding(OfficeIds.PopcornMachine.Name);

        var (heap, hopperRing) = (model.Part("heap"), model.Part("hopper_ring"));
        ChannelRelay
            .On(Machine.OnStateUpdated)
            .Call(_ =>
            {
                heap.ActiveSelf = Machine.HasCorn;
                // One cob is enough for good.
                hopperRing.ActiveSelf = !Machine.HasCorn;
                // The hopper is set up in PlaceHopper as a point that must be activated and starts
                // so, which is why deactivating it closes it to another cob.
                if (Machine.HasCorn)
                    Machine._CornGrinder.Deactivate();
            });
        // Outside the ending the machine grinds and pours all the same, but there is no shelf, no
        // ghost of the drum, and no spilt popcorn.
        if (!OfficeVisits.IsEnding)
            return;

        PlaceShelf(model.Part("drum_place"), model.Part("shelf_ring"));
        Place("Popcorn's saving", new BasicEventSaveRequester { _Events = [OfficeChannels.PopcornButtonPushed] });
    }

    /// <summary>Whoever has spilt the popcorn three times is shown what belongs on the shelf.</summary>
    void PlaceShelf(SceneObject place, SceneObject ring)
    {
        var shelf = PopcornShelf.Place(place, ring);
        var ghost = Model.Load(ProjectorInDesk.MODEL).Place("drum_ghost", place.Transform);
        // Shared by the two handlers below. Once the third failure has set it, nothing resets it,
        // and from then on the ghost goes when the drum is put down and returns when it is taken
        // away.
        var isShown = ghost.ActiveSelf = false;
        ChannelRelay
            .On(OfficeChannels.PopcornButtonPushed)
            .Where(_ => Machine.HasCorn && !shelf.HasDrum)
            .FromThirdFailure()
            .Call(() => isShown = ghost.ActiveSelf = true);
        ChannelRelay.On(shelf._DrumChecker.OnConditionsUpdated).Call(isMet => ghost.ActiveSelf = isShown && !isMet);

        // Where the drum's lid is, or would be.
        const float LID_HEIGHT = 0.11f, // metres
            FALL_TIME = 0.15f; // seconds
        // The mark is a child of the drum's place, so the height counts from the drum's foot and
        // not from the floor.
        var spill = PlacePopcorn(PopcornEffects.Spill(), Mark("Spilt popcorn", new Vector3(0, LID_HEIGHT, 0), parent: place.Transform));
        // Asks for an open drum under the spout rather than for one on the shelf, since a drum
        // held in a hand catches popcorn, too. A shut one lets it spill. The drum is looked at
        // when the button is pushed, before the delay.
        var spilt = ChannelRelay
            .On(OfficeChannels.PopcornButtonPushed)
            .Where(_ => Machine.HasCorn && !IsDrumUnderSpout(isOpen: true))
            .After(FALL_TIME)
            .Call(_ => spill.PlayForDuration(Machine._dispenseDuration));
        PlaceLitter(spilt, place.Transform);
    }

    /// <summary>What has missed the drum stays on both sides of the tray, on the table and on the floor.</summary>
    static void PlaceLitter(ChannelRelay<ValueTuple> spilt, Transform tray)
    {
        // Metres.
        const float TABLE_HEIGHT = 0.965f,
            PIECE = 0.015f;
        // The horizontal direction from the parent's origin to the tray, which therefore must not
        // lie straight above that origin. For a tray at (0, 1, 0.3) it is (0, 0, 1), and the two
        // sides are (1, 0, 0) and (-1, 0, 0).
        var outwards = (tray.LocalPosition with { Y = 0 }).Normalized();
        foreach (var aside in (Vector3[])[Vector3.Cross(Vector3.UnitY, outwards), Vector3.Cross(outwards, Vector3.UnitY)])
        {
            Add(0.2f * aside + 0.04f * outwards, TABLE_HEIGHT, radius: 0.06f, count: 6);
            Add(0.6f * aside + 0.1f * outwards, height: 0, radius: 0.25f, count: 14);
        }

        void Add(Vector3 offset, float height, float radius, int count)
        {
            // Turns a height above the parent's origin into one relative to the tray. With the
            // tray at a height of 1, the table's pieces get 0.965 + 0.015 - 1 = -0.02, and the
            // floor's -0.985.
            var place = offset with { Y = height + PIECE - tray.LocalPosition.Y };
            var litter = PopcornEffects.Litter(radius).PlaceUnder(tray, place);
            // The pieces appear half a second after the spill begins. A litter system holds at
            // most 30 of them for 90 to 120 seconds, so on the floor, at 14 a time, a third spill
            // within that time has room for only 2 more.
            spilt.Call(_ => litter.CallLater(() => litter.Emit(count), 0.5f));
        }
    }

    /// <summary>Whether the drum is there, on the shelf or in a hand, with its lid open or shut.</summary>
    public bool IsDrumUnderSpout(bool isOpen)
    {
        const float RADIUS = 0.15f; // metres
        // A missing drum and a lid in the other position both give false, so false alone doesn't
        // mean that the drum is elsewhere.
        if (ItemManager.GetComponentOnItem<CEOProjectorCartridge>(OfficeItems.Drum) is not { } drum || drum.IsOpen != isOpen)
            return false;

        var (origin, distance) = (Machine._dispenserRaycastSettings.Origin!.Position, Machine._dispenserRaycastSettings.Distance);
        var below = origin - drum.Transform.Position;
        // An upright cylinder under the spout, deeper than the cast's distance by RADIUS. With a
        // distance of 0.3 it reaches 0.45 down: a drum 0.4 below and 0.1 aside counts, one 0.5
        // below doesn't, nor does one level with the spout or above it.
        return below.Y > 0 && below.Y < distance + RADIUS && new Vector2(below.X, below.Z).Length() < RADIUS;
    }

    /// <summary>
    /// Runs while the machine's own initialiser is being evaluated, when Machine is still null, so
    /// it works on the model alone.
    /// </summary>
    static ItemAttachPoint PlaceHopper(SceneObject machine)
    {
        const float RADIUS = 0.12f; // metres
        var ring = machine.Part("hopper_ring").Transform;
        var point = AttachRing.Place(
            machine.Part("corn_holder").Transform,
            OfficeItems.Hopper,
            "Office_PopcornHopper",
            ring,
            RADIUS,
            height: 0.12f
        );
        (point._mustBeActivated, point._startActivated) = (true, true);
        // Has the same radius as the attach point, so that a hand is answered just where a cob
        // would be taken.
        ReachAnswer.PlaceAt(point, RADIUS);
        point._OptionalAttachLocation = Place("Corn's holder", point.Transform).Transform;
        if (!OfficeVisits.IsEnding)
            return point;

        var ghost = Model.Load(MODEL).Place("corn_ghost", point.Transform);
        // It is hidden together with the ring.
        ghost.Transform.SetParent(ring);
        AttachRing.ShowWhileEmpty(ghost, point);
        return point;
    }

    static ParticleSystemController PlacePopcorn(ParticleSystem system, Transform at)
    {
        // Each effect gets an object of its own for its controller, and stays off until it is
        // played: by the machine for the kettle and the spout, by the stand for the spill.
        var effect = new SceneObject("Popcorn", at);
        return effect.Add(new ParticleSystemController { _ParticleSystem = system.PlaceUnder(effect.Transform), _startEnabled = false });
    }
}
