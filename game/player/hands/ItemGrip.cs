/// <summary>
/// How an item sits in a hand, however it was picked up: upright, pointing ahead, and low on its hand pose against the palm.
/// Every <see cref="Item"/> has one unless it authors hand poses alone. <see cref="HandPoses.HeldBy"/> authors another.
/// </summary>
internal sealed class ItemGrip : Component
{
    // Metres, at the hand's own scale.
    const float HALF_PALM_WIDTH = 0.045f;
    const float MAX_GRIP_HEIGHT = 0.12f;
    const float BULKY_DEPTH = 0.24f; // an item that is deeper would reach the player's face
    const float BULKY_OVERHANG = 0.09f; // how far a bulky item stands out behind and above the palm

    /// <summary>An item is long if its depth is this many times its width and its height.</summary>
    const float LONG_RATIO = 2.2f;

    /// <summary>The share of a tall item's height at which it is held.</summary>
    const float GRIP_HEIGHT = 0.3f;

    /// <summary>Rays across the item, in each of the rows that the three fingers lie in.</summary>
    const int RAYS_PER_ROW = 9;

    /// <summary>Metres. Seen from this far, a collider's closest point is its outermost.</summary>
    const float FAR = 20;

    /// <summary>The item's own directions that point up and ahead while it is carried.</summary>
    internal Vector3 _up = Vector3.UnitY,
        _ahead = Vector3.UnitZ;

    /// <summary>Degrees by which the item is turned towards the other hand, so that it shows beside the fist.</summary>
    internal float _inwardTurn;

    /// <summary>
    /// The world poses of a hand that holds the item where the item is now. Its model may be turned to lie flat on the item.
    /// </summary>
    public (Pose Hand, Pose Model) FindHandPose(VXHandPose pose, HavrelHand hand)
    {
        var turn = Rotations.Euler(0, hand.IsRight ? _inwardTurn : -_inwardTurn, 0);
        var upright = new Pose(pose.Transform.Position, Quaternion.Normalize(Transform.Rotation * Rotations.Look(_ahead, _up) * turn));
        var rotation = upright.Rotation * CarryGrip.HandRotation(hand.IsRight);
        var scale = hand.Transform.Scale.X;
        var (bottom, top) = Extents(pose, upright.Up);
        var (near, far) = Extents(pose, upright.Forward);
        var (left, right) = Extents(pose, upright.Right);

        // A bulky item is taken by its side, near the top and the player. So is a long one, or the hand would close over its tip.
        if (far - near > Math.Min(BULKY_DEPTH * scale, LONG_RATIO * Math.Max(right - left, top - bottom)))
        {
            var outwards = hand.IsRight ? upright.Right : -upright.Right;
            var level = upright.ToParent(
                new Vector3(
                    0,
                    Math.Max((bottom + top) / 2, top - BULKY_OVERHANG * scale),
                    near + Math.Min(BULKY_OVERHANG * scale, (far - near) / 4)
                )
            );
            var side = pose.ClosestPointOnCollider(level + outwards * (Extents(pose, outwards).Max + 0.01f));
            return (PalmAt(side, rotation), PalmAt(side, Rotations.Look(upright.Forward, outwards)));
        }

        var height =
            bottom
            + Math.Min((top - bottom) / 2, Math.Clamp((top - bottom) * GRIP_HEIGHT, HALF_PALM_WIDTH * scale, MAX_GRIP_HEIGHT * scale));
        var handshake = PalmAt(FindContact(pose, rotation, upright.Up * height, upright.Up * (0.6f * HALF_PALM_WIDTH * scale)), rotation);
        return (handshake, handshake);

        Pose PalmAt(Vector3 point, Quaternion facing) =>
            new(point - Vector3.Transform(hand.PalmLocation.LocalPosition * scale, facing), facing);
    }

    /// <summary>Where a palm comes to rest: on whatever stands out most in three rows, and in the middle of a flat side.</summary>
    /// <param name="pose">The surface.</param>
    /// <param name="handRotation">The hand's world rotation.</param>
    /// <param name="middleRow">The offset of the middle row from the hand pose.</param>
    /// <param name="rowSpacing">The offset from one row to the next.</param>
    static Vector3 FindContact(VXHandPose pose, Quaternion handRotation, Vector3 middleRow, Vector3 rowSpacing)
    {
        var hand = new Pose(pose.Transform.Position + middleRow, handRotation);
        var (heel, tip) = Extents(pose, hand.Forward);
        var (middle, outermost) = ((heel + tip) / 2, Extents(pose, hand.Up).Max);
        var (best, contact) = (float.NegativeInfinity, new Vector3(0, outermost, middle));
        for (var row = -1; row <= 1; row++)
        {
            for (var ray = 0; ray < RAYS_PER_ROW; ray++)
            {
                var start = new Vector3(0, outermost + 0.01f, float.Lerp(heel, tip, (ray + 0.5f) / RAYS_PER_ROW));
                if (!pose.RaycastAgainstCollider(hand.ToParent(start) + row * rowSpacing, -hand.Up, FAR, out var hit))
                    continue;

                var score = -hit.Distance - 0.02f * MathF.Abs(start.Z - middle);
                if (score > best)
                    (best, contact) = (score, start with { Y = start.Y - hit.Distance });
            }
        }

        return hand.ToParent(contact);
    }

    /// <summary>How far the surface reaches along an axis, measured from the hand pose.</summary>
    static (float Min, float Max) Extents(VXHandPose pose, Vector3 axis)
    {
        var origin = pose.Transform.Position;
        return (
            Vector3.Dot(pose.ClosestPointOnCollider(origin - axis * FAR) - origin, axis),
            Vector3.Dot(pose.ClosestPointOnCollider(origin + axis * FAR) - origin, axis)
        );
    }
}
