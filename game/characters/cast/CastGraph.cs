using System.Collections.Immutable;

/// <summary>
/// The animator graph of the whole cast, filled with one character's clips. A row's <see cref="CharacterRow.Extend"/> adds to it:
/// <code>
/// cast.Graph.Bool("hasPhoneOut");
/// cast.Standing.State("Phone", cast.Clip("phone").Looped());
/// cast.Standing.From("Idle").To("Phone", 0.4f).If("hasPhoneOut");
/// cast.Standing.From("Phone").To("Idle", 0.4f).IfNot("hasPhoneOut");
/// </code>
/// Code and sequences drive it by a trigger for each gesture, named like its clip; "isAwake"; "canIdleBreak", which allows fidgets;
/// "isGlad", for the face between lines; and for the right mitten "isHoldingOutHand", "isHoldingItem" and "givePlayerGenericItem".
/// </summary>
internal sealed class CastGraph
{
    public static readonly ImmutableArray<string> GESTURES = ["explain", "point", "shrug", "nod", "shake", "wave", "clap", "cheer"];
    public static readonly ImmutableArray<string> TALK_IDLES = ["talk_idle_1", "talk_idle_2"];

    /// <summary>The gestures that tell how the speaker takes what the line says. The face stays so for as long as the line does.</summary>
    static readonly ImmutableArray<(string Gesture, float Glad, float Cross)> _faces =
    [
        ("nod", 0.5f, 0),
        ("wave", 0.9f, 0),
        ("clap", 1, 0),
        ("cheer", 1, 0),
        ("shake", 0, 0.6f),
    ];

    const string ACTIONS = "Talking.Talking Actions",
        IDLES = "Talking.Talking Idles";
    const float FADE = 0.25f; // seconds

    readonly Model _shared = Model.Load("cast/clips");
    readonly CharacterRow _row;

    public CastGraph(CharacterRow row)
    {
        _row = row;
        Base = Graph.Layer("Base Layer");
        Mouth = Graph.Layer("Mouth", weight: 0);
        RightArm = Graph.Layer("Right Arm", weight: 1, "hand.R");
        Standing = Base.Group("Standing");

        // Any-state transitions take priority in the order in which they are added.
        AddStanding();
        AddHit();
        if (row.Walks)
            AddWalk();

        AddTalking();
        AddRightArm();
        row.Extend?.Invoke(this);
        // Last, since code knows some of the layers by their numbers.
        AddFaces();
    }

    public AnimatorGraph Graph { get; } = new();

    public AnimatorLayer Base { get; }

    /// <summary>The group with "Idle". Talk and gestures interrupt any state in it.</summary>
    public StateGroup Standing { get; }

    public AnimatorLayer Mouth { get; }

    public AnimatorLayer RightArm { get; }

    /// <summary>The character's own clip of this name, else the shared one, with the row's events.</summary>
    public Clip Clip(string name)
    {
        var clip = IsShared(name) ? WithSharedEvents(_shared.Clips[name]) : _row.Model.Clips[name];
        foreach (var (_, (time, method, number, amount, text)) in _row.Events.Where(entry => entry.Clip == name))
            clip = clip.WithEvent(time, method, number, amount, text);

        return clip;
    }

    static Clip WithSharedEvents(Clip clip)
    {
        return clip.Name switch
        {
            "clap" => WithSound("Hand_Clap_Single", BodyReferences.Part.HandRight, 0.5f, 0.8f, 1.1f, 1.4f),
            "waddle" => clip.WithEvent(0.38f, nameof(CharacterAnimEventsAudio.OnStep))
                .WithEvent(0.78f, nameof(CharacterAnimEventsAudio.OnStep)),
            "give" => clip.WithEvent(0.8f, nameof(CharacterAnimEvents.TakeItemOutOfPocket_AE), (int)CharacterBase.BodyPart.HandRight),
            _ => clip,
        };

        Clip WithSound(string sound, BodyReferences.Part part, params float[] times) =>
            times.Aggregate(clip, (sounded, time) =>
                sounded.WithEvent(time, nameof(CharacterAnimEvents.PlaySoundAtBodyPart), (int)part, text: sound)
            );
    }

    // A clip that neither file has is reported as missing from the character's, unless the shared file is missing as a whole.
    bool IsShared(string clip) => !_row.Model.Clips.Has(clip) && (_shared.Clips.Has(clip) || _shared.IsStandIn);

    AnimatorState AddState(StateGroup group, string name, Clip clip) => group.State(name, clip).Speed(IsShared(clip.Name) ? _row.Pace : 1);

