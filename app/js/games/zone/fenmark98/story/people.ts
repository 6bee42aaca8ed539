/*
 * Builds the cast of the story: who they are, where they are at each hour, what they carry and
 * which talk they use. Every entry goes through `somebody`, which turns a schedule string into
 * rows with `dayOf` and lays a preset such as `safe` or `merc` over plain loner defaults. The
 * presets are layered by spreading, so at each layer the later key wins. The ship's crew get their
 * schedules from `watch`, which writes the same kind of string as the ones typed by hand. Quests
 * and traders refer to these people by id.
 */
import { people as shared } from '../../kit/people.ts';
import type { Pose } from '../records.ts';
import type { Person, PlanRow } from '../rules/people.ts';

/**
 * What an entry may change beyond the four arguments of `somebody`. It is spread last there, so
 * anything in it beats the defaults, `dialog`, `body` and `faction` included. The four omitted
 * keys cannot be overridden this way; for `day` that matters, because it has to pass through
 * `dayOf` first.
 */
type More = Partial<Omit<Person, 'id' | 'name' | 'look' | 'day'>>;

/** `6 village/2, 20 village/fire sit`: from six at the second post, from eight sitting at the fire. */
const dayOf = (text: string): PlanRow[] =>
  text.split(', ').map((row) => {
    // Fields are parted by one space, rows by a comma and a space. `20 village/fire sit` gives 20,
    // `village/fire` and `sit`. The cast checks nothing: without the space after the comma, `6
    // a,20 b` would be read as a single row at the spot `a,20` with the pose `b`.
    const [hour, spot, does] = row.split(' ') as [string, string, Pose?];
    // A row without a pose has two elements, not a third one holding undefined.
    return does ? [Number(hour), spot, does] : [Number(hour), spot];
  });

/** Everybody has a talk of their own, unless `dialog` names another. */
const somebody = (id: string, name: string, look: string, day: string, more: More): Person => ({
  id,
  name,
  look,
  day: dayOf(day),
  dialog: id,
  body: 'loner',
  faction: 'loner',
  ...more,
});

/** Whoever stands in a camp and cannot be killed there. */
const safe: More = { faction: 'blightrun', body: 'blightrun', immortal: true };
/**
 * Whoever gets `fixed` in this list, here or in the entry itself, has a single row that begins at
 * hour 0, so the schedule never asks them to be anywhere else. Keep the two together when you add
 * somebody.
 */
const fixed: More = { ...safe, fixed: true };
/** Those who shoot when a camp has had enough of somebody; thus they can be shot, too. */
const sentry: More = { ...safe, guard: true, immortal: false };
/**
 * An entry may still change the body by spreading this first, as Лукич does: `{ ...trader, body:
 * 'barkeep' }` stays fixed and immortal and only looks different. With the spread written last,
 * `trader` would win again.
 */
const trader: More = { ...fixed, body: 'trader' };
/**
 * Immortal and of the camp's faction through `safe`. Those who should also stay put add `fixed`
 * themselves, and the laboratory assistant swaps the body but keeps the rest.
 */
const woman: More = { ...safe, body: 'woman' };
/**
 * No `immortal`, no weapon and no `dialog`. The last is why entries can write `dialog: 'bandit'`
 * before the spread and keep it; a `dialog` added to this preset would silently replace theirs.
 * The same holds for `merc` and `sentry`.
 */
const bandit: More = { faction: 'bandit', body: 'bandit' };
/**
 * `stationGuard` marks the witnesses of the recorder's theft: with everybody who carries it far
 * from the crate, taking the box counts as stolen and not as robbed. A mercenary built without
 * this preset would not be one of them.
 */
const merc: More = { faction: 'merc', body: 'merc', stationGuard: true };
/**
 * Mortal and armed by default. The ensign and the sergeant, who have talks of their own, add
 * `immortal` in their entries; the privates share one talk and can die.
 */
