using static Vorlix.VXInput.Controller;

/// <summary>Body poses that ask for one of the <see cref="HandSigns"/>, which every player has a key for.</summary>
internal static class SignPoses
{
    /// <summary>A detector's margin that accepts a sign within 44 degrees, and no hand at rest.</summary>
    public const float MARGIN = 25;

    /// <param name="facing">The way that the player must look. The targets become its children.</param>
    public static BodyPose Of(Gesture sign, Transform facing)
    {
        var head = new BodyPartTarget
        {
            _targetTransform = facing,
            _trackedBodyParts = [BodyPartTarget.HEAD],
            _z = true,
        };
        return new BodyPose
        {
            _bodyTargets = sign switch
            {
                Gesture.HandsOut => [head, Hand(isRight: true, RHandController), Hand(isRight: false, LHandController)],
                Gesture.RaiseHand => [head, Hand(isRight: true, RHandController, LHandController)],
                // The other signs are not their own mirror images: a left hand held for a handshake would pass for a thumb down.
                _ => [head, Hand(isRight: true, RHandController)],
            },
        };

        BodyPartTarget Hand(bool isRight, params Vorlix.VXInput.Controller[] hands)
        {
            var target = new SceneObject($"{sign} target", facing).Transform;
            target.LocalRotation = HandSigns.RotationOf(sign, isRight);
            return new BodyPartTarget
            {
                _targetTransform = target,
                _trackedBodyParts = hands,
                _y = true,
                _z = true,
            };
        }
    }
}
