/*
 * Turns a compact text table into the item catalogue at load time, then defines the equipment
 * slots, loot tables and crafting recipes that refer to those items by id. A line of text starts
 * from the defaults of its kind, and its marks then override or extend them. Loot rows lead either
 * to a pool of ids or straight to one item, and recipes name ingredients and products the same
 * way. The parts are joined by plain strings, so renaming an item means changing the pools, loot
 * rows, recipes and companion equipment along with it.
 */
import type { Item } from '../rules/types.ts';

/**
 * Defaults shared by items of one sort. `read` copies these fields flat into the item, so a name
 * added here must not clash with one that `read` sets itself, such as `icon` or `price`.
 */
interface Kind {
  type: string;
  /**
   * Missing on things that are not worn, such as potions, gifts and books. Rings say `ring`, which
   * is not itself an entry of `EQUIP_SLOTS`: that list has `ring1` and `ring2`, so code that puts
   * a ring on must choose between them.
   */
  slot?: string;
  /**
   * Given for weapons alone; shields, armour and accessories leave it undefined rather than 0.
   */
  hands?: number;
  /**
   * Base value for the whole kind, replaced by a `d` mark. The iron sword has no such mark and
   * keeps 7, while the steel one carries `d9` and gets 9.
   */
  dmg?: number;
  spd?: number;
  /**
   * Tells near from far weapons by number: blades and hammers stay below 2, staves have 10 and the
   * bow 12. A staff shoots far without the `bow` flag, so that flag alone does not mark ranged
   * weapons.
   */
  range?: number;
  /**
   * Replaced, not raised, by an `a` mark: plain boots have 1, and `a2` makes it 2 rather than 3.
   */
  arm?: number;
  bow?: boolean;
  /**
   * The default appearance of worn armour, replaced by a `%` mark. Leather with `%dwarf` therefore
   * looks dwarven but still counts as leather in its other defaults.
   */
  look?: string;
}
/**
 * The keys are what the third column of `rows` must contain, and they also serve as the default
 * icon name. Changing a number here shifts every item of that kind that has no mark of its own for
 * it.
 */
const kinds: Readonly<Record<string, Kind>> = {
  sword: { type: 'weapon', slot: 'main', hands: 1, dmg: 7, spd: 1.6, range: 1.5 },
  axe: { type: 'weapon', slot: 'main', hands: 1, dmg: 8, spd: 1.8, range: 1.5 },
  mace: { type: 'weapon', slot: 'main', hands: 1, dmg: 7, spd: 1.7, range: 1.5 },
  dagger: { type: 'weapon', slot: 'main', hands: 1, dmg: 5, spd: 1.2, range: 1.4 },
  ladle: { type: 'weapon', slot: 'main', hands: 1, dmg: 6, spd: 1.5, range: 1.5 },
  greatsword: { type: 'weapon', slot: 'main', hands: 2, dmg: 13, spd: 2.3, range: 1.9 },
  greataxe: { type: 'weapon', slot: 'main', hands: 2, dmg: 14, spd: 2.5, range: 1.9 },
  maul: { type: 'weapon', slot: 'main', hands: 2, dmg: 15, spd: 2.7, range: 1.8 },
  bow: { type: 'weapon', slot: 'main', hands: 2, dmg: 8, spd: 1.9, range: 12, bow: true },
  staff: { type: 'weapon', slot: 'main', hands: 2, dmg: 6, spd: 1.8, range: 10 },
  shield: { type: 'shield', slot: 'off', arm: 3 },
  cloth: { type: 'armor', slot: 'chest', arm: 1, look: 'cloth' },
  robe: { type: 'armor', slot: 'chest', arm: 1, look: 'robe' },
  leather: { type: 'armor', slot: 'chest', arm: 4, look: 'leather' },
  chain: { type: 'armor', slot: 'chest', arm: 7, look: 'chain' },
  plate: { type: 'armor', slot: 'chest', arm: 10, look: 'plate' },
  hood: { type: 'armor', slot: 'head', arm: 1, look: 'hood' },
  helmet: { type: 'armor', slot: 'head', arm: 2, look: 'helmet' },
  hat: { type: 'armor', slot: 'head', arm: 0, look: 'hat' },
  gloves: { type: 'armor', slot: 'gloves', arm: 1 },
  boots: { type: 'armor', slot: 'boots', arm: 1 },
  ring: { type: 'accessory', slot: 'ring' },
  neck: { type: 'accessory', slot: 'neck' },
  belt: { type: 'accessory', slot: 'belt' },
  potion: { type: 'potion' },
  food: { type: 'food' },
  bomb: { type: 'bomb' },
  stuff: { type: 'stuff' },
  gift: { type: 'gift' },
  book: { type: 'book' },
  quest: { type: 'quest' },
};

