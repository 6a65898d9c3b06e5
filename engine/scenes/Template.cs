namespace Engine;

/// <summary>A prefab: an object hierarchy instantiated at run time. The build function creates a fresh copy and returns its root.</summary>
public sealed class Template : DataAsset
{
    readonly Func<SceneObject> _build;

    public Template(string name, Func<SceneObject> build)
    {
        Name = name;
        _build = build;
    }

    /// <summary>A prefab of one object with one component, such as a particle effect.</summary>
    public Template(string name, Func<Component> build)
        : this(name, () => new SceneObject(name).Add(build()).Object) { }

    /// <summary>Creates a copy. If it is active in the hierarchy, its hooks up to OnEnable have run on return.</summary>
    public SceneObject Instantiate(Transform? parent = null) => Build(parent, static _ => { });

    public SceneObject Instantiate(Vector3 position, Quaternion rotation, Transform? parent = null) =>
        Build(parent, root => root.Transform.SetPose(position, rotation));

    SceneObject Build(Transform? parent, Action<SceneObject> setPose)
    {
        SceneObject? root = null;
        var scope = BuildScope.Capture(() =>
        {
            root = _build();
            root.Name = Name;
            if (parent is not null)
                root.Transform.SetParent(parent, keepWorldPose: false);

            setPose(root);
        });
        scope.Finish();
        return root!;
    }
}
