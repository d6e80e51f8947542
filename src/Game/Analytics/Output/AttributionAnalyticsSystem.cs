/*
 * Turns purchases and attribution events into lines of its own file, with all values as text. It
 * holds no state besides the file.
 */
using System.Globalization;

namespace MorvaneWorld.Analytics;

/// <summary>Writes store purchases and milestones. A purchase's receipt, signature and transaction id are left out.</summary>
public sealed class AttributionAnalyticsSystem(AnalyticsFile file)
    : IAnalyticsSystem, IHandleEvent<BusinessEvent>, IHandleEvent<AFDedicatedEvent>
{
    /// <summary>
    /// G7 hides the float's rounding error, and the invariant culture keeps the decimal point: 4.99
    /// becomes "4.99" in any locale.
    /// </summary>
    public void HandleEvent(BusinessEvent eventInstance) => file.Add(
        "purchase",
        ("price", eventInstance.Amount.ToString("G7", CultureInfo.InvariantCulture)),
        ("currency", eventInstance.Currency),
        ("af_content_type", eventInstance.ItemType),
        ("af_content_id", eventInstance.ItemId));

    public void HandleEvent(AFDedicatedEvent eventInstance) =>
        file.Add(eventInstance.Name, eventInstance.Data.Select(entry => KeyValuePair.Create(entry.Key, (object?)entry.Value)));

    public void Flush() => file.Flush();

    public void ResetData() => file.Delete();
}
