/** One way to talk. */
export interface Social {
  name: string;
  /**
   * Has to be a key of SOCIAL_CATS. It is typed as a plain string, so a misspelt category compiles
   * and finds no heading.
   */
  cat: string;
  /** Stands in the first ring of the menu. */
  top?: boolean;
  /** The least and the most of a relationship at which one would do it. */
  from: number;
  /**
   * 100 unless a row lowers it, which leaves the top open. Apologizing stops at 10, a slap at -10,
   * a fight at -40 and declaring an enemy at -45, so those suit pairs who are on cool or bad
   * terms.
   */
  to: number;
  /** What it gives when it goes well, and what it costs when it does not. */
  gain: number;
  /**
   * A positive size, to be taken off the relationship, while gain carries its own sign. An insult
   * has gain -14 and loss 14, and both mean a drop of 14.
   */
  loss: number;
  /** How easily it goes well, 0 to 1. */
  ease: number;
  /**
   * 12 unless a builder or a row says otherwise; the table runs from 3 for a greeting to 34 for a
   * deep talk.
   */
  minutes: number;
  romance?: boolean;
  /** Asks for a flag of the pair. */
  needs?: 'romance' | 'steady' | 'engaged' | 'married';
  /** Refuses when the pair has it. */
  not?: 'steady' | 'engaged' | 'married';
  /**
   * Not the same as the 'mean' category. Scolding sits under 'family' and has this flag;
   * complaining, bragging and the prank sit under 'mean' without it. Test the flag to learn
   * whether the act is hostile, and cat to learn where it is listed.
   */
  mean?: boolean;
  /** 'kid': with children; 'grown': both grown up. */
  who?: 'kid' | 'grown' | 'family' | 'guest';
  /**
   * First the one who starts, then the other. Asking about the day is therefore 'listen', 'talk':
   * the asker listens.
   */
  anim: readonly [string, string];
  /**
   * Ids come from several families by prefix, such as m_, n_, w_ and sk_; the fish story reuses
   * the icon of the fishing skill.
   */
  icon: string;
  /**
   * Left on the one who starts. Independent of otherMood: a chat sets both, a slow dance sets this
   * one, a compliment sets the other, and the wedding row sets neither.
   */
  mood?: string;
  /**
   * Left on the one spoken to, and often a different feeling from the starter's, as when an
   * argument angers both but an insult marks just its target.
   */
  otherMood?: string;
  /** Who likes to do it. */
  traits?: string;
}

/**
 * Eight headings that the cat field points to. Some words serve twice: 'family' is a category, a
 * value of who and a trait, and the three are separate. Help with homework is listed under
 * 'family' yet has who 'kid', so the heading doesn't tell who may take part.
 */
export const SOCIAL_CATS: Readonly<Record<string, { name: string; icon: string }>> = {
  friendly: { name: 'По-соседски', icon: 'm_talk' },
  funny: { name: 'Посмешить', icon: 'n_fun' },
  gossip: { name: 'Только между нами', icon: 'm_ear' },
  romance: { name: 'Сердце', icon: 'm_heart' },
  family: { name: 'По-семейному', icon: 'm_house' },
  kids: { name: 'С детьми', icon: 'm_baby' },
  mean: { name: 'Высказать', icon: 'm_angry' },
  ask: { name: 'Спросить и попросить', icon: 'm_question' },
};

/**
 * Extras may name any field, including those the builders fill in themselves; that is how a row
 * changes loss, to or minutes without a longer argument list.
 */
type More = Partial<Social>;
/**
 * Fills the usual values so a row states just what is unusual: to 100, loss 4, minutes 12. The
 * weather row passes -60, 3, 0.96 and ends up open from -60 to 100, gaining 3 or losing 4. The
 * three numbers are from, gain and ease; to is not among them, although the interface lists it
 * second.
 */
