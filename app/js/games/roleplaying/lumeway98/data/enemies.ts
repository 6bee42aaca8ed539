/*
 * Turns short descriptions of monsters into a table of complete enemy records, worked out once
 * when the module loads. An entry's abilities are built by act, sometimes given a spoken line by
 * says, and passed with the other fields to foe, which takes the numbers from the shared sizes
 * table and splits the element words into lists. Entries of size boss or giant then go through
 * mind, which adds what can be used to talk to them. Entries refer to each other by key: a call
 * effect names another row of the same table. The helper constants and sizes must stay above the
 * table, because its initialiser runs them straight away.
 */
import type { FamilyId } from '../../kit/lumeway/places.ts';
import type { Ability, Aim, Effect, ElementId, Enemy, Tag } from '../rules/types.ts';

/**
 * The rest parameter gathers all effects after the aim into fx, in the order they are written. So
 * act('Хвать за ручку', 'foe', ['hit', 0.7], ['down', 'spd', 0.1, 2]) gives an fx of two entries,
 * the hit first. Some abilities put delay, strip or down ahead of hit, and that order reaches the
 * record unchanged, so don't sort or regroup the arguments. Typing the parameter as Effect[] also
 * lets the compiler check each bracketed literal as an effect instead of widening it to a loose
 * array.
 */
const act = (name: string, to: Aim, ...fx: Effect[]): Ability => ({ name, to, fx });
/**
 * Wraps a finished ability and returns a copy with the spoken line added; name, aim and effects
 * stay as act made them. The name and the line are separate texts: the herald's ability is named
 * 'Оглушить' while its say is 'ДО СЭЙШО!'. Abilities that never pass through here have no say key
 * at all. An ability that already had a line would get the new one, since say comes after the
 * spread.
 */
const says = (ability: Ability, say: string): Ability => ({ ...ability, say });

/**
 * These names are the keys of sizes, and the Record type there makes the compiler insist on one
 * row for each, so a new name without numbers does not compile. Three of them mean more than
 * numbers: foe compares against 'elite', 'boss' and 'giant' to set flags. A further size meant to
 * count as a boss therefore needs its own condition in foe too, and nothing in the types will
 * remind you of that.
 */
type Size = 'small' | 'quick' | 'plain' | 'thick' | 'elite' | 'boss' | 'giant';
/** Health, attack, defence, speed and guard. */
const sizes: Readonly<Record<Size, Record<'hp' | 'atk' | 'def' | 'spd' | 'tough', number>>> = {
  small: { hp: 165, atk: 36, def: 28, spd: 104, tough: 30 },
  quick: { hp: 175, atk: 39, def: 26, spd: 124, tough: 30 },
  plain: { hp: 235, atk: 46, def: 36, spd: 96, tough: 40 },
  thick: { hp: 340, atk: 46, def: 54, spd: 84, tough: 60 },
  elite: { hp: 520, atk: 58, def: 44, spd: 106, tough: 100 },
  boss: { hp: 1200, atk: 62, def: 42, spd: 110, tough: 180 },
  giant: { hp: 1500, atk: 68, def: 44, spd: 114, tough: 220 },
};

/**
 * What an entry in the table has to supply. The four picked fields keep the types they have in
 * Enemy and are passed on untouched, so a change to them there shows up here at compile time. The
 * fields declared below are shorthand that foe translates: family becomes g, size becomes base,
 * tough and perhaps a flag, fears becomes weak, and stands becomes resist.
 */
interface Foe extends Pick<Enemy, 'name' | 'elem' | 'about' | 'acts'> {
  /**
   * Exactly one family per enemy, although the record stores a list: foe wraps it, so 'kettle'
   * ends as ['kettle']. The type comes from the places module, so a family that is not listed
   * there does not compile.
   */
  family: FamilyId;
  /**
   * The only source of an enemy's numbers, as an entry can't give its own. Dashkin, twins and
   * glove are all 'quick' and so share 175 health, 39 attack, 26 defence, 124 speed and 30 guard.
   * Editing a row in sizes shifts every enemy of that size at once; to change a single enemy, move
   * it to another size.
   */
  size: Size;
  /** Elements, between blanks. */
  fears?: string;
  /**
   * Written the same way as fears and turned into resist. The archive's 'blow dream' becomes
   * ['blow', 'dream'], and leaving the field out gives an empty list. It is not derived from elem:
   * holder is of element blow yet stands fire, and punch is of element blow and even fears blow.
   * The two fields are never compared with each other, so keep an element out of one when it is in
   * the other, as all the entries here do.
   */
  stands?: string;
}

