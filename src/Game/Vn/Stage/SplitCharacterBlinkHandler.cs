namespace Fallowmere.Vn;

/// <summary>Closes both eyes for a moment, now and then.</summary>
public sealed class SplitCharacterBlinkHandler : Component
{
    const float ShortestRest = 2.55f, LongestRest = 5;
    const float LidTime = .05f, HalfTime = .1f, ClosedTime = .05f;

    public bool WillBlink = true;

    /// <summary>Ends of the sprites' names: the open eyes that blink, then the lids on their way, then closed.</summary>
    public List<string> open = [], halfway = [];
    public string closed = "";

    SplitCharacter? character;

    protected override void OnStarted()
    {
        character = Object.Need<SplitCharacter>();
        StartRoutine(BlinkTimingTask());
    }

    /// <summary>Both eyes are open alike. Laughing ones are closed already.</summary>
    public bool CheckBlinkValid() => WillBlink && character is not null
        && Ending("LEye") is { } left && left == Ending("REye") && open.Contains(left);

    IEnumerator<Wait> BlinkTimingTask()
    {
        while (true)
        {
            yield return Wait.Seconds(ShortestRest + Chance.Looks.NextSingle() * (LongestRest - ShortestRest));
            if (!CheckBlinkValid()) continue;
            for (int i = 0; i < halfway.Count; i++)
            {
                Show(halfway[i]);
                yield return Wait.Seconds(i + 1 < halfway.Count ? LidTime : HalfTime);
            }
            Show(closed);
            yield return Wait.Seconds(ClosedTime);
            Show("");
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
