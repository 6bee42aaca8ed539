/*
 * Advances the player by one fixed step of DT: posture, movement, bodily needs, hands and the
 * thing the use key would act on. The posture is settled first, because walking reads crouch and
 * aim. Walking sets a velocity, people nearby bend it, and only then does the world move the body,
 * after which the landing speed can be read. Slower questions, such as focus and roof, are
 * answered every few steps and kept on the player or the game until asked again. Footfalls go out
 * twice, as a sound to play and as a noise with a reach.
 */
import { away, turnBetween, yawTo } from '#kits/games/minds.ts';
import { clamp } from '#lib/numbers.ts';
import { giveWay } from '../../kit/give-way.ts';
import { noise } from '../minds/senses.ts';
import { grenadeOf, inSlot, type item, pickUp, quickUse, removeItem, selectSlot, worn } from './bag.ts';
import type { Game } from './game.ts';
import { finishHands, knifeAttack, startReload, throwThing } from './hands.ts';
import { hurtPlayer, killPlayer } from './hero.ts';
import { type Effects, IT } from './items.ts';
import type { Actor, Command, Focus, HandSlot, LooseItem, Player, Stash } from './records.ts';
import { fireGun } from './shots.ts';
import { DT } from './world.ts';

/**
 * Each call builds a new object, nested `w` included, so two players never share hand state.
 * Health and stamina run to 100, while food, crouch and aim are fractions. `h` is only a start
 * value, since stance rewrites it every step.
 */
export const newPlayer = (): Player => ({
  x: 0,
  y: 0,
  z: 0,
  vx: 0,
  vy: 0,
  vz: 0,
  r: 0.34,
  h: 1.8,
  yaw: 0,
  pitch: 0,
  onGround: true,
  hp: 100,
  stamina: 100,
  bleed: 0,
  rad: 0,
  food: 0.8,
  drunk: 0,
  crouch: 0,
  lean: 0,
  dead: false,
  bob: 0,
  radIn: 0,
  exhausted: false,
  w: { state: 'idle', t: 0, trig: false, kick: 0, burst: 0, mode: 0 },
  aim: 0,
  sprint: false,
  hurtT: 0,
  landT: 0,
  stride: 0,
  isIndoors: false,
  lateT: 0,
  isFiring: false,
});

/**
 * Moves by at most `rate` per second and never past the goal: at rate 5, going from 0 to 1 takes
 * 0.2 seconds.
 */
const toward = (value: number, goal: number, rate: number) => value + clamp(goal - value, -rate * DT, rate * DT);

export function updatePlayer(game: Game, input: Command): void {
  const { player, world } = game;
  // Above 10, drink turns the view by itself: at 50 the swing peaks at 0.003 radians a step.
  const sway = player.drunk > 10 ? Math.sin(game.realT * 1.7) * player.drunk * 0.00006 : 0;
  player.yaw += input.dyaw + sway;
  player.pitch = clamp(player.pitch + (input.dpitch ?? 0), -1.45, 1.45);
  player.hurtT = Math.max(0, player.hurtT - DT);
  player.landT = Math.max(0, player.landT - DT);
  const effects = worn(game);
  stance(game, input);
  walk(game, input, effects);
  // Must come before the move, as it alters only velocity, not position.
  keepApart(game);
  world.move(player, DT);
  const fall = player.landed ?? 0;
  if (fall > 3) {
    player.landT = 0.25;
    step(game, 1.3);
  }
  // A landing at 12 costs (12 - 10) * 9 = 18 health; at 10 or less it costs none.
  if (fall > 10) hurtPlayer(game, (fall - 10) * 9, 'fall');
  needs(game, effects);
  hands(game, input);
  if (input.quick) quickUse(game, input.quick);
  // Rays and searches are spread out to every sixth step, so the use key below may act on a focus
  // found up to five steps earlier.
  if (game.steps % 6 === 0) {
    game.focus = findFocus(game);
    player.isIndoors = !!world.ray([player.x, player.y + 1.8, player.z], [0, 1, 0], 14, { ground: false });
  }
  // Keeps the last nine places, oldest first, one for each 60 steps.
  if (game.steps % 60 === 0) {
    const { x, y, z, yaw } = player;
    game.trail.push({ x, y, z, yaw });
    if (game.trail.length > 9) game.trail.shift();
  }
  if (input.use) useFocus(game);
}

