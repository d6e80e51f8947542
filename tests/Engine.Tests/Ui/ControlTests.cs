/*
 * Checks how buttons, toggles, sliders, scroll views and text fields respond to pointer, keys and
 * clipboard. Each test builds a small tree in page.Show, sends input through the page or directly
 * to Host.Input, and compares what the handlers wrote into the shared list. Input sent directly to
 * the host takes effect when a frame runs, so several events can be put into one frame. Where a
 * test waits some frames before a click, the wait matters: a control that has just appeared under
 * the pointer ignores clicks for a moment.
 */
using MorvaneWorld.Engine.Ui;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Engine.Ui;

public sealed class ControlTests : IDisposable
{
    private readonly UiPage page = new();
    private readonly List<string> heard = [];

    public void Dispose() => page.Dispose();

    /// <summary>
    /// Puts the control on an element with an image, which is what the pointer hits, and returns
    /// the control itself so that handlers can be chained. The size must be given here because a
    /// bare control has no content to take it from.
    /// </summary>
    private T Control<T>(T control, float width = 200, float height = 50)
        where T : Control => Element<Image>("Control").With(control).Size(width, height).GetComponent<T>()!;

    [Fact]
    public void Click_presses_the_front_button_only_if_released_on_it()
    {
        Button back = null!, front = null!;
        // Later children of a stack lie in front. The front button is 200 by 50, centred on one of
        // 300 by 100, so the two share their middle but the corners belong to the back button
        // alone.
        page.Show(() => Stack(
            Control(back = new Button(), 300, 100).OnClick(() => heard.Add("back")),
            Control(front = new Button()).OnClick(() => heard.Add("front"))).Size(300, 100));

        page.Click(front);
        page.Press(front.Rect.ScreenRect.Center);
        Assert.Equal(ControlState.Pressed, front.State);
        // Five pixels from the corner is on the back button and outside the front one. The release
        // there must click neither: not the front one, which it missed, nor the back one, which
        // was not pressed.
        page.Move(back.Rect.ScreenRect.Min + new Vector2(5));
        page.Release();
        Assert.Equal(["front"], heard);
        Assert.Equal(ControlState.Normal, front.State);

        // Without its image the front button can't be hit, so a click at the same place falls
        // through to the back one.
        front.Object.Require<Image>().TakesPointer = false;
        page.Click(front);
        Assert.Equal(["front", "back"], heard);

        back.Interactable = false;
        page.Click(back);
        Assert.Equal(2, heard.Count);
        Assert.Equal(ControlState.Disabled, back.State);
    }

    [Fact]
    public void Press_does_nothing_if_the_window_loses_the_focus_before_its_release()
    {
        Button button = null!;
        page.Show(() => Control(button = new Button(), 300, 100).OnClick(() => heard.Add("pressed")));
        page.Press(button.Rect.ScreenRect.Center);
        // Cancelling stands for the loss of focus. The release that follows has no press to belong
        // to, and the next full click must work as usual.
        page.Host.Input.CancelAll();
        page.Game.Frame();
        Assert.NotEqual(ControlState.Pressed, button.State);
        page.Release();
        Assert.Empty(heard);

        page.Click(button);
        Assert.Equal(["pressed"], heard);
    }

    [Fact]
    public void Second_click_of_a_double_click_does_not_reach_a_window_opened_by_the_first()
    {
        Button open = null!, accept = null!;
        UiCanvas popup = null!;
        page.Show(() => Stack(
            Control(open = new Button()).OnClick(() => popup.Enabled = true),
            Canvas("Popup", 1, Control(accept = new Button()).OnClick(Accept)).Out(out popup)).Size(200, 50));
        // The popup is built enabled and hidden afterwards, so that opening it is a real change
        // from hidden to shown.
        popup.Enabled = false;

        page.Click(open);
        // The popup has just appeared in front of the first button, so this click is dropped.
        // After 20 frames the same click counts.
        page.Click(accept);
        Assert.Empty(heard);
        page.Game.Frames(20);
        page.Click(accept);
        // It was closed and opened again by this click.
        page.Click(accept);
        Assert.Equal(["accepted"], heard);
        page.Game.Frames(20);
        page.Click(accept);
        Assert.Equal(["accepted", "accepted"], heard);

        void Accept()
        {
            heard.Add("accepted");
            // Closing and opening again within the handler starts the time to react anew, although
            // no frame was rendered in between. The click that follows is therefore dropped and
            // the list keeps one entry until another 20 frames have passed.
            popup.Enabled = false;
            popup.Enabled = true;
        }
    }

