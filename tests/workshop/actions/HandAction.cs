/// <summary>A kind of action that some floor asks of the hands.</summary>
/// <param name="Place">The teleport point of a station in the workshop where it can be done.</param>
/// <param name="Gauges">The labels of the gauges that it lights, in alphabetical order. It must light no others.</param>
internal sealed record HandAction(string Place, string[] Gauges, Action<HandTrial> Play);
