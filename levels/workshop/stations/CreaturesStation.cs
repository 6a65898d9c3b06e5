using static NamedAssets;

/// <summary>A creature to pick up, one that a button shakes off its perch, the chute for both, and their count.</summary>
internal sealed class CreaturesStation : WorkshopStation
{
    public static ZedAveveData Pip => Duvuvs.Define(nameof(Pip), Levels.Workshop, CreatureShape.Bun, "#8FD6B0");

    public static ZedAveveData Mote => Duvuvs.Define(nameof(Mote), Levels.Workshop, CreatureShape.Drop, "#F4C45A", CreatureTrait.Flecks);

    public override void Build()
    {
        var (pushed, posted) = (Channel("Nursery_Pushed"), Channel("Nursery_Posted"));

        CreatureBuilder.Place(Pip, Locator("Pip's place", 0.05f, 0, -0.15f, yaw: 180), new PlaceholderZedAveve());

        // A creature that flies is placed where it lands, and starts on an attach point.
        var stand = Model.Load("workshop/wardrobe").Place("hat_stand", Locator("Perch", 0.8f, 0, 0.25f, yaw: 180));
        var perch = LooseItems.PlaceSeat(stand.Part("hat_stand_seat").Transform, AttachPointKind("Nursery_Perch"));
        perch._startAttachedObjectSelectable = false;
        CreatureBuilder.Place(Mote, Locator("Mote's place", 0.35f, 0.08f, 0.1f), new PterodactylZedAveve()).StartingOn(perch).RevealedBy(pushed);
        Controls.PlaceButton("button_small", Locator("Shake", 0.6f, 0, -0.22f), pushed, clicks: false).Object.Name = "perch_button";

        ChuteBuilder.Place(Locator("Chute", -0.68f, -0.9f, -0.62f, yaw: 115))._Delegates.OnDuvuvDeposited = posted;
        ChannelRelay.On(posted).Call(PlaceCounter().Refresh).Call(Gauge.Place(Locator("Gauge", -0.4f, 0.03f, 0.1f), "Chute").Pass);

        CreatureModel.Place(Duvuvs.Jammies, Locator("Sleeper", -0.1f, 0, 0.28f, yaw: 180), "sleep");
    }

    ZedAveveCounter PlaceCounter()
    {
        var board = Locator("Counter", 0, 0.6f, 0.8f);
        var digits = Place("Digits", board);
        Write("/", 0);
        return board.Object.Add(new ZedAveveCounter
        {
            _roster = new() { _allZedAveves = [Pip, Mote] },
            _container = digits,
            _collectedText = Write("", -0.15f),
            _totalText = Write("", 0.15f),
        });

        Text Write(string content, float x)
        {
            var text = Place("Text", digits.Transform).Add(new Text { Content = content, Size = 0.22f, TextColor = Palette.Ink });
            text.Transform.LocalPosition = new Vector3(x, 0, 0);
            return text;
        }
    }
}
