/*
 * Moves the hero through one fixed tick at a time, from raw input to the blows, shots and jumps it
 * sets off. updateHero ages the timers, stores presses, refreshes the lock, and then gives the
 * tick to one handler: hurt, special, stroke or free. After that it moves the body and deals with
 * ground and falls. The handlers talk through game.player: `st`, `special` and `move` choose who
 * is next in charge, `mt` measures time, and `buf` holds presses until a handler can use them.
 * Strokes, shots and the arm end in the helpers for combat, objects and arm, which receive the
 * same game object.
 */
import { clamp } from '#lib/numbers.ts';
import {
  catchGladius,
  hellbound,
  pickGrip,
  ride,
  snatch,
  throwHeld,
  tryBuster,
  updateBuster,
  updateZip,
} from './arm.ts';
import { luresOf } from './bosses.ts';
import { away, faceTo, hitFoe, letGo, pSpecial as special, wayTo, wrapAng } from './combat.ts';
import type { Game } from './game.ts';
import { AIR, GROUND, OTHER, SPECIAL } from './moves.ts';
import { armReach, explode, shootObjects, swordObjects } from './objects.ts';
import type { Foe, Hero, Input, Move, MoveHit, Press, Target } from './records.ts';
import { HERO, TICK } from './tables.ts';

/**
 * Builds a hero at rest with full health. The moments exWin and lastEnd start at -9, so at game
 * time 0 they already lie nine seconds back and do not pass for a recent swing or string. `buf`
 * and `hitDone` are made anew here, so two heroes never share them.
 */
export function newPlayer(game: Game): Hero {
  return {
    team: 'hero',
    x: 0,
    y: 0,
    z: 0,
    vx: 0,
    vy: 0,
    vz: 0,
    face: 0,
    r: HERO.r,
    h: HERO.h,
    hp: game.maxHp,
    st: 'move',
    move: undefined,
    mt: 0,
    ground: true,
    jumps: 0,
    hiked: false,
    airCombo: 0,
    airShots: 0,
    lock: undefined,
    exceed: 0,
    exWin: -9,
    ravok: 0,
    ravokOn: false,
    charge: 0,
    swell: 0,
    gunHeld: false,
    invul: 0,
    buf: {},
    runT: 0,
    lastMove: '',
    lastEnd: -9,
    awayT: -9,
    hitDone: new Set(),
    anim: undefined,
    animU: 0,
    phase: 0,
    moveK: 0,
    combat: 0,
    holding: undefined,
    grabbed: undefined,
    safe: [0, 0, 0],
    doorCool: 0,
    t: 0,
    special: undefined,
    sdur: 0,
    hdur: 0,
    zip: undefined,
    dead: false,
    ravokBurst: false,
    ex: false,
    gunCool: 0,
  };
}

/**
 * x and z form a direction of length 1; m is how far the stick is pushed, from 0.2 to 1. Speed
 * needs both, angles need x and z alone.
 */
interface Way {
  x: number;
  z: number;
  m: number;
}

/** Where the stick points in the world; +x lies on the left of whoever looks along +z. */
export function moveDir({ mx, mz, cam = 0 }: Input): Way | undefined {
  // Below 0.2 the stick counts as released. The direction is divided by the raw length but the
  // strength is capped, so a full diagonal (1, 1) of length 1.41 runs no faster than a straight
  // push. With cam 0, mx = 1 and mz = 0 give x = -1, z = 0.
  const m = Math.hypot(mx, mz);
  if (m < 0.2) return undefined;
  const [s, c] = [Math.sin(cam), Math.cos(cam)];
  return { x: (s * mz - c * mx) / m, z: (c * mz + s * mx) / m, m: Math.min(1, m) };
}

// ── Whom he turns to ──

export const targets = (game: Game): Target[] =>
  game.foes.filter((foe) => !foe.dead && foe.spawnT <= 0 && !foe.hidden && foe.st !== 'calm');
/**
 * Lures can be locked on to, but softTarget searches `targets` alone and so never aims at one by
 * itself.
 */
export const lockables = (game: Game): Target[] => [...targets(game), ...(game.boss ? luresOf(game.boss) : [])];

/**
 * The lowest score wins: distance plus 6 per radian off the view, less a bonus for bosses and a
 * larger one for lures. A foe 10 away straight ahead scores 10 and beats one 5 away but 1 radian
 * aside, which scores 11. On a tie the earlier one stays.
 */
export function pickLock(game: Game, input: Pick<Input, 'cam'>): Target | undefined {
  const { player } = game;
  // The camera decides what lies ahead; without one, the hero's own facing does. A camera angle of
  // 0 is valid, hence `??` and not `||`.
  const facing = input.cam ?? player.face;
  let [best, least]: [Target | undefined, number] = [undefined, Number.POSITIVE_INFINITY];
  for (const target of lockables(game)) {
    const d = away(player, target);
    if (d > 28) continue;
    const angle = Math.abs(wrapAng(wayTo(player, target) - facing));
    const score = d + 6 * angle - (target.boss ? 4 : 0) - (target.lure ? 12 : 0);
    if (score < least) [best, least] = [target, score];
  }
  return best;
}

/**
 * Finds a target without a lock. Range is measured to the target's rim, so d turns negative when
 * the two overlap, and `cone` is the half angle in radians. Angle weighs less than in pickLock: 2
 * per radian. Walls are not looked at here; shoot tests the line of sight itself.
 */
