/// <summary>Starts the robot hand's running lights at a random place, so that the two hands don't blink in step.</summary>
internal sealed class MechHandSkinBehavior : HandSkinBehaviorBase
{
    const float MAX_OFFSET = 10;

    public override void Activate()
    {
        base.Activate();
        _HandRenderer.Renderer.Properties.Set(ShaderProps.OFFSET, RandomSource.Cosmetic.Range(0, MAX_OFFSET));
    }

    protected override IEnumerator BehaviorRoutine()
    {
        yield break;
    }
}
