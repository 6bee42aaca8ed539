/*
 * Builds the catalogue of things that can stand in a house, a yard or a street, keyed by id. One
 * long text table holds a row for each kind; `kindOf` turns a row into an object, reading fixed
 * columns by position and optional properties from a comma-separated column of marks. KINDS
 * gathers the results once, when the module loads, and its entries are shared, so they describe a
 * kind and not a single piece of furniture. Whoever adds a column has to change the table and the
 * destructuring in `kindOf` together.
 */
import { rows } from '../rules/core.ts';

/**
 * Everything known about one kind of thing. Properties that come from marks are filled in with a
 * default when the mark is absent, so no field is ever undefined: seat and light become 0, seats
 * becomes 1, and the flags become false.
 */
interface Kind {
  /**
   * Unique in the table and used as the key in KINDS. The lists in loved.ts name things by this
   * id, so renaming one here means renaming it there. Do not mix it up with `base`, since the same
   * word can be both: the id `sink` is a kitchen sink with base `kitchen_sink`, while the base
   * `sink` belongs to `basin` and `basin_lux`.
   */
  id: string;
  /**
   * The name for display, in Russian. Several kinds may share a base or a shape and differ by
   * name, colours and price, as `armchair` and `armchair_red` do.
   */
  name: string;
  /** What it is to whoever uses it: all beds are `bed`. */
  base: string;
  /**
   * First number of the size column, in whole cells from 1 to 4. The swaps in CHOSEN in loved.ts
   * count on both kinds being equally large: `coffee` and `trunk` are both 2 by 1, `bed_lux` and
   * `bed_round` both 2 by 2. Changing the size of one calls for a look at its partner.
   */
  w: number;
  /**
   * Second number of the size column. The order matters: a bed is `1 2`, one wide and two deep,
   * while a sofa is `2 1`.
   */
  d: number;
  /**
   * A whole number in the table, from 5 for the boxes to 12000 for the bus.
   */
  price: number;
  /** Its shape in the family's kit, and its two colours. */
  shape: string;
  /**
   * Two hex colours in a fixed order, split at the space. Swapping them in a row swaps which part
   * of the shape gets which. Where one colour is enough the table repeats it, as for the stool.
   */
  cols: string[];
  /** The small ad that once brought it into the house. */
  ad: string;
  /** How high one sits or lies on it. */
  seat: number;
  /** A seat for two has two places. */
  seats: number;
  /**
   * Zero for whatever gives no light. The lit kinds range from .3 for the aquarium to 2 for the
   * lighthouse, with an ordinary floor lamp at 1, so this is a strength and not a yes or no.
   */
  light: number;
  /**
   * Set by the bare mark `flat`, which the rugs and the garden bed carry. It says nothing of size:
   * a flat rug still has its full width and depth, such as 3 by 2.
   */
  isFlat: boolean;
  /**
   * Set by the bare mark `hung`, as on pictures, the wall clock, the smoke detector and the
   * sconce. Such a kind still has a size of 1 by 1 in the table. It is independent of the other
   * marks, so the sconce is both hung and lit.
   */
  isHung: boolean;
}

