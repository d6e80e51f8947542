namespace MorvaneWorld.ShopKeeper;

/// <summary>Provides one remark about a curiosity per session, in the order of the list.</summary>
public sealed class CuriosLinesProvider(ShopKeeperLines lines, IPersistentDataController preferences) : ILinesProvider
{
    private const string NextKey = "ShopKeeperNextCuriosity";

    private bool used;

    public int Priority => 40;

    public ShopConversationData? GetLine(bool saveUsed)
    {
        if (used || lines.Curios.Count == 0)
            return null;
        var index = (int)((uint)preferences.GetInt(NextKey) % lines.Curios.Count);
        if (saveUsed)
        {
            used = true;
            preferences.SaveKey(NextKey, index + 1);
        }

        return new(lines.Curios[index]);
    }
}
