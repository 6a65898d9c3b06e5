/// <summary>
/// The drum's pages that only the main menu has: the chosen slot with GO, BACK and DELETE, and the question before deleting.
/// </summary>
internal static class MenuPages
{
    const float CARD_X = -175,
        CARD_WIDTH = 430,
        BUTTON_X = 240;

    /// <param name="panelRises">Hides the buttons, which would slip away under the pointer, and leave another one there.</param>
    /// <param name="panelStands">Has them pop up.</param>
    /// <returns>The label that names the slot.</returns>
    public static Label PlaceStart(
        DrumFace face,
        BasicEventData onContinue,
        BasicEventData onBack,
        BasicEventData panelRises,
        BasicEventData panelStands
    )
    {
        face.Card(new(CARD_X, 15), new(470, 210), Palette.Ink);
        var go = face.Button("Options_Go", new(BUTTON_X, 55), scale: 1.4f);
        var back = face.Button("Options_Back", new(BUTTON_X, -75));
        var delete = face.Button("Options_Delete", new(-335, -152), isShort: true, scale: 0.85f);
        go._EventDelegates.OnActivate = onContinue;
        back._EventDelegates.OnActivate = onBack;
        // Deletes nothing by itself. The drum's controller listens to this channel too, and turns
        // to the confirmation face that PlaceDelete fills.
        delete._EventDelegates.OnActivate = OptionsDrum.AskAgain;
        // Must come after Button has scaled the control, because PopUp remembers the scale it
        // finds. The component sits on the cap, so the parent is taken to shrink more than the
        // cap.
        foreach (var button in (PushButtonAdvanced[])[go, back, delete])
            PopUp(button.Transform.Parent!, panelRises, panelStands);

        // Both groups lie over the same card, so they are to be seen one at a time.
        // StartGameOptionsMenu gets the two objects as its containers.
        var (newGame, oldGame) = (face.Group("New game"), face.Group("Game in progress"));
        face.Words("Options_NewGame", new(CARD_X, 40), 50, Palette.Amber, CARD_WIDTH, parent: newGame);
        face.Words("Options_NewGame_Line", new(CARD_X, -35), 30, Palette.Cream, CARD_WIDTH, parent: newGame);
        face.Words("Options_PlayTime", new(CARD_X, 92), 26, Palette.Cream, CARD_WIDTH, parent: oldGame);
        face.Words("Options_SaveTime", new(CARD_X, -10), 26, Palette.Cream, CARD_WIDTH, parent: oldGame);
        // The initialiser makes the last labels and the delete button's controller before Add
        // runs, so the page's component still comes after them, as DrumFace.Object asks.
        face.Object.Add(
            new StartGameOptionsMenu
            {
                _startScreenContainer = newGame.Object,
                _continueScreenContainer = oldGame.Object,
                _deleteButton = delete.Object.Add(new MenuButtonController()),
                _PlayTime = face.Words("", new(CARD_X, 49), 44, Palette.Amber, parent: oldGame),
                _SaveTime = face.Words("", new(CARD_X, -54), 40, Palette.Amber, parent: oldGame),
            }
        );
        // An empty term adds no LocalisedText, so the text stays free for the caller to write.
        return face.Title("");
    }

    public static void PlaceDelete(DrumFace face)
    {
        face.Words("Options_Delete_Question", new(0, 135), 58, DrumFace.Teal);
        face.Words("Options_Delete_Line", new(0, 72), 28);
        face.Words("Options_Delete_Unsure", new(-280, -12), 32, width: 200);
        face.Words("Options_Delete_Sure", new(250, -12), 32, width: 160);
        // With stops at 0 and 1 the slider settles only at its ends, 140 left of the middle beside
        // the unsure words or 140 right beside the sure ones.
        face.Object.Add(
            new DeleteOptionsMenu
            {
                _deleteSlider = face.Slider("Options_Delete_Slider", new(0, -12), 0, 1),
                _deleteButton = face.MenuButton("Options_Delete_Yes", new(-150, -125)),
                _backButton = face.MenuButton("Options_Delete_No", new(150, -125)),
                _deleteMenuActivated = OptionsDrum.AskAgain,
            }
        );
    }

    static void PopUp(Transform control, BasicEventData hides, BasicEventData shows)
    {
        const float HIDDEN = 0.001f,
            TIME = 0.2f; // seconds
        // Read once, before anything shrinks the control. Both handlers work from this value, so
        // hiding twice doesn't shrink it twice, and GO comes back to 1.4 and DELETE to 0.85.
        var scale = control.LocalScale;
        // Works at once, without a tween: GO drops from 1.4 to 0.0014.
        ChannelRelay.On(hides).Call(() => control.LocalScale = HIDDEN * scale);
        ChannelRelay.On(shows).Call(() => Tween.Scale(control, scale, TIME).Ease(Ease.OutBack));
    }
}
