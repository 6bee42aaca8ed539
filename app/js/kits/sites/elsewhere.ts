import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';

/** A link to a page of another site. */
export const elsewhere = (site: PageKey, text: string, path = '/'): string =>
  `<a data-url="${siteAddress(site, path)}">${text}</a>`;
