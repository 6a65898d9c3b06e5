/// <summary>Spins the gramophone's record while music is playing.</summary>
public sealed class Turntable : Component
{
    const float DEGREES_PER_SECOND = 200; // 33 1/3 rpm

    protected override void OnTick()
    {
        if (Music.Voice is { IsPlaying: true } song)
            Transform.LocalRotation *= Rotations.AxisAngle(Vector3.UnitY, DEGREES_PER_SECOND * song.Pitch * Time.Delta);
    }
}
