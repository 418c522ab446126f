/*
 * Puts small figures on the ground before a building of the map, lets them hop about, and shows or
 * hides the pedlar by day, hour and story. BoundaryScript copies its template once per girl, then
 * hands the copy to the WalkAIScript on it, whose routine asks the ground for each new goal. Both
 * rely on the dictionary of copies, since SomePlace measures distances to the figures in it.
 * PamuChibiController works apart from them and follows the clock.
 */
using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>The ground in front of a building of the map, where small people walk about.</summary>
public sealed class BoundaryScript : Component
{
    public SceneObject? chibi;

    /// <summary>From side to side, and from back to front.</summary>
    public Vector2 area = new(260, 24);

    readonly Dictionary<Girls, SceneObject> chibis = [];

    public IEnumerable<Girls> Present => chibis.Keys;

    /// <summary>NOTGIRL is the knight.</summary>
    /// <param name="hasEvent">She has something to tell.</param>
    public void InitChibi(Girls girl, bool hasEvent)
    {
        // A girl who is already here is left as she is, even if hasEvent differs; she must be
        // removed first for a new value to count.
        if (chibis.ContainsKey(girl) || chibi?.Copy(Object, active: true) is not { } figure) return;
        chibis[girl] = figure;
        figure.LocalPosition = SomePlace(figure);
        figure.Need<WalkAIScript>().InitChibi(girl, hasEvent);
    }

    public void RemoveChibi(Girls girl)
    {
        if (chibis.Remove(girl, out var figure)) figure.Destroy();
    }

    public void RemoveChibis()
    {
        foreach (var figure in chibis.Values) figure.Destroy();
        chibis.Clear();
    }

    /// <summary>Of a few places the one that hides the others least.</summary>
    internal Vector2 SomePlace(SceneObject walker)
    {
        const int Looked = 5;
        // Spots are spread around the middle, so an area of 260 by 24 gives X from -130 to 130 and
        // Y from -12 to 12.
        return Enumerable.Range(0, Looked).Select(_ => area * new Vector2(Chance.Looks.NextSingle() - .5f, Chance.Looks.NextSingle() - .5f)).MaxBy(Room);

        // Distance to the nearest other figure, sideways only. The walker is left out, as it is
        // already in the dictionary. With nobody else every spot gets 0 and the first is taken.
        float Room(Vector2 spot) => chibis.Values.Where(other => other != walker).Select(other => MathF.Abs(other.LocalPosition.X - spot.X)).DefaultIfEmpty().Min();
    }
}

/// <summary>Somebody small who waits, looks around and hops on.</summary>
public sealed class WalkAIScript : Component
{
    const float Height = 16, Hop = .2f;

    static readonly string[] Pictures = ["FarmerChibi", "PrincessChibi", "NurseChibi", "WarriorChibi", "HandmaidenChibi", "DiziChibi"];   // as the members of Girls

    public Image? charImage;
    public SceneObject? eventIndicator;

    public void InitChibi(Girls girl, bool hasEvent)
    {
        if (charImage is not null && AssetService.Instance?.GetRegularAsset<Sprite>(AssetBundleConstants.SPRITENV_ASSETS, Pictures[(int)girl]) is { } picture) charImage.Sprite = picture;
        eventIndicator?.SetActive(hasEvent);
        if (TownController.Instance is { } town) charImage?.Get<TimedTintedObject>()?.LoadSprite(town.CurrentDateTime.DayStatus);
        StartRoutine(WalkAbout());
    }

    IEnumerator<Wait> WalkAbout()
    {
        // Checked anew before each walk, so the routine ends once the parent has no ground or the
        // image is gone.
        while (Object.Parent?.Get<BoundaryScript>() is { } ground && charImage?.Object is { } figure)
        {
            yield return Wait.Seconds(Between(.5f, 2));
            Vector2 from = Object.LocalPosition, to = ground.SomePlace(Object);
            figure.LocalScale = new(from.X < to.X ? -1 : 1, 1);   // they are drawn looking left
            float seconds = Between(.3f, .7f), tilt = Between(3, 6) * (figure.LocalRotation > 0 ? -1 : 1);
            for (float time = 0; time < seconds; time += Time.Delta)
            {
                Object.LocalPosition = Vector2.Lerp(from, to, time / seconds);
                // Only the picture jumps, while the object itself slides along the ground. Each
                // hop takes .2 seconds and peaks at 16 after .1.
                figure.LocalPosition = new(0, Height * MathF.Abs(MathF.Sin(time / Hop * MathF.PI)));
                figure.LocalRotation = tilt;
                yield return Wait.Frame;
            }
            figure.LocalPosition = Vector2.Zero;
            figure.LocalRotation = 0;
        }
    }

    static float Between(float least, float most) => least + (most - least) * Chance.Looks.NextSingle();
}

/// <summary>The pedlar comes to the map on certain evenings, until the squire has bought from her.</summary>
public sealed class PamuChibiController : Component
{
    const int ComesAt = 18;
    const string Folder = "Pamu", Scene = "pamu_specialscene";

    public const string Story = Folder + "/" + Scene;

    public SceneObject? figure;

    /// <summary>
    /// On her day 17 gives false and 18 true, until she has been met.
    /// </summary>
    public static bool IsHere(bool isHerDay, int hour, bool hasMet) => isHerDay && hour >= ComesAt && !hasMet;

    protected override void OnActivated()
    {
        Listen(TimeDataContainer.Instance?.OnTimeUpdated, (_, _) => Appear());
        // The listener only hears later changes, so the present hour is applied here.
        Appear();
    }

    void Appear()
    {
        if (VNDataManager.Instance is { } story && TownController.Instance is { } town)
            figure?.SetActive(IsHere(story.GetBool("IsPamuDay"), town.CurrentDateTime.Hour, story.GetBool(Scene)));
    }

    public void PlayPamuVNScene() => PlaceScene.Play(Folder, Scene, fadeOut: true);
}
