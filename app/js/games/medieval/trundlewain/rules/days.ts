/*
 * Handles what happens between fights: finding places, travelling, resting, the turn of the day,
 * clearing away the dead, and waking after a defeat. Longer stretches of time go through passTime,
 * which moves the clock first, lets the valley catch up, and then has dailies compare the day with
 * g.lastDay. travel and wakeUp first set the hero down at his new place, then let the time pass,
 * and call bringAlong last so that followers arrive where he now stands. The cell lists of the
 * game must be refreshed after such jumps, or g.near would look for people in their old places.
 */
import { refill, resetPos } from '../minds/garrison.ts';
import { spawnSpy } from '../minds/spies.ts';
import { wagonSkip } from '../minds/wagons.ts';
import { addGold } from './bag.ts';
import type { Game } from './game.ts';
import { forgive, hostile } from './hostility.ts';
import { ITEMS } from './items.ts';
import { distance, remove } from './people.ts';
import type { Actor } from './records.ts';
import { healFull } from './wounds.ts';

const day = 1440;
/**
 * Shared scratch list that g.near empties and fills again, so its contents hold only until the
 * next search.
 */
const near: Actor[] = [];

export function discover(g: Game): void {
  const { player, world, flags } = g;
  for (const [id, place] of Object.entries(world.places)) {
    if (flags.seen[id] || distance(player, place) >= place.r + 30) continue;
    flags.seen[id] = true;
    // In the first 120 steps places are marked without a word, so those around the starting point
    // are not announced.
    if (g.tick > 120) g.msg(`Открыто место: ${place.name}.`, '#c0d8ff');
  }
}

export function canTravel(g: Game): 'ok' | 'bleed' | 'enemies' {
  const { player } = g;
  if (player.bleed > 0) return 'bleed';
  // A living wolf within 25 counts even if it has noticed nothing. Others on two legs count only
  // when they are hostile and already know of the hero, so an enemy who is unaware does not stop a
  // journey.
  const isDanger = (a: Actor) =>
    !a.dead &&
    a !== player &&
    ((a.kind.endsWith('wolf') && distance(a, player) < 25) ||
      (!a.quad && hostile(g, a, player) && a.aware.get(player.id)?.known === true));
  return g.near(player.x, player.z, 50, near).some(isDanger) ? 'enemies' : 'ok';
}
export const canRest = (g: Game): boolean => canTravel(g) === 'ok';

export function dailies(g: Game): void {
  const today = Math.floor(g.time / day);
  // On the very first call lastDay is undefined and is only noted. A jump over several midnights
  // still brings a single newDay, since the days are compared and not counted.
  if (g.lastDay !== undefined && today !== g.lastDay) newDay(g);
  g.lastDay = today;
}

/** So much of a bad name is forgotten each night. */
export const FORGIVEN = 4;

function newDay(g: Game): void {
  // Old quarrels are forgotten, a little each day.
  for (const fac of ['elf', 'emp', 'evil', 'folk'] as const)
    if (g.rep[fac] < 0) g.rep[fac] = Math.min(0, g.rep[fac] + FORGIVEN);
  for (const fac of Object.keys(g.pools) as (keyof Game['pools'])[]) g.pools[fac] = Math.min(100, g.pools[fac] + 6);
  g.haggle = {};
  g.shopMood = {};
  if (g.pf === 'evil' && !g.player.dead) {
    addGold(g, g.player, 40);
    g.msg('Горные деревни прислали дань: 40 золотых.', '#e0c070');
  }
  for (const [id, building] of Object.entries(g.world.burn)) {
    // A ruin stands for more than two full days, 2880 minutes from the moment it burned down, and
    // is put up again at the first new day after that.
    if (building.state !== 'ruin' || g.time - building.t <= 2 * day) continue;
    building.state = 'ok';
    g.emit('rebuilt', { id });
  }
  for (const gate of Object.values(g.world.gates))
    if (gate.hp <= 0) Object.assign(gate, { hp: gate.max, closed: false });
  g.world.rebuildNavColliders();
  g.newGiver();
  // The forest is curious, and hoods are cheap.
  if (g.pf === 'emp' && !g.actors.some((a) => !a.dead && a.tags.has('spy'))) spawnSpy(g, 'palace');
}

/** Hours in which nobody watches: wagons go on, wounds close, posts are filled. */
export function passTime(g: Game, minutes: number, isAsleep: boolean): void {
  const { player } = g;
  const before = g.time;
  g.time += minutes;
  for (const wagon of g.wagons) wagonSkip(g, wagon, minutes);
  for (const squad of g.squads) if (squad.tag === undefined) squad.life -= minutes;
  // One refill for each mark of 20 minutes that was passed, as in Game.step. From 470 to 530 the
  // marks 480, 500 and 520 are crossed, which makes three.
  for (let pass = Math.floor(before / 20); pass < Math.floor(g.time / 20); pass++) refill(g);
  for (const a of g.actors) {
    if (a.dead) a.deadT += minutes;
    else if (a !== player) {
      // Whom an order counts does not get well while the hero does.
      if (a.tags.size === 0 || a.ai.follow === player.id) a.hp = Math.min(a.maxHp, a.hp + minutes * 0.1);
      a.bleed = 0;
      resetPos(g, a);
    }
  }
  for (const piece of g.pieces) piece.t += minutes;
  if (isAsleep) {
    // A night of 420 minutes gives back about 67 hp and 21 to each limb that is not lost. Without
    // sleep the hero gets only his stamina back here.
    player.hp = Math.min(player.maxHp, player.hp + minutes * 0.16);
    for (const limb of Object.values(player.limbs)) {
      if (limb.state === 'lost') continue;
      limb.hp = Math.min(limb.max, Math.max(limb.hp, 0) + minutes * 0.05);
      if (limb.state === 'broken' && limb.hp > limb.max * 0.7) limb.state = 'ok';
    }
    g.emit('slept', {});
  }
  player.stamina = 100;
  // Needs the clock already moved on. The refresh comes last because actors may have been put
  // elsewhere above.
  dailies(g);
  g.refresh();
}

