/*
 * Tests the skins for the player's hands: the roster that lists them, the manager that puts them
 * on, and the sounds, effects and saved choice that go with them. Each test opens its own visit to
 * the Workshop, and PLACE names the spot with a button for each skin. Manager and RightMesh look
 * up the current instance at each use, so they are valid only during a visit and keep working
 * after a scene is loaded again. Most tests put a skin on through Wear; one presses the buttons.
 */
using static Vorlix.VXInput;

public sealed class HandSkinTests
{
    const string PLACE = "Gym_Skins",
        OPEN_VOICE = "HandSkin_Scream_Open_Loop",
        MUFFLED_VOICE = "HandSkin_Scream_Muffled_Loop";

    static HandSkins Skins => HandSkins.All;

    static PlayerHandSkinManager Manager => PlayerHandSkinManager.instance!;

    static SkinnedRenderer RightMesh => Manager._RightHand.Renderer;

    /// <summary>
    /// Follows the order of the roster, in which the gloves come first; Skip(1) and Reverse below
    /// rely on that.
    /// </summary>
    static IEnumerable<HandSkinData> AllSkins => Skins.Roster._AllHandSkinSettings.Select(static entry => entry.SkinData);

    [Fact]
    public void The_roster_clamps_its_index_and_falls_back_to_the_default_skin()
    {
        using var visit = Visit.To<Workshop>();
        var roster = Skins.Roster;
        // An index of -1 is below the range and gives the first entry, the gloves.
        Assert.Equal(
            [new(Skins.Gloves), new(Skins.Waffle, 2), new(Skins.Scream, 22)],
            (HandSkinSettings[])[roster.GetSkinAtIndex(-1), roster.GetFirstUnlockableHandSkin(), roster.GetSkinAtIndex(8)]
        );
        Assert.All(AllSkins, skin =>
            Assert.Equal(
                (skin, skin),
                (roster.GetSkinByName(skin.Name).SkinData, roster.GetSkinByCartridgeItemData(skin.CartridgeItemData!).SkinData)
            )
        );
        Assert.Same(Skins.Gloves, roster.GetSkinByName("").SkinData);
        // Has to come before the two lookups below: they return the gloves as well, but each of
        // them adds an error.
        Assert.Empty(visit.Errors);

        Assert.Same(Skins.Gloves, roster.GetSkinByName("Mittens").SkinData);
        Assert.Same(Skins.Gloves, roster.GetSkinByCartridgeItemData(new ItemData { Name = "Toast" }).SkinData);
        Assert.Equal(
            ["Could not find Hand Skin with name Mittens", "Could not find Hand Skin associated with ItemData \"Toast\""],
            visit.Errors
        );
    }

