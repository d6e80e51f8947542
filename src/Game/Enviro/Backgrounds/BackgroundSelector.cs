namespace MorvaneWorld.Enviro;

/// <summary>The scenes that developers can force. Bound only in developer mode.</summary>
public sealed record BackgroundChoices(IReadOnlyList<string> SceneNames)
{
    public string Forced { get; set; } = BackgroundSelector.DEFAULT_OPTION;
}

/// <summary>Developer tool: forces one background for all 3D encounters.</summary>
public sealed class BackgroundSelector : OptionSelector<string>
{
    public const string DEFAULT_OPTION = "Default Background";

    [Inject] private SignalBus signalBus = null!;
    private BackgroundChoices? choices;

    protected override void OnConfirmed()
    {
        choices!.Forced = Hovered;
        signalBus.SafeFire(new ChangeForcedBackgroundSignal(Hovered));
    }

    private void Construct(BackgroundChoices? offered = null)
    {
        choices = offered;
        Object.ActiveSelf = choices is not null;
        Set([.. choices?.SceneNames ?? [], DEFAULT_OPTION], choices?.Forced);
    }
}
