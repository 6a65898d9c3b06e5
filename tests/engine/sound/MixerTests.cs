public sealed class MixerTests : IDisposable
{
    readonly Run _run = new();
    readonly MixRecorder _mix;

    public MixerTests()
    {
        Log.IsSilent = true;
        _mix = new MixRecorder(_run);
        // From now on the mixer waits for the decoder.
        _mix.Play(1 / 72.0);
    }

    public void Dispose() => _run.Dispose();

    /// <summary>Head-related filters that are installed on a machine would make it up to four decibels louder.</summary>
    [Fact]
    public void A_sound_straight_ahead_is_as_loud_as_its_file()
    {
        new SceneObject("Head").Add(new SoundListener());
        Sound.Play("Elevator_Arrive", Vector3.UnitZ, volume: 0.2f);
        _mix.Play(1);

        var file = MixRecorder.Decode("common/Elevator_Arrive").Take(48000);
        var gain = Power(_mix.Heard) / Power(file) / (0.2 * 0.2);
        Assert.InRange(10 * Math.Log10(gain), -1, 1);

        static double Power(IEnumerable<float> samples) => samples.Sum(static sample => (double)sample * sample);
    }
}
