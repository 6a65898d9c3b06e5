/*
 * Rebuilds one mesh with a camera-facing quad for each particle of a crowd. Setters that feed the
 * tables go through Change, which marks them stale, and MakeReady refills them before Surround or
 * Write reads them. Surround only sets the mesh's bounds, while Write looks up each particle's
 * step and lays out its corners. Particles calls Surround after emitting or moving, and Write when
 * it prepares to be drawn.
 */
namespace Engine;

/// <summary>Turns a crowd of particles into shapes that face the eye. Colours and sizes over a life are worked out once, in steps.</summary>
internal sealed class ParticleWriter
{
    const int STEPS = 32;

    readonly ShapeWriter _writer = new("Particles");
    /// <summary>
    /// One entry more than STEPS, so that age 1 has its own: age 0.5 gives step 16, age 1 step 32.
    /// </summary>
    readonly float[] _sizes = new float[STEPS + 1];
    /// <summary>
    /// STEPS + 1 entries for each palette colour in turn: colour 2 at step 16 is entry 2 * 33 + 16
    /// = 82.
    /// </summary>
    Vertex[] _looks = [];
    SheetCell[] _cells = [];
    float _largestSize;
    bool _isReady;

    public Mesh Mesh => _writer.Mesh;

    public Curve? SizeOverLife { get; set => Change(ref field, value); }
    /// <summary>
    /// Applied while drawing and kept out of the tables, so changing it doesn't rebuild them.
    /// </summary>
    public float SizeMultiplier { get; set; } = 1;
    public Color StartColor { get; set => Change(ref field, value); } = Color.WHITE;
    /// <summary>
    /// Needs at least one entry, since Write takes a remainder by the count.
    /// </summary>
    public IReadOnlyList<Color> Palette { get; set => Change(ref field, value); } = [Color.WHITE];
    public Gradient? ColorOverLife { get; set => Change(ref field, value); }
    public IReadOnlyList<Sprite> Sprites { get; set => Change(ref field, value); } = [Sprite.DISC];
    public bool IsRound { get; set => Change(ref field, value); }
    public float Glow { get; set => Change(ref field, value); }
    public float Softness { get; set => Change(ref field, value); }
    public float Stretch { get; set; }
    public bool IsPaper { get; set; }

    /// <summary>Tells drawing where they are, before anybody knows whether they will be seen.</summary>
    public void Surround(ParticleCrowd crowd)
    {
        if (crowd.Count == 0)
            return;

        MakeReady();
        // Room for the largest size in the table and the longest stretch: size 0.1, factor 2 and
        // multiplier 1, with speed 3 and Stretch 0.1, give 0.2 + 0.3 = 0.5.
        Mesh.Bounds = crowd.Bounds.Padded(crowd.Largest * _largestSize * SizeMultiplier + crowd.Fastest * Stretch);
    }

    /// <param name="space">What the particles move along with, or null for the world.</param>
    public void Write(ParticleCrowd crowd, Camera camera, Transform? space)
    {
        MakeReady();
        var (right, up, eye) = (camera.Transform.Right, camera.Transform.Up, camera.Transform.Position);
        // Local particles hold positions in the object's space, so the camera must be brought
        // there too.
        if (space is not null)
            (right, up, eye) = (space.DirectionToLocal(right), space.DirectionToLocal(up), space.PointToLocal(eye));

        // The picture may show a moment before the last tick.
        var sinceThen = (1 - Run.Get<Drawing>().Share) * Time.Delta;
        _writer.Begin();
        foreach (ref readonly var particle in crowd.Members)
        {
            var back = (eye - particle.Position).Direction();
            var step = (int)(particle.Age * STEPS);
            var size = particle.Size * _sizes[step] * SizeMultiplier;
            var (sine, cosine) = MathF.SinCos(particle.Turn);
            var across = (right * cosine + up * sine) * size;
            var along = (up * cosine - right * sine) * size;
            // The width swings through zero and back, which looks like flipping. Size shifts the
            // phase, so that particles of different sizes don't flip in step.
            if (IsPaper)
                across *= MathF.Cos(particle.Turn * 2.3f + particle.Size * 1000);

            if (Stretch > 0)
            {
                // Replaces the turned axes, so neither Turn nor IsPaper shows here. Only motion
                // across the view counts: size 0.1 at speed 2 with Stretch 0.05 becomes 0.2 long
                // and stays 0.1 wide.
                var flight = Vectors.ProjectOnPlane(particle.Velocity, back);
                along = flight.Direction() * (size + flight.Length() * Stretch);
                across = Vector3.Cross(back, flight.Direction()) * size;
            }

            // Since its birth there may have come to be fewer colours or sprites.
            var look = _looks[particle.Tint % Palette.Count * (STEPS + 1) + step];
            Write(look, _cells[particle.Sprite % _cells.Length], particle.Position - particle.Velocity * sinceThen, across, along, back);
        }

        _writer.End();
    }

