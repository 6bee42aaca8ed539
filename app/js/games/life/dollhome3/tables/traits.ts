/*
 * Keeps the character traits as short hand-written rows and turns them, once at load, into the
 * records that other code can read; small lists of zodiac signs, dishes, music and colours stand
 * beside them. A row holds its deeds and conflicts as words in one string, which `words` cuts
 * apart while TRAITS is built. Trait keys tie the tables together: conflicts and ZODIAC refer to
 * traits by key. The order of the constants matters, since `table` and `words` must exist before
 * TRAITS is computed. The import is of a type only, so it loads nothing at run time.
 */
import type { Age } from '../rules/core.ts';

/** What somebody does unasked, so that everybody sees what he is like. */
interface Quirk {
  /**
   * Not unique to a trait: shake_fist belongs to both grumpy and technophobe, count_money to both
   * frugal and shopaholic. Changing how a movement looks therefore changes everybody who shares
   * it.
   */
  anim: string;
  /**
   * Shared as freely as the movements. The star serves adventurous, brave, snob and perfectionist,
   * so one can't go back from an icon to the trait.
   */
  icon: string;
  /** What is told of it now and then; {m|f} are endings by sex. */
  text: string;
}

/**
 * The finished form, which TRAITS gives out. Here `age` is filled in and both lists are real
 * arrays, empty when the row named nothing, so a reader needs no check for undefined.
 */
interface Trait {
  /**
   * One form for both sexes: the names carry no {m|f} endings, unlike the texts.
   */
  name: string;
  /**
   * May carry the same {m|f} endings as the quirk's text: vegetarian has «сам{|а}». Whoever shows
   * it has to resolve them first, or the braces appear on screen.
   */
  desc: string;
  /** The youngest who may have it. */
  age: Age;
  /**
   * Keys of other traits, copied as the row gives them; building the table adds no reverse entry.
   * Shopaholic names frugal while frugal names nobody, so to learn whether two traits clash, look
   * in the lists of both.
   */
  conflicts: readonly string[];
  /** Deeds that he chooses more often. */
  likes: readonly string[];
  /**
   * The three fields `anim`, `icon` and `text`, which lie flat in a row, are gathered here.
   */
  quirk: Quirk;
}

/**
 * The way a trait is written by hand, flat and with as few fields as possible. It exists only to
 * check `table` and to type the conversion; what leaves the module has the shape of Trait.
 */
interface Row {
  name: string;
  desc: string;
  /**
   * Deeds with spaces between them. Extra spaces do no harm, as `words` drops empty pieces, but a
   * comma would stay glued to the word: 'sit, relax' gives 'sit,' and 'relax'. Social deeds start
   * with soc_ here, while the matches in wishes.ts write social: instead.
   */
  likes: string;
  anim: string;
  icon: string;
  /**
   * A sentence without its subject, beginning with a verb in lower case, so a name has to go
   * before it. The half before the bar is for a man, the other for a woman: «вернул{ся|ась}» reads
   * «вернулся» or «вернулась». Either half may be empty, as in «зевнул{|а}».
   */
  text: string;
  /**
   * Trait keys with spaces between them. Leaving the field out and writing '' come to the same
   * empty list; jealous does the latter. Nothing checks the spelling, so a mistyped key is simply
   * a conflict with nobody.
   */
  conflicts?: string;
  /**
   * Needed only when a toddler is too young for the trait. Romantic starts at 'teen' and flirty at
   * 'ya'; a row without it gets 'toddler' when TRAITS is built.
   */
  age?: Age;
}

/**
 * The one place to add a trait. `satisfies` checks every row against Row and yet keeps the exact
 * keys, from which TraitKey is made; a plain annotation with Record would widen them to string. A
 * key is also written out as a bare string in the conflicts of other rows, in ZODIAC and in the
 * wishes, dreams and matching lists of wishes.ts, so renaming one means searching for it there
 * too, as the compiler won't complain.
 */
