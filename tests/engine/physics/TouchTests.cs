/// <summary>Trigger and contact messages. Puzzles count enters and exits, so a lost or doubled message leaves them stuck.</summary>
public sealed class TouchTests : IDisposable
{
    /// <summary>
    /// The key names the test case, and the action runs while the thing lies at the zone's centre.
    /// In "shrunk" the sphere of radius 0.1 would still reach from 0.45 to 0.65 at its new place;
    /// the scale of zero turns it into a point at 0.55.
    /// </summary>
    static readonly Dictionary<string, Action<TouchTests>> _endings = new()
    {
        ["moves out"] = test => test._thing.Transform.Position = new Vector3(3, 0, 0),
        ["collider off"] = test => test._thingCollider.Enabled = false,
        ["object inactive"] = test => test._thing.ActiveSelf = false,
        ["object destroyed"] = test => test._thing.Destroy(),
        ["collider destroyed"] = test => test._thingCollider.Destroy(),
        ["zone off"] = test => test._zone.Get<Collider>()!.Enabled = false,
        ["zone inactive"] = test => test._zone.ActiveSelf = false,
        ["zone no trigger any more"] = test => test._zone.Get<Collider>()!.IsTrigger = false,
        ["layers no longer collide"] = test => test.SeparateLayers(),
        ["ignored"] = test => test._thingCollider.Ignore(test._zone.Get<Collider>()!),
        ["shrunk"] = test => (test._thing.Transform.Position, test._thing.Transform.LocalScale) = (new Vector3(0.55f, 0, 0), Vector3.Zero),
    };

    /// <summary>
    /// After these changes the sphere still lies in the zone, so none of them may cause a message.
    /// Paired assignments run from left to right, so a body can go off and on again before the next
    /// tick sees it.
    /// </summary>
    static readonly Dictionary<string, Action<TouchTests>> _harmlessChanges = new()
    {
        ["body switched off"] = test => test._body.Enabled = false,
        ["body switched off and on at once"] = test => (test._body.Enabled, test._body.Enabled) = (false, true),
        ["body replaced at once"] = test => test.ReplaceBody(),
        ["hung below another body"] = test => test.ReparentUnder("carrier"),
        ["hung below the zone's own object"] = test => test._thing.Transform.SetParent(test._zone.Transform),
        ["body switched off, and hung below another"] = test =>
        {
            // With its own body off, the thing finds the carrier's as the nearest enabled one
            // above it. The exit must still name the body that entered.
            test._body.Enabled = false;
            test.ReparentUnder("carrier");
        },
        ["kinematic"] = test => test._body.IsKinematic = true,
        ["moved within"] = test => test._thing.Transform.Position = new Vector3(0.2f, 0, 0),
        ["listener switched off"] = test => test._atZone.Enabled = false,
    };

    readonly Run _run = new();
    readonly Log _atZone = new();
    readonly Log _atThing = new();
    readonly SceneObject _zone;
    readonly SceneObject _thing;
    readonly Collider _thingCollider;
    /// <summary>
    /// Not readonly, because ReplaceBody puts a new body in its place.
    /// </summary>
    Body _body;

    public TouchTests()
    {
        _zone = Put("zone", default, new BoxCollider { IsTrigger = true }, _atZone);
        // It starts 3 units away from the zone, so that no contact exists until Enter moves it.
        _thing = Put("thing", new Vector3(3, 0, 0));
        // The collider sits on a child and the body on the parent, so the zone's log has to find
        // both names: "part thing".
        _thingCollider = Put("part", default, _thing, new SphereCollider { Radius = 0.1f }).Get<Collider>()!;
        _body = _thing.Add(new Body { UsesGravity = false });
        // This log sits beside the body and not beside the collider, so it also checks that
        // messages reach the body's object.
        _thing.Add(_atThing);
    }

    public static TheoryData<string> Endings => [.. _endings.Keys];

