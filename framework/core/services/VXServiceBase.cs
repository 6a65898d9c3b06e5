namespace Vorlix.Services;

/// <summary>Base class of platform services, which provide the user name and achievements.</summary>
internal abstract class VXServiceBase : Component
{
    protected string _username = "null";
    bool _ready;

    public virtual void Initialize() => PopulateUserData();

    public virtual string GetUsername() => _username;

    public virtual bool IsReady() => _ready;

    public void SetReady(bool on) => _ready = on;

    public abstract void PopulateUserData();

    public abstract void UnlockAchievement(string token);

    /// <summary>Maps achievement names to their unlock state. Returned empty, and filled when the platform responds.</summary>
    public abstract Dictionary<string, bool> GetAchievementDictionary();
}
