using static Script;

/// <summary>Tells a player whose free hand reaches in vain for something what is in the way. The line of keys says it.</summary>
internal static class ReachAnswer
{
    const float READING_TIME = 3;       // seconds after the hand has left

    /// <param name="name">Of the condition for a free hand at the spot, and of the new object that holds everything.</param>
    /// <param name="isInVain">Asked whenever a hand arrives.</param>
    /// <returns>Hears each answer.</returns>
    public static ChannelRelay<bool> Place(string name, Transform at, float radius, string term, Func<bool> isInVain)
    {
        var reach = new SceneObject(name, at).Add(new SphereCollider { Radius = radius, IsTrigger = true });
        var prompt = reach.Object.Add(new KeyPrompt(new KeyHint(term, HintIcon.None)) { Range = 2.5f, Enabled = false });
        var isHandThere = When(name, FreeHandIn(reach)).OnConditionsUpdated;
        ChannelRelay.On(isHandThere).Call(isThere =>
        {
            // A hand that comes back keeps the answer.
            prompt.CancelCalls();
            if (!isThere)
                prompt.CallLater(() => prompt.Enabled = false, READING_TIME);
        });
        return ChannelRelay.On(isHandThere).Is(true).Where(_ => isInVain()).Call(() => prompt.Enabled = true);
    }
}
