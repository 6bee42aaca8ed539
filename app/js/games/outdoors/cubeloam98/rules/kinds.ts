/*
 * Registers the blocks and items of the game by calling block and item while the module loads, so
 * importing it is what fills those tables. Blocks come first, under fixed numbers, and mostly
 * start from a shared preset whose values later properties override. Wool, tools and armour are
 * generated by crossing small tables, and the remaining items are listed singly at the end. Links
 * between entries, such as drops, dyes and materials, are plain string keys, so renaming a key
 * means changing it wherever it is mentioned.
 */
import { type Block, block, ITEM_BY_KEY, item } from './blocks.ts';

/**
 * Properties written after a spread replace those of the preset. Tall grass, for instance, keeps
 * this cross model but adds `replaceable`, and fulgurite swaps the grass sound for glass.
 */
const plant = { model: 'cross', opaque: false, solid: false, hard: 0, cutout: true, sound: 'grass' } as const;
const wood = { hard: 2, tool: 'axe', sound: 'wood' } as const;
/**
 * The tier is meant to be overridden: plain stone keeps 0, while iron ore raises it to 1 and gold
 * ore to 3.
 */
const rock = { hard: 1.5, tool: 'pick', tier: 0 } as const;
const soil = { hard: 0.5, tool: 'shovel', sound: 'dirt' } as const;
/**
 * Not being opaque also keeps creatures off treetops, because standAt in herds.ts wants ground
 * that is both solid and opaque.
 */
const foliage = { opaque: false, opacity: 1, hard: 0.2, cutout: true, sound: 'leaves' } as const;
const metal = { hard: 3, tool: 'pick', tier: 1, sound: 'metal' } as const;
/**
 * Sets no hardness, so whoever uses it has to bring one, either directly as glass does or from a
 * second preset as the door does from wood.
 */
const sheer = { opaque: false, cutout: true } as const;

// Entry 0 must exist and be neither solid nor liquid: standAt in herds.ts looks blocks up by
// number and reads these flags to find free space.
block(0, 'air', 'Воздух', 'Air', {
  opaque: false,
  solid: false,
  selectable: false,
  replaceable: true,
  drop: '',
  hard: 0,
});
// The number is the block's identity in the world, and is what getBlock answers for looking up
// BLOCKS. Changing one would turn blocks already placed into something else.
block(1, 'stone', 'Камень', 'Stone', { ...rock, drop: 'cobble' });
// A drop can name a different block: turf gives earth. The key may also belong to something
// registered further down.
block(2, 'grass', 'Дёрн', 'Turf', { ...soil, sound: 'grass', faces: true, drop: 'dirt', randomTick: true });
block(3, 'dirt', 'Земля', 'Earth', soil);
block(4, 'cobble', 'Булыжник', 'Cobblestone', { ...rock, hard: 1.8 });
block(5, 'planks', 'Доски', 'Boards', wood);
block(6, 'sapling', 'Саженец', 'Sapling', { ...plant, randomTick: true });
block(7, 'bedrock', 'Дно', 'The Bottom', { hard: -1, drop: '' });
/**
 * Shared by water and lava. Not being solid would let a creature stand inside, so standAt in
 * herds.ts checks `liquid` separately to keep them from being placed there.
 */
