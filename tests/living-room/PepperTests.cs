public sealed class PepperTests
{
    const string FIRST = "pepper 1";

    [Fact]
    public void Only_the_third_hand_on_a_frozen_pepper_is_told_to_shake_the_snow()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Sideboard");
        foreach (var term in (string[])["Otto_Frozen_Line", "Otto_Frozen_Line", "Otto_FrozenAdvice_Line"])
        {
            walk.Player.Click(Visit.FindObject("pepper 4").Transform.Position - 0.03f * Vector3.UnitY);
            walk.Visit.UntilSaid(term);
            // Until the boy would repeat himself.
            walk.Visit.Wait(10);
        }
    }

    [Fact]
    public void Only_hard_shaking_drops_peppers_and_an_eaten_one_grows_again()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Sideboard");
        var tree = walk.Visit.Find<PepperTree>();
        var (start, dropped) = (tree.Transform.Position, 0);
        tree.OnPepperDropped.AddCallback(_ => dropped++);

        Shake(15, seconds: 1);
        Assert.Equal((start, 0), (tree.Transform.Position, dropped));

        Shake(30, seconds: 2.5f);
        Assert.Equal(3, dropped);
        Assert.Equal(0.12f, tree.Transform.Position.X - start.X, 0.01f);

        LivingRoomChannels.GlobeReleased.Invoke();
        walk.Visit.Wait(0.5f);
        Assert.Equal(start, tree.Transform.Position);

        walk.Player.Take(FIRST);
        walk.Player.Use();
        var pepper = Visit.FindObject("pepper_tree").GetAllInChildren<Item>(includeInactive: true);
        Assert.Equal(2, pepper.Count);
        walk.Visit.Wait(6);
        var grown = walk.Visit.Find<Item>(FIRST);
        Assert.True(grown.Object.ActiveInHierarchy && grown.Transform.Parent == tree.Transform && !grown.InteractiveObject.CanBeSelected());

        void Shake(float strength, float seconds)
        {
            for (var time = 0f; time < seconds; time += Time.Delta)
            {
                LivingRoomChannels.GlobeShaken.Invoke(new Vector3(strength, 0, 0));
                walk.Visit.Wait(0.01f);
            }
        }
    }
}
