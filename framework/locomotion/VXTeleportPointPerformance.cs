namespace Vorlix.Locomotion;

/// <summary>Draws a little coarser while the player is at places with much to see, on headsets that need it.</summary>
internal sealed class VXTeleportPointPerformance : Component
{
    internal IReadOnlyList<VRHeadset> _headsets = [];
    internal IReadOnlyList<VXTeleportPointData> _points = [];

    /// <summary>Of the size that the settings say.</summary>
    internal float _renderscalePercentage = 0.8f;

    bool _isScaleReduced;

    protected override void OnCreate()
    {
        if (!_headsets.Contains(VXCore.GetActiveHeadset()))
            Destroy();
    }

    protected override void OnEnable() => VXTeleportManager.OnTeleportFadedToBlack.AddCallback(SetRenderscale);

    protected override void OnDisable()
    {
        VXTeleportManager.OnTeleportFadedToBlack.RemoveCallback(SetRenderscale);
        // In the next scene there may be nobody who would.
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
