/*
 * Builds the catalogue of everything that can stand in a house, a yard or the town, keyed by id.
 * Groups of similar things go through `rows`, which lays shared defaults under each row and writes
 * the result into OBJECTS; town buildings are added afterwards through `house`. All of this runs
 * once while the module loads, and the order matters at two points: the palettes must exist before
 * the rows that use them, and OBJECT_KEYS is taken only after the last entry is in. `shapeless`
 * then compares those keys with the furniture models.
 */
import { furniture } from '../../kit/furniture.ts';

/**
 * The word `surface` has three separate uses here: as a `place` it means standing on other
 * furniture, as a `func` it is a group of the catalogue, and as a field it is a height. A desk has
 * func `surface` and a surface height but place `floor`; a microwave has place `surface` and func
 * `kitchen`.
 */
type Place = 'floor' | 'surface' | 'rug' | 'ceiling' | 'wall';

/** What a town building is like from outside. */
export interface Building {
  wall: string;
  roof: string;
  /**
   * The key of a facade, such as `facade_brick`. Buildings share them: the school and the
   * newspaper both use that one and differ in their colours.
   */
  cell: string;
  /**
   * From 1 for the shop to 4 for the office. It is separate from `size`, which gives only the
   * ground the building covers.
   */
  floors: number;
  sign: string;
  /**
   * Optional in the type, though each of the ten buildings below names one.
   */
  shape?: 'dome' | 'tower' | 'gable' | 'flat' | 'saw';
}

/**
 * Everything known about one kind of thing. The first nine fields are required; the others are
 * capabilities, and absence means that the thing lacks them. `rows` and `house` supply several of
 * the required ones, so a single row may look incomplete and still give a full definition.
 */
export interface ObjectDef {
  name: string;
  /**
   * Every entry that is `hidden` costs 0 and every other one costs more, so the price alone must
   * not be taken as the mark of something for sale.
   */
  price: number;
  /**
   * Cells across and cells deep, before any turning. Many entries share one and the same tuple, so
   * it must not be changed in place.
   */
  size: readonly [number, number];
  /**
   * Typed as any string here, while the shared part of a group must use a key of FUNCS. A row that
   * overrides `func` therefore gets no check of its spelling.
   */
  func: string;
  /**
   * Keys of ROOMS by convention, but typed as plain strings. A thing may belong to several rooms.
   */
  rooms: readonly string[];
  place: Place;
  /**
   * Names of what people can do with it. A row that gives its own list replaces the list of its
   * group, so actions that should stay have to be repeated.
   */
  acts: readonly string[];
  /**
   * From -3 for a puddle, ash or rubbish to 8 for the town fountain. `plain` sets 0, so a row
   * mentions it only where the thing changes something.
   */
  env: number;
  /**
   * One or two colours, depending on the thing: a painting has its frame colour alone. Code that
   * reads the second one must expect undefined.
   */
  col: readonly string[];
  /** Its shape, where that is not the one of its own key. */
  model?: string;
  key?: boolean;
  /**
   * Set for the five wide beds by their group. The `bed` value says nothing about how many fit,
   * since single and double beds overlap at 5.
   */
  double?: boolean;
  /** How well one sleeps in it. */
  bed?: number;
  /**
   * Cribs carry this flag instead of a `bed` value, so a search for `bed` does not find them.
   */
  crib?: boolean;
  /** How well one sits on it. */
  seat?: number;
  /** The height of what stands on it. */
  surface?: number;
  /**
   * Set on the kitchen counters and on the dishwasher, which has the same height of 0.9. The bar
   * turns it off again with an explicit false, so test for truth and not for the presence of the
   * key.
   */
  counter?: boolean;
  /**
   * Set on the eating tables and the picnic table. Coffee tables and nightstands have a `surface`
   * height without this flag, so the height alone does not make something a table to eat at.
   */
  table?: boolean;
  desk?: boolean;
  dishwasher?: boolean;
  sink?: boolean;
  fridge?: boolean;
  /**
   * A grade and not a flag: 1 for ordinary stoves and for both grills, 2 for the best stove.
   */
  stove?: number;
  /**
   * A grade from 1 to 4 that rises with the price. The little kitchen set has 1 like the cheapest
   * floor model.
   */
  tv?: number;
  /**
   * From 0.9 for the radio to 1.5 for the big speakers. Being a fraction around 1, it is not a
   * whole grade like `tv`.
   */
  stereo?: number;
  /**
   * 1 or 2. The cheap and the middle computer both have 1 and differ in how often they break.
   */
  computer?: number;
  /**
   * Set on the bin in the yard. The kitchen bucket shares its `empty_trash` action but does not
   * carry the flag.
   */
  bin?: boolean;
  /**
   * Strength of the light, from 0.6 for a fireplace to 1.6 for the chandelier. Things that are no
   * lamps can have it too: the fire and the teleporter do.
   */
  light?: number;
  /** The chance of breaking per use. */
  breaks?: number;
  bpm?: number;
  swing?: number;
  water?: boolean;
  tree?: boolean;
  /**
   * Written only as false, for rugs, litter and other things that do not stand in the way. Absent
   * therefore has to be treated differently from false, and a plain test for truth would confuse
   * the two.
   */
  block?: boolean;
  poolEdge?: boolean;
  stairs?: boolean;
  elevator?: boolean;
  /**
   * Marks what the game puts in place itself, such as litter, graves and town buildings. All such
   * entries cost 0.
   */
  hidden?: boolean;
  /**
   * Not the same as func `build`. Town buildings have that func without this flag, and the diving
   * board and the columns switch both off in their own rows.
   */
  build?: boolean;
  /**
   * Present on town buildings alone, and `shapeless` uses its presence to pass them over, as they
   * need no furniture model.
   */
  rabbit?: Building;
  /**
   * The kind of danger it answers to. The burglar alarm hangs on the wall and the one for fire on
   * the ceiling, which their rows set through `place`.
   */
  alarm?: 'burglar' | 'fire';
  /** The skill that its books or its tools teach; `all` for a shelf. */
  skill?: string;
  /**
   * Goes with the `water_plant` action in every entry that has it. Trees and garden beds do not
   * use this flag.
   */
  plant?: boolean;
}

/**
 * Exported palettes are ordered lists, and the names below are bound to them by position. Swapping
 * two entries would recolour everything that uses those names without any error.
 */
export const WOOD = ['#8a5a32', '#b88a58', '#5a3a22', '#d8b890', '#3a2418', '#f0e8dc'] as const;
export const DUD = [
  '#b83a3a',
  '#3a6ab8',
  '#4a8a4a',
  '#d8c8a0',
  '#6a4a8a',
  '#e8e0d0',
  '#3a3a40',
  '#c87a3a',
  '#e89ab8',
  '#2a8a8a',
] as const;
/**
 * Kept inside this module, unlike the wood and cloth palettes. Besides metals it ends with a dark
 * red and a blue, which the rows below use for cloth and paint as well.
 */
const MET = ['#c8ccd4', '#3a3c44', '#f0f0f0', '#d8b860', '#8a3a3a', '#4a6a9a'] as const;

/**
 * One name for each entry, in the same order. A colour inserted at the front would make `oak` mean
 * that new colour and move every later name by one. Note that `white` is a warm off-white for
 * painted wood and not the `enamel` of the metals.
 */
const [oak, pine, walnut, birch, ebony, white] = WOOD;
const [red, blue, green, sand, violet, cream, black, orange, pink, teal] = DUD;
/**
 * `iron` is nearly black and `steel` is light grey, so the two are not interchangeable shades;
 * `enamel` is the neutral white used for kitchen and bathroom things.
 */
const [steel, iron, enamel, brass, wine, navy] = MET;

/**
 * Every field optional, for the parts of a definition that a group or a row contributes.
 * Completeness is not checked piece by piece but by the return types of `rows` and `house` when
 * the pieces are put together.
 */
type More = Partial<ObjectDef>;

/**
 * Starts empty and stays writable because `rows` and the block of town buildings fill it during
 * loading. Its keys are plain strings, so looking up an unknown id compiles and gives undefined.
 */
export const OBJECTS: Record<string, ObjectDef> = {};
/**
 * The headings of the catalogue. Its keys are also the source of `Func`, so a new heading becomes
 * a permitted `func` for groups as soon as it is added here.
 */
export const FUNCS = {
  comfort: 'Сидеть и лежать',
  surface: 'Ставить и складывать',
  plumbing: 'Вода',
  kitchen: 'Кухня',
  tech: 'Включать',
  hobby: 'Учиться и увлекаться',
  kids: 'Детское',
  light: 'Свет',
  decor: 'Чтобы было',
  garden: 'Двор',
  build: 'Строить',
} as const;
/**
 * Derived from FUNCS so that the shared part of a group cannot name a heading that does not exist.
 */
