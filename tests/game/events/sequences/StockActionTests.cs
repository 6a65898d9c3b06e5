/// <summary>The stock actions of sequences, played in the workshop.</summary>
public sealed class StockActionTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>();

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void Fades_teleports_props_and_awaited_sounds_last_until_they_are_over()
    {
        var (point, door) = (Asset<VXTeleportPointData>("Workshop_Sequence"), _visit.Find<RotatorTriggeredObject>("door"));
        var seen = new List<bool>();
        // Each Check is a step of its own, so it sees the state at the moment the step before it
        // has ended and fails if that step did not wait. The two sounds show the difference: the
        // bell must still be sounding, while the one with waits set must have been played and be
        // over.
        Run(
            FadeOut(0.5f),
            Check(() => !VXFade.IsFading()),
            FadeIn(0.5f),
            Check(() => !VXFade.IsFading()),
            MovePlayerTo(point),
            Check(() => VXTeleportManager.GetCurrentPoint()?.Data == point && !VXTeleportManager.instance.IsTeleporting),
            LockTeleport(),
            Check(VXTeleportManager.GetLocked),
            UnlockTeleport(),
            Check(() => !VXTeleportManager.GetLocked()),
            Play(door),
            Check(() => door is { IsPlaying: false, CurrentStateIndex: 1 }),
            PlayReverse(door),
            Check(() => door is { IsPlaying: false, CurrentStateIndex: 0 }),
            PlaySound("Bell_Desk", door.Transform),
            Check(() => IsSounding("Bell_Desk")),
            PlaySound("Duck_Squeak", door.Transform, waits: true),
            Check(() => _visit.PlayedSounds.Contains("Duck_Squeak") && !IsSounding("Duck_Squeak")),
            Deactivate(door.Object),
            Check(() => !door.IsActive)
        );

        // Comparing with ten trues catches a check that was not reached as well as one that
        // failed.
        Assert.Equal(Enumerable.Repeat(true, 10), seen);

        GenericScriptedAction Check(Func<bool> holds) => Call(() => seen.Add(holds()));

        static bool IsSounding(string name) => Sound.Voices.ToArray().Any(voice => voice.Group.Name == name && !voice.IsOver);
    }

    [Fact]
    public void What_a_sequence_locks_is_free_again_at_its_end()
    {
        // Both begin as true, so the test also fails if the call that reads the locks does not
        // run.
        var (couldLeave, couldSave) = (true, true);
        Run(
            Together(LockTeleport(), DisableSaving()),
            Call(() => (couldLeave, couldSave) = (!VXTeleportManager.GetLocked(), SessionManager.IsSavingEnabled))
        );

        // The sequence has no step that unlocks anything: the locks hold in the second step and
        // must be given back by the end of the sequence.
        Assert.False(couldLeave || couldSave);
        Assert.False(VXTeleportManager.GetLocked());
        Assert.True(SessionManager.IsSavingEnabled);
    }

    [Fact]
    public void A_spawn_is_offset_and_turned_with_its_location()
    {
        // The spawn names its object by a string, so the pool needs a template under that name.
        PoolManager.Instance!.Templates = [new Template("Marker", () => new SceneObject("Marker"))];
        var location = new SceneObject("Location")
        {
            Transform = { Position = Vector3.UnitY, Rotation = Rotations.Euler(0, 90, 0) },
        }.Transform;
        var spawn = Spawn("Marker", location);
        // The offset is in the space of the location. Turned by 90 degrees about Y, one unit along
        // Z becomes one along X, and added to (0, 1, 0) it gives (1, 1, 0). The turns add up to 90
        // + 30 = 120.
        spawn.spawnObject.localPositionOffset = Vector3.UnitZ;
        spawn.spawnObject.localRotationOffset = new(0, 30, 0);
        spawn.spawnObject.makeChildOfSpawnLocation = true;
        Run(spawn);

        var marker = Assert.Single(location.Children);
        Assert.Near(new(1, 1, 0), marker.Position);
        Assert.Equal(120, marker.Euler.Y, 0.01f);
    }

    [Fact]
    public void A_level_is_completed_saved_and_left()
    {
        var saves = 0;
        SessionManager.OnSaveStart.AddCallback(() => saves++);
        // Just one save may start: the first SaveNow falls while saving is disabled, the second
        // goes through, and RequestSave merely asks for a save without starting it here.
        Run(DisableSaving(), SaveNow(), EnableSaving(), CompleteLevel(), SaveNow(), RequestSave());
        Assert.Equal((1, true), (saves, LevelManager.instance!.IsLevelCompleted(Levels.Workshop)));

        Run(LoadLevel(Levels.Hub, Asset<VXTeleportPointData>("Lobby_Elevator")));
        // The sequence can be complete before the player stands in the other level, so the arrival
        // is awaited separately.
        _visit.Until(() => VXTeleportManager.GetCurrentPoint()?.Data.Name == "Lobby_Elevator", seconds: 5);
    }

    void Run(params ScriptStep[] steps)
    {
        var sequence = Sequence("Script", steps).StartedWithScene();
        // Fails if the steps have not ended within 15 seconds, so a stock action that hangs shows
        // up here.
        _visit.Until(() => sequence.IsComplete, seconds: 15);
        Assert.Empty(_visit.Errors);
    }
}
