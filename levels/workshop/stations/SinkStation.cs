/// <summary>
/// Liquids, smoke and attach reactions: a tap of water or honey, a canister that shows a beam, a bulb, and an acorn that grows old.
/// </summary>
internal sealed class SinkStation : WorkshopStation
{
    const string MODEL = "workshop/sink";

    /// <summary>
    /// Each helper gets its places as locators and keeps no state in the station, so the set-ups do
    /// not depend on one another's order. Inside a helper the order does matter where one object
    /// refers to another.
    /// </summary>
    public override void Build()
    {
        PlaceTap(
            Locator("Basin", -0.32f, 0, 0.08f),
            lever: Labelled("tap", -0.64f, -0.12f, below: 0.19f),
            toggle: Labelled("honey", -0.47f, -0.21f, below: 0.1f)
        );
        // The cup starts empty, with a fill of 0.
        Vessel.AddTo(LooseItems.Place(MODEL, "cup", Locator("Cup", -0.28f, 0, -0.2f), mass: 0.3f), rimRadius: 0.055f, size: 0.8f, fill: 0);
        PlaceSponge(Locator("Sponge", -0.1f, 0, -0.16f));
        PlaceCanister(Locator("Fog", 0.08f, 0, 0.02f));
        PlaceBeam(Locator("Beam", 0.36f, 0, 0.33f));
        PlaceLamp(Locator("Lamp", 0.56f, 0, 0.18f), bulbAt: Locator("Bulb", 0.34f, 0, 0.14f));
        PlaceTimeTravel(
            Locator("Then", 0.34f, 0, -0.18f),
            Locator("Now", 0.74f, 0, -0.18f),
            button: Labelled("years", 0.54f, -0.18f, below: 0.105f),
            acornAt: Locator("Acorn", 0.16f, 0, -0.2f)
        );
    }

    /// <summary>A locator for a control, with its label on the player's side.</summary>
    Transform Labelled(string label, float x, float z, float below)
    {
        // The label lies nearer the player by the given distance. For the tap that is -0.12 - 0.19
        // = -0.31 and for the honey toggle -0.21 - 0.1 = -0.31, so both labels stand in one row
        // although their controls do not.
        Model.Load(MODEL).Place($"label_{label}", Locator("Label", x, 0, z - below));
        return Locator(label, x, 0, z);
    }

    /// <summary>
    /// Two controls reach the spout through two channels: the lever sends its position as it moves,
    /// the toggle an index when it settles. At lever position 0 the flow is 1, at 0.45 it is 0.5,
    /// and at 0.9 it is 0.
    /// </summary>
    static void PlaceTap(Transform locator, Transform lever, Transform toggle)
    {
        var flow = Channel<TwoFloatEventData>("Workshop_TapMoved");
        var liquid = Channel<IntEventData>("Workshop_LiquidChosen");

        var spout = Spout.Place(Model.Load(MODEL).Place("basin", locator).Part("basin_spout").Transform, radius: 0.013f, fillSpeed: 0.4f);
        // Starts at offset 1, the shut end of the lever's way, so the tap is not running when the
        // level begins.
        Controls.Place(
            "lever",
            lever,
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _StartOffset = new(true, true, 1),
                _Delegates = { OnMove = flow },
            }
        );
        // Settles only at its limits and reports on settling, not on moving, so the liquid does
        // not change while the toggle is still on its way.
        Controls.Place(
            "toggle",
            toggle,
            new AnchoredLever
            {
                _Movement = Controls.ToggleSwing,
                _SettleOptions = Controls.SettleAtLimits(),
                _StartOffset = new(true, true, 1),
                _Delegates = { OnSettle = liquid },
            }
        );

