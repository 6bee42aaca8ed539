/*
 * Turns a table of text rows into the cones of the game, once, when the module loads. Each row
 * goes through readCone, which works out the numbers from stars, stat and effect, so the table
 * itself holds none but the stars. The results land in CONES by id; SIGNATURES and STANDARD point
 * into it by those same ids, so renaming a row means renaming it there too. coneText comes last on
 * the path: it puts the numbers of one superimposition into the sentence and writes decimals with
 * a comma.
 */
import type { PathId, StatId } from '../rules/types.ts';
import { type ConeEffectId, coneEffects, coneStats } from './cone-effects.ts';

/**
 * A finished cone, as readCone builds it from one row. Its numbers in `p` are already rounded and
 * in the form that people read, so a share of 0.3 stands there as 30; code that wants the fraction
 * has to divide by 100, and only where the effect has isShare.
 */
export interface Cone {
  name: string;
  /**
   * Sets the strength of both numbers: it picks the base in firstOf, and each star above three
   * adds a quarter to the base in secondOf.
   */
  rarity: 3 | 4 | 5;
  /**
   * One of the seven keys of STANDARD, whose cone for a path has this same path in its own row.
   */
  path: PathId;
  /** What it does, with `#1` and `#2` for the numbers of its superimposition. */
  tpl: string;
  /** A row for each superimposition. */
  p: readonly (readonly [number, number])[];
  /** What stands under the picture. */
  text: string;
  /**
   * What the first number raises. It picks the sentence in coneStats and the weight in weightOf,
   * so a cone can only use a stat that coneStats has words for; vuln and shred have none there.
   */
  stat: StatId;
  /**
   * Kept beside the finished sentence because the trigger cannot be had from words: this id leads
   * back to the entry in coneEffects whose `make` builds it.
   */
  effect: ConeEffectId;
}

