/*
 * Settles blows in both directions and supplies the steps that foes' minds share. A foe's attack
 * goes from token and begin through melee to strike and hurtPlayer, where a timely stroke of the
 * hero turns it into meet. A hit on a foe passes the guards in hitFoe, lowers hp and ends in kill
 * or react. The set game.tokens limits how many attack at once, so whatever interrupts an attack
 * must give the token back, which drop does.
 */
import { clamp } from '#lib/numbers.ts';
import type { Game } from './game.ts';
import type { Attack, Blow, Foe, Hero, Hit, Shot, Target } from './records.ts';
import { TICK } from './tables.ts';

type Place = { x: number; z: number };

/** Into the range −π to π. */
export const wrapAng = (angle: number): number => Math.atan2(Math.sin(angle), Math.cos(angle));
/**
 * Angle 0 looks along +z and π/2 along +x, which is why sine goes with x and cosine with z all
 * through this code.
 */
export const wayTo = (from: Place, to: Place): number => Math.atan2(to.x - from.x, to.z - from.z);
/**
 * Measured on the ground plane; height has to be checked separately, as strike does.
 */
export const away = (one: Place, other: Place): number => Math.hypot(one.x - other.x, one.z - other.z);

export function faceTo(record: Place & { face: number }, x: number, z: number): void {
  record.face = Math.atan2(x - record.x, z - record.z);
}

// ── Attack tokens: only some of a crowd strike at once ──

export function token(game: Game, foe: Foe): boolean {
  const { tokens, diff } = game;
  // Whoever already holds a token keeps it, even when the set is full, so this can be asked again
  // at each step.
  if (tokens.has(foe.id)) return true;
  if (tokens.size >= diff.tokens) return false;
  tokens.add(foe.id);
  return true;
}
export const releaseToken = (game: Game, foe: Foe): void => void game.tokens.delete(foe.id);

/** Whatever it was about to do, it does no more. */
export function drop(game: Game, foe: Foe): void {
  foe.atk = undefined;
  foe.anim = undefined;
  releaseToken(game, foe);
}

/**
 * Restarts the state's clock and overwrites stun, so a call without the last argument clears it.
 * The attack and its token stay untouched: call drop as well when a foe is interrupted.
 */
export function setState(foe: Foe, st: Foe['st'], stun = 0): void {
  foe.st = st;
  foe.stT = 0;
  foe.stun = stun;
}

// ── Blows against the hero ──

/** Whether a blow lands that covers this reach, arc and band of heights. */
export function strike(game: Game, foe: Foe, attack: Blow): boolean {
  const { player } = game;
  const { reach, arc, dmg, mul = 1, lo = -0.6, hi = foe.h + 0.4 } = attack;
  // Measured to the hero's edge and not his middle, so it is negative when the two overlap.
  const d = away(foe, player) - player.r;
  if (d > reach) return false;
  // The arc is the full width in degrees, and dividing by 360 gives half of it in radians: 90
  // becomes π/4 to either side. Closer than 0.4, the direction no longer matters.
  if (arc < 360 && d > 0.4 && Math.abs(wrapAng(wayTo(foe, player) - foe.face)) > (arc * Math.PI) / 360) return false;
  // The hero counts as 1.6 high, and lo and hi are relative to the foe's feet. With lo = 1, a blow
  // passes over a hero on the same level only if lo exceeds 1.6, so this one still lands.
  if (player.y + 1.6 < foe.y + lo || player.y > foe.y + hi) return false;
  return hurtPlayer(game, dmg * mul, foe, attack);
}

/** A stroke that meets a stroke: the hero's sword stands in the way of the blow. */
function isMet(game: Game, source: Foe | undefined): boolean {
  const { player } = game;
  // Only the first 0.12 of an ordinary stroke counts, and bosses cannot be met at all.
  if (!source || source.boss || player.st !== 'act' || player.special || player.mt > 0.12) return false;
  if (game.t - player.awayT < 2) return false; // Once is skill; always would be hammering.
  // About 63 degrees to either side of where the hero looks.
  return Math.abs(wrapAng(wayTo(player, source) - player.face)) < 1.1;
}

