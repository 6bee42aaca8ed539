/** Russian, English. */
export type Pair = readonly [string, string];

export interface ReleaseNote {
  readonly version: string;
  /** Day first: 24.06.1998. */
  readonly date: string;
  readonly title: Pair;
  readonly summary: Pair;
  /**
   * May be missing: `isNote` puts an empty list in its place, so a note without changes still
   * passes.
   */
  readonly changes?: readonly Pair[];
}

export interface NewsItem {
  readonly id: string;
  /** Year first: 1998-06-24. */
  readonly date: string;
  readonly title: Pair;
  readonly text: readonly Pair[];
  readonly link?: string;
}

/**
 * Null means that there was no such document; an empty list means that one came but held nothing
 * that can be shown.
 */
export interface FeedTexts {
  readonly notes: { readonly versions: readonly ReleaseNote[] } | null;
  readonly news: { readonly items: readonly NewsItem[] } | null;
}

const isPair = (value: unknown): boolean =>
  Array.isArray(value) && value.length === 2 && value.every((text) => typeof text === 'string');
const arePairs = (value: unknown): boolean => Array.isArray(value) && value.every(isPair);

/**
 * `Object(value)` turns null or a bare number into an object without these fields, so such an
 * entry is refused instead of throwing.
 */
function isNote(value: unknown): value is ReleaseNote {
  const { version, date, title, summary, changes = [] } = Object(value) as Partial<ReleaseNote>;
  // Only the shape is tested: 24.06.1998 passes and 1998-06-24 does not, and 99.99.1998 would pass
  // too. A missing date becomes the text "undefined" and fails.
  const isDated = typeof version === 'string' && /^\d\d\.\d\d\.\d{4}$/.test(String(date));
  return isDated && isPair(title) && isPair(summary) && arePairs(changes);
}

function isNews(value: unknown): value is NewsItem {
  const { id, date, title, text, link = '' } = Object(value) as Partial<NewsItem>;
  const isDated = typeof id === 'string' && /^\d{4}-\d\d-\d\d$/.test(String(date));
  return isDated && isPair(title) && arePairs(text) && typeof link === 'string';
}

/**
 * Answers an empty list when the document is no object or the named field is no array, so the
 * filters that follow can run on it.
 */
const listIn = (document: unknown, name: string): unknown[] => {
  const list = (Object(document) as Record<string, unknown>)[name];
  return Array.isArray(list) ? list : [];
};

/** What can be shown of the feed's texts. They are kept: one bad entry would spoil every later start of the launcher. */
export const readTexts = ({ notes, news }: { notes: unknown; news: unknown }): FeedTexts => ({
  notes: notes ? { versions: listIn(notes, 'versions').filter(isNote) } : null,
  news: news ? { items: listIn(news, 'items').filter(isNews) } : null,
});
