-- The states of the game that scripts add to its machine.

local GameStates = {}

-- The game has built its start-up states; root is the one that leads to the login.
function Main_InitFSM(machine, root)
  -- A lost connection, or a logout, starts the login again.
  root:AddTransition(zr.GameEvent.GE_DISCONNECT, root)
end

return GameStates
