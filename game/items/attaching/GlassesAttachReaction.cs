/// <summary>Swaps a pair of glasses to their worn look while they are on the player's head.</summary>
internal sealed class GlassesAttachReaction : AttachReactionBase
{
    internal IReadOnlyList<SceneObject> _RegularObjects = [],
        _WearableObjects = [];

    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine == nameof(PlayerHead_Glasses) ? PlayerHead_Glasses() : base.GetReactionRoutine(settings);

    public override void OnItemDetached() => SetWorn(false);

    IEnumerator PlayerHead_Glasses()
    {
        SetWorn(true);
        yield break;
    }

    void SetWorn(bool isWorn)
    {
        foreach (var part in _RegularObjects)
            part.ActiveSelf = !isWorn;

        foreach (var part in _WearableObjects)
            part.ActiveSelf = isWorn;
    }
}
