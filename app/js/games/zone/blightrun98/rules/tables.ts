/*
 * Constant data that the rest of the game reads: anomalies, beasts, sides and how they regard each
 * other, difficulty levels, ranks, names and short messages. Most tables are keyed by a short id,
 * and the id does the linking: trade asks for the text notEnough by its key, and the sound table
 * builds names such as an_electra and m_alert_dog from the ids used here. Text meant for the
 * player is a pair, Russian first and English second, except in the name lists, where each Russian
 * list has an English twin in the same order. Nothing here computes anything, so a change of
 * balance is a change of numbers alone.
 */
import type { TextPair } from '#shell/texts.ts';

// ── Anomalies ──

export interface AnomalyDef {
  /**
   * Russian first, then English. It is for showing only; code finds an anomaly by its key in the
   * table, as the picture scenes do when they compare a type with electra.
   */
  name: TextPair;
  /**
   * Radius, from 1.4 for the lift to 5 for the echo. Weigh it against the distances in heard: the
   * sour orchard has a radius of 4 but 0 for the plain detector, so that detector gives no warning
   * of it, while babushka has 60.
   */
  r: number;
  /** Seconds of charge, of the strike itself, and of rest; without rest nothing sets it off, since it never sleeps. */
  delay: number;
  /**
   * With delay and cd it makes up one full round. For electra that is 0.5 + 2.5 + 1.3 = 4.3
   * seconds, for the draught 2.2 + 0.5 + 4 = 6.7. The lift strikes for 12 seconds, far longer than
   * the others.
   */
  strike: number;
  /**
   * Zero has a meaning of its own here: it marks an anomaly without phases. The orchard and the
   * echo have it, and their delay and strike are zero as well. Raising cd above zero for one of
   * them therefore calls for the other two times too.
   */
  cd: number;
  /** Against which shield its harm is reckoned, and how much of it there is. */
  harm: 'shock' | 'burn' | 'acid' | 'dose' | 'none';
  /**
   * Not tied to harm being set: the draught has harm none and still 60 here, so none says only
   * that no shield is named, not that the anomaly is harmless. The echo, the clock and the lift
   * are the ones with 0.
   */
  dmg: number;
  /** At how many metres each detector hears it. */
  heard: Readonly<Record<'detector' | 'shmel' | 'babushka', number>>;
  /** What becomes of the bolt. */
  answer: TextPair;
}

/**
 * The key is the anomaly's type and also part of its sound names: an_ and the key for the strike,
 * with _charge added for the build-up. The orchard and the echo have no delay and accordingly no
 * charge sound. Whoever adds an entry should add its sounds under the same key. Keys are typed as
 * plain strings, so the compiler does not notice a misspelt one; looking it up gives undefined at
 * run time.
 */
