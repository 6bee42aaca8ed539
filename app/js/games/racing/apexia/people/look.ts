/*
 * Describes how somebody looks and paints the picture for it. A Look comes from fresh, from stored
 * data through lookOf, or from a seed through stranger. rigKey and texKey turn it into cache keys
 * for the mesh and for the picture. paintLook fills one canvas with a face, a piece of cloth and
 * white space, and the regions below say where each part lies.
 */
import { createSurface } from '#lib/canvas.ts';
import { clamp, hash2, type Rng, rng } from '../core/math.ts';
import type { Outfit } from '../festival/records.ts';
import { ITEMS, normFit, type Resolved } from '../festival/wear.ts';

export interface Look {
  sex: 'm' | 'f';
  skin: string;
  face: number;
  hair: string;
  hairCol: string;
  beard: string;
  /** −1 to 1. */
  height: number;
  /**
   * From −1 to 1 as well, where lookOf clamps it.
   */
  build: number;
  fit: Outfit | null;
}
export const SKINS = ['#f4d4bc', '#eabf9c', '#d8a078', '#b87a52', '#8a5636', '#5c3a26'] as const;
export const HAIR_COLOURS = [
  '#2a2220',
  '#4a3224',
  '#7a5230',
  '#c89a54',
  '#e4cc90',
  '#a84a24',
  '#9a9a98',
  '#e86a92',
] as const;
export const BEARDS = ['none', 'moustache', 'goatee', 'full'] as const;
export const BEARD_NAMES: Readonly<Record<string, string>> = {
  none: 'Нет',
  moustache: 'Усы',
  goatee: 'Бородка',
  full: 'Борода',
};

interface Style {
  name: string;
  line?: number;
  fringe?: number;
  /** Beside the face, over the ears, and behind. */
  drop?: readonly [number, number, number];
  dropFrom?: number;
  thick: number;
  bun?: boolean;
  tail?: boolean;
}
export const STYLES: Readonly<Record<string, Style>> = {
  short: { name: 'Коротко', thick: 0.012 },
  crew: { name: 'Ёжик', thick: 0.005 },
  parted: { name: 'С пробором', thick: 0.017, fringe: 0.12 },
  mop: { name: 'Копна', thick: 0.026, fringe: 0.28 },
  receding: { name: 'Отступают', line: 0.42, thick: 0.01 },
  bob: { name: 'Каре', thick: 0.02, fringe: 0.3, drop: [0, 0.07, 0.085] },
  long: { name: 'Длинные', thick: 0.018, drop: [0, 0.16, 0.24], dropFrom: 0.7 },
  tail: { name: 'Хвост', thick: 0.011, tail: true },
  bun: { name: 'Пучок', thick: 0.011, bun: true },
};
/**
 * Makes a new object on each call, so a caller may change its own without touching the defaults.
 */
export const fresh = (): Look => ({
  sex: 'm',
  skin: SKINS[1],
  face: 0,
  hair: 'parted',
  hairCol: HAIR_COLOURS[2],
  beard: 'none',
  height: 0,
  build: 0,
  fit: null,
});

