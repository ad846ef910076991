using Game.Activity;
using Game.World;
using Xunit;

public sealed class SortUtilTests
{
    [Fact]
    public void Lists_show_first_what_matters_first()
    {
        List<Release_TaskMessageVo> tasks =
        [
            new() { taskId = 1, progress = 1, receiveProgress = 1 }, new() { taskId = 5, progress = 0.5f }, new() { taskId = 4 },
            new() { taskId = 9, progress = 1 },
        ];
        tasks.Sort(SortUtil.CompareTask);
        Assert.Equal([9, 4, 5, 1], tasks.Select(t => t.taskId));

        List<Release_GAGatherApplyInfoMessageVo> applications =
            [new() { office = 3, order = 2 }, new() { order = 1 }, new() { office = 2, order = 9 }, null!, new() { office = 1, order = 9 }];
        SortUtil.Sort(applications);
        Assert.Equal([1, 2, 0, 3, null], applications.Select(a => a?.office));

        List<int> numbers = [2, 3, 1];
        SortUtil.Sort(numbers, ESortType.none);
        Assert.Equal([2, 3, 1], numbers);
        SortUtil.Sort(numbers, ESortType.intDesc);
        Assert.Equal([3, 2, 1], numbers);
    }
}