        // The last tenth of the lever's way is shut, so that the tap is easy to turn off.
        ChannelRelay
            .On(flow)
            .Call(((float Degrees, float Normalized) position) => spout.SetFlow(Scalars.InverseLerp(0.9f, 0, position.Normalized)));
        // Index 0 is honey and any other index is water. The toggle starts at the water end.
        ChannelRelay
            .On(liquid)
            .Call(index => spout._WetAction.SetLiquidType(index == 0 ? LiquidData.Type.Honey : LiquidData.Type.Water, instantly: false));
    }

    /// <summary>The sponge darkens and drips. Honey on it draws gnats, until it is washed out.</summary>
    static void PlaceSponge(Transform locator)
    {
        var sponge = LooseItems.Place(MODEL, "sponge", locator, mass: 0.1f).Object;
        // Shared by the wettable property and by the check further down, which uses it to learn
        // whether a swarm is already following this sponge.
        var followTarget = sponge.Add(new FollowTarget { _OptionalFollowTransforms = [sponge.Transform] });
        var wettable = sponge.Add(new WettableProperty { _FollowTarget = followTarget });
        sponge.Add(
            new WettableObject
            {
                _WettableProperty = wettable,
                _Renderers = [sponge.Get<MeshRenderer>()!],
                _Particles = [ItemEffects.Drips(new Vector3(0.1f, 0, 0.06f)).PlaceUnder(sponge.Transform)],
            }
        );

        // The recipe for one swarm, run when an instance is needed. The lambda is static and
        // captures nothing, so a swarm is not tied to this sponge: it looks for honey by itself.
        var gnats = new Template("gnats", static () =>
        {
            var swarm = new SceneObject("gnats");
            var follower = new FollowLiquid
            {
                _Particles = ItemEffects.Gnats().PlaceUnder(swarm.Transform, new Vector3(0, 0.1f, 0)),
                _liquidToFollow = LiquidData.Type.Honey,
            };
            return swarm.Add(follower).Object;
        });
        // Runs at each wetness update, so the IsFollowed test is what stops a new swarm from
        // appearing every time. The last liquid must also be honey, with an amount above 0.6:
        // exactly 0.6 is not enough, and no liquid at all fails the pattern. The swarm appears one
        // unit above the sponge; without a pool manager nothing is spawned.
        ChannelRelay
            .On(wettable.OnWetnessUpdated)
            .Where(_ =>
                !followTarget.IsFollowed && wettable.GetLastLiquidToHit() is { Settings.Type: LiquidData.Type.Honey, Amount: > 0.6f }
            )
            .Call(() => PoolManager.Instance?.Spawn(gnats, sponge.Transform.Position + Vector3.UnitY, Quaternion.Identity));
    }

    /// <summary>The canister sprays as soon as it is lifted off its pad, until it is put back or its valve is shut.</summary>
    static void PlaceCanister(Transform locator)
    {
        var pad = PlacePad("pad_fog", locator, "Workshop_FogMachine");
        var can = LooseItems
            .Place("workshop/sink", "canister", pad.Transform, mass: 0.5f)
            .MakeSprayCan(Channel<IntEventData>("Workshop_ValveSettled"));
        // The same pad is where the canister fits, where it starts attached, and the point its
        // spray logic refers to. Give all three the same data, or the canister would start on one
        // pad and watch another.
        var attachable = can.Object.Get<Item>()!.Fits(new AttachSettings { _AttachPoint = pad.Data });
        attachable._OptionalStartingAttachPoint = new(pad.Data);
        can._fogMachineAttachPoint = pad.Data;
    }

    static void PlaceBeam(Transform locator)
    {
        var beam = Model.Load(MODEL).Place("beam_posts", locator).Part("beam");
        var renderer = beam.Get<MeshRenderer>()!;
        beam.Layer = Layers.Find(GameLayers.NO_COLLISION);
        // A trigger, so that smoke can be detected along the 0.7-long beam without the beam
        // blocking anything.
        beam.Add(new BoxCollider { Size = new Vector3(0.7f, 0.02f, 0.02f), IsTrigger = true });
        // The smoked amount goes straight into the beam's visibility, and it falls again without
        // smoke, so the beam fades by itself. The property is set per instance, which leaves other
        // users of the material unchanged.
        beam.Add(new SmokableProperty { _smokedAmountDecreasesWithoutSmokePresent = true })
            .OnSmoked.Subscribe(amount => renderer.SetInstancedProperty(ShaderProps.SMOKED_VISIBILITY, amount));
    }

    static void PlaceLamp(Transform locator, Transform bulbAt)
    {
        var screwedIn = Channel("Workshop_BulbAttached");

        // The point's name selects the bulb's reaction.
        var socket = PlacePad("lamp_post", locator, "LampPost");
        var bulb = LooseItems.Place(MODEL, "bulb", bulbAt, mass: 0.15f);
        var lightbulb = LightbulbAttachReaction.AddTo(bulb, bulb.Object.Part("bulb_glass"), lightHeight: 0.1f);
        lightbulb._standardRange = 1.5f;
        bulb.Fits(new AttachSettings { _AttachPoint = socket.Data });

        // Raises the channel only for this bulb on this socket, so the sparkle below does not
        // answer to other items.
        Place(
            "Bulb watcher",
            locator,
            new CheckForItemAttach
            {
                _AttachPointData = socket.Data,
                _ItemToAttachData = bulb.Data,
                _Delegates = { OnItemAttached = screwedIn },
            }
        );
        // The light's position is read when the bulb is attached, not now, so the sparkle appears
        // at the lamp and not where the bulb first lay.
        ChannelRelay.On(screwedIn).Call(() => Effects.Spawn(Effects.Sparkle, lightbulb._PointLight.Transform.Position));
    }

    /// <summary>
    /// In a level the two points are on different floors, and a ride ages the item. Here a button does the elevator's part.
    /// </summary>
    static void PlaceTimeTravel(Transform thenAt, Transform nowAt, Transform button, Transform acornAt)
    {
        var waited = Channel("Workshop_YearsPassed");

        // Both pads must exist before they are paired, because each takes the other's data.
        // PlaceForm also uses the two of them for its attach settings.
        var (then, now) = (PlacePad("pad_then", thenAt, "Workshop_Then"), PlacePad("pad_now", nowAt, "Workshop_Now"));
        Pair(then, now, TimeTravelAttachPoint.Period.Past);
        // Only this half of the pair is kept, since the button calls it in the elevator's place.
        // The past half works through the component that Pair adds to its pad.
        var future = Pair(now, then, TimeTravelAttachPoint.Period.Future);
        var acorn = PlaceForm("acorn", TimeTravellingItem.ItemAge.Young, other: "oak");
        var oak = PlaceForm("oak", TimeTravellingItem.ItemAge.Old, other: "acorn");
        // Both forms are placed at the same spot, so the oak stays hidden until the acorn has
        // aged; otherwise the two would lie inside each other.
        oak.Object.ActiveSelf = false;

        Controls.PlaceButton("button_small", button, waited, clicks: false);
        ChannelRelay.On(waited).Call(future.OnElevatorArrived);
        acorn.OnAged.Subscribe(() => Effects.Spawn(Effects.Puff, then.Transform.Position));
        oak.OnAged.Subscribe(() => Effects.Spawn(Effects.Puff, then.Transform.Position));
        // To try again, take the oak back to the past.
        ChannelRelay.On(then.OnItemReactionComplete).Is(oak.AttachableItem).AfterFrames(1).Call(() => oak.SwapWithConnectedItem(then));

        static TimeTravelAttachPoint Pair(ItemAttachPoint point, ItemAttachPoint other, TimeTravelAttachPoint.Period period) =>
            point.Object.Add(
                new TimeTravelAttachPoint
                {
                    _AttachPoint = point,
                    _ConnectedAttachPointData = other.Data,
                    _ContainingFloorData = Asset<FloorData>("Workshop"),
                    _timePeriod = period,
                }
            );

        // Makes one age of the item, able to attach to either pad. The other age is given by name
        // and not by object, which lets the acorn refer to the oak before the oak has been placed.
        TimeTravellingItem PlaceForm(string node, TimeTravellingItem.ItemAge age, string other)
        {
            var item = LooseItems.Place(MODEL, node, acornAt, mass: 0.2f);
            var attachable = item.Fits(new AttachSettings { _AttachPoint = then.Data }, new AttachSettings { _AttachPoint = now.Data });
            return item.Object.Add(
                new TimeTravellingItem
                {
                    _AttachableItem = attachable,
                    _thisItemAge = age,
                    _ConnectedItemData = ItemKind(other),
                }
            );
        }
    }

    /// <summary>
    /// Relies on the model's naming: a pad called node needs parts called node_seat and node_ring,
    /// as in pad_fog_seat and pad_fog_ring. The point's name is passed separately, because other
    /// code can select by it.
    /// </summary>
    static ItemAttachPoint PlacePad(string node, Transform locator, string pointName)
    {
        var pad = Model.Load(MODEL).Place(node, locator);
        return AttachRing.Place(pad.Part($"{node}_seat").Transform, pointName, pad.Part($"{node}_ring").Transform, radius: 0.08f);
    }
}
