-- Lets the player choose a game server. The choice goes out as an event, which the login window hears.

local Text = zr.TextHelper.GetConstText

local UIServerListWindow = {}

local REGION, SERVER = "RegionTab", "ServerRow"
local MINE = -1 -- stands for the servers with own roles, before all regions

-- Sprites of the login window's atlas; every other state has the last one.
local STATE_ICONS = { [1] = "Login@Icon_A", [2] = "Login@Icon_B" }

local window, region_list, server_list, nothing, servers

local function Label(object, name) return window:FindChild(object, name):GetComponent("Label") end

local function Describe(server)
  local roles = {}
  for _, role in pairs(server.RoleList or {}) do
    roles[#roles + 1] = Text("SERVER_ROLE"):gsub("{(%d)}", { ["0"] = role.Name, ["1"] = tostring(role.Level) })
  end
  return #roles > 0 and table.concat(roles, " · ") or Text("SERVER_NO_ROLE")
end

local function Choose(server)
  ClientEventMgr.Instance:FireEvent(zr.ClientEvent.CE_SELECT_SERVER, CEventBaseArgs(server))
  zr.ui.wui.UIManager.Instance:CloseWindow(window.mWndName)
end

local function AddServer(server)
  local row = window:GetTemplateInstance(SERVER, server_list, true)
  Label(row, "Name").Text = server.Name
  Label(row, "Roles").Text = Describe(server)
  Label(row, "Mood").Text = Text("SERVER_MOOD_" .. server.State)
  window:FindChild(row, "New"):SetActive(server.Type == 2 or server.Type == 3)
  window:FindChild(row, "State"):GetComponent("Image").Sprite = window:LoadSprite(STATE_ICONS[server.State] or "Login@Icon_C")
  local button = row:GetComponent("Button")
  button.Clicked:RemoveAll()
  button.Clicked:Add(function() Choose(server) end)
end

local function ShowRegion(region)
  window:FreeTemplateInstance(SERVER)
  local count = 0
  for _, server in pairs(region == MINE and zr.ServerListHelper.GetHaveRoleServerList(servers) or servers) do
    if region == MINE or server.RegionId == region then
      AddServer(server)
      count = count + 1
    end
  end
  nothing:SetActive(count == 0)
end

local function AddRegion(id, name, is_first)
  local tab = window:GetTemplateInstance(REGION, region_list, true)
  Label(tab, "Text").Text = name
  local toggle = tab:GetComponent("Toggle")
  toggle.Changed:RemoveAll()
  toggle.IsOn = is_first
  toggle.Changed:Add(function(is_on)
    if is_on then ShowRegion(id) end
  end)
  if is_first then ShowRegion(id) end
end

local function Fill(regions, found)
  if not window or not window.IsShow then return end
  servers = found or {}
  window:FreeTemplateInstance(REGION)
  nothing:SetActive(not found or found.Count == 0)
  local has_roles = found and zr.ServerListHelper.GetHaveRoleServerList(found).Count > 0
  if has_roles then AddRegion(MINE, Text("SERVER_LIST_MINE"), true) end
  for place, region in pairs(regions or {}) do
    AddRegion(region.Id, region.Name, place == 0 and not has_roles)
  end
end

-- Called by the window --------------------------------------------------------------------------------------------

function UIServerListWindow.ctor(owner) window = owner end

function UIServerListWindow.InitUI()
  local region, server = window:FindChild("Region"), window:FindChild("Server")
  region_list, server_list = region.Transform.Parent, server.Transform.Parent
  window:AddTemplate(REGION, region, 10)
  window:AddTemplate(SERVER, server, 10)
  nothing = window:FindChild("Nothing")
  window:FindChild("CloseButton"):GetComponent("Button").Clicked:Add(function() zr.ui.wui.UIManager.Instance:CloseWindow(window.mWndName) end)
end

function UIServerListWindow.ResetUI()
  nothing:SetActive(false)
  window:FreeTemplateInstance(REGION)
  window:FreeTemplateInstance(SERVER)
  zr.ServerListHelper.Instance:GetServerData(Fill)
end

function UIServerListWindow.Destroy() window = nil end

return UIServerListWindow
