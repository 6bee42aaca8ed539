/*
 * Turns one moment of the game's state into what the renderer draws: meshes handed to its
 * `things`, a short list of lights and a list of sprites. A living thing is drawn part by part,
 * with the frames of its parts packed one after another in a single array, and what it holds hangs
 * on the frame of a hand. Distance and the renderer's `sees` thin out much of the work before
 * anything is added. Flames, smoke and flicker are worked out from the time passed in, so no
 * particles are stored between frames. The store of openness values is the only thing `Show`
 * itself carries over.
 */
import { clamp, smooth } from '#lib/numbers.ts';
import { apart } from '../core.ts';
import { HEAD, NP } from '../flesh/anim.ts';
import { handOf } from '../flesh/blade.ts';
import { itemFrame } from '../flesh/body.ts';
import { figure } from '../flesh/figure.ts';
import { FRAME, pointOf } from '../flesh/frames.ts';
import * as Missile from '../flesh/missile.ts';
import type { Poser } from '../flesh/pose.ts';
import { isPlayer, type Soul } from '../flesh/souls.ts';
import { weaponOf } from '../tables/weapons.ts';
import type { Fighter, Gear, Kit, Place, Player, State } from '../types.ts';
import { look } from './people.ts';
import type { LightRecord, Renderer, Sprite } from './render.ts';
import { openness } from './walls.ts';
import { fireLights, warThings } from './war.ts';

const one = { sx: 1, sy: 1 };
/**
 * The furthest distance, as `apart` measures it, at which `isNear` still lets something through;
 * props, lights and sprites have limits of their own.
 */
const reach = 130;

/** Held things, as meshes and where they are held. */
export function gearOf({
  gear,
  fight,
}: {
  gear?: Gear | undefined;
  fight?: Fighter | undefined;
}): [mesh: string, frame: Float32Array, held: keyof Gear][] {
  // Without both the frames and the fighter nothing can be placed, so such a soul simply holds
  // nothing.
  if (!gear || !fight) return [];
  const list: [string, Float32Array | undefined, keyof Gear][] = [];
  // Outside melee the mode picks the mesh and `fight.weapon` is not asked, so a bow is shown even
  // where that field is null.
  if (fight.mode !== 'melee') list.push([Missile.MESH[fight.mode]!, gear.weapon, 'weapon']);
  else if (fight.weapon) list.push([`w.${fight.weapon}`, gear.weapon, 'weapon']);
  if (fight.shield) list.push(['w.shield', gear.shield, 'shield']);
  // No condition is needed here: whoever has no crutch frame loses this entry in the filter below.
  list.push(['w.crutch', gear.crutch, 'crutch']);
  if (fight.torch) list.push(['w.torch', gear.torch, 'torch']);
  if (fight.mode === 'bow' && fight.draw) list.push(['w.arrow', gear.arrow, 'arrow']);
  // Drops frames that are missing, too short or all zeros. A frame of zeros would squash the mesh
  // into a single point.
  return list.filter(
    (entry): entry is [string, Float32Array, keyof Gear] =>
      entry[1] !== undefined && entry[1][4] !== undefined && entry[1].some((value) => value !== 0),
  );
}

/** Hands that are closed. */
export function fistOf({ fight, mv }: Pick<Poser, 'fight' | 'mv'>): number[] {
  // Parts 5 and 6 are the hands. A positive `handOf` makes 6 the main one; `soul` and `torchAt`
  // choose by the same rule and must change together with this.
  const [main, off] = handOf(fight) > 0 ? [6, 5] : [5, 6];
  const list: number[] = [];
  if (fight.weapon || fight.mode !== 'melee') list.push(main);
  const isLong =
    fight.mode === 'bow' ||
    fight.mode === 'crossbow' ||
    (fight.mode === 'melee' && fight.weapon !== null && weaponOf(fight.weapon).hands === 2);
  // The other hand closes round a shield, a torch or a crutch, and also round anything that takes
  // two hands, bow and crossbow included.
  if (fight.shield || fight.torch || isLong || mv.crutchOn) list.push(off);
  return list;
}

/** Puts everything that lives, lies and flies before the renderer. */
export class Show {
  private readonly renderer: Renderer;
  private readonly openAt = new Map<string, number>();

  constructor(renderer: Renderer) {
    this.renderer = renderer;
  }

