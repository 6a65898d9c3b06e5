/// <summary>Plays its horns forward while a line of one of its trees is being typed.</summary>
internal sealed class StorefrontMegaphone : Component
{
    internal required TriggeredObjectBase[] _Horns;
    internal readonly List<TextTreeData> _TextTrees = [];

    TextTreeController[] _Controllers = [];

    /// <summary>
    /// Does nothing the first time, when OnStart hasn't yet filled _Controllers. It matters when
    /// the component is enabled again, after OnDisable has removed the callbacks.
    /// </summary>
    protected override void OnEnable() => SubscribeToControllers(true);

    protected override void OnStart()
    {
        // Trees without a controller are dropped here, so the subscription loop needs no null
        // check.
        _Controllers = [.. _TextTrees.Select(TextTreeManager.GetController).OfType<TextTreeController>()];
        // The first real subscription, since the list was empty when OnEnable ran.
        SubscribeToControllers(true);
    }

    protected override void OnDisable() => SubscribeToControllers(false);

    /// <summary>
    /// Adds or removes the same two callbacks on each controller. The calls have to stay paired, or
    /// a line could start the horns twice or still move them while the component is disabled.
    /// </summary>
    void SubscribeToControllers(bool subscribe)
    {
        foreach (var controller in _Controllers)
        {
            if (subscribe)
            {
                controller.LineStartedTyping.AddCallback(OnLineStartedTyping);
                controller.LineFinishedTyping.AddCallback(OnLineFinishedTyping);
            }
            else
            {
                controller.LineStartedTyping.RemoveCallback(OnLineStartedTyping);
                controller.LineFinishedTyping.RemoveCallback(OnLineFinishedTyping);
            }
        }
    }

    void OnLineStartedTyping()
    {
        foreach (var horn in _Horns)
            horn.PlayForward();
    }

    void OnLineFinishedTyping()
    {
        foreach (var horn in _Horns)
            horn.PlayReverse();
    }
}