type Func = keyof typeof FUNCS;
/**
 * The texts for the words used in `rooms`. Nothing ties those words to these keys by type, so a
 * new room needs its key here and the same spelling in the groups.
 */
export const ROOMS = {
  living: 'Гостиная',
  kitchen: 'Кухня',
  bath: 'Ванная',
  bedroom: 'Спальня',
  kids: 'Детская',
  study: 'Кабинет',
  yard: 'Двор',
} as const;

/**
 * A row must bring what nobody else can supply: id, name, price and colours. Anything else is an
 * override. Its `rooms` is a real list, in contrast to the blank-separated text of the group.
 */
type Row = Pick<ObjectDef, 'name' | 'price' | 'col'> & More & { id: string };
/** `rooms` between blanks. */
type Common = Pick<ObjectDef, 'size'> & Omit<More, 'rooms' | 'func'> & { func: Func; rooms: string };

/** What most things are. */
const plain = { place: 'floor', acts: [], env: 0 } as const;

/** Rows that have all but a few words in common. */
function rows({ rooms, ...common }: Common, list: readonly Row[]): void {
  // Later spreads win: `plain`, then the rooms of the group, then its other fields, then the row
  // itself. For `chair_office` place is `floor` from `plain`, size 1 by 1 and acts ['sit'] from
  // the group, while seat 3 and rooms ['study'] come from the row and replace 2 and the two rooms
  // of the group. Lists are replaced and not joined. The id becomes the key and is left out of the
  // value; using an id twice silently keeps the later row.
  for (const { id, ...own } of list) OBJECTS[id] = { ...plain, rooms: rooms.split(' '), ...common, ...own };
}

/**
 * Shared footprints, first across and then deep, so `wide` and `deep` cover the same area turned
 * by a quarter. The objects all hold the same tuple and no copy.
 */
const one = [1, 1] as const;
const wide = [2, 1] as const;
const deep = [1, 2] as const;
const square = [2, 2] as const;

// Dining chairs set the pattern: a seat of 2 and rooms that suit most of them. The rocking chair
// repeats `sit` beside its own action, because its list replaces the shared one. The office chairs
// name only the study and so drop out of kitchen and living room.
rows({ func: 'comfort', rooms: 'kitchen living', size: one, seat: 2, acts: ['sit'] }, [
  { id: 'chair_wood', name: 'Стул, на котором ждут', price: 45, col: [oak, oak] },
  { id: 'chair_ladder', name: 'Стул бабушки Клавдии', price: 80, col: [walnut, pine], env: 1 },
  { id: 'chair_soft', name: 'Стул мягкий, но честный', price: 120, col: [birch, blue], seat: 3 },
  { id: 'chair_lux', name: 'Стул для гостей получше', price: 390, col: [ebony, wine], seat: 4, env: 2 },
  { id: 'chair_throne', name: 'Кресло «Кто здесь хозяин»', price: 1800, col: [ebony, red], seat: 5, env: 5 },
  { id: 'chair_office', name: 'Стул на колёсиках', price: 160, col: [black, iron], seat: 3, rooms: ['study'] },
  { id: 'chair_boss', name: 'Кресло начальника', price: 620, col: [black, ebony], seat: 5, env: 1, rooms: ['study'] },
  { id: 'stool', name: 'Табурет «Не задерживайтесь»', price: 25, col: [pine, pine], seat: 1 },
  { id: 'chair_bar', name: 'Высокий стул', price: 140, col: [red, steel], seat: 2 },
  {
    id: 'chair_rocking',
    name: 'Кресло-качалка у окна',
    price: 280,
    col: [pine, oak],
    seat: 4,
    env: 1,
    acts: ['sit', 'rock_chair'],
    rooms: ['living', 'yard'],
  },
  { id: 'chair_wicker', name: 'Кресло с дачи', price: 210, col: [sand, green], seat: 3, rooms: ['living', 'yard'] },
  { id: 'chair_garden', name: 'Стул для веранды', price: 60, col: [white, white], seat: 2, rooms: ['yard'] },
  { id: 'chair_kid', name: 'Стульчик', price: 35, col: [orange, green], seat: 1, rooms: ['kids'] },
]);
// Armchairs add `nap` to sitting and start from a seat of 5, as good as the best of the chairs
// above. Only exceptions, such as 4 for the bag and 7 for the dearest, are written out.
rows({ func: 'comfort', rooms: 'living', size: one, seat: 5, acts: ['sit', 'nap'] }, [
  { id: 'armchair', name: 'Кресло «Ещё минуточку»', price: 290, col: [blue, walnut] },
  { id: 'armchair_lux', name: 'Кресло, про которое спросят', price: 1150, col: [wine, ebony], seat: 7, env: 3 },
  { id: 'armchair_granny', name: 'Кресло с ушами', price: 340, col: [pink, oak], seat: 6, env: 1 },
  { id: 'armchair_bag', name: 'Мешок, в который садятся', price: 130, col: [orange, orange], seat: 4 },
  { id: 'armchair_egg', name: 'Кресло будущего', price: 980, col: [enamel, red], seat: 5, env: 4 },
]);
// The benches share the width of the sofas but not the napping: their own lists leave `nap` out.
// The park bench also changes its func to `garden`, so it is listed with the yard although it is
// written here.
rows({ func: 'comfort', rooms: 'living', size: wide, seat: 6, acts: ['sit', 'nap'] }, [
  { id: 'sofa_cheap', name: 'Диван, который отдали', price: 180, col: [green, oak], seat: 4 },
  { id: 'sofa', name: 'Диван «После свадьбы»', price: 480, col: [red, walnut] },
  { id: 'sofa_floral', name: 'Диван в цветочек', price: 560, col: [cream, pine], env: 1 },
  { id: 'sofa_leather', name: 'Диван, который скрипит', price: 1400, col: ['#5a3020', ebony], seat: 7, env: 2 },
  { id: 'sofa_lux', name: 'Диван за шнуром', price: 2600, col: [violet, brass], seat: 8, env: 5 },
  { id: 'sofa_long', name: 'Диван на всю родню', price: 890, col: [teal, walnut], size: [3, 1], seat: 7 },
  { id: 'sofa_futon', name: 'Диван, он же кровать', price: 260, col: [sand, pine], seat: 4 },
  { id: 'bench_wood', name: 'Лавка', price: 70, col: [pine, oak], seat: 2, acts: ['sit'], rooms: ['kitchen', 'yard'] },
  {
    id: 'bench_park',
    name: 'Скамейка у подъезда',
    price: 150,
    col: [oak, iron],
    seat: 3,
    acts: ['sit', 'gossip'],
    rooms: ['yard'],
    func: 'garden',
  },
]);
// Single beds are one cell across and two deep. The folding bed lowers the shared comfort of 4 to
// 2, and the car bed moves to the children's room by replacing `rooms`.
rows({ func: 'comfort', rooms: 'bedroom', size: deep, bed: 4, acts: ['sleep', 'relax'] }, [
  { id: 'bed_cot', name: 'Раскладушка', price: 140, col: [iron, blue], bed: 2 },
  { id: 'bed_single', name: 'Кровать на одного', price: 320, col: [pine, green] },
  { id: 'bed_iron', name: 'Кровать с шишечками', price: 450, col: [iron, cream], bed: 5, env: 1 },
  { id: 'bed_kid', name: 'Кровать-машина', price: 520, col: [red, blue], bed: 5, env: 1, rooms: ['kids'] },
]);
// What separates these from the beds above is `double`, set once for the whole group along with a
// footprint of two by two. The plainest keeps the shared 5; the hotel bed reaches 9, the highest
// in the catalogue.
rows({ func: 'comfort', rooms: 'bedroom', size: square, bed: 5, double: true, acts: ['sleep', 'relax'] }, [
  { id: 'bed_double', name: 'Кровать на двоих', price: 650, col: [oak, blue] },
  { id: 'bed_double_old', name: 'Кровать, где все родились', price: 980, col: [walnut, cream], bed: 6, env: 2 },
  { id: 'bed_double_lux', name: 'Кровать, как в гостинице', price: 2200, col: [cream, '#6a3a2a'], bed: 9, env: 3 },
  { id: 'bed_canopy', name: 'Кровать с занавесками', price: 3400, col: [ebony, wine], bed: 8, env: 6 },
  { id: 'bed_round', name: 'Круглая кровать (не спрашивайте)', price: 2900, col: [red, pink], bed: 7, env: 3 },
]);
// The only action belongs to the grown-up who rocks it; there is no `sleep` here, so the baby's
// sleep cannot be found through `acts`.
rows({ func: 'kids', rooms: 'kids', size: one, crib: true, acts: ['rock_crib'] }, [
  { id: 'crib', name: 'Кроватка', price: 280, col: [white, blue] },
  { id: 'crib_lux', name: 'Колыбель от тёщи', price: 640, col: [sand, pink], env: 2 },
]);
// Both have a seat value and also a lying height in BED_H, under the same ids. The hammock
// replaces sunbathing with a nap.
rows({ func: 'garden', rooms: 'yard', size: deep, acts: ['sunbathe'], seat: 4 }, [
  { id: 'sunlounger', name: 'Шезлонг', price: 190, col: [teal, white] },
  { id: 'hammock', name: 'Гамак для тех, кто на даче работает', price: 240, col: [orange, pine], acts: ['nap'] },
]);

