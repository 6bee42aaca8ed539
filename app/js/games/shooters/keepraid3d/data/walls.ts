/** The walls of the maps: the character of a map and the texture that it stands for. */
export const WALLS: Readonly<Record<string, string>> = {
  A: 'stone',
  B: 'stonecracked',
  C: 'stonecrest',
  D: 'stonebanner',
  E: 'stonemoss',
  F: 'stonewindow',
  G: 'cell',
  H: 'celldamp',
  I: 'cellbars',
  J: 'cellbones',
  K: 'wood',
  L: 'woodcrest',
  M: 'woodportrait',
  N: 'woodmap',
  O: 'books',
  P: 'brick',
  Q: 'brickshield',
  R: 'brickbanner',
  S: 'violet',
  T: 'violetdrape',
  U: 'marble',
  V: 'marblegold',
  W: 'metal',
  X: 'metalsign',
  Y: 'pipes',
  Z: 'tiles',
  Γ: 'tilesslime',
  Δ: 'console',
  Θ: 'crypt',
  Λ: 'cryptskulls',
  Ξ: 'rock',
  Π: 'rockroots',
  Σ: 'hedge',
  Φ: 'crates',
  Ψ: 'tapestry',
  Ω: 'elevator',
};

/** All textures of walls; a level's `wall` code is 1 + the place in this list. */
export const TEXTURES: readonly string[] = [
  ...Object.values(WALLS),
  'switch',
  'switchdown',
  'door',
  'doorlock1',
  'doorlock2',
  'doorjamb',
  'dooroak',
  'doorpine',
  'doorred',
];

interface MapSign {
  wall?: string;
  /** A door: 0 opens to everybody, 1 and 2 need that key. */
  door?: 0 | 1 | 2;
  /** An exit switch: 1 leads to the next floor, 2 to the secret one. */
  exit?: 1 | 2;
  /** The picture of a thing that lies or stands here. */
  thing?: string;
}

const things: Readonly<Record<string, string>> = {
  s: 'scraps',
  f: 'food',
  h: 'firstaid',
  c: 'clip',
  m: 'mg',
  n: 'chain',
  1: 'key1',
  2: 'key2',
  j: 'coins',
  q: 'chalice',
  g: 'chest',
  r: 'crown',
  o: 'oneup',
  t: 'table',
  '=': 'feast',
  k: 'desk',
  y: 'bed',
  v: 'stove',
  b: 'barrel',
  d: 'drum',
  x: 'crate',
  i: 'pillar',
  '¦': 'column',
  u: 'vase',
  a: 'armour',
  w: 'rack',
  e: 'plant',
  p: 'tree',
  l: 'lamp',
  '^': 'brazier',
  '*': 'chandelier',
  "'": 'lantern',
  '&': 'statue',
  '@': 'well',
  '%': 'fountain',
  z: 'cage',
  '|': 'flag',
  '"': 'pots',
  ':': 'chains',
  ';': 'bones',
  $: 'skeleton',
  ',': 'blood',
  '~': 'puddle',
  '°': 'rubble',
};

const signs = (names: Readonly<Record<string, string>>, kind: 'wall' | 'thing'): [string, MapSign][] =>
  Object.entries(names).map(([sign, name]) => [sign, { [kind]: name }]);

/** What each character of a map means; a point is open floor. */
export const LEGEND: Readonly<Record<string, MapSign>> = {
  '.': {},
  ' ': {},
  ...Object.fromEntries([...signs(WALLS, 'wall'), ...signs(things, 'thing')]),
  '+': { door: 0 },
  '<': { door: 1 },
  '>': { door: 2 },
  '!': { wall: 'switch', exit: 1 },
  '?': { wall: 'switch', exit: 2 },
};
