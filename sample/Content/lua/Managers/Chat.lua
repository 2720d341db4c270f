-- What is said on the map. A line has name and text; a spoken one also file and seconds, a translated one its translation.
-- An announcement has no name.

local Events = require("System.Events")
local Server = require("System.Server")
local Texts = require("System.Texts")

-- The window sets OnChange while it is open; it hears which line is new or translated, if any. OnRefused gets back what the server did not pass on.
local Chat = { lines = {} }

local MOST_LINES = 40
local BUBBLE_SECONDS = 5

-- Seconds. The service never calls back after a failure.
local PATIENCE = 8

-- The error codes with which the server refuses a line are 1200 to 1299.
local REFUSALS = 12

local waiting = {} -- seconds left, by line
local last_written -- the player's last line, until the server has passed it on or refused it

function Chat.Changed(line)
  if Chat.OnChange then Chat.OnChange(line) end
end

-- voice is nil, or a file id and its seconds.
function Chat.Say(text, voice)
  last_written = text
  Server.Send("C2SChatCommon", { type = zr.GameConst.CHAT_BCAST_AOI, info = { content = text, client_data = voice } })
end

local function add(line)
  table.insert(Chat.lines, line)
  if #Chat.lines > MOST_LINES then table.remove(Chat.lines, 1) end
  Chat.Changed(line)
end

function Chat.Announce(text) add { text = text } end

local function hear(said)
  local line = { name = said.name, text = zr.SensitiveWordsFilter.Instance:Filter(said.content) }
  line.file, line.seconds = (said.client_data or ""):match("^(.+),(%d%d?)$")
  add(line)
  if said.content == last_written then last_written = nil end

  local speaker = zr.ActorManager.Instance and zr.ActorManager.Instance:GetPlayer(said.uuid)
  local words = line.text == "" and line.file and Texts.Get("CHAT_VOICE_BUBBLE") or zr.TextHelper.WithoutMarkup(line.text)
  if speaker and words ~= "" then speaker:ShowDialogBubble(words, BUBBLE_SECONDS) end
end

local function show_translation(line, text)
  line.translation = text
  Chat.Changed(line)
end

function Chat.Translate(line)
  if waiting[line] then return end
  local language = zr.Const.Language
  if language == zr.LanguageType.ENGLISH then language = zr.LanguageType.ASIAN_ENGLISH end

  waiting[line] = PATIENCE
  show_translation(line, Texts.Get("CHAT_TRANSLATING"))
  zr.TranslateManager.Instance:GetTranslation(line.text, language, function(result)
    waiting[line] = nil
    show_translation(line, Texts.Get("CHAT_TRANSLATED", result[1], result[0] or line.text))
  end)
end

function Chat.Start()
  Server.On("S2CChatCommon", function(message) hear(message.info) end)
  Events.Listener():On("CE_SYS_ERROR", function(_, args)
    if args.Value // 100 ~= REFUSALS or not last_written then return end
    if Chat.OnRefused then Chat.OnRefused(last_written) end
    last_written = nil
  end)
end

function Chat.Update()
  for line, seconds in next, waiting do
    waiting[line] = seconds > 0 and seconds - zr.CommonTool.DeltaTime or nil
    if seconds <= 0 then show_translation(line, Texts.Get("CHAT_NOT_TRANSLATED")) end
  end
end

function Chat.Reset()
  Chat.lines, waiting = {}, {}
  Chat.Changed()
end

return Chat
