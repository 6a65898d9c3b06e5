namespace Engine;

/// <summary>How a hand holds what it carries: in a handshake from behind and outside, so that the thing is between hand and eyes.</summary>
public static class CarryGrip
{
    /// <summary>The hand's rotation relative to a thing that is upright and points ahead.</summary>
    public static Quaternion HandRotation(bool isRight)
    {
        var side = isRight ? 1 : -1;
        return Rotations.Look(new Vector3(-0.5f * side, 0, 0.87f), new Vector3(0.87f * side, 0, 0.5f));
    }
}
