using System.Numerics;
using System.Text;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>Hears what a <see cref="Writer"/> on its object or above is doing.</summary>
public interface IWriterListener
{
    /// <summary>A character has appeared in the normal course; not when the player has the line completed.</summary>
    void OnGlyph(char character);
}

/// <summary>
/// Writes a line into a label, character by character, and does what the tags in it say. The whole line is laid out from the
/// beginning, so that no word jumps to the next row while it appears.
/// </summary>
public sealed class Writer : Component
{
    const string Punctuation = ".,?!:;)…。，、？！：；）";
    const string FlashTemplate = "Vn/Flash";

    public Label? targetTextObject;

    IWriterListener[] listeners = [];
    List<TextTagToken> tokens = [];
    Routine? writing;
    float? lineSpeed, tagSpeed, tagPause;
    float allowance;
    int shown;
    bool inputFlag, exitFlag;

    /// <summary>From the first character to the last wait.</summary>
    public bool IsWriting => writing is { IsDone: false, IsStopped: false };

    /// <summary>For the player to go on.</summary>
    public bool IsWaitingForInput { get; private set; }

    /// <summary>Characters are appearing.</summary>
    public bool IsTyping => IsWriting && !IsWaitingForInput;

    Label Text => targetTextObject ??= Object.Need<Label>();

    static bool Skips => VNManager.Instance is { IsSkipping: true } or { IsInstantSkip: true };

    protected override void OnCreated() => listeners = [.. Object.GetAllInChildren<Component>(includeInactive: true).OfType<IWriterListener>()];

    protected override void OnDeactivated() => Stop();

    /// <summary>Ends the line before it, which then never completes.</summary>
    /// <param name="speed">Characters a second; null as the player has set it.</param>
    /// <param name="done">When the line is written and, if it waits, the player goes on.</param>
    public void Write(string text, bool clear, bool waitForInput, float? speed, Action? done)
    {
        Stop();
        if (clear) Clear();
        tokens = TextTagParser.Tokenize(text);
        if (waitForInput) tokens.Add(new(TokenType.WaitForInputNoClear));
        (lineSpeed, tagSpeed, tagPause, allowance) = (speed, null, null, Time.Delta);
        inputFlag = exitFlag = false;
        writing = StartRoutine(Run(done));
    }

    /// <summary>Leaves the text as it is. The line does not complete.</summary>
    public void Stop()
    {
        writing?.Stop();
        writing = null;
        IsWaitingForInput = false;
    }

    public void Clear()
    {
        Text.Text = "";
        shown = 0;
    }

    /// <summary>The player wants to go on: completes what is being typed, or ends the wait.</summary>
    public void OnNextLineEvent() => inputFlag = true;

    IEnumerator<Wait> Run(Action? done)
    {
        LayOut(0);
        for (int i = 0; i < tokens.Count && !exitFlag; i++)
        {
            var token = tokens[i];
            if (token.Type == TokenType.Words) yield return Wait.For(Type(token.Text));
            else if (token.Type == TokenType.Wait) yield return Wait.For(Rest(token.Number(0, 1, 1)));
            else if (token.Type is TokenType.WaitForInputNoClear or TokenType.WaitForInputAndClear) yield return Wait.For(WaitForInput());
            else Apply(token);
            if (EndsPage(token)) LayOut(i + 1);
        }
        writing = null;
        done?.Invoke();
    }

    static bool EndsPage(TextTagToken token) => token.Type is TokenType.Clear or TokenType.WaitForInputAndClear;

    /// <summary>Sets all that will appear up to the next clearing, still unseen.</summary>
    void LayOut(int from)
    {
        if (from > 0) Clear();
        var page = new StringBuilder(Text.Text);
        for (int i = 0; i < tokens.Count && (i < from || !EndsPage(tokens[i])); i++)
            page.Append(tokens[i].Type != TokenType.Words ? tokens[i].Markup : i >= from ? tokens[i].Text : "");   // styles go on after a clearing
        Text.VisibleCharacters = shown;
        Text.Text = page.ToString();
    }

    IEnumerator<Wait> Type(string words)
    {
        for (int i = 0; i < words.Length; i++)
        {
            Text.VisibleCharacters = ++shown;
            if (inputFlag) continue;
            foreach (var listener in listeners) listener.OnGlyph(words[i]);
            allowance -= Cost(words, i);
            while (allowance < 0 && !inputFlag)
            {
                yield return Wait.Frame;
                allowance += Time.Delta;
            }
        }
    }

    /// <summary>Seconds until the next character. After the last one of the words there is nothing to pause before.</summary>
    float Cost(string words, int index)
    {
        float speed = tagSpeed ?? lineSpeed ?? ReadingSettings.TextSpeed, interval = speed > 0 ? 1 / speed : 0;
        if (index + 1 == words.Length || !Punctuation.Contains(words[index])) return interval;
        float pause = Skips ? 0 : tagPause ?? ReadingSettings.PunctuationPause;
        return pause > 0 ? pause + interval : 0;
    }

    IEnumerator<Wait> Rest(float seconds)
    {
        for (float left = Skips ? 0 : seconds; left > 0 && !inputFlag; left -= Time.Delta) yield return Wait.Frame;
    }

    IEnumerator<Wait> WaitForInput()
    {
        inputFlag = false;   // that one has completed the line
        IsWaitingForInput = true;
        while (!inputFlag) yield return Wait.Frame;
        IsWaitingForInput = inputFlag = false;
    }

    void Apply(TextTagToken token)
    {
        switch (token.Type)
        {
            case TokenType.WaitOnPunctuationStart: tagPause = token.Number(0, ReadingSettings.PunctuationPause); break;
            case TokenType.WaitOnPunctuationEnd: tagPause = null; break;
            case TokenType.SpeedStart: tagSpeed = token.Values.Length == 0 ? null : token.Number(0, 0); break;
            case TokenType.SpeedEnd: tagSpeed = null; break;
            case TokenType.Exit: exitFlag = true; break;
            case TokenType.Message: Flowchart.BroadcastPlotwickMessage(token.Text); break;
            case TokenType.VerticalPunch: Shake(token, Vector2.UnitY); break;
            case TokenType.HorizontalPunch: Shake(token, Vector2.UnitX); break;
            case TokenType.Punch: Shake(token, Vector2.One); break;
            case TokenType.Flash: Flash(token.Number(0, .2f)); break;
            case TokenType.Audio: SoundService.Instance?.PlaySFX(token.Text); break;
            case TokenType.AudioLoop: SoundService.Instance?.PlayLoopingSound(token.Text); break;
            case TokenType.AudioPause: SoundService.Instance?.PauseLoopingSound(token.Text); break;
            case TokenType.AudioStop: SoundService.Instance?.StopLoopingSound(token.Text); break;
        }
    }

    /// <summary>The picture, not the words that are being read.</summary>
    static void Shake(TextTagToken token, Vector2 direction)
    {
        if (!Skips) ShakeCamera.Shake(direction * token.Number(0, 10) / Canvas.UnitsPerWorld, token.Number(1, .5f));
    }

    static void Flash(float seconds)
    {
        if (Skips || Resources.Load<SceneObject>(FlashTemplate)?.Copy(active: true) is not { } flash) return;
        var group = flash.Need<CanvasGroup>();
        Tween.Run(flash, seconds * 2, time => group.Alpha = 1 - MathF.Abs(time * 2 - 1)).Eased(Ease.Linear).Then(flash.Destroy);
    }
}
