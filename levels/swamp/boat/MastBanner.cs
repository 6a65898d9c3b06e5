/// <summary>
/// Turns the yard with the banner towards the player, who can read it from across the pond. Beside the pier it would hide the view, so it
/// rolls up.
/// </summary>
internal sealed class MastBanner : Component
{
    const float MIN_DISTANCE = 4; // metres to the player's eyes
    const float ROLLING_TIME = 0.6f; // seconds
    const float ROLLED_LENGTH = 0.04f; // of the whole, hidden in the yard

    internal required Transform _banner;

    protected override void OnLate()
    {
        if (Headset.HeadCamera is not { } eye)
            return;

        var towardsEye = (Transform.Parent!.PointToLocal(eye.Transform.Position) - Transform.LocalPosition) with { Y = 0 };
        Transform.LocalRotation = Rotations.Look(towardsEye);

        var roll = (towardsEye.Length() < MIN_DISTANCE ? -1 : 1) * Time.Delta / ROLLING_TIME;
        var length = Math.Clamp(_banner.LocalScale.Y + roll, ROLLED_LENGTH, 1);
        if (length != _banner.LocalScale.Y)
            _banner.LocalScale = new Vector3(1, length, 1);
    }
}
