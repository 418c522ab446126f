using System.Text;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Shell;

/// <summary>The people on the title. They come in when they are called, and stay.</summary>
public sealed class CGMainMenu : Component
{
    List<Puppet> mainMenuAnimation = [];

    protected override void OnCreated()
    {
        mainMenuAnimation = Object.GetAllInChildren<Puppet>(includeInactive: true);
        Object.SetActive(false);
    }

    public void StartAnimation()
    {
        Object.SetActive(true);
        foreach (var puppet in mainMenuAnimation)
        {
            puppet.TimeScale = 1;
            puppet.Play(0, "01INITIAL", loop: false);
            puppet.Queue(0, "02IDLE", loop: true);
        }
    }
}

/// <summary>How often the player has begun anew with what he had. Out of sight until he has.</summary>
public sealed class NewGamePlusCounter : Component
{
    public SceneObject? ngPanelObj;
    public Label? ngText;

    public void Show(int count)
    {
        ngPanelObj?.SetActive(count > 0);
        if (ngText is not null) ngText.Text = $"NG\n{count}";
    }
}

/// <summary>Tells which build this is and, for the support, who plays it: as soon as the game knows.</summary>
public sealed class VersionInfoScript : Component
{
    /// <summary>Of the player's key: enough to find somebody, too little to be him.</summary>
    const int ShownKey = 8;

    static readonly (BUILD_TYPE_ENUM Type, string Name)[] Builds =
    [
        (BUILD_TYPE_ENUM.DEMO, "DEMO"), (BUILD_TYPE_ENUM.EXCLUSIVE, "EXCLUSIVE"), (BUILD_TYPE_ENUM.DRM_FREE, "PUBLIC"), (BUILD_TYPE_ENUM.STEAM, "STEAM"),
        (BUILD_TYPE_ENUM.MOBILE, "MOBILE"), (BUILD_TYPE_ENUM.BETA, "BETA"), (BUILD_TYPE_ENUM.ALPHA, "ALPHA"),
    ];

    public Label? m_VersionInfo;

    string? shownPlayer;

    protected override void Tick()
    {
        string player = GameStateManager.Instance?.GameData?.playerKey ?? "";
        if (m_VersionInfo is null || player == shownPlayer) return;
        shownPlayer = player;
        var text = new StringBuilder("V " + GameData.GAME_VERSION);
        foreach (var (type, name) in Builds)
        {
            if (!GameData.isBuildType(type)) continue;
            text.Append($" ({name})");
            if (type == BUILD_TYPE_ENUM.MOBILE && player != "") text.Append(' ').Append(player, 0, Math.Min(player.Length, ShownKey));
        }
        m_VersionInfo.Text = text.Append(GameData.IsForDevelopers ? " DEV" : " LIVE").ToString();
    }
}
