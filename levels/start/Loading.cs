using Vorlix;

/// <summary>Where the player is while a large scene gets ready: somebody keeps him company.</summary>
internal sealed class Loading : GameScene
{
    protected override Camera Eyes => Sunrise.Eyes;

    protected override bool HasHands => false;

    protected override void Furnish()
    {
        Sunrise.Place().Find("critter").Object.Add(new Hopper());
        Place("Way on", new WayOn());
    }
}

internal sealed class Hopper : Component
{
    protected override void OnStart() =>
        Tween.LocalHeight(Transform, Transform.LocalPosition.Y + 0.15f, 0.3f).Ease(Ease.OutQuad).Loops(Tween.ENDLESS, LoopKind.Yoyo);
}

/// <summary>Takes the player to the scene that he is bound for.</summary>
internal sealed class WayOn : Component
{
    protected override void OnStart() => StartRoutine(GoOn());

    static IEnumerator GoOn()
    {
        while (VXFade.IsFading())
            yield return null;

        // Nobody has sent him, if the program began here.
        var next = VXSceneManager.instance.GetNextScene();
        VXSceneManager.instance.ChangeScene(next.Length > 0 ? next : Havrel.FIRST_SCENE, 0.5f, asyncLoading: true);
    }
}
