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

/** A form is known again by what it carries: another page may have a field of the same name. */
const formOf = ({ form }: Field) => form && JSON.stringify([form.className, form.dataset]);

/**
 * What a visitor has typed and chosen since the page came, without the fields that he has just sent: those of a form, or
 * whatever `sent` says. The answer puts it into the same fields once their page is there again, with the cursor where it was.
 */
export function takeTyped(container: Element, sent?: Element | ((field: Field) => boolean)): () => void {
  const isSent = typeof sent === 'function' ? sent : (field: Field) => sent?.contains(field);
  const before = fieldsOf(container).map((field) => ({
    name: field.name,
    form: formOf(field),
    value: field.value,
    isKept: isTouched(field) && !isSent(field),
    top: field.scrollTop,
    cursor: field instanceof HTMLSelectElement ? undefined : ([field.selectionStart, field.selectionEnd] as const),
  }));
  return () => {
    for (const [index, field] of fieldsOf(container).entries()) {
      const { name, form, value = '', isKept, top = 0, cursor } = before[index] ?? {};
      if (!isKept || name !== field.name || form !== formOf(field)) continue;
      field.value = value;
      field.scrollTop = top;
      if (cursor && !(field instanceof HTMLSelectElement)) field.setSelectionRange(...cursor);
    }
  };
}

/** Whether somebody has written a text there that is nowhere else. */
export const hasLetter = (container: Element): boolean =>
  fieldsOf(container).some(
    (field) => field instanceof HTMLTextAreaElement && !field.readOnly && field.value.trim() !== '' && isTouched(field),
  );

/** Shows the page once more, scrolled to where it was. `address` counts where no browser knows a better one. */
function renderAgain(site: Site, { window: shownIn, container, browser }: Shown, address: string): void {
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

/**
 * What the press or key that is being served has sent: the fields of its form, or, outside of any form, those that stand
 * in none. Whatever comes by itself, like an answer after a while, sends nothing.
 */
function sentNow(container: Element): (field: Field) => boolean {
  const { event } = window;
  const pressed = event?.target instanceof Element && container.contains(event.target) ? event.target : undefined;
  const form = pressed?.closest('form') ?? null;
  return (field) => pressed !== undefined && field.form === form;
}

/** Shows a site's page again after its state has changed. What stands in other forms than the one just sent stays. */
export function showAgain(site: Site, shown: Shown, address = ''): void {
  const { container } = shown;
  const putBack = container && takeTyped(container, sentNow(container));
  renderAgain(site, shown, address);
  putBack?.();
}

/** The same where the press has sent nothing: what is typed and chosen beside it stays, too. */
export function showAgainAsTyped(site: Site, shown: Shown, address = ''): void {
  const putBack = shown.container && takeTyped(shown.container);
  renderAgain(site, shown, address);
  putBack?.();
}
