/// <summary>Visits to the hub of a player who has been there before.</summary>
internal static class HubVisit
{
    const string COUNTER = "Lobby_Counter";

    public static Visit AtCounter() => At(COUNTER);

    /// <summary>Starts at a point, with the welcome behind.</summary>
    public static Visit At(string place)
    {
        // The welcome begins as soon as the player is at the counter, so the visit starts beside it.
        var visit = Visit.To<Hub>(place == COUNTER ? "Lobby_Elevator" : place);
        SkipWelcome(visit);
        if (place == COUNTER)
            visit.StandAt(COUNTER);

        return visit;
    }

    /// <summary>Call it before the player has been at the counter.</summary>
    public static void SkipWelcome(Visit visit) => visit.Find<ScriptedSequence>("Welcome").SetState((int)ScriptedSequence.State.Complete);

    /// <summary>Continues each line of a welcome that has begun, to its end.</summary>
    public static void SitOutWelcome(Visit visit)
    {
        var welcome = visit.Find<ScriptedSequence>("Welcome");
        visit.Until(
            () =>
            {
                Visit.Bubbles.ForEach(static bubble => bubble.OnTextContinue());
                return !welcome.IsPlaying;
            },
            seconds: 40,
            "the welcome is over"
        );
    }
}
