/// <summary>Wearing things, and playing on in giant and in seated mode.</summary>
public sealed class WardrobeStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Gym_Wardrobe");

    static Transform Eyes => Player.instance!.Head.Transform;

    static float NearClip => VXCameraRig.instance.GetCenterEyeCamera()!.Near;

    public void Dispose()
    {
        Assert.Empty(_visit.Errors);
        _visit.Dispose();
    }

    [Fact]
    public void Hat_and_glasses_go_on_and_come_off_and_the_near_plane_stays_close_until_both_are_off()
    {
        // Has to be read before anything is worn, because wearing something changes it.
        var defaultNearClip = NearClip;
        var hat = PutOn("boater", at: new Vector3(0, 0.15f, 0.12f));
        var glasses = PutOn("glasses", at: new Vector3(0, 0, 0.11f));
        // Compares the whole list, so the head has exactly two attach points, with the hat's
        // before that of the glasses.
        Assert.Equal([hat, glasses], Player.instance!.Head.AttachPoints.Select(static point => point.AttachedItem));
        Assert.True(glasses.Object.Part("glasses_worn").ActiveInHierarchy);

        OptionsLoader.OnGoToOptions.Run();
        Assert.False(hat.Object.ActiveInHierarchy);
        OptionsLoader.OnReturnToGame.Run();
        // The hat has to travel along with the head, so its distance is measured to the eyes at
        // the new place.
        _visit.TeleportTo("Gym_Centre");
        Assert.True(hat.Object.ActiveInHierarchy && Vector3.Distance(hat.Transform.Position, Eyes.Position) < 0.115f);

        TakeOff(hat, at: new Vector3(0.12f, 0.14f, 0.05f));
        // The glasses are still on, so the near plane must not return to its default yet. It does
        // so after the second item is taken off.
        Assert.Equal(PlayerHead.WEARABLES_NEAR_CLIP, NearClip);
        TakeOff(glasses, at: new Vector3(0, 0, 0.08f));
        Assert.Equal(defaultNearClip, NearClip);
        Assert.False(glasses.Object.Part("glasses_worn").ActiveInHierarchy);
    }

    /// <summary>
    /// Giant mode decides the height when both are on: seated alone gives 1.6, while giant gives 2
    /// with or without the seat.
    /// </summary>
    [Theory]
    [InlineData(true, false, 2)]
    [InlineData(false, true, 1.6f)]
    [InlineData(true, true, 2)]
    public void A_desk_player_switches_a_mode_on_and_takes_the_hat(bool isGiant, bool isSeated, float eyeHeight)
    {
        var desk = new DeskPlayer(_visit);
        foreach (var (isOn, button) in ((bool, string)[])[(isGiant, "giant_button"), (isSeated, "seated_button")])
        {
            desk.LookAt(button);
            if (isOn)
                desk.Click();

            _visit.Wait(1);
        }

        Headset.Recentre();
        _visit.Wait(1);
        // The giant mode is read from its option, the seated one from its effect on the headset,
        // whose origin is then the eyes.
        Assert.Equal((isGiant, isSeated), (OptionsManager.CameraScaleBoost, Headset.Origin == TrackingOrigin.Eyes));
        Assert.Equal(eyeHeight, Eyes.Position.Y, 0.02f);

        desk.Grab("boater");
        Assert.True(_visit.Find<Item>("boater").InteractiveObject.HasInteractor());
    }

    [Fact]
    public void Sitting_down_and_standing_up_moves_neither_the_eyes_nor_what_is_held()
    {
        var hat = Take("boater");
        _visit.RightHand.Move(0, 0.25f, 0);
        _visit.Wait(0.5f);
        var (eyes, held) = (Eyes.Position, hat.Transform.Position);
        foreach (var isSeated in (bool[])[true, false])
        {
            OptionsManager.SeatedMode = isSeated;
            // The first round checks straight after the switch, and the others follow it for about
            // a tenth of a second, so a brief jump is noticed too. The two distances are added, so
            // together they must stay within 0.02.
            for (var tick = 0; tick < 10; tick++)
            {
                Assert.Equal(0, Vector3.Distance(eyes, Eyes.Position) + Vector3.Distance(held, hat.Transform.Position), 0.02f);
                _visit.Wait(0.01f);
            }
        }

        Assert.True(hat.InteractiveObject.HasInteractor());
    }

    /// <summary>
    /// Reaches for the item's collider and grabs it, but does not check that the grab worked; that
    /// is left to the caller.
    /// </summary>
    AttachableItem Take(string name)
    {
        var item = _visit.Find<AttachableItem>(name);
        _visit.RightHand.ReachFor(item.Object.GetInChildren<Collider>()!);
        _visit.RightHand.Grab();
        return item;
    }

    /// <param name="at">Where the item is let go, relative to the eyes.</param>
    AttachableItem PutOn(string name, Vector3 at)
    {
        var item = Take(name);
        _visit.RightHand.Move(0, 0.2f, 0);
        // Moves by what separates the item from its target, so the item and not the hand arrives
        // at the given point, however it was gripped.
        _visit.RightHand.Move(Eyes.PointToWorld(at) - item.Transform.Position);
        _visit.RightHand.Release();
        _visit.RightHand.Rest();
        _visit.Wait(0.5f);
        return item;
    }

    void TakeOff(AttachableItem item, Vector3 at)
    {
        _visit.RightHand.MoveTo(Eyes.PointToWorld(at));
        _visit.RightHand.Grab();
        // Makes sure that the hand has caught this item and not its neighbour on the head, and
        // names it if not.
        Assert.True(item.InteractiveObject.HasInteractor(), $"holds {item.Object.Name}");
        // The item is carried well away from the head before it is let go, so that it does not go
        // straight back on.
        _visit.RightHand.MoveTo(Eyes.PointToWorld(new Vector3(0.4f, -0.2f, 0.4f)));
        _visit.RightHand.Release();
        _visit.Wait(0.5f);
        Assert.False(item.IsAttached);
    }
}
