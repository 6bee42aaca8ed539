/*
 * Turns the live game state into a plain JSON tree and back, and carries trees of older versions
 * up to the current one. Each kind of thing has a pack function and an unpack function that must
 * agree on names, order and units; pack and unpack call them for the whole state, with the world
 * passed in to resolve ladders and rebuild bodies. A stored tree goes through isWhole, then
 * migrate, then unpack, because unpack does not look at the version. The last part builds hero
 * kits, gear and bags, and describes a slot.
 */
import { isRecord } from '#lib/records.ts';
import { packPoints as packFallen, type SavedFallen, unpackPoints as unpackFallen } from '../../kit/saved-fallen.ts';
import { cm, METRICS, mm, rng } from '../core.ts';
import { NP as BEAST_PARTS, lay, make as makeBeast } from '../fauna/beasts.ts';
import { arm, framesFrom, kit as makeKit } from '../flesh/body.ts';
import { bleed, fighter } from '../flesh/combat-record.ts';
import { figure } from '../flesh/figure.ts';
import { FRAME } from '../flesh/frames.ts';
import { bleeding } from '../flesh/wounds.ts';
import { ZONES } from '../land/places.ts';
import type { Terrain } from '../land/terrain.ts';
import { body as movement } from '../move/move.ts';
import type { World } from '../move/world.ts';
import { HERO_GEAR, HEROES } from '../tables/people.ts';
import type {
  Act,
  Beast,
  BeastKit,
  Bleed,
  Body,
  Carcass,
  Colour,
  Fighter,
  Item,
  Kit,
  Look,
  Movement,
  Person,
  Piece,
  Place,
  Player,
  Spot,
  Stack,
  State,
  Team,
  Who,
} from '../types.ts';

/**
 * Stamped on each tree by pack and the goal migrate climbs to. Raising it calls for a MIGRATIONS
 * entry keyed by the previous number, or migrate throws on the saves made until then.
 */
export const VERSION = 13;

type Plain = Record<string, unknown>;

// ── Colours and kits ──

export const KIT = [
  'side',
  'fig',
  'face',
  'skin',
  'hair',
  'hairColor',
  'beard',
  'head',
  'main',
  'accent',
  'metal',
  'armor',
  'pros',
  'cut',
  'eyes',
  'hero',
] as const;
/**
 * Kit fields that travel as one integer. Both packKit and unpackKit ask this set, so adding or
 * removing a name changes the stored form of that field and needs a migration.
 */
export const COLORS: ReadonlySet<string> = new Set(['skin', 'hairColor', 'main', 'accent', 'metal']);

/**
 * Channels must lie in 0..1, since a rounded value above 255 would spill its bits into the next
 * channel. For example [1, 0.5, 0] gives 255, 128 and 0, packed as 16744448.
 */
const packColour = ([r, g, b]: Colour): number =>
  (Math.round(r * 255) << 16) | (Math.round(g * 255) << 8) | Math.round(b * 255);
/**
 * Missing or non-numeric input becomes black. The result is a multiple of 1/255, so 0.5 returns as
 * 128/255; packing that again gives 128, and repeated saves do not drift.
 */
export const rgb = (value: unknown): Colour => {
  const number = Number(value) || 0;
  return [((number >> 16) & 255) / 255, ((number >> 8) & 255) / 255, (number & 255) / 255];
};

/**
 * The list carries no names: a value's position in KIT is its only label. Inserting a field
 * anywhere but at the end shifts all later ones in stored saves, which is what the first migration
 * has to repair for 'eyes'.
 */
export function packKit(kit: Kit): unknown[] {
  return KIT.map((name) => {
    const value = kit[name];
    // Must come before the array test, because colours are arrays too and would otherwise be
    // stored as three fractions that rgb cannot read.
    if (COLORS.has(name)) return packColour(value as Colour);
    if (Array.isArray(value)) return [...value];
    if (name === 'beard') return value ? 1 : 0;
    // A missing hero is written as an empty string, which unpackKit treats as no hero.
    if (name === 'hero') return value ?? '';
    return isRecord(value) ? { ...value } : value;
  });
}

export function unpackKit(list: readonly unknown[]): Kit {
  const kit: Plain = {};
  KIT.forEach((name, at) => {
    const value = list[at];
    if (name === 'hero') {
      // The key is left off for ordinary people. An empty string here would slip past the
      // `kit.hero ?? 'elf.m'` fallbacks in meta and lookOf, and the lookup in HEROES would then
      // use an empty name.
      if (value) kit.hero = value;
    } else if (COLORS.has(name)) kit[name] = rgb(value);
    else if (name === 'beard') kit.beard = Boolean(value);
    else if (name === 'armor') kit.armor = Array.isArray(value) ? [...value] : [];
    else kit[name] = isRecord(value) ? { ...value } : value;
  });
  return kit as unknown as Kit;
}

// ── Fighters and feet ──

