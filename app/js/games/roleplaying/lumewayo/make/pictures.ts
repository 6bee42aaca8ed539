/*
 * Paints the textures of a game in code: clothed bodies, faces, hair, small sheets of material,
 * building surfaces and effects. Each exported painter makes a new Ink, fills it cell by cell on a
 * fixed layout and hands it back, so the calls can come in any order and share nothing but
 * constant tables. Users find a cell again through CLOTH and patchOf, through swatch, or through
 * the cells returned beside the ink. Irregular detail comes from hash, keyed by a counter, a seed
 * and a number that tells the choices for one mark apart. Within a cell the order of painting
 * matters, since grounds cover what lies beneath them.
 */
import { clear, dark, hash, Ink, light } from '../../kit/lumeway/figures/ink.ts';
import type { Patch } from './form.ts';

/**
 * Pixels, with y growing downwards, while a Patch holds fractions of the whole picture as left,
 * top, right and bottom.
 */
type Cell = readonly [x: number, y: number, w: number, h: number];

// People: a coat, what goes with it, and room for a face

/** Where everything lies in the texture of a body, in pixels. */
export const CLOTH = {
  skin: [0, 0, 32, 32],
  sleeve: [0, 32, 32, 32],
  coat: [32, 0, 64, 64],
  legs: [96, 0, 32, 32],
  boots: [96, 32, 32, 32],
  gloves: [0, 64, 32, 32],
  trim: [32, 64, 32, 32],
  belt: [64, 64, 32, 32],
  metal: [96, 64, 32, 32],
  lining: [0, 96, 64, 32],
  shirt: [64, 96, 64, 32],
  face: [128, 0, 128, 128],
} as const satisfies Record<string, Cell>;
/**
 * The cells of CLOTH fill these 256 by 128 pixels without gap or overlap, so a new cell needs a
 * larger size. As the default of patchOf it turns the belt, [64, 64, 32, 32], into 65/256, 65/128,
 * 95/256, 95/128.
 */
export const bodySize = [256, 128] as const;

/** A patch with a pixel of distance to its neighbours. */
export const patchOf = ([x, y, w, h]: Cell, [width, height]: readonly [number, number] = bodySize): Patch => [
  (x + 1) / width,
  (y + 1) / height,
  (x + w - 1) / width,
  (y + h - 1) / height,
];

/** Light from above, a soft weave, and folds that run down. */
function weave(ink: Ink, [x, y, w, h]: Cell, colour: string, { fold = 0.1, grain = 0.05, seed = 1 } = {}): void {
  // This covers the whole cell, so anything drawn on the cell earlier is lost; details have to
  // follow the weave.
  ink.rect(ink.down([light(colour, 0.12), colour, dark(colour, 0.16)], y, y + h), x, y, w, h);
  // Folds are upright strips over the full height, about one for every five pixels of width: 7 for
  // a cell 32 wide, 13 for one 64 wide. A fold of 0 still draws them, but fully transparent.
  for (let at = 0; at < w / 5; at++) {
    // A strip is at most 1.5 + 2.5 = 4 pixels wide, so holding back 4 from the range keeps it
    // inside the cell as long as hash stays between 0 and 1.
    const px = x + hash(at, seed, 1) * (w - 4);
    ink.rect(
      clear(hash(at, seed, 2) > 0.5 ? '#ffffff' : '#000000', fold * 0.6),
      px,
      y,
      1.5 + hash(at, seed, 3) * 2.5,
      h,
    );
  }
  // Grain is single pixels, 74 of them in a cell of 32 by 32. Math.floor puts them on whole
  // pixels, so they are not smeared over two.
  for (let at = 0; at < (w * h) / 14; at++)
    ink.rect(
      clear(hash(at, seed, 4) > 0.5 ? '#ffffff' : '#000000', grain),
      x + Math.floor(hash(at, seed, 5) * w),
      y + Math.floor(hash(at, seed, 6) * h),
      1,
      1,
    );
}

/**
 * Lays a woven ground in each cell but the face, then adds buckle, buttons, seams and cuffs on
 * top. The kind changes only the trim and the colours of legs, boots and gloves; the layout stays
 * the same, so one set of patches fits all six kinds.
 */
