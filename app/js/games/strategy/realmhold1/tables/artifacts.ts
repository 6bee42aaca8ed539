/*
 * Lists the things a hero can carry, with what each one gives, and puts those gifts into words.
 * The list is the single source: the lookup by id is built from it once, when the module loads,
 * and `giftsOf` reads that lookup to make its text. Nothing here applies a gift to a hero; the
 * figures are plain data for other code to add up. A new artifact therefore needs only an entry in
 * the list, while a new kind of gift also needs a name in `giftNames`.
 */
import type { Artifact } from '../rules/types.ts';

/**
 * Each id must be unique, since a later entry with the same id would replace the earlier one in
 * the lookup. `gives` names only what changes, and a key left out means no effect. The five
 * entries marked `cursed` each pair a gain with a loss, written as a negative amount: the anchor
 * gives 5 defence and takes 300 movement. No unmarked entry has a negative amount, so keep to that
 * when adding one. Three entries carry `isUltimate`, and their gifts are far larger than the
 * common ones.
 */
export const ARTIFACT_LIST: readonly Artifact[] = [
  { id: 'spoon', name: 'Ложка первого удара', about: 'Каша горяча, рука горяча: бей сплеча!', gives: { atk: 1 } },
  { id: 'lid', name: 'Крышка от котла', about: 'Суп пролит, а хозяин не бит.', gives: { def: 1 } },
  { id: 'chalk', name: 'Волшебный мел', about: 'Черкнёшь кружок — выйдет огонёк.', gives: { power: 1 } },
  { id: 'crib', name: 'Шпаргалка магистра', about: 'Пишет криво, а учит на диво.', gives: { knowledge: 1 } },
  { id: 'sabre', name: 'Сабля с зазубриной', about: 'Что ни зазубрина, то чья-то дубина.', gives: { atk: 2 } },
  { id: 'door_shield', name: 'Щит из чужой двери', about: 'Стучат — не открою: занят войною!', gives: { def: 2 } },
  { id: 'lens', name: 'Линза звездочёта', about: 'Навёл на муху — ни слуху ни духу.', gives: { power: 2 } },
  { id: 'folio', name: 'Том второй', about: 'Первый том съели мыши. Второй — повыше.', gives: { knowledge: 2 } },
  { id: 'axe', name: 'Топор на весь двор', about: 'С таким топором впустят в любой дом.', gives: { atk: 3 } },
  { id: 'coat', name: 'Пальто из кольчуги', about: 'В мороз звенит, в бою хранит.', gives: { def: 3 } },
  { id: 'staff', name: 'Посох с резьбой', about: 'Стукнешь оземь: было лето — стала осень.', gives: { power: 3 } },
  { id: 'skull', name: 'Говорящий череп', about: 'Зубов нет, а на всё ответ.', gives: { knowledge: 3 } },
  { id: 'banner', name: 'Знамя без дыр', about: 'Ни дыры, ни латки: враг бежал без оглядки.', gives: { morale: 1 } },
  { id: 'drum', name: 'Барабан тёти', about: 'Тётя в него била — полдеревни женила.', gives: { morale: 1, atk: 1 } },
  { id: 'kettle', name: 'Полковой котёл', about: 'Пар до небес — и полк в бой полез!', gives: { morale: 2 } },
  { id: 'clover_pin', name: 'Булавка-клевер', about: 'Приколол листок — стрела ушла наискосок.', gives: { luck: 1 } },
  { id: 'dice', name: 'Честные кости', about: 'Честные, вот те крест! Шесть, и шесть, и шесть.', gives: { luck: 2 } },
  { id: 'cat', name: 'Чёрный кот на службе', about: 'Перебежал — и враг задрожал.', gives: { luck: 1, power: 1 } },
  { id: 'boots_old', name: 'Разношенные сапоги', about: 'Каши просят, а хозяина носят.', gives: { move: 200 } },
  { id: 'boots_new', name: 'Сапоги без гвоздя', about: 'Нога поёт, дорога сама идёт.', gives: { move: 350 } },
  {
    id: 'compass',
    name: 'Компас без севера',
    about: 'Где север, не скажет, а причал укажет.',
    gives: { move: 150, sea: 300 },
  },
  {
    id: 'oar',
    name: 'Весло-самогрёб',
    about: 'Само гребёт, само поёт, само и на мель не попадёт.',
    gives: { sea: 600 },
  },
  { id: 'purse', name: 'Кошель с подкладкой', about: 'Вывернул — пусто. Завернул — густо!', gives: { gold: 250 } },
  {
    id: 'goose_egg',
    name: 'Яйцо от той самой гусыни',
    about: 'Гусыня кряхтит, а казна блестит.',
    gives: { gold: 500 },
  },
  { id: 'stamp', name: 'Печать казначея', about: 'Шлёп по столу — и монеты в полу.', gives: { gold: 350, def: 1 } },
  {
    id: 'spyglass',
    name: 'Труба подзорная',
    about: 'Видно врага, и чем он сыт, и что жена ему говорит.',
    gives: { scout: 3 },
  },
  {
    id: 'weathercock',
    name: 'Флюгер-доносчик',
    about: 'Кричит петухом, кто едет тайком.',
    gives: { scout: 2, luck: 1 },
  },
  { id: 'gloves', name: 'Перчатки дуэлянта', about: 'Бросил одну — начал войну.', gives: { atk: 2, def: 1 } },
  { id: 'belt', name: 'Пояс нужного размера', about: 'Живот втянул — и полк обогнул.', gives: { def: 2, move: 100 } },
  {
    id: 'ring',
    name: 'Кольцо всех, кроме одного',
    about: 'Всем угодит, один лишь сердит.',
    gives: { atk: 1, def: 1, power: 1, knowledge: 1 },
  },
  {
    id: 'crown_tin',
    name: 'Жестяная корона',
    about: 'Король не король, а поклониться изволь.',
    gives: { atk: 2, def: 2, morale: 1 },
  },
  {
    id: 'almanac',
    name: 'Календарь на послезавтра',
    about: 'Что будет, написано. Чем кончится — вырезано.',
    gives: { power: 2, knowledge: 2 },
  },
  {
    id: 'anchor',
    name: 'Ржавый якорь',
    about: 'В бою не сдвинут, в дороге покинут.',
    gives: { def: 5, move: -300 },
    cursed: true,
  },
  {
    id: 'mirror',
    name: 'Зеркало правды',
    about: 'Раз глянешь — умён. Два глянешь — удручён.',
    gives: { power: 4, morale: -1 },
    cursed: true,
  },
  {
    id: 'tax_ring',
    name: 'Кольцо сборщика',
    about: 'Золото ест, мечом отдаёт, с пальца не слезет, пока не помрёт.',
    gives: { gold: -200, atk: 5 },
    cursed: true,
  },
  {
    id: 'crow_cloak',
    name: 'Вороний плащ',
    about: 'Прирос к спине — и видно вдвойне, а везёт не мне.',
    gives: { scout: 4, move: 250, luck: -1 },
    cursed: true,
  },
  {
    id: 'heavy_book',
    name: 'Книга, которую не закрыть',
    about: 'Я её — закрывать, она — опять. Умён, а с места не встать.',
    gives: { knowledge: 5, move: -200 },
    cursed: true,
  },
  {
    id: 'first_crown',
    name: 'Первая корона',
    about: 'Из-за неё и пошла война. Мала она. Да одна!',
    gives: { atk: 6, def: 6, power: 6, knowledge: 6 },
    isUltimate: true,
  },
  {
    id: 'king_bed',
    name: 'Походная кровать короля',
    about: 'Лёг королём, встал с петухом — и весь белый свет кругом!',
    gives: { morale: 3, move: 600, def: 5 },
    isUltimate: true,
  },
  {
    id: 'treasury_key',
    name: 'Ключ от общей казны',
    about: 'Общее — значит, моё. Твоё — значит, тоже моё.',
    gives: { gold: 2500, luck: 3 },
    isUltimate: true,
  },
];

