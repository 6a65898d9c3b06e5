/*
 * Loads a scene into a fresh run, lets it play briefly, then gathers the components in it and the
 * values they refer to, and turns whatever breaks a rule into a line of text. FindProblems drives
 * this: it listens to the log before anything is built, loads, plays, and only then creates the
 * scan, whose initialiser and constructor read the live scene. The checks share the two lists
 * filled there, or ask the scene's managers directly. They are mostly lazy, so the collection
 * expression in FindProblems is what runs them, in the order written and before the run is
 * disposed.
 */
using System.Reflection;

/// <summary>Builds a scene, lets it start, and names every fault in it that would leave a puzzle unsolvable.</summary>
internal sealed class ContentScan
{
    /// <summary>
    /// This is read when the object is created, so the scene must already be up. The constructor
    /// later adds the components of the template copies.
    /// </summary>
    readonly List<Component> _components = Scenes.FindAll<Component>(includeInactive: true);
    readonly List<AuthoredValue> _values;

    ContentScan()
    {
        // This must be filled before the templates are looked up, because All reads from it. A
        // value can occur several times, once for each way it was reached, so the checks remove
        // duplicates where that matters.
        _values = [.. _components.SelectMany(AuthoredValues.Of)];

        // What is spawned later is checked too, in an inactive copy.
        var shelf = new SceneObject("Templates") { ActiveSelf = false };
        // ToList ends the query before the loop starts. Without it the loop would add to _values
        // while All is still enumerating it, which throws.
        foreach (var template in All<Template>().Concat(PoolManager.Instance?.Templates ?? []).Distinct().ToList())
        {
            // The copies hang under an inactive parent, so includeInactive is needed to find their
            // components. For the same reason CheckReach, which wants active objects, passes over
            // them.
            var copied = template.Instantiate(shelf.Transform).GetAllInChildren<Component>(includeInactive: true);
            _components.AddRange(copied);
            _values.AddRange(copied.SelectMany(AuthoredValues.Of));
        }
    }

    /// <param name="load">Asks the new run for the scene.</param>
    public static List<string> FindProblems(Action load)
    {
        // The run is disposed when the method returns. The result is a finished list by then, so
        // no check is left to run against a scene that is gone.
        using var run = new Run();
        var logged = new List<string>();
        Log.IsSilent = true;
        // Missing models, nodes, parts and clips, and ids that are used twice, are logged while the scene is built.
        Log.Written.AddCallback(entry =>
        {
            // Entries that mention the save file or the settings file are left out of the
            // problems, whatever their level.
            var isAboutFirstStart =
                entry.Text.Contains(SaveManager.baseFilename, StringComparison.Ordinal)
                || entry.Text.Contains("PlayerSettings.json", StringComparison.Ordinal);
            if (entry.Level != LogLevel.Info && !isAboutFirstStart)
                logged.Add(entry.Text);
        });
        // The log callback has to be in place before this call and the load, or the entries
        // written while the scene is built would be missed.
        Havrel.Initialize();
        load();
        run.Play(2);

        var scan = new ContentScan();
        List<string> found =
        [
            .. scan.CheckChannels(),
            .. scan.CheckNames(),
            .. scan.CheckRequiredFields(),
            .. scan.CheckTranslations(),
            .. scan.CheckTeleportPoints(),
            .. CheckRetrievalPoints(),
            .. scan.CheckFurniture(),
            .. scan.CheckAttachPoints(),
            .. scan.CheckReach(),
            .. scan.CheckClips(),
            .. scan.AskOwners(),
        ];
        // The log is read after the checks have run, so entries that they cause are included.
        // Distinct merges equal texts, for example when several owners lead to the same field
        // message.
        return [.. logged.Concat(found).Distinct()];
    }

    public static bool HasSound(string name) => Sound.Exists(name);

    /// <summary>
    /// Finds values by type, wherever they were reached from. One that several owners share is
    /// returned once.
    /// </summary>
    IEnumerable<T> All<T>() => _values.Select(static value => value.Value).OfType<T>().Distinct();

