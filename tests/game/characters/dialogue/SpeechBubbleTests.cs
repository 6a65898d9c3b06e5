/*
 * Plays text trees in a simulated visit to a room and checks what the speech bubbles make of them:
 * tail, size and place, typing, voices, answers and the characters who speak. xUnit creates a new
 * instance for each test, so every test has its own visit and speaker, and Dispose ends the visit
 * afterwards. A typical test places the speaker relative to the player's eyes, builds a tree from
 * Tree, hands it to Start, lets simulated time pass through the visit, and then reads the bubble
 * or the tree's current line. Time moves on through the calls on the visit, so an assertion
 * straight after an action checks what holds without a further wait. Tests that need a skin, a
 * mouth or a component in place before the talk begins call Place and StartTextBox themselves
 * instead of Start.
 */
using System.Text.Json;

/// <summary>Text trees shown in speech bubbles, in an otherwise quiet room.</summary>
public sealed class SpeechBubbleTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Centre");
    /// <summary>
    /// Bubbles take their place from At and their tails aim at Mouth, so tests move these two
    /// transforms before they start a tree. Variants are made using "with", which leaves this
    /// speaker as it is.
    /// </summary>
    readonly Speaker _speaker = new(new SceneObject("Bubble").Transform)
    {
        Mouth = new SceneObject("Mouth").Transform,
        Voice = "Babble_Trainer",
    };

    public SpeechBubbleTests()
    {
        // The keys carry the prefix "T_" because the tree is named "T": Say("A") looks up T_A.
        // What follows a bar is the argument for the placeholder, itself a term: T_Nested takes
        // T_Key, which takes T_B, and ends as "Press key B". T_Broken has two placeholders but one
        // argument. Only T_A has a German text, which the test of the language change relies on.
        Localisation.AddSource(
            new LanguageSource("Test")
                .Set("T_A", "A line that takes a while.")
                .Set("T_B", "B")
                .Set("T_Long", string.Join(' ', Enumerable.Repeat("and so on", 20)))
                .Set("T_C", "C")
                .Set("T_Name", "Hello, {0}!")
                .Set("T_A", "Ein Satz, der eine Weile dauert.", SystemLanguage.German)
                .Set("T_Nested", "Press {0}|T_Key")
                .Set("T_Key", "key {0}|T_B")
                .Set("T_Broken", "{0} and {1}|T_B")
        );
        Localisation.RefreshSources();
    }

    public void Dispose() => _visit.Dispose();

    /// <summary>
    /// Builds a new tree at each access, so two speakers in one test don't share a current line.
    /// Keep a tree in a variable where the test has to refer to it again.
    /// </summary>
    static TextTreeData Tree => new() { Name = "T" };

    [Fact]
    public void The_tail_grows_first_then_one_press_completes_the_line_and_a_second_moves_on()
    {
        var player = new DeskPlayer(_visit);
        var controller = Start(Tree.Say("A").Say("B"));
        // Long enough for the tail to have begun, and too short for the bubble to be out. The
        // tail's scale is then still between 0.01 and 0.3 of its full length.
        _visit.Wait(0.15f);
        Assert.Empty(Visit.Bubbles);
        // A whole one would hang in the air alone.
        var tail = controller.GetActiveTextBox()!._textBoxLine._line._Renderer.Properties;
        Assert.InRange(tail.GetFloat(ShaderProps.SCALE), 0.01f, 0.3f);
        _visit.Until(controller.IsTyping, seconds: 0.15f);
        _visit.Wait(0.3f);
        Assert.Equal(1, tail.GetFloat(ShaderProps.SCALE), 0.01f);

        // Press and release are separate here to show that neither moves the tree on: the press
        // merely completes the typing, and the index is still 0 after the release. It takes the
        // next whole press to reach T_B.
        player.Desk.Press(DesktopAction.SecondaryButton);
        _visit.Wait(0.05f);
        Assert.False(controller.IsTyping());
        player.Release(DesktopAction.SecondaryButton);
        Assert.Equal(0, controller.TextTree.CurrentLineIndex);

        player.Continue();
        _visit.UntilSaid("T_B", seconds: 0.5f);
    }

    [Fact]
    public void The_key_that_continues_a_line_grows_without_being_a_speck()
    {
        var bubble = Start(Tree.Say("A")).GetActiveTextBox()!;
        _visit.Until(() => bubble._continueIcon.IsActive, seconds: 5);
        var sizes = new List<float>();
        // Samples the icon once per tick, since a size that is wrong for a single tick would be
        // missed by looking at the end alone.
        _visit.Ticked += () => sizes.Add(bubble._continueIcon.Transform.LocalScale.X);
        _visit.Wait(0.4f);
        // Zero is allowed, as nothing is seen then. Anything between zero and half size would be
        // the speck.
        Assert.DoesNotContain(sizes, static size => size is > 0 and < 0.5f);
        Assert.Equal(1, sizes[^1], 1e-3f);
    }

    [Fact]
    public void Only_a_thumb_that_is_held_for_about_a_second_answers_and_only_in_the_focused_bubble()
    {
        // In the focused tree the lines have the indices 0 (question), 1 (B) and 2 (C), and "no"
        // leads to C. The other tree asks the same at the same time, so an answer that reached
        // both would show in its index.
        var (focused, other) = (Start(Tree.Ask("A", no: "C").Say("B").Say("C")), Start(Tree.Ask("A").Say("B")));
        TextBoxManager.SetFocusedTextBox(focused.GetActiveTextBox());
        _visit.Wait(2);
        // A question can't be skipped like a plain line: it waits for an answer.
        Assert.False(focused.TryAdvanceLine());

        // Each thumb is held too briefly to count. Together they last 1.4 seconds, more than the
        // 1.2 that suffice below, so the test would also fail if the times of different thumbs
        // were added up.
        HoldThumb(up: true, seconds: 0.7f);
        HoldThumb(up: false, seconds: 0.7f);
        _visit.Wait(2);
        Assert.Equal(0, focused.TextTree.CurrentLineIndex);

        HoldThumb(up: false, seconds: 1.2f);
        _visit.UntilSaid("T_C", seconds: 1);
        Assert.Equal(0, other.TextTree.CurrentLineIndex);
    }

    [Fact]
    public void A_thumb_that_is_shown_while_a_question_is_typed_answers_it_and_one_from_before_does_not()
    {
        var player = new DeskPlayer(_visit);
        player.Tap(DesktopAction.ThumbsUp);
        _visit.Wait(0.5f);
        var question = Start(Tree.Ask("Long", yes: "B", no: "C").Say("B").Say("C"));
        _visit.UntilSaid("T_Long", seconds: 20);
        _visit.Wait(3);
        Assert.Equal(0, question.TextTree.CurrentLineIndex);

        // Types the same question again, so that the thumb now falls into the typing. The question
        // must still be told to its end before the answer takes effect and leads to T_C.
        question.JumpToLine("T_Long");
        _visit.Until(question.IsTyping, seconds: 1);
        player.Tap(DesktopAction.ThumbsDown);
        _visit.UntilSaid("T_Long", seconds: 20);
        _visit.UntilSaid("T_C", seconds: 3);
    }

    [Fact]
    public void A_line_that_gives_way_to_another_speaker_in_the_middle_of_a_press_can_still_be_continued()
    {
        var player = new DeskPlayer(_visit);
        var (waiting, urgent) = (Start(Tree.Say("A").Say("B")), Start(Tree.Say("C")));
        _visit.UntilSaid("T_A");
        // The button goes down while one bubble has the focus and comes up while another has it.
        // The first bubble thus never sees its press end, and must neither advance at the release
        // nor stay stuck in a pressed state.
        player.Desk.Press(DesktopAction.SecondaryButton);
        _visit.Wait(0.1f);
        TextBoxManager.SetFocusedTextBox(urgent.GetActiveTextBox());
        player.Release(DesktopAction.SecondaryButton);
        Assert.Equal(0, waiting.TextTree.CurrentLineIndex);

        // Stopping the urgent talk leaves the waiting one to be continued. A fresh press then has
        // to work as if the interrupted one had not happened.
        urgent.StopTextBox();
        _visit.Wait(1);
        player.Continue();
        _visit.UntilSaid("T_B", seconds: 1);
    }

    [Fact]
    public void A_bubble_stands_upright_in_the_window_wherever_it_is_in_view()
    {
        var eyes = VXCameraRig.instance.GetCenter();
        _speaker.At.Position = eyes.PointToWorld(new Vector3(0, 0.2f, 2));
        var bubble = Start(Tree.Say("A")).GetActiveTextBox()!.Transform;
        foreach (var aside in (float[])[0, 0.5f, -0.8f])
        {
            // Turns the view to points beside and below the bubble, which puts it off centre. No
            // time passes before the check, so the bubble has to share the eyes' rotation, to
            // within one degree, as soon as the player has turned.
            _visit.Player.LookAt(bubble.Position + new Vector3(aside, -0.5f, 0));
            Assert.Equal(0, Rotations.Angle(eyes.Rotation, bubble.Rotation), 1f);
        }
    }

    /// <summary>Else they would fill the view where bubble and player are close, and hide what the talk is about.</summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.7f)]
    [InlineData(1.4f)]
    [InlineData(3)]
    public void Letters_never_look_much_larger_than_at_the_usual_distance_and_change_evenly_as_the_player_turns(float distance)
    {
        const float USUAL = 0.037f; // metres at a distance of one metre
        var eyes = VXCameraRig.instance.GetCenter();
        _speaker.At.Position = eyes.PointToWorld(new Vector3(0, 0.1f, distance));
        // The mouth lies to the side and 0.3 metres deeper than the bubble, so the tail has a real
        // way to go at each of the distances.
        _speaker.Mouth!.Position = eyes.PointToWorld(new Vector3(0.2f, 0, distance + 0.3f));
        var (straight, right) = (eyes.PointToWorld(new Vector3(0, 0, 2)), eyes.Right);
        var bubble = Start(Tree.Say("A")).GetActiveTextBox()!;
        _visit.UntilSaid("T_A");
        var sizes = new List<float>();
        // The targets lie on a line two metres ahead, from two metres left to two metres right, so
        // the view sweeps about 45 degrees to either side in small steps.
        for (var aside = -2f; aside <= 2; aside += 0.1f)
        {
            _visit.Player.LookAt(straight + aside * right);
            _visit.Wait(0.02f);
            // Apparent letter size: the font size in world units divided by the depth in front of
            // the eyes. Letters of 0.074 metres at a depth of two metres give 0.037, the usual
            // size.
            sizes.Add(bubble.Transform.Scale.X * bubble.Skin.FontSize / eyes.PointToLocal(bubble.Transform.Position).Z);
        }

        // The limits come to about 0.022 and 0.048. The second check compares each size with the
        // one before it and allows a change of a tenth, so a sudden jump fails even if both sizes
        // lie within the limits.
        Assert.InRange(sizes.Max(), 0.6f * USUAL, 1.3f * USUAL);
        Assert.All(sizes.Zip(sizes.Skip(1)), static pair => Assert.InRange(pair.Second / pair.First, 0.9f, 1.1f));
    }

    /// <summary>
    /// The three moments are before the bubble is out, during the typing and after it. The finished
    /// callback must come once in each case, so a line that starts anew in German may not report
    /// twice.
    /// </summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.6f)]
    [InlineData(4)]
    public void An_open_line_takes_the_new_language_at_once_and_is_told_once(float after)
    {
        var (controller, typed) = (Start(Tree.Say("A").Say("B")), 0);
        controller.LineFinishedTyping.AddCallback(() => typed++);
        _visit.Wait(after);

        Localisation.Language = SystemLanguage.German;
        // After four seconds the line has already been told, so the German text has to stand there
        // with no waiting at all. Earlier changes leave time for the typing to finish.
        _visit.UntilSaid("T_A", seconds: after < 3 ? 4 : 0);

        Assert.Equal((1, "Ein Satz, der eine Weile dauert."), (typed, $"{controller.GetActiveTextBox()!._text.Block.PlainText}"));
        new DeskPlayer(_visit).Continue();
        _visit.UntilSaid("T_B", seconds: 1);
    }

    /// <summary>A longer row would wrap, and leave its last word alone on a row of its own.</summary>
    [Fact]
    public void Rows_that_are_broken_by_hand_fit_into_a_bubble()
    {
        var skin = TextBoxSkinData.Standard();
        // One label serves for all texts. It has the bubble's font size, as the width is compared
        // with the skin's.
        var label = new SceneObject("Row").Add(new Label { FontSize = skin.FontSize });
        var texts = AssetFiles
            .Find("texts", "English.json")
            .SelectMany(static file => JsonSerializer.Deserialize<Dictionary<string, string>>(AssetFiles.Read(file)!)!)
            .ToList();
        // The check below would pass on an empty list, so a missing or empty file has to fail
        // here.
        Assert.NotEmpty(texts);

        // Signs in the options room are wider.
        Assert.DoesNotContain(
            texts.Where(static text => text.Value.Contains('\n') && !text.Key.StartsWith("Options_", StringComparison.Ordinal)),
            text =>
            {
                // The content must be set before the block is measured, as the label still holds
                // the previous text. An unlimited width keeps the label from wrapping by itself,
                // so what is measured are the rows as broken by hand.
                label.Content = LineFormatter.Format(text.Value, Localisation.Translate, injected: null, warns: false);
                return label.Block.Measure(float.PositiveInfinity).X > skin.MaxWidth;
            }
        );
    }

    [Fact]
    public void A_bubble_that_gives_way_to_its_caption_takes_the_tail_along()
    {
        var bubble = Start(Tree.Say("A")).GetActiveTextBox()!;
        _visit.UntilSaid("T_A");
        // No time passes between this and the check, so the tail has to follow the caption's
        // opacity at once: half faded means half length.
        bubble._caption.Bubble!.Opacity = 0.5f;
        Assert.Equal(0.5f, bubble._textBoxLine._line._Renderer.Properties.GetFloat(ShaderProps.SCALE));
    }

    /// <summary>
    /// The numbers are the mouth's place as seen from the eyes, then the side of the bubble on
    /// which the tail should come out: 1 or -1 for right or left, or for up or down. Somebody
    /// behind the player counts by his side, too.
    /// </summary>
    [Theory]
    [InlineData("far to the right", 4, 0, 2, 1, 0)]
    [InlineData("far to the left, and deeper in the room", -12, 0, 6, -1, 0)]
    [InlineData("at the player's feet", 0.1f, -1.5f, 0.5f, 0, -1)]
    [InlineData("behind the player", 1, 0, -2, 1, 0)]
    public void A_tail_that_is_too_short_for_its_speaker_sticks_out_of_the_bubble_towards_him(
        string place,
        float x,
        float y,
        float z,
        int toSide,
        int up
    )
    {
        var eyes = VXCameraRig.instance.GetCenter();
        _speaker.At.Position = eyes.PointToWorld(new Vector3(0, 0, 2));
        _speaker.Mouth!.Position = eyes.PointToWorld(new Vector3(x, y, z));
        var bubble = Start(Tree.Say("A")).GetActiveTextBox()!;
        _visit.UntilSaid("T_A");

        var background = bubble._textBubble;
        // The tail's start point is its tip near the speaker. It is turned into the background's
        // own units, in which the bubble's corners are given.
        var tip = background.Transform.PointToLocal(
            bubble._textBoxLine._line._Renderer.Properties.GetVector(ShaderProps.BEZIER_START_POINT).AsVector3()
        );
        // How far the tip lies beyond the expected edge. The factors flip left and down to
        // positive and cancel the other axis. For a speaker on the right, a bubble of 200 by 80
        // and a tip 115 right of the centre: X is 115 - 100 = 15, Y is 0 - 40 = -40. The larger
        // one, 15, is the overhang and lies within 5 to 30.
        var beyond =
            (new Vector2(tip.X, tip.Y) - (background.MinCorner + background.MaxCorner) / 2) * new Vector2(toSide, up) - background.Size / 2;
        Assert.True(Math.Max(beyond.X, beyond.Y) is > 5 and < 30, $"{place}: {beyond}");
    }

    [Fact]
    public void A_bubble_makes_way_for_the_thumb_with_which_the_player_answers()
    {
        var eyes = VXCameraRig.instance.GetCenter();
        var player = new DeskPlayer(_visit);
        // The thumb has to be up before the speaker is placed, because the bubble's place is
        // derived from where the palm is found.
        player.Tap(DesktopAction.ThumbsUp);
        _visit.Wait(0.5f);
        var palm = AvatarHands.FindPalm(isRight: true)!.Value;
        // The palm's place in the view, scaled to a depth of one metre. Multiplied by two below,
        // it puts the speaker exactly behind the hand at two metres, so the bubble would cover the
        // thumb if it did not move.
        var place = palm.AsVector2() / palm.Z;
        _speaker.At.Position = eyes.PointToWorld(2 * new Vector3(place, 1));
        _speaker.Mouth!.Position = eyes.PointToWorld(2 * new Vector3(place - new Vector2(0.5f, 0), 1));
        var bubble = Start(Tree.Say("B")).GetActiveTextBox()!;
        _visit.UntilSaid("T_B", seconds: 1.2f);
        Assert.False(BubbleMonitor.AreaOf(bubble, eyes)!.Value.Contains(place));
    }

    [Theory]
    [InlineData(0.6f, false)]
    [InlineData(-0.6f, false)]
    [InlineData(0.6f, true)]
    public void A_tail_ends_beside_the_mouth_and_crosses_nobodys_head(float aside, bool isSomebodyInTheWay)
    {
        var eyes = VXCameraRig.instance.GetCenter();
        var mouth = _speaker.Mouth!;
        mouth.Position = eyes.PointToWorld(new Vector3(0, 0, 2));
        _speaker.At.Position = eyes.PointToWorld(new Vector3(aside, 0.6f, 2));
        if (isSomebodyInTheWay)
        {
            var guard = PlaceGuard(Tree.Remark("B"));
            // Shifts the whole body by the distance between its head and the wanted spot. For an
            // aside of 0.6 the head lands 0.2 to the right and 0.2 above the mouth's height, a
            // little behind it, which is on the way from the mouth to the bubble.
            guard.Transform.Position += eyes.PointToWorld(new Vector3(aside / 3, 0.2f, 2.2f)) - guard.BodyRefs._Head!.Position;
        }

        var bubble = Start(Tree.Say("A")).GetActiveTextBox()!;
        _visit.UntilSaid("T_A");
        var tip = bubble._textBoxLine._line._Renderer.Properties.GetVector(ShaderProps.BEZIER_START_POINT).AsVector3();
        var fromMouth = eyes.PointToLocal(tip) - eyes.PointToLocal(mouth.Position);
        // With a head in the way the tail has to end above it, more than 0.25 over the mouth.
        // Otherwise the tip lies on the bubble's side of the mouth, at least 0.05 beside it and
        // less than 0.2 away. The sign of aside makes one check serve both sides.
        if (isSomebodyInTheWay)
            Assert.True(fromMouth.Y > 0.25f, $"{fromMouth}");
        else
            Assert.True(MathF.Sign(aside) * fromMouth.X > 0.05f && fromMouth.Length() < 0.2f, $"{fromMouth}");
    }

    /// <summary>It would hide the face, and bones and buns used to cut it to pieces.</summary>
    [Theory]
    [InlineData("museum/caveman", 0.5f, 0.7f)]
    [InlineData("museum/caveman", 0.1f, 0.9f)]
    [InlineData("museum/caveman", -0.8f, 0.1f)]
    [InlineData("swamp/fisherman", 0.6f, 0.5f)]
    [InlineData("museum/mummy", 0.7f, 0.3f)]
    public void A_tail_ends_at_the_edge_of_the_head_whatever_that_wears(string model, float right, float up)
    {
        var eyes = VXCameraRig.instance.GetCenter();
        var speaker = CharacterBuilder.Place(new CharacterRow("Speaker", model), new SceneObject("Post").Transform, new Guard());
        var mouth = speaker.Object.Part("mouth").Transform;
        // Dropping the height from the direction turns the character towards the player without
        // tilting him. This comes before the move below, since turning shifts the mouth.
        speaker.Transform.Rotation = Rotations.Look(-eyes.Forward with { Y = 0 });
        speaker.Transform.Position += eyes.PointToWorld(new Vector3(0, -0.2f, 2)) - mouth.Position;
        _speaker.At.Position = eyes.PointToWorld(new Vector3(right, up - 0.2f, 1.8f));
        var controller = (_speaker with { Mouth = mouth }).Place(Tree.Say("A"));
        controller.StartTextBox();
        _visit.UntilSaid("T_A");

        var tail = controller.GetActiveTextBox()!._textBoxLine._line._Renderer.Properties;
        var tip = tail.GetVector(ShaderProps.BEZIER_START_POINT).AsVector3();
        // Dividing by the depth puts tip and mouth on one plane a metre ahead, where they can be
        // compared as the player sees them although they differ in depth.
        var seenTip = eyes.PointToLocal(tip) / eyes.PointToLocal(tip).Z;
        var seenMouth = eyes.PointToLocal(mouth.Position) / eyes.PointToLocal(mouth.Position).Z;
        // Half way from the mouth to the tip there is still head behind the view, and a tenth past
        // the tip there is none, so the tip sits at the visible edge, including whatever is worn.
        Assert.True(IsHeadAt(0.5f));
        Assert.False(IsHeadAt(1.1f));

        // Looks through a point on the way from mouth to tip. Lerp does not clamp, so a share
        // above 1 goes past the tip: with the mouth at 0 and the tip at 0.2, a share of 1.1 gives
        // 0.22.
        bool IsHeadAt(float shareOfWay) =>
            Eyesight.Sees(eyes.Position, speaker.Object, eyes.PointToWorld(2 * Vector3.Lerp(seenMouth, seenTip, shareOfWay)), radius: 0);
    }

    [Fact]
    public void A_bubble_leaves_a_gap_beside_a_wide_head()
    {
        var eyes = VXCameraRig.instance.GetCenter();
        var speaker = CharacterBuilder.Place(new CharacterRow("Speaker", "bee-hive/merchant"), at: null, new Guard());
        var mouth = speaker.Object.Part("mouth").Transform;
        speaker.Transform.Rotation = Rotations.Look(-eyes.Forward with { Y = 0 });
        speaker.Transform.Position += eyes.PointToWorld(new Vector3(0, -0.2f, 1.6f)) - mouth.Position;
        _speaker.At.Position = eyes.PointToWorld(new Vector3(0.3f, 0.2f, 1.5f));
        var controller = (_speaker with { Mouth = mouth, Scale = 0.5f }).Place(Tree.Say("A"));
        controller.StartTextBox();
        _visit.UntilSaid("T_A");
        // Gives the bubble time to settle, as its place is compared with the head's area.
        _visit.Wait(0.5f);
        var bubble = controller.GetActiveTextBox()!;
        // Both areas are taken as seen from the eyes. The lower limit rules out touching or
        // overlapping, the upper one a bubble that flees further than it needs to.
        Assert.InRange(bubble._textBoxLine.Head!.FindArea(eyes).GapTo(BubbleMonitor.AreaOf(bubble, eyes)!.Value), 0.01f, 0.2f);
    }

    [Theory]
    [InlineData(-1.1f, 0, 2, false)]
    [InlineData(1.1f, -0.6f, 2, false)]
    [InlineData(0.3f, -0.2f, 5, false)]
    [InlineData(0.3f, -0.2f, 5, true)]
    public void A_tail_reaches_a_speaker_anywhere_in_the_picture_but_not_behind_a_wall(float x, float y, float distance, bool isBehindWall)
    {
        var eyes = VXCameraRig.instance.GetCenter();
        // A direction rather than a place: multiplied by any distance it stays at the same spot in
        // the view. (0.3, -0.2, 1) at distance 5 gives (1.5, -1, 5).
        var mouth = new Vector3(x, y, 1);
        // The wall stands a metre ahead on the line of sight to the mouth. The last two cases
        // differ in nothing else, so the wall alone decides whether the tail arrives.
        if (isBehindWall)
            new SceneObject("Wall") { Transform = { Position = eyes.PointToWorld(mouth) } }.Add(
                new BoxCollider { Size = new Vector3(0.4f) }
            );

        var tail = StartTail(distance * mouth, bubble: new Vector3(0, 0.4f, 2));
        var tip = eyes.PointToLocal(tail.GetVector(ShaderProps.BEZIER_START_POINT).AsVector3());
        // Tip and mouth are compared at a depth of one metre. The tip must miss the mouth by more
        // than 0.12 behind a wall, and may not do so without one.
        Assert.Equal(isBehindWall, Vector3.Distance(tip / tip.Z, mouth) > 0.12f);
    }

    [Theory]
    [InlineData(-1.1f)]
    [InlineData(1.1f)]
    public void A_tail_leaves_the_bubble_on_the_side_of_a_speaker_beside_it(float x)
    {
        var tail = StartTail(mouth: new Vector3(x, 0.2f, 2), bubble: new Vector3(0, 0.2f, 2));
        var root = VXCameraRig.instance.GetCenter().PointToLocal(tail.GetVector(ShaderProps.BEZIER_END_POINT).AsVector3());
        // The product is positive if both have the same sign, so the tail's root has to lie on the
        // speaker's side: -0.3 * -1.1 = 0.33.
        Assert.True(root.X * x > 0, $"the tail begins at {root}");
    }

    [Fact]
    public void The_tail_of_a_giant_runs_straight_to_a_bubble_far_below_the_mouth()
    {
        var tail = StartTail(mouth: new Vector3(0, 3, 9), bubble: new Vector3(0.9f, 0.6f, 2.5f));
        // In the view the mouth is at 3 / 9 = 0.33 and the bubble at 0.6 / 2.5 = 0.24. The handle
        // at the bubble's end may not lie above the higher end of the tail, or the curve would
        // arch upwards instead of running straight.
        var ends = Math.Max(HeightInView(tail, ShaderProps.BEZIER_START_POINT), HeightInView(tail, ShaderProps.BEZIER_END_POINT));
        Assert.InRange(HeightInView(tail, ShaderProps.BEZIER_END_HANDLE), -1, ends);
    }

    [Fact]
    public void The_tail_of_somebody_far_behind_the_bubble_does_not_dip_below_the_mouth()
    {
        var mouth = new Vector3(0.15f, -0.4f, 6);
        var tail = StartTail(mouth, bubble: new Vector3(0, 0.4f, 2.5f));
        // The mouth appears at -0.4 / 6, about -0.067. The tip has to be close to that height, and
        // the handle may differ by 0.06, which keeps the curve from sagging far below it.
        Assert.Equal(mouth.Y / mouth.Z, HeightInView(tail, ShaderProps.BEZIER_START_POINT), 0.025f);
        Assert.Equal(mouth.Y / mouth.Z, HeightInView(tail, ShaderProps.BEZIER_END_HANDLE), 0.06f);
    }

    [Fact]
    public void A_speaker_who_outlasts_the_bubble_ends_the_talk_quietly()
    {
        var controller = Start(Tree.Say("A"));
        _visit.UntilSaid("T_A");
        // The bubble goes away first, while its controller still holds it. Cancelling must then
        // cope with an inactive bubble, during the call as well as in the second after it.
        controller.GetActiveTextBox()!.Object.ActiveSelf = false;
        controller.CancelTextTree();
        _visit.Wait(1);

        Assert.Empty(_visit.Errors);
    }

    /// <summary>
    /// The callback comes once for a stop, and also for an end that falls into the tail's growth.
    /// Ending a bubble that is already out is reported twice.
    /// </summary>
    [Theory]
    [InlineData(0.05f, false, 1)]
    [InlineData(0.05f, true, 1)]
    [InlineData(0.5f, false, 1)]
    [InlineData(0.5f, true, 2)]
    public void A_bubble_that_is_stopped_or_ended_never_comes_back_and_is_free_again(float after, bool ends, int notices)
    {
        var (controller, ended) = (Start(Tree.Say("A")), 0);
        var bubble = controller.GetActiveTextBox()!;
        controller.OnTextBoxEnded.AddCallback(() => ended++);
        _visit.Wait(after);

        (ends ? controller.EndTextBox : (Action)controller.StopTextBox)();
        _visit.Wait(1);

        // Besides the notices, the controller has to be inactive and the bubble hidden and without
        // an owner, or it could not be lent to the next speaker.
        Assert.Equal((notices, false, false, false), (ended, controller.IsActive, bubble.IsShowing(), bubble.IsControlled()));
        Assert.DoesNotContain(Sound.Voices, static voice => voice is { IsPlaying: true, Group.Name: "Babble_Trainer" });
    }

    [Fact]
    public void A_closing_bubble_ignores_jumps_and_restarts()
    {
        var (controller, started, completed) = (Start(Tree.Hold("B", until: Channel("Done"))), 0, 0);
        // Added after the tree has started, so its own start is not counted and any count above 0
        // means a restart.
        controller.TextTree.OnTreeStarted.AddCallback(_ => started++);
        controller.TextTree.OnTreeComplete.AddCallback(_ => completed++);
        _visit.UntilSaid("T_B");

        Channel("Done").Invoke();
        // The second signal, the jump and the start all arrive in the tick in which the line is
        // released. None of them may complete the tree again or reopen the closing bubble.
        Channel("Done").Invoke();
        controller.JumpToLine("T_B");
        controller.StartTextBox();
        _visit.Wait(1);

        Assert.Equal((0, 1, false), (started, completed, controller.IsActive));
    }

    [Fact]
    public void Bubbles_that_are_lent_in_one_tick_are_all_different()
    {
        var controllers = Enumerable.Range(0, 4).Select(_ => Start(Tree.Say("B"))).ToList();

        // Distinct would fold a bubble lent twice, or several missing ones, into one, so four
        // means that each speaker got his own.
        Assert.Equal(4, controllers.Select(static controller => controller.GetActiveTextBox()).Distinct().Count());
    }

    /// <summary>
    /// A term without a match shows its own key, and a text with fewer arguments than placeholders
    /// stays unfilled rather than failing. "Name" takes its argument from the injected token T_C,
    /// wrapped in the override colour.
    /// </summary>
    [Theory]
    [InlineData("Nested", "Press key B")]
    [InlineData("Name", "Hello, <color=#FF0000>C</color>!")]
    [InlineData("Broken", "{0} and {1}")]
    [InlineData("Missing", "T_Missing")]
    public void Lines_are_filled_in_from_terms_or_injected_arguments(string key, string expected)
    {
        var controller = Start(Tree.Say("B").Say(key));
        controller
            .Object.Add(
                new TextTreeControllerParamInjector
                {
                    _TextTreeController = controller,
                    _paramTokens = ["T_C"],
                    _overrideColor = true,
                    _color = new(1, 0, 0),
                }
            )
            .InjectParams();
        _visit.UntilSaid("T_B");

        // No time passes before the text is read, so the filled-in line has to be in place when
        // this call returns, however long its typing takes.
        controller.TryAdvanceLine();

        Assert.Equal(expected, controller.GetActiveTextBox()!.Text);
    }

    [Fact]
    public void A_jumper_takes_its_lines_in_turn_up_to_its_limit()
    {
        var controller = Start(Tree.Say("A").Say("B").Say("C"));
        controller.Object.Add(
            new TextTreeControllerLineJump
            {
                _TextTreeController = controller,
                _lineTokens = ["T_C", "T_B"],
                _triggerLimit = 3,
                _listener = Channel("Tried"),
            }
        );

        // The tokens lead to the indices 2 and 1. The third trigger wraps round to 2, and the
        // fourth is past the limit and changes nothing. The query is lazy: the channel is invoked
        // while the assertion reads it, and reading it a second time would trigger four more
        // jumps.
        var lines = Enumerable
            .Range(0, 4)
            .Select(_ =>
            {
                Channel("Tried").Invoke();
                return controller.TextTree.CurrentLineIndex;
            });

        Assert.Equal([2, 1, 2, 2], lines);
    }

    [Fact]
    public void A_jumper_without_lines_stays_where_it_is()
    {
        var controller = Start(Tree.Say("A").Say("B"));
        var jumper = controller.Object.Add(new TextTreeControllerLineJump { _TextTreeController = controller, _lineTokens = [] });
        // With an empty list there is no next index to wrap to and no line to pick, so neither
        // call may throw or move the tree.
        jumper.IncrementLineIndex();
        jumper.JumpToLine();

        Assert.Equal((0, 0), (jumper.GetRandomizedLineIndex(), controller.TextTree.CurrentLineIndex));
    }

    [Fact]
    public void A_tutorial_graphic_for_no_button_shows_the_controller_alone()
    {
        var controller = _speaker.Place(Tree.Say("A"));
        // Has to be added before the text box starts, as it is to start along with it. That is why
        // the test does not use Start.
        controller.Object.Add(new TutorialGraphicController { action = TextBoxManager.HVLAction.None, _startWithTextBox = true });
        controller.StartTextBox();
        var graphic = controller.GetTutorialGraphic()!;

        Assert.Equal((true, false), (graphic._controllerSprite.Object.ActiveInHierarchy, graphic._buttonSprite.Object.ActiveInHierarchy));
    }

    [Fact]
    public void A_dynamic_controller_shows_its_list_and_then_completes()
    {
        var controller = _speaker.Place("Dynamic", new DynamicTextTreeController { _textTree = Tree.Say("A").Say("B").Say("C") });
        controller.SetOverrideTokens(["T_C", "T_A"]);
        controller.ActivateOverride();
        // Index 2 is C in the tree itself but past the end of the two override lines. The list
        // still has to be told in full, C and then A, and no other line may follow before the
        // controller closes.
        controller.StartTextBox(2);

        foreach (var term in (string[])["T_C", "T_A"])
        {
            _visit.UntilSaid(term);
            controller.TryAdvanceLine();
        }

        _visit.Until(() => !controller.IsActive, seconds: 1);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void A_bubble_stands_at_the_spot_of_the_point_where_the_player_is()
    {
        var spot = new SceneObject("Spot").Transform;
        spot.Position = new Vector3(1, 2, 3);
        var controller = (_speaker with { Elsewhere = [new(Asset<VXTeleportPointData>("Workshop_Sink"), spot)] }).Place(Tree.Say("A"));
        controller.StartTextBox();

        // The speaker has a spot for this point alone. At the other point the bubble falls back to
        // the speaker's usual place, which was never moved from zero.
        _visit.StandAt("Workshop_Sink");
        Assert.Equal(spot.Position, controller.GetActiveTextBox()!.Transform.Position);
        _visit.StandAt("Workshop_Props");
        Assert.Equal(Vector3.Zero, controller.GetActiveTextBox()!.Transform.Position);
    }

    [Fact]
    public void A_voice_has_several_babbles_and_begins_each_in_one_of_its_pauses()
    {
        var heard = new HashSet<string>();
        for (var line = 0; line < 12; line++)
        {
            var controller = Start(Tree.Say("A"));
            _visit.Until(() => Sound.Voices.Any(IsTrainer), seconds: 1);
            var voice = Sound.Voices.Single(IsTrainer);
            // Read in the first tick in which the voice is heard, when its position has hardly
            // moved from where it began, hence the narrow tolerance.
            Assert.Contains(voice.Clip.Pauses, pause => Math.Abs(pause - voice.Seconds) < 0.03f);
            heard.Add(voice.Clip.Name);
            controller.StopTextBox();
            // Lets the old voice die away, since Single in the next round would fail on two of
            // them.
            _visit.Wait(0.5f);
        }

        Assert.Equal(3, heard.Count);

        static bool IsTrainer(Voice voice) => voice is { IsPlaying: true, Group.Name: "Babble_Trainer" };
    }

    /// <summary>Else people talk on after their last letter.</summary>
    [Fact]
    public void A_voice_can_stop_within_three_tenths_of_a_second()
    {
        var voices = Directory
            .EnumerateFiles(AssetFiles.PathOf("sounds"), "Babble_*.ogg", SearchOption.AllDirectories)
            .Select(static path => Path.GetFileNameWithoutExtension(path).TrimEnd('0', '1', '2', '3', '_'))
            .Distinct()
            .SelectMany(static group => Sound.Group(group).Clips)
            .ToList();
        Assert.NotEmpty(voices);
        // Pairs each pause with the next, with the clip's start and end as outer bounds. Pauses at
        // 0.2 and 0.45 in a clip of 0.7 seconds give stretches of 0.2, 0.25 and 0.25. The lower
        // limit of 0 also fails pauses that are out of order.
        Assert.All(voices, static voice =>
            Assert.All(voice.Pauses.Prepend(0).Zip(voice.Pauses.Append(voice.Seconds)), static stretch =>
                Assert.InRange(stretch.Second - stretch.First, 0, 0.3f)
            )
        );
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_voice_fades_out_soon_after_the_last_letter_also_if_the_next_line_begins(bool continues)
    {
        for (var line = 0; line < 8; line++)
        {
            var controller = Start(Tree.Say("A").Say("B"));
            _visit.Until(() => Sound.Voices.Any(IsTrainer), seconds: 1);
            // Keeps hold of this very voice, because the next line may start another one while it
            // fades.
            var voice = Sound.Voices.Single(IsTrainer);
            _visit.Until(() => !controller.IsTyping(), seconds: 5);
            if (continues)
                controller.TryAdvanceLine();

            var volumes = new List<float> { voice.Volume };
            // Records the volume tick by tick until the voice is over, and gives up after a second
            // so that a voice that never ends fails the check below instead of hanging the test.
            while (!voice.IsOver && volumes.Count < Time.Rate)
            {
                _visit.Wait(1 / Time.Rate);
                volumes.Add(voice.Volume);
            }

            Assert.InRange(volumes.Count / Time.Rate, 0.1f, 0.32f);
            // From tick to tick the volume may stay or fall, by 0.15 at most. A rise gives a
            // negative step and fails, and so does an abrupt cut, which would be heard as a click.
            Assert.All(volumes.Zip(volumes.Skip(1)), static step => Assert.InRange(step.First - step.Second, 0, 0.15f));
            controller.StopTextBox();
            _visit.Wait(1);
        }

        // A voice that is fading out belongs to the line before, so it is not taken for the new
        // one.
        static bool IsTrainer(Voice voice) => voice is { IsPlaying: true, IsFadingOut: false, Group.Name: "Babble_Trainer" };
    }

    [Fact]
    public void Who_begins_while_another_speaks_is_quieter_until_then()
    {
        var first = Start(Tree.Say("A"));
        _visit.Until(() => Sound.Voices.Any(IsVoice), seconds: 1);
        var speaker = Sound.Voices.Single(IsVoice);
        Start(Tree.Say("Long"));
        _visit.Until(() => Sound.Voices.Count(IsVoice) == 2, seconds: 1);
        // Time for the volumes to settle, as they are compared exactly.
        _visit.Wait(0.2f);
        var other = Sound.Voices.Single(voice => IsVoice(voice) && voice != speaker);
        Assert.Equal((1, 0.3f), (speaker.Volume, other.Volume));

        first.StopTextBox();
        _visit.Until(() => other.Volume == 1, seconds: 0.5f);

        static bool IsVoice(Voice voice) => voice is { IsPlaying: true, Group.Name: "Babble_Trainer" };
    }

    [Fact]
    public void A_muted_voice_has_no_amplitude_while_its_line_still_types()
    {
        var controller = Start(Tree.Say("A"));
        var bubble = controller.GetActiveTextBox()!;
        _visit.Until(() => bubble.GetVoiceAmplitude() > 0.5f, seconds: 0.6f);

        // The line goes on typing, so an amplitude of zero shows that it follows what is heard and
        // not the letters.
        Sound.Voices.Single(static voice => voice.Group.Name == "Babble_Trainer").Volume = 0;
        _visit.Wait(0.03f);

        Assert.Equal((0, true), (bubble.GetVoiceAmplitude(), controller.IsTyping()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_talk_that_holds_the_player_lets_go_after_a_link_to_nowhere_or_when_the_speaker_is_deactivated(bool deactivates)
    {
        var tree = Tree.Remark("B", next: "Nowhere");
        var guard = PlaceGuard(tree);
        guard.Detain(tree);
        _visit.UntilSaid("T_B");
        Assert.False(VXTeleportManager.CanTeleport());

        // Does nothing in the first case, in which the remark runs out by itself and its link
        // finds no line. A deactivated speaker can't finish his routine, so the player has to be
        // free in that same moment.
        guard.Object.ActiveSelf = !deactivates;

        _visit.Until(VXTeleportManager.CanTeleport, seconds: deactivates ? 0 : 4);
    }

    [Fact]
    public void A_busy_speaker_who_is_to_hold_the_player_turns_to_them_and_lets_them_go()
    {
        var (told, wanted) = (Tree.Say("A"), Tree.Say("B"));
        var guard = PlaceGuard(told, wanted);
        guard.PlayTextTree(told);
        // Makes him look away first, so that looking at the player afterwards can come from
        // nothing but Detain.
        guard.LookAt!.StopLookingAtPlayer();
        guard.Detain(wanted);
        _visit.Wait(0.1f);
        // As he is busy with another tree, he turns to the player but does not hold them, and goes
        // on with the tree he was telling.
        Assert.Equal((true, true), (guard.LookAt.IsLookingAtPlayer, VXTeleportManager.CanTeleport()));
        _visit.UntilSaid("T_A");
    }

    [Fact]
    public void A_character_refuses_a_second_tree_and_stays_in_its_talking_states_through_a_queue()
    {
        var (first, second) = (Tree.Remark("B"), Tree.Remark("C"));
        var guard = PlaceGuard(first, second);
        var animator = guard.CharacterAnim.GetAnimator()!;
        guard.AddQueuedTextTree(first);
        guard.AddQueuedTextTree(second);
        guard.PlayQueuedTextTrees();
        // Refused because the first queued tree is under way. The second stays in the queue and
        // gets its turn from there.
        Assert.Null(guard.PlayTextTree(second));

        // Waits for the first moment in which he does not talk. If the state dropped between the
        // two trees, this would end too early and the second tree would not have reached its end
        // below.
        _visit.Until(() => !animator.GetBool("isTalking"), seconds: 9);

        Assert.True(second.ReachedEnd() && !guard.HasQueuedTextTrees());
        Assert.Equal("C", TextTreeManager.GetController(second)!.GetActiveTextBox()!.Text);
    }

    [Fact]
    public void A_gesture_that_a_hit_cuts_short_is_made_again()
    {
        var tree = Tree.Say("A").Gesturing("point");
        var guard = PlaceGuard(tree);
        var animator = guard.CharacterAnim.GetAnimator()!;
        guard.PlayTextTree(tree);
        _visit.Until(() => animator.Current().Name == "point - 01", seconds: 1);

        // The hit interrupts the gesture while its line is still being told, so the animator has
        // to pass through the flinch and come back to the gesture.
        guard.CharacterAnim.OnHitByObject(
            new BodyCollisionPayload { normalizedHitSpeed = 0.5f, normalizedPlanarHitDirection = Vector2.UnitX }
        );
        _visit.Until(() => animator.Current().Name == "Flinch", seconds: 0.5f);
        _visit.Until(() => animator.Current().Name == "point - 01", seconds: 3);

        // Once is enough.
        _visit.Until(() => animator.Current().Name == "talk_idle_1 - 00", seconds: 5);
    }

    [Fact]
    public void A_break_closes_the_bubble_and_the_tree_goes_on_from_any_line()
    {
        var controller = Start(Tree.Say("B").Break("Act").Say("C"));
        _visit.UntilSaid("T_B");
        controller.TryAdvanceLine();
        _visit.Until(() => !controller.IsActive, seconds: 1);

        controller.StartTextBox(2);
        _visit.UntilSaid("T_C");
        Assert.Empty(_visit.Errors);
    }

    /// <summary>Whoever had the bubble before.</summary>
    [Fact]
    public void A_bubble_that_does_not_follow_its_speaker_has_its_skins_size()
    {
        var eyes = VXCameraRig.instance.GetCenter();
        // So close to the eyes, a bubble that follows its speaker is resized for the distance. The
        // test waits until it has been given back, so that the next speaker can be lent the same
        // one with its size still changed.
        _speaker.At.Position = eyes.PointToWorld(new Vector3(0, 0, 0.3f));
        var near = Start(Tree.Remark("B"));
        _visit.Until(() => near.GetActiveTextBox() is null, seconds: 6);

        var controller = _speaker.Place(Tree.Say("A"));
        controller._skin = TextBoxSkinData.Standard(scale: 2);
        // Without the refresh nothing corrects the scale later, so it has to be set from the skin
        // when the bubble is lent.
        controller._skin._resfreshPositionAndRotationOnUpdate = false;
        controller.StartTextBox();
        _visit.Wait(1);
        Assert.Equal(2 * TextBox.CANVAS_SCALE, controller.GetActiveTextBox()!.Transform.Scale.X, 1e-5f);
    }

    [Fact]
    public void A_skin_without_typing_shows_the_whole_line_at_once_and_leaves_a_long_one_up_for_longer()
    {
        var controller = _speaker.Place(Tree.Remark("C").Remark("A").Say("B"));
        controller._skin = TextBoxSkinData.Standard();
        (controller._skin._useTypingEffect, controller._skin._autoAdvanceDuration) = (false, 0.5f);
        controller.StartTextBox();

        _visit.UntilSaid("T_C");
        Assert.False(controller.IsTyping());
        // C has one letter and gives way after about the half second set above. A has 26 and must
        // still stand after another 1.5 seconds, so the duration is a minimum that grows with the
        // text.
        _visit.UntilSaid("T_A", seconds: 0.6f);
        _visit.Wait(1.5f);
        Assert.Equal(1, controller.TextTree.CurrentLineIndex);
        _visit.UntilSaid("T_B", seconds: 1);
    }

    TextTreeController Start(TextTreeData tree)
    {
        // Each call places a new controller for the same speaker. The bubble is lent within
        // StartTextBox, so callers can ask for it straight away, while its text appears only as
        // time passes.
        var controller = _speaker.Place(tree);
        controller.StartTextBox();
        return controller;
    }

    /// <summary>Has the speaker talk, and returns what shapes the bubble's tail. Both places are seen from the eyes.</summary>
    PropertyBlock StartTail(Vector3 mouth, Vector3 bubble)
    {
        var eyes = VXCameraRig.instance.GetCenter();
        (_speaker.Mouth!.Position, _speaker.At.Position) = (eyes.PointToWorld(mouth), eyes.PointToWorld(bubble));
        // The block is the renderer's own and keeps changing along with the tail, so values are
        // read from it when they are needed. Waiting for the line below ensures that the tail has
        // grown before a test looks at it.
        var tail = Start(Tree.Say("A")).GetActiveTextBox()!._textBoxLine._line._Renderer.Properties;
        _visit.UntilSaid("T_A");
        return tail;
    }

    /// <summary>The height of one of the tail's four points above the eyes, for each metre of its distance.</summary>
    static float HeightInView(PropertyBlock tail, int property)
    {
        // A point 0.6 above the eyes at a depth of 2.5 gives 0.24. It has to lie in front of the
        // eyes, as a negative depth would flip the sign.
        var point = VXCameraRig.instance.GetCenter().PointToLocal(tail.GetVector(property).AsVector3());
        return point.Y / point.Z;
    }

    Guard PlaceGuard(params TextTreeData[] trees)
    {
        // The post is inactive while the guard is built, so he comes to life only after Speaks has
        // given him his speaker and trees.
        var post = new SceneObject("Post") { ActiveSelf = false };
        var guard = CharacterBuilder.Place(Cast.Trainer, post.Transform, new Guard()).Speaks(_speaker, trees);
        post.ActiveSelf = true;
        return guard;
    }

    /// <summary>A held thumb is reported in every second tick.</summary>
    void HoldThumb(bool up, float seconds)
    {
        // Counts in steps of two ticks, one report and one wait each. At 60 ticks a second, 0.7
        // seconds would make 21 reports.
        for (var tick = 0; tick < seconds * Time.Rate; tick += 2)
        {
            (up ? PlayerHandSelfActions.OnThumbsUp : PlayerHandSelfActions.OnThumbsDown).Run(VXInput.Controller.RHandController);
            _visit.Wait(2 / Time.Rate);
        }
    }

    /// <summary>
    /// A plain talking character whose one addition lets a test start, from outside, the routine
    /// that holds the player for a talk.
    /// </summary>
    sealed class Guard : TalkingCharacter
    {
        public void Detain(TextTreeData tree) => StartRoutine(StopPlayerToTalk(tree));
    }
}
