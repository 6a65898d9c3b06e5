/// <summary>A pooled model that can look like any creature, for those who only fly by. Its origin is the middle of its body.</summary>
internal sealed class DuvuvFigure : Component
{
    SceneObject? _art;

    public static DuvuvFigure Create(string name) => new SceneObject(name).Add(new DuvuvFigure());

    public void Show(ZedAveveData duvuv)
    {
        _art?.Destroy();
        _art = CreatureModel.Place(duvuv, Transform, "flying");
        _art.Transform.LocalPosition = new Vector3(0, -0.07f, 0);
    }
}
