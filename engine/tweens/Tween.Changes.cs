namespace Engine;

/// <summary>Changes add to what is there: several go on at once, also with what else moves the thing meanwhile.</summary>
public readonly partial struct Tween
{
    const float VIBRATO = 10;

    static readonly Action<Motion, Vector3> _move = static (motion, way) =>
        ((Transform)motion.Subject).LocalPosition += way - motion.Shown.AsVector3();

    static readonly Action<Motion, Vector3> _grow = static (motion, size) =>
        ((Transform)motion.Subject).LocalScale += size - motion.Shown.AsVector3();

    // The order of turns matters: those that came later are taken off first and put on again, or nothing would come back to rest.
    static readonly Action<Motion, Vector3> _turn = static (motion, turn) =>
    {
        var place = (Transform)motion.Subject;
        var later = Run.Get<Tweens>().TurnsAfter(motion, place);
        var change = Quaternion.Conjugate(Rotations.Turn(motion.Shown.AsVector3()) * later) * Rotations.Turn(turn) * later;
        place.LocalRotation = Quaternion.Normalize(place.LocalRotation * change);
    };

    /// <summary>Moves by so much within its parent.</summary>
    public static Tween MoveBy(Transform place, Vector3 way, float seconds) =>
        Start(ChangeKind.INSTANCE, place, _move, Pack(way), seconds).On(place);

    /// <summary>Turns about one of its own axes, more than once round if told so.</summary>
    public static Tween TurnBy(Transform place, Vector3 axis, float degrees, float seconds) =>
        Start(ChangeKind.INSTANCE, place, _turn, Pack(axis.Direction() * degrees), seconds).On(place);

    /// <summary>Knocks it out of its place, from where it swings back.</summary>
    /// <param name="vibrato">Swings a second.</param>
    /// <param name="elasticity">How far it swings to the other side, 0 to 1.</param>
    public static Tween PunchPosition(Transform place, Vector3 punch, float seconds, float vibrato = VIBRATO, float elasticity = 1) =>
        Swing(PunchKind.INSTANCE, place, _move, punch, seconds, vibrato, elasticity);

    /// <summary>Knocks it about its own axes by so many degrees.</summary>
    public static Tween PunchRotation(Transform place, Vector3 degrees, float seconds, float vibrato = VIBRATO, float elasticity = 1) =>
        Swing(PunchKind.INSTANCE, place, _turn, degrees, seconds, vibrato, elasticity);

    public static Tween PunchScale(Transform place, Vector3 punch, float seconds, float vibrato = VIBRATO, float elasticity = 1) =>
        Swing(PunchKind.INSTANCE, place, _grow, punch, seconds, vibrato, elasticity);

    /// <summary>Trembles about its place, less and less.</summary>
    /// <param name="vibrato">Swings a second.</param>
    public static Tween ShakePosition(Transform place, Vector3 strength, float seconds, float vibrato = VIBRATO) =>
        Swing(ShakeKind.INSTANCE, place, _move, strength, seconds, vibrato, Dice.Game.Range(0, ushort.MaxValue));

    public static Tween ShakeRotation(Transform place, Vector3 degrees, float seconds, float vibrato = VIBRATO) =>
        Swing(ShakeKind.INSTANCE, place, _turn, degrees, seconds, vibrato, Dice.Game.Range(0, ushort.MaxValue));

    internal static bool IsTurn(Motion motion) => motion.Writer == (Delegate)_turn;

    static Tween Swing(TweenKind kind, Transform place, Delegate writer, Vector3 strength, float seconds, float vibrato, float other)
    {
        var tween = Start(kind, place, writer, Pack(strength), seconds).On(place).Ease(Engine.Ease.Linear);
        ((Motion)tween.Work!).Settings = new Vector4(vibrato, other, 0, 0);
        return tween;
    }
}
