/// <summary>Karen, who stands in a brass dish and explains the problem with her chalkboard.</summary>
/// <param name="place">Where she stands in the dish.</param>
internal sealed class Karen(CEOOffice office, Transform place) : RoomPart(office)
{
    public KarenTestSubjectCharacter Character { get; private set; } = null!;

    public Speaker Speaker => field ??= new(Mark("Karen's bubble", new Vector3(4.5f, 1.86f, 2.5f), yaw: 90)) { Scale = 0.75f };

    public override void Build()
    {
        Character = CharacterBuilder.Place(
            VolunteerGraphs.Karen,
            place,
            new KarenTestSubjectCharacter
            {
                _TPData = OfficePlaces.Ice,
                _ChalkboardData = OfficeItems.Chalkboard,
                _IceBlockID = OfficeIds.IceBlock,
                _frozenTransformSettings = new() { Position = place.Position, Rotation = place.Rotation },
                _initialStateOverrides = [new(Levels.Office, (int)TestSubjectCharacter.State.TalkedToPlayer)],
            },
            new KarenTestSubjectAnim(),
            new KarenTestSubjectAnimEvents()
        );
        if (!OfficeVisits.IsEnding)
            return;

        var problem = VolunteerProblem.PlaceTree("Karen", Root).Say("Growth").Say("Scratch").Say("Wish");
        Character.Speaks(Speaker, problem).Saved("Office_Karen");
        Character.Object.Add(new BeckoningVolunteer { _Volunteer = Character });
        PlaceShownBoard(problem);
    }

    /// <summary>While Karen explains the problem, a likeness of the board is in her hand: the board itself is put away.</summary>
    void PlaceShownBoard(TextTreeData problem)
    {
        var shown = OfficeItems.PlaceProp("chalkboard", Character.Object.Part("board_place").Transform);
        shown.ActiveSelf = false;
        ChannelRelay.On(problem.OnTreeStarted).Call(_ => shown.ActiveSelf = true);
        ChannelRelay.On(problem.OnTreeComplete).Call(_ => shown.ActiveSelf = false);
        ChannelRelay.On(problem.OnTreeCanceled).Call(_ => shown.ActiveSelf = false);
    }
}
