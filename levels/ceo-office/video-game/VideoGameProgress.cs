/// <summary>
/// Shows how far the character of the <see cref="VideoGame"/> has come, by a marker on a line that ends at the trampoline.
/// </summary>
internal sealed class VideoGameProgress : Component
{
    internal required CharacterData _VideoGameCharacterData;
    internal required VXInstanceIDData _TrampolineID;
    internal required Transform _marker;

    /// <summary>The line's length, in metres. Its origin is in the middle.</summary>
    internal required float _length;

    Transform _character = null!;
    float _start,
        _goal;

    protected override void OnCreate()
    {
        _character = CharacterManager.GetCharacter(_VideoGameCharacterData)!.Transform;
        (_start, _goal) = (_character.Position.X, VXInstanceIDManager.GetObject(_TrampolineID)!.Transform.Position.X);
    }

    protected override void OnTick() =>
        _marker.LocalPosition = new Vector3((Scalars.InverseLerp(_start, _goal, _character.Position.X) - 0.5f) * _length, 0, -0.1f);
}