// The empty list of actions repeats what `plain` already gives. Eating at a table depends on its
// flag and not on an action offered here.
rows({ func: 'surface', rooms: 'kitchen', size: one, table: true, surface: 0.75, acts: [] }, [
  { id: 'table_square', name: 'Стол на четверых, если дружно', price: 95, col: [pine, oak] },
  { id: 'table_plastic', name: 'Стол, которого не жалко', price: 40, col: [enamel, enamel] },
  { id: 'table_round', name: 'Круглый стол переговоров', price: 260, col: [walnut, walnut], env: 1 },
]);
// Long tables keep the 0.75 height of the small ones, so chairs and plates suit both. The banquet
// table alone is three cells across.
rows({ func: 'surface', rooms: 'kitchen living', size: wide, table: true, surface: 0.75 }, [
  { id: 'table_dining', name: 'Обеденный стол', price: 240, col: [oak, oak] },
  { id: 'table_cloth', name: 'Стол под скатертью', price: 310, col: [cream, oak], env: 1 },
  { id: 'table_oak', name: 'Стол, за которым мирятся', price: 720, col: [walnut, walnut], env: 2 },
  { id: 'table_glass', name: 'Стеклянный стол: видно ноги', price: 990, col: [steel, ebony], env: 3 },
  { id: 'table_banquet', name: 'Стол на поминки и свадьбы', price: 1500, col: [ebony, walnut], size: [3, 1], env: 3 },
]);
// Low side tables have a surface but no `table` flag, which keeps them from counting as places to
// eat.
rows({ func: 'surface', rooms: 'living bedroom', size: one, surface: 0.55 }, [
  { id: 'table_end', name: 'Столик под телефон', price: 50, col: [oak, oak] },
  { id: 'table_end_lux', name: 'Столик под дорогой телефон', price: 340, col: [cream, brass], env: 2 },
  { id: 'nightstand', name: 'Тумбочка с секретом', price: 90, col: [pine, oak], surface: 0.56 },
]);
// At 0.42 these are the lowest surfaces in the catalogue, slightly below the 0.44 at which people
// sit on a sofa.
rows({ func: 'surface', rooms: 'living', size: wide, surface: 0.42 }, [
  { id: 'table_coffee', name: 'Столик для журналов и ног', price: 130, col: [oak, walnut] },
  { id: 'table_coffee_glass', name: 'Столик, об который стукаются', price: 420, col: [ebony, oak], env: 2 },
  { id: 'table_trunk', name: 'Сундук, прикинувшийся столиком', price: 560, col: [walnut, brass], env: 3 },
]);
// Computers and desk lamps have place `surface`, and `desk` marks which surfaces are meant for
// work. The school desk is lower, at 0.72, and belongs to the children's room.
rows({ func: 'surface', rooms: 'study', size: wide, desk: true, surface: 0.74 }, [
  { id: 'desk', name: 'Письменный стол', price: 260, col: [pine, oak] },
  { id: 'desk_lux', name: 'Стол, за которым молчат', price: 1200, col: [walnut, walnut], env: 3, surface: 0.76 },
  { id: 'desk_cheap', name: 'Столик под компьютер', price: 80, col: [birch, birch], size: one, surface: 0.74 },
  {
    id: 'desk_school',
    name: 'Парта с надписью «Лёва»',
    price: 110,
    col: [birch, iron],
    size: one,
    surface: 0.72,
    rooms: ['kids'],
  },
]);
// Heights vary a little, from 0.88 for the cheap one to 0.92 for stone, so a mixed row of counters
// has steps of up to 0.04. The bar is written here for its kitchen defaults, but `counter: false`
// takes it out of the worktops.
rows({ func: 'kitchen', rooms: 'kitchen', size: one, counter: true, surface: 0.9 }, [
  { id: 'counter_cheap', name: 'Тумба, купленная на глаз', price: 90, col: [cream, sand], surface: 0.88 },
  { id: 'counter', name: 'Кухонная тумба', price: 170, col: [oak, white] },
  { id: 'counter_stone', name: 'Тумба под мрамор', price: 420, col: [enamel, ebony], env: 1, surface: 0.92 },
  { id: 'counter_island', name: 'Остров посреди кухни', price: 480, col: [enamel, navy], env: 2, surface: 0.92 },
  {
    id: 'bar',
    name: 'Стойка «Только по праздникам»',
    price: 760,
    col: [walnut, ebony],
    env: 2,
    surface: 1.06,
    counter: false,
    acts: ['pour_drink'],
  },
]);
// Each of these serves for changing clothes. The vanity lists that action again after `preen`, as
// its own list would otherwise remove it.
rows({ func: 'surface', rooms: 'bedroom', size: one, surface: 0.99, acts: ['change_outfit'] }, [
  { id: 'dresser', name: 'Комод', price: 210, col: [pine, oak] },
  {
    id: 'dresser_wide',
    name: 'Комод двойной, ключ один',
    price: 480,
    col: [walnut, walnut],
    size: wide,
    env: 1,
    surface: 0.82,
  },
  {
    id: 'vanity',
    name: 'Столик с зеркалом',
    price: 360,
    col: [cream, brass],
    env: 2,
    acts: ['preen', 'change_outfit'],
    surface: 0.74,
  },
]);
// Wardrobes share the action of the dressers but have no `surface`, so nothing can be stood on
// them.
rows({ func: 'surface', rooms: 'bedroom', size: wide, acts: ['change_outfit'] }, [
  { id: 'wardrobe', name: 'Шкаф, где ничего нет надеть', price: 390, col: [oak, walnut] },
  { id: 'wardrobe_lux', name: 'Шкаф с зеркалом и мнением', price: 1100, col: [ebony, brass], env: 2 },
]);
// The skill `all` stands for a free choice of subject, in contrast to the instruments and tools
// further down, which name one skill each.
rows({ func: 'hobby', rooms: 'living study', size: one, acts: ['read_book', 'study_skill'], skill: 'all' }, [
  { id: 'shelf_cheap', name: 'Полка с чужими книгами', price: 120, col: [pine, pine] },
  { id: 'shelf', name: 'Книжный шкаф', price: 280, col: [oak, oak], env: 1 },
  { id: 'shelf_wide', name: 'Шкаф прочитанного', price: 520, col: [walnut, walnut], size: wide, env: 1 },
  { id: 'shelf_lux', name: 'Библиотека в метр', price: 1300, col: [ebony, brass], size: wide, env: 4 },
]);

