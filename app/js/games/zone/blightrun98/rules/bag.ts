/*
 * Keeps the player's bag: what is in it, what is worn or held, and how things enter and leave. The
 * items themselves live in game.inv, while game.slots holds only their uids, so anything leaving
 * the bag must go through removeItem, which clears the slots too. New things come in through
 * addItem, or through keep when an existing record is taken over, and both let autoSlot fill an
 * empty slot. Rounds are split over boxes by addAmmo and drawn by takeAmmo. Weapon changes are
 * started by selectSlot and equip, but forced at once by fallBack when the held weapon is gone.
 */
import type { Game } from './game.ts';
import { type Effects, IT } from './items.ts';
import type { Actor, HandSlot, Item, LooseItem, Slots, Stash } from './records.ts';

const handSlots = ['knife', 'pistol', 'rifle', 'suit'] as const;
const dull = '#c0a080';

// ── Questions ──

export const item = ({ inv }: Game, uid: number): Item | undefined => inv.find((one) => one.uid === uid);
export const has = ({ inv }: Game, id: string): boolean => inv.some((one) => one.id === id);
/**
 * Counts records, so for ammo this gives boxes; ammoCount gives the rounds.
 */
export const countOf = ({ inv }: Game, id: string): number => inv.filter((one) => one.id === id).length;
export const ammoCount = ({ inv }: Game, id: string): number =>
  inv.reduce((sum, one) => sum + (one.id === id ? (one.n ?? 0) : 0), 0);
export const isEquipped = ({ slots }: Game, uid: number): boolean =>
  handSlots.some((slot) => slots[slot] === uid) || slots.belt.includes(uid);

/** The weapon in a hand slot. */
export function inSlot(game: Game, slot: keyof Omit<Slots, 'belt'>): Item | undefined {
  const uid = game.slots[slot];
  return uid === null ? undefined : item(game, uid);
}

/** All that suit and belt do together. A worn-out suit shields less. */
export function worn(game: Game): Required<Effects> {
  // Sums start at 0, but speed starts at 1 because speeds are multiplied, not added.
  const sum: Required<Effects> = {
    heal: 0,
    rad: 0,
    stamina: 0,
    hunger: 0,
    clot: 0,
    bullet: 0,
    bite: 0,
    shock: 0,
    burn: 0,
    acid: 0,
    dose: 0,
    speed: 1,
  };
  const add = (effects: Effects | undefined, share = 1) => {
    for (const [key, value] of Object.entries(effects ?? {}) as [keyof Effects, number][]) {
      if (key === 'speed') sum.speed *= value;
      else sum[key] += value * share;
    }
  };
  const suit = inSlot(game, 'suit');
  // Condition scales the suit between 40% and 100%: cond 0.5 gives 0.7 of each effect, and a
  // missing cond counts as new. Speed ignores this share, so a worn suit slows or speeds as much
  // as a new one.
  if (suit) add(IT[suit.id]!.effects, 0.4 + 0.6 * (suit.cond ?? 1));
  for (const uid of game.slots.belt) if (uid !== null) add(IT[item(game, uid)?.id ?? '']?.effects);
  return sum;
}

// ── Coming and going ──

export function addItem(game: Game, o: Pick<Item, 'id'> & Partial<Item>): Item | undefined {
  const def = IT[o.id];
  if (!def) return undefined;
  if (def.id === 'bolt') {
    // There is at most one bolt record; asking for another hands back the one already there.
    const own = game.inv.find(({ id }) => id === 'bolt');
    if (own) return own;
  }
  const made: Item = { uid: game.uid++, id: def.id };
  if (def.kind === 'ammo') made.n = o.n ?? def.box!;
  if (def.id === 'bolt') made.n = 99;
  if (def.kind === 'weapon' || def.kind === 'suit') made.cond = o.cond ?? 0.85;
  // A gun comes with an empty magazine unless the caller says otherwise, loaded for the first ammo
  // type on its list.
  if (def.mag) Object.assign(made, { mag: o.mag ?? 0, ammo: o.ammo ?? def.ammo![0], mode: 0 });
  game.inv.push(made);
  autoSlot(game, made);
  return made;
}