    public static TheoryData<string> HarmlessChanges => [.. _harmlessChanges.Keys];

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The whole list is compared, so a missing exit fails as well as a doubled one. Five ticks
    /// leave time for a late duplicate to show up.
    /// </summary>
    [Theory]
    [MemberData(nameof(Endings))]
    public void However_a_contact_ends_each_side_gets_one_exit(string ending)
    {
        Enter();
        _endings[ending](this);
        _run.Tick(5);

        var zoneIsGone = _zone.IsDestroyed;
        // A destroyed object takes its log with it. After "object destroyed" the thing has heard
        // "+zone" and no more, while the zone must still hear "-part thing".
        var thingIsGone = _thing.IsDestroyed;
        Assert.Equal(zoneIsGone ? ["+part thing"] : ["+part thing", "-part thing"], _atZone.Heard);
        Assert.Equal(thingIsGone ? ["+zone"] : ["+zone", "-zone"], _atThing.Heard);
    }

    [Theory]
    [MemberData(nameof(HarmlessChanges))]
    public void A_contact_lasts_until_the_colliders_separate_and_its_exit_names_the_same_body(string change)
    {
        Enter();
        _harmlessChanges[change](this);
        _run.Tick(5);
        // One entry means that the change caused neither an exit nor a second enter.
        Assert.Equal(["+part thing"], _atZone.Heard);

        // This is the world position, so it leads out of the zone even if the thing now hangs
        // below the carrier or the zone. In "listener switched off" the disabled log must hear
        // this exit too.
        _thing.Transform.Position = new Vector3(3, 0, 0);
        _run.Tick(5);
        Assert.Equal(["+part thing", "-part thing"], _atZone.Heard);
        Assert.Equal(["+zone", "-zone"], _atThing.Heard);
    }

    /// <summary>
    /// Unlike a body that is switched off and on, an object that is inactive for a moment loses its
    /// contact, even though no tick runs in between. Hence the exit and the second enter.
    /// </summary>
    [Fact]
    public void Disabling_and_enabling_within_a_tick_starts_a_new_contact()
    {
        Enter();
        (_thing.ActiveSelf, _thing.ActiveSelf) = (false, true);
        _run.Tick(3);
        Assert.Equal(["+part thing", "-part thing", "+part thing"], _atZone.Heard);
    }

    [Fact]
    public void A_listener_may_end_a_contact_from_its_callback()
    {
        // The other object is "part", so the callback switches off the collider in the middle of
        // the delivery of the enter messages.
        _atZone.OnEnter = touch => touch.Other.Object.ActiveSelf = false;
        Enter();
        _run.Tick(3);
        Assert.Equal(["+part thing", "-part thing"], _atZone.Heard);
        // The zone is told first. By the thing's turn the contact is over, so it hears neither an
        // enter nor an exit.
        Assert.Empty(_atThing.Heard);

        // The second round destroys the body's object from the callback. The thing still lies in
        // the zone, so reactivating the part is enough to enter again.
        _atZone.OnEnter = touch => touch.Body!.Object.Destroy();
        _thingCollider.Object.ActiveSelf = true;
        _run.Tick(3);
        // Two enters and two exits: the zone gets its exit even though the other side was
        // destroyed during the enter.
        Assert.Equal(4, _atZone.Heard.Count);
        Assert.True(_thing.IsDestroyed);
    }

    /// <summary>
    /// The words choose the set-up: anything but "fixed" gets a body, and a last word "trigger"
    /// makes the collider a trigger. One trigger makes the pair a trigger pair, and two sides
    /// without a body report nothing.
    /// </summary>
    [Theory]
    [InlineData("free", "fixed trigger", "trigger")]
    [InlineData("free", "kinematic trigger", "trigger")]
    [InlineData("kinematic", "fixed trigger", "trigger")]
    [InlineData("kinematic trigger", "fixed trigger", "trigger")]
    [InlineData("kinematic trigger", "kinematic trigger", "trigger")]
    [InlineData("free", "fixed", "contact")]
    [InlineData("free", "free", "contact")]
    [InlineData("kinematic", "free", "contact")]
    [InlineData("kinematic", "fixed", "contact")]
    [InlineData("kinematic", "kinematic", "contact")]
    [InlineData("fixed", "fixed", "")]
    [InlineData("fixed", "fixed trigger", "")]
    public void Every_pair_reports_if_one_side_has_a_body(string first, string second, string kind)
    {
        var logs = new List<Log>();
        var places = new List<Transform>();
        // Both places are well away from the zone and the thing that the constructor has put near
        // the origin.
        foreach (var (nature, x) in new[] { (first, 10f), (second, 12f) })
        {
            var log = new Log();
            var thing = Put(nature, new Vector3(x, 0, 0), new BoxCollider { IsTrigger = nature.EndsWith("trigger") }, log);
            if (!nature.StartsWith("fixed"))
                thing.Add(new Body { IsKinematic = nature.StartsWith("kinematic"), UsesGravity = false });

            logs.Add(log);
            places.Add(thing.Transform);
        }

        // The first object moves 30 * 0.05 = 1.5 units towards the second, which stands 2 units
        // away. It stops before it could leave on the far side.
        for (var i = 0; i < 30; i++)
        {
            places[0].Position += new Vector3(0.05f, 0, 0);
            _run.Tick();
        }

        foreach (var log in logs)
        {
            // A trigger pair still overlaps at the end, so its log holds the enter alone. For
            // contacts any number above zero will do, as solid bodies may part and touch again.
            Assert.Equal(kind == "trigger" ? 1 : 0, log.Heard.Count);
            Assert.Equal(kind == "contact", log.Contacts.Count > 0);
        }
    }

