/**
 * Holds the tables for the people, gangs, weapons and pickups of the game, with no behaviour of
 * its own. The tables point at each other by plain string ids: a person names a weapon and a gang,
 * a gang names the person who stands for it, and a pickup names the weapon it gives. The compiler
 * does not check these strings, so renaming an id means changing each place that uses it. PEDS and
 * PICKUPS are built once while the module loads, which is why the lists they draw on stand above
 * them.
 */
export interface PedKind {
  id: string;
  hp?: number;
  armor?: boolean;
  shirt?: string;
  pants?: string;
  hat?: string;
  random?: boolean;
  scarf?: readonly string[];
  helmet?: string;
  band?: string;
  stripes?: boolean;
  bag?: boolean;
  glasses?: boolean;
  weapon?: string;
  gang?: string;
  cop?: boolean;
  speed?: number;
  run?: number;
  /** How many of a hundred passers-by. */
  often?: number;
}

export const SKIN = ['#e8c0a0', '#dcb090', '#f0ccb0', '#c89878', '#e0b898'];
export const HAIR = ['#3a2a20', '#6a4a2c', '#1c1814', '#a8804a', '#8a8884', '#7a3420'];
export const SHIRTS = [
  '#8a3a3a',
  '#3a5a7a',
  '#6a6a4a',
  '#a89068',
  '#4a4a54',
  '#b8b0a0',
  '#5a7a5a',
  '#7a4a6a',
  '#c87838',
];
export const PANTS = ['#2a2c34', '#3a4a60', '#4a4234', '#5a5a5c', '#2c3a2c'];

/**
 * Optional fields are simply left out, so code that reads a kind has to supply its own default for
 * a missing speed, run or hp. The shares in often add up to 92; groom, bride, guard, omon and the
 * gang members have none, so a choice by share has to cope with undefined. A scarf is a list even
 * when it has one colour.
 */
const kinds: readonly PedKind[] = [
  { id: 'civ', random: true, often: 34 },
  { id: 'student', random: true, bag: true, glasses: true, speed: 52, often: 9 },
  {
    id: 'babushka',
    scarf: ['#c83a3a', '#e8e0d0', '#3a6a94', '#b87ab0'],
    shirt: '#5a4a4a',
    speed: 26,
    run: 54,
    bag: true,
    often: 9,
  },
  { id: 'worker', shirt: '#4a5a74', pants: '#3a4454', hat: '#3a4454', often: 8 },
  { id: 'cooperator', shirt: '#7a2a54', pants: '#1c1c24', glasses: true, bag: true, often: 5 },
  { id: 'officer', shirt: '#5c6848', pants: '#4a5438', hat: '#5c6848', often: 2 },
  { id: 'fisher', shirt: '#5a5a3c', hat: '#6a6444', bag: true, speed: 34, often: 3 },
  { id: 'jogger', shirt: '#2a5ac0', pants: '#2a5ac0', stripes: true, speed: 88, run: 120, often: 3 },
  { id: 'professor', shirt: '#6a5a48', hat: '#3a3430', glasses: true, bag: true, speed: 32, often: 2 },
  { id: 'musician', shirt: '#1c1c20', random: true, bag: true, often: 2 },
  { id: 'postman', shirt: '#2c4a78', hat: '#2c4a78', bag: true, speed: 56, often: 2 },
  { id: 'trader', shirt: '#b05a30', scarf: ['#e0b040', '#c8402e'], speed: 36, often: 4 },
  { id: 'hockey', shirt: '#c8302a', helmet: '#e8e8e8', stripes: true, speed: 70, run: 130, often: 2 },
  { id: 'clown', shirt: '#e0b030', pants: '#c03a6a', hat: '#3a8a5a', speed: 48, often: 1 },
  { id: 'conductor', shirt: '#6a3a3a', bag: true, scarf: ['#3a6a5a'], often: 2 },
  { id: 'medic', shirt: '#f0f0ea', pants: '#e8e8e0', hat: '#f0f0ea', speed: 56, often: 1 },
  { id: 'groom', shirt: '#1c1c22', pants: '#1c1c22' },
  { id: 'bride', shirt: '#fafaf4', pants: '#fafaf4', scarf: ['#fafaf4'], speed: 36 },
  { id: 'sailor', shirt: '#e8ecf0', pants: '#2a3448', stripes: true, hat: '#2a3448', often: 1 },
  { id: 'guard', shirt: '#3a4a3a', pants: '#2c342c', band: '#c83a2a', weapon: 'stick', hp: 70 },
  {
    id: 'cop',
    shirt: '#5a6a84',
    pants: '#3a465c',
    hat: '#5a6a84',
    cop: true,
    weapon: 'pistol',
    hp: 60,
    run: 104,
    often: 2,
  },
  {
    id: 'omon',
    shirt: '#4a5244',
    pants: '#343a30',
    helmet: '#2c3028',
    cop: true,
    armor: true,
    weapon: 'smg',
    hp: 90,
    run: 108,
  },
  // Four gangs, each with a quarter, a colour and a memory.
  { id: 'stoker', gang: 'stokers', shirt: '#2a2624', pants: '#1c1a18', band: '#e07828', weapon: 'stick', hp: 60 },
  { id: 'botanist', gang: 'botanists', shirt: '#3a7a44', pants: '#3a3a30', glasses: true, weapon: 'pistol', hp: 50 },
  {
    id: 'checker',
    gang: 'checkers',
    shirt: '#f0f0f0',
    pants: '#1c1c1c',
    stripes: true,
    hat: '#1c1c1c',
    weapon: 'pistol',
    hp: 55,
  },
  { id: 'riverman', gang: 'rivermen', shirt: '#2c5a84', pants: '#24344c', stripes: true, weapon: 'sawn', hp: 65 },
];
/**
 * Index by id. If two kinds had the same id, the later one would silently replace the earlier. An
 * unknown id gives undefined although the type promises a kind.
 */
