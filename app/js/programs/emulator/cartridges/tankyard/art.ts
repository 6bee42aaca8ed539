/*
 * Keeps the pictures of the game as text, one letter per pixel, together with the palettes that
 * give those letters their colours. Tanks are drawn once, facing up; while the module loads, each
 * drawing is split into rows and a second frame is derived from it by exchanging the two track
 * shades. The tank palettes share one set of letters, so any of them fits any tank drawing. The
 * other pictures stay plain strings and have a single palette of their own, in which some of the
 * same letters mean different colours.
 */
import type { Palette, Rows } from '../../kit/sprites.ts';
import { rowsOf } from '../../kit/sprites.ts';

/** Nine cells square, facing up. The second frame of each moves the tracks on by one link. */
const drawn: Record<string, string> = {
  player: `
....l....
td..l..dt
dt.lbl.td
tdblblbdt
dtblwlbtd
tdblllbdt
dtbbbbbtd
tdb.d.bdt
dt.....td`,
  player2: `
....l....
td..w..dt
dt.lwl.td
tdblwlbdt
dtlbwbltd
tdlbwbldt
dtbllbbtd
tdbdddbdt
dtd...dtd`,
  player3: `
...lwl...
td.lwl.dt
dtblwlbtd
tdlbwbldt
dtlwwwltd
tdlwdwldt
dtlwwwltd
tdblllbdt
dtdbbbdtd`,
  basic: `
....l....
t...l...t
d..lbl..d
t.blblb.t
d.bl.lb.d
t.blllb.t
d..bbb..d
t..d.d..t
d.......d`,
  fast: `
....l....
....l....
t..lbl..t
dt.lbl.td
tdlbwbldt
dtlbbbltd
td.bbb.dt
d...b...d
...d.d...`,
  power: `
...l.l...
td.l.l.dt
dt.l.l.td
tdlbbbldt
dtlbwbltd
tdlbbbldt
dtbbbbbtd
td.d.d.dt
dt.....td`,
  armor: `
....w....
tdl.w.ldt
dtbllbbtd
tdblwlbdt
dtlwdwltd
tdlwwwldt
dtbllbbtd
tdbbbbbdt
dtddbddtd`,
};

/**
 * Exchanges `t` and `d` in one pass; two replacements in a row would turn both into the same
 * letter. Only columns 0, 1, 7 and 8 count as track, so a `d` on the hull stays: `tdb.d.bdt`
 * becomes `dtb.d.btd`, with the middle one untouched. The limits 2 and 6 fit rows of nine cells
 * and must change with the width. Applying it twice gives the first row back, which is why two
 * frames are enough for a running track.
 */
const swapTracks = (row: string): string =>
  row.replace(/[td]/g, (letter, at) => (at < 2 || at > 6 ? (letter === 't' ? 'd' : 't') : letter));

/**
 * The key is the drawing's name followed by the frame, 0 or 1, so `player2` is found under
 * `player20` and `player21`. Seven drawings give fourteen entries. The keys are plain strings to
 * the compiler: a misspelt name is not reported and yields undefined.
 */
export const tankSprites: Record<string, Rows> = {};
for (const [name, art] of Object.entries(drawn)) {
  const rows = rowsOf(art);
  tankSprites[`${name}0`] = rows;
  // `map` builds a new array, so frame 0 keeps its own rows.
  tankSprites[`${name}1`] = rows.map(swapTracks);
}

/**
 * Every palette needs all five letters used in the tank drawings; the dot has no entry.
 * `satisfies` checks the shape but keeps the exact names, so a wrong palette name fails to
 * compile. In silver, `w` and `l` are the same colour, and details drawn with one on the other
 * vanish there.
 */
