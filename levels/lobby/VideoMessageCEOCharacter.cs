/// <summary>
/// The CEO on the receptionist's monitor. He and his set exist only while one of his trees plays, and a camera films them.
/// </summary>
internal sealed class VideoMessageCEOCharacter : TalkingCharacter
{
    const float SLIDE_DISTANCE = 3000; // in the space of the backgrounds' parent
    const float SLIDE_TIME = 0.6f; // seconds
    const float SLIDE_STAGGER = 0.1f; // seconds
    const float HALF_SPIN_TIME = 2; // seconds

    internal required Camera _RecordingCamera;

    /// <summary>Where the CEO looks until he finds the lens.</summary>
    internal required Transform _OffScreenLocation;

    /// <summary>The key, and the two layers of the background that make way for it.</summary>
    internal required Transform _magicKeyTransform,
        _bg1,
        _bg2;

    /// <summary>The set. It must not hold the character.</summary>
    internal required SceneObject _MessageContainer;

    internal readonly Listeners _Listeners = new();

    bool _subscribedToControllers;

    public VideoMessageCEOAnim Anim { get; private set; } = null!;

    protected override void InitAnimReferences() => Anim = (VideoMessageCEOAnim)_Anim;

    protected override void OnCreate()
    {
        // Ahead of the animator wrapper, whose parameters would be lost on a character that is still hidden.
        SubscribeToTrees(true);
        base.OnCreate();
        _RecordingCamera.Enabled = false;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        SubscribeToTrees(true);
        Hear(_Listeners.OnLookAtCamera, LookAtCamera);
        Hear(_Listeners.OnShowMagicKey, ShowMagicKey);
        Hear(_Listeners.OnHideMagicKey, HideMagicKey);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SubscribeToTrees(false);
    }

    protected override void DetermineStartingVisibility() => ShowSet(false);

    static void Slide(Transform background, float x, float delay)
    {
        Tween.Kill(background);
        Tween.LocalX(background, x, SLIDE_TIME).Ease(Ease.OutQuad).Delay(delay);
    }

    void SubscribeToTrees(bool subscribe)
    {
        if (subscribe == _subscribedToControllers)
            return;

        _subscribedToControllers = subscribe;
        foreach (var tree in _TextTrees)
        {
            if (subscribe)
            {
                tree.OnTreeStarted.AddCallback(StartRecording);
                tree.OnTreeComplete.AddCallback(StopRecording);
            }
            else
            {
                tree.OnTreeStarted.RemoveCallback(StartRecording);
                tree.OnTreeComplete.RemoveCallback(StopRecording);
            }
        }
    }

    void StartRecording(TextTreeData _)
    {
        ShowSet(true);
        // The last showing may have been broken off with the key in the picture.
        HideMagicKey();
        LookAt?.OverrideTargetInstant(_OffScreenLocation);
        LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
        _RecordingCamera.Enabled = true;
    }

    void StopRecording(TextTreeData _)
    {
        _RecordingCamera.Enabled = false;
        LookAt?.SetLookingAtPlayer(false);
        ShowSet(false);
    }

    void ShowSet(bool isShown)
    {
        _MessageContainer.ActiveSelf = isShown;
        ToggleVisibility(isShown);
    }

    void LookAtCamera() => LookAt?.OverrideTarget(_RecordingCamera.Transform);

    void ShowMagicKey()
    {
        _magicKeyTransform.Object.ActiveSelf = true;
        Tween
            .RotateBy(_magicKeyTransform, Vector3.UnitY, 180, HALF_SPIN_TIME)
            .Ease(Ease.Linear)
            .Loops(Tween.INFINITE, LoopKind.Incremental);
        ToggleRenderers(false);
        Slide(_bg1, SLIDE_DISTANCE, SLIDE_STAGGER);
        Slide(_bg2, SLIDE_DISTANCE, 0);
    }

    void HideMagicKey()
    {
        Tween.Kill(_magicKeyTransform);
        _magicKeyTransform.Object.ActiveSelf = false;
        ToggleRenderers(true);
        Slide(_bg1, 0, 0);
        Slide(_bg2, 0, SLIDE_STAGGER);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnLookAtCamera,
            OnShowMagicKey,
            OnHideMagicKey;
    }
}

internal sealed class VideoMessageCEOAnim : TalkingCharacterAnim;

internal sealed class VideoMessageCEOAnimEvents : CharacterAnimEventsBase<VideoMessageCEOCharacter>;
