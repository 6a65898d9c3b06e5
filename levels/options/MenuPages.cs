/// <summary>The drum's pages that only the main menu has: the chosen slot with GO, BACK and DELETE, and the question before deleting.</summary>
internal static class MenuPages
{
    const float CARD_X = -140;

    /// <returns>The label that names the slot.</returns>
    public static Label PlaceStart(DrumFace face, BasicEventData onContinue, BasicEventData onBack)
    {
        face.Card(new(CARD_X, -25), new(540, 290), Palette.Ink);
        face.Button("Options_Go", new(280, 80))._EventDelegates.OnActivate = onContinue;
        face.Button("Options_Back", new(280, -25))._EventDelegates.OnActivate = onBack;
        var delete = face.MenuButton("Options_Delete", new(280, -130));
        delete.Button._EventDelegates.OnActivate = OptionsDrum.AskAgain;

        var (newGame, oldGame) = (face.Group("New game"), face.Group("Game in progress"));
        face.Words("Options_NewGame", new(CARD_X, 25), 52, Palette.Amber, parent: newGame);
        face.Words("Options_NewGame_Line", new(CARD_X, -65), 30, Palette.Cream, width: 480, parent: newGame);
        face.Words("Options_PlayTime", new(CARD_X, 80), 28, Palette.Cream, parent: oldGame);
        face.Words("Options_SaveTime", new(CARD_X, -55), 28, Palette.Cream, parent: oldGame);
        face.Object.Add(new StartGameOptionsMenu
        {
            _startScreenContainer = newGame.Object,
            _continueScreenContainer = oldGame.Object,
            _deleteButton = delete,
            _PlayTime = face.Words("", new(CARD_X, 30), 48, Palette.Amber, parent: oldGame),
            _SaveTime = face.Words("", new(CARD_X, -105), 42, Palette.Amber, parent: oldGame),
        });
        return face.Title("");
    }

    public static void PlaceDelete(DrumFace face)
    {
        face.Words("Options_Delete_Question", new(0, 135), 58, DrumFace.Teal);
        face.Words("Options_Delete_Line", new(0, 72), 28);
        face.Words("Options_Delete_Unsure", new(-280, -12), 32);
        face.Words("Options_Delete_Sure", new(250, -12), 32);
        face.Object.Add(new DeleteOptionsMenu
        {
            _deleteSlider = face.Slider("Options_Delete_Slider", new(0, -12), 0, 1),
            _deleteButton = face.MenuButton("Options_Delete_Yes", new(-150, -125)),
            _backButton = face.MenuButton("Options_Delete_No", new(150, -125)),
            _deleteMenuActivated = OptionsDrum.AskAgain,
        });
    }
}
