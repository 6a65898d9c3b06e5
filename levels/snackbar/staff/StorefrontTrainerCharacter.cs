/// <summary>The trainer in the snack bar: hands out the fanny pack, and asks for a clear desk only if it isn't.</summary>
internal sealed class StorefrontTrainerCharacter : TalkingCharacter
{
    /// <summary>Trees that aren't played while the workspace is clear.</summary>
    internal readonly List<TextTreeData> _ClearWorkspacePrompts = [];

    internal readonly Listeners _Listeners = new();

    bool _playersWorkspaceClear;

    public override TextTreeController? PlayTextTree(TextTreeData textTreeData) =>
        _playersWorkspaceClear && _ClearWorkspacePrompts.Contains(textTreeData) ? null : base.PlayTextTree(textTreeData);

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnLooseItemsCheckerUpdated, OnLooseItemsCheckerUpdated);
        Hear(_Listeners.OnEnableFannyPack, OnEnableFannyPack);
    }

    static void OnEnableFannyPack() => Player.instance?.ToggleFannyPack(true);

    void OnLooseItemsCheckerUpdated(bool isClear) => _playersWorkspaceClear = isClear;

    internal sealed class Listeners
    {
        /// <summary>True while the workspace is clear.</summary>
        public BoolEventData? OnLooseItemsCheckerUpdated;

        public BasicEventData? OnEnableFannyPack;
    }
}

/// <summary>The animator wrapper of both trainers.</summary>
internal sealed class TrainerAnim : TalkingCharacterAnim;

internal sealed class StorefrontTrainerAnimEvents : CharacterAnimEventsBase<StorefrontTrainerCharacter>;
