-- Spoken lines of the chat: sends what was recorded, plays what was heard, and hushes the game meanwhile.

local Chat = require("Managers.Chat")
local Events = require("System.Events")
local Texts = require("System.Texts")

-- playing is the file that is heard now.
local ChatVoice = { is_recording = false }

local HUSHED = 0.15

local function voice() return zr.VoiceManager.Instance end

local function set_loudness(share)
  local options = zr.GlobalSettings.Instance
  zr.AudioManager.Instance:SetMusicVolume(options.MusicVolume * share)
  zr.AudioManager.Instance:SetSFXVolume(options.SFXVolume * share)
end

-- A second click stops the line. If the line ends by itself, compiled code brings the game's volume back.
function ChatVoice.Play(file)
  local was_playing = ChatVoice.playing == file
  voice():StopAllPlayingRecordFiles()
  if not was_playing then voice():PlayReocrdFile(file) end
  ChatVoice.playing = voice():IsPlaying() and file or nil
  set_loudness(ChatVoice.playing and HUSHED or 1)
  Chat.Changed()
end

local function begin_recording()
  voice():StopAllPlayingRecordFiles()
  ChatVoice.is_recording = true
  set_loudness(0)
  Chat.Changed()
end

-- An end without a beginning is a recording that could not start.
local function end_recording()
  if not ChatVoice.is_recording then Texts.Notify("CHAT_NO_MICROPHONE") end
  ChatVoice.is_recording = false
  set_loudness(1)
  Chat.Changed()
end

function ChatVoice.Start()
  local listener = Events.Listener()
  listener:On("CE_GVOICE_START_RECORD", begin_recording)
  listener:On("CE_GVOICE_STOP_RECORD", end_recording)
  listener:On("CE_GVOICE_SPEECH_TO_TEXT_COMPLETE", function(_, message) Chat.Say(message.Result, ("%s,%d"):format(message.FileID, message.Time)) end)
  listener:On("CE_GVOICE_RECORD_PLAY_DONE", function()
    ChatVoice.playing = nil
    Chat.Changed()
  end)
end

-- Functions that compiled code calls --------------------------------------------------------------------------------

-- Gives the permission at each press, since the manager takes it back after any trouble.
function ChatHelper_IsCanSendChatCurChannel()
  voice().IsCanSendByGameLogic, voice().mIsMessageKeyGranted = true, true
  return true
end

return ChatVoice
