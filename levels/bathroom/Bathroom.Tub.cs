internal sealed partial class Bathroom
{
    /// <summary>The guard in the shower, who sees what the player tries.</summary>
    RemarkSpeaker _guard = null!;

    /// <summary>
    /// The channel is looked up by name at each use, so whoever raises or hears it needs no shared
    /// field. PlaceToilet raises it, for a push with water in the cistern.
    /// </summary>
    static BasicEventData Flushed => Channel("Bathroom_Flushed");

    /// <summary>The shower in which the guard hides, with its heater, and the hook where he leaves his cap.</summary>
    void PlaceTub()
    {
        // The order matters. PlaceHeater needs the leak and the shower, and both it and PlaceCap
        // ask _guard for remarks while they run, so the guard has to be placed before them.
        var leak = PlaceLeak(Locator("shower_head"));
        var shower = PlaceShower();
        _guard = PlaceGuard();
        PlaceHeater(shower, leak);
        PlaceCap();
        ReachAnswer.PlaceWobble(Locator("shower_curtain").Object, size: 0.45f, "Collide_Clothing", new Vector3(0, 0, 7));
        ReachAnswer.PlaceWobble(Locator("foam").Object, size: 0.5f, "Collide_Goop", new Vector3(7, 0, 7));
        PlaceDucks();
    }

    /// <summary>
    /// The rubber ducks squeak when a hand tries them: the one in the foam, and the family on the floor. Small ones squeak higher.
    /// </summary>
    void PlaceDucks()
    {
        // The middles below are local to these parents, so the duck in the foam moves with the
        // foam and the family with the tub's floor.
        Transform floor = FloorOf(Deck.Tub),
            foam = Locator("foam");
        // The size drives the reach, the pitch and the puff. At 1.15 a duck answers within 0.115
        // and squeaks at pitch 1; at 0.55 it answers within 0.055 and squeaks at about 2.09.
        ReadOnlySpan<(Transform Parent, Vector3 Middle, float Size)> ducks =
        [
            (foam, new(0.4f, 0.25f, -0.05f), 1.15f),
            (floor, new(-0.86f, 0.12f, 1.65f), 1.15f),
            (floor, new(-0.9f, 0.07f, 1.3f), 0.7f),
            (floor, new(-0.84f, 0.06f, 1.05f), 0.62f),
            (floor, new(-0.9f, 0.05f, 0.82f), 0.55f),
        ];
        foreach (var (parent, middle, size) in ducks)
        {
            // This object has no model of its own. It marks the middle of a duck, where the hand
            // is looked for and the sound and puff come from.
            var duck = new SceneObject("Duck", parent) { Transform = { LocalPosition = middle } }.Transform;
            if (parent == foam)
                duck.Object.Add(new KeepClear { Size = new Vector3(0.3f) });

            // The condition is always true, so no state of the room silences a duck. A size above
            // 1 picks the words of a grown duck, and the smaller ones speak of their mother.
            ReachAnswer
                .Place("Duck tried", duck, size: 0.1f * size, size > 1 ? "Bathroom_DuckOnDuty" : "Bathroom_DuckWithMother", static _ =>
                    true
                )
                .Call(() =>
                {
                    VXAudioManager.PlaySound3DAtTransform("Duck_Squeak", duck, pitch: 1.15f / size);
                    ItemEffects.Spawn(Effects.Puff, duck.Position, Color.WHITE, scale: 0.55f * size);
                });
        }
    }

    /// <summary>The guard showers at whatever angle the room lies, and remarks on what the player does here.</summary>
    RemarkSpeaker PlaceGuard()
    {
        var guard = CharacterBuilder.Place(
            ShowerCharacter.Row,
            Locator("shower_place"),
            new ShowerCharacter { _Listeners = { OnGuardGoToBathroom = AnnexChannels.GuardGone, OnToiletFlushed = Flushed } },
            new ShowerCharacterAnim()
        );
        guard.Saved("Bathroom_ShowerGuard");

        // Beside the guard's head, which is elsewhere in each orientation.
        // Each spot belongs to the deck that is down then, and so is upright.
        ReadOnlySpan<(Deck Down, Vector3 Spot)> bubbles =
        [
            (Deck.Sink, new(-0.05f, 2.35f, 3.2f)),
            (Deck.Tub, new(0.4f, 1.95f, 3.2f)),
            (Deck.Window, new(0.7f, 1.5f, 3.2f)),
            (Deck.Toilet, new(-0.85f, 1.7f, 3.2f)),
        ];
        // Pairs the player's place on each deck with a bubble fixed to that deck's floor, so the
        // speaker can choose the bubble by where the player stands.
        var spots = new List<TextBoxTeleportController.TextBoxLocation>();
        foreach (var (down, spot) in bubbles)
        {
            var bubble = Place("Bubble", FloorOf(down)).Transform;
            bubble.LocalPosition = spot;
            spots.Add(new(BathroomPlaces.On(down), bubble));
        }

        // The first spot, the sink's, doubles as the speaker's own position, so the order of the
        // table above matters.
        var speaker = RemarkSpeaker.Place(guard, ShowerCharacter.Row, new Speaker(spots[0].positioningTransform) { Elsewhere = spots });
        // Not in the cabin, where the bubble would cover the floor's number.
        var isNear = When("Bathroom_Visited", PlayerOn(Data), Not(PlayerAt(CabinPoint)), InState(guard, ShowerCharacter.State.Visible));
        // This answers the moment at which the conditions become true, not the time for which they
        // hold. A restored save in which the player already stands here brings no greeting.
        ChannelRelay.On(isNear.OnConditionsUpdated).Is(true).UnlessRestoring().After(0.8f).Call(speaker.Remarks("Arrival"));
        ReachWatcher.Place("Bathroom_GuardTried", guard, size: 0.7f).While(isNear).Call(speaker.Remarks("Tried", count: 2));
        // A push without water doesn't raise Flushed, so the guard remarks on real flushes alone,
        // and just while he is visible and the player is in the room.
        ChannelRelay.On(Flushed).While(isNear).After(0.4f).Call(speaker.Remarks("Flush"));
        return speaker;
    }

    /// <summary>Drops from the shower head, which show where down is before and after every turn of the room.</summary>
    ParticleSystem PlaceLeak(Transform at)
    {
        // The drops start at rest and fall under full gravity, which the sum in EndAtFloor relies
        // on. With another Speed or Gravity they would end above or below the floor.
        var drops = new ParticleSystem
        {
            Rate = 1.4f,
            Emitter = { Shape = EmitterShape.Point },
            Speed = 0,
            Gravity = 1,
            Size = new(0.018f, 0.024f),
            Stretch = 0.004f,
            StartColor = LiquidData.Standard.GetSettingsForType(LiquidData.Type.Water).Color,
            IsLit = true,
            Glow = 0.7f,
        }.PlaceUnder(at, playsOnEnable: true);
        // What lies below the shower head changes with each turn of the room, so the lifetime is
        // measured again after a restore and after a turn. The two frames let the room reach its
        // new pose before the ray is cast.
        ChannelRelay.On(LevelRestorer.Restored).Call(EndAtFloor);
        ChannelRelay.On(AnnexChannels.Orientation).AfterFrames(2).Call(EndAtFloor);
        return drops;

        void EndAtFloor()
        {
            // The ray starts 0.1 below the head, and that 0.1 is added back to the distance. If it
            // hits nothing, the height of the axis serves as the fall.
            var fall = Space.Raycast(
                at.Position - 0.1f * Vector3.UnitY,
                -Vector3.UnitY,
                2 * AXIS_HEIGHT,
                out var hit,
                GameLayers.Scenery,
                TriggerMode.Ignore
            )
                ? hit.Distance + 0.1f
                : AXIS_HEIGHT;
            // A fall from rest over s takes the root of 2s/g. With 1.8 metres and a gravity of
            // 9.81 that is about 0.61 seconds.
            drops.Lifetime = MathF.Sqrt(2 * fall / Space.Gravity.Length());
        }
    }

    ShowerHead PlaceShower()
    {
        var head = Locator("shower_head");
        var rain = ShowerRain().PlaceUnder(head);
        rain.Transform.LocalEuler = new Vector3(180, 0, 0);
        // The ray has an origin of its own because it needs another turn than the rain: 90 degrees
        // about X against 180.
        var rayOrigin = Place("Shower ray", head).Transform;
        rayOrigin.LocalEuler = new Vector3(90, 0, 0);
        // The WetAction and the ShowerHead must share the one rain, so that what is seen and what
        // wets stay together. PlaceHeater keeps the returned component to change the liquid.
        return head.Object.Add(
            new ShowerHead
            {
                _WetAction = head.Object.Add(
                    new WetAction { _liquidRenderType = WetAction.LiquidRenderType.Particles, _LiquidParticles = rain }
                ),
                _Particles = rain,
                _RaycastSettings = new()
                {
                    _Origin = rayOrigin,
                    _radius = 0.25f, // of the rain on the tub's floor
                    _distance = 2,
                    _LayerMask = GameLayers.Scenery,
                    _QueryTriggers = TriggerMode.Ignore,
                },
                _showerAudioLocation = head,
                _bathroomRegion = Asset<VXTeleportRegionData>(Data.Name),
                _Listeners = { OnGuardGoToBathroom = AnnexChannels.GuardGone, OnFlush = Flushed },
            }
        );
    }

    void PlaceHeater(ShowerHead shower, ParticleSystem leak)
    {
        // The choice travels in steps: the lever settles and raises switched with its index,
        // WaterHeater turns that into water or honey, and the relays below pass it to the shower.
        var (switched, water, honey) = (
            Channel<IntEventData>("Bathroom_HeaterSwitched"),
            Channel("Bathroom_WaterChosen"),
            Channel("Bathroom_HoneyChosen")
        );
        var moved = Channel<TwoFloatEventData>("Bathroom_HeaterMoved");
        const float SIGN_HEIGHT = 0.185f; // metres of each sign from the lever

        // Two events leave the lever. OnMove follows the travel and tints the lamp on the way,
        // while OnSettle reports the end that was reached and makes the choice.
        var lever = Controls.Place(
            "toggle",
            Locator("heater_lever_place"),
            new AnchoredLever
            {
                _Movement = Controls.ToggleSwing,
                _SettleOptions = Controls.SettleAtLimits(),
                _StartOffset = new(true, true, 0),
                _Delegates = { OnMove = moved, OnSettle = switched },
            }
        );
        var lamp = Locator("heater_lamp").Object;
        // The lamp blends from blue to amber with the lever's travel. It reads the lever's
        // movement data, so the lever has to be made first.
        lamp.Add(
            new InstancedColorConnectedObject
            {
                _PropertyName = "_EmissionColor",
                _Renderers = [lamp.Get<Renderer>()!],
                _MinColor = Color.Hex("#3FA6D8"),
                _MaxColor = Palette.Amber,
                _TrackedObjectMovementData = lever.Movement,
                _Listeners = { OnTrackedObjectMove = moved },
            }
        );
        lever.Object.Name = "heater_lever";
        var front = Locator("heater_front").Object;
        // Both ends of so short a travel look alike from where the player stands.
        var frame = Model.Load(THINGS).Place("choice_frame", front.Transform);
        // The frame goes 0.185 up for honey and 0.185 down for any other index, so it marks the
        // chosen sign.
        ChannelRelay
            .On(switched)
            .Call(index => frame.Transform.LocalPosition = new Vector3(0, index == WaterHeater.HONEY ? SIGN_HEIGHT : -SIGN_HEIGHT, -0.01f));
        front.Add(
            new WaterHeater
            {
                _Listeners = { OnLeverToggled = switched },
                _Delegates = { OnWaterSelected = water, OnHoneySelected = honey },
            }
        );

        const int DROPS = 8;
        // Until the guard has turned the shower on, the heater only rumbles, and some drops leak out.
        var isShowering = Happened(AnnexChannels.GuardGone);
        // The knock below reads the leak's colour for its puff, so this relay comes first. It also
        // runs during a restore, which brings back the right colour.
        ChannelRelay
            .On(switched)
            .Call(index =>
            {
                var liquid = index == WaterHeater.HONEY ? LiquidData.Type.Honey : LiquidData.Type.Water;
                leak.StartColor = LiquidData.Standard.GetSettingsForType(liquid).Color;
            });
        // A lever that is put back by a restored save would otherwise knock and drip without
        // anyone touching it.
        ChannelRelay
            .On(switched)
            .Unless(isShowering)
            .UnlessRestoring()
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Bathroom_Pipe_Knock", lever.Transform);
                ItemEffects.Spawn(Effects.Puff, leak.Transform.Position, leak.StartColor, scale: 1.5f);
                leak.Emit(DROPS);
            });
        // Before the guard has gone, the lever's choice does not reach the shower. It is caught up
        // with one frame after he goes, by the relay below.
        ChannelRelay.On(honey).While(isShowering).Call(shower.OnHoneySelected).Call(_guard.Remarks("Honey"));
        ChannelRelay.On(water).While(isShowering).Call(() => shower.UpdateWetAction(LiquidData.Type.Water));
        // The shower begins with water, whatever was chosen before.
        ChannelRelay
            .On(AnnexChannels.GuardGone)
            .AfterFrames(1)
            .Where(_ => lever.SettleOptions.CurrentSettleLocationIndex == WaterHeater.HONEY)
            .Call(shower.OnHoneySelected);

        PlaceJacket(lever);
        // Both conditions are needed, whatever the name says: the tub must be down and the guard
        // must have left.
        var isTubDown = When("Bathroom_IckyCanLand", IsDown(Deck.Tub), Heard(AnnexChannels.GuardGone));
        var icky = CreatureBuilder
            .Place(Creatures.Icky, Locator("icky_lands"), new BathroomShowerZedAveve { _BathroomFloorData = Data })
            .StartingOn(LooseItems.PlaceHolder(Locator("icky_hides"), AttachPointKind("ShowerHead")))
            .OnlyInOvertime();
        new SceneObject("Middle", icky._BodyCenter).Add(new KeepClear { Size = new Vector3(0.2f) });
        icky.WriggleWhenTried(size: 0.12f);
        SayWhyHidden(icky, "Bathroom_IckyStays", "Bathroom_IckyWantsHoney");
        // Honey chosen while the tub is not down does not bring Icky out, so it has to be chosen
        // again. The relay hangs under Icky, who is there in overtime alone.
        ChannelRelay.On(honey).While(isTubDown).After(0.9f).Call(() => icky.Reveal(revealer: null)).Under(icky.Object);
    }

    /// <summary>In overtime an inflated jacket hangs over the heater's lever. It takes a pin to get at it.</summary>
    void PlaceJacket(AnchoredLever lever)
    {
        // The prick is a passing event. The flag below turns it into the lasting fact that the
        // jacket is deflated, which IsWhole reads.
        var (pricked, deflated) = (Channel("Bathroom_JacketPricked"), AnnexChannels.JacketDeflated);

        var (jacket, peg) = (Locator("jacket").Object, Locator("heater_front").Object);
        jacket.Add(new Body { IsKinematic = true });
        var flag = Flag.Place(deflated, when: pricked);
        var mourn = _guard.Remarks("Jacket1");
        // The remarks go round in turn: tries 0, 1 and 2 give the first, second and third, and try
        // 3 gives the first again. The first has no reason attached, since it is also spoken once
        // the jacket is pricked.
        Action[] answers = [mourn, _guard.Remarks("Jacket2", reason: IsWhole), _guard.Remarks("Jacket3", reason: IsWhole)];
        var tries = 0;
        ReachWatcher
            .Place("Bathroom_JacketTried", jacket.Transform, size: 0.3f)
            .While(When("Bathroom_JacketNear", IsDown(Deck.Tub)))
            .Where(_ => IsWhole())
            .Call(() => answers[tries++ % answers.Length]())
            .Under(jacket);
        ChannelRelay.On(pricked).Call(mourn).Under(jacket);
        // The jacket swells to 1.18, then shrinks in jerks to 0.02. The last key lies at the
        // clip's length of 1.3 seconds, so the two have to be changed together.
        var clip = new Clip("deflate", 1.3f)
            .WithScale(
                "jacket",
                Curve.Smooth((0, 1), (0.12f, 1.18f), (0.3f, 0.8f), (0.45f, 0.95f), (0.7f, 0.5f), (0.85f, 0.6f), (1.3f, 0.02f))
            )
            .WithEvent(0, nameof(LegacyAnimEvents.PlaySound), text: "Bathroom_Jacket_Deflate");
        // The clip's sound event calls PlaySound by name, so its receiver sits on the same object
        // as the player of the clip. That object is the heater's front, which stays active when
        // the jacket is switched off.
        peg.Add(new LegacyAnimEvents());
        peg.Add(
            new LegacyAnimTriggeredObject
            {
                _LegacyAnim = peg.Add(new LegacyAnimBase { _AnimComponent = peg.Add(new ClipPlayer(clip)) }),
                _ForwardAnimation = new("deflate"),
                _Listeners = { PlayForward = pricked },
            }
        );
        // A stab does nothing but raise pricked. The flag, the animation and the guard's lament
        // each follow from that.
        ChannelRelay.On(jacket.Add(new StabbableProperty()).OnStabbed).Raise(pricked);

        // By day there is no jacket, and the lever moves.
        var isOvertime = Place("Jacket rule").OnlyInOvertime();
        // The lever is locked once the level is restored. This hangs under an object that exists
        // in overtime alone, so by day the lock is not applied.
        ChannelRelay.On(LevelRestorer.Restored).Call(() => lever.SetCanBeSelected(false)).Under(isOvertime);
        // Waits out the animation, so that the jacket is seen to shrink before it vanishes and
        // frees the lever. It hangs under the rule's object and not under the jacket, which it
        // switches off itself.
        ChannelRelay
            .On(deflated)
            .After(clip.Length)
            .Call(() =>
            {
                jacket.ActiveSelf = false;
                lever.SetCanBeSelected(true);
            })
            .Under(isOvertime);
        jacket.OnlyInOvertime();

        // Reverse is the flag's state before the prick, so this turns false as soon as the flag is
        // set, while the jacket is still shrinking.
        bool IsWhole() => flag.CurrentStateIndex == (int)TriggeredObjectBase.State.Reverse;
    }

    void PlaceCap()
    {
        // The hook is there all the time. What hangs on it appears with the guard.
        var hookObject = new SceneObject("Hat hook", Locator("hat_hook"));
        // Below the hook, so that the cap swings with it.
        var place = new SceneObject("Cap place", hookObject.Transform) { ActiveSelf = false };
        // The cap is attached at the place below the hook, which starts inactive, and not at the
        // hook itself. The hook can thus be there before the cap is shown.
        var hook = hookObject.AddAttachPoint(AnnexItems.HatHook, new SphereCollider { Radius = 0.12f });
        (hook._OptionalAttachLocation, hook._startAttachedObjectSelectable) = (place.Transform, false);
        MakeSelectableWhileDown(hook, Deck.Tub);
        // In overtime the hook starts as Enabled, since the guard's leaving belongs to the day and
        // is not played again there.
        var hatHook = new BathroomHatHook
        {
            _AttachPoint = hook,
            _GuardData = SecurityGuardGraph.Row,
            _initialStateOverrides = [new(Levels.AnnexOvertime, (int)BathroomHatHook.State.Enabled)],
        };
        new SceneObject("Bathroom_HatHook", Root).Add(hatHook).Saved();

        var cap = LooseItems.Place(THINGS, AnnexItems.Cap.Name, Locator("hat_hook"), mass: 0.2f);
        cap.OfMetal();
        // The cap fits the hook and the player's head, and starts on the hook. The hook is named
        // by its kind here, so this must stay the kind that was given to AddAttachPoint above.
        cap.Fits(
            new AttachSettings { _AttachPoint = AnnexItems.HatHook, _noReactionRoutine = true },
            new AttachSettings { _AttachPoint = PlayerHead.HatPoint }
        )._OptionalStartingAttachPoint = new(AnnexItems.HatHook);
        SaveObject.PersistLocation(cap.Object, "Annex_guard_cap");
        // A save in which the cap is already gone detaches it while restoring, and the guard must
        // not complain about that.
        ChannelRelay.On(hook.OnItemDetached).UnlessRestoring().Call(_guard.Remarks("Cap"));
    }

    /// <summary>
    /// Unlike the leak, this rain has fixed lifetimes and is not fitted to the floor. With a
    /// gravity of 9.81, a drop sent straight down covers between about 0.8 and 1.6 metres, which is
    /// within the shower's ray of 2.
    /// </summary>
    static ParticleSystem ShowerRain() =>
        new()
        {
            Rate = 120,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.08f,
                Angle = 8,
            },
            Lifetime = new(0.35f, 0.5f),
            Speed = new(1.2f, 1.8f),
            Gravity = 0.6f,
            Size = new(0.007f, 0.013f),
            Stretch = 0.012f,
            IsLit = true,
            Glow = 0.7f,
        };
}
