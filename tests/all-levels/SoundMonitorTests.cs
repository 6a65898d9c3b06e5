/// <summary>Each fault that the monitor listens for, made on purpose in the museum.</summary>
public sealed class SoundMonitorTests : IDisposable
{
    /// <summary>
    /// Fields are set in the order they are written, and before the constructor runs, so the museum
    /// is there when the Thing is made.
    /// </summary>
    readonly Visit _visit = Visit.To<Annex>("Museum_Lobby");
    readonly SceneObject _thing = new("Thing");

    public SoundMonitorTests()
    {
        _visit.Ticked += new SoundMonitor(_visit).Listen;
        // The parent comes first and the position after it, so the position holds in the world.
        // The last case but one relies on this parent, too, as its zero is the region's origin.
        _thing.Transform.SetParent(VXTeleportManager.GetCurrentRegion()!.Transform);
        _thing.Transform.Position = VXTeleportManager.GetCurrentPoint()!.Transform.Position + Vector3.UnitZ;
    }

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void A_museum_in_order_is_passed()
    {
        // Attached to the Thing, a loop is in order. The loop that outlives its maker is started
        // with Play instead.
        Sound.PlayAttached("Fire_Loop", _thing.Transform);
        AssertHeard();
    }

    [Fact]
    public void A_room_without_its_tune()
    {
        Music.Stop();
        AssertHeard("The music is missing: Music_Museum");
    }

    [Fact]
    public void Two_rooms_at_once()
    {
        Sound.Play("Bathroom_Ambience_Loop");
        AssertHeard("Several rooms are heard: Museum_Ambience_Loop and Bathroom_Ambience_Loop");
    }

    [Fact]
    public void A_loop_whose_maker_is_gone()
    {
        Sound.Play("Fire_Loop", _thing.Transform);
        // The loop has to be heard while the Thing is still active, so that the monitor knows it
        // before its maker goes.
        _visit.Wait(0.5f);
        _thing.ActiveSelf = false;
        AssertHeard("A loop outlives what made it: Fire_Loop");
    }

    [Fact]
    public void A_sound_without_end()
    {
        // Twenty starts, 0.1 seconds apart: two seconds of one sound from one place.
        for (var i = 0; i < 20; i++)
        {
            Sound.Play("Pop", _thing.Transform);
            _visit.Wait(0.1f);
        }

        AssertHeard("Pop starts again and again at Thing");
    }

    [Fact]
    public void A_sound_from_the_origin_of_its_floor()
    {
        _thing.Transform.LocalPosition = Vector3.Zero;
        Sound.Play("Dino_Roar", _thing.Transform);
        // The number is formatted here and not written out, because the text for infinity depends
        // on the culture.
        AssertHeard($"Dino_Roar comes from {float.PositiveInfinity:0.0} m beside Thing");
    }

    [Fact]
    public void A_sound_of_what_moves_away_is_passed()
    {
        var toy = Toys.Place();
        toy.Transform.Position = _thing.Transform.Position;
        Sound.Play("Pop", toy.Transform);
        // The sound started where the toy was, and the distance only arises afterwards, which is
        // no fault.
        toy.Transform.Position += 100 * Vector3.UnitX;
        AssertHeard();
    }

    /// <summary>
    /// Compares the whole list in its order, so an extra fault fails as well as a missing one, and
    /// no arguments mean that nothing may be reported. The six seconds give the monitor time for
    /// faults that must last before they count.
    /// </summary>
    void AssertHeard(params string[] faults)
    {
        _visit.Wait(6);
        Assert.Equal(faults.Select(static fault => $"{fault}, at Museum_Lobby"), _visit.Errors);
    }
}