export const tankPalettes = {
  yellow: { w: '#fcfcfc', l: '#fce0a8', b: '#f8a800', t: '#c87800', d: '#683800' },
  green: { w: '#fcfcfc', l: '#b8f8b8', b: '#00b848', t: '#008838', d: '#004818' },
  silver: { w: '#fcfcfc', l: '#fcfcfc', b: '#a8b8c8', t: '#7888a0', d: '#384858' },
  red: { w: '#fcfcfc', l: '#fcc8c0', b: '#e83818', t: '#a82010', d: '#581008' },
  moss: { w: '#fcfcfc', l: '#e0f8b0', b: '#78a830', t: '#587820', d: '#283c10' },
  gold: { w: '#fcfcfc', l: '#fcf0a0', b: '#d8b030', t: '#a07818', d: '#503808' },
} satisfies Record<string, Palette>;

/**
 * Unlike the tanks, these are not split by `rowsOf` here, and each string still begins with a line
 * break. Most are 16 by 16, but `flag` is 11 by 8 and `badge` 8 by 8. The pictures from `star` to
 * `tank` share one frame, light at the top left and dark at the bottom right, which leaves 12 by
 * 12 cells for the motif.
 */
export const things = {
  eagle: `
........yy......
.......yyyy.....
..r....yoyyk...r
.rrr...yyyykkrrr
.rwrr..oyyo..rwr
.rrwrr..oo..rrwr
.rwrwrroooorrwr.
..rwrwroyyorwrw.
..rrwrwoyyowrwr.
...rrwroyyorwrr.
....rrrooooorr..
.....rroyyorr...
...oo.royyor.oo.
...oyooooooooyo.
..oyyyyyyyyyyyyo
..oooooooooooooo`,
  ruin: `
................
................
.......k........
......ko........
...k..koo..k....
..kok.kyok.ko...
..krkkkkokkoo...
.krrkkrkkkokkk..
.kkrrkkkrkkkrrk.
..kkkrrkkkrkkrk.
.kddkkkrrkkkkkk.
.kdddkkkkkddkkk.
kkddkkddkkdddkkk
kddddkdddkkddddk
kdddddddddddddkk
kkkkkkkkkkkkkkkk`,
  star: `
bbbbbbbbbbbbbbbb
bwwwwwwwwwwwwwwb
bw.....yy.....db
bw.....yy.....db
bw....yyyy....db
bw....yyyy....db
bwyyyyyyyyyyyydb
bw.yyyywwyyyy.db
bw..yyywwyyy..db
bw...yyyyyy...db
bw...yyyyyy...db
bw..yyyyyyyy..db
bw..yyy..yyy..db
bw.yy......yy.db
bwddddddddddddbb
bbbbbbbbbbbbbbbb`,
  helmet: `
bbbbbbbbbbbbbbbb
bwwwwwwwwwwwwwwb
bw............db
bw....yyyy....db
bw..yyywwyyy..db
bw..yywwyyyy..db
bw.yyywyyyyyy.db
bw.yyyyyyyyyy.db
bw.yyyyyyyyyy.db
bwyyyyyyyyyyyydb
bwoooooooooooodb
bw.o........o.db
bw..oo....oo..db
bw....oooo....db
bwddddddddddddbb
bbbbbbbbbbbbbbbb`,
  shovel: `
bbbbbbbbbbbbbbbb
bwwwwwwwwwwwwwwb
bw.........yy.db
bw........yooydb
bw........yooydb
bw.......oyyy.db
bw......oo....db
bw.....oo.....db
bw.yy.oo......db
bwyyyyo.......db
bwyyyyyy......db
bwywyyyyy.....db
bw.ywyyy......db
bw..yyy.......db
bwddddddddddddbb
bbbbbbbbbbbbbbbb`,
  clock: `
bbbbbbbbbbbbbbbb
bwwwwwwwwwwwwwwb
bw.....yy.....db
bw....yyyy....db
bw...oooooo...db
bw..owwwwwwo..db
bw.owwwrwwwwo.db
bw.owwwrwwwwo.db
bw.owwwrrrwwo.db
bw.owwwwwwwwo.db
bw.owwwwwwwwo.db
bw..owwwwwwo..db
bw...oooooo...db
bw............db
bwddddddddddddbb
bbbbbbbbbbbbbbbb`,
  grenade: `
bbbbbbbbbbbbbbbb
bwwwwwwwwwwwwwwb
bw....oooo....db
bw....oyy.oo..db
bw.....yy...o.db
bw...yyyyyy.o.db
bw..yywyywyy..db
bw..yoyyoyyo..db
bw..yyyyyyyy..db
bw..yoyyoyyo..db
bw..yyyyyyyy..db
bw..yoyyoyyo..db
bw...yyyyyy...db
bw....oooo....db
bwddddddddddddbb
bbbbbbbbbbbbbbbb`,
  tank: `
bbbbbbbbbbbbbbbb
bwwwwwwwwwwwwwwb
bw............db
bw......yyyyyydb
bw...yyyyy....db
bw..ywwyyyy...db
bw..yyyyyyy...db
bwyyyyyyyyyyyydb
bwyyyyyyyyyyyydb
bwoowoowoowooodb
bwowoowoowoowodb
bw.oooooooooo.db
bw............db
bw............db
bwddddddddddddbb
bbbbbbbbbbbbbbbb`,
  spark0: `
................
................
................
.......w........
.......w........
......www.......
...wwwwwwwww....
......www.......
.......w........
.......w........
................
................
................
................
................
................`,
  spark1: `
.......w........
.......w........
.......w........
......www.......
......wcw.......
.....wwcww......
...wwwcccwww....
wwwwccccccccwwww
...wwwcccwww....
.....wwcww......
......wcw.......
......www.......
.......w........
.......w........
.......w........
................`,
  leaves: `
.hhg..hhhg..hhg.
hhhgghhhhghhhhgg
hlhhghhlhhghlhgg
hhhhgghhhgghhhgk
ghhggkghhgkghggk
kggkkhhggkkhhgkk
.hhhghhhgghhhhgg
hhlhhghhhhghlhhg
hhhhhghlhhghhhgg
ghhhggghhgggggkk
kggghhkggkhhgkk.
.kkhhhhgkhhhhgg.
hhghlhhghhlhhhgg
hhhghhggghhhhggk
gggkgggkkggggkk.
.kk..kkk..kkkk..`,
  water0: `
nnnnnnnnnnnnnnnn
nnncccnnnnnnnnnn
nccnnnccnnnnnnnn
nnnnnnnnnnnncccn
nnnnnnnnnnccnnnc
nnnnnnnnnnnnnnnn
nnnnnncccnnnnnnn
nnnnccnnnccnnnnn
nnnnnnnnnnnnnnnn
cnnnnnnnnnnnnncc
ncnnnnnnnnnnccnn
nnnnnnnnnnnnnnnn
nnnnncccnnnnnnnn
nnnccnnnccnnnnnn
nnnnnnnnnnnnnnnn
nnnnnnnnnnnnnnnn`,
  ice: `
iiiiiiiiiiiiiiii
iiwiiiiiiiiijiii
iwiiiiiiiiijiiii
iiiiiiiwiijiiiii
iiiiiiwiijiiiiii
iiiiiwiijiiiiiwi
iiiiwiijiiiiiwii
iijiiiiiiiiiwiii
ijiiiiiiiiiiiiii
iiiiiijiiiiiiiii
iiiiijiiiiwiiiii
iiwijiiiiwiiiiii
iwijiiiiwiiiiiji
iijiiiiwiiiiijii
iiiiiiiiiiiijiii
iiiiiiiiiiiiiiii`,
  flag: `
.rrrrrrr...
.rwwwwwrr..
.rrrrrrrrr.
.rrrrrrr...
.k.........
.k.........
.k.........
kkk........`,
  badge: `
k..kk..k
kkkkkkkk
kk.kk.kk
kkkkkkkk
kkkkkkkk
kk.kk.kk
k.kkkk.k
k......k`,
};

/**
 * Covers every letter used in `things`; a new letter there needs an entry here. Only `w` matches
 * the tank palettes.
 */
export const thingColours: Palette = {
  k: '#181818',
  w: '#fcfcfc',
  d: '#0058a8',
  b: '#0078f8',
  y: '#fcd860',
  o: '#e08000',
  r: '#d82800',
  c: '#3cbcfc',
  h: '#50b020',
  l: '#a0e048',
  g: '#207010',
  n: '#1848c8',
  i: '#b8d0e0',
  j: '#8098b0',
};
