using Vorlix;

/// <summary>The first thing that anybody sees of the game: its name, and somebody who is glad that you came.</summary>
internal sealed class Splash : GameScene
{
    public override string Name => "Splash-Havrel";

    protected override Camera Eyes => new() { Background = Color.Hex("#2F6B6B") };

    protected override bool HasHands => false;

    protected override void Furnish()
    {
        var menu = Model.Load("menu");
        var sign = menu.Place("logo");
        sign.Transform.Position = new Vector3(0, 1.85f, 3.2f);

        HalfSun.Place();
        var critter = menu.Place("critter");
        critter.Transform.SetPose(new Vector3(0.1f, HalfSun.TOP - 0.25f, 2.2f), Rotations.Euler(0, 180, 0));
        critter.Add(new Greeter { _height = HalfSun.TOP });

        var warmer = new ScriptableShaderWarmer { _materials = [Material.Solid, Material.Clear] };
        Place("Loader", warmer, new VXSplashLoader { sceneName = Havrel.FIRST_SCENE, _scriptableShaderWarmer = warmer });
    }
}

/// <summary>Looks over the hill, says hello and is gone.</summary>
internal sealed class Greeter : Component
{
    /// <summary>Up to where it comes, in metres.</summary>
    internal float _height;

    protected override void OnStart() => StartRoutine(Greet());

    IEnumerator Greet()
    {
        var hidden = Transform.LocalPosition.Y;
        yield return VXYielders.WaitForSeconds(0.9f);
        Sound.Play("zedAveve_peep", Transform);
        yield return Tween.LocalHeight(Transform, _height, 0.35f).Ease(Ease.OutBack);
        yield return VXYielders.WaitForSeconds(0.3f);
        yield return Tween.PunchRotation(Transform, new Vector3(0, 0, 14), 0.7f, vibrato: 4);
        yield return Tween.LocalHeight(Transform, hidden, 0.25f).Ease(Ease.InBack);
    }
}
