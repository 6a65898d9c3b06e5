/// <summary>Gives a person of the house a face that blinks and a mouth that moves with the voice. What is said stands in a bubble.</summary>
internal sealed class Talker : Component
{
    const float BLINK = 0.16f;                // seconds
    const float OPEN_MOUTH = 500;             // how wide a voice at full level would open it

    SkinnedRenderer _face = null!;
    Transform _head = null!;
    Animator? _animator;
    Voice? _voice;
    int _blink, _talk;
    float _mouth, _nextBlink = 2;

    // Seconds that the words stay, once all of them are there.
    float _timeToRead;

    public required Bubble Bubble { get; init; }

    /// <summary>The sounds of the voice.</summary>
    public required string Babble { get; init; }

    /// <summary>Also for the moment in which the last words can still be read.</summary>
    public bool IsSpeaking => _timeToRead > 0;

    public void Say(string words)
    {
        FallSilent();
        Bubble.Say(words);
        _timeToRead = 2.2f + words.Length * 0.03f;
        _animator?.SetBool("isTalking", true);
        _voice = Sound.PlayAttached(Babble, _head);
    }

    protected override void OnCreate()
    {
        // The box that stands in for a missing model has no face.
        _face = Object.GetInChildren<SkinnedRenderer>() ?? new SkinnedRenderer();
        (_blink, _talk) = (_face.FindBlendShape("blink"), _face.FindBlendShape("talk"));
        _head = Object.Part("head").Transform;
        _animator = Object.Get<Animator>();
        Bubble.Speaker = _head;
        Sound.Preload(Babble);
    }

    protected override void OnTick()
    {
        if (!IsSpeaking || Bubble.IsTyping)
            return;

        FallSilent();
        _timeToRead -= Time.Delta;
        if (!IsSpeaking)
            Bubble.Hide();
    }

    /// <summary>After the clips, which have a face of their own.</summary>
    protected override void OnLate()
    {
        var sinceBlink = Time.Now - _nextBlink;
        if (sinceBlink > BLINK)
            _nextBlink = Time.Now + (RandomSource.Cosmetic.Value < 0.2f ? 0.1f : RandomSource.Cosmetic.Range(1.8f, 5f));

        _face.SetBlendShape(_blink, sinceBlink is > 0 and < BLINK ? 100 * MathF.Sin(MathF.PI * sinceBlink / BLINK) : 0);

        var level = _voice is { IsPlaying: true } ? _voice.Level : 0;
        _mouth = float.Lerp(_mouth, Math.Min(100, level * OPEN_MOUTH), 0.4f);
        _face.SetBlendShape(_talk, _mouth);
    }

    void FallSilent()
    {
        _voice?.FadeOutAndRelease();
        _voice = null;
        _animator?.SetBool("isTalking", false);
    }
}

/// <summary>What somebody says on one occasion, one after the other.</summary>
internal sealed class Lines(params string[] lines)
{
    int _said;

    public string Next() => lines[_said++ % lines.Length];
}