    [Fact]
    public void Button_that_replaces_another_takes_no_click_at_once()
    {
        Button next = null!, answer = null!;
        page.Show(() => Stack(
            Control(next = new Button()).OnClick(Replace), Control(answer = new Button()).OnClick(() => heard.Add("answer"))).Size(200, 50));
        answer.Object.ActiveSelf = false;

        page.Click(next);
        // Ten frames are too few and the click is dropped. That click must not start the wait
        // again, or the ten frames after it would not be enough either.
        page.Game.Frames(10);
        page.Click(answer);
        Assert.Empty(heard);
        page.Game.Frames(10);
        page.Click(answer);
        Assert.Equal(["answer"], heard);

        void Replace()
        {
            next.Object.ActiveSelf = false;
            answer.Object.ActiveSelf = true;
        }
    }

    /// <param name="frameTime">In seconds.</param>
    /// <param name="frames">Number of frames after the one that replaces the button, including the one that reads the click.</param>
    [Theory]
    [InlineData(0.04, 8, 0)]
    [InlineData(0.04, 9, 1)]
    [InlineData(0.5, 3, 0)]
    [InlineData(0.5, 4, 1)]
    public void Slow_frames_neither_use_up_the_time_to_react_nor_prolong_it(double frameTime, int frames, int expected)
    {
        Button next = null!, answer = null!;
        // The button that answers lies behind the other and is uncovered when that one is hidden,
        // without moving or being activated itself.
        page.Show(() => Stack(
            Control(answer = new Button()).OnClick(() => heard.Add("answer")),
            Control(next = new Button()).OnClick(() => next.Object.ActiveSelf = false)).Size(200, 50));

        page.Click(next);
        // One frame is left out because the frame below, which reads the press, is part of the
        // number too.
        page.Game.Frames(frames - 1, frameTime);
        page.Host.Input.PressPointer(page.Host.Input.PointerPosition);
        page.Game.Frame(frameTime);
        page.Release();
        Assert.Equal(expected, heard.Count);
    }

    [Fact]
    public void Parent_groups_control_input_and_pointer_separately()
    {
        Button below = null!, above = null!;
        CanvasGroup group = null!;
        page.Show(() => Stack(
            Control(below = new Button()).OnClick(() => heard.Add("below")),
            Element<CanvasGroup>("Group", Control(above = new Button()).OnClick(() => heard.Add("above")).Stretch()).Stretch()
                .Out(out group)).Size(200, 50));

        // The three properties act separately. An alpha of 0 hides the group but leaves it
        // clickable. Without TakesInput its button does nothing, yet still keeps the click from
        // the one below. Only without BlocksPointer does the pointer pass through.
        group.Alpha = 0f;
        page.Click(above);
        group.TakesInput = false;
        page.Click(above);
        Assert.Equal(["above"], heard);
        group.BlocksPointer = false;
        // What appears under a resting pointer can be clicked after a moment.
        page.Game.Frames(20);
        page.Click(above);
        Assert.Equal(["above", "below"], heard);
    }

