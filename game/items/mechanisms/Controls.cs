using static VXInteractionSFXManager;

/// <summary>
/// Factory for the building's standard levers, dials, sliders and buttons. Each comes with its model, feel, end stops and sounds;
/// the caller only wires it up:
/// <code>Controls.Place("lever", spot, new AnchoredLever { _Movement = Controls.LeverSwing, _Delegates = { OnSettle = pulled } });</code>
/// </summary>
internal static class Controls
{
    const float DETENT_ANGLE = 15; // degrees
    const float MAX_WRIST_TWIST = 45; // degrees
    const float MAX_GUIDED_SWING = 120; // degrees
    const float WRIST_GUIDE_DISTANCE = 0.26f; // metres from the grip
    const float LEVER_FOLLOW_FACTOR = 0.5f; // fraction of the distance to the hand per tick

    /// <summary>40 degrees towards the lever's front and back.</summary>
    public static MovementData LeverSwing => Asset("LeverSwing", static name => new MovementData
        {
            Name = name,
            _hasLimits = true,
            _Limits = new(-40, 40),
        });

    /// <summary>25 degrees towards the toggle's front and back.</summary>
    public static MovementData ToggleSwing => Asset("ToggleSwing", static name => new MovementData
        {
            Name = name,
            _hasLimits = true,
            _Limits = new(-25, 25),
        });

    /// <summary>Unlimited rotation; positive is clockwise when facing the dial.</summary>
    public static MovementData DialRotation =>
        Asset("DialRotation", static name => new MovementData { Name = name, _axis = MovementData.MovementAxis.Y });

    /// <summary>The full length of the slider's rail.</summary>
    public static MovementData SliderTravel => Asset("SliderTravel", static name => new MovementData
        {
            Name = name,
            _axis = MovementData.MovementAxis.Z,
            _hasLimits = true,
            _Limits = new(-0.11f, 0.11f),
        });

    /// <summary>For a white cap, which is orange while it has power, and grey otherwise.</summary>
    /// <param name="sinksBy">Metres.</param>
    public static ButtonBehaviorData PoweredButton(ButtonBehaviorData.PressType pressType, float sinksBy = 0.018f) =>
        Asset($"{nameof(PoweredButton)}_{pressType}_{sinksBy}", name => new ButtonBehaviorData
        {
            Name = name,
            _movement =
            {
                localMoveAmount = new Vector3(0, -sinksBy, 0),
                moveTime = 0.12f,
                easeType = Ease.OutQuad,
                pressType = pressType,
            },
            _colors =
            {
                colorProperty = "_Color",
                unpressed = Palette.Touch,
                pressed = Palette.Amber,
                disabled = Color.Hex("#6E7890"),
            },
            _sounds = { activate = "Button_Press_Large" },
        });

    /// <summary>Settle options that drop a lever to its nearer limit.</summary>
    public static SettleOptionsDef SettleAtLimits() => SettleAtShares(speed: 260, Ease.InQuad, 0, 1);

    /// <summary>Settle options for a mechanism that comes to rest at the nearest of these amounts.</summary>
    /// <param name="speed">Movement units per second.</param>
    public static SettleOptionsDef SettleAt(float speed, Ease ease, params float[] locations) =>
        new()
        {
            _useSettle = locations.Length > 0,
            _speed = speed,
            _easeType = ease,
            _locations = locations,
        };

    /// <summary>The same for fractions (0 to 1) of the range between the limits.</summary>
    /// <inheritdoc cref="SettleAt"/>
    public static SettleOptionsDef SettleAtShares(float speed, Ease ease, params float[] shares)
    {
        var options = SettleAt(speed, ease, shares);
        options._locationsArePercentageOfLimits = true;
        return options;
    }

    /// <param name="modelName">One of lever, lever_big, toggle, dial, crank, slider.</param>
    /// <param name="parent">The mount; its up axis points out of the wall.</param>
    /// <param name="mechanism">Added to the model's moving part.</param>
    public static T Place<T>(string modelName, Transform parent, T mechanism)
        where T : AnchoredInteractiveObject
    {
        if (mechanism is AnchoredLever lever && RestsOnlyAtStops(lever))
            lever._clickTerm ??= "Desk_Pull";

        return Configure(FindMovingPart(Model.Load("common/controls").Place(modelName, parent)), mechanism);
    }