const table = {
  friendly: {
    name: 'Приветливый',
    desc: 'Здоровается с теми, кого не знает. С теми, кого знает, два раза.',
    likes: 'soc_chat soc_greet_kindly soc_compliment',
    anim: 'wave_a',
    icon: 'm_heart',
    text: 'машет кому-то. Там никого.',
    conflicts: 'grumpy loner',
  },
  grumpy: {
    name: 'Ворчун',
    desc: 'Раньше и лужи были глубже.',
    likes: 'soc_complain soc_argue',
    anim: 'shake_fist',
    icon: 'm_angry',
    text: 'ворчит на погоду. Погода стоит.',
    conflicts: 'friendly cheerful',
  },
  cheerful: {
    name: 'Весёлый',
    desc: 'Смеётся раньше, чем дойдёт до смешного.',
    likes: 'soc_joke dance',
    anim: 'laugh',
    icon: 'n_fun',
    text: 'хохочет сам{ с собой|а с собой}.',
    conflicts: 'grumpy gloomy',
  },
  gloomy: {
    name: 'Унылый',
    desc: 'Вздыхает, и у соседей вянет фикус.',
    likes: 'soc_complain sit_rock',
    anim: 'sigh',
    icon: 'm_cloud',
    text: 'вздыхает так, что качнулась штора.',
    conflicts: 'cheerful',
  },
  athletic: {
    name: 'Спортивный',
    desc: 'Бегает. От кого, не говорит.',
    likes: 'treadmill lift_weights punch swim jog',
    anim: 'stretch',
    icon: 'sk_athletic',
    text: 'приседает посреди комнаты.',
    conflicts: 'couch_potato',
  },
  couch_potato: {
    name: 'Лежебока',
    desc: 'Диван его не отпускает. Он и не просил.',
    likes: 'watch_tv nap relax sit',
    anim: 'yawn',
    icon: 'm_chair',
    text: 'зевнул{|а} и посмотрел{|а} на диван.',
    conflicts: 'athletic',
  },
  bookworm: {
    name: 'Книгочей',
    desc: 'Читает за едой, на ходу и на чужом диване.',
    likes: 'read_book study_skill write_novel',
    anim: 'read_stand',
    icon: 'm_book',
    text: 'дочитывает страницу стоя.',
  },
  genius: {
    name: 'Умник',
    desc: 'Поправит, даже если промолчать дешевле.',
    likes: 'play_chess stargaze study_skill',
    anim: 'think',
    icon: 'sk_logic',
    text: 'считает что-то в уме и улыбается.',
  },
  natural_cook: {
    name: 'Кулинар от бога',
    desc: 'Солит не глядя. Соседи открывают окна.',
    likes: 'cook_meal grill_food',
    anim: 'taste',
    icon: 'sk_cooking',
    text: 'принюхивается: у кого-то убегает суп.',
  },
  glutton: {
    name: 'Обжора',
    desc: 'Пришёл помочь с переездом, ушёл с холодильником внутри.',
    likes: 'snack quick_meal eat_fruit',
    anim: 'rub_belly',
    icon: 'n_hunger',
    text: 'похлопал{|а} по животу. Тот ответил.',
  },
  vegetarian: {
    name: 'Вегетарианец',
    desc: 'Скажет об этом сам{|а}. В первую минуту.',
    likes: 'eat_fruit tend_plant',
    anim: 'shake_head',
    icon: 'm_leaf',
    text: 'рассказывает морковке, что любит её.',
  },
  artistic: {
    name: 'Художник',
    desc: 'В глазах краски, на брюках тоже.',
    likes: 'paint view_art make_pot',
    anim: 'frame_hands',
    icon: 'sk_painting',
    text: 'смотрит на мир через пальцы.',
    conflicts: 'cant_stand_art',
  },
  cant_stand_art: {
    name: 'Не выносит искусства',
    desc: 'Картину повесил лицом к стене. Стала лучше.',
    likes: 'watch_tv tinker',
    anim: 'shake_head',
    icon: 'm_broken',
    text: 'отворачивается от картины.',
    conflicts: 'artistic virtuoso',
  },
  virtuoso: {
    name: 'Виртуоз',
    desc: 'Стучит ложкой, и все вдруг танцуют.',
    likes: 'play_guitar play_piano play_drums listen',
    anim: 'air_guitar',
    icon: 'sk_music',
    text: 'играет на гитаре, которой нет.',
    conflicts: 'cant_stand_art',
  },
  computer_whiz: {
    name: 'Компьютерщик',
    desc: 'Выключил, включил, взял шоколадку.',
    likes: 'play_games chat_online play_console',
    anim: 'type_air',
    icon: 'm_computer',
    text: 'печатает по воздуху.',
    conflicts: 'technophobe',
  },
  technophobe: {
    name: 'Враг техники',
    desc: 'Телевизор у него под салфеткой. Чтобы не смотрел.',
    likes: 'read_book tend_plant',
    anim: 'shake_fist',
    icon: 'm_computer',
    text: 'грозит кулаком розетке.',
    conflicts: 'computer_whiz',
  },
  handy: {
    name: 'Мастер на все руки',
    desc: 'Починил то, что работало. Теперь работает иначе.',
    likes: 'repair tinker',
    anim: 'knock',
    icon: 'sk_handiness',
    text: 'стучит по стене и слушает.',
    conflicts: 'clumsy',
  },
  clumsy: {
    name: 'Неуклюжий',
    desc: 'Сервиз был на двенадцать. Потом пришёл он.',
    likes: 'dance',
    anim: 'trip',
    icon: 'm_broken',
    text: 'споткнул{ся|ась} о рисунок на ковре.',
    conflicts: 'handy',
  },
  neat: {
    name: 'Чистюля',
    desc: 'Вымыл тарелку до того, как вы доели.',
    likes: 'wash_dishes mop scrub tidy',
    anim: 'dust',
    icon: 'm_broom',
    text: 'проводит пальцем по полке и молчит.',
    conflicts: 'slob',
  },
  slob: {
    name: 'Неряха',
    desc: 'Носки знают дорогу сами.',
    likes: 'snack watch_tv',
    anim: 'scratch',
    icon: 'm_trash',
    text: 'чешется там, где неудобно.',
    conflicts: 'neat',
  },
  green_thumb: {
    name: 'Зелёная рука',
    desc: 'Воткнул зонтик. Зацвёл.',
    likes: 'tend_plant water_plant water_garden harvest',
    anim: 'smell_air',
    icon: 'sk_gardening',
    text: 'шепчет что-то фикусу.',
  },
  angler: {
    name: 'Рыбак',
    desc: 'Уходит в пять, рыбу покупает в десять.',
    likes: 'fish',
    anim: 'show_size',
    icon: 'sk_fishing',
    text: 'показывает руками, какая была.',
  },
  loves_outdoors: {
    name: 'Любит природу',
    desc: 'Дома только ночует. И то с открытым окном.',
    likes: 'watch_birds hug_tree visit_lot swim',
    anim: 'breathe',
    icon: 'm_tree',
    text: 'дышит во весь рост.',
    conflicts: 'homebody',
  },
  homebody: {
    name: 'Домосед',
    desc: 'Видел мир. По телевизору.',
    likes: 'watch_tv knit read_book',
    anim: 'peek_look',
    icon: 'm_house',
    text: 'проверяет, на месте ли диван.',
    conflicts: 'loves_outdoors adventurous',
  },
  adventurous: {
    name: 'Непоседа',
    desc: 'Чемодан не разбирает, смысла нет.',
    likes: 'visit_lot climb_tree explore_crypt collect',
    anim: 'look_far',
    icon: 'm_star',
    text: 'смотрит вдаль. Вдали забор Коржей.',
    conflicts: 'homebody coward',
  },
  brave: {
    name: 'Храбрый',
    desc: 'В подвал пошёл первым. Один.',
    likes: 'extinguish explore_crypt',
    anim: 'flex',
    icon: 'm_star',
    text: 'расправил{|а} плечи. Муха улетела.',
    conflicts: 'coward',
  },
  coward: {
    name: 'Трусишка',
    desc: 'Боится грозы, темноты и председателя.',
    likes: 'sit relax',
    anim: 'startle',
    icon: 'm_ghost',
    text: 'вздрогнул{|а}. Это был тостер.',
    conflicts: 'brave adventurous',
  },
  hot_headed: {
    name: 'Вспыльчивый',
    desc: 'Чайник закипает от него.',
    likes: 'soc_argue soc_insult punch',
    anim: 'stomp',
    icon: 'm_angry',
    text: 'топнул{|а} ногой. Внизу постучали.',
    conflicts: 'calm',
  },
  calm: {
    name: 'Спокойный',
    desc: 'Дом горел, он дочитал страницу.',
    likes: 'sit fish stargaze',
    anim: 'meditate',
    icon: 'm_cloud',
    text: 'закрыл{|а} глаза и никуда не спешит.',
    conflicts: 'hot_headed neurotic',
  },
  neurotic: {
    name: 'Беспокойный',
    desc: 'Утюг выключен. Проверил трижды. А дверь?',
    likes: 'check_stove tidy',
    anim: 'fret',
    icon: 'm_clock',
    text: 'вернул{ся|ась} проверить утюг.',
    conflicts: 'calm',
  },
  romantic: {
    name: 'Романтик',
    desc: 'Закат видел каждый день и каждый раз ахнул.',
    likes: 'soc_flirt soc_hold_hands soc_kiss smell_flowers',
    anim: 'dreamy',
    icon: 'm_heart',
    text: 'вздыхает на луну. Луна ни при чём.',
    conflicts: 'unflirty',
    age: 'teen',
  },
  unflirty: {
    name: 'Не до глупостей',
    desc: 'Цветы вернул. С квитанцией.',
    likes: 'read_book tinker',
    anim: 'cross_arms',
    icon: 'm_broken',
    text: 'скрестил{|а} руки и смотрит на часы.',
    conflicts: 'romantic',
    age: 'teen',
  },
  jealous: {
    name: 'Ревнивый',
    desc: 'Кому звонил? А почему смеялся?',
    likes: 'peek soc_ask_where',
    anim: 'suspicious',
    icon: 'm_angry',
    text: 'щурится в окно.',
    conflicts: '',
    age: 'teen',
  },
  flirty: {
    name: 'Ветреный',
    desc: 'Подмигнул. Трём сразу.',
    likes: 'soc_flirt soc_compliment preen',
    anim: 'wink',
    icon: 'm_lips',
    text: 'подмигивает отражению. Оно отвечает.',
    conflicts: 'unflirty',
    age: 'ya',
  },
  family: {
    name: 'Семейный',
    desc: 'На фотографиях не помещаются.',
    likes: 'cuddle feed_baby soc_hug soc_talk_kid',
    anim: 'rock_air',
    icon: 'm_baby',
    text: 'качает на руках батон.',
    conflicts: 'hates_kids',
  },
  hates_kids: {
    name: 'Не любит детей',
    desc: 'Мяч не вернул. Три мяча.',
    likes: 'read_book listen',
    anim: 'cover_ears',
    icon: 'm_baby',
    text: 'затыкает уши. Заранее.',
    conflicts: 'family',
    age: 'ya',
  },
  snob: {
    name: 'Сноб',
    desc: 'Наш город называет «это место».',
    likes: 'view_art preen soc_brag',
    anim: 'nose_up',
    icon: 'm_star',
    text: 'задрал{|а} нос. Дождь пошёл.',
  },
  frugal: {
    name: 'Экономный',
    desc: 'Чайный пакетик женится у него дважды.',
    likes: 'rummage knit',
    anim: 'count_money',
    icon: 'm_money',
    text: 'пересчитывает мелочь. Сходится.',
  },
  shopaholic: {
    name: 'Мот',
    desc: 'Купил полку для вещей, которых ещё нет.',
    likes: 'chat_online preen',
    anim: 'count_money',
    icon: 'm_money',
    text: 'листает каталог. Дрожат руки.',
    conflicts: 'frugal',
  },
  workaholic: {
    name: 'Трудоголик',
    desc: 'В отпуск ходит. На работу.',
    likes: 'write_novel study_skill',
    anim: 'check_watch',
    icon: 'm_briefcase',
    text: 'смотрит на часы и страдает от воскресенья.',
    conflicts: 'couch_potato',
    age: 'teen',
  },
  ambitious: {
    name: 'Честолюбивый',
    desc: 'На коврике у двери потренировал подпись.',
    likes: 'practice_speech study_skill soc_brag',
    anim: 'bow',
    icon: 'm_briefcase',
    text: 'кланяется публике в коридоре.',
    conflicts: 'couch_potato',
    age: 'teen',
  },
  gossip: {
    name: 'Сплетник',
    desc: 'Сам никогда. Просто цветы поливал у окна.',
    likes: 'peek soc_gossip gossip phone_call',
    anim: 'whisper',
    icon: 'm_talk',
    text: 'поливает цветок, которого нет, у самого окна.',
  },
  evil: {
    name: 'Вредина',
    desc: 'Звонит в дверь и смотрит из-за угла.',
    likes: 'soc_prank kick_gnome soc_insult',
    anim: 'evil_laugh',
    icon: 'm_ghost',
    text: 'потирает руки. Ничего не случилось, просто приятно.',
    conflicts: 'good',
  },
  good: {
    name: 'Добряк',
    desc: 'Одолжил стремянку. Всем одну и ту же.',
    likes: 'soc_comfort soc_give_gift',
    anim: 'hand_heart',
    icon: 'm_heart',
    text: 'спасает жука. Жук против.',
    conflicts: 'evil',
  },
  loner: {
    name: 'Одиночка',
    desc: 'В гости звали. Он видел, как зовут.',
    likes: 'read_book stargaze fish',
    anim: 'back_off',
    icon: 'n_social',
    text: 'отходит на шаг. Комната пустая.',
    conflicts: 'friendly party_animal',
  },
  party_animal: {
    name: 'Душа компании',
    desc: 'Где музыка, там он. Где он, там музыка.',
    likes: 'dance soc_toast pour_drink listen',
    anim: 'dance_small',
    icon: 'm_party',
    text: 'приплясывает под шум холодильника.',
    conflicts: 'loner',
  },
  perfectionist: {
    name: 'Придира',
    desc: 'Картина висит ровно. Перевешивает.',
    likes: 'paint tidy write_novel',
    anim: 'frame_hands',
    icon: 'm_star',
    text: 'поправляет то, что стояло прямо.',
    conflicts: 'slob',
  },
  lucky: {
    name: 'Везучий',
    desc: 'Бутерброд у него падает вверх.',
    likes: 'wish_coin play_slots collect',
    anim: 'coin_flip',
    icon: 'm_clover',
    text: 'подбросил{|а} монетку. Стоит на ребре.',
  },
} satisfies Record<string, Row>;

