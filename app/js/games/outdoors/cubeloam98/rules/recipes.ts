/*
 * Registers what can be crafted, as a side effect of being loaded, and exports two tables for the
 * furnace. shaped takes a result, its number, the rows of the grid and what each letter in them
 * stands for; shapeless takes just a list of ingredients. Families of tools, armour, wool and
 * metal come from loops over the lists in kinds.ts or over short lists here. The furnace tables
 * are written with keys but turned into ids by idOf, so lookups need numbers.
 */
import { idOf, shaped, shapeless } from './blocks.ts';
import { armourMaterials, toolMaterials, wools } from './kinds.ts';

// The first ones are those that somebody finds who tries what looks right.
for (const log of ['log', 'birch_log', 'spruce_log']) shapeless('planks', 4, [log]);
// Each string is a row from top to bottom. A letter is looked up in the last argument, and a space
// is a cell left empty.
shaped('table', 1, ['pp', 'pp'], { p: 'planks' });
shaped('stick', 4, ['p', 'p'], { p: 'planks' });
// Runs twice, so either kind of coal makes the same four torches.
for (const coal of ['coal', 'charcoal']) shaped('torch', 4, ['c', 's'], { c: coal, s: 'stick' });

/**
 * m is the material and s the stick. The names are the second half of the item's key: wood with
 * pick gives wood_pick.
 */
const patterns = {
  pick: ['mmm', ' s ', ' s '],
  axe: ['mm', 'ms', ' s'],
  shovel: ['m', 's', 's'],
  hoe: ['mm', ' s', ' s'],
  sword: ['m', 'm', 's'],
};
for (const { key, made } of toolMaterials)
  for (const [tool, rows] of Object.entries(patterns)) shaped(`${key}_${tool}`, 1, rows, { m: made, s: 'stick' });
// Whoever holds it the other way round has an axe as well.
for (const { key, made } of toolMaterials) {
  // Only axe and hoe need a mirrored pattern, as the other tools look the same from both sides.
  // Key and number stay as above, so the result is the same item.
  shaped(`${key}_axe`, 1, ['mm', 'sm', 's'], { m: made, s: 'stick' });
  shaped(`${key}_hoe`, 1, ['mm', 's', 's'], { m: made, s: 'stick' });
}
/**
 * Material needed: 5 for a helmet, 8 for a chestplate, 7 for leggings, 4 for boots.
 */
const suits = {
  helmet: ['mmm', 'm m'],
  chestplate: ['m m', 'mmm', 'mmm'],
  leggings: ['mmm', 'm m', 'm m'],
  boots: ['m m', 'm m'],
};
for (const { key, made } of armourMaterials)
  for (const [part, rows] of Object.entries(suits)) shaped(`${key}_${part}`, 1, rows, { m: made });

// House and yard.
shaped('furnace', 1, ['ccc', 'c c', 'ccc'], { c: 'cobble' });
shaped('chest', 1, ['ppp', 'p p', 'ppp'], { p: 'planks' });
shaped('door', 1, ['pp', 'pp', 'pp'], { p: 'planks' });
shaped('ladder', 4, ['s s', 'sss', 's s'], { s: 'stick' });
shaped('fence', 4, ['psp', 'psp'], { p: 'planks', s: 'stick' });
// Three planks give six slabs, two for each plank.
shaped('slab', 6, ['ppp'], { p: 'planks' });
shaped('stone_slab', 6, ['ccc'], { c: 'stone_brick' });
shaped('stairs', 4, ['p', 'pp', 'ppp'], { p: 'planks' });
shaped('stone_stairs', 4, ['c', 'cc', 'ccc'], { c: 'stone_brick' });
shaped('sign', 2, ['ppp', 'ppp', ' s '], { p: 'planks', s: 'stick' });
shaped('stone_brick', 4, ['ss', 'ss'], { s: 'stone' });
shaped('brick', 1, ['bb', 'bb'], { b: 'baked_brick' });
shaped('tiles', 2, ['b b', ' b '], { b: 'baked_brick' });
shaped('clay', 1, ['cc', 'cc'], { c: 'clay_ball' });
shaped('sandstone', 1, ['ss', 'ss'], { s: 'sand' });
shaped('snow_block', 1, ['ss', 'ss'], { s: 'snowball' });
// Three blocks of four snowballs each, so twelve snowballs become six layers.
shaped('snow', 6, ['sss'], { s: 'snow_block' });
shapeless('moss_stone', 1, ['cobble', 'tall_grass']);
shapeless('moss_stone', 1, ['cobble', 'seeds']);
shaped('milestone', 1, ['s', 's'], { s: 'stone_brick' });
shaped('hay', 1, ['www', 'www', 'www'], { w: 'wheat' });
// Undoes the recipe above without loss: nine in, nine out. The metals and the diamond follow the
// same rule, and both numbers have to change together.
shapeless('wheat', 9, ['hay']);
shaped('shelf', 1, ['ppp', 'bbb', 'ppp'], { p: 'planks', b: 'book' });
shaped('wool', 1, ['ss', 'ss'], { s: 'string' });
// The dye is the fifth entry of a wool's row. Colours without one get no recipe here, and dyeing
// starts from the plain wool.
for (const [colour, , , , dye] of wools) if (dye) shapeless(colour, 1, ['wool', dye]);
// All three pieces have to be of one colour, but every colour makes the same bed.
for (const [colour] of wools) shaped('bed', 1, ['www', 'ppp'], { w: colour, p: 'planks' });
for (const metal of ['copper', 'iron', 'gold']) {
  shaped(`${metal}_block`, 1, ['iii', 'iii', 'iii'], { i: `${metal}_ingot` });
  shapeless(`${metal}_ingot`, 9, [`${metal}_block`]);
}
shaped('diamond_block', 1, ['ddd', 'ddd', 'ddd'], { d: 'diamond' });
shapeless('diamond', 9, ['diamond_block']);

