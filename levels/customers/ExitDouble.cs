/// <summary>Builds the double that a <see cref="StorefrontCharacterExit"/> shows in place of its customer.</summary>
internal static class ExitDouble
{
    /// <summary>
    /// Places the row's model on the rail at the door, facing out, to play one of its clips. It is the child of an object for the exit.
    /// </summary>
    public static Animator Place(Storefront store, CharacterRow row, Clip clip)
    {
        var exit = new SceneObject($"{row.Name}_Exit");
        var (start, end) = (store.Locator("rail_start").Position, store.Locator("rail_end").Position);
        exit.Transform.SetPose(Vector3.Lerp(start, end, StorefrontChair.DOOR_LOCATION), Rotations.Look(end - start));

        var graph = new AnimatorGraph();
        var layer = graph.Layer("Base Layer");
        layer.State("Exit", clip).With(static () => new StorefrontCharacterExitSMB());
        layer.State("Gone");
        layer.From("Exit").To("Gone", 0.1f).AtEnd();
        return row.Model.Place(exit.Transform).Add(new Animator(graph));
    }
}
