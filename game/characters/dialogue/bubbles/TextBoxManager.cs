/// <summary>Lends speech bubbles and tutorial graphics, and chooses the artwork for the controller in use.</summary>
internal sealed class TextBoxManager : VXGameManagerBase
{
    const int POOL_SIZE = 3;

    internal required Template _textBoxPrefab,
        _tutorialBoxPrefab;
    internal required TextBoxSkinData _defaultSkin;
    internal IReadOnlyList<TutorialGraphicSet> _tutorialGraphicSets = [];

    readonly List<TextBox> _textBoxes = [];
    readonly List<TutorialGraphicBox> _tutorialBoxes = [];
    TextBox? _focusedTextBox;

    /// <summary>The button that a tutorial graphic teaches. The values are those of <see cref="VXInput.Button"/>.</summary>
    public enum HVLAction
    {
        None = 0,
        Teleport = 256,
        Grab = 1,
        Cancel = 512,
        Options = 32,
        Joystick = 131072,
    }

    public static TextBoxManager? instance => RunState.Instance.Live();

    static State RunState => Run.Get<State>();

    /// <summary>All bubbles, whether lent or not.</summary>
    public static IReadOnlyList<TextBox> TextBoxes => instance?._textBoxes ?? [];

    public static bool IsAnybodyTalking => instance?._textBoxes.Exists(static box => box.IsControlled()) ?? false;

    /// <summary>When somebody last began a line.</summary>
    public static float LastLineTime => RunState.LastLineTime;

    public static void NoteLine() => RunState.LastLineTime = Time.Now;

    public static TextBoxSkinData GetDefaultSkin() =>
        instance?._defaultSkin ?? (RunState.SkinWithoutManager ??= TextBoxSkinData.Standard());

    /// <summary>Null without a manager. The bubble counts as lent once it has its controller.</summary>
    public static TextBox? GetTextBox()
    {
        var textBox = Lend(instance?._textBoxes, instance?._textBoxPrefab, static box => box.IsControlled());
        textBox?.Object.ActiveSelf = true;
        return textBox;
    }

    /// <summary>The box stays its owner's for as long as that lives.</summary>
    public static TutorialGraphicBox? GetTutorialGraphicBox(Component owner)
    {
        var box = Lend(instance?._tutorialBoxes, instance?._tutorialBoxPrefab, static box => box.IsControlled());
        box?.Owner = owner;
        return box;
    }

    public static void DespawnTextBox(TextBox textBox)
    {
        ClearFocus(textBox);
        textBox.Release();
        textBox.Object.ActiveSelf = false;
    }

    public static void DespawnTutorialBox(TutorialGraphicBox box)
    {
        box.Object.ActiveSelf = false;
        if (instance is { } manager)
            box.Transform.SetParent(manager.Transform, keepWorldPose: false);
    }

    /// <summary>
    /// Only the focused bubble hears gestures; with none, all do. Lines that wait in other bubbles are out of sight meanwhile.
    /// </summary>
    public static void SetFocusedTextBox(TextBox? textBox)
    {
        // Logged here rather than in IsTextBoxFocused, which icons call at each report of a thumb.
        if (textBox is not null)
            Log.Info($"focused text box is {textBox}");

        if (instance is not { } manager)
            return;

        manager._focusedTextBox = textBox;
        foreach (var other in manager._textBoxes)
            other.SetAside(textBox is not null && other != textBox);
    }

    public static void ClearFocus(TextBox textBox)
    {
        if (instance?._focusedTextBox == textBox)
            SetFocusedTextBox(null);
    }

    public static bool IsTextBoxFocused(TextBox textBox) => (instance?._focusedTextBox ?? textBox) == textBox;

    /// <summary>
    /// A model without artwork keeps what was chosen before, else gets that of its headset's usual controller, else none.
    /// </summary>
    public static void SetControllerGraphicData(VRController model)
    {
        var before = RunState.ActiveGraphicData;
        RunState.ActiveGraphicData = FindGraphicData(model)
            ?? RunState.ActiveGraphicData
            ?? FindGraphicData(
                VXSettings.GetHeadsetFamily() switch
                {
                    VRFamily.HTC => VRController.ViveController,
                    VRFamily.Valve => VRController.ValveIndexController,
                    VRFamily.Sony => VRController.PlayStationMove,
                    VRFamily.Windows => VRController.WMRController,
                    _ => VRController.OrvaneWandV2,
                }
            );
        if (RunState.ActiveGraphicData is not { } data || data == before)
            return;

        Localisation.AddSource(data.Params);
        Localisation.RefreshSources();
    }

    public static TutorialGraphicData.ButtonSet GetControllerGraphic(VXInput.Controller controller, HVLAction action)
    {
        var set = (controller == VXInput.Controller.RHandController ? RunState.ActiveGraphicData?.Right : RunState.ActiveGraphicData?.Left)
            ?? default;
        return action switch
        {
            HVLAction.Grab => set.grab,
            HVLAction.Options => set.options,
            HVLAction.Teleport => set.teleport,
            HVLAction.Cancel => set.cancel,
            HVLAction.Joystick => set.joystick,
            _ => default,
        };
    }

    protected override void Initialize()
    {
        RunState.Instance = this;
        SetControllerGraphicData(VXInput.GetControllerModel(VXInput.Controller.RHandController));
        for (var i = 0; i < POOL_SIZE; i++)
        {
            DespawnTextBox(Grow(_textBoxes, _textBoxPrefab));
            DespawnTutorialBox(Grow(_tutorialBoxes, _tutorialBoxPrefab));
        }
    }

    static TutorialGraphicData? FindGraphicData(VRController model) =>
        instance?._tutorialGraphicSets.FirstOrDefault(set => set.controller == model).data;

    static T? Lend<T>(List<T>? pool, Template? template, Predicate<T> isLent)
        where T : Component
    {
        if (pool is null || template is null)
        {
            Log.Error("TextBoxManager instance was null!");
            return null;
        }

        foreach (var pooled in pool)
        {
            if (!isLent(pooled))
                return pooled;
        }

        var added = instance!.Grow(pool, template);
        Log.Warning($"Not enough text boxes in the pool! Spawning a new one. Pool size: {pool.Count}");
        return added;
    }

    T Grow<T>(List<T> pool, Template template)
        where T : Component
    {
        pool.Add(template.Instantiate(Transform).Get<T>()!);
        return pool[^1];
    }

    public readonly record struct TutorialGraphicSet(VRController controller, TutorialGraphicData data);

    sealed class State
    {
        public TextBoxManager? Instance { get; set; }
        public TutorialGraphicData? ActiveGraphicData { get; set; }
        public TextBoxSkinData? SkinWithoutManager { get; set; }
        public float LastLineTime { get; set; } = float.NegativeInfinity;
    }
}
