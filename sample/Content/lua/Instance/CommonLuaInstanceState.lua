-- What all instances do when they load, begin and end. The module of an instance's kind is called after this one.

local Level = require("Instance.Level")
local Travel = require("Instance.Travel")

local Common = {}

-- All instance states share this table, so it stores none of them. The game's state machine knows the current one.
function Common.ctor() end

function Common.SetInstance() end

-- The main display outlives the scene, so parts of it that show only in some kinds of instance must be updated.
function Common.LoadedUI()
  UIVisibleControlComponent.UpdateVisibleState()
  if Travel.CheckLoaded() then Level.Build() end
end

-- Called when play begins, and again after a pause.
function Common.StateEnter_InPlay()
  zr.GameInput.Instance:EnableInput(true, true)
end

function Common.OnWarReady()
  Travel.Arrive()
  Level.Play()
end

function Common.Exit()
  Level.Remove()
  Travel.Leave()
end

return Common
