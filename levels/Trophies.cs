using static NamedAssets;

/// <summary>The trophies of the game, and how one is made of a thing.</summary>
internal static class Trophies
{
    public static MacGuffinRoster Roster => Asset(new MacGuffinRoster
    {
        Name = "Trophies",
        _macGuffinData = [new() { _nameToken = "Trophy_Key", _type = MacGuffinData.MacGuffinType.Key, _associatedLevel = Levels.Training, _ceoOfficeItemData = ItemKind("trophy_key") }],
    });

    /// <summary>Whoever takes it has done the level.</summary>
    /// <param name="thing">Can be taken already, and gets to be known as an item of its own name.</param>
    /// <param name="next">Where the player goes with it.</param>
    public static MacGuffin Make(SceneObject thing, LevelData next)
    {
        var parts = thing.GetAllInChildren<MeshRenderer>(includeInactive: true);
        thing.Add(new Item { _Data = ItemKind(thing.Name) });
        var trophy = thing.Add(new MacGuffin
        {
            _Roster = Roster,
            _LevelToLoad = next,
            _MeshFilters = parts,
            _RendererGroups = [.. parts.GroupBy(part => part.Material).Select(alike => new MacGuffin.RendererGroup(alike.Key, Run.Get<Glows>().Ghost, [.. alike]))],
            _collectionVFXPrefab = TrophyLight.Template,
        });
        // One that was taken is gone, whatever it was when the level was saved.
        SaveObject.Keep(thing, thing.Name, new SavableStateMachine())._bypassSavedGameObjectActivation = true;
        return trophy;
    }
}
