/// <summary>
/// The reactor's code, as the astronaut draws it into the goo of the lab's window: from left to right, as seen from the lab.
/// </summary>
internal sealed class WindowCode(SpaceStation station) : RoomPart(station)
{
    const float HEIGHT = 1.83f; // metres

    static readonly float[] _places = [-7.74f, -7.16f, -6.58f, -6];

    /// <summary>Broad, as the player at the keypad sees the window from the side.</summary>
    static readonly Vector2 _symbolSize = new(0.5f, 0.37f);

    /// <summary>The middle of the drawing, in the room.</summary>
    public static Vector3 Middle => PlaceAt(_places.Average());

    public override void Build() =>
        Place(
            "Window symbols",
            new WindowSymbolController
            {
                _ReactorRoomAccessPanelData = ReactorRoomAccessPanel.InstanceID,
                _AllSymbols = [.. Enumerable.Range(0, KeypadSymbols.Count).Select(PlaceSymbol)],
                _SymbolLocations = [.. _places.Select((x, place) => Mark($"Place {place} of the code", PlaceAt(x)))],
            }
        );

    static Vector3 PlaceAt(float x) => new(x, HEIGHT, 6);

    WindowSymbol PlaceSymbol(int index)
    {
        var symbol = Mark($"Window symbol {index}", PlaceAt(-6.8f));
        return symbol.Object.Add(
            new WindowSymbol { _transitionSpeed = 0.8f, _DrawableSplines = [.. KeypadSymbols.GetStrokes(index).Select(MakeSpline)] }
        );

        WindowSymbol.DrawableSpline MakeSpline(Vector2[] stroke) =>
            new(
                Spline.Through(
                    new SceneObject("Stroke", symbol),
                    Array.ConvertAll(stroke, static point => new Vector3(_symbolSize * point, 0))
                ),
                0.7f
            );
    }
}
