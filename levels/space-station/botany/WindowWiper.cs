using static BotanyChannels;
using static SpaceStation;

/// <summary>The wiper of the lab's window. With power, it clears away the goo while the player looks.</summary>
internal sealed class WindowWiper(SpaceStation station, Transform window, Transform place) : RoomPart(station)
{
    public override void Build()
    {
        const float GAZE = 35; // degrees
        const float REST = 75; // degrees from upright: to the player's right, clear of the jar

        When("SpaceStation_PlayerByWindow", AnyOf(PlayerAt(StationPlaces.Lab), PlayerAt(StationPlaces.Keypad))).Raises(PlayerFacesWindow);
        var gaze = When("SpaceStation_LooksAtWindow", LookingAt(window, GAZE)).ActiveWhile(PlayerFacesWindow);
        var arm = Model.Load(BOTANY).Place("wiper_arm", place);
        // Its front is to the room.
        arm.Transform.LocalRotation = Rotations.Euler(0, 180, REST);
        place.Object.Add(
            new WindshieldWiper
            {
                _GooWindowID = GooWindow.InstanceID,
                _Arm = arm.Transform,
                _Trails = PlaceTrails(arm.Part("blade").Transform),
                _GazeCondition = gaze,
                _Delegates = { OnWindowWiped = WindowWiped },
            }
        );
        // With its knob, the arm looks like a lever.
        var indicator = PowerIndicators.Connect(
            place.Object,
            SpaceStationPowerController.Power.Low,
            Mark("Wiper's power", new Vector3(-0.3f, -0.03f, -0.05f), parent: place)
        );
        indicator.AnnounceAtTouch(
            arm.Transform,
            new BoxCollider { Centre = new Vector3(0, 0.24f, 0), Size = new Vector3(0.13f, 0.6f, 0.13f) }
        );
        // From the lab's middle it takes a step to touch it.
        ReachWatcher
            .Place("Wiper tried", Mark("Middle of the arm", new Vector3(0, 0.3f, 0), parent: arm.Transform), size: 0.3f)
            .Call(_ => indicator.Announce());
    }

    /// <summary>One as wide as the blade is long takes away the goo, and thin ones leave streaks.</summary>
    List<Trail> PlaceTrails(Transform blade)
    {
        // Along the blade, in metres from its middle.
        ReadOnlySpan<(float At, float Width)> streaks = [(-0.31f, 0.03f), (-0.12f, 0.015f), (0.37f, 0.02f), (0.6f, 0.05f)];
        List<Trail> trails = [PlaceTrail(at: 0, width: 1.5f, Color.BLACK)];
        foreach (var (at, width) in streaks)
            trails.Add(PlaceTrail(at, width, Color.Hex("#333333"), order: 1));

        return trails;

        Trail PlaceTrail(float at, float width, Color color, int order = 0) =>
            Goo.AddBrush(
                Mark("Trail", at * Vector3.UnitY, parent: blade).Object,
                new Trail
                {
                    Width = width,
                    Lifetime = 0.3f,
                    Spacing = 0.01f,
                    WidthCurve = Curve.Linear((0, 1), (1, 1)),
                    ColorGradient = new(color, color),
                    SortingOrder = order,
                }
            );
    }
}