const social = (
  name: string,
  cat: string,
  from: number,
  gain: number,
  ease: number,
  anim: string,
  icon: string,
  more: More = {},
): Social => {
  // Splits the two animation names at a single space. With one word the other side falls back to
  // 'listen'; a third word is dropped. A doubled space would put an empty name in second place,
  // and the default wouldn't replace it, since defaults step in for undefined alone.
  const [mine = 'talk', other = 'listen'] = anim.split(' ');
  // The spread must come last, or the defaults would win over the row: greet's minutes of 3 has to
  // replace the 12 written here. A key passed as undefined would also overwrite its default.
  return { name, cat, from, to: 100, gain, loss: 4, ease, minutes: 12, anim: [mine, other], icon, ...more };
};
/**
 * Lays a second set of defaults over those of social, with the row's extras on top. The first kiss
 * shows the layers: loss starts at 4, becomes 9 here and 18 from the row, while minutes stays 12.
 * The who value of 'grown' limits romance to two adults; no row overrides it, and a new row must
 * not either.
 */
const love = (name: string, from: number, gain: number, ease: number, anim: string, more: More = {}): Social =>
  social(name, 'romance', from, gain, ease, anim, 'm_heart', { romance: true, who: 'grown', loss: 9, ...more });
/**
 * Takes the damage as a positive number, stores it negated as gain and unchanged as loss. The
 * slap's 24 becomes gain -24 and loss 24, so the relationship falls whichever way it goes. Passing
 * a negative number would turn the act into a kindness. With ease 1 and from -100 it needs neither
 * luck nor goodwill.
 */
const mean = (name: string, gain: number, anim: string, more: More = {}): Social =>
  social(name, 'mean', -100, -gain, 1, anim, 'm_angry', { mean: true, loss: gain, minutes: 8, ...more });

/**
 * Romance climbs by flags as well as by numbers. Going steady needs 'romance' and 50, proposing
 * needs 'steady' and 70, the wedding needs 'engaged' and 65, so an engaged pair that has cooled to
 * 67 can still marry. The not field closes a step already taken, and it keeps 'married' pairs from
 * simply breaking up, which leaves them divorce. The first kiss asks for no flag, just 40, while
 * later kisses need 'romance' but only 35.
 */
