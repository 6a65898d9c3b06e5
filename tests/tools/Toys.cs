/// <summary>Things of no use to any puzzle, for players who have their hands or their pack full.</summary>
internal static class Toys
{
    public const string NAME = "toy";

    public static Item Place()
    {
        var toy = LooseItems.Place("lobby/desk_things", "ball", locator: null, mass: 0.1f, kind: NAME);
        toy.Object.Name = NAME;
        return toy;
    }

    /// <summary>Puts one into an empty hand.</summary>
    public static void Give(DesktopAction hand)
    {
        var (interactor, toy) = (HandTrial.Interactor(hand), Place());
        toy.Transform.Position = interactor.interactionCenter.Position;
        interactor.ForceSelect(toy.InteractiveObject);
    }
}
