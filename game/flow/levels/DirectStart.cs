using System.Reflection;

/// <summary>
/// Starts a run in a level and at a teleport point of a developer's choice, without the menu. It holds for the first level only.
/// </summary>
internal sealed class DirectStart
{
    LevelData? _level;
    string? _pointName;

    /// <summary>Every level that <see cref="Levels"/> names and that has a scene.</summary>
    public static IEnumerable<LevelData> AllLevels =>
        typeof(Levels)
            .GetProperties(BindingFlags.Public | BindingFlags.Static)
            .Select(static property => property.GetValue(null))
            .OfType<LevelData>()
            .Where(static level => level.IsBuilt);

    /// <summary>The chosen level, if the scene's default was not.</summary>
    public static LevelData? Level => Run.Get<DirectStart>()._level;

    /// <summary>The name of the teleport point at which the level that is being loaded begins, however it was entered.</summary>
    public static string? StartingPointName => Run.Get<DirectStart>()._pointName ?? LevelManager.instance?.StartingPoint?.Name;

    /// <summary>The full names of the teleport points at which a run can start in the loaded scene.</summary>
    public static IEnumerable<string> PointNames =>
        VXTeleportManager.Points.Where(static point => point is not LevelEntryTeleportPoint).Select(static point => point.Data.Name);

    /// <param name="level">One of the levels that share the scene. Null for the scene's default.</param>
    /// <param name="pointName">Null for the level's default.</param>
    public static void Load(string scene, LevelData? level = null, string? pointName = null)
    {
        var start = Run.Get<DirectStart>();
        (start._level, start._pointName) = (level, pointName);
        VXSceneManager.OnRightBeforeSceneChange.Run();
        Scenes.Load(scene);
    }

    /// <summary>Returns the chosen teleport point, and forgets the choice. Call it once the scene's points have registered.</summary>
    public static VXTeleportPointData? TakePoint()
    {
        var start = Run.Get<DirectStart>();
        var chosen = VXTeleportManager.Points.FirstOrDefault(point => point.Data.Name == start._pointName);
        (start._level, start._pointName) = (null, null);
        return chosen?.Data;
    }
}
