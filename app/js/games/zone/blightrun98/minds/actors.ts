/*
 * Builds the people and beasts of the zone from their entries, and settles what they say and what
 * happens when they are hurt. The makers join a template or a mutant definition to a common body
 * and a fresh AI, so that the rest of the game deals with a single Actor shape. Harm enters
 * through damageActor, which ends in a reaction, a fall or a death; a human who was no foe of the
 * player first passes through offend, which turns his friends as well. Names, gear, lines and
 * outcomes are all drawn from the game's own rng.
 */
import { mayBark } from '#kits/games/minds.ts';
import { mkItem } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { IT, type ItemDef } from '../rules/items.ts';
import type { Actor, AI, Item, MutantEntry, NpcEntry, Text } from '../rules/records.ts';
import { MUTANTS, NAMES } from '../rules/tables.ts';
import { BARK } from '../story/barks.ts';
import { acquire, alertActor } from './senses.ts';

/**
 * What a kind of human starts with. Most of it is only a default, since makeHuman lets the entry
 * override faction, look, weapon, hp and leash.
 */
export interface Template {
  faction: string;
  look: string;
  /** One of these is in his hands. */
  weapons: readonly string[];
  /**
   * Becomes both the present and the greatest health, so everybody starts unhurt.
   */
  hp: number;
  /** The share of a bullet that his clothes keep off, and a factor on the spread of his shots. */
  armour: number;
  aim: number;
  leash: number;
  /**
   * Least and most; makeHuman draws evenly between them and rounds.
   */
  money: readonly [number, number];
  /** What he may carry, each with its chance. */
  loot: readonly (readonly [id: string, chance: number])[];
}

/**
 * Shared by several templates and spread into longer lists, so a change here reaches all of those
 * at once.
 */
const common = [
  ['bread', 0.35],
  ['bandage', 0.4],
  ['vodka', 0.25],
  ['pda', 0.16],
  ['tea', 0.12],
] as const;
/**
 * Keyed by the tpl of an entry. makeHuman takes the novice for a key that is not here, so that one
 * has to stay. damageActor looks up armour here again at each hit, so a changed value counts for
 * people who already exist.
 */
export const templates: Readonly<Record<string, Template>> = {
  novice: {
    faction: 'blightrun',
    look: 'novice',
    weapons: ['pm', 'toz', 'obrez'],
    hp: 75,
    armour: 0.05,
    aim: 1.4,
    leash: 14,
    money: [20, 120],
    loot: common,
  },
  walker: {
    faction: 'blightrun',
    look: 'walker',
    weapons: ['aks74u', 'sks', 'toz'],
    hp: 95,
    armour: 0.15,
    aim: 1.1,
    leash: 18,
    money: [60, 260],
    loot: [...common, ['medkit', 0.25]],
  },
  master: {
    faction: 'blightrun',
    look: 'master',
    weapons: ['ak74', 'abakan'],
    hp: 125,
    armour: 0.3,
    aim: 0.85,
    leash: 22,
    money: [150, 500],
    loot: [...common, ['medkit', 0.5], ['rgd5', 0.4]],
  },
  bandit: {
    faction: 'bandit',
    look: 'bandit',
    weapons: ['pm', 'obrez', 'toz', 'pp91'],
    hp: 78,
    armour: 0.08,
    aim: 1.35,
    leash: 20,
    money: [30, 190],
    loot: [...common, ['sausage', 0.2], ['cards', 0.06]],
  },
  enforcer: {
    faction: 'bandit',
    look: 'enforcer',
    weapons: ['pump', 'aks74u', 'pp91'],
    hp: 110,
    armour: 0.22,
    aim: 1.1,
    leash: 24,
    money: [120, 420],
    loot: [...common, ['medkit', 0.3], ['rgd5', 0.35]],
  },
  soldier: {
    faction: 'military',
    look: 'soldier',
    weapons: ['ak74', 'aks74u'],
    hp: 105,
    armour: 0.3,
    aim: 1,
    leash: 18,
    money: [20, 90],
    loot: [
      ['medkit_army', 0.25],
      ['545', 0.6],
      ['f1', 0.25],
      ['tourist', 0.4],
    ],
  },
  officer: {
    faction: 'military',
    look: 'officer',
    weapons: ['fort'],
    hp: 120,
    armour: 0.3,
    aim: 0.9,
    leash: 8,
    money: [200, 600],
    loot: [
      ['medkit_army', 0.6],
      ['pda', 0.5],
      ['tea', 0.5],
    ],
  },
  vowkeep: {
    faction: 'vowkeep',
    look: 'vowkeep',
    weapons: ['ak74', 'mosin', 'pump'],
    hp: 120,
    armour: 0.35,
    aim: 0.95,
    leash: 20,
    money: [60, 240],
    loot: [
      ['medkit', 0.4],
      ['antirad', 0.3],
      ['bandage', 0.5],
    ],
  },
  trader: {
    faction: 'trader',
    look: 'barterov',
    weapons: ['obrez'],
    hp: 200,
    armour: 0.4,
    aim: 1,
    leash: 0,
    money: [5, 9],
    loot: [],
  },
  settler: {
    faction: 'blightrun',
    look: 'settler',
    weapons: [],
    hp: 80,
    armour: 0,
    aim: 2,
    leash: 10,
    money: [5, 80],
    loot: common,
  },
};

