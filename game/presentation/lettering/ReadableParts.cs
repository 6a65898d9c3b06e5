/// <summary>
/// Finds what there is to read or to look at in a scene, or in a room that is added to it, and has speech bubbles and the line of keys keep off
/// it: screens with their labels, and the pieces of models that are named as a sign, a picture or the like, such as <c>lost_notice</c> or
/// <c>screen_2</c>. Lettering marks itself, and anything else gets a <see cref="KeepClear"/> from its builder.
/// </summary>
internal sealed class ReadableParts : Component
{
    protected override void OnCreate()
    {
        foreach (var renderer in Scenes.FindAll<Renderer>(includeInactive: true))
        {
            // Bubbles and the laser's mark are laid over the scene, and have an order for that.
            if (renderer is Canvas { SortingOrder: 0 })
            {
                Mark(renderer.Object);
                renderer.Object.GetAllInChildren<Label>(includeInactive: true).ForEach(static label => Mark(label.Object));
            }
            else if (renderer is MeshRenderer && IsReadable(renderer.Object.Name))
            {
                Mark(renderer.Object);
            }
        }
    }

    static void Mark(SceneObject thing)
    {
        if (thing.Get<KeepClear>() is null)
            thing.Add(new KeepClear());
    }

    static bool IsReadable(string name) =>
        name.TrimEnd([.. "_.0123456789"]).Split('_')[^1].ToLowerInvariant()
            is "board"
                or "card"
                or "chalkboard"
                or "display"
                or "displays"
                or "drawings"
                or "label"
                or "leaderboard"
                or "monitor"
                or "notice"
                or "painting"
                or "photo"
                or "picture"
                or "poster"
                or "screen"
                or "scroll"
                or "sign"
                or "signs";
}
