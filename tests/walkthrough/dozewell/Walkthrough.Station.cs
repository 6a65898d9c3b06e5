// Dozewell's space station: the sunlight, the garden and the tractor beam.
internal sealed partial class Walkthrough
{
    const string MIRRORS = "SpaceStation_Mirrors",
        LAB = "SpaceStation_Lab",
        TRACTOR = "SpaceStation_Tractor";
    const string BEAM_HANDLE = "pull_push_handle",
        AIM = "aim_lever";

    /// <summary>Pulls the satellite in, and plucks its antenna.</summary>
    internal void TakeAntenna()
    {
        GoTo(TRACTOR);
        Pull(BEAM_HANDLE);
        Picture("Pulling");
        Visit.Until(() => Visit.Find<TractorBeamTarget>("satellite").CurrentState == TractorBeamTarget.State.Close, seconds: 2);
        Visit.Wait(7);
        Player.Take(DozewellItems.Antenna.Name);
        EndStep();
    }

    /// <summary>Pricks the plant's three boils. The player carries the stinger.</summary>
    internal void PopPlant()
    {
        GoTo(LAB);
        for (var i = 0; i < BotanyChannels.BOIL_COUNT; i++)
        {
            Player.BringTo($"boil_{i}");
            Picture($"Boil{i}");
        }

        Visit.Until(
            () => Visit.Find<AlienPlant>() is { CurrentState: AlienPlant.State.NotGrown, CurrentVisibility: 0 },
            seconds: 5,
            "the plant is back in its jar"
        );
        Visit.Wait(3);
        EndStep();
    }

    /// <summary>Picks each mirror by its colour, and turns the wheel until the light sits on what comes next.</summary>
    internal void AimMirrors()
    {
        GoTo(MIRRORS);
        if (DeskPlayer.HeldBy() is not null)
            Player.Pocket();

        var links = Visit.Find<BeamSource>("Sunlight_Lab").Reflector;
        for (var mirror = links._NextReflector!; mirror._NextReflector is { } next; mirror = next)
        {
            ChooseMirror(mirror._reflectorIndex);
            TurnWheelUntil(() => next.IsLit);
            Picture($"Mirror{mirror._reflectorIndex}");
        }

        EndStep();
    }

    /// <summary>Plants the seed and waters it. The player carries the seed, and ends up with the flower.</summary>
    internal void GrowFlower()
    {
        GoTo(LAB);
        Player.PutOn(DozewellItems.Planter.Name);
        Picture("Planted");
        Player.BringTo("sprinkler_button");
        Picture("Watering");
        Visit.Wait(3.5f);
        Player.Take(DozewellItems.Sunflower.Name);
        EndStep();
    }

    internal void WipeWindow()
    {
        GoTo(LAB);
        Player.LookAt(Visit.Find<GooWindow>().Transform.Position);
        Film(() =>
        {
            Visit.Wait(2);
            Picture("Wiping");
            Visit.Wait(5);
        });
        Visit.Expect(Visit.Find<GooWindow>().CurrentState == GooWindow.State.Wiped);
        EndStep();
    }

    internal void PushMoon()
    {
        GoTo(TRACTOR);
        Player.Drag(AIM, right: -300, down: 0);
        Visit.Wait(3);
        Picture("Aimed");
        Player.Drag(BEAM_HANDLE, right: 0, down: -300);
        Visit.Wait(3);
        Picture("Pushing");
        Visit.Wait(7);
        Visit.Expect(Visit.Find<TractorBeamTarget>("moon").CurrentState == TractorBeamTarget.State.Far);
        EndStep();
    }

    /// <summary>Brings the moon back. The beam still aims at it.</summary>
    internal void PullMoon()
    {
        GoTo(TRACTOR);
        Pull(BEAM_HANDLE);
        Visit.Wait(10);
        Visit.Expect(Visit.Find<TractorBeamTarget>("moon").CurrentState == TractorBeamTarget.State.Close);
        EndStep();
    }

    /// <summary>Digs up the creature in the planter, and takes it. The player carries the stinger.</summary>
    internal void DigUpTuber()
    {
        GoTo(LAB);
        Player.PutOn(DozewellItems.Planter.Name);
        Visit.Wait(1.2f);
        Picture("Digging");
        Visit.Wait(3);
        Player.Take(Creatures.Tuber.Name);
        EndStep();
    }

    void Pull(string handle) => Player.Drag(handle, right: 0, down: 300);

    void ChooseMirror(int index)
    {
        var dial = Visit.Find<AnchoredSpinner>("mirror_selector");
        while (dial.SettleOptions.CurrentSettleLocationIndex is var current && current != index)
            Player.Drag("mirror_selector", right: 120 * Math.Sign(index - current), down: 0);
    }

    /// <summary>Grips the wheel and turns it one way, then the other, until it is right.</summary>
    void TurnWheelUntil(Func<bool> isRight)
    {
        Player.Hold("mirror_wheel");
        for (var step = 0; step < 400 && !isRight(); step++)
        {
            Player.Desk.MoveMouse(step < 130 ? 12 : -12, 0);
            Visit.Wait(0.02f);
        }

        Player.Release();
        Assert.True(isRight(), "the light sits where it should");
    }
}