    /// <summary>Sets a mechanism up on a custom model's own lever or dial.</summary>
    /// <param name="part">The model's moving part.</param>
    public static T Configure<T>(SceneObject part, T mechanism)
        where T : AnchoredInteractiveObject
    {
        // Keep a multiplier that the caller has set.
        if (mechanism is AnchoredLever { _moveSpeedMultiplier: 1 })
            mechanism._moveSpeedMultiplier = LEVER_FOLLOW_FACTOR;

        part.Add(new Body { IsKinematic = true });
        part.Add(mechanism);
        if (mechanism is AnchoredLever lever)
            AddWristGuide(part, lever);

        if (mechanism is AnchoredSpinner || !mechanism.HasLimits)
        {
            part.Add(new AudioClick());
            part.Add(new HapticClick { _clickSound = "Dial_Detent", _hapticStrength = VXInput.RumblePulseStrength.Medium });
            part.Add(new AnchoredClickTracker { _clickDelta = DETENT_ANGLE });
        }

        part.Add(mechanism is AnchoredSlider ? new EndStopFeedback { FullVolumeSpeed = 0.02f } : new EndStopFeedback());
        part.SetLayer(GameLayers.INTERACTABLE);
        if (mechanism is AnchoredSpinner)
            HandPoses.ForTurning(mechanism, MAX_WRIST_TWIST);
        else if (mechanism is AnchoredLever { HasLimits: false })
            HandPoses.ForTurning(mechanism);
        else
            HandPoses.FromColliders(part);

        return mechanism;
    }

    /// <summary>
    /// Has a lever slip out of the hand at the next place where it rests. So what it sets off begins at once, and not
    /// when the player lets go.
    /// </summary>
    public static T SlippingAtStops<T>(this T lever)
        where T : AnchoredInteractiveObject
    {
        const float MARGIN = 0.1f; // of the way from stop to stop
        var settle = lever.SettleOptions;
        lever.OnMove.Subscribe(
            (_, _) =>
            {
                var (amount, nearest) = (lever.CurrentMovementAmount, lever.GetNearestSettleLocation());
                if (
                    nearest != settle.CurrentSettleLocationIndex
                    && MathF.Abs(settle.Locations[nearest] - amount) < MARGIN * lever.Movement.Limits.Distance
                )
                    lever.GetInteractor()?.ForceDeselect();
            }
        );
        return lever;
    }

    /// <summary>Lets a heavy mechanism be heard while it moves.</summary>
    public static T Scraping<T>(this T mechanism, VXPhysicsSFXManager.Substance substance)
        where T : AnchoredInteractiveObject
    {
        mechanism.Object.Add(
            new VXPhysicsSFX
            {
                playGrabSounds = false,
                playCollisionSounds = false,
                playSlideSounds = true,
                slideSubstance = substance,
            }
        );
        return mechanism;
    }

    /// <param name="modelName">One of button_small, button_large, button_floor.</param>
    /// <inheritdoc cref="Place{T}(string, Transform, T)"/>
    public static T Place<T>(string modelName, Transform parent, Func<PushButton.MoveParams, T> createButton)
        where T : PushButton
    {
        var housing = Model.Load("common/controls").Place(modelName, parent);
        var cap = FindMovingPart(housing).Transform;
        var button = createButton(
            new PushButton.MoveParams
            {
                MovableParent = cap,
                localMoveAmount = new Vector3(0, -0.012f, 0),
                moveTime = 0.07f,
                easeType = Ease.OutQuad,
            }
        );
        button._TouchOverrideLocation = cap;
        button._distanceToActivate = 0.06f;
        housing.Add(new Body { IsKinematic = true });
        housing.Add(button);
        housing.SetLayer(GameLayers.INTERACTABLE);
        return button;
    }

    /// <summary>Places a button that raises a channel and springs back.</summary>
    /// <param name="modelName">button_small or button_large.</param>
    /// <param name="clicks">Plays the press sound of its size.</param>
    public static PushButton PlaceButton(string modelName, Transform parent, BasicEventData? pushed, bool clicks = true)
    {
        var click = modelName == "button_large" ? ButtonPressSound.Large : ButtonPressSound.Small;
        return Place(modelName, parent, press => new PushButton
        {
            _ButtonMoveParams = press,
            _deactivateAutomatically = true,
            _buttonPressSound = clicks ? click : ButtonPressSound.None,
            _EventDelegates = { OnActivate = pushed },
        });
    }