    IEnumerable<string> CheckChannels()
    {
        var uses = _values.FindAll(static value => AuthoredValues.IsChannel(value.Value));
        // A channel in a lambda may be raised there, unless its owner is known to hear it.
        var heard = uses.Where(Hears).Select(static use => (use.Owner, use.Value)).ToHashSet();
        // Example: if a lambda of owner A captures channel C and A also holds C among its
        // listeners, the capture doesn't count as raising C. If A doesn't hear C, it does count,
        // as the lambda can't be looked into.
        var raised = uses.Where(use => Raises(use) || (use.IsCaptured && !heard.Contains((use.Owner, use.Value))))
            .Select(static use => use.Value)
            .ToHashSet();
        // Raising is matched by channel alone, so a raiser anywhere in the scene satisfies a
        // listener. The second message can rely on Field, since a use without a field counts as
        // captured.
        foreach (var use in uses)
        {
            if (Hears(use) && !raised.Contains(use.Value))
                yield return $"{use} hears the channel {((DataAsset)use.Value).Name}, which nothing raises";
            else if (!Hears(use) && !Raises(use) && !use.IsCaptured)
                yield return $"{use.Field!.DeclaringType!.Name}.{use.FieldName} holds a channel: mark it [Hears] or [Raises]";
        }

        // The attributes take precedence over the group: a field in a Listeners group that is
        // marked only with Raises isn't heard here. Raises mirrors this rule.
        static bool Hears(AuthoredValue use) =>
            use.IsMarked<HearsAttribute>() || (use.IsInGroup("Listeners") && !use.IsMarked<RaisesAttribute>());

        static bool Raises(AuthoredValue use) =>
            use.IsMarked<RaisesAttribute>() || (use.IsInGroup("Delegates") && !use.IsMarked<HearsAttribute>());
    }

    IEnumerable<string> CheckNames()
    {
        foreach (var value in _values)
        {
            // An empty name counts as not set and isn't looked up. Strings inside a collection
            // carry the collection's field, so an attribute on that field applies to its elements
            // too.
            if (value.Value is not string { Length: > 0 } name)
                continue;

            if (value.IsMarked<SoundNameAttribute>() && !HasSound(name))
                yield return $"{value} asks for the sound \"{name}\", which doesn't exist";
            if (value.IsMarked<TermAttribute>() && !Localisation.HasTerm(name))
                yield return $"{value} asks for the term \"{name}\", which doesn't exist";
        }
    }

    IEnumerable<string> CheckRequiredFields()
    {
        foreach (var component in _components)
        {
            // The help text is optional. Without it the message would end in a space, which
            // TrimEnd removes.
            foreach (var field in RequiredFieldsOf(component.GetType()).Where(field => field.GetValue(component) is null))
                yield return $"{component} needs a {field.Name}. {field.GetCustomAttribute<HelpAttribute>()?.text}".TrimEnd();
        }

        static IEnumerable<FieldInfo> RequiredFieldsOf(Type type) =>
            type.GetFields(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance)
                .Where(static field => field.IsDefined(typeof(RequiredFieldAttribute)));
    }

    /// <summary>A text that is too long for its sign has letters that are much smaller than the English ones.</summary>
    IEnumerable<string> CheckTranslations()
    {
        // A share of the English size. With 10 in English, 6.5 in another language is below 7 and
        // is reported as 65 percent, while 7.5 passes.
        const float SMALLEST_LETTERS = 0.7f;
        foreach (var text in _components.OfType<LocalisedText>())
        {
            var english = text.Show(SystemLanguage.English);
            foreach (var language in OptionsManager.Languages)
            {
                // Show also leaves the text displayed in that language, and the line count below
                // is read from that state. The order of the two checks therefore matters.
                if (text.Show(language) is var size && size < SMALLEST_LETTERS * english)
                    yield return $"{text}: the term {text.Term} is too long in {language}, its letters have {size / english:P0} of their size in English";

                var block = text.Object.Get<Label>()?.Block ?? text.Object.Get<Text>()!.Block;
                // A block with one line break should take two lines. A third means that the text
                // was wrapped automatically.
                if (language == SystemLanguage.Japanese && block.LineCount > block.Content.Count('\n') + 1)
                    yield return $"{text}: the term {text.Term} needs a new line in {language}, or it breaks inside a word";
            }

            // Puts back the language in use, as the loop leaves the text in the last one it tried.
            text.Show(Localisation.Language);
        }
    }

