/*
 * Paints small pictures of materials, textures, lamps and worlds, and keeps the latest one of each
 * data-block. A painter turns a place into a colour; the drawing loop picks one by kind and asks
 * it once for each pixel. A text key made from the data decides whether an earlier picture still
 * serves. Materials are shaded through one shared point and one shared output array, so each pixel
 * must be finished before the next begins.
 */
import { clamp } from '#lib/numbers.ts';
import { newLamp, newObject } from '../data/defaults.ts';
import { Main } from '../data/main.ts';
import type { Id, Lamp, Material, MTex, Texture, World } from '../data/types.ts';
import { serializeValue } from '../files/format.ts';
import { identity, normalize, type Vec3 } from '../math.ts';
import { rgbf } from '../raster/colour.ts';
import type { Image } from '../raster/surface.ts';
import { Lighting } from '../render/light.ts';
import type { RenderLamp } from '../render/shadow.ts';
import { skyColor } from '../render/sky.ts';
import { SurfacePoint } from '../render/surface-look.ts';
import { newTexel, textureAt } from '../textures/texture.ts';

export type PreviewKind = 'MA' | 'TE' | 'LA' | 'WO';
export type PreviewShape = 'sphere' | 'plane' | 'cube';

/** Gives red, green and blue for a place of the preview, both from −1 to 1. */
type Painter = (x: number, y: number) => readonly number[];

/**
 * The studio's lamps and objects are made with this Main, not with that of an open scene.
 */
const scratch = new Main();
function studioLamp(towards: Vec3, energy: number): RenderLamp {
  const lamp = { ...newLamp(scratch, 'Studio'), type: 'sun' as const, energy };
  const object = newObject(scratch, 'lamp', 'Studio');
  return { lamp, object, place: [0, 0, 0], towards: normalize(towards), inverse: identity(), lay: 1, buffer: null };
}
/**
 * Built once and used for every material; the second sun has less than a quarter of the first
 * one's energy.
 */
const studio = new Lighting([studioLamp([-0.55, 0.65, 0.75], 0.95), studioLamp([0.9, 0.1, 0.35], 0.22)], null);

/** What stands behind, so that see-through materials show it. */
function behind(x: number, y: number): number {
  // Cells are a quarter wide: x −0.7 and y −1 give 1 + 0, which is odd and so light. The lowest
  // bit also works for the negative sums of places beyond −1.
  const checked = (Math.floor((x + 1) * 4) + Math.floor((y + 1) * 4)) & 1;
  return checked ? 0.62 : 0.4;
}

/**
 * Overwritten for every pixel, so nothing may hold on to either of them.
 */
const point = new SurfacePoint();
const out = new Float64Array(4);

/**
 * Lays the lit colour over the chequers by its alpha times the cover. A red of 0.8 with alpha 0.5
 * and full cover over a 0.4 cell gives 0.4 + 0.2 = 0.6.
 */
function shaded(material: Material, x: number, y: number, place: Vec3, normal: Vec3, cover: number): number[] {
  point.place = place;
  point.orco = place;
  point.normal = normal;
  point.view = [0, 0, -1];
  point.uv = [(x + 1) / 2, (y + 1) / 2];
  point.sticky = point.window = [x, y];
  studio.shade(material, point, null, out);
  const share = out[3]! * cover;
  const back = behind(x, y) * (1 - share);
  return [0, 1, 2].map((i) => clamp(out[i]!, 0, 1) * share + back);
}

const cubeTurn = 0.62;
/** A cube seen a little from above and from the side: the point and the normal that a line of sight meets. */
function onCube(x: number, y: number): { place: Vec3; normal: Vec3 } | null {
  const [ca, sa] = [Math.cos(cubeTurn), Math.sin(cubeTurn)];
  const [cb, sb] = [Math.cos(0.45), Math.sin(0.45)];
  // From the viewer's space to the cube's: a turn about x, then one about y.
  const into = ([px, py, pz]: Vec3): Vec3 => {
    const [ty, tz] = [py * cb + pz * sb, pz * cb - py * sb];
    return [px * ca - tz * sa, ty, px * sa + tz * ca];
  };
  // The same two turns undone, in the opposite order.
  const back = ([px, py, pz]: Vec3): Vec3 => {
    const [tx, tz] = [px * ca + pz * sa, pz * ca - px * sa];
    return [tx, py * cb - tz * sb, py * sb + tz * cb];
  };
  // Lines of sight are parallel. A corner is about 1.73 from the middle, so with 1.75 the whole
  // cube fits, and a start at 3 lies outside it.
  const from = into([x * 1.75, y * 1.75, 3]);
  const way = into([0, 0, -1]);
  // The line is inside the cube between the last entry and the first exit over three pairs of
  // faces. Through the middle the entries are about 1.09, 0.70 and 1.64, so axis 2 is the face
  // seen. Neither turn may be zero, or a part of the way would be zero and the divisions would
  // fail.
  let [enter, leave, axis] = [-10, 10, 0];
  for (let i = 0; i < 3; i++) {
    const [one, other] = [(-1 - from[i]!) / way[i]!, (1 - from[i]!) / way[i]!];
    if (Math.min(one, other) > enter) [enter, axis] = [Math.min(one, other), i];
    leave = Math.min(leave, Math.max(one, other));
  }
  if (enter > leave) return null;
  const place = from.map((value, i) => value + way[i]! * enter) as Vec3;
  const normal = [0, 1, 2].map((i) => (i === axis ? -Math.sign(way[i]!) : 0)) as Vec3;
  // The normal goes back to the viewer's space, where the lamps and the view are; the place stays
  // in the cube's, so that textures turn with it.
  return { place, normal: back(normal) };
}

