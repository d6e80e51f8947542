namespace MorvaneWorld.Items;

/// <summary>The tags that UI elements may have.</summary>
public sealed record UITagsManager(IReadOnlyList<string> UITags)
{
    public const string Map = "Map";
    public const string Menu = "Menu";
    public const string Fight = "Fight";
    public const string Bomb = "Bomb";
}

/// <summary>A UI element that can be hidden together with all others of its tag, by the setting "HideUITags".</summary>
public abstract class UITagBasedObject : Component
{
    [Inject] private IGameSettingsProvider? gameSettings = null;

    public string UITag { get; set; } = "";

    private void Construct(SignalBus signalBus) => Own(signalBus.Subscribe<HideUITagsChanged>(Refresh));

    /// <summary>Always true before the settings are loaded.</summary>
    public bool ShouldBeVisible() => gameSettings?.HideUITags() is not { } hidden || !hidden.Get().Contains(UITag);

    public abstract void Refresh();

    protected override void OnStarted() => Refresh();
}

/// <summary>Hides its element by transparency, so that it can still be clicked.</summary>
public sealed class UITagBasedCanvasGroup : UITagBasedObject
{
    public override void Refresh() => Object.Require<CanvasGroup>().Alpha = ShouldBeVisible() ? 1f : 0f;
}

/// <summary>Hides its element by deactivating it.</summary>
public class UITagBasedGameObject : UITagBasedObject
{
    /// <summary>The object to hide. Null hides this one, which still receives signals while it is inactive.</summary>
    public SceneObject? Target { get; set; }

    public override void Refresh()
    {
        if (UITag.Length > 0)
            (Target ?? Object).ActiveSelf = ShouldBeVisible();
    }
}