const soldier: More = { faction: 'military', body: 'military', weapon: 'kamysh' };
/**
 * Based on `safe`, so those in the laboratory belong to the camp's faction and differ from it only
 * in body.
 */
const scientist: More = { ...safe, body: 'scientist' };

/** The crew keeps watches, four hours each, although the ship has not moved since 1986. */
const watch = (from: number, post: string, rest: string): string => {
  // On duty at `from` and again twelve hours later, relieved four hours after each. `watch(4, …)`
  // gives 4, 8, 16, 20; `watch(8, …)` gives 8, 12, 20 and 24, which the remainder turns into 0.
  // Starts of 0, 4 and 8 together keep one post manned all day, which is how posts 8 and 9 are
  // each shared by three of the crew.
  const hours = [from, from + 4, from + 12, from + 16].map((hour) => hour % 24);
  const rows: [number, string][] = [
    [hours[0]!, `tavrovsk/${post}`],
    [hours[1]!, rest],
    [hours[2]!, `tavrovsk/${post}`],
    [hours[3]!, rest],
  ];
  // Only a watch that passes midnight is out of order here. For a start of 8 the rows come as 8,
  // 12, 20, 0, and sorting by number puts the rest at 0 in front, so the day reads from midnight
  // on. The result is a string again because `somebody` expects one.
  return rows
    .sort(([one], [other]) => one - other)
    .map(([hour, spot]) => `${hour} ${spot}`)
    .join(', ');
};
/**
 * Carries its pose along: put behind an hour by `watch` it becomes `4 tavrovsk/fire sit`, which
 * `dayOf` splits into three fields like any typed row.
 */
const atFire = 'tavrovsk/fire sit';

/**
 * Ids are used as plain strings elsewhere, as quest givers, as targets of `towards` and as keys of
 * the traders, so renaming one means searching for it. An entry without `dialog` needs a talk
 * under its own id, since the tests ask for one for every `dialog` named here. Several people may
 * share a talk, as the sailors and the fishers do.
 */
