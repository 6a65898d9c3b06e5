/// <summary>A savable key-value store, for objects that need more than one state index.</summary>
internal sealed class ValueTracker : Component, ILoadable
{
    /// <summary>Designer's notes; not used at run time.</summary>
    internal string _notes = "";

    internal bool _allowLoadingFromSave = true;

    bool _loadedFromSave;

    public bool IsSavable { get; set; }

    public bool LoadedFromSave
    {
        get => _loadedFromSave;
        set => _loadedFromSave = value && _allowLoadingFromSave;
    }

    public List<Value> Values { get; private set; } = [];

    /// <summary>Adds a value and returns its key id. If the key exists, its value is left unchanged.</summary>
    public int AddValue(string key, bool value) => Add(new Value { key = key, boolValue = value });

    /// <inheritdoc cref="AddValue(string, bool)"/>
    public int AddValue(string key, int value) => Add(new Value { key = key, intValue = value });

    /// <inheritdoc cref="AddValue(string, bool)"/>
    public int AddValue(string key, float value) => Add(new Value { key = key, floatValue = value });

    public bool DoesValueExist(string key) => Values.Exists(value => value.key == key);

    public bool DoesValueExist(int keyID) => GetIndexOfValue(keyID) >= 0;

    public Value? GetValue(int keyID) => Values.Find(value => value.ID == keyID);

    public int GetIndexOfValue(int keyID) => Values.FindIndex(value => value.ID == keyID);

    public void SetValue(int keyID, bool value)
    {
        if (GetValue(keyID) is { } entry)
            entry.boolValue = value;
        else
            Log.Error("Attempting to set a value before it exists.", Object);
    }

    public void LoadValuesFromSave(Value[] savedValues) => Values = [.. savedValues.Select(value => value with { })];

    int Add(Value value)
    {
        value.ID = TextHash.Of(value.key);
        if (!DoesValueExist(value.key))
            Values.Add(value);

        return value.ID;
    }

    internal sealed record Value
    {
        public string key = "";
        public int ID;
        public bool boolValue;
        public int intValue;
        public float floatValue;
    }
}
