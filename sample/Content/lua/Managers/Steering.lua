-- Decides whether stick and keys walk the player: not in a cut-scene, and not below a window, a talk or a question.

local Events = require("System.Events")

local Steering = {}

local DISPLAYS = { UIMainmapWindow = true, UIPCMainmapWindow = true }
local QUESTIONS = { UINoticeWindow = true, UINotice2Window = true, UINotice3Window = true }

local is_in_film, is_covered, questions = false, false, {}

local function decide()
  zr.GameInput.Instance.AcceptInput = not (is_in_film or is_covered or next(questions))
end

-- Every cut-scene of this world holds the player; one that does not (no_stop_local_player) would have to be left out here.
local function follow_film(is_playing)
  is_in_film = is_playing
  decide()
end

-- The main display moves aside for a window or a talk, and the stick with it.
local function follow_display(is_shown)
  is_covered = not is_shown
  decide()
end

local function notice_window(window)
  if DISPLAYS[window] then
    -- Nothing covers the main display when it opens. The windows of the login, which come before, have counted as covers.
    follow_display(true)
  elseif QUESTIONS[window] then
    questions[window] = true
    decide()
  end
end

function Steering.Start()
  local listener = Events.Listener()
  listener:On("CE_TIMELINE_START", function() follow_film(true) end)
  listener:On("CE_TIMELINE_FINISH", function() follow_film(false) end)
  listener:On("CE_MAINMAP_SWITCH_ANIMATION", follow_display)
  listener:On("NOTICE_UISCENE_SHOW_WIN", notice_window)
end

-- No event tells that a question was answered.
function Steering.Update()
  for name in pairs(questions) do
    local window = zr.ui.wui.UIManager.Instance:GetExistingWindow(name)
    if not window or window.IsLoadDone and not window.IsShow then
      questions[name] = nil
      decide()
    end
  end
end

return Steering
