public sealed class BubbleFramingTests
{
    const float DEPTH = 2; // metres from the eyes, for both speaker and bubble

    static readonly Vector2 _size = new(0.8f, 0.3f);

    [Theory]
    [InlineData(0, 0, 0.7f, 0, 0.7f)] // above a head in the middle, it stays there
    [InlineData(0.8f, 0.6f, 1.3f, 0.1f, 0.97f)] // a head at the upper edge has it beside it, towards the middle
    [InlineData(-0.8f, 0.6f, 1.3f, -0.1f, 0.97f)]
    [InlineData(0, -0.3f, 1.3f, 0, 0.97f)] // with room above the head, it only comes down
    public void A_bubble_is_in_the_picture_and_off_the_forehead(float mouthX, float mouthY, float y, float expectedX, float expectedY)
    {
        using var run = new Run();
        var camera = new SceneObject("Eyes").Add(new Camera { FieldOfView = 60 });
        var (framing, middle) = (new BubbleFraming(), new Vector2(mouthX, y));
        var shift = Vector2.Zero;
        for (var tick = 0; tick < Time.Rate; tick++)
        {
            run.Tick();
            var (low, high) = (new Vector3(middle - _size / 2, DEPTH), new Vector3(middle + _size / 2, DEPTH));
            shift = framing.UpdateShift(low, high, new Vector3(mouthX, mouthY, DEPTH), scale: 1, camera);
        }

        Assert.Equal(expectedX, (middle + shift).X, 0.01f);
        Assert.Equal(expectedY, (middle + shift).Y, 0.01f);
    }
}
