import { escape } from '#lib/escape.ts';

/** Whole words that the wiki calls otherwise, in any case: what stands there, and what is shown. */
export const replacements: readonly (readonly [name: string, instead: string])[] = [];

const asIs = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** Texts of the game and of visitors, without what an old screen cannot show. */
export function normText(text: string | undefined, player = 'Пассажир', words = replacements): string {
  let clean = (text ?? '')
    .replaceAll('{name}', player)
    .replace(/\{([^{}|]*)\|[^{}]*\}/g, '$1')
    .replaceAll('—', '-')
    .replaceAll('★', '*')
    .replace(/[\u{1F300}-\u{1FAFF}\u{2600}-\u{26FF}\u{2700}-\u{27BF}]/gu, '');
  for (const [name, instead] of words)
    clean = clean.replace(new RegExp(`(?<![\\p{L}\\p{N}_])${asIs(name)}(?![\\p{L}\\p{N}_])`, 'giu'), () => instead);
  return clean;
}

/** Where a link of the wiki's own markup leads, as a path of the site; nothing for what nobody has written. */
export type Resolve = (target: string) => string | undefined;

export interface Markup {
  /** The site's address, before each path. */
  base: string;
  resolve: Resolve;
  isMap(id: string): boolean;
}

const plain = (escaped: string) =>
  escaped.replace(/&(amp|lt|gt|quot|#39|#x27);/g, (_, name: string) =>
    name === 'amp' ? '&' : name === 'lt' ? '<' : name === 'gt' ? '>' : name === 'quot' ? '"' : "'",
  );

/** `[[target|label]]`, `\`code\`` and new lines; everything else is text. */
export function formatWikiText(raw: string, { base, resolve, isMap }: Markup): string {
  return escape(raw)
    .replace(/\[\[([^\]|]+)(?:\|([^\]]*))?\]\]/g, (_, target: string, label?: string) => {
      const shown = label || target.replace(/^[^:]*:(?=.)/, '');
      const path = resolve(plain(target));
      return path ? `<a data-url="${escape(base + path)}">${shown}</a>` : `<span class="vm-unwritten">${shown}</span>`;
    })
    .replace(/`([^`]+)`/g, (_, code: string) =>
      isMap(plain(code)) ? `<a data-url="${base}/atlas?map=${code}"><code>${code}</code></a>` : `<code>${code}</code>`,
    )
    .replace(/\r?\n/g, '<br>');
}

/** The first paragraph begins with a large letter, as in books. */
export function treatiseBody(paragraphs: readonly string[], markup: Markup): string {
  return paragraphs
    .map((text, index) => {
      const hasCap = index === 0 && /^[А-ЯЁA-Z]/.test(text);
      const body = formatWikiText(hasCap ? text.slice(1) : text, markup);
      return `<p>${hasCap ? `<span class="vm-cap">${text[0]}</span>` : ''}${body}</p>`;
    })
    .join('');
}
