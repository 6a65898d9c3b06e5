/// <summary>
/// Works a lever and drops a pebble into water, then reads the results back from the material
/// properties that the shaders receive.
/// </summary>
public sealed class SurfacesStationTests
{
    [Fact]
    public void The_lever_drives_the_samples_and_the_pebble_ripples_the_basin()
    {
        using var visit = Visit.To<Workshop>("Workshop_Surfaces");
        var player = new DeskPlayer(visit);
        var (slush, water, mat) = (
            visit.Find<MeshRenderer>("slush"),
            visit.Find<InteractiveLiquidSurface>("water"),
            visit.Find<MeshRenderer>("mat")
        );
        var pebble = visit.Find<Item>("pebble");

        var lever = slush.Transform.Parent!.Object.Part("lever_place").GetInChildren<AnchoredLever>()!;
        // Drag finds its target by name, so the lever gets one that can be asked for.
        lever.Object.Name = "Amount";
        player.Drag("Amount", right: 0, down: 300);
        // The distance from the middle is 0.3 to 0.5, so a fill of 0 to 0.2 or of 0.8 to 1 passes:
        // either end will do.
        Assert.InRange(MathF.Abs(slush.Properties.GetFloat(ShaderProps.FILL_AMOUNT) - 0.5f), 0.3f, 0.5f);

        player.Grab("pebble");
        player.PutOn("water");
        visit.Until(() => water._Renderer.Properties.GetFloat(InteractiveLiquidSurface.IMPACT_INTENSITY) > 0.9f, seconds: 3);
        Assert.Contains("Water_Splash", visit.PlayedSounds);
        visit.Wait(1);
        Assert.Near(pebble.Transform.Position, mat.Properties.GetVector(BlobShadowReceiver.CASTER_POS_02).AsVector3(), 0.01f);
        Assert.Empty(visit.Errors);
    }
}
