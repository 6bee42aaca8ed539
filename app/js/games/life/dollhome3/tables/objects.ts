import { furniture } from '../../kit/furniture.ts';

export type Place = 'floor' | 'surface' | 'rug' | 'ceiling' | 'wall';

/** What a town building is like from outside. */
export interface Building {
  wall: string;
  roof: string;
  cell: string;
  floors: number;
  sign: string;
  shape?: 'dome' | 'tower' | 'gable' | 'flat' | 'saw';
}

export interface ObjectDef {
  name: string;
  price: number;
  size: readonly [number, number];
  func: string;
  rooms: readonly string[];
  place: Place;
  acts: readonly string[];
  env: number;
  col: readonly string[];
  /** Its shape, where that is not the one of its own key. */
  model?: string;
  key?: boolean;
  double?: boolean;
  /** How well one sleeps in it. */
  bed?: number;
  crib?: boolean;
  /** How well one sits on it. */
  seat?: number;
  /** The height of what stands on it. */
  surface?: number;
  counter?: boolean;
  table?: boolean;
  desk?: boolean;
  dishwasher?: boolean;
  sink?: boolean;
  fridge?: boolean;
  stove?: number;
  tv?: number;
  stereo?: number;
  computer?: number;
  bin?: boolean;
  light?: number;
  /** The chance of breaking per use. */
  breaks?: number;
  bpm?: number;
  swing?: number;
  water?: boolean;
  tree?: boolean;
  block?: boolean;
  poolEdge?: boolean;
  stairs?: boolean;
  elevator?: boolean;
  hidden?: boolean;
  build?: boolean;
  rabbit?: Building;
  alarm?: 'burglar' | 'fire';
  /** The skill that its books or its tools teach; `all` for a shelf. */
  skill?: string;
  plant?: boolean;
}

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
export const MET = ['#c8ccd4', '#3a3c44', '#f0f0f0', '#d8b860', '#8a3a3a', '#4a6a9a'] as const;

const [oak, pine, walnut, birch, ebony, white] = WOOD;
const [red, blue, green, sand, violet, cream, black, orange, pink, teal] = DUD;
const [steel, iron, enamel, brass, wine, navy] = MET;

type More = Partial<ObjectDef>;

export const OBJECTS: Record<string, ObjectDef> = {};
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
export type Func = keyof typeof FUNCS;
export const ROOMS = {
  living: 'Гостиная',
  kitchen: 'Кухня',
  bath: 'Ванная',
  bedroom: 'Спальня',
  kids: 'Детская',
  study: 'Кабинет',
  yard: 'Двор',
} as const;

/** One kind of thing: the rest of its fields lie over what most things are. */
function def(
  name: string,
  price: number,
  size: readonly [number, number],
  func: Func,
  rooms: string,
  more: More = {},
): ObjectDef {
  return {
    name,
    price,
    size,
    func,
    rooms: rooms.split(' '),
    place: 'floor',
    acts: [],
    env: 0,
    col: ['#8a6a4a', '#d8d0c0'],
    ...more,
  };
}

type Row = readonly [key: string, name: string, price: number, col: readonly string[], more?: More];

/** Rows that have all but a few words in common. */
function rows(func: Func, rooms: string, size: readonly [number, number], common: More, list: readonly Row[]): void {
  for (const [key, name, price, col, more] of list)
    OBJECTS[key] = def(name, price, size, func, rooms, { ...common, col, ...more });
}

const one = [1, 1] as const;
const wide = [2, 1] as const;
const deep = [1, 2] as const;
const square = [2, 2] as const;

