/// <summary>
/// Puts a copy of the trophy that is due into the player's pack, and announces it. Nothing depends on the copy: the office grants its own.
/// </summary>
internal sealed class TrophyArrival : SceneBuilder
{
    /// <summary>Lights a renderer up once a trophy has arrived.</summary>
    public static void GlowWhileDue(Renderer renderer, Color color)
    {
        var glow = renderer.Object.Add(
            new InstancedColorTriggeredObject { _Renderers = [renderer], _ForwardTween = { _Color = color, _changeTime = 0.6f } }
        );
        ChannelRelay.On(HubChannels.KeyWon).Call(() => glow.PlayForward());
        ChannelRelay.On(HubChannels.CubeWon).Call(() => glow.PlayForward());
    }

    public override void Build()
    {
        PlaceCopy("trophy_key", HubChannels.KeyWon);
        PlaceCopy("trophy_cube", HubChannels.CubeWon);
        Place("Trophy granter", new MacGuffinGranter { _MacGuffinRoster = Trophies.Roster });
    }

    static void PlaceCopy(string node, BasicEventData won)
    {
        var copy = LooseItems.Place(Trophies.MODEL, node, locator: null, mass: 0.4f);
        copy.Object.Add(new StartDisabled());
        When(won.Name, InInventory(copy.Data), Heard(LevelRestorer.Restored)).Once().Raises(won);
    }
}
