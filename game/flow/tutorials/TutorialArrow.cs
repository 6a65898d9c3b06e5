/// <summary>
/// A golden arrow that bobs over what a tutorial points out. It looks equally large from any distance, and shows through furniture. While
/// it is out of view, the window's edge shows the way to it.
/// </summary>
internal sealed class TutorialArrow : Component
{
    const float SIZE = 0.07f; // of the distance to the eyes
    const float BOB_RATE = 5; // radians a second
    const float RANGE = 12; // metres; an arrow that is farther away belongs to another room or floor
    const string OUTLINE = "M34 8H66V44H88L50 92L12 44H34Z";

    [ProcessWide("shapes, which never change")]
    static readonly Sprite _fill = Sprite.FromPath("Tutorial arrow", OUTLINE),
        _outline = Sprite.FromStroke("Tutorial arrow's outline", OUTLINE, width: 9);

    Transform _sprite = null!;

    /// <summary>The arrow's tip hovers over the returned object's position.</summary>
    public static SceneObject Place(Transform? parent)
    {
        var anchor = new SceneObject("Tutorial arrow", parent);
        var sprite = new SceneObject("Fill", anchor.Transform);
        sprite.Add(
            new SpriteRenderer
            {
                Sprite = _fill,
                Color = Palette.Amber,
                Shading = Shading.FLAT,
                IsOnTop = true,
                SortingOrder = TeleportMarkers.SORTING_ORDER + 2,
            }
        );
        new SceneObject("Outline", sprite.Transform).Add(
            new SpriteRenderer
            {
                Sprite = _outline,
                Color = Palette.Ink,
                Shading = Shading.FLAT,
                IsOnTop = true,
                SortingOrder = TeleportMarkers.SORTING_ORDER + 3,
            }
        );
        anchor.Add(new TutorialArrow { _sprite = sprite.Transform });
        anchor.Add(new OffscreenIndicator { Range = RANGE });
        return anchor;
    }

    protected override void OnLate()
    {
        var size = SIZE * Vector3.Distance(Transform.Position, VXCameraRig.instance.GetCenter().Position);
        _sprite.Position = Transform.Position + size * (0.7f + 0.2f * MathF.Sin(BOB_RATE * Time.UnscaledNow)) * Vector3.UnitY;
        _sprite.LocalScale = new Vector3(size);
        _sprite.FaceCamera();
    }
}