rows('comfort', 'kitchen living', one, { seat: 2, acts: ['sit'] }, [
  ['chair_wood', 'Стул, на котором ждут', 45, [oak, oak]],
  ['chair_ladder', 'Стул бабушки Клавдии', 80, [walnut, pine], { env: 1 }],
  ['chair_soft', 'Стул мягкий, но честный', 120, [birch, blue], { seat: 3 }],
  ['chair_lux', 'Стул для гостей получше', 390, [ebony, wine], { seat: 4, env: 2 }],
  ['chair_throne', 'Кресло «Кто здесь хозяин»', 1800, [ebony, red], { seat: 5, env: 5 }],
  ['chair_office', 'Стул на колёсиках', 160, [black, iron], { seat: 3, rooms: ['study'] }],
  ['chair_boss', 'Кресло начальника', 620, [black, ebony], { seat: 5, env: 1, rooms: ['study'] }],
  ['stool', 'Табурет «Не задерживайтесь»', 25, [pine, pine], { seat: 1 }],
  ['chair_bar', 'Высокий стул', 140, [red, steel], { seat: 2 }],
  [
    'chair_rocking',
    'Кресло-качалка у окна',
    280,
    [pine, oak],
    { seat: 4, env: 1, acts: ['sit', 'rock_chair'], rooms: ['living', 'yard'] },
  ],
  ['chair_wicker', 'Кресло с дачи', 210, [sand, green], { seat: 3, rooms: ['living', 'yard'] }],
  ['chair_garden', 'Стул для веранды', 60, [white, white], { seat: 2, rooms: ['yard'] }],
  ['chair_kid', 'Стульчик', 35, [orange, green], { seat: 1, rooms: ['kids'] }],
]);
rows('comfort', 'living', one, { seat: 5, acts: ['sit', 'nap'] }, [
  ['armchair', 'Кресло «Ещё минуточку»', 290, [blue, walnut]],
  ['armchair_lux', 'Кресло, про которое спросят', 1150, [wine, ebony], { seat: 7, env: 3 }],
  ['armchair_granny', 'Кресло с ушами', 340, [pink, oak], { seat: 6, env: 1 }],
  ['armchair_bag', 'Мешок, в который садятся', 130, [orange, orange], { seat: 4 }],
  ['armchair_egg', 'Кресло будущего', 980, [enamel, red], { seat: 5, env: 4 }],
]);
rows('comfort', 'living', wide, { seat: 6, acts: ['sit', 'nap'] }, [
  ['sofa_cheap', 'Диван, который отдали', 180, [green, oak], { seat: 4 }],
  ['sofa', 'Диван «После свадьбы»', 480, [red, walnut]],
  ['sofa_floral', 'Диван в цветочек', 560, [cream, pine], { env: 1 }],
  ['sofa_leather', 'Диван, который скрипит', 1400, ['#5a3020', ebony], { seat: 7, env: 2 }],
  ['sofa_lux', 'Диван за шнуром', 2600, [violet, brass], { seat: 8, env: 5 }],
  ['sofa_long', 'Диван на всю родню', 890, [teal, walnut], { size: [3, 1], seat: 7 }],
  ['sofa_futon', 'Диван, он же кровать', 260, [sand, pine], { seat: 4 }],
  ['bench_wood', 'Лавка', 70, [pine, oak], { seat: 2, acts: ['sit'], rooms: ['kitchen', 'yard'] }],
  [
    'bench_park',
    'Скамейка у подъезда',
    150,
    [oak, iron],
    { seat: 3, acts: ['sit', 'gossip'], rooms: ['yard'], func: 'garden' },
  ],
]);
rows('comfort', 'bedroom', deep, { bed: 4, acts: ['sleep', 'relax'] }, [
  ['bed_cot', 'Раскладушка', 140, [iron, blue], { bed: 2 }],
  ['bed_single', 'Кровать на одного', 320, [pine, green]],
  ['bed_iron', 'Кровать с шишечками', 450, [iron, cream], { bed: 5, env: 1 }],
  ['bed_kid', 'Кровать-машина', 520, [red, blue], { bed: 5, env: 1, rooms: ['kids'] }],
]);
rows('comfort', 'bedroom', square, { bed: 5, double: true, acts: ['sleep', 'relax'] }, [
  ['bed_double', 'Кровать на двоих', 650, [oak, blue]],
  ['bed_double_old', 'Кровать, где все родились', 980, [walnut, cream], { bed: 6, env: 2 }],
  ['bed_double_lux', 'Кровать, как в гостинице', 2200, [cream, '#6a3a2a'], { bed: 9, env: 3 }],
  ['bed_canopy', 'Кровать с занавесками', 3400, [ebony, wine], { bed: 8, env: 6 }],
  ['bed_round', 'Круглая кровать (не спрашивайте)', 2900, [red, pink], { bed: 7, env: 3 }],
]);
rows('kids', 'kids', one, { crib: true, acts: ['rock_crib'] }, [
  ['crib', 'Кроватка', 280, [white, blue]],
  ['crib_lux', 'Колыбель от тёщи', 640, [sand, pink], { env: 2 }],
]);
rows('garden', 'yard', deep, { acts: ['sunbathe'], seat: 4 }, [
  ['sunlounger', 'Шезлонг', 190, [teal, white]],
  ['hammock', 'Гамак для тех, кто на даче работает', 240, [orange, pine], { acts: ['nap'] }],
]);

