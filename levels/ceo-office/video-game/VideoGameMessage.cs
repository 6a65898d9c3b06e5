/// <summary>Shows what belongs on the screen in each state of the <see cref="VideoGame"/> above it.</summary>
internal sealed class VideoGameMessage : Component
{
    internal required Message[] _messages;

    VideoGame _VideoGame = null!;
    int _messagesCount;

    protected override void OnCreate()
    {
        _VideoGame = Object.GetInParents<VideoGame>()!;
        _messagesCount = _messages.Length;
    }

    protected override void OnEnable() => Hear(_VideoGame.OnStateUpdated, OnGameStateUpdated);

    void OnGameStateUpdated(int stateIndex)
    {
        for (var i = 0; i < _messagesCount; i++)
            _messages[i].messageObject.ActiveSelf = (int)_messages[i].videoGameState == stateIndex;
    }

    internal sealed record Message(VideoGame.State videoGameState, SceneObject messageObject);
}
