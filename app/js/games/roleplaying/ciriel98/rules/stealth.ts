/*
 * Moves the enemies of a field and decides what they notice, step by step. `stepEnemy` is the way
 * in: an enemy without a group, or any while a cover is active, merely watches, and the others
 * hunt and start fights. Both ways share the patrol along a route, the test of sight and the
 * `mode` and timers kept on the enemy, which `initEnemy` must have set before the first step.
 * Results leave as events on the field, as suspicion, or as a place to lead her back to.
 */
import { addSuspicion } from './cover.ts';
import type { Field } from './field.ts';
import {
  ANG,
  COMPASS,
  CONTACT,
  DIRV,
  type FieldObject,
  PATROL,
  type RouteStep,
  SIGHT,
  TILES,
  TS,
} from './field-types.ts';
import type { Direction } from './state.ts';

/**
 * Pixels per second.
 */
const CHASE = 66;
/** Seconds of being seen until somebody is sure. */
const SURE = 0.55;
/** How far a guard leads her back. */
const STOP = 5 * TS;

/**
 * Case matters: `W2` walks two tiles, `w2` waits two seconds, and `tup` turns up.
 */
function parseStep(command: string): RouteStep {
  const [, letter, count] = /^([EWNS])(\d+)$/.exec(command) ?? [];
  if (letter) return { kind: 'walk', dir: COMPASS[letter]!, count: Number(count) };
  const [, seconds] = /^w(\d+(?:\.\d+)?)$/.exec(command) ?? [];
  if (seconds) return { kind: 'wait', seconds: Number(seconds) };
  const [, dir] = /^t(up|down|left|right)$/.exec(command) ?? [];
  if (dir) return { kind: 'turn', dir: dir as Direction };
  throw new Error(`bad route command ${command}`);
}

export function initEnemy(enemy: FieldObject): void {
  const px = enemy.x * TS + 8;
  // The same 14 pixels are added to the tiles of a path in `chase`; the two must agree, or an
  // enemy would leave its line when a chase begins.
  const py = enemy.y * TS + 14;
  Object.assign(enemy, {
    px,
    py,
    home: [px, py],
    angle: ANG[enemy.face ?? 'right'],
    steps: (enemy.route ?? []).map(parseStep),
    ri: 0,
    goal: null,
    wait: 0,
    mode: 'patrol',
    alert: 0,
    lost: 0,
    path: null,
    repath: 0,
    anim: 0,
    calm: 0,
    lookT: 0,
  });
}

export function walkTo(enemy: FieldObject, x: number, y: number, speed: number, seconds: number): boolean {
  const [dx, dy] = [x - enemy.px, y - enemy.py];
  const distance = Math.hypot(dx, dy);
  // Close enough to snap into place. This also keeps a distance of 0 out of the division below and
  // leaves the angle alone.
  if (distance < 0.5) {
    Object.assign(enemy, { px: x, py: y });
    return true;
  }
  const way = Math.min(distance, speed * seconds);
  enemy.px += (dx / distance) * way;
  enemy.py += (dy / distance) * way;
  enemy.angle = Math.atan2(dy, dx);
  enemy.anim += seconds;
  // True on arrival. The last stride is cut short: with 3 pixels to go and 1.1 per step, the rest
  // is 1.9, then 0.8, and the third step arrives.
  return distance <= speed * seconds;
}

/** A turn takes no time, yet each command runs at most once a step: a route of turns alone must end, too. */
export function patrol(enemy: FieldObject, seconds: number): void {
  for (let count = enemy.steps.length; count > 0; count--) {
    const step = enemy.steps[enemy.ri]!;
    const goOn = () => {
      enemy.ri = (enemy.ri + 1) % enemy.steps.length;
      enemy.goal = null;
      enemy.wait = 0;
    };
    if (step.kind === 'turn') {
      enemy.angle = ANG[step.dir];
      goOn();
      continue;
    }
    if (step.kind === 'wait') {
      enemy.wait += seconds;
      if (enemy.wait >= step.seconds) goOn();
      return;
    }
    const [dx, dy] = DIRV[step.dir];
    // The goal is fixed once, from where the enemy stands when the command begins; worked out anew
    // each step, it would move ahead of the walker.
    if (!enemy.goal) {
      enemy.goal = [enemy.px + dx * step.count * TS, enemy.py + dy * step.count * TS];
      enemy.angle = ANG[step.dir];
    }
    if (walkTo(enemy, ...enemy.goal, PATROL, seconds)) goOn();
    return;
  }
}

const turnBetween = (one: number, other: number): number => {
  // The shorter way round: 3 and -3 differ by 6, which is more than half a turn, so the result is
  // about 0.28.
  const turn = Math.abs(one - other) % (2 * Math.PI);
  return turn > Math.PI ? 2 * Math.PI - turn : turn;
};

