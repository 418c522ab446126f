using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Town;

/// <summary>
/// Something in a place that answers its button: it sounds, and says a word or is turned to its other side. Who has seen them all is remembered
/// for it.
/// </summary>
public sealed class InteractableObjectsHandler : Component
{
    const float Pops = .25f, Stays = .9f, Fades = .4f;
    const string Seen = "104";

    public string sound = "";

    /// <summary>Comes up out of the thing.</summary>
    public SceneObject? word;

    /// <summary>Seen from one tap until the next, and until the squire has slept.</summary>
    public SceneObject? turned;

    /// <summary>Under this name the day remembers which side is up. Without a button, the thing only shows what another one has set.</summary>
    public string prefToSet = "";

    /// <summary>The day must have remembered this before a tap does anything.</summary>
    public string prefToCheck = "";

    /// <summary>Otherwise it stays turned until the squire has slept.</summary>
    public bool canToggleOff = true;

    /// <summary>Account-wide variable that tells of this one.</summary>
    public string isPlayedKey = "";

    Routine? answer;

    static Dictionary<string, bool> Sides => PlayerDataContainer.Needed.animPrefsList;

    protected override void OnActivated()
    {
        if (turned is null) return;
        Listen(TownController.Instance?.OnProcessNewDay, _ => ShowSide());
        ShowSide();
    }

    void ShowSide() => turned?.SetActive(Sides.GetValueOrDefault(prefToSet));

    public void Touch()
    {
        if (answer is { IsDone: false, IsStopped: false } || CircleMaskHandler.Instance is { Mask: true }) return;
        if (prefToCheck != "" && !Sides.GetValueOrDefault(prefToCheck) || !canToggleOff && turned is { ActiveSelf: true }) return;
        SoundService.Instance?.PlaySFX(sound, playConcurrently: false);
        if (word is not null) answer = StartRoutine(Answer(word));
        if (turned is not null)
        {
            Sides[prefToSet] = !turned.ActiveSelf;
            ShowSide();
        }
        if (isPlayedKey == "" || GameUtility.GetGameData() is not { } record || record.GetGlobalVariable(isPlayedKey) == Seen) return;
        record.SetGlobalVariable(isPlayedKey, Seen);
        if (FarmableItemDataContainer.Instance?.IsAllClickAnimationUnlocked() == true) AchievementService.Instance?.UnlockAchievement(Seen);
        GameStateManager.Instance?.PersistGameData();
    }

    protected override void OnDeactivated() => word?.SetActive(false);

    static IEnumerator<Wait> Answer(SceneObject word)
    {
        var group = word.Get<CanvasGroup>() ?? word.Add<CanvasGroup>();
        word.SetActive(true);
        group.Alpha = 1;
        word.LocalScale = Vector2.Zero;
        Tween.Scale(word, Vector2.One, Pops).Eased(Ease.OutBack);
        yield return Wait.Seconds(Pops + Stays);
        Tween.Value(word, 1, 0, Fades, alpha => group.Alpha = alpha);
        yield return Wait.Seconds(Fades);
        word.SetActive(false);
    }
}

/// <summary>There at certain times of day only: fireflies, sunbeams, a burning lamp.</summary>
public sealed class TimedPresence : TimedLocationObject
{
    public bool morning, afternoon, evening;

    /// <summary>Instead of times of day: from one hour to before another one.</summary>
    public Vector2 hours;

    /// <summary>On these days only, as the calendar counts: "1/24".</summary>
    public List<string> days = [];

    public override void LoadSprite(DayStatuses time)
    {
        var now = TownController.Instance?.CurrentDateTime;
        bool isDay = days.Count == 0 || now is not null && days.Contains($"{now.GetMonthPlain()}/{now.GetDayPlain()}");
        Object.SetActive(isDay && (hours == default ? At(time, morning, afternoon, evening) : now?.Hour >= hours.X && now.Hour < hours.Y));
    }
}

/// <summary>Stands in a place when the squire owns something of its class.</summary>
public sealed class KeptThing : TimedLocationObject
{
    public int itemClass;

