using Vorlix.InteractionSystem;

/// <summary>
/// Lets a loose thing be heard. It knocks where it lands, by what it is made of and how fast it came, and scrapes while it slides.
/// </summary>
public sealed class Clatter : Component
{
    // Metres a second.
    const float SOFTEST_KNOCK = 0.15f;
    const float LOUDEST_KNOCK = 3;
    const float SLOWEST_SLIDE = 0.05f;
    const float FASTEST_SLIDE = 0.9f;

    // Things are put down into their places while a room begins; nobody wants to hear that.
    const float QUIET_START = 0.3f;

    // A thing that rattles to a stop touches the table many times a second.
    const float PAUSE = 0.07f;

    static readonly (string Surface, string Knock, string Touch, string? Slide)[] _sounds =
    [
        ("Generic", "Collide_Generic", "Grab_Generic", "Drag_Wood_Loop"),
        ("Wood", "Collide_Wood_Light", "Grab_Wood_Light", "Drag_Wood_Loop"),
        ("Metal_Light", "Collide_Metal_Light", "Grab_Metal_Light", "Drag_Metal_Loop"),
        ("Plastic", "Collide_Plastic", "Grab_Plastic", "Drag_Plastic_Loop"),
        ("Glass_Light", "Collide_Glass_Light", "Grab_Glass_Light", "Drag_Stone_Loop"),
        ("Stone", "Collide_Stone", "Grab_Stone", "Drag_Stone_Loop"),
        ("Cardboard", "Collide_Cardboard", "Grab_Cardboard", "Drag_Cardboard_Loop"),
        ("Clothing", "Collide_Clothing", "Grab_Clothing", null),
        ("Goop", "Collide_Goop", "Grab_Goop", null),
    ];

    Voice? _slide;
    float _fastestSlip, _slip;
    float _lastKnock;

    /// <summary>What it says to every touch, for things that have more to say than their surface.</summary>
    public string? Cry { get; init; }

    Body Body => Object.Get<Body>()!;

    // The sounds were made by things of 200 grams. A coin clinks higher, a pot lower.
    float Pitch => MathF.Pow(0.2f / Body.Mass, 0.12f);

    /// <summary>It comes to sit in its place, which holds it as softly as a hand.</summary>
    /// <param name="delay">Seconds until then.</param>
    public void Seat(float delay)
    {
        var voice = Sound.PlayAttached(Cry ?? SoundsOf(Object.GetInChildren<Collider>()!.Surface).Touch, Transform, 0.4f, delay: delay);
        voice?.Pitch *= Pitch;
    }

    protected override void OnStart()
    {
        Object.Get<VXInteractiveObjectBase>()?.OnSelectByInteractor.AddCallback(PlayGrab);
        // Or the first knock would have to wait for its file.
        foreach (var collider in Object.GetAllInChildren<Collider>())
        {
            var (_, knock, touch, slide) = SoundsOf(collider.Surface);
            Sound.Preload(Cry ?? knock, Cry ?? touch);
            if (slide is not null)
                Sound.Preload(slide);
        }
    }

    /// <summary>A hand closes around it.</summary>
    void PlayGrab(VXInteractiveObjectBase thing, VXInteractorBase hand)
    {
        Sound.PlayOneShot(Cry ?? SoundsOf(Object.GetInChildren<Collider>()!.Surface).Touch, Transform.Position, 0.6f, Pitch);
    }

    protected override void OnContactEnter(in Contact contact)
    {
        var speed = MathF.Abs(Vector3.Dot(contact.RelativeVelocity, contact.Normal));
        if (speed < SOFTEST_KNOCK || Time.SinceLoad < QUIET_START || Time.Now - _lastKnock < PAUSE)
            return;

        _lastKnock = Time.Now;
        var (_, knock, touch, _) = SoundsOf(contact.Own.Surface);
        // A glove damps what it touches, a carpet what falls on it.
        var isSoft = contact.Other.Surface is "Carpet" or "Clothing";
        var volume = Math.Min(1, speed / LOUDEST_KNOCK) * (isSoft ? 0.5f : 1);
        Sound.PlayOneShot(Cry ?? (contact.IsWithHand() ? touch : knock), contact.Point, volume, Pitch, isSoft ? 1400 : Voice.NO_LOW_PASS);
    }

    protected override void OnContactStay(in Contact contact)
    {
        // Only what carries it makes it scrape, not the hand that pushes.
        if (contact.Normal.Y < 0.5f)
            return;

        var arm = contact.Point - Transform.PointToWorld(Body.CentreOfMass);
        var slip = Body.Velocity + Vector3.Cross(Body.AngularVelocity, arm) - (contact.Body?.Velocity ?? Vector3.Zero);
        _fastestSlip = Math.Max(_fastestSlip, Vectors.ProjectOnPlane(slip, contact.Normal).Length());
    }

    protected override void OnTick()
    {
        if (_slip == 0 && _fastestSlip < SLOWEST_SLIDE)
        {
            _fastestSlip = 0;
            return;
        }

        _slip = float.Lerp(_slip, _fastestSlip, 0.25f);
        _fastestSlip = 0;
        if (_slip < SLOWEST_SLIDE)
        {
            _slip = 0;
            _slide?.FadeOutAndRelease();
            _slide = null;
            return;
        }

        if (_slide is null && SoundsOf(Object.GetInChildren<Collider>()!.Surface).Slide is { } loop)
            _slide = Sound.PlayAttached(loop, Transform, volume: 0);

        var pace = Math.Min(1, _slip / FASTEST_SLIDE);
        _slide?.Volume = pace;
        _slide?.Pitch = Pitch * (0.8f + 0.35f * pace);
    }

    protected override void OnDisable()
    {
        _slide?.FadeOutAndRelease();
        _slide = null;
    }

    static (string Surface, string Knock, string Touch, string? Slide) SoundsOf(string surface)
    {
        foreach (var sounds in _sounds)
        {
            if (sounds.Surface == surface)
                return sounds;
        }

        return _sounds[0];
    }
}
