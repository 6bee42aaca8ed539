/*
 * Fetches models and their pictures, and prepares what a figure needs to be drawn. A load goes
 * from a JSON description to a binary file, which `parse` cuts into typed arrays; promises are
 * kept by name, so that several callers share one request. The dressing functions turn a look or a
 * key into part names with tints, and `paintLook` colours a copy of the body's picture.
 * `samplePose` gives the eight numbers for each bone that the renderer turns into matrices, and
 * `sphereVisible` tells it which figures to leave out.
 */
import { loadPicture } from '#lib/load-picture.ts';
import type { Look } from '../rules/records.ts';
import { LOOK, type PathId, type RaceId } from '../tables/paths.ts';
import { npcSpec } from '../tables/people.ts';

export const content = 'content/lumewayo/';

type Rect = [x: number, y: number, w: number, h: number];
interface Meta {
  bin: string;
  tex?: string;
  /**
   * A parent must stand before its children, since the renderer works out the skeleton in one
   * pass; a negative `parent` marks a root. `at` is where the bone rests in the unposed mesh.
   */
  bones: { name: string; parent: number; at: [number, number, number] }[];
  fps: number;
  clips: Record<string, { frames: number; loop: boolean; view: string }>;
  look?: { skin?: Rect[]; coat?: Rect[]; cells: Rect[]; face: Rect };
  /** The kind of number, where it begins, how many there are, and by what they were multiplied. */
  views: Record<string, [type: keyof typeof kinds, from: number, count: number, scale?: number]>;
}
const kinds = { f32: Float32Array, u16: Uint16Array, u8: Uint8Array, i16: Int16Array } as const;

export interface Clip {
  frames: number;
  loop: boolean;
  data: Float32Array;
}
export interface LoadedModel {
  meta: Meta;
  pos: Float32Array;
  nor: Float32Array;
  uv: Float32Array;
  uv2?: Float32Array;
  joints?: Uint8Array;
  weights?: Uint8Array;
  idx: Uint16Array;
  bones: number;
  fps: number;
  clips: Record<string, Clip>;
  image?: HTMLImageElement;
}

/** Cuts the numbers of a model out of its file. */
export function parse(meta: Meta, buffer: ArrayBuffer): LoadedModel {
  const view = (name: string) => {
    const found = meta.views[name];
    if (!found) return undefined;
    const [type, from, count] = found;
    // `from` counts bytes and `count` counts numbers: 10 entries of f32 at 400 take bytes 400 to
    // 439. The array looks into the buffer without a copy, and throws if `from` is no multiple of
    // the entry's size.
    return new kinds[type](buffer, from, count);
  };
  const clips: Record<string, Clip> = {};
  for (const [name, { frames, loop, view: from }] of Object.entries(meta.clips)) {
    // Stored numbers are divided back: 500 with a scale of 1000 becomes 0.5. Without a scale they
    // stay as they are.
    const scale = meta.views[from]![3] ?? 1;
    clips[name] = { frames, loop, data: Float32Array.from(view(from)!, (value) => value / scale) };
  }
  const [joints, weights] = [view('joints') as Uint8Array | undefined, view('weights') as Uint8Array | undefined];
  const uv2 = view('uv2') as Float32Array | undefined;
  return {
    meta,
    bones: meta.bones.length,
    fps: meta.fps,
    clips,
    pos: view('pos') as Float32Array,
    nor: view('nor') as Float32Array,
    uv: view('uv') as Float32Array,
    idx: view('idx') as Uint16Array,
    ...(uv2 && { uv2 }),
    ...(joints && weights && { joints, weights }),
  };
}

const fetched = async (path: string): Promise<Response> => {
  const answer = await fetch(content + path);
  // `fetch` does not reject on a status such as 404, so without this check an error page would be
  // read as a model.
  if (!answer.ok) throw new Error(`${path}: ${answer.status}`);
  return answer;
};
const models = new Map<string, Promise<LoadedModel>>();
const pictures = new Map<string, Promise<HTMLImageElement>>();

