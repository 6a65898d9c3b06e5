namespace Engine;

/// <summary>
/// The sound groups in memory. A group is loaded when first asked for. It is unloaded after a scene change, once its last voice
/// has ended, unless it is persistent or the new scene has asked for it too.
/// </summary>
internal sealed class SoundLibrary(SoundSystem system)
{
    readonly List<SoundPreset> _presets = [];
    readonly Dictionary<string, SoundGroup> _groups = [];
    readonly HashSet<string> _persistent = [];
    readonly List<SoundGroup> _unwanted = [];
    SystemLanguage _language;

    SoundCatalog Catalog => field ??= new();

    public IEnumerable<SoundGroup> Loaded => _groups.Values.Union(_unwanted);

    /// <summary>Setting it reloads the groups that have other files in the new language. Voices finish in the old one.</summary>
    public SystemLanguage Language
    {
        get => _language;
        set
        {
            if (value == _language)
                return;

            var translated = _groups
                .Values.Where(group => !Catalog.FilesOf(group.Name, value).SequenceEqual(Catalog.FilesOf(group.Name, _language)))
                .ToList();
            _language = value;
            foreach (var old in translated)
            {
                var wasWanted = !old.IsUnwanted;
                MarkUnwanted(old);
                _groups.Remove(old.Name);
                if (wasWanted)
                    Get(old.Name).Volume = old.Volume;
            }
        }
    }

    public void AddPresets(ReadOnlySpan<SoundPreset> presets)
    {
        foreach (var preset in presets)
        {
            if (!_presets.Contains(preset))
                _presets.Add(preset);
        }
    }

    public bool Exists(string name) => Catalog.FilesOf(name, _language).Count > 0;

    public SoundGroup Get(string name)
    {
        if (!_groups.TryGetValue(name, out var group))
            _groups.Add(name, group = Load(name));

        if (group.IsUnwanted)
        {
            group.IsUnwanted = false;
            _unwanted.Remove(group);
        }

        return group;
    }

    public void MakePersistent(string name) => _persistent.Add(Get(name).Name);

    public void Unload(string name)
    {
        _persistent.Remove(name);
        // A missing group stays, so that it is logged only once.
        if (_groups.TryGetValue(name, out var group) && group.Clips.Count > 0)
            MarkUnwanted(group);
    }

    public void UnloadSceneGroups()
    {
        foreach (var name in _groups.Keys)
        {
            if (!_persistent.Contains(name))
                Unload(name);
        }
    }

    /// <summary>Frees the unwanted groups that no voice plays any more.</summary>
    public void Sweep(Mixer? mixer)
    {
        for (var i = _unwanted.Count - 1; i >= 0; i--)
        {
            var group = _unwanted[i];
            if (group.VoiceCount > 0)
                continue;

            _unwanted.RemoveAt(i);
            if (_groups.GetValueOrDefault(group.Name) == group)
                _groups.Remove(group.Name);

            foreach (var clip in group.Clips)
            {
                mixer?.Unload(clip);
                clip.Unload();
            }
        }
    }

    void MarkUnwanted(SoundGroup group)
    {
        if (!group.IsUnwanted)
            _unwanted.Add(group);

        group.IsUnwanted = true;
    }

    /// <summary>Loads a group's clips, and logs those that are missing or unreadable.</summary>
    SoundGroup Load(string name)
    {
        var files = Catalog.FilesOf(name, _language);
        if (files.Count == 0)
            Log.Error($"The sound {name} is missing: expected {name}.ogg or {name}_01.ogg in a folder of sounds/");

        var clips = new List<SoundClip>();
        foreach (var file in files)
        {
            try
            {
                clips.Add(new SoundClip(file));
                if (system.IsAudible)
                    clips[^1].StartDecoding();
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Error($"The sound {file} stays silent: {exception.Message}");
            }
        }

        var folder = files.Count > 0 ? SoundCatalog.FolderOf(files[0]) : null;
        var preset = _presets.Find(preset => preset.Folder == folder && preset.Matches(name))
            ?? _presets.Find(preset => preset.Folder is null && preset.Matches(name))
            ?? SoundPreset.DEFAULT;
        return new SoundGroup(name, preset, system.GetBus(preset.Bus), clips);
    }
}
