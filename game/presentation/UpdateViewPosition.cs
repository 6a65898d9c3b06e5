using Vorlix;

/// <summary>Tells all shaders where the player looks from, and how finely to dither, just before his camera draws.</summary>
internal sealed class UpdateViewPosition : VXObjectBase
{
    const float MSAA_QUALITY = 4;

    static readonly Vector4 _ditherParams = new(240, 15, 16, 0);

    /// <summary>Without one it goes by the player's eyes, whichever camera they are at the moment.</summary>
    internal Camera? _Camera;

    public void SetCamera(Camera camera) => _Camera = camera;

    protected override void OnEnable() => RenderSystem.CameraBegins += Publish;

    protected override void OnDisable() => RenderSystem.CameraBegins -= Publish;

    void Publish(Camera camera)
    {
        if (camera != (_Camera ?? VXCameraRig.instance.GetCenterEyeCamera()))
            return;

        Shader.Globals.Set(ShaderProps.G_PLAYER_VIEW_POSITION, camera.Transform.Position);
        Shader.Globals.Set(ShaderProps.G_MSAA_QUALITY, MSAA_QUALITY);
        Shader.Globals.Set(ShaderProps.G_DITHER_PARAMS, _ditherParams);
    }
}
