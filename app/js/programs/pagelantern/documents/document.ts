import { Icons } from '#shell/icons.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';

export interface Page {
  subhead: string;
  heading: string;
  /** Markup. */
  bodyHtml: string;
}

export interface PagedDocument {
  title: string;
  author: string;
  pages: readonly Page[];
}

/** A document in both languages; each page names its part, its heading and its text. */
export interface Writing {
  icon: string;
  title: TextPair;
  author: TextPair;
  pages: readonly { subhead: TextPair; heading: TextPair; body: TextPair }[];
}

/** A picture of the machine, four times as large, in place of `[icon-key]` at the start of a paragraph. */
const withPictures = (markup: string): string =>
  markup.replace(/\[([a-z][\w-]+)\]/g, (whole, key) =>
    Icons[key] ? `<span class="lantern-picture">${Icons[key]}</span>` : whole,
  );

export const readWriting = ({ title, author, pages }: Writing): PagedDocument => ({
  title: inLanguage(title),
  author: inLanguage(author),
  pages: pages.map(({ subhead, heading, body }) => ({
    subhead: inLanguage(subhead),
    heading: inLanguage(heading),
    bodyHtml: withPictures(inLanguage(body)),
  })),
});
