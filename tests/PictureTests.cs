using System.Runtime.CompilerServices;

/// <summary>The first room as it is, beside how it was when somebody last looked at it and was content.</summary>
public sealed class PictureTests
{
    const float MOST = 0.08f;

    [Fact]
    public void The_first_room_looks_as_it_should()
    {
        // The check before a change lands hands in what a player would have seen.
        var shown = Environment.GetEnvironmentVariable("HAVREL_PICTURE") is { } file ? Picture.Load(file) : Show();
        var difference = Difference(shown, Picture.Load(PathOf("first-room.png")));
        if (difference < MOST)
            return;

        var actual = Path.Combine(AppContext.BaseDirectory, "first-room.png");
        shown.Shrink(320, 180).Save(actual);
        Assert.Fail($"The first room looks {difference:P0} different. If it is to look like {actual}, put that in the place of {PathOf("first-room.png")}");
    }

    static float Difference(Picture a, Picture b) => a.Shrink(64, 36).DifferenceTo(b.Shrink(64, 36));

    static Picture Show()
    {
        using var run = new Run();
        Log.IsSilent = true;
        Havrel.Begin();
        Headset.Source = new MouseAndKeyboard(new Desk());
        Scenes.Load(Havrel.FIRST_SCENE);
        for (var i = 0; i < 200; i++)
            run.Tick();

        using var window = new Window("Picture", 640, 360, isHidden: true);
        window.Draw();
        return Picture.Read(window.Gl, window.Size.Width, window.Size.Height);
    }

    static string PathOf(string reference, [CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, reference);
}
