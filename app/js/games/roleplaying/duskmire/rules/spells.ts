/*
 * Works out what spells do and cost, lists what the hero can cast, and carries a cast from command
 * to effect. A right click enters through cmdCast, which either switches the hero's mode for a
 * skill or passes the ready spell to beginSpell. That checks place, mana, scroll or charge, then
 * sets a cast action on the hero whose callback pays the price and looks the spell up in the
 * effects table. Damage spells there take their range from spellDamage at the level given by
 * spellLevel, which already counts items and class.
 */
import type { Place } from '#lib/cells.ts';
import { CLASSES, SKILLS } from '../tables/classes.ts';
import { SPELLS } from '../tables/spells.ts';
import { damageMonster, explode, face, spawnProj } from './fight.ts';
import type { Game } from './game.ts';
import { baseOf } from './items.ts';
import { cheb, lineClear } from './level.ts';
import { findScroll, takeScroll } from './pack.ts';
import { openPortal } from './travel.ts';
import type { Actor, Mode, Monster, Range, Ready, SpellSource } from './types.ts';

/**
 * Gives the lowest and highest damage for spell level s. An id without an entry gives [0, 0], so a
 * new damage spell needs a row here as well as an effect.
 */
export function spellDamage({ hero }: Game, id: string, s: number): Range {
  const l = hero.level;
  const { mag } = hero.stats;
  // Grows by an eighth for each level above the first. A level 10 hero with fireball at 5 has k =
  // 1.5, so 24 to 60 becomes 36 to 90.
  const k = 1 + (s - 1) * 0.125;
  const ranges: Record<string, Range> = {
    firebolt: [Math.floor(mag / 8) + s + 1, Math.floor(mag / 8) + s + 10],
    lightning: [2 + s, l + 4 + 2 * s],
    fireball: [Math.round((2 * l + 4) * k), Math.round((2 * l + 40) * k)],
    flash: [l + 2 * s, 2 * l + 4 * s + Math.floor(mag / 4)],
    chainlightning: [4 + s, 4 + 2 * l + 2 * s],
    nova: [5 + l, 3 * l + 5 * s + 10],
  };
  return ranges[id] ?? [0, 0];
}

/** With what things add, and what a bookman has understood since; a scroll or a staff lends at least the first level. */
export const spellLevel = ({ hero }: Game, id: string): number =>
  Math.max(1, (hero.spells[id] ?? 0) + hero.stats.spell + (hero.cls === 'mage' ? Math.floor(hero.level / 8) : 0));

export function manaCost(game: Game, id: string): number {
  const { mana, less } = SPELLS[id]!;
  // Level 1 pays the full price and each further level takes off `less`, but never below a third
  // of the base, rounded up. With mana 30 and less 2, level 6 costs 20 and level 11 or higher
  // costs 10.
  return Math.max(Math.ceil(mana / 3), Math.round(mana - less * (spellLevel(game, id) - 1)));
}

/**
 * Level and mana are filled in for learned spells, count for scrolls and staffs; a skill has none
 * of the three.
 */
export interface SelectorEntry {
  id: string;
  src: SpellSource;
  name: string;
  level?: number;
  mana?: number;
  count?: number;
}

/**
 * Builds the list in a fixed order: class skill, learned spells, scrolls, staff. One spell can
 * appear several times, once for each source, so an entry is told apart by id and src together.
 */
export function availableSpells(game: Game): SelectorEntry[] {
  const { hero } = game;
  const skill = SKILLS[CLASSES[hero.cls].skill]!;
  const list: SelectorEntry[] = [{ id: skill.id, src: 'skill', name: skill.name }];
  for (const id of Object.keys(hero.spells))
    list.push({ id, src: 'spell', name: SPELLS[id]!.name, level: spellLevel(game, id), mana: manaCost(game, id) });
  const scrolls = new Map<string, number>();
  // Pack and belt are counted together, and a belt slot may be empty, hence the check on item
  // before its base is read.
  for (const item of [...hero.inv.map((entry) => entry.item), ...hero.belt]) {
    const spell = item && baseOf(item).spell;
    // Scrolls of one spell are merged into a single entry with a count. Identify is left out of
    // this list.
    if (spell && spell !== 'identify') scrolls.set(spell, (scrolls.get(spell) ?? 0) + 1);
  }
  for (const [id, count] of scrolls) list.push({ id, src: 'scroll', name: SPELLS[id]!.name, count });
  const { weapon } = hero.equip;
  if (weapon?.staffSpell)
    list.push({
      id: weapon.staffSpell,
      src: 'staff',
      name: SPELLS[weapon.staffSpell]!.name,
      count: weapon.charges ?? 0,
    });
  return list;
}

