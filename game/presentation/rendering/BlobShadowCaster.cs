/// <summary>Tells a <see cref="BlobShadowReceiver"/> every tick where to draw a shadow.</summary>
internal sealed class BlobShadowCaster : VXObjectBase
{
    /// <summary>The default is the caster's own transform.</summary>
    internal Transform? _PositionOverride;
    internal readonly Delegates _Delegates = new();

    protected override void OnEnable() => SubscribeToUpdate(true);

    protected override void OnDisable() => SubscribeToUpdate(false);

    protected override void OnUpdate() => _Delegates.OnMove?.Invoke((_PositionOverride ?? Transform).Position);

    public void SetShadowVisibility(float visibility) => _Delegates.OnVisibilityUpdated?.Invoke(visibility);

    internal sealed class Delegates
    {
        public Vector3EventData? OnMove;
        public FloatEventData? OnVisibilityUpdated;
    }
}

/// <summary>Casts both shadows of a <see cref="BlobShadowReceiver"/>, such as those of two hands.</summary>
internal sealed class DoubleBlobShadowCaster : VXObjectBase
{
    internal required Transform _CasterOne,
        _CasterTwo;
    internal readonly Delegates _Delegates = new();

    protected override void OnEnable() => SubscribeToUpdate(true);

    protected override void OnDisable() => SubscribeToUpdate(false);

    protected override void OnUpdate() => _Delegates.OnMove?.Invoke(_CasterOne.Position, _CasterTwo.Position);

    internal sealed class Delegates
    {
        public TwoVector3EventData? OnMove;
    }
}
