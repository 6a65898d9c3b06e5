/// <summary>The identity of a hidden creature, a Duvuv.</summary>
internal sealed class ZedAveveData : DataAsset
{
    [Term]
    internal string _nameToken = "";

    /// <summary>What the daycare's attendant says about the creature, line by line.</summary>
    [Term]
    internal IReadOnlyList<string> _descriptionTokens = [];

    /// <summary>Keys the creature's record in its level, and its record in the slot.</summary>
    internal required VXInstanceIDData _VXID;

    internal required LevelData _LevelData;

    /// <summary>Worn by a creature that was collected before its level began anew. Defaults to <see cref="CreatureModel.Ghost"/>.</summary>
    internal Material? _GhostDuvuvMaterial;

    public string LocalizedName => Localisation.Translate(_nameToken);

    public VXInstanceIDData VXID => _VXID;

    public LevelData LevelData => _LevelData;

    public Material GhostDuvuvMaterial => _GhostDuvuvMaterial ?? CreatureModel.Ghost;

    public CreatureShape Shape { get; init; }

    public Color Color { get; init; } = Color.WHITE;

    public CreatureTrait Trait { get; init; }

    /// <summary>The furthest state that the creature has reached in the current save slot.</summary>
    public ZedAveveBase.State SavedState => (ZedAveveBase.State)(SessionManager.instance?.GetZedAveveSaveData(_VXID)?.stateIndex ?? 0);

    /// <summary>Whether the creature has been down a chute, in the current save slot.</summary>
    public bool IsCollected => SavedState >= ZedAveveBase.State.Deposited;

    /// <summary>
    /// Whether the creature is gone from the active level. One that was collected before the level began anew is back there, as a ghost.
    /// </summary>
    public bool IsPosted =>
        ZedAveveManager.GetZedAveve(this) is { IsSavable: true } creature
            ? creature.CurrentStateIndex >= (int)ZedAveveBase.State.Deposited
            : IsCollected;
}

internal enum CreatureShape
{
    Drop,
    Bun,
    Peg,
}

/// <summary>What sets a creature's look apart, besides its shape and colour.</summary>
internal enum CreatureTrait
{
    None,
    Flecks,
    Stripes,
    Glow,
    Polish,
    Eggshell,
    Nightcap,
}

/// <summary>All creatures of the game, in order.</summary>
internal sealed class ZedAveveRoster : DataAsset
{
    internal IReadOnlyList<ZedAveveData> _allZedAveves = [];

    public IReadOnlyList<ZedAveveData> AllZedAveves => _allZedAveves;

    public IReadOnlyList<ZedAveveData> LivingIn(LevelData? level) => [.. _allZedAveves.Where(creature => creature.LevelData == level)];

    public ZedAveveData? GetDataByID(VXInstanceIDData id) => GetDataByID(id.ID);

    public ZedAveveData? GetDataByID(string id) => _allZedAveves.FirstOrDefault(creature => creature.VXID.ID == id);
}
