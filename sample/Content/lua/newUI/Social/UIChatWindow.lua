-- The chat of the map: its lines, a field to write in, and a button to hold while speaking.

local Chat = require("Managers.Chat")
local ChatVoice = require("Managers.ChatVoice")
local Events = require("System.Events")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local window, listener, rows, field
local ChatWindow = {}

-- A label without a text takes no room.
local function write(row, name, text)
  Widgets.Find(row, name):SetActive(text ~= "")
  Widgets.Text(row, name, text)
end

local function fill(copy, place)
  local row, line = copy.Transform, Chat.lines[place]
  write(row, "Name", line.name or "")
  write(row, "Words", line.text)
  write(row, "Translation", line.translation or "")
  Widgets.Find(row, "TranslateButton"):SetActive(line.name ~= nil and line.text ~= "")
  Widgets.Find(row, "PlayButton"):SetActive(line.file ~= nil)
  if not line.file then return end
  Widgets.Text(row, "PlayButton", Texts.Get("CHAT_VOICE_SECONDS", line.seconds))
  Widgets.Find(row, "Playing"):SetActive(line.file == ChatVoice.playing)
end

-- Scrolls down to the line if it ends below the edge, as when a translation makes it higher.
local function reveal(row)
  local list = Widgets.Get(window, "Lines", "ScrollView")
  list.Content:RebuildLayout()
  local hidden = list.Content.Rect.Height - list.Viewport.Rect.Height
  if hidden <= 0 then return end
  local below = row.Transform.LocalPosition.Y + row.Transform.Rect.Rect.Y - list.Content.Rect.Y
  list.VerticalPosition = math.min(list.VerticalPosition, below / hidden)
end

local function refresh(changed_line)
  rows:Show(#Chat.lines, fill)
  window:FindChild("Silence"):SetActive(#Chat.lines == 0)
  window:FindChild("Recording"):SetActive(ChatVoice.is_recording)
  for place, line in ipairs(Chat.lines) do
    if line == changed_line then reveal(rows[place]) end
  end
end

local function say()
  local text = field.Text
  field.Text = ""
  if text:find("%S") then Chat.Say(text) end
end

-- Puts a refused line back into the field, before what was typed meanwhile.
local function take_back(text) field.Text = text .. field.Text end

-- The keyboard belongs to the field while the window is open, or the letters would walk the player.
local function hold_keyboard()
  local input = zr.GameInput.Instance
  if not input:IsFocusOnInputText() and not input.IsFingerDown then field:Focus() end
end

function ChatWindow.ctor(owner)
  window = owner
  listener = Events.Listener()
end

function ChatWindow.InitUI()
  Widgets.Closes(window)
  field = Widgets.Get(window, "Field", "InputField")
  field.Submitted:Add(say)
  Widgets.OnClick(window, "SendButton", say)
  rows = Widgets.Copies(window, "ChatLine", function(row, place)
    Widgets.OnClick(row.Transform, "TranslateButton", function() Chat.Translate(Chat.lines[place]) end)
    Widgets.OnClick(row.Transform, "PlayButton", function() ChatVoice.Play(Chat.lines[place].file) end)
  end)
end

function ChatWindow.ResetUI()
  listener:Off()
  listener:On("CE_VOICE_CONTROL_POINTER_ENTER", function() Widgets.Const(window, "Recording", "CHAT_RECORDING") end)
  listener:On("CE_VOICE_CONTROL_POINTER_EXIT", function() Widgets.Const(window, "Recording", "CHAT_RECORDING_DROP") end)
  listener:EachFrame(hold_keyboard)
  Chat.OnChange, Chat.OnRefused = refresh, take_back
  refresh(Chat.lines[#Chat.lines])
  field:Focus()
end

function ChatWindow.HideUI()
  listener:Off()
  Chat.OnChange, Chat.OnRefused = nil, nil
end

ChatWindow.Destroy = ChatWindow.HideUI

return ChatWindow
