using static MovementData;

/// <summary>Lobby and hall: the guard with his metal detector, the ticket booth and the gates.</summary>
internal sealed partial class Entrance(Museum museum) : MuseumWing(museum)
{
    public const string THINGS = "museum/entrance_things";

    // Metres. Neither guard nor clerk is heard in the wings.
    const float EARSHOT = 7;

    protected override string SetModel => "museum/entrance";

    protected override bool IsAtElevator => true;

    protected override void Populate()
    {
        SceneBuilder.BuildEach(PlaceGates, PlaceBooth, PlaceGuard, PlaceDetector, PlaceLid, PlaceSlush);
        ReachAnswer.PlaceWobble(
            TimeCapsuleBuilder.PlaceDummy(Locator("capsule_place")),
            size: 0.2f,
            "Collide_Glass_Light",
            new Vector3(0, 0, 13),
            range: Museum.ACROSS_HALL
        );
        TimeCapsuleBuilder.Place(Locator("capsule_place"));
        TimeCapsuleBuilder.PlaceKnob();
        PlaceStinger(AnnexChannels.DinosaursOpen, StingerEventTrigger.Stinger.Small_02);
        PlaceStinger(AnnexChannels.GuardLeaves, StingerEventTrigger.Stinger.Whimsical_01);
        PlaceStinger(AnnexChannels.EgyptOpen, StingerEventTrigger.Stinger.Mystical_01);

        PlaceConfiscated();

        PlaceText("tray_text", "Museum_Tray", Palette.Ink, size: 0.05f);
        PlaceText("mat_text", "Museum_Mat", Palette.Cream, size: 0.13f);
        PlaceText("capsule_text", "Museum_Capsule", Palette.Ink, size: 0.04f);
    }

    /// <summary>What earlier visitors had to leave: a tuba, which toots, and an anchor. Both are part of the wing's model.</summary>
    void PlaceConfiscated()
    {
        var (tuba, anchor) = (Mark("Tuba", new Vector3(-2.2f, 0.92f, 1)), Mark("Anchor", new Vector3(-2.2f, 0.87f, 2.5f)));
        var (tubaKept, anchorKept) = (
            ReachAnswer.PlaceWords(tuba, "Museum_Confiscated"),
            ReachAnswer.PlaceWords(anchor, "Museum_Confiscated")
        );
        ReachWatcher
            .Place("Tuba tried", tuba, size: 0.28f)
            .Call(tubaKept)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Museum_Tuba", tuba);
                ItemEffects.Spawn(Effects.Puff, tuba.Position + 0.35f * Vector3.UnitY, Palette.Cream, scale: 1.5f);
            });
        ReachWatcher
            .Place("Anchor tried", anchor, size: 0.28f)
            .Call(anchorKept)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Collide_Metal_Light", anchor, pitch: 0.5f);
                ItemEffects.Spawn(Effects.Puff, anchor.Position - 0.3f * Vector3.UnitY, Palette.Cream, scale: 1.5f);
            });
    }

    /// <summary>The tile plug in the ceiling. With the bathroom's window down over it, it is off.</summary>
    void PlaceLid()
    {
        var lid = Locator("lid").Object;
        lid.Add(new Body { IsKinematic = true });
        ChannelRelay.On(AnnexChannels.Orientation).Call(orientation => lid.ActiveSelf = orientation != (int)Bathroom.Deck.Window);
    }

    /// <summary>The splash and the puddle on the doormat, while slush falls out of the bathroom's window.</summary>
    void PlaceSlush()
    {
        var colour = LiquidData.Standard.GetSettingsForType(LiquidData.Type.Slushie).Color;
        var splash = ItemEffects.Splash().PlaceUnder(Locator("block_place"));
        splash.Rate = 90;
        splash.SizeMultiplier = 2.6f;
        splash.StartColor = colour;
        var puddle = Locator("puddle").Object;
        puddle.Transform.LocalScale = Vector3.UnitY;
        // What has fallen out of the window lies on the slush, not in it.
        Place("Slush's surface", new BoxCollider { Size = new Vector3(0.9f, 0.03f, 0.9f), Surface = "Stone" }).Transform.Position = puddle
            .Transform
            .Position;
        puddle.Add(
            new ScalerTriggeredObject
            {
                _Movement = Along(MovementAxis.Y, 1),
                _reverseScaleIsStartingScale = false,
                _reverseScale = new Vector3(0, 1, 0),
                _ForwardMoveSettings = { _moveTime = 1.5f, _easeType = Ease.OutQuad },
                _ReverseMoveSettings = { _moveTime = 6, _easeType = Ease.InQuad },
                _Listeners = { PlayForwardOrReverse = AnnexChannels.SlushFalls },
            }
        );
        ChannelRelay
            .On(AnnexChannels.SlushFalls)
            .Call(isFalling =>
            {
                if (isFalling)
                    splash.Play();
                else
                    splash.Stop();
            });
    }

    void PlaceStinger(BasicEventData cause, StingerEventTrigger.Stinger stinger) =>
        Place($"Stinger {cause.Name}", new StingerEventTrigger { _stinger = stinger, _listeners = { startEvent = cause } });
}
