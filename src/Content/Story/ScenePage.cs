using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Story;

/// <summary>
/// The common part of the gallery pages for dialogues, investigations and comics: the background, and buttons for language, gender and time
/// of day.
/// </summary>
internal static class ScenePage
{
    private static readonly TimeOfDay[] Hours = [TimeOfDay.Sunset, TimeOfDay.Night, TimeOfDay.Sunrise, TimeOfDay.Day];

    /// <param name="restart">Called immediately, after each change, and shortly after a mechanic has ended.</param>
    public static void Open(DialogStage stage, string? background, Action restart)
    {
        var texts = GameTexts.Load();
        var look = background is null ? null : Places.All[background].Copy().Require<PlaceLook>();
        var hour = 0;
        look?.Set(Hours[hour], WeatherControl.SelWeather.Default);
        stage.Services.Signals.Subscribe<SetShadowProjectorTargetSignal>(shadow =>
            look?.ShadowTarget = shadow.Target.Object.GetComponent<CustomShadowProjectorTarget>()?.Target ?? shadow.Target);
        stage.Services.Signals.Subscribe<EnviroMechanicEnded>(() => Tween.Call(1.2f, restart));

        Template buttons = () =>
        {
            var row = Row(0,
                QuietButton("EN/DE").OnClick(() => Change(() => texts.Choose(texts.Languages.First(other => other != texts.Current)))),
                QuietButton("M/F").OnClick(() => Change(() => stage.Gender = stage.Gender == Gender.Male ? Gender.Female : Gender.Male)));
            if (look is not null)
                row.Holds(QuietButton("Hour").OnClick(() => look.Set(Hours[++hour % Hours.Length], WeatherControl.SelWeather.Default)));
            return Canvas("Scene options", CanvasOrder.EnviroHud, row.Fit().Fade(0.6f).Pin(Anchor.TopRight, -20, -20)).Object;
        };
        buttons.Copy(container: stage.Services);
        restart();

        void Change(Action change)
        {
            change();
            stage.Facts = new();
            restart();
        }
    }
}
