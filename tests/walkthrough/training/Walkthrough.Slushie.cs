// The slushie machine.
internal sealed partial class Walkthrough
{
    internal void FreeSleet()
    {
        // Skipped when the player already stands there, so the step can follow another one or
        // start from any place.
        if (Here != "Training_Slushie")
            Player.TeleportTo("Training_Slushie");

        Picture("Afloat");
        // Returns once the machine's state is LowLiquid; the nozzle's warning is awaited after
        // that.
        BreakSlushieCrank();
        Visit.UntilSaid("Slushie_Warning_Nozzle");
        Picture("Warned");
        Player.Hold("slushie_nozzle");
        Visit.Wait(0.8f);
        Picture("Rising");
        // The nozzle stays held from Hold down to Release, so the crack and the burst both come
        // with the hand still on it.
        Visit.Until(() => Visit.PlayedSounds.Contains("Slushie_Glass_Crack"), seconds: 3, "the tank has cracked");
        Picture("Cracked");
        Visit.Wait(0.9f);
        Picture("Burst");
        Player.Release();
        Visit.UntilSaid("Slushie_Burst_Announced", seconds: 14);
        Visit.Wait(1);
        Picture("WashedOut");

        Player.Grab(Creatures.Sleet.Name);
        Player.Post();
        Assert.True(Creatures.Sleet.IsCollected);
        EndStep();
    }

    /// <summary>Cranks until it breaks, and watches the tank drain.</summary>
    internal void BreakSlushieCrank()
    {
        Player.Hold("slushie_crank");
        Player.CircleMouse(turns: 3);
        Player.Release();
        Player.LookAt(Creatures.Sleet.Name);
        Picture("CrankBroken");
        // CurrentStateIndex is a plain number, hence the cast of the enum. Without this wait the
        // caller would go on while the tank still drains.
        Visit.Until(() => Visit.Find<SlushieMachine>().CurrentStateIndex == (int)SlushieMachine.State.LowLiquid, seconds: 8);
    }
}