// Only the cheap fridge has a breaking chance, 0.02 or about one use in fifty. The other two have
// no `breaks` field at all, so a reader has to treat its absence as a chance of none.
rows(
  {
    func: 'kitchen',
    rooms: 'kitchen',
    size: one,
    fridge: true,
    acts: ['quick_meal', 'cook_meal', 'leftovers', 'snack'],
  },
  [
    { id: 'fridge_cheap', name: 'Холодильник «Гудок»', price: 320, col: [enamel, steel], breaks: 0.02 },
    { id: 'fridge', name: 'Холодильник с магнитиками', price: 600, col: [enamel, steel], env: 1 },
    { id: 'fridge_lux', name: 'Холодильник, который показывают', price: 1900, col: [steel, iron], env: 3 },
  ],
);
// Cooking appears here and in the fridge group, because a meal can be started from either. The
// grade in `stove` is what tells them apart.
rows({ func: 'kitchen', rooms: 'kitchen', size: one, acts: ['cook_meal'] }, [
  { id: 'stove_cheap', name: 'Плита «Спичка»', price: 280, col: [enamel, iron], stove: 1, breaks: 0.02 },
  { id: 'stove', name: 'Плита', price: 560, col: [cream, black], stove: 1 },
  { id: 'stove_lux', name: 'Плита, которая знает сама', price: 1600, col: [steel, black], stove: 2, env: 2 },
]);
// These share little beyond the room and the footprint, so each row brings its own action. The
// dishwasher doubles as a worktop; the washing machine has the same height of 0.9 but no `counter`
// flag, and it may stand in the bathroom too.
rows({ func: 'kitchen', rooms: 'kitchen', size: one }, [
  {
    id: 'dishwasher',
    name: 'Посудомойка',
    price: 480,
    col: [enamel, oak],
    dishwasher: true,
    surface: 0.9,
    counter: true,
    breaks: 0.03,
    acts: ['run_dishwasher'],
  },
  {
    id: 'washer',
    name: 'Стиральная машина с характером',
    price: 420,
    col: [enamel, blue],
    surface: 0.9,
    breaks: 0.04,
    acts: ['laundry'],
    rooms: ['bath', 'kitchen'],
  },
  { id: 'trash_kitchen', name: 'Ведро', price: 30, col: [steel, black], acts: ['empty_trash'] },
  {
    id: 'wine_rack',
    name: 'Полка с вином «На случай»',
    price: 540,
    col: [walnut, walnut],
    env: 2,
    acts: ['pour_drink'],
  },
]);
// The flag `sink` is common to kitchen and bathroom basins. Only the simple kitchen one can break,
// at 0.015 per use.
rows({ func: 'plumbing', rooms: 'kitchen', size: one, sink: true, acts: ['wash_hands'] }, [
  { id: 'sink_kitchen', name: 'Кухонная мойка', price: 240, col: [cream, white], breaks: 0.015 },
  { id: 'sink_kitchen_lux', name: 'Мойка с латунью', price: 680, col: [enamel, ebony], env: 2 },
]);
// `place` moves the whole group from the floor onto other furniture. The heights they stand at
// come from the `surface` of whatever is below, so no row gives one of its own.
rows({ func: 'kitchen', rooms: 'kitchen', size: one, place: 'surface' }, [
  { id: 'microwave', name: 'Микроволновка', price: 180, col: [enamel, iron], acts: ['heat_food'], breaks: 0.01 },
  { id: 'coffee_maker', name: 'Кофеварка', price: 85, col: [black, red], acts: ['make_coffee'] },
  {
    id: 'samovar',
    name: 'Самовар для серьёзного разговора',
    price: 420,
    col: [brass, brass],
    env: 2,
    acts: ['make_tea'],
  },
  { id: 'toaster', name: 'Тостер', price: 55, col: [steel, black], acts: ['make_toast'], breaks: 0.02 },
  { id: 'blender', name: 'Блендер «Соседи проснулись»', price: 95, col: [red, black], acts: ['make_juice'] },
  { id: 'bread_box', name: 'Хлебница', price: 40, col: [pine, brass], acts: ['snack_bread'] },
  {
    id: 'fruit_bowl',
    name: 'Ваза с фруктами, один восковой',
    price: 35,
    col: [cream, cream],
    env: 1,
    acts: ['eat_fruit'],
  },
]);
// Wall cupboards and the hood offer nothing to do; with no `acts` in group or row, they keep the
// empty list of `plain`.
rows({ func: 'kitchen', rooms: 'kitchen', size: one, place: 'wall' }, [
  { id: 'cupboard', name: 'Навесной шкафчик', price: 110, col: [white, steel] },
  { id: 'cupboard_glass', name: 'Шкафчик для сервиза', price: 260, col: [oak, brass], env: 1 },
  { id: 'hood', name: 'Вытяжка', price: 230, col: [steel, iron], env: 1 },
]);

// The shared chance of 0.02 means about one fault in 50 uses. The dear one lowers it to 0.008, or
// one in 125.
rows({ func: 'plumbing', rooms: 'bath', size: one, acts: ['use_toilet', 'scrub'], breaks: 0.02 }, [
  { id: 'toilet', name: 'Унитаз', price: 230, col: [enamel, steel] },
  { id: 'toilet_lux', name: 'Унитаз с колоннами', price: 1400, col: [cream, brass], env: 3, breaks: 0.008 },
]);
// The better shower halves the chance of breaking, from 0.02 to 0.01, on top of its looks.
rows({ func: 'plumbing', rooms: 'bath', size: one, acts: ['take_shower'], breaks: 0.02 }, [
  { id: 'shower', name: 'Душ', price: 480, col: [teal, steel] },
  { id: 'shower_lux', name: 'Душ «Тропики»', price: 1500, col: [cream, steel], env: 2, breaks: 0.01 },
]);
// All three tubs break equally often, as no row changes the shared 0.01. They differ in price and
// in `env` alone.
rows({ func: 'plumbing', rooms: 'bath', size: wide, acts: ['take_bath'], breaks: 0.01 }, [
  { id: 'bathtub', name: 'Ванна', price: 520, col: [enamel, steel] },
  { id: 'bathtub_claw', name: 'Ванна на лапах', price: 1300, col: [enamel, brass], env: 3 },
  { id: 'bathtub_lux', name: 'Ванна с пеной по пятницам', price: 2100, col: [pink, brass], env: 4 },
]);
// Bathroom basins add `brush_teeth`, which the kitchen ones lack, so looking for a `sink` is not
// enough to find a place for it.
rows({ func: 'plumbing', rooms: 'bath', size: one, sink: true, acts: ['wash_hands', 'brush_teeth'], breaks: 0.01 }, [
  { id: 'sink_bath', name: 'Раковина', price: 150, col: [enamel, steel] },
  { id: 'sink_vanity', name: 'Раковина с тумбой', price: 480, col: [cream, oak], env: 2 },
]);
// The towel goes on the wall by overriding `place`. The mop stays on the floor and has `block` set
// to false, so it does not bar the way.
rows({ func: 'decor', rooms: 'bath', size: one }, [
  { id: 'towel_rack', name: 'Полотенце «Не трогать»', price: 40, col: [pink, steel], place: 'wall', env: 1 },
  { id: 'mop_bucket', name: 'Швабра', price: 15, col: [blue, cream], acts: ['mop_around'], block: false },
]);

rows({ func: 'tech', rooms: 'living', size: one, tv: 1, acts: ['watch_tv'], breaks: 0.012 }, [
  { id: 'tv_cheap', name: 'Телевизор с плоскогубцами', price: 150, col: [oak, black], tv: 1, breaks: 0.03 },
  { id: 'tv', name: 'Телевизор', price: 460, col: [black, walnut], tv: 2 },
  { id: 'tv_big', name: 'Большой телевизор', price: 1250, col: [black, ebony], tv: 3, size: wide, env: 1 },
  {
    id: 'tv_lux',
    name: 'Домашний театр без вешалки',
    price: 3800,
    col: [black, walnut],
    tv: 4,
    size: wide,
    env: 3,
    breaks: 0.005,
  },
]);
// A group joined by where the things stand and not by what they do. The kitchen set therefore has
// to repeat the `tv` grade and the action which floor sets get from their own group, and the two
// players repeat `listen` and `dance`.
rows({ func: 'tech', rooms: 'living kitchen', size: one, place: 'surface' }, [
  {
    id: 'tv_small',
    name: 'Телевизор кухонный',
    price: 120,
    col: [enamel, black],
    tv: 1,
    acts: ['watch_tv'],
    breaks: 0.02,
  },
  { id: 'radio', name: 'Приёмник', price: 60, col: [walnut, brass], stereo: 0.9, acts: ['listen', 'dance'] },
  {
    id: 'stereo_cheap',
    name: 'Магнитофон',
    price: 110,
    col: [black, blue],
    stereo: 1,
    acts: ['listen', 'dance'],
    breaks: 0.01,
  },
  { id: 'phone', name: 'Телефон с длинным шнуром', price: 40, col: [red, cream], acts: ['phone_call'] },
  {
    id: 'alarm_clock',
    name: 'Будильник «Вставай»',
    price: 25,
    col: [red, brass],
    acts: ['wind_clock'],
    rooms: ['bedroom'],
  },
  { id: 'console', name: 'Игровая приставка', price: 210, col: [iron, red], acts: ['play_console'], breaks: 0.01 },
]);
// Floor models start at 1.2, above the 1 of the cassette player on its shelf, and none of them has
// a breaking chance.
rows({ func: 'tech', rooms: 'living', size: one, acts: ['listen', 'dance'] }, [
  { id: 'stereo', name: 'Музыкальный центр', price: 540, col: [walnut, black], stereo: 1.2 },
  { id: 'stereo_lux', name: 'Колонки, о которых знают соседи', price: 1900, col: [ebony, steel], stereo: 1.5, env: 2 },
  { id: 'jukebox', name: 'Автомат с песнями', price: 1600, col: [red, navy], stereo: 1.3, env: 3 },
]);
// Every computer offers the same four actions, so the grade and the chance of breaking make the
// difference. The cheap one fails about once in 50 uses, the others once in 125.
rows(
  {
    func: 'tech',
    rooms: 'study',
    size: one,
    place: 'surface',
    acts: ['play_games', 'chat_online', 'write_novel', 'find_job'],
    breaks: 0.008,
  },
  [
    { id: 'computer_cheap', name: 'Компьютер «Бит»', price: 700, col: [cream, cream], computer: 1, breaks: 0.02 },
    { id: 'computer', name: 'Компьютер', price: 1100, col: [cream, iron], computer: 1 },
    { id: 'computer_lux', name: 'Компьютер, чёрный', price: 2600, col: [black, black], computer: 2, env: 1 },
  ],
);
// The fire alarm is placed on the ceiling and gets no action, so nobody can test it as they can
// the burglar alarm. It is also moved to the kitchen, while the rest of the group belongs to the
// living room.
rows({ func: 'tech', rooms: 'living', size: one }, [
  {
    id: 'burglar_alarm',
    name: 'Сигнализация от воров',
    price: 280,
    col: [enamel, iron],
    place: 'wall',
    alarm: 'burglar',
    acts: ['test_alarm'],
  },
  {
    id: 'smoke_alarm',
    name: 'Датчик дыма',
    price: 90,
    col: [enamel, red],
    place: 'ceiling',
    alarm: 'fire',
    rooms: ['kitchen'],
  },
  { id: 'slot_machine', name: 'Однорукий приятель', price: 850, col: [wine, red], acts: ['play_slots'] },
  { id: 'pinball', name: 'Автомат с шариком', price: 1200, col: [navy, red], acts: ['play_pinball'], env: 1 },
]);

