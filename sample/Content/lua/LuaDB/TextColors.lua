-- Colours of texts, on light and on dark ground. Texts name them as <c=ember>...</c>.

return {
  names = {
    ink = { light = "#2C2A35", dark = "#F5E9D5" },
    ash = { light = "#7D766C", dark = "#DDD6CA" },
    celadon = { light = "#4C7A56", dark = "#8FB996" },
    cobalt = { light = "#2F4F93", dark = "#7F9FE0" },
    plum = { light = "#7A3B55", dark = "#C98AA4" },
    ember = { light = "#C25A00", dark = "#FF9A3D" },
  },

  -- By quality of goods, which begins with 0.
  qualities = { [0] = "ash", "celadon", "cobalt", "plum", "ember" },
}
