/// <summary>Lights the even and the odd bulbs of a sign in turn.</summary>
internal sealed class ChasingBulbs : Component
{
    const float STEP_TIME = 0.35f; // seconds

    static readonly Color _dim = Color.Hex("#C08A4A");

    internal required SceneObject Even,
        Odd;

    protected override void OnStart() => StartRoutine(Chase(Even.Get<Renderer>(), Odd.Get<Renderer>()));

    static IEnumerator Chase(Renderer? lit, Renderer? dim)
    {
        for (; ; (lit, dim) = (dim, lit))
        {
            lit?.Color = Color.WHITE;
            dim?.Color = _dim;
            yield return VXYielders.WaitForSeconds(STEP_TIME);
        }
    }
}