export function bodyTexture(kind: 'human_f' | 'human_m' | 'kitsel_f' | 'kitsel_m' | 'coat_f' | 'coat_m'): Ink {
  const ink = new Ink(...bodySize);
  const trims = {
    human_f: '#e8c060',
    human_m: '#d8a848',
    kitsel_f: '#f0e0c0',
    kitsel_m: '#e0c898',
    coat_f: '#c8b078',
    coat_m: '#a89060',
  };
  const [trim, isTown] = [trims[kind], kind.startsWith('coat')];
  weave(ink, CLOTH.skin, '#fff8f4', { fold: 0, grain: 0.02 });
  weave(ink, CLOTH.sleeve, '#f0f0f4', { seed: 2 });
  weave(ink, CLOTH.coat, '#f4f4f8', { seed: 3 });
  // The ending for f or m counts only outside the town kinds, because isTown is asked first:
  // coat_f and coat_m get the same legs.
  weave(ink, CLOTH.legs, isTown ? '#4a4654' : kind.endsWith('f') ? '#3a3f5c' : '#444a5a', { seed: 4 });
  weave(ink, CLOTH.boots, isTown ? '#5a4438' : '#6a4a34', { seed: 5, fold: 0.05 });
  weave(ink, CLOTH.gloves, isTown ? '#8a7460' : '#5a4236', { seed: 6 });
  weave(ink, CLOTH.trim, trim, { seed: 7, grain: 0.08 });
  weave(ink, CLOTH.belt, '#4a3428', { seed: 8 });
  // A buckle on the belt: a block of trim with a slot in the belt's own colour, so that it looks
  // open. Both rectangles are in absolute pixels inside the belt cell at 64, 64 and have to move
  // along if that cell moves.
  ink.rect(trim, 76, 72, 9, 16);
  ink.rect('#4a3428', 79, 76, 3, 8);
  weave(ink, CLOTH.metal, '#b0b8c8', { seed: 9, fold: 0.16 });
  weave(ink, CLOTH.lining, '#7a5a68', { seed: 10 });
  weave(ink, CLOTH.shirt, '#e8e4dc', { seed: 11 });
  // The front of the coat lies in the middle of its patch.
  const [cx, cy, cw, ch] = CLOTH.coat;
  // The seam where the coat closes, around x 64, halfway across a cell that runs from 32 to 96.
  ink.rect(clear('#000000', 0.2), cx + cw / 2 - 0.5, cy, 1.4, ch);
  // Four buttons beside the seam, at 8.6, 22, 35.4 and 48.8 pixels below the top, which leaves the
  // hem at 60 free. The darker ellipse goes first and sits a little lower and to the right, so its
  // rim shows as a shadow.
  for (let at = 0; at < 4; at++) {
    ink.ell(dark(trim, 0.4), cx + cw / 2 + 3.6, cy + 9 + at * 13.4, 2);
    ink.ell(trim, cx + cw / 2 + 3.4, cy + 8.6 + at * 13.4, 1.6);
  }
  ink.rect(trim, cx, cy + ch - 4, cw, 2.4);
  for (const side of [-1, 1])
    ink.line(clear('#000000', 0.18), [cx + cw / 2 + side * 9, cy + 2, cx + cw / 2 + side * 10, cy + ch - 5], 1);
  // The cuff, 26 pixels down in the sleeve cell. It too is in absolute pixels and does not follow
  // CLOTH.
  ink.rect(trim, 0, 58, 32, 2.6);
  const [fx, fy, fw, fh] = CLOTH.face;
  ink.rect('#fffaf6', fx, fy, fw, fh);
  // A blush of shadow towards the bottom of the face. The colour with eight digits is swapped for
  // the face's own #fffaf6 at zero opacity, so the fade starts without a visible edge. The
  // gradient's 96 to 128 matches the rectangle only because the face cell starts at y 0.
  ink.rect(
    ink.down(
      ['#ffffff00', '#e8c8bc'].map((one) => (one.length > 7 ? 'rgba(255,250,246,0)' : clear(one, 0.55))),
      96,
      128,
    ),
    fx,
    fy + 96,
    fw,
    32,
  );
  return ink;
}

// Faces: eyes first

const faceKinds = [
  { eyes: '#4a7ac8', brow: '#4a3830', mood: 'glad', lash: 1 },
  { eyes: '#3aa078', brow: '#7a4a2a', mood: 'smile', lash: 1 },
  { eyes: '#8a5ac8', brow: '#3a3048', mood: 'calm', lash: 1 },
  { eyes: '#c87a30', brow: '#3a2a20', mood: 'brave', lash: 0 },
  { eyes: '#6a5038', brow: '#3a2a20', mood: 'glad', lash: 0 },
  { eyes: '#4a6a8a', brow: '#5a4a3a', mood: 'calm', lash: 0 },
  { eyes: '#5a8ac0', brow: '#6a5040', mood: 'sleepy', lash: 0 },
  { eyes: '#c8a040', brow: '#8a8090', mood: 'smile', lash: 0 },
] as const;
/**
 * Pixels along one side of a face; the drawing itself counts in units of 100.
 */
export const faceCell = 96;

/**
 * One row of faces in the order of faceKinds. Ink gets the size in pixels, 768 by 96, and beside
 * it 800 by 100 for the units in which paintFace draws.
 */