// ── Legs ──

function stance(game: Game, input: Command): void {
  const { player, world } = game;
  // Once crouched, he stays down while something solid lies between 0.9 and 1.8 above his feet,
  // even with the key released; otherwise his height would grow into it.
  const mayRise =
    player.crouch < 0.1 || !world.ray([player.x, player.y + 0.9, player.z], [0, 1, 0], 0.9, { ground: false });
  player.crouch = toward(player.crouch, input.crouch || !mayRise ? 1 : 0, 6);
  player.h = 1.8 - 0.65 * player.crouch;
  const side = [-Math.cos(player.yaw) * input.lean, 0, Math.sin(player.yaw) * input.lean] as const;
  const from = [player.x, player.y + 1.5 - 0.6 * player.crouch, player.z] as const;
  // Free space beside the head limits the lean. With a wall halfway along the 0.75 probe, room is
  // 0.5 and the lean stops at 0.5 * 1.3 - 0.3 = 0.35.
  const room = input.lean ? (world.ray(from, side, 0.75)?.t ?? 0.75) / 0.75 : 1;
  player.lean = toward(player.lean, input.lean * clamp(room * 1.3 - 0.3), 6);
  const { state } = player.w;
  const mayAim =
    game.cur !== 'knife' && game.cur !== 'bolt' && game.cur !== 'grenade' && state !== 'reload' && state !== 'switch';
  player.aim = toward(player.aim, input.aim && mayAim ? 1 : 0, 5);
}

function walk(game: Game, input: Command, effects: Required<Effects>): void {
  const { player, world } = game;
  const isGoing = input.fwd !== 0 || input.strafe !== 0;
  const wet = world.wetness(player.x, player.z, player.y);
  // The two thresholds keep sprint from flickering: once spent, he must recover past 30 before he
  // can run again, and between 1 and 30 the old answer stands.
  if (player.stamina <= 1) player.exhausted = true;
  else if (player.stamina > 30) player.exhausted = false;
  player.sprint =
    input.sprint && input.fwd > 0 && !player.exhausted && player.crouch < 0.3 && player.aim < 0.3 && wet < 0.5;
  const pace = player.crouch > 0.5 ? 1.7 : player.sprint ? 6.3 : 4.1;
  const tired = player.food < 0.1 ? 0.9 : 1;
  const speed =
    pace * (1 - 0.45 * player.aim) * (input.fwd < 0 ? 0.8 : 1) * effects.speed * tired * (1 - clamp(wet) * 0.45);
  // Dividing by the length keeps diagonals from being faster than straight lines; the 1 avoids
  // dividing zero by zero when no key is held.
  const length = Math.hypot(input.fwd, input.strafe) || 1;
  const [ahead, right] = [(input.fwd / length) * speed, (input.strafe / length) * speed];
  const [sin, cos] = [Math.sin(player.yaw), Math.cos(player.yaw)];
  // Share of the gap to the wanted velocity closed in one step, so steering in the air is weak. It
  // isn't scaled by DT, and another step length would change how he handles.
  const grip = player.onGround ? 0.2 : 0.035;
  player.vx += (sin * ahead - cos * right - player.vx) * grip;
  player.vz += (cos * ahead + sin * right - player.vz) * grip;
  const drain = player.sprint ? 11 : 0;
  const rest = (isGoing ? 6 : 13) * (player.food < 0.15 ? 0.5 : 1) + effects.stamina;
  // Worn effects can offset at most 4 of the 11 drained by sprinting, so a sprint always costs at
  // least 7 a second.
  player.stamina = clamp(player.stamina + (drain ? -drain + Math.min(4, effects.stamina) : rest) * DT, 0, 100);
  // The threshold of 8 lies above the price of 7, so a jump can't push stamina below zero.
  if (input.jump && player.onGround && player.crouch < 0.3 && player.stamina > 8) {
    player.vy = 6.6;
    player.onGround = false;
    player.stamina -= 7;
  }
  const now = Math.hypot(player.vx, player.vz);
  game.stats.walked += now * DT;
  player.bob += now * DT;
  if (wet > 1.5) hurtPlayer(game, 10 * DT, 'water');
  if (now < 0.5) {
    // One step comes after he has stopped. It is his own, only late.
    if (player.lateT > 0) {
      player.lateT -= DT;
      if (player.lateT <= 0) step(game, 0.4, true);
    }
    return;
  }
  if (!player.onGround) return;
  // Rewound on each moving step on the ground, so the countdown above starts only once he slows
  // below 0.5, and it yields a single late step.
  player.lateT = 0.08;
  player.stride += now * DT;
  if (player.stride < (player.crouch > 0.5 ? 1.1 : player.sprint ? 2.4 : 1.9)) return;
  player.stride = 0;
  step(game, player.crouch > 0.5 ? 0.15 : player.sprint ? 1.3 : 0.75);
}

