/*
 * Runs a machine of two states, Empty and Full. Attaching a cob starts ShredCorn, which lowers it,
 * starts the popping and at last sets Full; a saved Full state comes in through LoadIntoState and
 * skips the grinding. A push of the button starts one pour at a time, and HasCorn decides which:
 * Pour casts a sphere downwards in each frame and triggers the fill action on the bodies it meets,
 * while PourNothing only makes a sound and waits. Pouring relies on OnCreate, which makes the
 * payload and the buffers.
 */
using static Vorlix.RaycastSettings;

/// <summary>
/// A machine that grinds a cob of corn, and from then on pours popcorn whenever its button is pushed:
/// into whatever stands under the spout.
/// </summary>
internal sealed class PopcornMachine : StateMachine
{
    /// <summary>
    /// Length of both buffers. A hit adds one body at most, so the list of bodies can't overflow
    /// while the two are equally long.
    /// </summary>
    const int HIT_BUFFER_SIZE = 30;
    const float SHRED_FADE_TIME = 1; // seconds

    /// <summary>Holds the corn. Its attach location sinks with the corn, so that must be an object of its own.</summary>
    internal required ItemAttachPoint _CornGrinder;

    internal required PushButtonAdvanced _Button;
    internal required ParticleSystemController _ContainerParticles,
        _DispenserParticles;
    internal required FillAction _FillAction;
    /// <summary>
    /// Also how long an empty pour blocks the next push, and how long PopcornStand lets popcorn
    /// spill.
    /// </summary>
    internal float _dispenseDuration = 1; // seconds

    /// <summary>The spout, which pours straight down.</summary>
    internal required RaycastSettings _dispenserRaycastSettings;

    /// <summary>
    /// Divides the elapsed time in ShredCorn. With zero the loop there isn't entered, so nothing is
    /// divided by it.
    /// </summary>
    internal required float _cornGrindTime; // seconds
    internal required float _cornMoveDistance; // metres
    internal required float _cornShakeAmount; // metres

    ActionPayload _fillPayload;
    /// <summary>
    /// Null while no loop plays, by which StartPopping knows whether to start one.
    /// </summary>
    Voice? _popLoop;
    Routine? _shredding,
        _dispensing;

    public enum State
    {
        /// <summary>
        /// These numbers are the indices that are set and loaded, so changing them would change
        /// what a saved state means.
        /// </summary>
        Empty = 0,
        Full = 1,
    }

    /// <summary>
    /// Turns true only at the end of the grinding: a push while the cob still sinks gets the empty
    /// pour.
    /// </summary>
    public bool HasCorn => (State)CurrentStateIndex == State.Full;

    public override void LoadIntoState(int stateIndex)
    {
        // Comes first, so that HasCorn answers for the loaded state.
        base.LoadIntoState(stateIndex);
        if (!HasCorn)
            return;

        // Some saved games still have the ground cob in the hopper.
        StopRoutine(_shredding);
        _CornGrinder.AttachedItem?.Object.ActiveSelf = false;
        StartPopping();
    }

    /// <summary>Ignored while a pour runs.</summary>
    public void DispensePopcorn() => StartOnce(ref _dispensing, HasCorn ? Pour() : PourNothing());

    protected override void OnCreate()
    {
        base.OnCreate();
        _fillPayload = new ActionPayload(_FillAction);
        _dispenserRaycastSettings.HitDataBuffer = new RaycastHit[HIT_BUFFER_SIZE];
        _dispenserRaycastSettings.HitObjectBuffer = new HitObjectData[HIT_BUFFER_SIZE];
    }

    protected override void OnEnable()
    {
        Hear(_CornGrinder.OnItemAttached, OnCornAttached);
        Hear(_Button.OnActivate, DispensePopcorn);
    }

