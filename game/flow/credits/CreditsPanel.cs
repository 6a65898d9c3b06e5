/// <summary>One panel of the credits on a canvas: headers, each with its names.</summary>
internal sealed class CreditsPanel : Component
{
    internal IReadOnlyList<CreditsListing> creditsListings = [];

    /// <summary>Seconds for which the complete panel stays up.</summary>
    internal float transitionDuration = 2;

    /// <summary>Hides the panel and each of its texts, ready to be faded in.</summary>
    public void Setup()
    {
        Object.ActiveSelf = false;
        foreach (var text in creditsListings.SelectMany(static listing => listing.names.Append(listing.headerText)))
            text.Object.ActiveSelf = false;
    }

    internal readonly record struct CreditsListing(Label headerText, IReadOnlyList<Label> names);
}