export const PEDS: Readonly<Record<string, PedKind>> = Object.fromEntries(kinds.map((kind) => [kind.id, kind]));

export interface Gang {
  id: string;
  name: string;
  /**
   * Key into PEDS. The kind found there carries this gang's id in its gang field, so both
   * directions have to agree, as with stokers and stoker.
   */
  ped: string;
  /** The block in the middle of its quarter. */
  home: readonly [column: number, row: number];
  angry: string;
}
/**
 * The home blocks all differ, and each gang has exactly one kind of person above. A new gang needs
 * an entry in both tables.
 */
export const GANGS: readonly Gang[] = [
  {
    id: 'stokers',
    name: 'Кочегары',
    ped: 'stoker',
    home: [10, 1],
    angry: 'Кочегары тебя запомнили. У них тепло, но не для тебя.',
  },
  {
    id: 'botanists',
    name: 'Ботаники',
    ped: 'botanist',
    home: [1, 7],
    angry: 'Ботаники внесли тебя в гербарий. Раздел «Сорняки».',
  },
  {
    id: 'checkers',
    name: 'Шахматисты',
    ped: 'checker',
    home: [2, 2],
    angry: 'Шахматисты подумали и сделали ход. Ход в твою сторону.',
  },
  {
    id: 'rivermen',
    name: 'Речники',
    ped: 'riverman',
    home: [9, 7],
    angry: 'Речники обиделись. Мостов в городе четыре, все ихние.',
  },
];

/**
 * Every weapon fills in all fields, so readers need no defaults: what does not apply is 0, such as
 * the speed of a melee weapon or the radius of a bullet.
 */
export interface Weapon {
  name: string;
  /** Rounds of a pickup. */
  pickup: number;
  range: number;
  dmg: number;
  /** Seconds between two. */
  cool: number;
  kind: 'melee' | 'bullet' | 'rocket' | 'thrown';
  speed: number;
  spread: number;
  pellets: number;
  /**
   * Above 0 only for the thrown weapons and the rocket: 34, 70 and 86.
   */
  radius: number;
  sound: 'punch' | 'stick' | 'pistol' | 'sawn' | 'smg' | 'rifle' | 'throw' | 'rocket';
  price: number;
}
/**
 * Shared values for firearms, spread in first so that an entry can override them: sawn replaces
 * spread and pellets, rifle replaces spread and speed. Putting the spread last would undo that.
 * The const assertion keeps kind a literal; as a mere string it would not fit Weapon.
 */
