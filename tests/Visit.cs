using System.Runtime.CompilerServices;
using Vorlix.Locomotion;

/// <summary>
/// A short visit by a player: his own run of the game, its sounds and errors written down, and a body that does what the test says.
/// Everything passes in game time, so it is quick and gives the same answer every time.
/// </summary>
internal sealed class Visit : IDisposable
{
    readonly Run _run;

    Visit(string? dataFolder)
    {
        _run = new Run();
        if (dataFolder is not null)
            Application.DataFolder = dataFolder;

        Log.IsSilent = true;
        Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Error)
                Errors.Add(entry.Text);
        };
        Havrel.Initialize();
        Player = new ScriptedPlayer(Tick);
    }

    public ScriptedPlayer Player { get; }

    public ScriptedHand LeftHand => Player.LeftHand;

    public ScriptedHand RightHand => Player.RightHand;

    /// <summary>The sound groups that began to play, in order.</summary>
    public List<string> PlayedSounds { get; } = [];

    public List<string> Errors { get; } = [];

    /// <summary>Goes straight to a scene, and lets its curtain open.</summary>
    public static Visit To<T>() where T : SceneBuilder
    {
        var visit = new Visit(dataFolder: null);
        Scenes.Load(typeof(T).Name);
        visit.Wait(2);
        return visit;
    }

    /// <summary>Starts the program as a player does, from the splash. With the folder of an earlier visit he finds what he has saved.</summary>
    public static Visit FromTheStart(string? dataFolder = null)
    {
        var visit = new Visit(dataFolder);
        Scenes.Load(Scenes.Builders[0].Name);
        return visit;
    }

    /// <summary>The only component of this kind, or the one on the object of this name.</summary>
    public T Find<T>(string? name = null) where T : Component
    {
        var found = Scenes.FindAll<T>(includeInactive: true).FindAll(component => name is null || component.Object.Name == name);
        return found.Count == 1 ? found[0] : throw new InvalidOperationException($"{found.Count} {typeof(T).Name} {name} in {Scenes.Active.Name}, not one");
    }

    /// <summary>Puts the player at one of the places where he can stand.</summary>
    public void StandAt(string pointName)
    {
        VXTeleportManager.TeleportToPoint(NamedAssets.Asset<VXTeleportPointData>(pointName), instantly: true);
        Wait(0.1f);
    }

    /// <summary>Looks at a place and sets out for it.</summary>
    public void AimTeleport(string pointName)
    {
        Player.LookAt(Find<VXTeleportPoint>(pointName).Transform.Position + new Vector3(0, 1.2f, 0));
        LeftHand.Press(HandButtons.Stick, seconds: 0.3f);
    }

    /// <summary>Goes to a place as a player does.</summary>
    public void TeleportTo(string pointName)
    {
        if (VXTeleportManager.GetCurrentPoint()?.Data.Name == pointName)
            return;

        AimTeleport(pointName);
        Until(() => VXTeleportManager.GetCurrentPoint()?.Data.Name == pointName && !VXTeleportManager.instance.IsTeleporting, seconds: 1, $"the player is at {pointName}");
    }

    public void Wait(float seconds) => Player.Wait(seconds);

    /// <summary>Waits as long as a player would, and fails if it doesn't happen.</summary>
    public void Until(Func<bool> condition, float seconds, [CallerArgumentExpression(nameof(condition))] string description = "")
    {
        for (var remaining = seconds; !condition(); remaining -= Time.UnscaledDelta)
        {
            if (remaining < 0)
                throw new TimeoutException($"After {seconds} seconds still not: {description}");

            Tick();
        }
    }

    public void Dispose() => _run.Dispose();

    void Tick()
    {
        _run.Tick();
        foreach (var voice in Sound.Voices)
        {
            if (voice.SecondsPlayed is > 0 and < 0.02f)
                PlayedSounds.Add(voice.Group.Name);
        }
    }
}