    IEnumerable<string> CheckTeleportPoints()
    {
        var points = VXTeleportManager.Points;
        var cabin = ElevatorManager.ActiveElevator?.TeleportPoint;
        // A marked field may hold either the teleport point or its data, which is why
        // IsDestination looks for both.
        var destinations = _values
            .Where(static value => value.IsMarked<LeadsToAttribute>())
            .Select(static value => value.Value)
            .ToHashSet();
        var landings = _components
            .OfType<Floor>()
            .SelectMany(static floor => floor._ElevatorLocations)
            .Select(static stop => stop.EntryTeleportPoint)
            .ToHashSet();

        // The cabin links itself to a landing when it arrives there.
        bool IsLinked(VXTeleportPoint from, VXTeleportPoint to) =>
            to.IsLinkedToPoint(from.Data) || (from == cabin && landings.Contains(to)) || (to == cabin && landings.Contains(from));

        bool IsDestination(VXTeleportPoint point) => destinations.Contains(point) || destinations.Contains(point.Data);

        // Whether a point is available now, or could become so during play. Being open isn't
        // enough to be reached: a link from a reached point is needed as well, except for the
        // starting points below.
        bool CanBeOpened(VXTeleportPoint point) =>
            point.GetAccessibility() == VXTeleportPoint.Accessibility.Available
            || point is LevelEntryTeleportPoint
            || landings.Contains(point)
            || IsDestination(point)
            || _values.Exists(value => value.IsMarked<OpensAttribute>() && (value.Value == point || value.Value == point.Data));

        // The walk starts where the player stands and at the destinations, which need no link to
        // them.
        var reached = points.Where(point => point == VXTeleportManager.GetCurrentPoint() || IsDestination(point)).ToList();
        // The list grows while it is walked, so newly reached points are expanded in turn. Except
        // keeps a point from being added again, which ends the loop. With links from A to B and B
        // to C, A adds B and then B adds C. If B can't be opened, the walk stops there and C stays
        // unreached too.
        for (var i = 0; i < reached.Count; i++)
            reached.AddRange(points.Except(reached).Where(point => IsLinked(reached[i], point) && CanBeOpened(point)).ToList());

        return points
            .Except(reached)
            .Select(point =>
                CanBeOpened(point)
                    ? $"No road leads to the teleport point {point.Data.Name}"
                    : $"The teleport point {point.Data.Name} is {point.GetAccessibility()}, and nothing opens it"
            );
    }

    /// <summary>Where there are things to put down, what looks solid and is large enough for one must have colliders.</summary>
    IEnumerable<string> CheckFurniture()
    {
        // Three steps of 0.3 to each side give offsets from -0.9 to 0.9, so 7 by 7 places are
        // probed around a point.
        const int STEPS = 3; // to each side
        const float STEP = 0.3f, // metres
            HALF_WIDTH = 0.1f;
        var hasItems = _components.Exists(static component => component is Item);
        // The four extra probes, 0.1 m to each side, must meet the same renderer. This leaves out
        // edges and things too narrow to put something on. Points that are tilted, or no retrieval
        // target, are skipped.
        var hollow =
            from point in VXTeleportManager.Points
            where hasItems && point.IsRetrievalTarget && point.Transform.Up.Y > 0.9f
            from x in Steps()
            from z in Steps()
            let place = point.Transform.Position + new Vector3(x, 0, z)
            let thing = FindHollow(place)
            where thing is not null
            where
                ((Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ]).All(side =>
                    FindHollow(place + HALF_WIDTH * side) == thing
                )
            select $"Things fall through {thing.Object.Name} at {point.Data.Name}: it has no collider there";
        // Many places can meet the same thing near the same point, and they all yield the same
        // text.
        return hollow.Distinct();

        static IEnumerable<float> Steps() => Enumerable.Range(-STEPS, 2 * STEPS + 1).Select(static step => STEP * step);
    }

