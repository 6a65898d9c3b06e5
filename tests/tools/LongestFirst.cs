using Xunit.Abstractions;

[assembly: TestCollectionOrderer(nameof(LongestFirst), "Tests")]

/// <summary>Starts the longest collections of tests first: one that began last would keep a single processor busy while the others rest.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    /// <summary>Those of half a minute and more, by their classes or own names.</summary>
    static readonly string[] _longest =
    [
        nameof(WholeGameTests),
        nameof(Rehearsals),
        nameof(EndingQuittingPlay),
        nameof(AnnexQuittingPlay),
        nameof(DozewellQuittingPlay),
        nameof(AnnexPlay),
        nameof(EndingPlay),
        nameof(AnnexOvertimePlay),
        nameof(DozewellOvertimeQuittingPlay),
        nameof(DozewellOvertimePlay),
        nameof(DozewellPlay),
        "Pictures",
    ];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        collections.OrderBy(static collection =>
        {
            var place = Array.FindIndex(_longest, name => collection.DisplayName.Split(' ')[^1] == name);
            return place < 0 ? _longest.Length : place;
        });
}