// `skill` names what is trained by using the thing; games such as billiards and darts leave it out
// and are there for fun. Chess is three cells across because its two stools are part of it, and
// for that reason its seat height stands in SEAT_H under `chess`. Rows without `rooms` belong to
// the study, so a hobby for the living room has to say so.
rows({ func: 'hobby', rooms: 'study', size: one }, [
  { id: 'easel', name: 'Мольберт', price: 220, col: [pine, pine], acts: ['paint'], skill: 'painting' },
  { id: 'guitar', name: 'Гитара', price: 320, col: [pine, ebony], acts: ['play_guitar'], skill: 'music', env: 1 },
  {
    id: 'piano',
    name: 'Пианино, подъём без лифта',
    price: 1900,
    col: [walnut, ebony],
    size: wide,
    acts: ['play_piano'],
    skill: 'music',
    env: 3,
  },
  {
    id: 'piano_grand',
    name: 'Рояль',
    price: 6800,
    col: [black, enamel],
    size: square,
    acts: ['play_piano'],
    skill: 'music',
    env: 7,
  },
  {
    id: 'drums',
    name: 'Барабаны. Мы предупреждали',
    price: 780,
    col: [red, brass],
    acts: ['play_drums'],
    skill: 'music',
  },
  {
    id: 'chess',
    name: 'Шахматы с двумя табуретами',
    price: 380,
    col: [walnut, oak],
    acts: ['play_chess'],
    skill: 'logic',
    env: 1,
    size: [3, 1],
  },
  {
    id: 'telescope',
    name: 'Телескоп (для звёзд)',
    price: 640,
    col: [navy, brass],
    acts: ['stargaze'],
    skill: 'logic',
    env: 1,
    rooms: ['study', 'yard'],
  },
  { id: 'workbench', name: 'Верстак', price: 460, col: [pine, oak], size: wide, acts: ['tinker'], skill: 'handiness' },
  { id: 'sewing', name: 'Швейная машинка', price: 340, col: [pine, iron], acts: ['sew'], skill: 'handiness' },
  {
    id: 'potter_wheel',
    name: 'Гончарный круг',
    price: 520,
    col: [oak, '#b8603a'],
    acts: ['make_pot'],
    skill: 'painting',
  },
  {
    id: 'treadmill',
    name: 'Беговая дорожка, она же вешалка',
    price: 980,
    col: [iron, steel],
    size: deep,
    acts: ['treadmill'],
    breaks: 0.02,
    skill: 'athletic',
  },
  {
    id: 'weights',
    name: 'Штанга',
    price: 720,
    col: [black, iron],
    size: deep,
    acts: ['lift_weights'],
    skill: 'athletic',
  },
  {
    id: 'punch_bag',
    name: 'Груша с лицом начальника',
    price: 260,
    col: [wine, black],
    acts: ['punch'],
    skill: 'athletic',
  },
  {
    id: 'pool_table',
    name: 'Бильярд',
    price: 2400,
    col: [walnut, '#2a8a52'],
    size: [3, 2],
    acts: ['play_billiards'],
    env: 3,
    rooms: ['living'],
  },
  {
    id: 'dartboard',
    name: 'Дартс',
    price: 80,
    col: [ebony, ebony],
    place: 'wall',
    acts: ['play_darts'],
    rooms: ['living'],
  },
  {
    id: 'aquarium',
    name: 'Аквариум',
    price: 420,
    col: [walnut, '#4a9ac8'],
    acts: ['watch_fish'],
    env: 3,
    rooms: ['living'],
  },
  {
    id: 'bird_cage',
    name: 'Попугай, который всё слышал',
    price: 480,
    col: [brass, green],
    acts: ['talk_bird'],
    env: 2,
    rooms: ['living'],
  },
  {
    id: 'typewriter',
    name: 'Печатная машинка',
    price: 180,
    col: [iron, black],
    place: 'surface',
    acts: ['type_letter'],
    skill: 'writing',
    env: 1,
  },
  {
    id: 'crystal_ball',
    name: 'Хрустальный шар, б/у',
    price: 690,
    col: [ebony, '#a8c8f0'],
    place: 'surface',
    acts: ['tell_fortune'],
    env: 2,
  },
  {
    id: 'globe',
    name: 'Глобус, где мы с краю',
    price: 240,
    col: [blue, walnut],
    acts: ['spin_globe'],
    skill: 'logic',
    env: 2,
  },
  {
    id: 'sewing_basket',
    name: 'Корзинка с клубками',
    price: 45,
    col: [sand, green],
    place: 'surface',
    acts: ['knit'],
    skill: 'handiness',
    rooms: ['living'],
  },
  {
    id: 'ironing',
    name: 'Гладильная доска',
    price: 60,
    col: [cream, blue],
    size: wide,
    acts: ['iron_clothes'],
    rooms: ['bedroom'],
  },
]);
// The bear and the play mat set `block` to false and can be stepped over, unlike the larger toys.
// The horse and the railway have actions of their own and so do not offer `play_toys`.
rows({ func: 'kids', rooms: 'kids', size: one, acts: ['play_toys'] }, [
  { id: 'toybox', name: 'Ящик с игрушками', price: 90, col: [blue, orange] },
  { id: 'toy', name: 'Мишка Потап', price: 30, col: ['#a8703a', cream], block: false },
  { id: 'dollhouse', name: 'Кукольный дом, внутри ссорятся', price: 180, col: [pink, blue], env: 1 },
  { id: 'playpen_mat', name: 'Коврик с мячиком', price: 60, col: [sand, red], block: false },
  { id: 'rocking_horse', name: 'Лошадка', price: 140, col: [pine, red], acts: ['ride_horse'], env: 1 },
  {
    id: 'train_set',
    name: 'Железная дорога (папина)',
    price: 460,
    col: [red, oak],
    size: wide,
    acts: ['play_train'],
    env: 1,
  },
]);

// Standing lamps take floor space and give 1 unless a row says otherwise; the arc lamp gives 1.2.
rows({ func: 'light', rooms: 'living bedroom', size: one, light: 1, acts: ['toggle_light'] }, [
  { id: 'lamp_floor', name: 'Торшер', price: 90, col: [sand, iron] },
  { id: 'lamp_fringe', name: 'Торшер с бахромой', price: 240, col: [wine, oak], env: 1 },
  { id: 'lamp_arc', name: 'Лампа дугой', price: 420, col: [steel, steel], env: 2, light: 1.2 },
  { id: 'lamp_paper', name: 'Бумажный светильник', price: 110, col: [cream, ebony], env: 1 },
]);
// Lamps for tables give 0.7, less than those on the floor. No row changes it, so the choice among
// them is one of price and room.
rows(
  { func: 'light', rooms: 'living bedroom study', size: one, light: 0.7, place: 'surface', acts: ['toggle_light'] },
  [
    { id: 'lamp_table', name: 'Лампа настольная', price: 50, col: [cream, blue] },
    { id: 'lamp_desk', name: 'Лампа для уроков', price: 45, col: [green, steel] },
    { id: 'lamp_mushroom', name: 'Гриб-ночник', price: 70, col: [red, cream], rooms: ['kids'], env: 1 },
    { id: 'lamp_lava', name: 'Лампа с пузырями', price: 120, col: [violet, steel], env: 1 },
    { id: 'candles', name: 'Свечи на чёрный день', price: 60, col: [cream, brass], env: 1 },
  ],
);
// Ceiling lights offer no `toggle_light`, unlike the lamps people can reach, so they cannot be
// switched through an action of their own.
rows({ func: 'light', rooms: 'living kitchen bath bedroom', size: one, light: 1.2, place: 'ceiling' }, [
  { id: 'ceil_bulb', name: 'Лампочка. Временно', price: 15, col: [cream, iron] },
  { id: 'ceil_shade', name: 'Люстра', price: 80, col: [cream, iron] },
  { id: 'ceil_globe', name: 'Шар матовый', price: 120, col: [enamel, steel], env: 1 },
  {
    id: 'ceil_chandelier',
    name: 'Люстра, которую моют раз в год',
    price: 940,
    col: [enamel, brass],
    env: 5,
    light: 1.6,
  },
  { id: 'ceil_fan', name: 'Вентилятор с лампой', price: 260, col: [oak, brass], env: 1 },
  { id: 'ceil_stars', name: 'Звёзды под потолком', price: 180, col: [brass, steel], env: 2, rooms: ['kids'] },
]);
// As bright as a table lamp but on the wall, which leaves both floor and surfaces free.
rows({ func: 'light', rooms: 'living', size: one, light: 0.7, place: 'wall', acts: ['toggle_light'] }, [
  { id: 'wall_sconce', name: 'Бра', price: 60, col: [cream, brass] },
  { id: 'wall_neon', name: 'Неоновое сердце', price: 320, col: [red, pink], env: 2 },
  { id: 'fairy_lights', name: 'Гирлянда. Круглый год', price: 35, col: [orange, red], env: 1 },
]);

