/// <summary>Deactivates the item once it rests on a final attach point, where a mechanism of the same shape takes its place.</summary>
internal sealed class CrankAttachReaction : AttachReactionBase
{
    protected override void ReactionComplete()
    {
        base.ReactionComplete();
        if (_currentAttachSettings.IsFinalAttachPoint)
            Object.ActiveSelf = false;
    }
}
