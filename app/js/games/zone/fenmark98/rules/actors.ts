/*
 * Brings people and beasts into the game and settles whom they fight, what they notice and how
 * they are hurt. spawnActor puts the records into game.actors; the rest reads and changes those
 * records in place, so target, alert and angry are how one step tells the next what happened. A
 * blow goes through damageActor, which may call provoke, and that turns comrades nearby hostile. A
 * sound goes from noise to onAlert, while sight goes through findTarget and actorSees. Lairs at
 * the end fill up again through the same spawnActor.
 */
import type { Actor, DamageKind, Faction, Kind, Pose } from '../records.ts';
import { LAIRS } from '../story/lairs.ts';
import { NAMES } from '../story/names.ts';
import type { BodyKind } from '../types.ts';
import { makeItem } from './bag.ts';
import { bark, forget } from './barks.ts';
import { away, clamp, DT, wrapAngle } from './clock.ts';
import type { Game } from './game.ts';
import { harmPlayer } from './harm.ts';
import { ITEMS, WEAPONS } from './items.ts';
import { MUTANTS, relationOf } from './kinds.ts';

/**
 * One string names either a human faction or a kind of beast, and spawnActor chooses its table by
 * it.
 */
export type ActorType = Exclude<Faction, 'monster'> | Exclude<Kind, 'human'>;

interface Troop {
  faction: Faction;
  body: BodyKind;
  /** Portraits: one of them, or a face of its own. */
  look: string;
  hp: number;
  weapons: readonly string[];
  carries: readonly string[];
  money: readonly [number, number];
}
/**
 * A spawn draws one of the weapons, while fillPockets rolls for each thing in carries by itself.
 * Money is a range, before the loot factor.
 */
const TROOPS: Readonly<Record<Exclude<Faction, 'monster'>, Troop>> = {
  loner: {
    faction: 'loner',
    body: 'loner',
    look: 'loner',
    hp: 90,
    weapons: ['baken', 'twin', 'shurup', 'kamysh'],
    carries: ['bread', 'bandage', 'tea', 'vobla'],
    money: [20, 160],
  },
  blightrun: {
    faction: 'blightrun',
    body: 'blightrun',
    look: 'loner2',
    hp: 100,
    weapons: ['pump', 'kamysh', 'osoka'],
    carries: ['conserva', 'medkit'],
    money: [40, 200],
  },
  bandit: {
    faction: 'bandit',
    body: 'bandit',
    look: 'bandit',
    hp: 80,
    weapons: ['baken', 'obrez', 'shurup', 'twin'],
    carries: ['vodka', 'sausage', 'bandage', 'pickles'],
    money: [30, 220],
  },
  merc: {
    faction: 'merc',
    body: 'merc',
    look: 'merc',
    hp: 125,
    weapons: ['osoka', 'vydra', 'sazan', 'kamysh'],
    carries: ['medkit_army', 'energy', 'conserva'],
    money: [100, 420],
  },
  military: {
    faction: 'military',
    body: 'military',
    look: 'military',
    hp: 120,
    weapons: ['kamysh', 'osoka'],
    carries: ['medkit_army', 'conserva'],
    money: [40, 160],
  },
  zombie: {
    faction: 'zombie',
    body: 'zombie',
    look: 'zombie',
    hp: 150,
    weapons: ['baken', 'shurup', 'twin'],
    carries: ['bread', 'iodine'],
    money: [0, 90],
  },
};

export function pickName(game: Game, type: ActorType): string {
  const { rng } = game;
  if (type === 'bandit' || type === 'merc') return rng.pick(NAMES[type]);
  if (type === 'zombie') return 'Зомбированный';
  return `${rng.pick(NAMES.first)} ${rng.pick(NAMES.last)}`;
}

export interface SpawnOptions {
  homeR?: number;
  name?: string;
  extra?: Partial<Actor>;
}

