/*
 * Defines each hidden creature as an asset made from its name, home level, shape, colour and
 * trait, and gathers them in a roster. Each creature's property passes its own identifier through
 * Define to Asset, so one name sets the data's name, its text tokens and its instance ID. Photos
 * and the cabin's counter reach the creatures through the roster, while hints and night goals also
 * match them by name. A new creature therefore needs both a property and an entry in the roster's
 * list.
 */
using static CreatureShape;
using static CreatureTrait;

/// <summary>The game's hidden creatures. Save files refer to them by name.</summary>
internal static class Creatures
{
    /// <summary>
    /// The order matters: ArrivalPhotos pairs a level's creatures with the places on the wall in
    /// turn, so moving an entry within its level moves its photo. There are five places, so a sixth
    /// creature in one level would get none.
    /// </summary>
    public static ZedAveveRoster Roster =>
        Asset("Duvuvs", static name => new ZedAveveRoster
        {
            Name = name,
            _allZedAveves =
            [
                Bobbin,
                Sleet,
                Alto,
                Burble,
                Corky,
                Dunk,
                Fader,
                Gem,
                Kite,
                Eon,
                Icky,
                Jammies,
                Rerun,
                Minnow,
                Tuber,
                Ringer,
                Loafer,
                Yolk,
                Leftover,
                Watt,
                Soggy,
                Munchie,
            ],
        });

    /// <summary>Whether some creature of the level has been collected, and is a ghost when the level begins anew.</summary>
    public static bool AnyCollectedIn(LevelData level) => Roster.LivingIn(level).Any(static creature => creature.IsCollected);

    /// <summary>
    /// Renaming the property renames the data too. This one yields the name "Bobbin", the tokens
    /// "Duvuv_Bobbin_Name" and "Duvuv_Bobbin_Description" and the ID "Duvuv_Bobbin", so saves and
    /// terms under the old name would no longer match.
    /// </summary>
    public static ZedAveveData Bobbin => Define(nameof(Bobbin), Levels.Training, Bun, "#FF7FAE");
    public static ZedAveveData Sleet => Define(nameof(Sleet), Levels.Training, Drop, "#A5E0FF");

    public static ZedAveveData Alto => Define(nameof(Alto), Levels.Annex, Bun, "#E4DCFF");
    public static ZedAveveData Burble => Define(nameof(Burble), Levels.Annex, Drop, "#B5DD4F");
    public static ZedAveveData Corky => Define(nameof(Corky), Levels.Annex, Peg, "#DDA670", Flecks);
    public static ZedAveveData Dunk => Define(nameof(Dunk), Levels.Annex, Drop, "#35B9C9");
    public static ZedAveveData Fader => Define(nameof(Fader), Levels.Annex, Peg, "#D35FE0");

    /// <summary>
    /// AnnexOvertime loads the Annex's scene but is a LevelData of its own, so these five get their
    /// photos and their AnyCollectedIn result apart from the Annex's five.
    /// </summary>
    public static ZedAveveData Gem => Define(nameof(Gem), Levels.AnnexOvertime, Drop, "#35C98A", Polish);
    public static ZedAveveData Kite => Define(nameof(Kite), Levels.AnnexOvertime, Bun, "#FFB48F", Flecks);
    public static ZedAveveData Eon => Define(nameof(Eon), Levels.AnnexOvertime, Peg, "#9FC4C0");
    public static ZedAveveData Icky => Define(nameof(Icky), Levels.AnnexOvertime, Drop, "#F5B02E", Polish);
    public static ZedAveveData Jammies => Define(nameof(Jammies), Levels.AnnexOvertime, Peg, "#B79AF0", Nightcap);

    public static ZedAveveData Rerun => Define(nameof(Rerun), Levels.Dozewell, Bun, "#B4B2C4", Flecks);
    public static ZedAveveData Minnow => Define(nameof(Minnow), Levels.Dozewell, Drop, "#CCD6E2", Polish);
    public static ZedAveveData Tuber => Define(nameof(Tuber), Levels.Dozewell, Peg, "#AD7A55");
    public static ZedAveveData Ringer => Define(nameof(Ringer), Levels.Dozewell, Bun, "#FFCF5A", Stripes);
    public static ZedAveveData Loafer => Define(nameof(Loafer), Levels.Dozewell, Drop, "#EE5A55");

    /// <summary>
    /// NightGoals compares its creature strings with these names, so both must change together, or
    /// the creature's goal is no longer completed.
    /// </summary>
    public static ZedAveveData Yolk => Define(nameof(Yolk), Levels.DozewellOvertime, Bun, "#FFD83D", Eggshell);
    public static ZedAveveData Leftover => Define(nameof(Leftover), Levels.DozewellOvertime, Peg, "#7FC65A");
    public static ZedAveveData Watt => Define(nameof(Watt), Levels.DozewellOvertime, Drop, "#C8F56E", Glow);
    public static ZedAveveData Soggy => Define(nameof(Soggy), Levels.DozewellOvertime, Bun, "#5AA5F0");
    public static ZedAveveData Munchie => Define(nameof(Munchie), Levels.DozewellOvertime, Peg, "#FFB938");

    /// <summary>A creature whose terms are <c>Duvuv_NAME_Name</c> and <c>Duvuv_NAME_Description</c>.</summary>
    public static ZedAveveData Define(string name, LevelData level, CreatureShape shape, string color, CreatureTrait trait = None) =>
        Asset(name, name => new ZedAveveData
        {
            Name = name,
            _nameToken = $"Duvuv_{name}_Name",
            _descriptionTokens = [$"Duvuv_{name}_Description"],
            _VXID = Asset<VXInstanceIDData>($"Duvuv_{name}"),
            _LevelData = level,
            Shape = shape,
            Color = Color.Hex(color),
            Trait = trait,
        });
}
