// The Annex's creatures, each from its hiding place to the cabin's chute.
internal sealed partial class Walkthrough
{
    /// <summary>Carries the creature in the right hand to the cabin's chute.</summary>
    void Post(ZedAveveData creature)
    {
        EnterCabin();
        Player.Post();
        Assert.True(creature.IsCollected);
    }

    void PostAlto()
    {
        FindAlto();
        Post(Creatures.Alto);
    }

    void PostBurble()
    {
        FindBurble();
        Post(Creatures.Burble);
    }

    void PostCorky()
    {
        GoTo("DanceClub_Door");
        FindCorky();
    }

    void PostFader()
    {
        GoTo("DanceClub_Door");
        FindFader();
    }

    void PostDunk()
    {
        FindDunk();
        Post(Creatures.Dunk);
    }

    void PostGem()
    {
        TakeCodeRing();
        FindGem();
        Post(Creatures.Gem);
    }

    void PostKite()
    {
        TakeEgg();
        FindKite();
        Post(Creatures.Kite);
    }

    void PostIcky()
    {
        GoTo("DanceClub_Bar");
        Player.Grab("nappy_pin");
        PrickJacket();
        Player.Click(DesktopAction.Throw);
        FindIcky();
        Post(Creatures.Icky);
    }

    /// <summary>The milk is warmed at the caveman's fire.</summary>
    void PostJammies()
    {
        GoTo("DanceClub_Door");
        FillNightBottle();
        GoTo("Museum_Caveman");
        Player.Hold("campfire");
        Visit.Until(() => Visit.Find<NightBottle>().IsWarm, seconds: 6, "the milk is warm");
        Player.Release();
        GoTo("DanceClub_Door");
        FindJammies();
    }
}
