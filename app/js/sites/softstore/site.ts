/*
 * Builds the shop page as one HTML string and wires its buttons. Each button carries a data-soft-*
 * attribute with a program id or file name, and attachEvents reads it back to launch, download,
 * buy or thank. Nothing about purchases is stored here: prices and ownership come from
 * gameManager, and thanks to home-made authors from letters in the documents folder. Both are read
 * again at each render, so follow only has to refresh the open page after a change.
 */
import './softstore.css';
import '#shell/catalogue/texts.ts';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { type HomemadeProgram, homemadePrograms } from '#kits/sites/homemade.ts';
import { onPress } from '#kits/sites/press.ts';
import { wrapWords } from '#kits/sites/wrap-words.ts';
import { escape } from '#lib/escape.ts';
import { developerOf } from '#shell/catalogue/developer.ts';
import { sizeOfEntry, sizeText } from '#shell/catalogue/sizes.ts';
import { type CatalogueEntry, gameManager, onGamesChanged } from '#shell/catalogue.ts';
import { paths, vfs } from '#shell/files.ts';
import { Icons, webGif } from '#shell/icons.ts';
import { findProgram } from '#shell/programs.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { winManager } from '#shell/windows.ts';

const baseUrl = siteAddress('softstore');

/**
 * A catalogue entry with its price already worked out, so that statusCell decides on buttons
 * without looking at the raw price again.
 */
interface SoftwareCard {
  id: string;
  free: boolean;
  price: string;
  entry: CatalogueEntry;
}

/** Everything that comes with an installer and is not sold in the game store. */
function cards(): SoftwareCard[] {
  // The launch filter matters later: an installed program gets a button that calls launch on this
  // same entry. Entries marked gantry are left out.
  return Object.values(gameManager.catalog)
    .filter(({ launch, setupExe, gantry }) => launch && setupExe && !gantry)
    .map((entry) => {
      // A missing price and a price of 0 both count as free, whatever priceDisplay says.
      const free = !entry.price;
      // A ready priceDisplay wins over the computed text. Without it a price of 5 becomes $5.00.
      const price = entry.priceDisplay ?? (free ? 'бесплатно' : `$${entry.price?.toFixed(2)}`);
      return { id: entry.id, free, price, entry };
    });
}

/**
 * The action becomes part of the attribute name, so it must agree with a selector in attachEvents:
 * 'download' gives data-soft-download, read back as dataset.softDownload. Only the id is escaped;
 * the label goes in as markup.
 */
const button = (className: string, action: string, id: string, label: string) =>
  `<button type="button" class="${className}" data-soft-${action}="${escape(id)}">${label}</button>`;
const owned = (text: string) => `<span class="store98-owned">${webGif('check')} ${text}</span>`;

/**
 * The order of the checks decides the cell. A paid program passes from price and buy button to the
 * bought mark with a download button, and then to the launch button once installed.
 */
function statusCell({ id, free, price }: SoftwareCard): string {
  const priceTag = `<span class="store98-card-price">${escape(price)}</span>`;
  const download = button('store98-btn-download', 'download', id, 'Скачать .EXE');
  // Installed is tested before free and purchased, otherwise a free program would go on offering
  // its download after installation.
  if (gameManager.isInstalled(id))
    return `${owned('установлено')}<br>${button('store98-btn-installed', 'launch', id, 'Запустить')}`;
  if (free) return `${priceTag}<br>${download}`;
  if (gameManager.isPurchased(id)) return `${owned('куплено')}<br>${download}`;
  return `${priceTag}<br>${button('store98-btn-buy', 'buy', id, 'Купить')}`;
}

const cardBlock = (card: SoftwareCard) => {
  const { entry } = card;
  // Only the first item of about is shown. The stock sentence replaces a missing one, but not an
  // empty string, because ?? reacts only to null and undefined.
  const about = entry.about?.[0] ?? 'Полезная программа. Продавец сам такой пользуется.';
  return (
    `<div class="store98-card"><span class="store98-icon">${Icons[entry.icon ?? ''] ?? ''}</span><div>` +
    `<b>${escape(entry.title ?? entry.name ?? card.id)}</b> <small>${escape(developerOf(entry, 'ru'))}</small>` +
    `<p>${escape(about)}</p><small>${escape(entry.setupExe)}, ${sizeText(sizeOfEntry(entry))}</small></div>` +
    `<div class="store98-status">${statusCell(card)}</div></div>`
  );
};

/**
 * CAT.BAS gives CAT_OTVET.TXT. thankAuthor saves under this name and homemadeBlock looks for it,
 * so both must keep using this function.
 */
const letterOf = ({ file }: HomemadeProgram): string => `${file.replace('.BAS', '')}_OTVET.TXT`;

const homemadeBlock = (program: HomemadeProgram) => {
  const { file, title, author, about, asks } = program;
  // The letter itself is the record of payment. If no file of this name is in the documents
  // folder, the thank button is shown again.
  const isPaid = Boolean(vfs.getNode([...paths.documents, letterOf(program)]));
  return (
    `<div class="store98-card"><span class="store98-icon">${webGif('disk', 2)}</span><div><b>${title}</b> <small>${author}</small>` +
    `<p>${about}</p><small>${file}, для Stepbasic. Автор просит: ${asks}</small></div><div class="store98-status">` +
    `${button('store98-btn-download', 'homemade', file, 'Скачать и открыть')}<br>` +
    `${isPaid ? owned('автор благодарит') : button('store98-btn-buy', 'thank', file, 'Отблагодарить')}</div></div>`
  );
};

