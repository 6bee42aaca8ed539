/*
 * Runs the zone's hazards: starts them, steps them through their cycle, applies what they do to
 * player and actors, and tells detectors how close they are. A type with a cooldown goes from idle
 * through charge, strike and cool back to idle, with the record's t counting down each phase. A
 * type whose cd is 0 stays idle and acts through dwell while the player stands in it.
 * updateAnomalies drives both kinds, while triggerAnomaly is the one door into a cycle, shared by
 * walkers and bolts.
 */
import { away } from '#kits/games/minds.ts';
import { damageActor } from '../minds/actors.ts';
import { noise } from '../minds/senses.ts';
import { echoes } from '../story/barks.ts';
import { has } from './bag.ts';
import type { Game } from './game.ts';
import { hurtPlayer } from './hero.ts';
import type { Anomaly, LooseItem, Projectile } from './records.ts';
import { ANOMALIES, type AnomalyDef } from './tables.ts';
import { DT } from './world.ts';

export function newAnomaly(game: Game, type: string, x: number, z: number, y = game.world.groundAt(x, z)): Anomaly {
  return { type, x, y, z, r: ANOMALIES[type]!.r, t: 0, state: 'idle', cd: 0, seed: game.rng() * 100 };
}

/** Whoever walks by himself keeps away from them. */
export function markHazards({ world, anomalies }: Game): void {
  // The whole cost map is wiped first, so costs from anomalies no longer in the list vanish, and
  // so does anything else written there.
  world.nav.navCost.fill(0);
  for (const { x, z, r } of anomalies) world.nav.markCost(x, z, r + 1.2, 12);
}

/**
 * Starts a cycle only from idle. The result tells boltMeets whether the anomaly really answered.
 */
export function triggerAnomaly(game: Game, one: Anomaly): boolean {
  const { cd, delay } = ANOMALIES[one.type]!;
  if (cd === 0 || one.state !== 'idle' || one.cd > 0) return false;
  Object.assign(one, { state: 'charge', t: delay });
  game.emit({ t: 'anom', type: one.type, x: one.x, y: one.y, z: one.z, phase: 'charge' });
  game.sound(`an_${one.type}_charge`, one.x, one.y + 0.5, one.z, 0.8);
  return true;
}

/** A bolt has come into one: it answers. */
export function boltMeets(game: Game, bolt: Projectile): boolean {
  const one = game.anomalies.find((other) => away(other, bolt) < other.r && Math.abs(bolt.y - other.y) < 2.6);
  if (!one) return false;
  const { answer, cd } = ANOMALIES[one.type]!;
  // One that is already charging, striking or cooling does not answer, so the bolt counts as
  // having met nothing. Types with cd 0 have no cycle and answer each time.
  if (cd > 0 && !triggerAnomaly(game, one)) return false;
  const told = `bolt_${one.type}`;
  // The text appears at most once per 20 of realT for each type. The default of -99 lets the very
  // first bolt speak even at realT 0, since 0 + 99 > 20.
  if (game.realT - Number(game.flags[told] ?? -99) > 20) game.msg(answer, '#b8d8e8');
  // Stamped on every answered bolt, shown or not, so steady throwing keeps the text quiet.
  game.flags[told] = game.realT;
  if (cd === 0) game.sound(`an_${one.type}`, one.x, one.y + 0.5, one.z, 0.7);
  return true;
}

