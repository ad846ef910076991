[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

/// <summary>Tests are not heard, except those that listen: a device that was opened once stays open.</summary>
static class Silence
{
    [System.Runtime.CompilerServices.ModuleInitializer]
    internal static void Begin() => Engine.Speaker.Enabled = false;
}
