/*
 * Moves a pooled particle effect along a curve, one step per frame, while the caller runs
 * TravelToPositionRoutine as a coroutine. Flight and particle playback share one duration, but the
 * routine's end doesn't despawn the trail: that happens when the particle controller reports that
 * it is no longer visible.
 */
using Vorlix.Pooling;

/// <summary>A particle trail that flies in a wobbling arc from a lost item to its retrieval point.</summary>
internal sealed class ItemRetrievalTrail : VXPoolableObject
{
    const float SPEED = 6; // metres per second
    const float MIN_BEND = 0.1f; // wobble amplitude in metres
    const float MAX_BEND = 0.25f; // wobble amplitude in metres
    const int MIN_CURVES = 2,
        MAX_CURVES = 4;
    const float ARC_HEIGHT = 0.25f; // fraction of the distance

    internal required ParticleSystemController _ParticleController;

    readonly BezierCurve _travelCurve = new();

    public IEnumerator TravelToPositionRoutine(Vector3 startPos, Vector3 endPos)
    {
        var delta = endPos - startPos;
        var seconds = delta.Length() / SPEED;
        var rise = delta.Length() * ARC_HEIGHT * Vector3.UnitY;
        // Over 12 m the flight takes 2 seconds, and the inner control points lie 3 m in from each
        // end and 3 m up.
        _travelCurve.SetPoints(startPos, startPos + delta * ARC_HEIGHT + rise, endPos - delta * ARC_HEIGHT + rise, endPos);

        var random = RandomSource.Cosmetic;
        var amplitude = new Vector3(random.Range(MIN_BEND, MAX_BEND), random.Range(MIN_BEND, MAX_BEND), random.Range(MIN_BEND, MAX_BEND));
        // Whole half waves bring the sine to zero at t = 0 and t = 1, so the wobble vanishes at
        // both ends of the path.
        var halfWaves = new Vector3(
            random.Range(MIN_CURVES, MAX_CURVES + 1),
            random.Range(MIN_CURVES, MAX_CURVES + 1),
            random.Range(MIN_CURVES, MAX_CURVES + 1)
        );
        _ParticleController.PlayForDuration(seconds);

        var start = Time.SinceLoad;
        // With equal start and end points, seconds is 0 and the loop is skipped, which also avoids
        // dividing by zero.
        while (Time.SinceLoad < start + seconds)
        {
            var t = (Time.SinceLoad - start) / seconds;
            var wobble = amplitude * Vector3.Sin(t * MathF.PI * halfWaves);
            Transform.SetPose(_travelCurve.GetPoint(t) + wobble, Rotations.Look(_travelCurve.GetTangent(t)));
            yield return null;
        }
    }

    protected override void OnCreate() => _ParticleController.OnVisibilityUpdated.AddCallback(OnParticleVisibilityUpdated);

    void OnParticleVisibilityUpdated(bool isVisible)
    {
        if (!isVisible)
            Despawn(immediately: true);
    }
}

internal sealed class ItemRetrievalTrailPool : VXObjectPool<ItemRetrievalTrail>;