function refuse(game: Game, text: string): false {
  game.message(text);
  game.sfx('cant');
  return false;
}

/**
 * Spells that beginSpell refuses on level 0, the town.
 */
const attacks: ReadonlySet<string> = new Set([
  'firebolt',
  'lightning',
  'fireball',
  'flash',
  'chainlightning',
  'nova',
  'stone',
]);

interface Aim {
  x: number;
  y: number;
  monster?: Monster | null;
}

/** Begins to cast from any source. What is used up is used up when the magic happens. */
export function beginSpell(game: Game, { id, src }: Ready, aim: Aim | undefined): boolean {
  const { hero, level } = game;
  const spell = SPELLS[id];
  if (!spell) return false;
  // Without a target an aimed spell is made ready and waits for the right button. This counts as
  // success, though nothing has been checked or spent yet.
  if (spell.aims && !aim) {
    hero.ready = { id, src };
    game.message(`${spell.name}: правой кнопкой покажи куда.`);
    return true;
  }
  if (level.index === 0 && attacks.has(id)) return refuse(game, 'Не здесь. Здесь спят дети.');
  if (id === 'portal' && level.index === 0) return refuse(game, 'Я и так под родным небом.');
  // Fixed here and kept by the callback, so the price paid is the one checked even if the hero's
  // spell level changes during the cast.
  const mana = src === 'spell' ? manaCost(game, id) : 0;
  if (src === 'spell' && hero.mana < mana) return refuse(game, 'Не хватает маны.');
  if (src === 'scroll' && !findScroll(game, id)) return refuse(game, 'Свитков более нет.');
  if (src === 'staff' && !hero.equip.weapon?.charges) return refuse(game, 'Посох пуст.');
  // A spell cast without an aim takes the hero's own cell as its target.
  const target = aim ?? { x: hero.tx, y: hero.ty };
  face(hero, target.x, target.y);
  hero.order = null;
  // Replaces whatever action the hero had; cmdCast keeps this from cutting off a blow by testing
  // heroBusy first.
  hero.action = {
    kind: 'cast',
    t: 0,
    dur: CLASSES[hero.cls].cast,
    hitAt: 0.6,
    fn: () => {
      if (src === 'spell') hero.mana = Math.max(0, hero.mana - mana);
      else if (src === 'staff') hero.equip.weapon!.charges!--;
      else if (!takeScroll(game, id)) return;
      // A living target may have walked on during the cast, so its present cell is used. If it has
      // died, the spell goes to the place first pointed at.
      const at =
        target.monster && !target.monster.dead ? { ...target, x: target.monster.tx, y: target.monster.ty } : target;
      effects[id]?.(game, spellLevel(game, id), at);
      game.sfx('cast', { spell: id });
    },
  };
  return true;
}

/**
 * Nearest first, which lets chain lightning cut the list short and keep the closest. Filter makes
 * a new array, so the sort leaves the level's own order alone.
 */
const visibleMonsters = ({ level, hero }: Game, reach: number): Monster[] =>
  level.monsters
    .filter((monster) => cheb(monster, hero) <= reach && level.visible[monster.ty * level.w + monster.tx])
    .sort((a, b) => cheb(a, hero) - cheb(b, hero));

const feet = ({ hero }: Game): Place => ({ x: hero.tx, y: hero.ty });

