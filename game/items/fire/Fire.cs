/// <summary>
/// The look and sound of a <see cref="FlamableProperty"/>: a flame that trails its object, a crackle, and smoke when it goes out.
/// </summary>
internal sealed class Fire : Component
{
    /// <summary>A flame of this height is heard at full volume, throws embers and leaves smoke of full size.</summary>
    const float CAMPFIRE_HEIGHT = 0.2f; // metres

    [SoundName]
    const string LOOP_SOUND = "Fire_Loop",
        LIGHT_SOUND = "Fire_Catch",
        OUT_SOUND = "Fire_Douse";

    internal required FlamableProperty _Flamable;
    internal required IReadOnlyList<BezierMeshFlame> _Flames;
    internal required float _height; // metres

    Voice? _loop;

    float Size => Math.Clamp(_height / CAMPFIRE_HEIGHT, 0.25f, 1);

    /// <summary>Makes an object flammable and wettable, with a flame and a light. It can't be lit again before it has dried.</summary>
    /// <param name="body">The object with the rigid body.</param>
    /// <param name="origin">The foot of the flame.</param>
    /// <param name="height">Of the flame, in metres.</param>
    /// <param name="reach">Metres around the origin within which the flame burns other objects.</param>
    /// <param name="hasOwnFlame">The object draws its flame by itself.</param>
    public static FlamableProperty AddTo(SceneObject body, Transform origin, float height, float reach, bool hasOwnFlame = false)
    {
        var light = new SceneObject("Flame light", origin) { Transform = { LocalPosition = new Vector3(0, height / 2, 0) } };
        var (intensity, isLarge) = (0.25f + height, height >= CAMPFIRE_HEIGHT);
        if (isLarge)
            light.Add(
                new PixelLightFlicker
                {
                    _flickerType = PixelLightFlicker.FlickerType.Erratic,
                    _intensityRange = new Vector2(0.85f, 1.1f) * intensity,
                }
            );

        var wettable = body.Add(new WettableProperty { _dryingSpeed = 0.004f });
        var flamable = body.Add(
            new FlamableProperty
            {
                _FlameOrigin = origin,
                _flameRadius = reach,
                _OptionalWettableProperty = wettable,
                _OptionalLight = light.Add(
                    new Light
                    {
                        Color = Color.Hex("#FFB05C"),
                        Intensity = intensity,
                        Range = 0.4f + 4 * height,
                    }
                ),
                _OptionalParticleSystem = isLarge ? ItemEffects.Embers(0.3f * height).PlaceUnder(origin) : null,
            }
        );
        // Otherwise a flame held to a wet object would light it anew every tick.
        wettable.OnWetnessUpdated.AddCallback(wetness => flamable.SetActive(wetness.amount == 0));
        origin.Object.Add(
            new Fire
            {
                _Flamable = flamable,
                _Flames = hasOwnFlame ? [] : PlaceFlames(origin, height),
                _height = height,
            }
        );
        return flamable;
    }

    protected override void OnEnable() => Hear(_Flamable.OnFireToggled, OnFireToggled);

    protected override void OnDisable()
    {
        StopLoop();
    }

    /// <summary>One tongue; a campfire has three shorter ones around it.</summary>
    static List<BezierMeshFlame> PlaceFlames(Transform origin, float height)
    {
        List<BezierMeshFlame> flames = [BezierMeshFlame.Create(origin, height)];
        for (var i = 0; i < 3 && height >= CAMPFIRE_HEIGHT; i++)
        {
            var foot = new SceneObject("Tongue", origin).Transform;
            var around = Rotations.Euler(0, 50 + 120 * i, 0);
            foot.SetLocalPose(Vector3.Transform(new Vector3(0, -0.05f, 0.2f) * height, around), around * Rotations.Euler(25, 0, 0));
            flames.Add(BezierMeshFlame.Create(foot, (0.5f + 0.08f * i) * height));
        }

        return flames;
    }

    void OnFireToggled(bool on)
    {
        foreach (var flame in _Flames)
            flame.SetActive(on);

        StopLoop();
        // An object that is put away goes out silently.
        if (!Object.ActiveInHierarchy)
            return;

        VXAudioManager.PlaySound3DAtTransform(on ? LIGHT_SOUND : OUT_SOUND, Transform, Size);
        if (on)
            _loop = VXAudioManager.PlaySound3DFollowTransform(LOOP_SOUND, Transform, Size);
        else
            ItemEffects.Spawn(ItemEffects.Smoulder, Transform.Position, scale: Size);
    }

    void StopLoop()
    {
        _loop?.FadeOutAndRelease();
        _loop = null;
    }
}
