using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>
/// A field to write in. Selecting it begins an edit; Enter, Escape or selecting something else ends it. While it is written
/// in, the keys are its own.
/// </summary>
public sealed class TextEntry : Selectable, IDragBegin, IDrag, ISubmit
{
    const float Blink = .5f, DoubleClick = .4f;

    readonly TextEdit edit = new();
    readonly KeyRepeat repeat = new();
    string before = "";
    string? masked;
    float sinceBlink;
    double lastPress = double.NegativeInfinity;
    long beganAt;

    /// <summary>Shows the text; its own text is overwritten.</summary>
    public Label? label;

    /// <summary>Seen while there is no text.</summary>
    public Graphic? placeholder;

    public bool isPassword;

    /// <summary>Takes only what the label can draw, for texts that are shown elsewhere.</summary>
    public bool onlyDrawable;
    public Color caretColor = Color.Black;
    public Color selectionColor = new(.35f, .55f, .85f, .5f);

    /// <summary>After every change, whoever made it.</summary>
    public GameEvent<string> Changed = new();

    /// <summary>After every edit, also a cancelled one.</summary>
    public GameEvent<string> EndEdit = new();

    /// <summary>Enter, before the edit ends.</summary>
    public GameEvent<string> Submitted = new();
    public GameEvent<string> Selected = new();

    [Authored]
    public string Text
    {
        get => edit.Text;
        set
        {
            if (edit.Text == (value ?? "")) return;
            edit.Set(value ?? "");
            if (!isCreated) return;   // read from a file: nobody has changed it
            Show();
            Changed.Invoke(edit.Text);
        }
    }

    /// <summary>Most characters; 0 is no limit.</summary>
    [Authored] public int CharacterLimit { get => edit.Limit; set => edit.Limit = value; }

    /// <summary>Enter then begins a new line, and Control with Enter submits.</summary>
    [Authored] public bool MultiLine { get => edit.IsMultiLine; set => edit.IsMultiLine = value; }

    public bool IsEditing { get; private set; }

    /// <summary>Escape ended the last edit, and the text from before it is back. Holds until the next edit.</summary>
    public bool WasCancelled { get; private set; }

    public int Caret => edit.Caret;
    public string Selection => edit.Selection;

    public void SelectAll() => SelectRange(0, Text.Length);
    public void MoveToEnd() => SelectRange(Text.Length, Text.Length);

    /// <summary>The caret stands at the end.</summary>
    public void SelectRange(int start, int end)
    {
        edit.Select(start, end);
        Show();
    }

    // ---- Beginning and ending ----

    public void BeginEdit()
    {
        if (IsEditing || !IsInteractable) return;
        IsEditing = true;
        WasCancelled = false;
        before = Text;
        beganAt = Time.Frame;
        EventSystem.Current.TypingIn = this;
        SelectAll();
    }

    public void StopEdit(bool cancel = false)
    {
        if (!IsEditing) return;
        IsEditing = false;
        WasCancelled = cancel;
        GameLoop.Current.Input.TextArea = null;
        edit.MoveTo(edit.Caret, false);
        if (cancel) Text = before;
        Show();
        EndEdit.Invoke(Text);
    }

    public override void OnSelect(UiEvent? data)
    {
        BeginEdit();
        Selected.Invoke(Text);
    }

    public override void OnDeselect(UiEvent? data) => StopEdit();
    public void OnSubmit(UiEvent? data) => BeginEdit();

    protected internal override void OnActivated()
    {
        base.OnActivated();
        Show();
    }

    protected internal override void OnDeactivated()
    {
        StopEdit();
        if (EventSystem.Current.TypingIn == this) EventSystem.Current.TypingIn = null;
        base.OnDeactivated();
    }

    // ---- Pointer ----

    public override void OnPointerDown(UiEvent? data)
    {
        base.OnPointerDown(data);
        if (data is null || data.Button != PointerButton.Left || !IsInteractable) return;
        Select();
        BeginEdit();
        int place = PlaceUnder(data);
        if (Time.RealNow - lastPress < DoubleClick && place >= edit.Start && place <= edit.End) edit.SelectWord(place);
        else edit.MoveTo(place, ShiftIsDown);
        lastPress = Time.RealNow;
        Show();
    }

    public void OnDragBegin(UiEvent? data) { }   // taking it keeps the drag from a scroll view above