/** id, name, rarity, path, what grows, what happens, and the words under the picture. */
const lines = `
irreplaceable|Незаменимый|5|rush|atk|hurtHeal|Он закрыл её собой. Она говорит, что не просила. Потом просит рассказать ещё раз.
inname|Во имя имени|5|hex|ehr|hitSoft|На двери мастерской висит записка: «Ваше имя готово. Забрать до вторника».
sleepdead|Пусть спят|5|flood|cr|killUp|Пять копий по числу тех, кому он так и не сказал «вольно».
timewaits|Время подождёт|5|mend|hp|skillHeal|Круги от капли идут третий год. Кувшинка никуда не торопится.
aeonfall|Падение эпохи|5|rush|atk|breakCrit|Эпоха упала со стола. Кто-то сказал: на счастье.
cruising|По звёздам|4|edge|cr|killUp|Если очень долго ехать прямо, окажешься у себя за спиной.
texture|Фактура памяти|4|ward|res|turnGuard|На ощупь всё помнится лучше. Кроме лиц.
solitary|Пузырёк на одного|4|hex|brk|hitBurn|Принимать по одному. В смысле, когда вы один.
calculus|Исчисление|4|flood|atk|startSpeed|Сошлось. Проверили. Опять сошлось. Это подозрительно.
curtain|Занавес|4|edge|cd|breakCrit|После третьего звонка выяснилось, что пьеса о вас.
elationbless|Кубок хохота|4|choir|ener|allyPower|Две маски спорят, кому сегодня смеяться. Обе проигрывают.
dayone|Первый день|5|edge|cd|hitSoft|На снимке все моргнули. Это лучший снимок.
silence|Тише|5|edge|cr|turnPower|Лес молчит по-разному. Он различает одиннадцать способов.
moles|Привет от кротов|4|rush|atk|startSpeed|Внутри сундука ещё один сундук. Внутри него крот. Здравствуйте.
birthself|Рождение себя|5|flood|dmg|ultDamage|Зеркало опаздывает на полшага. Он ждёт его и не сердится.
shared|На двоих|4|mend|heal|skillHeal|Окно одно, плед один, а чаю почему-то три стакана.
eyesprey|Глаза добычи|4|hex|ehr|hitBurn|Он слышит, как вы на это смотрите.
kinstead|Вместо родни|5|ward|def|skillShield|Старший снял шарф. Младший надел второй. Так и ходят.
planetary|Встреча планет|5|choir|atk|startAll|Раз в семь лет они проходят рядом и делают вид, что не узнали друг друга.
secretvow|Тайный обет|4|rush|dmg|hurtHeal|Поклялся никому не говорить. Забыл что. Держится.
clamor|Не умолкай|4|choir|ener|startAll|Пятая струна лопнула на первом же концерте. Зал решил, что так и надо.
perfecttime|Самое время|4|hex|brk|turnPower|Яблоко созрело в четверг. Четверг был в апреле.
pearls|Жемчуг пота|4|ward|hp|hurtHeal|Каждая жемчужина была чьим-то терпением.
subscribe|Подпишитесь!|4|flood|atk|ultDamage|«И жмите на колокольчик». Колокольчик был пожарный.
dancedance|Танцуй, танцуй|4|choir|spd|breakPower|Пол дрожит в ритме колёс. Сбиться невозможно, остановиться тоже.
promise|Обещание пузырям|3|mend|hp|skillHeal|Каждый пузырь обещал вернуться. Два сдержали.
concert|Концерт для двух перьев|3|choir|ener|allyPower|Рояль играл сам. Перья переворачивали страницы.
choreo|Хореография роз|3|edge|atk|killUp|Он наступил ей на ногу. Она решила, что это фигура.
poised|Наготове|5|edge|cr|breakCrit|Золотые нити сходятся там, где она сейчас моргнёт.
shadowed|В тени|3|hex|ehr|hitSoft|Тень вышла на остановку раньше. Он ещё не заметил.
montage|Монтаж|3|flood|dmg|ultDamage|Из плёнки вырезали только поцелуй. Плёнка теперь короче на жизнь.
chimewell|Колодец звона|3|mend|heal|turnGuard|Семь голубей, шесть стёкол. Одному всегда достаётся небо.
greetings|Здравствуйте, это я|5|choir|spd|startAll|Портрет сошёл со стены поздороваться. Она подвинула стул.
nextpage|Следующая страница|3|mend|ener|turnPower|Книга читается только в тоннелях.
getaway|Побег к морю|3|choir|hp|startSpeed|Зонт, песок, стакан. В стакане море.
whatreal|Что настоящее|4|edge|cd|killUp|Монета упала ребром. Он пьёт и ждёт, когда она передумает.
slumbertown|Город, где дремлют|3|ward|hp|skillShield|Солнце в цилиндре желает всем доброй ночи. В полдень.
finalvictor|Последний победитель|5|edge|cd|killUp|За столом двое. Выигрывает третий, и это стол.
flamesafar|Огни вдали|5|rush|hp|hurtHeal|Маска сгорела. Лицо под ней осталось холодным.
forewoven|Соткано заранее|5|hex|spd|breakPower|Сова держит восемь нитей. Ваша та, которая дёрнулась.
cosmosfell|Космос упал|4|flood|atk|killUp|Три звезды упали в огород. Огород не возражал.
showtime|Ваш выход|4|hex|dmg|hitSoft|Цилиндр вышел на поклон. Под ним никого не было.
blink|Не моргай|3|flood|cr|startSpeed|Корона мелькнула на секунду. Королевство продержалось дольше.
shroomy|Грибной дождь|3|hex|hp|hitBurn|Гриб улыбается. Не отвечайте ему тем же.
warmth|Чужой свет|3|mend|heal|allyPower|Чья-то лампа в окне. Поезд идёт медленнее, хотя не обязан.
meetagain|Ещё увидимся|3|rush|atk|breakCrit|Два меча встретились. Один сказал: «Вы совсем не изменились».
thisisme|Это я|3|ward|def|turnGuard|Дневник закрыт на замок. Ключ вклеен на последней странице.
todarkness|К темноте|3|rush|dmg|killUp|Меч стоит в воде и светит вместо маяка.
carvemoon|Вырезать луну|4|edge|spd|killUp|Он вырезал из луны корабль. Что осталось, тоже светит.
nowhere|Бежать некуда|4|rush|atk|hurtHeal|Он добежал до конца. Конец подвинулся.
peaceful|Тихий день|3|ward|res|skillShield|Письмо не дописано. Птица ждёт запятую.
journey|Мягкая дорога|3|choir|res|allyPower|Подушка помнит три сна. Один из них ваш.
morrow|Завтра|3|mend|hp|hurtHeal|Солнце встаёт, будто его попросили.
pursuit|Вслед за ветром|3|edge|spd|startSpeed|Вертушка обогнала поезд. Машинист помахал.
flowermem|Цветок памяти|3|choir|heal|turnPower|Пять лепестков. Шестой она оставила себе.
wheat|Дойти до поля|3|flood|atk|breakPower|Колосья кланяются поезду. Поезд снимает дым.
thermae|Пар и утка|3|mend|heal|skillShield|Утка в бассейне с 1974 года. Ей предлагали пенсию.
seeyou|Увидимся в огне|4|flood|brk|breakCrit|Два следа сходятся у костра. Обратно идёт один, но глубже.
nodate|Билет без даты|5|rush|atk|killUp|Действителен. Когда, решите сами.
untilsix|До шести|5|edge|cd|killUp|Без двух минут. Каблуки слышны даже на фотографии.
lastglass|Последний стакан|5|mend|hp|allyPower|В четыре утра чай пьют только те, кому есть что сказать.
checkmate|Партия по переписке|5|hex|ehr|hitSoft|Её противник вышел в Кленовой. Ход за ним.
thirdcard|Третья карта|5|choir|cr|startAll|Тройка, семёрка. Третью она держит веером.
notela|Нота «ля»|5|flood|brk|breakPower|Весь рояль ещё в пути, а одна нота уже приехала.
blinktwice|Моргни дважды|5|flood|dmg|turnPower|Он обещал: один раз «люблю», два раза «выключи утюг».
wednesday|Какая-то среда|5|ward|hp|skillShield|За окном среда. Спросонья они все одинаковые.
receipt|Квитанция|5|ward|def|turnGuard|«Принято: зонт, один. Дождь, один».
vacation|Отпуск врача|5|mend|heal|hurtHeal|Шезлонг, солнце, очередь из девяти человек.
adamantite|Адамантит|3|ward|def|turnGuard|Кусок стены, которая стояла на своём.
nightlamp|Ночник в купе|3|mend|hp|skillHeal|Синий свет. При нём все говорят правду.
teaspoon|Ложечка|3|choir|ener|turnPower|Звенит о стакан. Значит, едем.
windowseat|Место у окна|3|edge|cr|killUp|За окном едет то же самое место, только пустое.
stopcock|Стоп-кран|4|flood|brk|breakCrit|Опломбирован. Пломба опломбирована.
lostglove|Одна перчатка|3|hex|ehr|hitSoft|Вторая тоже кого-то ищет.
platformclock|Перронные часы|4|choir|spd|startSpeed|Идут. Просто не туда, куда все.
semaphore|Семафор|3|choir|spd|startAll|Красный, жёлтый, зелёный и один цвет, который видят только машинисты.
sleeper|Шпала № 98|3|ward|def|skillShield|Держит всё. Никто ни разу не сказал спасибо.
lampghost|Фонарь обходчика|4|ward|def|allyPower|Идёт вдоль путей сам. Обходчик за ним еле успевает.
sugarcube|Два куска сахара|3|mend|heal|turnPower|На обёртке поезд. Поезд едет влево.
ashtray|Пепельница «Не курить»|3|rush|atk|hurtHeal|Противоречие, отлитое в бронзе.
timetable|Расписание на вчера|4|hex|spd|hitSoft|Все поезда пришли вовремя. Это легко проверить.
tunnel|Тоннель|4|hex|dmg|hitBurn|Сорок секунд темноты. За это время в купе всегда что-нибудь меняется.
bridge|Мост без берега|5|edge|atk|breakCrit|Построили половину. Поезд верит в остальное.
compartment|Четвёртый в купе|4|hex|res|hitBurn|Билет у него есть. Тени нет.
kitten|Кот дежурного|4|choir|ener|breakPower|Числится стрелочником. Стрелки переводит хвостом.
cherries|Кулёк вишен|3|mend|hp|hurtHeal|Косточки в окно. По ним потом находят дорогу.
umbrella|Зонт, которого не ждали|4|edge|spd|killUp|Раскрылся в помещении. К встрече.
samovarlid|Крышка самовара|3|ward|hp|hurtHeal|Самовара нет, а крышка горячая.
oldshoe|Ботинок у насыпи|3|rush|atk|killUp|Кто-то вышел на ходу и передумал наполовину.
fourthbell|Четвёртый звонок|5|choir|atk|breakPower|Бывает три. Четвёртый слышат те, кто остался.
doublebass|Контрабас в тамбуре|4|flood|atk|ultDamage|Занимает место человека и не жалуется.
sealedletter|Запечатанное письмо|4|edge|cd|startSpeed|Девять лет в дороге. Марка подорожала вдвое.
snowglobe|Снег в шаре|4|flood|dmg|killUp|Внутри станция, на станции вы, в руках у вас шар.
chessclock|Шахматные часы|3|hex|spd|breakPower|Одна сторона стоит с прошлого лета.
hotrail|Горячий рельс|3|rush|brk|breakCrit|Приложите ухо. Нет, лучше не надо.
tinwhistle|Свисток|3|choir|spd|allyPower|Его слышно дальше, чем видно поезд.
moonmilk|Лунное молоко|4|mend|heal|skillHeal|Кипятить нельзя. Оно обижается и улетает.
paperboat|Бумажный кораблик|3|flood|atk|startSpeed|Сложен из заявления. Просьба удовлетворена.
brokenwatch|Часы, верные дважды|4|edge|cr|turnPower|И оба раза вы спите.
secondhand|Пальто с плеча|3|ward|res|turnGuard|Рукава помнят, как обнимали.
rainpuddle|Лужа с небом|3|flood|cr|ultDamage|Перешагнул и на секунду был выше птиц.
chalkline|Меловая черта|3|ward|def|allyPower|«Дальше не играть». Дальше играли все.
pickles|Банка на нижней полке|3|rush|hp|killUp|Четыре огурца, пятеро попутчиков. Так рождается дипломатия.
ticketstub|Корешок|3|edge|atk|startSpeed|Осталась половина города: «…морск».
goldentooth|Золотой зуб туннельщика|4|rush|dmg|breakPower|Светит в темноте ровно на одну улыбку.
oracle|Автомат с газировкой|4|hex|ehr|turnPower|Отвечает на вопросы. Сиропом.
firstsnow|Первый снег на рельсах|4|hex|spd|hitBurn|Следов нет. Значит, вы первый. Или последний.
wrongstop|Не та остановка|5|hex|dmg|hitBurn|Вышел не там. Женился. Не жалеет.
conductor|Дирижёр поезда|5|choir|ener|allyPower|Палочка, фрак, четырнадцать вагонов. Литавры в хвосте.
borrowed|Чужая книга|3|mend|ener|skillHeal|На полях написано: «И я!»
lighthouse|Маяк в степи|4|ward|res|skillShield|До моря двести вёрст. Но если вдруг.
sunflowers|Подсолнухи смотрят|3|flood|atk|hitSoft|Поезд прошёл. Они повернулись.
nightbus|Последний автобус|3|edge|cd|turnPower|Он увёз всех, кроме того, кто бежал.
keyhole|Замочная скважина|4|edge|cr|hitSoft|С той стороны тоже смотрят. Моргните.
featherbed|Перина проводницы|4|mend|hp|skillShield|Положена одна на вагон. Спит на ней тот, кому хуже.
ironsmoke|Железный дым|4|rush|atk|turnGuard|Паровоз давно в музее. Дым ещё ходит по маршруту.
lostvoice|Голос из репродуктора|5|flood|ehr|hitSoft|Она объявляла поезда сорок лет. Теперь поезда объявляют её.
wedding|Свадебный вагон|4|choir|hp|startAll|Ленты, баян, невеста. Жених догоняет на дрезине.
emptyframe|Пустая рамка|3|hex|brk|hitSoft|Портрет вышел и не сказал, когда вернётся.
compass|Компас, который сомневается|3|edge|spd|breakCrit|Показывает туда, где вам были бы рады.
gravy|Подливка|3|mend|hp|turnGuard|Спасает любую котлету. И один раз спасла Гальдо.
eleventh|Одиннадцатая заповедь пути|4|rush|brk|killUp|«Не спи у двери». Остальные десять стёрлись.
handle|Ручка без чемодана|4|mend|hp|allyPower|Держишься за неё, и кажется, что он ещё с тобой.
gramophone|Патефон в ресторане|3|hex|res|hitSoft|Пластинка одна. Все делают вид, что их много.
home|Домой|5|ward|hp|skillHeal|Окно светится. Никто не знает, чьё, но все смотрят.`;