export function softTarget(game: Game, facing: number, range: number, cone: number): Target | undefined {
  const { player } = game;
  let [best, least]: [Target | undefined, number] = [undefined, Number.POSITIVE_INFINITY];
  for (const target of targets(game)) {
    const d = away(player, target) - target.r;
    if (d > range || Math.abs(target.y - player.y) > 3 + (target.h ?? 2)) continue;
    const angle = Math.abs(wrapAng(wayTo(player, target) - facing));
    if (angle > cone || d + 2 * angle >= least) continue;
    [best, least] = [target, d + 2 * angle];
  }
  return best;
}

/**
 * Runs each tick before the handlers, since they read player.lock for facing, leaning and aim.
 * Letting go of the lock button drops the target at once.
 */
function keepLock(game: Game, input: Input): void {
  const { player } = game;
  if (!input.lock) {
    player.lock = undefined;
    return;
  }
  const { lock } = player;
  // A locked lure stays the same object and takes over the current values of its owner's lure on
  // the same side. If no side matches, Object.assign ignores the undefined and the old values
  // remain.
  if (lock?.lure && lock.of && !lock.of.dead) {
    Object.assign(
      lock,
      luresOf(lock.of).find(({ side }) => side === lock.side),
    );
    return;
  }
  // A lock breaks beyond 30 while pickLock accepts up to 28. The gap keeps a target at the edge
  // from being lost and found again by turns. Lures are spared the health test. When nobody is in
  // reach, the lock becomes undefined.
  if (!lock || lock.dead || (lock.hp <= 0 && !lock.lure) || away(player, lock) > 30)
    player.lock = pickLock(game, input);
}

// ── Presses ──

const presses: readonly Press[] = ['sword', 'gun', 'bring', 'jump', 'ravokKey', 'taunt'];

/**
 * Sets a press to HERO.kept and lets it run down by a tick at a time, stopping at 0, which reads
 * as no press. It runs while he is hurt too, so a press made late in a stagger may still count
 * after it.
 */
function remember(player: Hero, input: Input): void {
  for (const press of presses) {
    if (input[press]) player.buf[press] = HERO.kept;
    else if (player.buf[press]) player.buf[press] = Math.max(0, player.buf[press] - TICK);
  }
}
/** A press is kept for the next possible moment, and used up once. */
function take({ buf }: Hero, press: Press): boolean {
  // Covers both a key that was never pressed (undefined) and one whose time has run out (0).
  if (!buf[press]) return false;
  buf[press] = 0;
  return true;
}

/** Loads the sword: at the very moment of a stroke it counts more. */
export function exceedInput(game: Game): void {
  const { player } = game;
  // exWin is the game time at which updateMove let the first swing of a stroke go.
  const since = game.t - player.exWin;
  const isTimed =
    since >= 0 && since <= HERO.exAct && player.exceed < 3 && player.st === 'act' && player.move !== undefined;
  // Outside the window, or with the load already full, a press merely adds revTap, up to 3.
  if (!isTimed) {
    player.exceed = Math.min(3, player.exceed + HERO.revTap);
    game.sfx('rev');
    game.ev({ t: 'rev' });
    return;
  }
  // The fraction is dropped before whole steps are added: 1.4 becomes 1 + 1 = 2. The narrower
  // window adds 3 and so fills the load from any value.
  const max = since <= HERO.plimbAct && game.has('plimbAct');
  player.exceed = Math.min(3, Math.floor(player.exceed) + (max ? 3 : 1));
  // Closes the window, so a second press during the same stroke falls back to the plain gain.
  player.exWin = -9;
  game.sfx(max ? 'maxact' : 'exact');
  game.ev({ t: 'exact', max });
  game.styleHit('exact', max ? 30 : 14);
}

/**
 * Switches the form off at once, keeping what is left in the gauge, or starts the change into it.
 * The form is not yet on when this returns: updateSpecial calls burst after 0.3 seconds, and burst
 * sets ravokOn.
 */
export function ravokInput(game: Game): void {
  const { player, save } = game;
  if (!save.ravok) game.hintMsg('Ravok ещё не пробуждён.');
  else if (player.ravokOn) {
    player.ravokOn = false;
    game.sfx('ravokoff');
  } else if (player.ravok < HERO.ravokMin) game.hintMsg('Шкала Ravok не заполнена.');
  else {
    special(game, 'ravok', 0.6);
    // The protection of 0.7 outlasts the change of 0.6, and Math.max keeps a longer one already
    // running. Clearing ravokBurst lets burst fire again; left true from last time, it would keep
    // the form from coming on.
    player.invul = Math.max(player.invul, 0.7);
    player.ravokBurst = false;
  }
}

// ── A step ──

export function updateHero(game: Game, input: Input): void {
  // The order matters: timers first, then presses and lock, which the handlers read, and movement
  // last, so that velocities set in this tick take effect in it.
  const { player } = game;
  player.t += TICK;
  player.mt += TICK;
  player.invul = Math.max(0, player.invul - TICK);
  player.gunCool = Math.max(0, player.gunCool - TICK);
  player.combat = Math.max(0, player.combat - TICK);
  // After death or a cleared stage no input is read; the body just slides to a stop.
  if (player.dead || game.state === 'clear') {
    rest(game);
    return;
  }
  remember(player, input);
  keepLock(game, input);
  // Comes before the handlers, so load gained in this tick can already be spent by a stroke that
  // startMove begins in it.
  if (input.exceed) exceedInput(game);
  updateRavok(game);
  // Being hurt outranks a special, and a special outranks a stroke. updateFree is left with the
  // ticks that none of them claims.
  if (player.st === 'hurt') updateHurt(game);
  else if (player.special) updateSpecial(game, input);
  else if (player.st === 'act') updateMove(game, input);
  else updateFree(game, input);
  // While `zip` is set the ordinary world step is skipped, so it does not add its own motion to
  // the flight.
  if (!player.zip) game.W.move(player, TICK, game.sealed);
  land(game);
}