    [Fact]
    public void Each_button_puts_on_a_skin_that_sounds_when_it_grabs_and_claps()
    {
        using var visit = Visit.To<Workshop>(PLACE);
        // Going backwards puts the gloves last, so their button has to replace another skin and
        // can't pass just because they were worn from the start.
        foreach (var skin in AllSkins.Reverse())
        {
            visit.RightHand.Touch(visit.Find<PushButton>($"Skins_{skin.Name}").Transform.Position);
            // Up first, or the hand brushes the next button on its way back.
            visit.RightHand.Move(0, 0.2f, 0);
            visit.RightHand.Rest();
            Assert.Equal((skin.LeftRenderer.Mesh, skin.RightRenderer.Mesh), (Manager._LeftHand.Renderer.Mesh, RightMesh.Mesh));
            // The flow keyword must be on for the Mech skin and off again for the others, so a
            // leftover from the skin before would show here.
            Assert.Equal(
                (skin == Skins.Mech, true),
                (RightMesh.Material.HasKeyword(Surface.FLOW), RightMesh.Material.HasKeyword(Surface.COAT))
            );

            // Drops what was heard while the button was pressed and the skin put on.
            visit.PlayedSounds.Clear();
            visit.LeftHand.Grab();
            visit.LeftHand.Release();
            PlayerHandSelfActions.Clap(visit.LeftHand.Position);
            visit.Wait(0.1f);
            // The gloves are silent when they grab and release and have only the common clap. The
            // other skins bring three sounds of their own, expected in the order of the actions
            // above.
            string[] expected = skin == Skins.Gloves ? ["Hand_Clap_Single"] : [skin._grabSound, skin._releaseSound, skin._clapSound];
            Assert.Equal(expected, visit.PlayedSounds.Where(static sound => sound.StartsWith("Hand", StringComparison.Ordinal)).Distinct());
            Assert.True(Scenes.FindObject(skin == Skins.Gloves ? "VFX-Clap" : skin._clapVFX)!.Get<ParticleSystem>()!.Count > 0);
        }

        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void Only_a_hand_that_opens_makes_its_release_sound()
    {
        using var visit = Visit.To<Workshop>(PLACE);
        Wear(Skins.Frog);
        visit.PlayedSounds.Clear();
        // The first call comes while the hand is open and the second while it is closed. Neither
        // opens a closed hand, so neither may be heard.
        Manager.RightHand.ForceDeselect();
        visit.RightHand.Grab();
        Manager.RightHand.ForceDeselect();
        visit.Wait(0.1f);
        Assert.DoesNotContain(Skins.Frog._releaseSound, visit.PlayedSounds);

        visit.RightHand.Release();
        visit.Wait(0.1f);
        // Passes only if the sound was played exactly once.
        Assert.Single(visit.PlayedSounds, Skins.Frog._releaseSound);
    }

    [Fact]
    public void A_mesh_with_its_bones_in_another_order_bends_like_the_gloves()
    {
        using var visit = Visit.To<Workshop>(PLACE);
        // Secures the premise: if both meshes listed their bones in the same order, the rest of
        // the test would prove nothing about a different one.
        Assert.NotEqual(
            Skins.Gloves.RightRenderer.Bones.Select(static bone => bone.Name),
            Skins.Wood.RightRenderer.Bones.Select(static bone => bone.Name)
        );
        visit.RightHand.Grab();
        visit.Wait(0.5f);
        // Copied while the gloves are still on, as the measure for the other skins.
        var fist = RightMesh.Bake().Vertices.ToArray();

        foreach (var skin in AllSkins)
        {
            Wear(skin);
            // Every tenth vertex will do.
            var farthest = RightMesh
                .Bake()
                .Vertices.ToArray()
                .Where((_, i) => i % 10 == 0)
                .Max(vertex => fist.Min(other => Vector3.Distance(vertex.Position, other.Position)));
            Assert.True(farthest < 0.04f, $"{skin.Name} lies {farthest} m off the glove's fist");
        }
    }

    [Fact]
    public void The_chosen_skin_comes_back_another_day_and_the_options_room_leaves_it_alone()
    {
        // Both visits use this folder. The first is disposed before the second begins, so the skin
        // can only come back from what was saved.
        using var saves = new SaveFolder();
        using (var visit = Visit.To<Workshop>(dataFolder: saves.Path))
        {
            var session = SessionManager.instance!;
            session.InitializeFromSlot(0);
            Wear(Skins.Frog);
            // True because putting on a skin for good has requested a save.
            Assert.True(session.ProcessRequestedSave());

            OptionsLoader.OnGoToOptions.Run();
            // In the options room the gloves are shown, but the saved name stays "Frog" and no new
            // save is requested; otherwise the visit would overwrite the player's choice.
            Assert.Equal(
                (Skins.Gloves.RightRenderer.Mesh, "Frog", false),
                (RightMesh.Mesh, session.GetSavedHandSkin(), session.ProcessRequestedSave())
            );
            OptionsLoader.OnReturnToGame.Run();
            Assert.Same(Skins.Frog.RightRenderer.Mesh, RightMesh.Mesh);
        }

        using (var visit = Visit.To<Workshop>(dataFolder: saves.Path))
        {
            SessionManager.instance!.InitializeFromSlot(0);
            // The scene is loaded again after the slot has been chosen, and the hands must then
            // wear the skin stored in it.
            Scenes.Load(nameof(Workshop));
            visit.Wait(1);
            Assert.Same(Skins.Frog.RightRenderer.Mesh, RightMesh.Mesh);
        }
    }

    [Fact]
    public void A_scene_starts_without_the_models_and_sounds_of_skins_that_are_not_worn()
    {
        using var visit = Visit.To<Workshop>();
        // With their model files redirected to a missing one, loading any skin but the gloves
        // would leave an error. The scene is loaded again afterwards, so that the redirects are in
        // force for the load under test.
        foreach (var skin in AllSkins.Skip(1))
            AssetFiles.Redirect($"models/{skin._model}.glb", "missing.glb");

        Scenes.Load(nameof(Workshop));
        visit.Wait(1);
        Assert.Empty(visit.Errors);
        Assert.DoesNotContain(Sound.LoadedGroups, static group => group.Name.StartsWith("HandSkin", StringComparison.Ordinal));
    }

    [Fact]
    public void A_singing_hand_carries_its_tune_on_when_it_closes_and_moves_its_mouth_to_it()
    {
        using var visit = Visit.To<Workshop>(PLACE);
        Wear(Skins.Scream);
        visit.RightHand.Grab();
        visit.RightHand.Release();
        visit.Wait(1);
        var open = Assert.Single(AudioRoom.VoicesOf(OPEN_VOICE));
        Assert.InRange(RightMesh.GetBlendShape(ScreamHandSkinBehavior.MOUTH_OPEN_BLEND), 60, 200);
        Assert.Equal(0, Manager._LeftHand.Renderer.GetBlendShape(ScreamHandSkinBehavior.MOUTH_OPEN_BLEND));

        // The song goes on after a visit to the headset's menu.
        FocusManager.OnSystemPause.Run(true);
        FocusManager.OnSystemPause.Run(false);
        visit.Wait(0.1f);

        // Notes the position in the tune and the time together. If the open voice is at 1.1 s and
        // 0.4 s go by, the muffled voice must be at 1.5 s; one that began anew would be at 0.4 s.
        var (sung, then) = (open.Seconds, Time.Now);
        Manager.RightHand.ForceDeselect();
        visit.RightHand.Grab();
        visit.Wait(0.4f);
        Assert.Equal(sung + Time.Now - then, Assert.Single(AudioRoom.VoicesOf(MUFFLED_VOICE)).Seconds, 0.03f);
        Assert.True(open.IsOver);

        // Nor does that menu open the mouth of a hand that is closed.
        FocusManager.OnSystemPause.Run(true);
        FocusManager.OnSystemPause.Run(false);
        visit.Wait(0.3f);
        Assert.InRange(RightMesh.GetBlendShape(ScreamHandSkinBehavior.MOUTH_OPEN_BLEND), 0, 1);
        // Adds the two muffled shapes, since the movement may be spread over both.
        Assert.InRange(
            RightMesh.GetBlendShape(ScreamHandSkinBehavior.MOUTH_MUFFLED_BLEND_01)
                + RightMesh.GetBlendShape(ScreamHandSkinBehavior.MOUTH_MUFFLED_BLEND_02),
            60,
            200
        );

        // Makes the left hand sing too, so that taking the skin off has to silence an open and a
        // closed hand.
        visit.LeftHand.Grab();
        visit.LeftHand.Release();
        visit.Wait(0.2f);
        Wear(Skins.Gloves);
        Assert.DoesNotContain(Sound.Voices, static voice => voice is { IsPlaying: true, Group.Name: OPEN_VOICE or MUFFLED_VOICE });
    }

    [Fact]
    public void The_butter_slides_downhill_within_its_circle_and_no_faster_when_the_skin_is_put_on_twice()
    {
        using var visit = Visit.To<Workshop>(PLACE);
        // Available before the waffle is put on, so the behavior sits on the hand whatever skin it
        // wears.
        var waffle = Manager._RightHand.Object.Get<WaffleHandSkinBehavior>()!;
        var (butter, middle) = (waffle._ButterRoot, waffle._ButterRoot.LocalPosition);
        // Tilts the hand so that there is a downhill; the second after it lets the hand come to
        // rest.
        visit.RightHand.Turn(Manager.RightHand.Transform.Forward, 50);
        visit.Wait(1);

        var once = SlideAfter(timesPutOn: 1, seconds: 0.2f);
        Assert.InRange(once, 0.003f, 0.018f);
        // If putting the skin on twice made the butter move twice per tick, it would come about
        // twice as far. The comparison holds only because each Wear puts the butter back in the
        // middle.
        Assert.Equal(once, SlideAfter(timesPutOn: 2, seconds: 0.2f), 0.0005f);
        // Three seconds are enough to reach the rim. The tiny addition allows for rounding.
        Assert.InRange(SlideAfter(timesPutOn: 1, seconds: 3), 0.9f * waffle._moveRadius, waffle._moveRadius + 1e-5f);
        Assert.True(butter.Position.Y < butter.Parent!.PointToWorld(middle).Y - 0.01f);

        Wear(Skins.Frog);
        Assert.False(butter.Object.ActiveSelf);

        // Returns the distance from the middle in the local space of the butter's parent, so the
        // hand's own movement doesn't count.
        float SlideAfter(int timesPutOn, float seconds)
        {
            for (var i = 0; i < timesPutOn; i++)
                Wear(Skins.Waffle);

            visit.Wait(seconds);
            return Vector3.Distance(butter.LocalPosition, middle);
        }
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void Both_whoopee_hands_toot_at_a_clap_and_one_at_a_slap(bool isClap, int toots)
    {
        using var visit = Visit.To<Workshop>(PLACE);
        Wear(Skins.Butt);
        var raised = 0;
        // Both hands get the same event object, so the one subscription below counts the left and
        // the right.
        Skins.Butt._handEvents.leftGrab = Skins.Butt._handEvents.rightGrab = new BasicEventData();
        Skins.Butt._handEvents.leftGrab.Subscribe(() => raised++);
        if (isClap)
            PlayerHandSelfActions.Clap(visit.RightHand.Position);
        else
            PlayerHandSelfActions.Smack(Controller.RHandController, visit.RightHand.Position);

        // Short enough to catch the rumble and the squashed model halfway; half a second later
        // both must be back to normal.
        visit.Wait(0.16f);
        var model = Manager.RightHand.Anim!.Transform;
        Assert.Equal(
            (toots, toots, isClap),
            (raised, visit.PlayedSounds.Count(static sound => sound == Skins.Butt._grabSound), Headset.Left.Rumble > 0)
        );
        Assert.InRange(Headset.Right.Rumble, 0.08f, 0.14f);
        Assert.True(model.LocalScale.Y < 0.95f);

        visit.Wait(0.5f);
        Assert.Equal((0, Vector3.One), (Headset.Right.Rumble, model.LocalScale));
    }

    [Fact]
    public void No_skin_leaves_garbage_while_it_is_worn()
    {
        using var visit = Visit.To<Workshop>(PLACE);
        // The baseline is what a tick allocates with the gloves on, so garbage from the rest of
        // the scene isn't blamed on a skin.
        var inGloves = Garbage.Of(Run.Current.Tick);
        foreach (var skin in AllSkins)
        {
            Wear(skin);
            visit.RightHand.Grab();
            visit.RightHand.Release();
            visit.Wait(0.6f);
            // Garbage in every tick shows in both rounds; an allocation that happens once doesn't count.
            Assert.True(Math.Min(Garbage.Of(Run.Current.Tick), Garbage.Of(Run.Current.Tick)) <= inGloves, skin.Name);
        }
    }

    /// <summary>
    /// Puts the skin on for good, which also requests a save of the choice.
    /// </summary>
    static void Wear(HandSkinData skin) => Manager.SetSkin(skin, isTemporary: false);
}
