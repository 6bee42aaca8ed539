/*
 * Gives each state a unit can be in its words and its picture, keyed by a tag. The entries are
 * plain constant data: nothing here applies an effect, times it or ends it. The five rune entries
 * are not written out but taken from RUNES when the module loads, so units.ts has to be evaluated
 * first and has to hold fury, haste, arcane, regen and hush. They are the same objects as in
 * RUNES, so a change of wording there shows here too. StatusTag is then derived from the finished
 * table, which makes the table the one place where a new status is declared.
 */
import type { TextPair } from '#shell/texts.ts';
import { RUNES } from './units.ts';

/**
 * The shape that the satisfies clause below holds the entries to. The clause checks without
 * widening: an entry that lacks a name or has a misspelt field does not compile, yet the table
 * keeps its exact keys and texts. The price is that stun, slow, silence, pushed, blessed and glyph
 * have no icon even in their types, so code that picks a status at run time should treat it as a
 * StatusDef before reading icon. Being a plain string, icon is not checked against any list of
 * pictures. It need not match the tag either: hum shows cast_bronze, and kitchen_air_slow shares
 * kitchen_air with the aura's own entry.
 */
export interface StatusDef {
  /** Whose picture it has: that of an ability or of a thing; by itself its own. */
  icon?: string;
  /**
   * The title, Russian at index 0 and English at index 1. Swapping the two still compiles, since
   * both are strings, and would show players the wrong language.
   */
  name: TextPair;
  /**
   * One short line on what the status means for its bearer, in the same language order as name. It
   * is prose, not data: when an effect changes in the rules, this wording has to be changed by
   * hand. Madness, for one, promises blows twice as often. The line does not identify a status,
   * because several share one: silence and deafened both read "no spells", while dug, not_me and
   * sheet all read "cannot be seen". Compare tags instead.
   */
  does: TextPair;
}

