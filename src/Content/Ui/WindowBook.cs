/*
 * Lists the windows with their templates and registers them in an asset table. AddTo stores each
 * template of the list under the address of its kind, then lets RewardWindows add entries of its
 * own.
 */
using MorvaneWorld.Content.Features;
using MorvaneWorld.Content.World;
using MorvaneWorld.Core;
using MorvaneWorld.Engine.Assets;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Ui;

/// <summary>Every window of the game: what it shows, and the template that it is made from. One line a window.</summary>
public static class WindowBook
{
    /// <summary>
    /// Built once, when the class is first used. AddTo registers templates from this list, so a new
    /// window needs an entry here.
    /// </summary>
    public static IReadOnlyList<WindowKind> All { get; } =
    [
        WindowKind.Of<MessageBoxContent>(MessageWindows.MessageBox),
        WindowKind.Of<LoginWindowContent>(SignInFeature.Window),
        WindowKind.Of<SettingsData>(SettingsTemplate.Build),
        WindowKind.Of<WeatherDetailsWindowData>(WeatherDetailsTemplate.Build),
        WindowKind.Of<FtuxOnboardingWindowData>(OnboardingTemplate.Build),
        WindowKind.Of<DownloadWindowData>(DownloadTemplate.Build),
        .. PopupWindows.All,
        .. RewardWindows.All,
        .. ItemWindows.All,
    ];

    public static void AddTo(AssetTable table)
    {
        foreach (var kind in All)
            table.AddTemplate(kind.Address, kind.Template);
        RewardWindows.AddTo(table);
    }
}
