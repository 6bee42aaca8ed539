/*
 * Joins a document inside a frame to the desktop around it. After a page has loaded, servePage
 * gives it the desktop's control styles, passes its pointer and key events on to the frame
 * element, colours visited links, and turns clicks, right clicks and forms into calls on the
 * browser or the host. For the browser's own pages bindInternalLinks adds listeners on the links
 * and forms themselves; they run before those on the document, which leave an event alone once its
 * default is prevented.
 */
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { t } from '#shell/texts.ts';
import type { AppSkyglass } from './browser.ts';
import { pictureItems } from './pictures.ts';
import { bookmarks, forgetVisits, keepBookmarks, visits } from './places.ts';

/** What the window does for the page inside it. */
interface PageHost {
  follow(target: string): void;
  pageMenu(): readonly MenuItem[];
  say(key: string): void;
}

/** Fields, buttons, scroll bars and pointers of the machine, for a document that has none of its style sheets. */
function machineStyle(): string {
  // Reading `cssRules` throws for a style sheet of another origin, so every sheet of the desktop
  // has to be readable.
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]);
  const controls = rules.filter((rule) => rule instanceof CSSLayerBlockRule && rule.name === 'controls');
  const text = controls.map((rule) => rule.cssText).join('\n');
  const own =
    'html { cursor: var(--cursor-default, default) } a[href] { cursor: var(--cursor-pointer, pointer) }' +
    'input:not([type]), [type="text"], [type="password"], textarea { cursor: var(--cursor-text, text) }';
  const root = getComputedStyle(document.documentElement);
  // The variables are defined outside the frame and do not reach into it. Each name used in the
  // copied text is therefore looked up and its present value written into `:root`; a later change
  // of the desktop's look does not reach a page already served.
  const names = new Set((text + own).match(/--[\w-]+/g));
  const values = [...names].map((name) => `${name}: ${root.getPropertyValue(name)};`);
  return `:root { ${values.join(' ')} }\n${text}\n${own}`;
}

/** The machine hears of what happens above the page as if there were no frame. */
const heard = {
  pointermove: PointerEvent,
  mousemove: MouseEvent,
  pointerdown: PointerEvent,
  wheel: WheelEvent,
} as const;

/** Whether the Tab key leaves the page now. */
function isAtEnd(shown: Document, isBackwards: boolean): boolean {
  // With no stops on the page, `end` is undefined and Tab leaves at once.
  const stops = shown.querySelectorAll('a[href], button, input:not([type="hidden"]), select, textarea');
  const end = isBackwards ? stops[0] : stops[stops.length - 1];
  return !end || shown.activeElement === end;
}

/**
 * Repeats events of the page on the frame element, where they bubble through the desktop's
 * document. Without this, the desktop would get no pointer moves or shortcuts while the page has
 * them.
 */
function passOn(frame: HTMLIFrameElement, shown: Document): void {
  for (const [name, Kind] of Object.entries(heard)) {
    const pass = (event: Event) => {
      const { left, top } = frame.getBoundingClientRect();
      const { clientX, clientY, buttons } = event as MouseEvent;
      // Inside the frame, coordinates count from its own corner. With the frame at 200, 100, a
      // point at 10, 20 becomes 210, 120.
      const at = { clientX: clientX + left, clientY: clientY + top, buttons };
      frame.dispatchEvent(new Kind(name, { bubbles: true, ...at }));
    };
    // Passive, since these listeners only report and must not hold up scrolling.
    shown.addEventListener(name, pass, { passive: true });
  }
  shown.addEventListener('keydown', (event) => {
    const { key, code, ctrlKey, altKey, shiftKey, metaKey, repeat } = event;
    // Keys typed into a field stay there, Ctrl combinations such as Ctrl+C included. Alt
    // combinations and function keys still go out to the desktop.
    const isTyping = (event.target as Element).matches('input, textarea, select') && !altKey && !/^F\d/.test(key);
    if (isTyping && key !== 'Tab') return;
    if (key === 'Tab' && !ctrlKey && !isAtEnd(shown, shiftKey)) return; // The browser goes from link to link itself.
    const keys = { key, code, ctrlKey, altKey, shiftKey, metaKey, repeat, bubbles: true, cancelable: true };
    // dispatchEvent returns false when a listener outside has used the key. The page must then
    // drop it too, or the outer browser would also act on it, for instance by reloading on F5.
    if (!frame.dispatchEvent(new KeyboardEvent('keydown', keys))) event.preventDefault();
  });
  // The window remembers which of its controls had the focus, but does not hear of a page that got it.
  const remember = () => frame.dispatchEvent(new FocusEvent('focusin', { bubbles: true }));
  shown.defaultView?.addEventListener('focus', remember);
  // The frame may have had the focus before this document came, in which case no focus event
  // follows.
  if (document.activeElement === frame) remember();
  shown.addEventListener('keyup', ({ key, code }) => {
    frame.dispatchEvent(new KeyboardEvent('keyup', { key, code, bubbles: true, cancelable: true }));
  });
}

/** The browser around the machine keeps no account of these pages, so it could not colour them. */
function markVisited(browser: AppSkyglass, shown: Document): void {
  const visited = new Set(visits().map(({ url }) => url));
  for (const link of shown.querySelectorAll<HTMLElement>('a[href]')) {
    // Links of the browser's own pages carry their exact address in the data attribute; others
    // have to be worked out. Only an exact match with a stored address counts as visited.
    const target = link.dataset.sgGo ?? browser.targetOfLink(link);
    if (visited.has(target)) link.style.color = shown.vlinkColor;
  }
}

