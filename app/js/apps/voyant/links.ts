/** The element of the page that a fragment names, by its id or as an anchor. */
function findAnchor(frame: HTMLElement, name: string): Element | null {
  return frame.querySelector(`#${CSS.escape(name)}, a[name="${CSS.escape(name)}"]`);
}

/**
 * Makes every element with `data-url` a link, also those that a site adds later. Nothing on a page leads out of the
 * machine: an ordinary address goes the same way, and a sent form stays where it is.
 */
export function serveLinks(frame: HTMLElement, go: (address: string) => void, signal: AbortSignal): void {
  const follow = (event: Event) => {
    const link = (event.target as Element).closest<HTMLElement>('[data-url], a[href]');
    if (!link || !frame.contains(link)) return;
    event.preventDefault();
    const target = link.dataset.url ?? link.getAttribute('href') ?? '';
    if (target.startsWith('#')) findAnchor(frame, target.slice(1))?.scrollIntoView();
    else if (target) go(target);
  };
  frame.addEventListener('click', follow, { signal });
  frame.addEventListener('auxclick', (event) => event.preventDefault(), { signal });
  frame.addEventListener('submit', (event) => event.preventDefault(), { signal });
}
