/// <summary>Lists the attach points that an item fits, with its settings for each.</summary>
internal sealed class ItemAttachData : DataAsset
{
    internal AttachSettings[] _attachSettings = [];

    // Cached to avoid garbage: every attach point that an item touches causes a lookup.
    readonly AttachSettings _nullSettings = new();

    /// <summary>Returns settings with <see cref="AttachSettings.IsNull"/> set if the item doesn't fit the point.</summary>
    public AttachSettings GetAttachSettingsForPoint(AttachPointData point)
    {
        foreach (var settings in _attachSettings)
        {
            if (settings.AttachPoint == point)
                return settings;
        }

        return _nullSettings;
    }
}

/// <summary>An item's pose and reaction on one type of attach point.</summary>
internal sealed class AttachSettings
{
    public const string NO_REACTION_ROUTINE = "NoReactionRoutine";

    internal AttachPointData? _AttachPoint;

    /// <summary>The item can't be removed once it is attached here.</summary>
    internal bool _finalAttachPoint;

    /// <summary>The item attaches here when a hand lets go of it, but not when it lies in the way.</summary>
    internal bool _onlyFromHand;

    internal bool _noReactionRoutine;

    /// <summary>Uses <see cref="_ReactionRoutineOverride"/> as the routine's name, instead of the attach point's name.</summary>
    internal bool _overrideReactionRoutine;

    internal string _ReactionRoutineOverride = "";

    internal bool _canBeSelectedOnReactionComplete = true;

    /// <summary>The item's local pose under the point's attach location.</summary>
    internal TransformSettings _TransformData = new();

    public AttachPointData? AttachPoint => _AttachPoint;

    /// <summary>True for the placeholder settings that belong to no attach point.</summary>
    public bool IsNull => _AttachPoint is null;

    public bool IsFinalAttachPoint => _finalAttachPoint;

    public bool CanBeSelectedOnReactionComplete => _canBeSelectedOnReactionComplete;

    public bool IsRemovable => _canBeSelectedOnReactionComplete && !_finalAttachPoint;

    public TransformSettings TransformData => _TransformData;

    /// <summary>Name of the <see cref="AttachReactionBase"/> routine that plays when the item attaches.</summary>
    public string ReactionRoutine =>
        _noReactionRoutine ? NO_REACTION_ROUTINE
        : _overrideReactionRoutine ? _ReactionRoutineOverride
        : _AttachPoint?.Name ?? "";
}
