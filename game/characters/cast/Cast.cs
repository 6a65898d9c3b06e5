/// <summary>The rows of the characters who appear on more than one floor. A floor keeps those of its own people.</summary>
internal static class Cast
{
    public static CharacterRow Receptionist =>
        new("Receptionist", "cast/receptionist")
        {
            NameTerm = "Receptionist_Name",
            GestureSize = 0.85f,
            Gestures = ["startled"],
            Fidgets = ["habit", "look"],
        };

    public static CharacterRow CEO => new("CEO", "cast/ceo") { NameTerm = "CEO_Name", Gestures = ["peer", "present"] };

    public static CharacterRow Trainer =>
        new("Trainer", "cast/trainer") { NameTerm = "Trainer_Name", Events = [("clap", Clap(0.6f)), ("clap", Clap(0.95f))] };

    static ClipEvent Clap(float time) => CharacterRow.Sounds(time, "Hand_Clap_Single", BodyReferences.Part.HandRight);
}