    // In a scaled clap the mittens would not meet.
    Clip SizedClip(string name) => IsShared(name) && name != "clap" ? Clip(name).Scaled(_row.GestureSize) : Clip(name);

    void AddStanding()
    {
        const float FIDGET_CHANCE = 0.6f;
        string[] fidgets = ["fidget_1", "fidget_2", "fidget_3", .. _row.Fidgets];
        Graph.Int("idleIndex").Bool("canIdleBreak", initial: true).Bool("isInConversation").Bool("isAwake", initial: true);
        Fidgets.AddTo(Standing, Clip("idle"), Array.ConvertAll(fidgets, Clip), FIDGET_CHANCE, AddState);
        AddState(Standing, "Doze", Clip("doze").Looped()).With(LookAtPlayerLinkedSMB.LookAway);

        Standing.From("Idle").To("Doze", 0.8f).IfNot("isAwake");
        Standing.From("Doze").To("Idle", FADE).If("isAwake");
        Standing.From("Idle").To("Fidgets", FADE).If("canIdleBreak").IfNot("isInConversation").AtEnd();
        Standing.From("Fidgets").To("Doze", 0.8f).IfNot("isAwake");
        Standing.From("Fidgets").To("Idle", FADE).AtEnd();
    }

    void AddHit()
    {
        Graph.Trigger("hitByObject").Float("hitSpeed").Float("hitDirectionX").Float("hitDirectionZ").Float("normalizedHitHeight");
        Graph.Float(HitSideSMB.SIDE_X).Float(HitSideSMB.SIDE_Z).Bool("wasTalkingInterrupted");

        var flinch = BlendTree.Blend2D(
            HitSideSMB.SIDE_X,
            HitSideSMB.SIDE_Z,
            (Vector2.Zero, Clip("hit_front").Scaled(0)),
            (Vector2.UnitY, Clip("hit_front")),
            (-Vector2.UnitY, Clip("hit_back")),
            (-Vector2.UnitX, Clip("hit_left")),
            (Vector2.UnitX, Clip("hit_right"))
        );
        Base.Group("Hit")
            .With(() =>
                new BoolParamValueChanger
                {
                    _paramName = "wasTalkingInterrupted",
                    _exitTiming = BoolParamValueChanger.ExitTiming.StateMachineExit,
                }
            )
            .With(() =>
                new FloatParamValueChanger { _paramName = "hitSpeed", _exitTiming = FloatParamValueChanger.ExitTiming.StateMachineExit }
            )
            .State("Flinch", flinch)
            .With(() => new HitSideSMB());

        Base.FromAny().To("Hit", 0.05f).If("hitByObject");
        // A gesture that the hit has cut short is made again, unless the next line waits to begin.
        Base.From("Hit")
            .To(ACTIONS, FADE)
            .If("wasTalkingInterrupted")
            .If("isTalking")
            .IfIs("talkStateTracker", (int)TalkAnimSMB.Type.TalkActions)
            .If("hasActionAnim")
            .IfNot("moveToNextLine")
            .AtEnd();
        Base.From("Hit").To("Standing", FADE).AtEnd();
    }

    void AddWalk()
    {
        Graph.Bool("moving").Float("normalizedMoveSpeed");
        var waddle = Clip("waddle").Looped();
        Base.State("Walk", BlendTree.Blend1D("normalizedMoveSpeed", (0, waddle.Scaled(0.3f)), (0.6f, waddle))).Speed(_row.Pace);

        Base.FromAny().To("Walk", FADE).If("moving");
        Base.From("Walk").To("Standing", FADE).IfNot("moving");
    }

