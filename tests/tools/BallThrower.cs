/// <summary>Throws a ball at somebody's head, again and again. Whatever may not be interrupted has to go on.</summary>
internal sealed class BallThrower : Component
{
    const float PAUSE = 0.13f; // seconds
    const float DISTANCE = 0.5f,
        SPEED = 6;

    internal required CharacterBase _Target;

    float _nextThrow;

    public static void Place(CharacterBase target)
    {
        var ball = Playroom.Box("Ball", target.Transform.Position, new Vector3(0.06f));
        ball.Add(new Body { UsesGravity = false });
        ball.Add(new BallThrower { _Target = target });
    }

    protected override void OnTick()
    {
        if (Time.Now < _nextThrow)
            return;

        _nextThrow = Time.Now + PAUSE;
        var direction = _Target.Transform.Forward;
        Transform.Position = _Target.BodyRefs._Head!.Position + 0.1f * Vector3.UnitY + DISTANCE * direction;
        Transform.MarkTeleport();
        Object.Get<Body>()!.Velocity = -SPEED * direction;
    }
}
