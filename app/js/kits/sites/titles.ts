import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';
import { findSite, type SitePage } from '#shell/sites/registry.ts';

/** A page that can be found by itself has a name of its own; the others are called after their site. */
export const titleOfPage = (key: PageKey, pages: readonly SitePage[], address: string): string =>
  pages.find(({ path }) => siteAddress(key, path) === address)?.title ?? findSite(key)?.title ?? '';