// ── Making them ──

export function newAI({ rng }: Game): AI {
  // The timers for perception and decisions start at random values, so that actors made in the
  // same frame do not all think in the same frame later. Each call gives a new object; it must not
  // be shared, since the updates write into it.
  return {
    state: 'idle',
    t: 0,
    percT: 0.3 * rng(),
    decT: 0.5 * rng(),
    target: null,
    lastSeen: null,
    seenT: 99,
    alertT: 0,
    sus: 0,
    path: null,
    pathI: 0,
    pathT: 0,
    goal: null,
    cover: null,
    coverT: 0,
    peek: false,
    burst: 0,
    shootT: 0,
    reactT: 0,
    reloadT: 0,
    barkT: 5 * rng(),
    strafe: 1,
    strafeT: 0,
    nadeT: 8 + 10 * rng(),
    patrolI: 0,
    wanderT: 0,
    lookAt: null,
    attackT: 0,
    orbit: rng() < 0.5 ? 1 : -1,
    fleeT: 0,
    jokeT: 20 + 40 * rng(),
    stuckT: 0,
    warnT: 0,
    tellT: 0,
    rushT: 0,
  };
}

/**
 * Draws positions rather than names, because the Russian and the English lists run side by side:
 * the same index must mean the same person in both. Keep them equal in length and order.
 */
export function genName({ rng }: Game, faction: string): Text {
  const pick = (list: readonly unknown[]) => Math.floor(rng() * list.length);
  const [i, j] = [pick(NAMES.first), pick(NAMES.nick)];
  if (faction === 'military') {
    const k = pick(NAMES.soldier);
    return [`Рядовой ${NAMES.soldier[k]}`, `Private ${NAMES.soldierEn[k]}`];
  }
  // A bandit goes by his first name alone; the nick drawn above is left unused.
  if (faction === 'bandit') return [`Бандит ${NAMES.first[i]}`, `Bandit ${NAMES.firstEn[i]}`];
  const [rank, rankEn] = faction === 'vowkeep' ? ['Стражевец ', 'Vowkeep '] : ['', ''];
  return [`${rank}${NAMES.first[i]} ${NAMES.nick[j]}`, `${rankEn}${NAMES.firstEn[i]} ${NAMES.nickEn[j]}`];
}

/**
 * The part that humans and beasts have in common, at rest and on the ground. The starting place
 * and direction are kept as home and homeYaw, to which idle behaviour refers later.
 */
const body = (x: number, y: number, z: number, yaw: number) => ({
  x,
  y,
  z,
  vx: 0,
  vy: 0,
  vz: 0,
  tvx: 0,
  tvz: 0,
  yaw,
  onGround: true,
  dead: false,
  deadT: 0,
  home: { x, z },
  homeYaw: yaw,
  anim: 0,
  crouch: 0,
  limp: 0,
  hurtT: 0,
  aimT: 0,
  surrender: 0,
  recoil: 0,
  flash: 0,
  noiseT: 0,
  goal: null,
  target: null,
  after: null,
  lookPoint: null,
});

/**
 * Takes each value from the entry first and from the template second. The uid is used up here, so
 * calling this twice with one entry makes two separate people.
 */
