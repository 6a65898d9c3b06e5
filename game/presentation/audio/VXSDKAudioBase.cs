namespace Vorlix.Audio;

/// <summary>A spatializer profile: switches the spatializer on for a voice and sets its parameters, until the voice ends.</summary>
internal abstract class VXSDKAudioBase : Component
{
    public virtual void Initialize(Voice voice) => StartSpatialization(voice);

    /// <summary>Returns false, and lets go of the voice, if it no longer plays.</summary>
    public virtual bool UpdateAudioSource(Voice voice)
    {
        // A pooled voice that was reused for another sound has its spatializer off.
        if (voice is { IsPlaying: true, Spatializer.IsOn: true })
            return true;

        StopSpatialization(voice);
        return false;
    }

    public virtual void UpdateSpatializerFloats(Voice voice) { }

    public virtual void StartSpatialization(Voice voice)
    {
        voice.Spatializer = new Spatializer { IsOn = true };
        UpdateSpatializerFloats(voice);
    }

    public virtual void StopSpatialization(Voice voice)
    {
        voice.Spatializer.IsOn = false;
        VXAudioManager.RemoveSpatializedSound(voice);
    }
}

/// <summary>The profile that the audio manager installs.</summary>
internal sealed class VXOrvaneAudio : VXSDKAudioBase
{
    internal bool enableReflections;

    public enum Parameters
    {
        Gain,
        InverseSquare,
        Near,
        Far,
        Radius,
        ReflectionsOff,
        SpeakerMode,
        AmbientState,
        GlobalReflections,
        VoiceCount,
        ReverbSend,
        Count,
    }

    public static bool inverseSquare => true;

    /// <summary>In centimetres.</summary>
    public static float sourceRadius => 10;

    public static float reverbSend => 0;

    public override void UpdateSpatializerFloats(Voice voice)
    {
        ref var values = ref voice.Spatializer.Parameters;
        values[(int)Parameters.InverseSquare] = inverseSquare ? 1 : 0;
        values[(int)Parameters.Near] = voice.Group.Preset.MinDistance;
        values[(int)Parameters.Far] = voice.Group.Preset.MaxDistance;
        values[(int)Parameters.Radius] = sourceRadius;
        values[(int)Parameters.ReflectionsOff] = enableReflections ? 0 : 1;
        values[(int)Parameters.ReverbSend] = reverbSend;
    }
}
