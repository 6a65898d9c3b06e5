using Vorlix;

/// <summary>A look of the player's hands.</summary>
internal sealed class HandSkinData : DataAsset;

/// <summary>Dresses the player's hands.</summary>
internal static class PlayerHandSkinManager
{
    public static VXCallback<HandSkinData> OnSkinApplied => Run.Get<State>().SkinApplied;

    sealed class State
    {
        public VXCallback<HandSkinData> SkinApplied { get; } = new();
    }
}
