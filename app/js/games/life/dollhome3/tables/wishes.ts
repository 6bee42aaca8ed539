/** Something one wants within the day. `match` names the deed that fulfils it: see `answers` in rules/wishes. */
interface Wish {
  /**
   * May hold the mark [имя], the place for the name of the person wished for. It must be filled in
   * before showing: «Обнять [имя]» means nothing by itself. The words around it have to suit any
   * name put there.
   */
  name: string;
  /**
   * From 100 for nap to 5000 for marry. Larger numbers go with the wishes that take longer to come
   * true, so measure a new one against its neighbours: chat has 150, friend 1000, good_friend
   * 2000.
   */
  lh: number;
  /**
   * Chosen by hand and not derived from `match`, though wishes for one particular skill agree with
   * it: 'skill:logic' goes with sk_logic. 'skill:any:1' has no skill to show and takes the book.
   */
  icon: string;
  /**
   * One to three parts with colons between them, from the general to the particular: 'meet',
   * 'do:nap', 'cook:borsch', 'social:chat:who'. The ending ':who' occurs only beside a name with
   * [имя], but not beside each of them: gossip and alone have the mark and a match without that
   * ending. The errands below use the same kind of string, so a deed that is renamed has to be
   * changed in both tables.
   */
  match: string;
  /** Who wants it more. */
  traits?: string;
  /** When it can be wanted at all. */
  when?: string;
}
/**
 * A wish as one line of the table. The order differs from Wish: here `match` comes before `icon`.
 * Both are strings, so two swapped values compile and leave a wish that nothing fulfils. As the
 * places are fixed, a row that has traits but no condition must write '' for `when`, as nap does.
 */
type Row = readonly [
  key: string,
  name: string,
  lh: number,
  match: string,
  icon: string,
  when?: string,
  traits?: string,
];

/**
 * The first word of a row becomes its key in WISHES and must be unique. In a list the compiler
 * doesn't see a repeated key; the later row would silently replace the earlier one, which is why
 * the dance with a partner is called dance2. The key needn't resemble the deed: pool is a game of
 * billiards, while the swimming pool is visited under bathhouse. Take care also with
 * 'skill:cooking:3': in the sixth place it is the condition for borsch, whereas 'skill:any:1' in
 * the fourth is what fulfils learn.
 */