    protected override void OnDisable()
    {
        _popLoop?.Stop();
        // Cleared as well as stopped, or StartPopping would take the stopped loop for a running
        // one.
        _popLoop = null;
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    // ---- grinding

    void OnCornAttached(AttachableItem corn) => Restart(ref _shredding, ShredCorn(corn).WithoutSaving());

    IEnumerator ShredCorn(AttachableItem corn)
    {
        var holder = _CornGrinder.AttachLocation;
        var start = holder.LocalPosition;
        var end = start - _cornMoveDistance * Vector3.UnitY;
        var (startTime, endTime) = (Time.SinceLoad, Time.SinceLoad + _cornGrindTime);
        var sound = VXAudioManager.PlaySound3DAtTransform("PopcornMachine_ShredCorn", holder);
        while (Time.SinceLoad < endTime)
        {
            var progress = (Time.SinceLoad - startTime) / _cornGrindTime;
            // Sinks evenly: with a distance of 0.2 and a time of 2, the holder is 0.1 lower after
            // one second. Only the height is taken from the start; the other two axes shake about
            // zero, so a holder that rests elsewhere would jump.
            holder.LocalPosition = new Vector3(Shake(), float.Lerp(start.Y, end.Y, progress), Shake());
            yield return null;
        }

        StartPopping();
        sound?.FadeOut(SHRED_FADE_TIME);
        holder.LocalPosition = end;
        corn.Object.ActiveSelf = false;
        // Comes last, so that whoever hears of the new state finds the cob hidden and the popping
        // begun.
        SetState((int)State.Full);
    }

    float Shake() => RandomSource.Cosmetic.Range(-_cornShakeAmount, _cornShakeAmount);

    void StartPopping()
    {
        _ContainerParticles.Play();
        // Both a load and a grinding get here, and a second call must not lay another loop over
        // the first.
        _popLoop ??= VXAudioManager.PlaySound3DAtTransform("PopcornMachine_Pop_Loop", _ContainerParticles.Transform);
    }

    // ---- pouring

    IEnumerator PourNothing()
    {
        VXAudioManager.PlaySound3DAtTransform("PopcornMachine_Dispense_Empty", _DispenserParticles.Transform);
        // Keeps the routine alive, so that pushes are ignored for as long as during a real pour.
        yield return VXYielders.WaitForSeconds(_dispenseDuration);
        Log.Info("Finished dispensing!");
    }

    IEnumerator Pour()
    {
        _DispenserParticles.Play();
        VXAudioManager.PlaySound3DAtTransform("PopcornMachine_Dispense_Full", _DispenserParticles.Transform);
        for (var endTime = Time.SinceLoad + _dispenseDuration; Time.SinceLoad < endTime; )
        {
            FillBodiesUnderSpout();
            yield return null;
        }

        _DispenserParticles.Stop();
    }

    /// <summary>Fills each body once a frame, however many colliders it has.</summary>
    void FillBodiesUnderSpout()
    {
        ref var cast = ref _dispenserRaycastSettings;
        var bodies = cast.HitObjectBuffer!;
        var hitCount = Space.SphereCastAll(
            cast.Origin!.Position,
            cast.Radius,
            -Vector3.UnitY,
            cast.Distance,
            cast.HitDataBuffer,
            cast.LayerMask,
            cast.QueryTriggers
        );
        var bodyCount = 0;
        for (var i = 0; i < hitCount; i++)
        {
            // Colliders without a body are skipped. A drum hit by three colliders is entered once;
            // otherwise it would fill three times as fast.
            if (cast.HitDataBuffer![i].Collider.Body is { } body && !Contains(bodies.AsSpan(0, bodyCount), body))
                bodies[bodyCount++] = new HitObjectData(body, body.Id);
        }

        for (var i = 0; i < bodyCount; i++)
            _FillAction.TriggerAction(_fillPayload, bodies[i].rigidbody!.Object, null);

        // Lets go of the bodies, which the buffer would otherwise hold on to until a later pour.
        // Only the entries used in this frame need it.
        Array.Clear(bodies, 0, bodyCount);
    }

    static bool Contains(ReadOnlySpan<HitObjectData> found, Body body)
    {
        // Only this frame's bodies are passed in, so the first hit is compared with nothing and is
        // always new.
        foreach (var other in found)
        {
            if (other.rigidbodyID == body.Id)
                return true;
        }

        return false;
    }
}