export const ANOMALIES: Readonly<Record<string, AnomalyDef>> = {
  electra: {
    name: ['Электра', 'Electra'],
    r: 3,
    delay: 0.5,
    strike: 2.5,
    cd: 1.3,
    harm: 'shock',
    dmg: 55,
    heard: { detector: 12, shmel: 30, babushka: 5 },
    answer: [
      'ТРЕСК. Белая нитка от земли до болта. Болт не упал.',
      'CRACK. A white thread from the ground to the bolt. The bolt never came down.',
    ],
  },
  draught: {
    name: ['Долгий Сквозняк', 'Long Draught'],
    r: 3.2,
    delay: 2.2,
    strike: 0.5,
    cd: 4,
    harm: 'none',
    dmg: 60,
    heard: { detector: 6, shmel: 14, babushka: 40 },
    answer: ['Болт пролетел метр, повис и упал вверх.', 'The bolt flew a metre, hung there and fell upwards.'],
  },
  stove: {
    name: ['Печка-Молчунья', 'Silent Stove'],
    r: 2.6,
    delay: 0.35,
    strike: 1.2,
    cd: 3,
    harm: 'burn',
    dmg: 70,
    heard: { detector: 9, shmel: 22, babushka: 18 },
    answer: [
      'ПЫХ. Трава не шелохнулась. Болт выкатился каплей.',
      'PUFF. The grass never stirred. The bolt rolled out as a drop.',
    ],
  },
  orchard: {
    name: ['Кислый Сад', 'Sour Orchard'],
    r: 4,
    delay: 0,
    strike: 0,
    cd: 0,
    harm: 'acid',
    dmg: 7,
    heard: { detector: 0, shmel: 10, babushka: 60 },
    answer: ['Шипение. Пахнет яблоками. Болта нет.', 'A hiss. A smell of apples. No bolt.'],
  },
  echo: {
    name: ['Чужое Эхо', 'Another’s Echo'],
    r: 5,
    delay: 0,
    strike: 0,
    cd: 0,
    harm: 'none',
    dmg: 0,
    heard: { detector: 20, shmel: 4, babushka: 80 },
    answer: [
      'Болт упал. Из оврага вашим голосом сказали: «Ай».',
      'The bolt fell. From the ravine your own voice said: “Ow.”',
    ],
  },
  clock: {
    name: ['Вчерашний Луг', 'Yesterday’s Meadow'],
    r: 4,
    delay: 0.2,
    strike: 0.2,
    cd: 6,
    harm: 'none',
    dmg: 0,
    heard: { detector: 7, shmel: 7, babushka: 33 },
    answer: [
      'Болт не брошен. Он лежит у вас в кармане, мокрый.',
      'The bolt has not been thrown. It lies in your pocket, wet.',
    ],
  },
  lift: {
    name: ['Добрый Лифт', 'Kind Lift'],
    r: 1.4,
    delay: 0.8,
    strike: 12,
    cd: 4,
    harm: 'none',
    dmg: 0,
    heard: { detector: 3, shmel: 18, babushka: 25 },
    answer: ['Болт уехал. Дзынь. Четырнадцатый этаж.', 'The bolt has gone up. Ding. Fourteenth floor.'],
  },
};

// ── Beasts ──

export interface MutantDef {
  /**
   * Russian first, then English, for showing to the player. Sounds go by the key in the table, not
   * by this name, so it can be reworded freely.
   */
  name: TextPair;
  /**
   * Radius of the body, from 0.35 for the dog and the heron to 0.5 for the boar and the toad. It
   * stands apart from scale: nothing in this table derives one from the other.
   */
  r: number;
  /**
   * Height of the body. The toad is lowest with 0.75 and the postman tallest with 1.85. Like the
   * radius it is written out by hand, so a beast that is drawn larger does not become taller here
   * by itself.
   */
  h: number;
  /**
   * Health at full strength, from 42 for a dog to 210 for the postman. The dog's low figure goes
   * with its pack style, where it is one of several.
   */
  hp: number;
  /**
   * For all eight beasts this equals the key of the entry, yet it is a field of its own, so a new
   * beast can borrow the model of an old one while keeping its own numbers and sounds.
   */
  model: string;
  /**
   * Factor on the size of the model: 1.25 for the boar, 1.2 for the toad, 1.1 for the mole and 1
   * for the rest. After changing it, compare r and h, since they do not follow.
   */
  scale: number;
  /**
   * Set for the hush alone; left out, it is undefined and so counts as false in a condition. What
   * people say in the rain agrees with it: a wet hush can be seen.
   */
  invis?: boolean;
  /**
   * Read it together with reach. The toad is slowest with 2.6 but spits over 14, while the goat is
   * fastest with 8.5 and has to come within 1.6.
   */
  speed: number;
  /**
   * Harm of one attack, so the danger depends on every as well. The dog does 11 in 0.95 seconds,
   * about 11.6 a second; the postman 34 in 1.8, about 18.9; the toad 14 in 2.6, about 5.4.
   */
  dmg: number;
  /** Seconds between two attacks, and how near he must be. */
  every: number;
  /**
   * Between 1.4 and 1.9 for those that bite or strike, but 14 for the toad, which spits. It stays
   * below senses in each entry (14 against 17 for the toad), so a beast notices somebody before it
   * can hit him.
   */
  reach: number;
  /** How far he notices somebody who stands upright. */
  senses: number;
  /** What one learns to read in him. */
  style: 'pack' | 'charge' | 'still' | 'burrow' | 'stalk' | 'spit' | 'unseen';
  /**
   * Differs for each of the eight beasts. It is an ordinary string, so the compiler checks it
   * against no list, and a misspelt one shows up only when it is looked up.
   */
  part: string;
  /**
   * Left out for the goat, the toad and the postman. Code that reads it has to settle what
   * undefined means before it calculates, because undefined in a sum or product gives NaN. Where
   * it is set it runs from 0.25 for the dog to 0.6 for the hush.
   */
  bleed?: number;
}

