/*
 * Shows one of five slides, depending on two things: the slide's number and whether the beam is
 * on. OnNext advances the number, the projector's button switches the beam, and both end in Show,
 * which sets picture and text afresh from the two.
 */
using Vorlix.InteractionSystem;

/// <summary>What new staff have to know, one slide after the other. The projector's own button darkens the screen.</summary>
internal sealed class SlideShow : Component
{
    const string CLACK = "Lever_Detent", CLICK = "Button_Press_Small";
    const float NOTCH = 20;                   // degrees from slide to slide

    const int SLIDES = 5;

    Transform _drum = null!;
    VXTouchInteractiveObject _button = null!;
    int _slide;

    public required SceneObject Projector { get; init; }
    public required SceneObject Beam { get; init; }

    /// <summary>The first slide is a picture.</summary>
    public required SceneObject First { get; init; }

    /// <summary>Where the others are written.</summary>
    public required Text Words { get; init; }

    internal readonly Listeners _Listeners = new();

    bool IsOn => Beam.ActiveSelf;

    /// <summary>
    /// The button has to exist before OnEnable subscribes to it.
    /// </summary>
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
        Words.LineSpacing = 1.2f;
        Sound.Prepare(CLACK, CLICK);
    }

    protected override void OnEnable()
    {
        _Listeners.OnNext?.Subscribe(ShowNext);
        _button.OnActivate += Switch;
    }

    protected override void OnDisable()
    {
        _Listeners.OnNext?.Unsubscribe(ShowNext);
        _button.OnActivate -= Switch;
    }

    void ShowNext()
    {
        // After the last slide comes the first: (4 + 1) % 5 = 0. It counts on while the beam is
        // off, too.
        _slide = (_slide + 1) % SLIDES;
        Sound.Strike(CLACK, _drum.Position);
        // The angle follows from the slide's number, not from where the drum is, so a press during
        // the turn adds no error.
        Tween.LocalRotation(_drum, Rotations.Euler(0, NOTCH * _slide, 0), 0.25f).Ease(Ease.OutBack);
        Show();
    }

    void Switch()
    {
        Sound.Strike(CLICK, _button.Transform.Position);
        Beam.ActiveSelf = !IsOn;
        Show();
    }

    void Show()
    {
        // Slide 0 is the picture and has no text; 1 to 4 take the terms Training_Slide_2 to
        // Training_Slide_5.
        First.ActiveSelf = IsOn && _slide == 0;
        Words.Words = IsOn && _slide > 0 ? Terms.Translate($"Training_Slide_{_slide + 1}") : "";
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnNext;
    }
}