const rows: readonly Row[] = [
  // Home and table.
  ['cook', 'Приготовить что-нибудь горячее', 300, 'cook', 'sk_cooking', 'grown', 'natural_cook'],
  ['cook_great', 'Чтобы попросили добавки', 800, 'cook:great', 'sk_cooking', 'grown', 'natural_cook perfectionist'],
  ['cook_borsch', 'Борщ. Сегодня', 500, 'cook:borsch', 'sk_cooking', 'skill:cooking:3', 'natural_cook'],
  ['cook_cake', 'Испечь торт самому', 900, 'cook:cake', 'm_cake', 'skill:cooking:8', 'natural_cook'],
  ['fruit', 'Съесть яблоко. Или восковое', 100, 'do:eat_fruit', 'n_hunger', 'has:fruit_bowl', 'vegetarian'],
  ['coffee', 'Кофе, а потом разговаривать', 100, 'do:make_coffee', 'm_cup', 'has:coffee_maker', 'workaholic'],
  ['tea', 'Чаю из самовара', 200, 'do:make_tea', 'm_cup', 'has:samovar', 'gossip'],
  ['bath', 'Лежать в ванне, пока не позовут', 200, 'do:take_bath', 'n_hygiene', 'has:bathtub', 'calm'],
  ['nap', 'Полежать. Пять минут. Часа два', 100, 'do:nap', 'm_bed', '', 'couch_potato'],
  ['tidy', 'Чтобы было чисто до гостей', 200, 'do:tidy', 'm_broom', '', 'neat'],
  ['scrub', 'Отмыть то, на что не смотрят', 250, 'do:scrub', 'm_broom', 'grown', 'neat'],
  ['unpack', 'Разобрать хотя бы одну коробку', 400, 'do:unpack', 'm_gift', 'has:boxes'],
  ['water', 'Полить фикус. Он ждёт', 150, 'do:water_plant', 'm_leaf', 'has:plant_ficus', 'green_thumb'],
  ['fire_warm', 'Посидеть у камина', 250, 'do:warm_up', 'm_fire', 'has:fireplace', 'homebody'],
  ['tv', 'Досмотреть серию, где он признаётся', 150, 'do:watch_tv', 'm_tv', '', 'couch_potato homebody'],
  ['buy_tv', 'Телевизор, как у Зайцев', 1500, 'buy:tv', 'm_tv', 'grown', 'shopaholic'],
  ['buy_bed', 'Кровать, которая не помнит бабушку', 1200, 'buy:bed', 'm_bed', 'grown', 'snob'],
  ['buy_art', 'Повесить что-нибудь непонятное', 900, 'buy:painting', 'm_frame', 'grown', 'artistic snob'],
  ['buy_stove', 'Плиту, которая зажигается', 1000, 'buy:stove', 'sk_cooking', 'grown', 'natural_cook'],
  ['buy_plant', 'Что-нибудь зелёное в угол', 400, 'buy:plant', 'm_leaf', 'grown', 'green_thumb'],
  ['buy_computer', 'Компьютер. Для учёбы', 1400, 'buy:computer', 'm_computer', '', 'computer_whiz'],
  ['buy_sofa', 'Диван, на котором помещаются все', 1100, 'buy:sofa', 'm_chair', 'grown', 'family'],
  ['buy_toy', 'Новую игрушку. У Тоши есть', 500, 'buy:toy', 'm_gift', 'kid'],
  ['buy_piano', 'Пианино. Ну пожалуйста', 2000, 'buy:piano', 'sk_music', '', 'virtuoso'],
  // People.
  ['meet', 'Познакомиться с кем-нибудь новым', 500, 'meet', 'm_hand', '', 'friendly adventurous'],
  ['friend', 'Подружиться', 1000, 'rel:friend', 'm_heart', '', 'friendly'],
  ['good_friend', 'Друга, которому звонят ночью', 2000, 'rel:good_friend', 'm_heart', '', 'friendly good'],
  ['enemy', 'Достойного врага', 1500, 'rel:enemy', 'm_angry', 'grown', 'evil hot_headed'],
  ['chat', 'Поболтать с [имя]', 150, 'social:chat:who', 'm_talk', 'known'],
  ['joke', 'Рассмешить [имя]', 200, 'social:joke:who', 'n_fun', 'known', 'cheerful'],
  ['deep', 'Поговорить с [имя] о главном', 400, 'social:deep_talk:who', 'm_cloud', 'known', 'calm'],
  ['hug', 'Обнять [имя]', 200, 'social:hug:who', 'm_heart', 'friend', 'family good'],
  ['gossip', 'Узнать, что там у [имя]', 250, 'social:gossip', 'm_ear', 'known', 'gossip'],
  ['cat', 'Выяснить, чей кот', 300, 'social:who_cat', 'm_cat', '', 'gossip jealous'],
  ['gift', 'Подарить [имя] что-нибудь', 400, 'social:give_gift:who', 'm_gift', 'friend', 'good'],
  ['argue', 'Сказать [имя] всё', 300, 'social:argue:who', 'm_angry', 'foe', 'hot_headed grumpy'],
  ['prank', 'Разыграть [имя]', 400, 'social:prank:who', 'n_fun', 'known', 'evil'],
  ['sorry', 'Помириться с [имя]', 900, 'social:apologize:who', 'm_hand', 'foe', 'good'],
  ['invite', 'Позвать гостей', 300, 'invite', 'm_house', 'grown', 'friendly party_animal'],
  ['party', 'Вечеринку, чтобы запомнили', 2000, 'party:good', 'm_party', 'grown', 'party_animal'],
  ['dance2', 'Потанцевать с [имя]', 300, 'social:dance_together:who', 'm_music', 'known', 'party_animal'],
  ['call', 'Позвонить и не бросить трубку', 150, 'call', 'm_phone', '', 'gossip'],
  // The heart; grown-ups only.
  ['flirt', 'Построить глазки [имя]', 250, 'social:flirt:who', 'm_lips', 'fancy', 'flirty romantic'],
  ['first_kiss', 'Поцеловать [имя]. Наконец', 1500, 'social:first_kiss:who', 'm_lips', 'crush', 'romantic'],
  ['kiss', 'Поцеловать [имя] при всех', 300, 'social:kiss:who', 'm_lips', 'partner', 'romantic'],
  ['flowers', 'Подарить [имя] цветы без повода', 500, 'social:flowers:who', 'm_leaf', 'fancy', 'romantic'],
  ['steady', 'Встречаться с [имя]', 1800, 'social:go_steady:who', 'm_heart', 'crush', 'romantic'],
  ['propose', 'Сделать предложение [имя]', 3000, 'social:propose:who', 'm_ring', 'steady', 'family romantic'],
  ['marry', 'Выйти на крыльцо мужем и женой', 5000, 'married', 'm_ring', 'engaged', 'family'],
  ['slow', 'Медленный танец с [имя]', 400, 'social:slow_dance:who', 'm_music', 'partner', 'romantic'],
  ['letter', 'Прочитать [имя] стихи', 350, 'social:love_letter:who', 'm_book', 'fancy', 'artistic romantic'],
  ['alone', 'Побыть с [имя] вдвоём', 600, 'woohoo', 'm_bed', 'partner', 'romantic flirty'],
  ['baby', 'Детскую, и не пустую', 4000, 'birth', 'm_baby', 'married', 'family'],
  // Work, school, money.
  ['job', 'Найти работу', 1000, 'career:hired', 'm_briefcase', 'jobless', 'ambitious workaholic'],
  ['promotion', 'Повышение', 2500, 'career:promoted', 'm_briefcase', 'job', 'ambitious workaholic'],
  ['day_off', 'Отгул. Ни для чего', 200, 'career:skip', 'm_chair', 'job', 'couch_potato'],
  ['work_hard', 'Один раз поработать как следует', 300, 'career:shift', 'm_briefcase', 'job', 'workaholic'],
  ['grade', 'Пятёрку. Хотя бы по труду', 1200, 'grade:A', 'm_book', 'school', 'genius ambitious'],
  ['homework', 'Сделать уроки до ужина', 250, 'do:do_homework', 'm_book', 'homework', 'genius'],
  ['earn', 'Продать что-нибудь своё', 500, 'sell', 'm_money', '', 'frugal'],
  ['sell_paint', 'Продать картину не родственнику', 900, 'sell:painting', 'm_frame', 'skill:painting:2', 'artistic'],
  ['bills', 'Заплатить и забыть', 200, 'bills', 'm_money', 'bills', 'frugal'],
  ['slots', 'Сорвать банк. Один раз', 300, 'do:play_slots', 'm_clover', 'has:slot_machine', 'lucky'],
  // Skills and pastimes.
  ['learn', 'Научиться чему-нибудь', 400, 'skill:any:1', 'm_book', ''],
  ['skill_cook', 'Готовить лучше', 700, 'skill:cooking', 'sk_cooking', 'grown', 'natural_cook glutton'],
  ['skill_logic', 'Стать умнее соседа', 700, 'skill:logic', 'sk_logic', '', 'genius'],
  ['skill_fit', 'Влезть в то самое', 700, 'skill:athletic', 'sk_athletic', 'teen', 'athletic'],
  ['skill_charm', 'Нравиться людям', 700, 'skill:charisma', 'sk_charisma', 'teen', 'ambitious flirty'],
  ['skill_hand', 'Починить. И чтобы работало', 700, 'skill:handiness', 'sk_handiness', 'teen', 'handy'],
  ['skill_write', 'Писать, чтобы читали', 700, 'skill:writing', 'sk_writing', 'teen', 'bookworm'],
  ['skill_paint', 'Рисовать руки', 700, 'skill:painting', 'sk_painting', '', 'artistic'],
  ['skill_music', 'Выучить четвёртый аккорд', 700, 'skill:music', 'sk_music', '', 'virtuoso'],
  ['skill_garden', 'Помидоры выше, чем у Голубов', 700, 'skill:gardening', 'sk_gardening', '', 'green_thumb'],
  ['skill_fish', 'Рыбу больше, чем рассказывал', 700, 'skill:fishing', 'sk_fishing', '', 'angler'],
  ['read', 'Дочитать до убийцы', 200, 'do:read_book', 'm_book', '', 'bookworm'],
  ['chess', 'Партию в шахматы', 250, 'do:play_chess', 'sk_logic', 'has:chess', 'genius'],
  ['stars', 'Посмотреть на звёзды', 250, 'do:stargaze', 'w_moon', 'has:telescope', 'romantic genius'],
  ['paint', 'Нарисовать, что в голове', 400, 'paint', 'sk_painting', 'has:easel', 'artistic'],
  ['guitar', 'Сыграть на гитаре для всех', 250, 'do:play_guitar', 'sk_music', 'has:guitar', 'virtuoso'],
  ['piano', 'Разбудить пианино', 250, 'do:play_piano', 'sk_music', 'has:piano', 'virtuoso'],
  ['novel', 'Дописать роман', 3000, 'novel', 'sk_writing', 'skill:writing:1', 'bookworm artistic'],
  ['dance', 'Танцевать, пока не постучат', 150, 'do:dance', 'm_music', '', 'party_animal cheerful'],
  ['listen', 'Послушать любимую', 120, 'do:listen', 'm_music', '', 'virtuoso'],
  ['run', 'Побегать. Недалеко', 250, 'workout', 'sk_athletic', 'teen', 'athletic'],
  ['swim', 'Поплавать', 250, 'do:swim', 'm_wave', '', 'athletic loves_outdoors'],
  ['fish', 'Посидеть с удочкой', 250, 'fish', 'sk_fishing', '', 'angler calm'],
  ['big_fish', 'Поймать Герасима', 2500, 'fish:big', 'sk_fishing', 'skill:fishing:6', 'angler'],
  ['plant', 'Посадить что-нибудь', 250, 'plant', 'sk_gardening', '', 'green_thumb loves_outdoors'],
  ['harvest', 'Собрать урожай до Голубов', 400, 'harvest', 'sk_gardening', 'garden', 'green_thumb'],
  ['computer', 'Поиграть. Полчасика', 150, 'do:play_games', 'm_computer', 'has:computer', 'computer_whiz'],
  ['console', 'Пройти тот самый уровень', 150, 'do:play_console', 'm_computer', 'has:console'],
  ['find', 'Найти что-нибудь блестящее', 300, 'collect', 'm_star', '', 'adventurous lucky'],
  ['coin', 'Бросить монетку и не сказать зачем', 150, 'do:wish_coin', 'm_clover', '', 'lucky romantic'],
  ['knit', 'Связать шарф до зимы', 200, 'do:knit', 'm_hand', 'has:sewing_basket', 'frugal calm'],
  ['pool', 'Загнать шар. В лузу', 200, 'do:play_billiards', 'n_fun', 'has:pool_table'],
  ['repair', 'Починить то, что капает', 500, 'repair', 'sk_handiness', 'broken', 'handy'],
  // The town.
  ['park', 'Посидеть в парке', 250, 'visit:park', 'm_tree', '', 'loves_outdoors'],
  ['beach', 'На пляж!', 300, 'visit:beach', 'm_wave', '', 'loves_outdoors adventurous'],
  ['pier', 'Пройтись до конца пирса', 250, 'visit:pier', 'm_wave', '', 'romantic angler'],
  ['lighthouse', 'Подняться на маяк', 400, 'do:climb_lighthouse', 'm_star', '', 'adventurous brave'],
  ['library', 'Тишины. И чужих пометок', 250, 'visit:library', 'm_book', '', 'bookworm loner'],
  ['club', 'На танцы', 300, 'visit:club', 'm_party', 'teen', 'party_animal'],
  ['graves', 'Навестить своих', 250, 'visit:graveyard', 'm_grave', 'grown', 'gloomy calm'],
  ['crypt', 'Спуститься в склеп на спор', 900, 'do:explore_crypt', 'm_ghost', 'teen', 'brave adventurous'],
  ['bathhouse', 'В городской бассейн', 250, 'visit:pool', 'm_wave', '', 'athletic'],
  ['gnome', 'Пнуть гнома', 150, 'do:kick_gnome', 'n_fun', '', 'evil hot_headed'],
  ['swing', 'На качели. Взрослым тоже можно', 200, 'do:swing', 'n_fun', ''],
  ['climb', 'Залезть на дерево', 250, 'do:climb_tree', 'm_tree', 'kid', 'adventurous'],
  ['castle', 'Построить замок и не отдать', 250, 'do:build_castle', 'n_fun', 'kid'],
  ['train', 'Поиграть папиной железной дорогой', 250, 'do:play_train', 'n_fun', 'has:train_set'],
  ['toys', 'Играть, пока не позовут', 150, 'do:play_toys', 'm_gift', 'kid'],
  ['parents', 'Чтобы со мной поиграли', 400, 'played_with', 'm_baby', 'kid'],
];

