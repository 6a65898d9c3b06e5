using Vorlix.Pooling;

/// <summary>
/// A sunflower, which the merchant bee takes as money. It exists from the start, and is grown from the <see cref="SunflowerPool"/>.
/// </summary>
internal sealed class Sunflower : VXPoolableObject
{
    const float GROW_TIME = 1; // seconds

    /// <summary>Defaults to the one on this object.</summary>
    internal AttachableItem? _AttachableItem;

    internal required Renderer _Renderer;

    public AttachableItem AttachableItem =>
        _AttachableItem ??= Object.Get<AttachableItem>()
            ?? throw new InvalidOperationException($"{Object.Name} is a sunflower but has no AttachableItem");

    public override void Spawn()
    {
        SetVisibility(0);
        base.Spawn();
    }

    public override void Despawn(bool immediately)
    {
        SetVisibility(0);
        base.Despawn(immediately);
    }

    public void Grow(bool instantly)
    {
        Tween.Kill(this);
        SetVisibility(instantly ? 1 : 0);
        if (!instantly)
            Tween.Value(0, 1, GROW_TIME, SetVisibility).Ease(Ease.InSine).Target(this);
    }

    public void SetVisibility(float value) => _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, value);

    protected override void OnStart() => StartRoutine(ShowIfRestored());

    IEnumerator ShowIfRestored()
    {
        yield return null;
        if (IsSpawned)
            Grow(instantly: true);
    }
}

/// <summary>The sunflowers that there are. The merchant bee puts eaten ones back: <c>Despawn(flower.Transform)</c>.</summary>
internal sealed class SunflowerPool : VXObjectPool<Sunflower>
{
    internal required Sunflower[] _SunflowerInstances;

    /// <summary>The pool's object, for whoever looks it up.</summary>
    public static VXInstanceIDData InstanceID => NamedAssets.Asset<VXInstanceIDData>(nameof(SunflowerPool));

    protected override void CreatePool()
    {
        _pooledObjects = [.. _SunflowerInstances];
        _poolSize = _pooledObjects.Length;
        foreach (var sunflower in _pooledObjects)
            sunflower.Init(Transform);
    }
}
