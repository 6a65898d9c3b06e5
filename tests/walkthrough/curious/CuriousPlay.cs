/// <summary>
/// A visit to a level as it is before one of its steps. At each place the player clicks all that invites a click, people and empty places
/// among it, and holds to it what lies there. An answer is a word, or a movement, unless it is only a hand's or a button's that goes back.
/// One that is only heard is told apart: many play with the sound low.
/// </summary>
internal sealed class CuriousPlay : IDisposable
{
    /// <summary>
    /// Measured from the eyes to a thing's own position, so height counts too: 1.2 m to the side
    /// and 0.6 m lower makes 1.34 m, which is too far. Heads count up to twice this, and changes
    /// are looked for within this distance of the target.
    /// </summary>
    const float REACH = 1.3f; // metres
    const float TIME_TO_ANSWER = 1.6f; // seconds
    /// <summary>
    /// For each place. Each thing held is tried on all targets there, so this number multiplies the
    /// attempts.
    /// </summary>
    const int THINGS_TO_HOLD = 3;

    // What a hand does is heard in any case.
    static readonly string[] _handSounds =
    [
        "Button_Press",
        "Collide_",
        "Grab_",
        "Hand_",
        "Attach_Loose",
        "Lever_",
        "Dial_",
        "Drag_",
        "FS_",
        "FannyPack_",
    ];

    readonly Walkthrough _walk = new() { CreatePlayer = PersistentPlayer.Create };
    /// <summary>
    /// Both sets only grow from place to place: what was heard or moved by itself at one place is
    /// no answer at later ones either.
    /// </summary>
    readonly HashSet<string> _background = [];
    readonly HashSet<Transform> _restless = [];

    /// <summary>
    /// Asking for the step may first play all steps before it, if they haven't been rehearsed yet.
    /// </summary>
    public CuriousPlay(Rehearsal rehearsal, int step) => _walk.Begin(rehearsal.Course.Level, rehearsal.Of(step).SaveBefore);

    Visit Visit => _walk.Visit;

    DeskPlayer Player => _walk.Player;

    static Vector3 Eyes => Headset.HeadCamera!.Transform.Position;

    public void Dispose() => _walk.Dispose();

    /// <returns>The places with what was tried there in vain.</returns>
    public IReadOnlyList<(string Place, string Attempt)> FindSilence()
    {
        List<(string, string)> silence = [];
        HearOut();
        // Names, not points, are kept, since an attempt can change which points exist. Each name
        // is looked up again when its turn comes.
        string[] places =
        [
            .. VXTeleportManager
                .Points.Where(static point =>
                    point is not LevelEntryTeleportPoint and { HasBeenActive: true }
                    && point.GetAccessibility() == VXTeleportPoint.Accessibility.Available
                )
                .Select(static point => point.Data.Name),
        ];
        foreach (var place in places)
        {
            // The way back may be gone.
            if (!VXTeleportManager.Points.Any(point => point.Data.Name == place))
                continue;

            // Compared after the attempts. In another level the remaining names would mean
            // nothing, so the visit ends there with what it has found.
            var level = Scenes.Active;
            StandAt(place);
            // Has to come between arriving and trying, because FindFault discounts what this
            // learns.
            Listen();
            foreach (var attempt in TryEverything())
                silence.Add((place, attempt));

            // Something has led out of the level.
            if (Scenes.Active != level)
                break;
        }

        return silence;
    }

    static bool IsOnPlayer(Transform part) => part.IsSelfOrDescendantOf(VXCameraRig.instance.Transform);

    /// <summary>
    /// Of several things with one name only the first is tried. The array fixes the choice before
    /// attempts change the scene.
    /// </summary>
    static IEnumerable<SceneObject> Near(IEnumerable<SceneObject> things) =>
        things
            .Where(static thing => Vector3.Distance(thing.Transform.Position, Eyes) < REACH && !IsOnPlayer(thing.Transform))
            .DistinctBy(static thing => thing.Name)
            .ToArray();

    /// <summary>
    /// Items are left out here because TryEverything takes them in hand instead.
    /// </summary>
    static IEnumerable<SceneObject> Controls =>
        Near(
            Scenes
                .FindAll<VXInteractiveObjectBase>()
                .Where(static thing => thing.CanBeSelected() && thing.Object.Get<Item>() is null)
                .Select(static thing => thing.Object)
        );