/**
 * Turns each line into a record under its key. The last two fields are added only when they hold
 * something: spreading '' or undefined adds nothing. So nap, with '' for its condition, has
 * `traits` and no `when` at all; swing has neither; cook has both. A reader can therefore test for
 * the field itself. `traits` remains one string with spaces, 'natural_cook perfectionist' for
 * cook_great, and isn't cut into a list as it is for a dream.
 */
export const WISHES: Readonly<Record<string, Wish>> = Object.fromEntries(
  rows.map(([key, name, lh, match, icon, when, traits]) => [
    key,
    { name, lh, match, icon, ...(when && { when }), ...(traits && { traits }) },
  ]),
);

/** A dream for a whole life. `goal` names what is counted: see `progressOf` in rules/wishes. */
interface Dream {
  /**
   * A title that hints and seldom explains: «Починить фонарь» is the mayor's. What has to be done
   * is said in `desc`.
   */
  name: string;
  /**
   * Tells the goal in words, numbers included, and is written separately from it. When a count in
   * `goal` changes, this sentence has to change by hand: the writer's says six novels because
   * 'stat:novels' is 6.
   */
  desc: string;
  /**
   * Keys from the table of traits, already cut into a list, two for each dream. Nothing checks
   * that they exist there.
   */
  traits: readonly string[];
  /**
   * Pairs of what is counted and how much of it is needed, in the order in which the dream lists
   * them. The chef's are ['job:culinary', 6] and ['skill:cooking', 10]. The text before the colon
   * tells where the number is kept: job, skill, stat or count; `funds` and `value` stand without
   * one.
   */
  goal: readonly (readonly [what: string, count: number])[];
}
/**
 * Lets a dream be written briefly, with traits in one string and the goal as an object, and makes
 * lists of both. Unlike `words` in traits.ts, this split keeps empty pieces: '' would give a list
 * with one empty key, and a double space would put one in the middle. So name at least one trait
 * and use single spaces.
 */
