using static StingerEventTrigger;

/// <summary>
/// A thing of each substance to drop, throw and send down the slide, and a lever that squeaks as fast as it is pulled. While the
/// player stands here a garden is heard and the radio plays, its lamps counting the beat. The buttons play stingers over it.
/// </summary>
internal sealed class SoundStation : WorkshopStation
{
    SceneObject _set = null!;

    public override void Build()
    {
        _set = Model.Load("workshop/sound").Place(Bench);
        foreach (var collider in _set.Part("slide").GetAllInChildren<Collider>(includeInactive: true))
            collider.Friction = 0.1f;

        PlaceThing("wood", mass: 0.25f);
        PlaceThing("metal", mass: 0.2f);
        PlaceThing("plastic", mass: 0.08f);
        PlaceThing("glass", mass: 0.3f);
        PlaceThing("stone", mass: 0.7f);
        PlaceThing("cardboard", mass: 0.1f);
        PlaceThing("cloth", mass: 0.15f);
        PlaceThing("goo", mass: 0.2f);

        PlaceStingerButton("big_place", Stinger.Big_01);
        PlaceStingerButton("mystical_place", Stinger.Mystical_01);
        PlaceStingerButton("whimsical_place", Stinger.Whimsical_01);

        PlaceLever();
        PlaceRadio();
    }

    void PlaceThing(string name, float mass)
    {
        var thing = _set.Part(name);
        thing.Name = $"Sound_{name}";
        thing.Add(new Body { Mass = mass, AngularDrag = 0.6f });
        thing.Add(new VXPhysicsInteractiveObject());
        thing.MakeItem(thing.Name);
        thing.Add(new LooseObjectSFX());
        thing.SetLayer(GameLayers.INTERACTABLE);
    }

    void PlaceStingerButton(string locator, Stinger stinger)
    {
        var pushed = Channel($"Sound_{stinger}_Pushed");

        Controls.PlaceButton("button_small", _set.Part(locator).Transform, pushed);
        _set.Part(locator).Add(new StingerEventTrigger { _stinger = stinger, _listeners = { startEvent = pushed } });
    }

    void PlaceLever()
    {
        // A pull reaches a fraction of a rotator's full speed, so the loop is turned up.
        var squeak = VXPhysicsSFXManager.GetSoundGroup(VXPhysicsSFXManager.Substance.MetalSqueak)!;
        var lever = Controls.Place("lever", _set.Part("lever_place").Transform, new AnchoredLever { _Movement = Controls.LeverSwing });
        lever.Object.Add(
            new VXPhysicsSFX
            {
                _physicsSFXData = new() { _substanceSoundGroup = squeak with { maxMovementVolume = 2 } },
                playSlideSounds = true,
                grabHaptics = new(enable: true, VXInput.RumblePulseStrength.Low, VXInput.RumblePusleLength.Short),
                hapticProfile = new() { _minStrength = 0.1f, _maxStrength = 0.5f },
            }
        );
    }

    void PlaceRadio()
    {
        var left = Channel("Sound_PlayerLeft");
        var beat = Channel<IntEventData>("Sound_Beat");
        // From the start each time: the tracker counts beats from wherever a song begins.
        var song = Asset("Music_Workshop", static name => new VXMusicTrackData
        {
            Name = name,
            _fadeInTime = 0.5f,
            _fadeMode = VXMusicManager.VXMusicFadeMode.FromStart,
        });

        var radio = _set.Part("radio");
        radio.Add(
            new TeleportAreaAudio
            {
                _points = [TeleportPoint.Data],
                _areaMusic = song,
                _Delegates = { OnDeparted = left },
            }
        );
        radio.Add(new AmbianceSource { _audioClipName = "Garden_Ambience_Loop", _activePoints = [TeleportPoint.Data] });
        radio.Add(new MusicChanger { _listeners = { musicStopEvent = left } });
        radio.Add(new BPMTracker { _BPM = 120, _onBeatEvent = beat });
        for (var number = 1; number <= 4; number++)
            _set.Part($"lamp_{number}").Add(new BeatLamp { Number = number, _Listeners = { OnBeat = beat } });
    }
}

/// <summary>A lamp that flashes on one beat of each bar.</summary>
internal sealed class BeatLamp : Component
{
    const float FADE_TIME = 0.6f; // seconds

    static readonly Color _lit = Palette.Amber;

    internal readonly Listeners _Listeners = new();

    /// <summary>The beat, 1 to 4.</summary>
    public required int Number { get; init; }

    /// <summary>1 on the beat, falling to 0.</summary>
    public float Brightness { get; private set; }

    protected override void OnEnable() => Hear(_Listeners.OnBeat, OnBeat);

    protected override void OnTick()
    {
        if (Brightness == 0)
            return;

        Brightness = Math.Max(0, Brightness - Time.Delta / FADE_TIME);
        Object
            .Get<Renderer>()
            ?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Lerp(Color.CLEAR, _lit, Math.Min(1, 2 * Brightness)));
    }

    void OnBeat(int beat)
    {
        if (beat == Number)
            Brightness = 1;
    }

    internal sealed class Listeners
    {
        public IntEventData? OnBeat;
    }
}