export function facesPicture(): Ink {
  const ink = new Ink(faceCell * faceKinds.length, faceCell, 100 * faceKinds.length, 100);
  // Moves the origin to the middle of the face's upper edge, 250 for the face at index 2, so that
  // paintFace can mirror left and right by the sign of x.
  for (const [at, kind] of faceKinds.entries()) ink.at(at * 100 + 50, 0, () => paintFace(ink, kind));
  return ink;
}
function paintFace(ink: Ink, { eyes, brow, mood, lash }: (typeof faceKinds)[number]): void {
  const line = '#3a2430';
  // Multiplying by side mirrors an offset: plus side points away from the nose, minus side towards
  // it. Offsets without side, as in the two highlights, fall the same way in both eyes, as light
  // from one place would.
  for (const side of [-1, 1]) {
    const x = side * 17;
    const isSleepy = mood === 'sleepy';
    ink.glow(side * 25, 65, 9, 'rgba(255,110,90,0.34)');
    // Half the height of the eye. The iris and pupil below are capped by it, so that they do not
    // stick out of a narrow eye: when sleepy, the coloured iris shrinks from 8.6 to 5.4 - 0.6 =
    // 4.8.
    const tall = isSleepy ? 5.4 : 10.4;
    ink.ell('#ffffff', x, 51, 8.8, tall);
    ink.ell(dark(eyes, 0.35), x - side * 0.7, 51.6, 6.7, Math.min(9.6, tall));
    ink.ell(
      ink.down([dark(eyes, 0.3), eyes, light(eyes, 0.5)], 43, 61),
      x - side * 0.7,
      51.8,
      5.7,
      Math.min(8.6, tall - 0.6),
    );
    ink.ell('#181020', x - side * 0.7, 51, 2.7, Math.min(4.4, tall - 1));
    ink.ell('#ffffff', x - 2.4, 47.4 + (isSleepy ? 2 : 0), 2.1, 2.5);
    ink.ell('rgba(255,255,255,0.75)', x + 2, 56, 1.2, 1.4);
    // The upper lid follows the top of the white: 51 - 10.4 = 40.6 for an open eye and 51 - 5.4 =
    // 45.6 for a sleepy one. Changing tall means changing this as well.
    const lid = isSleepy ? 47 : 41.4;
    ink.line(line, [x - 9.4, lid + 4.6, x - 5, lid + 0.6, x, lid - 0.6, x + 5, lid + 0.6, x + 9.4, lid + 4.6], 2.5);
    if (lash) ink.line(line, [x + side * 8.8, lid + 4, x + side * 12.6, lid + 1], 2);
    ink.line(
      clear(line, 0.4),
      [x - 5, 61.4 - (isSleepy ? 5 : 0), x, 62.4 - (isSleepy ? 5 : 0), x + 5, 61.4 - (isSleepy ? 5 : 0)],
      1,
    );
    // Heights of the brow at the nose and at the temple, where a smaller number is higher. Brave
    // gives 35 and 30, so the brow drops towards the nose, and its middle point lies at 30 - 2 =
    // 28.
    const [inner, outer] = (
      { brave: [35, 30], calm: [33, 33.6], glad: [31, 32], smile: [31.4, 32.4], sleepy: [32, 35] } as const
    )[mood];
    ink.line(brow, [x - side * 8.6, inner, x, Math.min(inner, outer) - 2, x + side * 9, outer], 2.5);
  }
  ink.line('rgba(190,100,80,0.65)', [-1, 66, 1.4, 67.4], 1.6);
  // Keyed by plain string, so the compiler does not notice a mood without a mouth; the call at the
  // end would then throw. A new mood needs an entry here and one in the brows above.
  const mouths: Record<string, () => void> = {
    glad: () => {
      ink.blob('#9a3038', [-6, 76, 0, 77.4, 6, 76, 3.6, 82, 0, 83.4, -3.6, 82]);
      ink.blob('#f08a88', [-2.6, 81, 0, 80, 2.6, 81, 0, 83]);
    },
    smile: () => ink.line('#a04a48', [-6.6, 76.4, -3, 79, 0, 79.6, 3, 79, 6.6, 76.4], 1.9),
    calm: () => ink.line('#a04a48', [-4.4, 78, 0, 78.8, 4.4, 78], 1.8),
    brave: () => ink.line('#a04a48', [-5, 78.6, 0, 78, 6, 76], 2),
    sleepy: () => ink.ell('#a84c48', 0, 78.6, 2.6, 2),
  };
  mouths[mood]!();
}

/** Strands from the parting down; light, since it is tinted. */
export function hairPicture(): Ink {
  const ink = new Ink(128, 128);
  ink.rect(ink.down(['#ffffff', '#ececf0', '#c4c4cc', '#98989f'], 0, 128), 0, 0, 128, 128);
  // Each strand runs the full height and bends twice, by up to 3 pixels at y 60 and up to 4 at the
  // bottom. Somewhat more than half are light, and the dark ones are fainter, which keeps the
  // picture bright enough to tint.
  for (let at = 0; at < 90; at++) {
    const x = hash(at, 1, 1) * 128;
    const isLight = hash(at, 1, 2) > 0.45;
    ink.line(
      clear(isLight ? '#ffffff' : '#484450', isLight ? 0.4 : 0.22),
      [x, 0, x + hash(at, 1, 3) * 6 - 3, 60, x + hash(at, 1, 4) * 8 - 4, 128],
      1 + hash(at, 1, 5) * 2.4,
    );
  }
  // A band of shine across all strands, clear at both ends so that it has no hard border.
  ink.rect(ink.down(['rgba(255,255,255,0)', 'rgba(255,255,255,0.55)', 'rgba(255,255,255,0)'], 26, 50), 0, 26, 128, 24);
  return ink;
}

// Everything else: sixteen swatches, each of its own stuff

export type Stuff =
  | 'plain'
  | 'fur'
  | 'metal'
  | 'wood'
  | 'cloth'
  | 'paper'
  | 'glow'
  | 'glass'
  | 'eyes'
  | 'dial'
  | 'rivets'
  | 'stripes'
  | 'grille'
  | 'knit'
  | 'shell'
  | 'screen';
/**
 * Without a second colour, sheet uses the first one darkened by 0.35.
 */
export type Swatch = readonly [stuff: Stuff, colour: string, second?: string];
export const sheetSize = [128, 128] as const;
/**
 * Index 6 is column 2 of row 1, the cell [64, 32, 32, 32]. The index must be the place of the
 * swatch in the list given to sheet, from 0 to 15, since both work out the cell in the same way.
 */
export const swatch = (index: number): Patch =>
  patchOf([(index % 4) * 32, Math.floor(index / 4) * 32, 32, 32], sheetSize);

/**
 * Fills the cells row by row, four to a row. The place in the list is also the seed, so two
 * swatches of equal stuff and colour still differ in grain, and reordering the list changes how
 * they look.
 */
