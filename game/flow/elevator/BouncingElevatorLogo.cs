/// <summary>A screen saver: an icon that drifts across its canvas and bounces off the edges.</summary>
internal sealed class BouncingElevatorLogo : Component
{
    internal required Image _icon;

    /// <summary>How far the icon's centre may stray from the middle, in the canvas's units.</summary>
    internal Vector2 _bounds;

    /// <summary>Units a second, along each axis.</summary>
    internal float _speed = 20;

    float _xSpeed,
        _ySpeed;

    protected override void OnStart()
    {
        _icon.Position += new Vector2(
            RandomSource.Cosmetic.Range(-_bounds.X, _bounds.X),
            RandomSource.Cosmetic.Range(-_bounds.Y, _bounds.Y)
        );
        _xSpeed = _ySpeed = _speed;
    }

    protected override void OnTick() =>
        _icon.Position = new Vector2(Move(_icon.Position.X, ref _xSpeed, _bounds.X), Move(_icon.Position.Y, ref _ySpeed, _bounds.Y));

    static float Move(float position, ref float speed, float bound)
    {
        position += speed * Time.Delta;
        if (MathF.Abs(position) > bound)
            speed = -speed;

        return Math.Clamp(position, -bound, bound);
    }
}
