/// <summary>Tells a player who reaches in vain for something what is in the way. The line of keys says it.</summary>
internal static class ReachAnswer
{
    /// <summary>The term for what is only there to be looked at, and the one for doors that never open.</summary>
    public const string FOR_SHOW = "Answer_ForShow",
        LOCKED = "Answer_Locked";

    const float READING_TIME = 4; // seconds
    const float TURNING_AWAY = 25; // degrees from where the player looked when trying
    const float REASON_LEAD = 0.15f; // seconds that a reason may come later than the word that a thing is only for show

    // From a hand's reaching out until it has taken or put in what it was on its way to.
    const float TRY_TIME = 0.45f; // seconds

    // Worn glasses and hats lie nearer to the eyes. They can be taken off, but nobody who looks through them means them.
    public const float WORN_DEPTH = 0.25f; // metres

    /// <param name="name">Of the new object that holds everything.</param>
    /// <param name="at">The thing's centre.</param>
    /// <param name="size">Metres from there within which a look means the thing.</param>
    /// <param name="isInVain">Asked at each try, and again once it is over.</param>
    /// <param name="advice">Takes the term's place from the third failure on.</param>
    /// <returns>Hears each answer.</returns>
    public static ChannelRelay<Item?> Place(
        string name,
        Transform at,
        float size,
        string term,
        Func<Item?, bool> isInVain,
        string? advice = null
    )
    {
        return ReachWatcher.Place(name, at, size).Where(isInVain).InVain().Where(isInVain).Call(PlaceWords(at, term, advice ?? term));
    }

    /// <summary>Tells whoever holds out the right thing from too far away that it doesn't get there. The line of keys offers the throw.</summary>
    /// <param name="range">Metres from the eyes beyond which nothing is said.</param>
    /// <param name="isMeant">Asked at each try, and again once it is over.</param>
    /// <inheritdoc cref="Place"/>
    public static void PlaceTooFar(string name, Transform at, float size, float range, Func<Item, bool> isMeant)
    {
        ReachWatcher.Place(name, at, size, range).Where(IsHeldOut).InVain().Where(IsHeldOut).Call(PlaceWords(at, "Desk_OutOfReach", range));

        bool IsHeldOut(Item? item) => item is not null && item.InteractiveObject.HasInteractor() && isMeant(item);
    }

    /// <summary>Leaves out hands that only pass here, on their way to what they take, or to where they put something.</summary>
    public static ChannelRelay<Item?> InVain(this ChannelRelay<Item?> reached) =>
        reached.After(TRY_TIME).Where(static item => !HasSucceeded(item));

    /// <summary>Makes an operation that answers on the line of keys, for tries that no hand makes, such as a throw.</summary>
    /// <inheritdoc cref="Place"/>
    public static Action PlaceWords(Transform at, string term, string advice)
    {
        var (answer, plainer, failures) = (PlaceWords(at, term), PlaceWords(at, advice), new FailureCount());
        return () => (failures.Add() ? plainer : answer)();
    }

    /// <summary>
    /// As above, with one term for all tries. The latest answer stands alone, and only until the player turns away. That a thing is only for
    /// show is never said beside a reason, nor to whoever looks at somebody.
    /// </summary>
    /// <param name="range">Metres from the eyes beyond which nothing is said.</param>
    /// <inheritdoc cref="PlaceWords(Transform, string, string)"/>
    public static Action PlaceWords(Transform at, string term, float range = ReachWatcher.RANGE)
    {
        var (number, way) = (0, Vector3.Zero);
        var prompt = new SceneObject($"{term} answer", at).Add(
            new KeyPrompt(new KeyHint(term, HintIcon.None))
            {
                Range = range,
                IsOutdated = () =>
                    number != Run.Get<LatestAnswer>().Number
                    || HasTurnedAway()
                    || IsWanted(at, AvatarHands.On(isRight: true))
                    || IsWanted(at, AvatarHands.On(isRight: false)),
                Enabled = false,
            }
        );
        return term == FOR_SHOW ? () => prompt.CallLater(Say, REASON_LEAD) : Say;

        void Say()
        {
            var latest = Run.Get<LatestAnswer>();
            if (term == FOR_SHOW && (Time.Now < latest.ReasonTime + TRY_TIME || ReachWatcher.IsAtSomebody))
                return;

            if (term != FOR_SHOW)
                latest.ReasonTime = Time.Now;

            (number, way) = (++latest.Number, Player.instance!.Head.Transform.Forward);
            Show(prompt);
        }

        bool HasTurnedAway()
        {
            var view = Player.instance!.Head.Transform.Forward;
            // A pull at what is stuck turns the head.
            if (IsOut(VXInput.Controller.RHandController) || IsOut(VXInput.Controller.LHandController))
                way = view;

            return Vectors.Angle(way, view) > TURNING_AWAY;
        }
    }

