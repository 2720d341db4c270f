using System.Collections;
using System.Numerics;
using Hearth;
using SafeCoroutine;

namespace zr;

/// <remarks>Positions and rotations that override the level data for the rest of the scene, by row of the npc table.</remarks>
public partial class NpcManager
{
    private readonly Dictionary<uint, Vector3> _newPositions = [];
    private readonly Dictionary<uint, Vector3> _newAngles = [];
    private readonly OrderedDictionary<uint, Vector3> _turnsAfterWalk = [];
    private SafeCoroutine.Coroutine? _turning;

    /// <param name="direct">Moves the person there immediately, without walking.</param>
    public void SetNpcNewPos(uint excelId, Vector3 position, bool direct)
    {
        var npc = GetNpcByNpcExcelId(excelId);
        if (direct)
            npc?.SetPosition(position);
        else
            npc?.WalkTo(position);
        _newPositions[excelId] = position;
    }

    /// <summary>Sets the rotation, in degrees. A walking person turns on arrival.</summary>
    public void SetNpcNewOri(uint excelId, Vector3 angles, bool direct)
    {
        _newAngles[excelId] = angles;
        if (GetNpcByNpcExcelId(excelId) is not { } npc)
            return;

        if (npc.IsWalking())
        {
            _turnsAfterWalk[excelId] = angles;
            _turning ??= CoroutineManager.StartCoroutine(TurnAfterWalk());
        }
        else
        {
            Turn(npc, angles);
        }
    }

    /// <summary>Turns people on arrival, strictly in order: one who never arrives holds up all later turns.</summary>
    private IEnumerator TurnAfterWalk()
    {
        do
        {
            yield return null;

            var (excelId, angles) = _turnsAfterWalk.GetAt(0);
            if (GetNpcByNpcExcelId(excelId) is { } npc && !npc.IsWalking())
            {
                Turn(npc, angles);
                _turnsAfterWalk.RemoveAt(0);
            }
        }
        while (_turnsAfterWalk.Count > 0);
        _turning = null;
    }

    private void PlaceAsTheStorySays(NpcPlayer npc)
    {
        if (_newPositions.TryGetValue(npc.ExcelId, out var position))
            npc.SetPosition(position);
        if (_newAngles.TryGetValue(npc.ExcelId, out var angles))
            Turn(npc, angles);
    }

    private void ForgetPlacements()
    {
        _turning?.Stop();
        _turning = null;
        _newPositions.Clear();
        _newAngles.Clear();
        _turnsAfterWalk.Clear();
    }

    private static void Turn(NpcPlayer npc, Vector3 angles) => npc.SetRotation(Rotations.FromEuler(angles));
}
