using Vorlix;

/// <summary>A skin for the player's hands.</summary>
internal sealed class HandSkinData : DataAsset;

/// <summary>Holds the callback for skin changes on the player's hands.</summary>
internal static class PlayerHandSkinManager
{
    public static VXCallback<HandSkinData> OnSkinApplied => Run.Get<State>().SkinApplied;

    sealed class State
    {
        public VXCallback<HandSkinData> SkinApplied { get; } = new();
    }
}
