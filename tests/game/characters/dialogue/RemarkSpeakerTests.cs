/// <summary>
/// Checks when a placed RemarkSpeaker starts and ends its lines. Remarks returns an action that
/// asks for a line when called, and the line's term joins the speaker's prefix and the key, as in
/// T_Short_Line. The texts are therefore added to Localisation and refreshed before anything is
/// spoken.
/// </summary>
public sealed class RemarkSpeakerTests
{
    [Fact]
    public void A_remark_that_is_due_while_a_long_one_is_typed_comes_after_it()
    {
        using var visit = Visit.To<Workshop>("Workshop_Centre");
        Localisation.AddSource(
            new LanguageSource("Test").Set("T_Long_Line", string.Join(' ', Enumerable.Repeat("and so on", 20))).Set("T_Short_Line", "Oh.")
        );
        Localisation.RefreshSources();
        var owner = new SceneObject("Loudspeaker");
        var speaker = RemarkSpeaker.Place(owner, "T", new Speaker(owner.Transform));
        var (talkAtLength, answer) = (speaker.Remarks("Long"), speaker.Remarks("Short"));

        talkAtLength();
        visit.Until(() => speaker.IsTalking, seconds: 1);
        answer();
        visit.UntilSaid("T_Short_Line", seconds: 15);
    }

    [Fact]
    public void The_key_that_sends_a_remark_on_leaves_it_alone_in_the_options_room()
    {
        using var visit = Visit.To<Hub>("Lobby_Counter");
        var player = new DeskPlayer(visit);
        Localisation.AddSource(new LanguageSource("Test").Set("T_Short_Line", "Oh."));
        Localisation.RefreshSources();
        var owner = new SceneObject("Loudspeaker")
        {
            Transform = { Position = VXCameraRig.instance.GetCenter().PointToWorld(Vector3.UnitZ) },
        };
        var speaker = RemarkSpeaker.Place(owner, "T", new Speaker(owner.Transform));
        speaker.Remarks("Short")();
        visit.UntilSaid("T_Short_Line");

        player.Click(DesktopAction.Menu);
        visit.Until(static () => OptionsLoader.instance!.IsPlayerInRoom, seconds: 2);
        visit.Wait(1);
        // The same key is pressed twice: in the options room the remark must survive it, and back
        // in the hub it must end the remark within a second.
        player.Continue();
        player.Click(DesktopAction.Menu);
        visit.Until(static () => !OptionsLoader.instance!.IsPlayerInRoom, seconds: 2);
        Assert.True(speaker.IsTalking);

        player.Continue();
        visit.Until(() => !speaker.IsTalking, seconds: 1);
    }
}
