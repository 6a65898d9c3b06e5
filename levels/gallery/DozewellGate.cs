/// <summary>Floor 2, in the living room's colours. Under the dome a pillow is asleep.</summary>
internal sealed class DozewellGate() : ErrandGate(2, Levels.Dozewell)
{
    /// <summary>
    /// This continues the chain of floors: the Annex gate names Training in the same place.
    /// </summary>
    protected override LevelData Prerequisite => Levels.Annex;
    protected override LevelData Overtime => Levels.DozewellOvertime;
    protected override BasicEventData Won => HubChannels.CubeWon;
    protected override BasicEventData HandedIn => HubChannels.CubeHandedIn;

    // On one of its corners.
    protected override (string, Quaternion, float) Trophy => ("trophy_cube", Rotations.Euler(35.3f, 0, 45), 0.32f);
    protected override string Sitters => "sitters_dozewell";
    protected override ColorPaletteData ColorScheme => Colors("#D9968A", "#3F7568", "#B98563", "#F0B65A", "#8A5A83", "#5F84A8");

    /// <summary>
    /// The ambient strength is lower than the Annex's, 0.66 against 0.82, and the fog reaches its
    /// full depth later, at 30 instead of 26.
    /// </summary>
    protected override LightingConfig Lighting =>
        new LightingConfig()
            .WithAmbient("#F4DCCC", "#D0ACB2", "#7C5668", 0.66f)
            .WithKey("#FFD9A8", 0.36f, bounce: 0.3f)
            .WithLinearFog("#C98C84", 5, 30);

    protected override SceneObject PlaceStandIn()
    {
        // The pillow is fetched as a part of its own, so that the breathing and the shaking move
        // it and leave the rest of the exhibit still.
        var exhibit = PlaceExhibit("pillow", "DozewellGate_Exhibit");
        var pillow = exhibit.Part("pillow");
        // Makes the pillow breathe from the start without end. It swells for 2.5 seconds, mostly
        // along Z, and the yoyo takes it back in another 2.5, so one breath lasts 5 seconds.
        pillow.Add(
            new ScalerTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Y, 1),
                _forwardScale = new Vector3(1.06f, 1.12f, 1.3f),
                _ForwardMoveSettings =
                {
                    _moveTime = 2.5f,
                    _easeType = Ease.InOutSine,
                    _looping = true,
                    _loopType = LoopKind.Yoyo,
                },
                _playOnStart = true,
            }
        );

        // The pillow stirs and mumbles when the player knocks at its dome.
        var touch = new PlayerTouchTrigger();
        // The collider hangs on the exhibit, not on the pillow, so it doesn't swell with each
        // breath. With its centre at 0.36 and a height of 0.78 it spans from -0.03 to 0.75.
        Place(
            "Dome",
            exhibit.Transform,
            new CapsuleCollider
            {
                Centre = new Vector3(0, 0.36f, 0),
                Radius = 0.33f,
                Height = 0.78f,
            },
            touch
        );
        // The shake turns the pillow while the breathing scales it, so the two can run at once.
        ChannelRelay
            .On(touch.OnTouchedByPlayer)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Pillow_Mumble", pillow.Transform))
            .Call(() => Tween.ShakeRotation(pillow.Transform, new Vector3(0, 9, 7), 0.9f));
        return exhibit;
    }
}
