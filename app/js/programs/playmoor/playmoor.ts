/*
 * Keeps the one window of the disc program, the current page number and the rules that give
 * numbers their meaning. open makes the window at once, while attach loads the Stage that draws
 * into it. goToPage stores a number and asks the stage to show it, and the stage in turn asks here
 * for title, order and content. Games have no fixed numbers: these follow from the catalogue each
 * time they are needed.
 */
import { type CatalogueEntry, gameManager } from '#shell/catalogue.ts';
import { addTexts, showInLanguage } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { say } from './say.ts';
import type { Stage } from './stage.ts';

addTexts({ 'playmoor.title': ['Диск «Playmoor»', 'Playmoor Disc'] });

export interface DiscGame {
  /** Number of its page. */
  page: number;
  id: string;
  title: string;
  entry: CatalogueEntry;
}

const licence = 1;
const contents = 2;
const demoList = 3;
/**
 * Games count upwards from here, so the fixed numbers, now 1 to 3 and 10 to 16, must stay below
 * it.
 */
const firstGame = 20;

/** The menu program of the magazine's disc: numbered pages in one window. Its texts are in Russian. */
export class AppPlaymoor {
  readonly pages = {
    patches: 10,
    videos: 11,
    softInternet: 12,
    softAll: 13,
    mediaPlayer: 14,
    superbonus: 15,
    exit: 16,
  };
  currentPage = contents;
  windowRef: WindowRecord | null = null;
  /**
   * Undefined until attach has loaded it and again after closing, hence the optional calls below.
   */
  private stage: Stage | undefined;

  /** Demos first: they are on the disc. Of the other games it has a page and a film, and the store has the rest. */
  get games(): DiscGame[] {
    // Worked out anew at each access, so a page number holds only while the catalogue stays as it
    // is: a demo added later moves the store games up by one.
    return Object.values(gameManager.catalog)
      .filter(({ isApp, launch, gantry, cdDemo }) => !isApp && launch && (cdDemo || gantry))
      .toSorted((one, other) => Number(other.cdDemo ?? false) - Number(one.cdDemo ?? false))
      .map((entry, index) => ({
        page: firstGame + index,
        id: entry.id,
        title: entry.title ?? entry.name ?? entry.id,
        entry,
      }));
  }

  gameInfo(page: number): DiscGame | undefined {
    return this.games.find((game) => game.page === page);
  }

  open(initialPage = contents): WindowRecord {
    window.soundSys?.playCdSpinUp();
    if (this.windowRef) {
      const { id, isMinimized } = this.windowRef;
      if (isMinimized) winManager.restoreWindow(id);
      else winManager.bringToTop(id);
      this.goToPage(initialPage);
      return this.windowRef;
    }
    this.currentPage = initialPage;
    this.windowRef = winManager.createWindow({
      id: 'app_playmoor',
      title: 'playmoor',
      icon: 'playmoor',
      width: 780,
      height: 560,
      minWidth: 560,
      minHeight: 400,
      // Forgetting both lets the next open build a new window, and stops an attach that is still
      // loading.
      onClose: () => {
        this.windowRef = null;
        this.stage = undefined;
      },
    });
    void this.attach(this.windowRef);
    return this.windowRef;
  }

  /** The pages come with the first opening, while the window is there already. */
  private async attach(opened: WindowRecord): Promise<void> {
    const { Stage } = await import('./stage.ts');
    // The window may have been closed, or closed and opened again, during the import; then this
    // call has nothing to draw into.
    if (this.windowRef !== opened) return;
    // Fit to run repeatedly: the old stage is left before its nodes go, and a new one is built
    // because the frame's captions are fixed in its constructor. The page survives, since its
    // number is kept here and not in the stage.
    showInLanguage(opened.life, () => {
      this.stage?.leave();
      opened.body.replaceChildren();
      this.stage = new Stage(this, opened);
      this.stage.show();
    });
  }

  /**
   * Before the stage has loaded this just stores the number, which the first show() then picks up.
   */
  goToPage(page: number): void {
    this.currentPage = page;
    this.stage?.show();
  }

  /** Where a site sends those who want a demo. */
  showDemo(id: string): WindowRecord {
    // An id without a page here leads to the list of games.
    return this.open(this.games.find((game) => game.id === id)?.page ?? demoList);
  }

  /**
   * Stage.show() compares these titles with the captions of its side buttons to mark the chosen
   * one, so both must be worded alike in both languages. A number that fits nothing counts as the
   * exit, as it does in Stage.content().
   */
  getSectionTitle(page: number): string {
    if (page === licence) return say('ЛИЦЕНЗИОННОЕ СОГЛАШЕНИЕ', 'LICENCE AGREEMENT');
    if (page === contents) return say('СОДЕРЖАНИЕ', 'CONTENTS');
    if (this.isPlaySection(page)) return say('ИГРАЕМ', 'PLAY');
    if (this.isArmSection(page)) return say('ВООРУЖАЕМСЯ', 'GET EQUIPPED');
    if (page === this.pages.superbonus) return say('СУПЕРБОНУС', 'SUPER BONUS');
    return say('ВЫХОД', 'EXIT');
  }

  isGamePage(page: number): boolean {
    return this.gameInfo(page) !== undefined;
  }

  isPlaySection(page: number): boolean {
    const { patches, videos } = this.pages;
    // Patches and films belong to this section although their numbers lie apart from the games.
    return [demoList, patches, videos].includes(page) || this.isGamePage(page);
  }

  isArmSection(page: number): boolean {
    const { softInternet, softAll, mediaPlayer } = this.pages;
    return [softInternet, softAll, mediaPlayer].includes(page);
  }

  /** The pages in the order in which one leafs through them. */
  get order(): number[] {
    // Leafing does not follow the numbers. With two games the order is 1, 2, 3, 20, 21 and then 10
    // to 16.
    const { patches, videos, softInternet, softAll, mediaPlayer, superbonus, exit } = this.pages;
    const ofGames = this.games.map(({ page }) => page);
    const rest = [patches, videos, softInternet, softAll, mediaPlayer, superbonus, exit];
    return [licence, contents, demoList, ...ofGames, ...rest];
  }

  renderStageContent(): Node {
    return this.stage?.content() ?? document.createTextNode('');
  }

  renderDemoListPage(): Node {
    return this.stage?.demoList() ?? document.createTextNode('');
  }
}
