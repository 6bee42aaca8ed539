/*
 * Builds a row of tabs with one page for each and shows one page at a time. Pointer, keys and the
 * program all go through `choose`, which fills the page if it is empty, marks the button and
 * reports the change. `chosen` starts at -1, so the choice made while building is recognised as
 * the first and not reported. A resize observer arranges the row again whenever its size or that
 * of a label changes.
 */
import './tabs.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { type Label, make, showLabel } from './make.ts';
import { arrangeTabs } from './tab-lines.ts';

export interface Tab {
  label: Label;
  /** What the page holds; a function is called when the page is first shown. */
  content: Node | (() => Node);
}

interface TabsOptions {
  tabs: readonly Tab[];
  /** The tab shown first. */
  chosen?: number;
  onChange?: (index: number) => void;
}

export interface Tabs {
  element: HTMLElement;
  readonly chosen: number;
  choose(index: number): void;
}

export function createTabs(options: TabsOptions, life: Lifetime): Tabs {
  const { signal } = life;
  const row = make('div', 'tab-row');
  const page = make('div', 'tab-page');
  row.role = 'tablist';
  const element = make('div', 'tabs', row, page);
  let chosen = -1;

  const pages = options.tabs.map(() => make('div', 'tab-content'));
  const tabs = options.tabs.map((tab, index) => {
    const button = make('button', 'tab');
    button.type = 'button';
    button.role = 'tab';
    const label = make('span');
    showLabel(label, tab.label, life);
    button.append(label);
    // The press already chooses. The click that follows finds the tab chosen and does nothing, but
    // it serves the keyboard, which sends no press.
    button.addEventListener('pointerdown', () => choose(index), { signal });
    button.addEventListener('click', () => choose(index), { signal });
    return button;
  });
  row.append(...tabs);
  page.append(...pages);

  function choose(index: number): void {
    const tab = options.tabs[index];
    if (!tab || index === chosen) return;
    const first = chosen === -1;
    chosen = index;
    const content = pages[index];
    // A page that holds something is not filled again, so fields in it keep what was entered.
    if (!content?.firstChild) content?.append(typeof tab.content === 'function' ? tab.content() : tab.content);
    tabs.forEach((button, at) => {
      button.classList.toggle('is-chosen', at === index);
      button.ariaSelected = String(at === index);
      button.tabIndex = at === index ? 0 : -1;
    });
    pages.forEach((each, at) => {
      each.classList.toggle('is-shown', at === index);
    });
    // Outside the document there is nothing to measure; the observer below does this once the row
    // gets a size.
    if (row.isConnected) arrangeTabs(row, tabs, chosen);
    if (!first) options.onChange?.(index);
  }

  const steps: Record<string, (from: number) => number> = {
    ArrowLeft: (from) => from - 1,
    ArrowRight: (from) => from + 1,
    Home: () => 0,
    End: () => tabs.length - 1,
  };
  row.addEventListener(
    'keydown',
    (event) => {
      const next = steps[event.key]?.(chosen);
      if (next === undefined) return;
      event.preventDefault();
      // With 3 tabs, left from the first gives -1, and (-1 + 3) % 3 = 2 is the last.
      choose((next + tabs.length) % tabs.length);
      tabs[chosen]?.focus();
    },
    { signal },
  );
  // With Ctrl, from anywhere in the dialog.
  document.addEventListener(
    'keydown',
    (event) => {
      const direction = { Tab: event.shiftKey ? -1 : 1, PageDown: 1, PageUp: -1 }[event.key];
      // Looked up at each key, because the element can only be put into a window after this
      // function has returned it.
      const isHere = element.closest('.win-window')?.contains(event.target as Node);
      if (!event.ctrlKey || !direction || !isHere) return;
      event.preventDefault();
      choose((chosen + direction + tabs.length) % tabs.length);
    },
    { signal },
  );
  choose(options.chosen ?? 0);

  // Also when the language changes, and with it the widths.
  const sizes = new ResizeObserver(() => arrangeTabs(row, tabs, chosen));
  for (const measured of [row, ...tabs.map((tab) => tab.firstElementChild as HTMLElement)]) sizes.observe(measured);
  life.onEnd(() => sizes.disconnect());
  return {
    element,
    get chosen() {
      return chosen;
    },
    choose,
  };
}