const fluid = {
  opaque: false,
  solid: false,
  selectable: false,
  replaceable: true,
  liquid: true,
  hard: -1,
  drop: '',
} as const;
block(8, 'water', 'Вода', 'Water', { ...fluid, opacity: 2, tick: 5, sound: 'water' });
// Differs from water in giving light and in a tick of 20 against 5.
block(9, 'lava', 'Лава', 'Lava', { ...fluid, opacity: 3, light: 15, tick: 20, sound: 'water' });
block(10, 'sand', 'Песок', 'Sand', { ...soil, sound: 'sand', falls: true });
block(11, 'gravel', 'Гравий', 'Gravel', { ...soil, sound: 'gravel', falls: true, rare: ['flint', 0.14] });
block(12, 'log', 'Дубовое бревно', 'Oak Log', { ...wood, faces: true });
block(13, 'birch_log', 'Берёзовое бревно', 'Birch Log', { ...wood, faces: true });
block(14, 'spruce_log', 'Еловое бревно', 'Spruce Log', { ...wood, faces: true });
// `drop` and `rare` are separate entries, so a sapling and an apple can both be listed for the
// same leaves.
block(15, 'leaves', 'Листва', 'Leaves', { ...foliage, rare: ['apple', 0.03], drop: ['sapling', 1, 1, 0.12] });
block(16, 'birch_leaves', 'Берёзовая листва', 'Birch Leaves', { ...foliage, drop: ['sapling', 1, 1, 0.1] });
block(17, 'spruce_leaves', 'Хвоя', 'Needles', { ...foliage, drop: ['stick', 1, 2, 0.15] });
block(18, 'glass', 'Стекло', 'Glass', { ...sheer, hard: 0.3, sound: 'glass' });
// Coal is registered as an item only near the end of the module, so at this moment the drop is
// just a name.
block(19, 'coal_ore', 'Уголь в камне', 'Coal in Stone', { ...rock, hard: 2.5, drop: ['coal', 1, 2] });
block(20, 'copper_ore', 'Медная руда', 'Copper Ore', { ...rock, hard: 2.5, tier: 1 });
block(21, 'iron_ore', 'Железная руда', 'Iron Ore', { ...rock, hard: 3, tier: 1 });
block(22, 'gold_ore', 'Золотая руда', 'Gold Ore', { ...rock, hard: 3, tier: 3 });
block(23, 'diamond_ore', 'Алмаз в камне', 'Diamond in Stone', { ...rock, hard: 3.5, tier: 3, drop: 'diamond' });
block(24, 'table', 'Стол', 'Table', { ...wood, faces: true });
block(25, 'furnace', 'Печь', 'Furnace', { ...rock, hard: 2.5, faces: true });
// Burning is a block of its own with its own number, not a flag on the furnace. It drops the cold
// one, so nobody ends up carrying a lit furnace. The contents are stored by position in
// blockEntityAt, not by block number.
block(26, 'furnace_lit', 'Горячая печь', 'Lit Furnace', {
  ...rock,
  hard: 2.5,
  faces: true,
  light: 13,
  drop: 'furnace',
});
block(27, 'chest', 'Сундук', 'Chest', { ...wood, faces: true });
block(28, 'torch', 'Факел', 'Torch', {
  ...sheer,
  model: 'torch',
  solid: false,
  hard: 0,
  light: 14,
  attach: true,
  sound: 'wood',
});
block(29, 'ladder', 'Лестница', 'Ladder', {
  ...sheer,
  model: 'ladder',
  solid: false,
  hard: 0.4,
  tool: 'axe',
  climb: true,
  attach: true,
  sound: 'wood',
});
// `tex` borrows the picture of another block, here the boards, so a fence needs no texture under
// its own key.
block(30, 'fence', 'Забор', 'Fence', { ...wood, opaque: false, model: 'fence', tex: 'planks' });
block(31, 'door', 'Дверь', 'Door', { ...wood, ...sheer, model: 'door', stack: 16, faces: true });
// The later hardness of 0.4 replaces the 2 that comes with wood.
block(32, 'bed', 'Кровать', 'Bed', { ...wood, hard: 0.4, opaque: false, model: 'half', stack: 1, faces: true });
// `replaceable` sets this apart from the flowers, which share the same preset without it.
block(33, 'tall_grass', 'Трава', 'Grass', { ...plant, replaceable: true, drop: ['seeds', 1, 1, 0.3] });
block(34, 'flower_yellow', 'Лютик', 'Buttercup', plant);
block(35, 'flower_blue', 'Василёк', 'Cornflower', plant);
block(36, 'mushroom', 'Гриб', 'Mushroom', plant);
block(37, 'snowy_grass', 'Дёрн под снегом', 'Snowy Turf', { ...soil, sound: 'snow', faces: true, drop: 'dirt' });
block(38, 'ice', 'Лёд', 'Ice', { opaque: false, opacity: 2, hard: 0.5, tool: 'pick', sound: 'glass', drop: '' });
block(39, 'clay', 'Глина', 'Clay', { ...soil, drop: ['clay_ball', 3, 4] });
block(40, 'brick', 'Кирпич', 'Bricks', rock);
block(41, 'sandstone', 'Песчаник', 'Sandstone', { ...rock, hard: 0.8 });
block(42, 'cactus', 'Кактус', 'Cactus', { opaque: false, hard: 0.4, sound: 'grass', faces: true });
block(43, 'reed', 'Камыш', 'Reed', plant);
block(44, 'tnt', 'Бочка пороха', 'Powder Keg', { hard: 0, sound: 'wood', faces: true });
block(45, 'snow', 'Снег', 'Snow', {
  opaque: false,
  solid: false,
  opacity: 2,
  model: 'layer',
  hard: 0.1,
  tool: 'shovel',
  replaceable: true,
  sound: 'snow',
  drop: ['snowball', 1, 1],
});
block(46, 'snow_block', 'Снежный ком', 'Snow Block', { ...soil, tex: 'snow', sound: 'snow' });
block(47, 'stone_brick', 'Тёсаный камень', 'Hewn Stone', rock);
// Slabs and stairs are solid but not opaque, so standAt in herds.ts does not accept them as ground
// for a new creature.
block(48, 'slab', 'Полдоски', 'Board Slab', { ...wood, opaque: false, opacity: 3, model: 'slab', tex: 'planks' });
block(49, 'stone_slab', 'Каменная плита', 'Stone Slab', {
  ...rock,
  opaque: false,
  opacity: 3,
  model: 'slab',
  tex: 'stone_brick',
});
block(50, 'stairs', 'Дощатые ступени', 'Board Stairs', {
  ...wood,
  opaque: false,
  opacity: 3,
  model: 'stairs',
  tex: 'planks',
});
block(51, 'stone_stairs', 'Каменные ступени', 'Stone Stairs', {
  ...rock,
  opaque: false,
  opacity: 3,
  model: 'stairs',
  tex: 'stone_brick',
});
block(52, 'sign', 'Табличка', 'Sign', { ...sheer, solid: false, model: 'sign', hard: 0.6, tool: 'axe', sound: 'wood' });
block(53, 'bell', 'Колокол', 'Bell', { ...sheer, model: 'bell', hard: 1, tool: 'pick', sound: 'metal', tex: 'bell' });
block(54, 'lamp', 'Маячная лампа', 'Lighthouse Lamp', { hard: 1, tool: 'pick', sound: 'glass', faces: true });
// Lit and unlit are two blocks, as with the furnace, and the lit one drops the plain lamp.
block(55, 'lamp_lit', 'Горящая лампа', 'Burning Lamp', {
  hard: 1,
  tool: 'pick',
  sound: 'glass',
  faces: true,
  light: 15,
  drop: 'lamp',
});
block(56, 'farmland', 'Грядка', 'Bed of Earth', { ...soil, faces: true, drop: 'dirt' });
// Each stage of growth is a separate block. Wheat cut before it is ripe gives back only seeds; the
// ripe stage drops wheat itself.
block(57, 'wheat_young', 'Всходы', 'Green Shoots', { ...plant, drop: 'seeds' });
block(58, 'wheat_green', 'Зелёная пшеница', 'Green Wheat', { ...plant, drop: 'seeds' });
block(59, 'wheat_ripe', 'Спелая пшеница', 'Ripe Wheat', { ...plant, drop: ['wheat', 1, 2] });
// Beets have two stages where wheat has three. The young plant gives a single beet, while the ripe
// one lists 2 and 4.
block(60, 'beet_young', 'Ботва', 'Beet Leaves', { ...plant, drop: 'beet' });
block(61, 'beet_ripe', 'Свёкла в земле', 'Beets in Earth', { ...plant, drop: ['beet', 2, 4] });

