using Vorlix;

/// <summary>The first thing that anybody sees of the game: its name, and somebody who is glad that you came.</summary>
internal sealed class Splash : GameScene
{
    public override string Name => "Splash-Havrel";

    protected override Camera Eyes => Sunrise.Eyes;

    protected override bool HasHands => false;

    protected override void Furnish()
    {
        Place("Greeting", new Greeting { _sunrise = Sunrise.Place() });
        var warmer = new ScriptableShaderWarmer { _materials = [Material.Solid, Material.Clear] };
        Place("Loader", warmer, new VXSplashLoader { sceneName = Havrel.FIRST_SCENE, _scriptableShaderWarmer = warmer });
    }
}

/// <summary>The sun rises, its name comes letter by letter, and out of the clouds looks one who lives here. All to the same tune.</summary>
internal sealed class Greeting : Component
{
    const int LETTERS = 6;
    const float SUNK = 2.4f;                  // metres
    const float DIVED = 0.6f;

    internal required Sunrise _sunrise;

    Transform _sun = null!, _critter = null!;

    protected override void OnCreate()
    {
        _sun = _sunrise.Find("sun");
        _sun.LocalPosition -= SUNK * Vector3.UnitY;
        _critter = _sunrise.Find("critter");
        _critter.LocalPosition -= DIVED * Vector3.UnitY;
        for (var i = 1; i <= LETTERS; i++)
            Letter(i).LocalScale = Vector3.Zero;
    }

    protected override void OnStart() => StartRoutine(Greet());

    Transform Letter(int number) => _sunrise.Find($"letter_{number}");

    IEnumerator Greet()
    {
        // The curtain has to open first.
        yield return VXYielders.WaitForSeconds(0.4f);
        Sound.Play("Jingle_Sunrise", Transform);
        Tween.LocalHeight(_sun, _sun.LocalPosition.Y + SUNK, 0.8f).Ease(Ease.OutBack, 0.8f);
        yield return VXYielders.WaitForSeconds(0.7f);
        for (var i = 1; i <= LETTERS; i++)
        {
            Tween.Scale(Letter(i), 1, 0.35f).Ease(Ease.OutBack, 2.5f);
            yield return VXYielders.WaitForSeconds(0.1f);
        }

        yield return VXYielders.WaitForSeconds(0.2f);
        Sound.Play("zedAveve_peep", _critter);
        yield return Tween.LocalHeight(_critter, _critter.LocalPosition.Y + DIVED, 0.35f).Ease(Ease.OutBack);
        yield return VXYielders.WaitForSeconds(0.2f);
        yield return Tween.PunchRotation(_critter, new Vector3(0, 0, 14), 0.8f, vibrato: 4);
    }
}
