/// <summary>
/// A level's way to the daycare. It takes a creature while a hand holds its door, and sends it off when the door has come to rest.
/// </summary>
internal sealed class ZedAveveChute : Component
{
    public static readonly Color DARK_COLOR = new(0.15f, 0.15f, 0.15f, 1);

    const float STEAM_FADE_TIME = 0.25f; // seconds

    internal required AnchoredInteractiveObject _Door;

    /// <summary>Accepts only while it is activated.</summary>
    internal required ItemAttachPoint _AttachPoint;

    /// <summary>Forward means locked.</summary>
    internal required TriggeredObjectBase _IndicatorLight;

    internal required Renderer _SteamRenderer;

    /// <summary>What lies in the door's shade, and darkens as it shuts.</summary>
    internal required Renderer _DoorRenderer;

    /// <summary>Where stars burst out once a creature has gone. By default the mouth.</summary>
    internal Transform? _StarsPlace;

    internal float _processingTime = 1.5f; // seconds
    internal bool _startLocked;
    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    Vector3 _startingLocalPos;
    float _steamVisibility;

    /// <summary>Runs when any chute has finished with a creature.</summary>
    public static VXCallback<ZedAveveBase> OnDuvuvDeposited => Run.Get<State>().Deposited;

    /// <summary>Reports the movement amount of any chute's door, and its normalized value.</summary>
    public static VXCallback<float, float> OnChuteDoorMove => Run.Get<State>().DoorMove;

    /// <summary>How much light gets past a door at this normalized opening, from 0 to 1.</summary>
    public static float BrightnessAt(float opening) => Math.Min(1, opening / 0.75f);

    public void SetLocked(bool locked)
    {
        _Door.SetCanBeSelected(!locked);
        VXAudioManager.PlaySound3DAtTransform(locked ? "DuvuvChute_Lock" : "DuvuvChute_Ding", _IndicatorLight.Transform);
        if (locked)
            _IndicatorLight.PlayForward();
        else
            _IndicatorLight.PlayReverse();
    }

    protected override void OnCreate()
    {
        SetSteamVisibility(0);
        _SteamRenderer.Enabled = false;
        _startingLocalPos = Transform.LocalPosition;
    }

    protected override void OnEnable()
    {
        Hear(_Door.OnSettle, OnDoorSettled);
        Hear(_Door.OnMove, OnDoorMoved);
        Hear(_Door.OnSelectByInteractor, OnDoorGrabbed);
        Hear(_Door.OnDeselectByInteractor, OnDoorReleased);
        Hear(_Listeners.OnLocked, Lock);
        Hear(_Listeners.OnUnlocked, Unlock);
    }

    protected override void OnStart()
    {
        if (_startLocked)
            Lock();
    }

    void Lock() => SetLocked(true);

    void Unlock() => SetLocked(false);

    void OnDoorGrabbed(VXInteractiveObjectBase door, VXInteractorBase hand) => _AttachPoint.Activate();

    void OnDoorReleased(VXInteractiveObjectBase door, VXInteractorBase hand) => _AttachPoint.Deactivate();

    void OnDoorMoved(float movement, float normalized)
    {
        OnChuteDoorMove.Run(movement, normalized);
        _DoorRenderer.Color = Color.Lerp(DARK_COLOR, Color.WHITE, BrightnessAt(normalized));
    }

    void OnDoorSettled(int location)
    {
        if (!_AttachPoint.HasMaxObjectsAttached || _AttachPoint.AttachedItem?.Object.Get<ZedAveveBase>() is not { } creature)
            return;

        creature.SetState(ZedAveveBase.State.Deposited);
        StartRoutine(Process(creature));
    }

    IEnumerator Process(ZedAveveBase creature)
    {
        SetLocked(true);
        creature.Object.ActiveSelf = false;
        var endTime = Time.UnscaledNow + _processingTime;
        FadeSteam(isOn: true);
        VXAudioManager.PlaySound3DAtTransform("DuvuvChute_Process", Transform);
        var rattle = Tween.ShakePosition(Transform, new Vector3(0.005f), _processingTime, vibrato: 24);
        yield return VXYielders.WaitForSeconds(_processingTime * 0.1f);

        var purr = VXAudioManager.PlaySound3DAtTransform("zedAveve_purr_muffled", Transform);
        yield return VXYielders.WaitForSeconds(0.8f);

        VXAudioManager.PlaySound3DAtTransform("DuvuvChute_Suction", Transform);
        purr?.FadeOut(0.2f);
        while (Time.UnscaledNow < endTime)
            yield return null;

        FadeSteam(isOn: false);
        rattle.Kill();
        Transform.LocalPosition = _startingLocalPos;
        // The player looks down at the lid, and would miss praise from anywhere else.
        Effects.Spawn(Effects.StarBurst, (_StarsPlace ?? _AttachPoint.Transform).Position);
        OnDuvuvDeposited.Run(creature);
        _Delegates.OnDuvuvDeposited?.Invoke();
        SetLocked(false);
    }

    void FadeSteam(bool isOn)
    {
        Tween.Kill(_SteamRenderer);
        _SteamRenderer.Enabled = true;
        Tween
            .Value(_steamVisibility, isOn ? 1 : 0, STEAM_FADE_TIME, SetSteamVisibility)
            .Ease(Ease.Linear)
            .Target(_SteamRenderer)
            .OnComplete(() => _SteamRenderer.Enabled = isOn);
    }

    void SetSteamVisibility(float visibility) => _SteamRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, _steamVisibility = visibility);

    internal sealed class Listeners
    {
        public BasicEventData? OnLocked,
            OnUnlocked;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnDuvuvDeposited;
    }

    sealed class State
    {
        public VXCallback<ZedAveveBase> Deposited { get; } = new();
        public VXCallback<float, float> DoorMove { get; } = new();
    }
}