const dream = (name: string, desc: string, traits: string, goal: Readonly<Record<string, number>>): Dream => ({
  name,
  desc,
  traits: traits.split(' '),
  goal: Object.entries(goal),
});

/**
 * Dreams under their own keys, which are separate from the keys of wishes and traits: angler and
 * family are both a dream here and a trait there. Units hide in the names of the counters. The
 * goal of body is 1800 because 'stat:workoutMin' is in minutes and the text promises thirty hours,
 * 30 × 60. In all_sides the level is part of the name, 'count:skills6', and the number 5 is how
 * many skills must get there; raising the level takes a new counter, not a new number.
 */
export const LTW: Readonly<Record<string, Dream>> = {
  chef: dream('Чтобы ели молча', 'Шестой уровень кухонной карьеры и кулинария десять.', 'natural_cook glutton', {
    'job:culinary': 6,
    'skill:cooking': 10,
  }),
  surgeon: dream('Золотые руки', 'Дорасти до светила медицины.', 'genius calm', { 'job:medicine': 10 }),
  detective: dream('Он всё понял', 'Дойти до вершины в участке.', 'brave jealous', { 'job:law': 10 }),
  boss: dream('Главный. Почти', 'Вершина конторы «Дела».', 'ambitious snob', { 'job:business': 10 }),
  star: dream('Узнают в бане', 'Вершина сцены.', 'virtuoso party_animal', { 'job:stage': 10 }),
  mayor: dream('Починить фонарь', 'Вершина мэрии.', 'ambitious friendly', { 'job:politics': 10 }),
  champion: dream('Номер над баней', 'Вершина стадиона.', 'athletic brave', { 'job:sports': 10 }),
  headmaster: dream('Школа имени меня', 'Вершина школы.', 'genius family', { 'job:teaching': 10 }),
  editor: dream('Чтобы звонили и просили', 'Вершина «Вестника».', 'gossip bookworm', { 'job:press': 10 }),
  writer: dream('Полка с одной фамилией', 'Написать шесть романов.', 'bookworm artistic', { 'stat:novels': 6 }),
  painter: dream('Повесят в мэрии', 'Живопись десять и пятнадцать проданных картин.', 'artistic perfectionist', {
    'skill:painting': 10,
    'stat:paintingsSold': 15,
  }),
  musician: dream('Соседи открывают окна', 'Музыка десять.', 'virtuoso romantic', { 'skill:music': 10 }),
  gardener: dream('Выше, чем у Голубов', 'Садоводство десять и восемь разных культур.', 'green_thumb loves_outdoors', {
    'skill:gardening': 10,
    'count:grown': 8,
  }),
  angler: dream('Она существует', 'Поймать рыбу, про которую не верят.', 'angler calm', { 'stat:legend': 1 }),
  family: dream('Стол на всю родню', 'Вырастить пятерых детей.', 'family good', { 'count:children': 5 }),
  golden: dream('Золотая свадьба', 'Двадцать дней в браке без развода.', 'romantic family', { 'stat:marriedDays': 20 }),
  popular: dream('Знают все', 'Двадцать друзей.', 'friendly cheerful', { 'stat:friends': 20 }),
  heart: dream('Разбил девять сердец', 'Девять первых поцелуев.', 'flirty romantic', { 'stat:firstKisses': 9 }),
  rich: dream('Денег куры не клюют', 'Сто тысяч на счету.', 'frugal lucky', { funds: 100_000 }),
  house: dream('Дом, мимо которого ходят медленно', 'Дом ценой в сто двадцать тысяч.', 'shopaholic snob', {
    value: 120_000,
  }),
  collector: dream('Всё своё', 'Найти тридцать разных находок.', 'adventurous lucky', { 'count:finds': 30 }),
  sage: dream('Гроссмейстер двора', 'Логика десять и десять побед в шахматы.', 'genius loner', {
    'skill:logic': 10,
    'stat:chessWon': 10,
  }),
  hands: dream('Без мастера', 'Умелые руки десять и пятнадцать починок.', 'handy frugal', {
    'skill:handiness': 10,
    'stat:repairs': 15,
  }),
  body: dream('Носит диван один', 'Спорт десять и тридцать часов тренировок.', 'athletic workaholic', {
    'skill:athletic': 10,
    'stat:workoutMin': 1800,
  }),
  know_all: dream('Я ничего не хочу сказать', 'Узнать сто чужих черт.', 'gossip evil', { 'count:known': 100 }),
  all_sides: dream('И швец, и жнец', 'Пять навыков до шести.', 'adventurous neurotic', { 'count:skills6': 5 }),
};