function rest(game: Game): void {
  const { player } = game;
  player.vx *= 0.9;
  player.vz *= 0.9;
  Object.assign(player, { anim: player.dead ? 'down' : undefined, animU: Math.min(1, player.mt * 2), moveK: 0 });
  game.W.move(player, TICK);
}

/**
 * Comes after the movement, when `ground` and `y` are those of the new place. Standing gives back
 * the jumps and the air strokes and shots that hold him up.
 */
function land(game: Game): void {
  const { player, W } = game;
  if (player.ground) {
    if (player.landed && player.landed > 4) game.sfx('land', player.x, player.y, player.z, 0.4);
    Object.assign(player, { jumps: 0, hiked: false, airCombo: 0, airShots: 0 });
    // The quarter second changes when floor(t * 4) does, so the spot is saved about four times a
    // second: from t = 0.99 to 1.01 the value goes from 3 to 4. It is saved in the 'move' state on
    // the ground, so a fall does not return him to mid-air.
    if (player.st === 'move' && Math.floor(player.t * 4) !== Math.floor((player.t - TICK) * 4))
      player.safe = [player.x, player.y, player.z];
  }
  // Below this height he is set back slightly above the last safe spot, with speed, stroke and
  // special cleared so that nothing carries on from the fall.
  if (player.y > W.voidY) return;
  const [x, y, z] = player.safe;
  Object.assign(player, {
    x,
    y: y + 0.1,
    z,
    vx: 0,
    vy: 0,
    vz: 0,
    st: 'move',
    special: undefined,
    move: undefined,
    invul: 1,
  });
  // A fall never kills: 5 health becomes 1, not -3. The damage statistic still counts the full 8.
  player.hp = Math.max(1, player.hp - 8);
  game.stats.dmg += 8;
  game.ev({ t: 'hurt' });
  game.msg('Оркестровая яма занята. Обратно!', 1.8);
}

/**
 * Holds him until `mt` reaches hdur. No press is acted on here, and the push he was given fades by
 * 7 percent a tick.
 */
function updateHurt(game: Game): void {
  const { player } = game;
  player.animU = Math.min(1, player.mt / player.hdur);
  player.vx *= 0.93;
  player.vz *= 0.93;
  if (player.mt < player.hdur) return;
  Object.assign(player, { st: 'move', anim: undefined, mt: 0 });
}

/**
 * Drains 9 a second and heals 2.5 a second: a gauge of 90 lasts 10 seconds and returns 25 health
 * at most. It runs before the handlers, so being hurt or busy does not stop the drain.
 */
function updateRavok(game: Game): void {
  const { player, maxHp } = game;
  if (!player.ravokOn) return;
  player.ravok -= 9 * TICK;
  player.hp = Math.min(maxHp, player.hp + 2.5 * TICK);
  if (player.ravok > 0) return;
  Object.assign(player, { ravok: 0, ravokOn: false });
  game.sfx('ravokoff');
}

// ── Free: he runs, and the next press decides ──

function updateFree(game: Game, input: Input): void {
  const { player } = game;
  const way = moveDir(input);
  run(game, way);
  // After 0.75 seconds without a stroke the string is forgotten, and the next one starts from the
  // beginning.
  if (player.lastMove && game.t - player.lastEnd > 0.75) player.lastMove = '';
  updateCharges(game, input);
  if (!decide(game, input, way)) return;
  player.runT = 0;
}

function run({ player, t }: Game, way: Way | undefined): void {
  const { lock } = player;
  // Counts unbroken running; easing the stick to 0.7 or less starts it again. Above 1 second it
  // brings the faster pace and, in stroke, the running slash.
  player.runT = way && way.m > 0.7 ? player.runT + TICK : 0;
  // The factors multiply: a long run in the other form gives 1.18 * 1.15, about 1.36 times
  // HERO.run, and a sword held back cuts that to about 0.81.
  const pace =
    HERO.run * (player.runT > 1 && !lock ? 1.18 : 1) * (player.ravokOn ? 1.15 : 1) * (player.swell > 0.3 ? 0.6 : 1);
  // Whoever lets go of the stick in the air flies on as he was thrown.
  const share = Math.min(1, (player.ground ? 14 : way ? 5 : 0.4) * TICK);
  // Speed closes a share of the gap to the wanted speed each tick, so starting and stopping are
  // soft and no target speed is overshot.
  player.vx += ((way ? way.x * way.m * pace : 0) - player.vx) * share;
  player.vz += ((way ? way.z * way.m * pace : 0) - player.vz) * share;
  // A lock turns him to his target, otherwise the stick does. Straight along +z the angle is 0, so
  // the next line must test for undefined and not for a falsy value.
  const wanted = lock && t ? wayTo(player, lock) : way && Math.atan2(way.x, way.z);
  // The inner wrap picks the short way round: from 3 to -3 he turns about 0.28 forward instead of
  // 6 back.
  if (wanted !== undefined) player.face = wrapAng(player.face + wrapAng(wanted - player.face) * Math.min(1, 16 * TICK));
  const speed = Math.hypot(player.vx, player.vz);
  player.moveK = speed / HERO.run;
  // The stride follows the distance covered and not the clock, so the legs keep step at every
  // pace.
  player.phase += speed * TICK * 1.5;
  player.anim = player.gunCool > 0.04 ? 'gun' : player.ground ? undefined : player.vy > 0 ? 'jump' : 'fall';
  player.animU = player.gunCool > 0.04 ? 1 - player.gunCool / 0.24 : Math.min(1, player.mt * 2);
}

