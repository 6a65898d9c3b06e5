/// <summary>The drum's page of credits: three panels in a loop.</summary>
internal static class CreditsPage
{
    public static void Place(DrumFace face)
    {
        face.Card(Vector2.Zero, new(830, 356), Palette.Ink);
        var credits = face.Group("Credits");
        // Switched off before its controller and panels are added, so nothing in the group is
        // active until this object is turned on. CreditsOptionsMenu below receives it for that
        // page.
        credits.Object.ActiveSelf = false;
        credits.Object.Add(
            new CreditsSequenceController
            {
                _loop = true,
                creditsPanels =
                [
                    Panel(top: 105, seconds: 3, ["Credits_Title", "Credits_Motto"], ["Credits_MadeBy", "Credits_Makers"]),
                    Panel(top: 138, seconds: 6, CreditsRoll.Thanks),
                    Panel(top: 105, seconds: 3, ["Credits_Duvuvs", "Credits_Duvuvs_Line"], ["Credits_You", "Credits_You_Line"]),
                ],
            }
        );
        face.Object.Add(
            new CreditsOptionsMenu
            {
                _creditsObject = credits.Object,
                _versionText = face.Words("", new(290, -155), 24, DrumFace.Sand, width: 200, TextAlign.Right),
            }
        );

        // Each listing is the term of its header, and then those of its names.
        CreditsPanel Panel(float top, float seconds, params string[][] listings)
        {
            const float LINE = 46;
            var panel = face.Group("Panel", credits);
            // The spread runs the lazy Select here, in order, which matters because each Listing
            // moves top down for the next one.
            return panel.Object.Add(new CreditsPanel { transitionDuration = seconds, creditsListings = [.. listings.Select(Listing)] });

            CreditsPanel.CreditsListing Listing(string[] terms)
            {
                var header = face.Words(terms[0], new(0, top), 48, Palette.Amber, parent: panel);
                Label[] names =
                [
                    .. terms[1..]
                        .Select((term, index) => face.Words(term, new(0, top - 6 - LINE * (index + 1)), 30, Palette.Cream, parent: panel)),
                ];
                // One line for each term, header included, and one left empty. With top at 105 and
                // two terms, the header stands at 105, its name at 53, and the next header at 105
                // - 138 = -33. The names read top as well, so they must be placed before it moves.
                top -= LINE * (terms.Length + 1);
                return new(header, names);
            }
        }
    }
}