/** Nothing when nothing bleeds. */
const packBleed = (b: Bleed): number[] | undefined =>
  bleeding({ bleed: b }) ? [b.heavy, b.medium, b.light, b.lightN, b.drip].map(cm) : undefined;
/**
 * No list means nothing was bleeding when saved, so a new record from bleed() is used. In a short
 * list heavy falls back to -1 while the other numbers fall back to 0.
 */
function unpackBleed(list: unknown): Bleed {
  if (!Array.isArray(list)) return bleed();
  const [heavy = -1, medium = 0, light = 0, lightN = 0, drip = 0] = list.map(Number);
  return { heavy, medium, light, lightN, drip };
}

export function packFight(f: Fighter | null | undefined): Plain | null {
  if (!f) return null;
  const wounds = packBleed(f.bleed);
  // JSON has no infinity and would write null, so a life that is not finite is stored as -1. The
  // spreads below write a field only when it departs from its usual value; unpackFight leaves the
  // absent ones as fighter() made them, so those defaults are part of the save format.
  return {
    life: Number.isFinite(f.life) ? cm(f.life) : -1,
    weapon: f.weapon,
    shield: f.shield,
    exp: f.exp,
    ...(f.hand === 'l' && { hand: 'l' }),
    ...(wounds && { bleed: wounds }),
    ...(f.down === 'ko' && { down: 'ko', ko: cm(f.ko) }),
    ...(f.stable && { stable: true }),
    ...(f.mode !== 'melee' && { mode: f.mode }),
    ...(!f.loaded && { loaded: false }),
    ...(f.shieldLoad !== 0 && { shieldLoad: f.shieldLoad }),
    ...(f.torch && { torch: true }),
  };
}

/**
 * Gives null for anything but a record, and the callers then put a default fighter() in its place.
 * The base fighter is built first and saved values are laid over it.
 */
export function unpackFight(saved: unknown): Fighter | null {
  if (!isRecord(saved)) return null;
  const { life, weapon, shield, exp, hand, down, ko, stable, mode, loaded, shieldLoad, torch } = saved;
  const f = fighter({
    weapon: (weapon as string | null) ?? null,
    shield: shield === true,
    exp: typeof exp === 'string' ? exp : 'soldier',
    hand: hand === 'l' ? 'l' : 'r',
  });
  f.life = life === -1 ? Number.POSITIVE_INFINITY : Number(life);
  f.bleed = unpackBleed(saved.bleed);
  if (down === 'ko') Object.assign(f, { down, ko: Number(ko) || 0 });
  if (stable) f.stable = true;
  if (typeof mode === 'string') f.mode = mode as Fighter['mode'];
  if (loaded === false) f.loaded = false;
  if (shieldLoad) f.shieldLoad = Number(shieldLoad);
  if (torch) f.torch = true;
  return f;
}

/**
 * A ladder is an object of the world and cannot be saved by reference, so its index in W.ladders
 * is kept, with -1 for none. The world given on load must list its ladders in the same order.
 */
export function packMove(mv: Movement, W: World): Plain {
  return {
    pos: mv.pos.map(mm),
    vel: mv.vel.map(mm),
    yaw: mm(mv.yaw),
    onGround: mv.onGround,
    crouch: mv.crouch,
    walk: mv.walk,
    stamina: cm(mv.stamina),
    tired: mv.tired,
    chair: mv.chair,
    pushing: mv.pushing,
    ladder: mv.ladder ? W.ladders.indexOf(mv.ladder) : -1,
  };
}

export function unpackMove(saved: Plain, W: World): Movement {
  const pos = saved.pos as Place;
  // Starts from a complete movement record so that fields outside the save have proper values.
  // Only x and z are passed in; the height comes back with the full pos assigned below.
  const mv = movement(W, pos[0], pos[2], Number(saved.yaw));
  // Arrays are copied so that moving the person does not write into the saved tree. Index -1, or
  // one past the end, finds no ladder and gives null. The eye height is not stored but follows
  // from crouch.
  Object.assign(mv, {
    pos: [...pos],
    vel: [...(saved.vel as Place)],
    onGround: saved.onGround === true,
    crouch: saved.crouch === true,
    walk: saved.walk === true,
    stamina: Number(saved.stamina),
    tired: saved.tired === true,
    chair: saved.chair ?? null,
    pushing: saved.pushing ?? null,
    ladder: W.ladders[Number(saved.ladder)] ?? null,
    eye: saved.crouch ? METRICS.eyeCrouch : METRICS.eyeStand,
  });
  return mv;
}

// ── People ──

export const packAct = (act: Act | null): Plain | null =>
  act && {
    kind: act.kind,
    ...(act.post && { post: act.post.map(cm) }),
    ...(act.face !== undefined && { face: mm(act.face) }),
    ...(act.route && { route: act.route.map((spot) => spot.map(cm)) }),
    ...(act.job && { job: act.job }),
    ...(act.bed && { bed: act.bed.map(cm) }),
  };

