import type { Site, SitePage } from '#shell/sites/registry.ts';

const mostPages = 30;
const unread = 'header, nav, footer, aside, form, button, select, style, svg';
const blocks = 'p, div, li, td, th, dt, dd, br, h1, h2, h3, h4, pre';

/** The addresses within the site that a page leads to; searching is left to visitors. */
function pathsOn(shown: Document, baseUrl: string): string[] {
  return Array.from(shown.querySelectorAll<HTMLElement>('[data-url]'), ({ dataset }) =>
    dataset.url!.replace(/#.*/s, ''),
  )
    .filter((address) => address.startsWith(`${baseUrl}/`))
    .map((address) => address.slice(baseUrl.length))
    .filter((path) => !path.startsWith('/search'));
}

function linesOf(shown: Document): string[] {
  for (const part of shown.querySelectorAll(unread)) part.remove();
  for (const block of shown.querySelectorAll(blocks)) {
    block.before('\n');
    block.after('\n');
  }
  const text = (shown.querySelector('main') ?? shown.body).textContent;
  return text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);
}

/** Reads the pages of a site as they are shown, following its own links from the front page on. */
export function walkThrough(site: Site, baseUrl: string): SitePage[] {
  const paths = new Set(['/']);
  const read: { path: string; title: string; lines: string[] }[] = [];
  const times = new Map<string, number>();
  for (const path of paths) {
    const address = baseUrl + path;
    const shown = new DOMParser().parseFromString(site.renderSite(address), 'text/html');
    for (const next of pathsOn(shown, baseUrl)) if (paths.size < mostPages) paths.add(next);
    const lines = linesOf(shown);
    for (const line of new Set(lines)) times.set(line, (times.get(line) ?? 0) + 1);
    read.push({ path, title: site.getPageTitle?.(address) ?? '', lines });
  }
  // What stands on many pages says nothing about any but the first.
  const often = Math.max(2, read.length / 3);
  return read.map(({ path, title, lines }) => ({
    path,
    title,
    text: lines.filter((line) => path === '/' || times.get(line)! <= often).join(' '),
  }));
}
