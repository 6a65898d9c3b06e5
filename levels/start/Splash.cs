/// <summary>The splash screen: shows the animated title and warms up the shaders.</summary>
internal sealed class Splash : GameScene
{
    public override string Name => "Splash-Havrel";

    protected override Camera PlayerCamera => SunriseBackdrop.Camera;

    protected override bool HasHands => false;

    protected override void Populate()
    {
        Place("Greeting", new SplashAnimation { _backdrop = SunriseBackdrop.Place() });
        PlaceStudioLogo();
        var warmer = new ScriptableShaderWarmer { _shaderCollections = [GameShaders.Common] };
        // The loader must get the very warmer that is placed beside it, since a second instance
        // would know nothing of the first one's progress.
        Place("Loader", warmer, new VXSplashLoader { sceneName = Havrel.FIRST_SCENE, _scriptableShaderWarmer = warmer });
    }

    /// <summary>Above the sun, and there before it. It also starts the jingle.</summary>
    static void PlaceStudioLogo()
    {
        const float POP_TIME = 0.4f; // seconds

        var logo = Model.Load("start/studio").Place(Place("Logo container", new LogoFollowContainer()).Transform);
        LocalisedText.Place(logo.Part("second_word").Transform, "Splash_Presents", Palette.Cream, size: 0.3f, maxWidth: 2.4f);
        logo.Add(
            new VorlixLogo
            {
                source = Place("Jingle", logo.Transform).Add(new AudioTriggeredObject { _AudioName = "Jingle_Sunrise" }),
                firstWord = Popping("first_word"),
                secondWord = Popping("second_word"),
                rays = Popping("logo_rays"),
            }
        );
        // This clip moves nothing and serves as a timetable that calls the logo component's
        // methods by name. With nameof, renaming one of them can't leave a cue behind that points
        // nowhere.
        var cues = new Clip("logo", 1)
            .WithEvent(0.25f, nameof(VorlixLogo.PlayLogo))
            .WithEvent(0.4f, nameof(VorlixLogo.PlaySound))
            .WithEvent(0.6f, nameof(VorlixLogo.FinishLogo));
        logo.Add(new ClipPlayer(cues) { AutoPlay = true });

        Transform Popping(string name)
        {
            var part = logo.Part(name);
            // Keeps the part invisible until its clip plays, which also starts from zero.
            part.Transform.LocalScale = Vector3.Zero;
            // Grows past full size and falls back: 0 at the start, 1.18 after 0.6 * 0.4 = 0.24
            // seconds, and 1 at 0.4 seconds.
            part.Add(
                new ClipPlayer(new Clip("pop", POP_TIME).WithScale(name, Curve.Smooth((0, 0), (0.6f * POP_TIME, 1.18f), (POP_TIME, 1))))
            );
            return part.Transform;
        }
    }
}

/// <summary>The splash animation, timed to the jingle: the sun rises, the title appears letter by letter, a critter peeks out.</summary>
internal sealed class SplashAnimation : Component
{
    /// <summary>
    /// Must match the backdrop's parts, letter_1 to letter_6, because both loops look them up by
    /// number.
    /// </summary>
    const int LETTER_COUNT = 6;
    const float SUN_RISE = 2.4f; // metres
    const float CRITTER_RISE = 0.6f;

    internal required SunriseBackdrop _backdrop;

    Transform _sun = null!,
        _critter = null!;

    protected override void OnCreate()
    {
        _sun = _backdrop.Find("sun");
        // Sun and critter are lowered here by the same distances that Play raises them, so they
        // end where the backdrop has them. Change only the constants, never one side.
        _sun.LocalPosition -= SUN_RISE * Vector3.UnitY;
        _critter = _backdrop.Find("critter");
        _critter.LocalPosition -= CRITTER_RISE * Vector3.UnitY;
        for (var i = 1; i <= LETTER_COUNT; i++)
            Letter(i).LocalScale = Vector3.Zero;
    }

    protected override void OnStart() => StartRoutine(Play());

    Transform Letter(int number) => _backdrop.Find($"letter_{number}");

    IEnumerator Play()
    {
        // Wait for the fade-in.
        yield return VXYielders.WaitForSeconds(0.4f);
        // Not waited for: the sun takes 0.8 seconds and the pause after it 0.7, so the first
        // letter starts 0.1 seconds before the sun comes to rest.
        Tween.LocalHeight(_sun, _sun.LocalPosition.Y + SUN_RISE, 0.8f).Ease(Ease.OutBack, 0.8f);
        yield return VXYielders.WaitForSeconds(0.7f);
        for (var i = 1; i <= LETTER_COUNT; i++)
        {
            // Letters overlap, as each takes 0.35 seconds but the next starts after 0.1. The last
            // one starts 1.6 seconds into the routine and ends at 1.95, just after the critter's
            // peep at 1.9.
            Tween.Scale(Letter(i), 1, 0.35f).Ease(Ease.OutBack, 2.5f);
            yield return VXYielders.WaitForSeconds(0.1f);
        }

        yield return VXYielders.WaitForSeconds(0.2f);
        VXAudioManager.PlaySound3DAtTransform("zedAveve_peep", _critter);
        // This one is waited for, so that the critter wiggles only once it is fully up.
        yield return Tween.LocalHeight(_critter, _critter.LocalPosition.Y + CRITTER_RISE, 0.35f).Ease(Ease.OutBack);
        yield return VXYielders.WaitForSeconds(0.2f);
        yield return Tween.PunchRotation(_critter, new Vector3(0, 0, 14), 0.8f, vibrato: 4);
    }
}
