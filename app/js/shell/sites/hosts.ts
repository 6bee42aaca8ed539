/**
 * Every name of the simulated web, by page key. The endings are those that a committee proposed in 1997 and that never
 * came to the real web, so none of these can be a real address: firms, the arts, pastimes, people.
 */
export const siteHosts = {
  // The browser's own pages
  voyant: 'voyant.firm',
  softstore: 'store98.firm',
  eveningmodem: 'evening-modem.arts',
  quorvex: 'quorvex.firm',
  guestbook: 'guestbook98.rec',
  quipstack: 'quipstack.rec',
  chat: 'chat98.rec',
  dima: 'dima-web.nom',
  blazecard: 'blazecard.firm',
  // The web ring
  bookloft: 'bookloft.arts',
  playmoor: 'playmoor.rec',
  echomoss: 'echomoss.rec',
  hoopcomet: 'hoopcomet.arts',
  y2k: 'year2000.firm',
  tunebarrel: 'tunebarrel.firm',
  pingle: 'pingle.firm',
  lookwell: 'lookwell.firm',
  // Firms and shops
  brightwork: 'brightwork.firm',
  decorama: 'decorama.rec',
  galeforge: 'galeforge.firm',
  gantry: 'gantry.firm',
  gavelry: 'gavelry.firm',
  marshlight: 'marshlight.firm',
  meshwright: 'meshwright.firm',
  ostler: 'ostler.firm',
  pellory: 'pellory.firm',
  pointhaven: 'pointhaven.firm',
  sentrel: 'sentrel.firm',
  thornquill: 'thornquill.firm',
  vordex: 'vordex.firm',
  // Press, literature, knowledge
  flickcellar: 'flickcellar.arts',
  glitchpress: 'glitchpress.arts',
  knowlary: 'knowlary.arts',
  quirebook: 'quirebook.arts',
  tunepost: 'tunepost.arts',
  vestrand: 'vestrand.arts',
  // Pastimes
  burrowtown: 'burrowtown.rec',
  critterfold: 'critterfold.rec',
  dizediv: 'dizediv.rec',
  duskmeadow: 'duskmeadow.rec',
  grimtavern: 'grimtavern.rec',
  hintcrypt: 'hintcrypt.rec',
  inkreel: 'inkreel.rec',
  joypit: 'joypit.rec',
  lanternroom: 'lanternroom.rec',
  lumeway: 'lumeway.rec',
  neonbrass: 'neonbrass.rec',
  pinnet: 'pinnet-fans.nom',
  pixelpaw: 'pixelpaw.rec',
  poligon: 'poligon.arts',
  reelvault: 'reelvault.rec',
  romstead: 'romstead.rec',
  solderhall: 'solderhall.rec',
  tarnlock: 'tarnlock.rec',
  thumpdrome: 'thumpdrome.rec',
  toonbarn: 'toonbarn.arts',
  veilcase: 'veilcase.rec',
  velmora: 'velmora.arts',
  zevvo: 'zevvo.rec',
} as const;

/** The short lower-case name of a site; `identifyPageKey` answers it, and the assistant knows sites by it. */
export type PageKey = keyof typeof siteHosts;

/** Other names under which some sites answer. */
export const aliasHosts: Partial<Record<PageKey, readonly string[]>> = {
  sentrel: ['velderin.firm', 'sentrel-lab.firm', 'strainlog.firm', 'sentrel.arts'],
};

/** `siteAddress('knowlary', '/wiki/main')`: for links to other sites, and as `baseUrl` without a path. */
export function siteAddress(key: PageKey, path = ''): string {
  return `http://${key === 'lanternroom' ? 'chat' : 'www'}.${siteHosts[key]}${path}`;
}

const keysByHost = new Map<string, PageKey>(
  (Object.entries(siteHosts) as [PageKey, string][]).flatMap(([key, host]) =>
    [host, ...(aliasHosts[key] ?? [])].map((name): [string, PageKey] => [name, key]),
  ),
);

/** The site that answers to a host, whatever its letters' case, with or without `www.` or `chat.` in front. */
export function keyOfHost(host: string): PageKey | undefined {
  const name = host.toLowerCase().replace(/:\d+$/, '').replace(/\.$/, '');
  return keysByHost.get(name) ?? keysByHost.get(name.replace(/^(www|chat)\./, ''));
}
