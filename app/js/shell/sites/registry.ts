import type { VoyantNeighbour } from '../neighbours/voyant.ts';
import type { WindowRecord } from '../windows.ts';
import { keyOfHost, type PageKey } from './hosts.ts';

/** A page worth finding by itself. */
export interface SitePage {
  path: string;
  title: string;
  about?: string;
  /** What is written there, for the search engine. */
  text?: string;
}

/** A site: turns an address into a page, and serves the controls of that page. */
export interface Site {
  baseUrl?: string;
  /** The markup of the whole page. It touches no document; visitors' texts in it are escaped. */
  renderSite(address: string, browser?: VoyantNeighbour): string;
  /** Binds the page that has just been put into the container. Links need nothing: `data-url` is enough. */
  attachEvents?(window: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void;
  getPageTitle?(address: string): string;
  /** Its pages with their texts, for the search engine; asked once the site is loaded. */
  pagesToSearch?(): readonly SitePage[];
}

/** Shelves of the catalogue of sites. */
export type SiteTopic = 'computers' | 'games' | 'music' | 'cinema' | 'reading' | 'people' | 'shops' | 'mysteries';

/** What a site's folder tells the machine about it, long before it is opened. */
export interface SiteEntry {
  /** Names its host in `hosts.ts`, and its page-wide name: `knowlary` stands on the page as `knowlarySite`. */
  key: PageKey;
  /** In the browser's title bar where the site has no `getPageTitle`, in lists of links and in search results. */
  title: string;
  /** One sentence for the search engine and the catalogue of sites. */
  about: string;
  topic: SiteTopic;
  /** Further words by which the search engine finds it. */
  words?: string;
  /** Pages worth finding by themselves. */
  pages?: readonly SitePage[];
  /** Its code and content, loaded when it is first opened. */
  load(): Promise<Site>;
  /** Binds by the container alone. */
  takesOnlyContainer?: boolean;
}

const entries = new Map<PageKey, SiteEntry>();
const sites = new Map<PageKey, Site>();
const loading = new Map<PageKey, Promise<Site>>();

export function registerSite(entry: SiteEntry): void {
  entries.set(entry.key, entry);
}

export const allSites = (): SiteEntry[] => [...entries.values()];
export const findSite = (key: string): SiteEntry | undefined => entries.get(key as PageKey);

/** The site if it has been opened before. */
export const loadedSite = (key: string): Site | undefined => sites.get(key as PageKey);

/** The site that owns an address. */
export function siteAt(address: string): SiteEntry | undefined {
  const host = /^(?:https?:\/\/)?([^/?#]+)/i.exec(address.trim())?.[1] ?? '';
  const key = keyOfHost(host);
  return key && entries.get(key);
}

/**
 * For others that call a site's operations: `await loadSite('gavelry')`, then `window.gavelrySite?.placeBid(…)`. Answers
 * nothing when there is no such site.
 */
export async function loadSite(key: PageKey): Promise<Site | undefined> {
  const entry = entries.get(key);
  if (!entry) return undefined;
  let arrival = loading.get(key);
  if (!arrival) {
    arrival = entry.load().then((site) => {
      sites.set(key, site);
      (window as unknown as Record<string, Site>)[`${key}Site`] = site;
      return site;
    });
    loading.set(key, arrival);
    arrival.catch(() => loading.delete(key)); // It may be tried again.
  }
  return arrival;
}
