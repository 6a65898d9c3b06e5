/// <summary>
/// The reactor's code, as the astronaut draws it into the goo of the lab's window: from left to right, as seen from the lab.
/// </summary>
internal sealed class WindowCode(SpaceStation station) : RoomPart(station)
{
    // Metres. Any lower, and the plant that is out of its jar would stand before it. Any higher or wider, and it would be where no wiper comes.
    const float HEIGHT = 1.96f,
        SYMBOL_HEIGHT = 0.33f;

    /// <summary>
    /// The player at the keypad sees the window from the side. So the farther away a symbol is, the broader it is, and the wider apart.
    /// </summary>
    static readonly (float X, float Width)[] _places = [(-7.62f, 0.38f), (-7.23f, 0.43f), (-6.75f, 0.5f), (-6.15f, 0.61f)];

    /// <summary>The middle of the drawing, in the room.</summary>
    public static Vector3 Middle => PlaceAt(_places.Average(static place => place.X));

    public override void Build() =>
        Place(
            "Window symbols",
            new WindowSymbolController
            {
                _ReactorRoomAccessPanelData = ReactorRoomAccessPanel.InstanceID,
                _AllSymbols = [.. Enumerable.Range(0, KeypadSymbols.Count).Select(PlaceSymbol)],
                _SymbolLocations = [.. _places.Select(MarkPlace)],
            }
        );

    static Vector3 PlaceAt(float x) => new(x, HEIGHT, 6);

    Transform MarkPlace((float X, float Width) place, int index)
    {
        var location = Mark($"Place {index} of the code", PlaceAt(place.X));
        location.LocalScale = new Vector3(place.Width, SYMBOL_HEIGHT, 1);
        return location;
    }

    WindowSymbol PlaceSymbol(int index)
    {
        var symbol = Mark($"Window symbol {index}", PlaceAt(-6.8f));
        return symbol.Object.Add(
            new WindowSymbol { _transitionSpeed = 0.8f, _DrawableSplines = [.. KeypadSymbols.GetStrokes(index).Select(MakeSpline)] }
        );

        WindowSymbol.DrawableSpline MakeSpline(Vector2[] stroke) =>
            new(Spline.Through(new SceneObject("Stroke", symbol), Array.ConvertAll(stroke, static point => new Vector3(point, 0))), 0.7f);
    }
}
