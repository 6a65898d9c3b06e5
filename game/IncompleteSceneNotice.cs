/// <summary>Tells the player once if something in the scene is missing, because its file is, or is damaged.</summary>
internal sealed class IncompleteSceneNotice : Component
{
    const float NOTICE_TIME = 12; // seconds

    [Term]
    const string TERM = "Files_Missing";

    bool _isShown;

    // Some things are built only when they are wanted.
    protected override void OnTick()
    {
        if (_isShown || !Object.Scene.IsIncomplete)
            return;

        _isShown = true;
        StartRoutine(Show());
    }

    IEnumerator Show()
    {
        var notice = Object.Add(new Notice(TERM));
        yield return VXYielders.WaitForRealSeconds(NOTICE_TIME);
        notice.Destroy();
    }
}
