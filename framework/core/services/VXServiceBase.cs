namespace Vorlix.Services;

/// <summary>A platform that knows the player and keeps his achievements.</summary>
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

    /// <summary>From the name of each achievement to whether the player has it. Empty at first, and filled when the platform answers.</summary>
    public abstract Dictionary<string, bool> GetAchievementDictionary();
}