/**
 * Makes new stacks holding just id and n, on saving and on loading alike, so a live bag never
 * shares its entries with a saved tree.
 */
const stacks = (list: readonly Stack[]) => list.map(({ id, n }) => ({ id, n }));
/**
 * Skips undefined but keeps null, false and 0, unlike whenSet. Values are deep-cloned, so they
 * must be plain data: structuredClone throws on a function.
 */
const pick = (from: object, names: readonly string[]): Plain =>
  Object.fromEntries(
    names.flatMap((name) => {
      const value = (from as Plain)[name];
      return value === undefined ? [] : [[name, structuredClone(value)]];
    }),
  );

/**
 * Fields copied as they stand in both directions. Adding a name here is enough to save and load
 * it, provided the value survives JSON and needs no link to the world.
 */
export const PERSON = [
  'team',
  'role',
  'name',
  'debt',
  'home',
  'squad',
  'merc',
  'state',
  'leader',
  'captor',
  'witness',
  'convoy',
  'tell',
  'villager',
  'guardman',
  'soldier',
  'march',
  'stormed',
  'climb',
  'bucket',
  'arson',
  'noAid',
  'carry',
] as const;
/**
 * What a body remembers of the person it was. The list is consulted only when packing; unpackBody
 * takes whatever names it finds under `who`.
 */
export const WHO = [
  'name',
  'team',
  'role',
  'squad',
  'home',
  'exp',
  'villager',
  'guardman',
  'soldier',
  'debt',
  'merc',
  'noAid',
] as const;

/**
 * The world is needed only for the movement record. The named fields come first and those of
 * PERSON are spread last, so a name present in both would take the raw value and undo the packing.
 */
export function packPerson(p: Person, W: World): Plain {
  return {
    id: p.id,
    kit: packKit(p.kit),
    mv: packMove(p.mv, W),
    act: packAct(p.act),
    leg: p.leg,
    wait: cm(p.wait || 0),
    sack: stacks(p.sack),
    fight: packFight(p.fight),
    ...(p.regrow && { regrow: Object.fromEntries(Object.entries(p.regrow).map(([part, time]) => [part, cm(time)])) }),
    ...pick(p, PERSON),
  };
}

/**
 * The act is taken over from the saved tree without a copy, while kit, movement, sack and regrow
 * are new objects. A person without a readable fight gets a default fighter.
 */
export function unpackPerson(saved: Plain, W: World): Person {
  return {
    id: Number(saved.id),
    kit: unpackKit(saved.kit as unknown[]),
    mv: unpackMove(saved.mv as Plain, W),
    act: saved.act as unknown as Act | null,
    leg: Number(saved.leg) || 0,
    wait: Number(saved.wait) || 0,
    sack: stacks(saved.sack as Stack[]),
    fight: unpackFight(saved.fight) ?? fighter(),
    ...(isRecord(saved.regrow) && { regrow: { ...saved.regrow } as NonNullable<Person['regrow']> }),
    ...pick(saved, PERSON),
  };
}

// ── What lies there ──

export const packPoints = (limp: Pick<Body, 'pts' | 'prev' | 't' | 'still' | 'frozen'>, anchor: number): SavedFallen =>
  packFallen(limp, anchor);
export function unpackPoints(saved: SavedFallen): Pick<Body, 'pts' | 'prev' | 't' | 'still' | 'frozen'> {
  const found = unpackFallen(saved);
  // A point record that cannot be read stops the whole load with an error, rather than leaving a
  // body or piece without points.
  if (!found) throw new Error('запись повреждена');
  return found;
}

/**
 * The carrier is compared with undefined and null instead of being tested for truth, so that an id
 * of 0 is kept. Frames are left out because unpackBody works them out again.
 */
export function packBody(b: Body): Plain {
  return {
    id: b.id,
    kit: packKit(b.kit),
    sack: stacks(b.sack),
    born: Math.round(b.born),
    frozen: b.frozen,
    ...(b.cause && { cause: b.cause }),
    ...((b.ko ?? 0) > 0 && { ko: cm(b.ko!) }),
    ...(b.stable && { stable: true }),
    who: pick(b.who, WHO),
    ...(b.carrier !== undefined && b.carrier !== null && { carrier: b.carrier }),
    ...(b.looted && { looted: true }),
    ...packPoints(b, 8),
  };
}

/**
 * Kit and points have to be unpacked first, since the frames are computed from the points and from
 * the figure that belongs to the kit. The spread of limp stands first, so the explicit `frozen`
 * below it wins.
 */
export function unpackBody(saved: Plain): Body {
  const kit = unpackKit(saved.kit as unknown[]);
  const limp = unpackPoints(saved as unknown as SavedFallen);
  return {
    ...limp,
    frozen: saved.frozen === true,
    id: Number(saved.id),
    kit,
    sack: stacks(saved.sack as Stack[]),
    born: Number(saved.born),
    frames: framesFrom(limp.pts, undefined, figure(kit)),
    who: { ...(saved.who as Who) },
    ...pick(saved, ['cause', 'ko', 'stable', 'carrier', 'looted']),
  };
}

