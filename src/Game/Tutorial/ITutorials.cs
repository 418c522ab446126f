namespace Fallowmere.Tutorial;

/// <summary>Whoever leads through the tutorial, in the scene where it plays.</summary>
public interface ITutorials
{
    void RunTutorialPhase(TUTORIAL_PHASES phase);
}
