export interface Settings {
  /** Pages run their own scripts where they are drawn. */
  javascript: boolean;
  /** Pages get a counter and badges. */
  decorate: boolean;
  /** Pictures are shown in 216 colours. */
  websafe: boolean;
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** A bare name with the ending of a document; none of these ends the name of a host. */
const documentName = /^[^\\/:?]+\.(txt|doc|rtf|ini|log|bmp|png|jpe?g|gif|wav|mp3|mid|avi|mp4|bat|exe)$/i;

/** What names a file or folder of this machine, as a command line writes it: no server may hear of it. */
export function ownPlace(input: string): string | undefined {
  const text = input.trim().replace(/^"(.*)"$/, '$1');
  const address = /^file:[\\/]*(.*)$/is.exec(text)?.[1];
  if (address === undefined) {
    const isOwn = /^[a-z]:([\\/]|$)|\\/i.test(text) || documentName.test(text);
    return isOwn ? text.replaceAll('/', '\\') : undefined;
  }
  const path = decoded(address)
    .replaceAll('/', '\\')
    .replace(/^([a-z])\|/i, '$1:');
  return /^[a-z]:/i.test(path) ? path : `C:\\${path}`;
}

/** The address that a text in the address bar stands for: what is none is searched for. */
export function normalize(input: string, homeUrl: string, searchEngine: string): string {
  const text = input.trim();
  if (!text) return homeUrl;
  if (/^https?:/i.test(text)) return text;
  const place = ownPlace(text);
  if (place) return `file:///${place}`;
  if (/^about:/i.test(text)) return text.toLowerCase();
  if (/^mailto:/i.test(text)) return text;
  const isHost = /^[\p{L}\d_-]+(\.[\p{L}\d_-]+)+($|[/?:])/u.test(text) || /^localhost(:\d+)?/.test(text);
  return isHost ? `http://${text}` : searchEngine + encodeURIComponent(text);
}

/** Where the host shows a page. */
export function gatewayUrl(url: string, { javascript, decorate, websafe }: Settings, reload = false): string {
  return (
    `/skyglass/page?url=${encodeURIComponent(url)}` +
    `${javascript ? '' : '&mode=static'}${decorate ? '' : '&deco=0'}${websafe ? '' : '&colors=full'}${reload ? '&reload=1' : ''}`
  );
}

/** The real address behind a link of a shown page. */
export function targetOfLink(anchor: Element, currentUrl: string): string {
  const href = anchor.getAttribute('href') ?? '';
  if (href.startsWith('/skyglass/page?')) return new URLSearchParams(href.slice(href.indexOf('?'))).get('url') ?? '';
  return href.startsWith('#') ? currentUrl.replace(/#.*/s, '') + href : href;
}

export const hostOf = (url: string): string => (URL.canParse(url) ? new URL(url).host : '');
