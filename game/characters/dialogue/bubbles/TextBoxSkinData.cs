/// <summary>
/// The look, pace and voice of a speaker's bubbles. A negative number takes the default skin's. Sizes are in centimetres.
/// </summary>
internal sealed class TextBoxSkinData : DataAsset
{
    /// <summary>The usual <see cref="_autoAdvanceDuration"/>.</summary>
    public const float REMARK_TIME = 2.6f;

    /// <summary>Null for a silent speaker.</summary>
    internal BurbleActorData? _burbleActor;

    internal bool _useTypingEffect = true;
    internal TypeEffectConfig _typeSpeeds;
    internal float _effectIntensityMultiplier = -1,
        _buttonScale = -1;

    /// <summary>Seconds that a line which moves on by itself stands at least, once it is typed.</summary>
    internal float _autoAdvanceDuration = 1;

    /// <summary>Seconds a letter that a slow reader needs. A long line stands longer for it.</summary>
    internal float _readingTime;

    internal TextBox.AnimationEffect[]? _animationEffects;
    internal Color _fontColor = Color.WHITE,
        _backgroundColor = new(0.5f, 0.5f, 0.5f);
    internal Font? _font;
    internal float _fontSize = -1,
        _maxWidth = -1,
        _maxHeight = -1;

    /// <summary>Scales the whole bubble: above 1 for a speaker who is far from the player.</summary>
    internal float _maxScale = -1;

    internal bool _billboardRotation,
        _resfreshPositionAndRotationOnUpdate;

    public BurbleActorData? BurbleActor => _burbleActor;
    public bool UseTypingEffect => _useTypingEffect;
    public TextBox.AnimationEffect[]? AnimationEffects => _animationEffects;
    public bool HasAnimationEffects => _animationEffects is not null;
    public Color BackgroundColor => _backgroundColor;
    public Color FontColor => _fontColor;
    public bool BillboardRotation => _billboardRotation;
    public bool RefreshPositionAndRotationOnUpdate => _resfreshPositionAndRotationOnUpdate;
    public Font Font => _font ?? Default._font ?? Font.Default;
    public float AutoAdvanceDuration => _autoAdvanceDuration > 0 ? _autoAdvanceDuration : Default._autoAdvanceDuration;
    public float ReadingTime => _readingTime * GetLocalizationSpeedFactor();
    public float ButtonScale => _buttonScale > 0 ? _buttonScale : Default._buttonScale;
    public float MaxWidth => Or(_maxWidth, Default._maxWidth);
    public float MaxHeight => Or(_maxHeight, Default._maxHeight);
    public float FontSize => Or(_fontSize, Default._fontSize);
    public float EffectIntensityMultiplier => Or(_effectIntensityMultiplier, Default._effectIntensityMultiplier);
    public float MaxScale => Or(_maxScale, Default._maxScale);
    public float TypeTimeNormal => Or(_typeSpeeds.waitNormal, Default._typeSpeeds.waitNormal) * GetLocalizationSpeedFactor();
    public float TypeTimeMiddle => Or(_typeSpeeds.waitMiddle, Default._typeSpeeds.waitMiddle) * GetLocalizationSpeedFactor();
    public float TypeTimeLong => Or(_typeSpeeds.waitLong, Default._typeSpeeds.waitLong) * GetLocalizationSpeedFactor();

    static TextBoxSkinData Default => TextBoxManager.GetDefaultSkin();

    /// <summary>The game's cream bubble, which faces the player and follows its controller.</summary>
    /// <param name="voice">A babble's sound group. Empty for silence.</param>
    public static TextBoxSkinData Standard(string voice = "", float scale = 1, float remarkTime = REMARK_TIME) =>
        new()
        {
            Name = voice,
            _burbleActor = voice == "" ? null : BurbleActorData.Of(voice),
            _typeSpeeds = new(waitNormal: 0.028f, waitLong: 0.22f, waitMiddle: 0.12f),
            _effectIntensityMultiplier = 1,
            _buttonScale = 1,
            _autoAdvanceDuration = remarkTime,
            _readingTime = 0.08f,
            _fontColor = Palette.Ink,
            _backgroundColor = Palette.Cream,
            _fontSize = 7,
            _maxWidth = 99,
            _maxHeight = 60,
            _maxScale = scale,
            _billboardRotation = true,
            _resfreshPositionAndRotationOnUpdate = true,
        };

    /// <summary>A Japanese or Korean character says as much as several letters.</summary>
    public static float GetLocalizationSpeedFactor() => OptionsManager.Language is SystemLanguage.Japanese or SystemLanguage.Korean ? 2 : 1;

    public void InitializeSkin() => VXAudioManager.LoadSoundGroupsFromData(_burbleActor?.SoundGroupData);

    static float Or(float own, float fallback) => own < 0 ? fallback : own;

    /// <summary>Seconds after a letter, after the end of a sentence, and after a comma.</summary>
    public readonly record struct TypeEffectConfig(float waitNormal, float waitLong, float waitMiddle);
}
