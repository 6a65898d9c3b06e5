/// <summary>
/// One face of the options drum. Its controls lie flat while the drum turns, and only the face in front is drawn and can be touched.
/// </summary>
internal sealed class OptionsMenuSection : Component
{
    const float FLAT_DEPTH = 0.1f;
    const float POP_TIME = 0.1f; // seconds

    List<Collider> _colliders = [];
    List<Renderer> _renderers = [];

    public VXCallback OnSettleActiveCallback { get; } = new();

    public VXCallback OnSettleInactiveCallback { get; } = new();

    /// <summary>The drum begins to turn.</summary>
    public void OnMove(bool instantly)
    {
        EnableColliders(false);
        EnableRenderers(true);
        SetDepth(FLAT_DEPTH, instantly);
    }

    /// <summary>The drum has stopped on this face.</summary>
    public void OnSettleActive(bool instantly)
    {
        SetDepth(1, instantly);
        EnableColliders(true);
        OnSettleActiveCallback.Run();
    }

    /// <summary>The drum has stopped on another face.</summary>
    public void OnSettleInactive()
    {
        EnableRenderers(false);
        OnSettleInactiveCallback.Run();
    }

    protected override void OnCreate() =>
        (_colliders, _renderers) = (
            Object.GetAllInChildren<Collider>(includeInactive: true),
            Object.GetAllInChildren<Renderer>(includeInactive: true)
        );

    void EnableColliders(bool on)
    {
        foreach (var collider in _colliders)
            collider.Live()?.Enabled = on;
    }

    void EnableRenderers(bool on)
    {
        foreach (var renderer in _renderers)
            renderer.Live()?.Enabled = on;
    }

    void SetDepth(float depth, bool instantly)
    {
        Tween.Kill(Transform);
        var scale = Transform.LocalScale with { Z = depth };
        if (instantly)
            Transform.LocalScale = scale;
        else
            Tween.Scale(Transform, scale, POP_TIME).Unscaled();
    }
}
