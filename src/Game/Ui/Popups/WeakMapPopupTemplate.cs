namespace MorvaneWorld.Ui;

/// <summary>The view of a popup. Each kind has some of these parts. Parts that the content does not set are hidden.</summary>
public sealed class WeakMapPopupTemplate
{
    public const int SMALL_SIZE_SLOT = 0;
    public const int NORMAL_SIZE_SLOT = 1;
    private const float TEXT_HEIGHT_CAP = 1000f;
    private static readonly float[] IconSizes = [120f, 190f, 460f];

    public Label? Header { get; init; }

    public Image? Icon { get; init; }

    /// <summary>The size of the icon if the content does not set one.</summary>
    public int IconSize { get; init; } = NORMAL_SIZE_SLOT;

    public Label? Text01 { get; init; }

    /// <summary>Scrolls the text, for popups with long texts.</summary>
    public ScrollView? Scroll { get; init; }

    public Label? Text02 { get; init; }

    public ButtonController? Accept { get; init; }

    public Button? Cancel { get; init; }

    /// <summary>An optional second button, visible only if the content sets it.</summary>
    public ButtonController? Additional { get; init; }

    public Image? AdditionalIcon { get; init; }

    /// <summary>Shows which answer is the main one. Called with whether it is <see cref="Cancel"/>.</summary>
    public Action<bool>? HighlightCancel { get; init; }

    public Toggle? Toggle { get; init; }

    public Label? ToggleText { get; init; }

    public void SetContent(PopupTemplateContent content)
    {
        Clear();
        foreach (var (property, text) in content.Entries<string>())
            Write(LabelOf(property), text);
        Additional?.Button.Object.ActiveSelf = Additional.Text.Text.Length > 0;
        // Set sprites before sizes, regardless of the order of the entries.
        foreach (var (property, picture) in content.Entries<Sprite>())
        {
            if (property == PopupProperty.MainIcon && Icon is not null)
            {
                Icon.Sprite = picture;
                Icon.Object.ActiveSelf = true;
            }
            else if (property == PopupProperty.AdditionalButton && AdditionalIcon is not null)
            {
                AdditionalIcon.Sprite = picture;
                AdditionalIcon.Object.ActiveSelf = true;
            }
        }

        foreach (var (property, size) in content.Entries<int>())
        {
            if (property == PopupProperty.MainIcon)
                SetIconSize(size);
            else if (property == PopupProperty.AcceptButton)
                SetAcceptWidth(size);
        }

        foreach (var (property, isShown) in content.Entries<bool>())
            ButtonOf(property)?.Object.ActiveSelf = isShown;
        foreach (var (property, onPress) in content.Entries<Action>())
            ButtonOf(property)?.OnClick(onPress);
        FitScroll();
    }

    public void Clear()
    {
        foreach (var label in (Label?[])[Header, Text01, Text02, ToggleText])
            Write(label, "");
        Accept?.SetText("");
        Additional?.SetText("");
        foreach (var button in (Button?[])[Accept?.Button, Cancel, Additional?.Button])
        {
            button?.Clicked.RemoveAll();
            button?.Object.ActiveSelf = true;
        }

        SetAcceptWidth(null);
        SetIconSize(IconSize);
        if (Icon is not null)
        {
            Icon.Sprite = null;
            Icon.Object.ActiveSelf = false;
        }

        if (AdditionalIcon is not null)
        {
            AdditionalIcon.Sprite = null;
            AdditionalIcon.Object.ActiveSelf = false;
        }

        Toggle?.SetQuietly(false);
        Accept?.Button.Interactable = Toggle is null;
    }

    /// <summary>Gives <see cref="MainKey"/> to one of the answers. Where that is the one that cancels, stray clicks do not accept either.</summary>
    public void SetMainAnswer(bool isCancel)
    {
        Accept?.Button.Object.GetComponent<PressedOnPurpose>()?.Enabled = isCancel;
        Accept?.Button.Object.GetComponent<PressedByMainKey>()?.Enabled = !isCancel;
        Cancel?.Object.GetComponent<PressedByMainKey>()?.Enabled = isCancel;
        HighlightCancel?.Invoke(isCancel);
    }

    /// <summary>Accepting requires the checkbox to be ticked.</summary>
    public void Initialize() => Toggle?.OnChange(isOn => Accept?.Button.Interactable = isOn);

    /// <summary>Makes the view as high as the text, up to a limit from which it scrolls. To be repeated when the width has changed.</summary>
    public void FitScroll()
    {
        if (Scroll is null)
            return;
        Host.Current.Ui.RebuildNow();
        Scroll.Height(Math.Min(Text01!.Rect.HeightFor(Text01.Rect.Size.X), TEXT_HEIGHT_CAP));
        Scroll.ResetToTop();
    }

    private static void Write(Label? label, string text)
    {
        label?.Text = text;
        label?.Object.ActiveSelf = text.Length > 0;
    }

    private void SetAcceptWidth(int? width) => Accept?.Button.Object.Require<CompactButton>().FixedWidth = width;

    private void SetIconSize(int size)
    {
        if (Icon is null)
            return;
        if (size >= 0 && size < IconSizes.Length)
            Icon.Size(IconSizes[size], IconSizes[size]);
        else
            Icon.Object.ActiveSelf = false;
    }

    private Label? LabelOf(PopupProperty property) => property switch
    {
        PopupProperty.Header => Header,
        PopupProperty.Text01 => Text01,
        PopupProperty.Text02 => Text02,
        PopupProperty.Toggle => ToggleText,
        PopupProperty.AcceptButton => Accept?.Text,
        PopupProperty.AdditionalButton => Additional?.Text,
        _ => null,
    };

    private Button? ButtonOf(PopupProperty property) => property switch
    {
        PopupProperty.AcceptButton => Accept?.Button,
        PopupProperty.CancelButton => Cancel,
        PopupProperty.AdditionalButton => Additional?.Button,
        _ => null,
    };
}
