/// <summary>The lab's window, drawn as the player's window would have it drawn.</summary>
[Collection("Pictures")]
public sealed class GooWindowTests
{
    [Fact]
    public void Goo_adds_up_from_frame_to_frame_and_goes_only_where_the_blade_has_been()
    {
        using var visit = Visit.To<Dozewell>("SpaceStation_Lab", level: () => Levels.DozewellOvertime);
        using var window = new Window("Goo", 320, 180, isHidden: true);
        var (goo, wiper) = (visit.Find<GooWindow>(), visit.Find<WindshieldWiper>());
        visit.Player.LookAt(goo.Transform.Position);
        DrawFor(0.1f);
        Assert.Equal(0, Cover());

        // Grown slowly, so that there is a moment with little goo to measure. The early cover has
        // to lie at least 0.05 below the later one, which shows that goo adds up and isn't drawn
        // all at once.
        visit.Find<AlienPlant>().Grow(instantly: false);
        DrawFor(0.1f);
        var early = Cover();
        DrawFor(2);
        var covered = Cover();
        Assert.InRange(early, 0.1f, covered - 0.05f);
        Assert.True(covered > 0.85f, $"{covered:P0} of the window is covered");
        Assert.False(goo.IsRendering);

        wiper.SetPowered(true);
        // The blade waits for the player to look, and not for one who has been staring all along.
        visit.Player.LookAt(goo.Transform.Position - 5 * Vector3.UnitZ);
        visit.Wait(0.2f);
        visit.Player.LookAt(goo.Transform.Position);
        DrawFor(6);
        var picture = Read();
        Assert.True(picture[picture.Width / 2, picture.Height / 2].R < 0.1f, "the blade has been over the middle");
        Assert.True(Cover() is > 0.01f and < 0.4f, "no blade gets into the corners");
        Assert.Equal(GooWindow.State.Wiped, goo.CurrentState);

        void DrawFor(float seconds)
        {
            // The window is drawn after each short wait, as the goo builds up by frames: two
            // seconds make about 67 of them. One long wait with a single draw would not do.
            for (var end = Time.Now + seconds; Time.Now < end; window.Draw())
                visit.Wait(0.03f);
        }

        Bitmap Read() => RenderSystem.Capture(goo._Camera)!;

        float Cover()
        {
            // Looks at each eighth pixel both ways, so one sample stands for 64 pixels, and counts
            // those with more than half of full red. A picture of 320 by 180 has 40 times 23, or
            // 920 samples. If all counted, the result would be 1.02, so it can pass 1 a little
            // when a side is no multiple of 8.
            var picture = Read();
            var count = 0;
            for (var y = 0; y < picture.Height; y += 8)
            {
                for (var x = 0; x < picture.Width; x += 8)
                    count += picture[x, y].R > 0.5f ? 1 : 0;
            }

            return count * 64f / (picture.Width * picture.Height);
        }
    }
}
