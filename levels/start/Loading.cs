using Vorlix;

/// <summary>Where the player is while a large scene gets ready: somebody keeps him company.</summary>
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

/// <summary>Takes the player to the scene that he is bound for.</summary>
internal sealed class NextSceneLoader : Component
{
    protected override void OnStart() => StartRoutine(LoadNextScene());

    static IEnumerator LoadNextScene()
    {
        while (VXFade.IsFading())
            yield return null;

        // Nobody has sent him, if the program began here.
        var next = VXSceneManager.instance.GetNextScene();
        VXSceneManager.instance.ChangeScene(next.Length > 0 ? next : Havrel.FIRST_SCENE, 0.5f, asyncLoading: true);
    }
}
