-- A condition of level graphs that holds once in each phase of a visit, even when a lost link has the level built anew.
-- Its argument is a name for what happens once.

local FirstTimeInPhase = class()

-- By name: the start time of the phase in which the condition held last.
local held_in = {}

function FirstTimeInPhase:Init(name) self.name = name end

function FirstTimeInPhase:Check()
  local phase = zr.InstanceManager.Instance.InstancePhaseStartTime
  if held_in[self.name] == phase then return 0 end
  held_in[self.name] = phase
  return 1
end

return FirstTimeInPhase