/** A free-standing record, for loot and stock. */
export function mkItem(game: Game, id: string, cond = 0.7): Item | undefined {
  // Unlike addItem it neither enters the bag nor takes a slot. Guns come 60% loaded, rounded down:
  // a magazine of 8 holds 4.
  const def = IT[id];
  if (!def) return undefined;
  const made: Item = { uid: game.uid++, id };
  if (def.kind === 'ammo') made.n = def.box!;
  if (def.kind === 'weapon' || def.kind === 'suit') made.cond = cond;
  if (def.mag) Object.assign(made, { mag: Math.floor(0.6 * def.mag), ammo: def.ammo![0], mode: 0 });
  return made;
}

/**
 * Fills only an empty slot and never replaces what is worn. Artifacts are left out; they reach the
 * belt through equip.
 */
export function autoSlot(game: Game, { uid, id }: Item): void {
  const { kind, slot } = IT[id]!;
  const place = kind === 'suit' ? 'suit' : kind === 'weapon' ? slot : undefined;
  if (place && game.slots[place] === null) game.slots[place] = uid;
}

export function removeItem(game: Game, uid: number): Item | undefined {
  const { inv, slots } = game;
  const at = inv.findIndex((one) => one.uid === uid);
  if (at < 0) return undefined;
  const [gone] = inv.splice(at, 1);
  // The slots must be cleared before the check below, or the weapon just removed would still look
  // available.
  for (const slot of handSlots) if (slots[slot] === uid) slots[slot] = null;
  slots.belt = slots.belt.map((one) => (one === uid ? null : one));
  if ((game.cur === 'pistol' || game.cur === 'rifle') && slots[game.cur] === null)
    fallBack(game, slots.pistol !== null ? 'pistol' : slots.rifle !== null ? 'rifle' : 'knife');
  return gone;
}

/** What was in the hands is gone, and with it whatever they were doing: nobody loads one gun with the rounds of another. */
function fallBack(game: Game, slot: HandSlot): void {
  game.cur = slot;
  const { w } = game.player;
  // A switch already under way is left to finish; any other action is broken off.
  if (w.state !== 'switch') Object.assign(w, { state: 'idle', t: 0, burst: 0 });
}

/** Rounds go into boxes that have room, the rest into new ones. */
export function addAmmo(game: Game, type: string, n: number): void {
  // An unknown type or a count of zero or less changes nothing. With boxes of 30, one holding 20
  // and 50 rounds coming in, 10 top it up and new boxes of 30 and 10 follow.
  const def = IT[type];
  if (!def || n <= 0) return;
  const box = def.box!;
  let left = n;
  for (const one of game.inv) {
    if (one.id !== type || one.n! >= box) continue;
    const more = Math.min(left, box - one.n!);
    one.n! += more;
    left -= more;
  }
  for (; left > 0; left -= box) addItem(game, { id: type, n: Math.min(left, box) });
}

export function takeAmmo(game: Game, type: string, n: number): number {
  let left = n;
  // Draws from the last box backwards. The filter makes a separate list, so removing emptied boxes
  // from the bag does not upset the loop.
  for (const one of game.inv.filter(({ id }) => id === type).reverse()) {
    const taken = Math.min(left, one.n!);
    one.n! -= taken;
    left -= taken;
    if (one.n! <= 0) removeItem(game, one.uid);
    if (left <= 0) break;
  }
  // What was really taken, which is less than n when the bag runs short. From boxes of 16 and 8,
  // asking for 12 empties the 8, takes 4 from the 16 and returns 12; asking for 30 returns 24.
  return n - left;
}

/** A reward: so many of something. */
export function give(game: Game, id: string, n = 1): void {
  const def = IT[id]!;
  for (let each = 0; each < n; each++) {
    // For ammo, n counts full boxes, not rounds.
    if (def.kind === 'ammo') addAmmo(game, id, def.box!);
    else addItem(game, { id });
  }
}

