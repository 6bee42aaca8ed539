/** Russian, English. */
export type Pair = readonly [string, string];

export interface ReleaseNote {
  readonly version: string;
  /** Day first: 24.06.1998. */
  readonly date: string;
  readonly title: Pair;
  readonly summary: Pair;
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

export interface FeedTexts {
  readonly notes: { readonly versions: readonly ReleaseNote[] } | null;
  readonly news: { readonly items: readonly NewsItem[] } | null;
}