/**
 * The key serves as the beast's type and completes four sound names, m_alert_, m_attack_, m_hurt_
 * and m_die_. The sound table makes them with one call of beast for each key, so a ninth entry
 * needs a ninth call there. Styles may be shared: boar and goat both charge and differ only in
 * their numbers.
 */
export const MUTANTS: Readonly<Record<string, MutantDef>> = {
  dog: {
    name: ['Пёс', 'Dog'],
    r: 0.35,
    h: 0.8,
    hp: 42,
    model: 'dog',
    scale: 1,
    speed: 6.3,
    dmg: 11,
    every: 0.95,
    reach: 1.4,
    senses: 22,
    style: 'pack',
    part: 'tail',
    bleed: 0.25,
  },
  boar: {
    name: ['Кабан', 'Boar'],
    r: 0.5,
    h: 1,
    hp: 130,
    model: 'boar',
    scale: 1.25,
    speed: 7.5,
    dmg: 24,
    every: 1.6,
    reach: 1.7,
    senses: 16,
    style: 'charge',
    part: 'tusk',
    bleed: 0.3,
  },
  heron: {
    name: ['Цапля', 'Heron'],
    r: 0.35,
    h: 1.7,
    hp: 60,
    model: 'heron',
    scale: 1,
    speed: 4.4,
    dmg: 19,
    every: 1.1,
    reach: 1.9,
    senses: 30,
    style: 'still',
    part: 'beak',
    bleed: 0.4,
  },
  mole: {
    name: ['Крот', 'Mole'],
    r: 0.45,
    h: 0.8,
    hp: 95,
    model: 'mole',
    scale: 1.1,
    speed: 5.4,
    dmg: 22,
    every: 1.3,
    reach: 1.6,
    senses: 15,
    style: 'burrow',
    part: 'claw',
    bleed: 0.35,
  },
  goat: {
    name: ['Козёл-вахтёр', 'Porter goat'],
    r: 0.42,
    h: 1.1,
    hp: 85,
    model: 'goat',
    scale: 1,
    speed: 8.5,
    dmg: 20,
    every: 2,
    reach: 1.6,
    senses: 14,
    style: 'charge',
    part: 'horn',
  },
  toad: {
    name: ['Жаба-диктор', 'Announcer toad'],
    r: 0.5,
    h: 0.75,
    hp: 75,
    model: 'toad',
    scale: 1.2,
    speed: 2.6,
    dmg: 14,
    every: 2.6,
    reach: 14,
    senses: 17,
    style: 'spit',
    part: 'gland',
  },
  hush: {
    name: ['Тихоня', 'Hush'],
    r: 0.36,
    h: 1.75,
    hp: 170,
    model: 'hush',
    scale: 1,
    invis: true,
    speed: 5.6,
    dmg: 30,
    every: 1.7,
    reach: 1.6,
    senses: 20,
    style: 'stalk',
    part: 'glint',
    bleed: 0.6,
  },
  postman: {
    name: ['Почтальон', 'Postman'],
    r: 0.36,
    h: 1.85,
    hp: 210,
    model: 'postman',
    scale: 1,
    speed: 5,
    dmg: 34,
    every: 1.8,
    reach: 1.7,
    senses: 34,
    style: 'unseen',
    part: 'stamp',
  },
};