    void AddTalking()
    {
        var (gestures, idles) = (_row.AnimData.ActionAnims, _row.AnimData.IdleAnims);
        Graph.Bool("isTalking").Trigger("startTalking").Trigger("moveToNextLine").Bool("hasActionAnim");
        Graph.Int("talkingActionIndex").Int("talkingIdleIndex").Int("talkStateTracker", initial: -1).Float("mouthFlapAmount");

        var talking = Base.Group("Talking");
        AddChoice(talking.Group("Talking Actions"), TalkAnimSMB.Type.TalkActions, gestures, SizedClip);
        AddChoice(talking.Group("Talking Idles"), TalkAnimSMB.Type.TalkIdles, idles, name => SizedClip(name).Looped());

        // A hit and a walk are not cut short: the triggers wait for them. Nor is a gesture, unless another follows.
        foreach (var from in (string[])["Standing", "Talking"])
        {
            for (var i = 0; i < gestures.Count; i++)
                Base.From(from).To($"{ACTIONS}.{TalkAnimSMB.StateName(gestures[i], i)}", FADE).If(gestures[i]);

            foreach (var newLine in (string[])["startTalking", "moveToNextLine"])
            {
                Base.From(from).To(ACTIONS, FADE).If(newLine).If("hasActionAnim");
                Base.From(from == "Talking" ? IDLES : from).To(IDLES, FADE).If(newLine);
            }
        }

        foreach (var gesture in gestures)
            Graph.Trigger(gesture);

        Base.From("Standing").To(IDLES, FADE).If("isTalking");
        Base.From($"{ACTIONS}.Choose").To(IDLES, FADE).At(0.1f);
        Base.From(ACTIONS).To(IDLES, FADE).If("isTalking").AtEnd();
        Base.From(ACTIONS).To("Standing", FADE).AtEnd();
        Base.From(IDLES).To("Standing", 0.4f).IfNot("isTalking");

        // The voice's level arrives multiplied by 1.5, so the loudest syllables reach beyond 1.
        Mouth.State("Flap", BlendTree.Blend1D("mouthFlapAmount", (0.15f, Clip("mouth_closed")), (1.1f, Clip("mouth_open"))));
    }

    void AddChoice(StateGroup group, TalkAnimSMB.Type type, IReadOnlyList<string> names, Func<string, Clip> clipOf)
    {
        group.With(() =>
            new IntParamValueChanger
            {
                _paramName = "talkStateTracker",
                _enterTiming = IntParamValueChanger.EnterTiming.StateMachineEnter,
                _valueOnEnter = (int)type,
            }
        );
        AddState(group, "Choose", SizedClip(TALK_IDLES[0]).Looped()).With(() => new TalkAnimSMB { _type = type, _stateNames = names });
        for (var i = 0; i < names.Count; i++)
            AddState(group, TalkAnimSMB.StateName(names[i], i), clipOf(names[i]));
    }

    void AddRightArm()
    {
        Graph.Bool("isHoldingOutHand").Bool("isHoldingItem").Trigger("givePlayerGenericItem");
        RightArm.State("Free");
        AddState(RightArm, "Hand Out", Clip("hand_out"));
        AddState(RightArm, "Hold", Clip("hold").Looped());
        AddState(RightArm, "Give", Clip("give"))
            .With(() =>
                new BoolParamValueChanger
                {
                    _paramName = "isHoldingOutHand",
                    _enterTiming = BoolParamValueChanger.EnterTiming.StateEnter,
                    _valueOnEnter = true,
                }
            );

        RightArm.FromAny().To("Give", FADE).If("givePlayerGenericItem");
        RightArm.From("Free").To("Hand Out", FADE).If("isHoldingOutHand");
        RightArm.From("Free").To("Hold", FADE).If("isHoldingItem");
        RightArm.From("Hold").To("Hand Out", FADE).If("isHoldingOutHand");
        RightArm.From("Hold").To("Free", FADE).IfNot("isHoldingItem");
        RightArm.From("Hand Out").To("Free", FADE).IfNot("isHoldingOutHand");
        RightArm.From("Give").To("Free", FADE).IfNot("isHoldingOutHand").AtEnd();
    }

    void AddFaces()
    {
        const string REST = "Free",
            GLAD = "Glad";
        Graph.Bool("isGlad");
        var layer = Graph.Layer("Face");
        layer.State(REST);
        layer.State(GLAD, new Clip("glad face", 1).WithShape("glad", 0.8f));
        foreach (var (gesture, glad, cross) in _faces)
        {
            var index = GESTURES.IndexOf(gesture);
            layer.State(gesture, new Clip($"{gesture} face", 1).WithShape("glad", glad).WithShape("cross", cross));
            foreach (var rest in (string[])[REST, GLAD])
                layer
                    .From(rest)
                    .To(gesture, FADE)
                    .If("isTalking")
                    .If("hasActionAnim")
                    .IfIs("talkingActionIndex", index)
                    .IfNot("wasTalkingInterrupted");

            layer.From(gesture).To(REST, FADE).IfNot("isTalking");
            layer.From(gesture).To(REST).If("wasTalkingInterrupted");
            layer.From(gesture).To(REST, FADE).IfNot("hasActionAnim");
            layer.From(gesture).To(REST, FADE).IfIsNot("talkingActionIndex", index);
        }

        layer.From(REST).To(GLAD, FADE).If("isGlad");
        layer.From(GLAD).To(REST, FADE).IfNot("isGlad");
    }
}
