/*
 * Runs a dialogue stage inside a TestGame, so that a test can play talks as a player would, with
 * pointer and keys. The constructor fills the asset table, sets the screen and the texts and only
 * then builds the stage. Playing goes on from there: it begins a talk and waits until its first
 * line stands in the panel. Time passes only in the frames that the methods here run, mostly 0.05
 * seconds each, so an action includes the wait that its effect needs.
 */
using MorvaneWorld.Content;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Dialogues;

namespace MorvaneWorld.Tests.Content.Dialogues;

/// <summary>A dialogue stage with a pointer, for the game's talks and for those that a test writes.</summary>
public sealed class TalkGame : IDisposable
{
    private readonly TestGame game = new();

    public TalkGame(IStoryScene[]? scenes = null, Action<Container>? install = null, Action<AssetTable>? add = null)
    {
        var assets = Feature.AllAssets();
        add?.Invoke(assets);
        Array.ForEach(scenes ?? [], scene => scene.AddTo(assets));
        Host.Screen.Resize(1125, 2436);
        // The callback joins the terms of a test's own scenes to those of the game, so lines
        // written for one test are found in each language too.
        Texts = Texts.Read(Path.Combine(AppContext.BaseDirectory, "data", "texts"), code =>
            StoryScenes.All.Concat(scenes ?? []).SelectMany(scene => scene.Terms).Select(entry => (entry.Term, entry.Text.In(code))));
        Host.KeptOnRestart.Add(typeof(Texts), Texts);
        Stage = new DialogStage(assets, install);
    }

    public Host Host => game.Host;

    public DialogStage Stage { get; }

    public Texts Texts { get; }

    public DialogPanel Panel => Host.Scenes.Find<DialogPanel>()!;

    /// <summary>
    /// Empty while there is no panel, so Play can poll it before the first line appears.
    /// </summary>
    public string Line => Host.Scenes.Find<DialogPanel>()?.MessageLabelCopy.PlainText ?? "";

    public IEnumerable<string> Answers => Panel.OfferedResponses.Select(button => button.ResponseLabel.PlainText);

    public IEnumerable<string> Problems => game.Log.Where(entry => entry.Level != LogLevel.Info).Select(entry => entry.ToString());

    public static TalkGame Playing(TalkScript talk, int height, float widening = 1)
    {
        var game = new TalkGame([talk]);
        game.Host.Screen.Resize(1125, height, widening);
        return game.Play(talk);
    }

    public static TalkGame Playing(TalkScript talk, params TalkScript[] included) => new TalkGame([talk, .. included]).Play(talk);

    private TalkGame Play(TalkScript talk)
    {
        Stage.Begin(talk);
        Until(() => Line.Length > 0);
        Wait(0.8f);
        return this;
    }

    public SceneObject Person(string slug) => Host.Scenes.AllObjects().Single(one => one.Name == slug + "(Clone)");

    public void Frame() => game.Frame(0.05);

    /// <summary>
    /// The quotient is cut to whole frames: 0.12 seconds run 2 frames, and less than 0.05 seconds
    /// runs none.
    /// </summary>
    public void Wait(float seconds) => game.Frames((int)(seconds / 0.05f), 0.05);

    /// <summary>The game's time stands still while something loads.</summary>
    public void Until(Func<bool> happened)
    {
        var assets = Stage.Services.Resolve<Platform.IAddressablesManager>();
        for (var frames = 0; !happened(); frames++)
        {
            Assert.True(frames < 2000, $"It never comes to that. {string.Join('\n', Problems)}");
            Frame();
            // Frames of length zero let the loading go on without moving the game's clock, and
            // they do not count towards the limit of 2000.
            if (assets.IsBusy)
                TestWait.Until(() => !assets.IsBusy, () => game.Frame(0));
        }
    }

    /// <summary>Clicks into the picture, and waits until the next line can be skipped.</summary>
    public void Tap() => Click(new(560, 1800));

    public void Choose(string answer)
    {
        // Reads the panel at once, so a talk must already be showing one when an answer is chosen.
        Until(() => Answers.Contains(answer));
        Wait(0.4f);
        Click(Panel.OfferedResponses.Single(button => button.ResponseLabel.PlainText == answer).Rect.ScreenRect.Center);
        Wait(0.5f);
    }

    public void Click(Vector2 place, float holdSeconds = 0.05f)
    {
        Host.Input.PressPointer(place);
        Wait(holdSeconds);
        Host.Input.ReleasePointer(place);
        Wait(0.7f);
    }

    public void Press(Key key)
    {
        Host.Input.PressKey(key);
        Host.Input.ReleaseKey(key);
        Wait(0.75f);
    }

    public void Dispose() => game.Dispose();
}
