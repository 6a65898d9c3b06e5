namespace Engine;

/// <summary>Somebody to whom a click holds things out. What they don't take stays in the hand.</summary>
public interface IRecipient
{
    /// <summary>A click with an empty hand makes them speak.</summary>
    bool AnswersClick { get; }
}