/** Signs of a row: `str+2` changes a number, `str>12` is asked for, `%chain` is the look, `@ilda8` how much she likes it. */
const rows = `
longsword_iron|Железный меч|sword|str>11|40|Прямой, как вопрос за столом.
longsword_steel|Стальной меч|sword|d9 str>14|140|Точили трое. Каждый по-своему.
longsword_grey|Серый меч Карнхолда|sword|d11 str>16 con+1|420|Помнит руку, которая мешала им угли.
cutlass|Солёная сабля|sword|d8 dex+1|170|Пиратская. Налог уплачен.
tax_sword|Меч мытаря|sword|d9 cun+2|220|На клинке счёты. Щёлкают при ударе.
brundak_blade|Клинок Брундаков|sword|d9 str+1|180|Родовой. Обижается, если режут колбасу.
oath_sword|Меч, на котором клялись|sword|d13 str>18 wil+2|760|В чём клялись, не помнит. Но держит слово.
ember_sword|Угольный клинок|sword|d15 str>20 fire+4|1400|Тёплый. Зимой просятся подержать.
axe_iron|Топор дровяной|axe|str>11|38|Дрова он тоже помнит поимённо.
axe_steel|Топор с характером|axe|d10 str>14|150|Бьёт туда, куда собирался сам.
axe_dwarf|Топорик из Толщи|axe|d12 str>16 con+1|380|Рубит породу и споры о ней.
mace_iron|Булава-толкушка|mace|str>11|36|Пюре. Потом противник.
mace_steel|Шестопёр|mace|d9 str>14|145|Шесть перьев, ни одного полёта.
mace_bell|Язык колокола|mace|d12 str>17 wil+1|460|После удара в ушах долго звонят к обеду.
dagger_iron|Железный нож|dagger||22|Хлеб, верёвка, противник.
dagger_grey|Серый кинжал|dagger|d6 dex+1|90|Цвета сумерек и алиби.
dagger_steel|Стальной кинжал|dagger|d7 dex>14|120|Острее языка Сороки. Почти.
brundak_dagger|Кинжал Брундаков|dagger|d7 cun+1|150|Им подписывают завещания. Чужие.
letter_knife|Нож для писем|dagger|d6 cun+2|160|Вскрывал такое, что сам покраснел.
bone_knife|Нож из рыбьей кости|dagger|d8 dex>15 crit+4|260|Рыба была против.
silence_knife|Нож-молчун|dagger|d11 dex>18 crit+8|820|Входит в разговор без слов.
greatsword_iron|Двуручный меч|greatsword|str>14|90|Нести вдвоём. Бить одному.
greatsword_steel|Меч-оглобля|greatsword|d16 str>17|280|Телега осталась без неё и не жалуется.
greatsword_king|Меч отказавшегося короля|greatsword|d21 str>21 wil+2|1300|Он отказался. Меч нет.
greataxe_iron|Большой топор|greataxe|str>14|95|Для больших дров и громких слов.
greataxe_troll|Бабушкин топор|greataxe|d18 str>18 @gamza12|420|Тролльская работа. На ручке вышиты ромашки.
maul_iron|Кувалда|maul|str>15|88|Аргумент в пользу.
maul_judge|Молоток судьи|maul|d19 str>19 att+5 @gamza8|520|Тишина в зале. Во всех залах.
shortbow_iron|Короткий лук|bow||50|Короткий, зато без предисловий.
longbow|Длинный лук|bow|d10 dex>14|160|Стреляет раньше, чем передумаешь.
longbow_sylvar|Лук рода Сильвар|bow|d12 dex>16 att+4|390|Дерево согласилось само.
bow_crow|Сорочий лук|bow|d14 dex>18 crit+6 @soroka10|700|Стрелы к нему находятся. Чужие.
staff1|Посох ученика|staff|*fire|30|Тёплый конец держать от себя.
staff_frost|Посох-сосулька|staff|d8 *cold mag>13 mag+1|160|Летом хранить в погребе.
staff_root|Посох с почками|staff|d9 *nature mag>15 regen+1 @pen8|320|К весне расцветает. Неловко на похоронах.
staff_spirit|Шепчущий посох|staff|d10 *spirit mag>16 wil+2|420|Подсказывает. Чаще рифмы.
valor_staff|Посох Доблести|staff|d12 *spirit ~|0|Выдан на время испытания. Под расписку.
staff_ember|Головня Первого Костра|staff|d14 *fire mag>20 sp+8|1300|Горит тысячу лет. Просит сесть поближе.
ladle_vilda|Половник тётушки Вильды|ladle|d10 con+2 regen+1|300|Бьёт больно, кормит вкусно. Одним концом.
frying_pan|Сковорода наследственная|ladle|d9 arm+2|120|Три поколения яичниц и один зять.
rolling_pin|Скалка миротворца|ladle|d8 wil+2|110|После неё никто не спорит. Минут пять.
buckler_iron|Железный щиток|shield||30|Маленький. Закрывает совесть.
kite_iron|Щит-капля|shield|a5 str>13|110|Слеза кузнеца в натуральную величину.
shield_oak|Дубовая дверца|shield|a6 str>14 @ilda10|190|Снята с петель. Петли скучают.
shield_karn|Щит Карнхолда|shield|a8 str>17 con+1|450|На нём семь вмятин. У каждой день рождения.
shield_lid|Крышка большого котла|shield|a9 str>18 cold+3 fire+3|780|Изнутри пахнет праздником.
shield_door|Дверь, которую держали|shield|a11 str>19 con+3 @ilda20|1200|Та самая. Была не закрыта.
wedding_clothes|Свадебный наряд|cloth|%wedding|60|Надевают один раз. Стирают потом долго.
common_clothes|Рубаха и штаны|cloth|#8a7a5a|8|Чистые. Были.
noble_clothes|Кафтан с пуговицами|cloth|%noble #6a2a3a cun+1|90|Пуговиц сорок. Застёгивать начинают в среду.
apprentice_robe|Балахон ученика|robe|#4a5a8a|40|С запасом на рост и на ошибки.
robe_circle|Мантия Башни|robe|a2 #6a3a6a mag+1 mp+15|180|В рукавах две закладки и чей-то бутерброд.
robe_frost|Мантия на меху|robe|a3 #9ab4c4 mag>15 cold+4 mp+25|360|Мех сам пришёл и остался.
robe_stump|Мантия с лишайником|robe|a4 #5a6a3a wil+3 @pen14|420|Растёт. Стричь по чётным.
robe_ember|Мантия костровых|robe|a5 #8a3a1a mag>19 mag+3 mp+40|1100|Прожжена в трёх местах. В каждом тепло.
leather_chest|Кожаная куртка|leather||45|Скрипит в самый тихий момент.
coldcrest_leather|Куртка Стылого Гребня|leather|a5 %tabard #3a4a6a dex+1|140|На груди волна. Гребень, говорят, расчёска.
sylvar_armor|Доспех рода Сильвар|leather|a5 %sylvar dex+1|130|Сшит листьями внутрь, чтобы не шуршал.
brundak_leather|Кожанка Брундаков|leather|a6 %dwarf cun+1|170|Подкладка из семейных тайн.
grask_leather|Куртка людей Граска|leather|#4a4038|40|Снята с человека, который не возражал.
leather_studded|Куртка с заклёпками|leather|a6 #5a3a2a dex>14|190|Заклёпок девяносто. Одна пуговица.
leather_shadow|Куртка сумерек|leather|a8 #2a2a3a dex>17 def+5 @soroka8|560|Если положить на стул, стул пропадает.
leather_dragon|Жилет из сброшенной шкуры|leather|a10 #7a3a2a fire+8 dex>18|980|Дракон вырос из неё и просил передать.
chain_chest|Кольчуга|chain|str>12|90|Девять тысяч колец, и ни одно не обручальное.
coldcrest_chest|Кольчуга Стылого Гребня|chain|%tabard #3a4a6a|160|Фамильная. Плечи велики всем, кроме отца.
karn_chain|Кольчуга костровых|chain|a9 %tabard #8a3a2a str>15|380|Искры отскакивают. Суп тоже.
chain_salt|Просоленная кольчуга|chain|a9 #8a9a9a str>15 con+1|330|Не ржавеет из принципа.
dwarf_heavy_chest|Нагрудник из Толщи|plate|a9 %dwarf str>12|200|Сделан для человека пошире и пониже.
plate_steel|Латы|plate|a12 str>18|520|Надевать вдвоём, снимать втроём.
plate_oath|Латы присяги|plate|a14 str>20 wil+2|980|Каждое утро спрашивают: точно?
plate_crut|Латы генерала Крута|plate|a16 #3a3a40 str>21 con+2|1500|Внутри войлок, чтобы не слышать.
leather_hood|Капюшон|hood||15|Дождь снаружи, мысли внутри.
scarf_hood|Мамин платок|hood|cold+2 wil+1 @rogned8|60|Завязан на совесть.
hood_shadow|Капюшон до подбородка|hood|a2 cun+2 dex>15|240|Вас не видно. Вам тоже.
helmet_iron|Железный шлем|helmet|str>11|35|Внутри эхо и немного каши.
helmet_horn|Шлем с одним рогом|helmet|a3 str>14 att+3|140|Второй рог в отпуске.
helmet_pot|Кастрюля боевая|helmet|a4 con+1|90|Ручками за уши.
helmet_karn|Шлем костровых|helmet|a5 str>17 wil+1|360|Забрало поднимается к обеду.
hat_mage|Шляпа острая|hat|mag+1 mp+10|70|Остриём вверх. Проверено.
hat_notary|Шляпа нотариуса|hat|cun+2 @gamza14|160|Заверяет всё, что под ней подумано.
crown_paper|Бумажная корона|hat|wil+2|50|Выдана на празднике. Никто не забрал.
leather_gloves|Кожаные перчатки|gloves||14|Левая помнит правую.
gloves_thief|Перчатки без пальцев|gloves|dex+1 cun+1 @soroka8|120|Пальцы взяли отдельно.
gloves_chain|Кольчужные рукавицы|gloves|a2 str>13|70|Руку не пожмёшь, но уважение есть.
gloves_oven|Прихватки|gloves|fire+4 con+1|90|В горошек. Горошек боевой.
gloves_surgeon|Чистые перчатки|gloves|mag+2 @rogned12|240|Совсем чистые. Рогнед на них смотрит и молчит.
leather_boots|Кожаные сапоги|boots||16|Знают дорогу. Врут про расстояние.
chain_boots|Кованые сапоги|boots|a2 str>11|40|Соседи снизу в курсе.
sylvar_boots|Сапоги рода Сильвар|boots|moveAdd+0.2|70|Ветка под ними не хрустнет, пока вы не скажете «тихо».
boots_felt|Валенки|boots|cold+3 con+1|60|С узором. Враг смотрит вниз и пропускает удар.
boots_road|Сапоги, которые дошли|boots|a2 moveAdd+0.4 @soroka6|260|Куда, не говорят.
boots_plate|Латные сапоги|boots|a4 str>18|190|Танцевать можно. Один раз.
ring_copper|Медное кольцо|ring|con+1|25|Зеленеет от зависти.
ring_dex|Кольцо с белкой|ring|dex+2|140|Белка бегает по кругу.
ring_str|Кольцо силача|ring|str+2|140|Снималось вместе с силачом.
ring_mag|Кольцо с чернильным пятном|ring|mag+2|140|Пятно иногда шевелится.
ring_cun|Кольцо с секретом|ring|cun+2|140|Секрет: это кольцо с секретом.
ring_mend|Кольцо от кастрюли|ring|regen+1.5|280|Держало крышку. Теперь держит вас.
ring_debt|Долговое кольцо|ring|dmg+3|320|Отдать до среды. Какой, не сказано.
ring_promise|Обещанное кольцо|ring|wil+3 hp+20|350|Кому обещано, тот и носит.
neck_button|Пуговица на шнурке|neck|wil+1 @pen6|30|От шинели, которой нет.
neck_tooth|Молочный зуб дракона|neck|fire+5 str+1|240|Выпал сам. Под подушку класть не советуют.
neck_whistle|Свисток сторожа|neck|def+4|110|Слышат все. Собака особенно.
neck_mirror|Осколок зеркала|neck|mag+2 cold+3|300|Показывает вас на секунду раньше.
neck_ember|Уголёк в ладанке|neck|regen+2 wil+2|700|Не жжётся тому, кто не один.
belt_rope|Пояс из верёвки|belt|str+1|12|Развязывается в торжественных случаях.
belt_pockets|Пояс с карманами|belt|cun+1 dex+1|130|В одном кармане ещё пояс.
belt_wide|Широкий пояс|belt|con+2 hp+15|160|Для тех, кто не отказывается от добавки.
belt_troll|Пояс с тролльей пряжкой|belt|str+2 con+1 @gamza10|290|Пряжка подмигивает.
poultice_lesser|Малая припарка|potion|heal35|12|Подорожник, мёд и уверенность.
poultice|Припарка|potion|heal70|35|Щиплет, значит работает.
poultice_great|Большая припарка|potion|heal130|90|Рогнед говорит, можно и съесть.
mana_lesser|Настойка бодрости|potion|mana35|14|Глаза открываются, даже третий.
mana_potion|Крепкая настойка|potion|mana80|45|Две капли. Хорошо, три.
antidote|Простокваша от всего|potion|cure|18|От яда, чар и вчерашнего.
smelling_salts|Нюхательная соль|potion|rise|60|Поднимает упавших. И вопросы.
cold_tea|Чай с мороза|potion|buff:cold+8:60|25|Холод его узнаёт и обходит.
fire_tea|Чай с перцем|potion|buff:fire+8:60|25|Огонь его узнаёт и уважает.
troll_brew|Троллий отвар|potion|buff:str+4,dmg+3:60|60|Пахнет бабушкой Гамзы.
owl_brew|Совиный отвар|potion|buff:att+15,crit+6:60|60|Голова поворачивается дальше обычного.
bread|Краюха|food|heal15|3|Ломают, а не режут.
cheese|Сыр с дырками|food|heal20|5|Дырки свежие.
soup_beet|Свекольный суп|food|heal45 buff:con+2:120|14|Красный, как разговор с тёщей.
soup_fish|Уха на троих|food|heal50 buff:dex+2:120|16|На четверых не растягивать.
soup_mushroom|Грибной суп|food|heal40 buff:mag+2:120|15|Все грибы знакомые.
porridge|Каша|food|heal30 buff:str+2:120|8|Друг познаётся в ней.
pie|Пирог с чем было|food|heal60 buff:wil+3:120|22|Было с чем.
honey_cake|Медовик|gift|i:food heal25 @rogned6 @gamza6 @pen4|18|Двенадцать слоёв примирения.
bomb_pepper|Горшок с перцем|bomb|b2.4:8:phys:stun:3|20|Апчхи на всю площадь.
bomb_fire|Горшок с углями|bomb|b2.6:26:fire:::6|32|Бросать, пока не передумал.
bomb_cold|Горшок с января|bomb|b2.6:22:cold:freeze:3|36|Январь прошлогодний, ещё крепкий.
bomb_bees|Улей|bomb|b2.8:10:nature:::9|40|Пчёлы не за вас. Они вообще против.
bomb_glue|Горшок с клеем|bomb|b2.6:4:phys:pin:6|24|Варили кисель. Получилось лучше.
bomb_thunder|Горшок с громом|bomb|b3.2:46:phys:knock:2|85|Гром свой, домашний.
herb_plantain|Подорожник|stuff|i:leaf|2|Растёт там, где ходили.
herb_mint|Мята дикая|stuff|i:leaf|3|Домашняя сбежала.
herb_ember|Угольник|stuff|i:flower|8|Цветёт на пожарищах. Упрямый.
mushroom_grey|Серый гриб|stuff|i:mushroom|3|Не ядовит, а обидчив.
honey|Мёд|stuff|i:jar|6|Пчёлы записали на ваш счёт.
beet|Свёкла|stuff|i:beet|2|Красит всё, к чему неравнодушна.
flour|Мука|stuff|i:sack|3|Мелется не только перемелется.
fish|Рыба с мнением|stuff|i:fish|4|Мнение при чистке снимается.
salt|Соль|stuff|i:jar|4|Передайте.
pepper|Перец|stuff|i:jar|5|Маленький, а все плачут.
coal|Уголь|stuff|i:rock|3|Бывшее дерево с планами.
clay_pot|Пустой горшок|stuff|i:pot|4|Готов на всё.
bone|Кость|stuff|i:bone @dog10|2|Сумка знает, чья. И молчит.
wood_chip|Щепка|stuff|i:stick|1|Где рубят, там и летят.
stick|Палка|gift|i:stick @dog15|1|Лучший предмет в игре, по мнению одной участницы.
ball_rag|Тряпичный мяч|gift|i:ball @dog20|8|Неси! Остальное слово учим.
sausage|Колбаса|gift|heal20 i:fish @dog25 @rogned4|9|Рогнед узнаёт работу.
door_hinge|Дверная петля|gift|i:gear @ilda12|14|Ильда прикладывает её к уху.
feather|Перо чужой шляпы|gift|i:feather @soroka12|16|Шляпа осталась при своём.
silver_spoon|Серебряная ложка|gift|i:spoon @soroka6|40|Не та. Но красивая.
shiny_button|Блестящая пуговица|gift|i:coin @soroka15|6|Пришла сама.
doctor_plate|Табличка «Доктор»|gift|i:scroll @rogned25|50|Можно прибить к повозке.
scalpel|Тонкий нож|gift|i:knife @rogned15|60|Для живых.
acorn|Жёлудь|gift|i:nut @pen15|2|Дядька Пень гладит его и спрашивает, как мама.
rings_book|Альбом годовых колец|gift|i:book @pen20|45|С картинками и сплетнями.
seal_wax|Сургуч|gift|i:wax @gamza12|12|Гамза нюхает его перед сном.
law_book|Свод законов, том девятый|gift|i:book @gamza18|55|В нём умирает пункт седьмой. Гамза плакала.
knitting|Вязание|gift|i:ball @gamza8 @ilda6|15|Тролльский узел, человеческая шерсть.
lute_string|Струна|gift|i:string @soroka5 @pen5|10|Одна. Но какая нота!
cookbook|«Сытно и без слёз»|book|i:book|25|Поваренная книга тётушки Вильды. Первые сорок страниц о том, кого не звать.
tale_gardener|«Тайна садовника»|book|i:book|20|Последней главы нет. Дверь просила не рассказывать.
map_inga|Карта с крестиком|book|i:map|30|Крестик поставила Инга. Там стоит Инга.
riddles|«Сто загадок без отгадок»|book|i:book|18|Бабкино издание.
answers_book|«Сто отгадок»|quest|i:book|0|К чему, не указано. Дедово издание.
spoon|Ложка тётушки Вильды|quest|i:spoon|0|Липовая, щербатая, с выжженным «В». Тёплая.
bucket|Ведро|quest|i:bucket|0|Ведро. Рядом стоял сундук с надписью «Не сокровище».
own_spoon|Своя ложка|quest|i:spoon|0|Первая и кривая. Она одна знает, какой у вас рот.
spoon_tihon|Ложка Тихона|quest|i:spoon|0|На черенке передняя половина коровы. Задняя дома.
lime_wood|Липовый чурбак|quest|i:stick|0|На две ложки и одну короткую.
speech_pot|Горшок с речью|quest|i:pot|0|Бубнит. Не открывать до старосты.
treaties|Старые договоры|quest|i:scroll|0|«Придём, если позовут к столу». Четыре печати.
treaty_mages|Грамота Башни|quest|i:scroll|0|Придут. Список условий придёт раньше.
treaty_dwarves|Грамота Толщи|quest|i:scroll|0|Придут. Топоры уже вышли.
treaty_village|Грамота Трёх Бродов|quest|i:scroll|0|Придут все. И бабушка.
mouse_form|Мышиный облик|quest|i:mouse|0|Маленький, серый, на вырост.
phial|Склянка с кровью|quest|i:jar|0|Капля и ярлычок с именем.
ledger|Долговая книга|quest|i:book|0|Все должны всем. Итог сходится.
toll_chest|Ларец мытаря|quest|i:chest|0|Звенит чужим.
kings_cup|Кружка короля Брунда|quest|i:goblet|0|На дне написано, кому быть королём. Мелко.
anvil_ash|Зола Первого горна|quest|i:sack|0|Из неё сделали первого гнома. И первый скандал.
library_card|Читательский билет|quest|i:scroll|0|На имя «Дверь, восточное крыло».
last_chapter|Последняя глава|quest|i:scroll|0|Виноват не садовник.
cow_bell|Колокольчик овражной коровы|quest|i:bell|0|Молчит. Как и она.
dragon_cloak|Плащ цвета мамы|quest|i:cloak|0|Драконёнок идёт за ним. Мы не будем ему говорить.
mirror_shard|Осколок из руин|quest|i:shard|0|В нём кто-то моргнул.
arena_pass|Знак бойца|quest|i:coin|0|Чужое имя, ваши синяки.
cellar_key|Ключ от погреба|quest|i:key|0|Холодный и жирный.
`;

