// The words for dialogue. TextTreeData has those for the lines.
internal static partial class Script
{
    /// <summary>Gives a placed character its trees. The bubbles have the character's voice, and their tails point at its mouth.</summary>
    public static T Speaks<T>(this T character, Speaker speaker, params ReadOnlySpan<TextTreeData> trees)
        where T : TalkingCharacter
    {
        foreach (var tree in trees)
            character.Speaks(speaker, new TextTreeController { _textTree = tree });

        return character;
    }

    /// <summary>Gives a placed character the tree of this controller, and returns the controller.</summary>
    public static T Speaks<T>(this TalkingCharacter character, Speaker speaker, T controller)
        where T : TextTreeController
    {
        var row = character.Row ?? throw new InvalidOperationException($"{character} was not placed by {nameof(CharacterBuilder)}");
        controller.TextTree._TalkingCharacter = row.AnimData;
        character._TextTrees.Add(controller.TextTree);
        return speaker.For(character, row).Place(controller.TextTree.Name, controller);
    }

    /// <summary>Has a character speak one of its trees, to the end.</summary>
    public static CharacterTalkScriptedAction Talk(CharacterData character, TextTreeData tree) =>
        new() { _CharacterData = character, _TextTreeData = tree };

    /// <summary>Lets the player walk off: the talk ends, and begins anew when there is a listener again.</summary>
    public static CharacterTalkScriptedAction HeardOutBy(this CharacterTalkScriptedAction talk, ConditionChecker hasListener)
    {
        talk._HasListener = hasListener;
        return talk.InTurn();
    }

    /// <summary>The talk waits until the character has finished what it is saying. Otherwise it would be dropped.</summary>
    public static CharacterTalkScriptedAction InTurn(this CharacterTalkScriptedAction talk)
    {
        talk._waitsForTurn = true;
        return talk;
    }

    /// <summary>Plays a tree that no character speaks, to the end.</summary>
    public static PlayTextTreeScriptedAction Talk(TextTreeData tree) => new() { _TextTreeData = tree };

    /// <summary>Waits until a line, counted from 0, begins.</summary>
    public static WaitForLineTextTreeScriptedAction WaitForLine(TextTreeData tree, int line) =>
        new() { _TextTreeData = tree, _lineIndex = line };

    public static WaitForLineTextTreeScriptedAction WaitForTyped(TextTreeData tree, int line) =>
        new()
        {
            _TextTreeData = tree,
            _lineIndex = line,
            _lineEvent = WaitForLineTextTreeScriptedAction.LineEvent.LineFinishTyping,
        };

    public static CharacterToggleConversationScriptedAction InConversation(bool isOn, params CharacterData[] characters) =>
        new() { _conversationEnabled = isOn, _ConversationCharactersData = characters };
}