/**
 * Finds an artifact by id without a search; both views share the same objects, so a change to one
 * would show in the other. The type promises an artifact for any string, but an unknown id gives
 * undefined at run time. `giftsOf` guards against that and answers with an empty text.
 */
export const ARTIFACTS: Readonly<Record<string, Artifact>> = Object.fromEntries(
  ARTIFACT_LIST.map((artifact) => [artifact.id, artifact]),
);

/**
 * The record type asks for a name for each key that `gives` may have, so a new kind of gift does
 * not compile until it is named here. `giftsOf` joins these names with signed amounts in the order
 * in which the entry lists them: `anchor` reads «защита +5, шаги −300». The sign is chosen apart
 * from the number, which is why the amount is stripped of its own minus first. Movement on land
 * and at sea have separate names because the compass gives both, 150 and 300.
 */
const giftNames: Readonly<Record<keyof Artifact['gives'], string>> = {
  atk: 'атака',
  def: 'защита',
  power: 'сила магии',
  knowledge: 'знание',
  morale: 'дух',
  luck: 'удача',
  move: 'шаги',
  sea: 'шаги в море',
  gold: 'золото в день',
  scout: 'обзор',
};

/** What a thing changes, in figures: «атака +2, защита +1». */
export const giftsOf = (id: string): string =>
  Object.entries(ARTIFACTS[id]?.gives ?? {})
    .map(
      ([what, amount]) => `${giftNames[what as keyof Artifact['gives']]} ${amount < 0 ? '−' : '+'}${Math.abs(amount)}`,
    )
    .join(', ');