    public override void LoadSprite(DayStatuses time) => Object.SetActive(InventoryDataContainer.Instance?.m_Items.Exists(stack => stack.GetItem()?.item_class == itemClass) == true);
}

/// <summary>
/// How large people are in a place. All are drawn equally tall, and the nearer to the viewer one stands, that is the lower, the larger
/// he is. Those who stand below this object are given their size once.
/// </summary>
public sealed class PlaceDepth : Component
{
    const float Drawn = 580, Near = -360;

    /// <summary>At this height of the picture one would vanish in the distance. It lies higher in a room, where even the far wall is near.</summary>
    public float horizon;

    /// <summary>How tall one is who stands where one talks.</summary>
    public float tall = 480;

    protected override void OnCreated()
    {
        foreach (var person in Object.Children)
        {
            if (person.Get<TownGrillSlot>() is { } slot) slot.Resize(SizeAt(person.LocalPosition.Y));
            else if (person.Get<PasserBy>() is { } passer) person.LocalScale *= SizeAt(passer.floor < 0 ? passer.floor : person.LocalPosition.Y);
        }
    }

    float SizeAt(float floor) => tall / Drawn * (horizon - floor) / (horizon - Near);
}

/// <summary>Somebody of the crowd: looks about, and where there is room takes a few steps to somewhere else.</summary>
public sealed class PasserBy : Component
{
    const float Pace = 56, Hop = 5, Step = .32f;

    /// <summary>How far from home, to both sides.</summary>
    public float range;

    /// <summary>Where the floor is under who stands behind something; 0 where it is seen.</summary>
    public float floor;

    Vector2? home;

    protected override void OnActivated()
    {
        Object.LocalPosition = home ??= Object.LocalPosition;
        StartRoutine(PassTheTime(home.Value));
    }

    IEnumerator<Wait> PassTheTime(Vector2 home)
    {
        while (true)
        {
            yield return Wait.Seconds(3 + 7 * Chance.Looks.NextSingle());
            float from = Object.LocalPosition.X, way = home.X + range * (2 * Chance.Looks.NextSingle() - 1) - from;
            float size = Object.LocalScale.Y, facing = way == 0 ? -MathF.Sign(Object.LocalScale.X) : MathF.Sign(way);   // drawn looking right
            Object.LocalScale = new(facing * size, size);
            for (float time = 0, whole = MathF.Abs(way) / Pace; time < whole; time += Time.Delta)
            {
                Object.LocalPosition = new(from + way * time / whole, home.Y + Hop * MathF.Abs(MathF.Sin(time / Step * MathF.PI)));
                yield return Wait.Frame;
            }
            Object.LocalPosition = home with { X = from + way };
        }
    }
}

/// <summary>
/// Birds that come one by one, peck about and fly off when the pointer comes near. After a while others, or the same, are back.
/// Their children are the birds, where they sit.
/// </summary>
public sealed class BirdFlockHandler : Component, IPointerEnter
{
    const float Flight = 1.1f, Settles = 1, StaysAway = 9, Peck = .16f;

    static readonly Vector2 Sky = new(900, 700);

    public List<Sprite> flying = [];
    public Sprite? sitting;

    /// <summary>Seconds after which the next one may come, and how likely it does, in percent.</summary>
    public float spawnRate = .3f;
    public int spawnChance = 50;

    /// <summary>Where else they may come down, seen from here: "-500,-20 300,10".</summary>
    public string elsewhere = "";

    bool birdsInFrame;
    List<Vector2>? perches;
    List<(SceneObject Bird, Vector2 Home)>? birds;

    protected override void OnActivated()
    {
        birds ??= [.. Object.Children.Select(bird => (bird, bird.LocalPosition))];
        perches ??= [Object.LocalPosition, .. from way in elsewhere.Split(' ', StringSplitOptions.RemoveEmptyEntries) let at = ValueReader.Numbers(way) select Object.LocalPosition + new Vector2(at[0], at[1])];
        Settle();
    }

