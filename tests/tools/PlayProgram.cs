using System.Globalization;

/// <summary>
/// Lets somebody play by pictures alone: <c>dotnet run --project tests play FOLDER Annex</c>. Each line of input is a list of commands,
/// such as <c>mouse 120 -40; tap E; hold LMB; wait 2; release LMB; wheel -3</c>, and is answered with what was said meanwhile and the path
/// of a new picture. The game waits in between. It begins in that level, with all that a player has done before; without a level, with the
/// first screen and what the folder has saved.
/// </summary>
internal static class PlayProgram
{
    const float MOMENT = 0.1f; // seconds from one drawn picture to the next, for what stays where it was drawn

    static readonly Dictionary<string, DesktopAction> _keys = new(StringComparer.OrdinalIgnoreCase)
    {
        ["LMB"] = DesktopAction.RightHand,
        ["RMB"] = DesktopAction.LeftHand,
        ["E"] = DesktopAction.Use,
        ["R"] = DesktopAction.TurnHand,
        ["Q"] = DesktopAction.Throw,
        ["Tab"] = DesktopAction.Pack,
        ["W"] = DesktopAction.Forward,
        ["S"] = DesktopAction.Back,
        ["A"] = DesktopAction.Left,
        ["D"] = DesktopAction.Right,
        ["Space"] = DesktopAction.Teleport,
        ["F"] = DesktopAction.SecondaryButton,
        ["X"] = DesktopAction.PrimaryButton,
        ["M"] = DesktopAction.Menu,
        ["1"] = DesktopAction.ThumbsUp,
        ["2"] = DesktopAction.ThumbsDown,
        ["3"] = DesktopAction.Clap,
        ["4"] = DesktopAction.RaiseHand,
        ["5"] = DesktopAction.HandToFace,
        ["6"] = DesktopAction.HandsOut,
    };

    public static void Play(string folder, string? level)
    {
        var saves = Directory.CreateDirectory(Path.Combine(folder, "saves")).FullName;
        var course = level is null ? null : Walkthrough.Courses[level];
        if (course is not null)
            File.WriteAllText(Path.Combine(saves, SaveManager.GetFileName(0)), course.PlayToGate());

        using var visit = Visit.FromTheStart(saves);
        var player = new DeskPlayer(visit);
        using var window = new Window("Play", 1280, 720, isHidden: true) { Input = player.Desk };
        var (said, heard, nextMoment) = (new List<string>(), new HashSet<string>(), 0f);
        visit.Ticked = () =>
        {
            foreach (var bubble in Visit.Bubbles)
            {
                if (!bubble.IsTyping() && heard.Add(bubble.Text))
                    said.Add(bubble.Text.ReplaceLineEndings(" "));
            }

            if (Time.UnscaledNow < nextMoment)
                return;

            nextMoment = Time.UnscaledNow + MOMENT;
            heard.IntersectWith(Visit.Bubbles.Select(static bubble => bubble.Text));
            window.Draw();
        };
        if (course is not null)
        {
            visit.UntilIn(Levels.Menu);
            visit.LoadGame(course.Level());
        }

        var line = "wait 1";
        for (var picture = 1; line is not null; picture++)
        {
            foreach (var command in line.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            {
                try
                {
                    Do(command.Split(' '), visit, player);
                }
                catch (Exception exception)
                    when (exception is ArgumentException or FormatException or IndexOutOfRangeException or KeyNotFoundException)
                {
                    Console.WriteLine($"\"{command}\" is no command");
                }
            }

            said.ForEach(static text => Console.WriteLine($"\"{text}\""));
            said.Clear();
            var path = Path.Combine(folder, $"{picture:0000}.png");
            window.SaveScreenshot(path, withOverlay: true);
            Console.WriteLine(path);
            line = Console.ReadLine();
        }
    }

    static void Do(string[] command, Visit visit, DeskPlayer player)
    {
        switch (command[0])
        {
            case "mouse":
                player.MoveMouse(Number(1), Number(2));
                break;
            case "wheel":
                player.Scroll((int)Number(1));
                break;
            case "wait":
                visit.Wait(Number(1));
                break;
            case "tap":
                player.Press(_keys[command[1]], thenWait: 0.8f);
                break;
            case "hold":
                player.Desk.Press(_keys[command[1]]);
                visit.Wait(0.8f);
                break;
            case "release":
                player.Desk.Release(_keys[command[1]]);
                visit.Wait(0.8f);
                break;
            default:
                throw new ArgumentException(command[0]);
        }

        float Number(int index) => float.Parse(command[index], CultureInfo.InvariantCulture);
    }
}
