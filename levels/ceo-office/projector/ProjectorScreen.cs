using static MovementData;

/// <summary>
/// The screen before the round window, and the glass behind it, which shows the slides once the screen has burnt. On the visit with the key
/// it stays rolled up.
/// </summary>
internal sealed class ProjectorScreen(CEOOffice office, ProjectorInDesk projector) : RoomPart(office)
{
    const float TRAVEL = 3.67f; // metres
    const float BURN_HOLE_SPACING = 3.4f; // metres: one hole eats all of the cloth, and takes as long as the fire lasts
    const float ROLL_TIME = 2.2f; // seconds

    static readonly int _holeSpacing = ShaderProperty.Id("_HoleSpacing");

    /// <summary>Only in the ending.</summary>
    public CEOOfficeProjectorScreen? Screen { get; private set; }

    public override void Build()
    {
        var housing = Model.Load(ProjectorInDesk.MODEL).Place("screen_housing", Locator("screen_place"));
        // The screen is modelled let down.
        housing.Part("screen").Transform.LocalPosition += TRAVEL * Vector3.UnitY;
        if (!OfficeVisits.IsEnding)
            return;

        PlaceScreen(housing);
        PlaceWindow();
    }

    void PlaceScreen(SceneObject housing)
    {
        var roll = housing.Part("screen");
        var warning = LocalisedText.Place(roll.Part("hem_text").Transform, "Office_Screen_Hem", Palette.Cream, size: 0.11f, maxWidth: 2.3f);
        roll.Add(new Body { IsKinematic = true });
        foreach (var part in roll.GetAllInChildren<MeshRenderer>())
            part.SetInstancedProperty(_holeSpacing, BURN_HOLE_SPACING);

        // It burns ahead of the cloth, or the top of the woven hat would stand over the hole as a red box.
        roll.Part("cloth_crest").Get<MeshRenderer>()!.SetInstancedProperty(_holeSpacing, 2 * BURN_HOLE_SPACING);

        // Before the middle of the lowered cloth, where the hole begins.
        var fire = Mark("Fire of the screen", new Vector3(0, 3.42f, 9.9f));
        var fireLight = new Light
        {
            Color = Color.Hex("#FF9A48"),
            Range = 5,
            Enabled = false,
        };
        Place("Light of the fire", fire, fireLight).Transform.LocalPosition = -0.9f * Vector3.UnitZ;
        Screen = new CEOOfficeProjectorScreen
        {
            _Flames = ItemEffects.BurningRim().PlaceUnder(fire, pitch: 90),
            _FireLight = fireLight,
            _ProjectorID = OfficeIds.Projector,
            _Mover = AddRollMovement(),
            _Slides = projector.Slides,
            _BurnableProp = roll.Add(new BurnableProperty()),
            _burnSettings = new()
            {
                burnSpeed = 0.4f,
                burnEase = Ease.Linear,
                burnableMat = OfficeSlides.BurningCloth(),
            },
            _BurnableRenderers = [.. roll.GetAllInChildren<MeshRenderer>()],
            _BurnableColliders = [.. roll.GetAllInChildren<Collider>()],
            _Listeners = { OnProjectorMovementUpdated = OfficeChannels.ProjectorPlatformMove },
        };
        housing.Add(Screen).Saved(OfficeIds.ProjectorScreen.Name);
        ChannelRelay
            .On(Screen.OnStateUpdated)
            .Is((int)CEOOfficeProjectorScreen.State.Burned)
            .After(1)
            .Call(() => warning.Object.ActiveSelf = false);

        SliderTriggeredObject AddRollMovement() =>
            roll.Add(
                new SliderTriggeredObject
                {
                    _Movement = Along(MovementAxis.NegY, TRAVEL),
                    _ForwardMoveSettings =
                    {
                        _moveTime = ROLL_TIME,
                        _easeType = Ease.InOutSine,
                        _triggerSound = "Office_Screen_Roll",
                    },
                    _ReverseMoveSettings =
                    {
                        _moveTime = ROLL_TIME,
                        _easeType = Ease.InOutSine,
                        _triggerSound = "Office_Screen_Roll",
                    },
                }
            );
    }

    void PlaceWindow()
    {
        const float WINDOW_SIZE = 4.6f; // metres
        var glass = Locator("window_glass");
        // Just before the slide, which would cover whoever is pressed flat behind it. Farther in, they would come through the wall beside
        // the window.
        var outside = Mark("Outside of the window", glass.Position - 0.004f * Vector3.UnitZ);
        glass.Object.Add(new VXInstanceID { _Data = OfficeIds.Window });
        // The desk stands before the window, and is the place from which to deal with whoever is outside.
        glass.Object.Add(new TeleportLandmark(OfficePlaces.Desk));
        glass.Object.Add(new BoxCollider { Size = new Vector3(WINDOW_SIZE, WINDOW_SIZE, 0.02f), Surface = "Glass" });
        glass.Object.Add(
            new CEOOfficeWindow
            {
                _WindowRenderer = glass.Object.Get<MeshRenderer>()!,
                _ProjectorID = OfficeIds.Projector,
                _ProjectorScreenID = OfficeIds.ProjectorScreen,
                _Slides = projector.Slides,
                _OutterWindowLocation = outside,
                _ZedAveveJumpDestination = Mark("Perk's landing", new Vector3(0, 2.1f, 10.5f), yaw: 180),
                _Listeners = { OnProjectorMovementUpdated = OfficeChannels.ProjectorPlatformMove },
            }
        );
    }
}
