import { elsewhere } from '#kits/sites/elsewhere.ts';
import { type PageKey, siteHosts } from '#shell/sites/hosts.ts';
import type { Article } from './article.ts';

/** Where one reads on about a subject that has no site of its own name. */
const subjects: Record<string, readonly [site: PageKey, path?: string]> = {
  antivirus: ['sentrel'],
  cartridge: ['romstead'],
  counter: ['burrowtown'],
  demoscene: ['glitchpress'],
  encoding: ['quirebook'],
  homepage: ['burrowtown', '/homestead'],
  joystick: ['romstead'],
  monitor: ['solderhall'],
  mp3: ['tunebarrel'],
  netdays: ['y2k'],
  'pinnet-fans': ['pinnet'],
  screensaver: ['decorama', '/screensavers'],
  search: ['lookwell'],
  shareware: ['softstore'],
  signal1420: ['veilcase'],
  tarvik: ['sentrel', '/strainlog?id=tarvik'],
  upgrade: ['solderhall', '/rig'],
  videopirate: ['inkreel'],
  wallpaper: ['decorama'],
  webring: ['lookwell'],
};

/** Links from an article to a site about its subject; none from that to the encyclopedia itself. */
export function outsideLink(id: string, article: Article | undefined): string {
  const own = Object.hasOwn(siteHosts, id) && id !== 'knowlary' ? ([id as PageKey] as const) : undefined;
  const [site, path = '/'] = article?.outside ?? own ?? (Object.hasOwn(subjects, id) ? subjects[id]! : []);
  return site ? elsewhere(site, `www.${siteHosts[site]}${path === '/' ? '' : path}`, path) : '';
}
