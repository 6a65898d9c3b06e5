/// <summary>The menu's creature. It looks at the player, until its own arm has come half way.</summary>
internal sealed class MainMenuZedAveve : Component
{
    const float HAND_LOOK_WEIGHT = 0.75f;

    internal required LookAtPlayerIK _LookAt;
    internal required MainMenuArm _Arm;
    internal required Transform _HandLookAtLocation;

    /// <summary>The share of the arm's length from which it looks at the hand.</summary>
    internal float _lookAtHandAlpha = 0.5f;

    bool _isLookingAtHand;

    protected override void OnEnable() => Hear(_Arm.OnArmVisibilityUpdated, OnArmVisibilityUpdated);

    protected override void OnStart() => _LookAt.SetLookingAtPlayer(true, playerInPosition: true);

    void OnArmVisibilityUpdated(float visibility)
    {
        if (_isLookingAtHand || visibility <= _lookAtHandAlpha)
            return;

        _isLookingAtHand = true;
        _LookAt.OverrideTarget(_HandLookAtLocation);
        _LookAt.SetLookingAtPlayer(true, HAND_LOOK_WEIGHT);
    }
}