    void Write(Vertex corner, in SheetCell cell, Vector3 middle, Vector3 across, Vector3 along, Vector3 back)
    {
        corner.Shade = cell.Mask;
        var quad = _writer.NextQuad();
        for (var i = 0; i < 4; i++)
        {
            // Goes round the quad: lower left, upper left, upper right, lower right.
            var (isRight, isUpper) = (i >= 2, i is 1 or 2);
            var side = across * (isRight ? cell.High.X : cell.Low.X) + along * (isUpper ? cell.High.Y : cell.Low.Y);
            quad[i] = corner;
            quad[i].Position = middle + side;
            quad[i].Uv = new Vector2(isRight ? cell.HighPixel.X : cell.LowPixel.X, isUpper ? cell.HighPixel.Y : cell.LowPixel.Y);
            // Round corners lean outwards, about 51 degrees from the direction to the eye, so that
            // blending over the quad shades it like a ball.
            quad[i].Normal = IsRound ? Vector3.Normalize(side.Direction() + back * 0.8f) : back;
        }
    }

    /// <summary>Works out the steps, if anything has changed.</summary>
    public void MakeReady()
    {
        if (_isReady)
            return;

        _isReady = true;
        _largestSize = 0;
        for (var step = 0; step <= STEPS; step++)
        {
            _sizes[step] = SizeOverLife?.At((float)step / STEPS) ?? 1;
            _largestSize = Math.Max(_largestSize, _sizes[step]);
        }

        Array.Resize(ref _looks, Palette.Count * (STEPS + 1));
        for (var i = 0; i < _looks.Length; i++)
        {
            var color = StartColor.ToVector() * Palette[i / (STEPS + 1)].ToVector();
            if (ColorOverLife is { } gradient)
                color *= gradient.At(i % (STEPS + 1) / (float)STEPS).ToVector();

            _looks[i] = new Vertex(default, default, Color.FromVector(color)) { Look = new Look(Gloss: Softness, Emit: Glow, IsFlat: !IsRound) };
        }

        Array.Resize(ref _cells, Sprites.Count);
        for (var i = 0; i < _cells.Length; i++)
            _cells[i] = new SheetCell(Sprites[i].Shape ?? Sprite.DISC.Shape!);
    }

    /// <summary>
    /// Once stale, the tables stay so until MakeReady runs, even if a later value is equal. Arrays
    /// and the like compare by reference, so a list altered in place goes unnoticed.
    /// </summary>
    void Change<T>(ref T field, T value)
    {
        _isReady &= EqualityComparer<T>.Default.Equals(field, value);
        field = value;
    }

    /// <summary>A shape's box around its middle, at size 1, and its pixels in the sheet.</summary>
    readonly struct SheetCell
    {
        /// <summary>
        /// LowPixel has the greater Y, since the sheet's rows run downwards while the shape's run
        /// upwards.
        /// </summary>
        public readonly Vector2 Low, High, LowPixel, HighPixel;
        public readonly Vector4 Mask;

        public SheetCell(DistanceField shape)
        {
            var place = ShapeSheet.Current.Find(shape);
            (Low, High) = (shape.LowPixel / shape.Scale, shape.HighPixel / shape.Scale);
            (LowPixel, HighPixel) = (new Vector2(place.X, place.Y + shape.Height), new Vector2(place.X + shape.Width, place.Y));
            Mask = place.Mask;
        }
    }
}
