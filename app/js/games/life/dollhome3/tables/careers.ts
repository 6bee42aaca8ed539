/**
 * Turns short text ladders into the table of careers: what each step of a job is called, when its
 * shift starts, how long it lasts, what it pays and which skills it asks for. career() joins a
 * fixed description with one common ladder and several branches, and hands each text to ladder(),
 * which makes one Level from each line. Steps are counted from 1: the common ladder covers 1 to 5,
 * and a branch goes on from 6 to 10. It is all worked out once, when the module loads, and the
 * school timetable at the end uses the same form of days and hours.
 */
export interface Level {
  title: string;
  /** The hour when the shift begins. */
  start: number;
  /**
   * Length of the shift, not the hour it ends. Added to start it may pass 24: the night patrol
   * starts at 22 and lasts 8, which gives 30, or six the next morning.
   */
  hours: number;
  /** An hour. */
  pay: number;
  /** Skills that the next step asks for. */
  skills?: Readonly<Record<string, number>>;
}

/**
 * One of the ways a career can go on after its common steps.
 */
interface Branch {
  name: string;
  /**
   * Holds the branch's own steps only, so index 0 is step 6 and index 4 is step 10.
   */
  levels: readonly Level[];
}

/**
 * A whole path is never in one list: levels has the common steps, and the later ones must be
 * fetched from the chosen branch.
 */
export interface Career {
  name: string;
  icon: string;
  desc: string;
  /** The key of the lot where it is done. */
  place: string;
  /**
   * Seven flags, Monday first, 1 for a working day. The kitchen's [0, 1, 1, 1, 1, 1, 1] rests on
   * Monday alone.
   */
  days: readonly number[];
  levels: readonly Level[];
  /**
   * The step, counted from 1, at which a branch takes over. Subtract it to get the index within
   * the branch: step 8 is branches[key].levels[2], while step 3, still common, is levels[2].
   */
  branchAt: number;
  /**
   * Keys need to be unique only within one career. If two branches shared a key, the later would
   * silently replace the earlier.
   */
  branches: Readonly<Record<string, Branch>>;
  outfit: { top: string; c: string; bottom: string; b: string };
  /**
   * Order matters: the first is the main skill, asked for from step 2, and the second joins at
   * step 6, two points lower. Skills after the second are not used in the ladders.
   */
  skills: readonly string[];
}

/**
 * One array shared by the careers that name no days of their own, so it must not be changed in
 * place: an edit made through one career would show in the others.
 */
const weekdays = [1, 1, 1, 1, 1, 0, 0] as const;

/** «Санитар 9 6 18»: a title, when it begins, how long it lasts, what an hour pays. */
const ladder = (skills: readonly string[], from: number, text: string): Level[] =>
  text
    .trim()
    .split('\n')
    .map((line, at) => {
      // The inner trim removes the indentation of the template text. The bar divides title from
      // numbers, so a title cannot contain one; whatever follows a second bar is dropped.
      const [title = '', numbers = ''] = line.trim().split('|');
      // Defaults fill in numbers left off the end, so '9 6' would pay 10. The split is on a single
      // space, and a doubled one would push the later numbers one place along.
      const [start = 9, hours = 8, pay = 10] = numbers.trim().split(' ').map(Number);
      // The step's number in the whole career: the third line of a branch, with from 6 and at 2,
      // is step 8.
      const no = from + at;
      // One skill is asked for up to step 5 and two from step 6, each at the step's number less
      // one, with two less for the second. In medicine step 3 gives logic 2, step 6 gives logic 5
      // and charisma 3, and step 10 gives 9 and 7. The bounds keep the result between 0 and 10
      // should a ladder grow longer.
      const asked = Object.fromEntries(
        skills.slice(0, no > 5 ? 2 : 1).map((skill, index) => [skill, Math.max(0, Math.min(10, no - 1 - index * 2))]),
      );
      // On step 1 the condition is false, and spreading false adds nothing, so that level has no
      // skills key at all instead of a demand of 0. Readers must allow for its absence.
      return { title: title.trim(), start, hours, pay, ...(no > 1 && { skills: asked }) };
    });

