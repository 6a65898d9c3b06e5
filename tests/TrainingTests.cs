/// <summary>Visits to the training room.</summary>
public sealed class TrainingTests
{
    [Fact]
    public void Everything_lies_still_and_quiet_until_somebody_takes_it()
    {
        using var visit = Visit.To<Training>();
        var things = Scenes.FindAll<Clatter>();
        Assert.True(things.Count > 10);
        Assert.All(things, thing => Assert.True(thing.Object.Get<Body>()!.IsAsleep, $"{thing} moves"));
        Assert.DoesNotContain(visit.Heard, sound => sound.StartsWith("Collide", StringComparison.Ordinal) || sound.StartsWith("Drag", StringComparison.Ordinal));
        Assert.Empty(visit.Errors);
    }
}
