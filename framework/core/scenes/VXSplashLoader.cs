namespace Vorlix;

/// <summary>Shows the splash for a while and goes on to the first scene. Behind the curtain it starts the platform's service.</summary>
internal sealed class VXSplashLoader : Component
{
    internal required string sceneName;
    internal float seconds = 3;

    /// <summary>Without one the next scene follows at once, and without the service.</summary>
    internal ScriptableShaderWarmer? _scriptableShaderWarmer;

    protected override void OnStart()
    {
        // A flat picture shows the middle of the splash without anybody's head in it.
        if (VXCore.GetActivePlatform() == VRPlatform.None)
            VXCameraRig.instance.Transform.LocalPosition *= Vector3.UnitZ;

        StartRoutine(LoadAfterDelay());
    }

    IEnumerator LoadAfterDelay()
    {
        yield return VXYielders.WaitForSeconds(seconds);
        if (_scriptableShaderWarmer is null)
        {
            VXSceneManager.instance.ChangeScene(sceneName, 0.5f);
            yield break;
        }

        VXFade.FadeOut(0.5f, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        VXCore.instance.Object.Add(new VXServiceManager());
        _scriptableShaderWarmer.LoadShaders();
        while (!_scriptableShaderWarmer.ShadersLoaded)
            yield return null;

        VXSceneManager.instance.ChangeScene(sceneName, 0.05f);
    }
}
