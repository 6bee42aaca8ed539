/*
 * Turns short recipes into full character records and keeps them in one table by id. Small helpers
 * shape the abilities, triggers and techniques; `hero` then joins a recipe with the person's name
 * and line, the starting figures of the path and the names of the contact tags. All of this runs
 * once, while the module loads, so the helpers and `bodies` must stay above the first call of
 * `hero`: they are constants and can't be read before their own line. The second form of `trail`
 * is built the same way but kept outside the table, so code that walks the keys of `CHARS` won't
 * meet it.
 */
import { type PersonId, people } from '../../kit/lumeway/people.ts';
import type { Ability, Aim, Character, Contact, Cue, Effect, ElementId, PathId, Tag, Trigger } from '../rules/types.ts';
import { TAGS } from './elements.ts';

/**
 * The rest parameter gathers the effects into `fx` in the order they are written, so
 * `act('Каблук', 'foe', ['hit', 1])` becomes a record whose `fx` is `[['hit', 1]]`. There is one
 * `to` for the whole list, and the effects in this table carry no aim of their own. An ability
 * that should reach two different groups can't be written with a single call.
 */
const act = (name: string, to: Aim, ...fx: Effect[]): Ability => ({ name, to, fx });
/**
 * Takes a cue either bare, as in `'break'`, or with a count after a slash, as in `'hurt/2'`. The
 * template type makes the compiler refuse a suffix that isn't a number, but it would let through 0
 * or a fraction. The counts used here are whole numbers from 2 to 4, and a cue meant to have no
 * count is written without the slash.
 */
const when = (name: string, on: Cue | `${Cue}/${number}`, to: Aim, ...fx: Effect[]): Trigger => {
  // `'hurt/2'` splits into `'hurt'` and `'2'`, while `'break'` yields one piece and leaves `every`
  // undefined. Splitting gives plain strings and loses the literal type, which is why the cue is
  // cast back below. The cast is sound because the parameter type has already limited what may
  // stand before the slash.
  const [cue, every] = on.split('/');
  // `every` is still text at this point, so it is turned into a number before it is stored:
  // `'hurt/2'` gives `every: 2`. Without a count the `&&` yields undefined, and spreading
  // undefined adds nothing, so the key is absent from the trigger instead of being present with an
  // empty value. Code that reads triggers has to allow for the missing key.
  return { name, on: cue as Cue, to, fx, ...(every && { every: Number(every) }) };
};
/**
 * Like `act`, but with a sentence of description between the name and the aim. Both are strings,
 * so swapping them would compile and show the wrong one as the title. The return type is taken
 * from `Character`, so a change to the shape of `tech` there shows up here as a type error.
 */
const tech = (name: string, text: string, to: Aim, ...fx: Effect[]): Character['tech'] => ({ name, text, to, fx });

/** Health, attack, defence and speed at level 1, by what somebody does. */
const bodies: Readonly<Record<PathId, readonly [number, number, number, number]>> = {
  edge: [100, 36, 34, 106],
  flood: [98, 35, 34, 100],
  rush: [122, 33, 38, 98],
  ward: [138, 26, 50, 96],
  mend: [118, 26, 40, 98],
  choir: [106, 26, 38, 104],
  hex: [108, 30, 36, 102],
};

/**
 * The part of a character that differs from one to the next. Name and line are missing on purpose
 * of type: `hero` takes them from `people` by id, while rarity, path and element are its own
 * arguments. Five of these fields pass into the finished record untouched; `body`, `energy` and
 * `talks` are handled separately and need not look the same afterwards.
 */
interface Craft {
  /** Differences from the body of the path. */
  body?: Partial<Record<'hp' | 'atk' | 'def' | 'spd', number>>;
  /**
   * Left out, it becomes 110. The figure goes into the record as written, with no factor for
   * rarity or path, so five stars bring no change here. Values in the table run from 90 for
   * `vostrik` to 140 for `thevessmark` and `ysmene`.
   */
  energy?: number;
  /**
   * In this table each basic attack aims at `foe` and consists of `hit` effects alone. Most are a
   * single 1; the lowest is 0.8 for `sellwyn`. `fennick` splits his into 0.6 and 0.5, which add up
   * to 1.1, the same as the single hit of `rhaniel`.
   */
  basic: Ability;
  /**
   * The aim follows the path in several cases: every `edge` skill here goes to `foe`, every
   * `flood` skill to `foes` and every `ward` skill to `allies`. That is a habit of the data and
   * not something the types enforce. `rush` shows the difference, since its skills go to `near`
   * except for the one of `basko`, which takes a single `foe`.
   */
  skill: Ability;
  /**
   * Has the same type as `basic` and `skill`, and nothing inside the record says which of the
   * three it is. Only the key tells them apart, so two swapped abilities would compile without
   * complaint. A strong example beside its skill is `sabrel`: 2.7 for the skill, then 5.6 and a
   * lowered `def` for this one, both against `foe`.
   */
  ult: Ability;
  /**
   * Built with `when`, and there is room for just one per character. Two different effects can
   * share it, but they then share the cue, the count and the aim as well: for `sabrel`, a `kill`
   * brings both `again` and `power` 12 to `self`. A reaction to a second cue would need a change
   * of type.
   */
  talent: Trigger;
  /**
   * Carries its own aim and effects, separate from the three abilities, and need not point the
   * same way as them. `rhaniel`, for instance, aims his attacks at `foe` and this at `self`.
   */
  tech: Character['tech'];
  /** Tags, each with what this one calls it. */
  talks: readonly (Tag | readonly [Tag, string])[];
}

