public sealed class DozewellCabinTests
{
    [Fact]
    public void Beside_the_buttons_only_the_portrait_of_the_Otto_who_exists_glows_also_after_a_load()
    {
        using var visit = Visit.To<Dozewell>("LivingRoom_Set");
        Assert.Equal("", FindGlowing());
        foreach (var (channel, expected) in ((int, string)[])[(2, "fisherman"), (1, "keeper"), (3, "astronaut"), (0, "")])
        {
            visit.TuneTelevision(channel);
            visit.Wait(1);
            Assert.Equal(("tuned", channel, expected), ("tuned", channel, FindGlowing()));

            visit.Reload("LivingRoom_Set");
            Assert.Equal(("loaded", channel, expected), ("loaded", channel, FindGlowing()));
        }
    }

    /// <summary>By the colour that is drawn: a portrait that was never told its colour is as bright as a lit one.</summary>
    static string FindGlowing() => string.Join(", ", ((string[])["fisherman", "keeper", "astronaut"])
        .Where(static name => Visit.FindObject($"portrait_{name}").Get<Renderer>()!.GetValue(ShaderProps.COLOR, Vector4.One).X > 0.5f));
}
