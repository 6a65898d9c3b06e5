using Vorlix;

/// <summary>Keeps the player's ears at his head. There is only ever one.</summary>
internal sealed class VXAudioListener : Component
{
    public static VXAudioListener? instance => Run.Get<State>().Instance.Live();

    protected override void OnCreate()
    {
        instance?.Object.Destroy();
        Run.Get<State>().Instance = this;
    }

    protected override void OnLate()
    {
        var head = VXCameraRig.instance.GetCenter();
        Transform.SetPose(head.Position, head.Rotation);
    }

    sealed class State
    {
        public VXAudioListener? Instance { get; set; }
    }
}
