import type { Entry } from './entries.ts';
import { say } from './language.ts';
import { dateText, make, picture } from './make.ts';

/** The rows of the list; unread ones are bold. */
export function showList(
  list: HTMLElement,
  entries: readonly Entry[],
  selected: Entry | undefined,
  read: ReadonlySet<string>,
  select: (entry: Entry) => void,
): void {
  const rows = entries.map((entry) => {
    const row = make('div', { className: 'launcher-entry', role: 'option', title: say(entry.data.title) });
    row.classList.toggle('is-selected', entry.id === selected?.id);
    row.classList.toggle('is-unread', !read.has(entry.id));
    row.ariaSelected = String(entry.id === selected?.id);
    row.append(
      picture(entry.kind === 'version' ? 'setup-installer' : 'file-txt', 16),
      make('span', { className: 'launcher-entry-title' }, say(entry.data.title)),
      make('span', { className: 'launcher-entry-date' }, dateText(entry.date)),
    );
    row.addEventListener('pointerdown', () => select(entry));
    return row;
  });
  list.replaceChildren(...rows);
  list.querySelector('.is-selected')?.scrollIntoView({ block: 'nearest' });
}

export function showText(place: HTMLElement, entry: Entry | undefined, openUrl: (address: string) => void): void {
  place.scrollTop = 0;
  if (!entry) {
    place.replaceChildren(make('p', {}, say(['Новостей пока нет.', 'There is no news yet.'])));
    return;
  }
  const heading = [
    make('h2', {}, say(entry.data.title)),
    make('p', { className: 'launcher-date' }, dateText(entry.date)),
  ];
  if (entry.kind === 'version') {
    const { summary, changes = [] } = entry.data;
    const points = changes.map((change) => make('li', {}, say(change)));
    place.replaceChildren(...heading, make('p', {}, say(summary)), make('ul', {}, ...points));
    return;
  }
  const { text, link } = entry.data;
  place.replaceChildren(...heading, ...text.map((paragraph) => make('p', {}, say(paragraph))));
  if (!link) return;
  const anchor = make('a', { href: link }, link);
  anchor.addEventListener('click', (event) => {
    event.preventDefault(); // The launcher's window shows no other pages.
    openUrl(link);
  });
  place.append(make('p', {}, anchor));
}

/** Arrows, Home and End walk through the list. */
export function stepThrough(entries: readonly Entry[], selected: Entry | undefined, key: string): Entry | undefined {
  const at = entries.findIndex(({ id }) => id === selected?.id);
  const last = entries.length - 1;
  const targets: Record<string, number> = {
    ArrowDown: Math.min(at + 1, last),
    ArrowUp: Math.max(at - 1, 0),
    Home: 0,
    End: last,
  };
  const target = targets[key];
  return target === undefined ? undefined : entries[target];
}
