namespace Engine;

/// <summary>Somebody or something to whom a click holds things out. What they don't take stays in the hand.</summary>
public interface IRecipient
{
    /// <summary>Holding things out is of use. If not, the line of keys doesn't offer it, though they may still say so.</summary>
    bool TakesByHand => true;
}

/// <summary>Notices an empty hand that the player stretches out to somebody, from afar and through glass too.</summary>
public interface IAddressee
{
    /// <summary>A click would make them speak.</summary>
    bool WouldSpeak { get; }
}

/// <summary>Those who listen in the scene.</summary>
public sealed class Addressees
{
    readonly List<IAddressee> _all = [];

    public static List<IAddressee> All => Run.Get<Addressees>()._all;
}