/**
 * The piece's own anchor goes into packPoints, where a body uses a fixed 8, and is stored as well
 * because the live piece needs it. Owner and straw are tested against undefined, so 0 and false
 * are kept.
 */
export function packPiece(p: Piece): Plain {
  return {
    id: p.id,
    kit: packKit(p.kit),
    keep: [...p.keep],
    anchor: p.anchor,
    born: Math.round(p.born),
    frozen: p.frozen,
    blood: p.blood,
    ...(p.item && { item: p.item }),
    ...(p.owner !== undefined && p.owner !== null && { owner: p.owner }),
    ...(p.straw !== undefined && { straw: p.straw }),
    ...packPoints(p, p.anchor),
  };
}

/**
 * Rebuilds frames from points and figure as unpackBody does. A missing item becomes null, whereas
 * a missing owner or straw leaves the key off.
 */
export function unpackPiece(saved: Plain): Piece {
  const kit = unpackKit(saved.kit as unknown[]);
  const limp = unpackPoints(saved as unknown as SavedFallen);
  return {
    ...limp,
    frozen: saved.frozen === true,
    id: Number(saved.id),
    kit,
    keep: [...(saved.keep as number[])],
    anchor: Number(saved.anchor),
    born: Number(saved.born),
    blood: saved.blood === true,
    item: (saved.item as string | undefined) ?? null,
    frames: framesFrom(limp.pts, undefined, figure(kit)),
    ...pick(saved, ['owner', 'straw']),
  };
}

export function packItem(item: Item): Plain {
  // A moving item keeps its present and previous points without mm, so the gap between the two
  // sets is stored exactly. An item at rest drops prev, t and still, and loads with null, 0 and 0.
  const isMoving = !item.frozen && item.prev !== null;
  return {
    uid: item.uid,
    item: item.item,
    len: mm(item.len),
    pts: Array.from(item.pts, isMoving ? (value) => value : mm),
    edge: item.edge.map(mm),
    born: Math.round(item.born),
    frozen: item.frozen,
    ...(item.pal && { pal: packKit(item.pal) }),
    ...(isMoving && { prev: [...item.prev!], t: item.t, still: item.still }),
  };
}
/**
 * Points were written as ordinary arrays, because JSON turns a typed array into an object with
 * index keys; here they become Float64Array again. The frame is not saved and starts as null.
 */
export function unpackItem(saved: Plain): Item {
  return {
    uid: Number(saved.uid),
    item: String(saved.item),
    len: Number(saved.len),
    pts: Float64Array.from(saved.pts as number[]),
    prev: saved.prev ? Float64Array.from(saved.prev as number[]) : null,
    edge: [...(saved.edge as Place)],
    born: Number(saved.born),
    frozen: saved.frozen === true,
    t: Number(saved.t) || 0,
    still: Number(saved.still) || 0,
    ...(Array.isArray(saved.pal) && { pal: unpackKit(saved.pal) }),
    frame: null,
  };
}

// ── Beasts ──

export const packBeastKit = ({ skin, hair, main, size, cut }: BeastKit): unknown[] => [
  packColour(skin),
  packColour(hair),
  packColour(main),
  mm(size),
  Object.keys(cut).map(Number),
];
/**
 * Sex is kept beside the list and returns as `fig`. The cut list holds only part numbers: { 3:
 * true, 7: true } is stored as [3, 7] and becomes the same record again.
 */
export function unpackBeastKit(
  _species: string,
  sex: string,
  [skin, hair, main, size, cut]: readonly unknown[],
): BeastKit {
  return {
    fig: sex,
    skin: rgb(skin),
    hair: rgb(hair),
    main: rgb(main),
    size: Number(size),
    cut: Object.fromEntries((cut as number[]).map((part) => [part, true as const])),
  };
}
/**
 * Leaves out undefined, null and false, but keeps 0 and empty strings. A reader must therefore
 * treat an absent flag as false, as unpackBeast does with `leader === true`.
 */
const whenSet = (from: object, names: readonly string[]): Plain =>
  Object.fromEntries(
    names.flatMap((name) => {
      const value = (from as Plain)[name];
      return value === undefined || value === null || value === false ? [] : [[name, structuredClone(value)]];
    }),
  );

export function packBeast(b: Beast): Plain {
  return {
    id: b.id,
    kind: b.beast,
    sex: b.sex,
    pos: b.mv.pos.map(mm),
    yaw: mm(b.mv.yaw),
    life: cm(b.fight.life),
    max: cm(b.fight.max),
    kit: packBeastKit(b.kit),
    home: b.home.map(mm),
    ...whenSet(b, ['group', 'owner', 'leader', 'alt', 'groupR', 'angered', 'hitch']),
    ...(b.fight.bleed > 0 && { bleed: mm(b.fight.bleed) }),
    ...(b.brain.over && { over: [...b.brain.over] }),
  };
}

