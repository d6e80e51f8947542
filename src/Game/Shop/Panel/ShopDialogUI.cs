/*
 * Puts the statements of a dialogue into one label and keeps the bubble active only while that
 * label has text. SetDialogInitialData must come before ShowMessage, which needs the player to
 * combine the statements. Initialize and CleanUp both go through HidePanel, so a dialogue starts
 * and ends with an empty, inactive bubble.
 */
using MorvaneWorld.Dialogues;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Shop;

/// <summary>The shopkeeper's speech bubble. It offers no responses.</summary>
public sealed class ShopDialogUI : Component, IDialogUI
{
    [Inject] private IFactDatabaseModule facts = null!;
    private IPlayerData player = null!;

    /// <summary>
    /// The accessors are empty because nothing here raises the event, so handlers are not kept.
    /// </summary>
    public event Action? ContinueSelected { add { } remove { } }

    public event Action<Response>? ResponseSelected { add { } remove { } }

    public required Label TextLabel { get; init; }

    public required Color Highlight { get; init; }

    public bool IsAnimating => false;

    public bool AcceptsInput => true;

    /// <summary>
    /// A call while the label is empty deactivates the bubble instead of showing it.
    /// </summary>
    public void ShowPanel(bool byClick = false) => Object.ActiveSelf = TextLabel.Text.Length > 0;

    public void SetDialogInitialData(string npcName, IPlayerData playerData) => player = playerData;

    public void ShowMessage(
        IReadOnlyList<StatementComponent> statementComponents, bool useGlobalTags, int responsesCount, bool showContinueOption)
    {
        TextLabel.Text = StatementText.Combine(statementComponents, useGlobalTags, player, facts, Highlight);
        ShowPanel();
    }

    public void ShowResponses(IReadOnlyList<Response> responses, bool useGlobalTags)
    {
    }

    public void HidePanel()
    {
        TextLabel.Text = "";
        Object.ActiveSelf = false;
    }

    public void CleanUp() => HidePanel();

    public void Initialize() => HidePanel();
}