  /** How much sky a place sees; asked once for each half metre. */
  private open(x: number, y: number, z: number): number {
    // Half metres across and whole metres in height: x = 10.2 gives 20 and x = 10.3 gives 21.
    // Whoever asks first in such a box settles the value for the others in it.
    const key = `${Math.round(x * 2)} ${Math.round(z * 2)} ${Math.round(y)}`;
    let open = this.openAt.get(key);
    if (open === undefined) {
      const { layout } = this.renderer;
      open = openness(layout, x, y + 0.6, z);
      // The store is emptied whole once it has passed 4000 entries, which keeps it bounded as the
      // eye wanders; the values are then worked out again when asked for.
      if (this.openAt.size > 4000) this.openAt.clear();
      this.openAt.set(key, open);
    }
    return open;
  }

  private isNear(at: ArrayLike<number>, eye: Place): boolean {
    // The point tested lies 0.9 above the given one, about the middle of a standing body, with a
    // margin of 1.6 around it.
    return apart(at, eye) < reach && this.renderer.sees(at[0]!, at[1]! + 0.9, at[2]!, 1.6);
  }

  /**
   * Adds a body part by part. `keep`, if given, names the only parts to draw, and `hides` can
   * refuse single ones; severed pieces use the first and the player's own view the second.
   */
  figure(
    kit: Kit,
    frames: Float32Array,
    fists: readonly number[],
    open: number,
    keep?: readonly number[],
    hides?: (mesh: string, part: number) => boolean,
  ): void {
    const { things } = this.renderer;
    // This calls the imported function that gives the kit's scale, not the method around it.
    const size = figure(kit);
    const palette = things.palette(kit);
    for (const [mesh, part] of look(kit, fists)) {
      if ((keep && !keep.includes(part)) || hides?.(mesh, part)) continue;
      things.add(mesh, frames, part * FRAME, size, null, palette, open);
    }
  }

  private soul(soul: Soul, isOwn: boolean): void {
    const { frames, kit, fight, mv } = soul;
    if (!frames) return;
    const { things } = this.renderer;
    const open = this.open(mv.pos[0], mv.pos[1], mv.pos[2]);
    // Only the player seen through his own eyes hides parts: part 0 always, 1 and 2 until the
    // pitch is down to -0.6, and 1 to 4 while he swims or is on a ladder.
    const hides = isOwn ? hidesOwn(soul) : undefined;
    this.figure(kit, frames, fistOf(soul), open, undefined, hides);
    const size = figure(kit);
    const palette = things.palette(kit);
    for (const [mesh, local, name] of gearOf(soul)) {
      const isMain = name === 'weapon';
      // The comparison with 0 binds first. The weapon goes to the main hand and everything else to
      // the other: with a positive `handOf` the weapon gets 6 and a shield 5, otherwise the
      // reverse.
      const part = isMain === handOf(fight) > 0 ? 6 : 5;
      // A torch counts as fully open, so a dark room does not dim it.
      things.add(mesh, frames, part * FRAME, size, local, palette, name === 'torch' ? 1 : open);
    }
  }

  all(S: State, eye: Place, isFirst: boolean): void {
    const { renderer } = this;
    const { things } = renderer;
    this.soul(S.player, isFirst);
    for (const p of S.people) if (p.frames && this.isNear(p.mv.pos, eye)) this.soul(p, false);
    for (const body of S.bodies) {
      if (isFirst && body.carrier === 'player') continue;
      // With twelve numbers to a frame, 33 to 35 are the position of part 2, since 2 × 12 + 9 =
      // 33. `subarray` only looks into the frames and copies nothing.
      const at = body.frames.subarray(33, 36);
      if (this.isNear(at, eye)) this.figure(body.kit, body.frames, [], this.open(at[0]!, at[1]!, at[2]!));
    }
    for (const piece of S.parts) {
      // A severed piece is placed by the first part it keeps, so `keep` must not be empty.
      const at = piece.frames.subarray(piece.keep[0]! * FRAME + 9, piece.keep[0]! * FRAME + 12);
      if (!this.isNear(at, eye)) continue;
      this.figure(piece.kit, piece.frames, piece.item ? [5, 6] : [], 1, piece.keep);
      const hand = piece.keep.find((part) => part === 5 || part === 6);
      if (piece.item && hand !== undefined)
        things.add(`w.${piece.item}`, piece.frames, hand * FRAME, one, inFist, 0, 1);
    }
    for (const item of S.items) {
      if (!this.isNear([item.pts[0]!, item.pts[1]!, item.pts[2]!], eye)) continue;
      // Worked out once and then kept on the item itself, so an item whose points change needs its
      // frame cleared before it is seen to move.
      item.frame ??= itemFrame(item);
      const mesh = item.item === 'throwingAxe' ? 'w.taxe' : `w.${item.item}`;
      things.add(
        mesh,
        item.frame,
        0,
        one,
        null,
        item.pal ? things.palette(item.pal) : 0,
        this.open(item.pts[0]!, item.pts[1]!, item.pts[2]!),
      );
    }
    for (const [mesh, frame] of Missile.gear(S)) things.add(mesh, frame, 0, one, null, 0, 1);
    for (const beast of S.beasts)
      if (beast.frames && this.isNear(beast.mv.pos, eye)) this.beast(beast.beast, beast.kit, beast.frames);
    // A carcass's `at` holds only two numbers across the ground; the height is taken from its
    // frames, which may be empty.
    for (const carcass of S.carcasses)
      if (carcass.frames.length && this.isNear([carcass.at[0], carcass.frames[34] ?? 0, carcass.at[1]], eye))
        this.beast(carcass.beast, carcass.kit, carcass.frames, carcass.parts);
    for (const chair of S.chairs) {
      // A frame is nine numbers of rotation and then three of position; this one turns about the
      // upright axis only.
      const [s, c] = [Math.sin(chair.yaw), Math.cos(chair.yaw)];
      if (this.isNear(chair.pos, eye))
        things.add('chair', [c, 0, s, 0, 1, 0, -s, 0, c, ...chair.pos], 0, one, null, 0, this.open(...chair.pos));
    }
    this.props(eye);
    warThings(S, this.renderer, (at, far) => apart(at, eye) < far && this.renderer.sees(at[0]!, at[1]! + 1, at[2]!, 6));
  }

