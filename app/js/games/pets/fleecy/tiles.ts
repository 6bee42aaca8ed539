/** Where each motion begins on the sheet of pictures. `tools/render-sheep.mjs` draws them in this order. */
export const firstTile = {
  stand: 0,
  walk: 4,
  run: 12,
  front: 18,
  graze: 24,
  baa: 30,
  sleep: 33,
  fall: 41,
  land: 45,
  dizzy: 49,
  held: 53,
  roll: 57,
  climb: 65,
  jump: 71,
  bath: 75,
  sneeze: 87,
  bare: 92,
  regrow: 100,
  dance: 104,
  greet: 112,
  float: 116,
  knit: 124,
  sad: 134,
  glide: 136,
  peek: 140,
  saucer: 144,
  daisy: 149,
  yawn: 154,
  ride: 158,
  hello: 162,
  bump: 166,
  shy: 169,
} as const;

export const tileCount = 172;
/** Pixels. */
export const tileSize = 40;
/** Tiles in a row of the sheet. */
export const columns = 16;
/** No such tile: nothing is drawn. */
export const noTile = 174;
