/*
 * Creates actors, takes them out of the game and answers what a body is still able to do. newActor
 * builds a neutral record from KINDS with random looks; spawn then adds equipment, bag, gold and
 * skills, applies the caller's options and enters the actor into g.actors and g.byId. The
 * questions about arms, legs, weapon and shield are worked out from limbs, prostheses and equip on
 * each call, so nothing has to be refreshed after a wound.
 */
import type { Spot } from '../places/records.ts';
import { give } from './bag.ts';
import type { Game } from './game.ts';
import { ITEMS, type Item, WEAPONS, type Weapon } from './items.ts';
import type { Actor, LimbName, Look, Mind, Role } from './records.ts';
import { KINDS, NAMES } from './tables.ts';

const limbNames: readonly LimbName[] = ['armL', 'armR', 'legL', 'legR'];
const hairs = [0x2a1a14, 0x4a3020, 0x7a5030, 0xa87038, 0xc8a860, 0x8a8078, 0x5a2a18];
const skins = [0xe8c0a0, 0xe0b090, 0xd8a880, 0xc89870, 0xecccb0];
const shirts = [0x8a5a3a, 0x5a6a8a, 0x7a7a4a, 0x9a4a3a, 0x6a8a6a, 0xb0945a, 0x705080, 0x4a7a80];

const usualLook: Look = {
  skin: 0xe8c0a0,
  hair: 0x4a3020,
  shirt: 0x8a5a3a,
  legs: 0x4a4034,
  face: 0,
  size: 1,
  belly: 1,
  isWoman: false,
  beard: 0,
};

export const newMind = (): Mind => ({ state: 'idle', t: 0, ri: 0, wait: 0, stuck: 0, searchAt: 0 });

export interface SpawnOptions {
  tags?: readonly string[];
  role?: Role;
  home?: string;
  ai?: Partial<Mind>;
  name?: string;
  title?: string;
  yaw?: number;
}

const still = {
  armed: false,
  twoHand: false,
  leftMain: false,
  block: false,
  aim: 0,
  pitch: 0,
  mode: '',
  draw: 0,
  torch: false,
};

/**
 * Uses up an id but does not enter the actor into g.actors or g.byId; that is left to the caller.
 * An unknown kind throws, because undefined cannot be destructured.
 */
export function newActor(g: Game, kind: string, x: number, z: number): Actor {
  const { R } = g;
  const { hp, fac, role, title, quad = false, look = {}, name } = KINDS[kind]!;
  // Later values win: the random ones cover the usual look, and whatever the kind prescribes
  // covers both.
  const own: Look = {
    ...usualLook,
    skin: R.pick(skins),
    hair: R.pick(hairs),
    shirt: R.pick(shirts),
    size: R.range(0.94, 1.05),
    beard: R.int(0, 3),
    ...look,
  };
  if (own.isWoman) own.beard = 0;
  // Each limb gets 45 percent of the body's points, so a body of 100 has 45 in every arm and leg.
  const limbHp = Math.round(hp * 0.45);
  return {
    id: g.nextId++,
    x,
    z,
    y: g.world.groundAt(x, z),
    yaw: R.range(0, 6.28),
    vx: 0,
    vy: 0,
    vz: 0,
    pitch: 0,
    aim: 0,
    player: false,
    fac,
    kind,
    role,
    quad,
    name: name ?? title,
    title,
    look: own,
    dead: false,
    deadT: 0,
    hp,
    maxHp: hp,
    bleed: 0,
    stamina: 100,
    limbs: Object.fromEntries(
      limbNames.map((limb) => [limb, { state: 'ok', hp: limbHp, max: limbHp }]),
    ) as Actor['limbs'],
    pros: {},
    stumps: [],
    inv: [],
    gold: 0,
    equip: { main: null, off: null, ranged: null, head: null, body: null, arms: null, legs: null },
    slot: 'melee',
    drawn: false,
    torch: false,
    leftMain: false,
    block: false,
    blockT: 0,
    draw: 0,
    atk: null,
    action: null,
    stun: 0,
    anim: { ...still, atk: null, phase: R.range(0, 6), speed: 0 },
    joints: null,
    pose: null,
    offLook: '',
    rag: null,
    skills: {},
    skillXp: {},
    hostile: new Set(),
    aware: new Map(),
    disguised: false,
    revealed: false,
    arrested: false,
    tags: new Set(),
    ai: newMind(),
    garrison: null,
    harness: null,
    wagonSeat: null,
    dist2p: null,
    want: { x: 0, z: 0 },
    aimAt: null,
    cry: null,
    nextCry: R.range(3, 40),
  };
}