export const SOCIALS: Readonly<Record<string, Social>> = {
  greet: social('Поздороваться', 'friendly', -100, 5, 0.97, 'wave_a wave_a', 'm_hand', { top: true, minutes: 3 }),
  greet_kindly: social('Здрасьте, а я ваш сосед', 'friendly', -20, 8, 0.9, 'handshake handshake', 'm_hand', {
    minutes: 5,
    traits: 'friendly',
  }),
  chat: social('Поболтать', 'friendly', -40, 6, 0.88, 'talk listen', 'm_talk', {
    top: true,
    minutes: 20,
    otherMood: 'good_talk',
    mood: 'good_talk',
  }),
  weather: social('Поговорить о погоде', 'friendly', -60, 3, 0.96, 'point_up nod', 'w_cloudy'),
  prices: social('Поговорить о ценах', 'friendly', -40, 4, 0.9, 'talk shake_head', 'm_money', { traits: 'frugal' }),
  compliment: social('Похвалить', 'friendly', -10, 8, 0.82, 'hand_heart shy', 'm_star', { otherMood: 'flattered' }),
  interests: social('Рассказать, чем увлекаешься', 'friendly', 0, 6, 0.8, 'explain nod', 'm_book'),
  deep_talk: social('Поговорить о главном', 'friendly', 30, 11, 0.78, 'talk think', 'm_cloud', {
    minutes: 34,
    mood: 'good_talk',
    otherMood: 'good_talk',
  }),
  comfort: social('Пожалеть', 'friendly', 5, 10, 0.9, 'pat sad_nod', 'm_hand', { traits: 'good' }),
  hug: social('Обнять', 'friendly', 30, 9, 0.88, 'hug hug', 'm_heart', { minutes: 4 }),
  thank: social('Сказать спасибо за тогда', 'friendly', 5, 6, 0.95, 'bow wave_a', 'm_star', { minutes: 5 }),
  toast: social('Сказать тост', 'friendly', 10, 8, 0.84, 'toast toast', 'm_glass', { traits: 'party_animal' }),
  dance_together: social('Потанцевать вдвоём', 'friendly', 15, 10, 0.84, 'dance dance', 'm_music', {
    minutes: 24,
    traits: 'party_animal',
  }),
  make_friends: social('Дружим?', 'friendly', 35, 12, 0.85, 'handshake handshake', 'm_heart', { minutes: 5 }),
  best_friends: social('Лучшие друзья. Навсегда', 'friendly', 75, 15, 0.85, 'pinky pinky', 'm_star', { minutes: 6 }),
  joke: social('Рассказать анекдот', 'funny', -20, 7, 0.76, 'tell_joke laugh', 'n_fun', {
    top: true,
    otherMood: 'amused',
  }),
  old_joke: social('Рассказать тот же анекдот', 'funny', 0, 5, 0.6, 'tell_joke sigh', 'n_fun'),
  imitate: social('Изобразить Пугача', 'funny', 10, 9, 0.74, 'imitate laugh', 'm_mask', { otherMood: 'amused' }),
  story: social('Как я упал в фонтан', 'funny', 0, 7, 0.8, 'show_size laugh', 'm_talk', { minutes: 18 }),
  trick: social('Показать фокус', 'funny', 0, 8, 0.72, 'trick clap', 'm_star'),
  tease: social('Подколоть', 'funny', 25, 7, 0.7, 'wink shake_head', 'n_fun', { loss: 8 }),
  fish_story: social('Вот такая была', 'funny', -10, 5, 0.75, 'show_size nod', 'sk_fishing', { traits: 'angler' }),
  sing_song: social('Спеть на два голоса', 'funny', 20, 9, 0.78, 'sing sing', 'm_music', {
    minutes: 16,
    traits: 'virtuoso',
  }),
  gossip: social('Ты только никому', 'gossip', 0, 8, 0.82, 'whisper gasp', 'm_ear', {
    mood: 'gossip_joy',
    otherMood: 'gossip_joy',
    minutes: 18,
    traits: 'gossip',
    top: true,
  }),
  curtain: social('Про ту самую штору', 'gossip', 10, 7, 0.85, 'whisper nod', 'm_ear', { minutes: 14 }),
  who_cat: social('Чей всё-таки кот', 'gossip', -20, 6, 0.88, 'explain shrug', 'm_cat', { minutes: 14 }),
  debt_talk: social('Кто кому должен', 'gossip', 10, 7, 0.78, 'count_money gasp', 'm_money', { minutes: 14 }),
  rumour: social('Пустить слух', 'gossip', 20, 5, 0.6, 'whisper suspicious', 'm_ear', { traits: 'evil', loss: 12 }),
  secret: social('Доверить секрет', 'gossip', 45, 12, 0.8, 'whisper gasp', 'm_key', { otherMood: 'gossip_joy' }),
  watering: social('«Я только цветы поливала»', 'gossip', -30, 4, 0.7, 'water shrug', 'm_leaf'),
  flirt: love('Построить глазки', 0, 7, 0.68, 'wink shy', { top: true, icon: 'm_lips' }),
  pickup: love('«Вашей маме зять не нужен?»', -10, 6, 0.42, 'lean_in gasp'),
  admire: love('Похвалить глаза', 15, 9, 0.72, 'dreamy shy', { otherMood: 'flattered' }),
  hold_hands: love('Взять за руку', 25, 9, 0.76, 'hold_hands hold_hands', {
    needs: 'romance',
    mood: 'cuddly',
    otherMood: 'cuddly',
  }),
  flowers: love('Подарить цветы', 15, 12, 0.8, 'give take', { otherMood: 'flattered', icon: 'm_leaf' }),
  slow_dance: love('Медленный танец', 30, 11, 0.82, 'slow_dance slow_dance', {
    minutes: 24,
    needs: 'romance',
    mood: 'cuddly',
  }),
  first_kiss: love('Поцеловать. Впервые', 40, 16, 0.78, 'kiss kiss', {
    mood: 'first_kiss',
    otherMood: 'first_kiss',
    loss: 18,
    icon: 'm_lips',
  }),
  kiss: love('Поцеловать', 35, 10, 0.88, 'kiss kiss', {
    needs: 'romance',
    mood: 'cuddly',
    otherMood: 'cuddly',
    minutes: 5,
    icon: 'm_lips',
  }),
  cuddle_up: love('Обняться и молчать', 35, 11, 0.9, 'hug hug', {
    needs: 'romance',
    minutes: 20,
    mood: 'cuddly',
    otherMood: 'cuddly',
  }),
  love_letter: love('Прочитать стихи', 20, 9, 0.66, 'recite shy', { traits: 'romantic' }),
  confess: love('Признаться', 45, 16, 0.74, 'hand_heart gasp', { mood: 'in_love', otherMood: 'in_love', loss: 20 }),
  go_steady: love('Встречаемся?', 50, 15, 0.82, 'hold_hands shy', {
    needs: 'romance',
    not: 'steady',
    mood: 'in_love',
    otherMood: 'in_love',
    loss: 16,
  }),
  propose: love('Сделать предложение', 70, 20, 0.86, 'kneel gasp', {
    needs: 'steady',
    not: 'engaged',
    mood: 'engaged',
    otherMood: 'engaged',
    loss: 28,
    icon: 'm_ring',
    minutes: 10,
  }),
  wed: love('Пожениться прямо здесь', 65, 20, 1, 'hold_hands hold_hands', {
    needs: 'engaged',
    not: 'married',
    icon: 'm_ring',
    minutes: 14,
  }),
  woohoo: love('Побыть вдвоём', 60, 14, 0.9, 'hold_hands hold_hands', {
    needs: 'romance',
    mood: 'woohooed',
    otherMood: 'woohooed',
    minutes: 30,
    icon: 'm_bed',
  }),
  try_baby: love('Подумать о детской', 65, 14, 0.9, 'hold_hands hold_hands', {
    needs: 'steady',
    mood: 'woohooed',
    otherMood: 'woohooed',
    minutes: 30,
    icon: 'm_baby',
  }),
  break_up: love('Расстаться', -100, -35, 1, 'shake_head cry', {
    needs: 'steady',
    not: 'married',
    icon: 'm_broken',
    otherMood: 'heartbroken',
    minutes: 8,
  }),
  divorce: love('Развестись', -100, -40, 1, 'cross_arms cry', { needs: 'married', icon: 'm_broken', minutes: 10 }),
  ask_day: social('Как день прошёл?', 'family', -20, 6, 0.93, 'listen talk', 'm_clock', { who: 'family', minutes: 14 }),
  talk_kid: social('Поговорить по душам', 'family', 0, 9, 0.84, 'talk nod', 'm_talk', {
    who: 'family',
    traits: 'family',
    minutes: 20,
  }),
  scold: social('Отчитать', 'family', -100, -6, 1, 'wag_finger sad_nod', 'm_angry', {
    who: 'family',
    mean: true,
    minutes: 7,
  }),
  praise: social('Похвалить при всех', 'family', -10, 10, 0.94, 'clap shy', 'm_star', {
    who: 'family',
    otherMood: 'flattered',
  }),
  help_homework: social('Помочь с уроками', 'family', -30, 8, 0.9, 'explain think', 'm_book', {
    who: 'kid',
    minutes: 34,
  }),
  peekaboo: social('Ку-ку!', 'kids', -100, 9, 0.96, 'peekaboo laugh', 'm_baby', {
    who: 'kid',
    minutes: 8,
    otherMood: 'amused',
  }),
  tag: social('Догонялки', 'kids', -20, 10, 0.92, 'jump laugh', 'n_fun', {
    who: 'kid',
    minutes: 22,
    otherMood: 'amused',
  }),
  fairy_tale: social('Рассказать сказку', 'kids', -20, 10, 0.92, 'recite listen', 'm_book', {
    who: 'kid',
    minutes: 22,
  }),
  toss: social('Подбросить к потолку', 'kids', 0, 9, 0.92, 'toss laugh', 'm_star', {
    who: 'kid',
    minutes: 6,
    otherMood: 'thrilled',
  }),
  ask_where: social('Где был?', 'ask', 0, 2, 0.62, 'cross_arms shrug', 'm_question', { traits: 'jealous', loss: 7 }),
  ask_job: social('Спросить о работе', 'ask', -20, 5, 0.92, 'listen talk', 'm_briefcase'),
  ask_traits: social('А вы сами какой?', 'ask', 0, 6, 0.86, 'listen explain', 'm_question', { minutes: 18 }),
  borrow: social('Занять до среды', 'ask', 30, -3, 0.6, 'beg count_money', 'm_money', { loss: 8 }),
  give_gift: social('Подарить что-нибудь', 'ask', -10, 12, 0.88, 'give take', 'm_gift', {
    otherMood: 'flattered',
    traits: 'good',
  }),
  invite_in: social('Пригласить в дом', 'ask', -40, 8, 0.98, 'wave_a nod', 'm_house', {
    who: 'guest',
    minutes: 3,
    top: true,
  }),
  ask_stay: social('Оставайся ночевать', 'ask', 45, 7, 0.75, 'talk nod', 'm_bed'),
  move_in: social('Переезжай к нам', 'ask', 65, 12, 0.8, 'hand_heart gasp', 'm_house', { who: 'grown', loss: 10 }),
  say_goodbye: social('Ну, нам пора', 'ask', -100, 1, 1, 'wave_a wave_a', 'm_clock', { who: 'guest', minutes: 3 }),
  complain: social('Пожаловаться', 'mean', -40, 3, 0.66, 'sigh nod', 'm_cloud', { traits: 'grumpy', minutes: 16 }),
  brag: social('Похвастаться', 'mean', -20, 2, 0.48, 'flex sigh', 'm_star', { traits: 'snob', loss: 6 }),
  prank: social('Разыграть', 'mean', -100, 4, 0.5, 'trick startle', 'n_fun', { traits: 'evil', loss: 12 }),
  apologize: social('Извиниться', 'ask', -100, 18, 0.72, 'sad_nod think', 'm_hand', { to: 10, top: true, minutes: 8 }),
  argue: mean('Поспорить', 9, 'argue argue', { mood: 'angry', otherMood: 'angry', traits: 'hot_headed', minutes: 16 }),
  insult: mean('Обозвать', 14, 'point_at insulted', { otherMood: 'insulted', top: false }),
  mock: mean('Передразнить', 10, 'imitate insulted', { otherMood: 'insulted' }),
  accuse: mean('«Это ваш кот!»', 11, 'point_at shrug', { otherMood: 'angry', icon: 'm_cat' }),
  slap: mean('Дать пощёчину', 24, 'slap startle', { otherMood: 'boiling', minutes: 4, to: -10 }),
  fight: mean('Подраться', 30, 'fight fight', { to: -40, who: 'grown', mood: 'sore', otherMood: 'sore', minutes: 10 }),
  enemy: mean('Объявить врагом', 26, 'point_at cross_arms', { to: -45, minutes: 5 }),
};
/**
 * Lists every act in source order, without regard to level, flags or who may take part, so a menu
 * built from it has to apply those tests itself. Like SKILL_KEYS, it is computed once at load and
 * must follow its table.
 */
