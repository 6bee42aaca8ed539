/*
 * Carries the player through one step of DT seconds under a command. View and stance come first,
 * then walking sets the speed that the world uses to move the body, and only then can the landing,
 * the surroundings and the hands be dealt with at the new place. Footsteps and landings feed both
 * the noise that others may hear and the value for the display. What the hands do is a small state
 * machine in player.w: a timer runs down, and its end completes a switch or a reload.
 */
import { clamp } from '#lib/numbers.ts';
import { noise } from '../minds/senses.ts';
import { type WeaponId, weapons } from './arms.ts';
import type { Game } from './game.ts';
import { hurtPlayer } from './hero.ts';
import type { Command, Level, Player, Triple } from './records.ts';
import { fireWeapon, throwGrenade } from './shots.ts';
import { findFocus, useFocus } from './things.ts';
import { DT } from './world.ts';

export const newPlayer = (x: number, y: number, z: number, yaw: number): Player => ({
  x,
  y,
  z,
  yaw,
  pitch: 0,
  r: 0.32,
  h: 1.75,
  vx: 0,
  vy: 0,
  vz: 0,
  onGround: true,
  lean: 0,
  crouch: 0,
  hp: 100,
  dead: false,
  hurtT: 0,
  w: { state: 'ready', t: 0, next: null },
  aim: 0,
  kick: 0,
  stride: 0,
  noise: 0,
  seen: 0,
  isIndoors: false,
  isFiring: false,
  plain: 1,
});

/** Whether there is a roof, and how well the place hides. */
function lookAtPlace({ player, W, def }: Game): void {
  const { x, y, z } = player;
  // Looks up 14 from just above the head; a higher roof does not count.
  player.isIndoors = !!W.ray([x, y + 1.8, z], [0, 1, 0], 14, { ground: false });
  const isIn = (one: { x: number; z: number }, reach: number) =>
    Math.abs(one.x - x) < reach && Math.abs(one.z - z) < reach;
  const isHidden =
    player.crouch > 0.5 && def.trees.some((tree) => tree.kind.includes('bush') && isIn(tree, 1.3 * tree.s));
  // Lamps matter only on levels with short sight, and only in the inner 55 percent of their
  // radius.
  const isLit = def.env.sight < 34 && def.lights.some((lamp) => isIn(lamp, lamp.r * 0.55) && Math.abs(lamp.y - y) < 6);
  // Crouching in a bush under a lamp gives 0.3 × 1.35, about 0.4.
  player.plain = (isHidden ? 0.3 : 1) * (isLit ? 1.35 : 1);
}

/**
 * The rate is per second and the goal is never overshot: at 6, going from 0 to 1 takes a sixth of
 * a second.
 */
const toward = (value: number, goal: number, rate: number) => value + clamp(goal - value, -rate * DT, rate * DT);

export function updatePlayer(game: Game, input: Command): void {
  const { player, W } = game;
  player.yaw += input.turn ?? 0;
  // Stops a little short of straight up or down, where the view would lose its heading.
  player.pitch = clamp(player.pitch + (input.look ?? 0), -1.45, 1.45);
  player.hurtT = Math.max(0, player.hurtT - DT);
  player.kick *= 0.86;
  player.noise = Math.max(0, player.noise - DT * 1.4);
  stance(game, input);
  walk(game, input);
  W.move(player, DT);
  // Landing at 12 costs (12 − 9.5) × 9 = 22.5 hp; up to 9.5 costs nothing.
  if ((player.landed ?? 0) > 9.5) hurtPlayer(game, (player.landed! - 9.5) * 9, 'fall');
  if ((player.landed ?? 0) > 3) step(game, 1.4);
  player.seen = Math.max(0, player.seen - DT * 0.8);
  // Rays and searches through trees and lamps are costly, so they run about four times a second.
  // Water above the mouth therefore takes some 36 hp a second.
  if (game.realT % 0.25 < DT) {
    lookAtPlace(game);
    const isUnder = ({ x0, z0, x1, z1, y }: Level['water'][number]) =>
      player.x > x0 && player.x < x1 && player.z > z0 && player.z < z1 && player.y + 1.35 < y;
    // In a greatcoat nobody swims.
    if (game.def.water.some(isUnder)) hurtPlayer(game, 9, 'fall');
  }
  hands(game, input);
  // Comes after the move, so that the use key acts on what is in reach now.
  findFocus(game);
  if (input.use) useFocus(game);
}

