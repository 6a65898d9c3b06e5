/// <summary>Shows a still copy of a skinned renderer's pose on its own object.</summary>
internal sealed class SkinnedPoseBaker : Component
{
    internal required SkinnedRenderer _Renderer;

    public void BakeMesh()
    {
        var still = Object.Get<MeshRenderer>() ?? Object.Add(new MeshRenderer());
        still.Mesh = _Renderer.Bake();
        still.Materials = _Renderer.Materials;
    }
}
