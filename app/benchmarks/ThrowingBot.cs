/// <summary>Benchmark input source: both hands grab and throw random items nonstop, from random directions, without allocating.</summary>
sealed class ThrowingBot : IHeadsetSource
{
    readonly List<VXPhysicsInteractiveObject> _items;
    readonly RandomSource _random = new(7);
    ThrowCycle _left,
        _right;

    public ThrowingBot(List<VXPhysicsInteractiveObject> items)
    {
        _items = items;
        foreach (var item in items)
            item.OnDeselectByInteractor.AddCallback((_, _) => ThrowCount++);

        Headset.Source = this;
    }

    /// <summary>How many times a hand has released an item.</summary>
    public int ThrowCount { get; private set; }

    /// <summary>When set, both hands open and stop moving.</summary>
    public bool IsIdle { get; set; }

    void IHeadsetSource.Poll(ref DeviceState state)
    {
        Advance(ref state.Left, ref _left);
        Advance(ref state.Right, ref _right);
    }

    void Advance(ref HandState hand, ref ThrowCycle cycle)
    {
        // The tick at which each phase ends: move above the item, descend, close the fingers, swing, release.
        const int HOVER_END = 24,
            REACH_END = 36,
            GRAB_END = 41,
            SWING_END = 57,
            CYCLE_END = 62;
        if (IsIdle)
        {
            (hand.Trigger, hand.Grip) = (0, 0);
            return;
        }

        if (cycle.Tick == 0)
            cycle = new ThrowCycle(hand.Pose, _items[_random.Range(0, _items.Count)], RandomGrip(), RandomSwing());

        cycle.Tick++;
        if (cycle.Tick <= REACH_END)
        {
            var centre = VXCameraRig
                .instance.GetTrackingVolume()
                .PointToLocal(cycle.Item.Rigidbody.transform.PointToWorld(cycle.Item.Rigidbody.centerOfMass));
            var distance =
                cycle.Tick <= HOVER_END ? 0.25f : float.Lerp(0.25f, 0.07f, (cycle.Tick - HOVER_END) / (float)(REACH_END - HOVER_END));
            var progress = Math.Min(1, cycle.Tick / (float)HOVER_END);
            var approach = Vector3.Transform(Vector3.UnitY, cycle.Grip);
            hand.Pose = new Pose(
                Vector3.Lerp(cycle.Start.Position, centre + approach * distance, progress),
                Quaternion.Slerp(cycle.Start.Rotation, cycle.Grip, progress)
            );
        }
        else if (cycle.Tick > GRAB_END)
        {
            var speedFactor = Math.Min(1, (cycle.Tick - GRAB_END) / 8f);
            hand.Pose = hand.Pose with { Position = hand.Pose.Position + cycle.Swing * (speedFactor * Time.UnscaledDelta) };
        }

        hand.Trigger = hand.Grip = cycle.Tick is > REACH_END and <= SWING_END ? 1 : 0;
        if (cycle.Tick == CYCLE_END)
            cycle.Tick = 0;
    }

    /// <summary>A random hand rotation that approaches from any side but below.</summary>
    Quaternion RandomGrip()
    {
        var approach = _random.Direction();
        return Rotations.FromTo(Vector3.UnitY, approach with { Y = MathF.Abs(approach.Y) }) * Rotations.Euler(0, _random.Range(0f, 360), 0);
    }

    /// <summary>A random throw velocity, from a light toss to full strength.</summary>
    Vector3 RandomSwing() => (_random.Direction() + new Vector3(0, 0.7f, 0)).Normalized() * _random.Range(1f, 8);

    /// <summary>One hand's current grab and throw.</summary>
    record struct ThrowCycle(Pose Start, VXPhysicsInteractiveObject Item, Quaternion Grip, Vector3 Swing)
    {
        public int Tick;
    }
}
