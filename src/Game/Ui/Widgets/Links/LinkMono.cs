namespace MorvaneWorld.Ui;

/// <summary>Opens a page when its button is clicked.</summary>
public sealed class LinkMono : Component
{
    [Inject] private SignalBus signalBus = null!;

    public string Url { get; set; } = "";

    public void OpenLink()
    {
        if (Url.Length > 0)
            signalBus.OpenPage(Url);
    }

    /// <summary>Sets an address with the player's language between prefix and suffix.</summary>
    public void SetLocalizedLink(string prefix, string suffix) => Url = prefix + Texts.Translate("COMMON/REGION_TAG") + suffix;
}