/**
 * The union of the keys really present in `table`, so it grows with each new row and needs no care
 * of its own.
 */
type TraitKey = keyof typeof table;
/**
 * In the order of the rows, from friendly to lucky, since string keys like these keep the order in
 * which they were written. Moving a row moves it here as well. The cast is needed because
 * Object.keys is typed to return plain strings.
 */
export const TRAIT_KEYS = Object.keys(table) as TraitKey[];
/**
 * The default takes care of a row without conflicts, and the filter of an empty string, which
 * split(' ') would turn into a list with one empty word. So undefined and '' both give [], and
 * 'grumpy loner' gives ['grumpy', 'loner'].
 */
const words = (text = '') => text.split(' ').filter(Boolean);

/**
 * Built once, when the module loads, and shared by everyone who imports it. Readonly holds for the
 * compiler only; the objects aren't frozen, so a cast and a write would change the trait for all.
 * Asking for a key that isn't in the table gives undefined at run time, whatever the type
 * promises. The cast on `table` lets the code read `conflicts` and `age` from any row, including
 * those that leave them out.
 */
export const TRAITS: Readonly<Record<string, Trait>> = Object.fromEntries(
  Object.entries(table as unknown as Record<string, Row>).map(([key, row]): [string, Trait] => {
    // The default works only for a missing age. Hence bookworm, which says nothing, becomes
    // 'toddler', while hates_kids keeps its 'ya'.
    const { name, desc, likes, anim, icon, text, conflicts, age = 'toddler' } = row;
    // Takes the flat row apart and nests the quirk. For clumsy this makes likes ['dance'],
    // conflicts ['handy'] and a quirk with 'trip', its icon and its text. A field added to Row has
    // to be passed on here too, or it never reaches Trait.
    return [key, { name, desc, age, likes: words(likes), quirk: { anim, icon, text }, conflicts: words(conflicts) }];
  }),
);

