using Vorlix;

/// <summary>The creature that the frog has swallowed. He spits it out.</summary>
internal sealed class OldFoodZedAveve : ZedAveveBase<ZedAveveAnim>
{
    const float FLIGHT_TIME = 0.333f;       // seconds
    const float FLIGHT_LENGTH = 0.8f;       // metres
    const float HOP_PAUSE = 0.9f;           // seconds
    const float HOP_ANGLE = 66;             // degrees

    internal required CharacterData _FrogData;

    /// <summary>Where it hops once it has fallen, in sight of the player.</summary>
    internal required Transform _Perch;

    FrogCharacter? _Frog;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (_currentState == State.Revealed)
            SetPhysical(true);
        else if (_currentState == State.Hidden)
            SetPhysical(false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _Frog = CharacterManager.GetCharacter<FrogCharacter>(_FrogData);
    }

    protected override IEnumerator RevealRoutine()
    {
        Item.AttachableItem?.ForceDetach(useAttachTimeout: true);
        yield return null;

        InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        InteractiveObject.ToggleColliders(true);
        var mouth = _Frog?.BodyRefs.GetBodyPart(BodyReferences.Part.Head) ?? Transform;
        var (start, ahead) = (mouth.Position, mouth.Forward);
        Transform.SetPose(start, Rotations.Look(ahead));
        Transform.MarkTeleport();
        ToggleVisibility(true);

        var velocity = Vector3.Zero;
        var end = Time.SinceLoad + FLIGHT_TIME;
        while (Time.SinceLoad < end)
        {
            var position = start + ahead * (FLIGHT_LENGTH * (1 - (end - Time.SinceLoad) / FLIGHT_TIME));
            // No time passes in a pause.
            if (position != Transform.Position && Time.Delta > 0)
            {
                velocity = (position - Transform.Position) / Time.Delta;
                Transform.SetPose(position, Rotations.Look(velocity));
            }

            yield return null;
        }

        InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        InteractiveObject.Rigidbody.velocity = velocity;
        InteractiveObject.SetCanBeSelected(true);
        yield return HopIntoView();
    }

    /// <summary>It has rolled under the player, who looks at the frog.</summary>
    IEnumerator HopIntoView()
    {
        yield return VXYielders.WaitForSeconds(HOP_PAUSE);
        if (InteractiveObject.HasInteractor() || Item.AttachableItem is { IsAttached: true })
            yield break;

        InteractiveObject.SetCanBeSelected(false);
        Anim.Settle(withSound: true);
        var arc = ProjectileMotion.CalculateMotion(Transform.Position, _Perch.Position, HOP_ANGLE);
        var facingPlayer = Rotations.Look((PlayerPosition - _Perch.Position) with { Y = 0 });
        yield return InteractiveObject.Fly(arc, progress => Transform.SetPose(ProjectileMotion.GetPosition(arc, progress, timeIsNormalized: true), facingPlayer));
        InteractiveObject.Rigidbody.velocity = Vector3.Zero;
    }

    void SetPhysical(bool isPhysical)
    {
        InteractiveObject.ToggleColliders(isPhysical);
        InteractiveObject.SetKinematic(!isPhysical, applyChachedVelocities: false);
    }
}
