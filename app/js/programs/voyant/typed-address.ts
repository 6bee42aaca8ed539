import { keyOfHost, siteAddress, siteHosts } from '#shell/sites/hosts.ts';

const endings = [...new Set(Object.values(siteHosts).map((host) => host.slice(host.lastIndexOf('.'))))];

/** Where a text in the address bar leads: an address, a site by its first name alone, or a question to the search engine. */
export function typedAddress(text: string): string {
  const bare = text.replace(/^([a-z]+):\/\//i, '');
  if (!bare) return siteAddress('voyant', '/');
  if (/^https?:/i.test(text)) return text.replace(/^https?/i, (scheme) => scheme.toLowerCase());
  if (/^[\p{L}\d-]+(\.[\p{L}\d-]+)+\.?(:\d+)?([/?#].*)?$/u.test(bare)) return `http://${bare}`;
  const key = endings.map((ending) => keyOfHost(bare + ending)).find((found) => found !== undefined);
  return key ? siteAddress(key, '/') : siteAddress('lookwell', `/search?q=${encodeURIComponent(text)}`);
}
