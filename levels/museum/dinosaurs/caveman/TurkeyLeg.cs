/// <summary>The caveman's drumstick: a bone with meat that cooks, is eaten, and leaves the bone.</summary>
internal sealed class TurkeyLeg : Component
{
    const float THROW_TIME = 0.5f; // seconds
    const float SOUND_FADE_TIME = 0.1f; // seconds

    [SoundName]
    const string COOK_SOUND = "Fire_Cook";

    internal required Transform _Meat;
    internal required ParticleSystem _MeatParticles;
    internal required AttachableItem _AttachableItem;
    internal required CookableProperty _CookableProperty;
    internal required Renderer _MeatMesh;
    internal required Color _CookedColor;

    Color _defaultColor;
    Voice? _cookSound;

    public void StartEating()
    {
        _cookSound?.FadeOut(SOUND_FADE_TIME);
        // The particles' object has been inactive since OnCreate, so it must be switched on before
        // Play.
        _MeatParticles.Object.ActiveSelf = true;
        _MeatParticles.Play();
    }

    public void EndEating()
    {
        _MeatParticles.Stop();
        _Meat.Object.ActiveSelf = false;
    }

    /// <summary>
    /// Scales all axes alike after clamping, so 1.3 gives full size and -0.2 gives none.
    /// </summary>
    public void SetMeatScale(float value) => _Meat.LocalScale = new Vector3(Math.Clamp(value, 0, 1));

    /// <param name="path">World positions, beginning with the bone's own.</param>
    public void Throw(ReadOnlySpan<Vector3> path)
    {
        // The hand has to let go before the tween moves the leg. The bone then stays kinematic
        // until the path ends, so that physics doesn't pull against the tween.
        _AttachableItem.ForceDetach(useAttachTimeout: true);
        var bone = _AttachableItem.InteractiveObject;
        bone.SetKinematic(true, applyChachedVelocities: false);
        Tween.Path(Transform, path, THROW_TIME).Ease(Ease.Linear).OnComplete(() => bone.SetKinematic(false, applyChachedVelocities: false));
        // One full turn in the time of the path, so the leg arrives in the rotation it started
        // with.
        Tween.RotateBy(Transform, Vector3.UnitX, 360, THROW_TIME).Ease(Ease.Linear);
    }

    protected override void OnCreate()
    {
        _defaultColor = _MeatMesh.Material.Color;
        _MeatParticles.Object.ActiveSelf = false;
    }

    protected override void OnEnable() => Hear(_CookableProperty.OnCooked, OnCooked);

    protected override void OnDisable()
    {
        _cookSound?.FadeOut(SOUND_FADE_TIME);
    }

    void OnCooked(float cookedAmount)
    {
        _cookSound ??= VXAudioManager.PlaySound3DFollowTransform(COOK_SOUND, Transform);
        // Blends from the colour that OnCreate read: 0 leaves the meat as it was, 0.5 is halfway
        // and 1 is _CookedColor.
        _MeatMesh.SetInstancedProperty(ShaderProps.COLOR, Color.Lerp(_defaultColor, _CookedColor, cookedAmount));
    }
}