/** Reeds hide whoever walks low; somebody alarmed looks farther. */
export function sightRange(field: Field, enemy: FieldObject): number {
  const isHidden = field.p.sneak && field.tile(...field.playerTile) === TILES.reeds;
  // Comes before the other factors, so even a chasing enemy sees no farther than this into the
  // reeds.
  if (isHidden) return 14;
  // A chase outranks the storm: the range is 1.4 times as long even while it blows, and halved by
  // it in other modes.
  return SIGHT.range * (enemy.mode === 'chase' ? 1.4 : field.storm?.phase === 'blow' ? 0.5 : 1);
}

export const canSee = (field: Field, enemy: FieldObject): boolean => looksAt(field, enemy, field.p);

/** Whether somebody who stood there would be seen now. */
export const isLit = (field: Field, x: number, y: number): boolean =>
  field.objs.some((one) => one.type === 'enemy' && looksAt(field, one, { x: x * TS + 8, y: y * TS + 12 }));

function looksAt(field: Field, enemy: FieldObject, { x: toX, y: toY }: { x: number; y: number }): boolean {
  const [dx, dy] = [toX - enemy.px, toY - enemy.py];
  const distance = Math.hypot(dx, dy);
  if (distance > sightRange(field, enemy)) return false;
  // Within 4 pixels the direction no longer counts.
  if (distance > 4 && turnBetween(enemy.angle, Math.atan2(dy, dx)) > SIGHT.half) return false;
  // Samples the line about every 4 pixels, 8 above the feet, and leaves out both ends. At 20
  // pixels that makes five parts and four points to test.
  const count = Math.ceil(distance / 4);
  for (let at = 1; at < count; at++) {
    const [x, y] = [enemy.px + (dx * at) / count, enemy.py - 8 + (dy * at) / count];
    if (field.sightBlocked(Math.floor(x / TS), Math.floor(y / TS))) return false;
  }
  return true;
}

const faceHer = (field: Field, enemy: FieldObject): void => {
  enemy.angle = Math.atan2(field.p.y - enemy.py, field.p.x - enemy.px);
};

/** Whoever is stopped is led back the way she came, as far as nobody looks. */
function leadBack(field: Field): void {
  const { p, trail } = field;
  const at = { x: p.x, y: p.y };
  const eyes = field.objs.filter(({ type, watch }) => type === 'enemy' && watch);
  let way = 0;
  // Adds up the way as it goes, so it has to be called for each point in turn, from the newest to
  // the oldest, as `find` does.
  const isFar = (point: { x: number; y: number }, index: number) => {
    const last = trail[index - 1] ?? at;
    way += Math.hypot(point.x - last.x, point.y - last.y);
    if (way < STOP) return false;
    // Sight is tested against `field.p`, so she is put on the point for the test and must be set
    // back before returning.
    Object.assign(p, point);
    const isSafe = eyes.every((enemy) => Math.hypot(p.x - enemy.px, p.y - enemy.py) > 2 * TS && !canSee(field, enemy));
    Object.assign(p, at);
    return isSafe;
  };
  // If no point will do, the far end of the trail is taken; with an empty trail there is no place.
  field.ledTo = trail.find(isFar) ?? trail.at(-1);
}

export function watchStep(field: Field, enemy: FieldObject, seconds: number, distance: number, noise: number): void {
  // An enemy with a `watch` scene of its own is not fooled by a cover.
  const cover = enemy.watch ? undefined : field.coverActive;
  // Under cover she draws notice just where she is forbidden to be; without it, from those who
  // have a `watch`.
  const isWary = cover ? field.forbidden : Boolean(enemy.watch);
  const notices = () => distance <= CONTACT || canSee(field, enemy);
  if (enemy.calm <= 0 && field.p.jump <= 0 && isWary && notices()) {
    // `calm` outlasts the look, so one sighting is not counted at each step: after 1.2 seconds of
    // looking, 1.8 remain under cover and 2.8 without.
    Object.assign(enemy, { calm: cover ? 3 : 4, mode: 'look', lookT: 1.2 });
    faceHer(field, enemy);
    if (cover) {
      field.events.push({ type: 'cover', add: cover.seen, why: 'seen', obj: enemy.id });
      addSuspicion(field.S, cover.seen, 'seen');
    } else {
      leadBack(field);
      field.events.push({ type: 'scene', label: enemy.watch!, obj: enemy.id });
    }
    return;
  }
  // A noise makes an enemy on patrol turn and look, but brings neither suspicion nor a scene by
  // itself.
  if (noise > 0 && distance <= noise && enemy.mode === 'patrol' && (cover || enemy.watch)) {
    Object.assign(enemy, { mode: 'look', lookT: 1 });
    faceHer(field, enemy);
  }
  if (enemy.mode === 'look') {
    enemy.lookT -= seconds;
    if (enemy.lookT <= 0) enemy.mode = 'patrol';
    return;
  }
  patrol(enemy, seconds);
}

