/*
 * Builds actors from the tables of creatures, named people and nameless kinds, tried in that
 * order. Each branch sets health, faction and gear in its own way, and arm puts the weapon into
 * inv and hand. Chance comes only from the draw passed in, so the order of draws decides what an
 * actor carries.
 */
import { PEOPLE } from '../story/people.ts';
import { item } from '../tables/items.ts';
import { CREATURES, HUMANS } from '../tables/kinds.ts';
import { Actor } from './actor.ts';
import { hashStr, type Rng } from './core.ts';
import { CALM } from './factions.ts';

function arm(actor: Actor, weapon: string | undefined): void {
  const def = weapon && item(weapon);
  if (!def) return;
  // Stackable weapons come three at a time, others singly at condition 0.8; a magazine starts
  // full, unlike in give.
  actor.equip.weapon = actor.give(weapon, def.stack ? 3 : 1, 0.8);
  if (actor.equip.weapon && def.mag) actor.equip.weapon.loaded = def.mag;
}

/** Makes a creature, a nameless person or one with a name, from the id of his definition. */
export function bear(id: string, def: string, draw: Rng, level?: number): Actor {
  const creature = CREATURES[def];
  const person = PEOPLE[def];
  const kind = HUMANS[def];
  const actor = new Actor(id, creature ? def : 'npc');
  actor.def = def;
  // Between 0 and 9.99, and always the same for the same id.
  actor.seed = Math.abs(hashStr(id) % 1000) / 100;
  if (creature) {
    Object.assign(actor, { cdef: creature, name: creature.name, height: creature.height, radius: creature.radius });
    actor.hp = actor.hpMax = creature.hp;
    actor.robot = creature.kind === 'robot';
    actor.beast = !actor.robot;
    actor.big = creature.big ?? false;
    actor.faction = actor.robot ? 'robots' : creature.neutral ? CALM : 'beasts';
    arm(actor, creature.weapon);
    for (const [thing, chance, low, high] of creature.loot) if (draw() < chance) actor.give(thing, draw.int(low, high));
  } else if (person) {
    Object.assign(actor, { name: person.name, faction: person.faction, look: person.look, npcId: def, canTalk: true });
    // A missing age counts as 99, so such a person is grown up. Children are essential unless the
    // table says otherwise.
    const isChild = (person.look.age ?? 99) < 14;
    actor.essential = person.essential ?? isChild;
    if (isChild) actor.height = 1.3;
    actor.hidden = person.hidden ?? false;
    if (person.companion) actor.cid = def;
    actor.sheet.level = person.level ?? 3;
    Object.assign(actor.sheet.stats, { end: 6, per: 6 });
    for (const skill of ['guns', 'melee', 'unarmed']) actor.sheet.points[skill] = 10 + actor.sheet.level * 4;
    // Level and stats must be set before this, as the maximum is worked out from them.
    actor.refreshMax();
    actor.hp = actor.hpMax;
    arm(actor, person.weapon);
    if (person.vendor) actor.vendor = { ...structuredClone(person.vendor), inv: [], talons: person.vendor.cash ?? 300 };
  } else if (kind) {
    Object.assign(actor, {
      name: kind.name,
      faction: kind.faction,
      look: { ...draw.pick(kind.looks), faceSeed: draw.int(1, 40) },
    });
    actor.sheet.level = level ?? kind.level;
    for (const skill of ['guns', 'melee', 'unarmed']) actor.sheet.points[skill] = actor.sheet.level * 5;
    // A kind of level 2 with 50 hp, born at level 5, gets 50 + 8 * 3 = 74.
    actor.hp = actor.hpMax = kind.hp + 8 * (actor.sheet.level - kind.level);
    if (kind.weapons.length > 0) arm(actor, draw.pick(kind.weapons));
    const worn = kind.wears.length > 0 ? actor.give(draw.pick(kind.wears), 1, 0.6) : undefined;
    if (worn) actor.equip.body = worn;
    for (const [thing, chance, low, high] of kind.loot) if (draw() < chance) actor.give(thing, draw.int(low, high));
    actor.canTalk = kind.faction !== 'shpana' && kind.faction !== 'raiders';
  } else throw new Error(`kind ${def}`);
  // The constructor filled the limbs for 100 hp; this fits them to the real maximum.
  actor.healLimbs(true);
  return actor;
}
