namespace MorvaneWorld.Ui;

/// <summary>Base of popup windows.</summary>
public abstract class WeakMapPopupTemplateWindowVersion<T> : AnimatedWindow<T>
    where T : PopupTemplateContent
{
    public required WeakMapPopupTemplate Core { get; init; }

    public override bool Close()
    {
        if (IsShownNow && !IsClosingNow)
            Data?.OnClose?.Invoke();
        return base.Close();
    }

    protected override void OnInitialized() => Core.Initialize();

    protected override void LoadData(T data)
    {
        Core.SetContent(data);
        Core.SetMainAnswer(isCancel: data.LosesSomething);
        base.LoadData(data);
    }

    protected override void CleanUp() => Core.Clear();
}

/// <summary>A question with two buttons.</summary>
public sealed class SimplePopupTemplate : WeakMapPopupTemplateWindowVersion<SimplePopupTemplate.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A message with a title.</summary>
public sealed class TitleDescriptionButtonPopupTemplateWindow
    : WeakMapPopupTemplateWindowVersion<TitleDescriptionButtonPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A message with an image.</summary>
public sealed class ImageDescriptionOneButtonPopupTemplateWindow
    : WeakMapPopupTemplateWindowVersion<ImageDescriptionOneButtonPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>Explains a permission and asks for it.</summary>
public sealed class PermissionPopupTemplate : WeakMapPopupTemplateWindowVersion<PermissionPopupTemplate.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>An image with a text, closed by any touch.</summary>
public sealed class ImagePopupTemplateWindow : WeakMapPopupTemplateWindowVersion<ImagePopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A long, scrollable text.</summary>
public sealed class ImageScrollingTextPopupTemplateWindow : WeakMapPopupTemplateWindowVersion<ImageScrollingTextPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent;
}

/// <summary>A decision that cannot be undone, with a checkbox for confirmation.</summary>
public sealed class CrucialDecisionPopupTemplateWindow : WeakMapPopupTemplateWindowVersion<CrucialDecisionPopupTemplateWindow.Content>
{
    public sealed class Content : PopupTemplateContent
    {
        public Content() => LosesSomething = true;
    }
}
