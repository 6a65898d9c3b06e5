/// <summary>What the operator says in one level's cabin without being called.</summary>
/// <param name="Intro">Said behind shut doors on the first visit.</param>
/// <param name="Outro">
/// Said after the level's last creature, and followed by the hub. With an outro but no goals, HELP counts creatures.
/// </param>
/// <param name="Achievement">Unlocked with the outro.</param>
internal sealed record CabinTalk(LevelData Level, TextTreeData Intro, TextTreeData? Outro = null, string Achievement = "");