/** Everything that can be the matter with somebody, and how he explains it. */
export const STATUSES = {
  stun: { name: ['Искры из глаз', 'Stars'], does: ['ни шагу, ни удара, ни слова', 'no step, no blow, no word'] },
  slow: { name: ['Ноги вязнут', 'Bogged Down'], does: ['идти тяжело', 'walking is hard'] },
  silence: { name: ['Язык отнялся', 'Tongue-Tied'], does: ['колдовать нельзя', 'no spells'] },
  pushed: { name: ['Кувырком', 'Head over Heels'], does: ['летит, куда пнули', 'flies where he was kicked'] },
  blessed: { name: ['Заговорён', 'Charmed'], does: ['ничто не берёт', 'nothing can hurt'] },
  glyph: { name: ['Глиф', 'Glyph'], does: ['не ломается', 'does not break'] },
  deafened: {
    icon: 'flying_visit',
    name: ['В ушах звенит', 'Ringing Ears'],
    does: ['колдовать нельзя', 'no spells'],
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
    name: ['Топор поёт', 'The Axe Sings'],
    does: ['чаще бьёт, быстрее идёт', 'strikes and walks faster'],
  },
  no_hard_feelings: {
    icon: 'headsman_swing',
    name: ['Прости, брат', 'Forgive Me, Brother'],
    does: ['идёт быстрее', 'walks faster'],
  },
  cold_snap: {
    icon: 'cold_snap',
    name: ['Иней', 'Rime'],
    does: ['холодно и медленно', 'cold and slow'],
  },
  ice_shoes: {
    icon: 'ice_shoes',
    name: ['Ледяные башмачки', 'Ice Slippers'],
    does: ['с места не сойти', 'you cannot leave'],
  },
  open_window: {
    icon: 'open_window',
    name: ['Студёный ключ', 'Cold Spring'],
    does: ['мана возвращается', 'mana comes back'],
  },
  choir: {
    icon: 'blizzard_choir',
    name: ['Метель', 'Blizzard'],
    does: ['ни зги не видно, идти тяжело', 'snow to the waist, walking is hard'],
  },
  blaze_spirit: {
    icon: 'blaze_spirit',
    name: ['Пятки горят', 'Burning Heels'],
    does: ['быстрее во всём', 'faster in everything'],
  },
  void_maw: {
    icon: 'void_maw',
    name: ['Пасть', 'The Maw'],
    does: ['тянет и не пускает', 'pulls and does not let go'],
  },
  hooked: {
    icon: 'long_hook',
    name: ['На крюке', 'On the Hook'],
    does: ['тащат к котлу', 'dragged to the pot'],
  },
  kitchen_air: {
    icon: 'kitchen_air',
    name: ['Котёл кипит', 'The Pot Boils'],
    does: ['врагам рядом тяжко', 'enemies nearby suffer'],
  },
  kitchen_air_slow: {
    icon: 'kitchen_air',
    name: ['Чад', 'Fumes'],
    does: ['глаза ест, ноги не идут', 'eyes sting, legs fail'],
  },
  dinner: { icon: 'dinner_time', name: ['Едят', 'Being Eaten'], does: ['не вырваться', 'no escape'] },
  parcels: {
    icon: 'parcel_rain',
    name: ['Под тюками', 'Under the Bales'],
    does: ['больно и медленно', 'painful and slow'],
  },
  registered: {
    icon: 'registered_mail',
    name: ['Испуг', 'Fright'],
    does: ['медленнее на миг', 'slower for a moment'],
  },
  addressed: {
    icon: 'long_letter',
    name: ['На мушке', 'In His Sights'],
    does: ['сейчас прилетит!', 'here it comes!'],
  },
  glue: {
    icon: 'glue_pot',
    name: ['В смоле', 'In Pitch'],
    does: ['бить можно, идти нельзя', 'you may hit, you may not walk'],
  },
  dug: { icon: 'land_mine', name: ['Закопано', 'Dug In'], does: ['не видно', 'cannot be seen'] },
  policy: {
    icon: 'policy',
    name: ['Заговор от стрелы', 'Charm Against Arrows'],
    does: ['часть ударов не берёт', 'some of the blows do nothing'],
  },
  force_majeure: {
    icon: 'force_majeure',
    name: ['Не сегодня!', 'Not Today!'],
    does: ['погибнуть нельзя', 'cannot fall'],
  },
  good_example: {
    icon: 'good_example',
    name: ['Плечом к плечу', 'Shoulder to Shoulder'],
    does: ['крепче броня, крепче сердце', 'stronger armour, stronger heart'],
  },
  top_spin: {
    icon: 'top_spin',
    name: ['Юла', 'Spinning Top'],
    does: ['магия не берёт', 'no magic takes hold'],
  },
  whirl_cuts: {
    icon: 'whirl_cuts',
    name: ['Везде сразу', 'Everywhere at Once'],
    does: ['не поймать', 'cannot be caught'],
  },
  not_me: { icon: 'not_me', name: ['Это был не я', 'It Was Not Me'], does: ['не видно', 'cannot be seen'] },
  hum: {
    icon: 'cast_bronze',
    name: ['Кости гудят', 'Humming Bones'],
    does: ['медленнее', 'slower'],
  },
  // What comes out of the bag.
  pirog: {
    icon: 'pirog',
    name: ['Пирог', 'Pie'],
    does: ['здоровье возвращается, пока не мешают', 'health comes back while nobody interferes'],
  },
  kompot: { icon: 'kompot', name: ['Компот', 'Compote'], does: ['мана возвращается', 'mana comes back'] },
  bottle: { icon: 'bottle', name: ['Глоток', 'A Sip'], does: ['здоровье и мана', 'health and mana'] },
  dust: { icon: 'dust', name: ['Апчхи!', 'Atishoo!'], does: ['теперь видно', 'seen by all'] },
  umbrella: {
    icon: 'umbrella',
    name: ['Под зонтом', 'Under the Umbrella'],
    does: ['часть урона мимо', 'some of the damage runs off'],
  },
  stool: {
    icon: 'stoolstaff',
    name: ['Табуретка', 'Stool'],
    does: ['о трёх ногах и без рук', 'three legs and no arms'],
  },
  windbag: {
    icon: 'windbag',
    name: ['Унёс ветер', 'Gone with the Wind'],
    does: ['не достать', 'out of reach'],
  },
  thornmail: {
    icon: 'thornmail',
    name: ['Колючий', 'Prickly'],
    does: ['кто бьёт, тому больно', 'whoever hits you is hurt'],
  },
  headphones: {
    icon: 'headphones',
    name: ['Не слышу!', 'Can’t Hear You!'],
    does: ['магия не берёт', 'no magic takes hold'],
  },
  madness: {
    icon: 'madness',
    name: ['Волчья морда', 'The Wolf’s Face'],
    does: ['бьёт вдвое чаще, броня тоньше', 'strikes twice as often in thinner armour'],
  },
  sheet: {
    icon: 'sheet',
    name: ['Под простынёй', 'Under the Sheet'],
    does: ['не видно', 'cannot be seen'],
  },
  rotpebble: { icon: 'rotpebble', name: ['Ржавчина', 'Rust'], does: ['броня тоньше', 'thinner armour'] },
  kiru: { icon: 'kiru', name: ['Подсекли', 'Tripped'], does: ['медленнее', 'slower'] },
  thornstaff: { icon: 'thornstaff', name: ['Уснул', 'Asleep'], does: ['на один миг', 'for one moment'] },
} as const satisfies Record<string, StatusDef>;
/**
 * The union of the table's keys, so adding an entry above is enough to make its tag legal, and
 * renaming one turns the old spelling into a compile error wherever this type is used. Runes carry
 * their prefix: 'rune_fury' is a StatusTag, while 'fury', the key of the same entry in RUNES, is
 * not. Had STATUSES been annotated as a Record with string keys, this would be plain string and
 * catch no misspelling.
 */
export type StatusTag = keyof typeof STATUSES;
