namespace MorvaneWorld.Ui;

/// <summary>A popup in the running game.</summary>
public abstract class PopupWindow<T> : AnimatedWindow<T>
    where T : PopupTemplateContent
{
    public required PopupView View { get; init; }

    public override bool Close()
    {
        if (IsShownNow && !IsClosingNow)
            Data?.OnClose?.Invoke();
        return base.Close();
    }

    protected override void OnInitialized() => View.Initialize();

    protected override void LoadData(T data)
    {
        View.SetContent(data);
        base.LoadData(data);
    }

    protected override void CleanUp() => View.Clear();

    protected override void OnUpdate()
    {
        if (IsShownNow && !IsClosingNow)
            EnterKey.Press(View.Accept?.Button);
    }
}

/// <summary>A question with two answers.</summary>
public sealed class SimplePopupTemplate : PopupWindow<SimplePopupTemplate.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A message with a title.</summary>
public sealed class TitleDescriptionButtonPopupTemplateWindow : PopupWindow<TitleDescriptionButtonPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A message with a picture.</summary>
public sealed class ImageDescriptionOneButtonPopupTemplateWindow : PopupWindow<ImageDescriptionOneButtonPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>Explains what a permission is for, and asks.</summary>
public sealed class PermissionPopupTemplate : PopupWindow<PermissionPopupTemplate.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A picture with words, which goes when the player touches anything.</summary>
public sealed class ImagePopupTemplateWindow : PopupWindow<ImagePopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A long text that scrolls.</summary>
public sealed class ImageScrollingTextPopupTemplateWindow : PopupWindow<ImageScrollingTextPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A decision that cannot be taken back: the player has to tick that they know it.</summary>
public sealed class CrucialDecisionPopupTemplateWindow : PopupWindow<CrucialDecisionPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}