/** Id, name, base, size, price, shape, colours, marks, and what the small ad said. */
const text = `
bed_1|Кровать «Односпальная правда»|bed|1 2|180|bed_single|#8a5a34 #4a78b0|seat=.5|Узкая. Зато вся ваша.
bed_2|Кровать «Полтора»|bed|1 2|240|bed_iron|#4a4a52 #a84848|seat=.5|Скрипит в до мажоре.
bed_kid|Кровать детская|bed|1 2|210|bed_kid|#d05040 #f0d060|seat=.5|Вырос. Просили не плакать.
bed_double|Кровать «Мир»|bed|2 2|420|bed_double|#7a4c2c #5a8a6a|seat=.5,seats=2|Продаём в связи с миром.
bed_old|Кровать бабушкина|bed|2 2|560|bed_double_old|#5a3420 #b87a8a|seat=.55,seats=2|Слышала всё. Молчит.
bed_lux|Кровать «Дирекция»|bed|2 2|980|bed_double_lux|#3a2a24 #c8b070|seat=.5,seats=2|Спят двое, третий завидует.
bed_round|Кровать круглая|bed|2 2|1250|bed_round|#a03050 #e0b0b8|seat=.5,seats=2|Где ноги, решаете сами.
crib|Кроватка|crib|1 1|150|crib|#e8e0d0 #90b8d8|seat=.5|Отдам с бессонницей.
crib_2|Кроватка «Лебедь»|crib|1 1|340|crib_lux|#f0e8e0 #e0a8b8|seat=.5|Качается сама. Почти.
sofa|Диван «Вторник»|sofa|2 1|320|sofa|#b84a3a #4a2c1a|seat=.43,seats=2|С понедельника не тот.
sofa_blue|Диван «Залив»|sofa|2 1|360|sofa|#3f6f9c #3a2a20|seat=.43,seats=2|Под подушками найдено 4 §. Уже нет.
sofa_green|Диван «Тихий»|sofa|2 1|340|sofa_cheap|#5c8a54 #4a3422|seat=.43,seats=2|Пружина одна, но какая.
sofa_floral|Диван в розах|sofa|2 1|420|sofa_floral|#d8b8a0 #6a4430|seat=.43,seats=2|Пчёлы проверяли, ошиблись.
sofa_leather|Диван кожаный|sofa|2 1|780|sofa_leather|#5a3222 #2a1a12|seat=.43,seats=2|Летом не отпускает.
sofa_bed|Диван раскладной|sofa|2 1|260|sofa_futon|#c89a50 #6a4a2a|seat=.4,seats=2|Раскладывается внезапно.
armchair|Кресло «Сводка»|armchair|1 1|190|armchair|#4a7a5a #3a2a1a|seat=.44|Из него не встают до спорта.
armchair_red|Кресло «Передовица»|armchair|1 1|210|armchair|#a83a34 #3a2a1a|seat=.44|Громкое.
armchair_old|Кресло дедово|armchair|1 1|170|armchair_granny|#8a6a44 #4a3220|seat=.44|Дед встал. Продаём.
armchair_lux|Кресло «Редактор»|armchair|1 1|520|armchair_lux|#4a2a2a #b09050|seat=.44|Сидя в нём, хочется вычёркивать.
armchair_bag|Мешок для сидения|armchair|1 1|90|armchair_bag|#d07a30 #a05a20|seat=.3|Сесть просто.
rocking|Качалка|armchair|1 1|230|chair_rocking|#7a5030 #7a5030|seat=.42|Качается, когда никого нет. Торг.
chair|Стул «Рядовой»|chair|1 1|40|chair_wood|#9a6a3c #b08050|seat=.46|Четыре ноги, одна короче.
chair_white|Стул белый|chair|1 1|50|chair_ladder|#e8e4d8 #d0c8b0|seat=.46|Белый, если не присматриваться.
chair_soft|Стул мягкий|chair|1 1|80|chair_soft|#6a4428 #b05a48|seat=.46|Мягкий, но справедливый.
chair_lux|Стул гостевой|chair|1 1|160|chair_lux|#4a2c1c #a88a3c|seat=.46|Хозяева на нём не сидели.
chair_office|Стул на колёсах|chair|1 1|120|chair_office|#3a3a44 #4a6a8a|seat=.47|Уезжает от работы.
stool|Табурет|chair|1 1|18|stool|#a87848 #a87848|seat=.46|Табурет. Что ещё сказать.
bench|Скамейка парковая|bench|2 1|110|bench_park|#4a7a4a #8a5a34|seat=.45,seats=2|Окрашена. Давно.
bench_2|Лавка|bench|2 1|60|bench_wood|#8a6038 #8a6038|seat=.45,seats=2|Выдержит всех, кроме дождя.
lounger|Шезлонг|lounger|1 2|95|sunlounger|#f0ead8 #3a8ac0|seat=.36|Сложить не удалось. Отдаём так.
hammock|Гамак|lounger|1 2|140|hammock|#c8a060 #b8483c|seat=.5|В гамаке нашли соседа. Сосед не входит.
table|Стол кухонный|table|1 1|70|table_square|#a87448 #7a5030||За ним решали. Не решили.
table_round|Стол круглый|table|1 1|110|table_round|#b88850 #6a4428||Углов нет, споры есть.
table_dining|Стол обеденный|table|2 1|180|table_dining|#9a6638 #6a4428||На шесть локтей.
table_cloth|Стол под скатертью|table|2 1|210|table_cloth|#f0e8e0 #7a5030||Скатерть не снимать. Просто не снимать.
table_oak|Стол дубовый|table|2 1|430|table_oak|#5a3820 #3a2414||Внесли вчетвером, вынесем ввосьмером.
table_glass|Стол стеклянный|table|2 1|380|table_glass|#b8d8e0 #8a8a92||Видно, кто чем качает.
coffee|Столик журнальный|coffee_table|2 1|90|table_coffee|#8a5a34 #5a3820||Журнал не прилагается.
coffee_glass|Столик стеклянный|coffee_table|2 1|160|table_coffee_glass|#b8d8e0 #9a9aa2||Коленям известен.
trunk|Сундук-столик|coffee_table|2 1|130|table_trunk|#7a4c2c #b89048||Ключ потерян, внутри что-то есть.
end_table|Тумбочка|end_table|1 1|45|table_end|#9a6a40 #6a4428||Всё, что вы искали, в ней.
nightstand|Тумба ночная|end_table|1 1|60|nightstand|#8a5c38 #b08850||Днём тоже тумба.
desk_cheap|Столик для уроков|desk|1 1|65|desk_cheap|#c09058 #8a6038||Следы таблицы умножения.
counter|Тумба кухонная|counter|1 1|90|counter|#d8d0c0 #b08858||Режут на ней. На ней и видно.
counter_white|Тумба белая|counter|1 1|110|counter_cheap|#e8e8e4 #c8d0d4||Белая до первой свёклы.
counter_stone|Тумба каменная|counter|1 1|240|counter_stone|#8a8a90 #5a3c28||Уронили тарелку. Тумба цела.
sink|Мойка|kitchen_sink|1 1|130|sink_kitchen|#d8d0c0 #b08858||Посуда сама не моется, проверено.
sink_lux|Мойка двойная|kitchen_sink|1 1|310|sink_kitchen_lux|#8a8a90 #5a3c28||Слева «потом», справа «завтра».
fridge|Холодильник «Полюс»|fridge|1 1|350|fridge|#e8ecec #b0b8bc||Гудит то, что вы забыли.
fridge_old|Холодильник старый|fridge|1 1|160|fridge_cheap|#e0dcc8 #a8a898||Морозит, когда хочет.
fridge_lux|Холодильник «Арктика»|fridge|1 1|900|fridge_lux|#8a9298 #5a6268||Внутри светло и одиноко.
stove|Плита «Искра»|stove|1 1|290|stove|#e8e8e8 #5a5a62||Искру даёт. Иногда больше.
stove_old|Плита старая|stove|1 1|120|stove_cheap|#d8d4c0 #6a6a62||Три конфорки из четырёх, и та против.
stove_lux|Плита «Маэстро»|stove|1 1|820|stove_lux|#3a3e44 #b08a40||Готовит лучше вас. Терпит.
dishwasher|Посудомойка|dishwasher|1 1|410|dishwasher|#e0e4e6 #9aa2a8||Сохранила восемь браков.
cupboard|Буфет|cupboard|1 1|150|cupboard|#a87848 #7a5030||Хрусталь слушает.
trash_in|Ведро мусорное|trash|1 1|15|trash_kitchen|#6a7a8a #4a5a6a||Вынесет тот, кто последний.
toilet|Унитаз|toilet|1 1|140|toilet|#f0f0ee #d0d8dc|seat=.42|Место для чтения.
toilet_lux|Унитаз «Собеседник»|toilet|1 1|620|toilet_lux|#2e3238 #c8a850|seat=.44|С подогревом и мнением.
basin|Раковина|sink|1 1|90|sink_bath|#f0f0ee #c8d0d4||Кран течёт в рифму.
basin_lux|Раковина с тумбой|sink|1 1|230|sink_vanity|#e8e4da #7a5030||Двадцать баночек входят, двадцать первая нет.
shower|Душ|shower|1 1|260|shower|#d8e4e8 #8a9aa2||Горячая, холодная, сюрприз.
bath|Ванна|bath|2 1|380|bathtub|#f0f0ee #c8d0d4|seat=.25|Утята в комплекте.
bath_claw|Ванна на лапах|bath|2 1|640|bathtub_claw|#f4f0e8 #b09040|seat=.3|Лапы не трогать.
mirror|Зеркало стенное|mirror|1 1|60|mirror|#c8a050 #ffffff|hung|Показывает, что дали.
mirror_full|Зеркало в рост|mirror|1 1|140|mirror_full|#6a4428 #ffffff||Весь вы, без скидок.
vanity|Трюмо|mirror|1 1|220|vanity|#b88a60 #e0b8b0||Три вас, один другого лучше.
dresser|Комод|dresser|1 1|130|dresser|#a06c40 #7a5030||Носки внизу. Были.
wardrobe|Шкаф|dresser|2 1|240|wardrobe|#8a5c38 #5a3820||Из него выходили по одному.
wardrobe_white|Шкаф белый|dresser|2 1|260|wardrobe|#e8e4d8 #b8b0a0||Скелетов нет, место есть.
shelf|Полка книжная|bookshelf|1 1|120|shelf|#8a5c38 #6a4428||Книга про терпение зачитана на половине.
shelf_wide|Стеллаж|bookshelf|2 1|230|shelf_wide|#7a4c2c #5a3820||Читали до корешков.
shelf_lux|Библиотека|bookshelf|2 1|640|shelf_lux|#4a2c1a #b08a3c||Верхнюю полку никто не видел.
tv|Телевизор «Горизонт»|tv|1 1|260|tv|#3a3a3e #6a4a30||Четыре программы, одна с лицом.
tv_old|Телевизор с характером|tv|1 1|110|tv_cheap|#7a5030 #4a3220||Включается ударом справа.
tv_big|Телевизор во всю стену|tv|2 1|890|tv_big|#2a2a2e #4a3020||Диктор в натуральную величину.
radio|Радиола|stereo|1 1|120|stereo|#6a4228 #b09050||Ловит то, что уже было.
stereo|Музыкальный центр|stereo|1 1|390|stereo_lux|#3a3e46 #8a929a||Соседи знают наизусть.
jukebox|Музыкальный автомат|stereo|1 1|980|jukebox|#b03a30 #e0b040|light=.5|Просит монету и терпения.
computer|Стол с компьютером|computer|2 1|650|desk|#8a5a34 #4a3220|top=computer|Найдёт работу, если вы будете искать.
computer_lux|Компьютер «Профессор»|computer|2 1|1400|desk_lux|#5a3820 #b09050|top=computer_lux|Думает. Просил не мешать.
phone|Телефон на тумбе|phone|1 1|55|table_end|#9a6a40 #6a4428|top=phone|Звонит, когда вы в ванне.
alarm|Сигнализация|alarm|1 1|350|burglar_alarm|#d8d4c8 #c03830|hung|Вор её тоже слышит.
detector|Датчик дыма|detector|1 1|70|smoke_alarm|#f0f0ec #c03830|hung|Любит, когда готовят.
easel|Мольберт|easel|1 1|120|easel|#b08850 #f4f0e4||Холст чист. Совесть тоже.
guitar_stand|Гитара|guitar|1 1|180|guitar|#b8743a #3a2418||Три аккорда внутри, остальные ваши.
piano|Пианино|piano|2 1|760|piano|#4a2c1c #f0ead8||Настройщик плакал и ушёл.
drums|Барабаны|drums|1 1|320|drums|#b83a34 #d8d8dc||Продаёт сосед хозяина.
chess|Столик шахматный|chess|1 1|190|table_square|#6a4428 #e8d8b0|top=chess|Чёрные думают с марта.
telescope|Телескоп|telescope|1 1|420|telescope|#3a4a6a #b09050||Видно Марс и кухню напротив.
treadmill|Дорожка беговая|treadmill|1 2|480|treadmill|#3a3a42 #8a929a||Пробег два километра, все под уклон.
weights|Штанга|weights|2 2|340|weights|#4a4a52 #a8a8b0||Поднимали один раз, ставили долго.
punchbag|Груша боксёрская|punchbag|1 1|210|punch_bag|#8a3a2c #3a2a24||Ни разу не ответила.
aquarium|Аквариум|aquarium|1 1|240|aquarium|#5a3c28 #6ac0d8|light=.3|Рыбы нет. Рыба будет.
workbench|Верстак|workbench|2 1|260|workbench|#a07040 #6a7078||Лишняя деталь осталась от прошлого.
sewing|Машинка швейная|sewing|1 1|180|sewing|#3a2a24 #b08850||Шьёт прямо. Почти.
toybox|Ящик с игрушками|toybox|1 1|60|toybox|#d05a40 #f0c850||Внутри тише, чем кажется.
dollhouse|Кукольный дом|toy|1 1|140|dollhouse|#e08878 #f0e0b0||В нём тоже кто-то живёт.
train|Железная дорога|toy|2 1|220|train_set|#5a8a4a #b03a34||Опозданий нет.
horse|Лошадка|toy|1 1|75|rocking_horse|#b88850 #c04838||Пробег не скручен.
pool|Бильярд|pool_table|3 2|860|pool_table|#2e7a4a #5a3420||Шар №8 найден в супе.
pinball|Автомат «Молния»|pinball|1 1|540|pinball|#3a4a9a #e0b040|light=.4|Рекорд принадлежит тёще.
darts|Дартс|darts|1 1|45|dartboard|#3a2a20 #e0d8c0|hung|Стена вокруг продаётся отдельно.
fireplace|Камин|fireplace|2 1|720|fireplace|#9a8a7a #5a3c28|light=.8|Дрова из забора. Забор не наш.
plant|Фикус|plant|1 1|55|plant_ficus|#8a5a3c #4a8a44||Цветёт назло.
plant_big|Монстера|plant|1 1|95|plant_monstera|#c8c0b0 #3a7a44||Заняла угол, просит второй.
plant_small|Фиалка|plant|1 1|20|plant_small|#b06a44 #5a9a50||Отвечает, если с ней говорить.
cactus|Кактус|plant|1 1|30|cactus|#b06a44 #5a8a54||Пережил трёх хозяев.
flowers|Ваза с цветами|plant|1 1|40|vase|#5a8ab0 #d06a80||Извинения прилагаются.
lamp|Торшер|lamp|1 1|50|lamp_floor|#e0c890 #5a3a22|light=1|Светит в сторону правды.
lamp_red|Торшер с бахромой|lamp|1 1|85|lamp_fringe|#c05a4a #7a5a30|light=1|Моль переехала вместе.
lamp_arc|Лампа дугой|lamp|1 1|170|lamp_arc|#d8d8d8 #8a8a90|light=1.1|Об неё стукались приличные люди.
lamp_paper|Фонарь бумажный|lamp|1 1|45|lamp_paper|#f4ecd8 #8a7a5a|light=.9|Не чихать.
sconce|Бра|lamp|1 1|35|wall_sconce|#e8c880 #7a5a30|hung,light=.7|Вид сбоку лучше.
rug|Ковёр красный|rug|3 2|110|rug_big|#b8503c #e0c890|flat|Под ним ничего. Мы смотрели.
rug_blue|Ковёр синий|rug|3 2|120|rug_plain|#4a6a9a #c8d0d8|flat|Пятно закрыто столом.
rug_small|Дорожка|rug|2 1|45|rug_small|#a84a3c #e0c890|flat|Ведёт от дивана к дивану.
rug_floral|Ковёр с цветами|rug|3 2|140|rug_floral|#8a9a6a #e0b8a0|flat|Поливать не надо. Кто полил?
rug_kids|Коврик с дорогами|rug|2 2|60|rug_kids|#6ab0d0 #f0d060|flat|Движение левостороннее, если лечь.
rug_round|Коврик круглый|rug|2 2|70|rug_round|#c8a060 #7a4a34|flat|Закатился сам.
picture_1|Пейзаж «Поле»|picture|1 1|50|painting_field|#b09050 #ffffff|hung|Автор ушёл в поле.
picture_2|Картина «Закат»|picture|1 1|70|painting_dusk|#6a4428 #ffffff|hung|Солнце так и не зашло.
picture_3|Натюрморт|picture|1 1|60|painting_fruit|#8a5c38 #ffffff|hung|Одно яблоко съедено натурщиком.
picture_4|Портрет тёти|picture|1 1|80|painting_aunt|#b09050 #ffffff|hung|Смотрит, сколько вы положили сахара.
picture_5|Картина «Пятна»|picture|1 1|120|painting_spots|#2a2a2e #ffffff|hung|Висела вверх ногами. Или нет.
map_wall|Карта залива|picture|1 1|35|map_wall|#7a5030 #ffffff|hung|Крестик нарисовал внук.
clock|Часы настенные|clock|1 1|45|clock_wall|#b09050 #f4f0e4|hung|Спешат помочь.
clock_tall|Часы напольные|clock|1 1|380|clock_grand|#5a3420 #c8a850||Бьют тринадцать. Привыкли.
coat|Вешалка|coat|1 1|40|coat_rack|#6a4428 #6a4428||Держит чужой зонт с апреля.
boxes|Коробки|boxes|1 1|5|boxes|#b89058 #a07840||Не разобраны принципиально.
column|Колонна|column|1 1|90|column|#e0dcd0 #c8c0b0||Несёт потолок и ответственность.
mailbox|Ящик почтовый|mailbox|1 1|30|mailbox|#3a6ab0 #c8c8cc|out|Счета доходят. Письма думают.
trash|Бак мусорный|trash|1 1|25|trash_can|#5a7a5a #3a4a3a|out|Крышка лязгает в шесть.
grill|Гриль|grill|1 1|150|grill|#3a3a3e #b03a30|out|Запах без выходных.
picnic|Стол садовый|picnic|2 2|120|picnic_table|#9a6a3c #9a6a3c|out,seat=.45,seats=4|Муравьи просят подвинуться.
garden|Грядка|garden|1 1|20|plant_garden|#6a4a30 #4a8a3c|out,flat|Что посадишь, то и полей.
pond|Пруд|pond|3 3|380|pond|#5a8aa0 #8a8a80|out|Дно есть. Проверял зять.
fountain|Фонтан|fountain|3 3|900|fountain|#c8c4b8 #7ab8d0|out|Монеты местные.
fountain_small|Фонтанчик|fountain|1 1|260|fountain_small|#c8c4b8 #7ab8d0|out|Журчит в сторону туалета.
birdbath|Купальня для птиц|birdbath|1 1|70|birdbath|#d0ccc0 #8ac0d8|out|Голуби в шапочках.
swing|Качели|swing|2 2|190|swingset|#c04838 #e0b040|out,seat=.45|Скрип известен трём улицам.
climber|Горка|climber|3 2|260|climber|#d05a40 #4a8ac0|out|Штаны до, штаны после.
sandbox|Песочница|sandbox|2 2|80|sandbox|#b08850 #e8d090|out|Куличи свежие.
trampoline|Батут|trampoline|2 2|310|trampoline|#3a4a6a #2a2a34|out|Виден сосед. Ему виден ты.
hot_tub|Купель|hot_tub|2 2|1500|hot_tub|#8a5c38 #6ac0d8|out,seat=.3,seats=2|Политику в воде не обсуждают.
gnome|Гном садовый|gnome|1 1|25|gnome|#c03a34 #3a6ab0|out|Вчера стоял иначе.
flamingo|Фламинго|gnome|1 1|30|flamingo|#f08aa0 #3a3a3e|out|Улететь не может, стоит.
statue|Статуя с кувшином|statue|1 1|420|statue_girl|#d8d4c8 #d8d4c8|out|Кувшин пуст с открытия.
sculpture|Скульптура «Мысль»|statue|1 1|560|sculpture|#8a929a #b08a40|out|Автор мысль не сообщил.
streetlamp|Фонарь уличный|streetlamp|1 1|150|streetlamp|#2e3a3a #f0e0a0|out,light=1|Горит с семи, если вспомнит.
newsstand|Киоск «Вечерки»|newsstand|2 1|300|newsstand|#3a7a5a #e0dcc8|out|Свежее было утром.
booth|Будка телефонная|booth|1 1|180|phone_booth|#b83a30 #c8d8dc|out|Внутри сухо и много номеров.
hydrant|Гидрант|hydrant|1 1|90|hydrant|#c03a30 #d8d8dc|out|Собаки рекомендуют.
doghouse|Будка|doghouse|1 1|60|doghouse|#a8683c #8a3a2c|out|Сдаётся. Без собаки.
tomb|Камень памятный|tomb|1 1|80|tombstone|#a8a8a0 #8a8a82|out|«Был прав. Теперь уж что».
boat|Лодка|boat|1 2|240|boat|#c8d0d4 #3a6a9a|out|Сухая, поэтому продаём.
umbrella|Зонт пляжный|umbrella|2 2|45|beach_umbrella|#d84a3c #f4f0e4|out|Под ним спорят, чья тень.
lifeguard|Вышка спасателя|lifeguard|2 2|280|lifeguard|#e0dcc8 #c83a30|out|Видно всех, кто не тонет.
lighthouse|Маяк|lighthouse|3 3|5000|lighthouse|#f0ece0 #c03a30|out,light=2|Мигает азбукой: «поужинал».
well|Колодец|well|1 1|210|well|#8a8a82 #7a5030|out|Эхо отвечает вежливее людей.
hedge|Живая изгородь|hedge|1 1|25|hedge|#3f7a3c #3f7a3c|out|Стрижена по характеру.
flowerbed|Клумба|flowerbed|1 1|30|flowerbed|#c85a70 #e0b040|out|Не рвать. Мы всё видим.
sunflowers|Подсолнухи|flowerbed|1 1|25|sunflowers|#e8b830 #5a8a3c|out|Отвернулись от соседей.
m_bush|Куст|tree|1 1|20|bush|#4a8a40 #4a8a40|out|В нём кто-то живёт.
m_rose|Розовый куст|tree|1 1|45|bush_rose|#d05068 #4a8a40|out|Колется по делу.
m_tree|Дуб|tree|1 1|160|tree_oak|#6a4a30 #4a8a3a|out|Сидел в тени весь совет.
m_maple|Клён|tree|1 1|150|tree_maple|#6a4a30 #b8642c|out|Желтеет раньше срока, нервный.
m_birch|Берёза|tree|1 1|130|tree_birch|#e8e4dc #7aa848|out|Светлая личность.
m_pine|Сосна|tree|1 1|120|tree_pine|#5a4030 #2f6a44|out|Иголки круглый год.
m_willow|Ива|tree|1 1|180|tree_willow|#6a5038 #7aa050|out|Плачет. Не спрашивайте.
m_apple|Яблоня|tree|1 1|170|tree_apple|#6a4a30 #5a9a40|out|Яблоки у соседей вкуснее.
m_palm|Пальма в кадке|tree|1 1|240|tree_palm|#8a6a44 #4a9a50|out|Думает, что это юг.
rock|Камень|rock|1 1|10|rock|#8a8a84 #8a8a84|out|Лежит.
car_red|Автомобиль красный|car|2 1|4200|car_sedan|#b8342c #e8e8e8|out|Заводится с третьей молитвы.
car_blue|Автомобиль синий|car|2 1|3900|car_sedan|#345f9c #e8e8e8|out|Одна хозяйка, три столба.
car_wagon|Универсал|car|2 1|4400|car_wagon|#5a7a50 #e0d8c0|out|Влезает всё, кроме бензина.
car_taxi|Такси|car|2 1|4300|car_taxi|#e8b820 #2a2a2e|out|Знает короткую дорогу. Одну.
car_police|Машина полицейская|car|2 1|5200|car_police|#f0f0f0 #2a4a9a|out|Мигает даже в гараже.
car_fire|Машина пожарная|car|3 1|9800|car_fire|#c82a20 #e8e8e8|out|Вода своя.
car_van|Фургон|car|2 1|4800|car_van|#e8e4d8 #c87a30|out|Мебель туда, мебель обратно.
car_bus|Автобус|car|4 1|12000|car_bus|#e0a020 #3a3a3e|out|Не ждёт.
door|Дверь|door|1 1|40|door|#7a4c2c #c8a850|seg|Открывается в обе стороны спора.
`;