export const PEOPLE: readonly Person[] = [
  // ── The landing and the shore ──
  somebody('som', 'Сом', 'loner2', '0 start', { ...fixed, faction: 'loner' }),
  somebody('keeper', 'Маячник Ефим', 'beard#3', '0 lighthouse/1, 9 lighthouse, 20 lighthouse/1', safe),
  somebody(
    'docker',
    'Докер Пахомыч',
    'loner#11',
    '6 stoyanka, 13 stoyanka/fire sit, 16 stoyanka, 20 stoyanka/fire sit',
    { weapon: 'twin' },
  ),
  somebody('quillan', shared.quillan.name[0], 'quillan', '0 tavrovsk/7, 6 stoyanka/fire sit, 19 tavrovsk/7', {
    ...safe,
    faction: 'loner',
    body: 'loner',
  }),

  // ── The ship ──
  somebody('captain', 'Капитан Гальс', 'beard#1', '0 tavrovsk/captain', fixed),
  somebody('lukich', 'Лукич', 'beard', '0 tavrovsk/trader', { ...trader, body: 'barkeep' }),
  somebody('sovinsky', 'Совинский', 'owl', '0 tavrovsk/1', trader),
  somebody('kardan', 'Кардан', 'cardan', '0 tavrovsk/mechanic', trader),
  somebody('solvane', 'Доктор Солвейн', 'solvane', '0 tavrovsk/medic', fixed),
  somebody('kremen', 'Кремень', 'loner2#7', '0 tavrovsk/2', fixed),
  somebody('marta', 'Марта', 'woman#1', '5 tavrovsk/3, 21 tavrovsk/fire sit, 23 tavrovsk/3', woman),
  somebody('pyatak', 'Баталёр Пятак', 'loner#21', '7 tavrovsk/4, 13 tavrovsk, 18 tavrovsk/4', safe),
  somebody(
    'murashkin',
    shared.murashkin.name[0],
    'loner2#3',
    '9 tavrovsk/fire sit, 17 tavrovsk/fire guitar, 1 tavrovsk/5',
    { ...safe, faction: 'loner', body: 'loner' },
  ),
  somebody('artist', 'Художник Ряскин', 'loner#9', '8 tavrovsk, 19 tavrovsk/fire sit, 23 tavrovsk/6', {
    ...safe,
    body: 'loner',
  }),
  somebody('bosun', 'Боцман Клюз', 'beard#5', watch(0, '8', atFire), { ...safe, dialog: 'sailor' }),
  somebody('mate', 'Старпом Ванта', 'loner2#9', watch(4, '8', atFire), { ...safe, dialog: 'sailor' }),
  somebody('second', 'Второй помощник Румб', 'loner#14', watch(8, '8', 'tavrovsk/6'), { ...safe, dialog: 'sailor' }),
  somebody('helmsman', 'Рулевой Тихон', 'loner#15', watch(0, '9', atFire), { ...safe, dialog: 'sailor' }),
  somebody('deck1', 'Матрос Лёня', 'loner#16', watch(4, '9', atFire), { ...safe, dialog: 'sailor' }),
  somebody('deck2', 'Матрос Другой Лёня', 'loner#17', watch(8, '9', 'tavrovsk'), { ...safe, dialog: 'sailor' }),
  somebody('stoker', 'Кочегар Зольников', 'beard#9', '6 tavrovsk/10, 20 tavrovsk/fire sit', {
    ...safe,
    dialog: 'sailor',
  }),
  somebody('cabin_boy', 'Юнга Матвей, 61 год', 'beard#11', '6 tavrovsk/10, 12 tavrovsk/3, 20 tavrovsk/fire sit', {
    ...safe,
    dialog: 'sailor',
  }),
  somebody('guest1', 'Гена Перекат', 'loner#18', '8 pumphouse, 18 tavrovsk/fire sit', {
    dialog: 'loner',
    weapon: 'kamysh',
  }),
  somebody('guest2', 'Толик Отмель', 'loner#19', '7 tavrovsk, 12 oakpine, 17 tavrovsk/fire sit', {
    dialog: 'loner',
    weapon: 'shurup',
  }),
  somebody('guest3', 'Аркадий Не Спеши', 'loner2#4', '10 tavrovsk/fire sit, 14 stoyanka, 18 tavrovsk/fire sit', {
    dialog: 'loner',
    weapon: 'twin',
  }),

  // ── The bridge ──
  somebody('granny', shared.babushka.name[0], 'woman#2', '0 granny/granny', { ...woman, fixed: true }),
  somebody('ensign', 'Прапорщик Колода', 'military', '0 checkpoint/1', { ...soldier, immortal: true }),
  somebody('south1', 'Рядовой Южный', 'military#1', '6 checkpoint/2, 18 checkpoint/fire sit', {
    ...soldier,
    dialog: 'soldier',
  }),
  somebody('south2', 'Рядовой Сухой', 'military#2', '6 checkpoint/fire sit, 18 checkpoint/2', {
    ...soldier,
    dialog: 'soldier',
  }),
  somebody('sergeant', 'Сержант Северов', 'military#3', '0 northpost/1', { ...soldier, immortal: true }),
  somebody('north1', 'Рядовой Ледащий', 'military#4', '6 northpost/2, 18 northpost/fire sit', {
    ...soldier,
    dialog: 'soldier',
  }),
  somebody('north2', 'Рядовой Мокрый', 'military#5', '6 northpost/fire sit, 18 northpost/2', {
    ...soldier,
    dialog: 'soldier',
  }),

  // ── The cranes ──
  somebody('sultan', 'Султан', 'sultan', '0 cranes/sultan', { ...bandit, weapon: 'lotsman', hp: 160 }),
  somebody('kassir', 'Финик', 'bandit2', '0 cranes/1', { ...bandit, weapon: 'shurup' }),
  somebody('crane1', 'Бритый', 'bandit#1', '7 cranes/2, 19 cranes/fire sit', {
    dialog: 'bandit',
    ...bandit,
    weapon: 'shurup',
  }),
  somebody('crane2', 'Карп', 'bandit#2', '7 cranes/3, 16 cranes/fire sit', {
    dialog: 'bandit',
    ...bandit,
    weapon: 'obrez',
  }),
  somebody('crane3', 'Кастет', 'bandit#3', '7 cranes/fire sit, 19 cranes/2', {
    dialog: 'bandit',
    ...bandit,
    weapon: 'twin',
  }),
  somebody('crane4', 'Дядя', 'bandit#4', '7 cranes/4, 22 cranes/fire sit', {
    dialog: 'bandit',
    ...bandit,
    weapon: 'baken',
  }),
  somebody('crane5', 'Лимон', 'bandit#5', '7 cranes/5, 20 cranes/3', { dialog: 'bandit', ...bandit, weapon: 'kamysh' }),
  somebody('crane6', 'Мятый', 'bandit#6', '7 cranes/fire sit, 20 cranes/6', {
    dialog: 'bandit',
    ...bandit,
    weapon: 'baken',
  }),

  // ── Rybachy, the village ──
  somebody('elder', 'Староста Прохор', 'beard#13', '6 village/1, 12 village, 18 village/fire sit, 23 village/1', safe),
  somebody('avdotya', 'Авдотья', 'woman#3', '0 village/2', { ...woman, fixed: true }),
  somebody('teacher', 'Учитель Лев Ильич', 'owl#2', '8 village/3, 15 village/fire sit, 21 village/3', safe),
  somebody('ferrisk', 'Ферриск', 'ferrisk', '6 village, 13 watertower, 18 village/fire sit', {
    weapon: 'heronry',
    hp: 160,
  }),
  somebody('widow', 'Тётка Глаша', 'woman#4', '6 village/4, 17 village/fire sit, 22 village/4', {
    ...woman,
    dialog: 'glasha',
  }),
  somebody('fisher1', 'Рыбак Стёпа', 'loner#23', '4 village/5, 11 village, 18 village/fire sit', {
    ...safe,
    dialog: 'fisher',
  }),
  somebody('fisher2', 'Рыбак Стёпин Брат', 'loner#24', '4 village/5, 11 village/6, 18 village/fire sit', {
    ...safe,
    dialog: 'fisher',
  }),
  somebody('smith', 'Кузнец Горн', 'beard#15', '7 village/6, 20 village/fire sit', { ...safe, dialog: 'fisher' }),
  somebody('netmaker', 'Сетевязка Нюра', 'woman#5', '7 village/7, 20 village/7', { ...woman, dialog: 'fisher' }),
  somebody('baker', 'Пекарь Опара', 'woman#6', '3 village/8, 14 village, 19 village/8', { ...woman, dialog: 'fisher' }),
  somebody('guard1', 'Дозорный Игнат', 'loner2#11', '6 village, 18 village/1', {
    dialog: 'fisher',
    ...sentry,
    weapon: 'twin',
  }),
  somebody('guard2', 'Дозорный Савелий', 'loner2#12', '6 village/1, 18 village', {
    dialog: 'fisher',
    ...sentry,
    weapon: 'kamysh',
  }),
  somebody('grandad', 'Дед Ничей', 'beard#17', '8 village/fire sit, 22 village/4', safe),

  // ── The processing station ──
  somebody('grumlet', 'Грамлет', 'grumlet', '0 station/grumlet', { ...merc, weapon: 'vydra', hp: 260 }),
  somebody('pauza', 'Пауза', 'merc#1', '0 station/1', { ...merc, weapon: 'osoka' }),
  somebody('tikhy', 'Тире', 'merc#2', '0 station/2 sleep, 8 station/2', { ...merc, weapon: 'kamysh' }),
  somebody('merc1', 'Шестой', 'merc#3', '7 station/3, 19 station/fire sit', {
    dialog: 'merc',
    ...merc,
    weapon: 'osoka',
  }),
  somebody('merc2', 'Седьмой', 'merc#4', '7 station/4, 19 station/fire sit', {
    dialog: 'merc',
    ...merc,
    weapon: 'osoka',
  }),
  somebody('merc3', 'Циркуль', 'merc#5', '7 station/fire sit, 19 station/3', {
    dialog: 'merc',
    ...merc,
    weapon: 'sazan',
  }),
  somebody('merc4', 'Кварц', 'merc#6', '7 station/5, 23 station/6', { dialog: 'merc', ...merc, weapon: 'kamysh' }),
  somebody('merc5', 'Лёд', 'merc#7', '7 station/6, 23 station/fire sit', {
    dialog: 'merc',
    ...merc,
    weapon: 'heronry',
  }),
  somebody('merc6', 'Вектор', 'merc#8', '7 station/7, 20 station/4', { dialog: 'merc', ...merc, weapon: 'osoka' }),

  // ── The fen ──
  somebody('rozhkov', 'Профессор Рожков', 'owl#4', '0 lab/scientist', { ...scientist, fixed: true }),
  somebody('vera', 'Лаборантка Вера', 'woman#7', '7 lab/1, 21 lab/fire sit', { ...woman, body: 'scientist' }),
  somebody('lab1', 'Аспирант Костя', 'scientist#2', '7 lab/2, 13 hide, 18 lab/fire sit', {
    ...scientist,
    dialog: 'aspirant',
  }),
  somebody('lab2', 'Аспирант Не Костя', 'scientist#3', '9 lab/3, 18 lab/fire sit', {
    ...scientist,
    dialog: 'aspirant',
  }),
  somebody('labguard', 'Охранник Семён', 'loner2#14', '0 lab/4', { dialog: 'aspirant', ...sentry, weapon: 'pump' }),
  somebody('noah', 'Ной', 'noah', '0 raft/noah', fixed),
  somebody('mechanic5', 'Рыжий у Ноя', 'loner#31', '7 raft, 19 raft/fire sit', safe),

  // ── Inland ──
  somebody('forester', 'Лесник Корж', 'beard#19', '6 forester, 20 forester/1', { ...safe, weapon: 'twin' }),
  somebody('stationmaster', 'Начальник платформы', 'beard#21', '0 halt/1', fixed),
  somebody('passenger', 'Пассажир', 'loner#33', '0 halt/2 sit', safe),
  somebody('zaev', 'Бортинженер Заев', 'loner2#23', '0 halt/fire sit', safe),
  somebody('monk', 'Отец Паром', 'beard#23', '5 chapel/1, 11 chapel, 19 chapel/1', safe),
  somebody('brackwen', 'Браквен', 'brackwen', '0 sawmill/looter', {
    ...bandit,
    faction: 'loner',
    weapon: 'pump',
    hp: 120,
  }),
  somebody('saw1', 'Вова Опилки', 'bandit#11', '7 sawmill/1, 19 sawmill/fire sit', {
    dialog: 'looter',
    faction: 'loner',
    body: 'bandit',
    weapon: 'shurup',
  }),
  somebody('saw2', 'Гриша Сучок', 'bandit#12', '7 sawmill/fire sit, 19 sawmill/1', {
    dialog: 'looter',
    faction: 'loner',
    body: 'bandit',
    weapon: 'twin',
  }),

  // ── The north bank ──
  somebody('miller', 'Мельник', 'loner2#17', '6 windmill, 20 windmill/1', safe),
  somebody('beekeeper', 'Пасечница Клавдия', 'woman#8', '6 dachas/1, 13 dachas, 20 dachas/1', woman),
  somebody('gardener', 'Дачник Эдуард', 'loner#35', '6 dachas/2, 20 dachas/fire sit', safe),
  somebody('radioman', 'Связист Помехин', 'loner2#19', '0 mast/1', fixed),
];