  private beast(
    id: string,
    kit: State['beasts'][number]['kit'],
    frames: Float32Array,
    parts?: readonly number[],
  ): void {
    const { things } = this.renderer;
    const size = { sx: kit.size, sy: kit.size };
    const palette = things.palette(kit);
    for (let part = 0; part < NP; part++) {
      // Cut parts are left out, and with `parts` given, so is whatever that list does not name.
      if (kit.cut[part] || (parts && !parts.includes(part))) continue;
      things.add(
        `b.${id}.${part}${part === HEAD && kit.fig === 'm' ? 'm' : ''}`,
        frames,
        part * FRAME,
        size,
        null,
        palette,
        1,
      );
    }
  }

  private props(eye: Place): void {
    // `sees` is taken off the renderer and called alone, here and in `sprites`, so it must not
    // rely on `this`.
    const { things, layout, sees } = this.renderer;
    for (const { mesh, at, rot, size = 1 } of layout.props) {
      if (
        Math.abs(at[0] - eye[0]) > 110 ||
        Math.abs(at[2] - eye[2]) > 110 ||
        !sees(at[0], at[1] + 0.5, at[2], mesh === 'sails' ? 6 : 1.6)
      )
        continue;
      const [s, c] = [Math.sin(rot), Math.cos(rot)];
      things.add(mesh, [c, 0, s, 0, 1, 0, -s, 0, c, ...at], 0, { sx: size, sy: size }, null, 0, this.open(...at));
    }
  }

  // ── What shines and what smokes ──

  lights(S: State, eye: Place, time: number, night: number, extra: readonly LightRecord[] = []): LightRecord[] {
    const list: { d: number; light: LightRecord }[] = [];
    const add = (at: ArrayLike<number>, colour: readonly number[], strength: number) => {
      // Beyond 46 a light is dropped. Nearer ones are ranked by distance over strength: a torch of
      // 1.5 at 19 counts as 10 and comes before a lamp of 0.3 at 8, which counts as 11.4.
      const d = apart(at, eye);
      if (d < 46)
        list.push({
          d: d / (0.4 + strength),
          light: [at[0]!, at[1]!, at[2]!, colour[0]!, colour[1]!, colour[2]!, strength],
        });
    };
    for (const { at, colour, strength, fire } of this.renderer.layout.lights) {
      const isInside = this.open(...at) < 0.7;
      // With `night` at 0.4 a fire burns at 0.7, a lamp indoors at 0.75 as at any hour, and a lamp
      // outdoors at 0.4. By day the last falls under 0.05 and is skipped.
      const share = fire ? 0.5 + 0.5 * night : isInside ? 0.75 : night;
      if (share < 0.05) continue;
      // At most 15 per cent up or down. The position shifts the phase, so that neighbouring lamps
      // do not flicker in step.
      const flicker = 1 + 0.09 * Math.sin(time * 11 + at[0]) + 0.06 * Math.sin(time * 17 + at[2]);
      add(at, colour, strength * share * flicker);
    }
    for (const soul of [S.player, ...S.people] as Soul[]) {
      // `torchAt` takes both frames for granted, so they are checked here and again in `sprites`.
      if (!soul.fight.torch || !soul.frames || !soul.gear?.torch) continue;
      add(torchAt(soul), [1, 0.64, 0.3], 1.5 + 0.1 * Math.sin(time * 13));
    }
    for (const light of fireLights(S, this.renderer)) add(light, light.slice(3, 6), light[6]! * 0.16);
    // A distance of 0 puts these at the front whatever their place, and they take slots from the
    // eight that are kept.
    for (const light of extra) list.push({ d: 0, light });
    return list
      .sort((a, b) => a.d - b.d)
      .slice(0, 8)
      .map(({ light }) => light);
  }

