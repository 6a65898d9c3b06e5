/// <summary>A character's head and hands, as places for sounds and as look targets.</summary>
internal sealed class BodyReferences
{
    internal Transform? _Head,
        _HandLeft,
        _HandRight;

    /// <summary>Numbered differently from <see cref="CharacterBase.BodyPart"/>; clip events use both.</summary>
    public enum Part
    {
        Head = 0,
        HandLeft = 1,
        HandRight = 2,
    }

    public Transform? GetBodyPart(Part part) =>
        part switch
        {
            Part.HandLeft => _HandLeft,
            Part.HandRight => _HandRight,
            _ => _Head,
        };
}
