using System.Numerics;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>
/// A conversation, which consists of groups of speeches that are shown one after the other. Scripts store it in this form.
/// </summary>
public sealed class Conversation
{
    public DialogueSet[] Sets { get; set; } = [];
}

public sealed class DialogueSet
{
    /// <summary>Whether the player continues to the next group by a touch; otherwise a command does.</summary>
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

    /// <summary>The template of the bubble; empty for the default one.</summary>
    public string Template { get; set; } = "";

    /// <summary>The picture of the speaker.</summary>
    public string Image { get; set; } = "";

    public string Text { get; set; } = "";

    /// <summary>Seconds per letter.</summary>
    public float TypingSpeed { get; set; }

    public int DefinitionId { get; set; }
    public Vector2 Position { get; set; }
}

/// <summary>The next group is shown.</summary>
public sealed class GameMenuEventDialogueStepped : StaticBaseEvent<GameMenuEventDialogueStepped>;

/// <summary>The conversation has ended.</summary>
public sealed class GameMenuEventDialogueCompleted : StaticBaseEvent<GameMenuEventDialogueCompleted>;
