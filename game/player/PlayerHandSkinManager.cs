using Vorlix;

/// <summary>A skin for the player's hands.</summary>
internal sealed class HandSkinData : DataAsset;

/// <summary>Holds the callback for skin changes on the player's hands, and plays their claps.</summary>
internal static class PlayerHandSkinManager
{
    public const string CLAP_SOUND = "Hand_Clap_Single";

    public static VXCallback<HandSkinData> OnSkinApplied => Run.Get<State>().SkinApplied;

    public static void Clap(Vector3 position) => VXAudioManager.PlaySound3DAtVector3(CLAP_SOUND, position)?.Release();

    /// <summary>A slap sounds like a clap, on either hand.</summary>
    public static void Slap(VXInput.Controller _, Vector3 position) => Clap(position);

    sealed class State
    {
        public VXCallback<HandSkinData> SkinApplied { get; } = new();
    }
}
