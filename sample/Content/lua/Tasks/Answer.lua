-- What a talk has covered comes back with the server's answer, so that nobody sees the task as it was before.

local Answer = {}

-- The listener hears nothing else. A talk sends its request only after its window has closed, so the next frame is the first to know.
function Answer.Await(listener, call)
  listener:Off()
  listener:EachFrame(function()
    -- The answer may begin a cut-scene.
    if zr.TaskNet.IsAwaitingAnswer or zr.TimelineManager.Instance:IsPlaying() then return end
    listener:Off()
    call()
  end)
end

return Answer
