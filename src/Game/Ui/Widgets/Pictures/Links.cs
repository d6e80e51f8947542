namespace MorvaneWorld.Ui;

/// <summary>Opens the links in the text beside it. A link contains either an index or an address.</summary>
public sealed class OpenHyperlinks : Component, IPointerClick
{
    private readonly Dictionary<string, string> urlLookup = [];
    [Inject] private SignalBus signalBus = null!;

    public void AddIndexedLink(int index, string url) => urlLookup[index.ToString(System.Globalization.CultureInfo.InvariantCulture)] = url;

    public void Clear() => urlLookup.Clear();

    public void OnPointerClick(PointerEvent pointer)
    {
        if (GetComponent<Label>()?.LinkAt(pointer.Position) is { } link)
            signalBus.OpenPage(urlLookup.GetValueOrDefault(link, link));
    }

    protected override void OnCreated() => Object.Require<Label>().TakesPointer = true;
}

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