rows('surface', 'kitchen', one, { table: true, surface: 0.75, acts: [] }, [
  ['table_square', 'Стол на четверых, если дружно', 95, [pine, oak]],
  ['table_plastic', 'Стол, которого не жалко', 40, [enamel, enamel]],
  ['table_round', 'Круглый стол переговоров', 260, [walnut, walnut], { env: 1 }],
]);
rows('surface', 'kitchen living', wide, { table: true, surface: 0.75 }, [
  ['table_dining', 'Обеденный стол', 240, [oak, oak]],
  ['table_cloth', 'Стол под скатертью', 310, [cream, oak], { env: 1 }],
  ['table_oak', 'Стол, за которым мирятся', 720, [walnut, walnut], { env: 2 }],
  ['table_glass', 'Стеклянный стол: видно ноги', 990, [steel, ebony], { env: 3 }],
  ['table_banquet', 'Стол на поминки и свадьбы', 1500, [ebony, walnut], { size: [3, 1], env: 3 }],
]);
rows('surface', 'living bedroom', one, { surface: 0.55 }, [
  ['table_end', 'Столик под телефон', 50, [oak, oak]],
  ['table_end_lux', 'Столик под дорогой телефон', 340, [cream, brass], { env: 2 }],
  ['nightstand', 'Тумбочка с секретом', 90, [pine, oak], { surface: 0.56 }],
]);
rows('surface', 'living', wide, { surface: 0.42 }, [
  ['table_coffee', 'Столик для журналов и ног', 130, [oak, walnut]],
  ['table_coffee_glass', 'Столик, об который стукаются', 420, [ebony, oak], { env: 2 }],
  ['table_trunk', 'Сундук, прикинувшийся столиком', 560, [walnut, brass], { env: 3 }],
]);
rows('surface', 'study', wide, { desk: true, surface: 0.74 }, [
  ['desk', 'Письменный стол', 260, [pine, oak]],
  ['desk_lux', 'Стол, за которым молчат', 1200, [walnut, walnut], { env: 3, surface: 0.76 }],
  ['desk_cheap', 'Столик под компьютер', 80, [birch, birch], { size: one, surface: 0.74 }],
  ['desk_school', 'Парта с надписью «Лёва»', 110, [birch, iron], { size: one, surface: 0.72, rooms: ['kids'] }],
]);
rows('kitchen', 'kitchen', one, { counter: true, surface: 0.9 }, [
  ['counter_cheap', 'Тумба, купленная на глаз', 90, [cream, sand], { surface: 0.88 }],
  ['counter', 'Кухонная тумба', 170, [oak, white]],
  ['counter_stone', 'Тумба под мрамор', 420, [enamel, ebony], { env: 1, surface: 0.92 }],
  ['counter_island', 'Остров посреди кухни', 480, [enamel, navy], { env: 2, surface: 0.92 }],
  [
    'bar',
    'Стойка «Только по праздникам»',
    760,
    [walnut, ebony],
    { env: 2, surface: 1.06, counter: false, acts: ['pour_drink'] },
  ],
]);
rows('surface', 'bedroom', one, { surface: 0.99, acts: ['change_outfit'] }, [
  ['dresser', 'Комод', 210, [pine, oak]],
  ['dresser_wide', 'Комод двойной, ключ один', 480, [walnut, walnut], { size: wide, env: 1, surface: 0.82 }],
  ['vanity', 'Столик с зеркалом', 360, [cream, brass], { env: 2, acts: ['preen', 'change_outfit'], surface: 0.74 }],
]);
rows('surface', 'bedroom', wide, { acts: ['change_outfit'] }, [
  ['wardrobe', 'Шкаф, где ничего нет надеть', 390, [oak, walnut]],
  ['wardrobe_lux', 'Шкаф с зеркалом и мнением', 1100, [ebony, brass], { env: 2 }],
]);
rows('hobby', 'living study', one, { acts: ['read_book', 'study_skill'], skill: 'all' }, [
  ['shelf_cheap', 'Полка с чужими книгами', 120, [pine, pine]],
  ['shelf', 'Книжный шкаф', 280, [oak, oak], { env: 1 }],
  ['shelf_wide', 'Шкаф прочитанного', 520, [walnut, walnut], { size: wide, env: 1 }],
  ['shelf_lux', 'Библиотека в метр', 1300, [ebony, brass], { size: wide, env: 4 }],
]);

rows('kitchen', 'kitchen', one, { fridge: true, acts: ['quick_meal', 'cook_meal', 'leftovers', 'snack'] }, [
  ['fridge_cheap', 'Холодильник «Гудок»', 320, [enamel, steel], { breaks: 0.02 }],
  ['fridge', 'Холодильник с магнитиками', 600, [enamel, steel], { env: 1 }],
  ['fridge_lux', 'Холодильник, который показывают', 1900, [steel, iron], { env: 3 }],
]);
rows('kitchen', 'kitchen', one, { acts: ['cook_meal'] }, [
  ['stove_cheap', 'Плита «Спичка»', 280, [enamel, iron], { stove: 1, breaks: 0.02 }],
  ['stove', 'Плита', 560, [cream, black], { stove: 1 }],
  ['stove_lux', 'Плита, которая знает сама', 1600, [steel, black], { stove: 2, env: 2 }],
]);
rows('kitchen', 'kitchen', one, {}, [
  [
    'dishwasher',
    'Посудомойка',
    480,
    [enamel, oak],
    { dishwasher: true, surface: 0.9, counter: true, breaks: 0.03, acts: ['run_dishwasher'] },
  ],
  [
    'washer',
    'Стиральная машина с характером',
    420,
    [enamel, blue],
    { surface: 0.9, breaks: 0.04, acts: ['laundry'], rooms: ['bath', 'kitchen'] },
  ],
  ['trash_kitchen', 'Ведро', 30, [steel, black], { acts: ['empty_trash'] }],
  ['wine_rack', 'Полка с вином «На случай»', 540, [walnut, walnut], { env: 2, acts: ['pour_drink'] }],
]);
rows('plumbing', 'kitchen', one, { sink: true, acts: ['wash_hands'] }, [
  ['sink_kitchen', 'Кухонная мойка', 240, [cream, white], { breaks: 0.015 }],
  ['sink_kitchen_lux', 'Мойка с латунью', 680, [enamel, ebony], { env: 2 }],
]);
rows('kitchen', 'kitchen', one, { place: 'surface' }, [
  ['microwave', 'Микроволновка', 180, [enamel, iron], { acts: ['heat_food'], breaks: 0.01 }],
  ['coffee_maker', 'Кофеварка', 85, [black, red], { acts: ['make_coffee'] }],
  ['samovar', 'Самовар для серьёзного разговора', 420, [brass, brass], { env: 2, acts: ['make_tea'] }],
  ['toaster', 'Тостер', 55, [steel, black], { acts: ['make_toast'], breaks: 0.02 }],
  ['blender', 'Блендер «Соседи проснулись»', 95, [red, black], { acts: ['make_juice'] }],
  ['bread_box', 'Хлебница', 40, [pine, brass], { acts: ['snack_bread'] }],
  ['fruit_bowl', 'Ваза с фруктами, один восковой', 35, [cream, cream], { env: 1, acts: ['eat_fruit'] }],
]);
rows('kitchen', 'kitchen', one, { place: 'wall' }, [
  ['cupboard', 'Навесной шкафчик', 110, [white, steel]],
  ['cupboard_glass', 'Шкафчик для сервиза', 260, [oak, brass], { env: 1 }],
  ['hood', 'Вытяжка', 230, [steel, iron], { env: 1 }],
]);

