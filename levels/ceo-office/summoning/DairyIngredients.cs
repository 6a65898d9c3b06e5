/*
 * Places the butter and the cheese as loose items and makes each an ingredient of type Cow, with a
 * state that is saved only in the ending. Cheese is null until Build has run.
 */
using static SummoningIngredient.Type;

/// <summary>Bud's butter and the CEO's lunch, each of which the summoning table takes for a cow.</summary>
internal sealed class DairyIngredients(CEOOffice office) : RoomPart(office)
{
    /// <summary>The CEO's lunch.</summary>
    public Item Cheese { get; private set; } = null!;

    public override void Build()
    {
        PlaceButter();
        PlaceCheese();
    }

    void PlaceButter()
    {
        const float STOOL_HEIGHT = 0.27f; // metres

        var butter = LooseItems.Place(OfficeItems.MODEL, "butter", Locator("stool_place"), mass: 0.25f, kind: OfficeItems.Butter.Name);
        // Lifts the butter from the locator to the height of the stool.
        butter.Transform.Position += new Vector3(0, STOOL_HEIGHT, 0);
        // In the office level CEOOfficeButter switches the butter off at its start. Elsewhere its
        // saved state decides, and being consumed moves it on to UsedForSummoning.
        butter.Object.Add(new CEOOfficeButter { _SummoningIngredient = butter.MakeIngredient(Cow), _DisabledLevels = [Levels.Office] });
        SaveObject.Persist(butter.Object, "Office_Butter", new SavableStateMachine(), new SavableAttachable()).OnlyInEnding();
    }

    void PlaceCheese()
    {
        Cheese = LooseItems.Place(OfficeItems.MODEL, "cheese", locator: null, mass: 0.4f, kind: OfficeItems.Cheese.Name);
        Cheese.Transform.Position = Root.PointToWorld(new Vector3(-1.2f, 0.02f, 4.4f));
        // Not selectable at first, so other code has to release it.
        Cheese.InteractiveObject.startCanBeSelected = false;
        Cheese.MakeIngredient(Cow);
        // The cheese starts out hanging on the balloon's string.
        Cheese
            .Fits(
                new AttachSettings
                {
                    _AttachPoint = OfficeItems.BalloonString,
                    _noReactionRoutine = true,
                    _TransformData = LunchBalloon.CheeseHang,
                }
            )
            ._OptionalStartingAttachPoint = new(OfficeItems.BalloonString);
        SaveObject.Persist(Cheese.Object, OfficeIds.Cheese.Name, new SavableAttachable()).OnlyInEnding();
    }
}
