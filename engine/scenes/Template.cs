namespace Engine;

/// <summary>Something that the game makes copies of while it runs. The builder makes a fresh one each time and returns its topmost object.</summary>
public sealed class Template : DataAsset
{
    readonly Func<SceneObject> _build;

    public Template(string name, Func<SceneObject> build)
    {
        Name = name;
        _build = build;
    }

    /// <summary>The copy's first steps have run when this returns, if its place is active.</summary>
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