/**
 * Parses one line of the form id, name, kind, marks, price, description, separated by `|`. It
 * throws on an unknown kind or mark, and since it runs while the module loads, a typo in the table
 * stops the import at once and the message names the item.
 */
function read(line: string): Item {
  // The defaults cover columns missing from the end of a line; an empty column stays an empty
  // string. Seven or more columns lose the surplus, so a description may not contain `|`.
  const [id = '', name = '', kindName = '', marks = '', price = '0', desc = ''] = line.split('|');
  const kind = kinds[kindName];
  if (!kind) throw new Error(`item ${id}: ${kindName}`);
  // Spreading `kind` makes a fresh object, which matters because the marks below overwrite `dmg`,
  // `arm` and `look`; writing to the shared entry would change all its siblings. `req` is present
  // even when empty, so callers can loop over it without a check.
  const item: Item = { ...kind, id, name, desc, req: {}, tier: 0, price: Number(price), icon: kindName };
  // Tier follows from price alone, and the bounds are exclusive. At 30 the iron buckler is tier 0,
  // at 38 the wood axe is tier 1, the steel dagger at exactly 120 is still tier 1, and the
  // promised ring at 350 is still tier 2. Repricing an item can therefore move its tier.
  item.tier = item.price > 900 ? 4 : item.price > 350 ? 3 : item.price > 120 ? 2 : item.price > 30 ? 1 : 0;
  // Quest things cost 0 and would come out as tier 0, so this must run after the price rule to
  // lift them to 3. The staff of Valour also costs 0 but is of kind `staff`, and so stays at tier
  // 0 without the flag.
  if (kindName === 'quest') Object.assign(item, { quest: true, tier: 3 });
  // Gathered apart from the item so that the field can be left off when nothing was found.
  const mods: Record<string, number> = {};
  // Marks are separated by spaces, so a mark cannot hold one. The order of marks does not matter
  // unless two set the same thing, in which case the later one wins.
  for (const mark of marks.split(' ').filter(Boolean)) {
    // Splits a mark into letters, an optional sign and a number: `str>12` gives `str`, `>`, `12`,
    // and `d9` gives `d`, no sign, `9`. Marks of another shape, such as `%chain` or `buff:...`, do
    // not match; the empty array then leaves `key` and `value` as empty strings, and the prefix
    // tests below handle them. What neither route recognises ends in the throw.
    const [, key = '', sign, value = ''] = /^@?([a-zA-Z]+)([+>]?)(-?[\d.]+)$/.exec(mark) ?? [];
    if (mark.startsWith('@')) item.likes = { ...item.likes, [key]: Number(value) };
    else if (mark.startsWith('%')) item.look = mark.slice(1);
    else if (mark.startsWith('#')) item.tint = mark;
    else if (mark.startsWith('*')) item.staff = mark.slice(1);
    else if (mark === '~') item.fade = true;
    else if (mark.startsWith('i:')) item.icon = mark.slice(2);
    else if (mark === 'cure' || mark === 'rise') item.use = { ...item.use, [mark]: true };
    else if (mark.startsWith('buff:')) {
      // A buff is split at its colons into the changes and how long they last. Troll brew,
      // `buff:str+4,dmg+3:60`, gives `str+4,dmg+3` and `60`.
      const [, changes = '', dur] = mark.split(':');
      // Commas part the changes and `+` parts name from number, so the brew becomes the pairs
      // `str`, `4` and `dmg`, `3`, still as text.
      const buff = changes.split(',').map((one) => one.split('+') as [string, string]);
      // These mods sit inside `use`, apart from the `mods` that a worn item carries. The spread
      // keeps what other marks put there: beet soup with `heal45 buff:con+2:120` ends as `{ heal:
      // 45, mods: { con: 2 }, dur: 120 }`.
      item.use = { ...item.use, mods: Object.fromEntries(buff.map(([k, v]) => [k, Number(v)])), dur: Number(dur) };
    } else if (/^b\d/.test(mark)) {
      // Fields go by position, so an unused one in the middle still needs its colon. The beehive's
      // `b2.8:10:nature:::9` leaves `st` and `dur` empty and puts 9 into `dot`.
      const [r = '', base, el = '', st, dur, dot] = mark.slice(1).split(':');
      // An empty `st` spreads nothing, so neither `st` nor `dur` appears on the bomb. The pepper
      // pot becomes `{ r: 2.4, base: 8, el: 'phys', st: 'stun', dur: 3 }`.
      const bomb = { r: Number(r), base: Number(base), el, ...(st && { st, dur: Number(dur) }) };
      // With a `dot` the duration is fixed at 6 and is written last, over any `dur` from the
      // status. The current bombs have one or the other, not both. Unlike the marks above, this
      // replaces `use` whole, so a bomb row should carry no second use mark.
      item.use = { bomb: { ...bomb, ...(dot && { dot: Number(dot), dur: 6 }) } };
    } else if (sign === '>') item.req[key] = Number(value);
    else if (sign === '+') mods[key] = Number(value);
    else if (key === 'd') item.dmg = Number(value);
    else if (key === 'a') item.arm = Number(value);
    else if (key === 'heal' || key === 'mana') item.use = { ...item.use, [key]: Number(value) };
    else throw new Error(`item ${id}: ${mark}`);
  }
  // Left undefined when no plain `+` mark was met, in contrast to `req`. Note that `arm+2` on the
  // frying pan lands here as a modifier, while `a2` would have set the item's own `arm`.
  if (Object.keys(mods).length > 0) item.mods = mods;
  return item;
}

