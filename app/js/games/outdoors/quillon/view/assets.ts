// The files of the content folder as pictures that are ready to be drawn, and the tools that make more of them.
import { createSurface, fillBox } from '#lib/canvas.ts';
import type { Theme } from '../rules/records.ts';
import { makeProps, type Props } from './props.ts';
import { makeFurniture } from './rooms.ts';

export type Canvas = HTMLCanvasElement;
type Source = HTMLImageElement | Canvas | VideoFrame;

export const A = 'content/Quillon/';
export const themes = ['meadow', 'mountain', 'site', 'neon'] as const;
/** How many layers lie behind each theme, the sky first. */
export const layers: Record<Theme, number> = { meadow: 4, mountain: 5, site: 4, neon: 3 };

/**
 * Makes entries such as meadow1 for meadow/1.png, as many as layers says, plus the tiles and the
 * entrance of each theme. A higher number in layers therefore asks for one more file.
 */
const ofThemes = Object.fromEntries(
  themes.flatMap((theme) => [
    ...Array.from({ length: layers[theme] }, (_, at) => [`${theme}${at + 1}`, `${theme}/${at + 1}.png`]),
    [`${theme}Tiles`, `${theme}/Tiles.png`],
    [`${theme}Entrance`, `${theme}/Entrance.png`],
  ]),
) as Record<string, string>;
export const FILES: Readonly<Record<string, string>> = {
  fish: 'Fish.gif',
  cat: 'Cat.png',
  hounds: 'Sprites1.png',
  yard: 'Sprites2.png',
  birds: 'Birds.png',
  coins: '24-color.png',
  machines: 'd2Uw9Pn.png',
  ...ofThemes,
  ...Object.fromEntries(
    ['Cloud1', 'Cloud2', 'Bush', 'Tree1', 'Tree2', 'Trunk', 'Felled', 'Stones'].map((name) => [
      name,
      `meadow/${name}.png`,
    ]),
  ),
  ...Object.fromEntries(
    ['Grass', 'Flowers', 'Butterfly', 'Bubbles', 'Water'].map((name) => [name, `meadow/${name}.png`]),
  ),
};

/**
 * A picture that could not be loaded has no key here. font is absent where the browser knows no
 * FontFace, and false where the file failed.
 */
export interface Loaded {
  pictures: Partial<Record<string, HTMLImageElement>>;
  fishFrames: Canvas[];
  font?: boolean;
}
export interface Frames {
  down: Canvas[];
  left: Canvas[];
  right: Canvas[];
  up: Canvas[];
  cell: number;
}

// ── Small operations ──

export const canvas = (width: number, height: number): Canvas =>
  createSurface(Math.max(1, width), Math.max(1, height), { willReadFrequently: true }).canvas;
const penOf = (picture: Canvas) => picture.getContext('2d')!;
/**
 * Asked in this order because an image element also has width, which follows its attributes and
 * layout; naturalWidth is that of the file.
 */
const sizeOf = (picture: Source): [number, number] =>
  'displayWidth' in picture
    ? [picture.displayWidth, picture.displayHeight]
    : 'naturalWidth' in picture
      ? [picture.naturalWidth, picture.naturalHeight]
      : [picture.width, picture.height];
export function toCanvas(picture: Source): Canvas {
  const copy = canvas(...sizeOf(picture));
  penOf(copy).drawImage(picture, 0, 0);
  return copy;
}
export function crop(picture: Source, x: number, y: number, width: number, height: number): Canvas {
  const part = canvas(width, height);
  penOf(part).drawImage(picture, x, y, width, height, 0, 0, width, height);
  return part;
}
/** The colour of the edge around whatever hurts. Nothing harmless has one. */
export const danger = '#ff2238';
/**
 * Kept per canvas and let go with it. A canvas painted over later would keep its old edge, so
 * finish a picture before asking for one.
 */
const edges = new WeakMap<Canvas, Canvas>();
/** Lies under the picture, a dot larger on every side. */
export function edgeOf(picture: Canvas): Canvas {
  const known = edges.get(picture);
  if (known) return known;
  const edge = canvas(picture.width + 2, picture.height + 2);
  const pen = penOf(edge);
  // The picture sits at 1, 1 in the larger canvas, so these four are one dot left, right, up and
  // down. source-in then colours only where something has been drawn.
  for (const [x, y] of [
    [0, 1],
    [2, 1],
    [1, 0],
    [1, 2],
  ] as const)
    pen.drawImage(picture, x, y);
  pen.globalCompositeOperation = 'source-in';
  fillBox(pen, danger, 0, 0, edge.width, edge.height);
  edges.set(picture, edge);
  return edge;
}
/**
 * Needs the # and six digits: '#ff2238' gives 255, 34, 56.
 */
