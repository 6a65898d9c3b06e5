/// <summary>Keeps a second copy of the game out of the data folder, where the two would overwrite each other's saved games.</summary>
static class DataFolderLock
{
    // What opening a locked file gives on Linux, macOS and Windows.
    static readonly int[] _sharingViolations = [11, 35, unchecked((int)0x80070020)];

    /// <summary>The lock lasts until the result is disposed or the process ends, however it ends.</summary>
    /// <exception cref="StartException">Another process holds the lock.</exception>
    public static IDisposable Take(string folder)
    {
        try
        {
            return new FileStream(Path.Combine(folder, "Havrel.lock"), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException exception) when (_sharingViolations.Contains(exception.HResult))
        {
            throw new StartException("Havrel is already running, and two copies would spoil each other's saved games.");
        }
    }
}
