var ticks = Option("--ticks") is { } number ? int.Parse(number) : int.MaxValue;
var picture = Option("--picture");

using var run = new Run();
using var window = new Window("Havrel", 1280, 720, isHidden: ticks < int.MaxValue);
Havrel.Begin();
Scenes.Load(nameof(Lobby));
Headset.Source = new MouseAndKeyboard(window.Desk);

var drawing = Run.Get<Drawing>();
if (ticks == int.MaxValue)
    new GameLoop(run, window).Go();

for (var tick = 0; tick < ticks && ticks < int.MaxValue; tick++)
    run.Tick();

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
