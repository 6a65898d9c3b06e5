/// <summary>The swamp's ambience in a bare room of ten by ten metres.</summary>
public sealed class AmbianceSourceTests : IDisposable
{
    readonly Visit _visit = Visit.To<Room>();
    readonly List<(float Time, Vector3 Offset, string Clip)> _events = [];

    /// <summary>
    /// Notes a voice while it has played for less than 0.02 seconds, so that it is listed once,
    /// near its start. This depends on the tick: at 0.011 seconds a voice is seen at 0.011 and is
    /// past the limit at 0.022, but much shorter ticks would list it twice. The offset is taken
    /// from the listener.
    /// </summary>
    public AmbianceSourceTests() =>
        _visit.Ticked = () =>
        {
            foreach (var voice in AudioRoom.VoicesOf("Swamp_Ambience_Event").Where(static voice => voice.SecondsPlayed is > 0 and < 0.02f))
                _events.Add((Time.Now, voice.Position - VXAudioListener.instance!.Transform.Position, voice.Clip.Name));
        };

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void Events_are_heard_at_odd_moments_from_all_sides()
    {
        _visit.Wait(240);

        // Pairs every event with the next one, so the pauses are one fewer than the events.
        var pauses = _events.Zip(_events.Skip(1), static (one, next) => next.Time - one.Time).ToList();
        Assert.All(pauses, static pause => Assert.InRange(pause, 6, 25.1f));
        Assert.True(pauses.Max() - pauses.Min() > 8, string.Join(' ', pauses));
        // The signs of X and Z divide the room into four quarters, and each must have had an
        // event.
        Assert.Equal(4, _events.DistinctBy(static heard => (heard.Offset.X > 0, heard.Offset.Z > 0)).Count());
        // As far away as the walls.
        Assert.All(_events, static heard => Assert.InRange(heard.Offset.Length(), 4.9f, 7.2f));
        Assert.DoesNotContain(_events.Zip(_events.Skip(1)), static pair => pair.First.Clip == pair.Second.Clip);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Events_fall_silent_with_their_ambience_and_come_back_with_it(bool leaves)
    {
        var source = _visit.Find<AmbianceSource>();
        _visit.Until(() => _events.Count > 0, seconds: 25.1f);
        Assert.Single(AudioRoom.VoicesOf("Swamp_Ambience_Loop"));

        Set(isHeard: false);
        _visit.Wait(0.3f);
        Assert.Empty(Sound.Voices);
        // More than twice the longest pause, so an event that was still scheduled would have been
        // heard.
        _visit.Wait(60);
        Assert.Single(_events);

        Set(isHeard: true);
        _visit.Until(() => _events.Count > 1, seconds: 25.2f);
        Assert.Empty(_visit.Errors);

        void Set(bool isHeard)
        {
            if (leaves)
                _visit.StandAt(isHeard ? "Room" : "Yard");
            else
                source.Enabled = isHeard;
        }
    }

    sealed class Room : GameScene
    {
        protected override void Populate()
        {
            var (room, yard) = (Asset<VXTeleportPointData>("Room"), Asset<VXTeleportPointData>("Yard"));
            Place("Room", new VXTeleportPoint { _Data = room }, new DefaultSpawnPoint());
            Place("Yard", new VXTeleportPoint { _Data = yard });
            // For the X axis the size is (1, 11, 11) around 5.5, so the wall's inner face is at 5
            // metres. A corner is then about 7.07 away, which fits the range in the test.
            foreach (var side in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
                Place(
                    "Wall",
                    new BoxCollider { Centre = 5.5f * side + Vector3.UnitY, Size = Vector3.One + 10 * (Vector3.One - Vector3.Abs(side)) }
                );

            Place("Ground", new BoxCollider { Centre = new Vector3(0, -0.5f, 0), Size = new Vector3(20, 1, 20) });
            // Both components name the room alone, so standing at the yard's point ends the
            // ambience.
            Place(
                "Ambience",
                new TeleportAreaAudio { _points = [room] },
                new AmbianceSource { _audioClipName = "Swamp_Ambience_Loop", _activePoints = [room] }
            );
        }
    }
}