// ── People and sides ──

export const FACTIONS: Readonly<Record<string, TextPair>> = {
  blightrun: ['ходоки', 'walkers'],
  bandit: ['люди Тарифа', 'Tariff’s people'],
  military: ['военные', 'military'],
  vowkeep: ['стражевцы', 'Vowkeep'],
  trader: ['торговцы', 'traders'],
  monster: ['зверьё', 'beasts'],
};

/** How one side looks at another; what is not named is neutral. */
export const REL: Readonly<Record<string, Readonly<Record<string, number>>>> = {
  blightrun: { blightrun: 1, bandit: -1, trader: 1 },
  bandit: { bandit: 1, blightrun: -1, military: -1, vowkeep: -1 },
  military: { military: 1, bandit: -1 },
  vowkeep: { vowkeep: 1, bandit: -1, trader: 1 },
  trader: { trader: 1, blightrun: 1, vowkeep: 1 },
};

/**
 * One level of difficulty, as four factors that leave a value alone at 1. They do not point the
 * same way: a larger hurt makes the game harder, while a larger react, aim or loot makes it
 * easier. Check the direction before tuning one of them.
 */
export interface Skill {
  /**
   * Russian first, then English. The level has no id besides this, so its place in the list is
   * what tells it from the others.
   */
  name: TextPair;
  /**
   * A line for the player that sums up the four factors in words. It is not derived from them, so
   * it has to be kept in step by hand when they change.
   */
  about: TextPair;
  /** Factors on the damage taken, on reaction time, on the spread of others, and on what is found and paid. */
  hurt: number;
  /**
   * Above 1, others take longer to react. A reaction of 2 seconds becomes 3 for the tourist (1.5)
   * and 1.3 without a receipt (0.65).
   */
  react: number;
  /**
   * Widens or narrows the spread of other people's shots, so more is kinder to the player. A
   * spread of 10 becomes 16 at the easiest level and 8 at the hardest.
   */
  aim: number;
  /**
   * One factor for both finds and pay. A reward of 100 comes to 130, 100, 85 or 70 along the four
   * levels.
   */
  loot: number;
}

/**
 * Runs from easiest to hardest: hurt rises with each step while react, aim and loot fall. A hit of
 * 20 costs 10, 17, 24 or 32 health. The walker, though described as normal, is not neutral: he
 * takes 0.85 of the damage and faces a spread of 1.15. Since it is a list without ids, an entry
 * put in the middle shifts the index of those after it.
 */
export const SKILLS: readonly Skill[] = [
  {
    name: ['Турист', 'Tourist'],
    about: ['Легко. Прощает почти всё.', 'Easy. Forgives almost everything.'],
    hurt: 0.5,
    react: 1.5,
    aim: 1.6,
    loot: 1.3,
  },
  {
    name: ['Ходок', 'Walker'],
    about: ['Обычно. Так, как рассказывают.', 'Normal. The way they tell it.'],
    hurt: 0.85,
    react: 1,
    aim: 1.15,
    loot: 1,
  },
  {
    name: ['Старожил', 'Old hand'],
    about: ['Трудно. Так, как было.', 'Hard. The way it was.'],
    hurt: 1.2,
    react: 0.8,
    aim: 0.95,
    loot: 0.85,
  },
  {
    name: ['Без квитанции', 'Without a receipt'],
    about: [
      'Почти никто не вернулся. Узел можно не завязывать.',
      'Hardly anyone came back. Don’t bother with the knot.',
    ],
    hurt: 1.6,
    react: 0.65,
    aim: 0.8,
    loot: 0.7,
  },
];