export function spawn(g: Game, kind: string, x: number, z: number, options: SpawnOptions = {}): Actor {
  const { R } = g;
  const a = newActor(g, kind, x, z);
  const { names, name, equip = {}, loot = [], gold, skill } = KINDS[kind]!;
  if (!name && names) a.name = R.pick<string>(NAMES[names]);
  for (const [slot, id] of Object.entries(equip)) {
    a.equip[slot as keyof Actor['equip']] = id;
    // Teeth, claws and horns are equipped but stay out of the bag, since they are part of the
    // body.
    if (id && !['teeth', 'claws', 'horns'].includes(id)) give(g, a, id, 1, true);
  }
  for (const [id, n, chance = 1] of loot) if (R() < chance) give(g, a, id, n, true);
  if (gold) a.gold = R.int(...gold);
  a.skills = { melee: skill, ranged: skill, block: skill };
  if (kind === 'spy') a.disguised = true;
  const { tags = [], role, ai, title, yaw } = options;
  for (const tag of tags) a.tags.add(tag);
  if (role) a.role = role;
  // Comes after the kind's own name and the pick from NAMES, so the caller's choice beats both.
  if (options.name) a.name = options.name;
  if (title) a.title = title;
  if (yaw !== undefined) a.yaw = yaw;
  Object.assign(a.ai, ai);
  g.actors.push(a);
  g.byId.set(a.id, a);
  return a;
}

export function remove(g: Game, a: Actor): void {
  g.byId.delete(a.id);
  const at = g.actors.indexOf(a);
  // Without the check an absent actor would lead to splice(-1, 1), which cuts off the last one in
  // the list.
  if (at >= 0) g.actors.splice(at, 1);
}

// ── What a body can do ──

export type ArmUse = 'full' | 'broken' | 'weak' | 'hook' | 'none';

export function armUse(a: Actor, side: 'L' | 'R'): ArmUse {
  const limb: LimbName = side === 'L' ? 'armL' : 'armR';
  const { state } = a.limbs[limb];
  if (state === 'ok') return 'full';
  // A broken arm is answered before prostheses are looked at; they count only for the states that
  // remain.
  if (state === 'broken') return 'broken';
  const pros = a.pros[limb];
  return pros === 'ironarm' ? 'full' : pros === 'woodarm' ? 'weak' : pros === 'hook' ? 'hook' : 'none';
}

export function mobility(a: Actor): { mode: 'run' | 'limp' | 'crawl'; speed: number } {
  if (a.quad) return { mode: 'run', speed: 1 };
  // Any state but 'ok' makes a leg bad unless a prosthesis is fitted. A wooden one then costs
  // 0.12, so two of them give 0.76. With one bad leg 0.55 applies, and wood is not subtracted from
  // it.
  const bad = (['legL', 'legR'] as const).filter((leg) => a.limbs[leg].state !== 'ok' && !a.pros[leg]).length;
  const wood = (['legL', 'legR'] as const).filter((leg) => a.pros[leg] === 'woodleg').length;
  if (bad === 2) return { mode: 'crawl', speed: 0.25 };
  if (bad === 1) return { mode: 'limp', speed: 0.55 };
  return { mode: 'run', speed: 1 - wood * 0.12 };
}

export function weaponOf(a: Actor): Weapon {
  const id = a.slot === 'ranged' ? a.equip.ranged : a.equip.main;
  // An empty hand gives null and an id outside WEAPONS finds nothing; both end as fists, so
  // callers always get a weapon.
  return WEAPONS[id ?? 'fists'] ?? WEAPONS.fists!;
}

export function shieldOf(a: Actor): Item | undefined {
  // While the torch flag is set the shield does not count, though its id stays in equip.off.
  return a.equip.off && !a.torch ? ITEMS[a.equip.off] : undefined;
}

const lowerFirst = (text: string): string => text.charAt(0).toLowerCase() + text.slice(1);
/** «Грузило, рыбак»: names within a title keep their capitals. */
export const fullName = ({ name, title }: Pick<Actor, 'name' | 'title'>): string =>
  name === title ? name : `${name}, ${lowerFirst(title)}`;

/**
 * Ignores height: somebody on a floor straight above is at distance 0.
 */
export const distance = (a: Readonly<Pick<Spot, 'x' | 'z'>>, b: Readonly<Pick<Spot, 'x' | 'z'>>): number =>
  Math.hypot(a.x - b.x, a.z - b.z);