/** Whoever follows the hero comes where he has been brought. */
function bringAlong(g: Game): void {
  const { player } = g;
  for (const a of g.actors) {
    if (a.dead || a.ai.follow !== player.id || a.ai.order !== 'follow') continue;
    const [x, z] = g.free(player.x + g.R.range(-3, 3), player.z + g.R.range(-3, 3));
    Object.assign(a, { x, z, y: g.world.groundAt(x, z) });
  }
  g.refresh();
}

/** Goes to a known place without looking at each tree on the way. */
export function travel(g: Game, id: string): 'ok' | 'bleed' | 'enemies' | 'unknown' {
  const place = g.world.places[id];
  if (!place || !g.flags.seen[id]) return 'unknown';
  const answer = canTravel(g);
  if (answer !== 'ok') return answer;
  const { player } = g;
  // Measured before the hero is moved below, or the way would be almost nothing. A distance of 720
  // takes 200 minutes.
  const minutes = distance(player, place) / 3.6;
  const ends: Readonly<Record<string, string>> = {
    town: 'town_gate',
    village: 'village_center',
    palace: 'gate_out',
    fort: 'fort_out',
    lake: 'fisher',
    lookout: 'lookout',
  };
  // A place without a named end, or whose spot is not in the world, is entered a little beside its
  // centre.
  const at = g.world.spots[ends[id] ?? ''] ?? { x: place.x + 6, z: place.z + 7 };
  const [x, z] = g.free(at.x + 2, at.z + 2);
  Object.assign(player, { x, z, y: g.world.groundAt(x, z), vx: 0, vz: 0, vy: 0 });
  passTime(g, minutes, false);
  bringAlong(g);
  return 'ok';
}

/** An order still wants what he has on him. */
const isSought = (g: Game, a: Actor): boolean =>
  g.quest.state === 'active' &&
  [...a.tags].some((tag) => tag.startsWith('q_')) &&
  a.inv.some(({ id }) => ITEMS[id]?.type === 'quest');

/** The dead do not lie for ever, and never vanish before somebody's eyes. */
export function cleanup(g: Game): void {
  const { player } = g;
  // The longest dead come first, so the index tells whose turn it is: with 50 bodies tooMany is 5,
  // and the first five may go early if they are more than 60 away. This is a list of its own, so
  // removing actors does not upset the loop.
  const dead = g.actors
    .filter((a) => a.dead && !a.player && !isSought(g, a))
    .sort((one, other) => other.deadT - one.deadT);
  const tooMany = Math.max(0, dead.length - 45);
  dead.forEach((a, at) => {
    const away = distance(a, player);
    if ((at < tooMany && away > 60) || (a.deadT > 2 * day && away > 80)) remove(g, a);
  });
  g.pieces = g.pieces.filter(
    ({ t, rag }) => t <= 3 * day || Math.hypot(rag.pts[0]! - player.x, rag.pts[2]! - player.z) < 60,
  );
  g.wagons = g.wagons.filter(({ gone }) => !gone);
  g.decals = g.decals.filter(({ t }) => g.time - t <= 2 * day);
}

/** Whoever fell wakes among his own, poorer by what the bearers took. */
export function wakeUp(g: Game): number {
  const { player, world } = g;
  const place = world.spots[{ elf: 'village_center', emp: 'palace_yard', evil: 'fort_yard' }[g.pf]]!;
  const lost = Math.floor(player.gold * 0.25);
  // Read before forgive is called, because the length of the stay and the message further down
  // depend on how he stood when he fell.
  const { outlaw } = g.flags;
  const [x, z] = g.free(place.x, place.z);
  healFull(player); // Their healer begins before anybody asks.
  // He must be alive again before passTime runs: a new day during his sleep pays the tribute only
  // to a living hero.
  Object.assign(player, {
    dead: false,
    bleed: 0,
    rag: null,
    gold: player.gold - lost,
    stun: 0,
    drawn: false,
  });
  Object.assign(player, { x, z, y: world.groundAt(x, z), vx: 0, vz: 0, vy: 0 });
  // Whoever was carried off has paid for what he did.
  forgive(g);
  // Everybody loses his grudge, his knowledge of the hero and his target, so that no old chase
  // goes on when he wakes.
  for (const a of g.actors) {
    a.hostile.delete(player.id);
    a.aware.delete(player.id);
    if (a.ai.target === player.id) a.ai.target = undefined;
  }
  passTime(g, outlaw ? day : 420, true);
  if (outlaw) g.msg('Сутки в холодной! Отсидели лёжа! Вы снова свой! Мышь скучает!', '#e0d0a0');
  bringAlong(g);
  return lost;
}
