/// <summary>A pooled model that can look like any creature, for those who only fly by. Its origin is the middle of its body.</summary>
internal sealed class DuvuvFigure : Component
{
    SceneObject? _art;
    float _scale;

    public static DuvuvFigure Create(string name, float scale = 1) => new SceneObject(name).Add(new DuvuvFigure { _scale = scale });

    public void Show(ZedAveveData duvuv)
    {
        _art?.Destroy();
        _art = CreatureModel.Place(duvuv, Transform, "flying");
        _art.Transform.LocalPosition = new Vector3(0, -0.07f * _scale, 0);
        _art.Transform.LocalScale = new Vector3(_scale);
    }
}