export function makeHuman(game: Game, entry: NpcEntry): Actor {
  const template = templates[entry.tpl] ?? templates.novice!;
  const { rng } = game;
  const faction = entry.faction ?? template.faction;
  const uid = game.uid++;
  const name = entry.name ?? genName(game, faction);
  // A template without weapons gives undefined here, and the last fallback takes over. If mkItem
  // then makes nothing, the checks on held leave weapon and weaponUid at null.
  const weapon = entry.weapon ?? template.weapons[Math.floor(rng() * template.weapons.length)] ?? '';
  const inv: Item[] = [];
  const held = mkItem(game, weapon, 0.35 + rng() * 0.4);
  if (held) inv.push(held);
  const rounds = held?.ammo && mkItem(game, held.ammo);
  // Between 30 and 100 percent of a full stack, rounded up: with 30 rounds and a draw of 0.5 it is
  // 30 * 0.65 = 19.5, so 20. Rounding up leaves at least one round.
  if (rounds) inv.push({ ...rounds, n: Math.ceil(rounds.n! * (0.3 + rng() * 0.7)) });
  // The loot factor of the difficulty scales each chance: 0.4 for a bandage becomes 0.6 at a
  // factor of 1.5. A product of 1 or more makes the item certain.
  for (const [id, chance] of template.loot) if (rng() < chance * game.sk.loot) inv.push(mkItem(game, id)!);
  // Items named by the entry are carried without any throw of dice.
  for (const id of entry.items ?? []) inv.push(mkItem(game, id)!);
  const [least, most] = template.money;
  const hp = entry.hp ?? template.hp;
  return {
    uid,
    kind: 'human',
    id: entry.id ?? null,
    name,
    faction,
    tpl: entry.tpl,
    look: entry.look ?? template.look,
    ...body(entry.x, game.world.groundAt(entry.x, entry.z, 0.3), entry.z, entry.yaw ?? 0),
    r: 0.32,
    h: 1.8,
    hp,
    maxHp: hp,
    group: entry.group ?? null,
    hidden: entry.hidden ?? false,
    inv,
    money: Math.round(least + rng() * (most - least)),
    wounded: entry.wounded ?? false,
    storyWound: entry.storyWound ?? false,
    ignore: entry.ignore ?? false,
    hostile: false,
    attitude: entry.attitude ?? null,
    beh: entry.beh ?? 'guard',
    leash: entry.leash ?? template.leash,
    sitting: entry.sitting ?? false,
    sits: entry.sitting ?? false,
    weaponUid: held?.uid ?? null,
    weapon: held?.id ?? null,
    dialog: entry.dialog ?? 'generic',
    path: entry.path ?? null,
    guitar: entry.guitar ?? false,
    ...(entry.essential && { essential: true }),
    type: '',
    homeR: 0,
    lair: false,
    invis: 0,
    ai: newAI(game),
  };
}

/**
 * The type must exist in MUTANTS, or the destructuring throws. The home radius serves as leash
 * too, and a beast starts hostile, with empty pockets; kill may put something into them.
 */
export function makeMutant(game: Game, entry: MutantEntry): Actor {
  const { type, x, z, yaw = 0, home = 15, group, hidden = false, lair = false, id } = entry;
  const { name, r, h, hp, invis } = MUTANTS[type]!;
  return {
    uid: game.uid++,
    kind: 'mutant',
    id: id ?? null,
    name,
    faction: 'monster',
    tpl: '',
    look: type,
    type,
    ...body(x, game.world.groundAt(x, z, 0.4), z, yaw),
    r,
    h,
    hp,
    maxHp: hp,
    group: group ?? null,
    hidden,
    inv: [],
    money: 0,
    homeR: home,
    lair,
    invis: invis ? 1 : 0,
    wounded: false,
    storyWound: false,
    ignore: false,
    hostile: true,
    attitude: null,
    beh: 'wander',
    leash: home,
    sitting: false,
    weaponUid: null,
    weapon: null,
    dialog: null,
    path: null,
    guitar: false,
    ai: newAI(game),
  };
}

/** A stored record lives again. */
export function reviveActor(game: Game, record: Omit<Actor, 'ai' | 'anim'>): Actor {
  // The mind is made anew, so targets, paths and timers from before are forgotten, while uid,
  // health and belongings stay. The copy is shallow: inv and home are still the objects of the
  // record.
  return { ...record, anim: 0, ai: newAI(game) } as Actor;
}

// ── What others ask of them ──