    [Fact]
    public void Toggle_group_has_one_selection_and_SetQuietly_raises_no_event()
    {
        var group = new ToggleGroup();
        Toggle first = null!, second = null!;
        page.Show(() => Column(0, Control(first = new Toggle()), Control(second = new Toggle())).Size(200, 100));
        first.Changed += on => heard.Add($"1 {on}");
        second.Changed += on => heard.Add($"2 {on}");
        // Setting the first toggle quietly and joining both to the group must raise no event, so
        // the list is still empty when the clicks begin.
        first.SetQuietly(true);
        first.Group = group;
        second.Group = group;
        Assert.Empty(heard);

        page.Click(second);
        // The second click would turn the selected toggle off, but the group requires a selection,
        // so nothing is raised. The toggle that loses the selection reports before the one that
        // gains it.
        page.Click(second);
        Assert.True(second.IsOn && !first.IsOn);
        Assert.Equal(["1 False", "2 True"], heard);

        group.AllowsNoSelection = true;
        page.Click(second);
        Assert.Null(group.Active);
    }

    /// <param name="movement">In pixels of the display.</param>
    /// <param name="step">Pixels of the screen for each of them: more in a small window.</param>
    [Theory]
    [InlineData(10, 1, true)]
    [InlineData(10, 3.3f, true)]
    [InlineData(14, 1, false)]
    [InlineData(14, 3.3f, false)]
    public void Trembling_hand_clicks_in_a_list_and_does_not_drag_it(float movement, float step, bool isClick)
    {
        page.Host.Screen.MouseStep = step;
        var clicks = 0;
        ScrollView view = null!;
        page.Show(() =>
        {
            // The row is 900 high in a view of 400, so there is something to scroll, and it fills
            // the view, so the press lands on its button.
            var row = Element<Button>("Row").With(new Image()).OnClick(() => clicks++).Size(200, 900).Pin(Anchor.Top);
            return Element<Image>("View", row).With(new ScrollView { Content = row.Rect }.Out(out view)).Size(200, 400);
        });
        var middle = view.Rect.ScreenRect.Center;
        page.Press(middle);
        page.Move(middle + new Vector2(0, movement * step));
        // While the button is held there must be no click in either case; what the release does
        // depends on whether a drag began.
        Assert.Equal((isClick, 0), (!view.IsDragging, clicks));
        page.Release();
        Assert.Equal(isClick ? 1 : 0, clicks);
    }

    [Fact]
    public void Scroll_view_follows_the_finger_with_inertia_and_springs_back()
    {
        ScrollView view = null!;
        page.Show(() =>
        {
            // The anchors stretch the content over the width of the view and fix its top edge.
            // AnchoredPosition.Y is therefore 0 at the start of the list and grows as it scrolls
            // down. The fifty spaces make it 2000 high.
            var content = Column(0).Fit(width: false);
            content.Rect.AnchorMin = Anchor.TopLeft;
            content.Rect.AnchorMax = Anchor.TopRight;
            content.Rect.Pivot = Anchor.Top;
            content.Rect.SizeDelta = Vector2.Zero;
            content.Rect.AnchoredPosition = Vector2.Zero;
            for (var i = 0; i < 50; i++)
                content.Holds(Space(40));
            view = Element<Image>("View", content).With(new ScrollView { Content = content.Rect }).Size(200, 400).GetComponent<ScrollView>()!;
            return view;
        });
        Assert.Equal(1f, view.VerticalPosition);
        var middle = view.Rect.ScreenRect.Center;

        page.Press(middle);
        // The finger moves up by 150 in ten steps. The content may lag behind by what it took to
        // recognise the drag, hence the wide tolerance of 31 around 120.
        for (var i = 1; i <= 10; i++)
            page.Move(middle + new Vector2(0, i * 15));
        Assert.Equal(150 - 30, view.Content!.AnchoredPosition.Y, 31f);
        page.Release();
        var released = view.Content.AnchoredPosition.Y;
        page.Game.Frames(20);
        Assert.True(view.Content.AnchoredPosition.Y > released + 50, "it stopped when the finger left it");

        // Position 1 is the top. Pulling down by 200 from there goes beyond the edge, where the
        // content follows by part of the way, between 50 and 150. After the release it springs
        // back to 0.
        view.VerticalPosition = 1f;
        page.Press(middle);
        page.Move(middle - new Vector2(0, 30));
        page.Move(middle - new Vector2(0, 200));
        Assert.InRange(view.Content.AnchoredPosition.Y, -150, -50);
        page.Release();
        page.Game.Frames(60);
        Assert.Equal(0f, view.Content.AnchoredPosition.Y, 0.6f);

        // Listeners must be able to tell the direction of scrolling.
        var speed = 0f;
        view.Scrolled += _ => speed = view.Velocity.Y;
        // A turn of -1 scrolls down, so the speed seen by the listener must be positive in the
        // first frame already. The movement then ends one WheelStep from the top.
        page.Host.Input.TurnWheel(-1);
        page.Game.Frame();
        Assert.True(speed > 0f);
        page.Game.Frames(30);
        Assert.Equal(view.WheelStep, view.Content.AnchoredPosition.Y, 1f);
        // Position 0 is the bottom: 2000 of content less 400 of view leaves 1600 to scroll.
        view.VerticalPosition = 0f;
        Assert.Equal(50 * 40 - 400, view.Content.AnchoredPosition.Y, 0.1f);
    }