/**
 * Asks for an own key, so inherited names do not count, and narrows the type for both tables.
 * Exactly one of mutant and troop is set in spawnActor because of it, which is what the `troop!`
 * there relies on.
 */
const isMutant = (type: ActorType): type is Exclude<Kind, 'human'> => Object.hasOwn(MUTANTS, type);

/**
 * The fields in extra are laid over the finished record, so they win over what was rolled. Nothing
 * is worked out again from them: whoever passes a weapon has to pass its mag, and whoever passes
 * hp its maxHp.
 */
export function spawnActor(
  game: Game,
  type: ActorType,
  x: number,
  y: number,
  { homeR = 12, name, extra }: SpawnOptions = {},
): Actor {
  const { rng, world } = game;
  const mutant = isMutant(type) ? MUTANTS[type] : undefined;
  const troop = isMutant(type) ? undefined : TROOPS[type];
  // Looks for ground from half a metre above the land, unless the caller gives a height. The same
  // z goes into home.
  const z = extra?.z ?? world.groundAt(x, y, world.heightAt(x, y) + 0.5).h;
  const yaw = extra?.yaw ?? rng.range(-Math.PI, Math.PI);
  const hp = mutant?.hp ?? troop!.hp;
  const weapon = troop ? rng.pick(troop.weapons) : null;
  // One counter numbers actors and artifacts alike. The id also goes into a human's look, so that
  // two of one troop differ.
  const id = game.uid++;
  const actor: Actor = {
    id,
    person: null,
    name: name ?? mutant?.name ?? pickName(game, type),
    dialog: null,
    look: mutant ? type : `${troop!.look}#${id}`,
    faction: mutant ? 'monster' : troop!.faction,
    kind: mutant ? (type as Kind) : 'human',
    body: mutant ? (type as Exclude<Kind, 'human'>) : troop!.body,
    x,
    y,
    z,
    yaw,
    vx: 0,
    vy: 0,
    hp,
    maxHp: hp,
    dead: false,
    deadT: 0,
    friendly: false,
    immortal: false,
    angry: false,
    forgave: false,
    angryAt: null,
    target: null,
    alert: 0,
    lastSeen: null,
    static: false,
    sit: null,
    talk: !mutant && type !== 'zombie',
    anim: 'idle',
    animT: 0,
    home: { x, y, z, yaw: null, r: homeR },
    guard: false,
    stationGuard: false,
    goal: null,
    online: false,
    invis: type === 'bloodsucker',
    visibleT: 0,
    attackCd: 0,
    lair: null,
    weapon,
    mag: weapon ? WEAPONS[weapon]!.mag : 0,
    flashT: 0,
    hurtT: 0,
    items: [],
    money: 0,
    searched: false,
    plan: -1,
    says: null,
    saysT: 0,
    ...extra,
  };
  // Comes after extra was spread, so a troop's money is the rolled sum even if extra names
  // another. A loner with 100 rolled and a loot factor of 0.5 carries 50.
  if (troop) actor.money = Math.round(rng.range(...troop.money) * game.diff.loot);
  game.actors.push(actor);
  return actor;
}

