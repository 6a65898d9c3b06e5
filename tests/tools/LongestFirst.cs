using Xunit.Abstractions;

[assembly: TestCollectionOrderer(nameof(LongestFirst), "Tests")]

/// <summary>Starts the longest collections of tests first: one that began last would keep a single processor busy while the others rest.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    /// <summary>Those of more than a minute, by their classes or own names.</summary>
    static readonly string[] _longest =
    [
        nameof(WholeGameTests),
        nameof(DozewellQuittingPlay),
        nameof(AnnexQuittingPlay),
        "Pictures",
        nameof(Rehearsals),
        nameof(EndingQuittingPlay),
        nameof(AnnexPlay),
        nameof(DozewellPlay),
        nameof(DozewellOvertimeQuittingPlay),
        nameof(AnnexOvertimePlay),
        nameof(EndingPlay),
        nameof(DozewellOvertimePlay),
        nameof(MissingModelTests),
        nameof(HiveTests),
        nameof(BathroomTests),
        nameof(AnswersTests),
        nameof(DozewellAnswersTests),
        nameof(SoakTests),
    ];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        collections.OrderBy(static collection =>
        {
            var place = Array.FindIndex(_longest, name => collection.DisplayName.Split(' ')[^1] == name);
            return place < 0 ? _longest.Length : place;
        });
}