// ── Worn and held ──

export function equip(game: Game, uid: number): boolean {
  const one = item(game, uid);
  if (!one) return false;
  const { kind, slot } = IT[one.id]!;
  const { slots } = game;
  if (kind === 'weapon') {
    // The weapon that was here loses only its slot; it stays in the bag.
    slots[slot!] = uid;
    if (game.cur === slot) {
      // The slot is already the current one, and selectSlot would turn that down as no change, so
      // the switch is started here.
      Object.assign(game.player.w, { state: 'switch', t: 0.45, next: slot });
      game.emit({ t: 'switch', slot: slot! });
    } else selectSlot(game, slot!);
    return true;
  }
  if (kind === 'suit') {
    slots.suit = uid;
    game.sound('cloth');
    return true;
  }
  // An artifact already on the belt is refused, so its effects cannot count twice.
  if (kind !== 'art' || slots.belt.includes(uid)) return false;
  const free = slots.belt.indexOf(null);
  if (free < 0) {
    game.msg(game.str('beltFull'), dull);
    return false;
  }
  slots.belt[free] = uid;
  game.sound('art');
  return true;
}

/**
 * Frees the slot but leaves the item in the bag. False means it was neither worn nor held.
 */
export function unequip(game: Game, uid: number): boolean {
  const { slots } = game;
  const slot = handSlots.find((name) => slots[name] === uid);
  if (slot) {
    slots[slot] = null;
    if (game.cur === slot) fallBack(game, slots.pistol !== null ? 'pistol' : 'knife');
    return true;
  }
  const place = slots.belt.indexOf(uid);
  if (place < 0) return false;
  slots.belt[place] = null;
  return true;
}

// ── Used up ──

export function useItem(game: Game, uid: number): boolean {
  const one = item(game, uid);
  const use = one && IT[one.id]!.use;
  if (!one || !use || game.player.dead) return false;
  const { player } = game;
  // The item is gone before its effects apply, so it is spent even where a value is already at its
  // limit.
  removeItem(game, uid);
  // Keeps each value between 0 and its limit: hp 80 with 50 added ends at 100.
  const within = (value: number, most: number) => Math.max(0, Math.min(most, value));
  player.hp = within(player.hp + (use.hp ?? 0), 100);
  player.bleed = within(player.bleed + (use.bleed ?? 0), 10);
  player.rad = within(player.rad + (use.rad ?? 0), 200);
  player.food = within(player.food + (use.food ?? 0), 1);
  player.drunk = within(player.drunk + (use.drunk ?? 0), 120);
  player.stamina = within(player.stamina + (use.stamina ?? 0), 100);
  const { kind } = IT[one.id]!;
  game.sound(one.id === 'vodka' || one.id === 'tea' || one.id === 'milk' ? 'drink' : kind === 'food' ? 'eat' : 'heal');
  return true;
}

/**
 * The order within a row is the order of use: the first id found in the bag is spent.
 */
const quick: Readonly<Record<number, readonly string[]>> = {
  1: ['medkit', 'medkit_army'],
  2: ['bandage'],
  3: ['antirad', 'vodka'],
  4: ['bread', 'sausage', 'tourist'],
};

export function quickUse(game: Game, q: number): boolean {
  for (const id of quick[q] ?? []) {
    const one = game.inv.find((other) => other.id === id);
    if (one) return useItem(game, one.uid);
  }
  game.msg(game.str('nothing'), dull);
  return false;
}

// ── Down and up ──

export function dropItem(game: Game, uid: number): boolean {
  const one = item(game, uid);
  // Checked before anything is removed, so a refused item stays where it was.
  if (!one || IT[one.id]!.noDrop || IT[one.id]!.kind === 'quest') return false;
  removeItem(game, uid);
  const { x, z, yaw } = game.player;
  const [px, pz] = [x + Math.sin(yaw) * 0.8, z + Math.cos(yaw) * 0.8];
  // The record lies 0.8 in front of the player with its uid and all its fields, so condition,
  // rounds and the counted mark survive being dropped.
  game.items.push({ ...one, x: px, y: game.world.groundAt(px, pz, 0.1, game.player.y), z: pz, ph: game.rng() * 6 });
  game.sound('drop');
  return true;
}

