/*
 * Builds the summoning table and connects its pieces. Build makes the batteries and the corn
 * first, because the recipes refer to them, then the table, then the crystal ball, which needs the
 * finished table. While playing, the ball tells the table of a touch, and the table raises a
 * channel at the start and end of a summoning, which the chalk hears. The scroll doesn't depend on
 * the table: its sheet is a slider whose stops reach it through two channels of its own.
 */
using static MovementData;
using static SummoningIngredient.Type;

/// <summary>The summoning table with its crystal ball and the scroll of recipes.</summary>
internal sealed class SummoningCorner(CEOOffice office) : RoomPart(office)
{
    public const string MODEL = "ceo-office/summoning";

    /// <summary>
    /// Both the lower limit of the slider and its lower stop, so the sheet comes to rest exactly
    /// where it can go no further.
    /// </summary>
    const float SCROLL_TRAVEL = 0.35f; // metres

    /// <summary>
    /// The green also colours the particles around the ball, so that light and glass give the same
    /// verdict.
    /// </summary>
    static readonly Color _ballYes = Color.Hex("#5CFF7A"),
        _ballNo = Color.Hex("#FF4A3D");

    /// <summary>
    /// Null until PlaceTable has run. PlaceCrystalBall reads it, so it must not be called earlier.
    /// </summary>
    public SummoningTable Table { get; private set; } = null!;

    public override void Build()
    {
        // Near enough for the right hand to reach the result at the table's far left.
        var model = Model.Load(MODEL).Place("table", Mark("Summoning", new Vector3(-4.1f, 0, 5.92f), yaw: 90));
        // The recipes need the battery pool and the data of the corn, so both exist before
        // PlaceTable starts.
        PlaceTable(model, SummonedItems.PlaceBatteries(model.Transform), SummonedItems.PlaceCorn(model.Transform));
        PlaceScroll(model.Part("scroll"));
        // Nobody sees the floor between the table and the wall.
        Mark("Behind the summoning table", new Vector3(-4.5f, 0, 5.95f))
            .Object.Add(new VXInvalidSettleVolume { _size = new Vector3(1, 0.85f, 1.4f) });
    }

    void PlaceTable(SceneObject model, BatteryPool batteries, Item corn)
    {
        // The table raises this channel and the chalk hears it: true when a summoning starts,
        // false once it is completed or fully undone.
        var isSummoning = Channel<BoolEventData>("Office_IsSummoning");
        // Two seats: a battery may still lie there when the corn appears.
        var result = LooseItems.PlaceHolder(model.Part("result_place").Transform, OfficeItems.Result);
        result._maxObjectsToAttach = 2;

        // The first matching recipe wins, but the order doesn't matter for these two: each needs
        // two different kinds, there are two sockets, and the recipes have no kind in common.
        Table = model.Add(
            new SummoningTable
            {
                _ResultAttachPoint = result,
                _IngredientAttachPoints = [PlaceSocket(model, 1), PlaceSocket(model, 2)],
                _SummoningParticles = SummoningEffects.PlaceCast(model),
                _recipes =
                [
                    new() { _BatteryPool = batteries, _ingredients = [Cow, Bee] },
                    new() { _ResultItemData = corn.Data, _ingredients = [SummoningIngredient.Type.Chalkboard, Water] },
                ],
                _Delegates = { OnSummoningToggled = isSummoning },
            }
        );
        // Assigned after the table exists, since the ball takes the table as a reference. The
        // table uses the ball as soon as it subscribes to events, so this can't be left out.
        Table._CrystalBall = PlaceCrystalBall(model.Part("ball"));
        Table.SavedInEnding(OfficeIds.SummoningTable.Name);
        // A hand on the ball that has nothing to show for it.
        ReachWatcher
            .Place("Ball tried", Table._CrystalBall.Transform, size: 0.1f)
            .Where(item => item is null && !Table.IsSummoning && Table.CurrentState != SummoningTable.State.CorrectIngredients)
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("CrystalBall_Fail", Table._CrystalBall.Transform));

