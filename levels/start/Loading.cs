using Vorlix;

/// <summary>Where the player is while a large scene gets ready: somebody keeps him company.</summary>
internal sealed class Loading : GameScene
{
    protected override Camera Eyes => new() { Background = Color.Hex("#2F6B6B") };

    protected override bool HasHands => false;

    protected override void Furnish()
    {
        HalfSun.Place();
        var critter = Model.Load("menu").Place("critter");
        critter.Transform.SetPose(new Vector3(0, HalfSun.TOP, 2.2f), Rotations.Euler(0, 180, 0));
        critter.Add(new Hopper());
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

        VXSceneManager.instance.ChangeScene(VXSceneManager.instance.GetNextScene(), 0.5f, asyncLoading: true);
    }
}