/**
 * The height test leaves out people on another floor, who would otherwise push him through the
 * ceiling.
 */
function keepApart({ player, actors }: Game): void {
  const people = actors.filter(
    (one) => one.kind === 'human' && !one.dead && !one.hidden && !one.wounded && Math.abs(one.y - player.y) < 1.5,
  );
  const places = people.map(({ x, z }) => [x, z] as const);
  [player.vx, player.vz] = giveWay([player.vx, player.vz], [player.x, player.z], places);
}

/** What lies underfoot, as steps sound on it. */
export function ground(game: Game, x: number, y: number, z: number): string {
  // The order decides: water beats a solid top, which beats road, dirt and the map's own default.
  // Every name returned needs an entry in `loudness`, or the reach of the step becomes NaN and no
  // noise is made.
  const { world, def } = game;
  const wet = world.wetness(x, z, y);
  if (wet > 0.35) return 'deep';
  if (wet > 0) return 'water';
  // Starts 0.3 above the feet and reaches 0.4 below them, enough to meet the top of a solid he
  // stands on.
  const top = world.ray([x, y + 0.3, z], [0, -1, 0], 0.7, { ground: false })?.box?.top;
  if (top) return undertops[top] ?? 'stone';
  if (def.roads.some(({ pts, w }) => w >= 5 && nearLine(x, z, pts) < w / 2)) return 'earth';
  if (def.field.dirt(x, z) > 0.65) return 'gravel';
  if (def.id === 'garbage') return 'rubbish';
  // Beside water it is soft.
  return def.water.some((one) => x > one.x0 - 6 && x < one.x1 + 6 && z > one.z0 - 6 && z < one.z1 + 6)
    ? 'moss'
    : 'grass';
}

/** How the tops of solids sound. */
const undertops: Readonly<Record<string, string>> = {
  planks: 'wood',
  logs: 'wood',
  crate: 'wood',
  metalwall: 'metal',
  tin: 'metal',
  rust: 'rust',
  blueroof: 'metal',
  tiles: 'tiles',
  asphalt: 'asphalt',
  cobble: 'cobble',
  dirtroad: 'earth',
  sandbag: 'earth',
};

/**
 * Shortest distance to a chain of segments, capped at 99, which is also the answer for fewer than
 * two points.
 */
function nearLine(x: number, z: number, pts: readonly (readonly [number, number])[]): number {
  let least = 99;
  for (let at = 1; at < pts.length; at++) {
    const [[ax, az], [bx, bz]] = [pts[at - 1]!, pts[at]!];
    const [dx, dz] = [bx - ax, bz - az];
    // Position of the nearest point along the segment, held to its ends. Two equal points would
    // divide by zero, hence the 1.
    const share = clamp(((x - ax) * dx + (z - az) * dz) / (dx * dx + dz * dz || 1));
    least = Math.min(least, Math.hypot(x - ax - dx * share, z - az - dz * share));
  }
  return least;
}

/**
 * Multipliers on how far a step carries, not on the volume played.
 */
const loudness: Readonly<Record<string, number>> = {
  wood: 1.15,
  metal: 1.5,
  rust: 1.45,
  stone: 1.05,
  tiles: 1.1,
  asphalt: 0.95,
  cobble: 1,
  earth: 0.85,
  moss: 0.55,
  water: 1.5,
  deep: 1.2,
  gravel: 1.15,
  grass: 0.75,
  rubbish: 1.4,
};

function step(game: Game, force: number, isLate = false): void {
  const { player } = game;
  const under = ground(game, player.x, player.y, player.z);
  game.emit({ t: 'sound', s: `step_${under}`, vol: (0.2 + force * 0.4) * (isLate ? 0.6 : 1) });
  // Rain covers steps.
  const reach = 11 * force * loudness[under]! * (1 - 0.45 * game.weather.rain);
  // Walking on grass reaches 11 * 0.75 * 0.75, about 6.2; crouched it is about 1.2 and goes
  // unheard, while crouching on metal still gives about 2.5.
  if (reach > 2) noise(game, player.x, player.z, reach, 'step');
}

