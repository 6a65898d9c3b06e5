/// <summary>Everything that is fixed somewhere can be worked with the mouse alone, as somebody would try it who has read nothing.</summary>
public sealed class DeskTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no key or mouse state carries
    /// over.
    /// </summary>
    readonly Desk _desk = new();
    /// <summary>
    /// Set by Enter, which each test calls first; Dispose relies on it.
    /// </summary>
    Visit _visit = null!;

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void A_click_pushes_a_button()
    {
        Enter<Menu>();
        LookAt("start_button");
        Assert.Equal(Situation.NearButton, _desk.Situation);

        Click();
        // The slot button can't be selected right after the first click, so the test waits for
        // that before it aims.
        _visit.Until(() => _visit.Find<PushButtonAdvanced>("slot_button_1").CanBeSelected(), seconds: 2);
        LookAt("slot_button_1");
        Click();
        _visit.Until(() => Scenes.Active.Name == nameof(Hub), seconds: 12);
    }

    [Fact]
    public void A_bell_is_rung_by_its_button_and_taken_by_its_body()
    {
        Enter<Hub>();
        _visit.StandAt("Lobby_Counter");
        var bell = Scenes.FindObject("bell")!.Transform;
        // Read before the push, to show afterwards that pressing the plunger did not shove the
        // bell along.
        var place = bell.Position;
        LookAt("bell_plunger");
        Assert.Equal(Situation.NearButton, _desk.Situation);

        Click();
        _visit.Wait(0.5f);
        Assert.Contains("Bell_Desk", _visit.Heard);
        Assert.True(Vector3.Distance(place, bell.Position) < 0.03f, $"The bell slid to {bell.Position}");

        // The same bell, aimed at by its body, has to count as a thing to take and no longer as a
        // button.
        LookAt("col_bell");
        Assert.Equal(Situation.NearThing, _desk.Situation);
    }

    [Fact]
    public void Dial_and_lever_follow_the_mouse_while_the_head_keeps_still()
    {
        Enter<Training>();
        _visit.StandAt("Training_Machine");
        var (dial, lever) = (_visit.Find<AnchoredSpinner>("machine_dial"), _visit.Find<AnchoredLever>("machine_lever"));
        LookAt("machine_dial");
        Assert.Equal(Situation.NearHandle, _desk.Situation);

        // 400 dots to the right have to turn the dial to 60, give or take 0.1.
        Drag(400, 0);
        Assert.Equal(60, dial.CurrentMovementAmount, 0.1f);

        LookAt("machine_lever");
        // Pressed by hand and not through Drag, which would let go before the lever and the head
        // are checked.
        _desk.Press(Control.RightHand);
        _visit.Wait(0.6f);
        // Taken once the lever is held, so any difference after the move comes from the mouse.
        var head = Headset.Head;
        Move(0, 400);
        Assert.True(lever.NormalizedCurrentMovementAmount > 0.95f, $"Only {lever.NormalizedCurrentMovementAmount:P0} down");
        Assert.Equal(head.Rotation, Headset.Head.Rotation);

        // Pulling on at its end is not to be made up for.
        Move(0, -60);
        // 60 dots back must move the lever off its end at once. If the surplus of the 400 dots
        // were stored up, it would still be above 0.85.
        Assert.InRange(lever.NormalizedCurrentMovementAmount, 0.2f, 0.85f);
        Assert.Equal(Situation.Operating, _desk.Situation);
        _desk.Release(Control.RightHand);
    }

    [Fact]
    public void A_part_goes_where_it_fits_when_it_is_let_go_there()
    {
        Enter<Training>();
        _visit.StandAt("Training_Machine");
        LookAt("lamp_pear");
        _desk.Press(Control.RightHand);
        _visit.Wait(0.7f);
        Assert.Equal(Situation.Carrying, _desk.Situation);

        // The lamp is carried along while the head turns, and the release then happens with the
        // socket in view.
        LookAt("LampSocket");
        _desk.Release(Control.RightHand);
        _visit.Until(() => _visit.Find<ItemAttachPoint>("LampSocket").AttachedItem is not null, seconds: 2);
    }

    [Fact]
    public void Hands_sweep_nothing_off_the_counter_while_the_player_looks_round()
    {
        Enter<Hub>();
        _visit.StandAt("Lobby_Counter");
        string[] things = ["bell", "duck", "mug", "key", "battery", "stapler", "book_3"];
        var before = Array.ConvertAll(things, PlaceOf);
        // Three rounds, forwards, backwards and by name, so that the hands cross the counter along
        // different paths.
        foreach (var thing in things.Concat(things.Reverse()).Concat(things.Order()))
            LookAt(thing);

        // Compared only after the last look, so a nudge in any round counts; up to 2 cm is let
        // pass.
        for (var i = 0; i < things.Length; i++)
            Assert.True(Vector3.Distance(before[i], PlaceOf(things[i])) < 0.02f, $"{things[i]} was moved");

        static Vector3 PlaceOf(string thing) => Scenes.FindObject(thing)!.Transform.Position;
    }

    [Fact]
    public void Who_arrives_faces_what_there_is_to_do_and_is_then_left_to_look_where_he_likes()
    {
        Enter<Hub>();
        _visit.StandAt("Lobby_Counter");
        _visit.Wait(0.6f);
        Assert.True(DegreesTo("bell") < 30, $"The bell is {DegreesTo("bell")} degrees off");

        _visit.StandAt("Elevator");
        _visit.Wait(0.6f);
        Assert.True(DegreesTo("Doorway") < 20, $"The doors are {DegreesTo("Doorway")} degrees off");

        // Turns the player away from the doors, so that a second automatic turn on arrival would
        // show.
        LookAt("hatch_door");
        var head = Headset.Head.Rotation;
        var elevator = _visit.Find<Elevator>();
        elevator.MoveToNextFloor(1);
        _visit.Until(() => elevator is { IsMoving: false, CurrentFloor.Data.FloorNumber: 1 }, seconds: 7);
        // Exact equality: riding to another floor must not turn the head at all, unlike the two
        // arrivals above.
        Assert.Equal(head, Headset.Head.Rotation);

        // The angle between the line of sight and the line from the eyes to the origin of the
        // object, not to its nearest edge.
        static float DegreesTo(string thing) =>
            Vectors.Angle(Headset.Eyes!.Transform.Forward, Scenes.FindObject(thing)!.Transform.Position - Headset.Eyes.Transform.Position);
    }

    void Enter<T>() where T : SceneBuilder
    {
        _visit = Visit.To<T>();
        // Has to come after the visit is made, so that the mouse and keyboard replace the visit's
        // own source.
        Headset.Source = new MouseAndKeyboard(_desk);
        _visit.Wait(0.8f);
    }

    void Click()
    {
        _desk.Press(Control.RightHand);
        _visit.Wait(0.05f);
        _desk.Release(Control.RightHand);
        _visit.Wait(0.5f);
    }

    void Drag(float right, float down)
    {
        _desk.Press(Control.RightHand);
        // Gives the hand time to reach the handle; moving sooner would turn the head instead.
        _visit.Wait(0.6f);
        Move(right, down);
        _desk.Release(Control.RightHand);
        _visit.Wait(0.5f);
    }

    void Move(float right, float down)
    {
        // Spread over 30 ticks, as a hand would do it: 400 dots become about 13.3 in each.
        const int STEPS = 30;
        for (var i = 0; i < STEPS; i++)
        {
            _desk.MoveMouse(right / STEPS, down / STEPS);
            _visit.Wait(0.01f);
        }

        _visit.Wait(0.4f);
    }

    /// <summary>Turns the head as a person does, quickly and then with care.</summary>
    void LookAt(string name)
    {
        var thing = Scenes.FindObject(name)!;
        // Triggers are passed over, as they can reach far beyond the visible thing. Without a
        // solid collider the position of the object is used.
        var body = thing.GetAllInChildren<Collider>().Find(static collider => !collider.IsTrigger);
        for (var i = 0; i < 50; i++)
        {
            var eyes = Headset.Eyes!.Transform;
            // Worked out anew in each round, because the eyes shift as the head turns.
            var wanted = Rotations.ToEuler(Rotations.Look((body?.Bounds.Centre ?? thing.Transform.Position) - eyes.Position));
            // 2.5 dots for each degree that is left. At 10 dots to a degree this closes a quarter
            // of the gap per round, so the turn slows down towards the end.
            var way = (wanted - eyes.Euler) * 2.5f;
            _desk.MoveMouse(Nearer(way.Y), Nearer(way.X));
            _visit.Wait(0.01f);
        }

        _visit.Wait(0.5f);

        // Takes the short way round: 450 and 900 are 180 and 360 degrees at 2.5 dots each, and
        // must change with that factor. From 350 to 10 degrees gives -850, which becomes 50, or 20
        // degrees to the right.
        static float Nearer(float way) => way > 450 ? way - 900 : way < -450 ? way + 900 : way;
    }
}