/**
 * Puts one record together out of the recipe and the shared tables. The id serves only to fetch
 * name and line from `people`; it isn't stored, and nothing compares it with the key the result is
 * filed under. Writing `pellin: hero('tibbet', …)` would therefore compile and show the wrong
 * name. The same freedom is what lets `TRAIL_P` reuse the id `trail` with another path and
 * element.
 */
function hero(id: PersonId, rarity: 4 | 5, path: PathId, elem: ElementId, craft: Craft): Character {
  // Takes out the three fields that need work, so that `rest` holds just `basic`, `skill`, `ult`,
  // `talent` and `tech` and can be spread into the result as it is. Anything added to `Craft`
  // later lands in `rest` too and so reaches the character, unless it is named here. The defaults
  // apply only to a missing value: an `energy` of 0 would stay 0.
  const { body = {}, energy = 110, talks, ...rest } = craft;
  // The order is health, attack, defence, speed, and `base` below is filled in the same order. All
  // four are bare numbers, so a mix-up in either place would pass the compiler. For `ward` this
  // reads 138, 26, 50 and 96.
  const [hp, atk, def, spd] = bodies[path];
  // A bare tag takes its usual name from `TAGS`; a pair brings its own. For `sabrel`, `'flirt'`
  // gets the common name, while `['silence', 'Поднять бровь']` keeps the tag `silence` under the
  // words given. Only the label changes, never the tag itself. The order of `talks` is kept, and
  // the list may vary in length: `trail` has three entries where the others have two.
  const contact = talks.map(
    (talk): Contact => (typeof talk === 'string' ? { tag: talk, name: TAGS[talk] } : { tag: talk[0], name: talk[1] }),
  );
  // Five stars add 5% to health and attack only; defence and speed stay as they are. The
  // difference from `body` is added first and is raised as well: `rhaniel` has attack (36 + 3) ×
  // 1.05 = 40.95, and `haldor` has health (138 + 12) × 1.05 = 157.5. Nothing is rounded, so `base`
  // can hold fractions. With four stars the factor is 1, and `pellin` gets health 122 − 10 = 112.
  const extra = rarity === 5 ? 1.05 : 1;
  return {
    name: people[id].name,
    line: people[id].about,
    rarity,
    path,
    elem,
    energy,
    contact,
    base: [
      (hp + (body.hp ?? 0)) * extra,
      (atk + (body.atk ?? 0)) * extra,
      def + (body.def ?? 0),
      spd + (body.spd ?? 0),
    ],
    ...rest,
  };
}

/** What the passenger can do once the suitcase is found. Stands for `trail` on the second path. */
export const TRAIL_P: Character = hero('trail', 5, 'ward', 'dream', {
  energy: 120,
  basic: act('Чемоданом', 'foe', ['hit', 1]),
  skill: act('Сесть на чемодан', 'allies', ['shield', 0.15], ['taunt', 2]),
  ult: act('Раскрыть настежь', 'foes', ['hit', 1.8], ['delay', 0.25]),
  talent: when('Там что-то мягкое', 'hurt/2', 'self', ['heal', 0.05], ['power', 5]),
  tech: tech('Поставить у двери', 'Бой начинается под прикрытием чемодана.', 'allies', ['shield', 0.16]),
  talks: [['truth', 'Признаться'], 'silence', ['pity', 'Посочувствовать']],
});

/**
 * The record type demands an entry for every `PersonId`, so a new person won't compile until a
 * character is written. The order of entries matters too: the costs in `board.ts` and the
 * four-star lists in `banners.ts` are counted off along these keys. A four-star character put
 * between `pellin` and `tibbet` would move `tibbet` from cost 2 to 3 and shift those after it.
 * Adding at the end leaves the costs of the existing ones alone.
 */