/**
 * makeBeast supplies everything that is not saved, such as the rest of the brain and the movement
 * record. What it derives for itself is then overwritten, so the assignments must stay after the
 * call.
 */
export function unpackBeast(saved: Plain, W: World): Beast {
  const [x, , z] = saved.pos as Place;
  const kind = String(saved.kind);
  const sex = saved.sex === 'm' ? 'm' : 'f';
  const beast = makeBeast(Number(saved.id), kind, x, z, Number(saved.yaw), W, {
    sex,
    group: (saved.group as string | undefined) ?? null,
    owner: (saved.owner as string | undefined) ?? null,
    home: saved.home as Spot,
    leader: saved.leader === true,
    alt: saved.alt as number | undefined,
  });
  // makeBeast was given only x and z, so the stored height is put back here. The array is a copy,
  // which keeps the saved tree unchanged when the beast moves.
  beast.mv.pos = [...(saved.pos as Place)];
  beast.kit = unpackBeastKit(kind, sex, saved.kit as unknown[]);
  Object.assign(beast.fight, { life: Number(saved.life), max: Number(saved.max), bleed: Number(saved.bleed) || 0 });
  if (saved.groupR !== undefined) beast.groupR = Number(saved.groupR);
  if (saved.angered) beast.angered = true;
  if (isRecord(saved.hitch)) beast.hitch = { ...saved.hitch } as unknown as NonNullable<Beast['hitch']>;
  if (Array.isArray(saved.over)) beast.brain.over = [...saved.over] as Spot;
  return beast;
}

export function packCarcass(c: Carcass): Plain {
  // A severed piece stores the frames of its own parts, one block of FRAME numbers per part: part
  // 4 covers 4 * FRAME up to, but not including, 5 * FRAME. A whole carcass needs no frames,
  // because its pose is laid out again on load.
  const frames = c.piece
    ? {
        piece: true,
        parts: [...c.parts!],
        frames: c.parts!.map((part) => Array.from(c.frames.subarray(part * FRAME, part * FRAME + FRAME), mm)),
      }
    : { yaw: mm(c.yaw ?? 0), y: mm(c.frames[2 * FRAME + 10] ?? 0) };
  return {
    id: c.id,
    kind: c.beast,
    kit: packBeastKit(c.kit),
    sex: c.kit.fig,
    at: c.at.map(mm),
    born: Math.round(c.born),
    ...frames,
    ...whenSet(c, ['skinned', 'group', 'owner']),
  };
}

export function unpackCarcass(saved: Plain, W: World): Carcass {
  const kind = String(saved.kind);
  const carcass: Carcass = {
    id: Number(saved.id),
    beast: kind,
    kit: unpackBeastKit(kind, String(saved.sex), saved.kit as unknown[]),
    at: [...(saved.at as Spot)],
    born: Number(saved.born),
    frames: new Float32Array(BEAST_PARTS * FRAME),
    ...whenSet(saved, ['skinned', 'group', 'owner']),
  };
  // A whole carcass goes through lay, which needs the yaw set beforehand and the world. Only a
  // piece continues below.
  if (!saved.piece) return lay(Object.assign(carcass, { yaw: Number(saved.yaw) || 0 }), W);
  const parts = saved.parts as number[];
  parts.forEach((part, at) => {
    // The blocks are stored in the order of `parts`, so entry `at` belongs to the part at the same
    // place. Parts that are not in the list keep the zeros of the new array.
    carcass.frames.set((saved.frames as number[][])[at]!, part * FRAME);
  });
  return Object.assign(carcass, { piece: true, parts: [...parts] });
}

// ── The whole game ──

/** Fields that are stored as they stand; where the second half keeps people in them, they are packed as all others. */
const plain = [
  'bloodVersion',
  'missiles',
  'squad',
  'standing',
  'fauna',
  'relations',
  'prey',
  'econ',
  'law',
  'caravans',
  'world',
  'visited',
  'heard',
  'village',
  'campaign',
  'guard',
  'army',
  'day',
  'time',
  'hour',
  'seed',
  'chance',
  'wxForce',
  'nextId',
  'version',
  'smokes',
  'rescue',
  'tale',
] as const;

/**
 * Looks for the key `fight` rather than its value, so a person whose fight is null still counts.
 */
const isPerson = (value: unknown): value is Person =>
  isRecord(value) && isRecord(value.mv) && isRecord(value.kit) && 'fight' in value;
/** Goes through records of the second half, whose sleeping crews are people. */
function deep(value: unknown, W: World, way: 'pack' | 'unpack'): unknown {
  // Records must form a tree, as nothing here stops a cycle.
  if (Array.isArray(value)) return value.map((one) => deep(one, W, way));
  if (!isRecord(value)) return value;
  // Has to come before the general walk, which would copy a person field by field, ladder object
  // included. The `_person` wrapper is the mark by which the unpacking pass knows what to rebuild.
  if (way === 'pack' && isPerson(value)) return { _person: packPerson(value, W) };
  if (way === 'unpack' && isRecord(value._person)) return unpackPerson(value._person, W);
  return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, deep(one, W, way)]));
}

