using System.Buffers.Binary;

namespace Realm;

enum FaultKind { Delay, Drop, Close, Half, Huge, Error }

/// <summary>One way to spoil an answer. Number 0 stands for any but a heartbeat's.</summary>
sealed record Fault(FaultKind Kind, int Number, int Value = 0)
{
    public void Apply(byte[] frame, Action<byte[]> send, Action close, Action<TimeSpan, Action> after)
    {
        switch (Kind)
        {
            case FaultKind.Delay:
                after(TimeSpan.FromMilliseconds(Value), () => send(frame));
                break;
            case FaultKind.Close:
                close();
                break;
            case FaultKind.Half:
                send(frame[..(frame.Length / 2)]);
                close();
                break;
            case FaultKind.Huge:
                BinaryPrimitives.WriteInt32BigEndian(frame, int.MaxValue);
                send(frame);
                break;
            case FaultKind.Error:
                send(frame);
                break;
        }
    }
}

/// <summary>The faults that wait for their answer. Each happens once.</summary>
sealed class Faults
{
    static readonly int[] s_heartbeats = [200002, 600014];

    readonly List<Fault> _waiting = [];

    public void Add(Fault fault) => _waiting.Add(fault);
    public void Clear() => _waiting.Clear();

    public Fault? For(int number)
    {
        if (_waiting.Count == 0) return null;
        var fault = _waiting.Find(f => f.Number == number || f.Number == 0 && !s_heartbeats.Contains(number));
        if (fault != null) _waiting.Remove(fault);
        return fault;
    }
}