    /// <summary>Answers at an attach point that waits for an item: to an empty hand, and to one with something else.</summary>
    /// <param name="point">The attach point.</param>
    /// <param name="size">Metres from its centre within which a look means it.</param>
    /// <param name="at">What marks it, if that is elsewhere.</param>
    /// <param name="misfit">The term for something else.</param>
    /// <param name="isTable">Something else can be laid down there all the same.</param>
    public static void PlaceAt(
        ItemAttachPoint point,
        float size,
        Transform? at = null,
        string misfit = "Attach_Misfit",
        bool isTable = false
    )
    {
        var (name, mark) = (point.Object.Name, at ?? point.Transform);
        Place($"{name} empty", mark, size, "Attach_Empty", item => item is null && IsOpen());
        Place($"{name} misfit", mark, size, misfit, item => item is not null && IsOpen() && !point.Fits(item.Object) && IsMeant(item));

        bool IsOpen() => point is { IsActive: true, IsBusy: false, AttachedItem: null } && (!point._mustBeActivated || point.IsActivated());

        // What is held for the other hand, which strokes or opens it, isn't meant for the point.
        bool IsMeant(Item item) =>
            item.InteractiveObject.GetInteractor() is { } hand
                ? item.InteractiveObject.HoveringInteractors.All(other => other == hand)
                : !isTable;
    }

    /// <summary>
    /// Has a thing that is only there to be looked at give a little when a hand tries it, and sound like what it is made of. The line of keys
    /// says that it is: the wobble is soon over, and many play with the sound low.
    /// </summary>
    /// <param name="term">What the line says. Null where something else answers too.</param>
    /// <param name="size">Metres from its middle within which a look means it.</param>
    /// <param name="swing">Euler angles in degrees.</param>
    /// <param name="range">Metres from the eyes beyond which nothing wobbles.</param>
    /// <param name="extent">Metres by which a tall thing goes on above and below that.</param>
    public static ChannelRelay<Item?> PlaceWobble(
        SceneObject thing,
        float size,
        [SoundName] string sound,
        Vector3 swing,
        float range = ReachWatcher.RANGE,
        float extent = 0,
        string? term = FOR_SHOW
    )
    {
        // It begins with the pat, and is seen once the hand is drawn back.
        const float DELAY = 0.35f,
            SECONDS = 1.6f,
            SWINGS = 4; // a second
        var middle = new SceneObject("Middle", thing.Transform).Transform;
        middle.Position = Renderer.BoundsOf(thing).Centre;
        var say = term is null ? null : PlaceWords(middle, term, range);
        return ReachWatcher
            .Place($"{thing.Name} tried", middle, size, range, extent)
            .After(DELAY)
            .Where(static item => !HasSucceeded(item))
            .Call(() =>
            {
                Tween.PunchRotation(thing.Transform, swing, SECONDS, SWINGS);
                VXAudioManager.PlaySound3DAtTransform(sound, middle);
                say?.Invoke();
            });
    }

    /// <summary>
    /// The same for what is a part of the room, and can't move by itself: dust flies up from it instead.
    /// </summary>
    /// <inheritdoc cref="PlaceWobble"/>
    public static void PlaceDust(Transform middle, float size, [SoundName] string sound, float pitch = 1, string term = FOR_SHOW) =>
        Place($"{middle.Object.Name} tried", middle, size, term, static _ => true)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform(sound, middle, pitch: pitch);
                ItemEffects.Spawn(Effects.Puff, middle.Position + size * Vector3.UnitY, Color.WHITE);
            });

    /// <summary>Squashes somebody who is out of reach or busy, so that the sound with which they answer a hand is also seen.</summary>
    public static void Squash(Transform body)
    {
        const float SECONDS = 0.9f,
            SWINGS = 3; // a second
        Tween.PunchScale(body, new Vector3(0.1f, -0.14f, 0.1f) * body.LocalScale, SECONDS, SWINGS);
    }

    /// <summary>Whether the hand has brought what goes there. The line of keys says so, whatever it has answered to the other hand.</summary>
    static bool IsWanted(Transform at, IAvatarHand? hand)
    {
        const float RADIUS = 0.2f; // metres
        if (hand is not { IsCarrying: true, Held: { } thing })
            return false;

        foreach (var seat in Seats.All)
        {
            if (Vector3.Distance(seat.Place, at.Position) < RADIUS && seat.Accepts(thing))
                return true;
        }

        return false;
    }

    /// <summary>Whether the hand only passed here, on its way to something that it has got by now, or to where it has put the item.</summary>
    static bool HasSucceeded(Item? item) =>
        item?.AttachableItem is { IsAttached: true }
        || HasTaken(VXInput.Controller.RHandController)
        || HasTaken(VXInput.Controller.LHandController);

    /// <summary>Whether the hand is empty, and neither rests nor waits.</summary>
    static bool IsOut(VXInput.Controller controller) =>
        HandWatcher.FindHand(controller) is HavrelHand { IsSlack: false, IsHoldingItem: false };

    static bool HasTaken(VXInput.Controller controller) =>
        HandWatcher.FindHand(controller) is { } hand && Time.Now < hand.LastSelectTime + 2 * TRY_TIME;

    static void Show(KeyPrompt answer)
    {
        answer.CancelCalls();
        answer.Enabled = true;
        answer.CallLater(() => answer.Enabled = false, READING_TIME);
    }

    sealed class LatestAnswer
    {
        public int Number;

        /// <summary>When the player was last told more than that a thing is only for show.</summary>
        public float ReasonTime = float.NegativeInfinity;
    }
}
