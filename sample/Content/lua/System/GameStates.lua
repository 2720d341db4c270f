-- The states of the game that scripts add to its machine: one for field maps, one for dungeons, and the developers' test level.

local GameStates = {}

local Event, State = zr.GameEvent, zr.GameState

-- By the war type of an instance.
local kinds = {
  [zr.GameConst.WAR_TYPE_WILD] = { module = "Instance.FieldState", id = State.GS_WILD_INSTANCE, event = Event.GE_SWITCH_WILD_INSTANCE },
  [zr.GameConst.WAR_TYPE_DUNGEON] = { module = "Instance.DungeonState", id = State.GS_INSTANCE, event = Event.GE_SWITCH_INSTANCE },
}

-- The event that enters an instance of a war type; nil for a type that has no state.
function GameStates.EventOf(war_type)
  return kinds[war_type] and kinds[war_type].event
end

-- The id of the step that the game's state is at, such as GS_IN_PLAY.
function GameStates.Step()
  return zr.Game.Instance:GetFSM():GetCurState():GetChild():GetID()
end

-- The game has built its start-up states; root is the one that leads to the login.
function Main_InitFSM(machine, root)
  local states, by_event = { root }, {}
  for _, kind in pairs(kinds) do
    by_event[kind.event] = zr.ClassConstructHelper.ConstructCommonInstanceState(kind.module, kind.id, machine)
    states[#states + 1] = by_event[kind.event]
  end

  local test = zr.PlayingTestState(machine)
  root:AddTransition(Event.GE_SWITCH_PLAYING_TEST, test)
  test:AddTransition(Event.GE_DISCONNECT, root)

  for _, from in ipairs(states) do
    for event, to in pairs(by_event) do from:AddTransition(event, to) end
    -- A logout, a change of role and a connection that stays lost start the login again.
    from:AddTransition(Event.GE_DISCONNECT, root)
  end
end

return GameStates