rows('plumbing', 'bath', one, { acts: ['use_toilet', 'scrub'], breaks: 0.02 }, [
  ['toilet', 'Унитаз', 230, [enamel, steel]],
  ['toilet_lux', 'Унитаз с колоннами', 1400, [cream, brass], { env: 3, breaks: 0.008 }],
]);
rows('plumbing', 'bath', one, { acts: ['take_shower'], breaks: 0.02 }, [
  ['shower', 'Душ', 480, [teal, steel]],
  ['shower_lux', 'Душ «Тропики»', 1500, [cream, steel], { env: 2, breaks: 0.01 }],
]);
rows('plumbing', 'bath', wide, { acts: ['take_bath'], breaks: 0.01 }, [
  ['bathtub', 'Ванна', 520, [enamel, steel]],
  ['bathtub_claw', 'Ванна на лапах', 1300, [enamel, brass], { env: 3 }],
  ['bathtub_lux', 'Ванна с пеной по пятницам', 2100, [pink, brass], { env: 4 }],
]);
rows('plumbing', 'bath', one, { sink: true, acts: ['wash_hands', 'brush_teeth'], breaks: 0.01 }, [
  ['sink_bath', 'Раковина', 150, [enamel, steel]],
  ['sink_vanity', 'Раковина с тумбой', 480, [cream, oak], { env: 2 }],
]);
rows('decor', 'bath', one, {}, [
  ['towel_rack', 'Полотенце «Не трогать»', 40, [pink, steel], { place: 'wall', env: 1 }],
  ['mop_bucket', 'Швабра', 15, [blue, cream], { acts: ['mop_around'], block: false }],
]);

rows('tech', 'living', one, { tv: 1, acts: ['watch_tv'], breaks: 0.012 }, [
  ['tv_cheap', 'Телевизор с плоскогубцами', 150, [oak, black], { tv: 1, breaks: 0.03 }],
  ['tv', 'Телевизор', 460, [black, walnut], { tv: 2 }],
  ['tv_big', 'Большой телевизор', 1250, [black, ebony], { tv: 3, size: wide, env: 1 }],
  ['tv_lux', 'Домашний театр без вешалки', 3800, [black, walnut], { tv: 4, size: wide, env: 3, breaks: 0.005 }],
]);
rows('tech', 'living kitchen', one, { place: 'surface' }, [
  ['tv_small', 'Телевизор кухонный', 120, [enamel, black], { tv: 1, acts: ['watch_tv'], breaks: 0.02 }],
  ['radio', 'Приёмник', 60, [walnut, brass], { stereo: 0.9, acts: ['listen', 'dance'] }],
  ['stereo_cheap', 'Магнитофон', 110, [black, blue], { stereo: 1, acts: ['listen', 'dance'], breaks: 0.01 }],
  ['phone', 'Телефон с длинным шнуром', 40, [red, cream], { acts: ['phone_call'] }],
  ['alarm_clock', 'Будильник «Вставай»', 25, [red, brass], { acts: ['wind_clock'], rooms: ['bedroom'] }],
  ['console', 'Игровая приставка', 210, [iron, red], { acts: ['play_console'], breaks: 0.01 }],
]);
rows('tech', 'living', one, { acts: ['listen', 'dance'] }, [
  ['stereo', 'Музыкальный центр', 540, [walnut, black], { stereo: 1.2 }],
  ['stereo_lux', 'Колонки, о которых знают соседи', 1900, [ebony, steel], { stereo: 1.5, env: 2 }],
  ['jukebox', 'Автомат с песнями', 1600, [red, navy], { stereo: 1.3, env: 3 }],
]);
rows(
  'tech',
  'study',
  one,
  { place: 'surface', acts: ['play_games', 'chat_online', 'write_novel', 'find_job'], breaks: 0.008 },
  [
    ['computer_cheap', 'Компьютер «Бит»', 700, [cream, cream], { computer: 1, breaks: 0.02 }],
    ['computer', 'Компьютер', 1100, [cream, iron], { computer: 1 }],
    ['computer_lux', 'Компьютер, чёрный', 2600, [black, black], { computer: 2, env: 1 }],
  ],
);
rows('tech', 'living', one, {}, [
  [
    'burglar_alarm',
    'Сигнализация от воров',
    280,
    [enamel, iron],
    { place: 'wall', alarm: 'burglar', acts: ['test_alarm'] },
  ],
  ['smoke_alarm', 'Датчик дыма', 90, [enamel, red], { place: 'ceiling', alarm: 'fire', rooms: ['kitchen'] }],
  ['slot_machine', 'Однорукий приятель', 850, [wine, red], { acts: ['play_slots'] }],
  ['pinball', 'Автомат с шариком', 1200, [navy, red], { acts: ['play_pinball'], env: 1 }],
]);

