/*
 * Turns the painting code for people, foes, furniture and maps into canvases and keeps each one
 * under a text key. Plain canvases go through `picture`, and those that also need a footing go
 * through `place`; both paint on the first request and afterwards hand out the same object. A key
 * must therefore name everything that changes the result, and users must not draw on what they
 * receive. Nothing is dropped from either store, so each new combination of arguments costs memory
 * for good.
 */
import { type Picture, showPicture } from '#lib/pixels.ts';
import { drawBust, drawFigure, type Pose } from '../../kit/lumeway/figures/figure.ts';
import { backHair, drawHead, type Face } from '../../kit/lumeway/figures/head.ts';
import { Ink } from '../../kit/lumeway/figures/ink.ts';
import type { Look } from '../../kit/lumeway/people.ts';
import { decorPicture } from '../art/decor.ts';
import { foeArt } from '../art/foes.ts';
import { battleGround } from '../art/grounds.ts';
import { mapGround } from '../art/tiles.ts';
import { type Facing, smallFoe, walker } from '../art/walker.ts';
import { FOLK } from '../data/folk.ts';
import { OUTFITS } from '../data/wardrobe.ts';
import { MAPS } from '../rules/maps.ts';

const kept = new Map<string, HTMLCanvasElement>();

/** What took a while to paint is painted once. */
export function picture(key: string, paint: () => HTMLCanvasElement): HTMLCanvasElement {
  let canvas = kept.get(key);
  if (!canvas) {
    canvas = paint();
    kept.set(key, canvas);
  }
  return canvas;
}

export function canvasOf(painted: Picture): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = painted.w;
  canvas.height = painted.h;
  const pen = canvas.getContext('2d');
  // If the browser gives no context, the canvas is still returned at the right size, only blank.
  if (pen) showPicture(pen, painted);
  return canvas;
}

const line = '#1c1424';

/** Somebody's looks, in what they wear at present. */
export function lookOf(id: string, outfit?: string): Look {
  // An id that is not among the folk gets the looks of `trail` instead of failing.
  const { look } = FOLK[id] ?? FOLK.trail!;
  const clothes = outfit ? OUTFITS[outfit] : undefined;
  // Clothes are laid over the person's own looks. `wears` is settled last, because an outfit that
  // leaves it undefined must not wipe out what the person wears anyway.
  return clothes ? { ...look, ...clothes.look, wears: clothes.look.wears ?? look.wears } : look;
}

/**
 * To stand somebody on a point, draw the canvas at that point less `x` and `y`.
 */
export interface Placed {
  canvas: HTMLCanvasElement;
  /** Where the feet are in it. */
  x: number;
  y: number;
}
const placed = new Map<string, Placed>();
function place(key: string, paint: () => Placed): Placed {
  let one = placed.get(key);
  if (!one) {
    one = paint();
    placed.set(key, one);
  }
  return one;
}

export const heroPicture = (id: string, pose: Pose, outfit = '', scale = 1.32): Placed =>
  place(`hero:${id}:${pose}:${outfit}:${scale}`, () => {
    // Room and footing grow together with the scale: at 2 the canvas is 300 by 264 with the feet
    // at 124, 252. The 6 units left under the feet give the outline its space.
    const ink = new Ink(Math.ceil(150 * scale), Math.ceil(132 * scale));
    const [x, y] = [62 * scale, 126 * scale];
    ink.at(x, y, () => drawFigure(ink, lookOf(id, outfit), pose), { scale });
    ink.outline(line, 1.3);
    return { canvas: ink.canvas(), x, y };
  });

export const foePicture = (id: string, pose: Pose, scale = 1): Placed =>
  place(`foe:${id}:${pose}:${scale}`, () => {
    const { size, paint } = foeArt[id]!;
    // Only the room is scaled, while the feet stay a plain 10 pixels above the lower edge. A foe
    // of 100 by 80 at scale 1 gets 160 by 114, with its feet at 80, 104.
    const [width, height] = [(size[0] + 60) * scale, (size[1] + 34) * scale];
    const [x, y] = [width / 2, height - 10];
    const ink = new Ink(Math.ceil(width), Math.ceil(height));
    ink.at(x, y, () => paint(ink, pose), { scale });
    ink.outline(line, 1.3);
    return { canvas: ink.canvas(), x, y };
  });