export function sheet(swatches: readonly Swatch[]): Ink {
  const ink = new Ink(...sheetSize);
  for (const [at, [stuff, colour, second = dark(colour, 0.35)]] of swatches.entries())
    paintStuff(ink, (at % 4) * 32, Math.floor(at / 4) * 32, stuff, colour, second, at);
  return ink;
}

function paintStuff(ink: Ink, x: number, y: number, stuff: Stuff, colour: string, second: string, seed: number): void {
  const cell: Cell = [x, y, 32, 32];
  // Spreads level bars evenly from the top of the cell: 4 bars of 4 pixels start every 8, leaving
  // gaps as wide as the bars.
  const bars = (count: number, wide: number, made: string) => {
    for (let at = 0; at < count; at++) ink.rect(made, x, y + (at * 32) / count, 32, wide);
  };
  // Things that shine get a flat ground and leave before the weave, whose shading and folds would
  // make them look lit from outside.
  if (stuff === 'glow' || stuff === 'screen') {
    ink.rect(colour, ...cell);
    ink.glow(x + 16, y + 16, 16, clear(light(colour, 0.7), 0.9));
    if (stuff === 'screen')
      for (let at = 0; at < 6; at++) ink.rect(second, x + 4, y + 4 + at * 4.4, 6 + hash(at, seed, 1) * 18, 2);
    return;
  }
  // Eyes are cut out, so that they fit any face.
  if (stuff !== 'eyes')
    weave(ink, cell, colour, {
      seed: seed + 20,
      fold: stuff === 'metal' ? 0.2 : 0.06,
      grain: stuff === 'plain' ? 0.03 : 0.07,
    });
  switch (stuff) {
    case 'fur':
      for (let at = 0; at < 110; at++) {
        const [px, py] = [x + hash(at, seed, 1) * 32, y + hash(at, seed, 2) * 32];
        // Hairs near the lower edge are cut short, and their ends are held between x and x + 32
        // below, so that no fur grows into the next swatch. A hair starting 2 pixels above the
        // edge gets a length of 2 instead of 6.
        const length = Math.min(6, y + 32 - py);
        ink.line(
          clear(hash(at, seed, 3) > 0.5 ? light(colour, 0.4) : second, 0.5),
          [px, py, Math.min(x + 32, Math.max(x, px + hash(at, seed, 4) * 3 - 1.5)), py + length],
          1,
        );
      }
      break;
    case 'metal':
      ink.rect(clear('#ffffff', 0.3), x, y + 5, 32, 3);
      ink.rect(clear('#000000', 0.16), x, y + 24, 32, 8);
      break;
    case 'rivets':
      ink.rect(clear('#000000', 0.25), x, y + 15, 32, 1.4);
      for (const px of [4, 12, 20, 28])
        for (const py of [4, 20]) {
          ink.ell(second, x + px, y + py + 0.7, 1.7);
          ink.ell(light(colour, 0.45), x + px - 0.2, y + py, 1.2);
        }
      break;
    case 'wood':
      for (let at = 0; at < 9; at++)
        ink.line(clear(second, 0.5), [x + at * 3.6 + 1, y, x + at * 3.6 + hash(at, seed, 1) * 2, y + 32], 0.9);
      break;
    case 'stripes':
      bars(4, 4, second);
      break;
    // Each stitch is a small roof 4 pixels wide that ends where the next one starts, so a row
    // reads as one zigzag.
    case 'knit':
      for (let row = 0; row < 8; row++)
        for (let column = 0; column < 8; column++)
          ink.line(
            clear(second, 0.45),
            [x + column * 4, y + row * 4 + 3, x + column * 4 + 2, y + row * 4 + 1, x + column * 4 + 4, y + row * 4 + 3],
            0.9,
          );
      break;
    case 'paper':
      for (let at = 0; at < 7; at++)
        ink.rect(clear(second, 0.6), x + 4, y + 4 + at * 3.7, 12 + hash(at, seed, 1) * 12, 1);
      ink.ring(clear('#c83a3a', 0.7), x + 23, y + 24, 5, 5, 1.2);
      break;
    case 'grille':
      bars(7, 2.4, second);
      break;
    case 'dial':
      ink.ell(second, x + 16, y + 16, 14);
      ink.ell('#f8f4e4', x + 16, y + 16, 12);
      ink.line('#2a2028', [x + 16, y + 16, x + 16, y + 7], 1.8);
      ink.line('#c83a3a', [x + 16, y + 16, x + 23, y + 19], 1.4);
      break;
    // Only the second colour shows here, as the iris; the first matters just when the second is
    // left to its default.
    case 'eyes':
      for (const side of [-1, 1]) {
        ink.ell('#ffffff', x + 16 + side * 7.4, y + 15, 5.8, 7);
        ink.ell(second, x + 16 + side * 6.6, y + 16, 3.4, 4.6);
        ink.ell('#ffffff', x + 15 + side * 6.6, y + 13.6, 1.3);
      }
      break;
    case 'glass':
      ink.poly(clear('#ffffff', 0.5), [x + 3, y + 22, x + 20, y + 3, x + 26, y + 3, x + 3, y + 30]);
      break;
    case 'shell':
      for (let at = 0; at < 16; at++)
        ink.ell(
          clear(second, 0.5),
          x + hash(at, seed, 1) * 30 + 1,
          y + hash(at, seed, 2) * 30 + 1,
          1 + hash(at, seed, 3) * 1.6,
        );
      break;
    // Plain ends up here: the weave was all it needed.
    default:
  }
}

