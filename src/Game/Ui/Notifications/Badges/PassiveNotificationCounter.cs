using System.Globalization;

namespace MorvaneWorld.Ui;

/// <summary>A small number on something; without marks it is not there.</summary>
public class PassiveNotificationCounter : Component
{
    private const int Most = 99;

    /// <summary>Holds the number.</summary>
    public required Component Background { get; init; }

    public required Label Text { get; init; }

    public void OnUpdate(Branch<ClaimNotification>? branch) => Show(branch?.GetChildrenCount() ?? 0);

    public void Show(int count)
    {
        Background.Object.ActiveSelf = count > 0;
        Text.Text = count > Most ? $"{Most}+" : count.ToString(CultureInfo.InvariantCulture);
    }
}
