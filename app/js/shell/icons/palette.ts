/**
 * The colours of all pixel art, one character each. Digits are greys from 0, black, to 9, white; a capital letter is the
 * darker and its small letter the lighter shade of one hue. Every other character, such as the point, is transparent.
 */
export const palette: Readonly<Record<string, string>> = {
  0: '#000000',
  1: '#202020',
  2: '#404040',
  3: '#606060',
  4: '#808080',
  5: '#a0a0a0',
  6: '#c0c0c0',
  7: '#dfdfdf',
  8: '#f0f0f0',
  9: '#ffffff',
  // The sixteen colours that every screen of the time could show, together with 0, 4, 6 and 9.
  R: '#800000',
  r: '#ff0000',
  Y: '#808000',
  y: '#ffff00',
  G: '#008000',
  g: '#00ff00',
  T: '#008080',
  t: '#00ffff',
  B: '#000080',
  b: '#0000ff',
  P: '#800080',
  p: '#ff00ff',
  // Crimson and rose.
  X: '#c01818',
  x: '#ff6858',
  Q: '#c84080',
  q: '#ffb0c0',
  // Orange and honey.
  O: '#c05800',
  o: '#ff9020',
  H: '#a87800',
  h: '#ffc828',
  // Manila (the folders), and cream.
  M: '#d0a038',
  m: '#ffdc70',
  C: '#f0d890',
  c: '#fff8c0',
  // Leaf, and the greens of a forest.
  L: '#38a038',
  l: '#98e070',
  E: '#004818',
  e: '#d0f4b8',
  // Jade and aqua.
  J: '#207860',
  j: '#68c8a0',
  A: '#00a8b0',
  a: '#a8f0f0',
  // Ink, denim, sky and ice: the blues.
  I: '#002858',
  i: '#e0f0ff',
  D: '#1850a8',
  d: '#3c84e0',
  S: '#60a8f0',
  s: '#b0d8ff',
  // Violet.
  V: '#5838a0',
  v: '#a890e8',
  // Umber, brown, wood: dark and light.
  U: '#381c08',
  u: '#c88850',
  N: '#603010',
  n: '#a06030',
  W: '#886020',
  w: '#e0b878',
  // Skin.
  F: '#d89060',
  f: '#ffd0a0',
  // Khaki (the casings of machines) and zinc.
  K: '#908868',
  k: '#d8d0b0',
  Z: '#586878',
  z: '#98a8b8',
};
