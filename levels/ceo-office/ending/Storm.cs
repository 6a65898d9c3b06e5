/// <summary>What the spell leaves behind: night, papers everywhere, and the throne on its back. The morning clears it away.</summary>
/// <param name="sky">What can be seen through the round window.</param>
/// <param name="calm">The room's ambience without the storm.</param>
/// <param name="wind">Its ambience during the storm.</param>
internal sealed class Storm(CEOOffice office, SceneObject sky, WallClock clock, Transform throne, SceneObject calm, SceneObject wind)
    : RoomPart(office)
{
    const float VORTEX_TIME = 48; // seconds a turn

    /// <summary>Played forward while the storm lasts.</summary>
    public ToggleTriggeredObject Toggle { get; private set; } = null!;

    public override void Build()
    {
        var chaos = Model.Load("ceo-office/storm");
        var papers = PlaceWhirls(chaos);
        var fallenPapers = chaos.Place("papers_down", Root);
        fallenPapers.Add(new PlayerTouchTrigger { _Delegates = { OnTouchedByPlayer = OfficeChannels.PaperTouched } });
        Spin(sky.Part("vortex"), new Vector3(0, 0, -360), VORTEX_TIME);
        var gusts = PlaceGusts(chaos);
        var lightning = PlaceLightning(chaos, sky);

        Toggle = new ToggleTriggeredObject
        {
            _ObjectsToToggle =
            [
                new(sky.Part("evening"), _forwardIsOn: false),
                new(sky.Part("clouds"), _forwardIsOn: false),
                new(Locator("sunlight").Object, _forwardIsOn: false),
                new(sky.Part("storm")),
                new(sky.Part("vortex")),
                new(papers),
                new(fallenPapers),
                new(gusts),
                new(lightning),
                new(calm, _forwardIsOn: false),
                new(wind),
            ],
            _Listeners = { PlayForward = OfficeChannels.StormStart, PlayReverse = OfficeChannels.StormEnd },
        };
        Place("Storm").Add(Toggle).SavedInEnding();
        Toggle.ToggleAllObjects(forward: false);

        // The throne stays down for good: upright, it would hide the window and the sunrise.
        ChannelRelay
            .On(Toggle.OnStateUpdated)
            .Is((int)TriggeredObjectBase.State.Forward)
            .Call(_ =>
            {
                throne.SetPose(Locator("throne_fallen_place").Position, Locator("throne_fallen_place").Rotation);
                clock.SetSpeed(-500);
                sky.Part("city").Get<MeshRenderer>()!.SetInstancedProperty(ShaderProps.COLOR, Color.Hex("#5A3F9A"));
            });
        // As dark as the clouds before it.
        sky.Part("storm").Get<MeshRenderer>()!.SetInstancedProperty(ShaderProps.COLOR, Color.Hex("#D0C8F0"));

        // Dropped in the dark, while everybody stands round the player and watches the slides.
        var crumbs = chaos.Place("crumbs", Mark("Crumbs", new Vector3(0, 0.015f, 2.4f)));
        BatchStormSet(sky.Part("storm"), fallenPapers, crumbs);
        crumbs.ActiveSelf = false;
        ChannelRelay.On(OfficeChannels.SwitchLamps).Call(() => crumbs.ActiveSelf = true);
    }

    /// <summary>One on each side of the window. Across it, papers would seem to stick in the burning screen and in the CEO's hat.</summary>
    SceneObject PlaceWhirls(Model chaos)
    {
        const float TURN_TIME = 9; // seconds
        var whirls = Place("Whirls");
        foreach (var side in (int[])[-1, 1])
        {
            var place = Mark("Whirl", new Vector3(3.2f * side, 0.55f, 7), yaw: 90 * side, whirls.Transform);
            Spin(chaos.Place("papers", place), new Vector3(0, -360 * side, 0), TURN_TIME);
        }

        return whirls;
    }

    /// <summary>Each whirls a few papers between two of the places along the walls, where the great whirls are out of sight.</summary>
    SceneObject PlaceGusts(Model chaos)
    {
        const float TURN_TIME = 5; // seconds
        var gusts = Place("Gusts");
        foreach (var place in (Vector3[])[new(-4.35f, 0, 4.95f), new(4.35f, 0, 5.4f)])
        {
            var gust = chaos.Place("gust", gusts.Transform);
            gust.Transform.LocalPosition = place;
            Spin(gust, new Vector3(0, 360, 0), TURN_TIME);
        }

        return gusts;
    }

    SceneObject PlaceLightning(Model chaos, SceneObject sky)
    {
        var painted = chaos.Place("storm_light", Root);
        painted.Add(
            new Lightning
            {
                _Flash = new LightingConfig()
                    .WithAmbient("#D8C4FF", "#B494FF", "#8A5AE0", 1)
                    .WithKey("#E4CCFF", 1.6f, bounce: 0.5f, OfficeLights.ToWindow)
                    ._EnvironmentSettings,
                _PaintedRenderer = painted.GetInChildren<Renderer>()!,
                _CloudRenderer = sky.Part("vortex").Get<MeshRenderer>()!,
                _Window = Locator("window_frame"),
            }
        );
        return painted;
    }

    /// <summary>None of it moves, and most is off while the scene loads, when the batches are made.</summary>
    void BatchStormSet(params SceneObject[] set)
    {
        Root.Object.Add(new RuntimeStaticBatchGroupOverride());
        foreach (var renderer in set.SelectMany(static thing => thing.GetAllInChildren<MeshRenderer>(includeInactive: true)))
            renderer.Object.Add(new RuntimeStaticBatchObject { _Renderer = renderer });

        Place("Storm batches", new RuntimeStaticBatchForceInit { parentObjects = set });
    }

    static void Spin(SceneObject thing, Vector3 turn, float seconds) =>
        thing.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = turn,
                _loopTimeOrSpeed = seconds,
            }
        );
}
