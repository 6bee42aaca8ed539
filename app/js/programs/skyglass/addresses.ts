export interface Settings {
  /** Pages run their own scripts where they are drawn. */
  javascript: boolean;
  /** Pages get a counter and badges. */
  decorate: boolean;
  /** Pictures are shown in 216 colours. */
  websafe: boolean;
}

/** The address that a text in the address bar stands for: what is none is searched for. */
export function normalize(input: string, homeUrl: string, searchEngine: string): string {
  const text = input.trim();
  if (!text) return homeUrl;
  if (/^about:/i.test(text)) return text.toLowerCase();
  if (/^(https?|mailto):/i.test(text)) return text;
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
