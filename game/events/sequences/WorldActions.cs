/// <summary>Activates or deactivates objects.</summary>
internal sealed class ObjectActivationScriptedAction : ScriptedActionBase
{
    internal bool _active;
    internal required SceneObject[] _objectsToToggle;

    public override IEnumerator ActionRoutine()
    {
        foreach (var obj in _objectsToToggle)
            obj.Live()?.ActiveSelf = _active;

        yield break;
    }
}

/// <summary>Plays a prop, and lasts until the prop has finished.</summary>
internal sealed class TriggeredObjectScriptedAction : ScriptedActionBase
{
    internal required TriggeredObjectBase _TriggeredObject;
    internal PlayType _playType;

    public enum PlayType
    {
        Forward = 0,
        Reverse = 1,
        Toggle = 2,
    }

    public override IEnumerator ActionRoutine()
    {
        var prop = _playType switch
        {
            PlayType.Forward => _TriggeredObject.PlayForward(),
            PlayType.Reverse => _TriggeredObject.PlayReverse(),
            _ => _TriggeredObject.PlayToggle(),
        };

        while (prop.IsPlaying)
            yield return null;
    }
}

/// <summary>Fades the screen out or in, and lasts as long as the fade.</summary>
internal sealed class FadeScriptedAction : ScriptedActionBase
{
    internal FadeType _fadeType;
    internal float _fadeTime = 1.5f; // seconds
    internal Ease _fadeEase = Ease.Linear;

    /// <summary>The fade goes on while the game is paused.</summary>
    internal bool _ignoreTimestep = true;

    internal Color _fadeColor = Color.BLACK;

    public enum FadeType
    {
        FadeOut = 0,
        FadeIn = 1,
    }

    public override IEnumerator ActionRoutine()
    {
        if (_fadeType == FadeType.FadeIn)
            VXFade.FadeIn(_fadeTime, _ignoreTimestep, _fadeEase);
        else
            VXFade.FadeOut(_fadeTime, _fadeColor, _ignoreTimestep, _fadeEase);

        while (VXFade.IsFading())
            yield return null;
    }
}

/// <summary>Changes the music of the place where the player is.</summary>
internal sealed class MusicScriptedAction : ScriptedActionBase
{
    /// <summary>Null stops the music.</summary>
    internal VXMusicTrackData? _musicTrackData;

    public override IEnumerator ActionRoutine()
    {
        AreaAudioBase.ChangeMusicHere(_musicTrackData);
        yield return null;
    }
}

/// <summary>Fades the music out. The fade goes on after the action has ended.</summary>
internal sealed class MusicFadeScriptedAction : ScriptedActionBase
{
    internal float _fadeTime; // seconds

    public override IEnumerator ActionRoutine()
    {
        AreaAudioBase.FadeMusicOutHere(_fadeTime);
        yield return null;
    }
}
