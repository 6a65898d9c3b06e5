/// <summary>A headset source whose state a test sets directly, tick by tick.</summary>
sealed class FakeHeadset : IHeadsetSource
{
    public DeviceState State = DeviceState.Standing;

    public FakeHeadset() => Headset.Source = this;

    void IHeadsetSource.Poll(ref DeviceState state) => state = State;
}