function stance(game: Game, input: Command): void {
  const { player, W } = game;
  // The ray ends at 1.75, the standing height. Under anything lower the player stays crouched even
  // when the key is let go.
  const mayRise = !W.ray([player.x, player.y + 0.9, player.z], [0, 1, 0], 0.85, { ground: false });
  player.crouch = toward(player.crouch, input.crouch || !mayRise ? 1 : 0, 6);
  player.h = 1.75 - 0.65 * player.crouch;
  const [x, y, z] = [player.x, player.y + 1.5 - 0.6 * player.crouch, player.z];
  const side: Triple = [-Math.cos(player.yaw) * input.lean, 0, Math.sin(player.yaw) * input.lean];
  // The free share of 0.75 to that side. A wall at 0.3 gives 0.4 and so a lean of 0.22; nearer
  // than about 0.17 there is none, which keeps the eyes out of walls.
  const room = input.lean ? (W.ray([x, y, z], side, 0.75)?.t ?? 0.75) / 0.75 : 1;
  player.lean = toward(player.lean, input.lean * clamp(room * 1.3 - 0.3), 6);
  const mayAim = game.cur && weapons[game.cur].aimed > 0 && player.w.state !== 'reload' && player.w.state !== 'switch';
  player.aim = toward(player.aim, input.aim && mayAim ? 1 : 0, 6);
}

function walk(game: Game, input: Command): void {
  const { player } = game;
  // Makes diagonal steps no faster than straight ones; the 1 avoids dividing by zero when nothing
  // is pressed.
  const length = Math.hypot(input.fwd, input.strafe) || 1;
  const pace = player.crouch > 0.5 ? 1.9 : input.walk ? 2.3 : 5.1;
  const speed = pace * (1 - 0.4 * player.aim) * (input.fwd < 0 ? 0.8 : 1);
  const [sin, cos] = [Math.sin(player.yaw), Math.cos(player.yaw)];
  const [ahead, right] = [(input.fwd / length) * speed, (input.strafe / length) * speed];
  // The share of the missing speed gained in each step. In the air it is small, so a jump mostly
  // keeps its course.
  const grip = player.onGround ? 0.2 : 0.04;
  player.vx += (sin * ahead - cos * right - player.vx) * grip;
  player.vz += (cos * ahead + sin * right - player.vz) * grip;
  if (input.jump && player.onGround && player.crouch < 0.3) {
    player.vy = 6.4;
    player.onGround = false;
  }
  const pace2 = Math.hypot(player.vx, player.vz);
  if (!player.onGround || pace2 < 0.4) return;
  // A footstep sounds whenever stride passes a whole number. Running at 5.1 with 2.1 to a step
  // makes about 2.4 a second.
  const before = Math.floor(player.stride);
  player.stride += (pace2 * DT) / (player.crouch > 0.5 ? 1.1 : pace2 > 3 ? 2.1 : 1.35);
  if (Math.floor(player.stride) === before) return;
  // Whoever creeps is heard only by the ground.
  step(game, player.crouch > 0.5 ? 0.12 : pace2 > 3 ? 1 : 0.3);
}

/** What lies under somebody's feet, as steps sound on it. */
export function ground(game: Game, x: number, y: number, z: number): string {
  const { W, def } = game;
  // Reaches 0.4 below the feet and meets only boxes; without one, water, snow and soil decide, in
  // that order.
  const hit = W.ray([x, y + 0.3, z], [0, -1, 0], 0.7, { ground: false });
  const tex = hit?.box?.top;
  if (tex) return /planks|logs|crate|door/.test(tex) ? 'wood' : /metal|rail/.test(tex) ? 'metal' : 'stone';
  if (def.water.some((water) => x > water.x0 && x < water.x1 && z > water.z0 && z < water.z1)) return 'water';
  if (def.env.snow) return 'snow';
  return def.field.dirt(x, z) > 0.7 ? 'gravel' : 'grass';
}

const loudness: Readonly<Record<string, number>> = {
  wood: 1.15,
  metal: 1.45,
  stone: 1.1,
  water: 1.5,
  snow: 0.8,
  gravel: 1.2,
  grass: 0.75,
};

