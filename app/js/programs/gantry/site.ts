import './site.css';
import { escape } from '#lib/escape.ts';
import { developerOf } from '#shell/catalogue/developer.ts';
import { gameManager } from '#shell/catalogue.ts';
import { Icons } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { shotAddress } from './shot-window.ts';
import { gameOf, priceOf, sizeInKB, storeGames, titleOf } from './store.ts';

const client = 'gantry';
const priceText = (price: number) => (price > 0 ? `$${price.toFixed(2)}` : 'бесплатно');
const megabytes = (kilobytes: number) => `${(kilobytes / 1024).toFixed(1).replace('.', ',')} МБ`;

/** What can be done about the client now, and how the page says it. */
const steps = {
  start: { label: 'Запустить Gantry', text: 'Клиент установлен на этом компьютере. Вход в магазин: одна кнопка.' },
  setup: { label: 'Установить', text: 'GANTRY_SETUP.EXE уже лежит в «Мои документы\\Downloads». Осталось установить.' },
  download: { label: 'Скачать клиент', text: 'Бесплатно. Нужны Orvane, модем от 28,8 и немного терпения.' },
} as const;
type Step = keyof typeof steps;

const nextStep = (): Step => {
  if (gameManager.isInstalled(client)) return 'start';
  return gameManager.isDownloaded(client) ? 'setup' : 'download';
};

/** The page of the store's operator. */
export class GantrySite implements Site {
  readonly baseUrl = siteAddress('gantry');
  private shown: Shown = {};

  /** Whoever looks for a game finds it in the list. */
  pagesToSearch(): SitePage[] {
    return storeGames().map((id) => {
      const { about = ['', ''], genre = ['', ''], shots = [] } = gameOf(id);
      const text = [genre[0], about[0], ...shots.map(([caption]) => caption)].join('\n');
      return { path: `/#game-${id}`, title: `${titleOf(id)} в Gantry`, about: about[0], text };
    });
  }

  renderSite(): string {
    const rows = storeGames().map((id) => {
      const cells = [titleOf(id), developerOf(gameOf(id), 'ru'), priceText(priceOf(id))];
      return `<tr id="game-${id}">${cells.map((cell) => `<td>${escape(cell)}</td>`).join('')}</tr>`;
    });
    const pictures = storeGames().flatMap((id) => {
      const [caption] = gameOf(id).shots ?? [];
      const picture = `<img src="${shotAddress(id, 1)}" alt="${escape(titleOf(id))}">`;
      return caption ? `<figure>${picture}<figcaption>${escape(caption[0])}</figcaption></figure>` : [];
    });
    if (rows.length === 0) rows.push('<tr><td colspan="3">Полки ещё красят. Первые игры появятся на днях.</td></tr>');
    const step = nextStep();
    return (
      `<div class="gantry-site"><div class="gantry-site-head"><span>${Icons.gantry ?? ''}</span><b>GANTRY</b>` +
      '<small>Игры без коробок с 1998 года</small></div>' +
      '<div class="gantry-site-side"><p><b>Зачем без коробки?</b></p><p>Коробку нельзя починить по телефону. Игру в ' +
      'Gantry можно: заплатка приходит сама, пока вы спите, а модем нет.</p><p><b>А диск?</b></p><p>Диск не ' +
      'поцарапается, потому что его нет. Удалили игру, она осталась в вашей библиотеке.</p>' +
      `<p><b>Кто мы?</b></p><p>Отдел фирмы <a data-url="${siteAddress('ostler', '/')}">Ostler</a>, которому надоело ` +
      'возить коробки.</p></div>' +
      '<div class="gantry-site-main"><h1>Игры в Gantry</h1>' +
      'Покупка и загрузка — только в клиенте Gantry: окно «Игры», раздел «Магазин Gantry».' +
      `<table><tr><th>Игра</th><th>Разработчик</th><th>Цена</th></tr>${rows.join('')}</table>` +
      `<div class="gantry-site-client"><h2>Клиент Gantry для Orvane (${megabytes(sizeInKB(client))})</h2>` +
      `<p>${steps[step].text}</p><button type="button" data-gantry="${step}">${steps[step].label}</button></div>` +
      `<div class="gantry-site-window">${pictures.join('')}</div></div></div>`
    );
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    const acts: Record<Step, () => unknown> = {
      start: () => window.appGantry?.open(),
      setup: () => gameManager.openSetupWizard(client),
      download: () => gameManager.startDownload(client),
    };
    const button = container.querySelector<HTMLButtonElement>('[data-gantry]');
    button?.addEventListener('click', () => {
      window.soundSys?.playClick();
      acts[button.dataset.gantry as Step]();
    });
    const step = nextStep();
    pageLife(container).every(1000, () => {
      if (nextStep() !== step) showAgain(this, this.shown, this.baseUrl);
    });
  }
}

export const gantrySite = new GantrySite();
