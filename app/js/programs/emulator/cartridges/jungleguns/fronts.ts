/*
 * Builds the tile map of each front from ready-made pieces. The drawings in bands are cut into
 * named pieces when the module loads; a front lists names in order, and tilesOf lays those pieces
 * side by side and adds air above and ground below. The result holds letters: solidAt reads the
 * ground from them, and wake turns others into guards and capsules.
 */
import type { TextPair } from '#shell/texts.ts';

export type Land = 'jungle' | 'falls' | 'rails' | 'snow' | 'works' | 'lair';

// Pieces of thirteen columns; the rows lie at y 68 to 180. # ground  X wall  = ledge  . air or, below, a pit
// g guard  t turret  m mortar  d drone  S L M F a capsule with that weapon
const bands: readonly [names: string, art: string][] = [
  [
    'landing bank steps ledges gate hollow',
    `
............. ............. ............. ............. ............. .............
............. ............. ............. ............. ............. .............
............. ............. ............. ============. ............. .............
............. ............. ............. ............. ............. .............
............. ............. ............. ............. ............. .............
============. ..====...==== ....=====..== ...====..==== ===..=======. ..=====...===
............. ............. ............. ............. ............. .............
############# ############# ############# ############# ############# #####...#####`,
  ],
  [
    'yard towers pits bridge bunker roof',
    `
............. ............. ............. ............. ............. .....d.......
............. ....t........ ............. ............. ......t...... ..d..........
............. ...===..t.... .....d....... ............. ....=====.... ============.
............. ......====... ............. ............. ............. .............
...g.....g... ............. ............. ..g....g..... .......g..... .............
..=====.===.. ============. ..===..===... ============= .====..=====. ...====..====
......g....g. ...g....g.... ............. ............. ....g....m... ..g.....g..g.
############# ############# ###..###..### ###.......### ############# #############`,
  ],
  [
    'ladder drones mortars cache ambush exit',
    `
............. ............. ............. ............. ............. .............
............. ....d........ ............. ......S...... ............. .............
....=====.... ........d.... ............. ............. ............. .............
............. ............. .......m..... ............. ............. .............
..==....===g. ....g........ ............. ......t...... g...g...g...g .............
............. .====...====. .....======.. ...=======... ============= .............
======..===== ............. ..m.......... .g........... ............. .............
############# ####.....#### ############# ############# ############# #############`,
  ],
  [
    'cacheL cacheM cacheF pillars run gaps',
    `
............. ............. ............. ............. ............. .............
......L...... ......M...... ......F...... ............. ..d.....d.... ....d........
............. ............. ............. ...==...==... ............. .............
............. ............. ............. ............. ............. .............
...g......... .....t....... ......g...... ............. ............. .............
.======..==== ...=======... .====...====. ...XX..gXX... .===..===..== ..==....==...
............. ........g.... .....m....... ...XX...XX.g. ............. .............
############# ############# ############# ############# ############# ##...##...##.`,
  ],
];

/**
 * Keyed by name across all bands, so a name used twice would replace the earlier piece.
 */
const pieces: Record<string, readonly string[]> = {};
for (const [names, art] of bands) {
  // Only the outer blank lines go, so the art has to start at the left margin: an indented row
  // would shift its blocks to the wrong names.
  const lines = art.trim().split('\n');
  names.split(' ').forEach((name, place) => {
    // The nth name takes the nth block of each row, so bank gets the second one.
    pieces[name] = lines.map((line) => line.split(' ')[place] ?? '');
  });
}

export interface Front {
  name: TextPair;
  land: Land;
  /** Four pieces before the boss, the rest behind it. */
  line: string;
}

/**
 * The index is the stage number. Each line opens with four pieces that hold no guards or capsules,
 * because waking begins at column 52 (4 * 13) and letters before it would stay asleep.
 */
export const fronts: readonly Front[] = [
  {
    name: ['БЕРЕГ ПАПОРОТНИКОВ', 'FERN SHORE'],
    land: 'jungle',
    line: 'landing bank steps gate yard towers cache bunker exit',
  },
  {
    name: ['ВОДОПАД', 'THE FALLS'],
    land: 'falls',
    line: 'landing hollow steps gate pits yard cacheM drones ladder exit',
  },
  {
    name: ['УЗКОКОЛЕЙКА', 'NARROW GAUGE'],
    land: 'rails',
    line: 'landing bank ledges gate roof bridge cacheL mortars ambush exit',
  },
  {
    name: ['СНЕЖНЫЙ СКЛАД', 'SNOW DEPOT'],
    land: 'snow',
    line: 'landing hollow ledges gate towers pillars cacheF pits bunker roof exit',
  },
  {
    name: ['ЛАБОРАТОРИЯ СОКА', 'SAP LABORATORY'],
    land: 'works',
    line: 'landing bank steps gate pillars ambush cache drones mortars towers exit',
  },
  {
    name: ['СЕРДЦЕ ОСТРОВА', 'HEART OF THE ISLAND'],
    land: 'lair',
    line: 'landing hollow ledges gate run gaps bridge run pits gaps exit',
  },
];

/**
 * Rows of air above the pieces: 4 * 16 + 4 puts their first row at y 68.
 */
const firstRow = 4;

/**
 * Returns new arrays at each call, 14 rows in all: 4 of air, 8 of the pieces and 2 of ground.
 */
export function tilesOf(stage: number): string[][] {
  const names = fronts[stage]!.line.split(' ');
  // Nine pieces give 117 columns, or 1872 pixels.
  const width = names.length * 13;
  const above = Array.from({ length: firstRow }, () => Array<string>(width).fill('.'));
  // Each name has to exist in pieces: an unknown one adds no letters, while width still counts its
  // 13 columns and everything after it moves left.
  const rows = Array.from({ length: 8 }, (_, row) => names.flatMap((name) => [...(pieces[name]?.[row] ?? '')]));
  // Only # is carried down, so a pit stays open to the lowest row.
  const ground = rows.at(-1)!.map((letter) => (letter === '#' ? '#' : '.'));
  return [...above, ...rows, [...ground], [...ground]];
}

/** Steps in which the last island is to be left. */
export const escapeTime = 60 * 40;