export type SaveData = Plain & { v: number };

export function pack(S: State, W: World): SaveData {
  const { player } = S;
  const data: SaveData = { v: VERSION };
  // The missiles copied by this loop are replaced further down by a list without frames; the loop
  // in unpack is what reads them back.
  for (const name of plain) data[name] = deep(S[name], W, 'pack');
  data.player = {
    kit: packKit(player.kit),
    look: player.look && { ...player.look },
    fight: packFight(player.fight),
    mv: packMove(player.mv, W),
    bag: stacks(player.bag),
    team: player.team,
    name: player.name,
    pitch: mm(player.pitch),
    mode: player.mode,
    worn: { ...player.worn },
  };
  data.people = S.people.map((p) => packPerson(p, W));
  data.bodies = S.bodies.map(packBody);
  data.parts = S.parts.map(packPiece);
  data.items = S.items.map(packItem);
  data.blood = S.blood.map((pool) => ({ ...pool, born: Math.round(pool.born) }));
  data.chairs = S.chairs.map((chair) => ({
    ...chair,
    pos: chair.pos.map(mm),
    yaw: mm(chair.yaw),
    speed: mm(chair.speed),
  }));
  data.stuck = S.stuck.map(({ frame: _frame, ...stuck }) => ({ ...stuck, born: Math.round(stuck.born) }));
  data.beasts = S.beasts.map(packBeast);
  data.carcasses = S.carcasses.map(packCarcass);
  data.missiles = S.missiles.map(({ frame: _frame, ...missile }) => missile);
  // The round trip through JSON cuts every tie to the live state, drops undefined keys and turns
  // non-finite numbers into null. The result is already in the form a stored copy has after
  // parsing, so its hash stays the same.
  return JSON.parse(JSON.stringify(data)) as SaveData;
}

/**
 * Expects data of the current version. Some nested values, such as the player's look and a
 * person's act, pass into the state uncopied, so the tree should not be reused afterwards.
 */
export function unpack(data: SaveData, W: World): State {
  // An absent list reads as empty. As map also passes an index as second argument, readers that
  // take the world are wrapped in arrows by the callers.
  const list = <T>(name: string, read: (one: Plain) => T): T[] => ((data[name] as Plain[] | undefined) ?? []).map(read);
  const saved = data.player as Plain;
  const player: Player = {
    kit: unpackKit(saved.kit as unknown[]),
    look: saved.look as Look | undefined,
    fight: unpackFight(saved.fight) ?? fighter(),
    mv: unpackMove(saved.mv as Plain, W),
    bag: stacks(saved.bag as Stack[]),
    team: saved.team as Team,
    name: (saved.name as string | null) ?? null,
    pitch: Number(saved.pitch) || 0,
    mode: saved.mode === 'third' ? 'third' : 'first',
    worn: { ...(saved.worn as Player['worn']) },
  };
  // Defaults for two fields that no migration adds. The loop below replaces them when the save has
  // its own.
  const state: Plain = { tale: { marks: {}, errands: {}, lesson: null }, chance: 1 };
  for (const name of plain) if (data[name] !== undefined) state[name] = deep(structuredClone(data[name]), W, 'unpack');
  // The generic fields are spread first so that the specially unpacked ones win over them.
  return {
    ...(state as unknown as State),
    player,
    people: list('people', (one) => unpackPerson(one, W)),
    bodies: list('bodies', unpackBody),
    parts: list('parts', unpackPiece),
    items: list('items', unpackItem),
    blood: structuredClone(data.blood) as State['blood'],
    chairs: structuredClone(data.chairs) as State['chairs'],
    stuck: structuredClone(data.stuck) as State['stuck'],
    beasts: list('beasts', (one) => unpackBeast(one, W)),
    carcasses: list('carcasses', (one) => unpackCarcass(one, W)),
  };
}

// ── Older versions ──

const kitsOf = (data: Plain): unknown[][] => {
  // Hands out the kit arrays themselves, not copies, because the first migration splices into them
  // in place.
  const of = (one: unknown) => (isRecord(one) && Array.isArray(one.kit) ? [one.kit as unknown[]] : []);
  return [...of(data.player), ...(data.people as unknown[]).flatMap(of), ...(data.bodies as unknown[]).flatMap(of)];
};
/**
 * Takes a function rather than an object so that each migrated save gets its own arrays and
 * records. The new fields are spread over the old data, and the version rises by one.
 */
const adding =
  (fields: () => Plain) =>
  (data: SaveData): SaveData => ({ ...data, ...fields(), v: data.v + 1 });

