namespace Vorlix;

/// <summary>A character's voice. It limits how many of the character's lines play at once, and lets important ones interrupt.</summary>
internal sealed class VXAudioActor : Component
{
    /// <summary>The transform that the voice follows. Defaults to this one.</summary>
    internal Transform? talkLocation;

    internal int maxVoices = 1;
    internal bool blockUnimportantSounds;

    // Oldest first.
    readonly List<Voice> _voices = [];
    bool _lastBlockValue,
        _inConversation;

    public int currentVoices
    {
        get
        {
            _voices.RemoveAll(static voice => voice.IsOver);
            return _voices.Count;
        }
    }

    Transform Location => talkLocation.Live() ?? Transform;

    /// <summary>Plays a line, also in the first moments of a scene. Returns null if the line is dropped or missing.</summary>
    /// <param name="important">The line plays even while others are blocked, and interrupts if all voices are busy.</param>
    /// <param name="interrupt">If all voices are busy, the line replaces the oldest instead of being dropped.</param>
    public Voice? PlayClip(string clipName, bool important = false, bool interrupt = false, float volume = 1, float pitch = 1)
    {
        var isBusy = currentVoices >= maxVoices;
        if (!important && (blockUnimportantSounds || (isBusy && !interrupt)))
            return null;

        if (isBusy && _voices.Count > 0)
            _voices[0].Stop();

        var voice = Sound.PlayAttached(clipName, Location, volume, pitch);
        if (voice is not null)
            _voices.Add(voice);

        return voice;
    }

    /// <summary>Stops every sound at the talk location, also those that others started there.</summary>
    public void StopAllSounds() => Sound.StopAllAt(Location);

    /// <summary>Blocks unimportant lines until <see cref="EndConversation"/>.</summary>
    public void StartConversation()
    {
        if (!_inConversation)
        {
            _lastBlockValue = blockUnimportantSounds;
            blockUnimportantSounds = true;
            _inConversation = true;
        }
    }

    public void EndConversation() => (blockUnimportantSounds, _inConversation) = (_lastBlockValue, false);

    public void SetMaxVoices(int num)
    {
        if (num < 1)
            Log.Warning("Attempted to set max voices to be less than 1!", this);
        else
            maxVoices = num;
    }

    public Vector3 GetPosition() => Location.Position;

    protected override void OnStart() => VXAudioManager.instance?.RegisterActor(Object.Id, this);
}