/**
 * The first number before weighting, as a fraction by stars. A cone with four stars that raises
 * atk gives 16%, while one that raises spd gives 0.16 * 0.4, which is 6.4%.
 */
const firstOf: Readonly<Record<3 | 4 | 5, number>> = { 3: 0.12, 4: 0.16, 5: 0.22 };
/** Some things count for more than others. */
const weightOf: Readonly<Partial<Record<StatId, number>>> = {
  spd: 0.4,
  cr: 0.5,
  cd: 1.4,
  ener: 0.6,
  brk: 1.6,
  heal: 0.7,
  ehr: 1.3,
  res: 1.3,
};
/**
 * The second number for three stars at the first superimposition. Units differ by effect and must
 * match isShare: killUp at 0.2 means 20%, but turnPower at 4 means four points of energy. Entering
 * 20 for a share would come out as 2000%.
 */
const secondOf: Readonly<Record<ConeEffectId, number>> = {
  turnPower: 4,
  killUp: 0.2,
  hurtHeal: 0.02,
  breakCrit: 0.2,
  startAll: 0.08,
  startSpeed: 0.1,
  hitSoft: 0.05,
  skillShield: 0.08,
  skillHeal: 0.05,
  allyPower: 2,
  hitBurn: 0.15,
  breakPower: 4,
  turnGuard: 0.14,
  ultDamage: 0.1,
};

