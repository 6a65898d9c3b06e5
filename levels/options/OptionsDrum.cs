/// <summary>
/// Builds the options drum, for the options room or the main menu. The two differ in their first face and in the one that asks again.
/// Its origin is the middle of its axis, and the player reads it from 1 m before that.
/// </summary>
internal sealed class OptionsDrum
{
    /// <summary>Metres from its foot to its axis.</summary>
    public const float HEIGHT = 1.15f;

    const float LEVER_SWING = 28; // degrees to either side

    readonly SceneObject _stand;
    readonly DrumFace[] _faces;

    OptionsDrum(Transform parent)
    {
        _stand = Model.Load(DrumFace.MODEL).Place("stand", parent);
        _faces = [.. Enumerable.Range(0, 6).Select(index => new DrumFace(_stand.Part($"face_{index}")))];
        SettingsPages.PlaceAudio(_faces[1]);
        SettingsPages.PlaceComfort(_faces[2]);
        SettingsPages.PlaceLanguage(_faces[3]);
        CreditsPage.Place(_faces[4]);
    }

    public static BasicEventData Resume => Channel("Options_Resume");

    /// <summary>Turns the drum to the face that asks again.</summary>
    public static BasicEventData AskAgain => Channel("Options_AskAgain");

    public static OptionsMenuController PlaceInRoom(Transform parent)
    {
        var drum = new OptionsDrum(parent);
        RoomPages.PlaceProgress(drum._faces[0]);
        RoomPages.PlaceQuit(drum._faces[OptionsMenuController.CONFIRMATION_SECTION]);
        return drum.Finish("Options_Page_Break", Resume);
    }

    /// <summary>
    /// The drum reads the chosen slot each time it is activated. Its DELETE page calls the scene's <see cref="MainMenu"/>.
    /// </summary>
    /// <returns>The label that names the slot, for the menu to fill.</returns>
    public static Label PlaceInMenu(
        Transform parent,
        BasicEventData onContinue,
        BasicEventData onBack,
        BasicEventData panelRises,
        BasicEventData panelStands
    )
    {
        var drum = new OptionsDrum(parent);
        var header = MenuPages.PlaceStart(drum._faces[0], onContinue, onBack, panelRises, panelStands);
        MenuPages.PlaceDelete(drum._faces[OptionsMenuController.CONFIRMATION_SECTION]);
        drum.Finish("Options_Page_Start", resume: null);
        return header;
    }

    OptionsMenuController Finish(string firstPage, BasicEventData? resume)
    {
        var pageChosen = Channel<IntEventData>("Options_PageChosen");
        var lever = PlaceLever(pageChosen);
        string[] pages = [firstPage, "Options_Page_Audio", "Options_Page_Comfort", "Options_Page_Language", "Options_Page_Credits"];
        foreach (var (index, term) in pages.Index())
            PlaceStop(lever, index, term);

        return _stand.Add(
            new OptionsMenuController
            {
                _drumTransform = _stand.Part("drum").Transform,
                _sections = [.. _faces.Select(static face => face.Section)],
                _sectionSlider = lever,
                _steamPuffs = [PlaceSteam("steam_left"), PlaceSteam("steam_right")],
                _listeners =
                {
                    navSettleData = pageChosen,
                    ShowDataDelete = AskAgain,
                    ResumeGame = resume,
                },
            }
        );
    }

    AnchoredLever PlaceLever(IntEventData pageChosen)
    {
        var arm = _stand.Part("page_lever");
        arm.Add(new HapticClick { _clickSound = "Lever_Detent" });
        arm.Add(new AnchoredClickTracker { _clickDelta = 0.25f, _clickDeltaIsNormalized = true });
        return Controls.Configure(
            arm,
            new AnchoredLever
            {
                _Movement = new() { _hasLimits = true, _Limits = new(-LEVER_SWING, LEVER_SWING) },
                _SettleOptions = Controls.SettleAtShares(speed: 90, Ease.OutQuad, 1, 0.75f, 0.5f, 0.25f, 0),
                _IgnoreTimescale = true,
                _Delegates = { OnSettle = pageChosen },
            }
        );
    }

    /// <summary>A page's name beside the lever. It lights up while the lever is there, and a tap on it calls the lever.</summary>
    void PlaceStop(AnchoredLever lever, int index, string term)
    {
        var stop = _stand.Part($"stop_{index}");
        var name = LocalisedText.Place(stop.Transform, term, Palette.Cream, size: 0.036f, maxWidth: 0.165f).Object;
        name.Add(
            new LabelStyleEvent
            {
                _intData = lever.Events.OnSettle,
                _activeInt = index,
                _changeColor = true,
                _activeColor = Palette.Amber,
                _inactiveColor = Palette.Cream,
            }
        );
        DrumFace.CallOnTap(stop, new Vector2(180, 80), name.Transform, lever, index);
    }

    ParticleSystem PlaceSteam(string pipe)
    {
        var steam = new ParticleSystem
        {
            Look = ParticleLook.Cloud,
            PlaysOnEnable = false,
            IsUnscaled = true,
            Bursts = [new Burst(0, 4), new Burst(0.14f, 5)],
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.01f,
                Angle = 14,
            },
            Duration = 0.3f,
            Lifetime = new(0.5f, 0.9f),
            Speed = new(0.5f, 1.1f),
            Drag = 2.5f,
            Size = new(0.07f, 0.15f),
            SizeOverLife = Curve.Smooth((0, 0.3f), (0.3f, 1), (1, 0)),
            Palette = [Color.WHITE, Palette.Cream],
        };
        return _stand.Part(pipe).Add(steam);
    }
}
