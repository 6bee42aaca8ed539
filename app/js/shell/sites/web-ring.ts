import { escape } from '../../lib/escape.ts';
import { webGif } from '../icons.ts';
import { inLanguage } from '../texts.ts';
import { type PageKey, siteAddress } from './hosts.ts';

/** The members in the order of the round: each leads to the next, the last to the first. */
export const ringMembers: readonly { key: PageKey; title: string }[] = [
  { key: 'lookwell', title: 'Lookwell' },
  { key: 'bookloft', title: 'Bookloft' },
  { key: 'playmoor', title: 'Playmoor' },
  { key: 'echomoss', title: 'Echomoss' },
  { key: 'hoopcomet', title: 'Hoopcomet' },
  { key: 'y2k', title: 'Час Ноль' },
  { key: 'tunebarrel', title: 'Tunebarrel' },
  { key: 'pingle', title: 'Pingle' },
];

/** The bar at the foot of a page that belongs to the ring; a site that is no member leads into it. */
export function webRing(baseUrl: string): string {
  const at = ringMembers.findIndex(({ key }) => baseUrl.startsWith(siteAddress(key)));
  const member = (step: number) => ringMembers[(at + step + ringMembers.length) % ringMembers.length] ?? ringMembers[0];
  const link = (to: { key: PageKey; title: string } | undefined, label: string) =>
    to ? `<a data-url="${siteAddress(to.key, '/')}" title="${escape(to.title)}">${label}</a>` : '';
  const others = ringMembers.filter((_, index) => index !== at);
  const chance = others[Math.floor(Math.random() * others.length)];
  const isMember = at !== -1;
  return (
    `<div class="web-ring">${webGif('globe')}<b>${inLanguage(['Кольцо «Маленький Интернет»', 'The Little Internet Ring'])}</b>` +
    `<span>${link(isMember ? member(-1) : ringMembers.at(-1), inLanguage(['« Назад', '« Back']))} | ${link(chance, inLanguage(['Наугад', 'Random']))} | ` +
    `${link(isMember ? member(1) : ringMembers[0], inLanguage(['Дальше »', 'Next »']))}</span></div>`
  );
}
