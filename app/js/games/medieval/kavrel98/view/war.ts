/*
 * Draws what the war adds to the land each frame, reading the state without changing it.
 * `warThings` goes through caravans, buckets, elven buildings, traps, burnt houses, camp and siege
 * in turn, drops whatever `isNear` rejects for most of them, and hands meshes with twelve-number
 * frames to the renderer's `things`. `frame` makes those frames from a yaw, a place and a lean,
 * while things that people or oxen carry hang from the bearer's own frames. `fireLights` gathers
 * the burning lights separately.
 */
import { FRAME } from '../flesh/frames.ts';
import type { BeastKit, Place, State } from '../types.ts';
import { flames } from '../war/fires.ts';
import { sawnSpots } from '../war/roads.ts';
import { trunkFrame } from '../war/trees.ts';
import { flames as forgeFlames } from '../war/villain.ts';
import type { Renderer } from './render.ts';

type IsNear = (at: ArrayLike<number>, far: number) => boolean;
const one = { sx: 1, sy: 1 };
/** Before the withers. */
const onNeck = [1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0.36, -0.6];
/** Hanging from a hand. */
const inHand = [1, 0, 0, 0, 1, 0, 0, 0, 1, 0, -0.5, 0];

/** A frame that stands upright, looks ahead along its yaw, and leans back. */
function frame(yaw: number, [x, y, z]: ArrayLike<number> & Iterable<number>, lean = 0): number[] {
  // At yaw 0 the look goes along -z and right is +x. A positive lean tips the top backwards.
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  const [sl, cl] = [Math.sin(lean), Math.cos(lean)];
  // Right, up and back of whoever looks ahead.
  return [c, 0, s, -s * sl, cl, c * sl, -s * cl, -sl, c * cl, x!, y!, z!];
}

/** Lights of houses and of a forge that burn: place, colour and size. */
export function fireLights(S: State, { T }: Renderer): [number, number, number, number, number, number, number][] {
  if (!S.village && !S.army) return [];
  return [...flames(S, T), ...forgeFlames(S, T)];
}

/** Where the elves have room for what they build; `green` dyes its roofs and its beans. */
const plots: Readonly<Record<string, readonly [x: number, z: number, yaw: number]>> = {
  garden: [427, 891, 0.3],
  tower: [421, 836, -2.4],
  workshop: [437, 833, Math.PI],
  house4: [470, 852, 2.4],
};
const green: BeastKit = {
  fig: 'm',
  skin: [0.3, 0.5, 0.2],
  hair: [0.5, 0.4, 0.25],
  main: [0.3, 0.48, 0.17],
  size: 1,
  cut: {},
};

const meshes: Readonly<Record<string, string>> = {
  grain: 'sack',
  salt: 'sack',
  ore: 'sack',
  wine: 'barrel',
  oil: 'barrel',
  tools: 'chest',
  iron: 'chest',
};

