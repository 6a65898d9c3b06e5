using static Bathroom;

/// <summary>Play in the bathroom with mouse and keys. What other rooms give is set up by code.</summary>
public abstract class BathroomVisit : IDisposable
{
    private protected Walkthrough Walk { get; private set; } = null!;

    private protected Visit Visit => Walk.Visit;

    private protected DeskPlayer Player => Walk.Player;

    private protected FloorRotator Room => Visit.Find<FloorRotator>();

    public void Dispose() => Walk?.Dispose();

    /// <summary>Begins at a deck, with the room turned to suit.</summary>
    private protected void StartAt(Deck deck, Func<LevelData>? level = null)
    {
        Walk = Walkthrough.StartIn<Annex>($"Bathroom_{deck}", level: level);
        SkipIntro();
    }

    /// <summary>Rides to a deck from any floor, also from the bathroom itself. The test chooses the deck, not the cabin's crank.</summary>
    private protected void RideTo(Deck deck)
    {
        AnnexChannels.OrientationChosen.Invoke((int)deck);
        Walk.EnterCabin();
        Walk.RideToDeck(deck);
    }

    /// <summary>Saves the game, and continues it in the museum's lobby, where each visit begins.</summary>
    private protected void QuitAndContinue()
    {
        Visit.Reload("Museum_Lobby");
        SkipIntro();
    }

    void SkipIntro()
    {
        var intro = Visit.Find<ElevatorIntro>();
        if (!intro.HasPlayedIntro)
            intro.CompleteIntro();
    }

    /// <summary>Has the wet guard take a shower at once, without the run from the museum.</summary>
    private protected void ChaseGuardAway()
    {
        Visit.Find<SecurityGuardCharacter>().SetState((int)SecurityGuardCharacter.State.Gone);
        AnnexChannels.GuardGone.Invoke();
    }

    private protected Vector3 FloorUnder(Deck deck) => Visit.Find<VXTeleportPoint>($"Bathroom_{deck}").Transform.Position;
}
