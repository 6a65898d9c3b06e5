using System.Reflection;

/// <summary>Content checks for whatever plays clips.</summary>
internal static class ClipChecks
{
    /// <summary>Names missing clips, events that nothing on the playing object receives, and sounds that events ask for in vain.</summary>
    public static IEnumerable<string> FindProblems(IEnumerable<Clip> clips, SceneObject player)
    {
        foreach (var clip in clips)
        {
            if (clip.IsPlaceholder)
                yield return $"The clip \"{clip.Name}\" doesn't exist";

            foreach (var clipEvent in clip.Events)
            {
                var receivers = clipEvent.FindReceivers(player).ToList();
                if (receivers.Count == 0)
                    yield return $"The clip \"{clip.Name}\" calls {clipEvent.Method}, which no component on {player.Name} has";
                else if (receivers.Exists(TakesSoundName) && clipEvent.Text.Length > 0 && !Sound.Exists(clipEvent.Text))
                    yield return $"The clip \"{clip.Name}\" asks for the sound \"{clipEvent.Text}\", which doesn't exist";
            }
        }
    }

    static bool TakesSoundName(MethodInfo method) =>
        method.GetParameters() is [var parameter] && Attribute.IsDefined(parameter, typeof(SoundNameAttribute));
}
