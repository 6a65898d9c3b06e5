namespace Engine;

/// <summary>
/// The index of all sound files. They lie in sounds/FOLDER/, and a name is unique across folders. A translation lies in a subfolder
/// called after its language: sounds/lobby/French/Announcement.ogg.
/// </summary>
internal sealed class SoundCatalog
{
    readonly Dictionary<(string Name, SystemLanguage Language), string> _files = [];

    public SoundCatalog()
    {
        foreach (var file in AssetFiles.Find("sounds", ".ogg"))
        {
            var steps = file.Split('/');
            var language = SystemLanguage.Unset;
            if (steps.Length < 3 || (steps.Length > 3 && !Enum.TryParse(steps[2], out language)))
                continue;

            var key = (Path.GetFileNameWithoutExtension(file), language);
            if (!_files.TryAdd(key, file))
                Log.Error($"The sound {file} is hidden by {_files[key]}: a name may be used in one folder only");
        }
    }

    public static string FolderOf(string file) => file.Split('/')[1];

    /// <summary>The files of a group in this language, or else its untranslated files. Empty if the group doesn't exist.</summary>
    public List<string> FilesOf(string group, SystemLanguage language)
    {
        var files = new List<string>();
        if (_files.TryGetValue((group, language), out var file))
            files.Add(file);

        for (var number = 1; _files.TryGetValue(($"{group}_{number:00}", language), out file); number++)
            files.Add(file);

        return files.Count == 0 && language != SystemLanguage.Unset ? FilesOf(group, SystemLanguage.Unset) : files;
    }
}