    [Fact]
    public void Text_field_filled_before_layout_shows_the_start_of_its_text()
    {
        TextField field = null!;
        page.Show(() =>
        {
            field = Control(new TextField { Label = Label("", new TextStyle()).OneLine() });
            field.Label!.Overflowing = TextOverflow.Visible;
            field.Label.Rect.AnchorMin = field.Label.Rect.AnchorMax = field.Label.Rect.Pivot = Anchor.TopLeft;
            // With no width even a short text lies outside the field, and a caret at its end asks
            // for scrolling. Once the field is 500 wide that offset has to be taken back.
            field.Rect.Width = 0;
            return field.Holds(field.Label);
        });
        field.Text = "Aldra";
        field.Caret = 5;
        field.Rect.Width = 500;
        page.Frame();
        Assert.Equal(0, field.Label!.Rect.AnchoredPosition.X);

        // Thirty words make 179 characters, too many for the width, so the label moves left to
        // show the caret. The short text that replaces them must reset the offset at once, without
        // a frame in between.
        field.Text = string.Join(' ', Enumerable.Repeat("Aldra", 30));
        field.Caret = field.Text.Length;
        Assert.True(field.Label.Rect.AnchoredPosition.X < 0);
        field.Text = "Orvik";
        Assert.Equal(0, field.Label.Rect.AnchoredPosition.X);
    }

    [Fact]
    public void Modifier_key_counts_although_it_is_released_within_a_slow_frame()
    {
        TextField field = null!;
        page.Show(() =>
        {
            field = Control(new TextField { Label = Label("", new TextStyle()) });
            return field.Holds(field.Label);
        });
        page.Click(field);
        page.Type("wrong");

        // Control is pressed and released before a frame reads the keys. The A must still count as
        // Ctrl+A, which selects "wrong" so that the next text replaces it; otherwise the field
        // would hold both words or a stray character.
        foreach (var key in (Key[])[Key.LeftControl, Key.A])
            page.Host.Input.PressKey(key);
        page.Host.Input.ReleaseKey(Key.LeftControl);
        page.Type("right");
        Assert.Equal("right", field.Text);
    }

