/*
 * Starts a routine at once as a task on the given component.
 */
using Task = KRVBase.Task;

namespace Fallowmere.Core;

public static class RoutineExtensions
{
    public static Task StartTask(this Component host, IEnumerator<Wait> routine) => Task.Create(host, routine);
}
