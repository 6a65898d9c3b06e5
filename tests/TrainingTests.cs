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

    [Theory]
    [InlineData("ball")]
    [InlineData("mug_1")]
    public void What_is_thrown_at_the_bin_lands_in_the_bin(string name)
    {
        using var visit = Visit.To<Training>();
        var thing = Scenes.FindObject(name)!;
        var bin = Scenes.FindObject("bin")!.Transform.Position;
        visit.Player.LookAt(thing.Transform.Position);
        visit.RightHand.ReachFor(thing.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.RightHand.Move(0, 0.2f, 0);
        visit.RightHand.ThrowAt(bin + new Vector3(0, 0.45f, 0));
        visit.Until(() => thing.Get<Body>()!.IsAsleep, seconds: 6);

        var offset = thing.Transform.Position - bin;
        Assert.True(new Vector2(offset.X, offset.Z).Length() < 0.33f && offset.Y < 0.45f, $"It lies {offset} from the bin");
    }
}