  sprites(
    S: State,
    eye: Place,
    time: number,
    wind: { windDir: readonly [number, number]; wind: number },
    smokes: readonly (readonly [number, number, number, number])[],
  ): Sprite[] {
    const list: Sprite[] = [];
    const { layout, sees } = this.renderer;
    for (const pool of S.blood) {
      if (Math.abs(pool.x - eye[0]) > 45 || Math.abs(pool.z - eye[2]) > 45) continue;
      const y = (pool.y ?? 0) + 0.025;
      // Blood browns over 900 units of time: after 450 its red has gone from 0.34 to 0.26. The
      // pool spreads at first and has its full size when it is 1.1 old.
      const dry = clamp((S.time - pool.born) / 900);
      list.push({
        at: [pool.x, y, pool.z],
        size: pool.r * 1.5 * smooth(0, 1.4, S.time - pool.born + 0.3),
        colour: [0.34 - 0.16 * dry, 0.025 + 0.02 * dry, 0.02],
        alpha: 0.85,
        picture: 'disc',
        flat: true,
      });
    }
    this.shades(S, eye, list);
    for (const [x, y, z, , , , size] of fireLights(S, this.renderer)) {
      if (apart([x, y, z], eye) > 220) continue;
      this.blaze([x, y, z], size, time, list);
      this.smoke([x, y + size * 0.4, z], 5, size * 0.45, time, wind, list);
    }
    for (const light of layout.lights) {
      if (!light.fire || apart(light.at, eye) > 90 || !sees(...light.at, 2)) continue;
      const size = light.fire;
      for (let tongue = 0; tongue < 3; tongue++) {
        // Speed and phase differ from tongue to tongue. The same beat lifts the centre and
        // stretches the flame, so it licks upwards.
        const beat = 1 + 0.16 * Math.sin(time * (9 + tongue * 3) + tongue * 2 + light.at[0]);
        list.push({
          at: [light.at[0] + (tongue - 1) * 0.1 * size, light.at[1] - 0.22 + 0.24 * size * beat, light.at[2]],
          size: 0.34 * size,
          colour: [1, 0.85, 0.7],
          alpha: 0.75,
          picture: 'flame',
          tall: 1.5 * beat,
        });
      }
      list.push({ at: light.at, size: 1.7 * size, colour: [0.34, 0.14, 0.04], alpha: 0.8, picture: 'glow' });
      this.smoke([light.at[0], light.at[1] + 0.5, light.at[2]], 7, 0.35 * size, time, wind, list);
    }
    const { night } = this.renderer.light;
    // Lamps without fire get a halo only outdoors and once night has passed 0.2.
    if (night > 0.2)
      for (const { at, fire } of layout.lights)
        if (!fire && apart(at, eye) < 140 && this.open(...at) > 0.7 && sees(...at, 1))
          list.push({ at, size: 0.55, colour: [0.62, 0.36, 0.12], alpha: 0.9 * night, picture: 'glow' });
    for (const at of layout.chimneys)
      if (apart(at, eye) < 150 && sees(...at, 5)) this.smoke(at, 8, 0.42, time, wind, list);
    for (const soul of [S.player, ...S.people] as Soul[]) {
      if (!soul.fight.torch || !soul.frames || !soul.gear?.torch) continue;
      const at = torchAt(soul);
      list.push({
        at,
        size: 0.1,
        colour: [1, 0.9, 0.75],
        alpha: 0.9,
        picture: 'flame',
        tall: 1.7 + 0.3 * Math.sin(time * 15),
      });
      list.push({ at, size: 0.55, colour: [0.5, 0.22, 0.06], alpha: 0.8, picture: 'glow' });
    }
    for (const [x, y, z, size] of smokes)
      list.push({ at: [x, y, z], size, colour: [0.4, 0.4, 0.42], alpha: 0.3, picture: 'puff' });
    return list;
  }