/** Head and shoulders for a talk; `light` is the share of it that falls on them. */
export const bustPicture = (id: string, size: number, face: Face = 'calm', light = 1): HTMLCanvasElement =>
  picture(`bust:${id}:${size}:${face}:${light}`, () => {
    const { foe, thing } = FOLK[id] ?? {};
    const ink = new Ink(size, size);
    // A foe comes before a thing, and whoever is neither is painted as a person, including ids
    // that the folk do not contain.
    if (foe) {
      const { size: room, paint } = foeArt[foe]!;
      // The longer side is fitted to 94 hundredths of the picture: 100 by 80 in a picture of 230
      // gives a scale of 2.162.
      const scale = (size * 0.94) / Math.max(room[0], room[1]);
      ink.at(size / 2, size * 0.97, () => paint(ink, 'stand'), { scale });
    } else if (thing) drawThing(ink, thing, size);
    else drawBust(ink, lookOf(id), size / 2, size * 0.56, size * 0.9, { face });
    // Each pixel takes four numbers, and the fourth, its opacity, is left alone. This has to come
    // before the outline, which would otherwise be darkened too.
    if (light < 1) for (let at = 0; at < ink.px.length; at++) if (at % 4 < 3) ink.px[at]! *= light;
    ink.outline(line, Math.max(1, size / 90));
    return ink.canvas();
  });

/** As large as a great moment needs it. */
export const portrait = (id: string): HTMLCanvasElement => bustPicture(id, 230, 'glad');

/** A head alone, for the order of turns. */
export const headPicture = (id: string, size: number, isFoe = false): HTMLCanvasElement =>
  picture(`head:${id}:${size}:${isFoe}`, () => {
    const ink = new Ink(size, size);
    if (isFoe) {
      const { size: room, paint } = foeArt[id]!;
      // Foes longer than 96 are scaled as if they were 96 and so outgrow the picture. At size 60,
      // one of 120 by 160 gets the scale 0.625 and its feet at 100, below the edge, which leaves
      // the upper 60 pixels in view.
      const scale = size / Math.min(Math.max(room[0], room[1]), 96);
      ink.at(
        size / 2,
        Math.min(size, room[1] * scale) + Math.max(0, room[1] * scale - size),
        () => paint(ink, 'stand'),
        { scale },
      );
    } else
      ink.at(
        size / 2,
        size * 0.57,
        () => {
          const look = lookOf(id);
          // The hair behind goes first so that the head covers it.
          backHair(ink, look);
          drawHead(ink, look);
        },
        { scale: size / 30 },
      );
    ink.outline(line, 1);
    return ink.canvas();
  });

/**
 * Drawn in hundredths of the picture, upwards from a point near its lower edge, hence the negative
 * heights. Any name but `suitcase` gets the second drawing.
 */
function drawThing(ink: Ink, thing: string, size: number): void {
  const scale = size / 100;
  ink.at(
    size / 2,
    size * 0.94,
    () => {
      if (thing === 'suitcase') {
        ink.rect('#8a5a38', -38, -58, 76, 52);
        ink.rect('#a87048', -38, -58, 76, 12);
        for (const x of [-26, 18]) ink.rect('#5a3820', x, -58, 8, 52);
        ink.rect('#d8b050', -6, -40, 12, 9);
        for (const x of [-11, 11]) ink.ell('#d8b050', x, -60, 3);
      } else {
        ink.blob('#a87a4a', [-26, 0, -30, -34, -16, -62, 12, -64, 26, -40, 24, 0]);
        ink.blob('#7a5230', [-26, -58, -34, -34, -24, -30, -16, -50]);
        ink.blob('#7a5230', [20, -58, 32, -36, 24, -28, 14, -50]);
        ink.blob('#e8d8b0', [-12, -34, 0, -42, 12, -34, 8, -20, -8, -20]);
        ink.ell('#241a1c', 0, -35, 5, 3.6);
        for (const x of [-9, 10]) ink.ell('#241a1c', x, -48, 2.8, 3.4);
        ink.line('#241a1c', [0, -31, 0, -26], 1.4);
        ink.rect('#c83a3a', -20, -12, 40, 5);
      }
    },
    { scale },
  );
}

export const walkerPicture = (id: string, face: Facing, step: 0 | 1 | 2, outfit = ''): HTMLCanvasElement =>
  picture(`walker:${id}:${face}:${step}:${outfit}`, () => canvasOf(walker(lookOf(id, outfit), face, step)));
export const smallFoePicture = (id: string): HTMLCanvasElement => picture(`small:${id}`, () => canvasOf(smallFoe(id)));
/**
 * Without a variant the key ends in the word undefined, which serves as the entry for the plain
 * piece.
 */
export const furniture = (id: string, variant?: string): HTMLCanvasElement =>
  picture(`decor:${id}:${variant}`, () => canvasOf(decorPicture(id, variant)));
/**
 * Painted once for each map, so a later change to the map's data would not show in its ground.
 */
export const groundOf = (map: string): HTMLCanvasElement =>
  picture(`map:${map}`, () => canvasOf(mapGround(MAPS[map]!)));
export const battleGroundPicture = (id: string): HTMLCanvasElement =>
  picture(`ground:${id}`, () => battleGround(id).canvas());
