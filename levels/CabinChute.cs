/// <summary>The creatures' chute behind the player in the cabin, under a counter of those that have gone down it.</summary>
internal static class CabinChute
{
    /// <param name="fittings">Has the spots <c>chute_place</c> and <c>counter_place</c>.</param>
    /// <param name="posted">Raised for each creature.</param>
    public static void Place(SceneObject fittings, BasicEventData posted)
    {
        ChuteBuilder.Place(fittings.Part("chute_place").Transform)._Delegates.OnDuvuvDeposited = posted;

        var board = fittings.Part("counter_place");
        var digits = new SceneObject("Digits", board.Transform);
        Write("/", 0);
        var counter = board.Add(new ZedAveveCounter { _roster = Duvuvs.Roster, _container = digits, _collectedText = Write("", -0.07f), _totalText = Write("", 0.07f) });
        ChannelRelay.On(posted).Call(counter.Refresh);

        Text Write(string content, float x)
        {
            var text = new SceneObject("Text", digits.Transform).Add(new Text { Content = content, Size = 0.11f, TextColor = Palette.Amber, Shading = Shading.FLAT });
            text.Transform.LocalPosition = new Vector3(x, 0, 0);
            return text;
        }
    }
}
