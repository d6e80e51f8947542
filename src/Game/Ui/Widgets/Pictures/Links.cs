namespace MorvaneWorld.Ui;

/// <summary>Opens the links of the text beside it: by their number, or by the address that stands in the text itself.</summary>
public sealed class OpenHyperlinks : Component, IPointerClick
{
    private readonly Dictionary<string, string> urlLookup = [];
    private SignalBus signalBus = null!;

    public void AddIndexedLink(int index, string url) => urlLookup[index.ToString(System.Globalization.CultureInfo.InvariantCulture)] = url;

    public void Clear() => urlLookup.Clear();

    public void OnPointerClick(PointerEvent pointer)
    {
        if (GetComponent<Label>()?.LinkAt(pointer.Position) is { } link)
            signalBus.OpenPage(urlLookup.GetValueOrDefault(link, link));
    }

    protected override void OnCreated() => Object.Require<Label>().TakesPointer = true;

    private void Construct(SignalBus bus) => signalBus = bus;
}

/// <summary>A page that a button opens.</summary>
public sealed class LinkMono : Component
{
    private SignalBus signalBus = null!;

    public string Url { get; set; } = "";

    public void OpenLink()
    {
        if (Url.Length > 0)
            signalBus.OpenPage(Url);
    }

    /// <summary>The page for the player's language stands between the two parts.</summary>
    public void SetLocalizedLink(string prefix, string suffix) => Url = prefix + Texts.Translate("COMMON/REGION_TAG") + suffix;

    private void Construct(SignalBus bus) => signalBus = bus;
}
