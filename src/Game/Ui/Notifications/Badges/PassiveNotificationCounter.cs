using System.Globalization;

namespace MorvaneWorld.Ui;

/// <summary>A number on an element. Hidden while it is 0.</summary>
public class PassiveNotificationCounter : Component
{
    private const int MaxShown = 99;

    /// <summary>The background, which is the parent of the number.</summary>
    public required Component Background { get; init; }

    public required Label Text { get; init; }

    public void OnUpdate(Branch<ClaimNotification>? branch) => Show(branch?.GetChildrenCount() ?? 0);

    public void Show(int count)
    {
        Background.Object.ActiveSelf = count > 0;
        Text.Text = count > MaxShown ? $"{MaxShown}+" : count.ToString(CultureInfo.InvariantCulture);
    }
}
