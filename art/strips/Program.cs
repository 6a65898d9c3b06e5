// Draws clips of the cast with the game's renderer: one row of evenly spaced frames for each clip and character.
const int FRAMES = 10,
    PIXELS_PER_METRE = 130;
const float CELL_WIDTH = 1.6f,
    CELL_HEIGHT = 2.45f,
    DISTANCE = 60;

if (args.Length < 3)
{
    Console.Error.WriteLine(
        "From the repository's root: dotnet run --project art/strips -- FILE.png cast/trainer,cast/attendant wave habit ..."
    );
    return 1;
}

using var run = new Run();
var shared = Load("cast/clips").Clips;
var rows = args[2..].SelectMany(clip => args[1].Split(',').Select(model => (Model: Load(model), Clip: clip))).ToList();
for (var row = 0; row < rows.Count; row++)
{
    var (model, name) = rows[row];
    var clip = model.Clips.Names.Contains(name) ? model.Clips[name] : shared[name];
    for (var frame = 0; frame < FRAMES; frame++)
    {
        var character = model.Place();
        var cell = new Vector3((frame - (FRAMES - 1) / 2f) * CELL_WIDTH, (rows.Count / 2f - row - 1) * CELL_HEIGHT + 0.05f, DISTANCE);
        character.Transform.SetPose(cell, Rotations.Euler(0, 165, 0));
        var player = character.Add(new ClipPlayer(clip));
        player.Play(name);
        (player.Clips[0].Speed, player.Clips[0].Time) = (0, clip.Length * (frame + 0.5f) / FRAMES);
    }
}

var (width, height) = (FRAMES * CELL_WIDTH, rows.Count * CELL_HEIGHT);
new SceneObject("camera").Add(
    new Camera { FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(height / 2 / DISTANCE)), Near = DISTANCE - 5 }
);
(SceneLighting.FogStart, SceneLighting.FogEnd) = (2 * DISTANCE, 3 * DISTANCE);
run.Tick();
using var window = new Window("Strips", (int)(width * PIXELS_PER_METRE), (int)(height * PIXELS_PER_METRE), isHidden: true);
window.SaveScreenshot(args[0]);
return 0;

// Straight from the repository, so that a model shows as soon as its script has run.
static Model Load(string name) => Model.Read(name, File.ReadAllBytes($"assets/models/{name}.glb"));
