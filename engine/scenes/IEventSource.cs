namespace Engine;

/// <summary>What listeners of this kind can subscribe to, for <see cref="Component.Hear{TListener}"/>.</summary>
public interface IEventSource<in TListener>
    where TListener : Delegate
{
    void Subscribe(TListener listener);

    void Unsubscribe(TListener listener);
}