/** Colours of wool, and of what one makes them. */
export const wools: readonly [key: string, name: string, en: string, colour: readonly number[], dye: string][] = [
  ['wool', 'Белая шерсть', 'White Wool', [232, 230, 220], ''],
  ['wool_red', 'Красная шерсть', 'Red Wool', [184, 48, 42], 'beet'],
  ['wool_yellow', 'Жёлтая шерсть', 'Yellow Wool', [226, 190, 62], 'flower_yellow'],
  ['wool_green', 'Зелёная шерсть', 'Green Wool', [86, 130, 52], 'cactus'],
  ['wool_blue', 'Синяя шерсть', 'Blue Wool', [56, 84, 168], 'flower_blue'],
  ['wool_black', 'Чёрная шерсть', 'Black Wool', [40, 38, 44], 'coal'],
  ['wool_orange', 'Рыжая шерсть', 'Orange Wool', [216, 124, 44], 'berries'],
  ['wool_brown', 'Бурая шерсть', 'Brown Wool', [112, 78, 50], 'peat'],
];
// The eight colours take the numbers 62 to 69 in the order of the table. A ninth would land on 70,
// which belongs to the mossy stone, and reordering the rows would recolour wool already placed.
for (const [at, [key, name, en]] of wools.entries()) block(62 + at, key, name, en, { hard: 0.6, sound: 'wool' });