export function hex(colour: string): [number, number, number] {
  const value = Number.parseInt(colour.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}
/**
 * Answers undefined instead of throwing, so that one missing file does not stop load for all the
 * others.
 */
export async function loadImage(path: string): Promise<HTMLImageElement | undefined> {
  const picture = new Image();
  picture.src = path;
  try {
    await picture.decode();
    return picture;
  } catch {
    return undefined;
  }
}

/** Changes a copy of the picture's pixels in place. */
function changed(picture: Source, change: (data: Uint8ClampedArray, width: number, height: number) => void): Canvas {
  const copy = toCanvas(picture);
  const pen = penOf(copy);
  const pixels = pen.getImageData(0, 0, copy.width, copy.height);
  change(pixels.data, copy.width, copy.height);
  pen.putImageData(pixels, 0, 0);
  return copy;
}

// ── Tools ──

type Mapped = readonly [number, number, number] | readonly [number, number, number, number];
/**
 * Clear pixels are passed over, and undefined leaves a pixel as it is. Three numbers change the
 * colour and leave the alpha, four change both.
 */
export const mapPixels = (
  picture: Source,
  act: (r: number, g: number, b: number, a: number) => Mapped | undefined,
): Canvas =>
  changed(picture, (data) => {
    for (let at = 0; at < data.length; at += 4) {
      if (!data[at + 3]) continue;
      const pixel = act(data[at]!, data[at + 1]!, data[at + 2]!, data[at + 3]!);
      if (pixel) data.set(pixel, at);
    }
  });
export function recolor(picture: Source, colours?: Readonly<Record<string, string>>): Canvas {
  if (!colours) return toCanvas(picture);
  // Only exact colours are met: '#9a9aa2' becomes the key '154,154,162', and a pixel one step
  // beside it stays as it was.
  const known = new Map(Object.entries(colours).map(([from, to]) => [hex(from).join(), hex(to)]));
  return mapPixels(picture, (r, g, b) => known.get([r, g, b].join()));
}
/**
 * A sheet is divided into blocks of three cells across and four down, and bx and by count blocks.
 * With cell 24 and bx 1, the second frame of the row for right is cut at (3 + 1) * 24 = 96 and 2 *
 * 24 = 48.
 */
export function sheetFrames(sheet: Source, cell: number, bx: number, by: number): Frames {
  const row = (at: number) =>
    [0, 1, 2].map((frame) => crop(sheet, (3 * bx + frame) * cell, (4 * by + at) * cell, cell, cell));
  return { down: row(0), left: row(1), right: row(2), up: row(3), cell };
}
export function coinFrames(picture: Source): Canvas[] {
  const whole = toCanvas(picture);
  const source = penOf(whole).getImageData(0, 0, whole.width, whole.height);
  return Array.from({ length: 6 }, (_, frame) => {
    const coin = canvas(16, 16);
    const pen = penOf(coin);
    const pixels = pen.createImageData(16, 16);
    for (let y = 0; y < 16; y++)
      for (let x = 0; x < 16; x++) {
        // One pixel is taken from each square of 6 by 6, and the + 3 takes it from the middle.
        // Frame 2 begins at 5 + 240 + 3 = 248 across and 52 + 3 = 55 down. Past the end of the
        // data subarray is empty and the dot stays clear.
        const at = ((52 + 6 * y + 3) * source.width + 5 + 120 * frame + 6 * x + 3) * 4;
        pixels.data.set(source.data.subarray(at, at + 4), (y * 16 + x) * 4);
      }
    pen.putImageData(pixels, 0, 0);
    return coin;
  });
}
/** White paper around a drawing goes; white inside it stays. */
export const keyWhite = (picture: Source): Canvas =>
  changed(picture, (data, width, height) => {
    const isWhite = (cell: number) => data[cell * 4]! > 225 && data[cell * 4 + 1]! > 225 && data[cell * 4 + 2]! > 225;
    const seen = new Uint8Array(width * height);
    const open: number[] = [];
    const visit = (x: number, y: number) => {
      const cell = y * width + x;
      // The bounds come first: x = -1 would otherwise be counted as the last cell of the row
      // above.
      if (x < 0 || y < 0 || x >= width || y >= height || seen[cell] || !isWhite(cell)) return;
      seen[cell] = 1;
      open.push(cell);
    };
    for (let x = 0; x < width; x++) for (const y of [0, height - 1]) visit(x, y);
    for (let y = 0; y < height; y++) for (const x of [0, width - 1]) visit(x, y);
    // The white spreads from the border through the four neighbours, not over corners, so a closed
    // outline keeps what is inside. A list instead of recursion keeps large pictures from
    // overflowing the stack.
    while (open.length) {
      const cell = open.pop()!;
      data[cell * 4 + 3] = 0;
      const [x, y] = [cell % width, Math.floor(cell / width)];
      visit(x - 1, y);
      visit(x + 1, y);
      visit(x, y - 1);
      visit(x, y + 1);
    }
  });
export function trim(picture: Canvas): Canvas {
  const { data } = penOf(picture).getImageData(0, 0, picture.width, picture.height);
  let [left, top, right, bottom] = [picture.width, picture.height, -1, -1];
  for (let y = 0; y < picture.height; y++)
    for (let x = 0; x < picture.width; x++) {
      if (!data[(y * picture.width + x) * 4 + 3]) continue;
      [left, right] = [Math.min(left, x), Math.max(right, x)];
      [top, bottom] = [Math.min(top, y), Math.max(bottom, y)];
    }
  // right is still -1 when nothing visible was found; the picture itself then comes back, not a
  // copy.
  return right < 0 ? picture : crop(picture, left, top, right - left + 1, bottom - top + 1);
}
/**
 * Turns greys into fur and leaves real colours, whose channels lie more than 26 apart, as they
 * are. '#9a9aa2' has a mean of 156.7, so s is 0.667 and the result 220, 147, 78; the darkest and
 * the lightest have rules of their own.
 */
export function orangeFur(r: number, g: number, b: number): Mapped | undefined {
  if (Math.max(r, g, b) - Math.min(r, g, b) > 26) return undefined;
  const light = (r + g + b) / 3;
  if (light < 40) return [Math.round(0.9 * light + 18), Math.round(0.55 * light + 8), Math.round(0.35 * light + 6)];
  if (light > 215) return [255, 246, 228];
  const s = (light - 40) / 175;
  return [Math.round(150 + 105 * s), Math.round(62 + 128 * s), Math.round(22 + 84 * s)];
}
export const orangeTopey = (picture: Source): Canvas => mapPixels(picture, orangeFur);

/** The frames of an animation, each as it is seen at its time. */
export async function gifFrames(path: string): Promise<Canvas[]> {
  try {
    if (typeof ImageDecoder === 'undefined') throw new Error('No decoder for animations');
    const response = await fetch(path);
    // fetch does not fail on a 404 by itself. Any throw here leads to the catch, which tries the
    // file as a still picture of one frame.
    if (!response.ok) throw new Error(`${path}: ${response.status}`);
    const decoder = new ImageDecoder({ data: await response.arrayBuffer(), type: 'image/gif' });
    await decoder.tracks.ready;
    const frames: Canvas[] = [];
    const { frameCount = 0 } = decoder.tracks.selectedTrack ?? {};
    for (let frameIndex = 0; frameIndex < frameCount; frameIndex++) {
      const { image } = await decoder.decode({ frameIndex });
      // Copied first, because a closed frame can no longer be drawn; closing gives its memory back
      // at once.
      frames.push(toCanvas(image));
      image.close();
    }
    decoder.close();
    return frames;
  } catch {
    const still = await loadImage(path);
    return still ? [toCanvas(still)] : [];
  }
}

// ── All of it ──

async function loadFont(): Promise<boolean | undefined> {
  if (typeof FontFace === 'undefined') return undefined;
  try {
    // The family name must be the one the UI uses in face.
    const font = await new FontFace('QuillonVCR', `url(${A}12157.ttf)`).load();
    document.fonts.add(font);
    return true;
  } catch {
    return false;
  }
}

export async function load(tell?: (share: number) => void): Promise<Sprites> {
  const keys = Object.keys(FILES).filter((key) => key !== 'fish');
  // The two are the animation and the font. Failed pictures count too, so the share reaches 1.
  const total = keys.length + 2;
  let done = 0;
  const count = () => tell?.(++done / total);
  const pictures: Loaded['pictures'] = {};
  await Promise.all(
    keys.map(async (key) => {
      const picture = await loadImage(A + FILES[key]!);
      if (picture) pictures[key] = picture;
      count();
    }),
  );
  const fishFrames = await gifFrames(A + FILES.fish!);
  count();
  const font = await loadFont();
  count();
  return build({ pictures, fishFrames, ...(font === undefined ? {} : { font }) });
}

/** How a cat may look: the names are those on the map. */
export const skins = [
  { id: 'striped', name: 'Полосатый', fish: 0 },
  { id: 'orange', name: 'Рыжий', fish: 0 },
  { id: 'black', name: 'Ночной', fish: 2 },
  { id: 'white', name: 'Сметанный', fish: 5 },
  { id: 'siam', name: 'С маской', fish: 8 },
  { id: 'neon', name: 'Светится', fish: 12 },
] as const;
/**
 * striped has no entry and is drawn as it comes; orange has none because orangeFur makes it by
 * rule instead of by table.
 */
const coats: Partial<Record<(typeof skins)[number]['id'], Record<string, string>>> = {
  black: {
    '#9a9aa2': '#34323f',
    '#d2d2d8': '#4c4a5c',
    '#6c6c74': '#24222c',
    '#f6f6f8': '#5c5a70',
    '#26262c': '#0e0d14',
  },
  white: { '#9a9aa2': '#f4efe6', '#d2d2d8': '#ffffff', '#6c6c74': '#d8d0c4', '#26262c': '#6a6058' },
  siam: {
    '#9a9aa2': '#eadcc0',
    '#d2d2d8': '#f8f0dc',
    '#6c6c74': '#6a4c38',
    '#f6f6f8': '#5a3e30',
    '#58d05a': '#58b8f0',
    '#26262c': '#3a2820',
  },
  neon: {
    '#9a9aa2': '#41f2ff',
    '#d2d2d8': '#c8fdff',
    '#6c6c74': '#ff3f8e',
    '#58d05a': '#ffe84a',
    '#26262c': '#1b1040',
  },
};

export type Sprites = ReturnType<typeof build>;
export function build(loaded: Loaded) {
  const { pictures: raw, fishFrames, font } = loaded;
  const none = canvas(1, 1);
  // For a missing file the single clear dot is cut up like a sheet, which gives empty frames of
  // the right size, and the screens can draw without asking.
  const of = (key: string): Source => raw[key] ?? none;
  const tilesOf = Object.fromEntries(themes.map((theme) => [theme, toCanvas(of(`${theme}Tiles`))])) as Record<
    Theme,
    Canvas
  >;
  // Cleaned as a whole before cutting, since the paper is found from the outer border; each part
  // is then trimmed to what is drawn.
  const machines = keyWhite(of('machines'));
  const part = (x: number, y: number, width: number, height: number) => trim(crop(machines, x, y, width, height));
  const cats = Object.fromEntries(
    skins.map(({ id }) => {
      const sheet = id === 'orange' ? orangeTopey(of('cat')) : recolor(of('cat'), coats[id]);
      return [id, sheetFrames(sheet, 20, 0, 0)];
    }),
  ) as Record<(typeof skins)[number]['id'], Frames>;
  const angry = recolor(of('hounds'), {
    '#b8763a': '#8a3a30',
    '#d89a58': '#c0605a',
    '#7a4a22': '#4a1a1c',
    '#fbead0': '#f0c0b0',
  });
  // wolf is undefined when the hounds are missing, while dog then has empty frames; the title
  // looks at wolf to know whether to draw dogs. Sprites takes its type from this object, so a
  // field added here is known to the screens.
  return {
    raw,
    tiles: tilesOf,
    cats,
    wolf: raw.hounds && sheetFrames(raw.hounds, 24, 1, 0),
    dog: sheetFrames(of('hounds'), 24, 0, 0),
    angry: sheetFrames(angry, 24, 0, 0),
    hen: sheetFrames(of('yard'), 16, 0, 0),
    hedgehog: sheetFrames(of('yard'), 16, 1, 0),
    rat: sheetFrames(of('yard'), 16, 2, 0),
    bird: sheetFrames(of('birds'), 16, 0, 0),
    diver: sheetFrames(of('birds'), 16, 1, 0),
    coins: coinFrames(of('coins')),
    van: [part(0, 0, 64, 46), part(66, 0, 64, 46)],
    cars: [0, 1, 2].map((at) => part(1 + at * 44, 48, 42, 20)),
    vacuum: [part(1, 70, 18, 11), part(21, 70, 18, 11)],
    drone: [0, 1, 2].map((at) => part(47 + at * 20, 70, 20, 11)),
    fish: fishFrames,
    font: font === true,
    props: makeProps() as Props,
    furniture: makeFurniture(),
  };
}