    static IEnumerable<SceneObject> LooseThings =>
        Near(Scenes.FindAll<Item>().Where(static item => item.InteractiveObject.CanBeSelected()).Select(static item => item.Object));

    /// <summary>Those that wait for something. Others only hold what is there from the start.</summary>
    static IEnumerable<SceneObject> Seats =>
        Near(
            Scenes
                .FindAll<ItemAttachPoint>()
                .Where(static seat => seat.AttachedItem is null && (!seat._mustBeActivated || seat.IsActivated()))
                .Select(static seat => seat.Object)
        );

    static IEnumerable<SceneObject> Heads =>
        Scenes
            .FindAll<CharacterBase>()
            .Where(static person => person.BodyRefs._Head is { } head && Vector3.Distance(head.Position, Eyes) < 2 * REACH)
            .Select(static person => person.BodyRefs._Head!.Object);

    /// <summary>By elevator, if the place is on another floor: many there answer only to somebody who has arrived.</summary>
    void StandAt(string place)
    {
        // A place that belongs to no floor is reached directly, as is one on the cabin's current
        // floor.
        var floor = Visit.Find<VXTeleportPoint>(place).Object.GetInParents<Floor>();
        if (floor is not null && ElevatorManager.ActiveElevator is { } cabin && cabin.CurrentFloor != floor)
        {
            Visit.StandAt(FloorBuilder.CabinPoint.Name);
            _walk.RideTo(floor.Data.FloorNumber);
        }

        Visit.StandAt(place);
    }

    /// <summary>
    /// Runs lazily: each attempt is made only when the caller asks for the next fault. Clicks come
    /// first, and then the rounds with something in hand.
    /// </summary>
    IEnumerable<string> TryEverything()
    {
        foreach (var target in Controls.Concat(Seats).Concat(Heads).ToArray())
        {
            if (FindFault(target, () => Player.Click(target)) is { } fault)
                yield return $"a click on {NameOf(target)}{fault}";
        }

        foreach (var thing in LooseThings.Take(THINGS_TO_HOLD).ToArray())
        {
            Player.Click(thing);
            Visit.Wait(0.6f);
            if (DeskPlayer.HeldBy() != thing.Name)
                continue;

            // Looked up anew for each thing, since earlier attempts may have filled a seat or
            // changed what can be selected.
            foreach (var target in Controls.Concat(Seats).Concat(Heads).ToArray())
            {
                // An earlier target may have kept the thing. The rest are then skipped, as nothing
                // would be held to them.
                if (DeskPlayer.HeldBy() == thing.Name && FindFault(target, () => HoldTo(target)) is { } fault)
                    yield return $"{thing.Name} held to {NameOf(target)}{fault}";
            }

            if (DeskPlayer.HeldBy() is not null)
                Player.Press(DesktopAction.RightHand, 0.6f);
        }
    }

    void HoldTo(SceneObject target)
    {
        Player.Hold(target);
        Visit.Wait(0.6f);
        Player.Release();
    }

    /// <summary>
    /// A person is tried by the head, but reported by the person's own name.
    /// </summary>
    static string NameOf(SceneObject target) => target.GetInParents<CharacterBase>() is { } person ? person.Object.Name : target.Name;

    /// <returns>What to add to the attempt's name if it isn't answered so that one sees it. Null if it is.</returns>
    string? FindFault(SceneObject target, Action attempt)
    {
        const int TICKS_PER_LOOK = 18; // a wobble is soon over
        // The list of targets was made before the first attempt, so an earlier one may have
        // removed or hidden this one. That isn't reported.
        if (target.Live() is null || !target.ActiveInHierarchy)
            return null;

        var (held, words, sounds) = (DeskPlayer.HeldBy(), Words(), Visit.PlayedSounds.Count);
        var before = LooksNear(target);
        var isSeen = false;
        // Runs on each tick of the attempt and the wait after it, so that words which come and go
        // in between still count. Once something is seen it stays seen.
        void Watch()
        {
            isSeen |= Player.Desk.Hints.All.ToArray().Any(static hint => hint.Icon == HintIcon.None) || Words() != words;
            // The target's own movement doesn't count yet: a button that goes in and comes back is
            // no answer. The last look, after the wait, does include the target, so a lever that
            // stays down is one.
            if (!isSeen && Time.Tick % TICKS_PER_LOOK == 0)
                isSeen = Changed(before, LooksNear(target))
                    .Any(part => !_restless.Contains(part) && !part.IsSelfOrDescendantOf(target.Transform));
        }

        Visit.Ticked += Watch;
        attempt();
        Visit.Wait(TIME_TO_ANSWER);
        Visit.Ticked -= Watch;
        isSeen |= Changed(before, LooksNear(target)).Any(part => !_restless.Contains(part));
        var isHeard = Visit
            .PlayedSounds.Skip(sounds)
            .Any(sound => !_background.Contains(sound) && !Array.Exists(_handSounds, sound.StartsWith));
        // Taking or losing a thing is an answer in itself. Null alone means answered; the caller
        // reports anything else.
        return isSeen || DeskPlayer.HeldBy() != held ? null
            : isHeard ? " (only heard)"
            : "";
    }