export const actorHeight = ({ dead, wounded, h, crouch, sitting, kind }: Actor): number =>
  dead || wounded ? 0.45 : kind === 'mutant' ? h : h - crouch * 0.6 - (sitting ? 0.75 : 0);

/**
 * Gives the centre and radius of the head as a sphere. A beast carries it in front of its body, a
 * man lying down has it 0.7 ahead of his position and near the ground, and a standing man 1.8 high
 * has it at 1.68. At yaw 0, ahead means towards +z.
 */
export function actorHead(actor: Actor): readonly [x: number, y: number, z: number, r: number] {
  const { x, y, z, yaw, r } = actor;
  const [sin, cos] = [Math.sin(yaw), Math.cos(yaw)];
  if (actor.kind === 'mutant') {
    const s = MUTANTS[actor.type]?.scale ?? 1;
    return [x + sin * r * 1.15 * s, y + actorHeight(actor) * 0.72, z + cos * r * 1.15 * s, 0.2 * s];
  }
  if (actor.dead || actor.wounded) return [x + sin * 0.7, y + 0.25, z + cos * 0.7, 0.14];
  return [x, y + actorHeight(actor) - 0.12, z, 0.14];
}

/**
 * Gives undefined both for the unarmed and when the item with that uid is no longer in the
 * inventory, so callers need not check weaponUid themselves.
 */
export function weaponOf({ inv, weaponUid }: Actor): { record: Item; def: ItemDef } | undefined {
  const record = weaponUid === null ? undefined : inv.find(({ uid }) => uid === weaponUid);
  return record && { record, def: IT[record.id]! };
}

/**
 * Either one list for everybody, or one for each faction, where blightrun must be present as the
 * fallback.
 */
type BarkList = readonly Text[] | Readonly<Record<string, readonly Text[]>>;
/**
 * Array.isArray alone does not narrow a readonly array out of this union, hence the type guard.
 */
const isPlain = (list: BarkList): list is readonly Text[] => Array.isArray(list);

/**
 * Picks a line and says it, unless the actor is hidden, mayBark refuses, or the player is more
 * than 40 away. The chosen list must not be empty.
 */
export function bark(game: Game, actor: Actor, list: BarkList, force = false): void {
  if (!actor.ai || actor.hidden || !mayBark(actor.ai, game.rng, { isForced: force })) return;
  const { player } = game;
  if (Math.hypot(actor.x - player.x, actor.z - player.z) > 40) return;
  const lines = isPlain(list) ? list : (list[actor.faction] ?? list.blightrun!);
  // Two people in a row never say the same, as long as there is something else to say.
  const at = Math.floor(game.rng() * lines.length);
  // Turns the list so that it begins at the random place and takes the first line not said lately.
  // With five lines and at = 3 the order is 3, 4, 0, 1, 2. If all were said lately, the one at the
  // random place is repeated.
  const line = [...lines.slice(at), ...lines.slice(0, at)].find((one) => !game.lastSaid.includes(one)) ?? lines[at]!;
  // The memory holds four lines and is shared by all actors, not kept for each of them.
  game.lastSaid = [line, ...game.lastSaid].slice(0, 4);
  say(game, actor, line);
}

/** Says exactly this. */
export function say(game: Game, actor: Actor, line: Text): void {
  // Unlike bark, this checks neither distance nor timers and does not remember the line.
  const voice = actor.faction === 'bandit' ? 1 : actor.faction === 'military' ? 2 : 0;
  const { uid, x, y, z } = actor;
  game.emit({ t: 'bark', uid, text: game.inLanguage(line), who: game.inLanguage(actor.name), x, y: y + 2, z, voice });
}

// ── Wounds ──

interface Harm {
  amount: number;
  /**
   * With 'zone' there is nobody to blame: no one is hunted for it and no reputation changes.
   */
  by: 'player' | 'zone' | Actor;
  /**
   * Two values matter here: 'knife' goes past armour, and 'blast' rules out that somebody falls
   * wounded instead of dying.
   */
  weapon: string;
  /** What armour keeps off is divided by it. */
  pierce?: number;
}