/**
 * The text begins and ends with a line break, and dropping empty lines keeps those from reaching
 * `read`, which would throw on them. `kinds` and `rows` have to be initialised above this point.
 * Two lines with the same id raise no error: the later one silently takes the place of the
 * earlier.
 */
export const ITEMS: Readonly<Record<string, Item>> = Object.fromEntries(
  rows
    .split('\n')
    .filter(Boolean)
    .map(read)
    .map((item) => [item.id, item]),
);

/**
 * The places on a body, as distinct from the `slot` of an item. Companion equipment uses these
 * names as keys, and a one-handed weapon may also sit in `off`, as Savva's second dagger does
 * although its kind says `main`.
 */
export const EQUIP_SLOTS: readonly string[] = 'main off head chest gloves boots neck belt ring1 ring2'.split(' ');
/**
 * Needs an entry for each name in `EQUIP_SLOTS`. Both rings show the same label, so a slot cannot
 * be found again from its label.
 */
export const SLOT_NAMES: Readonly<Record<string, string>> = {
  main: 'Правая рука',
  off: 'Левая рука',
  head: 'Голова',
  chest: 'Тело',
  gloves: 'Перчатки',
  boots: 'Обувь',
  neck: 'Шея',
  belt: 'Пояс',
  ring1: 'Кольцо',
  ring2: 'Кольцо',
};

