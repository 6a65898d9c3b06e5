/// <summary>Where and how the bubbles of one speaker appear. It places a controller for each of the speaker's trees.</summary>
/// <param name="At">The centre of the bubble.</param>
internal sealed record Speaker(Transform At)
{
    // Made for the first controller. A copy of this speaker with another voice, scale or pace makes its own.
    TextBoxSkinData? _skin;

    /// <summary>Where the tail starts. Without it there is none.</summary>
    public Transform? Mouth { get; init; }

    /// <summary>The babble's sound group.</summary>
    public string? Voice
    {
        get;
        init => (field, _skin) = (value, null);
    }

    /// <inheritdoc cref="TextBoxSkinData._maxScale"/>
    public float Scale
    {
        get;
        init => (field, _skin) = (value, null);
    } = 1;

    /// <inheritdoc cref="TextBoxSkinData._autoAdvanceDuration"/>
    public float RemarkTime
    {
        get;
        init => (field, _skin) = (value, null);
    } = TextBoxSkinData.REMARK_TIME;

    public TextBoxLine.AnchorPosition Tail { get; init; }

    /// <summary>Other spots for the bubble, by the player's teleport point.</summary>
    public IReadOnlyList<TextBoxTeleportController.TextBoxLocation> Elsewhere { get; init; } = [];

    /// <summary>The speaker with the mouth and the voice of a placed character, unless it has others already.</summary>
    public Speaker For(CharacterBase character, CharacterRow row) =>
        this with
        {
            Mouth = Mouth ?? character.Object.Part("mouth").Transform,
            Voice = Voice ?? row.Voice,
        };

    public TextTreeController Place(TextTreeData tree) => Place(tree.Name, new TextTreeController { _textTree = tree });

    public T Place<T>(string name, T controller)
        where T : TextBoxControllerBase
    {
        var placed = new SceneObject(name, At);
        controller._skin = _skin ??= TextBoxSkinData.Standard(Voice ?? "", Scale, RemarkTime);
        controller._lineSource = Mouth;
        controller._lineAnchorPosition = Tail;
        placed.Add(controller);
        if (controller is TextTreeController treeController)
            placed.Add(new TextTreeControllerRegistrator { _TextTreeController = treeController });
        if (Elsewhere.Count > 0)
            placed.Add(new TextBoxTeleportController { _locations = Elsewhere });

        return controller;
    }
}
