/// <summary>
/// Things that are held to something: butter to rub with, a stinger to poke and scratch with, a sponge to dip, and mittens to meet.
/// </summary>
internal sealed class ToolsStation : GaugeStation
{
    protected override void Furnish()
    {
        // The tools are placed first because several gauges share them: the stinger serves Poke,
        // Scratch and Offer.
        var (butter, stinger, sponge) = (
            PlaceItem("butter_stick", "butter", mass: 0.2f),
            PlaceItem("stinger", "stinger", mass: 0.15f),
            PlaceItem("bath_sponge", "sponge", mass: 0.1f)
        );
        PlaceFingerTrap(butter);
        PlaceBoil(stinger);
        PlaceMittens(butter, stinger, sponge);

        var scratch = PlaceGauge("Scratch");
        Set.Part("chalkboard")
            .Add(
                new ImpactSensor(item =>
                {
                    // Other items that hit the board are ignored. A pass comes with each new
                    // contact, not with the time that the stinger stays on the board.
                    if (item == stinger)
                        scratch.Pass();
                })
            );

        // The centre is at half the height, 0.036 / 2 = 0.018, so the water stands on the locator
        // instead of sinking halfway through it.
        var water = new BoxCollider
        {
            Size = new Vector3(0.2f, 0.036f, 0.2f),
            Centre = new Vector3(0, 0.018f, 0),
            IsTrigger = true,
        };
        Place("dish_water", Spot("water_dish"), water);
        var isDipped = When("Sponge in the dish", ItemIn(water, sponge.Data));
        PlaceGauge("Dip").Times(0.55f, () => isDipped.AllConditionsMet);
    }

    /// <summary>Counts the ticks in which the held butter moves near the trap.</summary>
    void PlaceFingerTrap(Item butter)
    {
        const float MIN_MOVE = 0.005f; // metres per tick
        const float REACH = 0.08f; // metres

        // The first collider found under the trap is the one measured against, so the model must
        // have at least one there.
        var (trap, tip) = (Set.Part("finger_trap").GetAllInChildren<Collider>()[0], butter.Object.Part("butter_stick_tip").Transform);
        var lastPosition = tip.Position;
        // Filling the count of 48 takes more than 48 × 0.005 = 0.24 m of movement by the tip.
        PlaceGauge("Rub")
            .Counts(48, () =>
            {
                var moved = Vector3.Distance(lastPosition, tip.Position);
                // Stored at every call, before the tests, also while the butter is loose or far
                // away. Otherwise the first tick near the trap would measure the whole way from
                // the last stored place and count as a rub.
                lastPosition = tip.Position;
                return butter.InteractiveObject.HasInteractor()
                    && moved > MIN_MOVE
                    && Vector3.Distance(trap.ClosestPoint(tip.Position), tip.Position) < REACH;
            });
    }

    /// <summary>Only the stinger's tip stabs.</summary>
    void PlaceBoil(Item stinger)
    {
        PlaceTrigger(stinger.Object.Part("stinger_tip").Transform, radius: 0.02f);
        // The stab is set to come from a trigger, which is why the tip gets a small one of its own
        // above.
        stinger.Object.Add(new StabAction { _eventType = StabAction.EventType.Trigger });

        var boil = Set.Part("boil");
        boil.Add(new Body { IsKinematic = true });
        var wobble = boil.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Scale,
                _punchAmount = new Vector3(-0.15f),
                _triggerSound = "Pop",
            }
        );
        // One stab does both: it passes the gauge and makes the boil shrink for a moment, as the
        // punch is negative.
        ChannelRelay.On(boil.Add(new StabbableProperty()).OnStabbed).Call(PlaceGauge("Poke").Pass).Call(() => wobble.PlayForward());
    }

    /// <summary>As on a character, the mittens have triggers and nothing solid.</summary>
    void PlaceMittens(params Item[] gifts)
    {
        var mitten = AttachRing.Place(Spot("offer_seat"), "Gym_Mitten", Spot("offer_ring"), radius: 0.1f);
        // All the gifts fit the same mitten, so any of them passes the gauge below, and giving one
        // again after taking it back counts again.
        foreach (var gift in gifts)
            gift.Fits(new AttachSettings { _AttachPoint = mitten.Data });

        ChannelRelay.On(mitten.OnItemAttached).Call(PlaceGauge("Offer").Pass);

        var raised = PlaceTrigger(Spot("raised_mitten"), radius: 0.09f).Object.Add(new PlayerTouchTrigger());
        ChannelRelay.On(raised.OnTouchedByPlayer).Call(PlaceGauge("Five").Pass);
    }
}