// Bread and what goes with it.
shaped('bread', 1, ['www'], { w: 'wheat' });
shaped('bowl', 4, ['p p', ' p '], { p: 'planks' });
// An ingredient named three times is needed three times; their places do not matter.
shapeless('borscht', 1, ['beet', 'beet', 'beet', 'bowl']);
shapeless('mushroom_soup', 1, ['mushroom', 'mushroom', 'bowl']);
shapeless('pie', 1, ['wheat', 'egg', 'berries']);
shapeless('pie', 1, ['wheat', 'egg', 'apple']);

// Things in the hand.
shaped('rope', 1, ['s', 's', 's'], { s: 'string' });
shaped('paper', 3, ['rrr'], { r: 'reed' });
shapeless('book', 1, ['paper', 'paper', 'paper', 'leather']);
shaped('bucket', 1, ['i i', ' i '], { i: 'iron_ingot' });
// A second recipe for the same key is another way to the same thing, here with copper in place of
// iron.
shaped('bucket', 1, ['i i', ' i '], { i: 'copper_ingot' });
shaped('shears', 1, [' i', 'i '], { i: 'iron_ingot' });
shapeless('lighter', 1, ['flint', 'iron_ingot']);
shaped('bow', 1, [' sr', 's r', ' sr'], { s: 'stick', r: 'string' });
shaped('arrow', 4, ['f', 's', 'p'], { f: 'flint', s: 'stick', p: 'feather' });
shaped('boat', 1, ['p p', 'ppp'], { p: 'planks' });
// The rope is itself made of three strings, so that has to be crafted first.
shaped('kite', 1, ['pp', 'ps', ' r'], { p: 'paper', s: 'stick', r: 'rope' });
shaped('watch', 1, [' g ', 'gcg', ' g '], { g: 'gold_ingot', c: 'copper_ingot' });
// Five powder and four sand, in a chequered pattern.
shaped('tnt', 1, ['psp', 'sps', 'psp'], { p: 'powder', s: 'sand' });
shaped('bell', 1, [' r ', 'ccc', 'c c'], { r: 'rope', c: 'copper_ingot' });
shaped('lantern', 1, ['i', 't', 'i'], { i: 'copper_ingot', t: 'torch' });
shaped('lantern', 1, ['i', 't', 'i'], { i: 'iron_ingot', t: 'torch' });

// The great lamp: glass from the sand, copper from the dark, and one clear thing from high above or deep below.
for (const clear of ['crystal', 'diamond', 'fulgurite'])
  shaped('lens', 1, [' g ', 'gcg', ' g '], { g: 'glass', c: clear });
// The end of a long chain: two lenses take eight glass and two clear things, and with a copper
// lantern the whole lamp takes eight copper ingots, six here and two in the lantern.
shaped('lamp', 1, ['ccc', 'ltl', 'ccc'], { c: 'copper_ingot', l: 'lens', t: 'lantern' });

/** What the furnace makes of what. */
export const SMELTING: ReadonlyMap<number, number> = new Map(
  (
    [
      ['cobble', 'stone'],
      ['sand', 'glass'],
      ['copper_ore', 'copper_ingot'],
      ['iron_ore', 'iron_ingot'],
      ['gold_ore', 'gold_ingot'],
      ['clay_ball', 'baked_brick'],
      ['log', 'charcoal'],
      ['birch_log', 'charcoal'],
      ['spruce_log', 'charcoal'],
      ['meat', 'roast'],
      ['poultry', 'cooked_poultry'],
      ['egg', 'omelette'],
    ] as const
  ).map(([from, to]) => [idOf(from), idOf(to)]),
);

/** Ticks that a thing burns. */
export const FUEL: ReadonlyMap<number, number> = new Map(
  (
    [
      ['coal', 1600],
      ['charcoal', 1600],
      ['peat', 1200],
      ['lava_bucket', 12000],
      ['log', 300],
      ['birch_log', 300],
      ['spruce_log', 300],
      ['planks', 300],
      ['stick', 100],
      ['sapling', 100],
      ['dry_bush', 100],
      ['wood_pick', 200],
      ['wood_axe', 200],
      ['wood_shovel', 200],
      ['wood_sword', 200],
    ] as const
  ).map(([key, ticks]) => [idOf(key), ticks]),
);