/** What lies on a body is found out only when somebody looks. */
export function fillPockets(game: Game, actor: Actor) {
  // Marked before anything is put in, so a second look at the same body adds nothing.
  if (actor.searched) return;
  actor.searched = true;
  const { rng, diff } = game;
  const put = (id: string, count = 1, cond?: number) =>
    void actor.items.push(makeItem(game, id, count, cond === undefined ? {} : { cond, mag: 0 }));
  // The first search teaches that it is worth the trouble.
  const isFirst = !game.flag('has_searched');
  // Set only after isFirst was read; the other way round no search would count as the first.
  game.setFlag('has_searched');
  // A beast leaves one thing at most. Rats do so every time, others with a chance of 0.6 times the
  // loot factor, unless this is the first body searched at all.
  if (actor.kind !== 'human')
    return actor.kind === 'rat' || rng.chance(0.6 * diff.loot) || isFirst ? put(MUTANTS[actor.kind].leaves) : undefined;
  if (actor.faction === 'monster') return;
  const troop = TROOPS[actor.faction];
  if (actor.weapon) {
    // The weapon comes off the body worn and with an empty magazine; its rounds are put in
    // separately below.
    put(actor.weapon, 1, rng.range(0.3, 0.65));
    // Only the first calibre counts. A weapon with an empty ammo list yields none, and the step is
    // passed over.
    const [calibre] = WEAPONS[actor.weapon]!.ammo;
    // A box of 20 gives 3 to 12 rounds at a loot factor of 1. However poor the factor, at least 2
    // are left.
    if (calibre)
      put(
        `ammo_${calibre}`,
        Math.max(2, Math.round(ITEMS[`ammo_${calibre}`]!.box! * rng.range(0.15, 0.6) * diff.loot)),
      );
  }
  for (const id of troop.carries) if (rng.chance(0.35 * diff.loot)) put(id);
  if (rng.chance(0.1)) put('f1');
}

// ── Who fights whom ──

export const relation = (one: Faction, other: Faction): number => relationOf(one, other);
/**
 * A faction without an entry starts from 0, and the sum stays within −100 and 100.
 */
export function changeRelation(game: Game, faction: Faction, delta: number): void {
  game.relations[faction] = clamp((game.relations[faction] ?? 0) + delta, -100, 100);
}

/**
 * Being friendly outweighs everything else. Bad relations count from −50 downwards, but not for
 * immortals: those turn hostile only by being angry, or by being monsters or zombies.
 */
export const hostileToPlayer = (game: Game, actor: Actor): boolean =>
  !actor.friendly &&
  (actor.angry ||
    actor.faction === 'monster' ||
    actor.faction === 'zombie' ||
    (!actor.immortal && (game.relations[actor.faction] ?? 0) <= -50));

/**
 * The order decides. Friends of the hero fight monsters and whoever is hostile to him, and only
 * then does the line below shield them from quarrels between human factions. A personal grudge
 * comes next, and the table of factions last.
 */
export function isEnemy(game: Game, a: Actor, b: Actor | 'player'): boolean {
  if (b === 'player') return hostileToPlayer(game, a);
  if (a.dead || b.dead) return false;
  if (a.friendly && (b.faction === 'monster' || hostileToPlayer(game, b))) return true;
  if (b.friendly && hostileToPlayer(game, a)) return true;
  if ((a.friendly || b.friendly) && a.faction !== 'monster' && b.faction !== 'monster') return false;
  if (a.angryAt === b.id || b.angryAt === a.id) return true;
  return relation(a.faction, b.faction) <= -50;
}

/**
 * Makes the hero pay for an attack. Monsters and zombies merely take him as their target,
 * immortals warn, and everybody else turns angry together with his comrades.
 */
export function provoke(game: Game, a: Actor): void {
  if (a.dead) return;
  if (a.faction === 'monster' || a.faction === 'zombie') {
    a.target = 'player';
    return;
  }
  if (a.immortal) {
    game.safeWarnings++;
    game.msg(`${a.name}: Ты что творишь?! Ещё раз — и пристрелим!`, '#ff9070');
    // Three warnings cost nothing; from the fourth on, each takes 100 off. A standing of 30 falls
    // to −70, which is below the −50 where hostility begins.
    if (game.safeWarnings >= 4) changeRelation(game, 'blightrun', -100);
    return;
  }
  // Whoever is angry already has called his comrades, so neither the bark nor the hook comes
  // twice.
  if (a.angry) return;
  for (const other of game.actors) {
    // The one attacked passes whatever his state; others must be alive, mortal, of his faction and
    // within 45 metres. Clearing friendly below is needed, since hostileToPlayer would otherwise
    // ignore the anger.
    if (other !== a && (other.dead || other.immortal || other.faction !== a.faction || away(other, a) > 45)) continue;
    other.angry = true;
    other.target = 'player';
    other.friendly = false;
  }
  bark(game, a, 'provoked');
  game.hooks.onProvoke?.(a);
}

