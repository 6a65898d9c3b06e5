/// <summary>A screen effect made of ordinary objects in front of the eyes. They are hidden while the system has paused the game.</summary>
internal class FakePostEffectBase : Component
{
    internal required SceneObject[] _ToggleObjects;
    internal bool _startEnabled;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Holds what was last asked for, not what is visible: during a system pause it stays true
    /// while the objects are hidden, so that the effect can come back afterwards.
    /// </summary>
    bool _effectEnabled;

    protected override void OnCreate() => ToggleEffect(_startEnabled);

    protected override void OnEnable()
    {
        Hear(_Listeners.OnEnableEffect, EnableEffect);
        Hear(_Listeners.OnDisableEffect, DisableEffect);
        Hear(_Listeners.OnToggleEffect, ToggleEffect);
        Hear(FocusManager.OnSystemPause, OnSystemPause);
    }

    public void EnableEffect() => ToggleEffect(true);

    public void DisableEffect() => ToggleEffect(false);

    public void ToggleEffect(bool on)
    {
        _effectEnabled = on;
        ShowObjects(on);
    }

    /// <summary>
    /// Goes through ShowObjects and not ToggleEffect, which would overwrite _effectEnabled and lose
    /// the state to return to.
    /// </summary>
    void OnSystemPause(bool isPaused)
    {
        // An effect that is off ignores pauses. Otherwise the end of a pause, with isPaused false,
        // would show objects that nobody turned on.
        if (_effectEnabled)
            ShowObjects(!isPaused);
    }

    void ShowObjects(bool show)
    {
        foreach (var toggled in _ToggleObjects)
            toggled.ActiveSelf = show;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnEnableEffect,
            OnDisableEffect;
        public BoolEventData? OnToggleEffect;
    }
}