/**
 * Splits on single spaces without dropping empty pieces, so a doubled or trailing space would put
 * an empty id into the pool. The ids are not looked up here either; they must match keys of
 * `ITEMS`.
 */
const pool = (ids: string): readonly string[] => ids.split(' ');
/**
 * Grouped by hand, not by computed tier: `low` mixes the copper ring at tier 0 with the battle pot
 * at tier 1, and repricing an item does not move it between pools. An id may be repeated to weigh
 * more: `potions` has six places and the small poultice holds two, so an even pick would land on
 * it 2 times in 6.
 */
export const LOOT_POOLS: Readonly<Record<string, readonly string[]>> = {
  herbs: pool('herb_plantain herb_mint herb_ember mushroom_grey honey'),
  food: pool('bread cheese beet flour fish salt pepper'),
  potions: pool('poultice_lesser mana_lesser antidote poultice_lesser cold_tea fire_tea'),
  good_potions: pool('poultice mana_potion smelling_salts troll_brew owl_brew'),
  bombs: pool('bomb_pepper bomb_fire bomb_cold bomb_glue bomb_bees'),
  junk: pool('clay_pot coal wood_chip bone shiny_button lute_string'),
  gifts: pool('stick ball_rag door_hinge feather acorn seal_wax knitting shiny_button sausage honey_cake'),
  low: pool(
    'longsword_iron axe_iron mace_iron dagger_iron buckler_iron leather_hood leather_gloves leather_boots ring_copper belt_rope helmet_iron helmet_pot boots_felt scarf_hood greatsword_iron greataxe_iron maul_iron',
  ),
  mid: pool(
    'longsword_steel axe_steel mace_steel dagger_steel longbow staff_frost kite_iron leather_studded robe_circle ring_dex ring_str ring_mag ring_cun belt_pockets helmet_horn gloves_chain neck_whistle cutlass tax_sword letter_knife',
  ),
  high: pool(
    'axe_dwarf mace_bell bone_knife longbow_sylvar staff_root staff_spirit shield_karn karn_chain leather_shadow robe_frost ring_mend belt_wide boots_road neck_tooth greatsword_steel belt_troll',
  ),
  best: pool(
    'oath_sword silence_knife plate_steel leather_dragon shield_lid ring_promise neck_ember greataxe_troll maul_judge greatsword_king ember_sword staff_ember robe_ember',
  ),
};
/**
 * `what` is the word `money`, the name of a pool, or an item id such as `riddles`. No pool shares
 * its name with an item, and new names must keep it that way to stay unambiguous. `from` and `to`
 * go with `money`. The chances within one container are not shares of a whole: those of `chest`
 * add up to 2.6, so its rows cannot be treated as one weighted draw. A pool may appear twice with
 * different chances, as `food` does in `barrel`.
 */