    /// <summary>Makes a button of a model's own cap, which springs back.</summary>
    /// <param name="radius">Metres from the cap's centre within which a hand pushes it.</param>
    /// <param name="sinksBy">Metres.</param>
    public static PushButtonAdvanced ConfigureButton(SceneObject cap, BasicEventData? pushed, float radius, float sinksBy)
    {
        var behavior = new ButtonBehaviorData
        {
            Name = cap.Name,
            _movement =
            {
                localMoveAmount = new Vector3(0, -sinksBy, 0),
                moveTime = 0.1f,
                easeType = Ease.OutQuad,
            },
            _sounds = { activate = "Button_Press_Large" },
        };
        return AddButton(cap, behavior, pushed, radius);
    }

    /// <summary>Makes a button of a model's own white cap. It is orange while it has power, and grey otherwise.</summary>
    /// <param name="radius">Metres from the cap's centre within which a hand pushes it.</param>
    /// <param name="staysDown">The button stays pressed until it is deactivated.</param>
    public static PushButtonAdvanced ConfigurePowered(
        SceneObject cap,
        BasicEventData pushed,
        bool isPowered,
        float radius = 0.08f,
        bool staysDown = false
    )
    {
        cap.Add(new PushButtonEmissiveRenderer());
        var behavior = PoweredButton(staysDown ? ButtonBehaviorData.PressType.Single : ButtonBehaviorData.PressType.Spring);
        var button = AddButton(cap, behavior, pushed, radius, isPowered);
        // Without power it only clicks.
        ReachWatcher
            .Place($"{cap.Name}_DeadPush", cap.Transform, radius)
            .Where(_ => !button.CanBeSelected())
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Button_Press_Small", cap.Transform, volumePercentage: 0.7f, pitch: 0.6f));
        return button;
    }

    static PushButtonAdvanced AddButton(
        SceneObject cap,
        ButtonBehaviorData behavior,
        BasicEventData? pushed,
        float radius,
        bool isPowered = true
    )
    {
        cap.Add(new Body { IsKinematic = true });
        cap.SetLayer(GameLayers.INTERACTABLE);
        return cap.Add(
            new PushButtonAdvanced
            {
                _buttonBehavior = behavior,
                _distanceToActivate = radius,
                startCanBeSelected = isPowered,
                _EventDelegates = { OnActivate = pushed },
            }
        );
    }

    /// <summary>Such a lever can only be pulled, and for that a click is enough.</summary>
    static bool RestsOnlyAtStops(AnchoredLever lever)
    {
        var (limits, settle) = (lever.Movement.Limits, lever.SettleOptions);
        var (back, on) = settle._locationsArePercentageOfLimits ? (0, 1) : (limits.Min, limits.Max);
        return lever.HasLimits && settle.UseSettle && Array.TrueForAll(settle.Locations, location => location == back || location == on);
    }

    /// <summary>
    /// Guides the arm to a crank from straight out of its hub, and to a lever from behind its grip. Doors swing too far for a guide.
    /// </summary>
    static void AddWristGuide(SceneObject part, AnchoredLever lever)
    {
        if (lever.HasLimits && lever.Movement.Limits.Distance > MAX_GUIDED_SWING)
            return;

        var axis = lever.Movement.GetLocalAxis();
        var grip = part.GetAllInChildren<Collider>()
            .Select(collider => part.Transform.PointToLocal(collider.Transform.Position))
            .DefaultIfEmpty()
            .MaxBy(static centre => centre.Length());
        var outwards = lever.HasLimits ? Vector3.Cross(axis, grip).Normalized() : axis * MathF.CopySign(1, Vector3.Dot(axis, grip));
        BendyWristGuide.AddTo(part, lever, (lever.HasLimits ? grip : grip / 2) + WRIST_GUIDE_DISTANCE * outwards);
    }

    static SceneObject FindMovingPart(SceneObject control) =>
        control.Transform.Children.FirstOrDefault(child => !child.Object.Name.StartsWith("col_", StringComparison.Ordinal))?.Object
        ?? control.Part($"{control.Name}_cap");
}
