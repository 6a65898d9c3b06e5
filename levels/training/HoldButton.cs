/*
 * Lowers a button's cap when the base class accepts an activation and raises it when it accepts a
 * deactivation, with the same sound both ways. OnCreate has to record the rest height first,
 * because both target heights are measured from it.
 */
using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>A button that stays active only while a hand grips it.</summary>
internal sealed class HoldButton : VXActivatedInteractiveObject
{
    [SoundName] const string CLUNK = "Button_Press_Large";
    const float TRAVEL = 0.012f;              // metres
    const float MOVE_SECONDS = 0.07f;

    float _restHeight;

    public required Transform Cap { get; init; }

    public override bool Activate()
    {
        if (!base.Activate())
            return false;

        MoveCap(_restHeight - TRAVEL);
        return true;
    }

    public override bool Deactivate()
    {
        if (!base.Deactivate())
            return false;

        MoveCap(_restHeight);
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _restHeight = Cap.LocalPosition.Y;
        Sound.Preload(CLUNK);
    }

    void MoveCap(float height)
    {
        VXAudioManager.PlaySound3DAtVector3(CLUNK, Cap.Position, 0.7f)?.Release();
        // Ends a move still under way, or a quick release would leave two tweens pulling the cap
        // to different heights.
        Tween.Kill(Cap);
        Tween.LocalHeight(Cap, height, MOVE_SECONDS).Ease(Ease.OutQuad);
    }
}
