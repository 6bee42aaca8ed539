/*
 * Builds the pane that shows the favourites or the journal beside the page, and keeps which of the
 * two is open in one closure variable. `toggle` changes that variable, redraws through `refresh`
 * and then tells the caller, while `refresh` alone redraws from the stored data and tells nobody.
 * Rows hand their address to the `go` callback.
 */
import { make, picture } from '#shell/controls/make.ts';
import { openMenu } from '#shell/controls/open-menu.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { favorites, keepFavorites, type Place } from './favorites.ts';
import { forgetVisits, visits, visitsByDay } from './journal.ts';

export type SidePage = 'favorites' | 'journal';

export interface SidePane {
  element: HTMLElement;
  /**
   * Undefined while the pane is closed.
   */
  readonly page: SidePage | undefined;
  /** The same page once more closes the pane. */
  toggle(page: SidePage): void;
  refresh(): void;
}

/** The favourites or the pages visited, beside the page. */
export function createSidePane({ life }: WindowRecord, go: (address: string) => void, onToggle: () => void): SidePane {
  const title = make('b');
  const closeButton = make('button', 'voyant-side-close', '×');
  const list = make('div', 'voyant-side-list');
  const element = make('div', 'voyant-side', make('div', 'voyant-side-title', title, closeButton), list);
  element.hidden = true;
  let page: SidePage | undefined;

  const forget = (place: Place) => {
    // Entries are matched by address alone, so a differing title does not keep one from going.
    keepFavorites(favorites().filter(({ address }) => address !== place.address));
    refresh();
  };
  const rowOf = (place: Place) => {
    const row = make('button', 'voyant-side-row', picture('file-htm'), make('span', '', place.title));
    row.type = 'button';
    row.dataset.tooltip = place.address;
    row.addEventListener('click', () => go(place.address));
    row.addEventListener('contextmenu', (event) => {
      event.preventDefault();
      // Keeps the click from also reaching the context menu handlers of the elements around the
      // row.
      event.stopPropagation();
      const open = { label: t('btn.open'), bold: true, action: () => go(place.address) };
      const copy = { label: t('voyant.copyAddress'), action: () => window.appVoyant?.copyToClipboard(place.address) };
      const remove = { label: t('btn.delete'), action: () => forget(place) };
      // Both lists share these rows, so the open page decides here: only a favourite can be
      // deleted singly.
      const items = page === 'favorites' ? [open, copy, { separator: true }, remove] : [open, copy];
      openMenu({ items, x: event.clientX, y: event.clientY }, life);
    });
    return row;
  };
  const journalRows = (): Node[] => {
    const groups = visitsByDay(visits());
    if (groups.length === 0) return [make('p', 'voyant-side-note', t('voyant.emptyJournal'))];
    const clear = make('button', 'voyant-side-clear', t('voyant.clearJournal'));
    clear.type = 'button';
    clear.addEventListener('click', () => {
      forgetVisits();
      refresh();
    });
    return [...groups.flatMap(([day, found]) => [make('h3', '', day), ...found.map(rowOf)]), clear];
  };
  function refresh(): void {
    element.hidden = !page;
    // A closed pane keeps its old rows out of sight; they are built anew when it opens.
    if (!page) return;
    title.textContent = t(`voyant.${page}`);
    list.replaceChildren(...(page === 'favorites' ? favorites().map(rowOf) : journalRows()));
  }
  const toggle = (wanted: SidePage) => {
    // With the journal open, 'journal' gives undefined and closes the pane, while 'favorites'
    // swaps the list without closing it.
    page = page === wanted ? undefined : wanted;
    refresh();
    onToggle();
  };
  closeButton.type = 'button';
  closeButton.addEventListener('click', () => page && toggle(page), { signal: life.signal });
  showInLanguage(life, refresh);
  return {
    element,
    // A getter, because `page` is reassigned later; a plain property would stay at its first
    // value, undefined.
    get page() {
      return page;
    },
    toggle,
    refresh,
  };
}
