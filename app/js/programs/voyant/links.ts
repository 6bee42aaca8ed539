import { readAddress } from '#shell/sites/address.ts';

/** The element of the page that a fragment names, by its id or as an anchor. */
function findAnchor(frame: HTMLElement, name: string): Element | null {
  if (!name) return frame.firstElementChild;
  return frame.querySelector(`#${CSS.escape(name)}, a[name="${CSS.escape(name)}"]`);
}

/** Goes to the place on the page that an address names after its `#`, if the page has it. */
export function showFragment(frame: HTMLElement, address: string): void {
  const name = readAddress(address).fragment;
  if (name) findAnchor(frame, name)?.scrollIntoView();
}

const linkAt = (frame: HTMLElement, event: Event): HTMLElement | undefined => {
  const link = (event.target as Element).closest<HTMLElement>('[data-url], a[href]');
  return link && frame.contains(link) ? link : undefined;
};
const targetOf = (link: HTMLElement | undefined) => link?.dataset.url ?? link?.getAttribute('href') ?? '';

/** Links that the browser around us does not know as such: its keys pass them over. */
const ownLinks = ':is(a:not([href], [name]), [data-url]:not(a, button))';

export function reachLinks(frame: HTMLElement): void {
  for (const link of frame.querySelectorAll<HTMLElement>(`${ownLinks}:not([tabindex])`)) {
    link.tabIndex = 0;
    link.role ??= 'link';
  }
}

/** Links to pages that somebody has seen have another colour, unless the site has chosen one. */
export function markVisited(frame: HTMLElement, addresses: Iterable<string>): void {
  const visited = new Set(addresses);
  for (const link of frame.querySelectorAll<HTMLElement>('a')) {
    if (visited.has(targetOf(link))) link.classList.add('is-visited');
  }
}

/**
 * Makes every element with `data-url` a link, also those that a site adds later. Nothing on a page leads out of the
 * machine: an ordinary address goes the same way, and a sent form stays where it is.
 */
export function serveLinks(
  frame: HTMLElement,
  go: (address: string) => void,
  showTarget: (address: string) => void,
  signal: AbortSignal,
): void {
  const follow = (event: Event) => {
    const link = linkAt(frame, event);
    if (!link || (event.defaultPrevented && !link.dataset.url)) return; // The site has acted on it.
    event.preventDefault();
    const target = targetOf(link);
    if (target.startsWith('#')) findAnchor(frame, target.slice(1))?.scrollIntoView();
    else if (/^mailto:/i.test(target)) void window.appPostvane?.composeTo?.(target);
    else if (target) go(target);
  };
  frame.addEventListener('click', follow, { signal });
  frame.addEventListener(
    'keydown',
    (event) => {
      const link = event.target as HTMLElement;
      if (event.key !== 'Enter' || event.defaultPrevented || !link.matches(ownLinks)) return;
      event.preventDefault();
      link.click();
    },
    { signal },
  );
  const watch = new MutationObserver(() => reachLinks(frame));
  watch.observe(frame, { childList: true, subtree: true });
  signal.addEventListener('abort', () => watch.disconnect());
  frame.addEventListener('auxclick', (event) => event.preventDefault(), { signal });
  frame.addEventListener('submit', (event) => event.preventDefault(), { signal });
  let pointed: HTMLElement | undefined;
  const point = (event: Event) => {
    const link = linkAt(frame, event);
    if (link === pointed) return;
    pointed = link;
    showTarget(targetOf(link));
  };
  frame.addEventListener('pointerover', point, { signal });
  frame.addEventListener('pointerleave', () => pointed && showTarget(''), { signal });
}