export function damageActor(game: Game, actor: Actor, { amount, by, weapon, pierce = 1 }: Harm): void {
  if (actor.dead || actor.hidden || amount <= 0) return;
  const armour = actor.kind === 'human' && weapon !== 'knife' ? (templates[actor.tpl]?.armour ?? 0) : 0;
  // Has to be asked before offend, which lowers goodwill and sets hostile; kill needs to know how
  // things stood before this hit.
  const wasFoe = game.attitudeOf(actor, 'player') < 0;
  // A hit of 40 on a soldier with armour 0.3 costs 28; with pierce 2 the armour counts half and it
  // costs 34.
  actor.hp -= amount * (1 - armour / pierce);
  actor.hurtT = 0.35;
  actor.limp = actor.hp < actor.maxHp * 0.35 ? 1 : 0;
  if (actor.sitting) actor.sitting = actor.sits = false;
  if (by === 'player' && !wasFoe && actor.kind === 'human') offend(game, actor);
  // The essential ones come through here whatever the damage, and are left with at least 1.
  if (actor.hp > 0 || actor.essential) {
    actor.hp = Math.max(1, actor.hp);
    if (actor.kind === 'human') bark(game, actor, BARK.hurt!);
    else if (game.rng() < 0.5) game.sound(`m_hurt_${actor.type}`, actor.x, actor.y + 0.6, actor.z, 0.8);
    // A hit by the player ends the truce with one that ignored him, a fed dog included. It has to
    // come before the next check, which lets those who ignore stay calm.
    if (by === 'player' && !actor.essential) actor.ignore = false;
    if (by !== 'zone' && !actor.wounded && !actor.ignore) {
      // Between actors, a hit from somebody well liked is not answered.
      if (by === 'player' || game.attitudeOf(actor, by) < 1) acquire(game, actor, by, true);
    }
    return;
  }
  const { rng, player } = game;
  // Some only fall. Whoever has a kit to spare can still change his mind about them.
  const mayLive = actor.kind === 'human' && !actor.wounded && weapon !== 'blast' && actor.hp > -25 && actor.id === null;
  // Only humans without an id fall, only near the player, and only if the hit did not take them to
  // -25 or below. The second time they die, since mayLive excludes the wounded. This way out skips
  // kill, so neither statistics nor onDeath see it.
  if (mayLive && rng() < 0.16 && Math.hypot(actor.x - player.x, actor.z - player.z) < 60) {
    Object.assign(actor, { wounded: true, hp: 12, beh: 'wounded', tvx: 0, tvz: 0, crouch: 0 });
    // A new mind drops the target and the path, so he does not go on fighting from the ground.
    actor.ai = newAI(game);
    return;
  }
  kill(game, actor, by, wasFoe);
}

/** Whom one shoots at without a reason, and his friends, take it personally, for a while. */
function offend(game: Game, actor: Actor): void {
  game.addGoodwill(actor.faction, -40);
  for (const one of game.actors) {
    const isFriend = one === actor || (one.kind === 'human' && one.faction === actor.faction && !one.dead);
    // Friends are living humans of the same faction within 35 of the one who was hit.
    if (!isFriend || one.ignore || Math.hypot(one.x - actor.x, one.z - actor.z) > 35) continue;
    one.hostile = true;
    // The one who was hit is left out, because damageActor gives him the player as target through
    // acquire.
    if (one !== actor) alertActor(game, one, game.player.x, game.player.z, 'shot');
  }
}

function kill(game: Game, actor: Actor, by: Harm['by'], wasFoe: boolean): void {
  // Clearing wounded makes him a plain corpse, and clearing invis lets the body of an unseen beast
  // be seen.
  Object.assign(actor, { dead: true, deadT: 0, hp: 0, wounded: false, tvx: 0, tvz: 0, crouch: 0, invis: 0 });
  const isBeast = actor.kind === 'mutant';
  game.sound(isBeast ? `m_die_${actor.type}` : 'bodyfall', actor.x, actor.y + 0.5, actor.z);
  if (isBeast && game.rng() < 0.55) actor.inv.push(mkItem(game, MUTANTS[actor.type]!.part)!);
  if (by === 'player') {
    const { stats } = game;
    if (isBeast) {
      stats.mutants++;
      stats.rating += 4;
    } else {
      stats.kills++;
      stats.rating += wasFoe ? 8 : -25;
      // Somebody peaceful who dies at the first shot costs twice: 40 in offend and then 90 here.
      game.addGoodwill(actor.faction, wasFoe ? -6 : -90);
    }
  }
  // Comes last, so that the hook finds the body, its loot and the statistics already settled.
  game.hooks.onDeath?.(game, actor, by === 'player');
}