function meet(game: Game, foe: Foe): void {
  const { player } = game;
  // Frees the token, so that another foe may attack while this one is stunned.
  drop(game, foe);
  setState(foe, 'hurt', 1.1);
  player.invul = 0.35;
  // Starts the pause of 2 that isMet demands before the next parry.
  player.awayT = game.t;
  game.freeze = 0.08;
  game.styleHit('parry', 24, !player.ground);
  game.ev({
    t: 'hit',
    x: (player.x + foe.x) / 2,
    y: player.y + 1.3,
    z: (player.z + foe.z) / 2,
    kind: 'metal',
    big: true,
  });
  game.sfx('parry', foe.x, foe.y, foe.z);
  if (!game.has('parry2')) return;
  // A part that was begun is lost before the whole one is added: 1.6 becomes 2, and 3 is the
  // limit.
  player.exceed = Math.min(3, Math.floor(player.exceed) + 1);
  player.buf.taunt = undefined;
  player.lastMove = 'met';
}

/** True when the hero took the damage. */
export function hurtPlayer(
  game: Game,
  damage: number,
  source: Foe | Shot | undefined,
  attack: Partial<Blow> = {},
): boolean {
  const { player, diff, style } = game;
  // Nothing is counted or shown for a blow that comes at such a moment; the caller just gets
  // false.
  if (player.invul > 0 || player.dead || game.state !== 'play' || game.cut) return false;
  // Only a source with a state counts as a foe. For anything else isMet answers false, so it
  // cannot be parried.
  const foe = source && 'st' in source ? (source as Foe) : undefined;
  if (isMet(game, foe)) {
    meet(game, foe!);
    return false;
  }
  // A blow of 20 with ravokOn costs 12 when the other two factors are 1.
  const taken = damage * diff.dmg * (player.ravokOn ? 0.6 : 1) * game.mercy;
  player.hp -= taken;
  if (game.fight && source) game.fight.touched++; // A bell or a wave touches everybody.
  game.stats.dmg += taken;
  style.sp *= 0.7;
  game.shake = Math.max(game.shake, attack.knock ? 0.4 : 0.2);
  game.ev({ t: 'hurt' });
  game.sfx('hurt');
  // Comes before the test for death, so a held foe is released even by the last blow.
  letGo(player);
  if (player.hp <= 0) {
    game.die();
    return true;
  }
  const isKnocked = attack.knock ?? false;
  // Without a source the push goes backwards, against the way the hero faces.
  const from = source ? wayTo(source, player) : player.face + Math.PI;
  const { kb = isKnocked ? 6 : 3, up = isKnocked ? 4 : 0 } = attack;
  Object.assign(player, { st: 'hurt', mt: 0, hdur: isKnocked ? 0.75 : 0.3, special: undefined, move: undefined });
  Object.assign(player, { invul: isKnocked ? 1.3 : 0.65, swell: 0, anim: isKnocked ? 'knocked' : 'hurt', animU: 0 });
  Object.assign(player, { vx: Math.sin(from) * kb, vz: Math.cos(from) * kb });
  if (up) Object.assign(player, { vy: up, ground: false });
  return true;
}

/** Whoever was held is free again. */
export function letGo(player: Hero): void {
  const { grabbed, holding } = player;
  // The pull ends in any case, even when the sword below is kept.
  player.zip = undefined;
  if (holding) return; // A caught sword stays in the fist, whatever happens to its owner.
  player.grabbed = undefined;
  // A foe that has already left the grabbed state keeps its new one; setting it to idle would cut
  // that short.
  if (!grabbed || grabbed.dead || grabbed.st !== 'grabbed') return;
  grabbed.grabBy = undefined;
  setState(grabbed, 'idle');
}

// ── Hits on foes ──

const metalHit = { ice: 'icehit', immune: 'clang', block: 'block' } as const;

