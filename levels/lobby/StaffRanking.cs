/// <summary>The board on which the player's card climbs past the doormat, the stapler and the fern.</summary>
internal sealed class StaffRanking : Component
{
    const float ROW_HEIGHT = 0.17f; // metres
    const float MOVE_TIME = 0.6f; // seconds

    /// <summary>From the top down, as they hang at first. The last is the player's.</summary>
    internal required Transform[] _Cards;

    float _topHeight;

    /// <summary>How many of the others hang below the player.</summary>
    public int PlacesClimbed { get; private set; }

    /// <param name="at">The reader looks along its Z axis.</param>
    public static StaffRanking Place(Transform at, float scale)
    {
        string[] names = ["fern", "stapler", "doormat", "you"];
        var board = Model.Load(Lobby.THINGS_MODEL).Place("ranking", at);
        board.Transform.LocalScale = new Vector3(scale);
        LocalisedText.Place(board.Part("ranking_title").Transform, "Ranking_Title", Palette.Cream, size: 0.115f, maxWidth: 0.84f);
        foreach (var name in names)
            LocalisedText.Place(board.Part($"card_{name}_text").Transform, $"Ranking_{name}", Palette.Ink, size: 0.11f, maxWidth: 0.52f);

        return board.Add(new StaffRanking { _Cards = [.. names.Select(name => board.Part($"card_{name}").Transform)] });
    }

    /// <summary>The player never drops a place.</summary>
    public void Promote(int placesClimbed)
    {
        PlacesClimbed = Math.Max(PlacesClimbed, placesClimbed);
        for (var i = 0; i < _Cards.Length; i++)
        {
            Tween.Kill(_Cards[i]);
            Tween.LocalHeight(_Cards[i], HeightOf(i), MOVE_TIME).Ease(Ease.OutBack);
        }
    }

    protected override void OnCreate()
    {
        _topHeight = _Cards[0].LocalPosition.Y;
        for (var i = 0; i < _Cards.Length; i++)
            _Cards[i].LocalPosition = _Cards[i].LocalPosition with { Y = HeightOf(i) };
    }

    float HeightOf(int card)
    {
        var playerRow = _Cards.Length - 1 - PlacesClimbed;
        var row =
            card == _Cards.Length - 1 ? playerRow
            : card < playerRow ? card
            : card + 1;
        return _topHeight - row * ROW_HEIGHT;
    }
}
