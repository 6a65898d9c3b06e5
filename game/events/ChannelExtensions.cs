/// <summary>Raises what a channel keeps: an immutable list, so that a raise calls exactly those who had subscribed before it.</summary>
internal static class ChannelExtensions
{
    /// <summary>Calls every listener. An exception is logged, and the remaining listeners still run.</summary>
    /// <param name="call">Calls one listener with the values. A <c>static</c> lambda avoids allocation.</param>
    public static void RaiseEach<TListener, TValues>(this TListener? listeners, TValues values, Action<TListener, TValues> call)
        where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener, values);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target);
            }
        }
    }
}