export const CHARS: Readonly<Record<PersonId, Character>> = {
  trail: hero('trail', 5, 'rush', 'blow', {
    basic: act('Ручкой от чемодана', 'foe', ['hit', 1]),
    skill: act('С размаху', 'near', ['hit', 1.75]),
    ult: act('Отдайте чемодан!', 'near', ['hit', 3.2], ['crack', 30]),
    talent: when('Мне терять нечего', 'break', 'self', ['up', 'atk', 0.2, 3], ['power', 10]),
    tech: tech('Спросить дорогу', 'Враг начинает объяснять и теряет место в очереди.', 'foes', ['delay', 0.25]),
    talks: [['truth', 'Признаться'], 'silence', ['pity', 'Посочувствовать']],
  }),
  sabrel: hero('sabrel', 5, 'edge', 'star', {
    body: { spd: 6 },
    energy: 120,
    basic: act('Каблук', 'foe', ['hit', 1]),
    skill: act('Лепестки', 'foe', ['hit', 2.7]),
    ult: act('До шести', 'foe', ['hit', 5.6], ['down', 'def', 0.25, 2]),
    talent: when('Прего', 'kill', 'self', ['again'], ['power', 12]),
    tech: tech('Пройти по левой стене', 'Удар раньше, чем её заметят.', 'foes', ['hit', 0.8], ['crack', 15]),
    talks: ['flirt', ['silence', 'Поднять бровь']],
  }),
  pellin: hero('pellin', 4, 'rush', 'fire', {
    body: { hp: -10, spd: 6 },
    basic: act('Бац', 'foe', ['hit', 1]),
    skill: act('Бац со всей силы', 'near', ['hit', 1.7], ['burn', 0.25, 2]),
    ult: act('Я ВЗРОСЛАЯ!', 'near', ['hit', 3], ['burn', 0.5, 2]),
    talent: when('Обиделась', 'hurt', 'self', ['up', 'atk', 0.12, 3]),
    tech: tech('Зареветь', 'Все замирают и ищут маму.', 'foes', ['stun', 0.5]),
    talks: [['joke', 'Загадать загадку'], 'song'],
  }),
  grevald: hero('grevald', 5, 'hex', 'dream', {
    energy: 100,
    basic: act('Тростью', 'foe', ['hit', 1]),
    skill: act('Простите, вы кто?', 'near', ['hit', 1], ['down', 'atk', 0.2, 3]),
    ult: act('Позабыть по имени', 'foes', ['hit', 1.5], ['down', 'vuln', 0.25, 2]),
    talent: when('Вертелось на языке', 'turn', 'foe', ['down', 'res', 0.2, 2], ['burn', 0.35, 2]),
    tech: tech('Обознаться', 'Здоровается с врагами как со старыми знакомыми. Те теряются.', 'foes', [
      'down',
      'atk',
      0.2,
      3,
    ]),
    talks: ['pity', ['truth', 'Вспомнить вслух']],
  }),
  swiftan: hero('swiftan', 5, 'flood', 'spark', {
    energy: 130,
    basic: act('Выпад', 'foe', ['hit', 1]),
    skill: act('Залп', 'foes', ['hit', 1.05]),
    ult: act('Армия, которой нет', 'foes', ['hit', 2.2], ['hit', 0.5, 4]),
    talent: when('Молния в поле', 'allyHit/3', 'foes', ['hit', 0.55]),
    tech: tech('Скомандовать', 'Строятся все, даже враги.', 'allies', ['up', 'atk', 0.2, 3]),
    talks: ['order', 'silence'],
  }),
  mirrel: hero('mirrel', 5, 'mend', 'gale', {
    basic: act('Брызги', 'foe', ['hit', 0.9]),
    skill: act('Кувшинка', 'ally', ['heal', 0.26], ['up', 'spd', 0.12, 2]),
    ult: act('Весь пруд', 'allies', ['heal', 0.22], ['clean'], ['up', 'dmg', 0.15, 2]),
    talent: when('Круги по воде', 'allyHurt/2', 'weakest', ['heal', 0.05]),
    tech: tech('Полить', 'Отряд начинает бой свежим.', 'allies', ['heal', 0.15], ['up', 'res', 0.3, 3]),
    talks: ['song', 'pity'],
  }),
  wrenna: hero('wrenna', 5, 'edge', 'frost', {
    basic: act('Щелчок', 'foe', ['hit', 1]),
    skill: act('Вспышка', 'foe', ['hit', 2.1], ['down', 'vuln', 0.15, 2]),
    ult: act('Проявить', 'foe', ['hit', 3.8], ['stun', 0.7]),
    talent: when('Удачный кадр', 'allyHit/3', 'foe', ['hit', 0.9]),
    tech: tech('Снять со спины', 'Один враг входит в бой застывшим.', 'foe', ['stun', 1], ['hit', 0.6]),
    talks: ['flirt', ['silence', 'Навести на резкость']],
  }),
  rhaniel: hero('rhaniel', 5, 'edge', 'gale', {
    body: { atk: 3 },
    energy: 100,
    basic: act('Жест', 'foe', ['hit', 1.1]),
    skill: act('Жест выразительнее', 'foe', ['hit', 2], ['leech', 0.25]),
    ult: act('…', 'foe', ['hit', 4]),
    talent: when('Тишина копится', 'turn/2', 'self', ['up', 'cd', 0.35, 2], ['up', 'cr', 0.15, 2]),
    tech: tech('Прийти молча', 'Враг узнаёт о бое последним.', 'self', ['up', 'atk', 0.35, 2]),
    talks: ['silence', ['truth', 'Кивнуть']],
  }),
  tibbet: hero('tibbet', 4, 'rush', 'star', {
    body: { def: 6 },
    basic: act('Кирка', 'foe', ['hit', 1]),
    skill: act('Подкоп', 'near', ['hit', 1.5], ['down', 'def', 0.2, 2]),
    ult: act('Обвал', 'near', ['hit', 3.1], ['crack', 25]),
    talent: when('Что-то блестит', 'break', 'self', ['point', 1], ['power', 10]),
    tech: tech('Вынырнуть', 'Появляется из пола. Пол врагам не жалко, нервы жалко.', 'foes', ['crack', 20]),
    talks: ['joke', ['gift', 'Подарить камешек']],
  }),
  vessmark: hero('vessmark', 5, 'flood', 'dream', {
    energy: 120,
    basic: act('Фонарём в лицо', 'foe', ['hit', 1]),
    skill: act('Ночной обход', 'foes', ['hit', 1.15], ['down', 'spd', 0.08, 2]),
    ult: act('Станция закрывается', 'foes', ['hit', 2.6], ['delay', 0.25]),
    talent: when('Не однофамилец', 'kill', 'foes', ['hit', 0.6]),
    tech: tech('Погасить свет', 'Враги идут на ощупь.', 'foes', ['delay', 0.2], ['down', 'spd', 0.1, 3]),
    talks: ['order', ['pity', 'Понять по-человечески']],
  }),
  thevessmark: hero('thevessmark', 5, 'choir', 'star', {
    energy: 140,
    basic: act('Сойти с портрета', 'foe', ['hit', 1]),
    skill: act('Благословляю отбыть', 'ally', ['rush', 0.6], ['up', 'dmg', 0.25, 2]),
    ult: act('Торжественное открытие', 'allies', ['up', 'atk', 0.4, 3], ['power', 15]),
    talent: when('Ленточка перерезана', 'ult', 'self', ['point', 1]),
    tech: tech('Произнести речь', 'Длинную. Отряд успевает размяться.', 'allies', ['power', 20]),
    talks: ['order', 'flirt'],
  }),
  ilyena: hero('ilyena', 5, 'mend', 'fire', {
    basic: act('Подносом', 'foe', ['hit', 0.9]),
    skill: act('Чай с лимоном', 'weakest', ['heal', 0.3], ['clean']),
    ult: act('Чай всему вагону', 'allies', ['heal', 0.26], ['up', 'atk', 0.15, 2]),
    talent: when('Пейте, пока горячий', 'turn', 'weakest', ['heal', 0.06]),
    tech: tech('Закрыть туалеты', 'Санитарная зона. Враги не знают, куда деться.', 'foes', ['down', 'atk', 0.15, 3]),
    talks: [
      ['gift', 'Налить чаю'],
      ['order', 'Попросить предъявить'],
    ],
  }),
  fennick: hero('fennick', 5, 'edge', 'spark', {
    body: { spd: 10, hp: -6 },
    energy: 100,
    basic: act('Кинжал', 'foe', ['hit', 0.6], ['hit', 0.5]),
    skill: act('Я всё слышал', 'foe', ['hit', 1.1], ['hit', 1.1]),
    ult: act('Пересказать всем', 'foe', ['hit', 2], ['hit', 2], ['strip']),
    talent: when('Шаги за спиной', 'allyHurt/2', 'foe', ['hit', 0.8]),
    tech: tech('Подслушать', 'Знает план врага. План плохой.', 'self', ['up', 'cr', 0.3, 3]),
    talks: ['truth', ['joke', 'Пересказать чужой анекдот']],
  }),
  haldor: hero('haldor', 5, 'ward', 'frost', {
    body: { hp: 12 },
    basic: act('Щит', 'foe', ['hit', 0.9]),
    skill: act('Открыть окно', 'allies', ['shield', 0.13], ['up', 'def', 0.3, 3], ['taunt', 2]),
    ult: act('Зима', 'foes', ['hit', 1.2], ['stun', 0.5], ['down', 'spd', 0.1, 2]),
    talent: when('Мне не холодно', 'hurt', 'foe', ['hit', 0.9], ['down', 'atk', 0.1, 2]),
    tech: tech('Выдохнуть пар', 'Врагам становится зябко.', 'foes', ['down', 'spd', 0.15, 3]),
    talks: ['silence', ['gift', 'Отдать рукавицы']],
  }),
  sellwyn: hero('sellwyn', 4, 'mend', 'frost', {
    basic: act('Колокольчик', 'foe', ['hit', 0.8]),
    skill: act('Второй шарф', 'ally', ['heal', 0.22], ['shield', 0.12]),
    ult: act('Всем по шарфу', 'allies', ['heal', 0.2], ['shield', 0.1]),
    talent: when('Звенит в ушах', 'turn/2', 'foe', ['delay', 0.12], ['down', 'atk', 0.1, 2]),
    tech: tech('Завязать потуже', 'Никто не простудится.', 'allies', ['shield', 0.1], ['up', 'res', 0.2, 3]),
    talks: ['pity', 'song'],
  }),
  velia: hero('velia', 5, 'choir', 'star', {
    energy: 130,
    basic: act('Указкой', 'foe', ['hit', 1]),
    skill: act('Проложить курс', 'allies', ['up', 'spd', 0.12, 2], ['up', 'dmg', 0.14, 2]),
    ult: act('Звёзды сошлись', 'allies', ['rush', 0.3], ['up', 'cd', 0.35, 2]),
    talent: when('Так и было рассчитано', 'start', 'allies', ['up', 'spd', 0.1, 3]),
    tech: tech('Сверить карту', 'Отряд ходит первым. Карта не возражает.', 'allies', ['rush', 0.25]),
    talks: ['truth', 'order'],
  }),
  brakmor: hero('brakmor', 4, 'rush', 'spark', {
    body: { atk: 5, spd: -4 },
    energy: 120,
    basic: act('Слово', 'foe', ['hit', 1]),
    skill: act('Честное слово', 'near', ['hit', 1.9], ['down', 'vuln', 0.08, 2]),
    ult: act('Последнее слово', 'near', ['hit', 3.4], ['leech', 0.6]),
    talent: when('Держу', 'hurt/2', 'self', ['shield', 0.12], ['up', 'atk', 0.12, 2]),
    tech: tech('Поклясться', 'Клятва сильнее меча. Меч тоже сильный.', 'self', ['up', 'atk', 0.3, 3]),
    talks: [['truth', 'Дать слово'], 'pity'],
  }),
  lutessa: hero('lutessa', 4, 'choir', 'spark', {
    basic: act('Риф', 'foe', ['hit', 1]),
    skill: act('Припев', 'ally', ['up', 'atk', 0.5, 3], ['power', 12]),
    ult: act('На бис', 'allies', ['up', 'atk', 0.3, 3], ['rush', 0.3]),
    talent: when('Фон усилителя', 'turn/2', 'foes', ['hit', 0.35]),
    tech: tech('Проверка звука', 'Раз. Раз-раз.', 'foes', ['crack', 12], ['hit', 0.3]),
    talks: ['song', ['flirt', 'Подмигнуть в зал']],
  }),
  maelor: hero('maelor', 5, 'hex', 'gale', {
    basic: act('Секатор', 'foe', ['hit', 1]),
    skill: act('Посадить', 'near', ['burn', 0.9, 3], ['hit', 0.8]),
    ult: act('Вчерашний урожай', 'foes', ['hit', 1], ['burn', 0.8, 3]),
    talent: when('Растёт само', 'turn', 'foes', ['burn', 0.35, 2]),
    tech: tech('Засеять пол', 'К началу боя уже взошло.', 'foes', ['burn', 0.5, 3]),
    talks: ['silence', ['gift', 'Подарить рассаду']],
  }),
  brosk: hero('brosk', 4, 'ward', 'fire', {
    body: { hp: 18, spd: -4 },
    basic: act('Якорь', 'foe', ['hit', 1]),
    skill: act('Встать на якорь', 'allies', ['shield', 0.12], ['taunt', 2]),
    ult: act('Поднять со дна', 'allies', ['shield', 0.2], ['heal', 0.1]),
    talent: when('Ракушки в кармане', 'hurt/3', 'allies', ['heal', 0.05]),
    tech: tech('Задержать дыхание', 'Первый удар не страшен.', 'self', ['shield', 0.35], ['taunt', 2]),
    talks: ['joke', ['gift', 'Угостить мидиями']],
  }),
  flamlet: hero('flamlet', 4, 'flood', 'fire', {
    basic: act('Всем привет', 'foe', ['hit', 1]),
    skill: act('Прямой эфир', 'foes', ['hit', 1.1], ['burn', 0.35, 2]),
    ult: act('Подпишите!', 'foes', ['hit', 2.5], ['burn', 0.7, 2]),
    talent: when('Тысяча просмотров', 'hit/3', 'self', ['up', 'dmg', 0.2, 3], ['power', 8]),
    tech: tech('Помахать', 'Кто-нибудь да обернётся.', 'foes', ['down', 'def', 0.12, 3]),
    talks: ['joke', 'flirt'],
  }),
  bladelin: hero('bladelin', 4, 'edge', 'blow', {
    basic: act('Поправить', 'foe', ['hit', 1]),
    skill: act('По правилам', 'foe', ['hit', 2.2], ['crack', 10]),
    ult: act('С красной строки', 'foe', ['hit', 3.9], ['crack', 30]),
    talent: when('Вообще-то', 'break', 'foe', ['hit', 1.1]),
    tech: tech('Сделать замечание', 'Враг краснеет и опускает защиту.', 'foe', ['down', 'def', 0.3, 3], ['crack', 20]),
    talks: ['order', ['truth', 'Исправить ошибку']],
  }),
  silvette: hero('silvette', 5, 'hex', 'frost', {
    energy: 110,
    basic: act('Пешка', 'foe', ['hit', 1]),
    skill: act('Шах', 'foe', ['fear', 3], ['down', 'vuln', 0.2, 3], ['hit', 1.4]),
    ult: act('Мат через ход', 'foe', ['hit', 2.4], ['down', 'def', 0.4, 3], ['delay', 0.3]),
    talent: when('Ваш ход', 'break', 'foe', ['down', 'vuln', 0.12, 2], ['delay', 0.15]),
    tech: tech('Расставить фигуры', 'Враги боятся того, чего боится их сосед.', 'foes', ['fear', 3]),
    talks: ['silence', 'flirt'],
  }),
  dravick: hero('dravick', 5, 'edge', 'dream', {
    body: { spd: 2 },
    basic: act('Орёл', 'foe', ['hit', 1]),
    skill: act('Ва-банк', 'foe', ['hit', 1], ['hit', 0.7, 2]),
    ult: act('Зеро', 'foe', ['hit', 2.6], ['hit', 0.8, 3]),
    talent: when('Отыграться', 'hurt', 'self', ['up', 'cd', 0.3, 3], ['up', 'cr', 0.1, 3]),
    tech: tech('Сдать карты', 'Себе получше.', 'self', ['up', 'cr', 0.4, 2]),
    talks: [['joke', 'Предложить пари'], 'flirt'],
  }),
  quillane: hero('quillane', 5, 'choir', 'dream', {
    energy: 120,
    basic: act('Веером', 'foe', ['hit', 1]),
    skill: act('Шепнуть карту', 'ally', ['up', 'cr', 0.2, 3], ['up', 'cd', 0.4, 3]),
    ult: act('Считать до трёх', 'allies', ['up', 'cr', 0.15, 3], ['up', 'cd', 0.3, 3], ['point', 1]),
    talent: when('Семь, тройка', 'allyHit/4', 'self', ['point', 1]),
    tech: tech('Пометить колоду', 'Отряд знает, куда бить.', 'allies', ['up', 'cr', 0.12, 3]),
    talks: ['flirt', ['truth', 'Назвать его карты']],
  }),
  tamsel: hero('tamsel', 4, 'hex', 'blow', {
    basic: act('Компостер', 'foe', ['hit', 1]),
    skill: act('Пробить насквозь', 'foe', ['hit', 1.5], ['down', 'def', 0.35, 3]),
    ult: act('Недействителен', 'foes', ['hit', 1.3], ['down', 'def', 0.3, 2], ['strip']),
    talent: when('Дырочка на память', 'hit', 'foe', ['down', 'vuln', 0.08, 2]),
    tech: tech('Проверка билетов', 'Враги роются по карманам.', 'foes', ['down', 'def', 0.2, 3]),
    talks: ['order', 'joke'],
  }),
  orlec: hero('orlec', 4, 'ward', 'blow', {
    basic: act('Постучать', 'foe', ['hit', 1]),
    skill: act('Подтянуть гайки', 'allies', ['shield', 0.15], ['up', 'def', 0.3, 3]),
    ult: act('Капитальный ремонт', 'allies', ['shield', 0.24], ['heal', 0.08], ['clean']),
    talent: when('Звук нехороший', 'allyHurt/2', 'foe', ['crack', 12], ['hit', 0.4]),
    tech: tech('Осмотреть состав', 'Всё закреплено, все целы.', 'allies', ['shield', 0.13]),
    talks: ['truth', ['gift', 'Поделиться бутербродом']],
  }),
  nerinna: hero('nerinna', 5, 'flood', 'frost', {
    energy: 130,
    basic: act('Камертон', 'foe', ['hit', 1]),
    skill: act('Ля', 'foes', ['hit', 1.1], ['crack', 8]),
    ult: act('Всё от ля до ля', 'foes', ['hit', 2.6], ['crack', 20]),
    talent: when('Фальшивит', 'break', 'foes', ['hit', 0.5]),
    tech: tech('Настроить', 'Отряд звучит чисто.', 'allies', ['up', 'brk', 0.4, 3]),
    talks: ['song', 'silence'],
  }),
  galdo: hero('galdo', 4, 'mend', 'blow', {
    body: { hp: 14 },
    basic: act('Половником', 'foe', ['hit', 1]),
    skill: act('Первое', 'allies', ['heal', 0.12], ['up', 'atk', 0.1, 2]),
    ult: act('Первое, второе и компот', 'allies', ['heal', 0.24], ['power', 10]),
    talent: when('Добавки?', 'ult', 'weakest', ['heal', 0.1]),
    tech: tech('Накормить', 'На сытый желудок бьётся веселее.', 'allies', ['heal', 0.12], ['up', 'atk', 0.12, 3]),
    talks: [['gift', 'Налить супу'], 'joke'],
  }),
  pavrin: hero('pavrin', 4, 'edge', 'gale', {
    body: { spd: 8 },
    energy: 100,
    basic: act('Бандероль', 'foe', ['hit', 1]),
    skill: act('Заказное', 'foe', ['hit', 2.3]),
    ult: act('С уведомлением', 'foe', ['hit', 3.68], ['delay', 0.4]),
    talent: when('Пока не остыло', 'kill', 'allies', ['rush', 0.12], ['power', 5]),
    tech: tech('Срочная доставка', 'Письмо приходит раньше отряда.', 'foe', ['hit', 1.4]),
    talks: ['truth', ['pity', 'Прочесть между строк']],
  }),
  ysmene: hero('ysmene', 5, 'flood', 'star', {
    energy: 140,
    basic: act('Отблеск', 'foe', ['hit', 1]),
    skill: act('Созвездие', 'foes', ['hit', 0.8], ['hit', 0.35, 3]),
    ult: act('Моргни ещё раз', 'foes', ['hit', 2.5], ['down', 'vuln', 0.1, 2]),
    talent: when('Весточка', 'turn/3', 'self', ['power', 25], ['up', 'dmg', 0.2, 2]),
    tech: tech('Навести телескоп', 'Звёзды падают туда, куда она смотрит.', 'foes', ['hit', 0.7]),
    talks: ['silence', 'pity'],
  }),
  kestrin: hero('kestrin', 4, 'choir', 'gale', {
    body: { spd: 6 },
    basic: act('Флажок', 'foe', ['hit', 1]),
    skill: act('Зелёный', 'ally', ['rush', 1], ['up', 'atk', 0.3, 2]),
    ult: act('Красный', 'foes', ['delay', 0.4], ['hit', 1.2], ['down', 'def', 0.15, 2]),
    talent: when('Путь свободен', 'turn', 'allies', ['up', 'spd', 0.1, 2]),
    tech: tech('Дать отправление', 'Отряд трогается первым.', 'allies', ['rush', 0.2]),
    talks: ['order', 'joke'],
  }),
  mirabo: hero('mirabo', 4, 'hex', 'dream', {
    basic: act('Платок из рукава', 'foe', ['hit', 1]),
    skill: act('Распилить', 'near', ['hit', 1.1], ['down', 'spd', 0.15, 2]),
    ult: act('Исчезновение', 'foes', ['hit', 1.3], ['delay', 0.3]),
    talent: when('Ваша карта?', 'hit/2', 'foe', ['fear', 2], ['delay', 0.1]),
    tech: tech(
      'Отвлечь внимание',
      'Пока смотрят на левую руку, правая уже бьёт.',
      'foes',
      ['delay', 0.2],
      ['hit', 0.3],
    ),
    talks: ['joke', 'flirt'],
  }),
  ludvig: hero('ludvig', 5, 'ward', 'dream', {
    body: { hp: 16, spd: -6 },
    energy: 120,
    basic: act('Подушкой', 'foe', ['hit', 1]),
    skill: act('Ещё пять минут', 'allies', ['shield', 0.16], ['up', 'res', 0.3, 2]),
    ult: act('Проспать всё', 'foes', ['delay', 0.4], ['down', 'atk', 0.2, 2], ['hit', 0.8]),
    talent: when('Сквозь сон', 'allyHurt/3', 'allies', ['shield', 0.06]),
    tech: tech('Зевнуть', 'Передаётся всем, кто смотрит.', 'foes', ['delay', 0.15], ['down', 'atk', 0.1, 3]),
    talks: ['silence', ['song', 'Колыбельная']],
  }),
  zelna: hero('zelna', 5, 'ward', 'star', {
    body: { def: 6 },
    basic: act('Связкой ключей', 'foe', ['hit', 1]),
    skill: act('Под роспись', 'allies', ['shield', 0.14], ['clean']),
    ult: act('Всё на своих местах', 'allies', ['shield', 0.18], ['revive', 0.3]),
    talent: when('А квитанция?', 'allyHurt/2', 'foe', ['strip'], ['down', 'atk', 0.12, 2]),
    tech: tech('Принять на хранение', 'Отряд в надёжных руках.', 'allies', ['shield', 0.14], ['up', 'def', 0.2, 3]),
    talks: ['pity', 'order'],
  }),
  rufina: hero('rufina', 4, 'rush', 'frost', {
    basic: act('Топориком', 'foe', ['hit', 1]),
    skill: act('Тушить', 'near', ['hit', 1.5], ['stun', 0.2]),
    ult: act('Пятый номер', 'near', ['hit', 3], ['stun', 0.4]),
    talent: when('Огонь не спрашивает', 'turn', 'self', ['heal', 0.04], ['up', 'atk', 0.1, 2]),
    tech: tech('Выбить дверь', 'Дверь была открыта.', 'foes', ['crack', 15], ['down', 'def', 0.1, 3]),
    talks: ['order', 'joke'],
  }),
  ondrell: hero('ondrell', 4, 'flood', 'frost', {
    basic: act('Стамеска', 'foe', ['hit', 1]),
    skill: act('Осколки', 'foes', ['hit', 1.27], ['down', 'spd', 0.08, 2]),
    ult: act('Лучшая работа', 'foes', ['hit', 2.78], ['stun', 0.35]),
    talent: when('Растаяло', 'kill', 'allies', ['heal', 0.05], ['power', 5]),
    tech: tech('Заморозить пол', 'Враги едут мимо.', 'foes', ['delay', 0.2], ['crack', 8]),
    talks: ['silence', ['gift', 'Подарить лебедя']],
  }),
  basko: hero('basko', 4, 'rush', 'gale', {
    body: { hp: 16 },
    basic: act('По-дружески', 'foe', ['hit', 1]),
    skill: act('Обнять', 'foe', ['hit', 2.36], ['delay', 0.15], ['leech', 0.4]),
    ult: act('Через бедро', 'near', ['hit', 3.33], ['delay', 0.25]),
    talent: when('Ой, простите', 'hit', 'weakest', ['heal', 0.04]),
    tech: tech('Снять пиджак', 'Пуговицы долетают до врага.', 'foes', ['hit', 0.5]),
    talks: [['pity', 'Попросить прощения'], 'gift'],
  }),
  lirra: hero('lirra', 4, 'choir', 'frost', {
    body: { spd: 8, hp: -6 },
    basic: act('Верёвочкой', 'foe', ['hit', 0.9]),
    skill: act('Попутный ветер', 'allies', ['up', 'atk', 0.16, 2], ['rush', 0.08]),
    ult: act('Выше поезда', 'allies', ['up', 'dmg', 0.25, 3], ['up', 'spd', 0.15, 2]),
    talent: when('Дёргает', 'start', 'allies', ['power', 15]),
    tech: tech('Запустить змея', 'Видно дорогу и всех, кто на ней.', 'allies', ['up', 'spd', 0.12, 3]),
    talks: ['song', 'joke'],
  }),
  vostrik: hero('vostrik', 4, 'edge', 'fire', {
    body: { spd: 4, hp: -8 },
    energy: 90,
    basic: act('Пульнуть', 'foe', ['hit', 1.05]),
    skill: act('Прицелиться', 'foe', ['hit', 1.7], ['burn', 0.4, 2]),
    ult: act('По стеклу', 'foe', ['hit', 2.8], ['burn', 0.7, 3]),
    talent: when('Уже разбито', 'allyHit/2', 'foe', ['hit', 0.45]),
    tech: tech('Из-за угла', 'Это не я.', 'foe', ['hit', 0.9], ['burn', 0.4, 3]),
    talks: ['joke', ['truth', 'Сознаться']],
  }),
  emmerly: hero('emmerly', 5, 'mend', 'spark', {
    energy: 120,
    basic: act('Укольчик', 'foe', ['hit', 1]),
    skill: act('Дайте-ка посмотрю', 'ally', ['heal', 0.34], ['up', 'dmg', 0.12, 2]),
    ult: act('Я в отпуске!', 'allies', ['heal', 0.24], ['revive', 0.4]),
    talent: when('Рефлекс', 'allyHurt/3', 'weakest', ['heal', 0.09]),
    tech: tech('Выписать рецепт', 'Неразборчиво, но помогает.', 'allies', ['up', 'heal', 0.2, 3], ['heal', 0.1]),
    talks: ['truth', 'pity'],
  }),
  dorrin: hero('dorrin', 4, 'ward', 'spark', {
    body: { def: 4 },
    basic: act('Алебарда', 'foe', ['hit', 1]),
    skill: act('Не кричать', 'allies', ['shield', 0.12], ['heal', 0.03], ['taunt', 2]),
    ult: act('Сорок первый', 'near', ['hit', 2.6], ['down', 'atk', 0.25, 2]),
    talent: when('Пересчитал', 'hurt/2', 'foe', ['hit', 0.6], ['down', 'atk', 0.1, 2]),
    tech: tech('Сменить караул', 'Половина врагов уходит смотреть на часы.', 'foes', ['delay', 0.22]),
    talks: [['silence', 'Снять шлем'], 'pity'],
  }),
};

/** Two who will not travel in one crew, and why. */
export const CLASHES: readonly (readonly [string, string, string])[] = [
  ['vessmark', 'thevessmark', 'Дежурный не садится за один стол с портретом.'],
  ['dravick', 'bladelin', 'Она поправила его карту. На людях.'],
  ['mirabo', 'fennick', 'Фенник услышал, где кролик.'],
];
