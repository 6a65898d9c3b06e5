/// <summary>Gives a renderer its own copy of its mesh, for code that changes the vertices or the bounds.</summary>
internal sealed class MeshInstanceCreator : Component
{
    internal required MeshRenderer _FilterToCopy;
    internal bool _overrideMeshName;
    internal string _meshNameOverride = "";

    /// <summary>The copy, made when the component is created or first asked.</summary>
    public Mesh InstancedMesh => field ??= CreateInstance();

    protected override void OnCreate() => _ = InstancedMesh;

    Mesh CreateInstance() =>
        _FilterToCopy.Mesh = (_FilterToCopy.Mesh ?? new Mesh()).Copy(name: _overrideMeshName ? _meshNameOverride : null);
}
