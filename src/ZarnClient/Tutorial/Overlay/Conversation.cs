using System.Numerics;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>What is said, one set of speeches after the other. Scripts hold it as it is written here.</summary>
public sealed class Conversation
{
    public DialogueSet[] Sets { get; set; } = [];
}

public sealed class DialogueSet
{
    /// <summary>The player leads on to the next set; otherwise something else does.</summary>
    public bool Interactive { get; set; }

    public DialoguePiece[] Pieces { get; set; } = [];
}

public enum DialoguePositionType
{
    NoMove, TopLeft, TopRight, BottomLeft, BottomRight, PixelPosition, NormalizedPosition, TutorialPointerOffset, CharacterOffset,
}

public sealed class DialoguePiece
{
    public DialoguePositionType PositionType { get; set; }

    /// <summary>The bubble's template; empty for the usual one.</summary>
    public string Template { get; set; } = "";

    /// <summary>Who speaks.</summary>
    public string Image { get; set; } = "";

    public string Text { get; set; } = "";

    /// <summary>Seconds a letter.</summary>
    public float TypingSpeed { get; set; }

    public int DefinitionId { get; set; }
    public Vector2 Position { get; set; }
}

/// <summary>The next set is to be seen.</summary>
public sealed class GameMenuEventDialogueStepped : StaticBaseEvent<GameMenuEventDialogueStepped>;

/// <summary>All has been said.</summary>
public sealed class GameMenuEventDialogueCompleted : StaticBaseEvent<GameMenuEventDialogueCompleted>;
