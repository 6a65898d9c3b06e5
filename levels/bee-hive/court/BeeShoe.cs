/// <summary>The shoe that the queen wants. If the level begins with the gator lounging, the shoe lies on the gator's table.</summary>
internal sealed class BeeShoe : Component
{
    const int LOUNGING = 1;

    internal required AttachableItem _AttachableItem;
    internal required AttachPointReference _GatorTableAttachPoint;
    internal required CharacterData _GatorData;

    CharacterBase? _Gator;

    protected override void OnCreate() => _Gator = CharacterManager.GetCharacter(_GatorData);

    protected override void OnStart() => StartRoutine(PutOnTable());

    IEnumerator PutOnTable()
    {
        // Until then, the starting attach points and a saved game may still claim it.
        yield return null;
        yield return null;
        if (_Gator is { CurrentStateIndex: LOUNGING } && !_AttachableItem.IsAttached && _GatorTableAttachPoint.Component is { } table)
            _AttachableItem.ForceAttach(table);
    }
}
