/// <summary>The record on the gramophone. It goes round as long as there is music.</summary>
public sealed class Turntable : Component
{
    const float DEGREES_PER_SECOND = 200;       // 33 1/3 times a minute

    protected override void OnTick()
    {
        if (Music.Voice is { IsPlaying: true } song)
            Transform.LocalRotation *= Rotations.AxisAngle(Vector3.UnitY, DEGREES_PER_SECOND * song.Pitch * Time.Delta);
    }
}
