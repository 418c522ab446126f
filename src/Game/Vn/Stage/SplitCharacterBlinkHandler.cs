namespace Fallowmere.Vn;

/// <summary>Closes both eyes for a moment, now and then.</summary>
public sealed class SplitCharacterBlinkHandler : Component
{
    const float ShortestRest = 2.55f, LongestRest = 5;
    const float LidTime = .05f, HalfTime = .1f;

    public bool WillBlink = true;

    /// <summary>Ends of the sprites' names: the open eyes that blink, then the lids on their way, then closed.</summary>
    public List<string> open = [], halfway = [];
    public string closed = "";

    SplitCharacter? character;

    protected override void OnStarted()
    {
        character = Object.Need<SplitCharacter>();
        StartRoutine(BlinkTimingTask([.. halfway, closed], Show, CheckBlinkValid));
    }

    /// <summary>Both eyes are open alike. Laughing ones are closed already.</summary>
    public bool CheckBlinkValid() => WillBlink && character is not null
        && Ending("LEye") is { } left && left == Ending("REye") && open.Contains(left);

    /// <summary>For everybody who has eyes.</summary>
    /// <param name="lids">What the eyes show one after the other, closed ones last.</param>
    /// <param name="show">Called with each of them, and with an empty one for open eyes.</param>
    public static IEnumerator<Wait> BlinkTimingTask(string[] lids, Action<string> show, Func<bool>? canBlink = null)
    {
        while (true)
        {
            yield return Wait.Seconds(ShortestRest + Chance.Looks.NextSingle() * (LongestRest - ShortestRest));
            if (canBlink?.Invoke() == false) continue;
            for (int i = 0; i < lids.Length; i++)
            {
                show(lids[i]);
                yield return Wait.Seconds(i == lids.Length - 2 ? HalfTime : LidTime);
            }
            show("");
        }
    }

    void Show(string ending)
    {
        var picture = character!.Picture;   // the routine begins with it
        picture.ShowForNow("LEye", ending == "" ? null : picture.Load("eye-L" + ending));
        picture.ShowForNow("REye", ending == "" ? null : picture.Load("eye-R" + ending));
    }

    /// <summary>"01" of "eye-L01" and, looking aside, of "eye-L01R".</summary>
    string? Ending(string part)
    {
        string sprite = character!.Picture.SpriteOf(part).TrimEnd('L', 'R');   // asked for with it only
        int at = sprite.LastIndexOf('0');
        return at < 0 ? null : sprite[at..];
    }
}
