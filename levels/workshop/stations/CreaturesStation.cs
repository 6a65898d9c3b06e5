/// <summary>A creature to pick up, one that a button shakes off its perch, the chute for both, and their count.</summary>
internal sealed class CreaturesStation : WorkshopStation
{
    /// <summary>
    /// Define runs at each read of this property. Build reads it for the creature and again for the
    /// counter, and both reads have to mean the same creature.
    /// </summary>
    public static ZedAveveData Pip => Creatures.Define(nameof(Pip), Levels.Workshop, CreatureShape.Bun, "#8FD6B0");

    public static ZedAveveData Mote => Creatures.Define(nameof(Mote), Levels.Workshop, CreatureShape.Drop, "#F4C45A", CreatureTrait.Flecks);

    public override void Build()
    {
        var (pushed, posted) = (Channel("Nursery_Pushed"), Channel("Nursery_Posted"));

        CreatureBuilder.Place(Pip, Locator("Pip's place", 0.05f, 0, -0.15f, yaw: 180), new PlaceholderZedAveve());

        // A creature that flies is placed where it lands, and starts on an attach point.
        var stand = Model.Load("workshop/wardrobe").Place("hat_stand", Locator("Perch", 0.8f, 0, 0.25f, yaw: 180));
        // The hat stand from the wardrobe model serves as the perch, with an attach point kind of
        // its own.
        var perch = LooseItems.PlaceSeat(stand.Part("hat_stand_seat").Transform, AttachPointKind("Nursery_Perch"));
        perch._startAttachedObjectSelectable = false;
        CreatureBuilder
            .Place(Mote, Locator("Mote's place", 0.35f, 0.08f, 0.1f), new PterodactylZedAveve())
            .StartingOn(perch)
            .RevealedBy(pushed);
        // This button and the creature's RevealedBy share only the channel; nothing else links the
        // push to the perch.
        Controls.PlaceButton("button_small", Locator("Shake", 0.6f, 0, -0.22f), pushed, clicks: false).Object.Name = "perch_button";

        ChuteBuilder.Place(Locator("Chute", -0.68f, -0.9f, -0.62f, yaw: 115))._Delegates.OnDuvuvDeposited = posted;
        // Counts just the creatures in this list, so the sleeper placed below is left out.
        var counter = ZedAveveCounter.Place(
            Locator("Counter", 0, 0.6f, 0.8f),
            new() { _allZedAveves = [Pip, Mote] },
            Palette.Ink,
            size: 0.22f,
            spread: 0.15f
        );
        // The gauge is placed once, while this chain is built. After that each deposit refreshes
        // the counter first and then calls the gauge's Pass.
        ChannelRelay.On(posted).Call(counter.Refresh).Call(Gauge.Place(Locator("Gauge", -0.4f, 0.03f, 0.1f), "Chute").Pass);

        CreatureModel.Place(Creatures.Jammies, Locator("Sleeper", -0.1f, 0, 0.28f, yaw: 180), "sleep");
    }
}
