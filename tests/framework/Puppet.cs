/// <summary>A headset that is exactly as a test wants it, from one tick to the next.</summary>
sealed class Puppet : IHeadsetSource
{
    public DeviceState State = DeviceState.Standing;

    public Puppet() => Headset.Source = this;

    void IHeadsetSource.Fill(ref DeviceState state) => state = State;
}
