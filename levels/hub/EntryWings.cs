using Vorlix;
using Vorlix.Locomotion;

/// <summary>Two wings of a door that open when there is a level behind them, and shut when there is none.</summary>
internal sealed class EntryWings : Component
{
    const float WIDE = 96;                    // degrees
    const float SECONDS = 1.1f;

    internal required LevelEntryTeleportPoint Entry;
    internal required Transform LeftWing, RightWing;

    /// <summary>What is behind them, and the dark that takes its place while they are shut.</summary>
    internal required SceneObject Hall, Dark;

    Quaternion _left, _right;
    float _openAmount;
    bool _isOpen;

    protected override void OnCreate()
    {
        (_left, _right) = (LeftWing.LocalRotation, RightWing.LocalRotation);
        ShowHall(false);
    }

    protected override void OnEnable() => Entry.OnLevelChosenUpdated.AddCallback(Swing);

    protected override void OnDisable() => Entry.OnLevelChosenUpdated.RemoveCallback(Swing);

    void Swing(bool isOpening)
    {
        if (isOpening == _isOpen)
            return;

        _isOpen = isOpening;
        ShowHall(true);
        Entry.SetPointAccessibility(isOpening ? VXTeleportPoint.Accessibility.Available : VXTeleportPoint.Accessibility.Inactive);
        VXAudioManager.PlaySound3DAtTransform("Entry_Door", LeftWing);
        Tween.Kill(this);
        var swing = Tween.Of(this, static wings => wings._openAmount, static (wings, amount) => wings.SetOpen(amount), isOpening ? 1 : 0, SECONDS).Ease(Ease.InOutSine);
        if (!isOpening)
            swing.OnComplete(() => ShowHall(false));
    }

    void ShowHall(bool isOn) => (Hall.ActiveSelf, Dark.ActiveSelf) = (isOn, !isOn);

    void SetOpen(float amount)
    {
        _openAmount = amount;
        LeftWing.LocalRotation = _left * Rotations.Euler(0, -WIDE * amount, 0);
        RightWing.LocalRotation = _right * Rotations.Euler(0, WIDE * amount, 0);
    }
}
