/// <summary>Drives a sample by time: calls it every tick with a phase that runs from 0 to 1, again and again.</summary>
internal sealed class Metronome(float seconds, Action<float> show) : Component
{
    protected override void OnTick() => show(Time.SinceLoad / seconds % 1);
}