// ── What a body needs ──

function needs(game: Game, effects: Required<Effects>): void {
  const { player } = game;
  const { x, z } = player;
  // Only harmful gear counts here. Gear that lowers radiation enters at `rad` below, so `radIn`
  // shows the dose without it.
  let dose = Math.max(0, effects.rad);
  for (const place of game.def.rads) {
    const far = Math.hypot(place.x - x, place.z - z);
    // Falls off evenly to the rim: a dose of 4 at half the radius gives 2. Shielding takes off at
    // most nine tenths, and only from places, not from worn sources.
    if (far < place.r) dose += place.dose * (1 - far / place.r) * (1 - clamp(effects.dose, 0, 0.9));
  }
  player.radIn = dose;
  player.rad = clamp(player.rad + (dose + Math.min(0, effects.rad) - 0.06) * DT, 0, 200);
  player.food = clamp(player.food - (0.00034 + effects.hunger) * DT);
  player.drunk = Math.max(0, player.drunk - 0.9 * DT);
  if (player.bleed > 0) {
    player.hp -= game.invulnerable ? 0 : player.bleed * DT;
    // Wounds close by themselves at 0.035 a second, faster with clotting effects.
    player.bleed = Math.max(0, player.bleed - (0.035 + effects.clot * 0.05) * DT);
  }
  const sick = player.rad > 35 ? (player.rad - 35) * 0.02 : 0;
  const starved = player.food <= 0.01 ? 0.35 : 0;
  // Natural healing needs food above 0.4, no bleeding and radiation of 35 or less; healing from
  // effects has no such conditions.
  const heals = effects.heal + (player.food > 0.4 && player.bleed <= 0 && sick === 0 ? 0.12 : 0);
  const change = heals - (game.invulnerable ? 0 : sick + starved);
  player.hp = Math.min(100, player.hp + change * DT);
  // Bleeding, sickness and hunger lower health directly, without hurtPlayer, so death has to be
  // checked here.
  if (player.hp <= 0) killPlayer(game);
}

// ── Hands ──

const order: readonly HandSlot[] = ['knife', 'pistol', 'rifle', 'grenade', 'bolt'];

function mayHold(game: Game, slot: HandSlot): boolean {
  if (slot === 'grenade') return grenadeOf(game) !== undefined;
  return slot === 'bolt' || slot === 'binoc' || game.slots[slot] !== null;
}

function hands(game: Game, input: Command): void {
  const { player } = game;
  const { w } = player;
  player.isFiring = false;
  w.kick = Math.max(0, w.kick - 4.5 * DT * (1 + w.kick));
  w.t = Math.max(0, w.t - DT);
  // Timed actions end here, before new input is read, so a finished one can be followed by another
  // in the same step.
  if (w.t === 0 && w.state !== 'idle') finishHands(game);
  if (!input.fire) w.trig = false;
  if (input.slot) selectSlot(game, input.slot);
  else if (input.cycle) {
    // During a switch it counts from the weapon being drawn, so quick scrolling moves on instead
    // of choosing the same one again.
    const now = order.indexOf(w.state === 'switch' ? w.next! : game.cur);
    for (let step = 1; step < order.length; step++) {
      // The added length keeps the remainder positive: from knife at 0 one step back gives 9 % 5 =
      // 4, the bolt.
      const next = order[(now + input.cycle * step + order.length * 2) % order.length]!;
      if (!mayHold(game, next)) continue;
      selectSlot(game, next);
      break;
    }
  }
  if (w.state !== 'idle') return;
  const isGun = game.cur === 'pistol' || game.cur === 'rifle';
  const record = isGun ? inSlot(game, game.cur as 'pistol' | 'rifle') : undefined;
  if (record) {
    const { modes = [1] } = IT[record.id]!;
    if (input.mode && modes.length > 1) {
      record.mode = ((record.mode ?? 0) + 1) % modes.length;
      game.sound('click');
    }
    // A burst goes on after the trigger is released, but a reload request comes first.
    if (input.reload) startReload(game, record);
    else if (input.fire || w.burst > 0) pull(game, record, modes[record.mode ?? 0]!);
    return;
  }
  // Knife and throws need a fresh press each time; guns have returned above, as pull does its own
  // trigger check.
  if (!input.fire || w.trig) return;
  w.trig = true;
  if (game.cur === 'knife') {
    knifeAttack(game);
    Object.assign(w, { state: 'fire', t: IT[inSlot(game, 'knife')?.id ?? 'knife']!.rate! });
  } else if (game.cur === 'bolt') {
    throwThing(game, 'bolt');
    game.stats.bolts++;
    Object.assign(w, { state: 'throw', t: 0.55 });
  } else if (game.cur === 'grenade') {
    const nade = grenadeOf(game);
    if (!nade) return;
    removeItem(game, nade.uid);
    throwThing(game, nade.id);
    Object.assign(w, { state: 'throw', t: 0.9 });
    if (!grenadeOf(game))
      selectSlot(game, game.slots.rifle !== null ? 'rifle' : game.slots.pistol !== null ? 'pistol' : 'knife');
  }
}

