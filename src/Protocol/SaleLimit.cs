namespace MorvaneWorld.Protocol;

/// <summary>Players sell for a limited amount of gold a day.</summary>
public static class SaleLimit
{
    /// <summary>How many items are sold at the most: those beyond the limit would be given away.</summary>
    public static int MaxAmount(int goldLeft, int price) => (goldLeft - 1) / price + 1;
}
