/** What a letter of the plans stands for. `#` takes two hits, `X` any number. */
export const colours: Readonly<Record<string, string>> = {
  r: '#e04038',
  o: '#f08830',
  y: '#f0cc38',
  g: '#40b050',
  b: '#3870e0',
  v: '#9858d0',
  w: '#e8ecf0',
  t: '#b07840',
  s: '#8ca0b4',
  '#': '#98a4b0',
  X: '#586470',
};

/** The walls of the building, floor after floor; ten bricks a row. */
export const levels: readonly (readonly string[])[] = [
  ['rrrrrrrrrr', 'oooooooooo', 'yyyyyyyyyy', 'gggggggggg', 'bbbbbbbbbb'],
  ['.bbssssbb.', '.bbs##sbb.', '.bbssssbb.', '.bbbbbbbb.', '.bwwwwwwb.', '.bwrrrrwb.', '.bwwwwwwb.'], // A floppy disk.
  ['...s..s...', '....s..s..', '.wwwwwww..', '.wtttttwww', '.wwwwwww.w', '.wwwwwwwww', '..wwwww...', 'ttttttttt.'], // Coffee.
  ['r........r', 'ro......or', 'roy....yor', 'royg..gyor', 'roygbbgyor', '.oygbbgyo.', '..yg##gy..', '...g##g...'],
  ['..yyyyyy..', '.yyyyyyyy.', 'yy#yyyy#yy', 'yyyyyyyyyy', 'y#yyyyyy#y', 'yy######yy', '.yyyyyyyy.', '..yyyyyy..'],
  ['rogbvvbgor', 'XX..XX..XX', 'vbgorrogbv', '..XX..XX..', 'rogbvvbgor', '..........', 'ssssssssss'], // Shelves.
  ['ssssssssss', 'sbbbbbbbbs', 'sbwwwbbbbs', 'sbwwbbbgbs', 'sbbbbbbbbs', 'ssssssssss', '....ss....', '.XX####XX.'], // A monitor.
  [
    '..rrrrrr..',
    '...r##r...',
    '....rr....',
    '...rwwr...',
    '...rrrr...',
    '..rwwwwr..',
    '..rrrrrr..',
    '...rwwr...',
    '....##....',
  ], // A tie.
  ['#..####..#', '#.#....#.#', '#.#.yy.#.#', '#.#.yy.#.#', '#.#....#.#', '#.#X..X#.#', '#..oooo..#', '##########'], // A paper clip.
  [
    '##########',
    '#tttttttt#',
    '#twwwwwwt#',
    '#tw#rr#wt#',
    '#twwwwwwt#',
    '#tttttttt#',
    '#tttttyyt#',
    '#tttttttt#',
    'X###..###X',
  ], // The boss's door.
];