rows('hobby', 'study', one, {}, [
  ['easel', 'Мольберт', 220, [pine, pine], { acts: ['paint'], skill: 'painting' }],
  ['guitar', 'Гитара', 320, [pine, ebony], { acts: ['play_guitar'], skill: 'music', env: 1 }],
  [
    'piano',
    'Пианино, подъём без лифта',
    1900,
    [walnut, ebony],
    { size: wide, acts: ['play_piano'], skill: 'music', env: 3 },
  ],
  ['piano_grand', 'Рояль', 6800, [black, enamel], { size: square, acts: ['play_piano'], skill: 'music', env: 7 }],
  ['drums', 'Барабаны. Мы предупреждали', 780, [red, brass], { acts: ['play_drums'], skill: 'music' }],
  [
    'chess',
    'Шахматы с двумя табуретами',
    380,
    [walnut, oak],
    { acts: ['play_chess'], skill: 'logic', env: 1, size: [3, 1] },
  ],
  [
    'telescope',
    'Телескоп (для звёзд)',
    640,
    [navy, brass],
    { acts: ['stargaze'], skill: 'logic', env: 1, rooms: ['study', 'yard'] },
  ],
  ['workbench', 'Верстак', 460, [pine, oak], { size: wide, acts: ['tinker'], skill: 'handiness' }],
  ['sewing', 'Швейная машинка', 340, [pine, iron], { acts: ['sew'], skill: 'handiness' }],
  ['potter_wheel', 'Гончарный круг', 520, [oak, '#b8603a'], { acts: ['make_pot'], skill: 'painting' }],
  [
    'treadmill',
    'Беговая дорожка, она же вешалка',
    980,
    [iron, steel],
    { size: deep, acts: ['treadmill'], breaks: 0.02, skill: 'athletic' },
  ],
  ['weights', 'Штанга', 720, [black, iron], { size: deep, acts: ['lift_weights'], skill: 'athletic' }],
  ['punch_bag', 'Груша с лицом начальника', 260, [wine, black], { acts: ['punch'], skill: 'athletic' }],
  [
    'pool_table',
    'Бильярд',
    2400,
    [walnut, '#2a8a52'],
    { size: [3, 2], acts: ['play_billiards'], env: 3, rooms: ['living'] },
  ],
  ['dartboard', 'Дартс', 80, [ebony, ebony], { place: 'wall', acts: ['play_darts'], rooms: ['living'] }],
  ['aquarium', 'Аквариум', 420, [walnut, '#4a9ac8'], { acts: ['watch_fish'], env: 3, rooms: ['living'] }],
  ['bird_cage', 'Попугай, который всё слышал', 480, [brass, green], { acts: ['talk_bird'], env: 2, rooms: ['living'] }],
  [
    'typewriter',
    'Печатная машинка',
    180,
    [iron, black],
    { place: 'surface', acts: ['type_letter'], skill: 'writing', env: 1 },
  ],
  [
    'crystal_ball',
    'Хрустальный шар, б/у',
    690,
    [ebony, '#a8c8f0'],
    { place: 'surface', acts: ['tell_fortune'], env: 2 },
  ],
  ['globe', 'Глобус, где мы с краю', 240, [blue, walnut], { acts: ['spin_globe'], skill: 'logic', env: 2 }],
  [
    'sewing_basket',
    'Корзинка с клубками',
    45,
    [sand, green],
    { place: 'surface', acts: ['knit'], skill: 'handiness', rooms: ['living'] },
  ],
  ['ironing', 'Гладильная доска', 60, [cream, blue], { size: wide, acts: ['iron_clothes'], rooms: ['bedroom'] }],
]);
rows('kids', 'kids', one, { acts: ['play_toys'] }, [
  ['toybox', 'Ящик с игрушками', 90, [blue, orange]],
  ['toy', 'Мишка Потап', 30, ['#a8703a', cream], { block: false }],
  ['dollhouse', 'Кукольный дом, внутри ссорятся', 180, [pink, blue], { env: 1 }],
  ['playpen_mat', 'Коврик с мячиком', 60, [sand, red], { block: false }],
  ['rocking_horse', 'Лошадка', 140, [pine, red], { acts: ['ride_horse'], env: 1 }],
  ['train_set', 'Железная дорога (папина)', 460, [red, oak], { size: wide, acts: ['play_train'], env: 1 }],
]);

rows('light', 'living bedroom', one, { light: 1, acts: ['toggle_light'] }, [
  ['lamp_floor', 'Торшер', 90, [sand, iron]],
  ['lamp_fringe', 'Торшер с бахромой', 240, [wine, oak], { env: 1 }],
  ['lamp_arc', 'Лампа дугой', 420, [steel, steel], { env: 2, light: 1.2 }],
  ['lamp_paper', 'Бумажный светильник', 110, [cream, ebony], { env: 1 }],
]);
rows('light', 'living bedroom study', one, { light: 0.7, place: 'surface', acts: ['toggle_light'] }, [
  ['lamp_table', 'Лампа настольная', 50, [cream, blue]],
  ['lamp_desk', 'Лампа для уроков', 45, [green, steel]],
  ['lamp_mushroom', 'Гриб-ночник', 70, [red, cream], { rooms: ['kids'], env: 1 }],
  ['lamp_lava', 'Лампа с пузырями', 120, [violet, steel], { env: 1 }],
  ['candles', 'Свечи на чёрный день', 60, [cream, brass], { env: 1 }],
]);
rows('light', 'living kitchen bath bedroom', one, { light: 1.2, place: 'ceiling' }, [
  ['ceil_bulb', 'Лампочка. Временно', 15, [cream, iron]],
  ['ceil_shade', 'Люстра', 80, [cream, iron]],
  ['ceil_globe', 'Шар матовый', 120, [enamel, steel], { env: 1 }],
  ['ceil_chandelier', 'Люстра, которую моют раз в год', 940, [enamel, brass], { env: 5, light: 1.6 }],
  ['ceil_fan', 'Вентилятор с лампой', 260, [oak, brass], { env: 1 }],
  ['ceil_stars', 'Звёзды под потолком', 180, [brass, steel], { env: 2, rooms: ['kids'] }],
]);
rows('light', 'living', one, { light: 0.7, place: 'wall', acts: ['toggle_light'] }, [
  ['wall_sconce', 'Бра', 60, [cream, brass]],
  ['wall_neon', 'Неоновое сердце', 320, [red, pink], { env: 2 }],
  ['fairy_lights', 'Гирлянда. Круглый год', 35, [orange, red], { env: 1 }],
]);

