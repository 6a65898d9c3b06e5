/// <summary>
/// Leaves things in odd places all over a level, goes elsewhere or quits, comes back and wants each of them again. Whatever a player could
/// let go of can be taken up with the mouse, from where it lies or where it has been recalled to.
/// </summary>
internal sealed class ForgetfulPlay : IDisposable
{
    const int THINGS = 5;
    const float RECALL_TIME = 15; // seconds until what can't be had must be back
    const float REACH = 3; // metres from a place to what may be taken from there
    const float SIGHT = 2.3f; // metres to what a thing is put on, into or behind

    readonly Walkthrough _walk = new() { CreatePlayer = PersistentPlayer.Create };
    readonly RandomSource _random;

    // By name, since a load replaces them, and with how each was left.
    readonly Dictionary<string, string> _left = [];

    ForgetfulPlay(Func<LevelData> level, string save, int seed)
    {
        _random = new RandomSource((ulong)seed);
        _walk.Begin(level, save);
        ((PersistentPlayer)Player).StartOver();
    }

    DeskPlayer Player => _walk.Player;

    Visit Visit => _walk.Visit;

    static Vector3 Eyes => VXCameraRig.instance.GetCenter().Position;

    /// <summary>Begins with one of the level's saved games in <c>app/saves</c>.</summary>
    /// <returns>A line for each thing that can't be had again.</returns>
    public static IReadOnlyList<string> Play(string level, int seed)
    {
        var saves = SavedGames.Of(level);
        var save = saves[seed % saves.Length];
        using var play = new ForgetfulPlay(Walkthrough.Courses[level].Level, File.ReadAllText(save), seed);
        return [.. play.Play().Select(finding => $"{level} {seed}, {Path.GetFileNameWithoutExtension(save)}: {finding}")];
    }

    public void Dispose() => _walk.Dispose();

    List<string> Play()
    {
        for (var i = 0; i < THINGS; i++)
        {
            if (Scenes.FindAll<Item>(includeInactive: true).FindAll(CanBeLeft) is [_, ..] things)
                Leave(Pick(things));
        }

        var quits = _random.Value < 0.5f;
        if (quits)
            Visit.Reload(FloorBuilder.CabinPoint.Name);
        else
            Visit.Wait(RECALL_TIME);

        List<string> findings = [];
        foreach (var (name, story) in _left)
        {
            var thing = Scenes.FindAll<Item>(includeInactive: true).Find(item => item.Object.Name == name)!;
            if (!CanBeHad(thing))
                findings.Add(
                    $"{name} {story}{(quits ? ", quit" : "")}: now at {thing.Transform.Position} {thing.AttachableItem?.AttachPoint}"
                );
        }

        return [.. findings, .. Visit.Errors];
    }

    /// <summary>A creature that nobody has found is where no player could take it.</summary>
    bool CanBeLeft(Item item) =>
        item.Object.ActiveSelf
        && item.InteractiveObject.CanBeSelected()
        && item.Object.Get<ZedAveveBase>() is not { CurrentStateIndex: (int)ZedAveveBase.State.Hidden }
        && !_left.ContainsKey(item.Object.Name);

    void Leave(Item thing)
    {
        GoTo(Pick(FindPlaces()));
        if (!TryReceive(thing))
            return;

        Player.LookAt(PickSpot());
        if (_random.Value < 0.3f)
            Player.Step(Pick([DesktopAction.Forward, DesktopAction.Left, DesktopAction.Right]), _random.Range(0.2f, 1f));

        if (_random.Value < 0.7f)
            Player.Put();

        if (Monkey.HasFullHand)
            Player.Press(DesktopAction.Throw, thenWait: 1);

        Visit.Wait(1);
        _left.Add(thing.Object.Name, $"was left at {thing.Transform.Position} from {Walkthrough.Here}");
    }

    /// <summary>Some things are only there to be looked at, and others slip away at once to where a puzzle leads.</summary>
    bool TryReceive(Item thing)
    {
        try
        {
            Player.Receive(thing.Object.Name);
            return DeskPlayer.HeldBy() == thing.Object.Name;
        }
        catch (Exception exception) when (exception is TimeoutException or InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>Mostly somewhere on a thing or a piece of furniture, else anywhere.</summary>
    Vector3 PickSpot()
    {
        var near = Scenes.FindAll<Collider>().FindAll(static collider => Vector3.Distance(collider.Bounds.Centre, Eyes) < SIGHT);
        if (near.Count == 0 || _random.Value < 0.3f)
            return Eyes + Vector3.Transform(Vector3.UnitZ, Rotations.Euler(_random.Range(-10f, 75f), _random.Range(0f, 360f), 0));

        var bounds = Pick(near).Bounds;
        return bounds.Centre + bounds.Size / 2 * new Vector3(_random.Range(-1f, 1f), _random.Range(0f, 1f), _random.Range(-1f, 1f));
    }

    /// <summary>Tries from the places around, and once more after whatever lay there has had time to come back.</summary>
    bool CanBeHad(Item thing)
    {
        // Used up, or put away.
        if (thing.IsInInventory || !thing.Object.ActiveSelf)
            return true;

        for (var round = 0; round < 2; round++)
        {
            foreach (var place in FindPlaces().Where(place => Distance(place) < REACH).OrderBy(Distance).Take(3))
            {
                GoTo(place);
                if (TryTake(thing) || TryTakeAfterStep(thing, place))
                    return true;
            }

            Visit.Wait(RECALL_TIME);
        }

        return false;

        float Distance(VXTeleportPoint place) => Vector3.Distance(place.Transform.Position + Vector3.UnitY, thing.Transform.Position);
    }

    bool TryTakeAfterStep(Item thing, VXTeleportPoint place)
    {
        foreach (var step in (DesktopAction[])[DesktopAction.Forward, DesktopAction.Left, DesktopAction.Right, DesktopAction.Back])
        {
            Player.LookAt(thing.Transform.Position);
            Player.Step(step, 0.5f);
            if (TryTake(thing))
                return true;

            Visit.StandAt(place.Data.Name);
        }

        return false;
    }

    /// <summary>Clicks its middle and its edges, and puts away whatever comes to the hand.</summary>
    bool TryTake(Item thing)
    {
        foreach (var edge in (Vector3[])[default, Vector3.UnitY, Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            var bounds = thing.InteractiveObject.GetColliderBounds(recalculateFirst: true);
            Player.Click(bounds.Centre + 0.45f * bounds.Size * edge);
            Visit.Wait(0.8f);
            if (DeskPlayer.HeldBy() is not { } held)
                continue;

            Player.Pocket();
            if (Monkey.HasFullHand)
                Player.Press(DesktopAction.Throw, thenWait: 1);

            if (held == thing.Object.Name)
                return true;
        }

        return false;
    }

    /// <summary>On foot and by elevator, or directly where the way takes a puzzle, such as turning the bathroom.</summary>
    void GoTo(VXTeleportPoint place)
    {
        try
        {
            _walk.GoTo(place.Data.Name);
        }
        catch (Exception exception) when (exception is TimeoutException or InvalidOperationException)
        {
            Visit.StandAt(place.Data.Name);
        }
    }

    static List<VXTeleportPoint> FindPlaces() =>
        [
            .. VXTeleportManager.Points.Where(static point =>
                point.GetAccessibility() == VXTeleportPoint.Accessibility.Available || point == VXTeleportManager.GetCurrentPoint()
            ),
        ];

    T Pick<T>(IReadOnlyList<T> choices) => choices[_random.Range(0, choices.Count)];
}
