namespace Vorlix;

/// <summary>Base class of the managers that <see cref="VXGameCore"/> creates, either once per run or once per matching scene.</summary>
[Order(Order.MANAGERS)]
internal abstract class VXGameManagerBase : Component
{
    public enum SceneTypes
    {
        All = 0,
        Game = 1,
        Menu = 2,
    }

    /// <summary>The manager is created once at startup and persists across scenes.</summary>
    internal bool isSuperManager;

    /// <summary>The scene types that get this manager. Ignored for super managers.</summary>
    internal SceneTypes scenesToUseIn;

    protected override void OnCreate() => Initialize();

    protected virtual void Initialize() { }
}