/** How many traits somebody of that age has, and what the age is called. */
export const AGE_INFO = {
  baby: { name: 'Младенец', traits: 1, days: 3, plural: 'младенцы' },
  toddler: { name: 'Малыш', traits: 2, days: 6, plural: 'малыши' },
  child: { name: 'Ребёнок', traits: 3, days: 8, plural: 'дети' },
  teen: { name: 'Подросток', traits: 4, days: 12, plural: 'подростки' },
  ya: { name: 'Молодой', traits: 5, days: 20, plural: 'молодые' },
  adult: { name: 'Взрослый', traits: 5, days: 24, plural: 'взрослые' },
  elder: { name: 'Пожилой', traits: 5, days: 18, plural: 'пожилые' },
} as const;

/**
 * Twelve signs in the order of the zodiac, beginning with Овен, with three traits each. No trait
 * belongs to two signs and no three clash among themselves; keep to that when changing one. Some
 * traits, such as friendly and slob, have no sign. The keys aren't tied to TraitKey, so a misspelt
 * one compiles. Some also have an age of their own: flirty, under Близнецы, starts at 'ya'.
 */
export const ZODIAC = [
  { name: 'Овен', traits: ['brave', 'hot_headed', 'athletic'] },
  { name: 'Телец', traits: ['couch_potato', 'glutton', 'frugal'] },
  { name: 'Близнецы', traits: ['gossip', 'cheerful', 'flirty'] },
  { name: 'Рак', traits: ['homebody', 'family', 'coward'] },
  { name: 'Лев', traits: ['ambitious', 'snob', 'party_animal'] },
  { name: 'Дева', traits: ['neat', 'perfectionist', 'neurotic'] },
  { name: 'Весы', traits: ['artistic', 'romantic', 'good'] },
  { name: 'Скорпион', traits: ['jealous', 'evil', 'loner'] },
  { name: 'Стрелец', traits: ['adventurous', 'loves_outdoors', 'lucky'] },
  { name: 'Козерог', traits: ['workaholic', 'grumpy', 'handy'] },
  { name: 'Водолей', traits: ['genius', 'computer_whiz', 'virtuoso'] },
  { name: 'Рыбы', traits: ['angler', 'gloomy', 'calm'] },
] as const;

