namespace Fallowmere.Core;

/// <summary>What the player has typed to sign in. Never to be logged.</summary>
public sealed class PlayerEmail(string email, string password)
{
    public string Email => email;
    public string Password => password;
}

/// <summary>A named counter.</summary>
public sealed class TStat
{
    public string name = "";
    public int count;
}

/// <summary>Something to do in town, and the time it takes.</summary>
public sealed class ActivityData
{
    public string name = "Activity";

    public MedivalDateTime TimeElapsed { get; private set; } = new(0, 0, 0, 0);

    public void SetTime(int mins) => TimeElapsed = new(0, 0, 0, mins);
}