/** Pictures that several models share are fetched once. */
export function loadTexture(path: string): Promise<HTMLImageElement> {
  let found = pictures.get(path);
  if (!found) pictures.set(path, (found = loadPicture(content + path)));
  return found;
}

export function loadModel(id: string): Promise<LoadedModel> {
  let found = models.get(id);
  if (!found) models.set(id, (found = load(id)));
  return found;
}
async function load(id: string): Promise<LoadedModel> {
  const meta = (await (await fetched(`mesh/${id}.json`)).json()) as Meta;
  const [buffer, image] = await Promise.all([
    fetched(meta.bin).then((answer) => answer.arrayBuffer()),
    meta.tex ? loadTexture(meta.tex) : undefined,
  ]);
  return { ...parse(meta, buffer), ...(image && { image }) };
}

// Dressing

export interface Part {
  id: string;
  tint?: string;
}
/**
 * Makes an index of whatever a look holds: undefined and -3 become 0, 2.7 becomes 2. Where a list
 * is indexed, the remainder is taken afterwards, so hair 9 of 8 wraps round to 1.
 */
const whole = (value: number | undefined): number => Math.max(0, Math.floor(value ?? 0));

export function heroParts(race: RaceId, path: PathId, look: Partial<Look>, coneQuality: number): Part[] {
  const tint = LOOK.hair[whole(look.hairColour) % LOOK.hair.length]!;
  // Quality 4 and above gives grade 3, quality 3 gives 2, and anything lower gives 1.
  const grade = coneQuality >= 4 ? 3 : coneQuality === 3 ? 2 : 1;
  return [
    { id: `part_hair${whole(look.hair) % 8}`, tint },
    ...(race === 'kitsel'
      ? [
          { id: `part_ears${whole(look.ears) % 3}`, tint },
          { id: `part_tail${whole(look.tail) % 3}`, tint },
        ]
      : []),
    { id: `part_w_${path[0]}${grade}` },
  ];
}

export function npcParts(
  key: string,
  look: { hair?: string },
): { model: string; parts: Part[]; face: number; scale: number } {
  const spec = npcSpec(key);
  const tint = look.hair ?? '#2a2026';
  const isKitsel = spec.race === 'kitsel';
  return {
    model: isKitsel ? `hero_kitsel_${spec.sex}` : `body_${spec.sex}`,
    parts: [
      { id: `part_hair${spec.hair}`, tint },
      ...(isKitsel
        ? [
            { id: `part_ears${spec.ears ?? 0}`, tint },
            { id: `part_tail${spec.tail ?? 0}`, tint },
          ]
        : []),
      ...spec.extras.map((extra) => ({ id: `part_${extra}` })),
    ],
    face: spec.face,
    scale: spec.scale ?? 1,
  };
}

/** A body's picture with somebody's own skin, coat and face; nothing where a part of that is missing. */
export function paintLook(
  model: Pick<LoadedModel, 'image' | 'meta'>,
  faces: HTMLImageElement | undefined,
  skin: string | undefined,
  coat: string | undefined,
  face: number,
): HTMLCanvasElement | undefined {
  const { image, meta } = model;
  if (!image || !meta.look || !faces) return undefined;
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: image.naturalWidth, height: image.naturalHeight });
  const pen = canvas.getContext('2d');
  if (!pen) return undefined;
  pen.drawImage(image, 0, 0);
  // Multiplying keeps the shading of the picture: white takes on the full colour, black stays
  // black.
  pen.globalCompositeOperation = 'multiply';
  for (const [colour, rects] of [
    [skin, meta.look.skin],
    [coat, meta.look.coat],
  ] as const) {
    if (!colour || !rects) continue;
    pen.fillStyle = colour;
    for (const rect of rects) pen.fillRect(...rect);
  }
  // Back to plain painting, or the face would be multiplied with the skin beneath it.
  pen.globalCompositeOperation = 'source-over';
  const { cells, face: room } = meta.look;
  // Four numbers cut a cell out of `faces`, the next four say where it lands on the body. Face 9
  // of 8 cells takes cell 1.
  pen.drawImage(faces, ...cells[face % cells.length]!, ...room);
  return canvas;
}

