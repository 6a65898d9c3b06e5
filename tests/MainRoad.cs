/// <summary>The road that every player goes: from the menu to his first trophy, and on from there another day.</summary>
public sealed class MainRoad
{
    [Fact]
    public void A_new_player_comes_from_the_menu_to_the_hub()
    {
        using var visit = Visit.FromTheStart();
        visit.Until(() => Scenes.Active.Name == nameof(Menu), seconds: 6);
        visit.Wait(2);
        Push(visit, "start_button");
        Push(visit, "slot_button_2");
        visit.Until(() => LevelManager.instance?.ActiveLevel == Levels.Hub, seconds: 4);
        visit.Until(() => Scenes.Active.Name == Levels.Hub.Scene, seconds: 4);
        Assert.True(SessionManager.instance!.IsBoundTo(1));
        Assert.Empty(visit.Errors);
    }

    static void Push(Visit visit, string name)
    {
        var button = visit.Find<PushButtonAdvanced>(name).Transform.Position;
        visit.Player.LookAt(button);
        visit.RightHand.Touch(button);
        visit.RightHand.Rest();
    }
}
