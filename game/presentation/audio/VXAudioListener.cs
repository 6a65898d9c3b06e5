/// <summary>Keeps the audio listener at the player's head. A new instance destroys the previous one.</summary>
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
