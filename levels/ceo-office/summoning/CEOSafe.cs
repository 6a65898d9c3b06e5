/*
 * Builds the safe as a small puzzle of channels. Pulling the lever raises one channel, and two
 * relays turn that into either opened or refused, depending on where the dial has settled. Opened
 * swings the door, lets the honey be picked up and asks for a save; refused shakes door and note
 * and brings up some words. Dial locations are indexes into the list of angles in PlaceDial, and
 * the popcorn condition, the lamps and the reset after a whole turn all count on its order.
 */
using static MovementData;
using static SummoningIngredient.Type;

/// <summary>The CEO's safe, with Bud's honey in it. Its dial has a picture for each thing that may be the password.</summary>
internal sealed class CEOSafe(CEOOffice office) : RoomPart(office)
{
    // Degrees from picture to picture on the dial, clockwise from the key at its top.
    const float PICTURE_ANGLE = 60;

    /// <summary>
    /// Dial and lever are placed first because the conditions watch them, and the door before the
    /// rattle because its leaf is looked up through the hinge.
    /// </summary>
    public override void Build()
    {
        var (pulled, opened, refused) = (Channel("Office_SafeLeverPulled"), OfficeChannels.SafeOpened, Channel("Office_SafeRefused"));

        var safe = Model.Load(SummoningCorner.MODEL).Place("safe", Locator("safe_place"));
        LocalisedText.Place(safe.Part("name_text").Transform, "Office_Safe_Name", Palette.Ink, size: 0.034f, maxWidth: 0.2f);
        LocalisedText.Place(safe.Part("note_text").Transform, "Office_Safe_Note", Palette.Ink, size: 0.048f, maxWidth: 0.43f);

        var (dial, lever) = (PlaceDial(safe), PlaceLever(safe.Part("lever_place").Transform));
        // The popcorn has two locations on the dial, one for each direction of turning.
        var showsPopcorn = When("Office_SafeDial", SettledAt(dial, 5, 6));
        // Raises the channel as the lever gets past 0.9, so a small tug does nothing.
        When("Office_SafeLever", MovedPast(lever, 0.9f)).Raises(pulled);
        var door = PlaceDoor(safe.Part("door"), opened);
        // Both relays test the same condition, one for true and one for false, so a pull leads to
        // one outcome and not to both. What counts is where the dial has settled at the time of
        // the pull.
        ChannelRelay.On(pulled).While(showsPopcorn).Raise(opened);
        ChannelRelay.On(pulled).Unless(showsPopcorn).Raise(refused);
        // Once the safe is open, dial and lever do nothing more.
        var isOpen = When("Office_SafeIsOpen", InState(door, TriggeredObjectBase.State.Forward), Heard(LevelRestorer.Restored));
        // The condition also listens for the level being restored, so that a safe loaded with its
        // door open locks its controls as well. Nothing here makes them selectable again.
        ChannelRelay
            .On(isOpen.OnConditionsUpdated)
            .Is(true)
            .Call(() =>
            {
                dial.SetCanBeSelected(false);
                lever.SetCanBeSelected(false);
            });

        // A wrong picture: the door rattles, and the note flaps.
        ChannelRelay.On(refused).Call(ReachAnswer.PlaceWords(lever.Transform, "Office_Safe_Refused"));
        var note = safe.Part("note");
        // Only the note's movement has a sound, so a refusal is heard once although two things
        // shake.
        note.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new Vector3(38, 0, 0),
                _duration = 0.9f,
                _vibrato = 4,
                _canBeInterrupted = true,
                _triggerSound = "Office_Safe_Fail",
                _Listeners = { PlayForward = refused },
            }
        );
        // The door returned above is the hinge's movement, and PlaceDoor has made the door itself
        // the hinge's first child. Punching the hinge instead would disturb the rotation that
        // opens the safe.
        var leaf = door.Transform.Children[0].Object;
        leaf.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new Vector3(0, 3, 0),
                _duration = 0.4f,
                _vibrato = 12,
                _canBeInterrupted = true,
                _Listeners = { PlayForward = refused },
            }
        );

        var honey = LooseItems.Place(
            OfficeItems.MODEL,
            "honey",
            safe.Part("honey_place").Transform,
            mass: 0.3f,
            kind: OfficeItems.Honey.Name
        );
        honey.MakeIngredient(Bee);
        // The honey can't be picked up through the closed door; the SelectableTriggeredObject
        // below changes that when the safe opens. StartsOn has to come before the lookup, which
        // counts on a SaveObject being there.
        honey.StartsOn(safe.Part("honey_place").Transform, "Office_Honey", isSelectable: false).Object.Get<SaveObject>()!.OnlyInEnding();
        Mark("Behind the safe", new Vector3(-4.65f, 0, 6.95f))
            .Object.Add(new VXInvalidSettleVolume { _size = new Vector3(0.7f, 0.9f, 0.7f) });
        safe.Add(new BasicEventSaveRequester { _Events = [opened] });
        safe.Add(new SelectableTriggeredObject { _InteractiveObject = honey.InteractiveObject, _Listeners = { PlayForward = opened } });
    }

    /// <summary>
    /// The dial turns without end: every picture but the key has two locations, and after a whole turn the dial is set back to the key.
    /// </summary>
    static AnchoredSpinner PlaceDial(SceneObject safe)
    {
        var part = safe.Part("dial");
        part.Name = "SafeDial";
        var settled = Channel<IntEventData>("Office_SafeDialSettled");
        var dial = Controls.Configure(
            part,
            new AnchoredSpinner
            {
                _Movement = Asset("SafeDial", static name => new MovementData { Name = name, _axis = MovementAxis.Z }),
                _SettleOptions = Controls.SettleAt(
                    speed: 240,
                    Ease.OutQuad,
                    0,
                    PICTURE_ANGLE,
                    2 * PICTURE_ANGLE,
                    3 * PICTURE_ANGLE,
                    4 * PICTURE_ANGLE,
                    5 * PICTURE_ANGLE,
                    -PICTURE_ANGLE,
                    -2 * PICTURE_ANGLE,
                    -3 * PICTURE_ANGLE,
                    -4 * PICTURE_ANGLE,
                    -5 * PICTURE_ANGLE,
                    360,
                    -360
                ),
                _Delegates = { OnSettle = settled },
            }
        );
        // A whole turn settles at index 11 or 12: the key's lamp is lit for it, and the relay
        // below puts the dial back to index 0 at once. Index 0 doesn't pass that relay's filter,
        // so the reset can't set off another.
        LightChosenPicture(safe, settled);
        // The last two locations are whole turns.
        ChannelRelay
            .On(settled)
            .Where(static index => index > 10)
            .Call(() => dial.SettleIntoLockLocation(0, instantly: true, speedMultiplier: 1));
        return dial;
    }

    /// <summary>A lamp behind each picture shows where the dial points.</summary>
    static void LightChosenPicture(SceneObject safe, IntEventData dialSettled)
    {
        var chosen = Channel<IntEventData>("Office_SafePicture");
        // Turns the 13 locations into pictures 0 to 5. Indexes 0 to 5 are the pictures themselves,
        // at 0 to 300 degrees. Indexes 6 to 10 are the same pictures reached the other way: 6 is
        // -60 degrees, the place of 300, and 11 - 6 gives 5; 10 is -300, the place of 60, and
        // gives 1. Indexes 11 and 12 are whole turns, back at the key.
        ChannelRelay
            .On(dialSettled)
            .Call(location =>
                chosen.Invoke(
                    location switch
                    {
                        > 10 => 0,
                        > 5 => 11 - location,
                        _ => location,
                    }
                )
            );

        var lit = Color.Hex("#2FA79B");
        // The same colour without opacity, so that a lamp fades in and out without changing its
        // hue.
        var dark = lit.WithAlpha(0);
        safe.Add(
            new ToggledSwitchSpriteColors
            {
                _SwitchPosition = chosen,
                _TransitionTime = 0.2f,
                _ToggleObjects = [.. Enumerable.Range(0, 6).Select(AddLamp)],
            }
        );

        // Lamps count from 0, like the chosen picture, but the model's parts from 1: lamp 5
        // belongs to picture_6. Lamp 0 starts lit because the dial starts at the key, before
        // anything has settled.
        ToggledSwitchSpriteColors.ToggleObject AddLamp(int i)
        {
            var lamp = new SpriteRenderer
            {
                Sprite = Sprite.DISC,
                Size = new Vector2(0.066f),
                Color = i == 0 ? lit : dark,
                Shading = Shading.FLAT,
            };
            safe.Part($"picture_{i + 1}").Add(lamp);
            return new([lamp], lit, dark, i);
        }
    }

    /// <summary>The lever springs back when it is released.</summary>
    static AnchoredLever PlaceLever(Transform at)
    {
        // The lone settle location, 0, brings the lever back to where it started, so that it can
        // pass the pull threshold again on the next try.
        var lever = Controls.Place(
            "lever",
            at,
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _StartOffset = new(true, true, 0),
                _SettleOptions = Controls.SettleAtShares(speed: 260, Ease.OutQuad, 0),
            }
        );
        lever.Object.Name = "SafeLever";
        return lever;
    }

    /// <summary>
    /// Returns the hinge's movement, not the door's. Build watches its state and finds the door as
    /// its first child, so nothing else may be put under the hinge ahead of it.
    /// </summary>
    static RotatorTriggeredObject PlaceDoor(SceneObject door, BasicEventData opened)
    {
        // The hinge turns, so that the door itself is free to rattle.
        var hinge = new SceneObject("Safe hinge", door.Transform.Parent);
        // The pose is copied while the door is still under its old parent; once it hangs on the
        // hinge, its local pose is relative to the hinge.
        hinge.Transform.SetLocalPose(door.Transform.LocalPosition, door.Transform.LocalRotation);
        door.Transform.SetParent(hinge.Transform);
        hinge.Add(new Body { IsKinematic = true });
        var swing = new RotatorTriggeredObject
        {
            _Movement = Along(MovementAxis.Y, 100),
            _ForwardMoveSettings =
            {
                _moveTime = 1.1f,
                _easeType = Ease.InOutQuad,
                _triggerSound = "Office_Safe_Open",
            },
            _Listeners = { PlayForward = opened },
        };
        return hinge.Add(swing).SavedInEnding("Office_SafeDoor");
    }
}
