/// <summary>Starts the shift at one of its later customers, without lunch, and with what the earlier ones would have left.</summary>
internal static class LateShift
{
    /// <param name="customer">The name of the customer's visit in the shift.</param>
    /// <param name="items">Names of items that lie on the counter.</param>
    public static Walkthrough StartAt(string customer, params string[] items)
    {
        var walk = Walkthrough.StartIn<Training>("Training_Till");
        walk.Visit.Find<ScriptedSequence>("Lunch").Object.ActiveSelf = false;
        var trainer = walk.Visit.Find<StorefrontTrainerCharacter>();
        trainer._TextTrees.ForEach(trainer.CancelTextTree);
        Player.instance!.ToggleFannyPack(true);
        foreach (var lunch in (string[])["sandwich", "jelly_jar"])
            Visit.FindObject(lunch).ActiveSelf = false;

        walk.Visit.Wait(0.5f);
        foreach (var (i, item) in items.Index())
            PutOnCounter(item, x: ((float[])[3.05f, 2.72f, 3.32f])[i]);

        walk.Visit.Wait(0.1f);
        walk.Visit.Find<StorefrontZedAveve>().Object.ActiveSelf = false;
        Channel($"Shift_{customer}_Called").Invoke();
        walk.Visit.Wait(0.5f);
        return walk;
    }

    public static void PutOnCounter(string name, float x)
    {
        var item = Visit.FindObject(name).Get<AttachableItem>()!;
        // First off its owner, who is inactive behind the curtain.
        item.Transform.SetParent(null);
        item.ForceDetach();
        item.Object.ActiveSelf = true;
        item.Transform.Rotation = Quaternion.Identity;
        item.Item.InteractiveObject.MoveWithinReach(new Vector3(x, 1.1f, 4.88f));
        item.SetCanBeSelected(true);
    }
}
