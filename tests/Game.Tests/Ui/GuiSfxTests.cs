/*
 * Checks which sounds the listeners on a widget play for press, release and click, and how a
 * tagged sound is started and stopped for its owner. The audio game is set up with numbered groups
 * of sounds and one event per tag, named after the tag. The constructor subscribes to
 * PlayAudioSignal and writes id and sound into heard, which Hear compares after calling a
 * listener's three pointer methods directly. State set on the shared widget carries over to the
 * next check, so the order of the steps matters.
 */
using MorvaneWorld.Tests.Game.Audio;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class GuiSfxTests : IDisposable
{
    // One sound per entry of a set, so that the played sound identifies the entry.
    private const AudioEventTag Click = AudioEventTag.GlobalSelect;
    private const AudioEventTag Down = AudioEventTag.AlchemyCraft;
    private const AudioEventTag Up = AudioEventTag.AlchemyDropItem;
    private const AudioEventTag BackClick = AudioEventTag.GlobalDeselect;
    private const AudioEventTag BackDown = AudioEventTag.CoinsAdd;
    private const AudioEventTag BackUp = AudioEventTag.CoinsPay;
    private const AudioEventTag Disabled = AudioEventTag.CombatWarning;

    /// <summary>
    /// The sets are given as click, down, up, while Hear triggers down, up, click.
    /// </summary>
    private static readonly TouchSounds Normal = new([Click], [Down], [Up]);
    private static readonly TouchSounds Back = new([BackClick], [BackDown], [BackUp]);
    private static readonly TouchSounds Off = new([Disabled], [Disabled], [Disabled]);

    /// <summary>
    /// Group 0 is entered twice. A plain listener has to play Normal, so the first entry wins over
    /// the later one with Off.
    /// </summary>
    private readonly AudioGame game = new(
        [
            new GuiSfxBase(0, Normal), new GuiSfxButton(1, Normal, Off), new GuiSfxToggle(2, Normal, Back, Off),
            new GuiSfxSlot(3, Normal, Off), new GuiSfxPrepSlot(4, Normal, Off, Back), new GuiSfxBase(0, Off),
        ],
        [.. Enum.GetValues<AudioEventTag>().Select(tag => new AudioEventTagPair(tag, new SimplifiedAudioEvent(tag.ToString(), AudioGame.Clip())))]);

    private readonly List<string> heard = [];
    private readonly RectTransform rect = new();

    public GuiSfxTests() => game.Signals.Subscribe<PlayAudioSignal>(signal => heard.Add($"{signal.Id}:{signal.PlayableAudio.BaseId}"));

    public void Dispose() => game.Dispose();

    private sealed class Slot : Component, IGuiSfxToggle, IGuiSfxSelectable
    {
        public bool IsToggled { get; set; }

        public bool IsSelected { get; set; }

        public bool IsFaded { get; set; }
    }

    /// <summary>
    /// Expects the sounds in the order down, up, click. An empty expected list means that the
    /// listener must stay silent. The pointer methods get null because the listeners do not need
    /// the event data here.
    /// </summary>
    private void Hear(GuiSfxListener listener, params AudioEventTag[] expected)
    {
        heard.Clear();
        game.Scope.Inject(listener);
        listener.OnPointerDown(null!);
        listener.OnPointerUp(null!);
        listener.OnPointerClick(null!);
        Assert.Equal(expected.Select(tag => $"{listener.GroupId}:{tag}"), heard);
    }

    [Fact]
    public void Widget_sounds_depend_on_group_and_state()
    {
        var widget = new SceneObject("widget", rect);
        var toggle = widget.Add<Toggle>();
        var button = widget.Add<Button>();
        var slot = widget.Add<Slot>();

        Hear(widget.Add(new GuiSfxListener()), Down, Up, Click);
        // Group 1 exists but holds button sounds, which a plain listener does not play. Group 77
        // does not exist. Both give silence instead of an error.
        Hear(widget.Add(new GuiSfxListener { GroupId = 1 }));
        Hear(widget.Add(new GuiSfxListener { GroupId = 77 }));

        var buttonListener = widget.Add(new GuiSfxButtonListener { GroupId = 1 });
        Hear(buttonListener, Down, Up, Click);
        button.Interactable = false;
        Hear(buttonListener, Disabled, Disabled, Disabled);
        // The override beats the button's own Interactable, which is still false.
        buttonListener.OverriddenInteractable = true;
        Hear(buttonListener, Down, Up, Click);

        var toggleListener = widget.Add(new GuiSfxToggleListener { GroupId = 2 });
        toggle.SetQuietly(true);
        // Press and release use the set of the current state, the click uses the opposite one. A
        // toggle that is off at release and on at the click thus plays Down, Up, Click, all from
        // Normal.
        Hear(toggleListener, BackDown, BackUp, Click);
        toggle.SetQuietly(false);
        Hear(toggleListener, Down, Up, BackClick);

        var slotListener = widget.Add(new GuiSfxSlotListener { GroupId = 3 });
        // IsToggled is still false, and for a slot that means the disabled sounds.
        Hear(slotListener, Disabled, Disabled, Disabled);
        slot.IsToggled = true;
        Hear(slotListener, Down, Up, Click);

        var choice = widget.Add(new GuiSfxPrepSlotListener { GroupId = 4 });
        Hear(choice, BackDown, BackUp, BackClick);
        slot.IsSelected = true;
        Hear(choice, Down, Up, Click);
        // IsSelected stays true here, so fading takes precedence over the selection.
        slot.IsFaded = true;
        Hear(choice, Disabled, Disabled, Disabled);
    }

    [Fact]
    public void Sound_tag_plays_and_stops_for_its_owner()
    {
        game.Signals.Fire(new PlayAudioFromTagSignal(this, AudioEventTag.Win));
        // The id joins the tag and the owner's hash code, which keeps the same tag apart for
        // different owners.
        Assert.Equal([$"Win*{GetHashCode()}:Win"], heard);
        // Playback does not start with the signal itself, so some time has to pass before the
        // sound is counted.
        game.Pass(0.05);
        Assert.Single(game.Playing);
        game.Signals.Fire(new StopAudioFromTagSignal(this, AudioEventTag.Win));
        Assert.Empty(game.Playing);
    }
}
