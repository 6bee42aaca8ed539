/*
 * Turns two text tables, one of full careers and one of part-time jobs, into records keyed by id.
 * Both go through parse, which works out hours, pay by level, titles, skills and branches, with
 * splitTitles and needed as its helpers. careerOf looks an id up in both records. The tables after
 * it hold moods for work and school, and the traits that go well or badly with a full career.
 */
import { rows } from '../rules/core.ts';

/**
 * The key may hold alternatives joined by a bar, as `guitar|piano` does for music, so it cannot
 * always be looked up as a single skill.
 */
export type Req = readonly [key: string, amount: number];
/**
 * A job with its levels. `start` and `end` are minutes from midnight, so 9-17 is kept as 540 and
 * 1020.
 */
export interface Career {
  id: string;
  name: string;
  lot: string;
  start: number;
  /**
   * Greater than 1440 when the shift runs past midnight, so `end` is never less than `start`: 22-6
   * would become 1320 and 1800.
   */
  end: number;
  /** Pay an hour by level. */
  pay: number[];
  /**
   * The steps before any branch: six for a full career, three for a part-time job.
   */
  titles: [his: string, hers: string][];
  reqs: Req[];
  /**
   * Counted from one, 7 is the first step after the six shared titles. Part-time jobs get 99, far
   * beyond their three levels, and have no branches.
   */
  branchAt: number;
  /**
   * By branch id. The four titles here continue the shared six, which makes the ten levels that
   * pay is worked out for.
   */
  branches: Record<string, { name: string; titles: [string, string][]; reqs: Req[] }>;
  isPartTime: boolean;
}

/**
 * Id | name | lot | hours | pay of the first and the last step | skills | six steps, then the branches with four each.
 * A title that changes with its holder is written «Курьер/Курьерша».
 */
const careers = `
press|Газета|press|9-17|9-62|writing,charisma|Разносчик слухов/Разносчица слухов,Ловец опечаток,Автор погоды,Репортёр с третьего ряда,Обозреватель забора,Заместитель запятой|editor:Редактор:writing=Редактор второй полосы,Ответственный за безответственных/Ответственная за безответственных,Главный редактор,Последнее слово города|critic:Критик:charisma|Дегустатор премьер,Критик по средам,Гроза буфета,Тот, кому не понравилось/Та, кому не понравилось
medicine|Медицина|hospital|8-16|10-68|logic,handiness|Держатель ваты,Санитар/Санитарка,Слушатель кашля,Медбрат/Медсестра,Терапевт с чаем,Врач, который видел и хуже/Врач, которая видела и хуже|surgeon:Хирург:handiness|Хирург по мелочам,Хирург,Золотые руки,Светило в маске|science:Наука:logic|Исследователь насморка,Доктор наук,Открыватель витамина Ы,Почётный консилиум
police|Полиция|police|8-16|9-58|athletic,logic|Сторож лужи,Патрульный/Патрульная,Регулировщик голубей,Сержант,Участковый/Участковая,Лейтенант с лупой|detective:Сыщик:logic|Сыщик по носкам,Сыщик,Тот, кто догадался/Та, кто догадалась,Легенда участка|special:Особый отряд:athletic|Боец по свистку,Выбиватель не тех дверей/Выбивательница не тех дверей,Капитан отряда,Комиссар Затона
cook|Кухня|restaurant|12-20|8-60|cooking|Мойщик сковороды/Мойщица сковороды,Чистильщик лука/Чистильщица лука,Хранитель укропа,Повар холодного,Повар горячего,Су-шеф|chef:Шеф:cooking|Шеф по будням,Шеф,Автор соуса,Камбала ему кивает/Камбала ей кивает|sweet:Кондитер:charisma|Кремовых дел мастер,Архитектор торта,Главный по вишенке,Сахарный король/Сахарная королева
science|Погода|lab|9-17|11-72|logic,handiness|Наблюдатель лужи,Считатель капель,Лаборант/Лаборантка,Предсказатель вчерашнего,Метеоролог,Доктор дождя|storm:Бури:handiness|Погонщик туч,Укротитель молний,Повелитель ветра местного,Он включает снег/Она включает снег|theory:Теория:logic|Теоретик тумана,Автор закона сквозняка,Академик,Премия за среду
business|Деньги|bank|9-17|10-75|charisma,logic|Носильщик скрепок,Счетовод,Младший процент,Кредитный инспектор,Начальник отдела,Управляющий/Управляющая|boss:Правление:charisma|Член правления,Вице-президент,Президент скрепки,Владелец всего, кроме времени/Владелица всего, кроме времени|invest:Вложения:logic|Вкладчик чужого,Игрок на понижение голоса,Финансист,Человек, который купил остров/Женщина, которая купила остров
politics|Ратуша|townhall|9-16|9-66|charisma|Расклейщик афиш,Держатель ленточки,Секретарь,Депутат от подъезда,Депутат с микрофоном,Помощник мэра|mayor:Мэр:charisma|Заместитель мэра,Мэр,Мэр на второй срок,Почётный памятник|rights:Оппозиция:writing|Автор возражений,Голос против,Совесть ратуши,Народный трибун
music|Музыка|hall|13-20|8-64|guitar|piano,charisma|Носильщик футляра,Листатель нот,Третий треугольник,Аккомпаниатор,Солист хора/Солистка хора,Артист филармонии/Артистка филармонии|rock:Громко:guitar|Гитарист гаража,Любимец подъезда/Любимица подъезда,Звезда залива,Живая легенда с усилителем|classic:Тихо:piano|Пианист буфета/Пианистка буфета,Солист/Солистка,Маэстро,Зал встаёт до начала
sport|Спорт|stadium|10-16|8-70|athletic|Подавальщик мячей,Запасной запасного/Запасная запасной,Запасной/Запасная,Игрок основы,Капитан,Тот, кто забил/Та, кто забила|star:Звезда:athletic|Любимец трибун/Любимица трибун,Сборник,Чемпион/Чемпионка,Стадион переименован|coach:Тренер:charisma|Тренер юных,Тренер,Крик года,Свисток ушёл на пенсию раньше
crime|Склад №0|warehouse|17-23|12-80|athletic,logic|Смотритель замка,Носильщик ночного,Кто-то с фонариком,Специалист по форточкам,Хозяин связки,Серый кот|boss:Контора:charisma|Подбородок шефа,Правая рука,Тот самый/Та самая,О нём не пишут/О ней не пишут|thief:Тишина:athletic|Мастер шага,Тень с портфелем,Призрак музея,Украл луну, вернул/Украла луну, вернула
`;
const partTime = `
shophand|Помощь в «Утре»|shop|15-18|6-9|charisma|Укладчик огурцов,Знаток сдачи,Король кассы/Королева кассы
cafehand|Разносить пенку|cafe|16-19|6-10|charisma|Носитель чашек,Официант/Официантка,Любимец чаевых/Любимица чаевых
bookhand|Тишина в «Переплёте»|books|15-18|6-9|logic|Протиратель корешков,Продавец,Знаток последних страниц
pierhand|Присматривать за лодкой №4|pier|7-10|7-11|fishing|Держатель верёвки,Лодочник,Капитан причала
cinemahand|Рвать билеты|cinema|17-21|6-10|writing|Рвач билетов,Светильник в темноте,Он знает, кто убийца/Она знает, кто убийца
`;

