/// <summary>The drum's pages, in the order of its lever's stops.</summary>
internal enum OptionsPage
{
    First,
    Volume,
    Comfort,
    Language,
    Credits,
}

// The options room, and the drum in it or in the main menu. These are moves for steps to use, not steps themselves.
internal sealed partial class Walkthrough
{
    OptionsMenuController Drum =>
        Scenes.FindFirst<OptionsMenuController>() ?? throw new InvalidOperationException($"No drum is in sight at {Here}");

    /// <summary>Esc, then Options.</summary>
    internal void GoToOptions()
    {
        var menu = new HeadsetMenu(Player.Desk, settingsFolder: null, MenuState.Playing);
        menu.Toggle();
        Visit.Wait(0.2f);
        menu.Click("Headset_Options");
        Visit.Wait(0.2f);
        menu.Update();
        Visit.Until(
            static () => OptionsLoader.instance is { IsPlayerInRoom: true } && !VXFade.IsFading(),
            seconds: 2,
            "the player is in the options room"
        );
        Visit.Wait(0.6f);
    }

    /// <summary>Drags the lever until its knob is beside the page's name.</summary>
    internal void TurnToPage(OptionsPage page)
    {
        DragTo("page_lever", share: 1 - (int)page / 4f, towardsEnd: -Vector2.UnitY);
        Visit.Until(() => Drum.CurrentSection == (int)page && !Drum.IsTurning, seconds: 2, $"the drum shows {page}");
        Visit.Wait(0.2f);
    }

    /// <summary>Clicks the drum's button that bears the term.</summary>
    internal void PushOnDrum(string term)
    {
        Player.Click(Visit.Find<PushButtonAdvanced>(term).Transform.Position);
        Visit.Wait(0.6f);
    }

    /// <summary>Drags one of the drum's sliders, or its dial, to a share of its travel from the left.</summary>
    internal void SetOnDrum(string control, float share) => DragTo(control, share, towardsEnd: Vector2.UnitX);

    internal void ResumeFromOptions()
    {
        if (Drum.CurrentSection != 0)
            TurnToPage(OptionsPage.First);

        PushOnDrum("Options_Resume");
        Visit.Until(() => !OptionsLoader.InsideOptionsRoutine, seconds: 2, "the player is back in the level");
    }

    /// <summary>From the options room to the main menu.</summary>
    internal void QuitFromOptions()
    {
        if (Drum.CurrentSection != 0)
            TurnToPage(OptionsPage.First);

        PushOnDrum("Options_Quit");
        PushOnDrum("Options_Quit_Yes");
        UntilIn(Levels.Menu);
    }

    /// <summary>Grips a handle, and moves the mouse while watching it.</summary>
    void DragTo(string handle, float share, Vector2 towardsEnd)
    {
        const float PIXELS_PER_TICK = 25; // at a whole travel's distance
        var mechanism = Visit.Find<AnchoredInteractiveObject>(handle);
        Player.Hold(handle);
        for (var tick = 0; tick < 110; tick++)
        {
            var move = towardsEnd * PIXELS_PER_TICK * (share - mechanism.NormalizedCurrentMovementAmount);
            Player.Desk.MoveMouse(move.X, move.Y);
            Visit.Wait(0.01f);
        }

        Player.Release();
    }
}