    /// <summary>What is seen at table height above a place on the floor, if a thing that is dropped there ends up further below.</summary>
    static Renderer? FindHollow(Vector3 floor)
    {
        const float MIN_HEIGHT = 0.3f,
            MAX_HEIGHT = 1.5f,
            TOLERANCE = 0.25f; // metres
        var from = floor + MAX_HEIGHT * Vector3.UnitY;
        // The line of sight runs from 1.5 m down to 0.3 m above the floor, so lower or higher
        // surfaces aren't considered, nor is anything but a mesh.
        if (Eyesight.FindFirst(from, -(MAX_HEIGHT - MIN_HEIGHT) * Vector3.UnitY) is not { Renderer: MeshRenderer thing, Point: var top })
            return null;

        var hits = new RaycastHit[16];
        var count = Space.SphereCastAll(from, 0.01f, -Vector3.UnitY, MAX_HEIGHT, hits, triggers: TriggerMode.Ignore);
        // With a table top seen at 0.8, a hit at 0.78 means that it holds things up, whereas hits
        // only at floor height make it hollow. No hits at all also count as hollow, since All is
        // true for an empty array.
        return hits[..count].All(hit => hit.Point.Y < top.Y - TOLERANCE) ? thing : null;
    }

    static IEnumerable<string> CheckRetrievalPoints()
    {
        // Metres.
        const float MAX_REACH = 1.3f; // horizontally
        // The ray starts 0.2 above the spot and is 0.3 long, so it finds ground down to 0.1 below
        // it. Starting higher lets it meet a surface that lies level with the spot or slightly
        // above.
        const float LIFT = 0.2f,
            MAX_DROP = 0.1f;
        var points = VXTeleportManager.Points.Where(static point =>
            point is { Region: not null, HasBeenActive: true } and not LevelEntryTeleportPoint
        );
        foreach (var point in points)
        {
            // In a room that turns, the points of the other orientations lie on their side.
            if (point.Transform.Up.Y < 0.9f)
                continue;

            // The spots that do exist are still checked below.
            if (point._retrievalPoints.Count < 2)
                yield return $"The teleport point {point.Data.Name} needs two retrieval points, and has {point._retrievalPoints.Count}";

            foreach (var position in point._retrievalPoints.Select(static spot => spot.transform.Position))
            {
                // Only the horizontal part is measured against MAX_REACH. Height is left to
                // IsWithinReach.
                var offset = position - point.Transform.Position;
                var item = Bounds.FromCentre(position + 0.05f * Vector3.UnitY, new Vector3(0.08f));
                if (
                    (offset with { Y = 0 }).Length() > MAX_REACH
                    || !VXPhysicsInteractiveObject.IsWithinReach(point, position)
                    || !point.CanSee(item)
                )
                    yield return $"The retrieval point at {offset:F2} from {point.Data.Name} can't be seen or reached from there";
                else if (
                    point.IsRetrievalTarget
                    && !Space.Raycast(position + LIFT * Vector3.UnitY, -Vector3.UnitY, LIFT + MAX_DROP, out _, triggers: TriggerMode.Ignore)
                )
                    yield return $"The retrieval point at {offset:F2} from {point.Data.Name} hangs in the air";
            }
        }
    }