/**
 * Keyed by the version a step starts from. Each step must raise `v`, or the loop in migrate would
 * never end.
 */
export const MIGRATIONS: Readonly<Record<number, (data: SaveData) => SaveData>> = {
  1: (old) => {
    // The steps below change nested kits and people, so they work on a clone and leave the
    // caller's data alone.
    const data = structuredClone(old);
    // Puts an empty `eyes` record at index 14, which moves hero from 14 to 15. The read of index
    // 15 below depends on this having been done.
    for (const kit of kitsOf(data)) kit.splice(14, 0, {});
    const player = data.player as Plain;
    const hero = String((player.kit as unknown[])[15] ?? '') || 'elf.m';
    const [weapon, shield] = HERO_GEAR[hero] ?? HERO_GEAR['elf.m']!;
    player.fight = { life: 100, weapon, shield, exp: 'soldier' };
    for (const person of data.people as Plain[]) {
      // Index 0 of a packed kit is the side. Weapon, shield and experience are worked out from it
      // and the person's id, as these saves held no fight.
      const { weapon: held, shield: has, exp } = arm((person.kit as unknown[])[0] as Kit['side'], Number(person.id));
      person.fight = { life: 100, weapon: held, shield: has, exp };
    }
    return { ...data, parts: [], items: [], blood: [], v: 2 };
  },
  2: adding(() => ({ chairs: [] })),
  3: adding(() => ({ missiles: [], stuck: [] })),
  4: adding(() => ({ squad: null, standing: { service: 0, respect: 0, loyalty: 0 } })),
  5: adding(() => ({ beasts: [], carcasses: [], fauna: null, relations: {} })),
  6: adding(() => ({ econ: null, law: null })),
  7: adding(() => ({ caravans: null })),
  8: adding(() => ({ world: null })),
  9: adding(() => ({ visited: [], heard: [] })),
  10: adding(() => ({ village: null, campaign: null })),
  11: adding(() => ({ guard: null })),
  12: adding(() => ({ army: null })),
};

/**
 * Climbs one step at a time: version 11 gains `guard`, then `army`, and stops at 13. Data already
 * current is returned as the same object.
 */
export function migrate(saved: SaveData): SaveData {
  let data = saved;
  while (data.v < VERSION) {
    const step = MIGRATIONS[data.v];
    if (!step) throw new Error(`нет перехода с версии ${data.v}`);
    data = step(data);
  }
  // Reached with a newer version, or with none at all, since both fail the loop's comparison at
  // once.
  if (data.v !== VERSION) throw new Error(`неизвестная версия сохранения ${data.v}`);
  return data;
}

/** Two numbers over a text's code units, as 16 digits. */
export function hash(value: unknown): string {
  const text = typeof value === 'string' ? value : JSON.stringify(value);
  let a = 0x811c9dc5;
  let b = (0x01000193 ^ text.length) >>> 0;
  for (let at = 0; at < text.length; at++) {
    const unit = text.charCodeAt(at);
    // Math.imul keeps the low 32 bits of the product, and the unsigned shift prevents a minus sign
    // in the hex text.
    a = Math.imul(a ^ unit, 16777619) >>> 0;
    b = Math.imul(b ^ unit, 2246822519) >>> 0;
  }
  // Each half is padded to eight digits, so the length is fixed and the border between the two
  // numbers stays clear.
  return a.toString(16).padStart(8, '0') + b.toString(16).padStart(8, '0');
}

// ── What a slot tells ──

export interface Meta {
  side: Team;
  hero: string;
  name: string;
  day: number;
  hour: number;
  zone: number;
  place: string;
}
/**
 * A player without a team or name takes those of the hero. The place is the named spot underfoot,
 * or the zone's name where there is none. The hour is rounded down, so 13.9 shows as 13.
 */
export function meta(S: State, T: Terrain): Meta {
  const { player } = S;
  const hero = player.kit.hero ?? 'elf.m';
  const [x, , z] = player.mv.pos;
  const zone = T.zoneAt(x, z);
  return {
    side: player.team ?? HEROES[hero]!.kit.side,
    hero,
    name: player.name ?? HEROES[hero]!.name,
    day: S.day,
    hour: Math.floor(S.hour),
    zone,
    place: T.spotAt(x, z)?.name ?? ZONES[zone]!,
  };
}

/**
 * The hash covers `data` alone; `meta` can change without affecting isWhole.
 */
export interface SaveRecord {
  data: SaveData;
  meta: Meta;
  hash: string;
}
/** What a list of saved games calls it. */
export const title = ({ name, day, place }: Meta): string => `${name}, день ${day}, ${place}`;
export const record = (data: SaveData, about: Meta): SaveRecord => ({
  data,
  meta: about,
  hash: hash(data),
});
/**
 * Must be asked before migrate, which changes the data and with it the hash.
 */
export const isWhole = ({ data, hash: known }: SaveRecord): boolean => hash(data) === known;