// The building: cells of 128 that repeat, and what flies and glows

export const surfaceNames = [
  ...['floor', 'tile', 'wood', 'carpet', 'grass', 'gravel', 'stripe', 'star'],
  ...['wall', 'panel', 'brick', 'metal', 'trim', 'crate', 'case', 'case2'],
  ...['shelf', 'cloth', 'bed', 'train', 'deck', 'plant', 'soil', 'clock'],
  ...['pipe', 'water', 'screen', 'egg'],
] as const;
/**
 * Side of a surface cell; many painters below write 128 or its parts, such as 25.6 for a fifth, as
 * plain numbers, so it cannot be changed alone.
 */
const size = 128;
/**
 * Lays the surfaces out in rows of eight and returns the cell of each name, so shelf, at index 16,
 * gets [0, 256, 128, 128]. The 28 names leave the last four places of the bottom row empty. These
 * cells reach to their very edge, without the margin of patchOf.
 */
export function surfacesPicture(): { ink: Ink; cells: Record<string, Cell> } {
  const ink = new Ink(size * 8, size * 4);
  const cells: Record<string, Cell> = {};
  for (const [at, name] of surfaceNames.entries()) {
    const [x, y] = [(at % 8) * size, Math.floor(at / 8) * size];
    // Every surface gets an ink of its own, because many painters draw past the edge on purpose.
    // The small ink cuts that off, where the shared one would show it on a neighbour.
    const cell = new Ink(size, size);
    paintSurface(cell, name, at);
    ink.lay(cell, x, y);
    cells[name] = [x, y, size, size];
  }
  return { ink, cells };
}

/**
 * A ground colour for every surface name. The string key hides a missing entry from the compiler,
 * so a new name has to be added here too.
 */
const base: Readonly<Record<string, string>> = {
  floor: '#8d93a6',
  tile: '#a9a6a2',
  wood: '#9c7048',
  carpet: '#8a3a48',
  grass: '#5c8a4a',
  gravel: '#6a6670',
  stripe: '#d8a83a',
  star: '#2c3562',
  wall: '#9298b0',
  panel: '#7c86a4',
  brick: '#a06a54',
  metal: '#858c9a',
  trim: '#c4b48c',
  crate: '#b08850',
  case: '#8a4a3a',
  case2: '#3a6a7a',
  shelf: '#6a7080',
  cloth: '#b8a8c8',
  bed: '#5a8ab0',
  train: '#2c5a7c',
  deck: '#74706c',
  plant: '#4a9a5a',
  soil: '#5a4434',
  clock: '#f4ecd4',
  pipe: '#5a6070',
  water: '#4a9ac0',
  screen: '#123a3a',
  egg: '#f4dcc0',
};

/** Small marks all over, wrapped around the edges so that the cell repeats. */
function speckle(ink: Ink, seed: number, count: number, strength: number): void {
  for (let at = 0; at < count; at++) {
    const [x, y] = [hash(at, seed, 1) * size, hash(at, seed, 2) * size];
    const r = 1 + hash(at, seed, 3) * 5;
    const made = clear(hash(at, seed, 4) > 0.5 ? '#ffffff' : '#000000', strength * (0.3 + hash(at, seed, 5)));
    // Draws each mark up to four times, shifted by a full cell. A mark at x 126 with radius 5 is
    // cut at the right edge, and its copy at -2 shows the rest on the left; copies of marks in the
    // middle fall outside.
    for (const dx of [0, x < r ? size : -size])
      for (const dy of [0, y < r ? size : -size]) ink.ell(made, x + dx, y + dy, r, r * 0.8, 0.4);
  }
}
/**
 * Paints the ground and faint speckles, then runs the one painter that belongs to the name.
 * Painters that cover the whole cell, as those made of plates do, hide the speckles and some add
 * their own afterwards.
 */
