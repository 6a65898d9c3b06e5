/// <summary>Keeps waistcoat and trousers meeting at the hips, whatever the player's posture.</summary>
[Order(Order.BODIES)]
internal sealed class OutfitFit : Component
{
    /// <summary>The waistcoat's skeleton, authored for a standing player.</summary>
    internal required Transform _Torso;

    internal required Transform _Trousers;
    internal required PlayerIKBodyCalibrator _Calibrator;

    protected override void OnLate()
    {
        // The hips stay at a share of the head's height, so a crouch shortens the torso.
        var headHeight = VXCameraRig.instance.Transform.PointToLocal(Player.instance!.Head.Transform.Position).Y;
        _Torso.LocalScale = Vector3.One with { Y = Math.Max(0.1f, headHeight / Headset.STANDING_HEIGHT) };
        // Picking something off the floor with the left hand calibrates the skeleton to a crouch. The trousers must not shrink with it.
        _Trousers.LocalScale = Vector3.One / _Calibrator.CalibratedScale;
    }
}