function step(game: Game, force: number): void {
  const { player, def } = game;
  const under = ground(game, player.x, player.y, player.z);
  game.emit({ t: 'sound', s: `step_${under}`, vol: 0.2 + force * 0.4 });
  // A run on metal carries 12 × 1.45 = 17.4, creeping on grass 1.08. With hearing at 0.5 the
  // latter falls below 1 and nobody is told.
  const reach = 12 * force * loudness[under]! * (def.env.hearing ?? 1);
  player.noise = Math.max(player.noise, clamp(reach / 14));
  if (reach > 1) noise(game, player.x, player.z, reach, 'step');
}

// ── Hands ──

function hands(game: Game, input: Command): void {
  const { player, own } = game;
  const { w } = player;
  player.isFiring = false;
  w.t = Math.max(0, w.t - DT);
  if (w.t === 0 && w.state !== 'ready') finish(game);
  if (game.planting) return; // Both hands are busy.
  if (input.cat) takeInHand(game, nextOf(game, input.cat));
  else if (input.cycle) {
    // Adding the length keeps the remainder from going negative: from the first of four weapons,
    // −1 leads to the fourth.
    const at = own.indexOf(game.cur!);
    takeInHand(game, own[(at + input.cycle + own.length) % own.length]);
  }
  // Needs no change of weapon and may cut off the last tenth of a second of cooling.
  if (input.nade && (w.state === 'ready' || w.state === 'cool') && w.t < 0.1) throwGrenade(game, 'grenade', true);
  // A switch begun above ends the step here, so no shot falls together with it.
  if (w.state !== 'ready' || !game.cur) return;
  const weapon = weapons[game.cur];
  const { mag, ammo, cat } = weapon;
  if (input.reload && mag) reload(game);
  else if (!input.fire || cat === 5) return;
  else if (cat === 4) throwGrenade(game, game.cur, false);
  else if (mag && !game.mag[game.cur]) {
    if (ammo && game.ammo[ammo]) reload(game);
    else {
      game.sound('empty');
      // Set before the search for another weapon, which overrides it with a switch. If none has
      // rounds, this pause spaces out the clicks.
      Object.assign(w, { state: 'cool', t: 0.35 });
      takeInHand(
        game,
        game.own.find((id) => weapons[id].cat <= 2 && hasRounds(game, id)),
      );
    }
  } else {
    fireWeapon(game);
    Object.assign(w, { state: 'cool', t: weapon.rate });
  }
}

function hasRounds(game: Game, id: WeaponId): boolean {
  const { mag, ammo } = weapons[id];
  return mag !== undefined && !!(game.mag[id] || (ammo && game.ammo[ammo]));
}

/** Of a category: the next one after the weapon in hand. */
function nextOf({ own, cur }: Game, cat: number): WeaponId | undefined {
  const list = own.filter((id) => weapons[id].cat === cat);
  // With a weapon of another category in hand, indexOf gives −1 and the first of the list is
  // taken. An empty list gives undefined, which takeInHand ignores.
  return list[(list.indexOf(cur!) + 1) % list.length];
}

export function takeInHand(game: Game, id: WeaponId | undefined): void {
  // Asking again for the weapon already being drawn must not restart the timer.
  if (!id || id === game.cur || game.player.w.next === id) return;
  // Breaks off a running reload without loss, since rounds move only in finish.
  Object.assign(game.player.w, { state: 'switch', t: 0.45, next: id });
  game.sound('draw', undefined, 0.6);
}

function reload(game: Game): void {
  const weapon = weapons[game.cur!];
  if (!weapon.ammo || !game.ammo[weapon.ammo] || game.mag[game.cur!]! >= weapon.mag!) return;
  Object.assign(game.player.w, { state: 'reload', t: weapon.reload });
  game.sound('reload', undefined, 0.8);
}

function finish(game: Game): void {
  const { w } = game.player;
  if (w.state === 'switch' && w.next) {
    game.cur = w.next;
    w.next = null;
  } else if (w.state === 'reload') {
    const { ammo, mag } = weapons[game.cur!];
    const had = game.mag[game.cur!] ?? 0;
    // With 3 of 8 in the magazine and 4 in reserve, 4 move over: 7 and 0 remain.
    const taken = Math.min(mag! - had, game.ammo[ammo!] ?? 0);
    game.mag[game.cur!] = had + taken;
    game.ammo[ammo!] = (game.ammo[ammo!] ?? 0) - taken;
  }
  w.state = 'ready';
}