/**
 * What can be bought for a price. A row with neither `item` nor `obj` hands over no thing, and
 * whatever it does has to be looked up by its key in REWARDS.
 */
interface Reward {
  /**
   * Between 5000 and 30,000, so even the cheapest costs as much as the largest `lh` among the
   * wishes.
   */
  cost: number;
  name: string;
  icon: string;
  /**
   * The only place in the row that tells of the effect, and only in words: discount says a tenth,
   * fast_learner a third. There is no number beside it to read, so changing the sentence changes
   * nothing but the sentence.
   */
  desc: string;
  /**
   * The thing handed over, with an optional kind before the colon: 'elixir', but 'seed:lifefruit'.
   * Compare the whole string, since the part after the colon is what tells the two seeds apart.
   */
  item?: string;
  /**
   * Set only for the teleporter, which is named here and not under `item`. No row sets both.
   */
  obj?: string;
}
/**
 * `more` is spread last, so it adds `item` or `obj` and would also override the four fields before
 * it if it named them. Left out, it is an empty object, and the finished reward has neither key,
 * not even as undefined.
 */
const reward = (cost: number, name: string, icon: string, desc: string, more: Partial<Reward> = {}): Reward => ({
  cost,
  name,
  icon,
  desc,
  ...more,
});

/**
 * The keys matter as much as the rows: attractive, for one, carries nothing that sets it apart
 * except its key and its texts. Renaming a key is therefore a change to the rules, and to anything
 * that has stored it, while name, icon and wording can be altered freely.
 */
