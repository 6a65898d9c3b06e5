using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>
/// The physics sounds of an item that can be carried, thrown and pushed. It needs no settings: the sounds follow from the surface
/// of its first collider, pitch and loudness from its mass. Its drag loop plays only while it slides on something, held or not.
/// </summary>
internal sealed class LooseObjectSFX : VXPhysicsSFX
{
    const float LOUDEST_IMPACT_SPEED = 3.5f; // metres per second, with the rebound
    const float SOFTEST_IMPACT = MIN_IMPACT_SPEED / LOUDEST_IMPACT_SPEED;
    const float REFERENCE_MASS = 0.2f; // kilograms; the sounds have their own pitch at this mass
    const float SETTLE_TIME = 0.3f; // seconds after a load in which items drop into place unheard
    const float IMPACT_COOLDOWN = 0.07f; // seconds; a rattling item touches down many times a second
    const float SHORTEST_SLIDE = 0.1f; // seconds; an item that settles slips for less, again and again
    const float MUFFLED_CUTOFF = 1400; // hertz

    float _pitch = 1,
        _fastestSlip,
        _lastStillTime,
        _lastImpactTime;

    protected override bool DragsWhileHeld => false;

    protected override float Pitch => _pitch;

    /// <summary>Sounds for an item that answers every touch with one sound, and slides like its surface.</summary>
    public static PhysicsSFXData Cry(string sound, string surface) =>
        new() { Name = sound, _substanceSoundGroup = SoundsOfSurface(surface) with { grabSound = sound, collisionSound = sound } };

    /// <summary>Plays the soft touch of the item arriving in an attach point, after a delay in seconds.</summary>
    public void PlaySeatSound(float delay)
    {
        if (SoundsOf(grabSubstance) is { } sounds)
            Finish(VXAudioManager.PlaySound3DFollowTransform(sounds.grabSound, SoundPosition, 0.4f, delay: delay));
    }

    protected override void OnCreate()
    {
        var surface = Object.GetInChildren<Collider>(includeInactive: true)?.Surface ?? "";
        var mass = Object.Get<Body>()?.Mass ?? REFERENCE_MASS;
        _physicsSFXData ??= new() { Name = surface, _substanceSoundGroup = SoundsOfSurface(surface) };
        _pitch = MathF.Pow(REFERENCE_MASS / mass, 0.12f);
        playSlideSounds = true;
        _adjustSlidePitch = true;
        maxSpeed = 0.9f;
        maxWeight = mass * LOUDEST_IMPACT_SPEED;
        base.OnCreate();
    }

    protected override void OnContactStay(in Contact contact)
    {
        // Only the supporting surface scrapes, not the hand that pushes.
        if (contact.Normal.Y < 0.5f || Time.SinceLoad < SETTLE_TIME || Rigidbody is not { } body)
            return;

        var arm = contact.Point - Transform.PointToWorld(body.CentreOfMass);
        var velocity = body.Velocity + Vector3.Cross(body.AngularVelocity, arm) - (contact.Body?.Velocity ?? Vector3.Zero);
        var slip = Vectors.ProjectOnPlane(velocity, contact.Normal).Length();
        _fastestSlip = IsDragging ? Math.Max(_fastestSlip, slip) : slip;
        // Faster than the speed at which it ends, or an item that creeps would begin again and again.
        if (slip <= 2 * MIN_DRAG_SPEED * maxSpeed)
            _lastStillTime = Time.Now;
        else if (!IsDragging && Time.Now - _lastStillTime > SHORTEST_SLIDE)
            StartDrag(2 * MIN_DRAG_SPEED);
    }

    protected override float MeasureSpeed()
    {
        var speed = _fastestSlip;
        _fastestSlip = 0;
        return speed;
    }

    protected override void PlayCollision(in Contact contact, SubstanceSoundGroup sounds, float volume)
    {
        if (Time.SinceLoad < SETTLE_TIME || Time.Now - _lastImpactTime < IMPACT_COOLDOWN)
            return;

        _lastImpactTime = Time.Now;
        // A glove damps what it touches, and a carpet what falls on it.
        var isSoft = contact.Other.Surface is "Carpet" or "Clothing";
        // The square root brings out ordinary knocks. Those of an item that settles hardly pass the threshold and stay faint.
        var loudness = MathF.Sqrt(Math.Max(0, volume - SOFTEST_IMPACT) / (1 - SOFTEST_IMPACT)) * (isSoft ? 0.5f : 1);
        var voice = VXAudioManager.PlaySound3DAtVector3(
            contact.IsWithHand() ? sounds.grabSound : sounds.collisionSound,
            contact.Point,
            loudness
        );
        voice?.LowPass = isSoft ? MUFFLED_CUTOFF : Voice.NO_LOW_PASS;
        Finish(voice);
    }

    /// <summary>The substance's sounds, refined where a loose item has better ones. Models name their colliders' surfaces.</summary>
    static SubstanceSoundGroup SoundsOfSurface(string surface)
    {
        var sounds = surface switch
        {
            "Wood" => Row(Substance.Wood),
            "Metal_Light" => Row(Substance.Metal),
            "Plastic" => Row(Substance.Plastic),
            "Glass_Light" => Row(Substance.Glass) with { collisionSound = "Collide_Glass_Light", movementLoop = "Drag_Stone_Loop" },
            "Food" => Row(Substance.Generic) with { movementLoop = "" },
            "Clothing" => Row(Substance.Cloth) with { movementLoop = "" },
            "Goop" => Row(Substance.Goopy) with { collisionSound = "Collide_Goop", movementLoop = "" },
            "Stone" => new()
            {
                grabSound = "Grab_Stone",
                collisionSound = "Collide_Stone",
                movementLoop = "Drag_Stone_Loop",
            },
            "Cardboard" => new()
            {
                grabSound = "Grab_Cardboard",
                collisionSound = "Collide_Cardboard",
                movementLoop = "Drag_Cardboard_Loop",
            },
            _ => Row(Substance.Generic),
        };
        return sounds with { minPitch = 0.8f, maxPitch = 1.15f };

        static SubstanceSoundGroup Row(Substance substance) => GetSoundGroup(substance)!;
    }
}
