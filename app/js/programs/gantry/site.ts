/*
 * Builds the store's web page as one string of HTML and afterwards brings its button to life.
 * Drawing asks the catalogue afresh, so the games, the prices and the offered step fit the moment
 * of the call. The name of the step travels in the button's data attribute to the table of
 * actions. Once a second the same question is put again, and a different answer has the page drawn
 * anew.
 */
import './site.css';
import { escape } from '#lib/escape.ts';
import { developerOf } from '#shell/catalogue/developer.ts';
import { gameManager } from '#shell/catalogue.ts';
import { Icons } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain } from '#shell/sites/showing.ts';
import { i18n, inLanguage, type TextPair, t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { shotAddress } from './shot-window.ts';
import { gameOf, priceOf, sizeInKB, storeGames, titleOf } from './store.ts';
import { languageOf, tellsLanguages } from './wording.ts';

const client = 'gantry';
const say = (russian: string, english: string) => inLanguage([russian, english]);
/**
 * A price of 9.5 reads $9.50; zero has a word instead of a number.
 */
const priceText = (price: number) => (price > 0 ? `$${price.toFixed(2)}` : say('бесплатно', 'free'));
/**
 * 1536 kilobytes give 1.5, written "1,5 МБ" in Russian, where the decimal sign is a comma, and
 * "1.5 MB" in English.
 */
const megabytes = (kilobytes: number) => {
  const size = (kilobytes / 1024).toFixed(1);
  return say(`${size.replace('.', ',')} МБ`, `${size} MB`);
};

/** What can be done about the client now, and how the page says it. */
const steps = {
  start: {
    label: ['Запустить Gantry', 'Start Gantry'],
    text: [
      'Клиент установлен на этом компьютере. Вход в магазин: одна кнопка.',
      'The client is installed on this computer. One button, and you are in the shop.',
    ],
  },
  setup: {
    label: ['Установить', 'Install'],
    text: [
      'GANTRY_SETUP.EXE уже лежит в «Мои документы\\Downloads». Осталось установить.',
      'GANTRY_SETUP.EXE lies in My Documents\\Downloads already. All that is left is to install it.',
    ],
  },
  download: {
    label: ['Скачать клиент', 'Download the client'],
    text: [
      'Бесплатно. Нужны Orvane, модем от 28,8 и немного терпения.',
      'Free. You need Orvane, a modem of 28.8 or more, and some patience.',
    ],
  },
} as const satisfies Record<string, Record<'label' | 'text', TextPair>>;
/**
 * The names of the steps serve three times: as keys of the texts, as values of the button's data
 * attribute and as keys of the actions. A new step without an action does not compile.
 */
type Step = keyof typeof steps;

/**
 * The order matters: an installed client counts as installed whether or not its setup file is
 * still there. Without either, the page offers the download.
 */
const nextStep = (): Step => {
  if (gameManager.isInstalled(client)) return 'start';
  return gameManager.isDownloaded(client) ? 'setup' : 'download';
};

const heads: readonly TextPair[] = [
  ['Игра', 'Game'],
  ['Разработчик', 'Developer'],
  ['Цена', 'Price'],
];
/**
 * A function, so the address is worked out when the page is drawn and not while the modules are
 * still loading.
 */
const ostler = () => `<a data-url="${siteAddress('ostler', '/')}">Ostler</a>`;

const aboutUs = () =>
  say(
    '<p><b>Зачем без коробки?</b></p><p>Коробку нельзя починить по телефону. Игру в Gantry можно: заплатка приходит сама, пока вы спите, а модем нет.</p>' +
      '<p><b>А диск?</b></p><p>Диск не поцарапается, потому что его нет. Удалили игру, она осталась в вашей библиотеке.</p>' +
      `<p><b>Кто мы?</b></p><p>Отдел фирмы ${ostler()}, которому надоело возить коробки.</p>`,
    '<p><b>Why no box?</b></p><p>A box cannot be repaired over the telephone. A game at Gantry can: the patch comes by itself, while you are asleep and the modem is not.</p>' +
      '<p><b>And the disc?</b></p><p>It will not get scratched, since there is none. Delete a game, and it stays in your library.</p>' +
      `<p><b>Who are we?</b></p><p>A department of ${ostler()} that was tired of carrying boxes.</p>`,
  );

/** The page of the store's operator. */
export class GantrySite implements Site {
  readonly baseUrl = siteAddress('gantry');
  private shown: Shown = {};

  /** Whoever looks for a game finds it in the list. */
  pagesToSearch(): SitePage[] {
    // Title and summary follow the current language, while the searched text holds both languages
    // of genre, description and captions. A word in either language therefore finds the game.
    return storeGames().map((id) => {
      const { about = ['', ''], genre = ['', ''], shots = [] } = gameOf(id);
      const text = [...genre, ...about, ...shots.flat()].join('\n');
      const title = say(`${titleOf(id)} в Gantry`, `${titleOf(id)} at Gantry`);
      // The part after the # is the id that renderSite gives to the game's table row; the two have
      // to change together.
      return { path: `/#game-${id}`, title, about: inLanguage(about), text };
    });
  }

  renderSite(): string {
    const rows = storeGames().map((id) => {
      // An array of one or no cells, spread into the row below, so the language column is there or
      // absent as a whole. Its heading is put in under the same condition further down.
      const language = tellsLanguages() ? [languageOf(id)] : [];
      const cells = [titleOf(id), developerOf(gameOf(id), i18n.getLanguage()), ...language, priceText(priceOf(id))];
      return `<tr id="game-${id}">${cells.map((cell) => `<td>${escape(cell)}</td>`).join('')}</tr>`;
    });
    // A game without captions returns an empty array, which flatMap drops, so it leaves no empty
    // frame among the pictures. The first caption belongs to screenshot 1, as the addresses count
    // from 1.
    const pictures = storeGames().flatMap((id) => {
      const [caption] = gameOf(id).shots ?? [];
      const picture = `<img src="${shotAddress(id, 1)}" alt="${escape(titleOf(id))}">`;
      return caption ? `<figure>${picture}<figcaption>${escape(inLanguage(caption))}</figcaption></figure>` : [];
    });
    // An empty shop still gets one row, so that the table says something under its headings.
    if (rows.length === 0)
      rows.push(
        `<tr><td colspan="3">${say('Полки ещё красят. Первые игры появятся на днях.', 'The shelves are still being painted. The first games arrive any day.')}</td></tr>`,
      );
    const titles = heads.map((head) => inLanguage(head));
    // Index 2 lies between developer and price, the place the language cell has in the rows. For
    // English the headings run Game, Developer, language, Price.
    if (tellsLanguages()) titles.splice(2, 0, t('gantry.language'));
    const step = nextStep();
    // The markup carries no handlers. Its button names the step in data-gantry, and attachEvents
    // finds it by that attribute once the page stands in its container.
    return (
      `<div class="gantry-site"><div class="gantry-site-head"><span>${Icons.gantry ?? ''}</span><b>GANTRY</b>` +
      `<small>${say('Игры без коробок с 1998 года', 'Games without boxes since 1998')}</small></div>` +
      `<div class="gantry-site-side">${aboutUs()}</div>` +
      `<div class="gantry-site-main"><h1>${say('Игры в Gantry', 'Games at Gantry')}</h1>` +
      say(
        'Покупка и загрузка — только в клиенте Gantry: окно «Игры», раздел «Магазин Gantry».',
        'Buying and downloading only in the Gantry client: window “Games”, section “Gantry Store”.',
      ) +
      `<table><tr>${titles.map((title) => `<th>${title}</th>`).join('')}</tr>${rows.join('')}</table>` +
      `<div class="gantry-site-client"><h2>${say('Клиент Gantry для Orvane', 'The Gantry client for Orvane')} (${megabytes(sizeInKB(client))})</h2>` +
      `<p>${inLanguage(steps[step].text)}</p><button type="button" data-gantry="${step}">${inLanguage(steps[step].label)}</button></div>` +
      `<div class="gantry-site-window">${pictures.join('')}</div></div></div>`
    );
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Kept for the timer below, which hands it to showAgain to draw the page in the same place.
    this.shown = { window: shownIn, container, browser };
    // Functions, so nothing starts before the click; the client's own program is looked up only
    // then and may be absent.
    const acts: Record<Step, () => unknown> = {
      start: () => window.appGantry?.open(),
      setup: () => gameManager.openSetupWizard(client),
      download: () => gameManager.startDownload(client),
    };
    const button = container.querySelector<HTMLButtonElement>('[data-gantry]');
    button?.addEventListener('click', () => {
      window.soundSys?.playClick();
      // The step is read from the button that was drawn, so the click does what its label promises
      // even if the state has changed within the last second.
      acts[button.dataset.gantry as Step]();
    });
    // Remembered as it is when the events are attached. If the download ends meanwhile, nextStep
    // goes from "download" to "setup", the comparison fails, and the page is redrawn with the new
    // label. The timer belongs to the life of this page.
    const step = nextStep();
    pageLife(container).every(1000, () => {
      if (nextStep() !== step) showAgain(this, this.shown, this.baseUrl);
    });
  }
}

/**
 * The one instance of the site, which also holds where the page was last shown.
 */
export const gantrySite = new GantrySite();