/**
 * What all pictures have in common, kept as a constant and spread into the group below. Its type
 * leaves out `rooms` and `func` because a group must state these itself, the rooms as text and the
 * func as a checked key.
 */
const art: Omit<More, 'rooms' | 'func'> = { place: 'wall', acts: ['view_art'] };
// A single colour is the rule, since the picture itself comes from the model and only the frame is
// coloured. The kitchen pictures and the poster replace the three shared rooms by one.
rows({ func: 'decor', rooms: 'living bedroom study', size: one, ...art }, [
  { id: 'painting_field', name: '«Поле, куда мы не поехали»', price: 120, col: [oak], env: 1 },
  { id: 'painting_lake', name: '«Озеро до дачников»', price: 260, col: [walnut], env: 2 },
  { id: 'painting_dusk', name: '«Закат над Даскмедоу»', price: 380, col: [brass], env: 3 },
  { id: 'painting_night', name: '«Ночь, кто-то не спит»', price: 540, col: [ebony], env: 3 },
  { id: 'painting_house', name: '«Дом с красной крышей»', price: 180, col: [pine], env: 2 },
  { id: 'painting_fruit', name: '«Фрукты, потом съеденные»', price: 95, col: [oak], env: 1, rooms: ['kitchen'] },
  { id: 'painting_jug', name: '«Кувшин брата»', price: 150, col: [walnut], env: 1, rooms: ['kitchen'] },
  { id: 'painting_feast', name: '«Гости ушли»', price: 640, col: [brass], env: 4 },
  { id: 'painting_squares', name: '«Квадраты. Без названия»', price: 900, col: [ebony], env: 4 },
  { id: 'painting_lines', name: '«Линии. С названием»', price: 700, col: [iron], env: 3 },
  { id: 'painting_spots', name: '«Дочка так же может»', price: 2200, col: [enamel], env: 7 },
  { id: 'painting_aunt', name: 'Портрет тёти, не нашей', price: 310, col: [walnut], env: 2 },
  { id: 'painting_uncle', name: 'Портрет дяди до всего этого', price: 330, col: [ebony], env: 2 },
  { id: 'painting_founder', name: 'Основатель города с рулеткой', price: 1200, col: [brass], env: 5 },
  { id: 'poster', name: 'Плакат', price: 15, col: [red], env: 1, rooms: ['kids'] },
  { id: 'map_wall', name: 'Карта мест, где не были', price: 130, col: [oak], env: 1 },
  { id: 'tapestry', name: 'Олень на стене', price: 220, col: [wine, brass], env: 2 },
  { id: 'fish_trophy', name: 'Рыба. Больше была', price: 260, col: [oak, teal], env: 2 },
  { id: 'antlers', name: 'Рога, подарок', price: 190, col: [oak, sand], env: 1 },
]);
// Here nothing is shared but the wall, so each row names its action or goes without. All three
// curtains offer `peek`; the mirrors offer speech practice as well as `preen`.
rows({ func: 'decor', rooms: 'living bedroom', size: one, place: 'wall' }, [
  {
    id: 'calendar',
    name: 'Календарь с чужим днём рождения',
    price: 10,
    col: [cream],
    acts: ['check_calendar'],
    rooms: ['kitchen'],
  },
  {
    id: 'mirror',
    name: 'Зеркало',
    price: 90,
    col: [brass],
    env: 1,
    acts: ['practice_speech', 'preen'],
    rooms: ['bath', 'bedroom'],
  },
  { id: 'clock_wall', name: 'Часы, спешат', price: 45, col: [red], env: 1 },
  { id: 'clock_cuckoo', name: 'Часы с кукушкой', price: 280, col: [walnut, wine], env: 2, acts: ['wind_clock'] },
  { id: 'curtain', name: 'Штора', price: 60, col: [wine, brass], env: 1, acts: ['peek'] },
  { id: 'curtain_floral', name: 'Штора, купленная после', price: 95, col: [cream, brass], env: 2, acts: ['peek'] },
  { id: 'curtain_stripe', name: 'Штора в полоску', price: 70, col: [blue, steel], env: 1, acts: ['peek'] },
  { id: 'shelf_wall', name: 'Полочка с тремя книгами', price: 50, col: [oak, blue], env: 1 },
]);
// Standing ornaments and plants. Only the fireplace gives light, 0.6, and it is lit through
// `light_fire` and not through the action of the lamps. Each plant has to set `plant` and its
// watering action by itself, because the group also holds statues, clocks and boxes.
rows({ func: 'decor', rooms: 'living', size: one }, [
  {
    id: 'mirror_full',
    name: 'Зеркало в рост',
    price: 260,
    col: [walnut],
    env: 2,
    acts: ['practice_speech', 'preen'],
    rooms: ['bedroom'],
  },
  { id: 'clock_grand', name: 'Часы с боем. Бьют', price: 1400, col: [walnut, brass], env: 4, acts: ['wind_clock'] },
  {
    id: 'plant_ficus',
    name: 'Фикус Аркадий',
    price: 90,
    col: ['#b8603a', '#4a8a3a'],
    env: 2,
    plant: true,
    acts: ['water_plant'],
  },
  {
    id: 'plant_big',
    name: 'Пальма из конторы',
    price: 150,
    col: ['#b8603a', '#4a8a3a'],
    env: 2,
    plant: true,
    acts: ['water_plant'],
  },
  {
    id: 'plant_monstera',
    name: 'Монстера, растёт на запад',
    price: 190,
    col: [enamel, '#3a7a3a'],
    env: 3,
    plant: true,
    acts: ['water_plant'],
  },
  {
    id: 'cactus',
    name: 'Кактус для занятых',
    price: 40,
    col: ['#b8603a', '#5a8a4a'],
    env: 1,
    plant: true,
    acts: ['water_plant'],
  },
  { id: 'vase', name: 'Ваза, не дышать', price: 820, col: [blue, brass], env: 4, acts: ['view_art'] },
  { id: 'sculpture', name: '«Композиция №5»', price: 1100, col: [steel, cream], env: 5, acts: ['view_art'] },
  {
    id: 'statue_girl',
    name: 'Девушка с вазой',
    price: 1500,
    col: [cream, cream],
    env: 6,
    acts: ['view_art'],
    rooms: ['living', 'yard'],
  },
  { id: 'sculpture_ring', name: '«Кольцо, вернули»', price: 1900, col: [brass, iron], env: 6, acts: ['view_art'] },
  { id: 'knight', name: 'Рыцарь в прихожей', price: 1700, col: [steel, red], env: 5, acts: ['view_art'] },
  {
    id: 'fireplace',
    name: 'Камин',
    price: 1300,
    col: [wine, cream],
    size: wide,
    env: 4,
    acts: ['light_fire', 'warm_up'],
    light: 0.6,
  },
  {
    id: 'screen_folding',
    name: 'Ширма, за которой слышно',
    price: 360,
    col: [sand, ebony],
    size: wide,
    env: 2,
    rooms: ['bedroom'],
  },
  { id: 'coat_rack', name: 'Вешалка с чужим плащом', price: 70, col: [oak, blue], env: 1, acts: ['change_outfit'] },
  { id: 'umbrella_stand', name: 'Подставка под зонты', price: 35, col: [brass, wine], env: 1 },
  {
    id: 'boxes',
    name: 'Коробки «Кухня», «Разное», «Не открывать»',
    price: 5,
    col: ['#b8905a', '#e0d0a0'],
    acts: ['unpack'],
  },
]);
// Small ornaments raise `env` by 1 through the group; a row names a number only where it is more,
// as with 4 for the dearer bouquet.
rows({ func: 'decor', rooms: 'living bedroom kitchen', size: one, place: 'surface', env: 1 }, [
  {
    id: 'plant_small',
    name: 'Хлорофитум. Отдали',
    price: 20,
    col: ['#b8603a', '#6aa04a'],
    plant: true,
    acts: ['water_plant'],
  },
  { id: 'violets', name: 'Фиалки тёти Раи', price: 30, col: [cream, violet], plant: true, acts: ['water_plant'] },
  { id: 'flowers', name: 'Букет без записки', price: 45, col: [steel, red], env: 2, acts: ['smell_flowers'] },
  { id: 'flowers_lux', name: 'Букет с запиской', price: 180, col: [blue, pink], env: 4, acts: ['smell_flowers'] },
  { id: 'knick_knacks', name: 'Семь слоников', price: 50, col: [cream, steel] },
  { id: 'photo', name: 'Фото, где все моргнули', price: 25, col: [brass], acts: ['look_photo'] },
  { id: 'trophy', name: 'Кубок за участие', price: 70, col: [brass, ebony], acts: ['look_photo'] },
  { id: 'ship_bottle', name: 'Корабль, который не вынуть', price: 140, col: [oak, cream], env: 2 },
]);
// The place `rug` and `block: false` belong together: a rug lies under other things and people
// walk over it. Sizes run from one cell for the doormat to three by two, and the children's rug is
// the one that offers an action.
rows({ func: 'decor', rooms: 'living bedroom', size: wide, place: 'rug', env: 1, block: false }, [
  { id: 'rug_small', name: 'Коврик', price: 80, col: [wine, cream] },
  { id: 'rug_big', name: 'Ковёр с историей', price: 420, col: [wine, brass], size: [3, 2], env: 3 },
  { id: 'rug_stripe', name: 'Половик', price: 40, col: [blue, cream] },
  { id: 'rug_plain', name: 'Ковёр, на котором всё видно', price: 180, col: [sand, cream], size: [3, 2] },
  { id: 'rug_floral', name: 'Ковёр «Луг»', price: 260, col: [green, cream], size: [3, 2], env: 2 },
  { id: 'rug_round', name: 'Круглый ковёр', price: 160, col: [teal, cream], size: square, env: 2 },
  {
    id: 'rug_kids',
    name: 'Ковёр с дорогами',
    price: 90,
    col: [green, cream],
    size: square,
    rooms: ['kids'],
    acts: ['play_toys'],
  },
  { id: 'rug_bear', name: 'Медведь. Искусственный, мы проверяли', price: 640, col: ['#6a4a32', ebony], env: 3 },
  { id: 'doormat', name: 'Коврик «Ноги!»', price: 15, col: [sand, sand], size: one },
]);

