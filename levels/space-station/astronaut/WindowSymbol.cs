/// <summary>A symbol of the keypad that can be drawn on the goo window, stroke by stroke.</summary>
internal sealed class WindowSymbol : Component
{
    internal required DrawableSpline[] _DrawableSplines;

    /// <summary>Metres a second, from the end of one stroke to the start of the next.</summary>
    internal float _transitionSpeed = 1;

    /// <summary>To be called when the symbol has been moved.</summary>
    public void UpdateSplines()
    {
        foreach (var stroke in _DrawableSplines)
            stroke.Spline.UpdateSpline();
    }

    /// <summary>Moves the pen along all strokes, and puts it down for each.</summary>
    public IEnumerator DrawRoutine(ParticleSystem drawingParticles)
    {
        var pen = drawingParticles.Transform;
        pen.Position = _DrawableSplines[0].Spline.GetPoint(0);
        for (var i = 0; i < _DrawableSplines.Length; i++)
        {
            var (spline, speed) = _DrawableSplines[i];
            if (i > 0)
                yield return Tween.Position(pen, spline.GetPoint(0), _transitionSpeed).SpeedBased().Ease(Ease.Linear);

            drawingParticles.Play();
            yield return Tween
                .Value(0, 1, 1 / speed, progress => pen.Position = spline.GetPoint(progress))
                .Ease(Ease.InOutSine)
                .Target(pen);
            drawingParticles.Stop();
        }
    }

    /// <param name="drawSpeed">Strokes a second.</param>
    internal readonly record struct DrawableSpline(Spline Spline, float drawSpeed = 1);
}

/// <summary>Puts the symbols of the keypad's code side by side on the window.</summary>
internal sealed class WindowSymbolController : Component
{
    /// <summary>The keypad.</summary>
    internal required VXInstanceIDData _ReactorRoomAccessPanelData;

    /// <summary>One for each of the keypad's buttons, in their order.</summary>
    internal required WindowSymbol[] _AllSymbols;

    /// <summary>One for each place of the code, in its order, as large as a symbol is there.</summary>
    internal required Transform[] _SymbolLocations;

    /// <summary>The code's symbols.</summary>
    public static WindowSymbol[] SequenceSymbols
    {
        get => Run.Get<State>().SequenceSymbols;
        private set => Run.Get<State>().SequenceSymbols = value;
    }

    protected override void OnStart()
    {
        if (VXInstanceIDManager.GetComponentOnObject<ReactorRoomAccessPanel>(_ReactorRoomAccessPanelData) is { } panel)
            InitSymbolSequence(panel.Sequence);
    }

    protected override void OnDestroy() => SequenceSymbols = [];

    void InitSymbolSequence(int[] sequence)
    {
        SequenceSymbols = Array.ConvertAll(sequence, button => _AllSymbols[button]);
        for (var i = 0; i < sequence.Length; i++)
        {
            SequenceSymbols[i].Transform.SetPose(_SymbolLocations[i].Position, _SymbolLocations[i].Rotation);
            SequenceSymbols[i].Transform.LocalScale = _SymbolLocations[i].LocalScale;
            SequenceSymbols[i].UpdateSplines();
        }
    }

    sealed class State
    {
        public WindowSymbol[] SequenceSymbols { get; set; } = [];
    }
}