/** Commas part titles, unless one goes on within itself after «тот», «кому» and the like: those are joined again. */
const splitTitles = (text: string): [string, string][] => {
  const parts: string[] = [];
  for (const part of text.split(',')) {
    // The test is the space, not the word: a comma followed by a space belongs to the title, a
    // bare comma parts two. So the list in a table must have no space after a parting comma, and
    // the first title must not begin with one.
    if (part.startsWith(' ')) parts[parts.length - 1] += `,${part}`;
    else parts.push(part);
  }
  return parts.map((part) => {
    // A title without a slash serves for both. The joining has to come first, since a title may
    // have commas on both sides of its slash.
    const [his = '', hers = his] = part.split('/');
    return [his, hers];
  });
};

/**
 * Every skill gets the amount 1, for the career and for its branches alike.
 */
const needed = (skills: readonly string[]): Req[] => skills.map((skill) => [skill, 1] as const);

/**
 * Columns after the skills vary in number, so they are gathered in `rest` and read in order.
 */
function parse([id, name, lot, hours, pay, skills, ...rest]: string[], isPartTime: boolean): Career {
  const [start = 9, end = 17] = hours!.split('-').map(Number);
  const [low = 8, high = 40] = pay!.split('-').map(Number);
  // Skills may hold alternatives: then the titles begin one column later.
  const hasChoice = rest.length > 1 && /^[a-z,]+$/.test(rest[0]!);
  // For music, `guitar` followed by `piano,charisma` gives `guitar|piano` and `charisma`: only the
  // first skill of the extra column is an alternative, the others are needed as well.
  const keys = hasChoice
    ? [`${skills}|${rest[0]!.split(',')[0]}`, ...rest[0]!.split(',').slice(1)]
    : skills!.split(',');
  // Titles come first from here on, whether or not there was an extra column.
  const parts = hasChoice ? rest.slice(1) : rest;
  const branches: Career['branches'] = {};
  const titles = splitTitles(parts[0]!);
  // A branch takes one column or two. With `editor:Редактор:writing=` its titles follow the equals
  // sign; `critic:Критик:charisma` has them in the next column, and the loop steps over that one
  // too.
  for (let at = 1; at < parts.length; at++) {
    const [branch = '', label = '', skill = ''] = parts[at]!.split(':');
    const [key = '', first] = skill.split('=');
    // Cut from the whole column and not taken from `first`, so a colon or a second equals sign
    // within a title would not shorten the list.
    const list = first ? parts[at]!.slice(parts[at]!.indexOf('=') + 1) : parts[++at]!;
    branches[branch] = { name: label, titles: splitTitles(list), reqs: needed([key]) };
  }
  // Pay rises from low to high along a curve that is flat at first. Shophand, 6-9 over three
  // levels, gets 6, 7 and 9; press ends at exactly 62, and its sixth level pays 32 where a
  // straight line would give 38.
  const levels = isPartTime ? 3 : 10;
  return {
    id: id!,
    name: name!,
    lot: lot!,
    start: start * 60,
    end: end * 60 + (end < start ? 1440 : 0),
    pay: Array.from({ length: levels }, (_, at) => Math.round(low + (high - low) * (at / (levels - 1)) ** 1.4)),
    titles,
    reqs: needed(keys),
    branchAt: isPartTime ? 99 : 7,
    branches,
    isPartTime,
  };
}

