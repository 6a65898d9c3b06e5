/*
 * Lets the base class decide whether a press or a release counts, and only then slides the cap
 * between its rest height and 12 mm below it, with a clunk either way.
 */
using Vorlix.InteractionSystem;

/// <summary>A button that works only while a hand closes around it.</summary>
internal sealed class HoldButton : VXActivatedInteractiveObject
{
    const string CLUNK = "Button_Press_Large";
    const float TRAVEL = 0.012f;              // metres
    const float SECONDS = 0.07f;

    float _height;

    public required Transform Cap { get; init; }

    public override bool Activate()
    {
        if (!base.Activate())
            return false;

        Move(_height - TRAVEL);
        return true;
    }

    public override bool Deactivate()
    {
        if (!base.Deactivate())
            return false;

        Move(_height);
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _height = Cap.LocalPosition.Y;
        Sound.Prepare(CLUNK);
    }

    void Move(float height)
    {
        Sound.Strike(CLUNK, Cap.Position, 0.7f);
        // A release can come while the cap is still sinking, and two tweens would pull it both
        // ways.
        Tween.Kill(Cap);
        Tween.LocalHeight(Cap, height, SECONDS).Ease(Ease.OutQuad);
    }
}
