/*
 * Carries out the editing of sequence strips: adding, erasing, moving, duplicating and cutting.
 * Everything works in place on the strip list of the scene and picks its targets by their sel
 * flag. New strips go from the menu through a function for their kind to put, which places them;
 * copies go straight into grab, which follows the pointer through ctx.modal until the move is
 * confirmed or taken back. After each change to the list or to times, settle is run before the
 * result is reported or redrawn.
 */
import type { Image } from '../data/types.ts';
import { isPicture } from '../files/pictures.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { chooseColour } from '../ui/colour-box.ts';
import { error, okee } from '../ui/messages.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import { mapping } from './map.ts';
import {
  type Effect,
  effects,
  freeChannel,
  isEffect,
  newStrip,
  type Strip,
  type StripType,
  settle,
  strEnd,
  stripsOf,
} from './strips.ts';

const labels: Record<StripType, string> = {
  image: 'Image',
  scene: 'Scene',
  colour: 'Colour',
  cross: 'Cross',
  gamcross: 'Gamma Cross',
  add: 'Add',
  sub: 'Sub',
  mul: 'Mul',
  alphaover: 'Alpha Over',
  wipe: 'Wipe',
};
export const labelOf = (type: StripType): string => labels[type];

/** Puts a strip where the pointer is, or on the first free channel above, and hands it to the pointer. */
function put(ctx: Ctx, area: Area, strip: Strip, [x, y]: readonly [number, number] = ctx.mouse): void {
  const strips = stripsOf(ctx.scene);
  const { fx, fy } = mapping(area);
  for (const other of strips) other.sel = false;
  // An effect gets no start from the pointer, and below it keeps the channel it was made with.
  // Other strips begin at the pointer's frame, but not before frame 1.
  if (!strip.inputs) strip.start = Math.max(1, Math.round(fx(x)));
  strips.push(strip);
  settle(strips);
  strip.machine = freeChannel(strips, strip, strip.inputs ? strip.machine : Math.floor(fy(y)));
  ctx.changed();
}

async function addImage(ctx: Ctx, area: Area): Promise<void> {
  // Offers the pictures already loaded, numbered by their place in the list, and one more row with
  // a number of its own for opening files. With nothing loaded the menu is skipped.
  const known = ctx.main.list('IM');
  const rows = known.map(({ name }, at) => `${name}%x${at}`);
  const open = 32767;
  const choice =
    known.length === 0 ? open : await popupMenu(ctx, ['IMAGE %t', ...rows, `OPEN NEW %x${open}`].join('|'));
  if (choice === null) return;
  const from = [...ctx.mouse] as const; // Choosing the files takes the pointer elsewhere.
  const withPictures = (images: Image[]) => {
    const [first] = images;
    // No picture, no strip: this is the case when none of the chosen files could be loaded.
    if (!first) return;
    // One picture stands still for a while, several follow one another.
    const len = images.length > 1 ? images.length : 50;
    put(ctx, area, newStrip(ctx, 'image', { name: first.name, images, len }), from);
  };
  if (choice !== open) {
    withPictures([known[choice]!]);
    return;
  }
  MW204.FileSpace?.start(ctx, {
    title: 'SELECT IMAGES',
    filter: isPicture,
    onOk(path, _blocks, names = []) {
      // Keeps the path up to and including its last backslash, so that each chosen name can be
      // added to the folder.
      const folder = path.slice(0, path.lastIndexOf('\\') + 1);
      const load = (name: string) => MW204.FileOps?.imageFromPath(ctx, folder + name, clearAfterLoad(ctx)) ?? [];
      withPictures(names.flatMap(load));
    },
  });
}
const clearAfterLoad = (ctx: Ctx) => () => ctx.redrawType('seq');

