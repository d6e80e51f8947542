using System.Collections;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Player;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Dialogues;

/// <summary>
/// Shows the speaker's name, the line, and either the responses or a button to continue. Only the buttons receive clicks. Other clicks
/// reach the dialogue core, which skips the phrase.
/// </summary>
public sealed class DialogPanel : Component, IDialogUI, IFactDatabaseDependent
{
    public const string LoaderId = "dialog_ui";
    public const int ResponseHeight = 247, SeparatorHeight = 22, BottomMargin = 105, MinimalResponsesCount = 2;

    private const float MessageFadeDuration = 0.25f, MessageMoveUpDuration = 0.25f, UiFadeDuration = 0.2f;
    private const float ContinueDelay = 0.5f, ResponseDelay = 0.15f, BetweenResponses = 0.06f;

    private readonly List<DialogResponse> responsePanels = [];
    [Inject] private Container container = null!;
    private IPlayerData playerData = null!;
    private IFactDatabaseModule factDatabase = null!;
    private string npcName = "";
    private string speakerName = "";
    private bool isShown;
    private bool isFadedOut;
    private Tween? rootFade;
    private Tween? crossFade;
    private Tween? move;
    private Routine? choosing;

    public event Action? ContinueSelected;

    public event Action<Response>? ResponseSelected;

    public required CanvasGroup Root { get; init; }

    /// <summary>The area with name and line. It moves up to make room for the responses.</summary>
    public required RectTransform Message { get; init; }

    public required Label CharacterNameLabel { get; init; }

    public required Label MessageLabel { get; init; }

    /// <summary>Covers <see cref="MessageLabel"/>, for the transition between lines.</summary>
    public required Label MessageLabelCopy { get; init; }

    public required DialogResponse ContinueOption { get; init; }

    /// <summary>Buttons are positioned relative to its bottom.</summary>
    public required RectTransform ResponsesRoot { get; init; }

    public required Template ResponseTemplate { get; init; }

    public required Color HighlightedWordsColor { get; init; }

    public bool IsAnimating => crossFade is { IsDone: false };

    /// <summary>The part of the screen's height up to the upper edge of the line.</summary>
    public float CoveredPart => (Message.AnchoredPosition.Y + Message.Size.Y) / Root.Rect.Size.Y;

    public IEnumerable<DialogResponse> OfferedResponses => responsePanels.Where(button => button.IsOffered);