    /// <summary>A large file that was pasted by mistake must not stop the game.</summary>
    [Fact]
    public void Text_field_accepts_what_fits_and_keeps_the_selection_if_nothing_does()
    {
        TextField field = null!;
        page.Show(() =>
        {
            // A filter returns the character to insert, which may differ from the typed one, or
            // '\0' to drop it.
            field = Control(new TextField { Label = Label("", new TextStyle()), MaxLength = 8, Filter = typed => char.IsAscii(typed) ? typed : '\0' });
            return field.Holds(field.Label);
        });
        page.Click(field);
        field.Text = "Wanderer";
        // The field is full at 8 characters. The filter drops all of the Cyrillic text, so the
        // selection must stay as it was. "Al" proves that it did, since without a selection there
        // would be no room for it.
        field.SelectAll();
        page.Type("Жук");
        Assert.Equal("Wanderer", field.Text);
        page.Type("Al");
        // The first letter is Cyrillic and is dropped, "rik " brings "Al" to 6 characters, and two
        // of the five million x fill the field to 8. The caret ends behind them.
        page.Host.Input.Clipboard.Text = "дrik " + new string('x', 5_000_000);
        page.Type("", Key.LeftControl, Key.V);
        Assert.Equal(("Alrik xx", 8), (field.Text, field.Caret));
    }

    [Fact]
    public void Text_field_handles_text_keys_and_clipboard()
    {
        TextField field = null!;
        page.Show(() =>
        {
            field = Control(new TextField { Label = Label("", new TextStyle()), MaxLength = 12 });
            return field.Holds(field.Label);
        });
        field.Changed += text => heard.Add(text);
        field.Submitted += text => heard.Add($"sent {text}");

        page.Click(field);
        Assert.True(page.Host.Input.TextHasFocus);
        page.Type("Aldrá b");
        // Ctrl+Left moves the caret from 7 to 6, the start of the word "b". The three characters
        // typed there put it at 9.
        page.Type("", Key.LeftControl, Key.Left);
        page.Type("de ");
        Assert.Equal("Aldrá de b", field.Text);
        Assert.Equal(9, field.Caret);

        // Shift+Home selects the 9 characters before the caret, and cutting moves them to the
        // clipboard.
        page.Type("", Key.LeftShift, Key.Home);
        page.Type("", Key.LeftControl, Key.X);
        Assert.Equal("b", field.Text);
        Assert.Equal("Aldrá de ", page.Host.Input.Clipboard.Text);
        page.Type("", Key.LeftControl, Key.V);
        // The first paste gives 10 characters. The second has room for two up to the limit of 12,
        // so "Al" is inserted at the caret, before the "b".
        page.Type("", Key.LeftControl, Key.V);
        Assert.Equal("Aldrá de Alb", field.Text);

        // Letters become upper case; the digit and the exclamation mark are dropped. What is typed
        // in one go raises Changed once, with the result.
        field.Filter = typed => char.IsLetter(typed) ? char.ToUpperInvariant(typed) : '\0';
        field.SetQuietly("");
        heard.Clear();
        page.Type("a1é!");
        page.Type("", Key.Return);
        Assert.Equal(["AÉ", "sent AÉ"], heard);
        // Return submits at once, but the field gives up the focus in the next frame. This leaves
        // a handler the chance to activate it again, as the one below does.
        Assert.True(page.Host.Input.TextHasFocus);
        page.Game.Frame();
        Assert.False(page.Host.Input.TextHasFocus);

        // A handler may activate the field again for the next line.
        field.Submitted += _ => field.Activate();
        page.Click(field);
        page.Type("", Key.Return);
        Assert.True(field.IsFocused);
    }

    [Fact]
    public void Tab_moves_the_focus_and_space_presses()
    {
        page.Show(() => Column(0,
            Control(new Button()).OnClick(() => heard.Add("1")),
            Control(new Button { Interactable = false }).OnClick(() => heard.Add("2")),
            Control(new Button()).OnClick(() => heard.Add("3"))).Size(200, 150));
        page.Type("", Key.Tab);
        page.Type("", Key.Space);
        page.Type("", Key.Tab);
        page.Type("", Key.Return);
        // Tab skips the disabled button in the middle and goes from the last control back to the
        // first, hence 1, 3, 1.
        page.Type("", Key.Tab);
        page.Type("", Key.Space);
        Assert.Equal(["1", "3", "1"], heard);
    }