type Row = readonly [chance: number, what: string, from?: number, to?: number];
/** What containers and fallen foes hold. */
export const LOOT: Readonly<Record<string, readonly Row[]>> = {
  chest: [
    [0.9, 'money', 12, 30],
    [0.6, 'potions'],
    [0.55, 'low'],
    [0.3, 'gifts'],
    [0.25, 'mid'],
  ],
  rich: [
    [1, 'money', 40, 90],
    [0.7, 'good_potions'],
    [0.8, 'mid'],
    [0.4, 'high'],
    [0.3, 'gifts'],
  ],
  hoard: [
    [1, 'money', 90, 200],
    [1, 'good_potions'],
    [0.9, 'high'],
    [0.5, 'best'],
  ],
  barrel: [
    [0.5, 'food'],
    [0.35, 'food'],
    [0.2, 'money', 1, 5],
  ],
  crate: [
    [0.5, 'junk'],
    [0.3, 'junk'],
    [0.25, 'money', 2, 8],
    [0.15, 'bombs'],
  ],
  sack: [
    [0.6, 'food'],
    [0.3, 'herbs'],
  ],
  wardrobe: [
    [0.4, 'gifts'],
    [0.3, 'money', 3, 12],
    [0.2, 'low'],
  ],
  bookcase: [
    [0.3, 'gifts'],
    [0.2, 'mana_lesser'],
    [0.06, 'riddles'],
  ],
  kitchen: [
    [0.8, 'food'],
    [0.6, 'food'],
    [0.5, 'salt'],
    [0.3, 'porridge'],
  ],
  bones: [
    [0.6, 'bone'],
    [0.4, 'money', 3, 14],
    [0.25, 'low'],
  ],
  beast: [
    [0.4, 'bone'],
    [0.15, 'herbs'],
  ],
  goblin: [
    [0.7, 'money', 2, 9],
    [0.4, 'junk'],
    [0.25, 'gifts'],
    [0.15, 'potions'],
  ],
  soldier: [
    [0.7, 'money', 6, 18],
    [0.3, 'potions'],
    [0.18, 'low'],
    [0.08, 'mid'],
  ],
  boss: [
    [1, 'money', 40, 90],
    [0.9, 'good_potions'],
    [0.7, 'mid'],
    [0.4, 'high'],
  ],
  mage: [
    [0.6, 'money', 6, 16],
    [0.5, 'mana_lesser'],
    [0.15, 'mid'],
  ],
  silent: [
    [0.35, 'money', 3, 12],
    [0.2, 'potions'],
    [0.12, 'low'],
  ],
};

