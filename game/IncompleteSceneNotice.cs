using Vorlix;

/// <summary>Tells the player as the scene starts if some of its files are missing or damaged.</summary>
internal sealed class IncompleteSceneNotice : Component
{
    const float NOTICE_TIME = 12;       // seconds

    [Term] const string TERM = "Files_Missing";

    protected override void OnStart()
    {
        if (Object.Scene.IsIncomplete)
            StartRoutine(Show());
    }

    IEnumerator Show()
    {
        var notice = Object.Add(new Notice(TERM));
        yield return VXYielders.WaitForRealSeconds(NOTICE_TIME);
        notice.Destroy();
    }
}
