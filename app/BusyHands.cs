using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>Two hands that never rest: each goes to a thing, takes it, swings it and lets it fly. They come from everywhere and leave no garbage.</summary>
sealed class BusyHands : IHeadsetSource
{
    readonly List<VXPhysicsInteractiveObject> _things;
    readonly Dice _dice = new(7);
    Turn _left, _right;

    public BusyHands(List<VXPhysicsInteractiveObject> things)
    {
        _things = things;
        foreach (var thing in things)
            thing.OnDeselectByInteractor.AddCallback((_, _) => Throws++);

        Headset.Source = this;
    }

    /// <summary>How many times a hand has let something go.</summary>
    public int Throws { get; private set; }

    /// <summary>They let go of everything and hang.</summary>
    public bool AreIdle { get; set; }

    void IHeadsetSource.Fill(ref DeviceState state)
    {
        Advance(ref state.Left, ref _left);
        Advance(ref state.Right, ref _right);
    }

    void Advance(ref HandState hand, ref Turn turn)
    {
        // In ticks: over the thing, down to it, fingers closed, the swing with open fingers at its end.
        const int ABOVE = 24, THERE = 36, CLOSED = 41, OPEN = 57, OVER = 62;
        if (AreIdle)
        {
            (hand.Trigger, hand.Grip) = (0, 0);
            return;
        }

        if (turn.Tick == 0)
            turn = new Turn(hand.Pose, _things[_dice.Range(0, _things.Count)], DrawGrip(), DrawSwing());

        turn.Tick++;
        if (turn.Tick <= THERE)
        {
            var middle = VXCameraRig.instance.GetTrackingVolume().PointToLocal(turn.Thing.Rigidbody.transform.PointToWorld(turn.Thing.Rigidbody.centerOfMass));
            var away = turn.Tick <= ABOVE ? 0.25f : float.Lerp(0.25f, 0.07f, (turn.Tick - ABOVE) / (float)(THERE - ABOVE));
            var way = Math.Min(1, turn.Tick / (float)ABOVE);
            var back = Vector3.Transform(Vector3.UnitY, turn.Grip);
            hand.Pose = new Pose(Vector3.Lerp(turn.Start.Position, middle + back * away, way), Quaternion.Slerp(turn.Start.Rotation, turn.Grip, way));
        }
        else if (turn.Tick > CLOSED)
        {
            var pace = Math.Min(1, (turn.Tick - CLOSED) / 8f);
            hand.Pose = hand.Pose with { Position = hand.Pose.Position + turn.Swing * (pace * Time.UnscaledDelta) };
        }

        hand.Trigger = hand.Grip = turn.Tick is > THERE and <= OPEN ? 1 : 0;
        if (turn.Tick == OVER)
            turn.Tick = 0;
    }

    /// <summary>From any side but from below.</summary>
    Quaternion DrawGrip()
    {
        var back = _dice.Direction();
        return Rotations.FromTo(Vector3.UnitY, back with { Y = MathF.Abs(back.Y) }) * Rotations.Euler(0, _dice.Range(0f, 360), 0);
    }

    /// <summary>From a toss to as hard as an arm can.</summary>
    Vector3 DrawSwing() => (_dice.Direction() + new Vector3(0, 0.7f, 0)).Direction() * _dice.Range(1f, 8);

    /// <summary>What a hand is about.</summary>
    record struct Turn(Pose Start, VXPhysicsInteractiveObject Thing, Quaternion Grip, Vector3 Swing)
    {
        public int Tick;
    }
}