const renderSoftStore = (): string =>
  `<div class="store98"><div class="store98-head"><b>Store 98</b><span>Программы почтой, только без почты</span>` +
  `${webGif('cart', 2)}</div><div class="store98-shelf">${cards().map(cardBlock).join('')}` +
  '<h2>Самодельное</h2><p>Принесли сами авторы, на дискетах и в варежках. Скачать может каждый, а отблагодарить лучше после. Или до, если ' +
  `вы такой человек.</p>${homemadePrograms.map(homemadeBlock).join('')}</div>` +
  '<div class="store98-notes"><p><b>Как мы работаем.</b> Вы нажимаете «Купить», мы верим на слово, счёт приходит вместе с ' +
  'телефонным. Установщик ложится в «Мои документы\\Downloads».</p><p><b>Что такое shareware?</b> Это когда программа ' +
  'тридцать дней просит денег вежливо, а потом так же вежливо ещё тридцать лет.</p>' +
  `<p><b>А игры?</b> За играми в <a data-url="${siteAddress('gantry', '/')}">Gantry</a>. Мы пробовали ими торговать: ` +
  'продавец перестал приходить на работу, точнее, уходить с неё.</p></div></div>';

function buy(id: string): void {
  const entry = gameManager.getGame(id);
  // An unknown id opens no dialog, which also covers the empty id that attachEvents passes when
  // the attribute is missing.
  if (!entry) return;
  winManager.openDialog({
    title: 'Store 98',
    icon: 'question',
    message: `Купить <b>${escape(entry.title ?? id)}</b> за $${(entry.price ?? 0).toFixed(2)}?`,
    buttons: [
      {
        text: 'Купить',
        isDefault: true,
        onClick: () => {
          // Ownership is checked again at the moment of confirming, so a second open dialog for
          // the same program cannot add its id twice. The state is saved after the push so that it
          // includes the new id.
          if (!gameManager.isPurchased(id)) gameManager.state.purchased.push(id);
          gameManager.saveState();
          window.soundSys?.playDing();
        },
      },
      { text: 'Отмена', isCancel: true },
    ],
  });
}

const homemade = (file = '') => homemadePrograms.find((program) => program.file === file);

function takeHomemade(program: HomemadeProgram): void {
  const { file, listing } = program;
  // The name that saveText returns is used for the lookup below, not the requested file name. A
  // falsy result means nothing is opened.
  const name = saveText(file, textOfLines(listing.split('\n')), { folder: 'downloads' });
  const node = name && vfs.getNode([...paths.downloads, name]);
  // The listing is already saved by now, so if stepbasic cannot be found the visitor still has the
  // file.
  if (node) findProgram('stepbasic')?.openFile?.({ path: paths.downloads, key: name, node });
}

function thankAuthor(program: HomemadeProgram, done: () => void): void {
  const { title, author, asks, thanks } = program;
  const thank = () => {
    const letter = wrapWords(thanks, { width: 50, split: 'lines' });
    // done runs only when saveText reports success, so a failed save does not redraw the page.
    if (saveText(letterOf(program), letter, { open: true })) done();
  };
  winManager.openDialog({
    title: 'Store 98',
    icon: 'question',
    message: `<b>${title}</b><br>${author} просит: ${asks}. Передать?`,
    buttons: [
      { text: 'Передать', isDefault: true, onClick: thank },
      { text: 'Отмена', isCancel: true },
    ],
  });
}

/** What is bought or installed anywhere shows on the open page. */
function follow(): void {
  const { appVoyant } = window;
  // Without the page check, a purchase made elsewhere would reload whatever other site the visitor
  // is reading.
  if (appVoyant?.currentWin && appVoyant.identifyPageKey(appVoyant.currentUrl) === 'softstore')
    appVoyant.refresh(appVoyant.currentWin);
}
// These two subscriptions are made once, when the module is first loaded, and last as long as it
// does. They are not tied to one opening of the page.
gameManager.addListener(follow);
onGamesChanged(follow);

export const softstoreSite: Site = {
  baseUrl,
  renderSite: renderSoftStore,
  attachEvents(_window, container) {
    onPress(container, '[data-soft-launch]', ({ dataset }) =>
      gameManager.getGame(dataset.softLaunch ?? '')?.launch?.(),
    );
    onPress(container, '[data-soft-download]', ({ dataset }) => gameManager.startDownload(dataset.softDownload ?? ''));
    onPress(container, '[data-soft-buy]', ({ dataset }) => buy(dataset.softBuy ?? ''));
    onPress(container, '[data-soft-homemade]', ({ dataset }) => {
      const program = homemade(dataset.softHomemade);
      if (program) takeHomemade(program);
    });
    // The letter is a file and not a change in gameManager, so follow is handed over to redraw the
    // page directly.
    onPress(container, '[data-soft-thank]', ({ dataset }) => {
      const program = homemade(dataset.softThank);
      if (program) thankAuthor(program, follow);
    });
  },
};
