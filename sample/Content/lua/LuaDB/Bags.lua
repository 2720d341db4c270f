-- Cells of each bag before any were added, by bag type.

return {
  [zr.GameConst.BAG_TYPE_NORMAL] = 60,
  [zr.GameConst.BAG_TYPE_WARE] = 60,
}