/**
 * Marks the group below as trees. The floor and the empty list repeat `plain`, and because the
 * spread is part of the group, a single tree can still put its own action in place of the list.
 */
const tree: Omit<More, 'rooms' | 'func'> = { tree: true, place: 'floor', acts: [] };
// The second colour is the foliage throughout. For the apple tree the first one is the colour of
// the fruit and not of the trunk.
rows({ func: 'garden', rooms: 'yard', size: one, ...tree }, [
  { id: 'tree_oak', name: 'Дуб', price: 280, col: [oak, '#4a7a32'], env: 2, acts: ['climb_tree'] },
  { id: 'tree_maple', name: 'Клён', price: 220, col: [oak, '#8a9a3a'], env: 2 },
  { id: 'tree_birch', name: 'Берёза', price: 190, col: [white, '#7aa84a'], env: 2, acts: ['hug_tree'] },
  {
    id: 'tree_apple',
    name: 'Яблоня, ветка наша',
    price: 260,
    col: ['#c83a2a', '#5a8a3a'],
    env: 2,
    acts: ['pick_apple'],
  },
  { id: 'tree_pine', name: 'Ёлка', price: 180, col: [oak, '#2f5f3a'], env: 1 },
  { id: 'tree_palm', name: 'Пальма', price: 340, col: [oak, '#4f8f3f'], env: 2 },
  { id: 'tree_willow', name: 'Ива над чем-нибудь', price: 380, col: [oak, '#7a9f4a'], env: 3 },
]);
// The shared `env` of 1 has to be undone where it does not fit: the mailbox sets 0 and the compost
// -1. The picnic table unites a seat, the `table` flag and a surface of 0.78, so one object serves
// both as chairs and as table.
rows({ func: 'garden', rooms: 'yard', size: one, env: 1 }, [
  { id: 'bush', name: 'Куст', price: 30, col: [green, '#4a7a3a'] },
  { id: 'bush_rose', name: 'Розы, не рвать', price: 90, col: [red, '#3f6f35'], env: 2, acts: ['smell_flowers'] },
  { id: 'hedge', name: 'Изгородь от взглядов', price: 45, col: [green, '#3a6a34'] },
  { id: 'flowerbed', name: 'Клумба', price: 70, col: [orange, oak], env: 2, acts: ['water_garden'] },
  { id: 'sunflowers', name: 'Подсолнухи', price: 55, col: ['#f0c030', '#5a8a3a'], env: 2 },
  { id: 'gnome', name: 'Гном. Вчера стоял левее', price: 40, col: [red, blue], acts: ['kick_gnome'] },
  { id: 'flamingo', name: 'Фламинго', price: 25, col: [pink, iron], acts: ['kick_gnome'] },
  { id: 'birdbath', name: 'Купальня для птиц', price: 140, col: [cream, blue], env: 2, acts: ['watch_birds'] },
  { id: 'fountain_small', name: 'Фонтанчик', price: 780, col: [cream, '#6ab0d8'], env: 4, acts: ['wish_coin'] },
  {
    id: 'fountain',
    name: 'Городской фонтан',
    price: 4800,
    col: [cream, '#6ab0d8'],
    size: [3, 3],
    env: 8,
    acts: ['wish_coin'],
  },
  { id: 'well', name: 'Колодец желаний', price: 950, col: [steel, wine], env: 4, acts: ['wish_coin'] },
  { id: 'garden_lamp', name: 'Фонарик у дорожки', price: 60, col: [iron, iron], light: 0.8 },
  { id: 'streetlamp', name: 'Фонарь', price: 240, col: [iron, iron], light: 1.5 },
  {
    id: 'picnic_table',
    name: 'Стол под яблоней',
    price: 210,
    col: [pine, oak],
    size: square,
    seat: 2,
    table: true,
    surface: 0.78,
    acts: ['sit'],
  },
  { id: 'grill', name: 'Мангал', price: 260, col: [red, red], stove: 1, acts: ['grill_food'] },
  { id: 'beach_umbrella', name: 'Зонт от солнца', price: 80, col: [red, cream] },
  { id: 'rock', name: 'Камень с огорода', price: 10, col: ['#9a948c'], acts: ['sit_rock'] },
  { id: 'doghouse', name: 'Будка. Собаки нет, есть кот', price: 110, col: [oak, wine], acts: ['call_cat'] },
  { id: 'hot_tub', name: 'Горячая бочка', price: 2800, col: [oak, '#6ac0e0'], size: square, env: 3, acts: ['soak'] },
  { id: 'compost', name: 'Компост. Подошли ближе', price: 40, col: [oak, oak], acts: ['turn_compost'], env: -1 },
  { id: 'trash_can', name: 'Мусорный бак', price: 45, col: [steel, iron], bin: true, acts: ['empty_trash', 'rummage'] },
  { id: 'mailbox', name: 'Почтовый ящик', price: 30, col: [navy, navy], acts: ['get_mail'], env: 0 },
]);
// Play equipment for the yard takes two by two cells, except for the swings. Only the sandbox lets
// people walk through it.
rows({ func: 'kids', rooms: 'yard', size: square, env: 1 }, [
  { id: 'swingset', name: 'Качели на двоих', price: 380, col: [red, blue], size: wide, acts: ['swing'] },
  { id: 'climber', name: 'Горка', price: 640, col: [blue, red], acts: ['climb'] },
  { id: 'sandbox', name: 'Песочница. Совок чужой', price: 120, col: [pine, red], acts: ['build_castle'], block: false },
  { id: 'trampoline', name: 'Батут', price: 460, col: [blue, orange], acts: ['jump'] },
]);
// Parts of the building itself. Stairs are one cell across and three deep, and the flags `stairs`,
// `elevator` and `poolEdge` tell apart what they connect. The diving board and the columns use the
// group for convenience and then take `build` back and change `func`, so both overrides are needed
// together.
rows({ func: 'build', rooms: 'yard', size: one, build: true }, [
  {
    id: 'pool_ladder',
    name: 'Лесенка в бассейн',
    price: 90,
    col: [enamel, steel],
    poolEdge: true,
    block: false,
    acts: ['swim'],
  },
  {
    id: 'diving_board',
    name: 'Доска для смелых',
    price: 420,
    col: [blue, steel],
    size: deep,
    build: false,
    func: 'garden',
    acts: ['dive'],
  },
  { id: 'stairs', name: 'Лестница', price: 480, col: [oak, walnut], size: [1, 3], stairs: true, acts: ['slide_rail'] },
  {
    id: 'stairs_open',
    name: 'Лестница, сквозь которую видно',
    price: 620,
    col: [pine, iron],
    size: [1, 3],
    stairs: true,
    env: 1,
    acts: ['slide_rail'],
  },
  { id: 'elevator', name: 'Лифт', price: 3200, col: [steel, brass], elevator: true },
  { id: 'column', name: 'Колонна', price: 240, col: [cream], env: 2, build: false, func: 'decor' },
  { id: 'column_brass', name: 'Колонна для выскочек', price: 560, col: [brass], env: 3, build: false, func: 'decor' },
]);
// Things the player cannot buy: town fixtures, what is left after meals and fires, and garden
// beds. `hidden` is set once for all of them, so every new row here is kept out of sale without
// further ado. Whatever can be tidied as litter must also be entered in CLUTTER, as the two lists
// are not linked.
rows({ func: 'decor', rooms: 'yard', size: one, hidden: true }, [
  { id: 'tombstone', name: 'Камень с именем', price: 0, col: [steel, iron], acts: ['read_epitaph', 'mourn'] },
  { id: 'mausoleum', name: 'Склеп основателя', price: 0, col: [cream, steel], size: [3, 3], acts: ['explore_crypt'] },
  { id: 'lighthouse', name: 'Маяк', price: 0, col: [enamel, red], size: [3, 3], acts: ['climb_lighthouse'] },
  { id: 'lifeguard', name: 'Вышка спасателя', price: 0, col: [oak, red], size: square, acts: ['look_sea'] },
  { id: 'park_grill', name: 'Общий мангал', price: 0, col: [iron, iron], stove: 1, acts: ['grill_food'] },
  { id: 'drink_fountain', name: 'Питьевой фонтанчик', price: 0, col: [steel, steel], acts: ['drink_water'] },
  { id: 'toilet_privy', name: 'Будочка с сердечком', price: 0, col: [pine, wine], acts: ['use_toilet'] },
  { id: 'boat', name: 'Лодка «Раиса»', price: 0, col: [white, oak], size: [1, 2], water: true },
  { id: 'hydrant', name: 'Гидрант', price: 0, col: [red] },
  { id: 'cat', name: 'Кот. Ничей', price: 0, col: ['#b8783c', '#4a6a9a'], block: false, env: 3, acts: ['stroke_cat'] },
  { id: 'phone_booth', name: 'Телефонная будка', price: 0, col: [red], acts: ['phone_call'] },
  { id: 'newsstand', name: 'Киоск', price: 0, col: [blue, orange], size: wide, acts: ['buy_paper'] },
  { id: 'newspaper', name: 'Газета', price: 0, col: [cream], block: false, acts: ['read_paper', 'find_job'] },
  { id: 'puddle', name: 'Лужа', price: 0, col: ['#8ab8d8'], block: false, acts: ['mop'], env: -3 },
  { id: 'ash', name: 'Кучка пепла', price: 0, col: [iron], block: false, acts: ['mop'], env: -3 },
  { id: 'trash_pile', name: 'Мусор', price: 0, col: [sand, blue], block: false, acts: ['mop'], env: -3 },
  { id: 'plate', name: 'Тарелка', price: 0, col: [cream], place: 'surface', acts: ['eat_plate', 'wash_dishes'] },
  {
    id: 'platter',
    name: 'Блюдо',
    price: 0,
    col: [cream],
    place: 'surface',
    acts: ['serve_plate', 'call_to_meal', 'put_away', 'wash_dishes'],
  },
  { id: 'fire', name: 'Пожар', price: 0, col: [red], block: false, acts: ['extinguish'], light: 1.4 },
  {
    id: 'plant_garden',
    name: 'Грядка',
    price: 0,
    col: [oak],
    block: false,
    acts: ['tend_plant', 'harvest', 'clear_plot'],
    env: 1,
  },
  { id: 'collectible', name: 'Что-то блестит', price: 0, col: [red], block: false, acts: ['collect'] },
  { id: 'painting_own', name: 'Картина, своя', price: 0, col: [oak], place: 'wall', acts: ['view_art'], env: 2 },
  {
    id: 'teleporter',
    name: 'Кабина «Туда и обратно»',
    price: 0,
    col: [steel, '#6ae0e8'],
    acts: ['teleport'],
    env: 1,
    light: 0.6,
  },
]);
OBJECTS.desk_cheap!.surface = 0.74;

