using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>The name step of character creation.</summary>
public sealed class NameCustomizationController : Component
{
    private readonly VisibleTime visible = new() { Needed = VisibleTime.Deciding };
    [Inject] private IPlayerData playerData = null!;
    private string? previousName;
    private bool isFocusDue;
    private (string Name, Gender Gender) suggestion;

    /// <summary>What the field contained when this step appeared.</summary>
    private string? shownName;

    /// <summary>The player has confirmed a name that passed the client's checks.</summary>
    public event Action<string>? OnNameSet;

    public required CustomizationSettings Settings { get; init; }

    public required TextField NameInput { get; init; }

    public required Button RandomizeButton { get; init; }

    public required Button ContinueButton { get; init; }

    public required Button BackButton { get; init; }

    public required SceneObject ErrorRoot { get; init; }

    public required Label ErrorText { get; init; }

    public required Button ErrorContinueButton { get; init; }

    public void OnShow()
    {
        HideError();
        // The name stays when the player returns from choosing another face, unless it was only suggested for a face of the other gender.
        if (NameInput.Text.Length == 0 || (NameInput.Text == suggestion.Name && playerData.Gender != suggestion.Gender))
            Suggest();
        shownName = NameInput.Text;
        visible.Restart();
        // Only an active field can be focused, and the animation activates this step in a later frame.
        isFocusDue = true;
    }

    public void ShowError(string text)
    {
        ErrorText.Text = text;
        ErrorRoot.ActiveSelf = true;
    }

    public void HideError() => ErrorRoot.ActiveSelf = false;

    /// <summary>Closes the error, so that the player can type another name.</summary>
    public void CorrectName()
    {
        HideError();
        // Not in this frame, in which the field would still receive the key that has closed the error.
        Host.Current.Ui.AfterLayout(SelectName);
    }

    protected override void OnUpdate()
    {
        visible.Update(NameInput.IsActiveAndEnabled);
        if (!isFocusDue || !NameInput.IsActiveAndEnabled)
            return;
        isFocusDue = false;
        SelectName();
    }

    private void Construct()
    {
        NameInput.MaxLength = Settings.MaximumNameLength;
        // Escape leads back to the faces.
        NameInput.KeepsTextOnEscape = true;
        NameInput.Filter = typed => char.IsAsciiLetterOrDigit(typed) ? typed : '\0';
        NameInput.OnChange(ValidatePlayerName);
        NameInput.Submitted.Add(_ => Submit());
        RandomizeButton.OnClick(Randomize);
        ContinueButton.OnClick(CheckProfanity);
        ErrorContinueButton.OnClick(CorrectName);
    }

    /// <summary>Typing replaces the suggested or refused name.</summary>
    private void SelectName()
    {
        NameInput.Activate();
        NameInput.SelectAll();
    }

    /// <summary>
    /// A name that is not valid yet can be continued without a click. One that was only suggested is accepted after the whole time, even if the
    /// player has paused.
    /// </summary>
    private void Submit()
    {
        if (ContinueButton.Interactable && (NameInput.Text != shownName || visible.Seconds >= visible.Needed))
            ContinueButton.Press();
        else if (NameInput.Text == shownName)
            SelectName();
        else
            NameInput.Activate();
    }

    private void Suggest()
    {
        var current = playerData.PlayerName == "Unnamed" ? "" : Settings.Clean(playerData.PlayerName);
        if (current.Length == 0)
            Randomize();
        else
            NameInput.Text = current;
        suggestion = (NameInput.Text, playerData.Gender);
    }

    private void Randomize()
    {
        previousName = Settings.SelectRandomName(playerData.Gender, previousName, Host.Current.Chance);
        NameInput.Text = Settings.Clean(previousName);
        // Typing replaces this name, too. Whoever presses the button with the keys can go on.
        isFocusDue = !Host.Current.Ui.Focus.IsKeyboardFocus;
    }

    private void ValidatePlayerName(string text) => ContinueButton.Interactable =
        text.Length >= Settings.MinimumNameLength && text.Length <= Settings.MaximumNameLength;

    private void CheckProfanity()
    {
        var name = NameInput.Text;
        var words = Settings.IsBuiltIn(name) ? [] : Settings.ProfanityFilter.FindOffendingWords(name);
        if (words.Count == 0)
            OnNameSet?.Invoke(name);
        else
            ShowError(LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/CHARACTER/PROHIBITED_WORD_INFO"), 0, string.Join(", ", words)));
    }
}
