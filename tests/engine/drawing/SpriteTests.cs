using System.Reflection;

public sealed class SpriteTests
{
    static readonly PropertyInfo _shape = typeof(Sprite).GetProperty("Shape", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>Each level makes its sprites when it is entered, and what is in the atlas stays there.</summary>
    [Fact]
    public void Sprites_with_the_same_outline_share_their_place_in_the_atlas()
    {
        const string PATH = "M10 10L90 10L50 90Z";
        var first = _shape.GetValue(Sprite.FromPath("First", PATH));
        Assert.Same(first, _shape.GetValue(Sprite.FromPath("Second", PATH)));
        Assert.NotSame(first, _shape.GetValue(Sprite.FromStroke("Line", PATH, width: 5)));
    }
}