/** A sword held back, and a trigger not yet let go. */
function updateCharges(game: Game, input: Input): void {
  // Called from updateFree alone, so both charges stand still during strokes, specials and
  // stagger. A button let go in that time is noticed at the next free tick.
  const { player } = game;
  if (input.swordHeld) player.swell += TICK;
  else {
    // Read before it is cleared, because the length of the hold picks the stroke.
    const { swell } = player;
    player.swell = 0;
    // The strongest learned level that the hold reached is taken: after 2 seconds with swell2 but
    // not swell3 it is swell2. Released in the air or after 0.55 seconds or less, the hold is
    // lost.
    const name =
      swell > 1.9 && game.has('swell3') ? 'swell3' : swell > 1.15 && game.has('swell2') ? 'swell2' : 'swell1';
    if (swell > 0.55 && player.ground) startMove(game, SPECIAL[name], '', input);
  }
  for (const time of [0.55, 1.15, 1.9])
    if (player.swell >= time && player.swell - TICK < time) game.sfx('swell', player.x, player.y, player.z, 0.5);
  if (input.gunHeld) player.charge += TICK;
  else {
    if (player.charge > 0.7) shoot(game, 'gunCharged');
    player.charge = 0;
  }
}

/** Answers whether something began. */
function decide(game: Game, input: Input, way: Way | undefined): boolean {
  // At most one press is used per tick, in this order; the others wait in `buf`. A refused jump is
  // not cleared, so it can still happen on landing, and a gun press is taken only once the
  // cooldown is over.
  const { player } = game;
  if (take(player, 'ravokKey')) ravokInput(game);
  else if (take(player, 'bring')) reachOut(game, way);
  else if (player.buf.jump && jump(game, input, way)) player.buf.jump = 0;
  else if (take(player, 'sword')) stroke(game, input, way);
  else if (player.buf.gun && player.gunCool <= 0 && take(player, 'gun')) pull(game, input, way);
  else if (player.ground && take(player, 'taunt')) taunt(game);
  else return false;
  return true;
}

function jump(game: Game, input: Input, way: Way | undefined): boolean {
  const { player } = game;
  // With a lock, a stick more than 0.8 radians off the line to the target makes the jump a roll.
  // Straight towards him, it stays a jump.
  const isAside =
    way && input.lock && player.lock && Math.abs(wrapAng(Math.atan2(way.x, way.z) - wayTo(player, player.lock))) > 0.8;
  if (player.ground && isAside) {
    special(game, 'roll', 0.46);
    // The protection of 0.34 ends before the roll of 0.46 does, so its last 0.12 seconds are open
    // to blows.
    Object.assign(player, { invul: Math.max(player.invul, 0.34), vx: way.x * 12, vz: way.z * 12 });
    game.sfx('roll', player.x, player.y, player.z, 0.5);
    return true;
  }
  const most = game.has('third') ? 3 : 2;
  // Whoever walked off an edge has spent his first jump: one is left to him, or two with 'third'.
  if (!player.ground && player.jumps === 0) player.jumps = 1;
  if (player.jumps >= most) return false;
  player.jumps++;
  // Clearing `move` and setting 'move' lets a jump cut a stroke short, which updateMove relies on.
  Object.assign(player, {
    vy: HERO.jump * (player.jumps > 1 ? 0.95 : 1),
    ground: false,
    st: 'move',
    move: undefined,
    mt: 0,
  });
  // A stick gives the new jump its direction at once; without one he keeps the speed he had.
  if (way) Object.assign(player, { vx: way.x * HERO.run, vz: way.z * HERO.run });
  game.sfx('jump', player.x, player.y, player.z, 0.6);
  return true;
}

function taunt(game: Game): void {
  // The same key does three things, tried in order: a trial stone nearby when no fight is on, the
  // great finish of the other form, and a plain taunt.
  const { player } = game;
  const stone = game.objs.find((thing) => thing.kind === 'trial' && away(thing, player) < 2.4);
  if (stone && !game.fight) {
    stone.flash = 0.5;
    const { trial } = game.def.fights.find(({ id }) => id === stone.fight)!;
    if (game.aState(game.areaId).fights.has(stone.fight!)) game.msg('Этот камень вы уже перепели.', 2);
    else game.hintMsg(`«${trial!.name}». ${trial!.text}`);
    game.startFight(stone.fight!);
    return;
  }
  // Costs 100 of the gauge but leaves the form on; if nothing is left, updateRavok ends it in the
  // next tick.
  if (player.ravokOn && player.ravok >= 100 && game.has('ravokEnd')) {
    player.ravok -= 100;
    special(game, 'ravokEnd', 0.9);
    game.ev({ t: 'title', text: 'Последний куплет: И все домой!', choir: 'ДО-МО-О-ОЙ!' });
    explode(game, player.x, player.y + 1, player.z, 7, 150, 'hero', {
      kind: 'ravok',
      key: 'ravok',
      up: 6,
      hit: { knock: true },
    });
    game.styleHit('ravokEnd', OTHER.ravokEnd.pts);
    return;
  }
  special(game, 'taunt', 0.95);
  game.sfx('taunt');
  // Style is earned only before an audience, not in an empty room.
  if (targets(game).length) game.styleHit('taunt', OTHER.taunt.pts);
}