/**
 * Splits at blanks and drops empty pieces, so a field that was left out gives an empty list and a
 * doubled blank does no harm. Without the filter, a missing field would yield a list holding one
 * empty word, which is no element. The cast only tells the compiler what the words are and checks
 * nothing at run time, so a spelling in fears or stands has to match an ElementId exactly; a slip
 * there still compiles.
 */
const elementsOf = (words = '') => words.split(' ').filter(Boolean) as ElementId[];

/**
 * Assembles the record from an entry and its row in sizes. base is positional: health, attack,
 * defence, speed, in that order, so whoever reads it relies on the index. For turnstile, size
 * 'thick' gives base [340, 46, 54, 84] and tough 60, 'spark gale' gives weak ['spark', 'gale'],
 * and 'blow' gives resist ['blow']. The flags are spread in conditionally: when the test is false,
 * spreading it adds nothing, so the key is absent rather than false. A giant is marked as boss
 * just like a boss and differs from one by its numbers alone.
 */
function foe({ name, family, elem, size, fears, stands, about, acts }: Foe): Enemy {
  // Guard is taken out because it goes into a field of its own, while body keeps the four numbers
  // that form base. For 'plain' that means tough 40 and a body of 235, 46, 36 and 96. The rest
  // pattern makes a new object, so the shared row in sizes is not touched.
  const { tough, ...body } = sizes[size];
  return {
    name,
    elem,
    g: [family],
    base: [body.hp, body.atk, body.def, body.spd],
    tough,
    about,
    acts,
    weak: elementsOf(fears),
    resist: elementsOf(stands),
    ...((size === 'boss' || size === 'giant') && { boss: true }),
    ...(size === 'elite' && { elite: true }),
  };
}

/**
 * Adds the talking side to a finished enemy by copying it, so it has to wrap the result of foe and
 * not the entry. need and hints run in parallel: each enemy here has as many hints as needs, and
 * they match by position. For elder, 'joke' goes with the line that asks why nobody laughs, and
 * 'gift' with the one that wishes somebody would hand something over. The types don't enforce
 * equal length, so add, drop or reorder in both lists together. end is the single closing line for
 * the whole exchange.
 */
const mind = (enemy: Enemy, need: readonly Tag[], hints: readonly string[], end: string): Enemy => ({
  ...enemy,
  mind: { need, hints, end },
});

/**
 * The keys are the ids by which other data refers to an enemy. A call effect holds such a key, as
 * in ['call', 'dashkin'] for aunt and elder, so renaming a row means changing those strings too,
 * and the ids given to foe in folk.ts. Because the key type is plain string, a lookup of an id
 * that is not here compiles and gives undefined. Every enemy that gets called is small, quick or
 * plain and has no call of its own, so summons can't chain; keep that in mind before giving
 * dashkin, guard or fellow such an ability.
 */
