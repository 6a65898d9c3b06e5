/// <summary>The loading screen, shown while a large scene loads.</summary>
internal sealed class Loading : GameScene
{
    protected override Camera PlayerCamera => SunriseBackdrop.Camera;

    protected override bool HasHands => false;

    protected override void Populate()
    {
        SunriseBackdrop.Place().Find("critter").Object.Add(new HopAnimation());
        Place("Way on", new NextSceneLoader());
    }
}

internal sealed class HopAnimation : Component
{
    protected override void OnStart() =>
        Tween.LocalHeight(Transform, Transform.LocalPosition.Y + 0.15f, 0.3f).Ease(Ease.OutQuad).Loops(Tween.INFINITE, LoopKind.Yoyo);
}

/// <summary>Loads the pending scene once the fade-in has finished.</summary>
internal sealed class NextSceneLoader : Component
{
    protected override void OnStart() => StartRoutine(LoadNextScene());

    static IEnumerator LoadNextScene()
    {
        while (VXFade.IsFading())
            yield return null;

        // No scene is pending if the program was started in the loading scene.
        var next = VXSceneManager.instance.GetNextScene();
        VXSceneManager.instance.ChangeScene(next.Length > 0 ? next : Havrel.FIRST_SCENE, 0.5f, asyncLoading: true);
    }
}