    /// <summary>
    /// A bubble that closes changes this as much as a new one does.
    /// </summary>
    static string Words() => string.Join('|', Visit.Bubbles.Select(static bubble => bubble.Text));

    /// <summary>
    /// Items are left out, as taking one shows in what the hand holds. People are too, but for the
    /// one who is tried: position and rotation are fixed for that entry, so only a change of scale
    /// can tell.
    /// </summary>
    static Dictionary<Transform, Look> LooksNear(SceneObject target)
    {
        var looks = Scenes
            .FindAll<Renderer>()
            .Where(part =>
                part is MeshRenderer or Text
                && IsNear(part)
                && !IsOnPlayer(part.Transform)
                && part.Object.GetInParents<CharacterBase>() is null
                && part.Object.GetInParents<Item>() is null
                && !part.Object.Name.StartsWith("Shadow of ", StringComparison.Ordinal)
            )
            .DistinctBy(static part => part.Transform)
            .ToDictionary(
                static part => part.Transform,
                static part => new Look(
                    part.Transform.Position,
                    part.Transform.Rotation,
                    part.Transform.LocalScale,
                    (part as Text)?.Content
                )
            );
        // People move all the time, but give a start only when they are tried.
        if (target.GetInParents<CharacterBase>() is { } person)
            looks[person.Transform] = new Look(Vector3.Zero, Quaternion.Identity, person.Transform.LocalScale);

        return looks;

        bool IsNear(Component part) => Vector3.Distance(part.Transform.Position, target.Transform.Position) < REACH;
    }

    /// <summary>
    /// Goes through the later look, so a part that has newly appeared counts, but one that is gone
    /// doesn't. The tolerance for scale is relative: at a scale of 1 on each axis, whose length is
    /// 1.73, it is about 0.05.
    /// </summary>
    static IEnumerable<Transform> Changed(Dictionary<Transform, Look> before, Dictionary<Transform, Look> after) =>
        after
            .Where(part =>
                !before.TryGetValue(part.Key, out var look)
                || Vector3.Distance(look.Position, part.Value.Position) > 0.003f
                || Rotations.Angle(look.Rotation, part.Value.Rotation) > 2
                || Vector3.Distance(look.Scale, part.Value.Scale) > 0.03f * look.Scale.Length()
                || look.Words != part.Value.Words
            )
            .Select(static part => part.Key);

    /// <summary>Learns what is heard here without the player.</summary>
    void Listen()
    {
        var before = Visit.PlayedSounds.Count;
        HearOut();
        // Compares the two ends of each second rather than of the whole time, so that something
        // which swings back to its start is still found restless.
        for (var seconds = 0; seconds < 12; seconds++)
        {
            var poses = LooksNear(VXTeleportManager.GetCurrentPoint()!.Object);
            Visit.Wait(1);
            _restless.UnionWith(Changed(poses, LooksNear(VXTeleportManager.GetCurrentPoint()!.Object)));
        }

        _background.UnionWith(Visit.PlayedSounds.Skip(before));
    }

    void HearOut()
    {
        // Questions are answered with no and other talk is continued. After 30 rounds, at least 15
        // seconds, it gives up, so that talk without an end can't hold up the visit.
        for (
            var i = 0;
            i < 30 && Visit.Bubbles.Exists(static bubble => bubble.Type is TextBox.MessageType.Default or TextBox.MessageType.YesOrNo);
            i++
        )
        {
            if (Visit.Bubbles.Exists(static bubble => bubble.Type == TextBox.MessageType.YesOrNo))
                Player.Answer(yes: false);
            else
                Player.Continue();

            Visit.Wait(0.5f);
        }
    }

    readonly record struct Look(Vector3 Position, Quaternion Rotation, Vector3 Scale, string? Words = null);
}