/** `count` shots with one pull of the trigger; 0 goes on as long as it is held. */
function pull(game: Game, record: NonNullable<ReturnType<typeof item>>, count: number): void {
  const { w } = game.player;
  const def = IT[record.id]!;
  // `burst` holds the shots still owed. With a count of 3, one press sets 3 and later calls work
  // it off; a trigger still held then starts nothing. A count of 0 grants one shot at a time and
  // ignores the held trigger.
  if (w.burst <= 0) {
    if (w.trig && count !== 0) return;
    w.burst = count || 1;
  }
  if (!record.mag) {
    w.burst = 0;
    // Running dry with the trigger held stays silent; only a new press clicks and begins the
    // reload.
    if (w.trig) return;
    w.trig = true;
    game.sound('empty');
    startReload(game, record);
    return;
  }
  w.trig = true;
  w.burst--;
  fireGun(game, record, def);
  if (w.state === 'idle') Object.assign(w, { state: 'fire', t: def.rate! });
}

// ── What the use key acts on ──

function findFocus(game: Game): Focus | null {
  const { player } = game;
  let best: Focus | null = null;
  let least = 9;
  const offer = (focus: Focus, reach: number, more = 0) => {
    const { o } = focus;
    const far = away(player, o);
    if (far > reach || Math.abs(o.y - player.y) > 2) return;
    const aside = Math.abs(turnBetween(player.yaw, yawTo(player, o)));
    // Lowest worth wins, and each radian off the line of sight counts as 1.4 of distance. At 1.5
    // straight ahead, an item scores 1.5, a body 1.9 and someone to talk to 1.2.
    const worth = far + aside * 1.4 + more;
    // Beyond 0.6 he must face it within 0.9 radians; closer than that, direction only affects the
    // score. On a tie the earlier offer stays.
    if ((aside < 0.9 || far < 0.6) && worth < least) [best, least] = [focus, worth];
  };
  for (const one of game.items) offer({ kind: 'item', o: one }, 1.9);
  for (const one of game.stashes) offer({ kind: 'stash', o: one }, 2, 0.2);
  for (const one of game.actors) {
    if (one.hidden) continue;
    if (one.dead) offer({ kind: 'body', o: one }, 2, 0.4);
    else if (one.kind === 'human' && game.attitudeOf(one, 'player') >= 0 && one.ai.state !== 'combat')
      offer({ kind: one.wounded ? 'wounded' : 'talk', o: one }, 3.2, -0.3);
    else if (one.wounded) offer({ kind: 'wounded', o: one }, 2.2);
  }
  return best;
}

export function useFocus(game: Game): void {
  const { focus, stats } = game;
  if (!focus) return;
  if (focus.kind === 'item') pickUp(game, focus.o as LooseItem);
  else if (focus.kind === 'stash') {
    const stash = focus.o as Stash;
    stash.opened = true;
    // `found` makes a hidden stash count once towards the statistics and rating, though it can be
    // opened again.
    if (stash.hidden && !stash.found) {
      stash.found = true;
      stats.stashes++;
      stats.rating += 15;
    }
    game.emit({ t: 'loot', target: stash, kind: 'stash' });
    game.sound('stash');
  } else if (focus.kind === 'body') {
    game.emit({ t: 'loot', target: focus.o as Actor, kind: 'body' });
    game.sound('cloth');
  } else game.emit({ t: 'dialog', actor: focus.o as Actor });
}