function paintSurface(ink: Ink, name: (typeof surfaceNames)[number], seed: number): void {
  const colour = base[name]!;
  const [shade, shine] = [dark(colour, 0.3), light(colour, 0.25)];
  ink.rect(colour, 0, 0, size, size);
  speckle(ink, seed, 90, 0.045);
  /** A raised plate with a light upper and a dark lower edge. */
  const plate = (x: number, y: number, w: number, h: number, made = colour, gap = 1.5) => {
    // Four rectangles, each leaving a rim of the one before. For a width of 64 and a gap of 1.5,
    // the outline spans 0 to 64, the light 1.5 to 62.5, the dark 3 to 62.5 and the face 3 to 61,
    // so light stays at the left and top, dark at the right and bottom.
    ink.rect(dark(made, 0.45), x, y, w, h);
    ink.rect(light(made, 0.22), x + gap, y + gap, w - 2 * gap, h - 2 * gap);
    ink.rect(dark(made, 0.16), x + gap + 1.5, y + gap + 1.5, w - 2 * gap - 1.5, h - 2 * gap - 1.5);
    ink.rect(made, x + gap + 1.5, y + gap + 1.5, w - 2 * gap - 3, h - 2 * gap - 3);
  };
  // Plates that differ slightly in tone: vary 0.14 means up to 0.07 lighter or darker. Shift moves
  // every odd row by that part of a plate, so the number of rows must be even for a shifted
  // pattern to repeat downwards.
  const grid = (columns: number, rows: number, vary: number, shift = 0) => {
    const [w, h] = [size / columns, size / rows];
    for (let row = 0; row < rows; row++)
      for (let column = 0; column < columns; column++) {
        const tone = hash(column, row, seed) - 0.5;
        const made = tone > 0 ? light(colour, tone * vary) : dark(colour, -tone * vary);
        const x = column * w + (row % 2) * shift * w;
        plate(x, row * h, w, h, made);
        // A shifted plate that leaves on the right comes in again on the left in the same tone.
        // For brick the last one starts at 96 + 16 = 112, and its copy at -16.
        if (x + w > size) plate(x - size, row * h, w, h, made);
      }
  };
  const stripes: Partial<Record<typeof name, () => void>> = {
    floor: () => {
      grid(2, 2, 0.14);
      for (const x of [6, 58, 70, 122]) for (const y of [6, 58, 70, 122]) ink.ell(shade, x, y, 1.8);
    },
    tile: () => grid(4, 4, 0.28),
    wood: () => {
      for (let row = 0; row < 5; row++) {
        const made = hash(row, 3, seed) > 0.5 ? light(colour, 0.08) : dark(colour, 0.1);
        plate(0, row * 25.6, size, 25.6, made, 0.8);
        // The grain lines have the same height at x 0 and at 128 and wander only in the middle, so
        // planks join up when the cell repeats.
        for (let at = 0; at < 5; at++)
          ink.line(
            clear(shade, 0.4),
            [
              0,
              row * 25.6 + 4 + at * 4.4,
              64,
              row * 25.6 + 3 + at * 4.6 + hash(at, row, 1) * 2,
              size,
              row * 25.6 + 4 + at * 4.4,
            ],
            0.8,
          );
        if (row % 2) ink.rect(clear(shade, 0.7), hash(row, 5, seed) * 110, row * 25.6, 1.2, 25.6);
      }
    },
    carpet: () => {
      for (let row = 0; row < 8; row++)
        for (let column = 0; column < 8; column++) {
          const [x, y] = [column * 16 + 8, row * 16 + 8];
          ink.poly((row + column) % 2 ? clear('#e8b860', 0.26) : clear('#000000', 0.12), [
            x,
            y - 6,
            x + 6,
            y,
            x,
            y + 6,
            x - 6,
            y,
          ]);
        }
      speckle(ink, seed + 3, 160, 0.06);
      for (const y of [0, 64]) ink.rect(clear('#e8b860', 0.3), 0, y + 31, size, 1.6);
    },
    grass: () => {
      for (let at = 0; at < 420; at++) {
        const [x, y] = [hash(at, seed, 7) * size, hash(at, seed, 8) * size];
        ink.line(
          clear(hash(at, seed, 9) > 0.5 ? '#a8d070' : '#2c5a34', 0.55),
          [x, y, x + hash(at, seed, 6) * 4 - 2, y - 6],
          1.2,
        );
      }
      for (let at = 0; at < 9; at++)
        ink.ell(at % 2 ? '#f4e8a0' : '#f0c0d0', hash(at, seed, 2) * size, hash(at, seed, 3) * size, 1.8);
    },
    gravel: () => {
      for (let at = 0; at < 260; at++) {
        const made = hash(at, seed, 3) > 0.5 ? light(colour, hash(at, 1, 1) * 0.3) : dark(colour, hash(at, 1, 2) * 0.4);
        ink.ell(
          made,
          hash(at, seed, 1) * size,
          hash(at, seed, 2) * size,
          2 + hash(at, seed, 4) * 4,
          2 + hash(at, seed, 5) * 3,
          hash(at, seed, 6) * 3,
        );
      }
    },
    stripe: () => {
      // Slanted bars, 16 wide and 32 apart, that lean by 64 from bottom to top. As 64 is twice 32,
      // the upper edge meets the lower edge of the next cell. The start at -2 supplies the bars
      // that enter through the left side.
      for (let at = -2; at < 5; at++)
        ink.poly('#38343c', [at * 32, size, at * 32 + 16, size, at * 32 + 16 + 64, 0, at * 32 + 64, 0]);
      speckle(ink, seed + 1, 60, 0.08);
    },
    star: () => {
      ink.ring('#c8a858', 64, 64, 52, 52, 1.6);
      ink.ring('#c8a858', 64, 64, 36, 36, 0.9);
      for (let at = 0; at < 8; at++) {
        const angle = (at * Math.PI) / 4;
        const long = at % 2 ? 22 : 46;
        const [c, s] = [Math.cos(angle), Math.sin(angle)];
        // A triangle from the tip to a base 12 wide across the centre. At angle 0 the tip is at
        // 110, 64 and the base runs from 64, 70 to 64, 58.
        ink.poly(at % 2 ? '#8a7ac0' : '#e8c870', [
          64 + c * long,
          64 + s * long,
          64 - s * 6,
          64 + c * 6,
          64 + s * 6,
          64 - c * 6,
        ]);
      }
      for (let at = 0; at < 40; at++)
        ink.ell('#e8e8ff', hash(at, seed, 1) * size, hash(at, seed, 2) * size, 0.5 + hash(at, seed, 3));
    },
    wall: () => {
      plate(0, 0, 64, 84);
      plate(64, 0, 64, 84, dark(colour, 0.05));
      plate(0, 84, 128, 12, dark(colour, 0.24));
      plate(0, 96, 128, 32, dark(colour, 0.12));
      for (const x of [5, 59, 69, 123]) for (const y of [6, 78]) ink.ell(shade, x, y, 1.6);
      ink.rect(clear('#ffc860', 0.8), 8, 88, 22, 3);
    },
    panel: () => {
      grid(2, 1, 0.08);
      plate(10, 14, 44, 60, light(colour, 0.1));
      plate(74, 14, 44, 60, light(colour, 0.06));
      for (let at = 0; at < 5; at++) {
        ink.rect(shade, 14, 88 + at * 6, 36, 2.4);
        ink.rect(shade, 78, 88 + at * 6, 36, 2.4);
      }
    },
    brick: () => grid(4, 8, 0.5, 0.5),
    metal: () => {
      for (let at = 0; at < 16; at++) {
        ink.rect(clear('#ffffff', 0.12), at * 8, 0, 3, size);
        ink.rect(clear('#000000', 0.2), at * 8 + 5, 0, 2.4, size);
      }
      ink.rect(shade, 0, 62, size, 3);
      speckle(ink, seed + 5, 30, 0.1);
    },
    trim: () => {
      ink.rect(ink.down([shine, colour, shade], 0, size), 0, 0, size, size);
      for (const y of [16, 108]) ink.rect(clear('#000000', 0.25), 0, y, size, 2);
    },
    crate: () => {
      // Boards first, then the frame over their ends, the brace, and the bolts last, on the
      // corners of the frame.
      for (let at = 0; at < 5; at++) plate(0, at * 25.6, size, 25.6, at % 2 ? colour : dark(colour, 0.07), 1);
      for (const [x, y, w, h] of [
        [0, 0, 128, 15],
        [0, 113, 128, 15],
        [0, 0, 15, 128],
        [113, 0, 15, 128],
      ] as const)
        plate(x, y, w, h, light(colour, 0.08), 1.4);
      // The same line twice, 13 and then 10 wide, leaves a dark border of 1.5 on both sides of the
      // brace.
      ink.line(dark(colour, 0.2), [14, 114, 114, 14], 13);
      ink.line(light(colour, 0.1), [14, 114, 114, 14], 10);
      for (const x of [7.5, 120.5]) for (const y of [7.5, 120.5]) ink.ell('#4a4448', x, y, 2.4);
    },
    case: () => {
      ink.rect(shade, 0, 0, size, 7);
      ink.rect(shade, 0, 121, size, 7);
      for (const x of [28, 92]) {
        plate(x - 6, 0, 12, 128, '#c8a060', 1.4);
        plate(x - 8, 54, 16, 14, '#e0c880', 1.4);
      }
      ink.rect('#e8e0c8', 50, 78, 28, 18);
      for (let at = 0; at < 3; at++) ink.rect('#5a4a44', 53, 82 + at * 4.4, 20 - at * 4, 1.6);
    },
    shelf: () => {
      for (let at = 0; at < 8; at++) ink.ell(dark(colour, 0.5), 16 + at * 16 - 8, 64, 3.4);
      ink.rect(shine, 0, 0, size, 5);
    },
    cloth: () => {
      for (let row = 0; row < 4; row++)
        for (let column = 0; column < 4; column++) {
          // The index moves by 2 per column and 3 per row, modulo 5, so patches that share a side
          // never share a colour, not even across the edge to the repeated cell.
          const made = ['#d88a7a', '#8ab0d0', '#e0c888', '#a898c8', '#8ac0a0'][(row * 3 + column * 2) % 5]!;
          ink.rect(made, column * 32, row * 32, 32, 32);
          ink.line(
            clear('#ffffff', 0.5),
            [column * 32 + 2, row * 32 + 2, column * 32 + 30, row * 32 + 2, column * 32 + 30, row * 32 + 30],
            1,
          );
        }
      speckle(ink, seed, 120, 0.06);
    },
    bed: () => {
      for (let at = 0; at < 4; at++) ink.rect('#e8e4dc', at * 32 + 12, 0, 7, size);
      for (let at = 0; at < 4; at++) ink.rect(clear('#e8e4dc', 0.5), 0, at * 32 + 12, size, 7);
    },
    train: () => {
      ink.rect(light(colour, 0.1), 0, 0, size, 40);
      ink.rect('#e0c060', 0, 40, size, 4);
      ink.rect('#d8d0bc', 0, 44, size, 30);
      ink.rect('#e0c060', 0, 74, size, 4);
      for (const x of [0, 64]) ink.rect(clear('#000000', 0.3), x, 0, 1.6, size);
    },
    deck: () => {
      for (let row = 0; row < 8; row++)
        for (let column = 0; column < 8; column++) {
          const [x, y] = [column * 16 + 8, row * 16 + 8];
          ink.line(
            clear('#ffffff', 0.3),
            (row + column) % 2 ? [x - 4, y - 4, x + 4, y + 4] : [x - 4, y + 4, x + 4, y - 4],
            2.4,
          );
        }
    },
    plant: () => {
      ink.rect('#2c6a40', 0, 0, size, size);
      for (let at = 0; at < 150; at++) {
        const [x, y] = [hash(at, seed, 1) * size, hash(at, seed, 2) * size];
        const made = [colour, light(colour, 0.25), dark(colour, 0.25), '#8ac060'][at % 4]!;
        ink.ell(made, x, y, 9, 4, hash(at, seed, 3) * 3);
      }
      for (let at = 0; at < 10; at++) ink.ell('#f0d0e0', hash(at, 9, 1) * size, hash(at, 9, 2) * size, 3);
    },
    soil: () => speckle(ink, seed + 2, 200, 0.12),
    clock: () => {
      ink.ell('#4a3a34', 64, 64, 62);
      ink.ell('#fff4d8', 64, 64, 56);
      // Sine for x and minus cosine for y put mark 0 at the top and go round clockwise. Every
      // third mark is thicker. The hands are fixed, at about two o'clock.
      for (let at = 0; at < 12; at++) {
        const angle = (at * Math.PI) / 6;
        ink.line(
          '#4a3a34',
          [64 + Math.sin(angle) * 44, 64 - Math.cos(angle) * 44, 64 + Math.sin(angle) * 52, 64 - Math.cos(angle) * 52],
          at % 3 ? 2 : 4,
        );
      }
      ink.line('#2a2028', [64, 68, 64, 30], 5);
      ink.line('#2a2028', [60, 66, 90, 50], 5);
      ink.ell('#c84a3a', 64, 64, 5);
    },
    pipe: () => ink.rect(ink.down([shine, colour, dark(colour, 0.4)], 0, size), 0, 0, size, size),
    water: () => {
      for (let at = 0; at < 26; at++) {
        const [x, y] = [hash(at, seed, 1) * size, hash(at, seed, 2) * size];
        ink.line('rgba(255,255,255,0.4)', [x, y, x + 9, y - 2, x + 18, y], 1.4);
      }
    },
    screen: () => {
      for (let at = 0; at < 12; at++)
        ink.rect(at % 4 ? '#4ae0b0' : '#f0d060', 10, 8 + at * 9.6, 20 + hash(at, seed, 1) * 88, 3.4);
      for (let at = 0; at < 32; at++) ink.rect(clear('#000000', 0.25), 0, at * 4, size, 1.4);
    },
    egg: () => speckle(ink, seed + 7, 90, 0.1),
  };
  // Both cases share one painter; colour and shade were already taken from the name, so case2
  // keeps its own colours.
  if (name === 'case2') stripes.case!();
  else stripes[name]?.();
}

