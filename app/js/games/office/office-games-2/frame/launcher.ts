/*
 * Fills one window with a shelf of boxes, a description of the chosen game and buttons to start it
 * or close the window. Boxes and `Og2.games` run in parallel, so an index into one serves for the
 * other, and `chosen` is the index that mouse, keys and the play button share. Texts and best
 * scores are filled in separately from building, so they can be renewed while the window stays
 * open; those subscriptions end with its lifetime.
 */
import './frame.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { hideByBossKey } from '#shell/boss-key.ts';
import { make } from '#shell/controls/make.ts';
import { inLanguage, showInLanguage, type TextPair, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type GameListEntry, Og2 } from './og2.ts';
import { paintSign } from './sign.ts';

type DrawIcon = (context: CanvasRenderingContext2D, width: number, height: number) => void;
/**
 * Vite collects these modules at build time, keyed by relative path, such as `../five/picture.ts`;
 * `createBox` must build the very same string.
 */
const pictures = import.meta.glob<DrawIcon>('../*/picture.ts', { import: 'drawIcon', eager: true });

const texts = {
  play: ['Играть', 'Play'],
  close: ['Закрыть', 'Close'],
  best: ['Рекорд', 'Best'],
  none: ['рекорда ещё нет', 'no score yet'],
  later: ['В следующем выпуске сборника.', 'In a later issue of the collection.'],
  boss: ['F12  начальник идёт!', 'F12  the boss is coming!'],
} satisfies Record<string, TextPair>;

const pictureSize = { width: 96, height: 64 };
const columns = 4;
/**
 * Up and down jump a whole row: from box 5 to 1 or 9. The shelf must therefore show `columns`
 * boxes per row.
 */
const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns };

export function openLauncher(): WindowRecord {
  const opened = Og2.createWindow({ id: 'og2_launcher', title: t('og2.title'), width: 'auto', height: 'auto' });
  // Going on would add a second set of listeners to the same lifetime.
  if (opened.body.querySelector('.og2-shelf')) return opened; // It was open and is now in front.
  const { life } = opened;
  hideByBossKey(life, {
    isHidden: () => opened.isMinimized,
    hide: () => winManager.minimizeWindow(opened.id),
    show: () => {}, // Who wants another game opens it from the taskbar.
  });
  const about = make('div', 'og2-about');
  const play = make('button', 'is-default');
  const close = make('button');
  const boxes = Og2.games.map(createBox);
  const shelf = make('div', 'og2-shelf sunken', ...boxes);
  let chosen = 0;

  // Only the chosen box can be reached with Tab; arrows move within the shelf. Pass `focus` as
  // false when merely redrawing, or the focus would be pulled away from where the user is.
  const choose = (index: number, focus = true) => {
    chosen = index;
    for (const [at, box] of boxes.entries()) {
      box.classList.toggle('is-chosen', at === index);
      box.tabIndex = at === index ? 0 : -1;
    }
    describe(about, Og2.games[index]!);
    if (focus) boxes[index]!.focus();
  };
  // Reads `chosen` when called, so a double click starts the right game: its pointerdown has
  // already chosen the box.
  const start = () => Og2.openApp(Og2.games[chosen]!.appId);

  for (const [index, box] of boxes.entries()) {
    box.addEventListener('pointerdown', () => choose(index));
    box.addEventListener('dblclick', start);
  }
  shelf.addEventListener('keydown', (event) => {
    const step = steps[event.key];
    if (step) {
      event.preventDefault();
      // Past either end there is no box and the choice stays. Moves go by index, so right from box
      // 3 leads to 4, the start of the next row.
      if (boxes[chosen + step]) choose(chosen + step);
    } else if (event.key === 'Enter' || event.key === ' ') {
      // The boxes are plain divs, which Enter and Space would not activate by themselves.
      event.preventDefault();
      start();
    }
  });
  play.addEventListener('click', start);
  close.addEventListener('click', () => winManager.closeWindow(opened.id));
  opened.body.replaceChildren(
    createSign(life),
    make('div', 'og2-launcher', shelf, about, make('div', 'dialog-buttons', play, close)),
  );
  const showScores = () => {
    for (const [index, box] of boxes.entries()) {
      const { appId } = Og2.games[index]!;
      // Scores are filed under the bare id, without the `og2_` that windows and apps carry. A best
      // of 0 reads as no score yet.
      const best = Og2.bestScore(appId.slice('og2_'.length));
      box.querySelector('small')!.textContent = best ? `${inLanguage(texts.best)}: ${best}` : inLanguage(texts.none);
    }
  };
  // `onBestScore` hands back its own unsubscribe function, which runs when the window ends.
  life.onEnd(Og2.onBestScore(showScores));
  showInLanguage(life, () => {
    winManager.setTitle(opened.id, t('og2.title'));
    play.textContent = inLanguage(texts.play);
    close.textContent = inLanguage(texts.close);
    for (const [index, box] of boxes.entries()) box.querySelector('b')!.textContent = titleOf(Og2.games[index]!);
    showScores();
    // Writes the description again in the new language.
    choose(chosen, false);
  });
  // Comes after the boxes are placed in the window, since a detached element cannot take focus. It
  // needs at least one game in the list.
  choose(0);
  return opened;
}

/** The house in the evening, with the collection's name above the door. */
function createSign(life: Lifetime): HTMLElement {
  const sign = make('canvas', 'og2-sign');
  Object.assign(sign, { width: 560, height: 72 });
  const context = sign.getContext('2d')!;
  // The title is painted as pixels, so a change of language needs a new painting.
  showInLanguage(life, () => paintSign(context, t('og2.title')));
  return sign;
}

const titleOf = ({ title, entry }: GameListEntry) => (entry ? inLanguage(entry.title) : title);

/**
 * The name and score elements stay empty here; `openLauncher` fills them by their tags, `b` and
 * `small`. A game without a picture keeps a blank canvas.
 */
function createBox({ appId }: GameListEntry): HTMLElement {
  const canvas = make('canvas');
  Object.assign(canvas, pictureSize);
  const context = canvas.getContext('2d')!;
  const draw = pictures[`../${appId.slice('og2_'.length)}/picture.ts`];
  if (draw) draw(context, pictureSize.width, pictureSize.height);
  return make('div', 'og2-box', canvas, make('b'), make('small'));
}

function describe(about: HTMLElement, { entry }: GameListEntry): void {
  if (!entry) {
    about.textContent = inLanguage(texts.later);
    return;
  }
  const keys = [...entry.keys, texts.boss].map((line) => {
    // Two spaces part the key from its effect: `F12  the boss is coming!` gives `F12` in bold and
    // the rest as plain text. Single spaces may occur in either part.
    const [key, effect] = inLanguage(line).split('  ') as [string, string];
    return make('li', '', make('b', '', key), ` ${effect}`);
  });
  about.replaceChildren(make('p', '', inLanguage(entry.about)), make('ul', '', ...keys));
}
