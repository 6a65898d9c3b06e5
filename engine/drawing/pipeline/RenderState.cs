namespace Engine;

/// <summary>Everything but the mesh that must be equal for items to share a draw call.</summary>
internal readonly record struct RenderState(
    Shader Shader,
    ShaderSource Source,
    BlendMode BlendMode,
    CullMode CullMode,
    bool WritesDepth,
    bool TestsDepth,
    bool WritesColor,
    float DepthBias,
    Stencil Stencil,
    bool IsInFront,
    TextureSet Textures
)
{
    public bool IsTransparent => BlendMode != BlendMode.None;
}

/// <summary>
/// The textures to bind, in the order the shader declares them. The references are weak: render states are registered for the whole run.
/// </summary>
internal readonly record struct TextureSet(
    WeakReference<Texture>? First,
    WeakReference<Texture>? Second,
    WeakReference<Texture>? Third,
    WeakReference<Texture>? Fourth
)
{
    public const int CAPACITY = 4;

    public Texture? this[int slot] =>
        (
            slot switch
            {
                0 => First,
                1 => Second,
                2 => Third,
                _ => Fourth,
            }
        )?.TryGetTarget(out var texture)
            is true
            ? texture
            : null;

    public TextureSet With(int slot, Texture texture) =>
        slot switch
        {
            0 => this with { First = texture.Weak },
            1 => this with { Second = texture.Weak },
            2 => this with { Third = texture.Weak },
            _ => this with { Fourth = texture.Weak },
        };
}