const bullet = { kind: 'bullet', speed: 760, spread: 0.03, pellets: 1, radius: 0 } as const;
const melee = { kind: 'melee', speed: 0, spread: 0, pellets: 1, radius: 0 } as const;

/**
 * Damage and pause have to be balanced together. The smg does 11 every 0.09 seconds, about 122 a
 * second, the pistol 18 every 0.3, which is 60, and the rifle 70 every 1.1, about 64, if every
 * shot hits.
 */
export const WEAPONS: Readonly<Record<string, Weapon>> = {
  fist: { ...melee, name: 'Кулаки', pickup: 0, range: 24, dmg: 12, cool: 0.38, sound: 'punch', price: 0 },
  stick: { ...melee, name: 'Клюшка', pickup: 60, range: 32, dmg: 28, cool: 0.5, sound: 'stick', price: 50 },
  pistol: { ...bullet, name: 'Пистолет', pickup: 40, range: 260, dmg: 18, cool: 0.3, sound: 'pistol', price: 200 },
  sawn: {
    ...bullet,
    name: 'Обрез',
    pickup: 16,
    range: 170,
    dmg: 13,
    cool: 0.85,
    spread: 0.24,
    pellets: 7,
    sound: 'sawn',
    price: 350,
  },
  smg: {
    ...bullet,
    name: 'Автомат «Швея»',
    pickup: 120,
    range: 240,
    dmg: 11,
    cool: 0.09,
    spread: 0.1,
    sound: 'smg',
    price: 600,
  },
  rifle: {
    ...bullet,
    name: 'Берданка сторожа',
    pickup: 12,
    range: 420,
    dmg: 70,
    cool: 1.1,
    spread: 0.005,
    speed: 1100,
    sound: 'rifle',
    price: 500,
  },
  molotov: {
    name: 'Компот',
    pickup: 5,
    range: 190,
    dmg: 10,
    cool: 0.9,
    kind: 'thrown',
    speed: 260,
    spread: 0.04,
    pellets: 1,
    radius: 34,
    sound: 'throw',
    price: 300,
  },
  petard: {
    name: 'Петарда',
    pickup: 5,
    range: 200,
    dmg: 110,
    cool: 0.9,
    kind: 'thrown',
    speed: 280,
    spread: 0.04,
    pellets: 1,
    radius: 70,
    sound: 'throw',
    price: 400,
  },
  rocket: {
    name: 'Труба',
    pickup: 4,
    range: 420,
    dmg: 160,
    cool: 1.4,
    kind: 'rocket',
    speed: 520,
    spread: 0.01,
    pellets: 1,
    radius: 86,
    sound: 'rocket',
    price: 1500,
  },
};
/**
 * Holds each key of WEAPONS once. The fist has to stay first, because PICKUPS skips the first
 * entry; elsewhere it would become a pickup itself and another weapon would lose its own.
 */
export const WEAPON_ORDER = ['fist', 'stick', 'pistol', 'sawn', 'smg', 'rifle', 'molotov', 'petard', 'rocket'];

export interface PickupKind {
  name: string;
  color: string;
  /**
   * Set only for pickups that give a weapon, and then a key of WEAPONS. Without it the key in
   * PICKUPS alone tells what was picked up.
   */
  weapon?: string;
}
/**
 * The eight weapons after the fist get an entry under their own id, all in the same colour, with
 * the name taken from WEAPONS. An id in WEAPON_ORDER without a weapon would throw here while
 * loading. The entries written out below would replace a weapon with the same key, so their keys
 * must differ from the weapon ids.
 */
export const PICKUPS: Readonly<Record<string, PickupKind>> = {
  ...Object.fromEntries(
    WEAPON_ORDER.slice(1).map((id) => [id, { name: WEAPONS[id]!.name, color: '#e8c060', weapon: id } as PickupKind]),
  ),
  health: { name: 'Аптечка', color: '#e84030' },
  armor: { name: 'Телогрейка повышенной прочности', color: '#5a8ac8' },
  bribe: { name: 'Конверт для старшины', color: '#60b060' },
  money: { name: 'Чья-то заначка', color: '#70d070' },
  parcel: { name: 'Свёрток', color: '#c89858' },
  frenzy: { name: 'Чужая каска', color: '#ff5030' },
  life: { name: 'Тёплые носки от бабушки', color: '#f0a0c0' },
};
