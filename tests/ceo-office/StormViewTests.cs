/// <summary>
/// The storm adds the giant, the papers and the running television to a room that is full already,
/// and to a player who goes to and fro in it.
/// </summary>
[Collection("Pictures")]
public sealed class StormViewTests
{
    [Theory]
    [InlineData("Console")]
    [InlineData("Ice")]
    public void No_view_of_the_storm_is_too_much_for_a_headset(string point)
    {
        using var walk = OfficeEndingVisit.StartAt(point);
        FillStorm(walk);
        using var window = new Window("Picture", 320, 180, isHidden: true);
        var cost = RenderBudget.MeasureFromHere(window, step: 45);
        Assert.InRange(cost.Calls, 1, RenderBudget.MAX_DRAW_CALLS);
        Assert.InRange(cost.Triangles, 1, RenderBudget.MAX_TRIANGLES);
    }

    /// <summary>Unless they have looked at what stands there: then they face on.</summary>
    [Fact]
    public void Whoever_comes_back_to_a_place_has_its_sight_in_the_picture()
    {
        using var walk = Walkthrough.StartIn<Office>("Elevator", level: static () => Levels.OfficeEnding);
        walk.ArriveInOffice("Office_EndingIntro_Volunteers");
        FillStorm(walk);

        string[] places = ["Desk", "Console", "Table", "Ice", "Popcorn", "Sideboard"];
        foreach (var (from, to) in places.SelectMany(from => places.Except([from]).Select(to => (from, to))))
        {
            var start = Vector3.Zero;
            foreach (var place in (string[])[to, from, to])
            {
                start = Headset.HeadCamera!.Transform.Position;
                if (Walkthrough.Here != $"CEOOffice_{place}")
                    walk.Player.TeleportTo($"CEOOffice_{place}");
            }

            walk.Picture($"{from}-{to}");
            var (eyes, point) = (Headset.HeadCamera!.Transform, walk.Visit.Find<VXTeleportPoint>($"CEOOffice_{to}").Object);
            var outlook = point
                .GetAllInChildren<Outlook>()
                .Find(static outlook => outlook is { Enabled: true, Object.ActiveInHierarchy: true })!;
            var sight = outlook.Transform.DirectionToWorld(Vector3.Transform(Vector3.UnitZ, Rotations.Euler(0, outlook.Yaw, 0)));
            var (fromSight, fromWay) = (DegreesAside(sight), DegreesAside(eyes.Position - start));
            Assert.True(fromSight < 29 || fromWay < 3, $"Who comes from {from} to {to} looks {fromSight:0} degrees aside");

            float DegreesAside(Vector3 direction) => Vectors.Angle(eyes.Forward with { Y = 0 }, direction with { Y = 0 });
        }
    }

    /// <summary>From the table and the sideboard, the desk is in line with the place at the other wall.</summary>
    [Fact]
    public void A_look_at_the_desk_or_at_the_giant_marks_the_desk_from_everywhere()
    {
        using var walk = OfficeEndingVisit.StartAt("Desk");
        FillStorm(walk);
        var (desk, aim) = (walk.Visit.Find<VXTeleportPoint>("CEOOffice_Desk"), walk.Visit.Find<TeleportAim>());
        Assert.True(TeleportMarkers.OnGround(desk).Y > 0.013f, "The carpet hides the mark");
        foreach (var place in (string[])["Table", "Sideboard", "Console", "Ice", "Popcorn", "Carpet"])
        {
            walk.Player.TeleportTo($"CEOOffice_{place}");
            var side = MathF.Sign(walk.Visit.Find<VXTeleportPoint>($"CEOOffice_{place}").Transform.Position.X);
            foreach (var spot in (Vector3[])[new(0, 0.95f, 7), new(1.3f * side, 0.6f, 6.9f), new(-side, 2.8f, 10)])
            {
                walk.Player.LookAt(spot);
                Assert.True(aim.Marked == desk, $"From {place}, a look at {spot} marks {aim.Marked?.Data.Name}");
            }
        }
    }

    /// <summary>The glass flattens Perk, and nothing of that may come through the wall below the window's frame.</summary>
    [Theory]
    [InlineData(-1.2f)]
    [InlineData(1.2f)]
    public void Perk_slides_down_outside_the_wall(float x)
    {
        const float TIME_TO_FRAME = 5; // seconds, until Perk's feet are behind the window's frame
        const int PATCH = 6; // pixels to either side
        using var walk = OfficeEndingVisit.StartAt("Desk");
        FillStorm(walk);
        var perk = walk.Visit.Find<GiantCEOZedAveveCharacter>();
        perk.JumpAtWindow();
        walk.Player.LookAt(new Vector3(x, 0.2f, 10.4f));
        walk.Visit.Wait(TIME_TO_FRAME);
        using var window = new Window("Picture", 640, 360, isHidden: true);
        for (var i = 0; i < 16; i++)
        {
            walk.Visit.Wait(0.25f);
            var with = Draw();
            Show(false);
            var without = Draw();
            Show(true);
            for (var column = 320 - PATCH; column <= 320 + PATCH; column++)
                Assert.Equal(without[column, 180], with[column, 180]);
        }

        void Show(bool isVisible)
        {
            foreach (var renderer in perk._Renderers)
                renderer.Enabled = isVisible;
        }

        Bitmap Draw()
        {
            window.Draw();
            return Bitmap.ReadBackBuffer(window.Gl, window.Size.Width, window.Size.Height);
        }
    }

    /// <summary>Adds to the storm what else may be seen at that time.</summary>
    static void FillStorm(Walkthrough walk)
    {
        walk.BeginStorm();
        OfficeChannels.BreakDoors.Invoke();
        OfficeChannels.ProjectorButtonPushed.Invoke();
        OfficeChannels.ConsolePowerUpdated.Invoke(true);
        walk.Visit.Wait(3);
    }
}