// ── The sword ──

/** Which way the stick points, as the one sees it whom he looks at. */
function leaning({ player }: Game, way: Way | undefined): 'ahead' | 'back' | undefined {
  // Without a lock there is no ahead or back. Between 0.9 and 2.2 radians, about 52 to 126
  // degrees, the stick points sideways and picks no special stroke.
  if (!way || !player.lock) return undefined;
  const angle = Math.abs(wrapAng(Math.atan2(way.x, way.z) - wayTo(player, player.lock)));
  return angle < 0.9 ? 'ahead' : angle > 2.2 ? 'back' : undefined;
}

function stroke(game: Game, input: Input, way: Way | undefined): void {
  const { player } = game;
  const lean = leaning(game, way);
  // 'met' goes before every other choice, on the ground and in the air. startMove then sets
  // lastMove to '', so it is answered once.
  if (player.lastMove === 'met') {
    startMove(game, SPECIAL.counter, '', input);
    return;
  }
  // The named strokes pass an empty key, which breaks the string: the plain stroke after them
  // starts at 's' again.
  if (player.ground) {
    if (lean === 'ahead') startMove(game, SPECIAL.thrust, '', input);
    else if (lean === 'back') startMove(game, SPECIAL.launch, '', input);
    else if (player.runT > 1 && game.has('runSlash')) startMove(game, SPECIAL.run, '', input);
    else next(game, GROUND, input, way);
  } else if (lean === 'back') startMove(game, SPECIAL.dive, '', input);
  else if (lean === 'ahead' && game.has('airThrust')) startMove(game, SPECIAL.airThrust, '', input);
  else next(game, AIR, input, way);
}

/** The string goes on: at once, or after a pause, if there is such a stroke and it has been learned. */
function next(game: Game, table: Readonly<Record<string, Move>>, input: Input, way: Way | undefined): void {
  const { player } = game;
  // More than 0.1 seconds after a stroke ended counts as a pause. While a stroke is still running
  // there is none.
  const isLate = player.st !== 'act' && game.t - player.lastEnd > 0.1;
  const knows = (key: string) => {
    const move = table[key];
    return move && (!move.needs || game.has(move.needs)) ? key : undefined;
  };
  const { lastMove } = player;
  // The key is the history of the string: after 'ss' a quick press looks for 'sss', a late one for
  // 'ssp' first and then 'sss'. If neither exists or is learned, it begins again at 's', which
  // both tables must hold.
  const goesOn = lastMove && (isLate ? (knows(`${lastMove}p`) ?? knows(`${lastMove}s`)) : knows(`${lastMove}s`));
  const key = goesOn || 's';
  startMove(game, table[key]!, key, input, way);
}

function startMove(game: Game, move: Move, key: string, input: Input, way?: Way): void {
  const { player } = game;
  const facing = way ? Math.atan2(way.x, way.z) : player.face;
  // A locked foe comes first, but a lure does not turn the sword. Without the stick the search is
  // wider, 1.7 radians to each side instead of 1.1.
  const aim = player.lock && !player.lock.lure ? player.lock : softTarget(game, facing, 4.4, way ? 1.1 : 1.7);
  if (aim) faceTo(player, aim.x, aim.z);
  else player.face = facing;
  // One whole step is spent per stroke and a fraction is not enough: 1.4 leaves 0.4, and the next
  // stroke is plain. `ex` is stored on the hero, since the swings come later.
  const ex = player.exceed >= 1;
  if (ex) player.exceed--;
  Object.assign(player, {
    st: 'act',
    special: undefined,
    move,
    mt: 0,
    anim: move.anim,
    animU: 0,
    lastMove: key,
    ex,
    combat: 4,
  });
  // Without this, the marks of the previous stroke would make the new one's swings and its style
  // award count as done.
  player.hitDone.clear();
  player.swell = input.swordHeld ? player.swell : 0;
  // airCombo grows only on strokes that have a rise. The first seven since he last stood lift him,
  // later ones do not. A rise below 4 leaves him standing if he stood.
  if (move.rise !== undefined && player.airCombo++ < 7)
    Object.assign(player, { vy: move.rise, ground: player.ground && move.rise < 4 });
  game.sfx(ex ? 'swingEx' : 'swing', player.x, player.y, player.z, 0.7);
  if (move.title && targets(game).some((foe) => away(foe, player) < 8))
    game.ev({ t: 'title', text: move.title, choir: move.choir ?? '' });
}

/**
 * Runs the stroke by its table: each hit goes off once when its time comes, and then a kept press
 * may break in. Jump, arm and ravok may do so after the first swing, sword and gun from move.next
 * on.
 */
