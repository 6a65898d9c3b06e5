/*
 * Steps through the slides, turning the projector's drum, and shows the current one only while the
 * beam is on. The OnNext event advances _slide and the projector's button toggles the beam; both
 * then call UpdateScreen, which works out the picture and text from those two states. OnRegister
 * creates the button that OnEnable subscribes to, so it has to run first.
 */
using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>The training slide show. An event advances it; the projector's own button switches it on and off.</summary>
internal sealed class SlideShow : Component
{
    [SoundName] const string CLACK = "Lever_Detent", CLICK = "Button_Press_Small";
    const float DRUM_STEP = 20;                   // degrees from slide to slide

    const int SLIDE_COUNT = 5;

    Transform _drum = null!;
    VXTouchInteractiveObject _button = null!;
    int _slide;

    public required SceneObject Projector { get; init; }
    public required SceneObject Beam { get; init; }

    /// <summary>The first slide, which is a picture.</summary>
    public required SceneObject FirstSlide { get; init; }

    /// <summary>The text that shows all other slides.</summary>
    public required Text SlideText { get; init; }

    internal readonly Listeners _Listeners = new();

    bool IsOn => Beam.ActiveSelf;

    protected override void OnRegister()
    {
        var button = Projector.Part("projector_button");
        button.Add(new Body { IsKinematic = true });
        button.SetLayer(GameLayers.INTERACTABLE);
        _button = button.Add(new VXTouchInteractiveObject { _touchIsToggle = true, _distanceToActivate = 0.07f });
    }

    protected override void OnCreate()
    {
        _drum = Projector.Part("projector_drum").Transform;
        SlideText.LineSpacing = 1.2f;
        Sound.Preload(CLACK, CLICK);
    }

    protected override void OnEnable()
    {
        _Listeners.OnNext?.Subscribe(ShowNext);
        _button.OnActivate += TogglePower;
    }

    protected override void OnDisable()
    {
        _Listeners.OnNext?.Unsubscribe(ShowNext);
        _button.OnActivate -= TogglePower;
    }

    void ShowNext()
    {
        // Wraps after the last slide: from 4, (4 + 1) % 5 gives 0, the picture. The index advances
        // even while the beam is off.
        _slide = (_slide + 1) % SLIDE_COUNT;
        VXAudioManager.PlaySound3DAtVector3(CLACK, _drum.Position)?.Release();
        // The angle comes from the index, so drum and slide agree: index 4 is at 80 degrees, and
        // the wrap targets 0 again.
        Tween.LocalRotation(_drum, Rotations.Euler(0, DRUM_STEP * _slide, 0), 0.25f).Ease(Ease.OutBack);
        UpdateScreen();
    }

    void TogglePower()
    {
        VXAudioManager.PlaySound3DAtVector3(CLICK, _button.Transform.Position)?.Release();
        Beam.ActiveSelf = !IsOn;
        UpdateScreen();
    }

    void UpdateScreen()
    {
        FirstSlide.ActiveSelf = IsOn && _slide == 0;
        // Index 0 is the picture, so the translation keys run from Training_Slide_2 to
        // Training_Slide_5.
        SlideText.Content = IsOn && _slide > 0 ? Localisation.Translate($"Training_Slide_{_slide + 1}") : "";
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnNext;
    }
}
