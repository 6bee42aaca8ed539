import { beginPage } from '../../shell/sites/showing.ts';
import { pixelpawSite } from './site.ts';

/** Puts the club into a page that has nothing else. Its links lead to other sections in the same place. */
export function startAlone(mount: HTMLElement | null): void {
  if (!mount) return;
  const show = (address: string) => {
    beginPage(mount, pixelpawSite);
    mount.innerHTML = pixelpawSite.renderSite(address);
    pixelpawSite.attachEvents(mount);
    scrollTo(0, 0);
  };
  const follow = (event: Event) => {
    const link = (event.target as Element).closest<HTMLElement>('[data-url]');
    const address = link?.dataset.url ?? '';
    if (!address.startsWith(pixelpawSite.baseUrl)) return;
    event.preventDefault();
    show(address);
  };
  mount.addEventListener('click', follow);
  mount.addEventListener('keydown', (event) => {
    if (event.key === 'Enter') follow(event);
  });
  const asked = new URLSearchParams(location.search).get('section') || location.hash.slice(1);
  show(asked || 'news');
}
