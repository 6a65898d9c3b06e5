/// <summary>
/// A level's day shift and its overtime share one scene. These say what of it is there in one of them only. Everything is authored active.
/// <code>
/// Place("Fog", new ClubFog { ... }).OnlyByDay();
/// CreatureBuilder.Place(Creatures.Gem, Locator("case"), new DinoBoneCaseZedAveve()).OnlyInOvertime();
/// ChannelRelay.On(metalFound).Call(guard.Remarks("Metal", count: 2)).DestroyedInOvertime();
/// </code>
/// </summary>
internal static class Shifts
{
    /// <summary>Whether the scene is being built for the night shift.</summary>
    public static bool IsOvertime => (DirectStart.Level ?? LevelManager.instance?.ActiveLevel) is { } level && Overtimes.Contains(level);

    static LevelData[] Overtimes => [Levels.AnnexOvertime, Levels.DozewellOvertime];

    /// <summary>Switches the object off in overtime. It is created all the same, since others look it up.</summary>
    public static SceneObject OnlyByDay(this SceneObject obj) => AddGroup(obj, isActiveInOvertime: false);

    /// <inheritdoc cref="OnlyByDay(SceneObject)"/>
    public static T OnlyByDay<T>(this T component)
        where T : Component
    {
        component.Object.OnlyByDay();
        return component;
    }

    /// <summary>Switches the object off by day.</summary>
    public static SceneObject OnlyInOvertime(this SceneObject obj) => AddGroup(obj, isActiveInOvertime: true);

    /// <inheritdoc cref="OnlyInOvertime(SceneObject)"/>
    public static T OnlyInOvertime<T>(this T component)
        where T : Component
    {
        component.Object.OnlyInOvertime();
        return component;
    }

    /// <summary>
    /// Destroys the object in overtime, with all its components. For objects that do harm once created, and that no other looks up.
    /// </summary>
    public static SceneObject DestroyedInOvertime(this SceneObject obj)
    {
        obj.Add(new LevelDependentObject { _activeLevels = Overtimes, _invertSelection = true });
        return obj;
    }

    /// <inheritdoc cref="DestroyedInOvertime(SceneObject)"/>
    public static T DestroyedInOvertime<T>(this T component)
        where T : Component
    {
        component.Object.DestroyedInOvertime();
        return component;
    }

    static SceneObject AddGroup(SceneObject obj, bool isActiveInOvertime)
    {
        obj.Add(
            new LevelDependentObjectGroup
            {
                _activeLevels = Overtimes,
                _invertSelection = !isActiveInOvertime,
                _gameObjectsToActivate = [obj],
            }
        );
        return obj;
    }
}