/**
 * A beast within 45 metres goes straight for the hero, except the flesh. Others without a target
 * remember the place, and those who are not monsters also turn to it. Alert at 1 lets actorSees
 * skip the check for what lies behind.
 */
export function onAlert(game: Game, a: Actor, x: number, y: number, src: number | 'player', d: number): void {
  if (a.dead || a.static || (a.immortal && !a.guard)) return;
  if (a.faction === 'monster' && src === 'player' && d < 45 && a.target === null && a.kind !== 'flesh') {
    a.target = 'player';
    return;
  }
  if (a.target !== null) return;
  a.lastSeen = { x, y, t: game.realTime };
  if (a.faction === 'monster') return;
  a.alert = 1;
  a.yaw = Math.atan2(y - a.y, x - a.x);
}

/**
 * Only actors in game.near can hear. Of the hero's noise friends take no notice, nor do people who
 * are not hostile to him.
 */
export function noise(game: Game, x: number, y: number, loud: number, src: number | 'player'): void {
  for (const actor of game.near) {
    const d = Math.hypot(actor.x - x, actor.y - y);
    if (actor.id === src || d > loud) continue;
    if (src !== 'player') {
      // One's own pack is no news.
      const maker = game.actorOf(src);
      // If the maker can no longer be found, the sound counts as a stranger's and is heeded.
      if (maker && !isEnemy(game, actor, maker)) continue;
    } else if (actor.friendly || (actor.faction !== 'monster' && !hostileToPlayer(game, actor))) continue;
    onAlert(game, actor, x, y, src, d);
  }
}

const sight = 80;
/** How far a beast looks that has no reason to. */
const drowsy: Partial<Record<Kind, number>> = { chimera: 0.27, heron: 0.27, toad: 0.35, flesh: 0.3, rat: 0.25 };
export const eyeOf = (actor: Actor): number =>
  actor.z + (actor.kind === 'human' ? 1.6 : MUTANTS[actor.kind].height * 0.85);

/** Darkness, fog and crouching hide one, and backs see nothing. */
export function actorSees(game: Game, a: Actor, target: Actor | 'player'): boolean {
  const { player, world, weather } = game;
  const one = target === 'player' ? player : target;
  const far = away(a, one);
  const isTarget = a.target === (target === 'player' ? 'player' : target.id);
  // Within 6 metres one is noticed from behind too. Farther off it takes an alert of 0.5, or being
  // the target already, to do without the field of view, which is 1.45 radians to either side.
  if (far > 6 && !isTarget && a.alert < 0.5) {
    const yaw = Math.atan2(one.y - a.y, one.x - a.x);
    if (Math.abs(wrapAngle(yaw - a.yaw)) > 1.45) return false;
  }
  const light = 0.4 + 0.6 * game.daylight();
  const hidden = target === 'player' ? 1 - 0.45 * player.crouch : 1;
  const beast = a.kind === 'human' ? 1 : (drowsy[a.kind] ?? 0.45);
  // With daylight at 0 and no fog, a human notices a fully crouching hero at 80 × 0.4 × 0.55 =
  // 17.6 metres. Someone already hunted is followed over the full 80, whatever the light.
  if (far > sight * (isTarget ? 1 : light * (1 - 0.6 * weather.fogK) * hidden * beast)) return false;
  const top = target === 'player' ? game.eyeZ() - 0.2 : eyeOf(target) - 0.2;
  return world.lineOfSight(a.x, a.y, eyeOf(a), one.x, one.y, top);
}

/**
 * Picks the nearest enemy first and tests sight for that one alone, which saves a ray for each
 * candidate. If he is hidden the answer is null, even when another stands farther off in plain
 * view.
 */
