/// <summary>A block of butter that sinks in a flame, and lets go of the two pieces that are stuck in it.</summary>
internal sealed class MeltableButter : Component
{
    public const float FIRST_PUZZLE_PIECE_THRESHOLD = 0.4f,
        SECOND_PUZZLE_PIECE_THRESHOLD = 0.8f;

    internal required CookableProperty _Cookable;
    internal required Transform _ButterStick;

    /// <summary>A one-shot, which is played again for as long as the butter melts.</summary>
    internal required ParticleSystem _ButterParticles;

    /// <summary>The two points that hold the pieces.</summary>
    internal required ItemAttachPoint[] _AttachPoints;

    internal float _minButterStickScale = 0.56f;
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable()
    {
        Hear(_Cookable.OnCooked, OnCooked);
        Hear(_Listeners.OnJigsawSequenceStart, OnJigsawSequenceStart);
    }

    /// <summary>A point that has been freed stays empty, since it is deactivated.</summary>
    static void Free(ItemAttachPoint point)
    {
        if (point.AttachedItem is not { } piece)
            return;

        piece.ForceDetach();
        piece.InteractiveObject.SetCanBeSelected(true);
        point.Deactivate();
    }

    void OnJigsawSequenceStart() => _Cookable.SetActive(true);

    void OnCooked(float cookAmount)
    {
        if (!_ButterParticles.IsPlaying)
            _ButterParticles.Play();

        _ButterStick.LocalScale = new Vector3(1, float.Lerp(1, _minButterStickScale, cookAmount), 1);
        if (cookAmount > FIRST_PUZZLE_PIECE_THRESHOLD)
            Free(_AttachPoints[0]);
        if (cookAmount > SECOND_PUZZLE_PIECE_THRESHOLD)
            Free(_AttachPoints[1]);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnJigsawSequenceStart;
    }
}
