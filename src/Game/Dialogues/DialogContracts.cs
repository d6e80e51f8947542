using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

/// <summary>One text of a line or a response.</summary>
/// <param name="GenderSpecific">Whether the term has variants for both genders, with the suffixes "_M" and "_F".</param>
/// <param name="Chained">Whether the next component is shown in the same message.</param>
public sealed record StatementComponent(string MessageLocalizationTerm = "", bool GenderSpecific = false, bool Chained = false)
{
    /// <summary>The localization term of the speaker's name, if it is not the dialogue's main character.</summary>
    public string? SpeakerTerm { get; init; }
}

/// <summary>An answer that the player can choose. Compared by reference, because two responses can have the same text.</summary>
public sealed class Response(params StatementComponent[] statementComponents)
{
    public IReadOnlyList<StatementComponent> StatementComponents => statementComponents;
}

public interface IDialogUI
{
    event Action? ContinueSelected;

    event Action<Response>? ResponseSelected;

    /// <summary>Phrases cannot be skipped while this is true.</summary>
    bool IsAnimating { get; }

    /// <summary>Whether the current click or key was meant for the dialogue.</summary>
    bool AcceptsInput { get; }

    /// <param name="byClick">Whether the player has just clicked what is talked about, and soon means the dialogue.</param>
    void ShowPanel(bool byClick = false);

    void SetDialogInitialData(string npcName, IPlayerData playerData);

    /// <param name="showContinueOption">Whether more messages of the same node follow.</param>
    void ShowMessage(IReadOnlyList<StatementComponent> statementComponents, bool useGlobalTags, int responsesCount, bool showContinueOption);

    void ShowResponses(IReadOnlyList<Response> responses, bool useGlobalTags);

    void HidePanel();

    void CleanUp();

    void Initialize();
}

/// <summary>A dialogue UI that shows facts in its texts. It receives the database before it is initialized.</summary>
public interface IFactDatabaseDependent
{
    void FillDatabaseDependency(IFactDatabaseModule factDatabase);
}

/// <summary>Plays the sequence of a node, and reports the start and end of its phrases.</summary>
public interface IPhraseHandler
{
    event Action? PhraseStart;

    event Action? PhraseEnd;

    bool IsPaused { get; set; }

    void UpdateDialogPart(IDialogPart dialogPart);

    void UpdateDialogPart(string path, bool genderSpecific);

    void SkipPhrase();

    void CleanUp();
}

/// <summary>The data that the dialogue core needs from a node with text.</summary>
public interface IDialogPart
{
    bool UseGlobalTags { get; }

    IReadOnlyList<Response> Responses { get; }

    IReadOnlyList<StatementComponent> MessageComponents { get; }

    bool GenderSpecificTimeline { get; }

    string SequencePath { get; }

    /// <summary>Returns the responses whose conditions are met.</summary>
    IReadOnlyList<Response> GetResponses();
}

public interface ISubTimelineUser
{
    /// <summary>The sequence of the second character, or an empty string.</summary>
    string SubTimelineSequencePath { get; }
}

/// <summary>Fired when a phrase was skipped. Effects that run independently of its sequence must advance by this many seconds.</summary>
public sealed record TimelineTimeSkipSignal(float TimeSkipped);

/// <summary>Requests the dialogue's camera to frame this character.</summary>
/// <param name="Span">The height of the visible area at the character's position, in metres.</param>
public sealed record DialogShotSignal(Transform Subject, float Span);
