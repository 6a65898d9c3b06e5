var ticks = Option("--ticks") is { } number ? int.Parse(number) : int.MaxValue;
var picture = Option("--picture");

using var run = new Run();
using var window = new Window("Havrel", 1280, 720, isHidden: ticks < int.MaxValue);
Scenes.Add(new Lobby());
Scenes.Load(nameof(Lobby));

var drawing = Run.Get<Drawing>();
for (var tick = 0; tick < ticks && window.Poll(); tick++)
{
    run.Tick();
    if (ticks == int.MaxValue)
    {
        drawing.Draw(window.Gl, window.Size.Width, window.Size.Height);
        window.Show();
    }
}

if (picture is not null)
{
    drawing.Draw(window.Gl, window.Size.Width, window.Size.Height);
    Drawing.Save(window.Gl, window.Size.Width, window.Size.Height, picture);
}

string? Option(string name)
{
    var place = Array.IndexOf(args, name);
    return place >= 0 && place + 1 < args.Length ? args[place + 1] : null;
}