/** Numbers as people read them: shares in percent, with one decimal at most. */
const percent = (share: number): number => Math.round(share * 1000) / 10;

/**
 * Reads one row into a pair of id and cone. Take `nodate`, with five stars, atk and killUp: the
 * first number is 0.22 * 1 and the second 0.2 * 1.5, so `p` begins with [22, 30] and ends with
 * [44, 60]. The casts below switch off type checking for the columns, so the table has to be right
 * by itself: an unknown effect throws while the module loads, but an unknown stat merely puts the
 * word undefined into the sentence.
 */
function readCone(line: string): [string, Cone] {
  // Columns go by position, and anything after a seventh bar would be dropped, so the words under
  // the picture must not contain a bar. The defaults keep id, name and text strings even if a row
  // is too short.
  const [id = '', name = '', stars, path, stat, happens, text = ''] = line.split('|');
  // Stars come as text and are needed as a number for the sum in `second`. Anything but 3, 4 or 5
  // finds no base in firstOf and makes the first number NaN.
  const rarity = Number(stars) as Cone['rarity'];
  const effect = happens as ConeEffectId;
  // Stats without a weight, such as hp, atk, def and dmg, count in full. With five stars, cd gives
  // 0.22 * 1.4, or 30.8%, and brk gives 0.22 * 1.6, or 35.2%.
  const first = firstOf[rarity] * (weightOf[stat as StatId] ?? 1);
  // The factor is 1 for three stars, 1.25 for four and 1.5 for five. So hurtHeal returns 2%, 2.5%
  // or 3%, and allyPower gives 2, 2.5 or 3 energy. Unlike the first number, this one has no weight
  // by stat.
  const second = secondOf[effect] * (1 + 0.25 * (rarity - 3));
  // The sentence is renamed here because `text` already holds the words under the picture.
  const { isShare, text: happening } = coneEffects[effect];
  // Five rows, for superimpositions 1 to 5, stored from index 0; coneText therefore looks at `sup
  // - 1`, and a number outside that range would print undefined. The return type is spelled out so
  // that each row stays a pair and does not widen to a plain list of numbers.
  const p = [1, 2, 3, 4, 5].map((times): [number, number] => {
    // Grows evenly by a quarter of the first step: 1, 1.25, 1.5, 1.75, 2. The fifth
    // superimposition is thus worth twice the first, before rounding.
    const more = 1 + 0.25 * (times - 1);
    // Both kinds end with one decimal at most, but only shares are multiplied by 100. For
    // `dancedance`, which raises spd and has breakPower, the second row is [8, 6.3]: 0.064 * 1.25
    // is 8%, and 5 * 1.25 is 6.25 energy, rounded up. Each row is rounded from the exact value and
    // not from the row before it, so errors do not add up.
    return [percent(first * more), isShare ? percent(second * more) : Math.round(second * more * 10) / 10];
  });
  // The marks `#1` and `#2` stay in, since one template serves all five rows. They are found by
  // digit, not by place, so the stat's sentence must use `#1` and the effect's `#2`. At the first
  // superimposition coneText turns that of `dancedance` into «Скорость выше на 6,4%. Когда отряд
  // пробивает защиту, каждый получает 5 энергии.»
  const tpl = `${coneStats[stat as StatId]} ${happening}`;
  // The id serves as the key in CONES and is not repeated inside the cone. Should two rows share
  // an id, Object.fromEntries keeps the later one without a word.
  return [id, { name, rarity, path: path as PathId, tpl, p, text, stat: stat as StatId, effect }];
}

