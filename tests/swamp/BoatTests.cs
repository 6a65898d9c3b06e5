public sealed class BoatTests
{
    [Fact]
    public void Trace()
    {
        using var game = Walkthrough.StartIn<Dozewell>("Swamp_Pier");
        var visit = game.Visit;
        var boat = visit.Find<FishingBoat>();
        visit.TuneTelevision(2);
        visit.Wait(1);
        var f = visit.Find<FishermanCharacter>();
        Console.WriteLine($"visible {f.IsVisible} at {boat.Transform.LocalPosition} state {boat.CurrentStateIndex}");
        game.Player.Grab("worm");
        Console.WriteLine("held " + DeskPlayer.HeldBy());
        game.Player.LookAt(new Vector3(260 + 0.8f, -0.35f, 8.4f));
        game.Player.Click(DesktopAction.Throw);
        for (var i = 0; i < 40; i++)
        {
            visit.Wait(0.5f);
            if (i % 4 == 0) game.Picture($"t{i}");
            Console.WriteLine($"{i / 2f}: {boat.Transform.LocalPosition:0.00} yaw {boat.Transform.Euler.Y:0} drive {f.IsDrivingBoat} anim {f.Anim.GetAnimator()!.Current(0).NormalizedTime}");
        }

        foreach (var e in visit.Errors.Take(10))
            Console.WriteLine(e);
    }
}