    public void OnDrag(UiEvent? data)
    {
        if (!IsEditing || data is null) return;
        edit.MoveTo(PlaceUnder(data), true);
        Show();
    }

    int PlaceUnder(UiEvent data) => label.Live() is { } shown ? shown.CharacterAt(shown.Object.ToLocal(data.World)) : 0;

    // ---- Keys ----

    static InputState Input => GameLoop.Current.Input;
    static bool ShiftIsDown => Input.Keys.WasHeld(Key.LeftShift) || Input.Keys.WasHeld(Key.RightShift);

    static bool CommandIsDown =>
        Input.Keys.WasHeld(Key.LeftControl) || Input.Keys.WasHeld(Key.RightControl) || Input.Keys.WasHeld(Key.LeftCommand) || Input.Keys.WasHeld(Key.RightCommand);

    protected internal override void Tick()
    {
        if (!IsEditing)
        {
            // Only now, so that the Enter or Escape that ended the edit did nothing else in its frame.
            if (EventSystem.Current.TypingIn == this) EventSystem.Current.TypingIn = null;
            return;
        }
        if (!IsInteractable)
        {
            StopEdit();
            return;
        }
        if (Time.Frame != beganAt) Read();   // the key that selected the field is not meant for it
        if (!IsEditing) return;
        sinceBlink += Time.RealDelta;
        ShowMarks();
        Input.TextArea = CaretOnSurface();
    }

    void Read()
    {
        if (Input.Text != "") Change(static e => e.Insert(Input.Text));   // before the Enter that may come in the same frame
        Change(static e => e.ReadKeys());
    }

    /// <summary>Shows and tells what has changed.</summary>
    void Change(Action<TextEntry> action)
    {
        string text = edit.Text;
        int caret = edit.Caret, anchor = edit.Anchor;
        action(this);
        if (!IsEditing) return;
        if (text != edit.Text || caret != edit.Caret || anchor != edit.Anchor || Input.Composition != shownComposition) Show();
        if (text != edit.Text) Changed.Invoke(edit.Text);
    }

    void ReadKeys()
    {
        if (Input.Composition != "") return;
        foreach (var (key, action) in Actions)
            if (IsEditing && repeat.Fires(key, Input.Keys)) action(this);
        if (CommandIsDown)
            foreach (var (key, action) in Commands)
                if (IsEditing && Input.Keys.WasPressed(key)) action(this);
        if (IsEditing && Input.Pad is { } pad) Leave(pad);
    }

    static readonly (Key Key, Action<TextEntry> Do)[] Actions =
    [
        (Key.Left, static e => e.edit.Move(-1, CommandIsDown, ShiftIsDown)),
        (Key.Right, static e => e.edit.Move(1, CommandIsDown, ShiftIsDown)),
        (Key.Up, static e => e.MoveLine(-1)),
        (Key.Down, static e => e.MoveLine(1)),
        (Key.Home, static e => e.edit.MoveToEdge(-1, CommandIsDown, ShiftIsDown)),
        (Key.End, static e => e.edit.MoveToEdge(1, CommandIsDown, ShiftIsDown)),
        (Key.Backspace, static e => e.edit.Erase(-1, CommandIsDown)),
        (Key.Delete, static e => e.edit.Erase(1, CommandIsDown)),
        (Key.Enter, static e => e.Enter()),
        (Key.KeypadEnter, static e => e.Enter()),
        (Key.Escape, static e => e.StopEdit(cancel: true)),
    ];

    static readonly (Key Key, Action<TextEntry> Do)[] Commands =
    [
        (Key.A, static e => e.edit.Select(0, e.Text.Length)),
        (Key.C, static e => e.Copy()),
        (Key.X, static e => { if (e.Copy()) e.edit.Insert(""); }),
        (Key.V, static e => e.Insert(GameLoop.Current.Host.ClipboardText)),
    ];

    void Insert(string text)
    {
        if (onlyDrawable && label.Live() is { } shown && (text = shown.TextStyle.Drawable(text)) == "") return;   // what is selected stays
        edit.Insert(text);
    }

    /// <summary>Passwords stay where they are.</summary>
    bool Copy()
    {
        if (isPassword || edit.Start == edit.End) return false;
        GameLoop.Current.Host.ClipboardText = edit.Selection;
        return true;
    }

    void Enter()
    {
        if (MultiLine && !CommandIsDown)
        {
            edit.Insert("\n");
            return;
        }
        if (EventSystem.Current.HoldsClicks) return;
        Submitted.Invoke(Text);
        if (!string.IsNullOrWhiteSpace(Text)) StopEdit();   // who presses once too often has still everything to write
    }

