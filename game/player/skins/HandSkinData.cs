using static Vorlix.VXInput;

/// <summary>A skin for both of the player's hands: its model, its sounds and its clap. Subclasses change what grabs and claps do.</summary>
internal class HandSkinData : DataAsset
{
    public const string DEFAULT_CLAP_SOUND = "Hand_Clap_Single",
        DEFAULT_CLAP_VFX = "VFX-Clap";

    const float CLAP_STRENGTH = 0.5f;
    const float CLAP_LENGTH = 0.05f; // seconds

    [Term]
    internal string _nameToken = "";

    [Term]
    internal IReadOnlyList<string> _descriptionTokens = [];

    /// <summary>The model with the skinned meshes "glove_left" and "glove_right". It is first loaded when the skin is worn.</summary>
    internal string _model = "common/gloves";

    /// <summary>Null keeps the hand's default material.</summary>
    internal Material? _material;

    /// <summary>The skin's cartridge.</summary>
    internal ItemData? _cartridgeItemData;

    [SoundName]
    internal string _grabSound = "",
        _releaseSound = "",
        _clapSound = "";

    /// <summary>The name of a pooled effect. Empty for the default.</summary>
    internal string _clapVFX = "";

    internal readonly HandEvents _handEvents = new();

    public enum HandID
    {
        Left = 0,
        Right = 1,
    }

    public string NameToken => _nameToken;
    public IReadOnlyList<string> DescriptionTokens => _descriptionTokens;
    public ModelNode LeftRenderer => Model.Load(_model).Node("glove_left");
    public ModelNode RightRenderer => Model.Load(_model).Node("glove_right");
    public Material? Material => _material;
    public ItemData? CartridgeItemData => _cartridgeItemData;

    string ClapSound => _clapSound is "" ? DEFAULT_CLAP_SOUND : _clapSound;

    public ModelNode GetRenderer(Controller controller) => controller == Controller.RHandController ? RightRenderer : LeftRenderer;

    public virtual void Apply(PlayerHandRenderer leftHand, PlayerHandRenderer rightHand)
    {
        foreach (var sound in (ReadOnlySpan<string>)[_grabSound, _releaseSound, ClapSound])
        {
            if (sound is not "")
                Sound.Preload(sound);
        }

        leftHand.UpdateSkin(this);
        rightHand.UpdateSkin(this);
    }

    public virtual void Remove(PlayerHandRenderer leftHand, PlayerHandRenderer rightHand) { }

    public virtual void OnGrabButtonDown(Controller controller, Transform handTransform)
    {
        if (HandOf(controller) is not { } hand)
            return;

        PlayGrabSound(handTransform, hand);
        (hand == HandID.Right ? _handEvents.rightGrab : _handEvents.leftGrab)?.Invoke();
    }

    public virtual void OnGrabButtonUp(Controller controller, Transform handTransform)
    {
        if (HandOf(controller) is not { } hand)
            return;

        PlayReleaseSound(handTransform, hand);
        (hand == HandID.Right ? _handEvents.rightRelease : _handEvents.leftRelease)?.Invoke();
    }

    public virtual void PlayGrabSound(Transform handTransform, HandID hand) =>
        VXAudioManager.PlaySound3DFollowTransform(_grabSound, handTransform, pitch: 1)?.Release();

    public virtual void PlayReleaseSound(Transform handTransform, HandID hand) =>
        VXAudioManager.PlaySound3DFollowTransform(_releaseSound, handTransform, pitch: 1)?.Release();

    /// <summary>The effect's rotation is arbitrary, so model clap effects to look alike from all sides.</summary>
    public virtual void PlayClapVFX(Vector3 position) =>
        PoolManager.Instance?.Spawn(
            _clapVFX is "" ? DEFAULT_CLAP_VFX : _clapVFX,
            position,
            Rotations.Look(position, VXCameraRig.instance.GetCenter().Position)
        );

    public virtual void PlayClapHaptics(Controller controller) => StartRumblePulse(controller, CLAP_STRENGTH, CLAP_LENGTH);

    public virtual void PlayClapSound(Vector3 position) => VXAudioManager.PlaySound3DAtVector3(ClapSound, position, pitch: 1)?.Release();

    public virtual void PlayClap(Vector3 position)
    {
        PlayClapSound(position);
        PlayClapVFX(position);
        PlayClapHaptics(Controller.LHandController);
        PlayClapHaptics(Controller.RHandController);
    }

    /// <summary>A clap that only one hand feels.</summary>
    public virtual void PlaySlap(Controller controller, Vector3 position)
    {
        PlayClapSound(position);
        PlayClapVFX(position);
        PlayClapHaptics(controller);
    }

    /// <summary>Null for a controller that is no hand.</summary>
    protected static HandID? HandOf(Controller controller) =>
        controller switch
        {
            Controller.LHandController => HandID.Left,
            Controller.RHandController => HandID.Right,
            _ => null,
        };

    internal sealed class HandEvents
    {
        [Raises]
        public BasicEventData? leftGrab,
            rightGrab,
            leftRelease,
            rightRelease;
    }
}
