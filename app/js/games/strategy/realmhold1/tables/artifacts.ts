import type { Artifact } from '../rules/types.ts';

type Row = readonly [id: string, name: string, about: string, gives: Artifact['gives'], kind?: 'cursed' | 'ultimate'];

const rows: readonly Row[] = [
  ['spoon', 'Ложка первого удара', 'За обедом такой ложкой спорить не рискуют.', { atk: 1 }],
  ['lid', 'Крышка от котла', 'Суп остыл, зато хозяин цел.', { def: 1 }],
  ['chalk', 'Волшебный мел', 'Пишет то, что вы хотели сказать.', { power: 1 }],
  ['crib', 'Шпаргалка магистра', 'Почерк ужасный, ответы верные.', { knowledge: 1 }],
  ['sabre', 'Сабля с зазубриной', 'Каждая зазубрина с именем.', { atk: 2 }],
  ['door_shield', 'Щит из чужой двери', 'Иногда в него стучат.', { def: 2 }],
  ['lens', 'Линза звездочёта', 'Жжёт бумагу, войска и самолюбие.', { power: 2 }],
  ['folio', 'Том второй', 'Первый никто не нашёл, второй лучше.', { knowledge: 2 }],
  ['axe', 'Топор без очереди', 'Пропускают вперёд.', { atk: 3 }],
  ['coat', 'Пальто из кольчуги', 'Зимой холодно, в бою уютно.', { def: 3 }],
  ['staff', 'Посох с резьбой', 'Резьба правая, характер левый.', { power: 3 }],
  ['skull', 'Говорящий череп', 'Помнит всё, включая ваши долги.', { knowledge: 3 }],
  ['banner', 'Знамя без дыр', 'Значит, ещё не проигрывало.', { morale: 1 }],
  ['drum', 'Барабан тёти', 'Под него маршируют даже мёртвые. Почти.', { morale: 1, atk: 1 }],
  ['kettle', 'Полковой чайник', 'Дух войска зависит от заварки.', { morale: 2 }],
  ['clover_pin', 'Булавка-клевер', 'Колет врагов, целует хозяина.', { luck: 1 }],
  ['dice', 'Честные кости', 'Честные по отношению к вам.', { luck: 2 }],
  ['cat', 'Чёрный кот на службе', 'Перебегает дорогу по приказу.', { luck: 1, power: 1 }],
  ['boots_old', 'Разношенные сапоги', 'Знают дорогу лучше карты.', { move: 200 }],
  ['boots_new', 'Сапоги без гвоздя', 'Гвоздь достался предыдущему владельцу.', { move: 350 }],
  ['compass', 'Компас без севера', 'Показывает туда, куда надо.', { move: 150, sea: 300 }],
  ['oar', 'Весло-самогрёб', 'Требует только, чтобы его хвалили.', { sea: 600 }],
  ['purse', 'Кошель с подкладкой', 'За подкладкой каждое утро что-то звенит.', { gold: 250 }],
  ['goose_egg', 'Яйцо от той самой гусыни', 'Весит как 500 монет. Каждый день.', { gold: 500 }],
  ['stamp', 'Печать казначея', 'Без неё налог — просто просьба.', { gold: 350, def: 1 }],
  ['spyglass', 'Труба подзорная', 'Видит дальше, чем хотелось бы.', { scout: 3 }],
  ['weathercock', 'Флюгер-доносчик', 'Разворачивается к врагу и кричит.', { scout: 2, luck: 1 }],
  ['gloves', 'Перчатки дуэлянта', 'Одну всегда приходится поднимать.', { atk: 2, def: 1 }],
  ['belt', 'Пояс нужного размера', 'Держит в форме.', { def: 2, move: 100 }],
  ['ring', 'Кольцо всех, кроме одного', 'Один обиделся.', { atk: 1, def: 1, power: 1, knowledge: 1 }],
  ['crown_tin', 'Жестяная корона', 'Издали не отличить. Близко не подпускайте.', { atk: 2, def: 2, morale: 1 }],
  ['almanac', 'Календарь на послезавтра', 'Сбывается, если листать медленно.', { power: 2, knowledge: 2 }],
  ['anchor', 'Ржавый якорь', 'Не снимается. На суше тянет назад, в бою не сдвинуть.', { def: 5, move: -300 }, 'cursed'],
  ['mirror', 'Зеркало правды', 'Не выбросить. Ум острее, дух ниже.', { power: 4, morale: -1 }, 'cursed'],
  [
    'tax_ring',
    'Кольцо сборщика',
    'Не снять. Берёт 200 золота в день и платит их мечу.',
    { gold: -200, atk: 5 },
    'cursed',
  ],
  ['crow_cloak', 'Вороний плащ', 'Прирос. Видно далеко, везёт редко.', { scout: 4, move: 250, luck: -1 }, 'cursed'],
  [
    'heavy_book',
    'Книга, которую не закрыть',
    'Читает вас. Знание растёт, ноги отстают.',
    { knowledge: 5, move: -200 },
    'cursed',
  ],
  ['first_crown', 'Первая корона', 'Из-за неё всё и началось.', { atk: 6, def: 6, power: 6, knowledge: 6 }, 'ultimate'],
  ['king_bed', 'Походная кровать короля', 'Выспался — победил.', { morale: 3, move: 600, def: 5 }, 'ultimate'],
  ['treasury_key', 'Ключ от общей казны', 'Общая — значит ваша.', { gold: 2500, luck: 3 }, 'ultimate'],
];

export const ARTIFACT_LIST: readonly Artifact[] = rows.map(([id, name, about, gives, kind]) => ({
  id,
  name,
  about,
  gives,
  ...(kind === 'cursed' && { cursed: true }),
  ...(kind === 'ultimate' && { isUltimate: true }),
}));
export const ARTIFACTS: Readonly<Record<string, Artifact>> = Object.fromEntries(
  ARTIFACT_LIST.map((artifact) => [artifact.id, artifact]),
);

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
