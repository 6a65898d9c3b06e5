/// <summary>The stand under the spell book, which can turn it to whoever is to read it.</summary>
internal sealed class SpellBookStand : Component
{
    internal required TriggeredObjectBase _TriggeredObject;
}
