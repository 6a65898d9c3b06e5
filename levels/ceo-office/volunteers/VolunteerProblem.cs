using static NamedAssets;

internal static class VolunteerProblem
{
    /// <summary>Begins the tree in which a volunteer explains the problem. The game is saved once the player knows of it.</summary>
    public static TextTreeData Tell(string volunteer, Transform room)
    {
        var told = Channel($"{volunteer}_ProblemTold");
        SceneBuilder.Place($"{volunteer} has told", room, new BasicEventSaveRequester { _Events = [told] });
        return new TextTreeData { Name = $"{volunteer}_Problem", _Delegates = { OnTreeComplete = told } };
    }
}
