/// <summary>The options page with the two volumes.</summary>
internal sealed class AudioOptionsMenu : Component
{
    internal required AnchoredSlider _sfxSlider,
        _musicSlider;
    internal readonly SoundListeners _soundListeners = new();

    public void InitializeSliders()
    {
        // Both sliders are marked as restored before either gets its amount, the order in which
        // the delete page resets its slider too.
        _sfxSlider.LoadedFromSave = _musicSlider.LoadedFromSave = true;
        _sfxSlider.SetCurrentMovementAmountFromSave(OptionsManager.SFXVolume, valueIsNormalized: true);
        _musicSlider.SetCurrentMovementAmountFromSave(OptionsManager.MusicVolume, valueIsNormalized: true);
    }

    /// <summary>
    /// Stores the normalized amount, not the raw one, because InitializeSliders hands the option
    /// back as normalized.
    /// </summary>
    public void UpdateMusicVolume(float raw, float normalized) => OptionsManager.MusicVolume = normalized;

    public void UpdateSFXVolume(float raw, float normalized) => OptionsManager.SFXVolume = normalized;

    protected override void OnEnable()
    {
        Hear(_soundListeners.OnMusicVolumeChanged, UpdateMusicVolume);
        Hear(_soundListeners.OnSFXVolumeChanged, UpdateSFXVolume);
        // Repeated at each enabling, so the sliders pick up volumes changed elsewhere meanwhile.
        InitializeSliders();
    }

    internal sealed class SoundListeners
    {
        /// <summary>
        /// OnEnable reads both fields, so a channel assigned later goes unheard until the next
        /// enabling.
        /// </summary>
        public TwoFloatEventData? OnMusicVolumeChanged,
            OnSFXVolumeChanged;
    }
}
