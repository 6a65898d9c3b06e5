using static Vorlix.VXInput;

namespace Vorlix.Input;

/// <summary>Offset from a controller's tracked pose to its hand model.</summary>
internal record struct HandTrackingOffsets
{
    public Vector3 positionOffset;

    /// <summary>Euler angles.</summary>
    public Vector3 rotationOffset;
}

/// <summary>
/// Describes one controller model: its raw buttons, their virtual button mappings, and the buttons that drive finger poses. A settings
/// file can override the mappings.
/// </summary>
/// <typeparam name="T">The SDK's raw button enum.</typeparam>
internal abstract class VXControllerBase<T>(string name, VRController model, string fileName, Controller type, bool supportsRumble)
    where T : struct, Enum
{
    protected Controller type = type;
    protected T[]? thumbPoseButtons,
        indexPoseButtons,
        middlePoseButtons,
        ringPoseButtons,
        pinkyPoseButtons,
        gripPoseButtons;
    protected List<ButtonDef<T>> loadedButtonDefs = [];
    protected ButtonLookupTable<T> lookupTable = [];
    protected HandTrackingOffsets trackingOffsets;
    protected bool loaded;

    readonly Dictionary<Finger, float> _cachedFingerValues = [];

    /// <summary>Rumble was requested since the last tick. It stops unless it is requested again.</summary>
    public bool IsRumbling { get; private set; }

    public string GetName() => name;

    public virtual VRController GetModel() => model;

    public string GetFileName() => fileName;

    public Controller GetControllerType() => type;

    public bool HasRumbleSupport() => supportsRumble;

    /// <summary>Whether the controller tracks every hand joint. No supported controller does.</summary>
    public virtual bool SupportsSkeletalTracking() => false;

    public HandTrackingOffsets GetTrackingOffsets() => trackingOffsets;

    /// <summary>Whether the button mappings have been loaded.</summary>
    public bool IsLoaded() => loaded;

    /// <summary>The default button definitions, in the order that the mapping file indexes them.</summary>
    public abstract List<ButtonDef<T>> GetDefaultDefs();

    public List<ButtonDef<T>> GetLoadedButtonDefs() => loadedButtonDefs;

    public ButtonLookupTable<T> GetLookupTable() => lookupTable;

    /// <summary>The raw buttons that drive a finger's pose, or null if there are none.</summary>
    public T[]? GetFingerButtons(Finger finger) =>
        finger switch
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

    /// <summary>The finger's curl as cached in this tick, or -1.</summary>
    public float GetCachedFingerValue(Finger finger) => _cachedFingerValues.GetValueOrDefault(finger, -1);

    public void SetCachedFingerValue(Finger finger, float value)
    {
        if (finger is (>= Finger.Thumb and <= Finger.Pinky) or Finger.Grip)
            _cachedFingerValues[finger] = value;
    }

    public void ClearCachedFingerValues() => _cachedFingerValues.Clear();

    /// <summary>Loads the button mappings. Each concrete controller calls it from its constructor.</summary>
    protected virtual void Initialize()
    {
        trackingOffsets = GetDefaultTrackingOffsets();
        SetFingerPoseButtons();
        // The grip curls the middle, ring and little fingers, unless the controller senses them separately.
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