export function findTarget(game: Game, a: Actor): Actor | 'player' | null {
  let best: Actor | 'player' | null = null;
  let nearest = sight;
  const { player } = game;
  if (!game.dead && isEnemy(game, a, 'player') && away(a, player) < sight && !game.isUnseen) {
    best = 'player';
    nearest = away(a, player);
  }
  for (const other of game.near) {
    if (other === a || other.dead || !other.online || other.immortal) continue;
    const far = away(a, other);
    // The cheap distance goes first. An invisible one is passed over beyond 6 metres, unless a
    // blow or a bite has just shown him.
    if (far >= nearest || (other.invis && other.visibleT <= 0 && far > 6) || !isEnemy(game, a, other)) continue;
    best = other;
    nearest = far;
  }
  if (!best) return null;
  const isSame = a.target === (best === 'player' ? 'player' : best.id);
  // The present target is kept without a look, so stepping behind a wall does not shake anyone off
  // here.
  return isSame || actorSees(game, a, best) ? best : null;
}

// ── Cheap ones ──

export function turnTowards(a: Actor, yaw: number, rate: number): void {
  // Turns by a share of what is left, so it slows towards the end. Capping the share at 1 keeps it
  // from swinging past.
  a.yaw = wrapAngle(a.yaw + wrapAngle(yaw - a.yaw) * Math.min(1, rate * DT));
}

export function pose(a: Actor, anim: Pose): void {
  // The time restarts only on a change; calls with the same pose in every step let it run on.
  if (a.anim !== anim) Object.assign(a, { anim, animT: 0 });
}

export function staticActor(game: Game, a: Actor, dp: number): void {
  const { player } = game;
  a.animT += DT;
  pose(a, a.sit ?? (a.talk && game.talkingTo === a.id && dp < 3.5 ? 'talk' : 'idle'));
  if (!a.sit) {
    if (dp < 4) turnTowards(a, Math.atan2(player.y - a.y, player.x - a.x), 3);
    else if (a.home.yaw !== null) turnTowards(a, a.home.yaw, 2);
  }
  // Standing guards leave their post here: with static cleared, they are no longer held to this
  // routine.
  if (a.guard && hostileToPlayer(game, a)) Object.assign(a, { static: false, target: 'player' });
}

export function offlineActor(game: Game, a: Actor): void {
  // Moves 0.65 metres once in 30 ticks, straight at the goal and without asking for obstacles, and
  // stops within 3 metres of it.
  if (a.static || !a.goal || game.tickN % 30 !== 0) return;
  const far = away(a, a.goal);
  if (far <= 3) return;
  const step = Math.min(0.65, far);
  a.yaw = Math.atan2(a.goal.y - a.y, a.goal.x - a.x);
  a.x += Math.cos(a.yaw) * step;
  a.y += Math.sin(a.yaw) * step;
  a.z = game.world.heightAt(a.x, a.y);
}

// ── Teeth ──

const rests: Partial<Record<Kind, number>> = { dog: 0.8, chimera: 1.2, bloodsucker: 1.1 };

export function mutantHit(game: Game, a: Actor, t: Actor | 'player', { melee }: { melee: number }) {
  a.attackCd = rests[a.kind] ?? 1.3;
  pose(a, 'attack');
  game.sound(`${a.kind}_attack`, a.x, a.y, a.z + 1, 1);
  // Between actors the harm is exact, and the push and the healing below are left out. The hero
  // gets 0.8 to 1.2 times as much: 20 becomes 16 to 24.
  if (t !== 'player') return damageActor(game, t, { amount: melee, kind: 'melee', by: a });
  const { player } = game;
  harmPlayer(game, melee * (0.8 + 0.4 * game.rng()), 'melee', a);
  if (a.kind === 'boar' || a.kind === 'chimera') {
    const yaw = Math.atan2(player.y - a.y, player.x - a.x);
    player.vx += Math.cos(yaw) * 5;
    player.vy += Math.sin(yaw) * 5;
  }
  if (a.kind !== 'bloodsucker') return;
  // A bite feeds it, up to its full health, and makes it visible for two seconds.
  a.hp = Math.min(a.maxHp, a.hp + 10);
  a.visibleT = 2;
}

