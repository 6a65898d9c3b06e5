/// <summary>
/// What a player sees of a level and can use there: where things stand, what is lit or written, what can be taken, where it fits, and which
/// places are open. What moves by itself may be anywhere.
/// </summary>
internal sealed class Observation
{
    const string ACTIVE = "/active";

    // What belongs to the player's hands and eyes, not to the level.
    static readonly string[] _aids = ["Shadow of ", "Tube of ", "Teleport feedback", "Highlight", "Beacon", "Screen saver", "Stage of "];

    readonly Dictionary<string, Trait> _traits = [];
    readonly Dictionary<string, int> _namesakes = [];
    /// <summary>
    /// Paths of items that a hand held in at least one look. An item's path begins the names of all
    /// its traits, so one entry covers them.
    /// </summary>
    readonly HashSet<string> _carried = [];

    /// <summary>Looks at everything, a few times in the given seconds.</summary>
    public static Observation Of(Visit visit, float seconds)
    {
        const float INTERVAL = 0.5f; // seconds
        // All looks go into the same observation, so a trait that changes meanwhile keeps each of
        // its values. Two seconds make about four looks, zero seconds none.
        var observation = new Observation();
        for (var end = Time.UnscaledNow + seconds; Time.UnscaledNow < end; visit.Wait(INTERVAL))
            observation.Look();

        return observation;
    }

    /// <returns>What is otherwise in the later observation, with a line for each difference. What a hand carried may lie anywhere.</returns>
    public IEnumerable<string> FindDifferences(Observation later)
    {
        string? changed = null;
        // An active thing that only one observation has still turns up by its active trait, since
        // Find takes a missing one for inactive. Other traits are compared only where both have
        // them.
        foreach (var name in _traits.Keys.Union(later._traits.Keys).Order(StringComparer.Ordinal))
        {
            // What is inactive has no other traits.
            if (
                Find(name) is not { } before
                || later.Find(name) is not { } after
                || !before.Differs(after)
                || _carried.Contains(name.Split('/')[0])
                || (changed is not null && name.StartsWith(changed, StringComparison.Ordinal))
            )
                continue;

            // After "Door/active" this is "Door/", so a later name such as "Door/leaf/active" is
            // passed over. The slash keeps "Doorbell/active" in.
            if (name.EndsWith(ACTIVE, StringComparison.Ordinal))
                changed = $"{name[..^ACTIVE.Length]}/";

            yield return $"{name} was {before}, and is {after}";
        }
    }

    void Look()
    {
        // Otherwise the only "Lamp" would be "Lamp#2" in the second look, and no longer the same
        // thing.
        _namesakes.Clear();
        foreach (var root in Scenes.Active.Roots)
            LookAt(root, root.Name);
    }

    /// <returns>Whether there is anything to see of it.</returns>
    bool LookAt(SceneObject thing, string path)
    {
        if (thing.Get<VXCameraRig>() is not null || thing.Get<TextBox>() is not null || Array.Exists(_aids, thing.Name.StartsWith))
            return false;

        // Items change their parents.
        var item = thing.Get<Item>();
        path = item is null ? path : thing.Name;
        // The third "Lamp" becomes "Lamp#3", and its children's paths begin with that. Numbers
        // follow the order of the visit, and count what turns out to be invisible too.
        var number = _namesakes[path] = _namesakes.GetValueOrDefault(path) + 1;
        path = number > 1 ? $"{path}#{number}" : path;

        var isActive = thing.ActiveInHierarchy;
        var isSeen = false;
        foreach (var component in thing.Components)
        {
            isSeen |= component is Engine.Light or MeshRenderer or SkinnedRenderer or SpriteRenderer or Text;
            if (isActive)
                LookAt(component, $"{path}/{component.GetType().Name}");
        }

        // An item may be below what is inactive.
        foreach (var child in thing.Transform.Children)
            isSeen |= LookAt(child.Object, $"{path}/{child.Object.Name}");

        // What its components had to tell, such as a teleport point's accessibility, is noted by
        // now and stays. Only its own state and place are left out.
        if (!isSeen)
            return false;

        Note($"{path}{ACTIVE}", isActive);
        // An item's place is taken in the world. Anything else is measured from its parent, so a
        // moved table doesn't make all that stands on it differ. What has an Animator above it
        // isn't measured.
        if (item is not null)
            LookAt(item, path);
        else if (isActive && thing.Transform.Parent?.Object.GetInParents<Animator>() is null)
            Measure(path, thing.Transform.LocalPosition, thing.Transform.LocalRotation);

        // An item doesn't make its parent visible, or else an empty holder would lose its active
        // trait when the item is taken away.
        return item is null;
    }

