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
    public const float Width = ScreenMetrics.WIDTH - 2 * 56;
    public const int ResponseHeight = 247, SeparatorHeight = 22, BottomMargin = 105, MinimalResponsesCount = 2;

    /// <summary>Distance of the line from the lower edge of a wide window.</summary>
    private const float WideBottom = 176;

    /// <summary>The line's width as a part of half a wide window, and limits that keep the texts at 45 to 60 characters a line.</summary>
    private const float PartOfLine = 0.74f, MaxLineWidth = 1340, MaxResponseWidth = 1240;

    /// <summary>The least widths in a wide window, of short responses and of long ones.</summary>
    private const float MinResponseWidth = 720, MinFullResponseWidth = 920;

    /// <summary>Space to the right of the responses and, at least and at most, to their left in a wide window.</summary>
    private const float SideMargin = 56, MinGap = 44, MaxGap = MinGap + 200;

    private const float MessageFadeDuration = 0.25f, MessageMoveUpDuration = 0.25f, UiFadeDuration = 0.2f;
    private const float ContinueDelay = 0.5f, ResponseDelay = 0.15f, BetweenResponses = 0.06f;

    /// <summary>Longer than the pauses between strong blows, in seconds.</summary>
    private const float PauseAfterBlows = 1;

    /// <summary>Time in seconds after which even a player who has clicked all the while has read the first line.</summary>
    private const float FirstLineTime = 3;

    private readonly List<DialogResponse> responsePanels = [];
    private readonly ResponseKeys responseKeys;

    private readonly DeliberateInput firstInput = new(readingTime: DeliberateInput.QuickPause) { Pause = PauseAfterBlows };

    [Inject] private Container container = null!;
    private IPlayerData playerData = null!;
    private IFactDatabaseModule factDatabase = null!;
    private string npcName = "";
    private string speakerName = "";
    private bool isShown;
    private bool isFadedOut;

    /// <summary>How long the first line has been readable, until the player has done something about it.</summary>
    private float? firstLineSeconds;

    /// <summary>The number of responses that the line makes room for.</summary>
    private int expectedResponses;

    /// <summary>The width that the responses need to stand on one line.</summary>
    private float longestResponse;
    private Tween? rootFade;
    private Tween? crossFade;
    private Tween? move;
    private Routine? choosing;

    public DialogPanel() => responseKeys = new(responsePanels);

    public event Action? ContinueSelected;

    public event Action<Response>? ResponseSelected;

    public required CanvasGroup Root { get; init; }

    /// <summary>Contains <see cref="Message"/> and <see cref="ResponsesRoot"/>. It is lower in a wide window.</summary>
    public required RectTransform Content { get; init; }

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

    /// <summary>What the player does before the first line can be read was meant for the fight or the map.</summary>
    public bool AcceptsInput => firstLineSeconds is null or >= FirstLineTime || firstInput.IsDeliberate;

    /// <summary>The part of the screen's height up to the upper edge of the line.</summary>
    public float CoveredPart => (Content.AnchoredPosition.Y + Message.AnchoredPosition.Y + Message.Size.Y) / Root.Rect.Size.Y;

    /// <summary>Whether the responses stand beside the line.</summary>
    public bool IsWide => Root.Rect.Size.X >= ScreenMetrics.WideWidth;

    public IEnumerable<DialogResponse> OfferedResponses => responsePanels.Where(button => button.IsOffered);

    /// <summary>The width beside the middle of a wide window for half of the line and the responses.</summary>
    private float HalfWidth => Root.Rect.Size.X / 2 - MinGap - SideMargin;

    private float LineWidth => IsWide ? Math.Clamp(HalfWidth * PartOfLine, Width, MaxLineWidth) : Width;

    /// <summary>The width of long responses.</summary>
    private float FullResponseWidth => IsWide ? Math.Clamp(HalfWidth - LineWidth / 2, MinFullResponseWidth, MaxResponseWidth) : Width;

    private float ResponseWidth => IsWide ? Math.Clamp(longestResponse, MinResponseWidth, FullResponseWidth) : Width;

    private Vector2 LinePosition => new(0, MessagePosition(IsWide ? 0 : expectedResponses));

    /// <summary>Returns the distance of the line from the bottom of the screen, with the responses below it.</summary>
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
        ContinueOption.ResponseButton.AcceptsInput = () => AcceptsInput;
        ContinueOption.ResponseLabel.Text = Texts.Translate("DIALOGS/S00/ALL/CONTINUE");
        ContinueOption.Rect.AnchoredPosition = new(0, SlotPosition(MinimalResponsesCount - 1));
        Arrange();
    }

    public void SetDialogInitialData(string name, IPlayerData player)
    {
        npcName = LocalizationHelper.ReplacePlayerTag(name, player.PlayerName);
        playerData = player;
    }

    /// <summary>The panel becomes visible with the first line, so that it is never shown empty.</summary>
    public void ShowPanel(bool byClick = false)
    {
        isShown = true;
        firstInput.Pause = byClick ? DeliberateInput.QuickPause : PauseAfterBlows;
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
        speakerName = statementComponents is [{ SpeakerTerm: { } speaker }, ..]
            ? LocalizationHelper.ReplacePlayerTag(Texts.Translate(speaker), playerData.PlayerName)
            : npcName;

        expectedResponses = canContinue ? 0 : responsesCount;
        move?.Kill();
        move = Message.SlideTo(LinePosition, MessageMoveUpDuration).Ease(Ease.OutCubic).Unscaled();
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
        {
            var added = ResponseTemplate.Copy(ResponsesRoot, container).Require<DialogResponse>();
            added.ResponseButton.AcceptsInput = () => AcceptsInput;
            responsePanels.Add(added);
            added.NumberLabel?.Text = responsePanels.Count.ToString(Texts.Culture);
        }

        responsePanels.ForEach(button => button.CleanUp());
        longestResponse = 0;
        foreach (var (index, response) in responses.Index())
        {
            var button = responsePanels[index];
            var label = button.ResponseLabel;
            label.Text = Combine(response.StatementComponents, useGlobalTags);
            button.FadeIn(ResponseDelay + index * BetweenResponses, () => Choose(button, response));
            // Measured now, because only active elements have a natural size.
            longestResponse = Math.Max(longestResponse, label.Rect.PreferredWidth + label.Rect.OffsetMin.X - label.Rect.OffsetMax.X);
        }

        ArrangeResponses(responses.Count);
    }

    public void CleanUp()
    {
        expectedResponses = 0;
        firstLineSeconds = 0;
        firstInput.Reset();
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

    protected override void OnUpdate()
    {
        WatchFirstLine();
        if (!Root.BlocksPointer)
            return;
        responseKeys.Update();
        if (MainKey.IsPressed)
            Hurry();
    }

    /// <summary>The window has changed its size, maybe while the line was moving.</summary>
    protected override void OnRectChanged() => Arrange();

    private void WatchFirstLine()
    {
        var isReadable = Root is { BlocksPointer: true, Alpha: 1 };
        if (firstLineSeconds is { } seconds)
            firstLineSeconds = isReadable ? seconds + Host.Current.Clock.UnscaledFrameTime : 0;
        // Also before there is a line, to notice a series of presses that goes on.
        firstInput.Update(firstLineSeconds ?? 0);
        if (AcceptsInput)
            firstLineSeconds = null;
    }

    private static float SlotPosition(int slotsBelow) => BottomMargin + slotsBelow * (ResponseHeight + SeparatorHeight);

    private void Arrange()
    {
        Content.AnchoredPosition = IsWide
            ? new(MathF.Min(0, HalfWidth - LineWidth / 2 - FullResponseWidth), WideBottom - MessagePosition(0))
            : Vector2.Zero;
        move?.Kill();
        Message.AnchoredPosition = LinePosition;
        SetWidth(Message, LineWidth);
        SetWidth(ContinueOption.Rect, LineWidth);
        MessageLabel.AvoidsShortEnd = MessageLabelCopy.AvoidsShortEnd = IsWide;
        ArrangeResponses(responsePanels.Count(button => button.Object.ActiveSelf));
    }

    private void ArrangeResponses(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var button = responsePanels[i];
            SetWidth(button.Rect, ResponseWidth);
            button.Rect.AnchoredPosition = ResponsePosition(i, count);
            button.ResponseLabel.AvoidsShortEnd = IsWide;
        }
    }

    private static void SetWidth(RectTransform rect, float width) => rect.SizeDelta = rect.SizeDelta with { X = width };

    /// <summary>
    /// Filled from the top, and in a wide window from the lower edge of the line upwards. Below the line, a single response leaves the lower
    /// position empty.
    /// </summary>
    private Vector2 ResponsePosition(int index, int count)
    {
        if (!IsWide)
            return new(0, SlotPosition(Math.Max(count, MinimalResponsesCount) - 1 - index));
        // A larger gap keeps what the speaker holds in view.
        var gap = Math.Clamp(MinGap + (HalfWidth - LineWidth / 2 - ResponseWidth) / 3, MinGap, MaxGap);
        return new((LineWidth + ResponseWidth) / 2 + gap, MessagePosition(0) + SlotPosition(count - 1 - index) - BottomMargin);
    }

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

    /// <summary>A key does what a click does: on the button, or into the picture if there is no button yet.</summary>
    private void Hurry()
    {
        if (ContinueOption.IsOffered)
            MainKey.Press(ContinueOption.ResponseButton);
        else if (!Host.Current.Ui.IsCovered(Message))
            ContinueSelected?.Invoke();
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
