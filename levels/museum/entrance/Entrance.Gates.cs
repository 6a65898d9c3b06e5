/*
 * Builds the dinosaur and Egypt gates, each from two sliding leaves under one controller.
 * PlaceGate hands that controller to an UnlockMuseumExhibit, whose completion raises the gate's
 * channel. The sign, and the stinger placed in Populate, listen to that channel, while the goals
 * watch the exhibit's Complete state.
 */
using static MovementData;

// The glass gates, which the clerk opens for a ticket each.
internal sealed partial class Entrance
{
    const float GATE_TIME = 1.8f; // seconds

    static VXInstanceIDData DinosaurGate => Asset<VXInstanceIDData>("Museum_DinosaurGate");

    static VXInstanceIDData EgyptGate => Asset<VXInstanceIDData>("Museum_EgyptGate");

    void PlaceGates()
    {
        var dinosaurs = PlaceGate(
            "gate_dinosaurs",
            width: 2.2f,
            DinosaurGate,
            AnnexChannels.DinosaursOpen,
            MuseumPlaces.Dinosaur,
            MuseumPlaces.Caveman,
            MuseumPlaces.Case
        );
        // In overtime this gate starts out complete. The override is set here and not in
        // PlaceGate, because the Egypt gate gets none.
        dinosaurs._initialStateOverrides = [new(Levels.AnnexOvertime, (int)PuzzleCompleteResultBase.State.Complete)];
        AnnexGoals.Ticket.CompletedBy(dinosaurs, PuzzleCompleteResultBase.State.Complete);

        var egypt = PlaceGate("gate_egypt", width: 2.6f, EgyptGate, AnnexChannels.EgyptOpen, MuseumPlaces.Dance);
        egypt.Object.Add(new UnlockEgyptExhibit());
        AnnexGoals.Egypt.CompletedBy(egypt, PuzzleCompleteResultBase.State.Complete);

        PlaceGateSign("gate_dinosaurs_text", "Museum_Dinosaurs", AnnexChannels.DinosaursOpen);
        PlaceGateSign("gate_egypt_text", "Museum_Egypt", AnnexChannels.EgyptOpen);
    }

    /// <summary>A sign whose letters light up when the gate opens, since an open glass gate looks much like a shut one.</summary>
    void PlaceGateSign(string locator, string term, BasicEventData opened)
    {
        var sign = PlaceText(locator, term, Color.Hex("#8C6B45"), size: 0.17f);
        // Nothing here turns the letters brown again, so a lit sign stays lit.
        ChannelRelay.On(opened).Call(() => sign.TextColor = Palette.Amber);
    }

    /// <summary>
    /// Each leaf travels half the width, in opposite directions: a width of 2.2 moves them 1.1
    /// each. The places are the teleport points that become available with the unlocking.
    /// </summary>
    UnlockMuseumExhibit PlaceGate(string name, float width, VXInstanceIDData id, BasicEventData opened, params VXTeleportPointData[] places)
    {
        var left = PlaceLeaf($"{name}_left", MovementAxis.NegX, width / 2);
        var right = PlaceLeaf($"{name}_right", MovementAxis.X, width / 2);
        // Only one leaf carries the sound, or it would play twice as both start together.
        left._ForwardMoveSettings._triggerSound = "Museum_Gate_Open";
        var gate = Locator(name).Object;
        var door = gate.Add(new TriggeredObjectController { _TriggeredObjects = [left, right] });
        var unlock = PlaceComponent(
            id.Name,
            new UnlockMuseumExhibit
            {
                _DoorTriggeredObject = door,
                _teleportPointsToUpdate =
                [
                    .. places.Select(static place => new PuzzleCompleteResultBase.TeleportPointSettings(
                        place,
                        VXTeleportPoint.Accessibility.Available
                    )),
                ],
                _Delegates = { OnPuzzleComplete = opened },
            }
        );
        return unlock.Saved();
    }

    /// <summary>A pane that one can see through, but nothing can pass.</summary>
    SliderTriggeredObject PlaceLeaf(string name, MovementAxis axis, float travel)
    {
        var leaf = Locator(name).Object;
        // Kinematic, so that the slider moves the pane and no push or gravity does. The slider has
        // no listeners of its own and relies on the controller made in PlaceGate.
        leaf.Add(new Body { IsKinematic = true });
        leaf.SetLayer(GameLayers.NO_GRAB);
        return leaf.Add(
            new SliderTriggeredObject
            {
                _Movement = Along(axis, travel),
                _ForwardMoveSettings = { _moveTime = GATE_TIME, _easeType = Ease.InOutQuad },
            }
        );
    }
}
