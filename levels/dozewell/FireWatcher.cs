/// <summary>
/// Notices a player who has eaten a pepper and breathes at something, or turns to it before the flame is out. It tells once for each
/// pepper.
/// <code>
/// FireWatcher.Place("Snow heated", heap, size: 0.4f).Call(steam);
/// </code>
/// </summary>
internal sealed class FireWatcher : Component
{
    const float RANGE = 7; // metres from the eyes: anywhere in a room
    const float FLAME_DELAY = 0.4f, // seconds from the bite
        FLAME_TIME = 3;
    const float FLAME_WIDTH = 6; // degrees from the view's centre

    /// <summary>Metres from the centre within which a look means the thing.</summary>
    internal required float _size;

    float _eatenAt = float.NegativeInfinity;

    public VXCallback OnHeated { get; } = new();

    public static ChannelRelay<ValueTuple> Place(string name, Transform at, float size) =>
        ChannelRelay.On(new SceneObject(name, at).Add(new FireWatcher { _size = size }).OnHeated);

    protected override void OnEnable() => Hear(DozewellChannels.PepperEaten, OnPepperEaten);

    protected override void OnLate()
    {
        if (Time.Now < _eatenAt + FLAME_DELAY || Time.Now > _eatenAt + FLAME_TIME || !IsBreathedAt())
            return;

        _eatenAt = float.NegativeInfinity;
        OnHeated.Run();
    }

    void OnPepperEaten() => _eatenAt = Time.Now;

    bool IsBreathedAt()
    {
        if (Player.instance?.Head.Transform is not { } head)
            return false;

        var offset = Transform.Position - head.Position;
        var distance = offset.Length();
        return distance < RANGE && Vectors.Angle(head.Forward, offset) < FLAME_WIDTH + float.RadiansToDegrees(MathF.Atan2(_size, distance));
    }
}
