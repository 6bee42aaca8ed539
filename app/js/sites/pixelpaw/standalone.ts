import { decodePart } from '#shell/sites/address.ts';
import { beginPage } from '#shell/sites/showing.ts';
import { pixelpawSite } from './site.ts';

const inFragment = () => decodePart(location.hash.slice(1));

/** Puts the club into a page that has nothing else. Its links are fragments, so the browser's own Back goes back. */
export function startAlone(mount: HTMLElement | null): void {
  if (!mount) return;
  const { baseUrl } = pixelpawSite;
  const show = (address: string) => {
    beginPage(mount, pixelpawSite);
    mount.innerHTML = pixelpawSite.renderSite(address);
    for (const link of mount.querySelectorAll<HTMLAnchorElement>(`a[data-url^="${baseUrl}"]`))
      link.href = `#${link.dataset.url?.slice(baseUrl.length).replace(/^\/?$/, '/news')}`;
    pixelpawSite.attachEvents(mount);
    scrollTo(0, 0);
  };
  const asked = new URLSearchParams(location.search).get('section');
  if (asked) history.replaceState(null, '', `${location.pathname}#${encodeURIComponent(asked)}`); // Or it would win again.
  addEventListener('hashchange', () => show(inFragment() || 'news'));
  show(inFragment() || 'news');
}
