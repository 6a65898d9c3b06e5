// The reception, and what is said there.
internal sealed partial class Walkthrough
{
    /// <summary>Stands at the counter, and hears the receptionist and the CEO.</summary>
    internal void HearMessage()
    {
        Picture("reception");
        string[] terms =
        [
            "Receptionist_Welcome_Hired",
            "Receptionist_Ranking_Order",
            "CEO_Message_On",
            "CEO_Message_Hello",
            "CEO_Message_Where",
            "CEO_Message_Bring",
            "Receptionist_Directions_Floors",
        ];
        foreach (var term in terms)
        {
            ListenUntil(term);
            Visit.Wait(1);
            Picture(term);
        }

        HearOut();
        EndStep();
    }

    /// <summary>Continues each line until nobody says any more, and the player is free to go.</summary>
    internal void HearOut()
    {
        for (var lines = 0; Visit.Bubbles.Count > 0 || !VXTeleportManager.CanTeleport(); lines++)
        {
            Assert.True(lines < 120, "Somebody is still talking");
            Player.Continue();
            Visit.Wait(0.1f);
        }

        // What the talk leads to follows when its bubble has closed.
        Visit.Wait(0.5f);
    }

    /// <summary>
    /// Continues whatever is said in the hub for a while. On arrival one talk may follow another: at the gate, at reception, from the CEO.
    /// </summary>
    internal void HearOutHub()
    {
        const float PATIENCE = 40; // seconds
        for (var end = Time.Now + PATIENCE; Time.Now < end; Visit.Wait(0.5f))
        {
            if (Visit.Bubbles.Count > 0)
                Player.Continue();
        }
    }
}