/**
 * Hair, ears and tail are absent, because they are parts of their own and do not change the body's
 * picture.
 */
export const lookKey = (model: string, look: Partial<Look>): string =>
  `look:${model}:${whole(look.skin)}:${whole(look.coat)}:${whole(look.face)}`;
export const lookCanvas = (model: LoadedModel, faces: HTMLImageElement | undefined, look: Partial<Look>) =>
  paintLook(
    model,
    faces,
    LOOK.skin[whole(look.skin) % LOOK.skin.length],
    LOOK.coat[whole(look.coat) % LOOK.coat.length],
    whole(look.face),
  );
export const npcKey = (id: string): string => `npc:${id}`;
export function npcCanvas(id: string, model: LoadedModel, faces: HTMLImageElement | undefined) {
  const { skin, coat, face } = npcSpec(id);
  return paintLook(model, faces, skin, coat, face);
}

// Poses

/** Between two poses, by the short way round. */
export function blendPose(
  a: Float32Array,
  b: Float32Array,
  k: number,
  out: Float32Array = new Float32Array(a.length),
): Float32Array {
  // Eight numbers for each bone: a quaternion, a position and a zero. Each is read before it is
  // written, so `out` may be `a` or `b` itself.
  for (let at = 0; at < a.length; at += 8) {
    // A quaternion and its negative are the same rotation, so `b` is flipped when the two point
    // apart; otherwise the blend would go the long way.
    const dot = a[at]! * b[at]! + a[at + 1]! * b[at + 1]! + a[at + 2]! * b[at + 2]! + a[at + 3]! * b[at + 3]!;
    const sign = dot < 0 ? -1 : 1;
    let square = 0;
    for (let part = at; part < at + 4; part++) {
      const value = a[part]! + (b[part]! * sign - a[part]!) * k;
      out[part] = value;
      square += value * value;
    }
    const length = Math.sqrt(square) || 1;
    for (let part = at; part < at + 4; part++) out[part]! /= length;
    for (let part = at + 4; part < at + 7; part++) out[part] = a[part]! + (b[part]! - a[part]!) * k;
    out[at + 7] = 0;
  }
  return out;
}

/** The pose of a clip at a time in seconds; one that does not repeat stays in its last frame. */
export function samplePose(
  model: Pick<LoadedModel, 'bones' | 'fps' | 'clips'>,
  name: string,
  seconds: number,
  out?: Float32Array,
): Float32Array | undefined {
  const clip = model.clips[name] ?? model.clips.stand;
  if (!clip) return undefined;
  const frame = Math.max(0, seconds * model.fps);
  const last = clip.frames - 1;
  // With 10 frames at 30 a second, 0.5 seconds is frame 15: a loop blends frames 5 and 6, and
  // after frame 9 comes 0 again. A clip without a loop gets frame 9 twice, so the fraction no
  // longer matters.
  const first = clip.loop ? Math.floor(frame) % clip.frames : Math.min(last, Math.floor(frame));
  const next = clip.loop ? (first + 1) % clip.frames : Math.min(last, first + 1);
  const size = model.bones * 8;
  const at = (index: number) => clip.data.subarray(index * size, (index + 1) * size);
  return blendPose(at(first), at(next), frame - Math.floor(frame), out ?? new Float32Array(size));
}

/** Whether something round may be seen. */
export function sphereVisible(
  m: ArrayLike<number>,
  x: number,
  y: number,
  z: number,
  radius: number,
  far?: number,
  eye?: readonly number[],
): boolean {
  if (far !== undefined && eye && Math.hypot(x - eye[0]!, y - eye[1]!, z - eye[2]!) > far + radius) return false;
  // Matrices are stored column by column, so one row is gathered from every fourth number.
  const clip = (row: number) => m[row]! * x + m[row + 4]! * y + m[row + 8]! * z + m[row + 12]!;
  const w = clip(3);
  if (w < -radius) return false;
  // A wide margin keeps what is only partly outside: with `w` 10 and radius 1 the limit is 13, not
  // 10.
  const room = w + 2.5 * radius + 0.5;
  return Math.abs(clip(0)) <= room && Math.abs(clip(1)) <= room;
}
