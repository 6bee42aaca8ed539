// The game store's client: prices, buying, download speed, updates, friends, library.
import { registerGame } from '#shell/catalogue.ts';
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';
import { addTexts } from '#shell/texts.ts';
import { friendIcons, icon } from './icon.ts';
import type { Download, Order } from './store.ts';

/**
 * The client's code is fetched at the first use and not when the desktop starts. Later calls get
 * the same module, so its state is set up once.
 */
const client = () => import('./client.ts');

/** The game store's client. */
export class AppGantry {
  /** What is being fetched, by catalogue id. */
  downloads: ReadonlyMap<string, Download> = new Map();

  /**
   * Empty until load has run, so orderOf knows of no order before the client has been used.
   */
  private orders: readonly Order[] = [];

  private async load() {
    const loaded = await client();
    // This is the client's own map and not a copy, so later downloads show up here without another
    // load.
    this.downloads = loaded.downloads;
    this.orders = loaded.settings.orders;
    return loaded;
  }
  /**
   * Searches from the end: if a game was ordered more than once, the latest order counts.
   */
  orderOf = (id: string): string | undefined => this.orders.findLast(({ game }) => game === id)?.id;
  /**
   * An arrow function in a field keeps its this, which is needed because register passes open on
   * as a bare function.
   */
  open = async () => (await this.load()).openLibrary();
  openDetails = async (id: string) => (await this.load()).openDetails(id);
  startDownload = async (id: string) => (await this.load()).startDownload(id);
}

/**
 * Makes the store known to the shell without loading it: the texts, icons and entries are given
 * here, while the client and the site come through their own imports when they are opened.
 */
export function register(): void {
  const appGantry = new AppGantry();
  window.appGantry = appGantry;
  addTexts({ 'app.gantry': ['Gantry', 'Gantry'] });
  addIcons({ gantry: icon, ...friendIcons });
  registerSavedKeys('gantry', { title: ['Магазин Gantry', 'Gantry store'], keys: ['orvane_gantry'] });
  registerGame({
    id: 'gantry',
    title: 'Gantry',
    developer: 'Gantry Works',
    icon: 'gantry',
    isApp: true,
    setupExe: 'GANTRY_SETUP.EXE',
    folder: 'Gantry',
    targetExe: 'GANTRY.EXE',
    sizeKB: 1430,
    about: [
      'Клиент магазина игр: покупает, загружает, ставит заплатки и помнит, во что вы играли в рабочее время.',
      'The client of the game store: buys, downloads, patches, and remembers what you played during working hours.',
    ],
    launch: appGantry.open,
  });
  registerProgram({
    id: 'gantry',
    title: 'app.gantry',
    icon: 'gantry',
    menu: 'games',
    desktop: true,
    commands: ['gantry'],
    requiresInstalled: 'gantry',
    open: appGantry.open,
  });
  // The site is a module of its own, so visiting it does not by itself go through client().
  registerSite({
    key: 'gantry',
    title: 'Gantry',
    about: 'Магазин игр без коробок: список игр с ценами и клиент для Orvane.',
    topic: 'shops',
    words: 'игры купить скачать магазин клиент загрузка',
    load: async () => (await import('./site.ts')).gantrySite,
  });
}