/**
 * Thresholds in rising order, each the least score for its name: 449 is still a walker, 450
 * already seasoned. The order has to be kept, because a rank ends only where the next begins. The
 * first starts at 0, so a score of zero has a name as well, and the last has no upper end.
 */
export const RANKS: readonly { from: number; name: TextPair }[] = [
  { from: 0, name: ['приезжий', 'newcomer'] },
  { from: 80, name: ['новенький', 'new boy'] },
  { from: 220, name: ['ходок', 'walker'] },
  { from: 450, name: ['бывалый', 'seasoned'] },
  { from: 800, name: ['местный', 'local'] },
  { from: 1300, name: ['тот самый', 'the one they mean'] },
];

/** Names of people whom nobody has named. */
export const NAMES = {
  first: [
    'Витя',
    'Гоша',
    'Толик',
    'Юра',
    'Сева',
    'Лёня',
    'Костя',
    'Миша',
    'Паша',
    'Женя',
    'Рома',
    'Федя',
    'Жора',
    'Слава',
    'Коля',
    'Стёпа',
    'Гена',
    'Боря',
    'Лёва',
    'Захар',
  ],
  firstEn: [
    'Vitya',
    'Gosha',
    'Tolik',
    'Yura',
    'Seva',
    'Lyonya',
    'Kostya',
    'Misha',
    'Pasha',
    'Zhenya',
    'Roma',
    'Fedya',
    'Zhora',
    'Slava',
    'Kolya',
    'Styopa',
    'Gena',
    'Borya',
    'Lyova',
    'Zakhar',
  ],
  nick: [
    'Компас',
    'Табуретка',
    'Сверчок',
    'Дюбель',
    'Седой',
    'Кисель',
    'Невод',
    'Хромой',
    'Шуруп',
    'Валенок',
    'Баян',
    'Черпак',
    'Рыжий',
    'Брезент',
    'Сахар',
    'Пескарь',
    'Тихий',
    'Кочерга',
    'Гвоздь',
    'Журавль',
  ],
  nickEn: [
    'Compass',
    'Stool',
    'Cricket',
    'Dowel',
    'Greyhead',
    'Jelly',
    'Dragnet',
    'Limper',
    'Screw',
    'Felt-Boot',
    'Squeezebox',
    'Ladle',
    'Ginger',
    'Tarpaulin',
    'Sugar',
    'Gudgeon',
    'Whisper',
    'Poker',
    'Nail',
    'Crane',
  ],
  soldier: [
    'Пуговкин',
    'Ершов',
    'Саврасов',
    'Кашин',
    'Сапогов',
    'Мохов',
    'Гуляев',
    'Караулов',
    'Смирнов',
    'Киселёв',
    'Нечаев',
    'Синицын',
  ],
  soldierEn: [
    'Pugovkin',
    'Yershov',
    'Savrasov',
    'Kashin',
    'Sapogov',
    'Mokhov',
    'Gulyayev',
    'Karaulov',
    'Smirnov',
    'Kiselyov',
    'Nechayev',
    'Sinitsyn',
  ],
} as const;

/** Short lines of the game itself. */
export const STRINGS = {
  noAmmo: ['Патронов нет', 'No ammunition'],
  notEnough: ['Денег не хватает', 'Not enough money'],
  traderPoor: ['У торговца столько нет', 'The trader has not got that much'],
  noBuy: ['Торговец это не купит', "The trader won't buy this"],
  noGrenades: ['Нет гранат', 'No grenades'],
  nothing: ['Нет подходящих предметов', 'Nothing to use'],
  beltFull: ['Пояс заполнен', 'Belt is full'],
  emptyPda: ['В КПК ничего интересного.', 'Nothing interesting in the PDA.'],
  received: ['Получено: ', 'Received: '],
  jammed: ['Заклинило!', 'Jammed!'],
} as const satisfies Record<string, TextPair>;