    void LookAt(Item item, string path)
    {
        var holder = item.AttachableItem?.AttachPoint;
        // A part that is attached to a held item moves with the hand too.
        if (item.InteractiveObject.HasInteractor() || holder?.Object.GetInParents<Item>()?.InteractiveObject.HasInteractor() == true)
            _carried.Add(path);

        Note($"{path}/is packed", item.IsInInventory);
        Note($"{path}/is on", holder?.Object.Name ?? "nothing");
        if (!item.Object.ActiveInHierarchy || item.IsInInventory)
            return;

        Note($"{path}/can be taken", item.InteractiveObject.CanBeSelected());
        // On a holder, the holder's name tells the place. The fixed rotation leaves out how a
        // loose item is turned.
        if (holder is null)
            Measure(path, item.Transform.Position, Quaternion.Identity);
    }

    void LookAt(Component component, string path)
    {
        switch (component)
        {
            case Text text:
                Note($"{path} reads", text.Enabled ? text.Content : "");
                break;
            case MeshRenderer or SkinnedRenderer or SpriteRenderer:
                var renderer = (Renderer)component;
                Note($"{path} is shown", renderer.Enabled);
                if (renderer.Enabled)
                    Measure($"{path} color", new Vector3(renderer.Color.R, renderer.Color.G, renderer.Color.B), tolerance: 0.1f);

                break;
            case Light light:
                Measure($"{path} intensity", new Vector3(light.Enabled ? light.Intensity : 0), tolerance: 0.1f);
                break;
            case VXInteractiveObjectBase thing when thing.Object.Get<Item>() is null:
                Note($"{path} can be used", thing.CanBeSelected());
                break;
            case VXTeleportPoint point:
                Note($"{path} is", point.GetAccessibility());
                break;
            case FlamableProperty flame:
                Note($"{path} burns", flame.IsOnFire);
                break;
            case ItemAttachPoint seat:
                // Items of the same name share one trait here, which then holds the answers for
                // all of them.
                foreach (var item in Scenes.FindAll<Item>().FindAll(item => seat.Fits(item.Object)))
                    Note($"{path} takes {item.Object.Name}", ((ISeat)seat).Accepts(item.Object));

                break;
        }
    }

    Trait? Find(string name) =>
        _traits.GetValueOrDefault(name) ?? (name.EndsWith(ACTIVE, StringComparison.Ordinal) ? Trait.Inactive : null);

    void Note(string name, object value) => Add(name).Values.Add($"{value}");

    /// <summary>
    /// Two directions tell a rotation, each compared axis by axis. From an unturned start, a turn
    /// of 8 degrees about the vertical shifts "ahead" by 0.14 and is let pass, one of 9 degrees by
    /// 0.16 and isn't.
    /// </summary>
    void Measure(string path, Vector3 position, Quaternion rotation)
    {
        Measure($"{path}/place", position, tolerance: 0.05f);
        Measure($"{path}/ahead", Vector3.Transform(Vector3.UnitZ, rotation), tolerance: 0.15f);
        Measure($"{path}/up", Vector3.Transform(Vector3.UnitY, rotation), tolerance: 0.15f);
    }

    void Measure(string name, Vector3 value, float tolerance) => Add(name).Include(value, tolerance);

    Trait Add(string name)
    {
        if (!_traits.TryGetValue(name, out var trait))
            _traits[name] = trait = new Trait();

        return trait;
    }

    /// <summary>All that was noted of one thing, in words or as a range.</summary>
    sealed class Trait
    {
        Vector3 _min = new(float.PositiveInfinity),
            _max = new(float.NegativeInfinity);
        float _tolerance;

        /// <summary>
        /// Spelled as Note writes a bool. It is shared, so nothing may be added to it.
        /// </summary>
        public static Trait Inactive { get; } = new() { Values = { $"{false}" } };

        public HashSet<string> Values { get; } = [];

        bool IsMeasured => Values.Count == 0;

        /// <summary>
        /// With a tolerance of 0.05, a spread of more than 0.005 on one axis over the looks is
        /// movement.
        /// </summary>
        bool IsMoving => Largest(_max - _min) > 0.1f * _tolerance;

        public void Include(Vector3 value, float tolerance)
        {
            _min = Vector3.Min(_min, value);
            _max = Vector3.Max(_max, value);
            _tolerance = tolerance;
        }

        /// <summary>
        /// One word in common is enough to be the same: "True or False" agrees with "True". What
        /// moves in either observation agrees with any place.
        /// </summary>
        public bool Differs(Trait other) =>
            IsMeasured
                ? !IsMoving && !other.IsMoving && Largest(Vector3.Abs(other._min - _min)) > _tolerance
                : !Values.Overlaps(other.Values);

        public override string ToString() => IsMeasured ? FormattableString.Invariant($"{_min:0.00}") : string.Join(" or ", Values);

        /// <summary>
        /// Each axis counts by itself: (0.04, 0.04, 0) is within a tolerance of 0.05, although its
        /// length is 0.057.
        /// </summary>
        static float Largest(Vector3 vector) => MathF.Max(vector.X, MathF.Max(vector.Y, vector.Z));
    }
}