const art: More = { place: 'wall', acts: ['view_art'] };
rows('decor', 'living bedroom study', one, art, [
  ['painting_field', '«Поле, куда мы не поехали»', 120, [oak], { env: 1 }],
  ['painting_lake', '«Озеро до дачников»', 260, [walnut], { env: 2 }],
  ['painting_dusk', '«Закат над Даскмедоу»', 380, [brass], { env: 3 }],
  ['painting_night', '«Ночь, кто-то не спит»', 540, [ebony], { env: 3 }],
  ['painting_house', '«Дом с красной крышей»', 180, [pine], { env: 2 }],
  ['painting_fruit', '«Фрукты, потом съеденные»', 95, [oak], { env: 1, rooms: ['kitchen'] }],
  ['painting_jug', '«Кувшин брата»', 150, [walnut], { env: 1, rooms: ['kitchen'] }],
  ['painting_feast', '«Гости ушли»', 640, [brass], { env: 4 }],
  ['painting_squares', '«Квадраты. Без названия»', 900, [ebony], { env: 4 }],
  ['painting_lines', '«Линии. С названием»', 700, [iron], { env: 3 }],
  ['painting_spots', '«Дочка так же может»', 2200, [enamel], { env: 7 }],
  ['painting_aunt', 'Портрет тёти, не нашей', 310, [walnut], { env: 2 }],
  ['painting_uncle', 'Портрет дяди до всего этого', 330, [ebony], { env: 2 }],
  ['painting_founder', 'Основатель города с рулеткой', 1200, [brass], { env: 5 }],
  ['poster', 'Плакат', 15, [red], { env: 1, rooms: ['kids'] }],
  ['map_wall', 'Карта мест, где не были', 130, [oak], { env: 1 }],
  ['tapestry', 'Олень на стене', 220, [wine, brass], { env: 2 }],
  ['fish_trophy', 'Рыба. Больше была', 260, [oak, teal], { env: 2 }],
  ['antlers', 'Рога, подарок', 190, [oak, sand], { env: 1 }],
]);
rows('decor', 'living bedroom', one, { place: 'wall' }, [
  ['calendar', 'Календарь с чужим днём рождения', 10, [cream], { acts: ['check_calendar'], rooms: ['kitchen'] }],
  ['mirror', 'Зеркало', 90, [brass], { env: 1, acts: ['practice_speech', 'preen'], rooms: ['bath', 'bedroom'] }],
  ['clock_wall', 'Часы, спешат', 45, [red], { env: 1 }],
  ['clock_cuckoo', 'Часы с кукушкой', 280, [walnut, wine], { env: 2, acts: ['wind_clock'] }],
  ['curtain', 'Штора', 60, [wine, brass], { env: 1, acts: ['peek'] }],
  ['curtain_floral', 'Штора, купленная после', 95, [cream, brass], { env: 2, acts: ['peek'] }],
  ['curtain_stripe', 'Штора в полоску', 70, [blue, steel], { env: 1, acts: ['peek'] }],
  ['shelf_wall', 'Полочка с тремя книгами', 50, [oak, blue], { env: 1 }],
]);
rows('decor', 'living', one, {}, [
  ['mirror_full', 'Зеркало в рост', 260, [walnut], { env: 2, acts: ['practice_speech', 'preen'], rooms: ['bedroom'] }],
  ['clock_grand', 'Часы с боем. Бьют', 1400, [walnut, brass], { env: 4, acts: ['wind_clock'] }],
  ['plant_ficus', 'Фикус Аркадий', 90, ['#b8603a', '#4a8a3a'], { env: 2, plant: true, acts: ['water_plant'] }],
  ['plant_big', 'Пальма из конторы', 150, ['#b8603a', '#4a8a3a'], { env: 2, plant: true, acts: ['water_plant'] }],
  [
    'plant_monstera',
    'Монстера, растёт на запад',
    190,
    [enamel, '#3a7a3a'],
    { env: 3, plant: true, acts: ['water_plant'] },
  ],
  ['cactus', 'Кактус для занятых', 40, ['#b8603a', '#5a8a4a'], { env: 1, plant: true, acts: ['water_plant'] }],
  ['vase', 'Ваза, не дышать', 820, [blue, brass], { env: 4, acts: ['view_art'] }],
  ['sculpture', '«Композиция №5»', 1100, [steel, cream], { env: 5, acts: ['view_art'] }],
  ['statue_girl', 'Девушка с вазой', 1500, [cream, cream], { env: 6, acts: ['view_art'], rooms: ['living', 'yard'] }],
  ['sculpture_ring', '«Кольцо, вернули»', 1900, [brass, iron], { env: 6, acts: ['view_art'] }],
  ['knight', 'Рыцарь в прихожей', 1700, [steel, red], { env: 5, acts: ['view_art'] }],
  ['fireplace', 'Камин', 1300, [wine, cream], { size: wide, env: 4, acts: ['light_fire', 'warm_up'], light: 0.6 }],
  ['screen_folding', 'Ширма, за которой слышно', 360, [sand, ebony], { size: wide, env: 2, rooms: ['bedroom'] }],
  ['coat_rack', 'Вешалка с чужим плащом', 70, [oak, blue], { env: 1, acts: ['change_outfit'] }],
  ['umbrella_stand', 'Подставка под зонты', 35, [brass, wine], { env: 1 }],
  ['boxes', 'Коробки «Кухня», «Разное», «Не открывать»', 5, ['#b8905a', '#e0d0a0'], { acts: ['unpack'] }],
]);
rows('decor', 'living bedroom kitchen', one, { place: 'surface', env: 1 }, [
  ['plant_small', 'Хлорофитум. Отдали', 20, ['#b8603a', '#6aa04a'], { plant: true, acts: ['water_plant'] }],
  ['violets', 'Фиалки тёти Раи', 30, [cream, violet], { plant: true, acts: ['water_plant'] }],
  ['flowers', 'Букет без записки', 45, [steel, red], { env: 2, acts: ['smell_flowers'] }],
  ['flowers_lux', 'Букет с запиской', 180, [blue, pink], { env: 4, acts: ['smell_flowers'] }],
  ['knick_knacks', 'Семь слоников', 50, [cream, steel]],
  ['photo', 'Фото, где все моргнули', 25, [brass], { acts: ['look_photo'] }],
  ['trophy', 'Кубок за участие', 70, [brass, ebony], { acts: ['look_photo'] }],
  ['ship_bottle', 'Корабль, который не вынуть', 140, [oak, cream], { env: 2 }],
]);
rows('decor', 'living bedroom', wide, { place: 'rug', env: 1, block: false }, [
  ['rug_small', 'Коврик', 80, [wine, cream]],
  ['rug_big', 'Ковёр с историей', 420, [wine, brass], { size: [3, 2], env: 3 }],
  ['rug_stripe', 'Половик', 40, [blue, cream]],
  ['rug_plain', 'Ковёр, на котором всё видно', 180, [sand, cream], { size: [3, 2] }],
  ['rug_floral', 'Ковёр «Луг»', 260, [green, cream], { size: [3, 2], env: 2 }],
  ['rug_round', 'Круглый ковёр', 160, [teal, cream], { size: square, env: 2 }],
  ['rug_kids', 'Ковёр с дорогами', 90, [green, cream], { size: square, rooms: ['kids'], acts: ['play_toys'] }],
  ['rug_bear', 'Медведь. Искусственный, мы проверяли', 640, ['#6a4a32', ebony], { env: 3 }],
  ['doormat', 'Коврик «Ноги!»', 15, [sand, sand], { size: one }],
]);

