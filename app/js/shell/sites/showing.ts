import { Lifetime } from '../../lib/lifetime.ts';
import type { VoyantNeighbour } from '../neighbours/voyant.ts';
import type { WindowRecord } from '../windows.ts';
import type { Site } from './registry.ts';

const pages = new WeakMap<Element, Lifetime>();
const visits = new WeakMap<Element, { life: Lifetime; owner: unknown }>();

/** Ends when this page is replaced, also by itself: for frames, timers and listeners that draw into it. */
export function pageLife(container: Element): Lifetime {
  const life = pages.get(container) ?? new Lifetime();
  pages.set(container, life);
  return life;
}

/** Ends when another site comes or the window closes, not when the site shows itself again: for tunes and voices. */
export function visitLife(container: Element): Lifetime {
  const visit = visits.get(container) ?? { life: new Lifetime(), owner: undefined };
  visits.set(container, visit);
  return visit.life;
}

/** The browser never lets go of a running line of text, nor of the whole page that it still stands in. */
function takeOutMarquees(container: Element): void {
  for (const marquee of container.querySelectorAll('marquee')) marquee.remove();
}

/** For whoever puts a page into a container: ends what the last page had begun. `owner` is the site, or its key. */
export function beginPage(container: Element, owner: unknown, window?: Lifetime): void {
  pages.get(container)?.end();
  if (visits.get(container)?.owner !== owner || !visits.has(container)) {
    visits.get(container)?.life.end();
    visits.set(container, { life: window?.child() ?? new Lifetime(), owner });
  }
  const life = visitLife(container).child();
  life.onEnd(() => takeOutMarquees(container));
  pages.set(container, life);
}

export interface Shown {
  window?: WindowRecord | undefined;
  container?: HTMLElement | undefined;
  browser?: VoyantNeighbour | undefined;
}

/**
 * Shows a site's page again after its state has changed, scrolled to where it was. `address` counts where no browser
 * knows a better one.
 */
export function showAgain(site: Site, { window: shownIn, container, browser }: Shown, address = ''): void {
  const top = container?.scrollTop ?? 0;
  const through = browser ?? window.appVoyant;
  if (through && shownIn) through.renderPage(shownIn, through.currentUrl || address || site.baseUrl || '');
  else if (container) {
    beginPage(container, site);
    container.innerHTML = site.renderSite(address || site.baseUrl || '', browser);
    site.attachEvents?.(shownIn as WindowRecord, container, browser);
  }
  if (container) container.scrollTop = top;
}

type Field = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

/** Whether somebody has written or chosen something there since the page came. */
function isTouched(field: Field): boolean {
  if (!(field instanceof HTMLSelectElement)) return field.value !== field.defaultValue;
  const first = [...field.options].findIndex((option) => option.defaultSelected);
  return field.selectedIndex !== Math.max(0, first);
}

const fieldsOf = (container: Element) => [
  ...container.querySelectorAll<Field>('input:not([type]), input[type=text], textarea, select'),
];

/**
 * What a visitor has typed and chosen since the page came, without the form that he has just sent. The answer puts it into
 * the same fields once their page is there again.
 */
export function takeTyped(container: Element, sent?: Element): () => void {
  const before = fieldsOf(container).map((field) => ({
    name: field.name,
    value: field.value,
    isKept: isTouched(field) && !sent?.contains(field),
  }));
  return () => {
    for (const [index, field] of fieldsOf(container).entries()) {
      const { name, value = '', isKept } = before[index] ?? {};
      if (isKept && name === field.name) field.value = value;
    }
  };
}

/** Whether somebody has written a text there that is nowhere else. */
export const hasLetter = (container: Element): boolean =>
  fieldsOf(container).some(
    (field) => field instanceof HTMLTextAreaElement && !field.readOnly && field.value.trim() !== '' && isTouched(field),
  );

/** The same while a visitor may be writing: what he has typed and chosen stays in its fields. */
export function showAgainAsTyped(site: Site, shown: Shown, address = ''): void {
  const putBack = shown.container && takeTyped(shown.container);
  showAgain(site, shown, address);
  putBack?.();
}