export const REWARDS: Readonly<Record<string, Reward>> = {
  steel_bladder: reward(10_000, 'Терпение', 'n_bladder', 'В туалет хочется вдвое реже. Дорога стала короче.'),
  hardly_hungry: reward(12_000, 'Сыт разговорами', 'n_hunger', 'Есть хочется вдвое реже.'),
  light_sleeper: reward(15_000, 'Высыпается за ночь соседей', 'n_energy', 'Спит вдвое быстрее.'),
  clean: reward(8000, 'Всегда после бани', 'n_hygiene', 'Пачкается вдвое медленнее.'),
  thick_skin: reward(9000, 'Толстая кожа', 'm_hand', 'Обиды проходят вдвое быстрее.'),
  observant: reward(5000, 'Глаз-алмаз', 'm_ear', 'Узнаёт всё о человеке за один разговор.'),
  long_distance: reward(10_000, 'Не забудут', 'm_phone', 'Дружба не остывает, сколько ни молчи.'),
  fertility: reward(10_000, 'Детская на вырост', 'm_baby', 'Детей больше. Иногда сразу двое.'),
  attractive: reward(12_000, 'Все оборачиваются', 'm_heart', 'Нравится с первого слова.'),
  discount: reward(8000, 'Свой человек в магазине', 'm_money', 'Вещи дешевле на десятую часть.'),
  fast_learner: reward(15_000, 'Схватывает на лету', 'm_book', 'Навыки растут быстрее на треть.'),
  boss_friend: reward(14_000, 'Начальник ходит к нему на чай', 'm_briefcase', 'Работа засчитывается быстрее.'),
  fireproof: reward(9000, 'Не горит', 'm_fire', 'Огонь его обходит.'),
  speed_clean: reward(6000, 'Мокрой тряпкой', 'm_broom', 'Убирает вдвое быстрее.'),
  iron_nose: reward(5000, 'Нос на замке', 'm_trash', 'Грязь не портит настроения.'),
  dirt_defiant: reward(7000, 'Домовой помогает', 'm_house', 'Вещи ломаются вдвое реже.'),
  good_host: reward(9000, 'Гости не хотят уходить', 'm_party', 'Вечеринка удаётся и без салата.'),
  green_light: reward(7000, 'Зелёная улица', 'm_car', 'Не опаздывает.'),
  elixir: reward(20_000, 'Настойка тёти Раи', 'm_glass', 'Выпить и снова быть в начале своего возраста.', {
    item: 'elixir',
  }),
  seed_life: reward(18_000, 'Семя жизни', 'm_leaf', 'Посадите. Не спрашивайте, откуда.', { item: 'seed:lifefruit' }),
  seed_death: reward(16_000, 'Семя смерти', 'm_grave', 'Цветок, который однажды выручит.', {
    item: 'seed:deathflower',
  }),
  teleporter: reward(30_000, 'Кабина «Туда и обратно»', 'm_star', 'Автобус теперь не обидится.', { obj: 'teleporter' }),
  midlife_crisis: reward(15_000, 'Начать сначала', 'm_question', 'Выбрать себе другой характер. Мотоцикл не входит.'),
};

/** An errand: somebody asks for a deed within some hours. */
interface Opportunity {
  name: string;
  /**
   * The request as it is told to the player. It names the deed in passing, so keep it in step with
   * `match`: «Позовите гостя» goes with 'invite'.
   */
  text: string;
  /**
   * Where the errand comes from. All three fields are optional for the compiler, but each row
   * fills exactly one: a skill, a career or the town. An empty object would compile as well and
   * belong to nobody. The careers are spelled as in the dreams, without the prefix: 'medicine'
   * here, 'job:medicine' there.
   */
  src: { career?: string; skill?: string; town?: boolean };
  /**
   * Written like the match of a wish, but never with ':who', since an errand isn't bound to one
   * person. Peace asks for 'social:apologize', to whomever, while the wish sorry has
   * 'social:apologize:who'. Several errands may wait for one deed: run_record, law_fit and
   * coach_run all have 'workout'.
   */
  match: string;
  /**
   * Present in the finished errand even when its row is silent. pie_mayor gives none and gets 48;
   * chess_duel writes 36, and since the row is spread after the default, 36 remains. Leave the
   * field out rather than set it to undefined, because a spread copies undefined too and would
   * wipe out the 48.
   */
  hours: number;
  /**
   * From 80 for trash_day to 420 for gerasim. Errands from a career mostly pay less than those
   * from a skill and bring `perf` besides.
   */
  money: number;
  /**
   * Given in the errands that come from a career, between 15 and 20, and absent in those from a
   * skill or the town. Treat a missing one as nothing to add; used in a sum as it is, undefined
   * makes the result NaN.
   */
  perf?: number;
}
/** Two days are enough, unless the row says otherwise. */
const errand = (row: Omit<Opportunity, 'hours'> & { hours?: number }): Opportunity => ({ hours: 48, ...row });