export function updateAnomalies(game: Game): void {
  const { player } = game;
  for (const one of game.anomalies) {
    const def = ANOMALIES[one.type]!;
    const far = away(one, player);
    // Distance skips only idle ones; a cycle once begun runs to its end even if the player leaves.
    if (far > 70 && one.state === 'idle') continue;
    // The lift needs the tall reach because it carries the player 42 up; with 2.5 it would lose
    // him just after the start.
    const isIn = !player.dead && far < one.r && Math.abs(player.y - one.y) < (one.type === 'lift' ? 60 : 2.5);
    if (def.cd === 0) {
      if (isIn) dwell(game, one, def);
      continue;
    }
    if (one.state === 'idle') {
      // The player is tested each step, the actors only every tenth, which spares a walk through
      // the whole list.
      if (isIn || (game.steps % 10 === 0 && somebodyIn(game, one))) triggerAnomaly(game, one);
      continue;
    }
    one.t -= DT;
    if (one.state === 'charge') pull(game, one, isIn);
    else if (one.state === 'strike') hold(game, one, isIn, def);
    // Comes after hold, which may set t to 0 and so end the strike within the same step.
    if (one.t <= 0) goOn(game, one, isIn, def);
  }
}

/**
 * Actors must be well inside, within 80% of the radius, to set one off. Height is not compared.
 */
const somebodyIn = (game: Game, one: Anomaly): boolean =>
  game.actors.some((actor) => !actor.dead && !actor.hidden && away(actor, one) < one.r * 0.8);

function goOn(game: Game, one: Anomaly, isIn: boolean, def: AnomalyDef): void {
  if (one.state === 'charge') {
    Object.assign(one, { state: 'strike', t: def.strike });
    game.sound(`an_${one.type}`, one.x, one.y + 0.5, one.z, 1);
    strike(game, one, isIn, def);
  } else if (one.state === 'strike') Object.assign(one, { state: 'cool', t: def.cd });
  else Object.assign(one, { state: 'idle', t: 0 });
  // Sent after the state has changed, so phase names the one just entered. The charge phase is
  // announced by triggerAnomaly instead.
  game.emit({ t: 'anom', type: one.type, x: one.x, y: one.y, z: one.z, phase: one.state });
}

/** The draught is slow and polite, and then all at once. */
function pull(game: Game, one: Anomaly, isIn: boolean): void {
  const { player } = game;
  if (one.type !== 'draught' || !isIn) return;
  // At the exact centre the distance is 0; dividing by 1 then gives no pull instead of NaN.
  const far = away(one, player) || 1;
  player.vx += ((one.x - player.x) / far) * 5 * DT;
  player.vz += ((one.z - player.z) / far) * 5 * DT;
}

/**
 * Lands once, on the step where charge turns into strike. Living, visible actors within the radius
 * take 80% of the damage, whether or not the player is inside.
 */
function strike(game: Game, one: Anomaly, isIn: boolean, def: AnomalyDef): void {
  const { player } = game;
  for (const actor of game.actors) {
    if (!actor.dead && !actor.hidden && def.dmg > 0 && away(actor, one) < one.r)
      damageActor(game, actor, { amount: def.dmg * 0.8, by: 'zone', weapon: one.type });
  }
  if (!isIn) return;
  if (one.type === 'clock') yesterday(game);
  else if (def.dmg > 0) {
    // The draught weakens towards its edge but never below 0.35: with r 4, distance 1 gives 0.75,
    // and distance 3 would give 0.25 but is raised to 0.35.
    const share = one.type === 'draught' ? Math.max(0.35, 1 - away(one, player) / one.r) : 1;
    hurtPlayer(game, def.dmg * share, def.harm === 'none' ? 'pull' : def.harm, one, one.type === 'draught' ? 0.5 : 0);
    if (one.type === 'draught') Object.assign(player, { vy: 7, onGround: false });
  }
}

/** What goes on as long as the strike does. */
function hold(game: Game, one: Anomaly, isIn: boolean, def: AnomalyDef): void {
  const { player } = game;
  if (one.type === 'lift') {
    if (!isIn) return;
    // Smoothly upwards, with music. There is no button for down.
    if (player.y - one.y < 42) {
      // Set anew each step of the strike, and only as a minimum, so a faster rise is not slowed.
      player.vy = Math.max(player.vy, 3.6);
      player.onGround = false;
    } else if (one.t > 0.1) {
      game.sound('ding');
      game.msg(['Четырнадцатый этаж. Осторожно, двери.', 'Fourteenth floor. Mind the doors.'], '#b8d8e8');
      // Ends the ride at the top, so the message comes once: updateAnomalies sees t at 0 and moves
      // on to cool.
      one.t = 0;
    }
  } else if (isIn && (def.harm === 'shock' || def.harm === 'burn')) hurtPlayer(game, def.dmg * 0.3 * DT, def.harm, one);
}

