/// <summary>
/// Walks the credits on the roof and checks the way, the titles and the sky. Whole walks go through
/// Walkthrough, while the test of fading and links steers a plain visit. Titles are matched to
/// their stop by teleport data, and ShownTitles gives the texts that are active at the moment it is
/// read.
/// </summary>
public sealed class RoofTests
{
    internal static IEnumerable<Text> ShownTitles =>
        Scenes.FindAll<CreditsTitleFade>().SelectMany(static title => title._TextMeshes).Where(static text => text.Object.ActiveSelf);

    [Fact]
    public void The_credits_are_walked_to_the_hub()
    {
        using var walk = Walkthrough.StartIn<Credits>();
        walk.WalkOverRoof();
    }

    [Fact]
    public void The_last_title_stands_clear_of_the_stair_house()
    {
        using var walk = Walkthrough.StartIn<Credits>("Roof_5");
        var eyes = VXCameraRig.instance.GetCenter().Position;
        var title = Scenes.FindAll<CreditsTitleFade>().Single(static title => title._TPData == RoofPlaces.Stop(5));
        foreach (var text in title._TextMeshes)
        {
            foreach (var side in (float[])[-0.5f, 0.5f])
            {
                // The offset is multiplied by the text's extent, component by component, which
                // gives the two lower corners: an extent of 4 by 1 puts them 2 to either side and
                // 0.5 below the centre.
                var corner = text.Transform.Position + new Vector3(side, -0.5f, 0) * new Vector3(text.Block.Extent, 0);
                Assert.False(Space.Raycast(eyes, corner - eyes, 9, out var hit), $"{text.Content} lies over {hit.Collider?.Object.Name}");
            }
        }
    }

    [Fact]
    public void A_title_fades_in_anew_at_each_visit_and_no_stop_can_be_skipped()
    {
        using var visit = Visit.To<Credits>();
        visit.Wait(2);
        Assert.False(visit.Find<VXTeleportPoint>("Roof_3").IsLinkedToCurrentPoint());
        Assert.False(visit.Find<VXTeleportPoint>("Roof_Stairs").IsLinkedToCurrentPoint());

        visit.StandAt("Roof_2");
        VXTeleportManager.TeleportToPoint(visit.Find<VXTeleportPoint>("Roof_1"), instantly: false);
        visit.Until(() => Walkthrough.Here == "Roof_1", seconds: 1);
        var title = ShownTitles.First();
        // The waits add up: nothing is visible after 0.2 s, half after 0.75 s and all of it after
        // 1.35 s, each within 0.05.
        foreach (var (seconds, alpha) in ((float, float)[])[(0.2f, 0), (0.55f, 0.5f), (0.6f, 1)])
        {
            visit.Wait(seconds);
            Assert.Equal(alpha, title.TextColor.A, 0.05f);
        }
    }

    [Fact]
    public void The_sun_comes_no_nearer_and_a_title_is_shown_again_after_the_options_room()
    {
        using var walk = Walkthrough.StartIn<Credits>();
        var sky = walk.Visit.Find<CreditsSkybox>().Transform;
        // The sky is measured from the current teleport point and not from the world's origin, so
        // an unchanged offset means that the sky has moved along with the player.
        var offset = SkyOffset();

        walk.Player.TeleportTo("Roof_2");
        Assert.Equal(offset, SkyOffset());

        walk.GoToOptions();
        walk.ResumeFromOptions();
        walk.Visit.Wait(2);
        Assert.Equal(offset, SkyOffset());
        Assert.Contains(ShownTitles, static text => text is { Content: "MADE BY", TextColor.A: 1 });

        Vector3 SkyOffset() => sky.Position - VXTeleportManager.GetCurrentPoint()!.Transform.Position;
    }
}
