namespace Engine;

/// <summary>The enabled components of one class, in the order in which they were enabled. Each adds and removes itself.</summary>
internal sealed class EnabledComponents<T>
    where T : Component
{
    readonly List<T> _all = [];

    public static List<T> All => Run.Get<EnabledComponents<T>>()._all;
}
