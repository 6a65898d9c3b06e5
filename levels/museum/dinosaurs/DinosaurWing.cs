using static NamedAssets;

/// <summary>The dinosaur wing: the skeleton, the caveman with fire and catapult, the sky on its track, and the guarded case.</summary>
internal sealed partial class DinosaurWing(Museum museum) : MuseumWing(museum)
{
    const string THINGS = "museum/dinosaur_things";

    static AttachPointData RightLeg => AttachPointKind("SkeletonRightLeg");

    static AttachPointData LeftLeg => AttachPointKind("SkeletonLeftLeg");

    /// <summary>The caveman has kicked the catapult.</summary>
    static BasicEventData CatapultFired => Channel("Dinosaurs_CatapultFired");

    /// <summary>The caveman's lunch, which is the skeleton's right thigh.</summary>
    static ItemData Drumstick => ItemKind("drumstick");

    protected override string SetModel => "museum/dinosaurs";

    protected override void Populate() =>
        SceneBuilder.BuildEach(PlaceSkeleton, PlaceCaveman, PlaceFire, PlaceCrank, PlaceCase, PlaceSky, PlaceCatapult, PlacePit, LightExhibits);

    void PlaceCrank()
    {
        var crank = LooseItems.Place("common/controls", "crank_handle", Locator("crank_place"), mass: 0.5f, kind: AnnexItems.Crank.Name);
        crank.Object.Name = AnnexItems.Crank.Name;
        crank.Object.Add(new CrankAttachReaction());
        crank.OfMetal().StartsOn(Locator("crank_place"), "Museum_Crank").Fits(new AttachSettings { _AttachPoint = AnnexItems.CrankSlot, _finalAttachPoint = true });
        crank.OnlyByDay();
        PlaceText("crank_text", "Dinosaurs_Crank", Palette.Ink, size: 0.05f);
    }

    static ItemAttachPoint PlaceAttachPoint(Transform at, AttachPointData kind, Collider trigger) => new SceneObject(kind.Name, at).AddAttachPoint(kind, trigger);

    void LightExhibits()
    {
        Museum.LightPoints([Museum.DINOSAUR], [PlaceLamp(new(-7.9f, 3.3f, 6.6f), "#FFE8C4", 0.95f, range: 5), PlaceLamp(new(-10.1f, 0.6f, 6), "#FF8A5C", 0.8f, range: 3)]);
        Museum.LightPoints([Museum.CAVEMAN], [PlaceLamp(new(-6, 2.9f, 9.1f), "#FFE2B8", 0.9f, range: 4)]);
        Museum.LightPoints([Museum.CASE], [PlaceLamp(new(-4.6f, 2.5f, 4.4f), "#FFE2B0", 0.7f, range: 3), PlaceLamp(new(-3.75f, 1.3f, 4.35f), "#FFE9C0", 0.5f, range: 1.1f)]);
    }

    Light PlaceLamp(Vector3 position, string color, float intensity, float range)
    {
        var lamp = new SceneObject("Lamp", Root) { Transform = { LocalPosition = position } };
        return lamp.Add(new Light { Color = Color.Hex(color), Intensity = intensity, Range = range });
    }

    /// <summary>Places a button that stays in until the channel tells that what it has started is over.</summary>
    void PlaceButton(string name, string term, BasicEventData pushed, BasicEventData isOver)
    {
        PlaceText($"{name}_text", term, Palette.Ink, size: 0.034f);
        var button = Controls.Place("button_small", Locator($"{name}_button"), press =>
        {
            press.stayCompressedUntilAvailableAgain = true;
            return new PushButton
            {
                _ButtonMoveParams = press,
                _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Small,
                _EventDelegates = { OnActivate = pushed },
                _Listeners = { DeactivateButton = isOver },
            };
        });
        button.Object.Name = $"{name}_button";
    }
}
