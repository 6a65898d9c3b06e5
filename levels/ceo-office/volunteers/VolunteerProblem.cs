/// <summary>What a volunteer explains to the player. The game is saved once the player knows of it.</summary>
internal static class VolunteerProblem
{
    /// <summary>Places a tree that has no lines yet.</summary>
    public static TextTreeData PlaceTree(string volunteer, Transform room)
    {
        var told = Channel($"{volunteer}_ProblemTold");
        SceneBuilder.Place($"{volunteer} has told", room, new BasicEventSaveRequester { _Events = [told] });
        return new TextTreeData { Name = $"{volunteer}_Problem", _Delegates = { OnTreeComplete = told } };
    }
}
