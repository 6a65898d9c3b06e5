/// <summary>
/// The frog's radio. It stays on the chair when he leaps, falls off, and breaks on the boards. What was in it is free then.
/// </summary>
internal sealed class Radio : StateMachine
{
    /// <summary>
    /// In the radio's own axes. It decides the point about which the radio tumbles in its fall.
    /// </summary>
    static readonly Vector3 _centreOfMass = new(0, 0.2f, 0.1f);

    // What a shattering radio gives the item that was in it, along the item's own axes.
    static readonly Vector3 _releaseImpulse = new(0, 0.5f, 0.5f),
        _releaseTorque = new(0.25f, 0, 0);

    internal required ItemAttachPoint _AttachPoint;

    /// <summary>A pooled effect.</summary>
    internal required Template _BreakVFX;

    internal required VXRigidbody _Rigidbody;

    /// <summary>Where it breaks. It stays there, whatever it was placed under.</summary>
    internal required Transform _FallLocation;

    internal required CharacterData _FrogData;
    internal required VXInstanceIDData _RockingChairID;

    /// <summary>The local pose in the frog's right hand.</summary>
    internal required TransformSettings _frogAttachSettings;

    /// <summary>
    /// A wish, not a promise: the angle is clamped to the distance and height of the fall before
    /// use.
    /// </summary>
    internal float _launchAngle = 45; // degrees
    internal Vector3 _localLaunchTorque;
    internal readonly Listeners _Listeners = new();

    FrogCharacter? _Frog;
    /// <summary>
    /// Stays null if nothing carries the chair's ID. The radio then gets no parent once the licking
    /// is over.
    /// </summary>
    Transform? _RockingChair;

    public enum State
    {
        Normal = 0,
        Broken = 1,
    }

    /// <summary>
    /// Normal puts the radio into the frog's right hand, provided that there is a frog with such a
    /// hand. Broken ends after the base call and moves nothing, since the fall has a routine of its
    /// own.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (stateIndex != (int)State.Normal || _Frog?.BodyRefs.GetBodyPart(BodyReferences.Part.HandRight) is not { } hand)
            return;

        // The parent comes first, because the pose and scale that follow are relative to the hand.
        Transform.SetParent(hand);
        Transform.SetLocalPose(_frogAttachSettings.Position, _frogAttachSettings.Rotation);
        Transform.LocalScale = _frogAttachSettings.Scale;
    }

    /// <summary>
    /// A radio that was already broken is hidden at once, with no fall, sound or shards.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        HideIfBroken();
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        HideIfBroken();
    }

    public void OnFrogFinishLickingPlayerHands() => Transform.SetParent(_RockingChair);

    /// <summary>
    /// The state is Broken from the first moment of the fall, while the radio is still in sight.
    /// The routine hides it at the end.
    /// </summary>
    public void OnFallOffChairAndBreak()
    {
        SetState((int)State.Broken);
        StartRoutine(FallOffChairRoutine());
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _Frog = CharacterManager.GetCharacter<FrogCharacter>(_FrogData);
        _RockingChair = VXInstanceIDManager.GetObject(_RockingChairID)?.Transform;
        _Rigidbody.centerOfMass = _centreOfMass;
        _FallLocation.SetParent(null);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnFrogFinishLickingPlayerHands, OnFrogFinishLickingPlayerHands);
        Hear(_Listeners.OnFallOffChairAndBreak, OnFallOffChairAndBreak);
    }

    /// <summary>
    /// Flies the radio along an arc to the fall location, then swaps it for the effect and the
    /// freed item.
    /// </summary>
    IEnumerator FallOffChairRoutine()
    {
        // Off the chair first, or its kick would carry the radio along during the flight.
        Transform.SetParent(null);
        var angle = ProjectileMotion.ClampLaunchAngle(Transform.Position, _FallLocation.Position, _launchAngle);
        var arc = ProjectileMotion.CalculateMotion(Transform.Position, _FallLocation.Position, angle);
        // A kinematic body ignores torque, so this must come before the launch spin.
        _Rigidbody.isKinematic = false;
        _Rigidbody.AddRelativeTorque(_localLaunchTorque, ForceMode.Impulse);
        yield return _Rigidbody.Fly(arc);

        _Rigidbody.useGravity = true;
        // Before the radio is switched off, because an item still attached would vanish with it.
        ReleaseItem();
        VXAudioManager.PlaySound3DAtTransform("Radio_Shatter", Transform);
        PoolManager.Instance?.Spawn(_BreakVFX, _FallLocation.Position, Quaternion.Identity);
        Object.ActiveSelf = false;
    }

    /// <summary>
    /// Does nothing if the attach point isn't full or holds no item, so an empty radio breaks
    /// without further effect.
    /// </summary>
    void ReleaseItem()
    {
        if (!_AttachPoint.HasMaxObjectsAttached || _AttachPoint.AttachedItem is not { } item)
            return;

        item.ForceDetach(useAttachTimeout: true);
        // Switched off so that the point can't catch the item again as it flies out.
        _AttachPoint.Object.ActiveSelf = false;
        var body = item.InteractiveObject.Rigidbody;
        body.AddRelativeForce(_releaseImpulse, ForceMode.Impulse);
        body.AddRelativeTorque(_releaseTorque, ForceMode.Impulse);
        item.SetCanBeSelected(true);
    }

    /// <summary>
    /// Reads the state after the base call of either caller, so it goes by the state that was
    /// really taken.
    /// </summary>
    void HideIfBroken()
    {
        if (CurrentStateIndex == (int)State.Broken)
            Object.ActiveSelf = false;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnFrogFinishLickingPlayerHands,
            OnFallOffChairAndBreak;
    }
}