const begin = (field: Field, enemy: FieldObject, advantage: string | undefined): void => {
  // While the truce lasts, `stepEnemy` lets hunters do no more than patrol, so a fight is not
  // followed at once by the next.
  field.truce = 3;
  field.events.push({ type: 'battle', group: enemy.group!, advantage, obj: enemy.id });
};

export function stepEnemy(field: Field, enemy: FieldObject, seconds: number): void {
  enemy.calm = Math.max(0, enemy.calm - seconds);
  const distance = Math.hypot(field.p.x - enemy.px, field.p.y - enemy.py);
  if (!enemy.group || field.coverActive) {
    watchStep(field, enemy, seconds, distance, field.noise);
    return;
  }
  if (field.truce > 0) {
    patrol(enemy, seconds);
    return;
  }
  const sees = canSee(field, enemy);
  if (distance < 13) {
    // Striking first takes an enemy that is neither alarmed nor looking at her. One on patrol that
    // does see her gets the advantage itself, as does one in `alert`; a chase gives it to nobody.
    const isBehind = enemy.mode === 'patrol' || enemy.mode === 'look';
    begin(field, enemy, isBehind && !sees ? 'party' : enemy.mode === 'chase' ? undefined : 'enemy');
    return;
  }
  hunt(field, enemy, seconds, distance, sees);
}

/** Hears, looks, grows sure, comes after her, loses her, goes home. */
function hunt(field: Field, enemy: FieldObject, seconds: number, distance: number, sees: boolean): void {
  // Kept between 0 and 1. From nothing to sure takes 0.55 seconds in sight, and fading from 1
  // takes 1.5 seconds.
  enemy.alert = Math.max(0, Math.min(1, enemy.alert + (sees ? seconds / SURE : -seconds / 1.5)));
  // Tested before `sees`, or a chase would fall back to `alert` as soon as certainty dropped.
  if (enemy.mode === 'chase') {
    chase(field, enemy, seconds, sees);
    return;
  }
  if (sees) {
    enemy.mode = enemy.alert >= 1 ? 'chase' : 'alert';
    enemy.lost = 0;
    faceHer(field, enemy);
    return;
  }
  // Stands still until the alarm has faded to 0, and does not react to noise meanwhile.
  if (enemy.mode === 'alert') {
    if (enemy.alert <= 0) enemy.mode = 'patrol';
    return;
  }
  if (enemy.mode === 'patrol' && field.noise > 0 && distance <= field.noise) {
    Object.assign(enemy, { mode: 'look', lookT: 1 });
    faceHer(field, enemy);
  }
  if (enemy.mode === 'look') {
    enemy.lookT -= seconds;
    if (enemy.lookT <= 0) enemy.mode = 'patrol';
    return;
  }
  patrol(enemy, seconds);
}

function chase(field: Field, enemy: FieldObject, seconds: number, sees: boolean): void {
  enemy.lost = sees ? 0 : enemy.lost + seconds;
  // Out of sight for more than 2.5 seconds, it turns for home. Seeing her again sets `lost` to 0
  // and the chase goes on.
  const isHome = enemy.lost > 2.5;
  enemy.repath -= seconds;
  if (enemy.repath <= 0 || !enemy.path) {
    // The path is sought anew every 0.4 seconds rather than at each step, so after a change of
    // mind the old one may be followed for that long.
    enemy.repath = 0.4;
    const from = [Math.floor(enemy.px / TS), Math.floor((enemy.py - 1) / TS)] as const;
    const home = [Math.floor(enemy.home[0] / TS), Math.floor((enemy.home[1] - 1) / TS)] as const;
    enemy.path = field.path(from, isHome ? home : field.playerTile);
  }
  // Entry 0 is taken as the tile it stands on, so the walk aims at the one after it.
  const next = enemy.path?.[1];
  // With no further tile on the path, it walks straight to its home point or, while still chasing,
  // straight at her. A chaser without a path stays put.
  if (next) walkTo(enemy, next[0] * TS + 8, next[1] * TS + 14, isHome ? PATROL * 1.5 : CHASE, seconds);
  else if (isHome && walkTo(enemy, ...enemy.home, PATROL * 1.5, seconds)) {
    // Walks in a route count from where they begin, so the route may start at its first command
    // only from the home point.
    Object.assign(enemy, {
      mode: 'patrol',
      ri: 0,
      goal: null,
      wait: 0,
      lost: 0,
      path: null,
      angle: ANG[enemy.face ?? 'right'],
    });
  } else if (!isHome && enemy.path) walkTo(enemy, field.p.x, field.p.y, CHASE, seconds);
  // Once a tile is reached the front of the path is dropped, which makes the next tile entry 1
  // again.
  if (next && enemy.path && Math.hypot(next[0] * TS + 8 - enemy.px, next[1] * TS + 14 - enemy.py) < 1) {
    enemy.path = enemy.path.slice(1);
  }
}