    [Fact]
    public void Keys_operate_every_control_that_Tab_reaches()
    {
        var toggle = new Toggle();
        var slider = new Slider { Max = 4, WholeNumbers = true };
        page.Show(() => Column(0, Control(toggle), Control(slider)).Size(200, 100));
        page.Type("", Key.Tab);
        page.Type("", Key.Space);
        Assert.True(toggle.IsOn);
        page.Type("", Key.Return);
        Assert.False(toggle.IsOn);

        page.Type("", Key.Tab);
        // Three steps up and one down, sent with one call, must be applied one after another: 0,
        // 1, 2, 3, 2.
        page.Type("", Key.Right, Key.Right, Key.Right, Key.Left);
        Assert.Equal(2, slider.Value);
    }

    [Fact]
    public void Key_that_a_handler_marks_as_handled_does_not_stop_the_keys_after_it()
    {
        var slider = new Slider { Max = 4, WholeNumbers = true };
        var field = new TextField { Text = "abc" };
        page.Show(() => Column(0, Control(slider), Control(field)).Size(200, 100));
        // The handlers mark a key as handled while further keys wait in the same batch. Three
        // presses of Right must still give 3, and Left must still move the caret after Backspace.
        slider.Changed += _ => page.Host.Input.MarkHandled(Key.Right);
        field.Changed += _ => page.Host.Input.MarkHandled(Key.Backspace);
        page.Type("", Key.Tab);
        page.Type("", Key.Right, Key.Right, Key.Right);
        Assert.Equal(3, slider.Value);

        field.Activate();
        field.Caret = 3;
        page.Type("", Key.Backspace, Key.Left);
        Assert.Equal(("ab", 1), (field.Text, field.Caret));
    }

    [Fact]
    public void Arrow_keys_do_not_move_a_slider_behind_a_popup()
    {
        var slider = new Slider { Max = 4, WholeNumbers = true };
        UiCanvas popup = null!;
        page.Show(() => Stack(Control(slider), Canvas("Popup", 1, Control(new Button())).Out(out popup)).Size(200, 50));
        popup.Enabled = false;
        page.Type("", Key.Tab);
        page.Type("", Key.Right);
        // The slider was selected before the popup opened. The second Right must not reach it, so
        // its value stays at 1.
        popup.Enabled = true;
        page.Type("", Key.Right);
        Assert.Equal(1, slider.Value);
    }

    [Fact]
    public void Tab_scrolls_to_what_is_below_and_skips_hidden_pages()
    {
        var list = new ScrollView();
        page.Show(() =>
        {
            // The list shows 200 of its 400, so the second button starts out of sight and the
            // selection has to scroll to it. The other page begins at 300, outside the viewport,
            // which cuts at 200.
            var below = Control(new Button(), 200, 200).OnClick(() => heard.Add("below"));
            var rows = Column(0, Control(new Button(), 200, 200), below).Size(200, 400);
            list.Content = rows.Rect;
            var shownPage = Element<Image>("List", rows).With(list).Cut().Size(200, 200);
            var otherPage = Control(new Button(), 100, 50).OnClick(() => heard.Add("hidden")).Pin(Anchor.Left, 300);
            return Element<CanvasGroup>("Viewport", shownPage, otherPage).Cut().Size(200, 200);
        });
        page.Type("", Key.Tab, Key.Tab);
        Assert.NotEqual(1, list.VerticalPosition);
        page.Type("", Key.Return);
        // With two buttons in reach, two more Tabs come back to the same one. If the page outside
        // the viewport were reachable, they would end on the first button and nothing would be
        // heard.
        page.Type("", Key.Tab, Key.Tab);
        page.Type("", Key.Return);
        Assert.Equal(["below", "below"], heard);
    }

