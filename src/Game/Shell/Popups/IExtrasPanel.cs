namespace Fallowmere.Shell;

/// <summary>A panel of the title's extras.</summary>
public interface IExtrasPanel
{
    /// <summary>Each time it is turned to.</summary>
    void Init();
}
