using Vorlix.Pooling;

// The honey that the merchant brings up after a sunflower.
internal sealed partial class MerchantBeeCharacter
{
    const float SPLASH_DISTANCE = 0.5f; // metres along the stream
    const float QUIET_SPLASH = 0.5f; // volume of the splash on the counter while hands are in its way
    const float VOMIT_FADE_TIME = 0.1f; // seconds
    const float SPLASH_FADE_TIME = 0.2f; // seconds

    [SoundName]
    const string VOMIT_LOOP = "Bee_Barf_Loop",
        DESK_LOOP = "Honey_Splash_Loop",
        HANDS_LOOP = "Honey_Splash_Loop_Hands";

    internal required WetAction _WetAction;

    /// <summary>The honey comes from the lips, however the head moves, and always lands in the bowl.</summary>
    internal Transform _Lips = null!,
        _Bowl = null!;

    /// <summary>Looks for the player's hands along the stream.</summary>
    internal RaycastSettings _RaycastSettings;

    /// <summary>A hand has come into the stream of honey.</summary>
    public VXCallback OnHandInHoney { get; } = new();

    Voice? _vomitLoop,
        _deskSplashLoop,
        _handSplashLoop;
    Routine? _honeyRoutine;

    /// <summary>The flower goes back to where the station grows it from.</summary>
    public void EatSunflower()
    {
        if (RightHand.AttachedItem is not { } flower || flower.Item.Data != _SunflowerData)
            return;

        flower.ForceDetach();
        flower.Object.Get<VXPoolableObject>()?.Despawn(immediately: false);
    }

    /// <summary>A second flower adds nothing to a stream that flows already.</summary>
    public void Vomit() => StartOnce(ref _honeyRoutine, VomitHoney());

    IEnumerator VomitHoney()
    {
        var origin = _RaycastSettings.Origin!;
        // Over the bowl.
        AdjustPosition(closeToPlayer: true);
        AimStream(origin);
        _WetAction.ToggleLiquid(true);
        _vomitLoop = VXAudioManager.PlaySound3DFollowTransform(VOMIT_LOOP, origin);
        _deskSplashLoop = VXAudioManager.PlaySound3DAtVector3(DESK_LOOP, origin.Position + SPLASH_DISTANCE * origin.Forward);
        while (_isPlayerStandingAtMerchantTable)
        {
            // A remark would shut the mouth between its syllables.
            Anim.SetLayerWeight(AnimHashIDs.Layers.MOUTH_FLAP, 0);
            AimStream(origin);
            WetHands(origin);
            yield return null;
        }

        Anim.SetVomiting(false);
        _vomitLoop?.FadeOut(VOMIT_FADE_TIME);
        _deskSplashLoop?.FadeOut(SPLASH_FADE_TIME);
        StopHandSplash();
        _WetAction.ToggleLiquid(false);
        AdjustPosition(closeToPlayer: false);
    }

    void AimStream(Transform origin)
    {
        origin.SetPose(_Lips.Position, Rotations.Look(_Bowl.Position - _Lips.Position));
        _WetAction._BezierStream?.SetBezierPoints(_Lips.Position, _Bowl.Position);
    }

    /// <summary>The stream ends in the bowl unless a hand is in its way.</summary>
    void WetHands(Transform origin)
    {
        var isHit = Space.SphereCast(
            origin.Position,
            _RaycastSettings.Radius,
            origin.Forward,
            _RaycastSettings.Distance,
            out var hit,
            _RaycastSettings.LayerMask,
            _RaycastSettings.QueryTriggers
        );
        _deskSplashLoop?.Volume = isHit ? QUIET_SPLASH : 1;
        if (!isHit)
        {
            StopHandSplash();
            return;
        }

        var hand = hit.Collider.GetSceneObject();
        _WetAction.TriggerAction(new ActionPayload(_WetAction, hit), hand, null);
        if (_handSplashLoop is { IsPlaying: true })
            return;

        _handSplashLoop = VXAudioManager.PlaySound3DFollowTransform(HANDS_LOOP, hand.Transform);
        OnHandInHoney.Run();
    }

    void StopHandSplash()
    {
        _handSplashLoop?.Stop();
        _handSplashLoop = null;
    }
}
