/// <summary>A headset that is exactly as a test wants it, from one tick to the next.</summary>
sealed class FakeHeadset : IHeadsetSource
{
    public DeviceState State = DeviceState.Standing;

    public FakeHeadset() => Headset.Source = this;

    void IHeadsetSource.Poll(ref DeviceState state) => state = State;
}