async function addScene(ctx: Ctx, area: Area): Promise<void> {
  const scenes = ctx.main.list('SC');
  const choice =
    scenes.length === 1 ? 0 : await popupMenu(ctx, ['SCENE %t', ...scenes.map(({ name }) => name)].join('|'));
  const scene = choice === null ? undefined : scenes[choice];
  if (!scene) return;
  const { sfra, efra } = scene.r;
  // Both end frames count, so a scene from 1 to 60 gives 60 frames; if the end lies before the
  // start, one frame remains.
  put(ctx, area, newStrip(ctx, 'scene', { name: scene.name, scene, first: sfra, len: Math.max(1, efra - sfra + 1) }));
}

async function addColour(ctx: Ctx, area: Area): Promise<void> {
  const colour = await chooseColour(ctx, [0, 0, 0], () => {});
  if (colour) put(ctx, area, newStrip(ctx, 'colour', { name: 'Colour', colour: colour as Strip['colour'] }));
}

/** Mixes the two selected strips; the lower one comes first. */
function addEffect(ctx: Ctx, area: Area, type: Effect): void {
  const chosen = stripsOf(ctx.scene).filter(({ sel }) => sel);
  // The filter made a new array, so sorting leaves the scene's list as it is. The earlier start
  // comes first, and the channel decides only between equal starts.
  const [one, other] = chosen.sort((a, b) => a.start - b.start || a.machine - b.machine);
  if (!one || !other || chosen.length !== 2) {
    error(ctx, 'Need two selected strips');
    return;
  }
  // Strips that merely touch, one ending where the other starts, do not count as overlapping.
  if (Math.min(strEnd(one), strEnd(other)) <= Math.max(one.start, other.start)) {
    error(ctx, 'The strips must overlap');
    return;
  }
  const machine = Math.max(one.machine, other.machine) + 1;
  put(ctx, area, newStrip(ctx, type, { name: labels[type], inputs: [one.id, other.id], machine }));
}

export async function addMenu(ctx: Ctx, area: Area): Promise<void> {
  const kinds = ['image', 'scene', 'colour', ...effects] as StripType[];
  const rows = kinds.map((type, at) => `${labels[type]}%x${at}`);
  // The separator is put in after the rows got their numbers, so the choice still fits the index
  // in kinds.
  rows.splice(3, 0, '%l');
  const choice = await popupMenu(ctx, `Add Sequence Strip%t|${rows.join('|')}`);
  const type = choice === null ? undefined : kinds[choice];
  if (type === 'image') addImage(ctx, area);
  else if (type === 'scene') addScene(ctx, area);
  else if (type === 'colour') addColour(ctx, area);
  else if (type) addEffect(ctx, area, type);
}

export async function erase(ctx: Ctx): Promise<void> {
  const strips = stripsOf(ctx.scene);
  if (!strips.some(({ sel }) => sel) || !(await okee(ctx, 'Erase selected'))) return;
  // Refills the same array instead of replacing it, as the scene holds on to this one.
  strips.splice(0, strips.length, ...strips.filter(({ sel }) => !sel));
  settle(strips);
  ctx.changed();
}

export type Part = 'left' | 'right' | 'middle';

interface GrabOptions {
  part?: Part;
  /** Where the motion is measured from, if not from the pointer. */
  from?: readonly [number, number];
  /** The mouse button whose release confirms. */
  release?: number;
  /** Undoes what was done before the motion began. */
  onCancel?(): void;
}