/**
 * One thing that can be made, in the expanded form that `recipe` produces from its short notation.
 */
export interface Recipe {
  /**
   * Equal to `out`, so a second way to make the same product would collide with the first wherever
   * recipes are looked up by id.
   */
  id: string;
  /**
   * Pairs of item id and amount, in written order. An ingredient should be listed once with its
   * full amount, since repeated entries are not added together.
   */
  need: readonly (readonly [item: string, count: number])[];
  out: string;
  /**
   * Stays 1 unless the last argument of `recipe` says otherwise; porridge is the one entry that
   * gives 2.
   */
  n: number;
  /**
   * One of `herbs`, `bombs` or `cooking` in the list below. Companions use the same words as keys
   * in their `skills`, so the spelling has to agree on both sides.
   */
  skill: string;
  /**
   * Runs from 1 to 4 in the list below, with 4 reached by the thunder bomb alone.
   */
  rank: number;
}
/**
 * Builds a recipe from a short text: `herb_plantain:2 honey` becomes `[['herb_plantain', 2],
 * ['honey', 1]]`. It is a constant, so it must stay above `RECIPES`, which calls it while the
 * module loads.
 */
const recipe = (out: string, skill: string, rank: number, need: string, n = 1): Recipe => ({
  id: out,
  out,
  n,
  skill,
  rank,
  need: need.split(' ').map((one) => {
    // The default is the text `1`, not a number, so that both cases go through the same
    // conversion. It applies when the colon is missing; a bare colon with nothing after it would
    // count as 0.
    const [id = '', count = '1'] = one.split(':');
    return [id, Number(count)];
  }),
});
/**
 * Ingredients are of kind `stuff` apart from the cheese in the pie, which is food. Products and
 * ingredients are item ids that are not checked here, so a new recipe needs its items in `rows`
 * first.
 */