block(70, 'moss_stone', 'Мшистый булыжник', 'Mossy Cobblestone', rock);
block(71, 'milestone', 'Верстовой камень', 'Milestone', { ...rock, faces: true });
block(72, 'flax', 'Лён', 'Flax', { ...plant, drop: ['string', 1, 2] });
block(73, 'hive', 'Дикий улей', 'Wild Hive', { ...wood, hard: 0.6, drop: ['honey', 1, 3] });
block(74, 'berry_bush', 'Морошка', 'Cloudberry', { ...plant, drop: ['berries', 1, 3] });
// Built on rock, so unlike ordinary ice it is not marked as see-through and calls for a pick of a
// tier.
block(75, 'old_ice', 'Вековой лёд', 'Ancient Ice', { ...rock, hard: 1, sound: 'glass' });
block(76, 'dry_bush', 'Сухой куст', 'Dry Bush', { ...plant, drop: ['stick', 1, 2] });
// Takes the cross shape of a plant and is not solid, but glows and sounds like glass. Rock crystal
// is made the same way.
block(77, 'fulgurite', 'Громовое стекло', 'Thunder Glass', { ...plant, hard: 0.3, light: 5, sound: 'glass' });
// Solid although it is flat, unlike the other plants here, so it does not spread the plant preset.
block(78, 'lily', 'Кувшинка', 'Water Lily', {
  ...sheer,
  model: 'pad',
  solid: true,
  hard: 0,
  sound: 'grass',
});
block(79, 'peat', 'Торф', 'Peat', soil);
block(80, 'edelweiss', 'Эдельвейс', 'Edelweiss', plant);
block(81, 'crystal', 'Горный хрусталь', 'Rock Crystal', { ...plant, hard: 0.5, light: 7, sound: 'glass' });
block(82, 'copper_block', 'Медь', 'Copper', metal);
block(83, 'gold_block', 'Золото', 'Gold', metal);
block(84, 'iron_block', 'Железо', 'Iron', metal);
block(85, 'hay', 'Сено', 'Hay', { hard: 0.5, sound: 'grass', faces: true });
block(86, 'basalt', 'Базальт', 'Basalt', { ...rock, hard: 12, tier: 3 });
block(87, 'lantern', 'Фонарь', 'Lantern', {
  ...sheer,
  solid: true,
  hard: 0.3,
  light: 15,
  sound: 'glass',
  model: 'lantern',
});
block(88, 'shelf', 'Книжная полка', 'Bookshelf', { ...wood, faces: true });
// Raises the tier from the 1 that the other metal blocks keep to 3, the same as diamond ore.
block(89, 'diamond_block', 'Алмазы', 'Diamonds', { ...metal, tier: 3 });
block(90, 'tiles', 'Черепица', 'Roof Tiles', rock);

