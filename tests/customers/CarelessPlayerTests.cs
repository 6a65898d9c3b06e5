/// <summary>
/// The shift can't be saved. So whatever a player does with the things of the fourth customer, the customer can still be served.
/// </summary>
public sealed class CarelessPlayerTests : IDisposable
{
    readonly Walkthrough _walk = LateShift.StartAt("Arsonist", "butter", "bowler", "spectacles");

    Visit Visit => _walk.Visit;

    DeskPlayer Player => _walk.Player;

    public void Dispose() => _walk.Dispose();

    [Theory]
    [InlineData(7)]
    [InlineData(21)]
    [InlineData(26)]
    public void After_random_play_the_customer_gets_butter_hat_and_glasses(int seed)
    {
        var monkey = new Monkey(Player.Desk, () => Visit.Wait(0.01f), seed);
        for (var i = 0; i < 40; i++)
            monkey.Act();

        ComeBack();
        Hear();
        if (Scenes.FindAll<FingerTrap>().Count > 0)
        {
            Fetch("butter");
            _walk.RubTrap();
            Hear();
        }

        Bring("bowler", "Arsonist_Head");
        Bring("spectacles", "Arsonist_Face");
        Hear();
        Fetch("lighter");
        Assert.Empty(Visit.Errors);
    }

    /// <summary>Puts everything down, and goes to the till from another place: that leads to its centre.</summary>
    void ComeBack()
    {
        if (OptionsLoader.InsideOptionsRoutine)
            _walk.ResumeFromOptions();

        if (global::Player.instance!._FannyPack!.IsOpen)
            Player.TogglePack();

        Visit.Until(VXTeleportManager.CanTeleport, seconds: 30);
        Visit.StandAt("Training_Snacks");
        Player.TeleportTo("Training_Till");
        FreeHand(DesktopAction.LeftHand);
    }

    /// <summary>Continues each line until the customer waits for the player.</summary>
    void Hear()
    {
        for (var i = 0; i < 15; i++)
        {
            Player.Continue();
            Visit.Wait(0.5f);
        }
    }

    void Bring(string item, string place)
    {
        if (Visit.FindObject(item).Get<AttachableItem>()!.AttachPoint?.Object.Name == place)
            return;

        Fetch(item);
        Player.PutOn(place);
    }

    void Fetch(string name)
    {
        FreeHand(DesktopAction.RightHand);
        var item = Visit.FindObject(name).Get<Item>()!;
        if (item.IsInInventory)
            Player.TakeFromPocket(name);
        else if (item.Object.GetInParents<PlayerHead>() is not null)
            Player.Use();
        else
            Player.Grab(name);

        // What lies on top comes first. It may also keep the hand off.
        if (DeskPlayer.HeldBy() != name)
        {
            if (DeskPlayer.HeldBy() is null)
                Player.Grab(
                    Scenes
                        .FindAll<Item>()
                        .Where(other => other != item)
                        .MinBy(other => Vector3.Distance(other.Transform.Position, item.Transform.Position))!
                        .Object.Name
                );

            FreeHand(DesktopAction.RightHand);
            Player.Grab(name);
        }

        // From the floor, it takes a moment to come up past the counter.
        Visit.Wait(1);
        Assert.Equal(name, DeskPlayer.HeldBy());
    }

    void FreeHand(DesktopAction hand)
    {
        if (DeskPlayer.HeldBy(hand) is not null)
            _walk.PutOnCounter(x: 2.6f, hand);
    }
}
