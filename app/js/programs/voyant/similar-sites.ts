import { siteHosts } from '#shell/sites/hosts.ts';
import { allSites, type SiteEntry } from '#shell/sites/registry.ts';

/** How many letters have to be changed, added or left out to make one word of another. */
function changesBetween(one: string, other: string): number {
  let row = Array.from({ length: other.length + 1 }, (_, index) => index);
  for (const [at, letter] of [...one].entries()) {
    const next = [at + 1];
    for (const [index, wanted] of [...other].entries()) {
      next.push(Math.min(row[index]! + (letter === wanted ? 0 : 1), row[index + 1]! + 1, next[index]! + 1));
    }
    row = next;
  }
  return row.at(-1)!;
}

const firstName = (host: string): string =>
  host
    .toLowerCase()
    .replace(/^(www|chat)\./, '')
    .replace(/\.[^.]*$/, '');

/** The sites that somebody may have meant whose address does not exist. */
export function similarSites(host: string): SiteEntry[] {
  const typed = firstName(host);
  const most = typed.length > 7 ? 2 : 1;
  // Some sites are known by another name than that of their host.
  return allSites().filter(({ key }) =>
    [key, firstName(siteHosts[key])].some((name) => changesBetween(typed, name) <= most),
  );
}
