/// <summary>A bare scene with the game's managers and a floor at height 0.</summary>
internal sealed class AudioRoom : GameScene
{
    /// <summary>Enters the room from the splash screen, and waits until it has faded in.</summary>
    public static Visit Enter(float seconds = 2)
    {
        var visit = Visit.FromTheStart();
        Scenes.Add(new AudioRoom());
        Scenes.Load(nameof(AudioRoom));
        visit.Wait(seconds);
        return visit;
    }

    public static List<Voice> VoicesOf(string group) => [.. Sound.Voices.Where(voice => voice.Group.Name == group && !voice.IsOver)];

    protected override void Populate()
    {
        Place("Ground", new BoxCollider { Size = new Vector3(20, 1, 20), Centre = new Vector3(0, -0.5f, 0) });
    }
}
