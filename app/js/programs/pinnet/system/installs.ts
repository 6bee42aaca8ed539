import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import type { CatalogueEntry } from '#shell/catalogue.ts';
import { knownPrograms } from '#shell/programs.ts';
import { inLanguage, type TextPair, t } from '#shell/texts.ts';
import { onWindowOpened, remark } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';

interface Removed {
  id?: string;
  title?: string;
  /** It lies on the system's own disc, from which the same window installs. */
  isBuiltin?: boolean;
  isGantryClient?: boolean;
}
type Component = { id?: string };

const farewells: Readonly<Record<string, TextPair>> = {
  gantry: [
    'Магазина игр больше нет. Рабочий стол стал очень рабочим. Если заскучает, «Установить» вернёт Gantry на место.',
    'The game store is gone. The desktop has become a very serious one. If it gets bored, Install brings Gantry back.',
  ],
  fleecy: [
    'Овец распустили по домам. Пол у экрана снова чистый, а на душе как-то просторно.',
    'The sheep were sent home. The bottom of the screen is clean again, and a little empty.',
  ],
  pingle: [
    'Мессенджер удалён. Если я спрячусь, писать мне теперь некуда. Придётся щёлкать.',
    'The messenger is gone. When I hide, there is nowhere to write to me. You will have to click.',
  ],
};

export function sayRemoved({ id = '', title = id, isBuiltin, isGantryClient }: Removed): boolean {
  const name = escape(title);
  const farewell = ownValue(farewells, id);
  const way: TextPair =
    isBuiltin || isGantryClient
      ? ['кнопка <b>Установить</b> в том же окне.', '<b>Install</b> is in the same window.']
      : ['она ждёт там же, где вы её взяли.', 'it is waiting where you got it.'];
  const usual: TextPair = [
    `«${name}»: вещи собраны, ключи сданы, диск C: вздохнул. Если передумаете, ${way[0]}`,
    `“${name}” has packed its things and handed in the keys, and drive C: breathes again. If you change your mind, ${way[1]}`,
  ];
  return remark(farewell ?? usual, '🗑️', 9000);
}

const namesOf = (components: readonly Component[]): string =>
  components
    .map(({ id = '' }) => {
      const program = knownPrograms().find((known) => known.id === id);
      const name = escape(program ? t(program.title) : id);
      return inLanguage([`«${name}»`, `“${name}”`]);
    })
    .join(', ');

export function sayComponents(added: readonly Component[], removed: readonly Component[]): boolean {
  if (!added.length && !removed.length) return false;
  const words = (): string => {
    const came: TextPair = [`Пришли: ${namesOf(added)}.`, `Moved in: ${namesOf(added)}.`];
    const left: TextPair = [`Ушли: ${namesOf(removed)}.`, `Moved out: ${namesOf(removed)}.`];
    const end: TextPair = added.length
      ? ['Меню «Пуск» я уже переставил.', 'I have rearranged the Start menu.']
      : ['Место в меню «Пуск» я придержу.', 'I am keeping their places in the Start menu.'];
    return [...(added.length ? [came] : []), ...(removed.length ? [left] : []), end].map(inLanguage).join(' ');
  };
  return remark(words, '📦', 8000);
}

/** One after the other: whoever fills his shelf in one evening hears each once. */
function taking(...texts: readonly ((name: string) => TextPair)[]): (name: string) => TextPair {
  let told = 0;
  return (name) => texts[told++ % texts.length]!(name);
}
const gameIsHere = taking(
  (name) => [
    `<strong>${name}</strong> установлена! Если зайдёт начальник, крикните мне. Я спрячу её за таблицей.`,
    `<strong>${name}</strong> is installed! Should the boss come in, call me. I will hide it behind a spreadsheet.`,
  ],
  (name) => [
    `<strong>${name}</strong> установлена. Диск подвинулся и просит больше не толкаться.`,
    `<strong>${name}</strong> is installed. The disk has moved over and asks you not to push any more.`,
  ],
  (name) => [
    `<strong>${name}</strong> установлена. Я только одним глазком посмотрел. Ладно, двумя.`,
    `<strong>${name}</strong> is installed. I have had just one eye on it. All right, both.`,
  ],
  (name) => [
    `<strong>${name}</strong> установлена. Ужин можно разогреть заранее.`,
    `<strong>${name}</strong> is installed. You might warm up dinner beforehand.`,
  ],
);
const gameIsBought = taking(
  (name) => [
    `<strong>${name}</strong> куплена. Чек я подколол. Собой.`,
    `You bought <strong>${name}</strong>. I clipped the receipt. With myself.`,
  ],
  (name) => [
    `<strong>${name}</strong> куплена. Чеков уже два, я между ними. Тепло.`,
    `You bought <strong>${name}</strong>. Two receipts now, and I am between them. It is warm.`,
  ],
  (name) => [
    `<strong>${name}</strong> куплена. Стопка растёт. Степлер смотрит с уважением.`,
    `You bought <strong>${name}</strong>. The pile is growing. The stapler looks at me with respect.`,
  ],
  (name) => [
    `<strong>${name}</strong> куплена. Этот чек держу зубами. У меня их нет, но держу.`,
    `You bought <strong>${name}</strong>. I hold this receipt with my teeth. I have none, but I hold it.`,
  ],
);

const titleOf = ({ id, title, name }: CatalogueEntry): string => escape(title ?? name ?? id);

/** What the balloon offers to start. Setup may do so itself a moment later. */
let offer: { id: string; text(): string } | undefined;
onWindowOpened((id) => {
  if (!offer || !id.startsWith(`app_${offer.id}`)) return;
  if (appPinnet.balloon.textContent.includes(offer.text())) appPinnet.hideBalloon();
  offer = undefined;
});

export function sayInstalled(entry: CatalogueEntry): boolean {
  const name = titleOf(entry);
  const start = {
    text: () => inLanguage([`▶ Запустить «${name}»`, `▶ Start “${name}”`]),
    action: () => entry.launch?.(),
  };
  offer = { id: entry.id, text: start.text };
  const text: TextPair = entry.isApp
    ? [
        `<strong>${name}</strong> на месте. Я показал ей, где у нас меню «Пуск».`,
        `<strong>${name}</strong> has settled in. I showed it to the Start menu.`,
      ]
    : gameIsHere(name);
  return remark(text, entry.isApp ? '📦' : '🎮', 10_000, [
    ...(entry.launch ? [start] : []),
    { text: () => inLanguage(['• Чуть позже', '• A little later']) },
  ]);
}

export function sayBought(entry: CatalogueEntry): boolean {
  const name = titleOf(entry);
  const isFree = !entry.price;
  return remark(
    isFree
      ? [
          `<strong>${name}</strong> теперь ваша, и совершенно бесплатно. Чек всё равно подколю, для красоты.`,
          `<strong>${name}</strong> is yours, free of charge. I clipped the receipt anyway, for its looks.`,
        ]
      : gameIsBought(name),
    '🎁',
    7000,
  );
}
