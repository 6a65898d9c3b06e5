/// <summary>Gives a person of the house a face that blinks and a mouth that moves with the voice. What is said stands in a bubble.</summary>
internal sealed class Talker : Component
{
    const float BLINK = 0.16f;                // seconds
    const float OPEN_MOUTH = 500;             // how wide a voice at full level would open it

    SkinnedRenderer _face = null!;
    Transform _head = null!;
    Routine? _speech;
    Voice? _voice;
    int _blink, _talk;
    float _mouth, _nextBlink = 2;

    public required Bubble Bubble { get; init; }

    /// <summary>The sounds of the voice.</summary>
    public required string Babble { get; init; }

    /// <summary>Also for the moment in which the last words can still be read.</summary>
    public bool IsSpeaking => _speech is { IsRunning: true };

    public void Say(string words)
    {
        StopRoutine(_speech);
        _voice?.FadeOut();
        _speech = StartRoutine(Speak(words));
    }

    protected override void OnCreate()
    {
        // The box that stands in for a missing model has no face.
        _face = Object.GetInChildren<SkinnedRenderer>() ?? new SkinnedRenderer();
        (_blink, _talk) = (_face.FindShape("blink"), _face.FindShape("talk"));
        _head = Object.Part("head").Transform;
        Bubble.Speaker = _head;
    }

    /// <summary>After the clips, which have a face of their own.</summary>
    protected override void OnLate()
    {
        var sinceBlink = Time.Now - _nextBlink;
        if (sinceBlink > BLINK)
            _nextBlink = Time.Now + (Dice.Show.Value < 0.2f ? 0.1f : Dice.Show.Range(1.8f, 5f));

        _face.SetShape(_blink, sinceBlink is > 0 and < BLINK ? 100 * MathF.Sin(MathF.PI * sinceBlink / BLINK) : 0);

        var level = _voice is { IsPlaying: true } ? _voice.Level : 0;
        _mouth = float.Lerp(_mouth, Math.Min(100, level * OPEN_MOUTH), 0.4f);
        _face.SetShape(_talk, _mouth);
    }

    IEnumerator Speak(string words)
    {
        var animator = Object.Get<Animator>();
        Bubble.Say(words);
        animator?.SetBool("isTalking", true);
        _voice = Sound.Follow(Babble, _head);
        while (Bubble.IsTyping)
            yield return null;

        _voice?.FadeOut();
        animator?.SetBool("isTalking", false);
        yield return Wait.Seconds(2.2f + words.Length * 0.03f);
        Bubble.Hide();
    }
}

/// <summary>What somebody says on one occasion, one after the other.</summary>
internal sealed class Lines(params string[] lines)
{
    int _said;

    public string Next() => lines[_said++ % lines.Length];
}
