/// <summary>The creature that the frog has swallowed. He spits it out.</summary>
internal sealed class OldFoodZedAveve : GiftZedAveve
{
    /// <summary>
    /// Together with the length below this gives a speed of about 2.4 metres a second, which he
    /// keeps when physics takes over.
    /// </summary>
    const float FLIGHT_TIME = 0.333f; // seconds
    const float FLIGHT_LENGTH = 0.8f; // metres

    internal required CharacterData _FrogData;

    FrogCharacter? _Frog;

    /// <summary>
    /// The base call comes first because the checks read _currentState, which it may change. States
    /// other than Revealed and Hidden leave colliders and physics as they are.
    /// </summary>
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
        // Without a frog, or a head on him, the flight starts from where the creature already is.
        var mouth = _Frog?.BodyRefs.GetBodyPart(BodyReferences.Part.Head) ?? Transform;
        // Taken once, so the path stays straight even if the frog turns his head meanwhile.
        var (start, ahead) = (mouth.Position, mouth.Forward);
        Transform.SetPose(start, Rotations.Look(ahead));
        Transform.MarkTeleport();
        ToggleVisibility(true);

        var velocity = Vector3.Zero;
        var end = Time.SinceLoad + FLIGHT_TIME;
        while (Time.SinceLoad < end)
        {
            // The share of time gone sets the distance: with 0.111 s of 0.333 s left, he is two
            // thirds along, about 0.53 m from the mouth.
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
        // Set after the body stops being kinematic, so that the last step's speed carries over
        // into free fall.
        InteractiveObject.Rigidbody.velocity = velocity;
        InteractiveObject.SetCanBeSelected(true);
        yield return HopIntoView();
    }

    void SetPhysical(bool isPhysical)
    {
        InteractiveObject.ToggleColliders(isPhysical);
        InteractiveObject.SetKinematic(!isPhysical, applyChachedVelocities: false);
    }
}
