/// <summary>During the storm the open book hovers under the ceiling and lights the room, until it comes down on its stand again.</summary>
/// <param name="bookPlace">Holds the book on its stand.</param>
internal sealed class FlyingBook(CEOOffice office, CEOOfficeBookStand stand, Transform bookPlace, Light glow) : RoomPart(office)
{
    const float FALL_TIME = 0.7f; // seconds
    const float SCALE = 2;

    // Turns the book's pages to whoever comes in.
    static readonly Quaternion _tilt = Rotations.Euler(-125, 0, 0);

    public override void Build()
    {
        // The mark is the parent of the book, the glow and the runes, so switching this one object
        // shows or hides them together.
        var flight = Mark("Flying book", new Vector3(0, 4.35f, 6.3f), -25);
        var book = Model.Load(BookOnDesk.MODEL).Place("book_opened", flight);
        book.Transform.SetLocalPose(Vector3.Zero, _tilt);
        book.Transform.LocalScale = new Vector3(SCALE);
        book.Get<MeshRenderer>()!.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Hex("#D79BFF").WithAlpha(0.35f));
        // With its colliders off, the hovering copy can't be hit or block anything in the room.
        foreach (var collider in book.GetAllInChildren<Collider>())
            collider.Enabled = false;

        // The turn sits on the parent and the bobbing on the child, so each mover drives a
        // transform of its own and the book keeps its tilt.
        Hover(flight.Object.Add(new LoopingSpinner { _movement = new Vector3(0, 50, 0) }), seconds: 5);
        Hover(book.Add(new LoopingSlider { _movement = new Vector3(0, 0.25f, 0) }), seconds: 2.6f);
        Place("Book glow", flight).Add(glow);
        // Runes() comes with PlaysOnEnable off. It is turned on here so that the sparkles start
        // when the mark is activated.
        Place("Runes", flight).Add(SpellBookEffects.Runes()).PlaysOnEnable = true;

        flight.Object.ActiveSelf = false;
        // The two books take turns: Hidden on the stand shows this one, Visible puts it away.
        ChannelRelay.On(stand.OnStateUpdated).Call(state => flight.Object.ActiveSelf = state == (int)CEOOfficeBookStand.State.Hidden);
        // The fall starts from the mark, which doesn't bob, rather than from the book's momentary
        // height.
        ChannelRelay.On(OfficeChannels.ShowBookStand).Call(() => Drop(flight.Position));
    }

    void Drop(Vector3 from)
    {
        // The resting pose must be read before SetPose overwrites it, as it is where the tweens
        // end.
        var (position, rotation) = (bookPlace.LocalPosition, bookPlace.LocalRotation);
        bookPlace.SetPose(from, _tilt);
        bookPlace.LocalScale = new Vector3(SCALE);
        Tween.Scale(bookPlace, 1, FALL_TIME).Ease(Ease.InSine);
        Tween.LocalRotation(bookPlace, rotation, FALL_TIME).Ease(Ease.InSine);
        Tween
            .LocalPosition(bookPlace, position, FALL_TIME)
            .Ease(Ease.InQuad)
            .OnComplete(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Tome_Open", bookPlace);
                // The bounce waits for the landing, so that it doesn't compete with the position
                // tween for the same transform.
                Tween.PunchPosition(bookPlace, new Vector3(0, 0.06f, 0), 0.5f);
            });
    }

    static void Hover(LoopingMoverBase mover, float seconds)
    {
        mover._space = LoopingMoverBase.Space.Local;
        mover._loopTimeOrSpeed = seconds;
        mover._ease = Ease.InOutSine;
        mover._loopType = LoopKind.Yoyo;
    }
}