/**
 * Takes over an existing record instead of making a new one. Ammo is the exception: its rounds are
 * poured into boxes and the old record and uid are dropped. A second bolt record is discarded.
 */
function keep(game: Game, one: Item): void {
  if (IT[one.id]!.kind === 'ammo') addAmmo(game, one.id, one.n!);
  else if (one.id !== 'bolt' || !has(game, 'bolt')) {
    game.inv.push(one);
    autoSlot(game, one);
  }
}

function countArt(game: Game, one: Item, rating: number): void {
  if (IT[one.id]!.kind !== 'art' || one.counted) return;
  game.stats.arts++;
  game.stats.rating += rating;
  // The mark travels with the record, so dropping an artifact and picking it up again scores
  // nothing.
  one.counted = true;
}

export function pickUp(game: Game, record: LooseItem): boolean {
  const at = game.items.indexOf(record);
  // A record no longer lying in the world is refused, so it cannot be picked up twice.
  if (at < 0) return false;
  game.items.splice(at, 1);
  // Takes off the fields that only matter on the ground, leaving a plain bag item.
  const { x: _x, y: _y, z: _z, ph: _ph, ...one } = record;
  countArt(game, one, 25);
  keep(game, one);
  game.emit({ t: 'pickup', id: one.id, name: game.inLanguage(IT[one.id]!.name) });
  // Called last, when the item is already in the bag, so the hook can look for it there.
  game.hooks.onPickup?.(game, one.id);
  return true;
}

/** From a stash or a body. */
export function lootTake(game: Game, container: Stash | Actor, uid: number): boolean {
  // An actor carries an inv, a stash has items; this tells the two apart.
  const list = 'inv' in container ? container.inv : container.items;
  const at = list.findIndex((one) => one.uid === uid);
  if (at < 0) return false;
  const [one] = list.splice(at, 1) as [Item];
  // If the weapon in hand is taken, the actor must stop pointing at it.
  if ('weaponUid' in container && container.weaponUid === uid)
    Object.assign(container, { weaponUid: null, weapon: null });
  countArt(game, one, 0);
  keep(game, one);
  if (IT[one.id]!.kind === 'pda') game.hooks.onPda?.(game, one, container);
  game.hooks.onPickup?.(game, one.id);
  game.sound('pickup');
  return true;
}

// ── The first day ──

export function startKit(game: Game): void {
  addItem(game, { id: 'knife', cond: 0.9 });
  addItem(game, { id: 'pm', cond: 0.72, mag: 8, ammo: '9x18' });
  addItem(game, { id: 'jacket', cond: 0.8 });
  // Loose rounds come on top of the 8 already in the magazine.
  addAmmo(game, '9x18', 40);
  for (const id of ['bandage', 'bandage', 'medkit', 'bread', 'detector', 'bolt', 'binoc']) addItem(game, { id });
  // Set directly, so the game begins with the pistol in hand and no switch to wait for.
  game.cur = 'pistol';
}

export const grenadeOf = ({ inv }: Game): Item | undefined => inv.find(({ id }) => IT[id]!.kind === 'grenade');

export function selectSlot(game: Game, slot: HandSlot): void {
  const { w } = game.player;
  // Choosing the current slot does nothing, except during a switch, when it turns the change back.
  if (slot === game.cur && w.state !== 'switch') return;
  if ((slot === 'pistol' || slot === 'rifle' || slot === 'knife') && game.slots[slot] === null) return;
  if (slot === 'grenade' && !grenadeOf(game)) {
    game.msg(game.str('noGrenades'), dull);
    return;
  }
  if (slot === 'binoc' && !has(game, 'binoc')) return;
  // Only the wish is recorded: cur stays as it is here, and next names the slot to come.
  Object.assign(w, { state: 'switch', t: 0.45, next: slot });
  game.emit({ t: 'switch', slot });
}
