using Vorlix;

/// <summary>Where an item fits, and how it sits there.</summary>
internal sealed class ItemAttachData : DataAsset
{
    internal AttachSettings[] _attachSettings = [];

    // Whatever an item brushes asks about it, so the answer is kept.
    readonly AttachSettings _nullSettings = new();

    /// <summary>One that <see cref="AttachSettings.IsNull"/> if it doesn't fit there.</summary>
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

/// <summary>How an item sits on one kind of attach point.</summary>
internal sealed class AttachSettings
{
    public const string NO_REACTION_ROUTINE = "NoReactionRoutine";

    internal AttachPointData? _AttachPoint;

    /// <summary>Once it is there, nobody takes it off again.</summary>
    internal bool _finalAttachPoint;

    internal bool _noReactionRoutine;

    /// <summary>Its routine has the name below, and not that of the point's kind.</summary>
    internal bool _overrideReactionRoutine;

    internal string _ReactionRoutineOverride = "";

    internal bool _canBeSelectedOnReactionComplete = true;

    /// <summary>Its pose below the place where the point attaches things.</summary>
    internal TransformSettings _TransformData = new();

    public AttachPointData? AttachPoint => _AttachPoint;

    /// <summary>It is for no point at all.</summary>
    public bool IsNull => _AttachPoint is null;

    public bool IsFinalAttachPoint => _finalAttachPoint;

    public bool CanBeSelectedOnReactionComplete => _canBeSelectedOnReactionComplete;

    public bool IsRemovable => _canBeSelectedOnReactionComplete && !_finalAttachPoint;

    public TransformSettings TransformData => _TransformData;

    /// <summary>What the item does when it has been attached: a routine of its <see cref="AttachReactionBase"/>.</summary>
    public string ReactionRoutine => _noReactionRoutine ? NO_REACTION_ROUTINE
        : _overrideReactionRoutine ? _ReactionRoutineOverride
        : _AttachPoint?.Name ?? "";
}
