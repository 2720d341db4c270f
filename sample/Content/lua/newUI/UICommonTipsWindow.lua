-- Opened with every map, for tips that scripts lay over the main display. This world has none.

return { ctor = function() end }
