// The swamp's cabin, and the frog behind it.
internal sealed partial class Walkthrough
{
    /// <summary>With the key in the right hand: unlocks the cabin, and takes a seed from the sleeping frog's bag.</summary>
    internal void OpenCabin()
    {
        GoTo("Swamp_Door");
        Player.PutOn("SwampCabinLock");
        Visit.Wait(2.5f);
        GoTo("Swamp_Porch");
        Visit.UntilSaid("Frog_Asleep_Line");
        Player.Take("sunflower_seed");
        Player.Pocket();
        EndStep();
    }

    /// <summary>With the bulb in the right hand: opens the lamp's little door and screws it in.</summary>
    internal void LightLamp()
    {
        GoTo("Swamp_Porch");
        Player.Drag("lamp_door", -500, 0, DesktopAction.LeftHand);
        Player.PutOn("SwampLamp");
        Visit.UntilSaid("Frog_Awake_Line", seconds: 10);
        EndStep();
    }

    /// <summary>
    /// With honey on the right hand: rests it on the lamp until flies sit on it, and then on the frog, who licks the bulb as well and
    /// leaves the big battery behind.
    /// </summary>
    internal void FeedFrog()
    {
        Player.Hold("lamp_post");
        Visit.Wait(4);
        Picture("flies");
        Player.Release();
        Player.Hold("Frog's head");
        Picture("lick");
        Visit.UntilSaid("Frog_Leaving_Line", seconds: 15);
        Player.Release();
        Visit.Until(() => Visit.PlayedSounds.Contains("Radio_Shatter"), seconds: 10);
        Visit.Wait(4);
        Player.Take("big_battery");
        EndStep();
    }

    /// <summary>At night: looks at the creature in the frog's hand, which the frog then swallows.</summary>
    internal void ShowFrogHisCreature()
    {
        GoTo("Swamp_Porch");
        Picture("frog");
        Player.LookAt("Frog's left hand");
        Visit.UntilSaid("Frog_Swallowed_Line", seconds: 12);
        EndStep();
    }

    /// <summary>With the old carrot in the right hand: holds it out to the frog, and takes the creature that it brings up.</summary>
    internal void FeedFrogOldCarrot()
    {
        Player.Hold("Frog's head");
        Visit.Wait(1);
        Picture("carrot");
        Player.Release();
        Visit.UntilSaid("Frog_OldCarrot_Line", seconds: 12);
        Player.Take("Leftover");
        EndStep();
    }
}
