using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

/// <summary>One text of a line or a response.</summary>
/// <param name="GenderSpecific">The term ends in "_M", and has a twin that ends in "_F".</param>
/// <param name="Chained">The next component is shown in the same message.</param>
public sealed record StatementComponent(string MessageLocalizationTerm = "", bool GenderSpecific = false, bool Chained = false)
{
    /// <summary>The term of the speaker's name, when somebody else than the dialogue's character says this.</summary>
    public string? SpeakerTerm { get; init; }
}

/// <summary>What the player can answer. Two responses with the same words are still two.</summary>
public sealed class Response(params StatementComponent[] statementComponents)
{
    public IReadOnlyList<StatementComponent> StatementComponents => statementComponents;
}

public interface IDialogUI
{
    event Action? ContinueSelected;

    event Action<Response>? ResponseSelected;

    /// <summary>No phrase is skipped meanwhile.</summary>
    bool IsAnimating { get; }

    void ShowPanel();

    void SetDialogInitialData(string npcName, IPlayerData playerData);

    /// <param name="showContinueOption">More messages of the same node follow.</param>
    void ShowMessage(IReadOnlyList<StatementComponent> statementComponents, bool useGlobalTags, int responsesCount, bool showContinueOption);

    void ShowResponses(IReadOnlyList<Response> responses, bool useGlobalTags);

    void HidePanel();

    void CleanUp();

    void Initialize();
}

/// <summary>A dialogue UI that shows facts in its texts. It gets them before it is initialised.</summary>
public interface IFactDatabaseDependent
{
    void FillDatabaseDependency(IFactDatabaseModule factDatabase);
}

/// <summary>Plays the sequence of a node, and tells where its phrases begin and end.</summary>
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

/// <summary>What the dialogue core reads from a node that says something.</summary>
public interface IDialogPart
{
    bool UseGlobalTags { get; }

    IReadOnlyList<Response> Responses { get; }

    IReadOnlyList<StatementComponent> MessageComponents { get; }

    bool GenderSpecificTimeline { get; }

    string SequencePath { get; }

    /// <summary>Those whose condition holds now.</summary>
    IReadOnlyList<Response> GetResponses();
}

public interface ISubTimelineUser
{
    /// <summary>The sequence of the second character; empty without one.</summary>
    string SubTimelineSequencePath { get; }
}

/// <summary>A phrase was skipped: effects that run beside its sequence should catch up by this many seconds.</summary>
public sealed record TimelineTimeSkipSignal(float TimeSkipped);

/// <summary>The camera of a dialogue should frame this character.</summary>
/// <param name="Span">Metres from the bottom of the picture to its top, where the character stands.</param>
public sealed record DialogShotSignal(Transform Subject, float Span);
