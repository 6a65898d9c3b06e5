internal sealed partial class Bathroom
{
    const float SASH_TRAVEL = 0.85f; // metres
    const float SASH_CLEAR = 0.75f; // share of the travel from which the tap's stream falls through
    const float GLASSES_FALL = 0.6f; // share of the travel

    AnchoredSlider _sash = null!;

    static TwoFloatEventData SashMoved => Channel<TwoFloatEventData>("Bathroom_WindowMoved");

    /// <summary>The window, the padlock outside it, and the sunglasses in its frame.</summary>
    void PlaceWindow()
    {
        var glassesFell = Channel("Bathroom_GlassesFell");

        var isInside = When("Bathroom_GlassInside", PlayerOn(Data));
        var padlock = PlacePadlock(isInside);
        PlaceGlasses(glassesFell);
        foreach (var label in (string[])["window_label", "slot_label"])
            LocalisedText.Place(Locator(label), "Bathroom_OutDown", Palette.Ink, size: 0.06f, maxWidth: 0.88f);

        // Outside is the sky, unless the room is docked.
        Root.Object.Add(
            new FloorRotationObjectToggle
            {
                _OnBathroomOrientationChanged = AnnexChannels.Orientation,
                _ToggleObjects = [new(Locator("night").Object, true, false, false, true), new(PlaceClubLight(), false, true, false, false)],
            }
        );

        // Anywhere else they would be seen from the wrong side.
        Component[] below = [Locator("depth").Object.Get<Renderer>()!, Locator("mat_glow").Object.Get<Renderer>()!];
        Root.Object.Add(new VXToggleOnTeleport { _pointsToMonitor = [BathroomPlaces.Window], _componentsToToggle = below });

        // A hand that pulls at the locked sash makes the padlock rattle and wag, and learns where it is.
        var wag = padlock.Object.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new(0, 0, 24),
                _duration = 0.8f,
                _vibrato = 6,
                _canBeInterrupted = true,
                _triggerSound = "Bathroom_Lock_Rattle",
            }
        );
        var (handle, isFree) = (Locator("sash_handle"), Happened(AnnexChannels.WindowFree));
        var tellSide = ReachAnswer.PlaceWords(handle, "Bathroom_PadlockOutside");
        ReachWatcher.Place("Bathroom_SashPulled", handle, size: 0.12f).Unless(isFree).Call(tellSide).Call(() => wag.PlayForward());
        var zone = new SceneObject("Locked handle", handle).Add(new SphereCollider { Radius = 0.12f, IsTrigger = true }).Object;
        zone.Add(new LockedHandle());
        var pane = Locator("sash").Object.Add(new LockedPane());
        ChannelRelay
            .On(AnnexChannels.WindowFree)
            .Call(() =>
            {
                zone.ActiveSelf = false;
                pane.Destroy();
            });

        // From the museum below, a key can't reach it either.
        var isBelow = When("Bathroom_SeenFromBelow", PlayerAt(MuseumPlaces.Lobby), IsDown(Deck.Window));
        ReachWatcher
            .Place("Bathroom_KeyHeldUp", padlock.Transform, size: 0.7f, range: 6)
            .While(isBelow)
            .Unless(isFree)
            .Call(() => wag.PlayForward());

        // The padlock shows through the glass. A hand or a key that goes for it clinks, and the padlock outside wags.
        var sash = Locator("sash");
        ReachWatcher
            .Place("Bathroom_GlassTried", sash, size: 0.45f)
            .While(isInside)
            .Unless(isFree)
            .Call(tellSide)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Collide_Glass_Light", sash);
                wag.PlayForward();
            });
    }

    /// <summary>What falls in through the window from the club's neon, on the wall around it and on what stands near.</summary>
    SceneObject PlaceClubLight()
    {
        var glow = Locator("club_glow").Object;
        var light = new Light
        {
            Color = Color.Hex("#C04CFF"),
            Intensity = 0.8f,
            Range = 1.2f,
        };
        // Below the lettering on the wall.
        glow.Get<Renderer>()!.SortingOrder = -1;
        new SceneObject("Club light", glow.Transform) { Transform = { LocalPosition = new Vector3(0, 0.6f, 2.9f) } }.Add(light);
        return glow;
    }

    /// <summary>Placed first, since others ask how far it is open.</summary>
    void PlaceSash()
    {
        var sash = Locator("sash").Object;
        _sash = Controls
            .Configure(
                sash,
                new AnchoredSlider
                {
                    _Movement = MovementData.Along(MovementData.MovementAxis.X, SASH_TRAVEL),
                    _SettleOptions = RestingAt(0),
                    _Delegates = { OnMove = SashMoved },
                    startCanBeSelected = false,
                }
            )
            .Scraping(VXPhysicsSFXManager.Substance.Wood);
        var save = SaveObject.Persist(sash, "Bathroom_Sash", new SavableAnchoredObject { _AnchoredObject = _sash });
        save._lookForLoadablesInChildren = false;
        var window = new BathroomWindow
        {
            _SettleOptionsSwitcher = AddSettleOptions(),
            // Not from the cabin, whose door frames only a part of the room.
            _IsSeen = When("Bathroom_WindowSeen", PlayerOn(Data), Not(PlayerAt(CabinPoint))),
            _Listeners = { OnBathroomOrientationChanged = AnnexChannels.Orientation },
        };
        new SceneObject("Bathroom_Window", Root).Add(window).Saved();
        ChannelRelay.On(AnnexChannels.WindowFree).Call(() => _sash.SetCanBeSelected(true));
        var middle = Place("Window's edge", FloorOf(Deck.Window));
        middle.Transform.LocalPosition = new Vector3(0, 0, 2.9f);
        middle.Add(new KeepClear { Size = WindowEdge.SIZE });
        middle.Add(new WindowEdge { _IsHole = When("Bathroom_WindowIsHole", IsDown(Deck.Window), MovedPast(_sash, SASH_CLEAR)) });
        PlacePuddle("sash_puddle", sash);
        ChannelRelay
            .On(window.OnSlammed)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Booth_Shutter_Complete", sash.Transform);
                ItemEffects.Spawn(Effects.Puff, sash.Transform.Position, _pipeDust, scale: 2);
            });

        static SettleOptionsDef RestingAt(params float[] locations) => Controls.SettleAt(speed: 1.4f, Ease.InQuad, locations);

        // The window opens only where there is something outside.
        SettleOptionsSwitcher AddSettleOptions() =>
            sash.Add(
                new SettleOptionsSwitcher
                {
                    _AnchoredObject = _sash,
                    _includeDefaultSettleOptions = false,
                    _SettleOptions = [RestingAt(0), RestingAt(0, SASH_TRAVEL), RestingAt(0, SASH_TRAVEL), RestingAt(0)],
                }
            );
    }

    BathroomLock PlacePadlock(ConditionChecker isInside)
    {
        var unlocked = Channel("Bathroom_PadlockOpened");

        var padlock = Locator("padlock").Object;
        padlock.Transform.SetParent(Locator("padlock_place"), keepWorldPose: false);
        padlock.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        // So small a radius that no key reaches it from inside, where none is offered it either.
        var keyhole = Locator("padlock_keyhole").Object.AddAttachPoint(AnnexItems.Padlock, new SphereCollider { Radius = 0.12f });
        (keyhole._mustBeActivated, keyhole._startActivated) = (true, true);
        ChannelRelay.On(isInside.OnConditionsUpdated).Call(isMet => keyhole.SetActivated(!isMet));
        (keyhole._Front, keyhole._Delegates.OnFinalItemAttached) = (Locator("sash").Object, unlocked);
        Flag.Place(AnnexChannels.WindowFree, when: unlocked, Levels.AnnexOvertime);
        var machine = new BathroomLock
        {
            _KeyAttachPoint = keyhole,
            _initialStateOverrides = [new(Levels.AnnexOvertime, (int)BathroomLock.State.Unlocked)],
        };
        padlock.Add(machine).Saved("Bathroom_Padlock");
        AnnexGoals.Window.CompletedBy(machine, BathroomLock.State.Unlocked);
        return machine;
    }

    void PlaceGlasses(BasicEventData fell)
    {
        var slot = LooseItems.PlaceHolder(Locator("glasses_slot"), AttachPointKind("WindowSlot"), isSelectable: false);
        slot._Delegates.OnItemDetached = fell;
        slot.Object.Add(
            new SunglassesAttachPoint
            {
                _AttachPoint = slot,
                _requiredWindowOpenAmount = GLASSES_FALL,
                _requiredBathroomOrientationIndex = (int)Deck.Window,
                _Listeners = { OnBathroomWindowMove = SashMoved, OnBathroomOrientationChanged = AnnexChannels.Orientation },
            }
        );
        var dropped = Flag.Place(AnnexChannels.GlassesDropped, when: fell, Levels.AnnexOvertime);
        AnnexGoals.Glasses.CompletedBy(dropped);

        var glasses = LooseItems.Place(THINGS, AnnexItems.Sunglasses.Name, Locator("glasses_slot"), mass: 0.08f);
        // The rims that the wearer sees are placed by the club, as a SunglassesEffect.
        glasses.Object.Add(new GlassesAttachReaction { _RegularObjects = [glasses.Object.Part("sunglasses_frame")] });
        glasses.StartsOn(slot, "Annex_sunglasses").Fits(new AttachSettings { _AttachPoint = PlayerHead.GlassesPoint });
        glasses.OnlyByDay();

        // A hand that reaches for them through the hatch of the bar only makes them rattle.
        var rattle = slot.Object.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Position,
                _punchAmount = new(0, 0, 0.03f),
                _duration = 0.6f,
                _vibrato = 12,
                _triggerSound = "Bathroom_Lock_Rattle",
                _canBeInterrupted = true,
            }
        );
        ReachAnswer
            .Place(
                "Bathroom_Fishing",
                slot.Transform,
                size: 0.2f,
                "Bathroom_GlassesStuck",
                _ => slot.AttachedItem is not null,
                advice: "Bathroom_GlassesWouldFall"
            )
            .Call(() => rattle.PlayForward());
    }

    /// <summary>A stream that falls on what is shut leaves a puddle there.</summary>
    void PlacePuddle(string name, SceneObject lid)
    {
        var puddle = Locator(name);
        var renderer = puddle.Object.Get<Renderer>()!;
        renderer.Enabled = false;
        ChannelRelay
            .On(lid.Add(new WettableProperty { _dryingSpeed = 0.002f }).OnWetnessUpdated)
            .Call(wetness =>
            {
                renderer.Enabled = wetness.amount > 0.02f;
                renderer.Color = wetness.color.WithAlpha(1);
                puddle.LocalScale = new Vector3(wetness.amount, 1, wetness.amount);
            });
    }
}
