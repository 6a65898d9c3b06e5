/// <summary>Things that are worked in the hand, most of them by the use key.</summary>
internal sealed class ThingsStation : GaugeStation
{
    /// <summary>
    /// The gauges here are fed in two ways: Reads polls a value that is worked out afresh at each
    /// call, while Pass is called once for each event that a relay hears.
    /// </summary>
    protected override void Furnish()
    {
        PlaceJar();
        PlaceGlobe();
        PlaceChips();
        PlaceSpray();

        var (mirror, sun) = (PlaceItem("hand_mirror", "mirror", mass: 0.3f), Spot("sun"));
        // Full at 14 degrees or less between the mirror's back and the sun, and empty at 90. An
        // angle of 52 gives (90 - 52) / (90 - 14) = 0.5. Only the direction to the sun is
        // flattened, so a difference in height costs nothing, but tilting the mirror up or down
        // does. A mirror that nobody holds reads 0.
        PlaceGauge("Mirror")
            .Reads(() =>
                mirror.InteractiveObject.HasInteractor()
                    ? Scalars.InverseLerp(
                        90,
                        14,
                        Vectors.Angle(-mirror.Transform.Forward, (sun.Position - mirror.Transform.Position) with { Y = 0 })
                    )
                    : 0
            );
    }

    void PlaceJar()
    {
        var jar = PlaceItem("jam_jar", "jar", mass: 0.5f);
        // The neck is a part of the jar, so it moves along with it, and the lid with the neck.
        var neck = PlaceTrigger(jar.Object.Part("jam_jar_seat").Transform, radius: 0.03f)
            .Object.Add(
                new ItemAttachPoint
                {
                    _Data = AttachPointKind("Gym_JarNeck"),
                    _OptionalInteractiveObject = jar.InteractiveObject,
                    _startAttachedObjectSelectable = false,
                    _canAttachedObjectsSaveAttachState = false,
                }
            );
        var lid = LooseItems.Place(ModelName, "jam_lid", neck.Transform, mass: 0.08f);
        lid.InteractiveObject.startCanBeSelected = false;
        // The same neck data serves as the place that the lid fits and as the place where it
        // starts. The lid has to start attached, since the gauge below hears only detachments.
        lid.Fits(new AttachSettings { _AttachPoint = neck.Data })._OptionalStartingAttachPoint = new(neck.Data);
        jar.Object.Add(new Usable(UseVerb.Open) { Part = lid.Transform });

        // Until the jar has been taken, a click on it can't take the lid instead.
        ChannelRelay.On(jar.InteractiveObject.OnSelectByInteractor).Call(() => neck.SetAttachedObjectsSelectable(true));
        ChannelRelay.On(neck.OnItemDetached).Call(PlaceGauge("Jar").Pass);
    }

    void PlaceGlobe()
    {
        const float HARD_SHAKE = 30; // metres per second squared

        var globe = PlaceItem("snow_globe", "shake", mass: 0.4f);
        globe.Object.Add(new Usable(UseVerb.Shake));
        // The acceleration is that of the holding hand's controller, not of the globe: 15 gives
        // 0.5, and with no hand on the globe the reading is 0.
        PlaceGauge("Shake")
            .Reads(() =>
                globe.InteractiveObject.GetInteractor() is { } hand ? VXInput.GetAcceleration(hand.controller).Length() / HARD_SHAKE : 0
            );
    }

    void PlaceChips()
    {
        var bag = PlaceItem("chip_bag", "chips", mass: 0.3f);
        var seat = LooseItems.PlaceSeat(bag.Object.Part("chip_bag_seat").Transform, AttachPointKind("Gym_ChipBag"), bag);
        bag.Object.Add(new Usable(UseVerb.TakeFrom) { Part = seat.Transform });
        // Each chip takes its attach settings from this seat, so the seat must exist before the
        // template is built. The chip has no locator of its own, because the spawner is given the
        // seat to put it on.
        bag.Object.Add(new ItemSpawner { _AttachPoint = seat, _itemTemplate = new Template("chip", () =>
                {
                    var chip = LooseItems.Place(ModelName, "chip", locator: null, mass: 0.03f);
                    chip.Fits(new AttachSettings { _AttachPoint = seat.Data, _noReactionRoutine = true });
                    chip.MakeEdible(Color.Hex("#F0B65A"));
                    return chip.Object.Add(new DespawnOnRelease { _InteractiveObject = chip.InteractiveObject, _delay = 5 }).Object;
                }) });
        // A chip counts when it leaves the seat, whether or not it is eaten afterwards.
        ChannelRelay.On(seat.OnItemDetached).Call(PlaceGauge("Chips").Pass);
    }

    /// <summary>A hundred ticks of spray calm the swarm.</summary>
    void PlaceSpray()
    {
        var can = LooseItems
            .Place("workshop/sink", "canister", Spot("spray_place"), mass: 0.5f)
            .MakeSprayCan(Channel<IntEventData>("Gym_ValveSettled"));
        (can.Object.Name, can._Valve.Object.Name) = ("spray_can", "spray_can_valve");
        PlaceGauge("Spray").Reads(() => can.IsSpraying ? 1 : 0);

        var swarm = Set.Part("swarm");
        swarm.Layer = Layers.Find(GameLayers.NO_COLLISION);
        swarm.Add(new SphereCollider { Radius = 0.18f, IsTrigger = true });
        swarm.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new(0, 300, 0),
                _loopTimeOrSpeed = 2,
                _ease = Ease.InOutSine,
                _loopType = LoopKind.Yoyo,
            }
        );
        // The smoked amount sinks again when the spray stops, so short bursts with long pauses may
        // not fill the gauge.
        var smoked = swarm.Add(new SmokableProperty { _smokedAmountDecreasesWithoutSmokePresent = true });
        // Dividing by 0.99 makes the gauge full just before the amount reaches 1.
        PlaceGauge("Swarm").Reads(() => smoked.SmokedAmount / 0.99f);
    }
}