/** True when the hit reached the foe's health. */
export function hitFoe(game: Game, foe: Foe, hit: Hit): boolean {
  if (foe.dead || foe.spawnT > 0 || foe.hidden || foe.invul > 0 || foe.st === 'calm') return false;
  // While there is a beam, foes outside its circle cannot be harmed: the hit shows as cloth and
  // does nothing.
  if (game.beam && away(foe, game.beam) > game.beam.r) {
    game.ev({ t: 'hit', x: foe.x, y: foe.y + 1.2, z: foe.z, kind: 'cloth' });
    game.sfx('block', foe.x, foe.y, foe.z, 0.5);
    return false;
  }
  // Any answer from the guard stops the hit, and the answer also picks the sound. A cocoon stops
  // it without sound or sparks here.
  const answer = foe.ai.guard?.(game, foe, hit);
  if (answer) {
    if (foe.st !== 'cocoon') {
      game.ev({ t: 'hit', x: foe.x, y: foe.y + 1.2, z: foe.z, kind: 'block', big: answer === 'immune' });
      game.sfx(metalHit[answer], foe.x, foe.y, foe.z, hit.gun ? 0.3 : 0.8);
    }
    return false;
  }
  // Only an explicit false cancels the hit; a handler that returns nothing lets it through.
  if (foe.ai.onHit?.(game, foe, hit) === false) return false;
  // An ex hit of 20 takes 30, but the size of the effect below goes by the plain 20 and the flags.
  foe.hp -= hit.dmg * (hit.ex ? 1.5 : 1);
  foe.flash = 0.1;
  const kind = hit.gun ? 'spark' : 'blood';
  game.ev({ t: 'hit', x: foe.x, y: foe.y + foe.h * 0.6, z: foe.z, kind, big: hit.ex || hit.knock || hit.dmg >= 25 });
  // A foe whose death game.protests refuses stays alive with hp at or below zero, and reacts like
  // any other unless it is a boss.
  if (foe.hp <= 0 && !game.protests(foe, hit)) kill(game, foe, hit);
  else if (!foe.boss) react(game, foe, hit);
  return true;
}

function react(game: Game, foe: Foe, hit: Hit): void {
  const { def } = foe;
  const isGreat = hit.knock || hit.ex || hit.buster || hit.raw || hit.dmg >= 30;
  // Heavy foes, and armoured ones in the middle of an attack, lose health but do not flinch unless
  // the hit is great.
  const isFirm = foe.heavy! >= 2 || (def.armour && foe.atk);
  if (isFirm && !isGreat) return;
  // Whoever is held stays held until a buster hit moves him.
  if (foe.st === 'grabbed' && !hit.buster) return;
  drop(game, foe);
  const { kb = 2, up = 0, stun = 0.4, fromX = game.player.x, fromZ = game.player.z } = hit;
  // Heavy foes are pushed at 0.45 of the speed: kb 2 becomes 0.9.
  const weight = foe.heavy! >= 2 ? 0.45 : 1;
  const way = wayTo({ x: fromX, z: fromZ }, foe);
  foe.vx = Math.sin(way) * kb * weight;
  foe.vz = Math.cos(way) * kb * weight;
  const lift = up * (foe.heavy! >= 2 ? 0.5 : 1);
  // A foe in the air is thrown up a little by each hit that has no lift of its own, 3.4 or 2 for a
  // gun, so it stays up there. Fliers are left out, since being off the ground is normal for them.
  const isHanging = !foe.ground && !def.flies;
  if (hit.knock) {
    foe.vy = lift || 3;
    foe.ground = false;
    setState(foe, 'knock', stun);
  } else if (lift || isHanging) {
    foe.vy = lift || (hit.gun ? 2 : 3.4);
    foe.ground = false;
    setState(foe, 'air', stun);
  } else setState(foe, 'hurt', stun);
  // Nobody is struck for ever: after a while he rolls out of it.
  if (++foe.taken > 16 && foe.ground) Object.assign(foe, { taken: 0, invul: 0.6 });
}

const scarecrows = ['mega', 'scarecrowLeg'];

/** The foe dies, once. */
export function kill(game: Game, foe: Foe, hit: Hit): void {
  if (foe.dead) return;
  // Set before anything else, so that a second kill set off from in here returns at once.
  foe.dead = true;
  foe.hp = 0;
  setState(foe, 'dead');
  drop(game, foe);
  // Orbs, style and the end of the seal follow in bossDefeated, which updateBoss calls when it
  // finds the boss dead.
  if (foe.boss) {
    foe.ai.onDeath?.(game, foe, hit);
    return;
  }
  const { rng, diff, style, save } = game;
  const { def, x, y, z } = foe;
  game.stats.kills++;
  if (game.isLastOne()) game.slowmo = Math.max(game.slowmo, 0.7);
  // Adding 0.5 before the floor rounds to the nearest: 10 orbs at rank 2 with orbMul 1 make 12.4,
  // so 12 fall.
  game.dropOrbs(x, y, z, Math.floor((def.orbs ?? 5) * diff.orbMul * (1 + 0.12 * style.rank) + 0.5));
  if (rng() < 0.16) game.dropOrbs(x, y, z, 1, 'green', 12);
  if (save.ravok && rng() < 0.2) game.dropOrbs(x, y, z, 1, 'white', 40);
  game.styleHit('kill', 10, !foe.ground);
  game.sfx(`die_${scarecrows.includes(def.model) ? 'scarecrow' : def.model}`, x, y + 1, z);
  if (foe.ground && foe.vy <= 0) foe.vy = 3;
  foe.ground = false;
  foe.ai.onDeath?.(game, foe, hit);
  lastVerse(game, foe);
}