// Some are shown as what they are, not as a piece of their side.
for (const key of ['bell', 'door'] as const) ITEM_BY_KEY[key]!.tex = `${key}_shape`;

/**
 * Goes by the end of the key, which catches oak, birch and spruce at once. A new block whose key
 * ends this way is counted as a log without further ado.
 */
export const isLog = ({ key }: Block) => key.endsWith('log');
export const isLeaves = ({ key }: Block) => key.endsWith('leaves');

// ── What is no block ──

type Ending = 'ый' | 'ая' | 'ые';
/**
 * Joins a Russian adjective from stem and ending, so that it agrees with its noun: Железн and ая
 * give Железная кирка. Gold is the exception, as its masculine form ends in ой; its feminine and
 * plural follow the rule.
 */
const material = (stem: string, ending: Ending) =>
  stem === 'Золот' && ending === 'ый' ? 'Золотой' : `${stem}${ending}`;

/**
 * `stem` lacks its ending, which comes from the noun it is joined to. `made` is the key of the
 * block or item the material consists of, and `colour` is red, green and blue up to 255.
 */
export interface Material {
  key: string;
  stem: string;
  en: string;
  made: string;
  colour: readonly [number, number, number];
}
/**
 * The order of the rows is not the order of tiers: gold follows iron but has tier 2 against 3. It
 * makes up for that with the highest speed, 11, and pays with only 70 uses.
 */
export const toolMaterials: readonly (Material & { tier: number; speed: number; uses: number; damage: number })[] = [
  {
    key: 'wood',
    stem: 'Деревянн',
    en: 'Wooden',
    made: 'planks',
    colour: [158, 116, 66],
    tier: 0,
    speed: 2,
    uses: 60,
    damage: 0,
  },
  {
    key: 'stone',
    stem: 'Каменн',
    en: 'Stone',
    made: 'cobble',
    colour: [136, 136, 140],
    tier: 1,
    speed: 4,
    uses: 132,
    damage: 1,
  },
  {
    key: 'copper',
    stem: 'Медн',
    en: 'Copper',
    made: 'copper_ingot',
    colour: [206, 118, 74],
    tier: 2,
    speed: 5,
    uses: 190,
    damage: 1,
  },
  {
    key: 'iron',
    stem: 'Железн',
    en: 'Iron',
    made: 'iron_ingot',
    colour: [196, 198, 208],
    tier: 3,
    speed: 6,
    uses: 320,
    damage: 2,
  },
  {
    key: 'gold',
    stem: 'Золот',
    en: 'Golden',
    made: 'gold_ingot',
    colour: [246, 208, 72],
    tier: 2,
    speed: 11,
    uses: 70,
    damage: 1,
  },
  {
    key: 'diamond',
    stem: 'Алмазн',
    en: 'Diamond',
    made: 'diamond',
    colour: [96, 220, 214],
    tier: 4,
    speed: 8,
    uses: 1400,
    damage: 3,
  },
];
/**
 * The damage here belongs to the kind of tool, and the material adds its own on top. The ending
 * follows the gender of the Russian noun.
 */