    [Fact]
    public void Clapping_hands_report_the_point_and_the_speed_of_the_contact()
    {
        var (left, right) = (Hand(-0.3f), Hand(0.3f));
        // The inner faces start at 0.25 on either side and meet at x = 0 after 25 steps of 0.01.
        // The last three steps press the hands into each other, which must not report a second
        // clap.
        for (var i = 0; i < 28; i++)
        {
            left.Object.Transform.Position += new Vector3(0.01f, 0, 0);
            right.Object.Transform.Position -= new Vector3(0.01f, 0, 0);
            _run.Tick();
        }

        var clap = Assert.Single(right.Contacts);
        Assert.Equal("left", clap.Body!.Object.Name);
        // The velocity is the listener's own minus the other's. At 72 ticks a second each hand
        // moves at 0.72, so the right one reads -0.72 - 0.72 = -1.44. The normal points towards
        // the listener, here along +x.
        Assert.Equal(-1.44f, clap.RelativeVelocity.X, 0.01f);
        Assert.Equal(1, clap.Normal.X, 0.01f);
        Assert.Near(new Vector3(0, 5, 0), clap.Point, 0.06f);
        Assert.Single(left.Contacts);

        Log Hand(float x)
        {
            var log = new Log();
            Put(
                x < 0 ? "left" : "right",
                new Vector3(x, 5, 0),
                new BoxCollider { Size = new Vector3(0.1f) },
                new Body { IsKinematic = true },
                log
            );
            return log;
        }
    }

    [Fact]
    public void A_landing_reports_its_impact()
    {
        var log = new Log();
        Put("floor", new Vector3(20, -0.5f, 0), new BoxCollider { Size = new Vector3(4, 1, 4) });
        // The floor's top is at 0 and the parcel's underside at 0.5, so it falls half a metre and
        // lands at sqrt(2 * 9.81 * 0.5) = 3.13 metres per second. Stopping a mass of 2 takes an
        // impulse of about 6.3, near the middle of the accepted range.
        Put("parcel", new Vector3(20, 0.55f, 0), new BoxCollider { Size = new Vector3(0.1f) }, new Body { Mass = 2 }, log);
        _run.Tick(60);

        var landing = Assert.Single(log.Contacts);
        Assert.Equal(-MathF.Sqrt(2 * 9.81f * 0.5f), landing.RelativeVelocity.Y, 0.15f);
        Assert.Equal(1, landing.Normal.Y, 0.01f);
        Assert.InRange(landing.Impulse.Y, 3, 9);
        Assert.Equal(0, landing.Point.Y, 0.01f);
    }

    [Fact]
    public void A_hit_is_reported_even_if_the_bodies_separate_at_once()
    {
        var log = new Log();
        Put("table", new Vector3(20, -0.5f, 0), new BoxCollider { Size = new Vector3(4, 1, 4) });
        var bell = Put("bell", new Vector3(20, 0.05f, 0), new SphereCollider { Radius = 0.05f }, new Body { Mass = 0.2f }, log);
        _run.Play(1);
        // The bell has touched the table while it settled; those contacts must not count as the
        // hit.
        log.Contacts.Clear();

        var hand = Put(
            "hand",
            new Vector3(19.7f, 0.08f, 0.02f),
            new BoxCollider { Size = new Vector3(0.1f) },
            new Body { IsKinematic = true }
        );
        // The hand's face starts 0.2 short of the bell and reaches it in the seventh step. A step
        // of 0.03 makes 2.16 metres per second, well above the speed asked for below.
        for (var i = 0; i < 12; i++)
        {
            hand.Transform.Position += new Vector3(0.03f, 0, 0);
            _run.Tick();
        }

        Assert.True(bell.Transform.Position.X > 20.05f);
        Assert.Contains(log.Contacts, contact => contact.Other.Object == hand && contact.RelativeVelocity.Length() > 1);
    }