/**
 * Makes a town building from its name and outside, with the same layering as in `rows`: `plain` at
 * the bottom, then the common values, then `more`. A call without `more` gives 11 by 8 cells,
 * while the stadium passes { size: [13, 10] } and changes nothing else. `go_in` is the one action,
 * since people vanish inside. The colours in `col` are the same for every building; what is seen
 * from the street comes from `rabbit`.
 */
const house = (name: string, rabbit: Building, more: More = {}): ObjectDef => ({
  ...plain,
  name,
  price: 0,
  size: [11, 8],
  func: 'build',
  rooms: ['yard'],
  acts: ['go_in'],
  col: ['#8a6a4a', '#d8d0c0'],
  hidden: true,
  rabbit,
  ...more,
});

/** Town buildings: people go in and are not seen until they come out. */
Object.assign(OBJECTS, {
  rb_school: house(
    'Школа Duskmeadow',
    { wall: '#c8785a', roof: '#5a4a4a', cell: 'facade_brick', floors: 2, sign: 'ШКОЛА', shape: 'gable' },
    { size: [16, 8] },
  ),
  rb_hall: house('Мэрия', {
    wall: '#e8dcc0',
    roof: '#4a6a5a',
    cell: 'facade_cream',
    floors: 2,
    sign: 'МЭРИЯ',
    shape: 'dome',
  }),
  rb_hospital: house('Больница', {
    wall: '#f0f0ec',
    roof: '#b8c8d0',
    cell: 'facade_white',
    floors: 3,
    sign: 'БОЛЬНИЦА',
    shape: 'flat',
  }),
  rb_diner: house('Ресторан «У Полины»', {
    wall: '#b85a4a',
    roof: '#3a2a2a',
    cell: 'facade_shop',
    floors: 1,
    sign: 'У ПОЛИНЫ',
    shape: 'flat',
  }),
  rb_office: house(
    'Контора «Дела»',
    { wall: '#8ab0c8', roof: '#3a4a5a', cell: 'glass_office', floors: 4, sign: 'ДЕЛА', shape: 'flat' },
    { size: [9, 8] },
  ),
  rb_police: house('Участок', {
    wall: '#7a8aa8',
    roof: '#2a3a5a',
    cell: 'facade_blue',
    floors: 2,
    sign: 'УЧАСТОК',
    shape: 'flat',
  }),
  rb_theatre: house('Театр', {
    wall: '#c8a050',
    roof: '#7a2a2a',
    cell: 'facade_theatre',
    floors: 2,
    sign: 'ТЕАТР',
    shape: 'gable',
  }),
  rb_paper: house('Редакция «Вестника»', {
    wall: '#a8988a',
    roof: '#4a4038',
    cell: 'facade_brick',
    floors: 2,
    sign: 'ВЕСТНИК',
    shape: 'saw',
  }),
  rb_stadium: house(
    'Стадион',
    { wall: '#d8d0c0', roof: '#4a8a4a', cell: 'facade_cream', floors: 1, sign: 'СТАДИОН', shape: 'dome' },
    { size: [13, 10] },
  ),
  rb_shop: house('Продукты', {
    wall: '#e8c878',
    roof: '#3a6a4a',
    cell: 'facade_shop',
    floors: 1,
    sign: 'ПРОДУКТЫ',
    shape: 'gable',
  }),
});

/**
 * Taken once, after the rows and the town buildings are all in place; an object added to OBJECTS
 * later would be missed. `shapeless` goes through these keys, skips buildings, and keeps those
 * with neither a `model` of their own nor an entry in `furniture`. In its test `in` binds tighter
 * than `??`, so a given model settles the matter and the key is looked up only without one.
 */
const OBJECT_KEYS = Object.keys(OBJECTS);
/** Small litter that belongs to nobody. */
export const CLUTTER: ReadonlySet<string> = new Set(['plate', 'platter', 'newspaper', 'puddle', 'ash', 'trash_pile']);

/** Every key whose shape nobody has made; a building makes its own. */
export const shapeless = (): string[] =>
  OBJECT_KEYS.filter((key) => !OBJECTS[key]!.rabbit && !(OBJECTS[key]!.model ?? key in furniture));