    /// <summary>Returns the distance of the line from the bottom of the screen.</summary>
    public static float MessagePosition(int responsesCount) => SlotPosition(Math.Max(responsesCount, MinimalResponsesCount));

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<DirectFadeEnviroUi>(fade =>
        {
            isFadedOut = !fade.Value;
            FadeRoot(UiFadeDuration);
        });
        Root.Alpha = 0;
    }

    public void FillDatabaseDependency(IFactDatabaseModule facts) => factDatabase = facts;

    public void Initialize()
    {
        CleanUp();
        ContinueOption.ResponseLabel.Text = Texts.Translate("DIALOGS/S00/ALL/CONTINUE");
        ContinueOption.Rect.AnchoredPosition = new(0, SlotPosition(MinimalResponsesCount - 1));
    }

    public void SetDialogInitialData(string name, IPlayerData player)
    {
        npcName = LocalizationHelper.ReplacePlayerTag(name, player.PlayerName);
        playerData = player;
    }

    /// <summary>The panel becomes visible with the first line, so that it is never shown empty.</summary>
    public void ShowPanel()
    {
        isShown = true;
        FadeRoot(UiFadeDuration);
    }

    public void HidePanel()
    {
        rootFade?.Kill();
        isShown = false;
        Root.Alpha = 0;
        Root.BlocksPointer = false;
    }

    /// <summary>Fades the panel out at the end of a dialogue.</summary>
    public void FadeAway()
    {
        isShown = false;
        FadeRoot(UiFadeDuration);
    }

    public void ShowMessage(
        IReadOnlyList<StatementComponent> statementComponents, bool useGlobalTags, int responsesCount, bool showContinueOption)
    {
        crossFade?.Finish();
        var isFirst = MessageLabelCopy.Text.Length == 0;
        var canContinue = responsesCount == 0 || showContinueOption;
        MessageLabelCopy.Text = Combine(statementComponents, useGlobalTags);
        speakerName = statementComponents is [{ SpeakerTerm: { } speaker }, ..] ? Texts.Translate(speaker) : npcName;

        move?.Kill();
        move = Message.SlideTo(new(0, MessagePosition(canContinue ? 0 : responsesCount)), MessageMoveUpDuration).Ease(Ease.OutCubic).Unscaled();
        if (isFirst)
        {
            isShown = true;
            ShowSpeaker();
            move.Finish();
            FadeRoot(MessageFadeDuration);
        }

        // A click that started on the button during the previous line must not skip this one.
        ContinueOption.ResetOnClickAction();
        if (!canContinue)
            ContinueOption.OnNotSelected();
        crossFade = Tween.To(() => 0f, ShowCrossFade, 1f, MessageFadeDuration).Unscaled().Of(this).OnComplete(() =>
        {
            ShowSpeaker();
            MessageLabel.Text = MessageLabelCopy.Text;
            ShowCrossFade(0);
            if (canContinue)
                ContinueOption.FadeIn(ContinueDelay, OnContinue);
        });
    }

    public void ShowResponses(IReadOnlyList<Response> responses, bool useGlobalTags)
    {
        while (responsePanels.Count < responses.Count)
            responsePanels.Add(ResponseTemplate.Copy(ResponsesRoot, container).Require<DialogResponse>());
        responsePanels.ForEach(button => button.CleanUp());
        foreach (var (index, response) in responses.Index())
        {
            var button = responsePanels[index];
            button.ResponseLabel.Text = Combine(response.StatementComponents, useGlobalTags);
            // Filled from the top. A single response leaves the lower position empty.
            button.Rect.AnchoredPosition = new(0, SlotPosition(Math.Max(responses.Count, MinimalResponsesCount) - 1 - index));
            button.FadeIn(ResponseDelay + index * BetweenResponses, () => Choose(button, response));
        }
    }

    public void CleanUp()
    {
        HidePanel();
        crossFade?.Kill();
        move?.Kill();
        choosing?.Stop();
        CharacterNameLabel.Text = "";
        MessageLabel.Text = "";
        MessageLabelCopy.Text = "";
        isFadedOut = false;
        ShowCrossFade(0);
        ContinueOption.CleanUp();
        responsePanels.ForEach(button => button.CleanUp());
    }

    private static float SlotPosition(int slotsBelow) => BottomMargin + slotsBelow * (ResponseHeight + SeparatorHeight);

    private string Combine(IReadOnlyList<StatementComponent> components, bool useGlobalTags) =>
        StatementText.Combine(components, useGlobalTags, playerData, factDatabase, HighlightedWordsColor);

    /// <summary>The previous line fades out before the new one fades in, because overlapping texts are illegible.</summary>
    private void ShowCrossFade(float progress)
    {
        MessageLabel.Alpha = Smooth.Part(0.55f, 0, progress);
        MessageLabelCopy.Alpha = Smooth.Part(0.35f, 1, progress);
        // Not earlier, so that the next speaker's name never stands above the previous speaker's line.
        if (progress > 0.5f)
            ShowSpeaker();
    }

    private void ShowSpeaker()
    {
        CharacterNameLabel.Text = speakerName;
        CharacterNameLabel.Object.Parent!.ActiveSelf = speakerName.Length > 0;
    }

    private void FadeRoot(float seconds)
    {
        rootFade?.Kill();
        Root.BlocksPointer = isShown && !isFadedOut && MessageLabelCopy.Text.Length > 0;
        rootFade = Root.FadeTo(Root.BlocksPointer ? 1 : 0, seconds).Unscaled();
    }

    private void OnContinue()
    {
        ContinueOption.OnSelected();
        ContinueSelected?.Invoke();
    }

    private void Choose(DialogResponse chosen, Response response)
    {
        chosen.OnSelected();
        foreach (var other in responsePanels.Where(button => button != chosen))
            other.OnNotSelected();
        choosing = StartRoutine(ReportWhenStill(response));
    }

    /// <summary>Waits for the animations of the buttons, so that they do not overlap the next line.</summary>
    private IEnumerator ReportWhenStill(Response response)
    {
        yield return Wait.Until(() => !responsePanels.Exists(button => button.IsAnimating));
        ResponseSelected?.Invoke(response);
    }
}
