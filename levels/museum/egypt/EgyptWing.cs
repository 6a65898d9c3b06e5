/// <summary>Egypt: the artifact, the boom box, and the mummy who dances for the key.</summary>
internal sealed partial class EgyptWing(Museum museum) : MuseumWing(museum)
{
    public const string THINGS = "museum/egypt_things";

    /// <summary>The dance record starts to play, for a player who stands in front of the boom box.</summary>
    static BasicEventData DanceMusicOn => Channel("Egypt_DanceMusicOn");

    static BasicEventData DanceMusicOff => Channel("Egypt_DanceMusicOff");

    static BasicEventData DanceStarted => Channel("Egypt_DanceStarted");

    static BasicEventData DanceCanceled => Channel("Egypt_DanceCanceled");

    /// <summary>After a dance, the mummy is back in bed and the next dance can start.</summary>
    static BasicEventData DanceReset => Channel("Egypt_DanceReset");

    static BasicEventData MummyAsleep => Channel("Egypt_MummyAsleep");

    static BasicEventData PowerOn => Channel("Egypt_PowerOn");

    static BasicEventData PowerOff => Channel("Egypt_PowerOff");

    /// <summary>Makes the power button of the boom box come out again.</summary>
    static BasicEventData ReleasePower => Channel("Egypt_ReleasePower");

    protected override string SetModel => "museum/egypt";

    protected override void Populate()
    {
        var artifact = PlaceArtifact();
        PlaceBoomBox(artifact);
        PlaceDance();
        Set.Add(new AmbianceSource { _audioClipName = "Egypt_Ambience_Loop", _activePoints = [MuseumPlaces.Dance] });

        // After closing, a curtain hangs in the gate. Only the floor stays, on which the teleport point rests.
        Root.Object.OnlyByDay();
        new SceneObject("Egypt floor", Museum.Root).Add(
            new BoxCollider
            {
                Size = new Vector3(8, 0.2f, 9),
                Centre = new Vector3(0, -0.1f, 14.6f),
                Surface = "Stone",
            }
        );
        HangCurtain(new SceneObject("Egypt curtain", Museum.Root) { Transform = { LocalPosition = new Vector3(0, 0, 10.32f) } });
    }

    /// <summary>Closes a doorway at night. The curtain swings from its rod when a hand tries it.</summary>
    /// <param name="place">On the floor, in the size that the curtain is to have.</param>
    public static void HangCurtain(SceneObject place)
    {
        const float HEIGHT = 3.2f; // metres
        var rod = new SceneObject("Rod", place.Transform) { Transform = { LocalPosition = HEIGHT * Vector3.UnitY } };
        Thing("curtain", rod.Transform).Transform.LocalPosition = -HEIGHT * Vector3.UnitY;
        ReachAnswer.PlaceWobble(rod, size: 0.9f, "Collide_Clothing", new Vector3(7, 0, 0), Museum.ACROSS_HALL);
        place.OnlyInOvertime();
    }

    /// <summary>Places one of Egypt's things, and letters its signs.</summary>
    public static SceneObject Thing(string node, Transform at)
    {
        var thing = Model.Load(THINGS).Place(node, at);
        SignLettering.Write(thing, THINGS, nameof(Museum));
        return thing;
    }

    /// <summary>For other rooms, the model's shell has a coarse copy of it, if it is large enough to be seen from there.</summary>
    void ShowOnlyInside(SceneObject thing)
    {
        thing.Add(VXLODObject.Of(thing));
        thing.Add(
            new VXLODTeleportController
            {
                _defaultLevel = VXLODObject.LODLevel.Hidden,
                _pointOverrides = Museum.DetailLevels([MuseumPlaces.Dance], []),
            }
        );
    }
}
