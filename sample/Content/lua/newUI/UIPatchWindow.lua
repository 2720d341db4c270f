-- Fetches a part of the world that is not here yet, and shows how far it is. Its one parameter is the patch.

local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local TICK, MEGABYTE = 200, 1024 * 1024

local window, timer, progress
local Patch = {}

local function patcher() return zpatch.ZPatchManager.Instance end

local function stop()
  if timer then timer:Destroy() end
  timer = nil
end

local function megabytes(bytes) return string.format("%.1f", bytes / MEGABYTE) end

local function show()
  if progress.IsFinish then
    Texts.Notify("PATCH_DONE")
    Widgets.CloseSystem(window)
    return
  end

  Widgets.Get(window, "Bar", "Slider").Value = progress.Value
  Widgets.Text(window, "Figures", patcher().FatalError and Texts.Get("SCENE_DOWNLOAD_FAIL") or Texts.Get(
    "SCENE_DOWNLOAD_NOTICE2", megabytes(progress.BytesDownloaded), megabytes(progress.TotalBytesToDownload), patcher().DownloadSpeedStr))
end

function Patch.ctor(owner) window = owner end

function Patch.InitUI() Widgets.Closes(window) end

-- Opening the window again also resumes a download that has stopped.
function Patch.ResetUI()
  stop()
  progress = patcher():GetExtendPatchProgress(window.ShowParam[0])
  if not progress then return Widgets.CloseSystem(window) end
  patcher():Resume()
  progress:Start()
  show()
  timer = Utils.Timer(TICK, true, math.huge, show)
end

function Patch.HideUI() stop() end

return Patch