/** Whoever dies has one more verse; two at once would spoil the rhyme. */
function lastVerse(game: Game, { def, x, y, z, h }: Foe): void {
  // The kill is already counted when this runs, so with three lines the fourth kill picks 4 % 3 =
  // 1, the second line.
  if (!def.last?.length || game.t - game.lastVerse < 3.2) return;
  game.lastVerse = game.t;
  game.ev({ t: 'verse', text: def.last[game.stats.kills % def.last.length]!, x, y: y + h + 0.5, z });
}

// ── What all minds do ──

export const distP = ({ player }: Game, foe: Foe): number => away(foe, player);

/** Turns to the hero and answers the angle that is left. */
export function faceP(foe: Foe, { player }: Game, rate: number): number {
  // Wrapped so that the foe turns the short way round; the turn is limited to rate * TICK in each
  // step.
  const left = wrapAng(wayTo(foe, player) - foe.face);
  const turn = clamp(left, -rate * TICK, rate * TICK);
  foe.face = wrapAng(foe.face + turn);
  return Math.abs(left - turn);
}

/** Begins an attack; its warning is seen and heard. */
export function begin(
  game: Game,
  foe: Foe,
  name: string,
  dur: number,
  { anim = name, fast = false }: { anim?: string; fast?: boolean } = {},
): void {
  const { player } = game;
  // A fast attack starts a fifth of the way in: with dur 1 its clock begins at 0.2. x and z keep
  // the hero's place at this moment and do not follow him.
  foe.atk = { name, t: fast ? dur * 0.2 : 0, dur, done: new Set(), anim, fast, n: 0, x: player.x, z: player.z };
  foe.anim = anim;
  foe.animU = 0;
  foe.tell = fast ? 0.15 : 0.3;
  setState(foe, 'atk');
  game.sfx(foe.boss ? 'tellBoss' : 'tell', foe.x, foe.y + 1, foe.z, 0.5);
}

export function stop(foe: Foe): void {
  foe.vx = 0;
  foe.vz = 0;
}

/** True exactly once for each attack, when its clock passes the time. */
export function at({ atk }: Foe, time: number, key = `${time}`): boolean {
  // The key marks the moment as used, and the set is new with each attack. Two things due at the
  // same time need different keys, or the second never happens.
  if (!atk || atk.t < time || atk.done.has(key)) return false;
  atk.done.add(key);
  return true;
}

export function forward(foe: Foe, speed: number): void {
  foe.vx = Math.sin(foe.face) * speed;
  foe.vz = Math.cos(foe.face) * speed;
}

export function walk(foe: Foe, game: Game, toward: number, speed: number, strafe = 0): void {
  const way = wayTo(foe, game.player);
  const [fx, fz] = [Math.sin(way), Math.cos(way)];
  const share = Math.min(1, 8 * TICK);
  // Moves the speed a share of the way to what is wanted, so that changes of direction look
  // smooth. toward runs along the line to the hero, negative to back off, and strafe across it.
  // The place itself changes only in foePhysics.
  foe.vx += ((fx * toward - fz * strafe) * speed - foe.vx) * share;
  foe.vz += ((fz * toward + fx * strafe) * speed - foe.vz) * share;
  const pace = Math.hypot(foe.vx, foe.vz);
  foe.moveK = (pace / Math.max(1, speed)) * 0.9;
  foe.phase += pace * TICK * 1.6;
}

