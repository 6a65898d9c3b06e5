internal sealed partial class Daycare
{
    const string MACHINE = "daycare/machine";

    void PlacePresents(VXTeleportPoint point)
    {
        PlaceTape(point);
        // The machine comes first because its slot goes into the list of places that each
        // cartridge on the rack fits.
        PlaceRack(PlaceMachine());
        LocalisedText.Place(Locator("presents_text"), "Daycare_Sign_Presents", Palette.Ink, size: 0.18f, maxWidth: 1.12f);
        LocalisedText.Place(Locator("mirror_text"), "Daycare_Sign_Mirror", Palette.Ink, size: 0.062f, maxWidth: 0.4f);
        var spot = new Light
        {
            Color = Color.Hex("#FFDDB0"),
            Intensity = 4,
            Range = 3.5f,
            Angle = 80,
            InnerAngle = 30,
        };
        // Placed before it is aimed, since the direction to the machine depends on where the light
        // stands. It hangs half a unit along X from its locator and points 1.3 above the
        // machine's.
        Place("Light on the machine", spot).Transform.LocalPosition = Locator("alcove_lamp").LocalPosition + 0.5f * Vector3.UnitX;
        spot.AimAt(Locator("machine_place").LocalPosition + 1.3f * Vector3.UnitY);
    }

    void PlaceTape(VXTeleportPoint point)
    {
        var (closed, open) = (
            Model.Load(THINGS).Place("tape_closed", Locator("tape_place")),
            Model.Load(THINGS).Place("tape_open", Locator("tape_place"))
        );
        var tape = new DaycareCautionTape
        {
            _closedTape = closed,
            _openTape = open,
            _breakSound = "Daycare_Tape_Break",
            _handPresentsRoomPoint = point.Data,
        };
        Locator("tape_place").Object.Add(tape);
        // The point, which Populate blocks, has two triggers: this one plays on PresentsOpened,
        // the one below when the open tape starts.
        Place("Way in", new TeleportPointTriggeredObject { _TeleportPoint = point, _Listeners = { PlayForward = PresentsOpened } });

        // On later visits the tape starts open, and that opens the point.
        open.ActiveSelf = false;
        // This sits on the open tape, which has just been made inactive, so its play on start
        // waits until that tape is shown. On an active object it would open the point on the first
        // visit too.
        open.Add(new TeleportPointTriggeredObject { _TeleportPoint = point, _playOnStart = true });
    }

    /// <summary>Returns the cartridge slot.</summary>
    ItemAttachPoint PlaceMachine()
    {
        var machine = Model.Load(MACHINE).Place("machine", Locator("machine_place"));
        var (left, right) = (PlaceHandle("handle_left"), PlaceHandle("handle_right"));
        // Each handle carries a pair that names both, in the same left and right order, so either
        // one can reach the other.
        left.Object.Add(new HandlePair(left.Object, right.Object));
        right.Object.Add(new HandlePair(left.Object, right.Object));

        var seat = machine.Part("cartridge_slot");
        seat.Add(new SphereCollider { Radius = 0.14f, IsTrigger = true });
        var slot = seat.Add(new ItemAttachPoint { _Data = NamedAssets.AttachPointKind("Daycare_CartridgeSlot") });
        var bow = new SceneObject("Bow", machine.Transform) { Transform = { LocalPosition = new Vector3(0, 1.77f, -0.1f) } }.Transform;
        // The light, the sparks and the fanfare are made right here, while the slot, handles and
        // bow had to exist already. Light, sparks and sound centre share the machine_light part,
        // so moving that part in the model moves all three.
        var changer = machine.Add(
            new HandPresentsMachine
            {
                _colorProperty = "_EmissionColor",
                _HandSkinRoster = HandSkins.All.Roster,
                _cartridgeAttachPoint = slot,
                _handles = [left, right],
                _slotRenderer = machine.Part("slot_lamp").Get<Renderer>()!,
                _handHoleRenderer = machine.Part("hole_lamps").Get<Renderer>()!,
                _sideVentRenderer = machine.Part("vent_lamps").Get<Renderer>()!,
                _lowGlowColor = Color.Hex("#2B8E80"),
                _glowColor = Palette.Snap,
                _activeColor = Color.Hex("#FFE58A"),
                _errorColor = Color.Hex("#FF4F6D"),
                _pointLight = machine.Part("machine_light").Add(new Light { Color = Color.Hex("#8A7440"), Range = 1.8f }),
                _sparks = PlaceSparks(machine.Part("machine_light").Transform),
                _confettiPlace = bow,
                _fanfare = Model.Load(MACHINE).Place("fanfare", machine.Transform),
                _audioCenterTransform = machine.Part("machine_light").Transform,
            }
        );
        // The rollers refer to the machine's component, so they come after it. Opposite signs turn
        // them against each other.
        machine.Part("roller_high").Add(new HandPresentsRoller { _Machine = changer, _speed = 540 });
        machine.Part("roller_low").Add(new HandPresentsRoller { _Machine = changer, _speed = -540 });
        LocalisedText.Place(machine.Part("machine_text").Transform, "Daycare_Sign_Machine", Palette.Ink, size: 0.06f, maxWidth: 0.66f);
        return slot;

        // Only the machine moves its handles. At a desk the mouse stays with the head meanwhile.
        AnchoredSlider PlaceHandle(string name) =>
            Controls.Configure(machine.Part(name), new AnchoredSlider { _Movement = Controls.SliderTravel, _startCanMove = false });
    }

    /// <summary>
    /// The controller goes on the mouth itself and the particles beneath it, and they start
    /// switched off. A spark grows from nothing to full size in the first fifth of its life, then
    /// shrinks away: one that lives 1 second is largest after 0.2.
    /// </summary>
    static ParticleSystemController PlaceSparks(Transform mouth) =>
        mouth.Object.Add(
            new ParticleSystemController
            {
                _startEnabled = false,
                _ParticleSystem = new ParticleSystem
                {
                    Look = ParticleLook.Luminous,
                    Rate = 38,
                    Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.7f, 0.25f, 0.1f) },
                    Lifetime = new(0.7f, 1.3f),
                    Speed = new(0.1f, 0.6f),
                    Gravity = -0.03f,
                    Size = new(0.02f, 0.055f),
                    SizeOverLife = Curve.Smooth((0, 0), (0.2f, 1), (1, 0)),
                    AngularVelocity = new(-160, 160),
                    Sprites = [Sprite.SPARKLE, Sprite.DOT],
                    Palette = [Color.Hex("#FFE58A"), Palette.Snap, Color.Hex("#FF9FC0")],
                }.PlaceUnder(mouth),
            }
        );

    void PlaceRack(ItemAttachPoint slot)
    {
        var rack = Model.Load(MACHINE).Place("rack", Locator("rack_place"));
        // Upright on the mitten as the attendant holds it out, with the label towards the player.
        var offered = new TransformSettings { Position = new Vector3(-0.029f, 0.02f, 0.059f), _rotation = new Vector3(61, 185, 220) };
        // The roster's order ties each skin to its rack parts: entry 0 takes rack_seat_0,
        // rack_ring_0 and rack_text_0. A longer roster needs more of these in the model, and each
        // skin in it needs cartridge data, or the loop fails on a null.
        foreach (var (i, (skin, cost)) in HandSkins.All.Roster._AllHandSkinSettings.Index())
        {
            var seat = AttachRing.Place(
                rack.Part($"rack_seat_{i}").Transform,
                $"Daycare_Rack_{skin.Name}",
                rack.Part($"rack_ring_{i}").Transform,
                radius: 0.08f
            );
            rack.Part($"rack_text_{i}").Add(NewText(0.09f, Palette.Amber, $"{cost}"));

            var cartridge = LooseItems.Place(MACHINE, skin.CartridgeItemData!.Name, seat.Transform, mass: 0.12f);
            // The cartridge is given three places: its own ring and not its neighbours', the
            // machine's slot, and the attendant's hand. Only the hand gets the offered pose. It
            // starts in its ring.
            cartridge
                .Fits(
                    new AttachSettings { _AttachPoint = seat.Data },
                    new AttachSettings { _AttachPoint = slot.Data },
                    new AttachSettings { _AttachPoint = AttendantsHand, _TransformData = offered }
                )
                ._OptionalStartingAttachPoint = new(seat.Data);
            SaveObject.PersistInPack(cartridge, $"Daycare_{cartridge.Object.Name}");
            // The attendant comes by the cartridge in TryUnlockHandPresents, which looks it up by
            // its item data and puts it into her pocket. Taking it from her raises CartridgeTaken.
            cartridge.Object.Add(
                new HandPresentsCartridge { _Item = cartridge, _Delegates = { OnTakenFromDaycareAttendant = CartridgeTaken } }
            );
        }
    }
}
