namespace Fallowmere.Play.Tests;

/// <summary>A test that plays on a virtual screen. It leaves itself out where there is none, and says so.</summary>
sealed class FactAttribute : Xunit.FactAttribute
{
    public FactAttribute()
    {
        if (!OperatingSystem.IsLinux()) Skip = "needs a virtual screen, which only Linux has";
    }
}