function materialPainter(material: Material, shape: PreviewShape, size: number): Painter {
  return (x, y) => {
    const grey = behind(x, y);
    if (shape === 'plane') return shaded(material, x, y, [x, y, 0], [0, 0, 1], 1);
    if (shape === 'cube') {
      const hit = onCube(x, y);
      return hit ? shaded(material, x, y, hit.place, hit.normal, 1) : [grey, grey, grey];
    }
    const [u, v] = [x / 0.92, y / 0.92];
    const round = Math.hypot(u, v);
    // Fades the rim over about one pixel: at size 100 a round of 1 gives 0.5, and 1.01 gives 0.04.
    const cover = clamp((1 - round) * size * 0.46 + 0.5, 0, 1);
    if (cover === 0) return [grey, grey, grey];
    // Pixels of the rim can lie just outside the ball; this pulls them back onto it.
    const long = Math.max(1, round);
    const normal: Vec3 = [u / long, v / long, Math.sqrt(Math.max(0, 1 - (u * u + v * v) / (long * long)))];
    // The place has its third axis upwards and its second away from the viewer, unlike the normal.
    return shaded(material, x, y, [normal[0], -normal[2], normal[1]], normal, cover);
  };
}

function texturePainter(texture: Texture): Painter {
  // One texel serves all pixels of this painter, so it is read out at once.
  const texel = newTexel();
  return (x, y) => {
    textureAt(texture, x, y, 0, texel);
    const { coloured, value, r, g, b, alpha } = texel;
    if (!coloured) return [value, value, value];
    const back = behind(x, y) * (1 - alpha);
    return [r, g, b].map((part) => clamp(part, 0, 1) * alpha + back);
  };
}

/** A wall and a floor in the lamp's light. */
function lampPainter(lamp: Lamp): Painter {
  const { type, r, g, b, energy, spotsize, spotblend, mode } = lamp;
  // Half the cone's angle as a distance in the picture: 90 degrees give 1. The limit of 150 keeps
  // the tangent from growing without bound.
  const edge = Math.tan((Math.min(spotsize, 150) * Math.PI) / 360);
  return (x, y) => {
    const away = mode.square && type === 'spot' ? Math.max(Math.abs(x), Math.abs(y)) : Math.hypot(x, y);
    let light = type === 'sun' || type === 'hemi' ? 0.8 : 1 / (1 + away * away * 1.4);
    // With an edge of 1 and a blend of 0.15 the light fades from 0.85 to 1. The 0.02 prevents a
    // division by zero when the blend is 0.
    if (type === 'spot') light *= clamp((edge - away) / Math.max(0.02, edge * spotblend), 0, 1);
    const bulb = Math.max(0, 1 - away * 6) * 0.6;
    return [r, g, b].map((part) => clamp((part * light + bulb) * energy * (mode.negative ? 0.2 : 1), 0, 1));
  };
}

function worldPainter(world: World): Painter {
  const turned = [1, 0, 0, 0, 0, 0, 1, 0, 0, -1, 0, 0, 0, 0, 0, 1]; // Along the ground, upright.
  return (x, y) => skyColor(world, [x, y, -1], (x + 1) / 2, (y + 1) / 2, turned).map((part) => clamp(part, 0, 1));
}

/** Draws a small picture of a data-block. */
export function renderPreview(kind: PreviewKind, data: Id, w: number, shape: PreviewShape = 'sphere', h = w): Image {
  // Functions, so that only the wanted painter is made; a lamp's reads its fields as soon as it is
  // made.
  const painters: Record<PreviewKind, () => Painter> = {
    MA: () => materialPainter(data as Material, shape, h),
    TE: () => texturePainter(data as Texture),
    LA: () => lampPainter(data as Lamp),
    WO: () => worldPainter(data as World),
  };
  const paint = painters[kind]();
  const buf = new Uint32Array(w * h);
  // The shorter side spans −1 to 1, and the longer one goes beyond.
  const half = Math.min(w, h) / 2;
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      // Takes the middle of the pixel, with y upwards: the first of 100 x 100 is at −0.99, 0.99.
      const [r = 0, g = 0, b = 0] = paint((x + 0.5 - w / 2) / half, (h / 2 - y - 0.5) / half);
      buf[y * w + x] = rgbf(r, g, b);
    }
  }
  return { w, h, buf, flipY: false };
}

/**
 * Holds one picture for each block, so another size or shape replaces it; the weak keys let unused
 * blocks go.
 */
const drawn = new WeakMap<Id, { key: string; image: Image }>();

/** Everything that the preview depends on, as a text. */
function keyOf(kind: PreviewKind, data: Id, rest: readonly unknown[]): string {
  const textures = ((data as Material).mtex ?? []).map((channel: MTex | null) => channel?.tex ?? null);
  const blocks = [data, ...textures].map((block) => serializeValue(block, 0, true));
  // Pixels count by the uid of their image, and 0 stands for none yet, so the key changes once
  // they arrive.
  const pictures = [data as Texture, ...textures].map((texture) => {
    const image = texture?._shown ?? texture?.image;
    return image?.pix ? image.uid : 0;
  });
  return JSON.stringify([kind, blocks, pictures, rest]);
}

/** The same, drawn anew only when something has changed. */
export function preview(kind: PreviewKind, data: Id, w: number, h: number, shape: PreviewShape): Image {
  const key = keyOf(kind, data, [w, h, shape]);
  const before = drawn.get(data);
  if (before?.key === key) return before.image;
  // The height and the shape change places between these two functions.
  const image = renderPreview(kind, data, w, shape, h);
  drawn.set(data, { key, image });
  return image;
}