/** Gravity, movement and walls for one step. Whoever falls out of the level is gone. */
export function foePhysics(game: Game, foe: Foe): void {
  const { W } = game;
  const { flies } = foe.def;
  if (flies && !foe.dead && foe.st !== 'knock' && foe.st !== 'pulled') {
    const floor = W.groundAt(foe.x, foe.z, 0.3, foe.y + 1);
    // Floor height plus flying height, with a sway of 0.2 that the id puts out of step between
    // foes. Where no floor is found, the foe aims at the height it has.
    const wanted = (Number.isFinite(floor) ? floor : foe.y - flies) + flies + Math.sin(foe.t * 2 + foe.id) * 0.2;
    foe.vy = clamp((wanted - foe.y) * 4, -6, 6) + 24 * TICK;
    foe.ground = false;
  }
  // The sealed arena comes before the foe's own, so during a sealed fight nobody leaves it.
  W.move(foe, TICK, game.sealed ?? foe.arena);
  // Bosses are left out, because updateBoss takes them home instead.
  if (foe.y < W.voidY && !foe.boss) {
    foe.y = W.voidY;
    kill(game, foe, { dmg: 0, key: 'void' });
    foe.gone = true;
  }
}

interface Melee {
  reach: number;
  speed: number;
  turn?: number;
  /**
   * pick is called when the foe may strike and should begin an attack; run is called at each step
   * while one lasts.
   */
  pick(): void;
  run(attack: Attack): void;
}

/** One step of whoever fights at close range. */
export function melee(game: Game, foe: Foe, { reach, speed, turn = 6, pick, run }: Melee): void {
  const { atk } = foe;
  if (atk) {
    atk.t += TICK;
    foe.animU = Math.min(1, atk.t / atk.dur);
    run(atk);
    foePhysics(game, foe);
    // run may have dropped this attack or begun another, and ending it here would then cut off the
    // new one.
    if (foe.atk === atk && atk.t >= atk.dur) endAttack(game, foe);
    return;
  }
  // A higher aggr shortens the wait: at 1.5, a cd of 3 is over after 2.
  foe.cd -= TICK * game.diff.aggr;
  const left = faceP(foe, game, turn);
  const d = distP(game, foe);
  foe.anim = foe.blockT > 0 ? 'block' : undefined;
  if (d > reach + 0.4) {
    // Within 6, a foe without a token drifts sideways as it comes, which spreads the crowd around
    // the hero.
    const isWaiting = d < 6 && !game.tokens.has(foe.id);
    if (goesAround(foe)) walk(foe, game, 0.2, speed, foe.strafe);
    else walk(foe, game, 1, speed, isWaiting ? 0.6 * foe.strafe : 0);
  } else if (!token(game, foe) || foe.cd > 0) {
    // The token is asked for before cd is looked at, so a foe in reach keeps its place while it
    // waits. Closer than 0.7 of its reach, it backs away.
    if (d < 0.7 * reach) walk(foe, game, -0.5, 0.6 * speed, 0.5 * foe.strafe);
    else walk(foe, game, 0, 0.5 * speed, foe.strafe);
    if (game.rng() < 0.005) foe.strafe = -foe.strafe;
  } else if (left < 0.5) pick();
  foePhysics(game, foe);
}

/** Who has run into something tries one side of it, and then the other. */
function goesAround(foe: Foe): boolean {
  foe.around = Math.max(0, foe.around - TICK);
  if (foe.hitWall && foe.around === 0) {
    // For the next 1 of its clock the foe walks mostly sideways; until that is over, another bump
    // does not turn it round again.
    foe.around = 1;
    foe.strafe = -foe.strafe;
  }
  return foe.around > 0;
}

export function endAttack(game: Game, foe: Foe): void {
  drop(game, foe);
  // A foe that was stunned or knocked during the attack keeps that state.
  if (foe.st === 'atk') setState(foe, 'idle');
  const [least, most] = foe.def.cd ?? [1.5, 3];
  foe.cd = game.rng.range(least, most);
}

/** Where a target's middle is, for aiming and for the marker around it. */
export const heartOf = (target: Target): number => target.y + (target.lure ? 0 : Math.min(0.55 * target.h, 2.5));

/** The hero does something that is no stroke, for so long. */
export function pSpecial({ player }: Game, name: string, length: number): void {
  // Clears move and sets special, so isMet does not take this for a stroke that could parry.
  Object.assign(player, {
    special: name,
    sdur: length,
    st: 'act',
    move: undefined,
    mt: 0,
    anim: name,
    animU: 0,
    swell: 0,
  });
}
