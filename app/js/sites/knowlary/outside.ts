import { elsewhere } from '#kits/sites/elsewhere.ts';
import { type PageKey, siteHosts } from '#shell/sites/hosts.ts';

/** Where one reads on about a subject that has no site of its own name. */
const subjects: Record<string, readonly [site: PageKey, path?: string]> = {
  antivirus: ['sentrel'],
  cartridge: ['romstead'],
  counter: ['burrowtown'],
  blightrun: ['marshlight'],
  demoscene: ['glitchpress'],
  duskmire: ['galeforge'],
  encoding: ['quirebook'],
  gallantry: ['playmoor', '/?tab=reviews'],
  gravemark: ['hintcrypt'],
  homepage: ['burrowtown', '/homestead'],
  joystick: ['romstead'],
  keepraid: ['reelvault'],
  lanewar: ['ostler'],
  monitor: ['solderhall'],
  mp3: ['tunebarrel'],
  netdays: ['y2k'],
  orbalis: ['thornquill', '/calvane'],
  'pinnet-fans': ['pinnet'],
  realmhold: ['hintcrypt', '/pc/realmhold1.html'],
  resonant: ['ostler'],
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
export function outsideLink(id: string): string {
  const own = Object.hasOwn(siteHosts, id) && id !== 'knowlary' ? ([id as PageKey] as const) : undefined;
  const [site, path = '/'] = own ?? (Object.hasOwn(subjects, id) ? subjects[id]! : []);
  return site ? elsewhere(site, `www.${siteHosts[site]}${path === '/' ? '' : path}`, path) : '';
}
