/// <summary>Builds the marker with which a tutorial points out a teleport point: golden footprints, rising sparkles and an arrow.</summary>
internal static class TeleportHighlightTemplate
{
    /// <summary>The template to register with the pool.</summary>
    public static Template Template =>
        Asset(HighlightTeleportPointTutorialAttribute.TELEPORT_HIGHLIGHT_PREFAB, static name => new Template(name, Build));

    static SceneObject Build()
    {
        var root = new SceneObject("Teleport highlight");
        var prints = new SceneObject("Footprints", root.Transform);
        prints.Transform.SetLocalPose(new Vector3(0, TeleportMarkers.SURFACE_OFFSET, 0), Rotations.Euler(90, 0, 0));
        prints.Add(
            new SpriteRenderer
            {
                Sprite = Run.Get<TeleportMarkers.MarkerSprites>().Available,
                Size = new Vector2(0.5f),
                Color = Palette.Amber,
                Shading = Shading.FLAT,
                SortingOrder = TeleportMarkers.SORTING_ORDER - 1,
            }
        );
        var column = new SceneObject("Sparkles", root.Transform);
        column.Transform.LocalPosition = new Vector3(0, 0.55f, 0);
        column.Add(CreateSparkles());
        // Round the pin: a look at a lower arrow would mark the point on the floor behind it.
        TutorialArrow.Place(root.Transform).Transform.LocalPosition = new Vector3(0, TeleportTargeting.PIN_HEIGHT - 0.09f, 0);
        return root;
    }

    /// <summary>A column, which shows where the floor is out of view.</summary>
    static ParticleSystem CreateSparkles() =>
        new()
        {
            IsLooping = true,
            Rate = 20,
            Bursts = [new(0, 12)],
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.3f, 1, 0.3f) },
            Lifetime = new(1.4f, 2),
            Speed = 0,
            Gravity = -0.02f,
            Size = new(0.06f, 0.11f),
            SizeOverLife = Curve.Smooth((0, 0), (0.2f, 1), (1, 0)),
            AngularVelocity = new(-120, 120),
            Sprites = [Sprite.SPARKLE, Sprite.STAR],
            Palette = [Palette.Amber, Color.Hex("#FFF07A"), Color.Hex("#FFB52E")],
        };
}
