// What a sheep is put together from. Letters are the colours of `colours`.
import { textArt } from '../icon-draw/grid.mjs';

export const colours = {
  k: '#2b2338', // Outline, hooves.
  w: '#ffffff', // Wool, from the light into the shade.
  v: '#ece8f4',
  u: '#cfc8e0',
  t: '#a9a0c4',
  f: '#9088a8', // Face and near legs, their shade, far legs, muzzle.
  F: '#6c6488',
  l: '#544c6c',
  m: '#d8d0e4',
  e: '#ffffff', // Eye and pupil.
  p: '#1a1424',
  n: '#e890a8', // Nose and ears.
  N: '#b85878',
  i: '#f4c8c4', // Skin, where the wool is off.
  I: '#d89a9c',
  r: '#e04848', // Scarf, umbrella, ribbon.
  R: '#982838',
  y: '#ffd848', // Bell, lamps.
  Y: '#b88018',
  b: '#58a8e8', // Water, tub.
  B: '#2868a8',
  c: '#b8e4fc',
  g: '#48a840', // Stalk and leaf.
  G: '#206828',
  z: '#98a0b0', // Metal.
  Z: '#586078',
};

export const heads = {
  side: textArt(`
.....kkkkk......
...kkwwwwwkk....
..kwwwwwwwwwk...
.kwwwwwwwwwwwk..
.kwwvwwvwwvwvk..
.kvvuuvuuvuufk..
kkkkffffffffffk.
knnnkkfffffffffk
kNnnnkffffffffmk
.kNnnkffffffmmmk
..kkkFfffffmmmnk
...kFFfffffmmmmk
....kkFFffmmmkk.
......kkkkkkk...
`),
  front: textArt(`
....kkkkkkkk....
..kkwwwwwwwwkk..
.kwwwwwwwwwwwwk.
.kwwwwwwwwwwwwk.
.kwwvwwvvwwvwwk.
kkkvuuvuuvuuvkkk
knnkffffffffknnk
kNnkffffffffknNk
.kkkffffffffkkk.
...kFffmmffFk...
...kFfmnnmfFk...
...kFfmmmmfFk...
....kkFmmFkk....
......kkkk......
`),
};

// Where an eye stands on the head of the side view, and how it looks.
export const eyes = {
  open: [8, 6, '.ee\neepp\neepp\n.epp'],
  wide: [7, 5, '.eee.\neeeee\neeppe\neeppe\n.eee.'],
  up: [8, 6, '.epp\neepp\neeee\n.eee'],
  back: [7, 6, '.ppe\neppe\neppe\n.eee'],
  down: [8, 6, '.ee\neeee\neepp\n.epp'],
  half: [8, 7, 'kkkk\neepp\n.epp'],
  closed: [8, 8, 'k..k\n.kk.'],
  happy: [8, 7, '.kk.\nk..k'],
  tight: [8, 7, 'k..\n.kk\nk..'],
  dizzy: [8, 6, 'k.k\n.k.\nk.k'],
};

/** Both eyes of the front view: the left one, 4 wide, and how far right the other begins. */
export const frontEyes = {
  open: [4, 7, 'epp\nepp\n.pp', 5],
  wide: [4, 6, 'eee\neep\neee', 5],
  closed: [4, 8, 'kkk', 5],
  happy: [4, 7, '.k.\nk.k', 5],
  up: [4, 6, 'epp\nepp\neee', 5],
};

export const mouths = {
  shut: [0, 0, ''],
  open: [9, 11, '..kkkk\n.kNNk\n.kkk'],
  small: [11, 12, 'kk'],
  chewing: [10, 11, '..kk\nmmmmk\nkkkk'],
  puffed: [11, 9, 'mmmmk\nmmmnk\nmmmmk'],
};