    IEnumerable<string> CheckAttachPoints()
    {
        var items = _components.OfType<AttachableItem>().ToList();
        foreach (var item in items)
        {
            // An override for the active level replaces the item's usual starting point.
            // DefaultIfEmpty guarantees one element, so First can't fail, but that element may be
            // null for an item that starts loose.
            var starts = item
                ._StartingAttachPointLevelOverride.Where(static start => start.Level == LevelManager.instance?.ActiveLevel)
                .Select(static start => start.AttachPoint)
                .DefaultIfEmpty(item._OptionalStartingAttachPoint);
            if (starts.First() is { } start && !Fits(item, start._Data))
                yield return $"{item.Object.Name} starts on the attach point {start._Data.Name}, and has no seat for it";
        }

        // The player's head, hands and pack are in every scene, with or without anything for them.
        var points = _components
            .OfType<ItemAttachPoint>()
            .Where(static point => point.Object.Get<PlayerHandAttachPoint>() is null && point.Data != InventorySlot.Kind)
            .Except(Player.instance?.Head.AttachPoints ?? []);
        // The points are compared by their data, so one fitting item is enough for all points of
        // the same kind.
        foreach (var point in points.Where(point => !items.Exists(item => Fits(item, point.Data))))
            yield return $"No item has a seat for the attach point {point.Data.Name} of {point.Object.Name}";

        foreach (var item in items)
        {
            // This looks at the state after the scene has started: an attached item must be
            // selectable exactly when its settings say that it can be removed.
            if (
                item is { IsAttached: true, CurrentAttachSettings: { } settings }
                && item.InteractiveObject.IsSelectable != item.IsRemovable(settings)
            )
                yield return $"{item.Object.Name} {(item.InteractiveObject.IsSelectable ? "can" : "can't")} be taken from {((ItemAttachPoint)item.AttachPoint!).Data.Name}, which says otherwise";
        }

        static bool Fits(AttachableItem item, AttachPointData point) => !item.ItemAttachData.GetAttachSettingsForPoint(point).IsNull;
    }

    /// <summary>What hands work, and what they put things into, must be near a teleport point. Loose things may lie farther away.</summary>
    IEnumerable<string> CheckReach()
    {
        foreach (
            var component in _components.Where(static component =>
                component.Object is { ActiveInHierarchy: true } thing && thing.GetInParents<Item>() is null
            )
        )
        {
            // Null means that there is nothing to measure. A seat that must be activated first
            // doesn't match the first arm.
            var collider = component switch
            {
                ItemAttachPoint { _mustBeActivated: false } seat => seat.GetAttachTrigger,
                IFixture => component.Object.GetAllInChildren<Collider>().FirstOrDefault(),
                _ => null,
            };
            // The nearest point is the one with the smallest lack, so a lack above zero there
            // means that no point is close enough. Without teleport points MinBy gives null and
            // nothing is reported.
            if (
                collider is not null
                && VXTeleportManager.Points.MinBy(point => HandReach.LackFor(point, collider)) is { } nearest
                && HandReach.LackFor(nearest, collider) is > 0 and var lack
            )
                yield return $"{component} is out of reach: from {nearest.Data.Name}, {lack:0.0} m are missing";
        }
    }

    /// <summary>
    /// An Animator below an AnimBase is left out, and other animators are checked through the clips
    /// of their graph.
    /// </summary>
    IEnumerable<string> CheckClips() =>
        _components.SelectMany(static component =>
            component switch
            {
                ClipPlayer player => ClipChecks.FindProblems(player.Clips.Select(static playback => playback.Clip), player.Object),
                Animator animator when animator.Object.GetInParents<AnimBase>() is null => ClipChecks.FindProblems(
                    animator.Graph.Clips,
                    animator.Object
                ),
                _ => [],
            }
        );

    IEnumerable<string> AskOwners()
    {
        // Components come first and so are listed as their own owners. Comparing by reference asks
        // a shared object once, under the first owner that led to it, yet keeps equal but separate
        // records apart.
        var checks = _components
            .Select(static component => (Owner: component, Value: (object)component))
            .Concat(_values.Where(static value => value.Value is not Component).Select(static value => (value.Owner, value.Value)))
            .DistinctBy(static check => check.Value, ReferenceEqualityComparer.Instance);
        foreach (var (owner, value) in checks)
        {
            foreach (var problem in (value as IContentCheck)?.FindContentProblems() ?? [])
                yield return $"{owner}: {problem}";
        }
    }
}