/**
 * Grouped by source: first the skills, then the careers, then the town. Each of the nine careers
 * in the dreams has at least one errand here, so a new career wants a row too. The keys are
 * separate from those of wishes and dreams: lighthouse is also a wish, with the same deed,
 * 'do:climb_lighthouse', so one climb can suit both.
 */
export const OPPORTUNITIES: Readonly<Record<string, Opportunity>> = {
  pie_mayor: errand({
    name: 'Пирог для мэра',
    text: 'Мэр сказал «ничего не надо». Значит, с капустой.',
    src: { skill: 'cooking' },
    match: 'cook:pie',
    money: 220,
  }),
  great_dish: errand({
    name: 'Гости из столицы',
    text: 'Приготовьте так, чтобы замолчали.',
    src: { skill: 'cooking' },
    match: 'cook:great',
    money: 300,
  }),
  borsch_bet: errand({
    name: 'Спор о борще',
    text: 'Голубы говорят, что их гуще. Сварите свой.',
    src: { skill: 'cooking' },
    match: 'cook:borsch',
    money: 180,
  }),
  cake_birthday: errand({
    name: 'Торт без повода',
    text: 'Повод есть, но Стелла просит не считать.',
    src: { skill: 'cooking' },
    match: 'cook:cake',
    money: 320,
  }),
  chess_duel: errand({
    name: 'Вызов в парке',
    text: 'Пугач расставил фигуры и ждёт. С утра.',
    src: { skill: 'logic' },
    match: 'do:play_chess',
    money: 150,
    hours: 36,
  }),
  star_name: errand({
    name: 'Безымянная звезда',
    text: 'Библиотека ищет того, кто досмотрит до утра.',
    src: { skill: 'logic' },
    match: 'do:stargaze',
    money: 160,
  }),
  tutor: errand({
    name: 'Двойка у Кузьмы',
    text: 'Позанимайтесь с кем-нибудь уроками.',
    src: { skill: 'logic' },
    match: 'social:help_homework',
    money: 140,
  }),
  run_record: errand({
    name: 'Рекорд подъезда',
    text: 'Третий этаж за девять секунд. Потренируйтесь.',
    src: { skill: 'athletic' },
    match: 'workout',
    money: 130,
  }),
  swim_dare: errand({
    name: 'На спор до буйка',
    text: 'Поплавайте. Буёк нарисован.',
    src: { skill: 'athletic' },
    match: 'do:swim',
    money: 150,
  }),
  peace: errand({
    name: 'Миротворец',
    text: 'Извинитесь перед кем-нибудь. Хоть перед кем.',
    src: { skill: 'charisma' },
    match: 'social:apologize',
    money: 200,
  }),
  speech: errand({
    name: 'Речь на открытие лужи',
    text: 'Лужу признали прудом. Порепетируйте у зеркала.',
    src: { skill: 'charisma' },
    match: 'do:practice_speech',
    money: 170,
  }),
  new_faces: errand({
    name: 'Перепись',
    text: 'Мэрия не знает, сколько нас. Познакомьтесь с кем-нибудь.',
    src: { skill: 'charisma' },
    match: 'meet',
    money: 120,
  }),
  drip: errand({
    name: 'Кап. Кап. Кап',
    text: 'Что-то сломалось. Почините, и дом уснёт.',
    src: { skill: 'handiness' },
    match: 'repair',
    money: 200,
    hours: 72,
  }),
  shelf_neighbour: errand({
    name: 'Полочка для Клавдии',
    text: 'Повозитесь у верстака. Ровно не обязательно.',
    src: { skill: 'handiness' },
    match: 'do:tinker',
    money: 180,
  }),
  memoir: errand({
    name: 'Чужие воспоминания',
    text: 'Антонина диктует. Пишите роман и не перебивайте.',
    src: { skill: 'writing' },
    match: 'do:write_novel',
    money: 240,
  }),
  letters: errand({
    name: 'Письмо за другого',
    text: 'Он стесняется. Напечатайте на машинке.',
    src: { skill: 'writing' },
    match: 'do:type_letter',
    money: 160,
  }),
  portrait: errand({
    name: 'Картина в приёмную',
    text: 'Чтобы больные отвлекались. Нарисуйте.',
    src: { skill: 'painting' },
    match: 'paint',
    money: 260,
    hours: 72,
  }),
  sell_art: errand({
    name: 'Благотворительная стена',
    text: 'Продайте картину. Кому, неважно.',
    src: { skill: 'painting' },
    match: 'sell:painting',
    money: 200,
    hours: 72,
  }),
  serenade: errand({
    name: 'Музыка под балкон',
    text: 'Балкона нет. Сыграйте, построят.',
    src: { skill: 'music' },
    match: 'do:play_guitar',
    money: 170,
  }),
  organ: errand({
    name: 'Пианино скучает',
    text: 'Сыграйте на пианино, пока его не сдали.',
    src: { skill: 'music' },
    match: 'do:play_piano',
    money: 170,
  }),
  tomato_show: errand({
    name: 'Выставка овощей',
    text: 'Нужен урожай. Судья Раиса, у неё свои помидоры.',
    src: { skill: 'gardening' },
    match: 'harvest',
    money: 220,
    hours: 96,
  }),
  seed_swap: errand({
    name: 'Семена в конверте',
    text: 'Прислали семена без подписи. Посадите.',
    src: { skill: 'gardening' },
    match: 'plant',
    money: 110,
  }),
  fish_fry: errand({
    name: 'Рыба к пятнице',
    text: 'Ресторан остался без рыбы. Поймайте.',
    src: { skill: 'fishing' },
    match: 'fish',
    money: 150,
  }),
  gerasim: errand({
    name: 'Кто видел Герасима',
    text: 'Сом съел удочку инспектора. Найдите сома.',
    src: { skill: 'fishing' },
    match: 'fish:big',
    money: 420,
    hours: 96,
  }),
  med_walk: errand({
    name: 'Обход',
    text: 'Познакомьтесь с новым пациентом до приёма.',
    src: { career: 'medicine' },
    match: 'meet',
    money: 120,
    hours: 36,
    perf: 15,
  }),
  med_read: errand({
    name: 'Свежий справочник',
    text: 'Там всё иначе. Почитайте.',
    src: { career: 'medicine' },
    match: 'do:read_book',
    money: 90,
    hours: 36,
    perf: 15,
  }),
  law_cat: errand({
    name: 'Дело о коте',
    text: 'Расспросите людей, чей кот. Протокол до утра.',
    src: { career: 'law' },
    match: 'social:who_cat',
    money: 140,
    hours: 36,
    perf: 18,
  }),
  law_fit: errand({
    name: 'Норматив',
    text: 'Сержант бежал за автобусом. Не догнал. Тренируйтесь.',
    src: { career: 'law' },
    match: 'workout',
    money: 100,
    hours: 48,
    perf: 15,
  }),
  biz_call: errand({
    name: 'Важный звонок',
    text: 'Позвоните кому-нибудь и говорите уверенно.',
    src: { career: 'business' },
    match: 'do:phone',
    money: 120,
    hours: 24,
    perf: 15,
  }),
  biz_guest: errand({
    name: 'Ужин с клиентом',
    text: 'Позовите гостя. И спрячьте коробки.',
    src: { career: 'business' },
    match: 'invite',
    money: 180,
    hours: 48,
    perf: 20,
  }),
  chef_test: errand({
    name: 'Проверка вкуса',
    text: 'Шеф просит приготовить дома. Дома не кричат.',
    src: { career: 'culinary' },
    match: 'cook',
    money: 110,
    hours: 36,
    perf: 15,
  }),
  stage_mirror: errand({
    name: 'Роль без слов',
    text: 'Порепетируйте молчание у зеркала.',
    src: { career: 'stage' },
    match: 'do:practice_speech',
    money: 110,
    hours: 36,
    perf: 15,
  }),
  stage_music: errand({
    name: 'Оркестр болеет',
    text: 'Разучите партию на чём есть.',
    src: { career: 'stage' },
    match: 'played',
    money: 140,
    hours: 48,
    perf: 18,
  }),
  teach_home: errand({
    name: 'Открытый урок',
    text: 'Помогите ребёнку с уроками. Придёт комиссия.',
    src: { career: 'teaching' },
    match: 'social:help_homework',
    money: 120,
    hours: 48,
    perf: 18,
  }),
  vote: errand({
    name: 'Голоса двора',
    text: 'Поболтайте с соседями. Запоминайте, кто за фонарь.',
    src: { career: 'politics' },
    match: 'social:chat',
    money: 110,
    hours: 24,
    perf: 15,
  }),
  coach_run: errand({
    name: 'Сбор команды',
    text: 'Двое на больничном, один в отпуске. Бегайте за всех.',
    src: { career: 'sports' },
    match: 'workout',
    money: 110,
    hours: 36,
    perf: 15,
  }),
  press_news: errand({
    name: 'Полоса «Наши»',
    text: 'Полоса пустая. Посплетничайте с кем-нибудь.',
    src: { career: 'press' },
    match: 'social:gossip',
    money: 130,
    hours: 24,
    perf: 18,
  }),
  lost_ring: errand({
    name: 'Потеряно кольцо',
    text: 'На столбе объявление: «Верните, мы помирились». Поищите, что блестит.',
    src: { town: true },
    match: 'collect',
    money: 160,
    hours: 72,
  }),
  lighthouse: errand({
    name: 'Маяк мигает',
    text: 'Смотритель кашляет. Поднимитесь и гляньте.',
    src: { town: true },
    match: 'do:climb_lighthouse',
    money: 180,
    hours: 72,
  }),
  trash_day: errand({
    name: 'Чистый четверг',
    text: 'Вынесите мусор. Инспекция идёт от Коржей.',
    src: { town: true },
    match: 'do:empty_trash',
    money: 80,
    hours: 36,
  }),
  grave_flowers: errand({
    name: 'Забытый камень',
    text: 'Зайдите на кладбище и прочтите, кто там.',
    src: { town: true },
    match: 'do:read_epitaph',
    money: 90,
    hours: 72,
  }),
};
