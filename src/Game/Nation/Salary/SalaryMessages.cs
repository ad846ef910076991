namespace Game.Salary;

public sealed class Release_FiefSalaryMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int office;
    [AMessageMember(2)] public bool received;
}