function updateMove(game: Game, input: Input): void {
  const { player } = game;
  const move = player.move!;
  player.animU = Math.min(1, player.mt / move.dur);
  glide(game, move);
  for (const [index, hit] of move.hits.entries()) {
    if (player.mt < hit.t || player.hitDone.has(`swing${index}`)) continue;
    player.hitDone.add(`swing${index}`);
    // Opens the window in which exceedInput rewards a press. Later hits of the same stroke do not
    // reopen it.
    if (index === 0) player.exWin = game.t;
    swing(game, move, hit, index);
    // Holding the sword through the launch carries him up as well. One jump is counted as used, so
    // another is still open to him.
    if (move.id === 'launch' && input.swordHeld)
      Object.assign(player, { vy: 10.6, ground: false, hiked: true, jumps: 1 });
  }
  // Standing ends a dive, but not within its first 0.08 seconds.
  if (move.dive && player.ground && player.mt > 0.08) {
    crash(game, move);
    return;
  }
  const way = moveDir(input);
  const hasStruck = player.hitDone.has('swing0');
  if (hasStruck && player.buf.jump && jump(game, input, way)) player.buf.jump = 0;
  else if (hasStruck && take(player, 'bring')) reachOut(game, way);
  else if (hasStruck && take(player, 'ravokKey')) ravokInput(game);
  else if (player.mt >= move.next && player.buf.sword) {
    player.buf.sword = 0;
    stroke(game, input, way);
  } else if (player.mt >= move.next && player.buf.gun && player.gunCool <= 0) {
    player.buf.gun = 0;
    pull(game, input, way);
  } else if (player.mt >= move.dur) {
    // lastEnd starts the pause by which `next` tells a quick press from a late one; lastMove
    // stays, so the string can go on.
    Object.assign(player, { st: 'move', move: undefined, anim: undefined, mt: 0, lastEnd: game.t });
    if (!player.lastMove) player.lastMove = '';
  }
}

function glide(game: Game, { lunge, dive }: Move): void {
  const { player } = game;
  // A stroke without a lunge gets an empty span, from 0 until 0, and so never glides.
  const [speed, from, until] = lunge ?? [0, 0, 0];
  // The glide stops when the target's rim is nearer than 1.1, so he does not run through whom he
  // strikes.
  const aim = softTarget(game, player.face, 6, 0.5);
  const isClose = aim && away(player, aim) - aim.r < 1.1;
  const isGliding = player.mt >= from && player.mt < until && !isClose;
  player.vx = isGliding ? Math.sin(player.face) * speed : player.vx * 0.8;
  player.vz = isGliding ? Math.cos(player.face) * speed : player.vz * 0.8;
  // A dive falls at a fixed speed, whatever he did before. Other air strokes slow the fall while
  // airCombo is below 8, that is, up to the seventh rising stroke.
  if (dive) player.vy = -dive;
  else if (!player.ground && player.airCombo < 8 && player.vy < 1) player.vy = Math.max(player.vy, -2.5) + 15 * TICK; // He hangs, as long as he sings.
}

/** The end of a dive: everybody around feels it. */
function crash(game: Game, move: Move): void {
  const { player } = game;
  // Number 9 keeps the marks of this blow apart from those of the stroke's own hits, so a foe
  // struck on the way down can be struck again by the landing.
  swing(game, move, { t: 0, dmg: move.id === 'dive' ? 22 : 40, reach: 3, arc: 360, kb: 6, up: 5, knock: true }, 9);
  game.ev({ t: 'explode', x: player.x, y: player.y + 0.1, z: player.z, r: 2.6, kind: 'dust' });
  game.shake = Math.max(game.shake, 0.3);
  game.sfx('slam', player.x, player.y, player.z, 0.7);
  Object.assign(player, { st: 'move', move: undefined, anim: undefined, mt: 0, lastEnd: game.t, lastMove: '' });
}

/**
 * Tests every foe against one hit, then shots and objects. Distance is taken to the foe's rim, and
 * heights must overlap roughly, so a foe far above or below is missed.
 */
function swing(game: Game, move: Move, hit: MoveHit, index: number): void {
  const { player } = game;
  const { reach = 2.7, arc = 150, dmg, ...rest } = hit;
  let landed = 0;
  for (const foe of game.foes) {
    const d = away(player, foe) - foe.r;
    const isLevel = foe.y < player.y + 2.5 && foe.y + foe.h > player.y - 0.7;
    if (d > reach || !isLevel || player.hitDone.has(`${index}:${foe.id}`)) continue;
    // `arc` is the full angle in degrees and the result is half of it in radians: 150 gives 1.31,
    // or 75 degrees to each side. Closer than 0.4 to the rim the direction no longer matters.
    if (arc < 360 && d > 0.4 && Math.abs(wrapAng(wayTo(player, foe) - player.face)) > (arc * Math.PI) / 360) continue;
    player.hitDone.add(`${index}:${foe.id}`);
    // With the form and ravokVoice a foe is sent two blows: a hit of 20 becomes 27 and then 8.1
    // more.
    const power = dmg * (player.ravokOn ? 1.35 : 1);
    const key = player.ravokOn && game.has('ravokVoice') ? 'ravok' : move.id;
    const blow = { dmg: power, ...rest, key, sword: true, ex: player.ex, fromX: player.x, fromZ: player.z };
    if (!hitFoe(game, foe, blow)) continue;
    landed++;
    if (player.ravokOn && game.has('ravokVoice')) hitFoe(game, foe, { ...blow, dmg: power * 0.3 });
  }
  // Shots and objects are handled even if no foe was hit, so this must stay ahead of the early
  // return.
  sendBack(game, reach, arc);
  if (swordObjects(game, { arc, reach })) game.freeze = Math.max(game.freeze, 0.02);
  if (!landed) return;
  // Style is given once per stroke, however many hits or foes it has; startMove clears the mark.
  if (!player.hitDone.has('style')) game.styleHit(move.id, move.pts, !player.ground);
  player.hitDone.add('style');
  // The gauge fills by 2.2 for each foe struck, but not while the form is on and draining it.
  if (game.save.ravok && !player.ravokOn) player.ravok = Math.min(game.ravokMax, player.ravok + 2.2 * landed);
  game.freeze = Math.max(game.freeze, rest.knock || player.ex ? 0.07 : 0.035);
  game.shake = Math.max(game.shake, rest.knock ? 0.18 : 0.06);
  game.sfx(dmg >= 25 || player.ex ? 'hitBig' : 'hit', player.x, player.y, player.z, 0.9);
}

