/// <summary>The drum's pages for sound, comfort and language.</summary>
internal static class SettingsPages
{
    /// <summary>
    /// The order here is the order on the page, three to a row. Nine fill the grid: a tenth would
    /// land at y = 88 - 96 * 3 = -200, beyond the face's lower edge at -195. Each name also becomes
    /// part of a term, such as Options_Language_French.
    /// </summary>
    static IEnumerable<SystemLanguage> Languages =>
        [
            SystemLanguage.English,
            SystemLanguage.French,
            SystemLanguage.German,
            SystemLanguage.Spanish,
            SystemLanguage.Japanese,
            SystemLanguage.ChineseSimplified,
            SystemLanguage.Korean,
            SystemLanguage.Russian,
            SystemLanguage.Portuguese,
        ];

    public static void PlaceAudio(DrumFace face)
    {
        face.Title("Options_Page_Audio");
        var (music, effects) = (PlaceVolume("Options_Music", y: 45), PlaceVolume("Options_Effects", y: -90));
        face.Object.Add(
            new AudioOptionsMenu
            {
                _musicSlider = music,
                _sfxSlider = effects,
                _soundListeners = { OnMusicVolumeChanged = music.Events.OnMove, OnSFXVolumeChanged = effects.Events.OnMove },
            }
        );

        AnchoredSlider PlaceVolume(string term, float y)
        {
            face.Card(new(0, y), new(790, 110), DrumFace.Sand, Image.PILL);
            face.Words(term, new(-275, y), 38, width: 210);
            var slider = face.Slider($"{term}_Slider", new(25, y));
            // The channel must be set before anyone reads it: Percentage takes Events.OnMove on
            // the next line, and AudioOptionsMenu takes it once both sliders are made. Assigned
            // later, they would hold whatever was there before.
            slider.Events.OnMove = Channel<TwoFloatEventData>($"{term}_Moved");
            face.Percentage(slider, new(295, y), 42);
            return slider;
        }
    }