export const RECIPES: readonly Recipe[] = [
  recipe('poultice_lesser', 'herbs', 1, 'herb_plantain:2'),
  recipe('poultice', 'herbs', 2, 'herb_plantain:2 honey'),
  recipe('poultice_great', 'herbs', 3, 'herb_plantain:3 honey herb_ember'),
  recipe('mana_lesser', 'herbs', 1, 'herb_mint:2'),
  recipe('mana_potion', 'herbs', 2, 'herb_mint:2 mushroom_grey:2'),
  recipe('antidote', 'herbs', 1, 'mushroom_grey herb_mint'),
  recipe('smelling_salts', 'herbs', 2, 'salt:2 herb_mint'),
  recipe('troll_brew', 'herbs', 3, 'mushroom_grey:2 bone herb_ember'),
  recipe('bomb_pepper', 'bombs', 1, 'clay_pot pepper'),
  recipe('bomb_glue', 'bombs', 1, 'clay_pot flour:2'),
  recipe('bomb_fire', 'bombs', 2, 'clay_pot coal:2'),
  recipe('bomb_cold', 'bombs', 2, 'clay_pot salt:2 herb_mint'),
  recipe('bomb_bees', 'bombs', 3, 'clay_pot honey:2'),
  recipe('bomb_thunder', 'bombs', 4, 'clay_pot coal:2 pepper:2'),
  recipe('porridge', 'cooking', 1, 'flour salt', 2),
  recipe('soup_beet', 'cooking', 1, 'beet:2 salt'),
  recipe('soup_fish', 'cooking', 2, 'fish:2 salt pepper'),
  recipe('soup_mushroom', 'cooking', 2, 'mushroom_grey:3 salt'),
  recipe('pie', 'cooking', 3, 'flour:2 cheese honey'),
  recipe('honey_cake', 'cooking', 3, 'flour:2 honey:2'),
];
