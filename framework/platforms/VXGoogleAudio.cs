/*
 * Holds directivity, occlusion, near-field and quality settings and copies them into a voice's
 * spatializer parameters. EffectData supplies the index of each slot, so the order of its members
 * is the layout of that array.
 */
namespace Vorlix.Audio;

/// <summary>The profile for devices whose spatializer models directivity and occlusion. The desktop mixer has neither.</summary>
internal sealed class VXGoogleAudio : VXSDKAudioBase
{
    internal float directivityAlpha,
        directivitySharpness = 1;
    internal float listenerDirectivityAlpha,
        listenerDirectivitySharpness = 1;
    internal bool nearFieldEffectEnabled;
    internal float nearFieldEffectGain = 1;
    internal float occlusionIntensity = 1,
        currentOcclusion;
    internal Quality quality = Quality.High;

    public enum Quality
    {
        Stereo = 0,
        Low = 1,
        High = 2,
    }

    /// <summary>
    /// Members count up from 0, which puts DirectivityAlpha in slot 4 and NearFieldEffectGain in
    /// slot 10. Inserting or moving one shifts the slots after it.
    /// </summary>
    public enum EffectData
    {
        Id,
        DistanceAttenuation,
        RoomEffectsGain,
        Gain,
        DirectivityAlpha,
        DirectivitySharpness,
        ListenerDirectivityAlpha,
        ListenerDirectivitySharpness,
        Occlusion,
        Quality,
        NearFieldEffectGain,
        Volume,
    }

    public override void UpdateSpatializerFloats(Voice voice)
    {
        // The ref makes the writes land in the voice's own storage, not in a local copy.
        ref var values = ref voice.Spatializer.Parameters;
        values[(int)EffectData.DirectivityAlpha] = directivityAlpha;
        values[(int)EffectData.DirectivitySharpness] = directivitySharpness;
        values[(int)EffectData.ListenerDirectivityAlpha] = listenerDirectivityAlpha;
        values[(int)EffectData.ListenerDirectivitySharpness] = listenerDirectivitySharpness;
        values[(int)EffectData.Occlusion] = currentOcclusion;
        values[(int)EffectData.Quality] = (int)quality;
        // The on/off switch has no slot of its own: off is sent as a gain of 0.
        values[(int)EffectData.NearFieldEffectGain] = nearFieldEffectEnabled ? nearFieldEffectGain : 0;
    }
}
