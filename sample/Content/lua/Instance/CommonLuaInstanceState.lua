-- What every instance does at its steps; the module of its kind is called after this one.

local Level = require("Instance.Level")
local Travel = require("Instance.Travel")

local Common = {}

-- All instance states share this table, so it keeps none of them: the current one is the machine's.
function Common.ctor() end

function Common.SetInstance() end

-- The main display outlives the scene, so what it shows only in some kinds of instance must look again.
function Common.LoadedUI()
  UIVisibleControlComponent.UpdateVisibleState()
  if Travel.CheckLoaded() then Level.Build() end
end

-- Also after a pause.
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