export const ENEMIES: Readonly<Record<string, Enemy>> = {
  // ── The dashkins run, and take what has a handle ──
  dashkin: foe({
    name: 'Дашкин',
    family: 'dashkin',
    elem: 'gale',
    size: 'quick',
    fears: 'blow fire',
    about: 'Ходит дважды, пока вы ищете очки.',
    acts: [
      act('Подножка на бегу', 'foe', ['hit', 0.9]),
      act('Хвать за ручку', 'foe', ['hit', 0.7], ['down', 'spd', 0.1, 2]),
    ],
  }),
  cartkin: foe({
    name: 'Дашкин с тележкой',
    family: 'dashkin',
    elem: 'blow',
    size: 'plain',
    fears: 'gale fire',
    about: 'Тележка без тормозов. Дашкин тоже.',
    acts: [
      act('Поберегись!', 'near', ['hit', 0.9]),
      act('Разгоняется', 'self', ['up', 'spd', 0.3, 2], ['up', 'atk', 0.2, 2]),
    ],
  }),
  twins: foe({
    name: 'Дашкины-близнецы',
    family: 'dashkin',
    elem: 'spark',
    size: 'quick',
    fears: 'frost star',
    stands: 'gale',
    about: 'Их двое, а тень одна. Кто-то экономит.',
    acts: [act('Один отвлекает', 'foe', ['hit', 0.5], ['delay', 0.2]), act('Другой тоже', 'foe', ['hit', 0.6, 2])],
  }),
  aunt: foe({
    name: 'Тётя Дашкина',
    family: 'dashkin',
    elem: 'fire',
    size: 'elite',
    fears: 'frost dream',
    stands: 'fire',
    about: 'Кормит всех, кого догонит.',
    acts: [
      act('Догнать и накормить', 'foe', ['hit', 1.4], ['down', 'spd', 0.2, 2]),
      act('Дети, обедать!', 'self', ['call', 'dashkin']),
      act('Скалка', 'near', ['hit', 1.1]),
    ],
  }),
  elder: mind(
    foe({
      name: 'Дед Дашкин',
      family: 'dashkin',
      elem: 'gale',
      size: 'boss',
      fears: 'blow fire',
      stands: 'gale',
      about: 'Бежит с войны. С какой, забыл, а остановиться неловко.',
      acts: [
        act('Старая закалка', 'foe', ['hit', 1.3]),
        act('Внучки, подсобите', 'self', ['call', 'dashkin']),
        act('Второе дыхание', 'self', ['up', 'spd', 0.3, 3], ['heal', 0.05]),
        act('Поезд отходит!', 'foes', ['hit', 0.9]),
      ],
    }),
    ['joke', 'gift'],
    [
      'Кричат «держи вора»! А посмеяться? Раньше смеялись, когда мы бежали.',
      'Все вырывают. Хоть бы кто сам дал подержать. По-человечески.',
    ],
    'Дали. Сами дали. Тридцать лет бегу, и первый раз руки заняты по-честному. Заберите, он тяжёлый.',
  ),

  // ── Machines of the old service ──
  punch: foe({
    name: 'Компостер',
    family: 'clerk',
    elem: 'blow',
    size: 'small',
    fears: 'spark blow',
    about: 'Пробивает всё, что плоское. Остальное сначала делает плоским.',
    acts: [act('Щёлк', 'foe', ['hit', 1]), act('Щёлк-щёлк', 'foe', ['hit', 0.6], ['down', 'def', 0.15, 2])],
  }),
  turnstile: foe({
    name: 'Турникет',
    family: 'clerk',
    elem: 'blow',
    size: 'thick',
    fears: 'spark gale',
    stands: 'blow',
    about: 'Пропускает в одну сторону. В другую тоже не пропускает.',
    acts: [
      act('Не проходите', 'foe', ['hit', 0.9], ['delay', 0.25]),
      act('Стоит на своём', 'self', ['up', 'def', 0.4, 2], ['shield', 0.15]),
    ],
  }),
  tannoy: foe({
    name: 'Репродуктор',
    family: 'clerk',
    elem: 'spark',
    size: 'plain',
    fears: 'spark frost',
    about: 'Объявляет то, чего вы боялись. Неразборчиво.',
    acts: [
      act('Поезд на Бр-р-рхск', 'foes', ['hit', 0.45]),
      act('Просьба к пассажиру', 'foe', ['hit', 0.7], ['down', 'atk', 0.15, 2]),
    ],
  }),
  inspector: foe({
    name: 'Контролёр',
    family: 'clerk',
    elem: 'star',
    size: 'elite',
    fears: 'spark dream',
    stands: 'blow',
    about: 'Руки за спиной. Рук шесть.',
    acts: [
      act('Ваш билетик', 'foe', ['hit', 1.3]),
      act('А багаж оплачен?', 'foe', ['hit', 0.8], ['strip']),
      act('Вызвать наряд', 'self', ['call', 'punch']),
    ],
  }),
  revizor: mind(
    foe({
      name: 'Главный ревизор',
      family: 'clerk',
      elem: 'star',
      size: 'boss',
      fears: 'spark dream',
      stands: 'star',
      about: 'Сорок лет не видел ни одного билета: все разбегаются раньше.',
      acts: [
        act('Предъявите', 'foe', ['hit', 1.4]),
        act('Пересчёт', 'foes', ['hit', 0.75]),
        act('Именем расписания', 'foe', ['hit', 0.9], ['delay', 0.4]),
        act('Акт о недостаче', 'foes', ['down', 'def', 0.2, 2], ['hit', 0.5]),
      ],
    }),
    ['order', 'truth', 'silence'],
    [
      'Никто не просит проверить. Бегут. А я бы проверил.',
      'Так. Билет. А где… почему в нём нет даты? Вы-то знаете?',
      'Минуту. Дайте мне постоять рядом с настоящим билетом.',
    ],
    'Действителен. Вы понимаете? Без даты. Он всегда действителен. Я… я пойду сяду.',
  ),

  // ── Clothes that nobody came back for ──
  glove: foe({
    name: 'Перчатка',
    family: 'coat',
    elem: 'frost',
    size: 'quick',
    fears: 'fire dream',
    about: 'Левая. Правую ищет на ваших руках.',
    acts: [act('Пощёчина', 'foe', ['hit', 0.9]), act('Пожать руку', 'foe', ['hit', 0.6], ['delay', 0.15])],
  }),
  muffler: foe({
    name: 'Шарф',
    family: 'coat',
    elem: 'gale',
    size: 'small',
    fears: 'fire star',
    about: 'Хочет обнять. Размер не рассчитывает.',
    acts: [act('Обнять', 'foe', ['hit', 0.6], ['down', 'spd', 0.2, 2]), act('Ещё виток', 'foe', ['hit', 1])],
  }),
  overcoat: foe({
    name: 'Пальто',
    family: 'coat',
    elem: 'dream',
    size: 'thick',
    fears: 'fire star',
    stands: 'frost',
    about: 'В кармане билет в кино на прошлый четверг.',
    acts: [
      act('Тяжёлая пола', 'near', ['hit', 0.8]),
      act('Поднять воротник', 'self', ['up', 'def', 0.3, 2], ['heal', 0.08]),
    ],
  }),
  mannequin: foe({
    name: 'Манекен',
    family: 'coat',
    elem: 'blow',
    size: 'elite',
    fears: 'star blow',
    stands: 'dream',
    about: 'Носил чужое всю жизнь. Теперь снимает мерки с прохожих.',
    acts: [
      act('Снять мерку', 'foe', ['hit', 0.9], ['down', 'def', 0.25, 3]),
      act('Это ваш размер', 'foe', ['hit', 1.6]),
      act('Новый сезон', 'self', ['call', 'glove']),
    ],
  }),
  furcoat: mind(
    foe({
      name: 'Шуба баронессы',
      family: 'coat',
      elem: 'frost',
      size: 'boss',
      fears: 'fire star',
      stands: 'frost',
      about: 'Сдана на час. Час идёт сорок первый год.',
      acts: [
        act('Мороз по коже', 'foes', ['hit', 0.6], ['down', 'spd', 0.1, 2]),
        act('Меховые объятия', 'foe', ['hit', 1.5]),
        act('Горничную сюда', 'self', ['call', 'muffler']),
        act('Нафталин', 'foes', ['hit', 0.8], ['down', 'atk', 0.15, 2]),
      ],
    }),
    ['pity', 'silence', 'truth'],
    [
      'Её звали Августа. Она сказала: на час. Вам не холодно? Мне очень.',
      'Не надо ничего говорить. Все говорят «скоро».',
      'Она ведь не придёт? Скажите как есть. Номерок я выдержу.',
    ],
    'Вот. Теперь можно и на вешалку. Спасибо, что не сказали «скоро».',
  ),

  // ── What was left on the boil ──
  kettle: foe({
    name: 'Чайник',
    family: 'kettle',
    elem: 'fire',
    size: 'small',
    fears: 'frost gale',
    stands: 'fire',
    about: 'Закипел в марте и с тех пор на взводе.',
    acts: [act('Свист', 'foe', ['hit', 0.8], ['burn', 0.25, 2]), act('Плеснуть', 'near', ['hit', 0.8])],
  }),
  holder: foe({
    name: 'Подстаканник',
    family: 'kettle',
    elem: 'blow',
    size: 'thick',
    fears: 'frost spark',
    stands: 'fire',
    about: 'Внутри пусто. Звенит от обиды.',
    acts: [act('Звяк', 'foe', ['hit', 0.9]), act('Прикрыть чайник', 'allies', ['shield', 0.18])],
  }),
  teabag: foe({
    name: 'Пакетик',
    family: 'kettle',
    elem: 'dream',
    size: 'small',
    fears: 'gale blow',
    about: 'Использован дважды. Третьего раза не простит.',
    acts: [act('Заварить', 'foe', ['hit', 0.7], ['down', 'atk', 0.12, 2]), act('Отжать', 'foe', ['hit', 1])],
  }),
  titan: foe({
    name: 'Титан',
    family: 'kettle',
    elem: 'fire',
    size: 'elite',
    fears: 'frost gale',
    stands: 'fire',
    about: 'Вагонный кипятильник. Помнит Илиену девочкой.',
    acts: [
      act('Крутой кипяток', 'near', ['hit', 0.9], ['burn', 0.3, 2]),
      act('Набирает давление', 'self', ['up', 'atk', 0.4, 2]),
      act('Сброс пара', 'foes', ['hit', 1.1]),
    ],
  }),
  samovar: mind(
    foe({
      name: 'Самовар «Экспресс»',
      family: 'kettle',
      elem: 'fire',
      size: 'boss',
      fears: 'frost gale',
      stands: 'fire',
      about: 'Золотая медаль 1881 года и ни одного гостя с тех пор.',
      acts: [
        act('Угли', 'foe', ['hit', 1], ['burn', 0.5, 2]),
        act('Полная чашка', 'foes', ['hit', 0.7]),
        act('Сапогом раздувает', 'self', ['up', 'atk', 0.35, 2], ['heal', 0.04]),
        act('С пылу с жару', 'near', ['hit', 1.3]),
      ],
    }),
    ['song', 'gift'],
    ['Пели же раньше! За столом! Всем вагоном! Хоть куплет!', 'Наливал всем. Всем! А мне кто-нибудь?.. Хоть сахару?'],
    'Сахар. Мне. Сто с лишним лет, и вприкуску. Садитесь все, я остыл.',
  ),

  // ── They live in the chandeliers ──
  spiderling: foe({
    name: 'Паучок',
    family: 'spider',
    elem: 'gale',
    size: 'small',
    fears: 'fire star',
    about: 'На него жалко тапка. Поэтому их столько.',
    acts: [act('Кусь', 'foe', ['hit', 0.7])],
  }),
  spider: foe({
    name: 'Люстровый паук',
    family: 'spider',
    elem: 'spark',
    size: 'quick',
    fears: 'fire star',
    stands: 'spark',
    about: 'Восемь лап, восемь лампочек. Две перегорели.',
    acts: [act('Укус на свету', 'foe', ['hit', 0.9]), act('Паутинка', 'foe', ['delay', 0.35], ['hit', 0.4])],
  }),
  lacer: foe({
    name: 'Кружевница',
    family: 'spider',
    elem: 'dream',
    size: 'plain',
    fears: 'fire blow',
    about: 'Плетёт занавески. На окна ей не хватает, берёт прохожих.',
    acts: [act('Петля', 'foe', ['hit', 0.8], ['down', 'spd', 0.15, 2]), act('Узор', 'allies', ['up', 'atk', 0.15, 2])],
  }),
  matriarch: foe({
    name: 'Мать-люстра',
    family: 'spider',
    elem: 'star',
    size: 'elite',
    fears: 'fire blow',
    stands: 'star',
    about: 'Зажигается в шесть. Детей не считает: сбивается.',
    acts: [
      act('Хрустальный дождь', 'foes', ['hit', 0.6]),
      act('Ещё маленькие', 'self', ['call', 'spiderling']),
      act('Поцелуй перед сном', 'foe', ['hit', 1.4], ['stun', 0.3]),
    ],
  }),

  // ── Forty men who shout one word ──
  guard: foe({
    name: 'Караульный',
    family: 'guard',
    elem: 'blow',
    size: 'plain',
    fears: 'spark dream',
    about: 'Бежит за вами с половины лестницы. Что-то держит в кулаке.',
    acts: [says(act('Дамара!', 'foe', ['hit', 0.9]), 'Гардеробо!'), act('Алебарда', 'foe', ['hit', 1.1])],
  }),
  herald: foe({
    name: 'Караульный с рупором',
    family: 'guard',
    elem: 'spark',
    size: 'small',
    fears: 'frost gale',
    about: 'Кричит то же самое. Но как.',
    acts: [says(act('Оглушить', 'foes', ['hit', 0.4]), 'ДО СЭЙШО!'), act('Сигнал', 'allies', ['up', 'spd', 0.15, 2])],
  }),
  banner: foe({
    name: 'Знаменосец',
    family: 'guard',
    elem: 'star',
    size: 'thick',
    fears: 'fire dream',
    stands: 'star',
    about: 'На знамени вешалка. Серебром.',
    acts: [act('Древко', 'foe', ['hit', 0.9]), act('Под знамя', 'allies', ['shield', 0.15], ['up', 'def', 0.2, 2])],
  }),
  sergeant: foe({
    name: 'Сержант караула',
    family: 'guard',
    elem: 'blow',
    size: 'elite',
    fears: 'spark dream',
    stands: 'blow',
    about: 'Поседел на этой лестнице. Ему двадцать шесть.',
    acts: [
      says(act('Вара ди сдати!', 'foe', ['hit', 1.3]), 'Гардеробо клозато!'),
      act('Строй!', 'allies', ['up', 'atk', 0.2, 2]),
      act('Подсечка', 'near', ['hit', 0.9], ['delay', 0.15]),
    ],
  }),
  captain: mind(
    foe({
      name: 'Капитан караула',
      family: 'guard',
      elem: 'star',
      size: 'giant',
      fears: 'spark dream',
      stands: 'star',
      about: 'Сорок человек кричат по его приказу. Приказ он забыл в гардеробе.',
      acts: [
        says(act('Дамара! Дамара!', 'foe', ['hit', 1.3]), 'Гардеробо! До сэйшо!'),
        act('Все сорок', 'self', ['call', 'guard']),
        act('Часы бьют', 'foes', ['hit', 0.9]),
        says(act('Последний довод', 'foe', ['hit', 1.6]), 'Тардимо…'),
      ],
    }),
    ['silence', 'pity', 'truth'],
    ['Гардеробо! ГАРДЕРОБО! Эскута, пер фаворо!', 'Ми вочо… ми вочо э финита.', 'Сэйшо… квандо сэйшо?'],
    'Капиши! Капиши! Гардеробо… до сэйшо. Прего, дамара. Прего. Корри!',
  ),

  // ── What multiplies in three copies ──
  folder: foe({
    name: 'Папка',
    family: 'paper',
    elem: 'blow',
    size: 'small',
    fears: 'fire gale',
    about: 'Завязки распущены. Ищет, кого бы подшить.',
    acts: [act('Подшить', 'foe', ['hit', 0.8], ['down', 'spd', 0.1, 2])],
  }),
  stamp: foe({
    name: 'Печать',
    family: 'paper',
    elem: 'star',
    size: 'plain',
    fears: 'gale frost',
    stands: 'star',
    about: '«Отказано». Другой стороны у неё нет.',
    acts: [act('Отказано', 'foe', ['hit', 1.1]), act('Отказано повторно', 'foe', ['strip'], ['hit', 0.7])],
  }),
  form: foe({
    name: 'Формуляр',
    family: 'paper',
    elem: 'dream',
    size: 'quick',
    fears: 'fire spark',
    about: 'Просит указать девичью фамилию отряда.',
    acts: [
      act('Заполнить разборчиво', 'foe', ['hit', 0.7], ['delay', 0.2]),
      act('В трёх экземплярах', 'foe', ['hit', 0.4, 3]),
    ],
  }),
  archive: foe({
    name: 'Архивный шкаф',
    family: 'paper',
    elem: 'blow',
    size: 'elite',
    fears: 'fire gale',
    stands: 'blow dream',
    about: 'Хранит вечно. Выдаёт никогда.',
    acts: [
      act('Выдвинуть ящик', 'near', ['hit', 1]),
      act('Запросить дело', 'self', ['call', 'folder']),
      act('Гриф «на руки не выдавать»', 'allies', ['shield', 0.2]),
    ],
  }),
  window7: mind(
    foe({
      name: 'Окно № 7',
      family: 'paper',
      elem: 'star',
      size: 'giant',
      fears: 'gale frost',
      stands: 'star',
      about: 'За стеклом кто-то сидит. Обед у него с девяти до шести.',
      acts: [
        act('Не сюда', 'foe', ['hit', 1.2], ['delay', 0.3]),
        act('Справка на справку', 'foes', ['hit', 0.8], ['down', 'atk', 0.15, 2]),
        act('Технический перерыв', 'self', ['shield', 0.06]),
        act('Следующий!', 'foe', ['hit', 1.7]),
      ],
    }),
    ['order', 'joke', 'pity'],
    [
      'Без бумаги не могу. Хоть прикажите, что ли. Никто никогда не прикажет.',
      'Вы знаете, что за окном номер восемь? Ничего. Вот и вся моя смешная история. Ваша очередь.',
      'Девять лет обед. Думаете, я ел?',
    ],
    'Ставлю дату. Какую хотите? Любую? Тогда… пусть будет сегодня. Сегодня я открыто.',
  ),

  // ── What those dream who missed their stop ──
  snore: foe({
    name: 'Храп',
    family: 'sleeper',
    elem: 'gale',
    size: 'small',
    fears: 'spark star',
    stands: 'dream',
    about: 'Слышен из соседнего вагона. Видно тоже.',
    acts: [act('Хр-р', 'foe', ['hit', 0.8]), act('Хр-р-пф', 'foes', ['hit', 0.4])],
  }),
  yawn: foe({
    name: 'Зевок',
    family: 'sleeper',
    elem: 'dream',
    size: 'quick',
    fears: 'spark blow',
    stands: 'dream',
    about: 'Передаётся.',
    acts: [
      act('А-а-ах', 'foe', ['hit', 0.6], ['delay', 0.25]),
      act('Заразиться', 'foes', ['down', 'spd', 0.1, 2], ['hit', 0.3]),
    ],
  }),
  fellow: foe({
    name: 'Попутчик',
    family: 'sleeper',
    elem: 'dream',
    size: 'plain',
    fears: 'star spark',
    about: 'Вы где-то виделись. Он тоже не помнит.',
    acts: [
      act('А помните?', 'foe', ['hit', 1]),
      act('Кажется, это моё место', 'foe', ['hit', 0.6], ['down', 'atk', 0.2, 2]),
    ],
  }),
  berth: foe({
    name: 'Верхняя полка',
    family: 'sleeper',
    elem: 'blow',
    size: 'elite',
    fears: 'star gale',
    stands: 'dream',
    about: 'Падает всегда ночью и всегда на самого доброго.',
    acts: [
      act('Рухнуть', 'near', ['hit', 1.2]),
      act('Скрипеть', 'foes', ['hit', 0.4], ['down', 'res', 0.2, 2]),
      act('Матрас', 'self', ['heal', 0.08], ['up', 'def', 0.3, 2]),
    ],
  }),
  schedule: mind(
    foe({
      name: 'Расписание',
      family: 'sleeper',
      elem: 'star',
      size: 'giant',
      fears: 'gale dream',
      stands: 'star',
      about: 'Составлено до поездов. Поезда его не читали.',
      acts: [
        act('Прибытие', 'foe', ['hit', 1.3]),
        act('Отправление', 'foes', ['delay', 0.15], ['hit', 0.6]),
        act('Опоздание', 'foe', ['delay', 0.6], ['hit', 0.8]),
        act('По чётным', 'foes', ['hit', 1]),
      ],
    }),
    ['truth', 'song', 'silence'],
    [
      'Я ведь никого не обманывало. Скажите, приходил хоть один? Вовремя?',
      'Когда-то меня читали вслух. Нараспев. Дети.',
      'Слышите? Нет, не поезд. Тихо как.',
    ],
    'Двадцать три сорок две. Это не отправление. Это просто сейчас двадцать три сорок две.',
  ),
  lastone: mind(
    foe({
      name: 'Последний пассажир',
      family: 'sleeper',
      elem: 'dream',
      size: 'giant',
      fears: 'star blow',
      stands: 'dream',
      about: 'Сидит у окна. У него ваш чемодан, и он не ваш.',
      acts: [
        act('Подвиньтесь', 'foe', ['hit', 1.4]),
        act('За окном темно', 'foes', ['hit', 0.8], ['down', 'dmg', 0.2, 2]),
        act('Кто-то вышел раньше', 'self', ['call', 'fellow']),
        act('Ещё одна остановка', 'foes', ['hit', 1.1], ['delay', 0.1]),
      ],
    }),
    ['silence', 'truth', 'gift'],
    [
      'Только не спрашивайте, куда я еду. Посидите. Все спрашивают.',
      'Вы ведь тоже не знаете, куда. Не знаете? Вслух скажите.',
      'Я бы чаю выпил. Если это не трудно. Тут давно никто не ходит с чаем.',
    ],
    'Горячий. Значит, кто-то ещё едет. Знаете, я, пожалуй, выйду. Я умею: встать и выйти. Забыл только.',
  ),
};