    public static void PlaceComfort(DrumFace face)
    {
        const float LEFT = -218;
        face.Card(new(LEFT, 0), new(400, 360), DrumFace.Sand);
        face.Words("Options_Turning", new(LEFT, 152), 30, DrumFace.Teal, width: 370);
        var dial = face.Dial("Options_Turning_Dial", new(LEFT, 25));
        // Its stops are listed from the right, so stop 0 is the right end of the travel. It shares
        // its place with the smooth slider below, and the turning modes decide which of the two is
        // seen.
        var snap = face.Slider("Options_Snap_Slider", new(LEFT, -112), 1, 0.5f, 0);
        var smooth = face.Slider("Options_Smooth_Slider", new(LEFT, -112));
        dial.Events.OnSettle = Channel<IntEventData>("Options_TurningChosen");
        snap.Events.OnSettle = Channel<IntEventData>("Options_SnapChosen");
        smooth.Events.OnMove = Channel<TwoFloatEventData>("Options_SmoothMoved");

        // The stop numbers follow the dial's own: 0 is left, 1 is up and 2 is right, and the names
        // are printed around it to match. Off has no slider to show.
        var (none, _) = PlaceTurningMode("Off", stop: 0, new(LEFT - 130, 62), slider: null);
        var (steps, stepsPrint) = PlaceTurningMode("Steps", stop: 1, new(LEFT, 108), snap);
        var (glide, glidePrint) = PlaceTurningMode("Smooth", stop: 2, new(LEFT + 130, 62), smooth);
        // Printed in the mode's own group, so the percentage disappears together with the smooth
        // slider.
        face.Percentage(smooth, new(LEFT, -161), 26, glidePrint);
        // The enum's values are the angles themselves, printed in rising order. Index 0 goes one
        // SLIDER_TRAVEL to the left of the middle, 1 in the middle and 2 to the right, where the
        // three stops are.
        foreach (var (index, mode) in Enum.GetValues<OptionsManager.VXSnapMode>().Index())
            face.Words("", new(LEFT + (index - 1) * DrumFace.SLIDER_TRAVEL, -161), 26, DrumFace.Teal, parent: stepsPrint).Content =
                $"{(int)mode}°";

        var longArms = PlaceSwitch("Options_LongArms", y: -120);
        // The same pair goes to the button, which raises its channels, and to the menu's listeners
        // below, so both use the same two.
        var stretchyPush = Pair("LongArms");
        (longArms._EventDelegates.OnActivate, longArms._EventDelegates.OnDeactivate) = (stretchyPush.OnActivate, stretchyPush.OnDeactivate);
        face.Object.Add(
            new AccessibilityOptions
            {
                _dialTurnMode = dial,
                _snapSensitivity = snap,
                _smoothSensitivity = smooth,
                _buttonGiantMode = PlaceSwitch("Options_Tall", y: 120),
                _buttonSeatedMode = PlaceSwitch("Options_Seated", y: 0),
                _buttonStretchyPush = longArms,
                _activeTurnColor = Palette.Amber,
                _inactiveTurnColor = Palette.Cream,
                _listeners = new()
                {
                    MovementNone = none,
                    MovementSnap = steps,
                    MovementSmooth = glide,
                    StretchyPush = stretchyPush,
                    OnTurnAssistChanged = dial.Events.OnSettle,
                    OnSnapSensitivityChanged = snap.Events.OnSettle,
                    OnSmoothSensitivityChanged = smooth.Events.OnMove,
                },
            }
        );

        static AccessibilityOptions.ButtonPair Pair(string name) =>
            new() { OnActivate = Channel($"Options_{name}_On"), OnDeactivate = Channel($"Options_{name}_Off") };

        // A mode's line and its slider show only while it is chosen.
        (AccessibilityOptions.ButtonPair, Transform Print) PlaceTurningMode(string name, int stop, Vector2 at, AnchoredSlider? slider)
        {
            var pair = Pair($"Turning_{name}");
            var size = new Vector2(120, 38);
            pair.BackgroundImage = face.Card(at, size, Palette.Cream, Image.PILL);
            face.DialStop($"Options_Turning_{name}_Stop", at, size, dial, stop);
            face.Words($"Options_Turning_{name}", at, 25, width: 110);
            var print = face.Group(name);
            face.Words($"Options_Turning_{name}_Line", new(LEFT, -58), 24, width: 390, parent: print);
            // Nothing is hidden while the page is built. Print and slider change only when one of
            // these two channels is raised.
            ChannelRelay.On(pair.OnActivate!).Under(face.Object).Call(() => Show(true));
            ChannelRelay.On(pair.OnDeactivate!).Under(face.Object).Call(() => Show(false));
            return (pair, print);

            void Show(bool on)
            {
                print.Object.ActiveSelf = on;
                // The slider component sits on the knob, so its parent is switched to take more
                // than the knob along. Without a slider nothing is assigned.
                slider?.Transform.Parent!.Object.ActiveSelf = on;
            }
        }

        PushButtonAdvanced PlaceSwitch(string term, float y)
        {
            // To the left of the button, since the right hand waits on its other side.
            face.Words($"{term}_Line", new(122, y), 24, width: 240, align: TextAlign.Right);
            var button = face.Button(term, new(338, y), latches: true, isShort: true);
            button._touchIsToggle = true;
            return button;
        }
    }

    public static void PlaceLanguage(DrumFace face)
    {
        face.Title("Options_Page_Language");
        face.Words("Options_Language_Line", new(0, -168), 24);
        // The spread places the buttons while the initialiser runs, so they exist before the menu
        // is added.
        face.Object.Add(new LanguageOptionsMenu { _languageListeners = [.. Languages.Select(PlaceChoice)] });

        LanguageOptionsMenu.LanguageListenerPair PlaceChoice(SystemLanguage language, int index)
        {
            // The remainder picks the column and the whole-number division the row. Index 5 gives
            // column 2 and row 1, so x = 275 and y = 88 - 96 = -8, while index 0 is at the upper
            // left, at -275 and 88.
            var at = new Vector2(275 * (index % 3 - 1), 88 - 96 * (index / 3));
            return new(face.Button($"Options_Language_{language}", at, latches: true), language);
        }
    }
}