/**
 * Keys, not words to show. Two of them come back inside matches in wishes.ts, 'cook:borsch' and
 * 'cook:cake', so renaming either here means renaming it there.
 */
export const FOODS = [
  'pancakes',
  'spaghetti',
  'pizza',
  'borsch',
  'salad',
  'cutlets',
  'fish_soup',
  'cake',
  'dumplings',
  'omelette',
] as const;
/**
 * Each style needs its entry in MUSIC_NAMES below; the two lists hold the same six keys now.
 */
export const MUSIC = ['romance', 'disco', 'brass', 'rock', 'lullaby', 'jazz'] as const;
/**
 * Indexed by any string, so the compiler won't notice a style that was added to MUSIC and left
 * without a name; the lookup would give undefined.
 */
export const MUSIC_NAMES: Readonly<Record<string, string>> = {
  romance: 'романсы',
  disco: 'дискотека',
  brass: 'духовой оркестр',
  rock: 'рок',
  lullaby: 'тихая',
  jazz: 'джаз',
};
/**
 * Pairs of the colour's value and its name, in that order. With `as const` each pair is a fixed
 * tuple, so taking it apart by position keeps exact types.
 */
export const COLORS = [
  ['#b83a3a', 'красный'],
  ['#3a6ab8', 'синий'],
  ['#4a8a4a', 'зелёный'],
  ['#e8b840', 'жёлтый'],
  ['#6a4a8a', 'фиолетовый'],
  ['#e89ab8', 'розовый'],
  ['#3a3a40', 'чёрный'],
  ['#c87a3a', 'рыжий'],
] as const;
