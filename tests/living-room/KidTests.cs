using static KidCharacter.State;

/// <summary>The boy at night, who keeps what he is given until he is an astronaut.</summary>
public sealed class KidTests
{
    [Fact]
    public void He_reaches_for_a_thing_from_his_future_and_keeps_it()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Set", level: () => Levels.DozewellOvertime);
        var otto = walk.Visit.Find<KidCharacter>();
        Assert.Equal(WaitingForItem, (KidCharacter.State)otto.CurrentStateIndex);

        // An egg in all but name, within reach.
        var egg = LooseItems.Place("living-room/things", "snow_globe", Visit.FindObject("LivingRoom_Set").Transform, mass: 0.1f, kind: DozewellItems.Egg.Name);
        egg.Object.Name = "egg";
        egg.Transform.Position += new Vector3(0.1f, 0.3f, -0.7f);
        var attachable = egg.Fits(new AttachSettings { _AttachPoint = DozewellItems.OttoHand });
        egg.Object.Add(new TimeTravellingItem { _AttachableItem = attachable, _thisItemAge = TimeTravellingItem.ItemAge.Young });
        walk.Visit.Wait(1);

        walk.Player.Take("egg");
        walk.Visit.UntilSaid("Otto_Offered_Line");
        walk.Player.LookAt("Otto");
        walk.Picture("Offered");
        walk.Player.PutOn("Otto_HandRight");
        walk.Visit.UntilSaid("Otto_Egg_Line");
        Assert.Equal(HoldingItem, (KidCharacter.State)otto.CurrentStateIndex);
        walk.Picture("Kept");

        // Whatever he watches meanwhile.
        walk.Visit.TuneTelevision(2);
        walk.Visit.Wait(0.5f);
        Assert.Equal(HoldingItem, (KidCharacter.State)otto.CurrentStateIndex);
        walk.Player.Take("egg");
    }
}
