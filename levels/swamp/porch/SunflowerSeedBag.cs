/// <summary>The bag on the frog's lap. It goes into the pond with him, and takes no more seeds then.</summary>
internal sealed class SunflowerSeedBag : VXObjectBase
{
    internal required ItemAttachPoint _SeedAttachPoint;
    internal required MeshRenderer _SeedPileRenderer;
    internal required CharacterData _FrogData;

    FrogCharacter? _Frog;

    public void OnFrogStateUpdated(int stateIndex)
    {
        if (stateIndex != (int)FrogCharacter.State.InWater)
            return;

        _SeedPileRenderer.Enabled = false;
        _SeedAttachPoint.Object.ActiveSelf = false;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _Frog = CharacterManager.GetCharacter<FrogCharacter>(_FrogData);
    }

    protected override void OnEnable() => Hear(_Frog?.OnStateUpdated, OnFrogStateUpdated);
}
