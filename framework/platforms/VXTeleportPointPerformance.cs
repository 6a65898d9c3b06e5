namespace Vorlix.Locomotion;

/// <summary>Lowers the render scale on the listed headsets while the player is at points that are expensive to render.</summary>
internal sealed class VXTeleportPointPerformance : Component
{
    internal IReadOnlyList<VRHeadset> _headsets = [];
    internal IReadOnlyList<VXTeleportPointData> _points = [];

    /// <summary>The reduced render scale, as a fraction of the configured one.</summary>
    internal float _renderscalePercentage = 0.8f;

    bool _isScaleReduced;

    protected override void OnCreate()
    {
        if (!_headsets.Contains(VXCore.GetActiveHeadset()))
            Destroy();
    }

    protected override void OnEnable() => Hear(VXTeleportManager.OnTeleportFadedToBlack, SetRenderscale);

    protected override void OnDisable()
    {
        // The next scene may have no component that restores the scale.
        if (_isScaleReduced)
            SetRenderscale(isReduced: false);
    }

    void SetRenderscale(VXTeleportPoint? from, VXTeleportPoint to) => SetRenderscale(_points.Contains(to.Data));

    void SetRenderscale(bool isReduced)
    {
        _isScaleReduced = isReduced;
        var target = VXSettings.GetConfiguredRenderscale() * (isReduced ? _renderscalePercentage : 1);
        if (Xr.EyeTextureScale != target)
            VXSettings.SetRenderscale(target);

        if (isReduced)
            Log.Info(FormattableString.Invariant($"Setting renderscale: {target}"), this);
    }
}