        // One relay serves the batteries and the corn, because the callback is shared by all
        // results. A cancelled summoning doesn't run it, and so makes no burst.
        ChannelRelay
            .On(SummoningResult.OnItemSummoned)
            .Call(() => Effects.Spawn(Effects.StarBurst, result.Transform.Position + new Vector3(0, 0.12f, 0)));

        // The channel turns false only after a cancelled summoning has faded back, so the chalk
        // stays in its summoning look for those 0.2 s too.
        var chalk = model.Part("chalk");
        chalk.Add(
            new InstancedFloatTriggeredObject
            {
                _Renderers = [model.Part("chalk").Get<Renderer>()!],
                _ForwardTween = { _value = 1, _changeTime = 0.6f },
                _ReverseTween = { _value = 0, _changeTime = 0.2f },
                _Listeners = { PlayForwardOrReverse = isSummoning },
            }
        );
    }

    /// <summary>
    /// The number picks the parts of the model and makes the id: 1 gives socket_1, socket_ring_1
    /// and Office_SummoningIngredient_1. A third socket would need parts named the same way, and
    /// recipes could then ask for three kinds.
    /// </summary>
    static SummoningAttachPoint PlaceSocket(SceneObject table, int number)
    {
        // Shared by the ring and the answer to a reaching hand, so that both cover the same
        // circle.
        const float RADIUS = 0.11f; // metres
        var ring = table.Part($"socket_ring_{number}").Transform;
        var point = AttachRing.Place(
            table.Part($"socket_{number}").Transform,
            OfficeItems.Ingredient,
            $"Office_SummoningIngredient_{number}",
            ring,
            RADIUS,
            height: 0.05f,
            number
        );
        ReachAnswer.PlaceAt(point, RADIUS);
        return point.Object.Add(new SummoningAttachPoint { _AttachPoint = point });
    }

    CrystalBall PlaceCrystalBall(SceneObject ball)
    {
        // Gathered before PlaceFilling hangs another renderer below the ball. The filling has a
        // material of its own and must not be among those that take the colour of the verdict.
        var renderers = ball.GetAllInChildren<MeshRenderer>();
        // Only values that a material has can be blended, so the clear glass has them too.
        renderers[0].Material = Tinted(Color.WHITE, glow: 0);
        var mist = ball.Part("ball_mist");
        mist.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new Vector3(0, 360, 0),
                _loopTimeOrSpeed = 9,
            }
        );
        // Ball and table refer to each other: the table hears the ball's touches and tells it the
        // progress, and the ball is given the table here.
        return ball.Add(
            new CrystalBall
            {
                _InteractionCenter = ball.Transform,
                // Wider than the ball: the summoning begins while the hand still approaches, so that a press of 3.5 s suffices.
                _interactionRadius = 0.25f,
                _SummoningTable = Table,
                _PlayerNearSummoningTableCondition = When("Office_AtTable", PlayerAt(OfficePlaces.Table)),
                _BallParticles = SummoningEffects.PlaceGlow(ball, _ballYes),
                _BallRenderers = [.. renderers],
                _Filling = PlaceFilling(ball),
                _correctMat = Tinted(_ballYes, glow: 0.5f),
                _incorrectMat = Tinted(_ballNo, glow: 0.5f),
                _colorChangeSpeed = 2.5f,
            }
        );

        // The glow travels in the alpha of the emission colour: 0 for the neutral glass, 0.5 for a
        // verdict. Each call copies the material, so the shared transparent one keeps its values.
        static Material Tinted(Color color, float glow)
        {
            var material = Material.Transparent.Copy();
            material.Color = color;
            material.Properties.Set(ShaderProps.EMISSION_COLOR, color.WithAlpha(glow));
            return material;
        }
    }

    /// <summary>Places a smaller ball of light in the glass, which can be cut at any height.</summary>
    static MeshRenderer PlaceFilling(SceneObject ball)
    {
        // Below 1, or the surface of the light would coincide with that of the glass, whose mesh
        // it copies.
        const float SCALE = 0.9f;
        // A copy, because the loop below overwrites texture coordinates that the glass still uses.
        var mesh = ball.Get<MeshRenderer>()!.Mesh!.Copy();
        var bounds = mesh.Bounds;
        // U becomes the height within the ball, 0 at the bottom and 1 at the top. With a mesh from
        // -0.05 to 0.05, a vertex at 0.025 gets 0.075 / 0.1 = 0.75. The mesh must have some
        // height, as the division is by its size.
        foreach (ref var vertex in mesh.WriteVertices(mesh.Vertices.Length))
            vertex.Uv = new Vector2((vertex.Position.Y - bounds.Min.Y) / bounds.Size.Y, 1);

        var light = Material.Opaque.With(Surface.FILL, Surface.FILL_CUT);
        light.Color = Color.Hex("#FFE68A");
        light.Properties.Set(ShaderProps.EMISSION_COLOR, Color.Hex("#FFE68A").WithAlpha(0.8f));
        return new SceneObject("Filling", ball.Transform) { Transform = { LocalScale = new Vector3(SCALE) } }.Add(
            new MeshRenderer { Mesh = mesh, Material = light }
        );
    }

    void PlaceScroll(SceneObject scroll)
    {
        // The scroll hides its recipes whenever its sheet settles. The sheet also settles when pulled down to be read, which the scroll
        // must not hear.
        const int ROLLED_UP = 1;
        // A location is the index of a stop in SettleAt below: 0 is the pulled-out sheet at -0.35
        // m, 1 the rolled-up one at 0. If the stops change their order, ROLLED_UP has to change
        // with them.
        var (settled, rolledUp) = (Channel<IntEventData>("Office_ScrollSettled"), Channel<IntEventData>("Office_ScrollRolledUp"));
        ChannelRelay.On(settled).Where(static location => location == ROLLED_UP).Raise(rolledUp);
        var pull = scroll.Part("pull");
        LocalisedText.Place(scroll.Part("scroll_text").Transform, "Office_Scroll_Title", Palette.Ink, size: 0.034f, maxWidth: 0.42f);
        // The sheet rests at 0 and can only go down from there, along Y.
        var travel = Asset("SummoningScroll", static name => new MovementData
        {
            Name = name,
            _axis = MovementAxis.Y,
            _hasLimits = true,
            _Limits = new(-SCROLL_TRAVEL, 0),
        });
        // The recipes hang on the pulled piece and move with the sheet. The title hangs on the
        // scroll itself and isn't handed over, so it stays visible while the sheet is rolled up.
        scroll.Add(
            new SummoningScroll
            {
                _PullOutPiece = Controls.Configure(
                    pull,
                    new AnchoredSlider
                    {
                        _Movement = travel,
                        _StartOffset = new(true, true, 1),
                        _SettleOptions = Controls.SettleAt(speed: 0.9f, Ease.InOutQuad, -SCROLL_TRAVEL, 0),
                        _clickTerm = "Summoning_Scroll",
                        _Delegates = { OnSettle = settled },
                    }
                ),
                _ScrollSprites =
                [
                    WriteRecipe("energy_text", "Office_Scroll_Energy"),
                    WriteRecipe("forecast_text", "Office_Scroll_Forecast"),
                ],
                _StenciledObjects = [pull.Part("sheet")],
                _PullOutStandInRenderer = pull.Part("sheet_edge").Get<Renderer>()!,
                _Listeners = { OnPullOutPieceSettle = rolledUp },
            }
        );

        // Returns the renderer of the text, which the scroll switches on and off.
        Renderer WriteRecipe(string spot, string term) =>
            LocalisedText.Place(pull.Part(spot).Transform, term, Palette.Ink, size: 0.032f, maxWidth: 0.41f);
    }
}
