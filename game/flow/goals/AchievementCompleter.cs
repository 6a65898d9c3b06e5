/// <summary>Unlocks an achievement the first time that a channel is raised.</summary>
internal sealed class AchievementCompleter : Component
{
    /// <summary>The achievement's id on the platform.</summary>
    internal required string _achivementToken;

    [Hears]
    internal BasicEventData? _completionEvent;

    bool _complete;

    protected override void OnEnable() => Hear(_completionEvent, Complete);

    void Complete()
    {
        if (_complete)
            return;

        _complete = true;
        VXServiceManager.UnlockAchievement(_achivementToken);
    }
}
