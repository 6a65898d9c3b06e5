public sealed class TimeCapsuleTests
{
    [Fact]
    public void Buried_twice_the_capsule_gives_up_its_creature()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        walk.BuryCapsule();
        walk.FindEon();
    }

    [Fact]
    public void A_capsule_that_is_due_still_shows_it_after_a_load()
    {
        using var visit = Visit.To<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        visit.Find<TimeCapsule>().SetState(0);
        var green = Glow();
        SessionManager.instance!.SaveSessionData();
        DirectStart.Load(nameof(Annex), pointName: "Museum_Hall");
        visit.Wait(2);
        Assert.Equal((0, green), (visit.Find<TimeCapsule>().CurrentStateIndex, Glow()));

        Color Glow() => visit.Find<TimeCapsuleCap>()._UnlockedLight.Properties.GetColor(ShaderProps.EMISSION_COLOR);
    }
}