export const SOCIAL_KEYS = Object.keys(SOCIALS);

/**
 * Icon ids, not words: a topic is a picture. The sk_ entries are the icons of three skills in
 * SKILLS, so renaming one there means changing it here. No id is repeated, which gives each the
 * same chance in an even pick; adding one twice would favour it.
 */
export const TOPICS = [
  'm_cat',
  'm_money',
  'm_house',
  'm_heart',
  'm_briefcase',
  'm_baby',
  'm_tree',
  'm_music',
  'm_food',
  'm_phone',
  'm_book',
  'm_ghost',
  'm_ring',
  'm_broken',
  'w_rain',
  'w_clear',
  'sk_cooking',
  'sk_gardening',
  'sk_fishing',
  'm_star',
  'm_fire',
  'm_gift',
  'm_car',
  'm_glass',
  'm_computer',
  'm_trash',
  'm_broom',
  'm_lamp',
  'm_clover',
  'm_cake',
  'm_mask',
  'm_key',
] as const;

/**
 * Twenty-five titles, so a town that takes names from this list alone repeats itself by the 26th
 * book. The const assertion makes it a readonly tuple, which can't be passed where a mutable
 * string[] is expected.
 */
export const BOOK_TITLES = [
  'Штора напротив',
  'Чужой велосипед',
  'Семь слоников, восьмой лишний',
  'Он сказал «до среды»',
  'Мой муж и другие насекомые',
  'Тишина на втором этаже',
  'Борщ с последствиями',
  'Маяк погас в четверг',
  'Тётя приехала насовсем',
  'Кто съел пирог основателя',
  'Любовь и лестничная площадка',
  'Труба зовёт. Сантехника',
  'Капитан и его тёща',
  'Соль закончилась',
  'Два билета, один плащ',
  'Кот. Роман без хозяина',
  'Дверь была не заперта',
  'Последний автобус',
  'Сад за чужим забором',
  'Никто не поливал цветы',
  'Рыба, которой не было',
  'Записка под ковриком',
  'Двойка по жизни',
  'Зонт помнит всё',
  'Утро вечера',
] as const;
/**
 * Labels shown to the player, with no link by position to BOOK_TITLES. Code that stores an index
 * instead of the text would change the genre of existing books if this order changed.
 */
