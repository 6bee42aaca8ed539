import type { TextPair } from '#shell/texts.ts';
import { RUNES } from './units.ts';

export interface StatusDef {
  /** Whose picture it has: that of an ability or of a thing; by itself its own. */
  icon?: string;
  name: TextPair;
  does: TextPair;
}

/** Everything that can be the matter with somebody, and how he explains it. */
export const STATUSES = {
  stun: { name: ['Звёздочки', 'Stars'], does: ['ничего нельзя, только считать их', 'nothing to do but count them'] },
  slow: { name: ['Вязко', 'Sticky'], does: ['ноги идут, вы нет', 'your feet walk, you do not'] },
  silence: { name: ['Ни слова', 'Not a Word'], does: ['заклинания не выговорить', 'spells cannot be pronounced'] },
  pushed: { name: ['Полёт', 'In Flight'], does: ['направление выбрали не вы', 'somebody else chose the direction'] },
  blessed: { name: ['Неприкосновенность', 'Untouchable'], does: ['вас ничто не берёт', 'nothing can hurt you'] },
  glyph: { name: ['Глиф', 'Glyph'], does: ['не ломается', 'does not break'] },
  deafened: {
    icon: 'flying_visit',
    name: ['В ушах звенит', 'Ringing Ears'],
    does: ['свои заклинания не слышно', 'you cannot hear your own spells'],
  },
  // Runes.
  rune_fury: RUNES.fury!,
  rune_haste: RUNES.haste!,
  rune_arcane: RUNES.arcane!,
  rune_regen: RUNES.regen!,
  rune_hush: RUNES.hush!,
  // What heroes do to each other.
  whetstone: {
    icon: 'whetstone',
    name: ['Наточен', 'Sharpened'],
    does: ['чаще бьёт, быстрее идёт', 'strikes and walks faster'],
  },
  no_hard_feelings: {
    icon: 'headsman_swing',
    name: ['Без обид', 'No Hard Feelings'],
    does: ['дело сделано, бежать легко', 'the deed is done, running is easy'],
  },
  cold_snap: {
    icon: 'cold_snap',
    name: ['Продуло', 'Caught a Draught'],
    does: ['холодно и медленно', 'cold and slow'],
  },
  ice_shoes: {
    icon: 'ice_shoes',
    name: ['Ледяные туфли', 'Ice Shoes'],
    does: ['с места не сойти', 'you cannot leave'],
  },
  open_window: {
    icon: 'open_window',
    name: ['Форточка', 'Open Window'],
    does: ['свежо, мана возвращается', 'fresh air, mana comes back'],
  },
  choir: {
    icon: 'blizzard_choir',
    name: ['Метель', 'Blizzard'],
    does: ['идёте против хора', 'you walk against a choir'],
  },
  blaze_spirit: {
    icon: 'blaze_spirit',
    name: ['Горят пятки', 'Hot Heels'],
    does: ['быстрее во всём', 'faster in everything'],
  },
  void_maw: {
    icon: 'void_maw',
    name: ['Зев', 'The Maw'],
    does: ['засасывает, как сериал', 'it draws you in, like a serial'],
  },
  hooked: {
    icon: 'long_hook',
    name: ['На крюке', 'On the Hook'],
    does: ['вас везут знакомиться', 'you are on your way to be introduced'],
  },
  kitchen_air: {
    icon: 'kitchen_air',
    name: ['Кухня работает', 'Kitchen Open'],
    does: ['врагам рядом тяжко дышать', 'enemies nearby can hardly breathe'],
  },
  kitchen_air_slow: {
    icon: 'kitchen_air',
    name: ['Запах с кухни', 'Kitchen Air'],
    does: ['медленно и обидно', 'slow and insulting'],
  },
  dinner: { icon: 'dinner_time', name: ['Обед', 'Dinner'], does: ['обед — это вы', 'dinner is you'] },
  parcels: {
    icon: 'parcel_rain',
    name: ['Завалило посылками', 'Buried in Parcels'],
    does: ['распишитесь и бегите', 'sign here and run'],
  },
  registered: {
    icon: 'registered_mail',
    name: ['Заказное', 'Registered'],
    does: ['читаете на ходу, медленно', 'you read as you walk, slowly'],
  },
  addressed: {
    icon: 'long_letter',
    name: ['Вам письмо', 'A Letter for You'],
    does: ['адрес известен, вас видно отовсюду', 'the address is known, you are seen from everywhere'],
  },
  glue: {
    icon: 'glue_pot',
    name: ['Приклеен', 'Glued'],
    does: ['бить можно, идти нельзя', 'you may hit, you may not walk'],
  },
  dug: { icon: 'land_mine', name: ['Закопано', 'Dug In'], does: ['не видно', 'cannot be seen'] },
  policy: {
    icon: 'policy',
    name: ['Полис', 'Policy'],
    does: ['часть урона платит контора', 'the office pays part of the damage'],
  },
  force_majeure: {
    icon: 'force_majeure',
    name: ['Форс-мажор', 'Force Majeure'],
    does: ['ничего не случилось', 'nothing has happened'],
  },
  good_example: {
    icon: 'good_example',
    name: ['Хороший пример', 'Good Example'],
    does: ['стыдно быть слабее', 'one is ashamed to be weaker'],
  },
  top_spin: {
    icon: 'top_spin',
    name: ['Волчок', 'Spinning Top'],
    does: ['кружится и бьёт всех, магия мимо', 'spins and hits all, spells slide off'],
  },
  whirl_cuts: {
    icon: 'whirl_cuts',
    name: ['Везде сразу', 'Everywhere at Once'],
    does: ['попасть не во что', 'there is nothing to hit'],
  },
  not_me: { icon: 'not_me', name: ['Это был не я', 'It Was Not Me'], does: ['его тут нет', 'he is not here'] },
  hum: {
    icon: 'cast_bronze',
    name: ['Гудит', 'Humming'],
    does: ['рука и всё остальное медленнее', 'the arm and all the rest slow down'],
  },
  // What comes out of the bag.
  pirog: {
    icon: 'pirog',
    name: ['Пирог', 'Pie'],
    does: ['здоровье возвращается, пока не мешают', 'health comes back while nobody interferes'],
  },
  kompot: { icon: 'kompot', name: ['Компот', 'Compote'], does: ['мана возвращается', 'mana comes back'] },
  bottle: { icon: 'bottle', name: ['Глоток', 'A Sip'], does: ['здоровье и мана', 'health and mana'] },
  dust: { icon: 'dust', name: ['Апчхи', 'Atishoo'], does: ['вас видно, и вы чихаете', 'you are seen, and you sneeze'] },
  umbrella: { icon: 'umbrella', name: ['Под зонтом', 'Under the Umbrella'], does: ['урон стекает', 'damage runs off'] },
  stool: { icon: 'stoolstaff', name: ['Табуретка', 'Stool'], does: ['на вас можно сидеть', 'people may sit on you'] },
  windbag: {
    icon: 'windbag',
    name: ['Унесло', 'Carried Off'],
    does: ['вас не достать, и вам никого', 'nobody reaches you, nor you them'],
  },
  thornmail: {
    icon: 'thornmail',
    name: ['Колючий', 'Prickly'],
    does: ['кто бьёт, тому больно', 'whoever hits you is hurt'],
  },
  headphones: {
    icon: 'headphones',
    name: ['Не слышу', 'Cannot Hear You'],
    does: ['магия не действует', 'magic does not work'],
  },
  madness: {
    icon: 'madness',
    name: ['Не в себе', 'Beside Himself'],
    does: ['бьёт вдвое чаще и не думает', 'hits twice as often and does not think'],
  },
  sheet: {
    icon: 'sheet',
    name: ['Под простынёй', 'Under the Sheet'],
    does: ['никто не догадался', 'nobody has guessed'],
  },
  rotpebble: { icon: 'rotpebble', name: ['Ржавчина', 'Rust'], does: ['броня тоньше', 'thinner armour'] },
  kiru: { icon: 'kiru', name: ['Подсекли', 'Tripped'], does: ['медленнее', 'slower'] },
  thornstaff: { icon: 'thornstaff', name: ['Миг', 'A Moment'], does: ['выпал из памяти', 'is missing from memory'] },
} as const satisfies Record<string, StatusDef>;
export type StatusTag = keyof typeof STATUSES;