export const tools: readonly [
  kind: 'pick' | 'axe' | 'shovel' | 'hoe' | 'sword',
  name: string,
  ending: Ending,
  damage: number,
][] = [
  ['pick', 'кирка', 'ая', 2],
  ['axe', 'топор', 'ый', 4],
  ['shovel', 'лопата', 'ая', 2],
  ['hoe', 'мотыга', 'ая', 1],
  ['sword', 'меч', 'ый', 5],
];
/**
 * Indexed by the kinds in the table above, so a new kind needs a name here as well or the type
 * check fails.
 */
const englishTools = { pick: 'Pickaxe', axe: 'Axe', shovel: 'Shovel', hoe: 'Hoe', sword: 'Sword' };
// Six materials by five kinds make thirty items, with keys such as iron_sword. Its damage is 5 for
// a sword plus 2 for iron, so 7. The stack has to be 1, because damageHeld empties the whole slot
// when a tool wears out.
for (const { key, stem, en, tier, speed, uses, damage } of toolMaterials)
  for (const [tool, name, ending, force] of tools)
    item(`${key}_${tool}`, `${material(stem, ending)} ${name}`, `${en} ${englishTools[tool]}`, {
      stack: 1,
      tool,
      tier,
      speed,
      damage: force + damage,
      durability: uses,
    });

/**
 * `points` runs parallel to the rows of `wear`: helmet, chestplate, leggings, boots. A full iron
 * set adds up to 2 + 6 + 5 + 2 = 15, a diamond one to 20. `uses` applies to every piece alike.
 */
export const armourMaterials: readonly (Material & { points: readonly number[]; uses: number })[] = [
  {
    key: 'leather',
    stem: 'Кожан',
    en: 'Leather',
    made: 'leather',
    colour: [150, 92, 54],
    points: [1, 3, 2, 1],
    uses: 60,
  },
  {
    key: 'copper',
    stem: 'Медн',
    en: 'Copper',
    made: 'copper_ingot',
    colour: [206, 118, 74],
    points: [2, 4, 3, 1],
    uses: 120,
  },
  {
    key: 'iron',
    stem: 'Железн',
    en: 'Iron',
    made: 'iron_ingot',
    colour: [196, 198, 208],
    points: [2, 6, 5, 2],
    uses: 200,
  },
  {
    key: 'gold',
    stem: 'Золот',
    en: 'Golden',
    made: 'gold_ingot',
    colour: [246, 208, 72],
    points: [2, 5, 3, 1],
    uses: 90,
  },
  {
    key: 'diamond',
    stem: 'Алмазн',
    en: 'Diamond',
    made: 'diamond',
    colour: [96, 220, 214],
    points: [3, 8, 6, 3],
    uses: 420,
  },
];
/**
 * The position in this list is the armour slot, 0 for the helmet to 3 for the boots. It becomes
 * `wears`, which fits in inventory.ts compares with the slot, so reordering the rows means
 * reordering `points` and moves pieces to other slots.
 */
export const wear: readonly [key: string, name: string, en: string, ending: Ending][] = [
  ['helmet', 'шлем', 'Helmet', 'ый'],
  ['chestplate', 'нагрудник', 'Breastplate', 'ый'],
  ['leggings', 'поножи', 'Leggings', 'ые'],
  ['boots', 'сапоги', 'Boots', 'ые'],
];
// The row index serves both as the slot and as the index into `points`. Diamond boots get slot 3
// and the fourth value, 3.
for (const { key, stem, en, points, uses } of armourMaterials)
  for (const [wears, [part, name, english, ending]] of wear.entries())
    item(`${key}_${part}`, `${material(stem, ending)} ${name}`, `${en} ${english}`, {
      stack: 1,
      wears,
      points: points[wears]!,
      durability: uses,
    });

