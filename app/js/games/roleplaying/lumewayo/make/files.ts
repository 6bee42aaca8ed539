/*
 * Builds the whole list of content files in memory: meshes, pictures and two tables of cells. Each
 * model becomes a JSON description and a binary block, and the description tells where in the
 * block every run of numbers begins. Pictures stay raw pixels here and are turned into PNG by the
 * script that writes the list to disk. The calls share no state.
 */
import type { Ink } from '../../kit/lumeway/figures/ink.ts';
import { beasts } from './beasts.ts';
import type { Model } from './model.ts';
import { people } from './people.ts';
import { bodyTexture, effectsPicture, facesPicture, hairPicture, sheet, surfacesPicture } from './pictures.ts';
import { propSwatches, props, weaponSwatches } from './props.ts';
import { clips, fps, poseOf } from './rig.ts';

/**
 * Of text, bytes and picture, an entry made here carries one. The writing script takes whichever
 * is there, in that order.
 */
interface Made {
  path: string;
  text?: string;
  bytes?: Uint8Array;
  picture?: { width: number; height: number; bytes: Uint8ClampedArray };
}

const kinds = { f32: Float32Array, u16: Uint16Array, u8: Uint8Array, i16: Int16Array } as const;
/** How finely poses are kept: a metre or a whole quaternion is this many steps. */
const fine = 8192;

/** One model as a meta file and its numbers, view after view, each on a multiple of four bytes. */
function pack({ id, form, bones, tex, moves, look }: Model): Made[] {
  // The offset is in bytes, but the count is in numbers: 12 floats at offset 48 are noted as f32,
  // 48, 12 and fill 48 bytes.
  const views: Record<string, [type: keyof typeof kinds, from: number, count: number, scale?: number]> = {};
  const parts: Uint8Array[] = [];
  let length = 0;
  const put = (name: string, type: keyof typeof kinds, numbers: readonly number[], scale?: number) => {
    const bytes = new Uint8Array(new kinds[type](numbers).buffer);
    views[name] = scale ? [type, length, numbers.length, scale] : [type, length, numbers.length];
    // Filled up with zeros, because a Float32Array can only begin at a multiple of four: five u16
    // take 10 bytes and are stored as 12. The count still says five.
    const padded = new Uint8Array(Math.ceil(bytes.length / 4) * 4);
    padded.set(bytes);
    parts.push(padded);
    length += padded.length;
  };
  put('pos', 'f32', form.pos);
  put('nor', 'f32', form.nor);
  put('uv', 'f32', form.uv);
  if (bones.length) {
    put('joints', 'u8', form.joints);
    put('weights', 'u8', form.weights);
  }
  put('idx', 'u16', form.idx);
  const told: Record<string, { frames: number; loop: boolean; view: string }> = {};
  if (moves)
    for (const [name, { frames, loop }] of Object.entries(clips)) {
      const poses = Array.from({ length: frames }, (_, frame) => poseOf(bones, name, frame)).flat();
      // Frames follow each other without gaps, so a frame is found by its number times the values
      // per pose. A value of 0.5 is stored as 4096; 16 bits with this scale reach just under 4
      // either way.
      put(
        `clip_${name}`,
        'i16',
        poses.map((value) => Math.round(value * fine)),
        fine,
      );
      told[name] = { frames, loop, view: `clip_${name}` };
    }
  const bytes = new Uint8Array(length);
  let at = 0;
  for (const part of parts) {
    bytes.set(part, at);
    at += part.length;
  }
  const short = (value: number) => Math.round(value * 1000) / 1000;
  const meta = {
    bin: `tex/${id}.bin`,
    tex: `tex/${tex}.png`,
    bones: bones.map(({ name, parent, at: place }) => ({ name, parent, at: place.map(short) })),
    fps,
    clips: told,
    ...(look && { look }),
    views,
  };
  return [
    { path: `mesh/${id}.json`, text: JSON.stringify(meta) },
    { path: `tex/${id}.bin`, bytes },
  ];
}

const picture = (name: string, ink: Ink): Made => ({
  path: `tex/${name}.png`,
  picture: { width: ink.width, height: ink.height, bytes: ink.bytes() },
});

/** All files of the game's content folder. */
export function everything(): Made[] {
  const models = [...people(), ...beasts.map(({ model }) => model), ...props()];
  const surfaces = surfacesPicture();
  const effects = effectsPicture();
  return [
    ...models.flatMap(pack),
    ...(['human_f', 'human_m', 'kitsel_f', 'kitsel_m', 'coat_f', 'coat_m'] as const).map((kind) =>
      picture(`body_${kind}`, bodyTexture(kind)),
    ),
    ...beasts.map(({ model, swatches }) => picture(model.tex, sheet(swatches))),
    picture('props', sheet(propSwatches)),
    picture('hero_weapons', sheet(weaponSwatches)),
    picture('hero_hair', hairPicture()),
    picture('hero_faces', facesPicture()),
    picture('kit_station', surfaces.ink),
    picture('fx_station', effects.ink),
    { path: 'surfaces.json', text: JSON.stringify(surfaces.cells) },
    { path: 'fx.json', text: JSON.stringify(effects.cells) },
  ];
}
