namespace Vorlix;

/// <summary>Base of the game's managers. The game root makes them: once for the whole run, or anew for every scene of their kind.</summary>
[Order(Order.MANAGERS)]
internal abstract class VXGameManagerBase : Component
{
    public enum SceneTypes { All = 0, Game = 1, Menu = 2 }

    /// <summary>Made once, when the game starts, and kept.</summary>
    internal bool isSuperManager;

    /// <summary>For the others: the scenes that have one.</summary>
    internal SceneTypes scenesToUseIn;

    protected override void OnCreate() => Initialize();

    protected virtual void Initialize() { }
}
