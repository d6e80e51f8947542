using System.Collections;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

/// <summary>
/// Shows the speaker's name, the line, and either the responses or a button to continue. Only the buttons receive clicks. Other clicks
/// reach the dialogue core, which skips the phrase.
/// </summary>
public sealed class DialogPanel : Component, IDialogUI, IFactDatabaseDependent
{
    public const string LoaderId = "dialog_ui";

    private const float MessageFadeDuration = 0.25f, MessageMoveUpDuration = 0.25f, UiFadeDuration = 0.2f;
    private const float ContinueDelay = 0.5f, ResponseDelay = 0.15f, BetweenResponses = 0.06f;

    private readonly List<DialogResponse> responsePanels = [];
    private readonly ResponseKeys responseKeys;
    private readonly VisibleTime firstLine = new();

    [Inject] private Container container = null!;
    private IPlayerData playerData = null!;
    private IFactDatabaseModule factDatabase = null!;
    private string npcName = "";
    private string speakerName = "";
    private bool isShown;
    private bool followsClick;
    private bool isFadedOut;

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
    public bool AcceptsInput => firstLine.IsEnough;

    /// <summary>The part of the screen's height up to the upper edge of the line.</summary>
    public float CoveredPart => (Content.AnchoredPosition.Y + Message.AnchoredPosition.Y + Message.Size.Y) / Root.Rect.Size.Y;

    /// <summary>Whether the responses stand beside the line.</summary>
    public bool IsWide => Places.IsWide;

    public IEnumerable<DialogResponse> OfferedResponses => responsePanels.Where(button => button.IsOffered);

    private DialogPlaces Places => new(Root.Rect.Size.X, longestResponse);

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
        ContinueOption.Rect.AnchoredPosition = DialogPlaces.Continue;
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
        followsClick = byClick;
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
        move = Message.SlideTo(Places.Line(expectedResponses), MessageMoveUpDuration).Ease(Ease.OutCubic).Unscaled();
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
            added.ResponseButton.AcceptsInput = () => AcceptsInput && responseKeys.AreReadable;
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
        firstLine.Restart();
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
        if (!AcceptsInput)
            WaitForReader();
        if (!Root.BlocksPointer)
            return;
        responseKeys.Update();
        if (MainKey.IsPressed)
            Hurry();
    }

    private void WaitForReader()
    {
        // A pause also counts if it began before the line appeared.
        firstLine.Needed = Host.Current.Input.Pause >= VisibleTime.Reading ? VisibleTime.Shortest
            : followsClick ? VisibleTime.Reading : VisibleTime.Deciding;
        // A press that began before the line, such as a parry, must end first. Its release would otherwise skip the line.
        var isHeldFromBefore = !firstLine.IsRunning && Host.Current.Input.Touches.Count > 0;
        firstLine.Update(!isHeldFromBefore && Root is { BlocksPointer: true, Alpha: 1 });
    }

    /// <summary>The window has changed its size, maybe while the line was moving.</summary>
    protected override void OnRectChanged() => Arrange();

    private void Arrange()
    {
        var places = Places;
        Content.AnchoredPosition = places.Content;
        move?.Kill();
        Message.AnchoredPosition = places.Line(expectedResponses);
        Message.Width = places.LineWidth;
        ContinueOption.Rect.Width = places.LineWidth;
        MessageLabel.AvoidsShortEnd = MessageLabelCopy.AvoidsShortEnd = places.IsWide;
        ArrangeResponses(responsePanels.Count(button => button.Object.ActiveSelf));
    }

    private void ArrangeResponses(int count)
    {
        var places = Places;
        for (var i = 0; i < count; i++)
        {
            var button = responsePanels[i];
            button.Rect.Width = places.ResponseWidth;
            button.Rect.AnchoredPosition = places.Response(i, count);
            button.ResponseLabel.AvoidsShortEnd = places.IsWide;
        }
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
