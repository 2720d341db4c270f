-- Notices on the main display: lines that show for a moment, and lines that move across it.

local Events = require("System.Events")
local Widgets = require("System.Widgets")

local STANDING = {
  CE_SHOW_COMMON_TIPS_WARNNING = "Warning",
  CE_SHOW_BOTTOM_MESSAGE = "BottomLine",
  CE_SHOW_COMMON_TEXT_TIPS = "Tip",
  CE_SHOW_BIG_COMMON_TEXT_TIPS = "BigTip",
}

-- Units a second.
local ROLLING_SPEED, DRIFTING_SPEED = 110, 160
local LANES, LANE_HEIGHT = 4, 24

-- Most lines that may wait, and most that may drift. Further ones are dropped.
local MOST_LINES = 12

local root, listener, band
local waiting, rolling, drifting, next_lane
local Notices = {}

local function find(name) return Widgets.Find(root, name) end

local function show_standing(name, text)
  local notice = find(name)
  notice:SetActive(false)
  Widgets.Text(notice, "Text", text)
  notice:SetActive(true)
end

-- A line starts beyond the right edge of its parent, and is through when it has passed the left one.
local function start_line(label, text, y, speed)
  label.Text = text
  label.SceneObject:SetActive(true)
  return { label = label, x = 0, y = y, speed = speed, last_x = -label.Transform.Parent.Rect.Rect.Width - label.PreferredWidth }
end

local function is_through(line, seconds)
  line.x = line.x - line.speed * seconds
  line.label.Transform.Rect.AnchoredPosition = Hearth.Vector2(line.x, line.y)
  return line.x < line.last_x
end

local function roll_next()
  local text = table.remove(waiting, 1)
  band:SetActive(text ~= nil)
  rolling = text and start_line(Widgets.Get(band, "Text", "Label"), text, 0, ROLLING_SPEED)
  if not rolling then Events.Fire("CE_SHOW_ROLLING_NOTICE_END") end
end

local function roll(text)
  if #waiting < MOST_LINES then waiting[#waiting + 1] = text end
  if not rolling then roll_next() end
end

local function drift(text)
  if #drifting >= MOST_LINES then return end
  local label = zr.ui.wui.UIHelper.InstUIObject(find("Line")):GetComponent("Label")
  drifting[#drifting + 1] = start_line(label, text, -next_lane * LANE_HEIGHT, DRIFTING_SPEED)
  next_lane = (next_lane + 1) % LANES
end

local function drop_drifting(index)
  Hearth.EngineObject.Destroy(table.remove(drifting, index).label.SceneObject, 0)
end

local function move_lines(seconds)
  if rolling and is_through(rolling, seconds) then roll_next() end
  for i = #drifting, 1, -1 do
    if is_through(drifting[i], seconds) then drop_drifting(i) end
  end
end

function Notices.ctor(part)
  root = part.Window:FindChild("Notices")
  listener = Events.Listener()
  waiting, rolling, drifting, next_lane = {}, nil, {}, 0
end

function Notices.InitBehaviour()
  band = find("Rolling")
  for event, name in pairs(STANDING) do
    listener:On(event, function(text) show_standing(name, text) end)
  end
  listener:On("CE_SHOW_ROLLING_NOTICE", roll)
  listener:On("CE_SHOW_DANMAKU", drift)
  listener:On("CE_CLEAR_DANMAKU", function()
    for i = #drifting, 1, -1 do drop_drifting(i) end
  end)
  listener:EachFrame(move_lines)
end

function Notices.DestroyBehaviour()
  listener:Off()
end

return Notices
