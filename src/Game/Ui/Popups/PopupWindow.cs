namespace MorvaneWorld.Ui;

/// <summary>Base of popup windows.</summary>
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

/// <summary>A question with two buttons.</summary>
public sealed class SimplePopupTemplate : PopupWindow<SimplePopupTemplate.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A message with a title.</summary>
public sealed class TitleDescriptionButtonPopupTemplateWindow : PopupWindow<TitleDescriptionButtonPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A message with an image.</summary>
public sealed class ImageDescriptionOneButtonPopupTemplateWindow : PopupWindow<ImageDescriptionOneButtonPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>Explains a permission and asks for it.</summary>
public sealed class PermissionPopupTemplate : PopupWindow<PermissionPopupTemplate.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>An image with a text, closed by any touch.</summary>
public sealed class ImagePopupTemplateWindow : PopupWindow<ImagePopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A long, scrollable text.</summary>
public sealed class ImageScrollingTextPopupTemplateWindow : PopupWindow<ImageScrollingTextPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A decision that cannot be undone, with a checkbox for confirmation.</summary>
public sealed class CrucialDecisionPopupTemplateWindow : PopupWindow<CrucialDecisionPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}