const tree: More = { tree: true, place: 'floor', acts: [] };
rows('garden', 'yard', one, tree, [
  ['tree_oak', 'Дуб', 280, [oak, '#4a7a32'], { env: 2, acts: ['climb_tree'] }],
  ['tree_maple', 'Клён', 220, [oak, '#8a9a3a'], { env: 2 }],
  ['tree_birch', 'Берёза', 190, [white, '#7aa84a'], { env: 2, acts: ['hug_tree'] }],
  ['tree_apple', 'Яблоня, ветка наша', 260, ['#c83a2a', '#5a8a3a'], { env: 2, acts: ['pick_apple'] }],
  ['tree_pine', 'Ёлка', 180, [oak, '#2f5f3a'], { env: 1 }],
  ['tree_palm', 'Пальма', 340, [oak, '#4f8f3f'], { env: 2 }],
  ['tree_willow', 'Ива над чем-нибудь', 380, [oak, '#7a9f4a'], { env: 3 }],
]);
rows('garden', 'yard', one, { env: 1 }, [
  ['bush', 'Куст', 30, [green, '#4a7a3a']],
  ['bush_rose', 'Розы, не рвать', 90, [red, '#3f6f35'], { env: 2, acts: ['smell_flowers'] }],
  ['hedge', 'Изгородь от взглядов', 45, [green, '#3a6a34']],
  ['flowerbed', 'Клумба', 70, [orange, oak], { env: 2, acts: ['water_garden'] }],
  ['sunflowers', 'Подсолнухи', 55, ['#f0c030', '#5a8a3a'], { env: 2 }],
  ['gnome', 'Гном. Вчера стоял левее', 40, [red, blue], { acts: ['kick_gnome'] }],
  ['flamingo', 'Фламинго', 25, [pink, iron], { acts: ['kick_gnome'] }],
  ['birdbath', 'Купальня для птиц', 140, [cream, blue], { env: 2, acts: ['watch_birds'] }],
  ['fountain_small', 'Фонтанчик', 780, [cream, '#6ab0d8'], { env: 4, acts: ['wish_coin'] }],
  ['fountain', 'Городской фонтан', 4800, [cream, '#6ab0d8'], { size: [3, 3], env: 8, acts: ['wish_coin'] }],
  ['well', 'Колодец желаний', 950, [steel, wine], { env: 4, acts: ['wish_coin'] }],
  ['garden_lamp', 'Фонарик у дорожки', 60, [iron, iron], { light: 0.8 }],
  ['streetlamp', 'Фонарь', 240, [iron, iron], { light: 1.5 }],
  [
    'picnic_table',
    'Стол под яблоней',
    210,
    [pine, oak],
    { size: square, seat: 2, table: true, surface: 0.78, acts: ['sit'] },
  ],
  ['grill', 'Мангал', 260, [red, red], { stove: 1, acts: ['grill_food'] }],
  ['beach_umbrella', 'Зонт от солнца', 80, [red, cream]],
  ['rock', 'Камень с огорода', 10, ['#9a948c'], { acts: ['sit_rock'] }],
  ['doghouse', 'Будка. Собаки нет, есть кот', 110, [oak, wine], { acts: ['call_cat'] }],
  ['hot_tub', 'Горячая бочка', 2800, [oak, '#6ac0e0'], { size: square, env: 3, acts: ['soak'] }],
  ['compost', 'Компост. Подошли ближе', 40, [oak, oak], { acts: ['turn_compost'], env: -1 }],
  ['trash_can', 'Мусорный бак', 45, [steel, iron], { bin: true, acts: ['empty_trash', 'rummage'] }],
  ['mailbox', 'Почтовый ящик', 30, [navy, navy], { acts: ['get_mail'], env: 0 }],
]);
rows('kids', 'yard', square, { env: 1 }, [
  ['swingset', 'Качели на двоих', 380, [red, blue], { size: wide, acts: ['swing'] }],
  ['climber', 'Горка', 640, [blue, red], { acts: ['climb'] }],
  ['sandbox', 'Песочница. Совок чужой', 120, [pine, red], { acts: ['build_castle'], block: false }],
  ['trampoline', 'Батут', 460, [blue, orange], { acts: ['jump'] }],
]);
rows('build', 'yard', one, { build: true }, [
  ['pool_ladder', 'Лесенка в бассейн', 90, [enamel, steel], { poolEdge: true, block: false, acts: ['swim'] }],
  [
    'diving_board',
    'Доска для смелых',
    420,
    [blue, steel],
    { size: deep, build: false, func: 'garden', acts: ['dive'] },
  ],
  ['stairs', 'Лестница', 480, [oak, walnut], { size: [1, 3], stairs: true, acts: ['slide_rail'] }],
  [
    'stairs_open',
    'Лестница, сквозь которую видно',
    620,
    [pine, iron],
    { size: [1, 3], stairs: true, env: 1, acts: ['slide_rail'] },
  ],
  ['elevator', 'Лифт', 3200, [steel, brass], { elevator: true }],
  ['column', 'Колонна', 240, [cream], { env: 2, build: false, func: 'decor' }],
  ['column_brass', 'Колонна для выскочек', 560, [brass], { env: 3, build: false, func: 'decor' }],
]);
rows('decor', 'yard', one, { hidden: true }, [
  ['tombstone', 'Камень с именем', 0, [steel, iron], { acts: ['read_epitaph', 'mourn'] }],
  ['mausoleum', 'Склеп основателя', 0, [cream, steel], { size: [3, 3], acts: ['explore_crypt'] }],
  ['lighthouse', 'Маяк', 0, [enamel, red], { size: [3, 3], acts: ['climb_lighthouse'] }],
  ['lifeguard', 'Вышка спасателя', 0, [oak, red], { size: square, acts: ['look_sea'] }],
  ['park_grill', 'Общий мангал', 0, [iron, iron], { stove: 1, acts: ['grill_food'] }],
  ['drink_fountain', 'Питьевой фонтанчик', 0, [steel, steel], { acts: ['drink_water'] }],
  ['toilet_privy', 'Будочка с сердечком', 0, [pine, wine], { acts: ['use_toilet'] }],
  ['boat', 'Лодка «Раиса»', 0, [white, oak], { size: [1, 2], water: true }],
  ['hydrant', 'Гидрант', 0, [red], {}],
  ['cat', 'Кот. Ничей', 0, ['#b8783c', '#4a6a9a'], { block: false, env: 3, acts: ['stroke_cat'] }],
  ['phone_booth', 'Телефонная будка', 0, [red], { acts: ['phone_call'] }],
  ['newsstand', 'Киоск', 0, [blue, orange], { size: wide, acts: ['buy_paper'] }],
  ['newspaper', 'Газета', 0, [cream], { block: false, acts: ['read_paper', 'find_job'] }],
  ['puddle', 'Лужа', 0, ['#8ab8d8'], { block: false, acts: ['mop'], env: -3 }],
  ['ash', 'Кучка пепла', 0, [iron], { block: false, acts: ['mop'], env: -3 }],
  ['trash_pile', 'Мусор', 0, [sand, blue], { block: false, acts: ['mop'], env: -3 }],
  ['plate', 'Тарелка', 0, [cream], { place: 'surface', acts: ['eat_plate', 'wash_dishes'] }],
  [
    'platter',
    'Блюдо',
    0,
    [cream],
    { place: 'surface', acts: ['serve_plate', 'call_to_meal', 'put_away', 'wash_dishes'] },
  ],
  ['fire', 'Пожар', 0, [red], { block: false, acts: ['extinguish'], light: 1.4 }],
  ['plant_garden', 'Грядка', 0, [oak], { block: false, acts: ['tend_plant', 'harvest', 'clear_plot'], env: 1 }],
  ['collectible', 'Что-то блестит', 0, [red], { block: false, acts: ['collect'] }],
  ['painting_own', 'Картина, своя', 0, [oak], { place: 'wall', acts: ['view_art'], env: 2 }],
  ['teleporter', 'Кабина «Туда и обратно»', 0, [steel, '#6ae0e8'], { acts: ['teleport'], env: 1, light: 0.6 }],
]);
OBJECTS.desk_cheap!.surface = 0.74;

const house = (name: string, rabbit: Building, more: More = {}): ObjectDef =>
  def(name, 0, [11, 8], 'build', 'yard', { hidden: true, acts: ['go_in'], rabbit, ...more });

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

export const OBJECT_KEYS = Object.keys(OBJECTS);
/** Small litter that belongs to nobody. */
export const CLUTTER: ReadonlySet<string> = new Set(['plate', 'platter', 'newspaper', 'puddle', 'ash', 'trash_pile']);

/** Every key whose shape nobody has made; a building makes its own. */
export const shapeless = (): string[] =>
  OBJECT_KEYS.filter((key) => !OBJECTS[key]!.rabbit && !(OBJECTS[key]!.model ?? key in furniture));
