using KRVBase;
using Task = KRVBase.Task;

namespace Fallowmere.Core;

public static class RoutineExtensions
{
    public static Task StartTask(this Component host, IEnumerator<Wait> routine) => Task.Create(host, routine);

    /// <summary>On the service for tasks, so that it outlives the component.</summary>
    public static Task StartGlobalTask(this Component component, IEnumerator<Wait> routine) => Task.Create(routine);
}
