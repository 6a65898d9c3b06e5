using static Vorlix.VXInput;

namespace Vorlix.Input;

/// <summary>How far the model of a hand is from where its controller says it is.</summary>
internal record struct HandTrackingOffsets
{
    public Vector3 positionOffset;

    /// <summary>Euler angles.</summary>
    public Vector3 rotationOffset;
}

/// <summary>
/// One kind of controller as the SDK of its maker sees it: its buttons, the roles they play, and those that tell how the fingers
/// lie. The settings may have a file of its name that gives the buttons other roles.
/// </summary>
/// <typeparam name="T">The SDK's own buttons.</typeparam>
internal abstract class VXControllerBase<T>(string name, VRController model, string fileName, Controller type, bool supportsRumble) where T : struct, Enum
{
    protected Controller type = type;
    protected T[]? thumbPoseButtons, indexPoseButtons, middlePoseButtons, ringPoseButtons, pinkyPoseButtons, gripPoseButtons;
    protected List<ButtonDef<T>> loadedButtonDefs = [];
    protected ButtonLookupTable<T> lookupTable = [];
    protected HandTrackingOffsets trackingOffsets;
    protected bool loaded;

    readonly Dictionary<Finger, float> _cachedFingerValues = [];

    /// <summary>Somebody has asked for it since the last tick. If nobody does so again, the shaking ends.</summary>
    public bool IsRumbling { get; private set; }

    public string GetName() => name;

    public virtual VRController GetModel() => model;

    public string GetFileName() => fileName;

    public Controller GetControllerType() => type;

    public bool HasRumbleSupport() => supportsRumble;

    /// <summary>Whether it feels every joint of the hand. None of those we know does.</summary>
    public virtual bool SupportsSkeletalTracking() => false;

    public HandTrackingOffsets GetTrackingOffsets() => trackingOffsets;

    /// <summary>Its buttons have their roles.</summary>
    public bool IsLoaded() => loaded;

    /// <summary>The buttons as they are built in, in the order that the settings file counts them in.</summary>
    public abstract List<ButtonDef<T>> GetDefaultDefs();

    public List<ButtonDef<T>> GetLoadedButtonDefs() => loadedButtonDefs;

    public ButtonLookupTable<T> GetLookupTable() => lookupTable;

    /// <summary>The buttons that tell how a finger lies, or null if none does.</summary>
    public T[]? GetFingerButtons(Finger finger) => finger switch
    {
        Finger.Thumb => thumbPoseButtons,
        Finger.Index => indexPoseButtons,
        Finger.Middle => middlePoseButtons,
        Finger.Ring => ringPoseButtons,
        Finger.Pinky => pinkyPoseButtons,
        Finger.Grip => gripPoseButtons,
        _ => null,
    };

    public void SetRumbling(bool on) => IsRumbling = on;

    /// <summary>What was found out about the finger in this tick, or -1.</summary>
    public float GetCachedFingerValue(Finger finger) => _cachedFingerValues.GetValueOrDefault(finger, -1);

    public void SetCachedFingerValue(Finger finger, float value)
    {
        if (finger is (>= Finger.Thumb and <= Finger.Pinky) or Finger.Grip)
            _cachedFingerValues[finger] = value;
    }

    public void ClearCachedFingerValues() => _cachedFingerValues.Clear();

    /// <summary>Called by each kind once it knows its own name.</summary>
    protected virtual void Initialize()
    {
        trackingOffsets = GetDefaultTrackingOffsets();
        SetFingerPoseButtons();
        // One button closes the three lower fingers, unless the controller can tell them apart.
        middlePoseButtons ??= gripPoseButtons;
        ringPoseButtons ??= gripPoseButtons;
        pinkyPoseButtons ??= gripPoseButtons;
        loadedButtonDefs = LoadButtonDefs(GetDefaultDefs(), fileName);
        lookupTable = NewLookupTableFromDefs(loadedButtonDefs);
        loaded = true;
    }

    protected virtual HandTrackingOffsets GetDefaultTrackingOffsets() => default;

    protected virtual void SetFingerPoseButtons() { }
}
