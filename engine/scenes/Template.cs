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
    public SceneObject Copy(Transform? parent = null) => Make(parent, static _ => { });

    public SceneObject Copy(Vector3 position, Quaternion rotation, Transform? parent = null) =>
        Make(parent, top => top.Transform.SetPose(position, rotation));

    SceneObject Make(Transform? parent, Action<SceneObject> place)
    {
        SceneObject? top = null;
        var construction = Construction.Of(() =>
        {
            top = _build();
            top.Name = Name;
            if (parent is not null)
                top.Transform.SetParent(parent, keepWorldPose: false);

            place(top);
        });
        construction.Finish();
        return top!;
    }
}