/**
 * Branch ladders are numbered from 6 however many lines the common text has, so common must keep
 * exactly five. A sixth line there would also count as step 6 and overlap the start of each
 * branch.
 */
function career(
  base: Omit<Career, 'levels' | 'branches' | 'branchAt' | 'days'> & { days?: readonly number[] },
  common: string,
  branches: readonly { key: string; name: string; text: string }[],
): Career {
  // The default days stand before the spread so that days in base can replace them. Leave the
  // property out to get the default; an explicit undefined would overwrite it. The computed fields
  // come after the spread and win over anything in base.
  return {
    days: weekdays,
    ...base,
    branchAt: 6,
    levels: ladder(base.skills, 1, common),
    branches: Object.fromEntries(
      branches.map(({ key, name, text }) => [key, { name, levels: ladder(base.skills, 6, text) }]),
    ),
  };
}

/**
 * Each text has five lines, and pay rises with every step, also from step 5 into either branch.
 * Hours need not carry over: a cook who starts at 13 on step 5 starts at 5 in the morning as a
 * pastry cook. Common texts break at real line ends and branch texts at \n, which ladder() splits
 * alike.
 */
export const CAREERS: Readonly<Record<string, Career>> = {
  medicine: career(
    {
      name: 'Медицина',
      icon: 'm_med',
      desc: 'Знает, чем болеет весь город. Молчит. Почти.',
      place: 'hospital',
      outfit: { top: 'jacket', c: '#e8f0f0', bottom: 'trousers', b: '#e8f0f0' },
      skills: ['logic', 'charisma'],
    },
    `Носит анализы |8 6 16
     Меряет давление всем |8 7 20
     Медбрат или сестра |8 8 26
     Интерн без сна |7 9 32
     Доктор, которому верят |9 8 44`,
    [
      {
        key: 'surgery',
        name: 'Хирургия',
        text: `Ассистент с зажимом |8 8 56\nХирург по вторникам |8 8 72\nХирург по четвергам тоже |8 7 92\nТот, к кому едут |9 7 120\nСветило. Буквально |10 6 170`,
      },
      {
        key: 'family',
        name: 'Участковый',
        text: `Знает всех по кашлю |8 8 52\nЗнает, у кого не кашель |8 8 66\nЛечит словом |9 7 82\nЗаведующий чаем и отделением |9 7 104\nГлавврач с часами на цепочке |10 6 150`,
      },
    ],
  ),
  law: career(
    {
      name: 'Порядок',
      icon: 'm_badge',
      desc: 'Видел всё. Записал не всё.',
      place: 'police',
      days: [1, 1, 1, 1, 1, 1, 0],
      outfit: { top: 'shirt', c: '#4a6a9a', bottom: 'trousers', b: '#2a3a5a' },
      skills: ['athletic', 'logic'],
    },
    `Переводит бабушек |9 6 18
     Ищет велосипед |9 7 22
     Патруль до булочной |15 8 28
     Ночной патруль |22 8 36
     Сержант, которого боится гном |10 8 46`,
    [
      {
        key: 'detective',
        name: 'Сыск',
        text: `Сыщик по кошкам |10 8 58\nСыщик по мужьям |12 8 74\nИнспектор в плаще |14 7 94\nОн уже всё понял |18 6 122\nЛегенда участка |20 5 168`,
      },
      {
        key: 'chief',
        name: 'Начальство',
        text: `Начальник ночной смены |22 8 62\nКапитан с планом |9 8 76\nМайор без плана |9 8 92\nПолковник, чай с лимоном |10 7 114\nТот, кому звонят в три ночи |10 6 160`,
      },
    ],
  ),
  business: career(
    {
      name: 'Дела',
      icon: 'm_briefcase',
      desc: 'Чем занимается, объяснил дважды. Не поняли дважды.',
      place: 'office',
      outfit: { top: 'jacket', c: '#3a3a48', bottom: 'trousers', b: '#3a3a48' },
      skills: ['charisma', 'logic'],
    },
    `Носит кофе и бумаги |9 6 17
     Носит только бумаги |9 7 21
     Бумаги носят ему |9 8 28
     Менеджер по совещаниям |9 8 36
     Начальник угла с окном |9 8 48`,
    [
      {
        key: 'boss',
        name: 'Управление',
        text: `Начальник двух углов |9 8 62\nДиректор коридора |9 8 82\nДиректор этажа |10 7 106\nЧлен правления, левый |10 6 140\nГлавный, но жена знает кто |11 5 210`,
      },
      {
        key: 'trade',
        name: 'Сделки',
        text: `Продаёт воздух |9 8 60\nПокупает его обратно |9 8 80\nАкула аквариумная |8 8 108\nАкула |8 7 146\nПришёл, увидел, перепродал |10 5 205`,
      },
    ],
  ),
  culinary: career(
    {
      name: 'Кухня',
      icon: 'sk_cooking',
      desc: 'Домой приходит сытый и злой.',
      place: 'diner',
      days: [0, 1, 1, 1, 1, 1, 1],
      outfit: { top: 'shirt', c: '#f4f4f0', bottom: 'trousers', b: '#3a3a40' },
      skills: ['cooking', 'handiness'],
    },
    `Моет посуду |14 6 14
     Моет хорошую посуду |14 6 18
     Режет лук за всех |13 7 23
     Повар холодный |13 8 30
     Повар горячий |13 8 40`,
    [
      {
        key: 'chef',
        name: 'Шеф-повар',
        text: `Правая рука шефа |13 8 52\nЛевая нога шефа |13 8 68\nШеф. Кричит |14 8 90\nШеф. Шепчет |15 7 122\nПять звёзд и радикулит |16 6 180`,
      },
      {
        key: 'pastry',
        name: 'Сладкое',
        text: `Взбивает вручную |5 7 50\nКремовая роза |5 7 64\nТорты на чужие свадьбы |6 7 84\nТорт выше жениха |6 6 112\nИз него ест мэр |7 5 160`,
      },
    ],
  ),
  stage: career(
    {
      name: 'Сцена',
      icon: 'm_mask',
      desc: 'Дома тоже играет. Посуду моет плохо, но убедительно.',
      place: 'theatre',
      days: [0, 0, 1, 1, 1, 1, 1],
      outfit: { top: 'jacket', c: '#7a2a3a', bottom: 'trousers', b: '#2a2024' },
      skills: ['charisma', 'music'],
    },
    `Третья берёза слева |17 4 18
     Голос за сценой |17 5 23
     Слуга с подносом |17 5 30
     Слуга со словом |17 5 38
     Друг главного героя |17 5 50`,
    [
      {
        key: 'actor',
        name: 'Актёр',
        text: `Злодей, которого жалко |17 5 66\nГерой-любовник, колени болят |17 5 86\nЗвезда афиши |18 4 112\nЗвезда, узнают в бане |18 4 150\nЖивая легенда с буфетом |19 3 220`,
      },
      {
        key: 'music',
        name: 'Оркестр',
        text: `Треугольник |17 5 62\nВторая скрипка, первая сплетница |17 5 80\nПервая скрипка |17 5 104\nСолист с бабочкой |18 4 140\nДирижёр. Машет, и правда играют |18 4 205`,
      },
    ],
  ),
  teaching: career(
    {
      name: 'Школа',
      icon: 'm_book',
      desc: 'Говорит дома тем же голосом. Домашние встают.',
      place: 'school',
      outfit: { top: 'sweater', c: '#7a6a4a', bottom: 'trousers', b: '#4a4038' },
      skills: ['logic', 'charisma'],
    },
    `Дежурит на перемене |8 6 17
     Заменяет заболевших |8 6 21
     Учитель. Кричит |8 7 28
     Учитель. Молчит, страшнее |8 7 36
     Классный руководитель |8 7 46`,
    [
      {
        key: 'head',
        name: 'Завуч',
        text: `Завуч по коридорам |8 7 56\nЗавуч по совести |8 7 70\nЗамдиректора |8 7 88\nДиректор |9 6 112\nШколу назовут в его честь. Он знает |9 6 150`,
      },
      {
        key: 'science',
        name: 'Наука',
        text: `Кружок «Юный взрыв» |9 7 58\nПишет учебник |9 7 74\nПрофессор по четвергам |10 6 96\nАкадемик в тапочках |10 5 128\nОткрыл. Что, объяснит позже |11 4 180`,
      },
    ],
  ),
  politics: career(
    {
      name: 'Мэрия',
      icon: 'm_flag',
      desc: 'Обещал починить фонарь. Третий срок.',
      place: 'hall',
      outfit: { top: 'jacket', c: '#2a3a5a', bottom: 'trousers', b: '#2a3a5a' },
      skills: ['charisma', 'writing'],
    },
    `Клеит листовки |9 5 16
     Клеит поверх чужих |9 6 21
     Помощник помощника |9 7 28
     Пишет речи |9 8 37
     Депутат от нашей улицы |10 7 49`,
    [
      {
        key: 'mayor',
        name: 'Власть',
        text: `Режет ленточки |10 7 62\nРежет бюджет |10 7 82\nВице-мэр с ключами |10 6 108\nМэр |10 6 146\nМэр, за которого голосовали |11 5 210`,
      },
      {
        key: 'rebel',
        name: 'Протест',
        text: `Стоит с плакатом |11 6 54\nСтоит, и его слушают |11 6 72\nГолос двора |12 6 96\nСовесть города, платная |12 5 130\nЕго боится фонарь |12 4 190`,
      },
    ],
  ),
  sports: career(
    {
      name: 'Стадион',
      icon: 'sk_athletic',
      desc: 'Медали на стене. Спина на пояснице.',
      place: 'stadium',
      days: [0, 1, 1, 1, 1, 1, 0],
      outfit: { top: 'tshirt', c: '#c83a3a', bottom: 'shorts', b: '#f0f0f0' },
      skills: ['athletic', 'charisma'],
    },
    `Подаёт мячи |14 5 16
     Подаёт полотенца |13 5 20
     На скамейке |12 6 28
     Вышел на замену, все ахнули |12 6 38
     В основном составе |11 6 52`,
    [
      {
        key: 'player',
        name: 'Игрок',
        text: `Забил. В те ворота |11 6 68\nЛюбимец трибуны Б |11 6 90\nЛюбимец всех трибун |11 5 120\nКапитан |11 5 160\nНомер вывели. И повесили над баней |12 4 230`,
      },
      {
        key: 'coach',
        name: 'Тренер',
        text: `Свистит |10 6 60\nСвистит, и бегут |10 6 78\nТренер юных Мышкиных |10 6 100\nТренер сборной города |10 6 132\nМолча сидит в шапке. Все бегут |11 5 188`,
      },
    ],
  ),
  press: career(
    {
      name: 'Редакция',
      icon: 'sk_writing',
      desc: 'Спросил «как дела». Утром прочли.',
      place: 'paper',
      days: [1, 1, 1, 1, 0, 0, 1],
      outfit: { top: 'shirt', c: '#c8b890', bottom: 'trousers', b: '#5a4a38' },
      skills: ['writing', 'charisma'],
    },
    `Разносит «Вестник» |6 4 15
     Считает опечатки |9 6 20
     Пишет про погоду |9 7 27
     Пишет про людей под видом погоды |9 7 35
     Свой корреспондент |10 7 46`,
    [
      {
        key: 'editor',
        name: 'Редактор',
        text: `Режет чужое |10 7 58\nРежет своё |10 7 74\nРедактор полосы «Наши» |10 7 94\nГлавный редактор |11 6 126\nЕму звонят, чтобы не печатал |11 5 185`,
      },
      {
        key: 'author',
        name: 'Писатель',
        text: `Рассказ в подвале полосы |10 6 56\nРоман с продолжением |10 6 72\nКнига на витрине |11 5 98\nКнига на тумбочке у мэра |11 5 134\nПро него спорят, живой ли |12 4 195`,
      },
    ],
  ),
};

/**
 * start and hours mean the same as in a Level, so both ages are in class from 9 to 15 on the first
 * five days. The ages have separate entries and can be changed apart. The cast widens days to
 * plain numbers, the same type as a career's days, where the const assertion would otherwise fix
 * each flag as a literal.
 */
export const SCHOOL = {
  days: [1, 1, 1, 1, 1, 0, 0] as readonly number[],
  child: { start: 9, hours: 6 },
  teen: { start: 9, hours: 6 },
} as const;