    [Fact]
    public void List_scrolls_a_row_out_from_under_its_heading_and_its_fade()
    {
        var list = new ScrollView { CoveredAbove = 80, CoveredBelow = 60 };
        var rows = Enumerable.Range(0, 8).Select(_ => Control(new Button(), 200, 100)).ToArray();
        page.Show(() =>
        {
            list.Content = Column(0).Holds(rows).Size(200, 800).Rect;
            return Element<Image>("List", list.Content.Object.Require<Column>()).With(list).Cut().Size(200, 400);
        });
        list.VerticalPosition = 1;
        var view = list.Rect.ScreenRect;
        // Row 3 spans 300 to 400 from the top and ends at the lower edge of the view. It has to
        // rise by 60 to clear the covered strip below. Row 1 then lies at 40 to 140, partly behind
        // the upper strip of 80, and the list has to scroll back by 40. UnitSize turns these units
        // into pixels.
        list.Reveal(rows[3].Rect, margin: 0);
        page.Frame();
        Assert.Equal(view.Y + 60 * page.Host.Ui.UnitSize, rows[3].Rect.ScreenRect.Y, tolerance: 1f);
        list.Reveal(rows[1].Rect, margin: 0);
        page.Frame();
        Assert.Equal(view.Top - 80 * page.Host.Ui.UnitSize, rows[1].Rect.ScreenRect.Top, tolerance: 1f);
    }

    [Fact]
    public void Key_that_selects_a_text_field_does_not_submit_it()
    {
        var field = new TextField();
        field.Submitted.Add(_ => heard.Add("submitted"));
        page.Show(() => Column(0, Control(new Button()).OnClick(field.Activate), Control(field)).Size(200, 100));
        page.Type("", Key.Tab);
        // The Return that presses the button also activates the field. The same key must not be
        // read again by the field as a submission.
        page.Type("", Key.Return);
        Assert.True(field.IsFocused);
        Assert.Empty(heard);
    }

    [Fact]
    public void Keyboard_focus_skips_what_is_invisible_or_covered_and_ends_with_its_canvas()
    {
        var group = new CanvasGroup();
        var button = new Button();
        page.Show(() => Column(
            0,
            Control(new Button()).With(new CanvasGroup { Alpha = 0 }),
            Control(new Button()).With(new CanvasGroup { BlocksPointer = false }),
            Stack(Control(new Button()), Control(button))).With(group).Size(200, 150));
        // A mouse that rests there does not hide the focus.
        page.Host.Input.MovePointer(button.Rect.ScreenRect.Center);
        page.Type("", Key.Tab);
        Assert.Equal((true, button.Object), (Host.Current.Ui.Focus.IsKeyboardFocus, Host.Current.Ui.Focus.Selected));
        Assert.Equal(ControlState.Selected, button.State);

        group.Alpha = 0;
        // An empty text sends no key and gives the focus the chance to notice that its control has
        // become invisible.
        page.Type("");
        Assert.Equal((false, null), (Host.Current.Ui.Focus.IsKeyboardFocus, Host.Current.Ui.Focus.Selected));
    }

    [Fact]
    public void A_focused_control_reports_no_state_while_it_is_destroyed()
    {
        var button = new Button();
        page.Show(() => Control(button).Size(200, 50));
        page.Type("", Key.Tab);
        // The handler is added after the Tab, so the change to the selected state is not in the
        // list. Losing the focus during destruction must not report another state.
        button.StateChanged += state => heard.Add(state.ToString());

        button.Object.DestroyNow();
        Assert.Null(Host.Current.Ui.Focus.Selected);
        Assert.Empty(heard);
    }

    [Fact]
    public void Return_does_not_press_a_selected_button_behind_a_popup()
    {
        UiCanvas popup = null!;
        page.Show(() => Stack(
            Control(new Button()).OnClick(() => heard.Add("pressed")),
            Canvas("Popup", 1, Control(new Button())).Out(out popup)).Size(200, 50));
        popup.Enabled = false;
        page.Type("", Key.Tab);
        page.Type("", Key.Return);
        Assert.Equal(["pressed"], heard);

        popup.Enabled = true;
        page.Type("", Key.Return);
        // The popup takes the Return from the button behind it and also ends that button's
        // selection.
        Assert.Equal((1, null), (heard.Count, Host.Current.Ui.Focus.Selected));
    }
}
