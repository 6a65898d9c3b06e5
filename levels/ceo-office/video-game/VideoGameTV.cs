/// <summary>The television that shows the <see cref="VideoGame"/>, as its <see cref="VideoGameCamera"/> sees it.</summary>
internal sealed class VideoGameTV : StateMachine
{
    internal required VXInstanceIDData _VideoGameCameraID;
    internal required Renderer _ScreenRenderer;

    /// <summary>The television's art.</summary>
    internal required SceneObject _Container;

    internal readonly Listeners _Listeners = new();

    VideoGameCamera _VideoGameCamera = null!;
    Material _screenMat = null!;
    float _currentVisibility;

    public enum State
    {
        Invisible = 0,
        Visible = 1,
    }

    /// <summary>How bright the picture is, from 0 to 1.</summary>
    public float ScreenVisibility => _currentVisibility;

    /// <summary>
    /// Switches the television's art only. The picture's brightness is separate and follows the
    /// console's power.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        _Container.ActiveSelf = stateIndex == (int)State.Visible;
    }

    /// <summary>
    /// Also called by the tween at each step, so the field holds the brightness reached so far.
    /// </summary>
    public void SetScreenVisibility(float visibility)
    {
        _currentVisibility = visibility;
        _ScreenRenderer.SetInstancedProperty(ShaderProps.COLOR, Color.Lerp(Color.BLACK, Color.WHITE, visibility));
        // Lets the dark glass through: a black picture would look like a hole.
        _ScreenRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _VideoGameCamera = VXInstanceIDManager.GetComponentOnObject<VideoGameCamera>(_VideoGameCameraID)!;
        // A copy, because OnStart writes the game's texture into the material, and other renderers
        // with the same one would show it too.
        _ScreenRenderer.Material = _screenMat = _ScreenRenderer.Material.Copy();
        SetScreenVisibility(0);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnConsolePowerUpdated, OnConsolePowerUpdated);
        // The ending brings the television into view without any change of power.
        Hear(CEOCharacter.OnEndingScenarioStart, Appear);
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Needs the camera and the material's copy, which OnCreate has set.
        _screenMat.Properties.Set(ShaderProps.MAIN_TEX, _VideoGameCamera.RuntimeRT);
    }

    void Appear() => SetState((int)State.Visible);

    void OnConsolePowerUpdated(bool isPowered)
    {
        // Ends a fade still under way, or two would write the brightness at once. The new one
        // starts from where that stopped.
        Tween.Kill(Id);
        // Being speed based, the 1 is a change per second and not a duration: from 0.3 up to 1
        // takes 0.7 s.
        Tween.Value(_currentVisibility, isPowered ? 1 : 0, 1, SetScreenVisibility).SpeedBased().Ease(Ease.OutSine).Id(Id);
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnConsolePowerUpdated;
    }
}
