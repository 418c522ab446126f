using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Tutorial;

namespace Fallowmere.Town;

/// <summary>
/// The squire on the map: where he is, and what a walk costs him. The clock moves first, then <see cref="TownMapUIController"/> shows
/// the walk, and at its end the place opens.
/// </summary>
public sealed class PlayerTownController : KRVSingletonBase<PlayerTownController>
{
    const TownLocations Home = TownLocations.FARM_HOUSE;
    const int FirstHour = 6;

    /// <summary>Seen while he stands, and while he walks.</summary>
    public SceneObject? standing, playerIcon;

    /// <summary>He has reached a node.</summary>
    public readonly GameEvent<TownLocations> OnEndPlayerMove = new();

    public TownLocations CurrentPlayerLocation => PlayerDataContainer.Instance is { LastPlayerTownLocation: not TownLocations.NONE and var node } ? node : Home;
    public MapNodeController? CurrentPlayerNode => TownController.Instance?.FindNode(CurrentPlayerLocation);

    protected override void OnStarted() => StandStill();

    /// <summary>He would come home in the small hours. Midnight itself does not count.</summary>
    public static bool OversleepsAt(MedivalDateTime arrival) => arrival.Hour < FirstHour && arrival.ConvTimeToInt() > 0;

    public void Move(TownLocations target, MapPath road)
    {
        var previous = CurrentPlayerLocation;
        if (target == previous || TransitionHandler.Instance is { IsInTheWay: true } || TimeDataContainer.Instance is not { } clock) return;
        SetPlayerLocation(target);
        if (!TutorialManager.IsTutorial && PlayerDataContainer.Instance is { } player)   // a lesson waits for his arrival
        {
            if (OversleepsAt(clock.CurrentDateTime + road.Cost)) player.IsOversleep = true;
            player.SetPlayerLocation(player.IsOversleep ? SpecificLocations.FARM_HOUSE_ROOM : target.StartingPlace());   // whoever leaves on the way is there when he goes on
        }
        clock.AddTime(road.Cost, TownMapUIController.Instance?.WalkTime(road) ?? 0);
        playerIcon?.SetActive(true);
        standing?.SetActive(false);
        if (TownMapUIController.Instance is { } sheet) sheet.Walk(previous, road);
        else CallOnEndPlayerMove();
    }

    public void SetPlayerLocation(TownLocations location) => PlayerDataContainer.Needed.SetPlayerLocation(location);

    /// <summary>A new day begins at home.</summary>
    public void ResetLocation()
    {
        SetPlayerLocation(Home);
        StandStill();
    }

    public void CallOnEndPlayerMove()
    {
        StandStill();
        OnEndPlayerMove.Invoke(CurrentPlayerLocation);
    }

    /// <summary>In front of the node where he is.</summary>
    void StandStill()
    {
        playerIcon?.SetActive(false);
        standing?.SetActive(true);
        if (CurrentPlayerNode is { } node) Object.LocalPosition = node.Object.LocalPosition + TownMapUIController.BesideNode;
        Object.LocalScale = Vector2.One;
    }
}