    void Settle()
    {
        birdsInFrame = false;
        Object.LocalPosition = Chance.Looks.Pick(perches!);   // OnActivated has found them
        foreach (var (bird, _) in birds!) bird.SetActive(false);   // as above
        StartRoutine(Come());
    }

    IEnumerator<Wait> Come()
    {
        yield return Wait.Seconds(Settles + 4 * Chance.Looks.NextSingle());
        var coming = birds!.ToList();   // as above
        while (coming.Count > 0)
        {
            yield return Wait.Seconds(spawnRate);
            if (Chance.Looks.Next(100) >= spawnChance) continue;
            var next = Chance.Looks.Pick(coming);
            coming.Remove(next);
            next.Bird.SetActive(true);
            StartRoutine(FlyInAndPeck(next.Bird, next.Home));
        }
        yield return Wait.Seconds(Flight + Settles);
        birdsInFrame = true;
    }

    IEnumerator<Wait> FlyInAndPeck(SceneObject bird, Vector2 home)
    {
        yield return Wait.For(Fly(bird, home + Sky, home));
        var image = bird.Need<Image>();
        image.Sprite = sitting;
        while (true)
        {
            yield return Wait.Seconds(.6f + 3 * Chance.Looks.NextSingle());
            if (Chance.Looks.Next(3) == 0) bird.LocalScale = bird.LocalScale with { X = -bird.LocalScale.X };
            for (int peck = Chance.Looks.Next(1, 4); peck > 0; peck--)
            {
                bird.LocalRotation = 16 * bird.LocalScale.X;
                yield return Wait.Seconds(Peck);
                bird.LocalRotation = 0;
                yield return Wait.Seconds(Peck);
            }
        }
    }

    IEnumerator<Wait> Fly(SceneObject bird, Vector2 from, Vector2 to)
    {
        var image = bird.Need<Image>();
        bird.LocalRotation = 0;
        bird.LocalScale = new(to.X < from.X ? 1 : -1, 1);   // drawn looking left
        for (float time = 0; time < Flight; time += Time.Delta)
        {
            float share = time / Flight;
            bird.LocalPosition = Vector2.Lerp(from, to, from.Y > to.Y ? 1 - (1 - share) * (1 - share) : share * share);
            image.Sprite = flying[(int)(time / .09f) % flying.Count];
            yield return Wait.Frame;
        }
        bird.LocalPosition = to;
    }

    public void OnPointerEnter(UiEvent? data) => FlyAway();

    public void FlyAway()
    {
        if (!birdsInFrame) return;
        StopAllRoutines();
        birdsInFrame = false;
        SoundService.Instance?.PlaySFX(birds!.Count > 1 ? "BirdsManySFX" : "BirdsOneSFX", playConcurrently: false);   // they are there
        foreach (var (bird, home) in birds!) StartRoutine(Fly(bird, home, home + new Vector2(Chance.Looks.Next(2) == 0 ? -Sky.X : Sky.X, Sky.Y)));
        StartRoutine(ComeBack());
    }

    IEnumerator<Wait> ComeBack()
    {
        yield return Wait.Seconds(StaysAway);
        Settle();
    }
}

/// <summary>Wanders about its home, up and down, like a butterfly with nothing to do.</summary>
public sealed class Flutter : Component
{
    public Vector2 range = new(300, 90);
    public float seconds = 11;

    Vector2 home;
    double start;

    protected override void OnCreated() => (home, start) = (Object.LocalPosition, Chance.Looks.NextDouble() * 100);

    protected override void Animate()
    {
        double at = (Time.Slow + start) / seconds * Math.Tau;
        var way = new Vector2((float)(Math.Sin(at) * .7 + Math.Sin(at * 2.3) * .3), (float)(Math.Sin(at * 1.7) * .6 + Math.Sin(at * 6.1) * .4));
        var place = home + way * range;
        if (MathF.Abs(place.X - Object.LocalPosition.X) > .01f) Object.LocalScale = new(place.X < Object.LocalPosition.X ? 1 : -1, 1);
        Object.LocalPosition = place;
    }
}
