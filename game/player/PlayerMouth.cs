/// <summary>The trigger at the player's mouth. It eats the edibles that enter it, and breathes fire after a spicy one.</summary>
internal sealed class PlayerMouth : VXObjectBase
{
    internal required EatAction _EatAction;
    internal required FlameBreathProperties _FlameBreath;

    /// <summary>
    /// The latest flame, or null. StopResponse reads from it whether there is still a fire to put
    /// out.
    /// </summary>
    Routine? _EdibleResponseRoutine;

    /// <summary>The id of a level's food that is meant for a character: the player can't eat it.</summary>
    public static VXInstanceIDData NotForPlayers => NamedAssets.Asset<VXInstanceIDData>("NotForPlayers");

    public void OnObjectEaten(EdibleProperty edible)
    {
        // Comes first for any food: a second spicy bite starts the full duration again, and a mild
        // one puts the fire out.
        StopResponse();
        var isSpicy = edible.EdibleType == EdibleProperty.Type.Spicy;
        Log.Info("Edible response routine is " + (isSpicy ? nameof(FlameRoutine) : ""), this);
        if (isSpicy)
            _EdibleResponseRoutine = StartRoutine(FlameRoutine());
    }

    public IEnumerator FlameRoutine()
    {
        var breath = _FlameBreath;
        // Fixed at the start: a breath of 3 seconds begun at 10 burns until 13. With a duration of
        // 0 the loop doesn't run at all.
        var endTime = Time.Now + breath.duration;
        breath.BurnAction.Activate();
        breath.Particles.Play();
        if (breath.sound != "")
            VXAudioManager.PlaySound3DFollowTransform(breath.sound, Transform);

        while (Time.Now < endTime)
        {
            // Cast anew each frame, so the fire follows the head. Only the one hit that the ray
            // returns is burnt, and what stands behind it is spared.
            if (Space.Raycast(Transform.Position, Transform.Forward, breath.distance, out var hit, breath.layerMask, breath.queryTriggers))
                breath.BurnAction.TriggerAction(new ActionPayload(breath.BurnAction, hit), hit.Collider.GetSceneObject(), null);

            yield return null;
        }

        // Reached only when the time runs out. A routine stopped halfway doesn't get here, so
        // StopResponse puts the flame out itself.
        StopFlame();
    }

    protected override void OnEnable() => Hear(_EatAction.OnObjectEaten, OnObjectEaten);

    protected override void OnDisable()
    {
        StopResponse();
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        // Goes by the body and not the collider, so an edible counts whichever of its colliders
        // enters. Colliders without a body are ignored.
        if (touch.Body is { } body)
            _EatAction.TriggerAction(body.Object, null);
    }

    void StopResponse()
    {
        // Must be asked before the routine is stopped, while IsRunning still tells a burning flame
        // from one that has ended by itself.
        if (_EdibleResponseRoutine is { IsRunning: true })
            StopFlame();

        StopRoutine(_EdibleResponseRoutine);
        _EdibleResponseRoutine = null;
    }

    void StopFlame()
    {
        _FlameBreath.Particles.Stop();
        _FlameBreath.BurnAction.Deactivate();
    }

    internal sealed class FlameBreathProperties
    {
        internal required BurnAction BurnAction;
        internal required ParticleSystem Particles;
        internal required float distance; // metres
        internal required float duration; // seconds
        internal uint layerMask = Layers.ALL;
        internal TriggerMode queryTriggers = TriggerMode.Ignore;

        [SoundName]
        internal string sound = "";
    }
}
