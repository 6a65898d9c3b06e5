/// <summary>
/// Builds the toaster. Its crank blows bubbles, its switch lights a lamp, its slider raises an aerial, and its dial browns the toast.
/// </summary>
internal static class ToasterBuilder
{
    /// <summary>
    /// Handed to the BombToaster as _timeToDiffuse, so it sets how long the challenge gives the
    /// player.
    /// </summary>
    const float COUNTDOWN = 20; // seconds

    /// <summary>
    /// The two events are the toaster's link to the visit: BombToaster listens for started to begin
    /// the challenge and raises toasted when it is complete. No locator is given, so the caller has
    /// to put the returned item somewhere.
    /// </summary>
    public static Item Place(BasicEventData started, BasicEventData toasted)
    {
        var item = LooseItems.Place("customers/toaster", "toaster", locator: null, mass: 3, GameLayers.NO_HAND_PUSH, fitsPocket: false);
        var toaster = item.Object;
        // The controls come first because two later steps need them: each is mounted on the item,
        // and the same array tells BombToaster what to enable when the challenge starts. A control
        // left out of the array would get neither.
        AnchoredInteractiveObject[] controls = [PlaceCrank(toaster), PlaceSwitch(toaster), PlaceSlider(toaster), PlaceDial(toaster)];
        // The controls are children of the toaster, and the player has to work them while it is
        // attached to its place.
        item.InteractiveObject._blockChildInteractionWhenAttached = false;
        foreach (var control in controls)
            item.Mount(control);

        // The toast is kept in a variable because the controller below has to move this same
        // object. It springs 0.11 up the Y axis in 0.9 seconds, and the elastic ease carries it
        // past the end before it settles.
        var toast = new SliderTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.Y, 0.11f),
            _ForwardMoveSettings = new()
            {
                _moveTime = 0.9f,
                _easeType = Ease.OutElastic,
                _triggerSound = "Toaster_Pop",
            },
        };
        toaster.Part("toaster_toast").Add(toast);
        var timer = new Text
        {
            Size = 0.036f,
            TextColor = Palette.Amber,
            Shading = Shading.FLAT,
        };
        // BombToaster comes last, since it ties together what was built above: the controls, the
        // readout on toaster_readout, and the controller that pops the toast.
        toaster.Add(
            new BombToaster
            {
                _InteractiveObjectsToEnableAtStart = controls,
                _TimerText = toaster.Part("toaster_readout").Add(timer),
                _ToastTriggeredController = toaster.Add(new TriggeredObjectController { _TriggeredObjects = [toast] }),
                _timeToDiffuse = COUNTDOWN,
                _Listeners = { OnChallengeStart = started },
                _Delegates = { OnChallengeComplete = toasted },
            }
        );
        return item;
    }

    static AnchoredLever PlaceCrank(SceneObject toaster)
    {
        // One channel joins the two ends: the crank raises it as it moves, and the bubble emitter
        // on the slots listens. Neither holds a reference to the other.
        var moved = Channel<TwoFloatEventData>("Toaster_CrankMoved");
        var slots = toaster.Part("toaster_slots");
        // PlaysOnEnable is off, so bubbles wait for the emitter component. Each starts at a fifth
        // of its size and is full grown at 15% of its life: one of size 0.05 that lives 2 seconds
        // starts at 0.01 and reaches 0.05 after 0.3 seconds.
        var bubbles = slots.Add(
            new ParticleSystem
            {
                PlaysOnEnable = false,
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.06f,
                    Angle = 35,
                },
                Lifetime = new(1.4f, 2.6f),
                Speed = new(0.25f, 0.6f),
                Drag = 0.8f,
                Size = new(0.025f, 0.07f),
                SizeOverLife = Curve.Linear((0, 0.2f), (0.15f, 1), (1, 1)),
                Sprites = [Sprite.RING],
                Palette = [Color.Hex("#BFEFF5"), Color.Hex("#FBD3EE"), Color.Hex("#FFF9EC")],
            }
        );
        slots.Add(
            new BombToasterBubbleEmitter
            {
                _Particles = bubbles,
                _chanceToEmit = 0.25f,
                _Listeners = { OnCrankMoved = moved },
            }
        );
        return Controls.Place(
            "crank",
            Mount(toaster, "crank", scale: 0.55f),
            new AnchoredLever { _Movement = Controls.DialRotation, _Delegates = { OnMove = moved } }
        );
    }

    static AnchoredLever PlaceSwitch(SceneObject toaster)
    {
        // The lever is placed before the lamp is wired, because the indicator light takes it as
        // the object to watch.
        var lever = Controls.Place(
            "toggle",
            Mount(toaster, "switch", scale: 0.9f),
            new AnchoredLever
            {
                _Movement = Controls.ToggleSwing,
                _SettleOptions = Controls.SettleAtLimits(),
                _StartOffset = new(true, true, 0),
            }
        );
        var lamp = toaster.Part("toaster_lamp");
        var bulb = lamp.Get<MeshRenderer>()!;
        // The unlit colour goes on before the glow is added. The forward tween names the lit
        // colour and takes 0.1 seconds, and the reverse names no colour and takes 0.3, so the lamp
        // comes on faster than it goes out.
        bulb.Color = Color.Hex("#6E3A44");
        var glow = lamp.Add(
            new InstancedColorTriggeredObject
            {
                _Renderers = [bulb],
                _ForwardTween = new() { _Color = Color.Hex("#FF5A4A"), _changeTime = 0.1f },
                _ReverseTween = new() { _changeTime = 0.3f },
            }
        );
        lamp.Add(new BombToasterIndicatorLight { _TriggeredObject = glow, _AnchoredObject = lever });
        return lever;
    }

    static AnchoredSlider PlaceSlider(SceneObject toaster)
    {
        // Shared by the slider, which raises it on each move, and the aerial, which follows it.
        var moved = Channel<TwoFloatEventData>("Toaster_SliderMoved");
        var aerial = toaster.Part("toaster_aerial");
        // The tracked movement must be the same SliderTravel that the slider itself moves by, or
        // the aerial's 0.19 rise would be measured against the wrong travel.
        aerial.Add(
            new SliderConnectedObject
            {
                _TrackedObjectMovementData = Controls.SliderTravel,
                _ConnectedData = MovementData.Along(MovementData.MovementAxis.Y, 0.19f),
                _Listeners = { OnTrackedObjectMove = moved },
            }
        );
        return Controls.Place(
            "slider",
            Mount(toaster, "slider", scale: 0.56f),
            new AnchoredSlider
            {
                _Movement = Controls.SliderTravel,
                _StartOffset = new(true, true, 0),
                _Delegates = { OnMove = moved },
            }
        );
    }

    static AnchoredSpinner PlaceDial(SceneObject toaster)
    {
        // White leaves the toast's own picture untinted, and the later colours darken it, with
        // light brown halfway.
        var browning = new Gradient((0, Color.WHITE), (0.5f, Color.Hex("#E6C090")), (1, Color.Hex("#55424A")));
        var toast = toaster.Part("toaster_toast").Get<MeshRenderer>()!;
        var smoke = CustomerThings.PlaceWisp(toaster.Part("toaster_slots").Transform, Color.Hex("#A79EB0"), size: 0.07f);
        var dial = Controls.Place(
            "dial",
            Mount(toaster, "dial", scale: 0.52f),
            new AnchoredSpinner { _Movement = Asset("Toaster_Dial", static name => new MovementData
                {
                    Name = name,
                    _axis = MovementData.MovementAxis.Y,
                    _hasLimits = true,
                    _Limits = new(-120, 120),
                }), _StartOffset = new(true, true, 0) }
        );
        dial.Object.Add(new BombToasterDial());
        // The dial's setting drives toast and smoke together. At 0 the toast is white and the
        // smoke rate is 0, at 0.5 the toast is #E6C090 and the rate 1.5, and at 1 it is #55424A
        // and 3. Nothing is set until the dial first moves.
        dial.OnMove.Subscribe((_, setting) => (toast.Color, smoke.RateMultiplier) = (browning.Evaluate(setting), 3 * setting));
        return dial;
    }

    /// <summary>The place of a stock control, scaled to the toaster.</summary>
    static Transform Mount(SceneObject toaster, string control, float scale)
    {
        // The part is found by name, so "crank" needs a toaster_crank in the model. The scale goes
        // on the mount, and the control placed under it inherits it.
        var mount = toaster.Part($"toaster_{control}").Transform;
        mount.LocalScale = new Vector3(scale);
        return mount;
    }
}
