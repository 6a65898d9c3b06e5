/// <summary>A teleport point that loads the chosen level when selected. The player never actually stands on it.</summary>
internal sealed class LevelEntryTeleportPoint : VXTeleportPoint
{
    internal LevelData? _startingChosenLevel;

    internal readonly Listeners _Listeners = new();

    LevelData? _chosenLevel;

    /// <summary>Reports whether a level is chosen.</summary>
    public VXCallback<bool> OnLevelChosenUpdated { get; } = new();

    public override bool IsRetrievalTarget => false;

    public LevelData? ChosenLevel => _chosenLevel;

    /// <param name="level">Null closes the entrance.</param>
    public void SetChosenLevel(LevelData? level)
    {
        _chosenLevel = level;
        OnLevelChosenUpdated.Run(level is not null);
    }

    public void LoadChosenLevel()
    {
        if (ChosenLevel is { } level)
            LevelManager.instance?.LoadLevel(level);
    }

    protected override VXTeleportPointInteractiveObject AddInteractiveObject() =>
        Object.Add(new LevelEntryTeleportPointInteractiveObject());

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_startingChosenLevel is not null)
            SetChosenLevel(_startingChosenLevel);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var channel in _Listeners.OnLevelChosen)
            Hear(channel, SetChosenLevel);
    }

    internal sealed class Listeners
    {
        public LevelDataEventData[] OnLevelChosen = [];
    }
}

/// <summary>The reticle target of a <see cref="LevelEntryTeleportPoint"/>. Selecting it leaves the current level.</summary>
internal sealed class LevelEntryTeleportPointInteractiveObject : VXTeleportPointInteractiveObject
{
    LevelEntryTeleportPoint _levelEntryPoint = null!;
    Routine? _enterRoutine;

    protected override void OnCreate()
    {
        base.OnCreate();
        _levelEntryPoint = (LevelEntryTeleportPoint)_point;
    }

    protected override void OnReticleSelect(VXInteractorBase interactor)
    {
        // With no level chosen, or a load already running, the screen would fade out and stay black.
        var canTeleport =
            VXTeleportManager.CanTeleport()
            && _point.IsLinkedToCurrentPoint()
            && !_point.IsBlocked()
            && !OptionsLoader.InsideOptionsRoutine;
        if (
            canTeleport
            && _levelEntryPoint.ChosenLevel is not null
            && LevelManager.instance is { } levelManager
            && !levelManager.IsLoadingLevel()
        )
            StartOnce(ref _enterRoutine, FadeAndLoadLevel());
    }

    IEnumerator FadeAndLoadLevel()
    {
        OptionsLoader.instance?.Enabled = false;
        VXFade.FadeOut(VXTeleportManager.TELEPORT_FADE_TIME, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        _levelEntryPoint.LoadChosenLevel();
        if (LevelManager.instance?.IsLoadingLevel() == true)
            yield break;

        OptionsLoader.instance?.Enabled = true;
        VXFade.FadeIn(VXTeleportManager.TELEPORT_FADE_TIME, ignoreTimestep: true);
    }
}
