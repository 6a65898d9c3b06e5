/// <summary>What the garden, the mirrors and the moon are like after the game was quit.</summary>
public sealed class GardenSaveTests : IDisposable
{
    readonly SaveFolder _saves = new();
    /// <summary>
    /// Each load replaces the walk, so whatever was found in the scene before it belongs to a game
    /// that is gone. That is why plant, mirrors and moon are looked up again by the helpers.
    /// </summary>
    Walkthrough? _walk;

    static AlienPlant Plant => Scenes.FindFirst<AlienPlant>()!;

    public void Dispose()
    {
        // The game is ended before the folder goes in which its saves lie.
        _walk?.Dispose();
        _saves.Dispose();
    }

    [Fact]
    public void Mirrors_plant_window_and_moon_are_as_they_were_left_and_the_swamp_hears_of_the_tide()
    {
        _saves.StartGame();
        Load();
        // Plant and moon begin in the states opposite to those they are saved in, so a load that
        // only restored the defaults would fail below.
        Assert.Equal((AlienPlant.State.Grown, 1), (Plant.CurrentState, Plant.CurrentVisibility));
        Assert.Equal(TractorBeamTarget.State.Close, Target("moon").CurrentState);

        var mirror = Mirror(0);
        BeamChannels.WheelTurned.Invoke(200, 0);
        BotanyChannels.PlantShrinks.Invoke();
        Target("moon").SetState((int)TractorBeamTarget.State.Far);
        // Time for the mirror, the plant and the moon to finish. The 200 of the wheel then come
        // out as about 20 at the mirror.
        _walk!.Visit.Wait(7);
        var angle = mirror.CurrentMoveAmount;
        Assert.InRange(angle, 19, 21);
        SessionManager.instance!.RequestSave();
        SessionManager.instance.SaveBeforeLeaving();

        Load(watchTide: true);
        Assert.Equal(angle, Mirror(0).CurrentMoveAmount, 0.01f);
        Assert.True(Mirror(1).Object.Get<BeamReflector>()!.IsLit, "the light still reaches the second mirror");
        Assert.Equal((AlienPlant.State.NotGrown, 0), (Plant.CurrentState, Plant.CurrentVisibility));
        var moon = Target("moon");
        Assert.Equal(TractorBeamTarget.State.Far, moon.CurrentState);
        Assert.True(moon.Transform.Position.Z > 80, "the moon is far away");
        Assert.Equal(GooWindow.State.Goo, Scenes.FindFirst<GooWindow>()!.CurrentState);
        Assert.Empty(_walk.Visit.Errors);
    }

    /// <summary>
    /// Throws unless exactly one reflector has this index, so a doubled mirror is noticed too.
    /// </summary>
    static RotatorConnectedObject Mirror(int index) =>
        Scenes.FindAll<BeamReflector>().Single(link => link._reflectorIndex == index).Object.Get<RotatorConnectedObject>()!;

    static TractorBeamTarget Target(string name) => Scenes.FindAll<TractorBeamTarget>().Single(target => target.Object.Name == name);

    void Load(bool watchTide = false)
    {
        _walk?.Dispose();
        _walk = Walkthrough.StartIn<Menu>(dataFolder: _saves.Path);
        var tides = new List<string>();
        if (watchTide)
        {
            // Has to be subscribed before the game is loaded, because the tide is told during the
            // load and would be missed afterwards.
            DozewellChannels.MoonFar.Subscribe(() => tides.Add("low"));
            DozewellChannels.MoonNear.Subscribe(() => tides.Add("high"));
        }

        _walk.Visit.LoadGame(Levels.Dozewell, "SpaceStation_Lab");
        // Only the last word counts: a high tide on the way is allowed if a low one follows it.
        // Silence gives null and fails.
        if (watchTide)
            Assert.Equal("low", tides.LastOrDefault());
    }
}
