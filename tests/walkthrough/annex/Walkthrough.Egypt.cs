// The museum's Egyptian wing: the artifact, and the dance with the mummy.
internal sealed partial class Walkthrough
{
    /// <summary>In front of the artifact, with the alarm off. The boom box lets go of its record.</summary>
    internal void SolveArtifact()
    {
        Picture("egypt");
        TurnLayer("artifact_head", side: 2);
        TurnLayer("artifact_body", side: 1);
        Picture("artifact-right");
        Player.Drag("plunger", 0, 120);
        Visit.Wait(4);
        Picture("artifact-solved");
        Player.Take("blue_record");
        EndStep();
    }

    /// <summary>In front of the boom box, with the pink record in the right hand.</summary>
    internal void Dance()
    {
        Player.PutOn(AnnexItems.BoomBox.Name);
        Player.Click("power_button");
        Visit.Wait(0.6f);
        Player.LookAt(Visit.Find<MummyCharacter>().Transform.Position + 1.6f * Vector3.UnitY);
        Picture("lights-out");

        CopyMoves();

        Visit.Wait(1.5f);
        Picture("gift");
        Visit.Wait(1.6f);
        Player.Take("trophy_key");
        EndStep();
    }

    /// <summary>Waits for the mummy to dance, and copies its moves to the end of the song.</summary>
    internal void CopyMoves()
    {
        var dance = Visit.Find<DanceManager>();
        Visit.Until(() => dance.CurrentMove is not null, seconds: 8, "the mummy shows the first move");
        for (var moves = 0; dance.ActiveState == DanceManager.DanceState.Playing; moves++)
        {
            Assert.True(moves < 50, "The dance has no end");
            var move = dance.CurrentMove!.Value;
            Copy(move);
            Picture($"dance-{move}");
            Visit.Until(() => dance.CurrentMove != move, seconds: 4, $"{move} is done");
            Player.Release(KeyOf(move));
            if (dance.ActiveState == DanceManager.DanceState.Playing)
                Visit.Until(() => dance.CurrentMove is not null, seconds: 2, "the mummy shows the next move");
        }
    }

    internal void Copy(DanceData.DanceMove move) => Player.Hold(KeyOf(move));

    internal static DesktopAction KeyOf(DanceData.DanceMove move) =>
        move switch
        {
            DanceData.DanceMove.Hitchhiker => DesktopAction.ThumbsUp,
            DanceData.DanceMove.FeverPoint => DesktopAction.RaiseHand,
            DanceData.DanceMove.Egyptian => DesktopAction.HandsOut,
            DanceData.DanceMove.HitchhikerReverse => DesktopAction.ThumbsDown,
            _ => DesktopAction.HandToFace,
        };

    /// <summary>Turns a layer of the artifact by dragging its front to the right, until it shows one of its four sides.</summary>
    void TurnLayer(string layer, int side)
    {
        const float PIXELS_PER_QUARTER = 225;
        var spinner = Visit.Find<AnchoredInteractiveObject>(layer);
        for (var quarters = (side - (int)MathF.Round(spinner.CurrentMovementAmount / 90) + 8) % 4; quarters > 0; quarters--)
            Player.Drag(layer, PIXELS_PER_QUARTER, 0);
    }
}
