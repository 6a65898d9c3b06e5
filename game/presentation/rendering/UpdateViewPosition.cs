/// <summary>Sets the global shader properties for view position and dithering just before the player's camera renders.</summary>
internal sealed class UpdateViewPosition : VXObjectBase
{
    const float MSAA_QUALITY = 4;

    static readonly Vector4 _ditherParams = new(240, 15, 16, 0);

    /// <summary>The camera to track. If null, the rig's current centre eye camera is used.</summary>
    internal Camera? _Camera;

    public void SetCamera(Camera camera) => _Camera = camera;

    protected override void OnEnable() => Hear(RenderSystem.CameraBegins, Publish);

    void Publish(Camera camera)
    {
        if (camera != (_Camera ?? VXCameraRig.instance.GetCenterEyeCamera()))
            return;

        Shader.Globals.Set(ShaderProps.G_PLAYER_VIEW_POSITION, camera.Transform.Position);
        Shader.Globals.Set(ShaderProps.G_MSAA_QUALITY, MSAA_QUALITY);
        Shader.Globals.Set(ShaderProps.G_DITHER_PARAMS, _ditherParams);
    }
}
