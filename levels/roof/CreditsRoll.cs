/// <summary>What each stop on the roof shows. A new character takes one line here, and finds its own place beside the carpet.</summary>
internal static class CreditsRoll
{
    /// <summary>The heading and the lines that name the typeface and the libraries. The options drum shows them too.</summary>
    public static string[] Thanks =>
        [
            "Credits_Thanks",
            "Credits_Thanks_Typeface",
            "Credits_Thanks_Window",
            "Credits_Thanks_Text",
            "Credits_Thanks_TextEngines",
            "Credits_Thanks_Sound",
            "Credits_Thanks_Physics",
        ];

    public static Stop[] Stops =>
        [
            new(
                ["Credits_Title", "Credits_Motto"],
                HeadingSize: 1.3f,
                [CutOut.Of("cast/receptionist"), CutOut.Of("cast/trainer"), CutOut.Of("snackbar/cashier")]
            ),
            new(
                ["Credits_MadeBy", "Credits_Makers"],
                HeadingSize: 0.8f,
                [
                    CutOut.Of("customers/cop") with
                    {
                        Held = CuffedLighter,
                    },
                    CutOut.Of("customers/arsonist"),
                    CutOut.Of("snackbar/pet_customer"),
                    CutOut.Of("snackbar/memory_customer"),
                    CutOut.Of("cast/butter_customer"),
                    CutOut.Of("customers/jigsaw_customer"),
                ]
            ),
            new(
                Thanks,
                HeadingSize: 0.5f,
                [
                    CutOut.Of("museum/guard"),
                    CutOut.Of("museum/clerk"),
                    CutOut.Of("museum/caveman"),
                    CutOut.Of("museum/mummy"),
                    CutOut.Of("dance-club/bouncer"),
                    CutOut.Of("dance-club/dj"),
                ]
            ),
            new(
                ["Credits_Duvuvs", "Credits_Duvuvs_Line"],
                HeadingSize: 0.6f,
                [
                    CutOut.Of(Creatures.Ringer),
                    CutOut.Of(Creatures.Loafer),
                    CutOut.Of(Creatures.Jammies),
                    CutOut.Of("swamp/porch_frog"),
                    CutOut.Of("living-room/otto"),
                    CutOut.Of("cast/attendant"),
                    CutOut.Of("swamp/fisherman"),
                    // Ten times as tall as the others.
                    CutOut.Of("bee-hive/keeper") with
                    {
                        Scale = 0.1f,
                    },
                    CutOut.Of("space-station/astronaut"),
                    CutOut.Of("swamp/gator"),
                ]
            ),
            new(
                ["Credits_You", "Credits_You_Line"],
                HeadingSize: 1,
                [
                    // The CEO is a little taller than the others.
                    CutOut.Of("cast/ceo") with
                    {
                        Scale = 1.2f,
                        Held = () => Roof.Things.Place("popcorn"),
                    },
                    CutOut.Of("ceo-office/tammy"),
                    CutOut.Of("ceo-office/karen"),
                    CutOut.Of("ceo-office/bud"),
                ]
            )
            {
                // Over the stair house.
                TitleBottom = 3.05f,
            },
        ];

    static SceneObject CuffedLighter()
    {
        var handcuffs = Roof.Things.Place("handcuffs");
        Model.Load("customers/things").Place("lighter", handcuffs.Part("prisoner").Transform).Transform.LocalScale = new Vector3(4);
        return handcuffs;
    }

    /// <param name="Terms">The heading, then the lines under it.</param>
    /// <param name="HeadingSize">Metres.</param>
    internal sealed record Stop(string[] Terms, float HeadingSize, CutOut[] Cast)
    {
        /// <summary>Metres above the roof. By default just above the sun.</summary>
        public float TitleBottom { get; init; } = 2.45f;
    }
}