/** A shot that meets the sword goes back to its sender. */
function sendBack(game: Game, reach: number, arc: number): void {
  const { player } = game;
  for (const shot of game.shots) {
    if (shot.team === 'hero' || away(player, shot) > reach + 0.4) continue;
    if (Math.abs(wrapAng(wayTo(player, shot) - player.face)) > (arc * Math.PI) / 360) continue;
    // The sender has to be read before the shot is handed over, because Object.assign replaces
    // `src` with the hero. The new team also keeps the shot from being returned a second time.
    const { src } = shot;
    const speed = Math.hypot(shot.vx, shot.vy, shot.vz) * 1.3;
    const [dx, dy, dz] = [src.x - shot.x, src.y + 1 - shot.y, src.z - shot.z];
    // A shot exactly at its goal has length 0; dividing by 1 instead gives it no speed rather than
    // NaN.
    const d = Math.hypot(dx, dy, dz) || 1;
    Object.assign(shot, {
      team: 'hero',
      vx: (dx / d) * speed,
      vy: (dy / d) * speed,
      vz: (dz / d) * speed,
      life: 2,
      src: player,
    });
    game.styleHit('return', 20, !player.ground);
    game.sfx('parry', shot.x, shot.y, shot.z);
    game.ev({ t: 'hit', x: shot.x, y: shot.y, z: shot.z, kind: 'metal' });
  }
}

// ── The revolver ──

function pull(game: Game, input: Input, way: Way | undefined): void {
  const { player } = game;
  // The key's length tells how far the string went: 'ssss' allows the finishing shot, 'sss' does
  // not. The last first swing must also lie less than 0.9 seconds back.
  const hasEnded = player.lastMove.length >= 4 && game.t - player.exWin < 0.9;
  if (hasEnded && game.has('gunEnd')) shoot(game, 'gunEnd');
  else if (leaning(game, way) === 'back' && input.lock && game.has('gunFan')) shoot(game, 'gunFan');
  else shoot(game, player.ground ? 'gun' : 'airGun');
}

type Shooting = 'gun' | 'airGun' | 'gunCharged' | 'gunFan' | 'gunEnd';

/**
 * Fires one shot, or with gunFan one at each target within 7. A stroke in progress is cut off, but
 * lastMove stays, so the sword can take up the string after the shot.
 */
export function shoot(game: Game, kind: Shooting): void {
  const { player } = game;
  const { pts, dmg } = OTHER[kind];
  Object.assign(player, { gunCool: 0.24, combat: 4, anim: 'gun', animU: 0 });
  if (player.st === 'act') Object.assign(player, { st: 'move', move: undefined, mt: 0, lastEnd: game.t });
  if (!player.ground && player.airShots++ < 9) player.vy = Math.max(player.vy, 2.4); // Each shot holds him up, too.
  const facing = player.face;
  // The list may hold undefined: such a shot flies 16 straight ahead and can still meet objects. A
  // fan with nobody around has an empty list and traces no shot, though the cooldown and the noise
  // remain.
  const struck: (Target | undefined)[] =
    kind === 'gunFan'
      ? targets(game).filter((foe) => away(foe, player) < 7)
      : [player.lock ?? softTarget(game, facing, 20, 0.8)];
  const from = [player.x + Math.sin(facing) * 0.6, player.y + 1.35, player.z + Math.cos(facing) * 0.6] as const;
  game.ev({ t: 'muzzle', x: from[0], y: from[1], z: from[2] });
  game.sfx(kind === 'gun' || kind === 'airGun' ? 'gun' : 'gunBig', player.x, player.y, player.z, 0.7);
  for (const target of struck) {
    const to = target
      ? ([target.x, target.y + Math.min(1.2, target.h / 2), target.z] as const)
      : ([player.x + Math.sin(facing) * 16, from[1], player.z + Math.cos(facing) * 16] as const);
    if (target && kind !== 'gunFan') faceTo(player, target.x, target.z);
    shootObjects(game, ...from, ...to);
    // A hit on a lure counts against its owner.
    const foe = (target?.of ?? target) as Foe | undefined;
    // Objects along the line were dealt with above; a foe is hurt only if the line of sight to him
    // is free.
    if (!foe || !game.W.boxes.los(...from, ...to)) continue;
    // With gunCharge the charged shot bursts at its goal instead of striking a single foe; without
    // it, it goes on as a strong direct hit.
    if (kind === 'gunCharged' && game.has('gunCharge')) {
      explode(game, ...to, 2.4, dmg, 'hero', { up: 4 });
      game.styleHit('gunCharged', pts, !player.ground);
      continue;
    }
    const isGreat = kind !== 'gun' && kind !== 'airGun';
    const hit = {
      dmg,
      gun: true,
      stun: 0.28,
      kb: isGreat ? 6 : 0.6,
      knock: kind === 'gunEnd',
      up: kind === 'gunEnd' ? 4 : 0,
    };
    if (hitFoe(game, foe, { ...hit, key: kind === 'gunCharged' ? 'charge' : kind }))
      game.styleHit(kind, pts, !player.ground);
  }
}

