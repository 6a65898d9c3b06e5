/// <summary>What the CEO's clips call.</summary>
internal sealed class CEOAnimEvents : CharacterAnimEventsBase<CEOCharacter>
{
    internal readonly Delegates _Delegates = new();

    /// <summary>
    /// Looked up afresh on each use. If the body part is missing, the sounds fall back to this
    /// object's own transform.
    /// </summary>
    Transform? LeftHand => _Character.BodyRefs.GetBodyPart(BodyReferences.Part.HandLeft);

    Transform? RightHand => _Character.BodyRefs.GetBodyPart(BodyReferences.Part.HandRight);

    public void GrabZedAveve_AE() => _Character.PickUpZedAveve();

    public void PutAwayZedAveve_AE() => _Character.PutAwayZedAveve();

    public void OpenBook_AE() => _Delegates.OnOpenBook?.Invoke();

    public void SpinBookToPlayer_AE() => _Delegates.OnSpinBookToPlayer?.Invoke();

    public void SpinBookBack_AE() => _Delegates.OnSpinBookBack?.Invoke();

    /// <summary>
    /// Raises the event for the band and plays the sound at the hand. CEOCharacter does the same
    /// for the right side in BecomePossessed.
    /// </summary>
    public void ActivateShackleLeft_AE()
    {
        _Delegates.OnActivateShackleLeft?.Invoke();
        VXAudioManager.PlaySound3DAtTransform("Spell_Shackle", LeftHand ?? Transform);
    }

    /// <summary>
    /// Only raises the event. The sound of the shaking comes from ShakeCube, a separate clip event.
    /// </summary>
    public void ShakePuzzleCube_AE() => _Delegates.OnShakePuzzleCube?.Invoke();

    /// <summary>
    /// The pulling sounds follow the hand as it moves, unlike the shackle's first sound, which is
    /// played at a transform.
    /// </summary>
    public void PullShackleLeft_AE() => VXAudioManager.PlaySound3DFollowTransform("Spell_Shackle_Left_Pull", LeftHand ?? Transform);

    public void PullShackleRight_AE() => VXAudioManager.PlaySound3DFollowTransform("Spell_Shackle_Right_Pull", RightHand ?? Transform);

    public void Rise_AE() => VXAudioManager.PlaySound3DAtTransform("Spell_Rise", Transform);

    public void ShakeCube() => VXAudioManager.PlaySound3DAtTransform("MagicCube_Shake", RightHand ?? Transform);

    /// <summary>
    /// Starts the coroutine that carries the spell through to the whiteout, so a clip should call
    /// it a single time.
    /// </summary>
    public void OnSpellCastingStart() => _Character.OnSpellCastingStart();

    internal sealed class Delegates
    {
        /// <summary>The right shackle is the character's own to raise.</summary>
        public BasicEventData? OnSpinBookToPlayer,
            OnSpinBookBack,
            OnOpenBook,
            OnActivateShackleRight,
            OnActivateShackleLeft,
            OnShakePuzzleCube;
    }
}
