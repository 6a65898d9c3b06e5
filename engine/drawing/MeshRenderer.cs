namespace Engine;

/// <summary>Shows a mesh where its object is.</summary>
public sealed class MeshRenderer : Component
{
    public required Mesh Mesh { get; set; }
    public Color Color { get; set; } = Color.WHITE;

    protected internal override void OnEnable() => Run.Get<Drawing>().Renderers.Add(this);

    protected internal override void OnDisable() => Run.Get<Drawing>().Renderers.Remove(this);
}

/// <summary>The eye. Pictures are drawn from the first one that is enabled.</summary>
public sealed class Camera : Component
{
    public float FieldOfView { get; set; } = 60;
    public Color Background { get; set; } = Color.Hex("#F3DEC6");

    protected internal override void OnEnable() => Run.Get<Drawing>().Cameras.Add(this);

    protected internal override void OnDisable() => Run.Get<Drawing>().Cameras.Remove(this);
}