    [Fact]
    public void Nothing_tunnels_through_a_thin_trigger()
    {
        var log = new Log();
        Put("curtain", new Vector3(0, 0, 31), new BoxCollider { IsTrigger = true, Size = new Vector3(2, 2, 0.01f) }, log);
        // At 15 metres per second a ball covers about 0.21 in a tick, while the curtain is 0.01
        // thick and the ball 0.06 wide. A test of the places at each tick alone could miss the
        // crossing.
        for (var i = 0; i < 10; i++)
            Put("ball", new Vector3(0, 0, 30 - i * 0.02f), new SphereCollider { Radius = 0.03f }, new Body()).Get<Body>()!.Velocity =
                new Vector3(0, 0, 15);

        // The objects all start overlapping each other.
        Layers.SetCollision(0, 0, false);
        // The balls stay on layer 0, which no longer collides with itself, and the curtain moves
        // to layer 1, which they do meet. This has to be done before the first tick, or the balls
        // would push each other apart.
        Layers.SetCollision(0, 1, true);
        Scenes.FindObject("curtain")!.Layer = 1;
        _run.Tick(20);
        Assert.Equal(10, log.Heard.Count(text => text.StartsWith('+')));
        Assert.Equal(10, log.Heard.Count(text => text.StartsWith('-')));
    }

    static SceneObject Put(string name, Vector3 position, params Component[] components) => Put(name, position, null, components);

    static SceneObject Put(string name, Vector3 position, SceneObject? parent, params Component[] components)
    {
        var placed = new SceneObject(name, parent?.Transform);
        // The position is relative to the parent if there is one. It is set before the components
        // are added, so they find the object in its place.
        placed.Transform.LocalPosition = position;
        foreach (var component in components)
            placed.Add(component);

        return placed;
    }

    /// <summary>
    /// The first two ticks run with the thing outside, so the logs start without a contact. The
    /// last two leave time for the messages to arrive before the test goes on.
    /// </summary>
    void Enter()
    {
        _run.Tick(2);
        _thing.Transform.Position = default;
        _run.Tick(2);
    }

    void SeparateLayers()
    {
        // The layer changes on the collider's own object, "part", and not on the thing above it.
        // The zone stays on its layer.
        _thingCollider.Object.Layer = Layers.Define("Ghosts");
        Layers.SetCollision(_thingCollider.Object.Layer, Layers.DEFAULT, false);
    }

    /// <summary>
    /// No tick passes between the two steps, and the new body sits on the same object, so the
    /// exit's text remains "-part thing".
    /// </summary>
    void ReplaceBody()
    {
        _body.Destroy();
        _body = _thing.Add(new Body { UsesGravity = false });
    }

    void ReparentUnder(string name)
    {
        // Kinematic, so that the carrier doesn't fall and take the thing out of the zone.
        var carrier = Put(name, new Vector3(0, 0.3f, 0), new Body { IsKinematic = true });
        _thing.Transform.SetParent(carrier.Transform);
    }

    sealed class Log : Component
    {
        public List<string> Heard { get; } = [];
        public List<Contact> Contacts { get; } = [];
        public Action<CollisionPair>? OnEnter { get; set; }

        protected override void OnTriggerEnter(CollisionPair touch)
        {
            // The entry is written before the callback runs, so that an exit caused by the
            // callback comes after its enter in the list.
            Heard.Add($"+{Name(touch)}");
            OnEnter?.Invoke(touch);
        }

        protected override void OnTriggerExit(CollisionPair touch) => Heard.Add($"-{Name(touch)}");

        protected override void OnContactEnter(in Contact contact) => Contacts.Add(contact);

        /// <summary>
        /// Gives "part thing" for a collider with a body and "zone" for one without, so comparing
        /// the text also checks which body was reported.
        /// </summary>
        static string Name(CollisionPair touch) =>
            touch.Body is null ? touch.Other.Object.Name : $"{touch.Other.Object.Name} {touch.Body.Object.Name}";
    }
}