    /// <summary>Out of a single line it leads to the neighbour.</summary>
    void MoveLine(int lines)
    {
        if (MultiLine && label.Live() is { } shown) edit.MoveTo(shown.CharacterBeside(edit.Caret, lines), ShiftIsDown);
        else Leave(lines < 0 ? MoveDirection.Up : MoveDirection.Down);
    }

    void Leave(Gamepad pad)
    {
        if (pad.Buttons.WasPressed(PadButton.Up)) Leave(MoveDirection.Up);
        else if (pad.Buttons.WasPressed(PadButton.Down)) Leave(MoveDirection.Down);
        else if (pad.Buttons.WasPressed(PadButton.Left)) Leave(MoveDirection.Left);
        else if (pad.Buttons.WasPressed(PadButton.Right)) Leave(MoveDirection.Right);
    }

    void Leave(MoveDirection direction)
    {
        if (FindNeighbour(direction) is { IsInteractable: true } neighbour) neighbour.Select();
    }

    // ---- Showing ----

    string shownComposition = "";

    /// <summary>The text with what is being composed, or dots, and the caret in sight.</summary>
    void Show()
    {
        sinceBlink = 0;
        if (label.Live() is not { } shown) return;
        shownComposition = IsEditing ? Input.Composition : "";
        if (isPassword && masked?.Length != Text.Length) masked = new string('•', Text.Length);
        string text = isPassword ? masked! : Text;   // just made
        shown.RichText = false;
        shown.Wrap = MultiLine;
        shown.Text = shownComposition == "" ? text : string.Concat(text.AsSpan(0, edit.Start), shownComposition, text.AsSpan(edit.End));
        if (placeholder.Live() is { } hint) hint.Enabled = shown.Text == "";
        ShowMarks();
    }

    void ShowMarks()
    {
        if (label.Live() is not { } shown) return;
        bool isComposing = shownComposition != "";
        int underlineEnd = edit.Start + shownComposition.Length;
        bool showsCaret = IsEditing && sinceBlink % (2 * Blink) < Blink;
        int caret = isComposing ? underlineEnd : IsEditing ? edit.Caret : 0;   // at rest the beginning is in sight
        var (start, end) = IsEditing && !isComposing ? (edit.Start, edit.End) : (0, 0);
        if (shown.Marks is { } now && now.ShowsCaret == showsCaret && now.Caret == caret && now.SelectionStart == start && now.SelectionEnd == end
            && now.UnderlineEnd == (isComposing ? underlineEnd : 0) && now.SelectionColor == selectionColor && now.CaretColor == caretColor) return;
        shown.Marks = new EntryMarks
        {
            Caret = caret, ShowsCaret = showsCaret, CaretColor = caretColor,
            SelectionStart = start, SelectionEnd = end, SelectionColor = selectionColor,
            UnderlineStart = isComposing ? edit.Start : 0, UnderlineEnd = isComposing ? underlineEnd : 0,
        };
    }

    /// <summary>Where an input method shows its candidates.</summary>
    (Vector2, Vector2)? CaretOnSurface()
    {
        if (label.Live() is not { } shown) return (Vector2.Zero, Vector2.One);
        var renderer = GameLoop.Current.Renderer;
        foreach (ref readonly var entry in renderer.Entries)
        {
            if (entry.Drawable != shown) continue;
            var (min, max) = shown.CaretBox;
            var view = renderer.ViewOf(entry.Stratum);
            Vector2 a = view.ToPixels(shown.Object.ToWorld(min)), b = view.ToPixels(shown.Object.ToWorld(max));
            return (Vector2.Min(a, b), Vector2.Max(a, b));
        }
        return (Vector2.Zero, Vector2.One);
    }
}

/// <summary>A held key acts again and again, as elsewhere on the player's desktop.</summary>
sealed class KeyRepeat
{
    const float First = .4f, Next = .035f;

    Key held;
    float left;

    public bool Fires(Key key, Buttons<Key> keys)
    {
        if (keys.WasPressed(key))
        {
            (held, left) = (key, First);
            return true;
        }
        if (held != key || !keys.IsDown(key)) return false;
        left -= Time.RealDelta;
        if (left > 0) return false;
        left = Math.Max(left + Next, 0);
        return true;
    }
}
