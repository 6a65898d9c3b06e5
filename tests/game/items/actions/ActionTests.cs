/// <summary>Actions and actionable properties, through which objects affect each other without direct references.</summary>
public sealed class ActionTests : IDisposable
{
    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Only_the_target_reacts_up_to_its_max_action_count()
    {
        var finger = Place(new Poke());
        var (target, other) = (Place(new Pokable { _maxActionCount = 2 }), Place(new Pokable()));
        var performed = 0;
        // Counts an event only if it names both this target and this action, so a wrong payload
        // shows up as a missing count.
        target.OnActionPerformed.Subscribe(payload => performed += payload.targetProperty == target && payload.action == finger ? 1 : 0);
        // Three attempts against a limit of two: the last one must neither react nor raise the
        // event.
        for (var i = 0; i < 3; i++)
            finger.TriggerAction(target.Object, null);

        Assert.Equal((2, 2, 0), (target.Pokes, performed, other.Pokes));

        // Switching the property off and on does not give back used-up reactions, but a forced
        // reaction ignores the limit and makes it three.
        target.Enabled = false;
        target.Enabled = true;
        finger.TriggerAction(target.Object, null);
        Assert.Equal(2, target.Pokes);
        target.ForceTriggerReaction();
        Assert.Equal(3, target.Pokes);

        // This one has no limit set and has not reacted yet, so only its being inactive can hold
        // it back.
        other.SetActive(false);
        finger.TriggerAction(other.Object, null);
        Assert.Equal(0, other.Pokes);
    }

    [Fact]
    public void A_thing_that_burns_out_and_sets_fire_to_another_is_cooked_too()
    {
        var flame = Place(new BurnAction());
        var wick = Place(new BurnableProperty { _maxActionCount = 1 });
        var food = wick.Object.Add(new CookableProperty());
        var other = Place(new BurnableProperty());
        // The same flame acts again in answer to its own first action, on a wick whose single
        // reaction is used up. The food on the wick's object must still get its share of that
        // first action.
        wick.OnBurned.Subscribe(() => flame.TriggerAction(other.Object, null));
        _run.Tick();
        flame.TriggerAction(wick.Object, null);
        Assert.True(food.CookedAmount > 0);
    }

    [Fact]
    public void An_action_that_must_be_activated_does_nothing_while_inactive()
    {
        var finger = Place(new Poke { _mustBeActivated = true });
        var target = Place(new Pokable());
        finger.TriggerAction(target.Object, null);
        Assert.Equal((0, false), (target.Pokes, finger.IsActionEnabled));

        finger.Activate();
        finger.TriggerAction(target.Object, null);
        // Of the three attempts only the one between activation and deactivation counts. The text
        // "on off" shows that each callback ran exactly once.
        finger.Deactivate();
        finger.TriggerAction(target.Object, null);
        Assert.Equal((1, "on off"), (target.Pokes, finger.Toggles));
    }

    [Fact]
    public void Linked_actions_toggle_once_even_if_the_links_form_a_cycle()
    {
        // Only a starts switched off. One round through the links turns a on and b and c off, and
        // a second round would undo that.
        var (a, b, c) = (Place(new Poke { _mustBeActivated = true }), Place(new Poke()), Place(new Poke()));
        a._ToggleBuddies = [b];
        b._ToggleBuddies = [c];
        c._ToggleBuddies = [a];
        a.Activate();

        // Deactivating b toggles its linked action too.
        Assert.Equal((true, false, false), (a.IsActionEnabled, b.IsActionEnabled, c.IsActionEnabled));
    }

    /// <summary>
    /// Gives each component an object of its own, so that aiming at one cannot reach another by
    /// accident.
    /// </summary>
    static T Place<T>(T component)
        where T : Component => new SceneObject("Thing").Add(component);

    /// <summary>
    /// A minimal action with its own event, which all pokes share. It passes the target on without
    /// looking at it, so choosing who reacts is left to the base classes.
    /// </summary>
    sealed class Poke : ActionBase
    {
        public static ActionEvent OnPoke => EventOf<Poke>();

        public string Toggles { get; private set; } = "";

        protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact) =>
            OnPoke.Raise(payload, target, contact);

        protected override void ActionActivated() => Toggles += "on ";

        protected override void ActionDeactivated() => Toggles += "off";
    }

    /// <summary>
    /// Hears every poke, whatever its target. It counts in TriggerReaction and not in the
    /// subscription, so the number shows what the base class let through.
    /// </summary>
    sealed class Pokable : ActionablePropertyBase
    {
        public int Pokes { get; private set; }

        protected override void SubscribeToActions() => Poke.OnPoke.Subscribe(OnActionTriggered);

        protected override void UnsubscribeFromActions() => Poke.OnPoke.Unsubscribe(OnActionTriggered);

        protected override void TriggerReaction(ActionPayload payload, Contact? contact) => Pokes++;
    }
}
