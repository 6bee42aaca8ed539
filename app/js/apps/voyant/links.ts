/** The element of the page that a fragment names, by its id or as an anchor. */
function findAnchor(frame: HTMLElement, name: string): Element | null {
  if (!name) return frame.firstElementChild;
  return frame.querySelector(`#${CSS.escape(name)}, a[name="${CSS.escape(name)}"]`);
}

const linkAt = (frame: HTMLElement, event: Event): HTMLElement | undefined => {
  const link = (event.target as Element).closest<HTMLElement>('[data-url], a[href]');
  return link && frame.contains(link) ? link : undefined;
};
const targetOf = (link: HTMLElement | undefined) => link?.dataset.url ?? link?.getAttribute('href') ?? '';

/** Links that have no address of their own are passed over by the Tab key. */
export function reachLinks(frame: HTMLElement): void {
  for (const link of frame.querySelectorAll<HTMLElement>('[data-url]:not(button, [tabindex])')) link.tabIndex = 0;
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
      if (event.key === 'Enter' && (event.target as Element).matches('[data-url]:not(button)')) follow(event);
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
