import { make } from '../../lib/make.ts';
import { chooseAccessKeys, underlined } from '../controls/access-keys.ts';
import { setTip } from '../controls/make.ts';
import { Icons } from '../icons.ts';
import { t } from '../texts.ts';
import type { MenuLine, MenuLines, StartMenuLink } from './tree.ts';

/** Fills a list of the menu; each link's index in `links` stands in its entry. */
export function drawLines(list: HTMLElement, lines: MenuLines, links: StartMenuLink[]): void {
  for (const line of lines) {
    list.append(line === 'separator' ? make('div', 'start-menu-separator') : drawLine(line, links));
  }
  tidyMenuList(list);
}

export function drawLine(line: MenuLine, links: StartMenuLink[]): HTMLElement {
  const icon = make('div', 'start-menu-item-icon');
  icon.innerHTML = Icons[line.icon] ?? Icons['file-txt'] ?? '';
  const item = make('div', 'start-menu-item', icon, make('div', 'start-menu-item-text', line.label));
  if (line.menu) item.dataset.menu = line.menu;
  if (line.action) item.dataset.action = line.action;
  item.role = 'menuitem';
  if (line.tip) setTip(item, line.tip);
  if (line.link) item.dataset.link = String(links.push(line.link) - 1);
  if (line.lines) {
    const submenu = make('div', 'start-submenu');
    submenu.role = 'menu';
    Object.assign(item, { ariaHasPopup: 'menu', ariaLabel: line.label }); // Or its whole submenu would be its name.
    drawLines(submenu, line.lines, links);
    item.classList.add('has-submenu');
    item.append(submenu);
  }
  return item;
}

/** The menu's own list is the one whose entries have underlined letters; in the others the first letter counts. */
export function markAccessKeys(list: HTMLElement): void {
  const labels = [...list.querySelectorAll(':scope > .start-menu-item > .start-menu-item-text')];
  const places = chooseAccessKeys(labels.map(({ textContent }) => textContent ?? ''));
  for (const [index, label] of labels.entries()) {
    label.replaceChildren(underlined(label.textContent ?? '', places[index] ?? -1));
  }
}

const isSeparator = (element: Element | null | undefined) =>
  Boolean(element?.classList.contains('start-menu-separator'));

/** Separators stand only between entries, and a list without entries says so. */
export function tidyMenuList(list: HTMLElement): void {
  for (const child of [...list.children]) {
    if (isSeparator(child) && (!child.previousElementSibling || isSeparator(child.previousElementSibling)))
      child.remove();
  }
  while (isSeparator(list.lastElementChild)) list.lastElementChild?.remove();
  if (list.querySelector(':scope > .start-menu-item')) return;
  const text = make('div', 'start-menu-item-text', t('startmenu.empty'));
  list.append(make('div', 'start-menu-item is-empty', make('div', 'start-menu-item-icon'), text));
}
