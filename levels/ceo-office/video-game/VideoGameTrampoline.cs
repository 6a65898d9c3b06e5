/// <summary>The end of the <see cref="VideoGame"/>'s course. The character wins by reaching it.</summary>
internal sealed class VideoGameTrampoline : Component
{
    internal required CharacterData _VideoGameCharacterData;

    int _characterRigidbodyID;

    public VXCallback OnCharacterHit { get; } = new();

    protected override void OnCreate() =>
        _characterRigidbodyID = CharacterManager.GetCharacter(_VideoGameCharacterData)!.Object.Get<Body>()!.Id;

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (touch.Body?.Id == _characterRigidbodyID)
            OnCharacterHit.Run();
    }
}
