import { escape } from '#lib/escape.ts';

interface NotFoundPage {
  /** Of the address that leads nowhere. */
  path: string;
  host: string;
  version?: string;
  /** Markup of a link home, after the rule. */
  home?: string;
}

/** The page of a web server that has no such document. */
export function notFoundPage({ path, host, version = '1.3.3', home = '' }: NotFoundPage): string {
  return (
    `<div class="web-not-found"><h1>Not Found</h1><p>The requested URL ${escape(path || '/')} was not found on this ` +
    `server.</p><hr><address>Stablehand/${version} Server at ${escape(host)} Port 80</address>` +
    `${home && `<p>${home}</p>`}</div>`
  );
}
