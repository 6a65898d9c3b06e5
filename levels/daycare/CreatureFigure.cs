/// <summary>A pooled model that can look like any creature, for those who only fly by. Its origin is the middle of its body.</summary>
internal sealed class CreatureFigure : Component
{
    SceneObject? _art;
    float _scale;

    public static CreatureFigure Create(string name, float scale = 1) => new SceneObject(name).Add(new CreatureFigure { _scale = scale });

    public void Show(ZedAveveData duvuv)
    {
        _art?.Destroy();
        _art = CreatureModel.Place(duvuv, Transform, "flying");
        _art.Transform.LocalPosition = new Vector3(0, -0.07f * _scale, 0);
        _art.Transform.LocalScale = new Vector3(_scale);
    }
}
