/// <summary>
/// All that tells one member of the cast from another. <see cref="CharacterBuilder"/> makes the character from it.
/// <code>
/// new CharacterRow("Guard", "annex/guard") { NameTerm = "Guard_Name", Pace = 0.8f, Gestures = ["salute"] }
/// </code>
/// </summary>
/// <param name="Name">The identity, and the name of the character's object.</param>
/// <param name="ModelName">A model on the cast's skeleton. Its own clips replace shared ones of the same name.</param>
internal sealed record CharacterRow(string Name, string ModelName)
{
    public string NameTerm { get; init; } = "";

    /// <summary>The babble's sound group. Defaults to the model's.</summary>
    public string Voice
    {
        get => field ?? Rig?.Text("voice") ?? "";
        init;
    }

    /// <summary>Speed of the shared clips, 0.7 to 1.4. Defaults to the model's. The character's own clips keep their pace.</summary>
    public float Pace
    {
        get => field > 0 ? field : Rig?.Number("pace", otherwise: 1) ?? 1;
        init;
    }

    /// <summary>Scales the shared gestures and talking idles.</summary>
    public float GestureSize { get; init; } = 1;

    /// <summary>Degrees forward at rest, on top of the model's.</summary>
    public float Lean { get; init; }

    public VXPhysicsSFXManager.FootstepSubstance Footsteps { get; init; } = VXPhysicsSFXManager.FootstepSubstance.Carpet;

    /// <summary>
    /// False leaves the walk out of the graph, for a character that never walks and uses the parameter "moving" for something else.
    /// </summary>
    public bool Walks { get; init; } = true;

    /// <summary>Own clips for lines and triggers, after <see cref="CastGraph.GESTURES"/>.</summary>
    public IReadOnlyList<string> Gestures { get; init; } = [];

    /// <summary>Own clips that break the idle, besides the shared fidgets.</summary>
    public IReadOnlyList<string> Fidgets { get; init; } = ["habit"];

    /// <summary>Events to add to clips, by clip name. They call components beside the animator.</summary>
    public IReadOnlyList<(string Clip, ClipEvent Event)> Events { get; init; } = [];

    /// <summary>Adds the character's own parameters, states and layers to the shared graph.</summary>
    public Action<CastGraph>? Extend { get; init; }

    public Model Model => Model.Load(ModelName);

    public CharacterData Data => Asset(Name, name => new CharacterData { Name = name, _firstNameToken = NameTerm });

    public TalkingCharacterAnimData AnimData => Asset(Name, name => new TalkingCharacterAnimData
        {
            Name = name,
            _actionAnims = [.. CastGraph.GESTURES, .. Gestures],
            _idleAnims = CastGraph.TALK_IDLES,
        });

    ModelNode? Rig => Model.Find($"{Path.GetFileName(ModelName)}_rig");

    public static implicit operator CharacterData(CharacterRow row) => row.Data;

    /// <summary>For <see cref="Events"/>: a sound that comes from a part of the body.</summary>
    public static ClipEvent Sounds(float time, string sound, BodyReferences.Part from = BodyReferences.Part.Head) =>
        new(time, nameof(CharacterAnimEvents.PlaySoundAtBodyPart), (int)from, Text: sound);

    /// <summary>
    /// For <see cref="Events"/>: a sound of the character's voice, which is dropped while too many others of the character play.
    /// </summary>
    public static ClipEvent Says(float time, string sound) => new(time, nameof(CharacterAnimEventsAudio.PlayVO), Text: sound);
}