// Items are given no number here, unlike blocks. Where no stack size is stated, largest in
// inventory.ts falls back to 64 for an item that carries none.
item('stick', 'Палка', 'Stick');
item('coal', 'Уголь', 'Coal');
item('charcoal', 'Древесный уголь', 'Charcoal');
// The three ingot keys are also what the tool and armour tables name under `made`, so they have to
// stay the same in both places.
item('copper_ingot', 'Медный слиток', 'Copper Ingot');
item('iron_ingot', 'Железный слиток', 'Iron Ingot');
item('gold_ingot', 'Золотой слиток', 'Gold Ingot');
item('diamond', 'Алмаз', 'Diamond');
item('clay_ball', 'Комок глины', 'Lump of Clay');
item('baked_brick', 'Обожжённый кирпич', 'Fired Brick');
item('flint', 'Кремень', 'Flint');
item('string', 'Нитка', 'Thread');
item('rope', 'Верёвка', 'Rope');
item('feather', 'Перо', 'Feather');
item('leather', 'Кожа', 'Leather');
item('bone', 'Кость', 'Bone');
item('powder', 'Порох', 'Powder');
item('snowball', 'Снежок', 'Snowball', { stack: 16 });
item('paper', 'Бумага', 'Paper');
item('book', 'Пустая книга', 'Empty Book');
item('lens', 'Линза', 'Lens', { stack: 16 });
item('bucket', 'Ведро', 'Bucket', { stack: 1 });
// Full buckets must not stack: takeResult puts the empty one back only when the slot runs out, so
// a pile would lose its buckets until the last.
item('water_bucket', 'Ведро воды', 'Bucket of Water', { stack: 1 });
item('lava_bucket', 'Ведро лавы', 'Bucket of Lava', { stack: 1 });
item('milk_bucket', 'Ведро молока', 'Bucket of Milk', { stack: 1, food: 5 });
item('bowl', 'Миска', 'Bowl');
item('seeds', 'Зёрна', 'Seeds');
item('wheat', 'Пшеница', 'Wheat');
item('bread', 'Хлеб', 'Bread', { food: 5 });
item('pie', 'Пирог с морошкой', 'Cloudberry Pie', { food: 8 });
item('apple', 'Яблоко', 'Apple', { food: 4 });
item('berries', 'Ягоды', 'Berries', { food: 2 });
item('beet', 'Свёкла', 'Beetroot', { food: 2 });
item('borscht', 'Борщ', 'Borscht', { stack: 1, food: 10 });
item('mushroom_soup', 'Грибной суп', 'Mushroom Soup', { stack: 1, food: 6 });
item('honey', 'Мёд', 'Honey', { food: 4 });
item('egg', 'Яйцо', 'Egg', { stack: 16 });
item('omelette', 'Яичница', 'Fried Eggs', { food: 4 });
item('meat', 'Сырое мясо', 'Raw Meat', { food: 2 });
// Cooking pays off in `food`: meat rises from 2 to 8, and poultry below from 1 to 6.
item('roast', 'Жаркое', 'Roast', { food: 8 });
item('poultry', 'Сырая птица', 'Raw Poultry', { food: 1 });
item('cooked_poultry', 'Жареная птица', 'Roast Poultry', { food: 6 });
// Shears stand outside the table of tools since they come in one material only, so tier, speed and
// durability are spelled out here.
item('shears', 'Ножницы', 'Shears', { stack: 1, tool: 'shears', tier: 3, speed: 6, durability: 180 });
// Has wear but no `tool` kind. damageHeld looks only at `durability`, so that is enough for it to
// wear out on its 64th use.
item('lighter', 'Огниво', 'Flint and Steel', { stack: 1, durability: 64 });
item('bow', 'Лук', 'Bow', { stack: 1, durability: 260 });
item('arrow', 'Стрела', 'Arrow');
item('boat', 'Лодка', 'Boat', { stack: 1 });
item('kite', 'Воздушный змей', 'Kite', { stack: 1, durability: 48 });
item('watch', 'Часы', 'Watch', { stack: 1 });