/** Moves strips, or one of their ends, until a press or a key. */
export function grab(
  ctx: Ctx,
  area: Area,
  { part = 'middle', from = [...ctx.mouse], release = -1, onCancel }: GrabOptions = {},
): void {
  const strips = stripsOf(ctx.scene);
  // An effect can be moved as a whole, but its ends cannot be dragged.
  const chosen = strips.filter((strip) => strip.sel && !(isEffect(strip) && part !== 'middle'));
  if (chosen.length === 0) return;
  // Each movement is reckoned from these values and not from the last position, so rounding does
  // not add up and cancelling can restore them.
  const before = chosen.map(({ start, len, machine, first }) => ({ start, len, machine, first }));
  const { fx, fy } = mapping(area);
  const move = (x: number, y: number) => {
    const frames = Math.round(fx(x) - fx(from[0]));
    // Counts the channel borders crossed: from 2.9 to 3.1 is one channel up, from 3.1 to 3.9 none.
    const channels = Math.floor(fy(y)) - Math.floor(fy(from[1]));
    chosen.forEach((strip, at) => {
      const { start, len, machine, first } = before[at]!;
      if (part === 'middle') {
        if (!isEffect(strip)) strip.start = start + frames;
        strip.machine = Math.max(1, machine + channels);
      } else if (part === 'right') strip.len = Math.max(1, len + frames);
      else {
        // The right end stays where it is and at least one frame is left. Start 10, length 50 and
        // first 0, dragged by 20, become 30, 30 and 20; dragged by 80, the shift stops at 49.
        const by = Math.min(frames, len - 1);
        Object.assign(strip, { start: start + by, len: len - by, first: first + by });
      }
    });
    settle(strips);
    ctx.redrawAll();
  };
  const putBack = () => {
    for (const [at, strip] of chosen.entries()) Object.assign(strip, before[at]);
    // Runs before settle, so that copies which a cancelled duplicate takes out are gone by then.
    onCancel?.();
    settle(strips);
    ctx.redrawAll();
  };
  const done = () => {
    // A strip that was put onto another one goes to the next free channel.
    for (const strip of chosen) strip.machine = freeChannel(strips, strip, strip.machine);
    ctx.changed();
    return true;
  };
  // A handler that returns true ends the motion, false lets it go on. Button 2 takes everything
  // back, any other press confirms.
  ctx.modal = {
    move(event) {
      move(event.x, event.y);
      return false;
    },
    down({ button }) {
      if (button !== 2) return done();
      putBack();
      return true;
    },
    up: ({ button }) => button === release && done(),
    key({ key }) {
      if (key === 'ESC') putBack();
      else if (key === 'RET' || key === 'SPACE') done();
      else return false;
      return true;
    },
    cancel: putBack,
  };
}

export function duplicate(ctx: Ctx, area: Area): void {
  const strips = stripsOf(ctx.scene);
  const chosen = strips.filter(({ sel }) => sel);
  // The copies are made while the originals are still selected, so they are selected too. The
  // image list is copied as well, since the spread alone would share it.
  const copies = chosen.map((strip): Strip => ({ ...strip, id: ++ctx.main.uidCounter, images: [...strip.images] }));
  const numbers = new Map(chosen.map(({ id }, at) => [id, copies[at]!.id]));
  for (const strip of copies) {
    // A copied effect takes the copies of its inputs where they were copied along, and otherwise
    // keeps the original ones.
    if (strip.inputs) strip.inputs = strip.inputs.map((id) => numbers.get(id) ?? id) as [number, number];
  }
  for (const strip of chosen) strip.sel = false;
  strips.push(...copies);
  const onCancel = () => {
    strips.splice(0, strips.length, ...strips.filter((strip) => !copies.includes(strip)));
    for (const strip of chosen) strip.sel = true;
  };
  grab(ctx, area, { onCancel });
}

/** Cuts the selected strips at the current frame. */
export function cut(ctx: Ctx): void {
  const strips = stripsOf(ctx.scene);
  const frame = ctx.scene.cfra;
  // The frame must lie strictly inside a strip, so no piece comes out empty. The loop runs over a
  // filtered copy and does not meet the pieces it adds.
  for (const strip of strips.filter((one) => one.sel && !isEffect(one) && frame > one.start && frame < strEnd(one))) {
    const by = frame - strip.start;
    // Cutting start 10 and length 50 at frame 30 leaves 20 frames on the left and makes a strip of
    // 30 that starts at 30 and 20 frames further into its content. It must be built before the old
    // length is shortened. The left piece keeps the id, so effects that use the strip stay with
    // it.
    const rest = { ...strip, id: ++ctx.main.uidCounter, start: frame, len: strip.len - by, first: strip.first + by };
    strip.len = by;
    strips.push(rest);
  }
  settle(strips);
  ctx.changed();
}
