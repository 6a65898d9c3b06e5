using static AstronautCharacter;

/// <summary>The level's trophy. It hangs on the astronaut's belt until he takes it in his hand.</summary>
internal sealed class PuzzleCube(SpaceStation station, AstronautCharacter astronaut) : RoomPart(station)
{
    public static ItemData Kind => ItemKind("trophy_cube");

    static AttachPointData Belt => AttachPointKind("AstronautBelt");

    public override void Build()
    {
        var belt = LooseItems.PlaceSeat(astronaut.Object.Part("body").Transform, Belt);
        // Before the astronaut's belly, where the player sees it from inside, and flat against the suit.
        belt.Transform.LocalPosition = new Vector3(0.24f, 0.49f, 0.31f);
        belt.Transform.LocalRotation = Rotations.Euler(0, 38, 0);
        belt._startAttachedObjectSelectable = false;

        var cube = new SceneObject(Kind.Name);
        Model.Load(Trophies.MODEL).Place(Kind.Name, cube.Transform).Name = CubeGraph.ART;
        cube.SetLayer(GameLayers.INTERACTABLE);
        cube.Add(new Body { Mass = 0.4f, AngularDrag = 0.6f });
        cube.Add(
            new VXPhysicsInteractiveObject
            {
                startCanBeSelected = false,
                physicsOptions = new() { setKinematicIfCantBeSelected = true },
            }
        );
        cube.Add(new LooseObjectSFX());
        var trophy = Trophies.Make(cube, Levels.Hub);
        trophy._OnCollectedDelegate = AstronautChannels.CubeTaken;
        var attachable = cube.Get<Item>()!
            .Fits(
                new AttachSettings { _AttachPoint = Belt, _noReactionRoutine = true },
                new AttachSettings
                {
                    _AttachPoint = DozewellItems.AstronautHand,
                    _noReactionRoutine = true,
                    // On the astronaut's thick glove instead of in it.
                    _TransformData = new() { _position = new Vector3(0, 0, 0.09f) },
                }
            );
        attachable._OptionalStartingAttachPoint = new(Belt);
        SixSidedCipher.AddTo(attachable, onShake: AstronautChannels.AirlockClosed);
        // Only its state is saved, and a restored item doesn't look for its starting point.
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Where(_ => trophy.CurrentStateIndex != (int)MacGuffin.State.Collected)
            .Call(() =>
            {
                if (astronaut.CurrentState == State.HoldingPuzzleCube)
                    astronaut.HoldOutPuzzleCube();
                else if (!attachable.IsAttached)
                    attachable.TryAttachToStartingPoint();
            });
        cube.OnlyByDay();
    }
}