/** Carts and their load, marked trees, what was laid, built, burnt and leant against a wall. */
export function warThings(S: State, renderer: Renderer, isNear: IsNear): void {
  const { things, T } = renderer;
  const add = (mesh: string, at: number[], size = one, open = 1) => things.add(mesh, at, 0, size, null, 0, open);
  for (const spot of sawnSpots()) {
    if (!S.caravans || !isNear([spot.at[0], T.heightAt(...spot.at), spot.at[1]], 130)) continue;
    const at = trunkFrame(S, spot, T);
    if (at) add('w.trunk', at);
  }
  for (const c of S.caravans?.list ?? []) {
    if (!c.live || c.done) continue;
    for (const { pos, yaw, bales, silver, s, i, bells, beast } of c.carts) {
      if (!pos || !isNear(pos, 130)) continue;
      const [sin, cos] = [Math.sin(yaw), Math.cos(yaw)];
      // A place on the cart from its own axes, matching the directions in `frame`, so wheels and
      // load turn with it.
      const part = (side: number, up: number, ahead: number): Place => [
        pos[0] + cos * side + sin * ahead,
        pos[1] + up,
        pos[2] + sin * side - cos * ahead,
      ];
      add('cartBody', frame(yaw, pos));
      // Way divided by 0.6, taken as the wheel's radius, gives the angle in radians. A led cart
      // turns its wheels by the clock instead, at a steady 2 radians a second.
      const roll = (c.state === 'led' ? S.time * 1.2 : s) / 0.6;
      for (const side of [-0.86, 0.86]) add('w.cartWheel', frame(yaw, part(side, 0.56, 0), -roll));
      const ox = S.beasts.find(({ id }) => id === beast);
      if (ox?.frames) things.add('yoke', ox.frames, 2 * FRAME, bells ? one : { sx: 1, sy: 0.4 }, onNeck, 0, 1);
      bales.forEach((goods, at) => {
        // Two abreast, three along, then a new layer after six. Bale 7 gets row 1, column 0, layer
        // 1: 0.34 to the side, 1.23 up and 0.9 ahead.
        const [row, column, layer] = [at % 2, Math.floor(at / 2) % 3, Math.floor(at / 6)];
        const mesh = meshes[goods] ?? 'bale';
        const size = mesh === 'barrel' ? 0.62 : mesh === 'sack' ? 0.78 : 0.95;
        add(mesh, frame(yaw + (at % 3) * 0.1 + i, part(row * 0.68 - 0.34, 0.83 + layer * 0.4, 0.9 - column * 0.72)), {
          sx: size,
          sy: size,
        });
      });
      if (silver > 20) add('chest', frame(yaw, part(0, 0.83, -1.1)), { sx: 0.8, sy: 0.8 });
    }
  }
  const { village, guard, world } = S;
  for (const p of S.people)
    if (p.bucket && p.frames && isNear(p.mv.pos, 60)) things.add('pail', p.frames, 6 * FRAME, one, inHand, 0, 1);
  for (const id of Object.keys(village?.upgrades ?? {})) {
    // An upgrade without a plot has nothing to show and is passed over.
    const plot = plots[id];
    if (!plot) continue;
    const [px, pz, yaw] = plot;
    const at: Place = [px, T.meshHeightAt(px, pz), pz];
    if (isNear(at, 160)) things.add(`elf.${id}`, frame(yaw, at), 0, one, null, things.palette(green), 1);
  }
  for (const trap of village?.traps ?? []) {
    const at: Place = [trap.at[0], T.meshHeightAt(...trap.at), trap.at[1]];
    if (trap.armed && isNear(at, 40)) add(`w.${trap.kind}`, frame(0, at));
  }
  for (const [id, { burnt }] of Object.entries(village?.houses ?? {})) {
    const house = burnt && renderer.layout.houses[id];
    if (!house || !isNear([house.at[0], house.floor, house.at[1]], 130)) continue;
    // The layout doesn't tie a roof to its house here, so the roof is found as a gable whose
    // centre lies within 0.6 of the house's on both axes. Without one, only the charred pieces are
    // drawn.
    const roof = renderer.layout.parts.find(
      (part) => part.roof === 'gable' && Math.abs(part.x - house.at[0]) < 0.6 && Math.abs(part.z - house.at[1]) < 0.6,
    );
    if (roof) {
      const at = frame(roof.rot, [roof.x, roof.y0 - 0.02, roof.z]);
      // Slightly larger than the roof and lowered by 0.02, so the soot lies over it instead of
      // fighting for the same surface.
      const scale = [roof.w * 1.03, roof.y1 - roof.y0 + 0.1, roof.d * 1.03];
      // Numbers 0 to 8 are the three axes, scaled by width, rise and depth in turn; the place in 9
      // to 11 stays as it is.
      for (let k = 0; k < 9; k++) at[k]! *= scale[Math.floor(k / 3)]!;
      add('soot', at);
    }
    for (const side of [-0.26, 0.26])
      add('char', frame(house.rot + side, [house.at[0] + side * house.w, house.roof - 1.4, house.at[1]]), {
        sx: 1.1,
        sy: 1,
      });
  }
  if (world && isNear([574, 20, 462], 130)) {
    const { ladders, ram } = world.sides.villain;
    const lay = (mesh: string, x: number, z: number, yaw: number) =>
      add(mesh, frame(yaw, [x, T.meshHeightAt(x, z) + 0.05, z]));
    for (let k = 0; k < Math.min(4, ladders); k++) lay('w.ladders', 574 + k * 0.5, 461 + k * 0.9, 0.2);
    // During a siege the ram is drawn at the gate further down, so it must not lie in the camp as
    // well.
    if (ram && !guard?.siege) lay('w.ram', 579, 468, 0.5);
  }
  if (guard?.jail?.inCell) add('cage', frame(0, [1250, T.meshHeightAt(1250, 646), 646]));
  if (guard?.siege) {
    const y = T.heightAt(1151.5, 700);
    if (!guard.gate.broken && isNear([1151.5, y, 700], 200)) add('w.gateDoor', frame(Math.PI, [1151.2, y, 700]));
    if (world?.sides.villain.ram) {
      // Swings half a metre either way until the gate gives in, then rests.
      const beat = guard.gate.broken ? 0 : 0.5 * Math.sin(S.time * 2.4);
      add('w.ram', frame(0, [1147 + beat, T.heightAt(1147, 700), 700]));
    }
    for (const { at, up, back } of guard.ladders) {
      const foot: Place = [at[0], T.heightAt(...at), at[1]];
      // A standing ladder leans by 0.36 radians. As `back` goes from 0 to 1 it swings over to
      // about -1.54, nearly flat on the other side.
      if (!isNear(foot, 200)) continue;
      // Against the wall, or on its way back to the ground.
      const lean = up ? 0.36 : 0.36 - back * 1.9;
      const [s, c] = [Math.sin(lean), Math.cos(lean)];
      // Built by hand because this lean goes along x, round the z axis, which `frame` with a yaw
      // of 0 would not give.
      add('w.siegeLadder', [c, -s, 0, s, c, 0, 0, 0, 1, ...foot], { sx: 1, sy: 0.87 });
    }
  }
  if (world?.assault?.banner || world?.assault?.result === 'taken')
    add('banner', frame(-0.5, [1229.2, T.heightAt(1236, 700) + 13, 697]), { sx: 1.8, sy: 1.3 });
}
