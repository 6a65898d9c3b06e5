/// <summary>
/// The charger's screen. It is dark without power, and shows how full the battery on the charger is. While it isn't, the screen
/// also has a place for each plunger of the recipe. They fill, in the plungers' colours, with whatever is pushed in.
/// </summary>
internal sealed class BatteryChargerScreen : Component
{
    const float BLINK_TIME = 0.5f; // seconds
    const float ALMOST_EMPTY = 0.05f,
        ALMOST_FULL = 0.95f;

    // Captions.
    const int NO_BATTERY = 0,
        EMPTY = 1,
        HALF_FULL = 2,
        FULL = 3,
        WORKING = 4;

    static readonly Color _idle = Color.Hex("#6E7BA8"),
        _empty = Color.Hex("#FF5A5A"),
        _half = Color.Hex("#FFCF5A"),
        _full = Color.Hex("#7BE86A"),
        _vacant = Color.Hex("#3A4268");

    internal required BatteryCharger _Charger;
    internal required CanvasGroup _Picture;

    /// <summary>The pieces of a battery's outline.</summary>
    internal required Image[] _Outline;

    internal required Image _Charge;

    /// <summary>One for each plunger that can be pushed in.</summary>
    internal required Image[] _Pips;

    /// <summary>For no battery, an empty one, one that is half full, a full one, and for while the charger works.</summary>
    internal required Label[] _Captions;

    protected override void OnTick()
    {
        _Picture.Alpha = _Charger.IsPowered ? 1 : 0;
        if (!_Charger.IsPowered)
            return;

        var charge = _Charger.AttachedBattery?.CurrentCharge;
        var (caption, color) = charge switch
        {
            _ when _Charger.IsWorking => (WORKING, _half),
            null => (NO_BATTERY, _idle),
            < ALMOST_EMPTY => (EMPTY, _empty),
            < ALMOST_FULL => (HALF_FULL, _half),
            _ => (FULL, _full),
        };
        for (var i = 0; i < _Captions.Length; i++)
        {
            _Captions[i].Enabled = i == caption;
            _Captions[i].Color = color;
        }

        var isBlinkedOff = caption == EMPTY && Time.Now % (2 * BLINK_TIME) > BLINK_TIME;
        foreach (var piece in _Outline)
            piece.Color = isBlinkedOff ? _idle : color;

        (_Charge.FillAmount, _Charge.Color) = (charge ?? 0, color);
        ShowPips(charge < ALMOST_FULL ? _Charger.GetRecipeToFill(_Charger.AttachedBattery!)?.SequenceLength ?? 0 : 0);
    }

    void ShowPips(int needed)
    {
        var pushed = _Charger.InputSequence;
        for (var i = 0; i < _Pips.Length; i++)
        {
            _Pips[i].Enabled = needed > 0 && i < Math.Max(needed, pushed.Count);
            _Pips[i].Color = i < pushed.Count ? _Charger.Settings.GetColorAtIndex(pushed[i]) : _vacant;
        }
    }
}