export const CAREERS: Readonly<Record<string, Career>> = Object.fromEntries(
  rows(careers).map((row) => [row[0]!, parse(row, false)]),
);
export const PART_TIME: Readonly<Record<string, Career>> = Object.fromEntries(
  rows(partTime).map((row) => [row[0]!, parse(row, true)]),
);
/**
 * Full careers are looked up first, so an id in both tables would hide the part-time job. An
 * unknown id gives undefined.
 */
export const careerOf = (id: string): Career | undefined => CAREERS[id] ?? PART_TIME[id];
/**
 * Full careers only, in the order of the table.
 */
export const TOWN_CAREERS = Object.keys(CAREERS);

/**
 * `normal` is 1 throughout, so the others read against it: `hard` has 1.6 for performance and 1.8
 * for energy. Only `talk` has a negative figure, for social.
 */
export const WORK_TONES = [
  { id: 'normal', name: 'Как обычно', icon: 'job', perf: 1, energy: 1, fun: 1, social: 1 },
  { id: 'hard', name: 'Выкладываться', icon: 'ball', perf: 1.6, energy: 1.8, fun: 1.6, social: 1 },
  { id: 'easy', name: 'Беречь себя', icon: 'cup', perf: 0.5, energy: 0.5, fun: 0.3, social: 1 },
  { id: 'talk', name: 'Общаться', icon: 'talk', perf: 0.7, energy: 1, fun: 0.5, social: -2 },
  { id: 'boss', name: 'Улыбаться начальству', icon: 'mask', perf: 0.8, energy: 1, fun: 1.4, social: 1 },
] as const;
/**
 * Not interchangeable with the tones of work: `sleep` exists only here, `easy` and `boss` only
 * there. Minus signs also appear under fun and energy.
 */
export const SCHOOL_TONES = [
  { id: 'normal', name: 'Слушать', icon: 'book', perf: 1, energy: 1, fun: 1, social: 1 },
  { id: 'hard', name: 'Стараться', icon: 'star', perf: 1.7, energy: 1.5, fun: 1.7, social: 1 },
  { id: 'talk', name: 'Болтать', icon: 'talk', perf: 0.4, energy: 0.8, fun: -1, social: -2 },
  { id: 'sleep', name: 'Спать с открытыми глазами', icon: 'moon', perf: 0.2, energy: -1, fun: 1, social: 1 },
] as const;
/**
 * Traits by career id. Part-time ids have no entry, so looking one up gives undefined although the
 * type does not say so.
 */
export const LOVE: Readonly<Record<string, readonly string[]>> = {
  press: ['bookworm', 'inappropriate'],
  medicine: ['goodTrait'],
  police: ['brave'],
  cook: ['naturalCook'],
  science: ['genius'],
  business: ['schmoozer'],
  politics: ['friendly', 'schmoozer'],
  music: ['artistic'],
  sport: ['athleticSoul'],
  crime: ['evil'],
};
/**
 * Has the same ten keys as LOVE, and no career lists a trait in both. A new career needs a row in
 * each.
 */
export const HATE: Readonly<Record<string, readonly string[]>> = {
  press: ['loner'],
  medicine: ['evil', 'clumsy'],
  police: ['coward', 'evil'],
  cook: ['slob'],
  science: ['lazy'],
  business: ['goodTrait'],
  politics: ['loner'],
  music: ['perfectionist'],
  sport: ['lazy'],
  crime: ['goodTrait', 'coward'],
};
