using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Enviro;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Every talk by its name. It starts again when it ends and keeps its facts, so that later answers can be tried.</summary>
public sealed class DialoguePages : GalleryEntry
{
    private static readonly TimeOfDay[] Hours = [TimeOfDay.Sunset, TimeOfDay.Night, TimeOfDay.Sunrise, TimeOfDay.Day];

    private readonly TalkScript talk;
    private DialogStage? stage;

    public DialoguePages() : this(DemoTalks.Crossing, "dialogue")
    {
    }

    private DialoguePages(TalkScript talk, string name) => (this.talk, Name) = (talk, name);

    public override string Name { get; }

    public override string About => $"A talk with {talk.Speaker.Slug}; buttons change language, gender and hour";

    public override bool IsReady => stage is { HasStarted: true };

    protected override IEnumerable<GalleryEntry> Entries =>
        StoryScenes.All.OfType<TalkScript>().Select(each => new DialoguePages(each, each.Name)).Prepend(this);

    public override void Open()
    {
        var played = stage = new DialogStage(Feature.AllAssets());
        var (texts, look, hour) = (GameTexts.Load(), Places.All[talk.Background].Copy().Require<PlaceLook>(), 0);
        look.Set(Hours[hour], WeatherControl.SelWeather.Default);
        played.Services.Signals.Subscribe<SetShadowProjectorTargetSignal>(shadow => look.ShadowTarget = shadow.Target);
        played.Services.Signals.Subscribe<EnviroMechanicEnded>(() => Tween.Call(1.2f, Restart));

        Template buttons = () => Canvas("Talk options", CanvasOrder.EnviroHud, Row(0,
            QuietButton("EN/DE").OnClick(() => Change(() => texts.Choose(texts.Languages.First(other => other != texts.Current)))),
            QuietButton("M/F").OnClick(() => Change(() => played.Gender = played.Gender == Gender.Male ? Gender.Female : Gender.Male)),
            QuietButton("Hour").OnClick(() => look.Set(Hours[++hour % Hours.Length], WeatherControl.SelWeather.Default)))
            .Fit().Fade(0.6f).Pin(Anchor.TopRight, -20, -20)).Object;
        buttons.Copy(container: played.Services);
        Restart();

        void Restart() => played.Begin(talk);

        void Change(Action change)
        {
            change();
            played.Facts = new();
            Restart();
        }
    }
}