/**
 * Makes one Kind from one row. The parameters follow the columns from left to right, so their
 * order here is the format of the table. The exclamation marks only tell the compiler that a
 * column is there; they check nothing at run time, and a row without its size, colours or marks
 * column would fail on `split` while the module loads. An empty marks column is fine as long as
 * its bars are kept, as in the tables and counters. Only the ad may be missing, in which case it
 * becomes an empty string.
 */
const kindOf = ([id, name, base, size, price, shape, cols, marks, ad]: string[]): Kind => {
  // `1 2` gives w 1 and d 2. The default of 1 stands in for a number that is not there, so a lone
  // `2` would mean 2 by 1. It does not help with an empty column, because Number turns an empty
  // string into 0 and the default applies to undefined alone.
  const [w = 1, d = 1] = size!.split(' ').map(Number);
  // Reads the value of a `key=value` mark as text, or undefined if the row has no such mark. The
  // key must open the column or follow a comma and be followed at once by the equals sign, which
  // keeps `seat` apart from `seats`: in `out,seat=.45,seats=4` the first gives '.45' and the
  // second '4'. A value runs up to the next comma, so it cannot contain one. The key goes straight
  // into the pattern, so it should be a plain word.
  const mark = (key: string): string | undefined => new RegExp(`(?:^|,)${key}=([^,]+)`).exec(marks!)?.[1];
  // For marks that are bare words. It compares whole items between commas and not parts of them,
  // so `hung,light=.7` answers true to `hung` and false to `light`; marks with a value have to be
  // read through `mark`. With an empty column the split yields one empty item, which matches no
  // key used here.
  const is = (key: string) => marks!.split(',').includes(key);
  // A `top` mark joins a second shape to the first with a plus sign: the `phone` row, with shape
  // `table_end` and `top=phone`, gets `table_end+phone`. Without the mark the shape stays as
  // written. Defaults are applied before Number, since Number of undefined would be NaN. As seats
  // falls back to 1 even for a fridge, a single place does not prove that one can sit there; look
  // at `seat`, which is 0 for the fridge.
  return {
    id: id!,
    name: name!,
    base: base!,
    w,
    d,
    price: Number(price),
    shape: mark('top') ? `${shape}+${mark('top')}` : shape!,
    cols: cols!.split(' '),
    ad: ad ?? '',
    seat: Number(mark('seat') ?? 0),
    seats: Number(mark('seats') ?? 1),
    light: Number(mark('light') ?? 0),
    isFlat: is('flat'),
    isHung: is('hung'),
  };
};

/**
 * The key is the first column, the same text that `kindOf` stores as the id, so the two agree.
 * Order follows the table, and if an id were repeated the later row would win without any warning.
 * An id that is not in the table gives undefined, although the Record type by itself promises a
 * Kind, so check ids that come from elsewhere. `as const` keeps the pair a tuple of key and value,
 * which lets `fromEntries` infer the type of the values.
 */
export const KINDS: Readonly<Record<string, Kind>> = Object.fromEntries(
  rows(text).map((row) => [row[0]!, kindOf(row)] as const),
);
