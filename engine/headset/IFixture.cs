namespace Engine;

/// <summary>The one way in which a fixed thing gives way to a hand.</summary>
public enum FixtureMotion
{
    /// <summary>Into its housing: a button.</summary>
    Push,

    /// <summary>Along a rail.</summary>
    Slide,

    /// <summary>Round a pivot, together with the hand: a lever.</summary>
    Hinge,

    /// <summary>On the spot, as the hand twists: a dial.</summary>
    Twist,
}

/// <summary>Something made for hands. At a desk one comes up to it by itself, and a look just past it means it.</summary>
public interface IHandTarget
{
    /// <summary>A hand can do something with it now.</summary>
    bool IsInteractable { get; }

    /// <summary>A hand has it. People feel that; at a desk it would have to be guessed from how near it is.</summary>
    bool IsHeld => false;
}

/// <summary>
/// Something that stays where it is and gives way in one manner only. People see at a glance how a lever or a dial goes. At a desk
/// there is one mouse for them all, so the thing has to say it.
/// </summary>
public interface IFixture : IHandTarget
{
    FixtureMotion Motion { get; }

    /// <summary>What it moves round, or where it is pushed. In the world.</summary>
    Vector3 Pivot { get; }

    /// <summary>What it moves along or about. In the world.</summary>
    Vector3 Axis { get; }

    /// <summary>How far it still goes from where it is, against its axis and along it: metres, or degrees if it turns.</summary>
    (float Back, float On) RemainingTravel { get; }
}
