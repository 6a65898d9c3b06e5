using Vorlix;
using static NamedAssets;

/// <summary>Factory for the game's matches and their box, whose lid is the striker.</summary>
internal static class Matches
{
    const string MODEL = "common/matches";

    static AttachPointData Drawer => AttachPointKind("MatchBox");

    /// <summary>A pooled match, which disappears three seconds after it is dropped.</summary>
    public static Template Match => new("match", static () =>
    {
        var item = LooseItems.Place(MODEL, "match", locator: null, mass: 0.03f, GameLayers.NO_HAND_PUSH).HeldBy(new Vector3(0, -0.075f, 0), radius: 0.005f);
        var (match, head) = (item.Object, item.Object.Part("match_head"));
        item.Fits(new AttachSettings { _AttachPoint = Drawer, _noReactionRoutine = true });
        match.Add(new DespawnOnRelease { _InteractiveObject = item.InteractiveObject, _delay = 3 });
        var spark = match.Add(new SparkAction { _SparkableColliders = [.. head.GetAllInChildren<Collider>()] });
        Fire.AddTo(match, match.Part("match_flame").Transform, height: 0.06f, reach: 0.08f).OnFireToggled.AddCallback(isLit =>
        {
            spark.SetActivated(!isLit);
            head.Get<MeshRenderer>()?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, isLit ? Color.Hex("#FFB52E") : Color.CLEAR);
        });
        return match;
    });

    /// <summary>Places a box that can be carried and always has a match ready.</summary>
    public static ItemSpawner PlaceBox(Transform locator)
    {
        var item = LooseItems.Place(MODEL, "matchbox", locator, mass: 0.8f, GameLayers.NO_HAND_PUSH);
        var box = item.Object;
        box.Add(new SparkableProperty { _BurnAction = box.Add(new BurnAction()), _SparkableColliders = [.. box.Part("matchbox_striker").GetAllInChildren<Collider>()], _sparkRadius = 0.04f });
        return box.Add(new ItemSpawner { _AttachPoint = LooseItems.PlaceSeat(box.Part("matchbox_seat").Transform, Drawer, item), _itemTemplate = Match });
    }
}