/** Why one cannot save now. */
export function blocked(S: State): string {
  const { fight, mv } = S.player;
  if (fight.down) return 'Без сознания не сохраняют: рука не держит перо';
  // Hanging on a ladder and swimming count as steady, though neither has the feet on the ground.
  if (!mv.onGround && !mv.ladder && !mv.swim) return 'Сначала встаньте на ноги';
  // Distance is measured over x and z only, so a difference in height does not help. An offset of
  // (6, 8) is 10 and blocks; (10, 10) is about 14.1 and does not. An empty answer means saving is
  // allowed.
  const isNear = S.people.some(
    (p) => p.fight.hostile === 0 && !p.fight.down && Math.hypot(p.mv.pos[0] - mv.pos[0], p.mv.pos[2] - mv.pos[2]) < 14,
  );
  return isNear ? 'Рядом враг, обе руки заняты' : '';
}

// ── Heroes ──

const tones = [1.06, 1, 0.9, 0.76];
/**
 * A Look stores positions in this list and the player's Look is saved, so reordering the entries
 * would recolour existing heroes. The same holds for the skin tones.
 */
const hairs: readonly Colour[] = [
  [0.52, 0.36, 0.18],
  [0.14, 0.1, 0.08],
  [0.72, 0.52, 0.26],
  [0.56, 0.22, 0.1],
  [0.6, 0.6, 0.6],
];
/**
 * Goes from a kit's actual colours to list positions, the reverse of heroKit. The nearest entry by
 * distance in RGB is taken, and on a tie the earlier one, because the sort is stable.
 */
export function lookOf(kit: Kit): Look {
  const near = (list: readonly Colour[], colour: Colour) =>
    list
      .map((one, at) => ({ at, d: Math.hypot(one[0] - colour[0], one[1] - colour[1], one[2] - colour[2]) }))
      .sort((a, b) => a.d - b.d)[0]!.at;
  const base = HEROES[kit.hero ?? 'elf.m']!;
  // A fixed seed gives the same reference skin at each call. With a reference of 0.5 the tones
  // make 0.53, 0.5, 0.45 and 0.38, so a skin of 0.46 in all channels yields position 2.
  const usual = makeKit(base.kit.side, base.kit.fig, rng(7)).skin;
  const skin = near(
    tones.map((tone) => usual.map((value) => value * tone) as Colour),
    kit.skin,
  );
  return { face: kit.face, skin, hair: kit.hair, hairColor: near(hairs, kit.hairColor), beard: kit.beard };
}

export function heroKit(hero: string, look?: Look): Kit {
  const { kit: base } = HEROES[hero] ?? HEROES['elf.m']!;
  // The seed comes from the name, so a hero's generated parts are the same each time: 'elf.m'
  // gives 5 * 31 + 101 = 256.
  const kit = makeKit(base.side, base.fig, rng(hero.length * 31 + hero.charCodeAt(0)));
  Object.assign(kit, {
    head: base.head ?? null,
    armor: [...(base.armor ?? [])],
    pros: {},
    hero,
    ...(base.main && { main: [...base.main] }),
  });
  if (look) {
    // The first tone is above 1 and could push a light channel past the range packColour can hold,
    // hence the cap: 0.98 * 1.06 becomes 1.
    const skin = kit.skin.map((value) => Math.min(1, value * tones[look.skin]!)) as Colour;
    Object.assign(kit, {
      face: look.face,
      hair: look.hair,
      beard: look.beard && kit.fig !== 'f',
      skin,
      hairColor: [...hairs[look.hairColor]!],
    });
  }
  return kit;
}
export const hairColours = hairs;
export const skinTones = tones;

/**
 * An unknown hero gets the gear of 'elf.m', the same fallback the first migration uses.
 */
export function heroFight(hero: string): Fighter {
  const [weapon, shield] = HERO_GEAR[hero] ?? HERO_GEAR['elf.m']!;
  return fighter({ weapon, shield, exp: 'soldier' });
}

const bags: Readonly<Record<Team, readonly (readonly [string, number])[]>> = {
  elf: [
    ['silver', 12],
    ['bandage', 3],
    ['knife', 1],
    ['bow', 1],
    ['arrow', 14],
    ['bread', 1],
  ],
  guard: [
    ['silver', 20],
    ['bandage', 3],
    ['knife', 1],
    ['crossbow', 1],
    ['bolt', 8],
    ['torch', 1],
    ['bread', 1],
  ],
  villain: [
    ['silver', 34],
    ['bandage', 3],
    ['knife', 1],
    ['throwingAxe', 3],
    ['torch', 1],
    ['driedMeat', 1],
  ],
};
/**
 * The side of the hero picks the bag, and unknown names use that of 'elf.m'. New stacks are made
 * at each call, so spending items does not touch the table.
 */
export const startBag = (hero: string): Stack[] =>
  bags[(HEROES[hero] ?? HEROES['elf.m']!).kit.side].map(([id, n]) => ({ id, n }));