export const GENRES = ['Роман', 'Детектив', 'Любовный', 'Фантастика', 'Воспоминания', 'Для детей'] as const;

/** For him, and for her where it differs. */
export const EPITAPHS = [
  'Спи спокойно.',
  'Вернул всё, кроме стремянки.|Вернула всё, кроме стремянки.',
  'Говорила же: шапку.',
  'Сосед был хороший. Громкий.|Соседка была хорошая. Громкая.',
  'Наконец-то тихо.',
  'Он почти успел.|Она почти успела.',
  'Его пирог не повторил никто.|Её пирог не повторил никто.',
  'Кот не его.|Кот не её.',
  'Скоро буду.',
  'Просил не плакать. Плакали.|Просила не плакать. Плакали.',
] as const;

/**
 * Shown whole, unlike the epitaphs, where a bar separates his wording from hers and has to be
 * split first. Each line ends in an ellipsis of its own, so whatever displays it need not add one.
 */
export const LOADING_LINES = [
  'Развешиваем шторы. Кто-то уже смотрит…',
  'Раздаём имена. Петю назвали дважды…',
  'Закапываем то, что потом найдут…',
  'Греем чайники. Все восемнадцать…',
  'Ставим будильники на неудобное время…',
  'Просим кота выбрать дом…',
  'Заносим диван. Разворачиваем диван. Выносим диван…',
  'Ссорим тех, кто и так бы поссорился…',
  'Зажигаем маяк…',
  'Наливаем море. Немного пролили…',
  'Проверяем, выключен ли утюг…',
  'Учим попугая молчать. Безуспешно…',
] as const;