/** What is stored may come from anywhere: only what is known is taken. */
export function lookOf(stored: Readonly<Record<string, unknown>> | null | undefined): Look {
  const look = fresh();
  const own = stored ?? {};
  // Exactly six hex digits are asked for, because blot takes the number apart by bytes. A short
  // form such as #abc falls back to the usual colour.
  const colour = (value: unknown, usual: string) => (/^#[0-9a-f]{6}$/i.test(String(value)) ? String(value) : usual);
  // Number.isFinite does not convert, so a stored text "0.5" counts as unknown and gives 0, while
  // a number such as 3 is clamped to 1.
  const share = (value: unknown) => (Number.isFinite(value) ? clamp(Number(value), -1, 1) : 0);
  // The clamp of face to 0–5 matches the six entries of faces, which paintFace reads without a
  // check. fit is passed on as it is; the keys and paintLook put it through normFit before using
  // it.
  return {
    sex: own.sex === 'f' ? 'f' : 'm',
    skin: colour(own.skin, look.skin),
    face: Number.isInteger(own.face) ? clamp(Number(own.face), 0, 5) : 0,
    hair: String(own.hair) in STYLES || own.hair === 'none' ? String(own.hair) : look.hair,
    hairCol: colour(own.hairCol, look.hairCol),
    beard: (BEARDS as readonly unknown[]).includes(own.beard) ? String(own.beard) : 'none',
    height: share(own.height),
    build: share(own.build),
    fit: (own.fit as Outfit | undefined) ?? null,
  };
}

/** Somebody in the street. */
export function stranger(seed: number): Look {
  // One seed gives one person as long as the draws keep their order. A draw added in the middle
  // would change everything that is drawn after it.
  const random: Rng = rng(seed);
  const sex = random.chance(0.42) ? 'f' : 'm';
  const worn = (slot: string, chance: number) => {
    // Leaves out whatever has no price, and also helmets, wreaths and suits.
    const list = ITEMS.filter(
      (item) => item.slot === slot && item.price !== null && !/helmet|wreath|suit/.test(item.kind),
    );
    // The item is drawn even when the slot then stays empty; only the colour waits for the chance
    // to succeed. With a chance of 0.22, about one in five wears something on the head.
    const item = random.pick(list);
    return random.chance(chance) ? ([item.id, random.int(0, item.cols.length - 1)] as const) : null;
  };
  // The slices hold back the last two skins and the last hair colour, which a stranger does not
  // get.
  return {
    sex,
    skin: random.pick(SKINS.slice(0, 4)),
    face: random.int(0, 5),
    hair: random.pick(
      sex === 'f' ? ['bob', 'long', 'tail', 'bun', 'mop'] : ['short', 'crew', 'parted', 'receding', 'mop'],
    ),
    hairCol: random.pick(HAIR_COLOURS.slice(0, 7)),
    beard: sex === 'm' && random.chance(0.3) ? random.pick(['moustache', 'full', 'goatee']) : 'none',
    height: random.range(-0.8, 0.8),
    build: random.range(-0.7, 1),
    fit: {
      top: worn('top', 1),
      outer: worn('outer', 0.3),
      legs: worn('legs', 1),
      feet: worn('feet', 1),
      head: worn('head', 0.22),
      eyes: worn('eyes', 0.25),
    },
  };
}

/**
 * Holds the kinds of the items and not their ids, so two items of one kind and colour can share a
 * mesh.
 */
const fitKey = (fit: Resolved): string =>
  (['top', 'outer', 'legs', 'feet', 'head', 'eyes'] as const).map((slot) => fit[slot]?.item.kind ?? '-').join();
/** Whoever has the same key has the same mesh; colours lie in it. */
export const rigKey = (look: Look): string => {
  const fit = normFit(look.fit);
  const colours = (['top', 'outer', 'legs', 'feet', 'head', 'eyes'] as const)
    .map((slot) => fit[slot]?.col ?? '')
    .join();
  const { sex, skin, face, hair, hairCol, beard, height, build } = look;
  // Height and build are rounded to two places, so 0.501 and 0.504 share one mesh, the one built
  // for whichever came first. Anything new that changes the mesh has to be added here, or figures
  // would get each other's rigs.
  return [
    sex,
    skin,
    face,
    hair,
    hairCol,
    beard,
    height.toFixed(2),
    build.toFixed(2),
    fitKey(fit),
    colours,
    fit.band,
  ].join('|');
};
export const texKey = ({ sex, skin, face, hairCol, beard, fit }: Look): string => {
  // Names what the picture depends on. Hair style, height and build are left out because paintLook
  // does not read them; a property it starts to read must be added here as well.
  const { top, outer } = normFit(fit);
  return [sex, skin, face, hairCol, beard, top?.item.id, top?.ci, outer?.item.id].join('|');
};

// ── The picture: a face, and what is printed on a chest ──

export const LOOK_SIZE = 512;
export const FACE = { x: 0, y: 0, w: 256, h: 256 };
/**
 * Starts four pixels below the face, so that smoothing at the edge of one region does not pick up
 * colour from the other.
 */
export const CLOTH = { x: 0, y: 260, w: 512, h: 248 };
/** A white place for everything that has its colour from its corners. */
export const BLANK: readonly [number, number] = [400 / LOOK_SIZE, 100 / LOOK_SIZE];
/**
 * Turns shares of a region into shares of the whole picture: the middle of FACE, (0.5, 0.5), is
 * pixel (128, 128) and so becomes (0.25, 0.25).
 */
export const regionUv =
  ({ x, y, w, h }: typeof FACE) =>
  (u: number, v: number): readonly [number, number] => [(x + u * w) / LOOK_SIZE, (y + v * h) / LOOK_SIZE];

type Pen = CanvasRenderingContext2D;
export function blot(pen: Pen, cx: number, cy: number, rx: number, ry: number, colour: string, alpha: number): void {
  const r = Math.max(rx, ry);
  pen.save();
  pen.translate(cx, cy);
  // A radial gradient is round, so the canvas is squeezed to make it oval. With rx = 70 and ry =
  // 34 the circle has radius 70 and its height is scaled by about 0.49.
  pen.scale(rx / r, ry / r);
  // Needs the long form of a colour: #fff would be read as 0, 15, 255.
  const value = Number.parseInt(colour.slice(1), 16);
  const rgb = `${value >> 16},${(value >> 8) & 255},${value & 255}`;
  const soft = pen.createRadialGradient(0, 0, 0, 0, 0, r);
  soft.addColorStop(0, `rgba(${rgb},${alpha})`);
  // Fades to the same colour at no opacity, so the edge takes no dark fringe.
  soft.addColorStop(1, `rgba(${rgb},0)`);
  pen.fillStyle = soft;
  pen.fillRect(-r, -r, 2 * r, 2 * r);
  pen.restore();
}

/**
 * Factors on the measures in paintFace, one row for each value of Look.face. More rows would need
 * the limits in lookOf and stranger raised too.
 */
const faces = [
  { eye: 1, brow: 1, lip: 1, gap: 1, iris: '#5a7a8a' },
  { eye: 0.85, brow: 1.4, lip: 0.85, gap: 0.95, iris: '#5a4028' },
  { eye: 1.15, brow: 0.8, lip: 1.1, gap: 1.05, iris: '#4a7a5a' },
  { eye: 0.95, brow: 1.2, lip: 1.2, gap: 1.1, iris: '#3a5a8a' },
  { eye: 1.05, brow: 0.7, lip: 0.8, gap: 1, iris: '#6a6a4a' },
  { eye: 0.9, brow: 1.6, lip: 1, gap: 0.9, iris: '#3a2a20' },
] as const;

function paintFace(pen: Pen, { sex, skin, face, hairCol, beard }: Look): void {
  const { w, h } = FACE;
  const kind = faces[face]!;
  pen.fillStyle = skin;
  pen.fillRect(0, 0, w, h);
  // The middle of the face is the middle of the picture; its left and right are the ears.
  const x = (share: number) => w * (0.5 + share * 0.5);
  blot(pen, x(0), h * 0.3, 70, 34, '#ffffff', 0.1);
  // Both halves are drawn by one pass each, with side mirroring every distance from the middle.
  // Blush and shadows go first, so the eyes lie on top of them.
  for (const side of [-1, 1]) {
    blot(pen, x(0.36 * side), h * 0.6, 30, 22, '#e05a4a', sex === 'f' ? 0.22 : 0.13);
    blot(pen, x(0.25 * side * kind.gap), h * 0.455, 22, 14, '#3a1a10', 0.22);
    blot(pen, x(0.62 * side), h * 0.7, 40, 60, '#3a1a10', 0.1);
    const [ex, ey, er] = [x(0.235 * side * kind.gap), h * 0.468, 13.2 * kind.eye];
    pen.fillStyle = '#f6f2ec';
    pen.beginPath();
    // An end angle of 7 is more than a full turn, so the outline closes.
    pen.ellipse(ex, ey, er, er * 0.56, 0, 0, 7);
    pen.fill();
    pen.fillStyle = kind.iris;
    pen.beginPath();
    // At 0.54 of er the iris just fits into the white, which is 0.56 of er high on each side, so
    // it needs no clipping.
    pen.arc(ex, ey, er * 0.54, 0, 7);
    pen.fill();
    pen.fillStyle = '#120e0c';
    pen.beginPath();
    pen.arc(ex, ey, er * 0.28, 0, 7);
    pen.fill();
    pen.fillStyle = '#fff';
    pen.fillRect(ex - 2.4, ey - 2.6, 2, 2);
    pen.strokeStyle = sex === 'f' ? '#1a1210' : '#4a2c20';
    pen.lineWidth = sex === 'f' ? 2.6 : 1.8;
    pen.beginPath();
    // Angles grow clockwise on a canvas, so this stretch from 1.05π to 1.95π is the upper lid.
    pen.ellipse(ex, ey, er * 1.04, er * 0.66, 0, Math.PI * 1.05, Math.PI * 1.95);
    pen.stroke();
    pen.strokeStyle = hairCol;
    pen.lineCap = 'round';
    pen.lineWidth = 3.6 * kind.brow * (sex === 'f' ? 0.65 : 1);
    pen.beginPath();
    // Begins at the end nearer to the nose and runs outwards, rising to the bend in the middle.
    pen.moveTo(ex - er * 1.25 * side, ey - er * 1.3);
    pen.quadraticCurveTo(ex + er * 0.2 * side, ey - er * 1.9, ex + er * 1.5 * side, ey - er * 1.2);
    pen.stroke();
  }
  blot(pen, x(0), h * 0.6, 12, 10, '#5a2010', 0.26);
  blot(pen, x(0), h * 0.565, 9, 9, '#ffffff', 0.16);
  const my = h * 0.7;
  const mw = 20 * kind.lip;
  pen.fillStyle = sex === 'f' ? '#c04a4e' : '#a8604e';
  pen.beginPath();
  pen.moveTo(x(0) - mw, my);
  // Two curves share the corners of the mouth: one bulges up for the upper lip, the other further
  // down for the lower. The darker line between them is drawn afterwards.
  pen.quadraticCurveTo(x(0), my - 6 * kind.lip, x(0) + mw, my);
  pen.quadraticCurveTo(x(0), my + 9 * kind.lip, x(0) - mw, my);
  pen.fill();
  pen.strokeStyle = 'rgba(60,20,16,0.6)';
  pen.lineWidth = 1.4;
  pen.beginPath();
  pen.moveTo(x(0) - mw, my);
  pen.quadraticCurveTo(x(0), my + 2.4, x(0) + mw, my - 0.6);
  pen.stroke();
  blot(pen, x(0), h * 0.82, 26, 12, '#3a1a10', 0.12);
  // What the razor has left since the morning.
  if (sex === 'm' && beard !== 'full') blot(pen, x(0), h * 0.76, 62, 40, hairCol, 0.13);
}

type Box = readonly [x: number, y: number, width: number, height: number];
/** Centred, and squeezed where it is too wide. */
function text(
  pen: Pen,
  [x, y, width, height]: Box,
  [u, v]: readonly [number, number],
  what: string,
  h: number,
  colour: string,
  most: number,
): void {
  pen.save();
  // Moves to the anchor first, so that the squeeze below works from the middle of the text and
  // does not shift it.
  pen.translate(x + u * width, y + v * height);
  pen.font = `bold ${h}px Arial`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  // Measured after the font is set, since the width depends on it. Text 120 wide with most = 100
  // is scaled to about 0.83; narrower text keeps its size, and the height does not change.
  pen.scale(Math.min(1, most / pen.measureText(what).width), 1);
  pen.fillStyle = colour;
  pen.fillText(what, 0, 0);
  pen.restore();
}

/**
 * Keyed by the id of the top. Each print is drawn over cloth already filled with the top's colour,
 * so it only adds its own marks.
 */
const prints: Readonly<Record<string, (pen: Pen, at: Box) => void>> = {
  tee_fest: (pen, at) => text(pen, at, [0.5, 0.34], 'APEXIA', 30, '#fff', 100),
  tee_smelt(pen, at) {
    text(pen, at, [0.5, 0.5], 'САЛАКА', 17, '#1a3a4a', 90);
    pen.fillStyle = '#dfe8ee';
    pen.beginPath();
    pen.ellipse(at[0] + at[2] / 2, at[1] + at[3] * 0.34, 36, 9, 0, 0, 7);
    pen.fill();
  },
  tee_moose: (pen, at) => text(pen, at, [0.5, 0.36], 'ЛОСЬ ПРОТИВ', 18, '#f4f0e0', 96),
  race_suit(pen, at) {
    pen.fillStyle = 'rgba(255,255,255,0.9)';
    pen.fillRect(at[0], at[1] + at[3] * 0.2, at[2], 14);
    text(pen, at, [0.5, 0.4], 'APEXIA', 24, '#fff', 90);
  },
  suit_white: (pen, at) => text(pen, at, [0.5, 0.36], '27', 46, '#e6146e', 90),
  overalls: (pen, at) => text(pen, at, [0.42, 0.36], 'TILTS', 14, '#f4d23a', 50),
  telnyashka: (pen, [x, y, w, h]) => {
    pen.fillStyle = '#fff';
    // Stripes of 9 repeat every 18, which leaves equal bands of the shirt's own colour between
    // them.
    for (let k = 0; k < h; k += 18) pen.fillRect(x, y + k, w, 9);
  },
  shirt_check: (pen, [x, y, w, h]) => {
    pen.fillStyle = 'rgba(255,255,255,0.4)';
    for (let k = 0; k < w; k += 24) pen.fillRect(x + k, y, 8, h);
    pen.fillStyle = 'rgba(0,0,0,0.28)';
    for (let k = 0; k < h; k += 24) pen.fillRect(x, y + k, w, 8);
  },
  shirt_hawaii: (pen, [x, y, w, h]) => {
    for (let k = 0; k < 46; k++) {
      pen.fillStyle = ['#ffe08a', '#fff', '#f06a8a'][k % 3]!;
      pen.beginPath();
      // Places and sizes come from a hash of the spot's number, so a repainted shirt has the same
      // pattern. Spots may reach over the edge of the box; the clip in paintLook cuts them off.
      pen.arc(x + hash2(k, 1, 5) * w, y + hash2(k, 2, 5) * h, 4 + hash2(k, 3, 5) * 6, 0, 7);
      pen.fill();
    }
  },
  sweater: (pen, [x, y, w, h]) => {
    pen.fillStyle = 'rgba(255,255,255,0.75)';
    // Each 16-wide tile holds four small blocks set in a diamond, which makes one knitted row
    // across the cloth.
    for (let k = 0; k * 16 < w; k++)
      for (const [dx, dy] of [
        [4, 0],
        [0, 4],
        [8, 4],
        [4, 8],
      ] as const)
        pen.fillRect(x + k * 16 + dx, y + h * 0.22 + dy * 1.6, 4, 5);
  },
};

export function paintLook(look: Look): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(LOOK_SIZE, LOOK_SIZE, { willReadFrequently: true });
  // White first, because the space outside both regions stays as it is and BLANK points into it.
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, LOOK_SIZE, LOOK_SIZE);
  pen.save();
  pen.beginPath();
  pen.rect(FACE.x, FACE.y, FACE.w, FACE.h);
  // Keeps the soft blots of the face inside its region. The restore below lifts this clip, without
  // which the cloth could not be painted.
  pen.clip();
  paintFace(pen, look);
  pen.restore();
  const { top } = normFit(look.fit);
  pen.save();
  pen.beginPath();
  pen.rect(CLOTH.x, CLOTH.y, CLOTH.w, CLOTH.h);
  pen.clip();
  // The cloth is white when no top is worn. A top without an entry in prints keeps its plain
  // colour.
  pen.fillStyle = top?.col ?? '#fff';
  pen.fillRect(CLOTH.x, CLOTH.y, CLOTH.w, CLOTH.h);
  prints[top?.item.id ?? '']?.(pen, [CLOTH.x, CLOTH.y, CLOTH.w, CLOTH.h]);
  // Folds below the arms.
  for (const u of [0.25, 0.75]) blot(pen, CLOTH.x + u * CLOTH.w, CLOTH.y + CLOTH.h * 0.5, 40, 130, '#000000', 0.16);
  pen.restore();
  return canvas;
}
