namespace Vorlix;

/// <summary>Shows the splash screen, then loads the first scene. Starts the platform service during the fade between them.</summary>
internal sealed class VXSplashLoader : Component
{
    internal required string sceneName;
    internal float seconds = 3;

    /// <summary>If null, the next scene loads right after the splash and the platform service isn't started.</summary>
    internal ScriptableShaderWarmer? _scriptableShaderWarmer;

    protected override void OnStart()
    {
        // Without head tracking, centre the camera on the splash screen.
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