interface Harm {
  amount: number;
  kind: DamageKind;
  by: Actor | 'player' | null;
  /** The share of armour that does not count. */
  pierce?: number | undefined;
}

export function damageActor(game: Game, actor: Actor, { amount, kind, by: src, pierce = 0 }: Harm): void {
  if (actor.dead) return;
  if (src === 'player') {
    if (actor.immortal) {
      // Hits within a second count as one offence, so the pellets of one shot do not use up
      // several warnings.
      if (game.realTime < game.warnedAt + 1) return;
      game.warnedAt = game.realTime;
      // One bullet into somebody peaceful is forgiven, though it still wounds. The second, or harm
      // of any other kind, provokes him.
      provoke(game, actor);
    } else if (actor.forgave || hostileToPlayer(game, actor) || kind !== 'bullet') provoke(game, actor);
    else {
      actor.forgave = true;
      bark(game, actor, 'stray');
    }
  }
  if (actor.immortal) return;
  const armour = actor.faction === 'merc' ? 0.3 : actor.faction === 'military' ? 0.2 : 0;
  // Armour works against bullets only. A merc hit for 40 with a pierce of 0.5 loses 40 × (1 − 0.3
  // × 0.5) = 34.
  actor.hp -= amount * (kind === 'bullet' ? 1 - armour * (1 - pierce) : 1);
  actor.hurtT = 0.25;
  // Whoever has a name in the story ends by the hero's hand, or not at all.
  if (actor.person !== null && src !== 'player') actor.hp = Math.max(actor.hp, actor.maxHp * 0.15);
  if (actor.invis) actor.visibleT = 1.5;
  if (src && src !== 'player' && actor.target === null && !actor.static) actor.target = src.id;
  if (actor.hp > 0) {
    if (game.rng.chance(0.3)) game.sound(`${actor.kind}_hurt`, actor.x, actor.y, actor.z + 1, 0.8);
    return;
  }
  // Once dead is set, the check at the top turns further harm away, so the death is counted and
  // reported once.
  Object.assign(actor, { dead: true, deadT: 0, hp: 0, vx: 0, vy: 0, target: null, goal: null, says: null });
  pose(actor, 'dead');
  forget(actor);
  game.sound(`${actor.kind}_die`, actor.x, actor.y, actor.z + 0.6, 1);
  if (src === 'player') {
    // Goes by kind and not by faction, so a zombie counts among the people.
    if (actor.kind === 'human') game.stats.kills++;
    else game.stats.mutants++;
  }
  game.hooks.onDeath?.(actor, src);
}

// ── Lairs ──

export function spawnLairs(game: Game, isInitial: boolean): void {
  const { world, rng, player } = game;
  for (const { id, place, dx, dy, type, n, night } of LAIRS) {
    const anchor = world.places[place];
    if (!anchor) continue;
    const [cx, cy] = [anchor.x + dx, anchor.y + dy];
    if (!isInitial) {
      // A single survivor keeps a lair from filling up. It also waits until the hero is 120 metres
      // off, and night lairs until daylight has sunk to 0.3.
      if (game.actors.some((actor) => actor.lair === id && !actor.dead)) continue;
      if (Math.hypot(player.x - cx, player.y - cy) < 120 || (night && game.daylight() > 0.3)) continue;
    } else if (night) continue;
    for (let one = 0; one < n; one++) {
      const spot = world.nearestWalkable(cx + rng.range(-5, 5), cy + rng.range(-5, 5), 8);
      // Bandits start out angry, hence hostile whatever the standing of their faction. Without a
      // walkable spot the lair simply gets one fewer.
      if (spot) spawnActor(game, type, ...spot, { homeR: 18, extra: { lair: id, angry: type === 'bandit' } }); // Those of the cranes have manners.
    }
  }
}