export const effectNames = [
  'ring',
  'disc',
  'spark',
  'smoke',
  'leaf',
  'bolt',
  'star',
  'thread',
  'heart',
  'drop',
  'zzz',
  'glow',
] as const;
export function effectsPicture(): { ink: Ink; cells: Record<string, Cell> } {
  const ink = new Ink(64 * 4, 64 * 3);
  const cells: Record<string, Cell> = {};
  // Each painter draws in its own square of 64 by 64, in white of varying opacity. The type asks
  // for a painter for every effect name, so one that is forgotten does not compile.
  const painters: Record<(typeof effectNames)[number], () => void> = {
    ring: () => ink.ring('#ffffff', 32, 32, 26, 26, 4),
    disc: () => {
      ink.ell('rgba(255,255,255,0.4)', 32, 32, 28);
      ink.ring('#ffffff', 32, 32, 28, 28, 2.4);
    },
    spark: () => {
      ink.glow(32, 32, 28, 'rgba(255,255,255,0.9)');
      ink.poly('#ffffff', [32, 4, 36, 28, 60, 32, 36, 36, 32, 60, 28, 36, 4, 32, 28, 28]);
    },
    smoke: () => {
      for (let at = 0; at < 9; at++)
        ink.glow(16 + hash(at, 3, 1) * 32, 16 + hash(at, 3, 2) * 32, 18, 'rgba(255,255,255,0.35)');
    },
    leaf: () => ink.blob('#ffffff', [10, 52, 18, 24, 50, 10, 44, 40]),
    bolt: () => ink.poly('#ffffff', [36, 2, 14, 36, 29, 36, 22, 62, 50, 24, 34, 24]),
    star: () =>
      ink.poly(
        '#ffffff',
        Array.from({ length: 20 }, (_, at) => {
          // The 20 numbers are 10 points, with x at even places and y at odd ones, so half of at,
          // rounded down, is the point. Points are 36 degrees apart and alternate between radius
          // 28 and 12; the first lies at 32, 4, the top of the star.
          const [angle, r] = [(Math.floor(at / 2) * Math.PI) / 5, Math.floor(at / 2) % 2 ? 12 : 28];
          return at % 2 ? 32 - Math.cos(angle) * r : 32 + Math.sin(angle) * r;
        }),
      ),
    thread: () => {
      ink.line('#ffffff', [8, 50, 20, 20, 34, 40, 48, 12, 58, 20], 4);
      ink.line('#ffffff', [8, 50, 4, 60], 3);
    },
    heart: () => ink.blob('#ffffff', [32, 56, 8, 30, 10, 14, 24, 12, 32, 22, 40, 12, 54, 14, 56, 30]),
    drop: () => ink.blob('#ffffff', [32, 6, 46, 34, 40, 54, 24, 54, 18, 34]),
    zzz: () => {
      ink.line('#ffffff', [8, 30, 26, 30, 8, 54, 26, 54], 4.4);
      ink.line('#ffffff', [34, 8, 54, 8, 34, 30, 54, 30], 4.4);
    },
    glow: () => ink.glow(32, 32, 31, '#ffffff'),
  };
  for (const [at, name] of effectNames.entries()) {
    const [x, y] = [(at % 4) * 64, Math.floor(at / 4) * 64];
    // The origin moves to the corner of the cell before the painter runs. With four to a row, the
    // twelve effects fill the picture exactly; more names need a taller ink.
    ink.at(x, y, painters[name]);
    cells[name] = [x, y, 64, 64];
  }
  return { ink, cells };
}
