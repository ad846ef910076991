using Game.Activity;

namespace Game.Login;

/// <summary>Brings the task lists of the second snapshot to their activities, each in the way of its kind.</summary>
static class ActivityTasks
{
    public static void Give(List<Release_GetActivityTasksRespMessageVo> lists)
    {
        foreach (var list in lists)
            switch (LaterFeatures.ActivityType(list.activityId))
            {
                case null or 8 or 10 or 13: break; // gone, or without tasks
                case 6: // visits to the thatched house
                    LaterFeatures.UpdateActivityData(list.activityId, list.otherData);
                    Tasks(list);
                    break;
                case 7 or 9 or 11 or 12 or 44 or 70 or 71: Tasks(list); break;
                case 34 or 35: // seven happy days, army flags
                    Sorted(list);
                    LaterFeatures.UpdateActivityData(list.activityId, list.otherData);
                    break;
                case 42:
                    Sorted(list);
                    LaterFeatures.RefreshGrowthFund();
                    break;
                case 53: // power over the central plains
                    Sorted(list);
                    LaterFeatures.UpdateActivityData(list.activityId, "1");
                    break;
                default: LaterFeatures.UpdateOperatingActivity(list.activityId, list.otherData, list.tasks); break;
            }
    }

    static void Sorted(Release_GetActivityTasksRespMessageVo list)
    {
        SortUtil.Sort(list.tasks);
        Tasks(list);
    }

    static void Tasks(Release_GetActivityTasksRespMessageVo list) => LaterFeatures.UpdateActivityTasks(list.activityId, list.tasks);
}
