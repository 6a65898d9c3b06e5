using static MovementData;

/// <summary>The projector's drum, an item with a lid that opens at the push of a button. Popcorn fills it.</summary>
internal static class ProjectorDrum
{
    const float LID_ANGLE = 105; // degrees

    /// <param name="socket">The projector's, on which the drum starts.</param>
    public static void Place(Transform socket)
    {
        var drum = LooseItems.Place(ProjectorInDesk.MODEL, "drum", socket, mass: 0.4f, kind: OfficeItems.Drum.Name);
        drum.Fits(
            new AttachSettings
            {
                _AttachPoint = OfficeItems.ProjectorDrum,
                _TransformData = new() { _rotation = new Vector3(0, 180, 0) },
            }
        )._OptionalStartingAttachPoint = new(OfficeItems.ProjectorDrum);
        // Not the popcorn, which may not be there yet.
        drum.Object.Add(
            new VXHighlightInteractiveObject
            {
                _MeshFilters = [drum.Object.Get<MeshRenderer>()!, drum.Object.Part("lid").Get<MeshRenderer>()!],
            }
        );

        var cap = drum.Object.Part("button_cap");
        cap.Name = "drum_button";
        var button = Controls.ConfigureButton(cap, pushed: null, radius: 0.05f, sinksBy: 0.006f);
        drum.Mount(button);
        // Also in the projector: whoever tries the button there learns that the drum opens.
        drum.InteractiveObject._blockChildInteractionWhenAttached = false;

        var pieces = Enumerable.Range(1, 8).Select(i => drum.Object.Part($"popcorn_{i}").Get<MeshRenderer>()!).ToArray();
        var cartridge = drum.Object.Add(
            new CEOProjectorCartridge
            {
                _Button = button,
                _Door = AddLidMovement(),
                _AttachableItem = drum.AttachableItem!,
                _FillableProp = drum.Object.Add(new FillableProperty { _totalFillSize = pieces.Length, _startActive = false }),
                _PopcornPieces = pieces,
            }
        );
        drum.Object.Add(new Usable(UseVerb.Open) { Part = button.Transform, IsOpen = () => cartridge.IsOpen });
        SaveObject.Persist(drum.Object, "Office_Drum", new SavableAttachable(), new SavableStateMachine { _StateMachine = cartridge });

        RotatorTriggeredObject AddLidMovement()
        {
            var movement = new RotatorTriggeredObject
            {
                _Movement = Along(MovementAxis.X, LID_ANGLE),
                _ForwardMoveSettings = { _moveTime = 0.35f, _easeType = Ease.OutBack },
                _ReverseMoveSettings = { _moveTime = 0.25f, _easeType = Ease.InQuad },
            };
            return drum.Object.Part("lid").Add(movement);
        }
    }
}
