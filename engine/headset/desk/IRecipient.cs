namespace Engine;

/// <summary>Somebody to whom a click holds things out. What they don't take stays in the hand.</summary>
public interface IRecipient;
