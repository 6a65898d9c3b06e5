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
    /// <param name="item">Can be taken already, and gets to be known as an item of its own name.</param>
    /// <param name="nextLevel">Where the player goes with it.</param>
    public static MacGuffin Make(SceneObject item, LevelData nextLevel)
    {
        var renderers = item.GetAllInChildren<MeshRenderer>(includeInactive: true);
        item.Add(new Item { _Data = ItemKind(item.Name) });
        var trophy = item.Add(new MacGuffin
        {
            _Roster = Roster,
            _LevelToLoad = nextLevel,
            _MeshFilters = renderers,
            _RendererGroups = [.. renderers.GroupBy(part => part.Material).Select(group => new MacGuffin.RendererGroup(group.Key, Run.Get<HighlightMaterials>().Ghost, [.. group]))],
            _collectionVFXPrefab = TrophyEffectTemplate.Template,
        });
        // One that was taken is gone, whatever it was when the level was saved.
        SaveObject.Persist(item, item.Name, new SavableStateMachine())._bypassSavedGameObjectActivation = true;
        return trophy;
    }
}
