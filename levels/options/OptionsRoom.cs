/// <summary>
/// The scene that is added to every level that has options. It holds only the loader, which builds the room when it is wanted.
/// </summary>
internal sealed class OptionsScene : SceneBuilder
{
    public override void Build() =>
        Place(
            "Options",
            new OptionsLoader
            {
                _roomTemplate = new Template("Options room", static () =>
                {
                    var room = new OptionsRoom();
                    room.Build();
                    return room.Root.Object;
                }),
                _OptionsTeleportPoint = OptionsPlaces.Drum,
                _optionsMusic = Asset<VXMusicTrackData>("Music_Options"),
            }
        );
}

/// <summary>The options room: the inside of the player's own waist pack, far south of every level.</summary>
internal sealed class OptionsRoom : RoomBuilder
{
    public override FloorData Data =>
        Asset("Options", static name => new FloorData { Name = name, _floorNumber = FloorManager.FLOOR_NUMBER_LIMIT });

    protected override string RoomModel => "options/room";

    protected override Vector3 Origin => new(0, 0, -200);

    protected override LightingConfig Lighting =>
        new LightingConfig { _Sky = new Sky(Color.Hex("#BFE3F2")) }
            .WithAmbient("#F4EEF0", "#DCCFD6", "#A08A98", 0.66f)
            .WithKey("#FFF0D0", 0.66f, bounce: 0.2f, from: new Vector3(-0.3f, 1, 0.15f));

    protected override void Populate()
    {
        // As wide as the play area, so that the point isn't shifted for a player who has stepped aside.
        OptionsPlaces.Drum._boundaries = new Vector3(2, 0, 2);
        PlaceTeleportPoint(
            OptionsPlaces.Drum,
            Vector3.Zero,
            new Outlook
            {
                Pitch = 21,
                IsOnlyTeleportPoint = true,
                IsDetour = true,
            }
        ).TakesLostItems = false;
        OptionsDrum.PlaceInRoom(Locator("drum_place"));
        Place("Readable parts", new ReadableParts());

        Place("Daylight", new Light { Intensity = 0.35f, Range = 3.6f }).Transform.LocalPosition = new Vector3(0, 2.5f, 1.4f);
        Place("Heartbeat", new AmbianceSource { _audioClipName = "Options_Ambience_Loop", _activePoints = [OptionsPlaces.Drum] });
        Place("Way back", new KeyPrompt(KeyHint.Tap(DesktopAction.Menu, "Options_Key_Resume")));
        Locator("zip_tag").Object.Add(new AmbientFloatTween { _rotationY = -50 });
        LocalisedText.Place(Locator("washing_label"), "Options_WashingLabel", Palette.Ink, size: 0.12f, maxWidth: 1.15f);
        if (Scenes.FindFirst<PlayerHeadOptionsPositionTracker>() is { } head)
            Locator("daylight").Object.Add(new ParentConstraint { RotationAxes = Axes.None }).AddSource(head.Transform);
    }
}