/**
 * The target can be the document itself, which has no closest, hence the optional call. An
 * `instanceof Element` would fail here, as the frame has its own classes.
 */
const linkAt = ({ target }: Event): Element | null => (target as Element).closest?.('a[href]') ?? null;

/** Makes a document that has just come into the frame part of the machine. Its listeners go with it. */
export function servePage(browser: AppSkyglass, shown: Document, host: PageHost): void {
  const frame = browser.frame!;
  const style = shown.createElement('style');
  style.textContent = machineStyle();
  // Placed first, so that the page's own styles come later and win over rules of equal weight.
  shown.head?.prepend(style);
  passOn(frame, shown);
  markVisited(browser, shown);

  const followLink = (event: MouseEvent) => {
    const link = linkAt(event);
    if (!link || event.defaultPrevented) return;
    event.preventDefault();
    // The middle button is 1 and follows the link like the left one. The right button also arrives
    // as auxclick and must not follow anything; its menu comes from contextmenu.
    if (event.button > 1) return;
    const target = browser.targetOfLink(link);
    if (!link.getAttribute('href')?.startsWith('#')) return host.follow(target);
    // Called before the jump, while the page is still scrolled to where the reader was. If no such
    // place exists, nothing is added by navigate.
    browser.leavePage();
    if (scrollToFragment(shown, target)) browser.navigate(target, { fromFrame: true });
  };
  shown.addEventListener('click', followLink);
  shown.addEventListener('auxclick', followLink);
  shown.addEventListener('mouseover', (event) => {
    const link = linkAt(event);
    if (link && browser.statusText) browser.statusText.textContent = browser.targetOfLink(link);
  });
  shown.addEventListener('mouseout', (event) => {
    if (linkAt(event) && browser.statusText) browser.statusText.textContent = t('skyglass.done');
  });
  shown.addEventListener('contextmenu', (event) => {
    event.preventDefault();
    const link = linkAt(event);
    const target = link && browser.targetOfLink(link);
    const items: MenuItem[] = target
      ? [
          { label: t('skyglass.openLink'), bold: true, action: () => host.follow(target) },
          { label: t('skyglass.copyLink'), action: () => void navigator.clipboard?.writeText(target).catch(() => {}) },
          { separator: true },
        ]
      : [];
    const image = (event.target as Element).closest?.('img');
    // `host.say` is passed without its object, so it must not depend on `this`.
    if (image) items.push(...pictureItems(image as HTMLImageElement, browser.winId, host.say));
    const { left, top } = frame.getBoundingClientRect();
    window.contextMenu?.show(left + event.clientX, top + event.clientY, [...items, ...host.pageMenu()]);
  });
  shown.addEventListener('submit', (event) => {
    if (event.defaultPrevented) return;
    event.preventDefault();
    browser.sendForm(event.target as HTMLFormElement, event.submitter);
  });
}

/** Shows the place of the page that an address names after its `#`. */
export function scrollToFragment(shown: Document, url: string): boolean {
  // A bare `#` gives no name, and the function answers false without scrolling.
  const name = /#(.+)/s.exec(url)?.[1] ?? '';
  // A percent sign without two hex digits would make decodeURIComponent throw, so it is encoded
  // first: `50%` becomes `50%25` and decodes to `50%` again.
  const decoded = decodeURIComponent(name.replace(/%(?![\da-f]{2})/gi, '%25'));
  const place = name && (shown.getElementsByName(decoded)[0] ?? shown.getElementById(decoded));
  if (place) place.scrollIntoView();
  return !!place;
}

/** Gives the browser's own pages their links and forms. */
export function bindInternalLinks(browser: AppSkyglass, shown: Document): void {
  for (const anchor of shown.querySelectorAll<HTMLElement>('a[data-sg-go]')) {
    anchor.addEventListener('click', (event) => {
      event.preventDefault();
      browser.navigate(anchor.dataset.sgGo!);
    });
  }
  for (const anchor of shown.querySelectorAll<HTMLElement>('a[data-sg-remove]')) {
    anchor.addEventListener('click', (event) => {
      event.preventDefault();
      keepBookmarks(bookmarks().filter(({ url }) => url !== anchor.dataset.sgRemove));
      // The list was drawn from the old bookmarks, so the same address is loaded again; `replace`
      // asks for that in place of the present entry.
      browser.navigate(browser.currentUrl, { replace: true });
    });
  }
  shown.querySelector('[data-sg-clear]')?.addEventListener('click', (event) => {
    event.preventDefault();
    forgetVisits();
    browser.navigate(browser.currentUrl, { replace: true });
  });
  shown.querySelector('#sg-search-form')?.addEventListener('submit', (event) => {
    event.preventDefault();
    const query = shown.querySelector<HTMLInputElement>('#sg-search-form [name="q"]')?.value.trim();
    // Encoding keeps signs such as `&` or `#` inside the query: `red & blue` is sent as
    // `red%20%26%20blue`.
    if (query) browser.navigate(browser.searchEngine + encodeURIComponent(query));
  });
  shown.querySelector('#sg-connect-form')?.addEventListener('submit', (event) => {
    event.preventDefault();
    window.appDialUp?.open?.();
  });
}