/** Cards that one wears: 58 painted as they are shown, 67 kept as pictures. */
export const CONES: Readonly<Record<string, Cone>> = Object.fromEntries(lines.trim().split('\n').map(readCone));

/** Whose cone it is: each of those with five stars has one made for them. */
export const SIGNATURES: Readonly<Record<string, string>> = {
  trail: 'nodate',
  sabrel: 'untilsix',
  grevald: 'inname',
  swiftan: 'sleepdead',
  mirrel: 'timewaits',
  wrenna: 'dayone',
  rhaniel: 'silence',
  vessmark: 'birthself',
  thevessmark: 'greetings',
  ilyena: 'lastglass',
  fennick: 'poised',
  haldor: 'kinstead',
  velia: 'planetary',
  maelor: 'forewoven',
  silvette: 'checkmate',
  dravick: 'finalvictor',
  quillane: 'thirdcard',
  nerinna: 'notela',
  ysmene: 'blinktwice',
  ludvig: 'wednesday',
  zelna: 'receipt',
  emmerly: 'vacation',
};

/** What somebody wears for whom none was made: one with four stars that anybody on the path can have. */
export const STANDARD: Readonly<Record<PathId, string>> = {
  edge: 'cruising',
  flood: 'calculus',
  rush: 'secretvow',
  ward: 'texture',
  mend: 'shared',
  choir: 'dancedance',
  hex: 'eyesprey',
};

/** The numbers of a cone with this superimposition, as the sentence says them. */
export const coneText = ({ tpl, p }: Cone, sup = 1): string =>
  tpl.replace(/#(\d)/g, (_, at) => String(p[sup - 1]?.[Number(at) - 1]).replace('.', ','));