  /** A house on fire: tongues that lick upwards. */
  private blaze(at: Place, size: number, time: number, list: Sprite[]): void {
    for (let k = 0; k < 3; k++) {
      const beat = 1 + 0.22 * Math.sin(time * (7 + k * 2) + k * 2 + at[0]);
      list.push({
        at: [at[0] + (k - 1) * 0.3 * size, at[1] - 0.6 + 0.35 * size * beat, at[2] + 0.12 * size * (k % 2)],
        size: 0.42 * size,
        colour: [1, 0.78, 0.55],
        alpha: 0.85,
        picture: 'flame',
        tall: 1.6 * beat,
      });
    }
    list.push({ at, size: 1.2 * size, colour: [0.2, 0.08, 0.02], alpha: 0.5, picture: 'glow' });
  }

  private smoke(
    at: Place,
    count: number,
    size: number,
    time: number,
    { windDir, wind }: { windDir: readonly [number, number]; wind: number },
    list: Sprite[],
  ): void {
    for (let k = 0; k < count; k++) {
      // Where puff `k` is in its life, from 0 to 1. At time 20, puff 2 of 5 has 2.2 + 0.4, hence
      // 0.6: it has risen 2.76. Opacity is nothing at both ends, so the jump from 1 back to 0 is
      // not seen.
      const p = (time * 0.11 + k / count) % 1;
      // The square lets a puff rise almost straight at first and bend with the wind later; 0.3
      // keeps some drift in still air.
      const drift = 4 * p * p * (0.3 + wind);
      list.push({
        at: [
          at[0] + windDir[0] * drift + 0.2 * Math.sin(k * 2.1 + time * 0.4),
          at[1] + 4.6 * p,
          at[2] + windDir[1] * drift + 0.2 * Math.cos(k * 1.7),
        ],
        size: size * (0.5 + 2.2 * p),
        colour: [0.62, 0.62, 0.64],
        alpha: 0.3 * (1 - p) * smooth(0, 0.15, p),
        picture: 'puff',
        turn: k + p,
      });
    }
  }

  /** Whoever stands on the ground darkens it. */
  private shades(S: State, eye: Place, list: Sprite[]): void {
    const add = (at: ArrayLike<number>, size: number, alpha = 0.42) =>
      list.push({
        at: [at[0]!, at[1]! + 0.03, at[2]!],
        size,
        colour: [0.02, 0.02, 0.02],
        alpha,
        picture: 'disc',
        flat: true,
      });
    for (const soul of [S.player, ...S.people] as Soul[]) {
      // The player's shade goes when he leaves the ground; for other people only the distance
      // counts.
      if (isPlayer(soul) ? !soul.mv.onGround : apart(soul.mv.pos, eye) > 50) continue;
      add(soul.mv.pos, 0.62);
    }
    for (const beast of S.beasts)
      if (beast.mv.onGround && apart(beast.mv.pos, eye) < 60) add(beast.mv.pos, 0.5 + beast.kit.size * 0.5, 0.4);
    for (const body of S.bodies)
      if (apart(body.frames.subarray(33, 36), eye) < 40 && !body.carrier)
        add([body.frames[33]!, this.renderer.layout ? body.frames[34]! - 0.13 : 0, body.frames[35]!], 0.8, 0.4);
  }
}

/**
 * Lays a mesh's own upright axis along the hand's negative third axis and shifts it by -0.36 along
 * the second, for pieces that have no gear frame.
 */
const inFist = new Float32Array([1, 0, 0, 0, 0, -1, 0, 1, 0, 0, -0.36, 0]);

function torchAt({ frames, gear, fight }: Soul | Player): Place {
  // The hand opposite the weapon, as in `soul`; otherwise flame and torch would part.
  const part = handOf(fight) > 0 ? 5 : 6;
  const t = gear!.torch!;
  // Goes 0.66 from the torch's origin along its second axis, to the burning end, and then from the
  // hand's space into the world's.
  return pointOf(frames!, part, t[9]! + t[3]! * 0.66, t[10]! + t[4]! * 0.66, t[11]! + t[5]! * 0.66);
}

/** In his own eyes one has no head, and sees his trunk only when he looks down. */
const hidesOwn =
  ({ fight, mv }: Soul) =>
  (_mesh: string, part: number): boolean =>
    part === 0 || (part <= 2 && fight.aim.pitch > -0.6) || (part <= 4 && (mv.swim === true || mv.ladder !== null));
