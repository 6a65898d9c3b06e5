/// <summary>The rehearsals of all levels, for tests that share them.</summary>
public sealed class Rehearsals
{
    internal List<Rehearsal> All { get; } = [.. Walkthrough.Courses.Keys.Select(static level => new Rehearsal(level))];
}

[CollectionDefinition(nameof(Rehearsals))]
public sealed class RehearsalsCollection : ICollectionFixture<Rehearsals>;
