namespace Engine;

/// <summary>
/// Reveals a text character by character, pausing at punctuation, and animates the effect tags "wiggle", "wave" and "shake".
/// Allocates nothing while a line types.
/// </summary>
public sealed class Typewriter(TextBlock block) : Component
{
    float _wait;

    /// <summary>Raised once for each text, when all of it is visible, whether typed or skipped.</summary>
    public VXCallback TextShown { get; } = new();

    /// <summary>Seconds after an ordinary character.</summary>
    public float WaitNormal { get; set; } = 0.022f;

    /// <summary>Seconds after a comma, colon or semicolon that ends a word.</summary>
    public float WaitMiddle { get; set; } = 0.1f;

    /// <summary>Seconds after the end of a sentence.</summary>
    public float WaitLong { get; set; } = 0.2f;

    /// <summary>Multiplies the movement of all effects.</summary>
    public float EffectIntensity { get; set; } = 1;

    public bool IsTyping { get; private set; }

    public void Type(string text)
    {
        block.Content = text;
        block.VisibleCharacters = 0;
        (_wait, IsTyping) = (WaitNormal, true);
    }

    /// <summary>Shows the rest of the text at once.</summary>
    public void Skip()
    {
        if (!IsTyping)
            return;

        IsTyping = false;
        block.VisibleCharacters = int.MaxValue;
        TextShown.Run();
    }

    /// <summary>Stops where it is, without raising <see cref="TextShown"/>.</summary>
    public void Stop() => IsTyping = false;

    protected internal override void OnTick()
    {
        if (IsTyping)
            Reveal();

        if (block.Effects.Count > 0)
            AnimateEffects();
    }

    void Reveal()
    {
        for (_wait -= Time.Delta; _wait < 0 && block.VisibleCharacters < block.Length; block.VisibleCharacters++)
            _wait += WaitAfter(block.VisibleCharacters);

        if (block.VisibleCharacters >= block.Length)
            Skip();
    }

    float WaitAfter(int index)
    {
        var text = block.PlainText;
        var endsWord = index + 1 == text.Length || char.IsWhiteSpace(text[index + 1]);
        return text[index] switch
        {
            '.' or '!' or '?' or '…' when endsWord => WaitLong,
            ',' or ';' or ':' when endsWord => WaitMiddle,
            '。' or '！' or '？' => WaitLong,
            '、' => WaitMiddle,
            _ => WaitNormal,
        };
    }

    void AnimateEffects()
    {
        var offsets = block.Offsets;
        offsets.Clear();
        for (var i = 0; i < block.Effects.Count; i++)
        {
            var effect = block.Effects[i];
            for (var index = effect.Start; index < effect.End; index++)
                offsets[index] += OffsetOf(effect.Name, index, Time.Now) * block.Size * EffectIntensity;
        }
    }

    /// <summary>A character's offset, in font sizes.</summary>
    static Vector2 OffsetOf(string effect, int index, float time) =>
        effect switch
        {
            "wiggle" => 0.012f * new Vector2(MathF.Sin(4 * time + 2.4f * index), MathF.Sin(5 * time + 1.7f * index)),
            "wave" => new Vector2(0, 0.08f * MathF.Sin(6 * time - 0.6f * index)),
            "shake" => 0.035f * new Vector2(MathF.Sin(53 * time + 2.4f * index), MathF.Sin(67 * time + 4.1f * index)),
            _ => Vector2.Zero,
        };
}
