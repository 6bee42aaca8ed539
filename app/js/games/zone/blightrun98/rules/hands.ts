/*
 * Carries out what the player's hands do, and throws grenades for actors. A reload has two halves:
 * `startReload` picks the round and sets the state and its time, and `finishHands` moves the
 * rounds into the magazine, so a reload that is broken off in between loads nothing. Blows are
 * settled at once through `Game.trace`, while thrown things become entries in `projs`.
 */
import { damageActor } from '../minds/actors.ts';
import { addAmmo, ammoCount, inSlot, takeAmmo } from './bag.ts';
import type { Game } from './game.ts';
import { eye } from './hero.ts';
import { IT, type ItemDef } from './items.ts';
import type { Actor, Item } from './records.ts';
import { PHYS } from './world.ts';

export const dull = '#c0a080';

export function startReload(game: Game, record: Item): void {
  const def = IT[record.id]!;
  const spare = ammoCount(game, record.ammo!);
  if (record.mag! >= def.mag! && spare > 0) return;
  // With no more of the loaded kind, the first other kind in the gun's list that is carried takes
  // over. The rounds still in the magazine go back to the bag first, or they would be lost: 3 left
  // of 9x18 return before 9x18p is set.
  if (spare <= 0) {
    const other = def.ammo!.find((id) => ammoCount(game, id) > 0);
    if (!other) {
      game.msg(game.str('noAmmo'), dull);
      return;
    }
    addAmmo(game, record.ammo!, record.mag!);
    record.mag = 0;
    record.ammo = other;
  }
  Object.assign(game.player.w, { state: 'reload', t: def.reload! });
  game.emit({ t: 'reload', w: record.id });
}

/** Loads the other kind of round that is carried, if there is one. */
export function changeAmmo(game: Game, record: Item): boolean {
  const { ammo = [] } = IT[record.id]!;
  const other = ammo.find((id) => id !== record.ammo && ammoCount(game, id) > 0);
  if (!other) return false;
  addAmmo(game, record.ammo!, record.mag!);
  // The empty magazine makes sure that `startReload` does not turn back at a full one.
  Object.assign(record, { mag: 0, ammo: other });
  startReload(game, record);
  return true;
}

/** Degrees by which the next shot may go astray. */
export function spreadDeg(game: Game, def: ItemDef, record: Item): number {
  const { player } = game;
  const { spread = 3, aim = 1 } = def;
  // Blends from the hip to full aim: spread 2.6 and aim 0.9 at half aim give 1.75. Crouching then
  // makes it 1.26, and a speed of 4 would multiply it by 1.72. The kick is added after these
  // factors, so crouching does not lessen it, but drink does enlarge it.
  let s = spread + (aim - spread) * player.aim;
  s *= 1 + 0.18 * Math.hypot(player.vx, player.vz) + (player.onGround ? 0 : 1.5);
  if (player.crouch > 0.5) s *= 0.72;
  s *= 1 + 1.1 * (1 - (record.cond ?? 1));
  s += 1.2 * player.w.kick;
  return player.drunk > 0 ? s * 1.3 : s;
}

export function knifeAttack(game: Game): void {
  const from = eye(game.player);
  const way = game.forward();
  // With an empty slot the plain knife strikes, so the table must keep that id. Its 38 damage
  // becomes 57 on a head.
  const def = IT[inSlot(game, 'knife')?.id ?? 'knife']!;
  const hit = game.trace(from, way, def.range!);
  game.emit({ t: 'fire', w: 'knife' });
  if (hit?.actor) {
    damageActor(game, hit.actor, { amount: def.dmg! * (hit.head ? 1.5 : 1), by: 'player', weapon: 'knife' });
    const [x, y, z] = [0, 1, 2].map((axis) => from[axis]! + way[axis]! * hit.t) as [number, number, number];
    game.emit({ t: 'blood', x, y, z, n: 6 });
    game.sound('knifehit');
  } else if (hit) game.sound('knifewall');
}

/** A bolt, or a grenade that the caller has taken out of the bag. */
export function throwThing(game: Game, kind: string): void {
  const { player } = game;
  const [x, y, z] = eye(player);
  const [dx, dy, dz] = game.forward();
  const speed = kind === 'bolt' ? 14 : 13;
  game.projs.push({
    kind,
    x: x + dx * 0.5,
    y: y + dy * 0.5 - 0.1,
    z: z + dz * 0.5,
    vx: dx * speed + player.vx / 2,
    vy: dy * speed + 2.5,
    vz: dz * speed + player.vz / 2,
    t: 0,
    fuse: kind === 'bolt' ? 8 : IT[kind]!.fuse!,
    owner: 'player',
    rot: 0,
    hops: 0,
  });
  game.sound('throw');
  game.emit({ t: 'fire', w: kind });
}

/** An actor's grenade comes down on its point. */
export function npcThrow(game: Game, actor: Actor, x: number, z: number, kind = 'rgd5'): void {
  const [dx, dz] = [x - actor.x, z - actor.z];
  // Flight time at 14 m/s over the ground, held between 0.6 and 1.8 seconds. A target 14 m away
  // takes 1 second, and beyond 25.2 m the throw gets faster instead of longer. In `vy` half of
  // gravity times this time makes up for the fall on the way.
  const time = Math.max(0.6, Math.min(1.8, Math.hypot(dx, dz) / 14));
  const from = actor.y + 1.6;
  game.projs.push({
    kind,
    x: actor.x,
    y: from,
    z: actor.z,
    vx: dx / time,
    vz: dz / time,
    vy: (game.world.groundAt(x, z, 0.2) - from) / time + 0.5 * PHYS.GRAVITY * time,
    t: 0,
    fuse: IT[kind]!.fuse!,
    owner: actor,
    rot: 0,
    hops: 0,
  });
  game.sound('throw', actor.x, actor.y + 1.5, actor.z);
}

/** Ends what the hands were doing. */
export function finishHands(game: Game): void {
  const { w } = game.player;
  if (w.state === 'switch' && w.next) {
    game.cur = w.next;
    w.next = undefined;
    w.burst = 0;
  } else if (w.state === 'reload' && (game.cur === 'pistol' || game.cur === 'rifle')) {
    const record = inSlot(game, game.cur);
    // Asks for the missing rounds only, so a magazine of 30 with 12 left asks for 18.
    if (record) record.mag! += takeAmmo(game, record.ammo!, IT[record.id]!.mag! - record.mag!);
  }
  w.state = 'idle';
}
