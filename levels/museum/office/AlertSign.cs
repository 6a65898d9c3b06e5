/// <summary>An exclamation mark that pops up over a camera, faces the player and returns to its pool.</summary>
internal sealed class AlertSign : Component
{
    const float POP_TIME = 0.15f; // seconds
    const float SHOWN_TIME = 1.1f; // seconds

    public static Template Template =>
        Asset("vfx-exclamationPoint-01", static name => new Template(name, static () =>
            Model.Load(EgyptWing.THINGS).Place("exclamation").Add(new AlertSign()).Object
        ));

    protected override void OnEnable()
    {
        Transform.LocalScale = new Vector3(0.01f);
        Tween.Scale(Transform, 1, POP_TIME).Ease(Ease.OutBack);
        CallLater(Despawn, SHOWN_TIME);
    }

    protected override void OnLate() =>
        Transform.Rotation = Rotations.Look((VXCameraRig.instance.GetCenter().Position - Transform.Position) * new Vector3(1, 0, 1));

    void Despawn() => PoolManager.Instance?.Despawn(Transform);
}