/** Those that never rest. */
function dwell(game: Game, one: Anomaly, def: AnomalyDef): void {
  if (one.type === 'orchard') {
    hurtPlayer(game, def.dmg * DT, 'acid');
    return;
  }
  game.player.stamina = Math.max(0, game.player.stamina - 9 * DT);
  // Here t is the pause between calls, not a phase. It runs only while the player is inside, and
  // as it starts at 0, the first entry gets a call at once.
  one.t -= DT;
  if (one.t > 0) return;
  one.t = 5 + game.rng() * 3;
  // It asks politely, and everybody around learns that somebody is here.
  const text = game.inLanguage(echoes[Math.floor(game.rng() * echoes.length)]!);
  game.emit({ t: 'bark', uid: -1, text, who: game.inLanguage(def.name), x: one.x, y: one.y + 1.5, z: one.z, voice: 3 });
  noise(game, one.x, one.z, 45, 'step');
}

/** In at noon, out yesterday. */
function yesterday(game: Game): void {
  // With an empty trail nothing happens at all.
  const before = game.trail[0];
  if (!before) return;
  const { player } = game;
  Object.assign(player, before, { vx: 0, vy: 0, vz: 0 });
  // Goes back one day but never below zero, keeping the time of day: 100000 becomes 13600, while
  // 50000, still in the first day, stays 50000.
  game.time = Math.max(game.time % 86_400, game.time - 86_400);
  game.flags.yesterdays = Number(game.flags.yesterdays ?? 0) + 1;
  game.msg(['Вы только собираетесь сюда войти.', 'You are only about to come here.'], '#b8d8e8');
  game.sound('teleport');
}

// ── Detectors ──

export interface Reading {
  /** 0 nothing, 1 already inside. */
  near: number;
  isArt: boolean;
}

/** How loudly the detectors in the bag answer, and to what. */
export function reading(game: Game): Reading {
  const { player } = game;
  const result: Reading = { near: 0, isArt: false };
  const kinds = (['detector', 'shmel'] as const).filter((id) => has(game, id));
  if (kinds.length === 0) return result;
  for (const one of game.anomalies) {
    const { heard } = ANOMALIES[one.type]!;
    // With both detectors in the bag, the one that hears this type further decides.
    const reach = Math.max(...kinds.map((kind) => heard[kind]));
    const far = Math.max(0, away(one, player) - one.r);
    // Measured from the edge: with r 2, reach 10 and distance 7, far is 5 and near 0.5. The
    // loudest anomaly wins. A reach of 0 never passes the test, so nothing is divided by zero.
    if (far < reach) result.near = Math.max(result.near, 1 - far / reach);
  }
  const art = nearestArt(game);
  if (art && away(art, player) < 9) result.isArt = true;
  return result;
}

/** Artifacts hum: one finds them by ear before one sees them. */
export function nearestArt(game: Game): LooseItem | undefined {
  const { player } = game;
  let best: LooseItem | undefined;
  for (const one of game.items) {
    // The limit starts at 16 and shrinks to the distance of the best found so far.
    if (arts.has(one.id) && away(one, player) < (best ? away(best, player) : 16)) best = one;
  }
  return best;
}
const arts = new Set([
  'button',
  'fuse',
  'battery',
  'plumb',
  'feather',
  'drop',
  'pie',
  'pip',
  'ear',
  'minute',
  'bell',
  'receipt',
]);
