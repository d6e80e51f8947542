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