const effects: Readonly<Record<string, (game: Game, level: number, aim: Aim) => void>> = {
  firebolt: (game, level, aim) =>
    void spawnProj(game, 'firebolt', feet(game), aim, 'hero', {
      dmg: spellDamage(game, 'firebolt', level),
      element: 'fire',
    }),
  lightning: (game, level, aim) =>
    void spawnProj(game, 'lightning', feet(game), aim, 'hero', {
      dmg: spellDamage(game, 'lightning', level),
      element: 'light',
      pierces: true,
    }),
  fireball: (game, level, aim) =>
    void spawnProj(game, 'fireball', feet(game), aim, 'hero', {
      dmg: spellDamage(game, 'fireball', level),
      element: 'fire',
      bursts: true,
    }),
  flash: (game, level) => {
    const damage = spellDamage(game, 'flash', level);
    explode(game, feet(game), { radius: 2, damage, element: 'light', owner: 'hero' });
  },
  chainlightning: (game, level, { x, y }) => {
    // One bolt for each of the nearest monsters in view: three at level 1, five at level 4 or 5.
    // With none in view a single bolt flies to the aimed cell.
    const targets = visibleMonsters(game, 9).slice(0, 3 + Math.floor(level / 2));
    const aims = targets.length > 0 ? targets.map(({ tx, ty }) => ({ x: tx, y: ty })) : [{ x, y }];
    for (const aim of aims)
      spawnProj(game, 'lightning', feet(game), aim, 'hero', {
        dmg: spellDamage(game, 'chainlightning', level),
        element: 'light',
      });
  },
  nova: (game, level) => {
    const { hero } = game;
    // One set goes to all twenty projectiles. A new set for each ray would let a monster be struck
    // by several of them.
    const hits = new Set<Actor>();
    for (let ray = 0; ray < 20; ray++) {
      const angle = (ray / 20) * 2 * Math.PI;
      const [x, y] = [hero.tx + Math.cos(angle) * 5, hero.ty + Math.sin(angle) * 5];
      // All rays together strike each monster once.
      const shared = {
        dmg: spellDamage(game, 'nova', level),
        element: 'light',
        pierces: true,
        range: 8,
        hits,
      } as const;
      spawnProj(game, 'nova', feet(game), { x, y }, 'hero', shared);
    }
  },
  heal: (game, level) => {
    const { hero, rng } = game;
    const amount = rng.int(hero.level + level * 6, hero.level * 3 + level * 10) + Math.floor(hero.stats.mag / 3);
    // Capped at the maximum, so healing beyond full life is lost.
    hero.life = Math.min(hero.stats.maxLife, hero.life + amount);
    game.effect('heal', hero.tx, hero.ty, 0.8);
  },
  portal: openPortal,
  manashield: ({ hero }, level) => {
    // Sets the shield afresh instead of adding to it: level 2 gives 100, whatever was left before.
    hero.manaShield = 60 + level * 20;
  },
  haste: ({ hero }, level) => {
    hero.hasteT = 25 + level * 8;
  },
  glow: (game) => {
    game.level.explored.fill(1);
    game.hero.lightT = 120;
    game.look();
  },
  phase: (game) => game.jump(4, 8),
  teleport: (game, _level, { x, y }) => {
    const { level, hero } = game;
    // Looks for a free cell near the aim that has already been explored, so the spell cannot carry
    // the hero into unknown ground.
    const spot = level.near(
      x,
      y,
      (column, row) => level.free(column, row) && level.explored[row * level.w + column] === 1,
      2,
    );
    // If no cell fits, or the one found is where he stands, he is not moved; the mana, scroll or
    // charge is gone all the same.
    const isThere = spot && (hero.tx !== spot.x || hero.ty !== spot.y);
    if (isThere) game.putHero(spot.x, spot.y, 'teleport');
  },
  stone: (game, level, { x, y }) => {
    const monster = game.level.actorAt(x, y);
    if (monster?.kind !== 'monster') return;
    const one = monster as Monster;
    // Bosses are held for two fifths of the time: at level 6 that is 4 instead of 10.
    one.stoneT = (4 + level) * (one.ai === 'boss' ? 0.4 : 1);
    one.action = null;
    one.active = true;
  },
  goose: (game, level) => {
    const { hero } = game;
    game.say('ГА!');
    // Goes by distance alone, so monsters behind walls and out of sight flee too; bosses are
    // passed over.
    for (const monster of game.level.monsters)
      if (cheb(monster, hero) <= 8 && monster.ai !== 'boss')
        Object.assign(monster, { fear: 4 + level * 0.5, active: true });
  },
};

/** The right button: what is ready is cast there. */
export function cmdCast(game: Game, x: number, y: number, monster: Monster | null): boolean {
  const { hero } = game;
  if (hero.dead || heroBusy(game)) return false;
  const { ready } = hero;
  if (ready.src === 'skill') {
    // A skill is not cast but becomes the hero's mode, to be used up by a later command such as
    // useThing.
    hero.mode = ready.id as Mode;
    if (hero.mode === 'disarm') game.message('Укажи сундук.');
    return true;
  }
  return beginSpell(game, ready, { x, y, monster });
}

/** A new command waits until a step and a blow are over. */
export const heroBusy = ({ hero }: Game): boolean => hero.dead || hero.moving || hero.action !== null;

/**
 * Strikes monsters that are in view, within reach and on a clear line from the hero. Damage is
 * rolled anew for each, and the hero counts as the one who dealt it.
 */
export function hurtAround(game: Game, reach: number, damage: Range): void {
  for (const monster of visibleMonsters(game, reach))
    if (lineClear(game.level, game.hero.tx, game.hero.ty, monster.tx, monster.ty))
      damageMonster(game, monster, game.rng.int(damage[0], damage[1]), 'phys', { hero: true });
}
