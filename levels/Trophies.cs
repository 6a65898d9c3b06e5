/// <summary>The game's trophy roster, and a factory for trophies.</summary>
internal static class Trophies
{
    /// <summary>Has a node for each trophy, named like its kind of item.</summary>
    public const string MODEL = "common/trophies";

    public static MacGuffinRoster Roster => Asset("Trophies", static name => new MacGuffinRoster
        {
            Name = name,
            _macGuffinData =
            [
                new()
                {
                    _nameToken = "Trophy_Key",
                    _type = MacGuffinData.MacGuffinType.Key,
                    _associatedLevel = Levels.Annex,
                    _ceoOfficeItemData = ItemKind("trophy_key"),
                },
                new()
                {
                    _nameToken = "Trophy_Cube",
                    _type = MacGuffinData.MacGuffinType.PuzzleCube,
                    _associatedLevel = Levels.Dozewell,
                    _ceoOfficeItemData = ItemKind("trophy_cube"),
                },
            ],
        });

    /// <summary>Turns an object into a trophy. Grabbing it completes the level.</summary>
    /// <param name="item">Must already be grabbable. Its name becomes its item kind and its save id.</param>
    /// <param name="nextLevel">The level loaded after the trophy is collected.</param>
    public static MacGuffin Make(SceneObject item, LevelData nextLevel)
    {
        var renderers = item.GetAllInChildren<MeshRenderer>(includeInactive: true);
        item.Add(new Item { _Data = ItemKind(item.Name) });
        var trophy = item.Add(
            new MacGuffin
            {
                _Roster = Roster,
                _LevelToLoad = nextLevel,
                _MeshFilters = renderers,
                _RendererGroups =
                [
                    .. renderers
                        .GroupBy(part => part.Material)
                        .Select(group => new MacGuffin.RendererGroup(group.Key, Run.Get<HighlightMaterials>().Ghost, [.. group])),
                ],
                _collectionVFXPrefab = TrophyEffectTemplate.Template,
                _Remark = new Speaker(new SceneObject("Trophy's remark").Transform)
                {
                    Voice = "Babble_Operator",
                    Scale = 0.65f,
                    // From above, or whoever stands before the player would seem to say it.
                    Mouth = new SceneObject("Operator over the level") { Transform = { Position = new Vector3(0, 200, 0) } }.Transform,
                }.Place(new TextTreeData { Name = "Trophy_Won" }.Remark("Back")),
            }
        );
        // A collected trophy stays hidden, even if it was active when the level was saved.
        SaveObject.Persist(item, item.Name, new SavableStateMachine())._bypassSavedGameObjectActivation = true;
        return trophy;
    }
}