// ── The arm, and what else takes a moment ──

/** Grabs who is close, flies to a grip, pulls who is far. */
function reachOut(game: Game, way: Way | undefined): void {
  const { player } = game;
  // The first match wins: throw what he holds, catch a flying sword, seize who is near, fly to a
  // grip, pull who is far. If nothing fits, the arm reaches out in vain.
  if (player.holding) {
    throwHeld(game);
    return;
  }
  const facing = way && !player.lock ? Math.atan2(way.x, way.z) : player.face;
  const near =
    player.lock && away(player, player.lock) - player.lock.r < 1.9 ? player.lock : softTarget(game, facing, 1.9, 1.5);
  const far = player.lock ?? softTarget(game, facing, armReach(game), 0.7);
  const blade = flyingSword(game);
  if (blade) {
    catchGladius(game, blade);
    return;
  }
  // In the air a near foe can be seized only with airArm, unless it is a boss. Otherwise the
  // search goes on to grips and far targets.
  if (near && !near.lure && (player.ground || game.has('airArm') || near.boss)) {
    tryBuster(game, near as Foe);
    return;
  }
  const grip = pickGrip(game, facing, 24);
  // Without a lock a grip is preferred even if it lies up to 4 farther than the foe: with a foe at
  // 6, a grip at 9 is taken and one at 11 is not. A lock rules grips out.
  if (grip && !player.lock && (!far || away(grip, player) < away(far, player) + 4)) hellbound(game, grip);
  else if (far && away(player, far) < armReach(game) + far.r + (far.lure ? 14 : 0)) snatch(game, far);
  else {
    special(game, 'snatch', 0.34);
    const [x, z] = [player.x + Math.sin(facing) * 5, player.z + Math.cos(facing) * 5];
    game.ev({ t: 'arm', who: player, x, y: player.y + 1.2, z, dur: 0.22 });
    game.sfx('snatch', player.x, player.y, player.z, 0.4);
  }
}

/** In the wall's yard the arm catches whatever flies, wherever he looks. */
function flyingSword(game: Game): Foe | undefined {
  const { boss, foes, player } = game;
  // Only this boss, alive and not stunned, makes swords catchable; among those in reach the
  // nearest is chosen.
  if (boss?.type !== 'morvash' || boss.dead || boss.stun > 0) return undefined;
  return foes
    .filter((foe) => foe.type === 'gladius' && !foe.dead && !foe.hidden && foe.spawnT <= 0)
    .filter((foe) => away(foe, player) < armReach(game) + 1)
    .toSorted((one, other) => away(one, player) - away(other, player))[0];
}

function updateSpecial(game: Game, input: Input): void {
  const { player } = game;
  // Remembered because the code below may start or end a special; the test near the end compares
  // with it and leaves a newly begun one alone.
  const name = player.special!;
  player.animU = clamp(player.mt / player.sdur);
  // hellbound and ride return early, so the time limit below does not end them; their own
  // functions do the work.
  if (name === 'hellbound') {
    updateZip(game);
    return;
  }
  if (name === 'ride') {
    ride(game, moveDir(input));
    return;
  }
  if (name === 'buster' || name === 'busterAir') updateBuster(game);
  else if (name === 'roll') {
    // After 0.2 seconds a kept sword press turns the roll into a slash, and startMove clears the
    // special itself.
    if (player.mt > 0.2 && player.buf.sword && game.has('rollSlash')) {
      player.buf.sword = 0;
      startMove(game, SPECIAL.roll, '', input);
      return;
    }
  } else {
    player.vx *= 0.85;
    player.vz *= 0.85;
    // An arm thrown out in the air slows the fall, so he hangs for a moment.
    if (!player.ground && name === 'snatch') player.vy = Math.max(player.vy, -1) + 18 * TICK;
  }
  if (name === 'ravok' && player.mt > 0.3 && !player.ravokBurst) burst(game);
  if (player.special !== name || player.mt < player.sdur) return;
  letGo(player);
  Object.assign(player, { special: undefined, st: 'move', anim: undefined, mt: 0, lastEnd: game.t });
}

/** The other form throws back whoever stands around. */
function burst(game: Game): void {
  const { player } = game;
  // ravokBurst is set along with the form, so the burst happens once per change although the test
  // runs on every later tick of it.
  Object.assign(player, { ravokBurst: true, ravokOn: true });
  game.sfx('ravokon');
  game.ev({ t: 'flash', c: [0.5, 0.25, 1], a: 0.6 });
  explode(game, player.x, player.y + 1, player.z, 4, 40, 'hero', { kind: 'ravok', sfx: 'boom', key: 'ravok', up: 5 });
  game.styleHit('ravok', OTHER.ravok.pts);
}
