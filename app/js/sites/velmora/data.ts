/*
 * Turns the wiki's plain-text articles into objects and gathers them with the short notes, the
 * talk seed and a list of revisions in one exported record. The texts are parsed once, when the
 * module loads, and the same parsed lists feed both the record and the revisions, so the id in a
 * revision is that of an article in the record. The groups at the end order the game's characters
 * for the gallery and hold ids alone.
 */
import { coneNotes, outfitNotes, petNotes, talkSeed } from './notes.ts';
import { antagonists, controllingIdeas, motifs, puzzles } from './stories.ts';
import { factions, systems, worlds } from './systems.ts';

export interface Article {
  id: string;
  title: string;
  by: string;
  paragraphs: readonly string[];
  /**
   * Absent when the text has no divider line, so a reader can tell no spoiler from one without
   * paragraphs.
   */
  spoiler?: { title: string; paragraphs: readonly string[] };
}
export interface Revision {
  page: string;
  date: string;
  user: string;
}

/** Reads articles as they are written down: a head with `=`, a line for each paragraph, `!` before what gives away. */
export function readArticles(text: string): Article[] {
  const articles: Article[] = [];
  // The slice drops whatever stands before the first head; a text without a head gives no
  // articles.
  for (const part of text.split(/^= /m).slice(1)) {
    const [head = '', ...lines] = part.split('\n').filter(Boolean);
    const [id = '', title = '', by = ''] = head.split(' | ');
    // Only the first such line divides. With the lines "a", "! b", "c" the index is 1: a stays
    // open, b becomes the spoiler's title and c its text.
    const at = lines.findIndex((line) => line.startsWith('! '));
    articles.push({
      id,
      title,
      by,
      paragraphs: at < 0 ? lines : lines.slice(0, at),
      ...(at >= 0 && { spoiler: { title: lines[at]!.slice(2), paragraphs: lines.slice(at + 1) } }),
    });
  }
  return articles;
}

const notesOf = (notes: Readonly<Record<string, readonly [string, string]>>) =>
  Object.entries(notes).map(([id, [by, text]]) => ({ id, by, text }));

const written = {
  systems: readArticles(systems),
  factions: readArticles(factions),
  worlds: readArticles(worlds),
  puzzles: readArticles(puzzles),
  themes: {
    controllingIdeas: readArticles(controllingIdeas),
    antagonists: readArticles(antagonists),
    motifs: readArticles(motifs),
  },
};

/** In which order the five have written, day after day, back from the site's today. */
function writeRevisions(): Revision[] {
  const { systems: how, factions: who, worlds: where, puzzles: riddles, themes } = written;
  // The order decides the date: pages listed first get the newest days, so themes come out latest
  // and systems oldest.
  const pages = [
    ...Object.values(themes).flatMap((list) => list.map(({ id, by }) => [`theme:${id}`, by] as const)),
    ...riddles.map(({ id, by }) => [`puzzle:${id}`, by] as const),
    ...where.map(({ id, by }) => [`world:${id}`, by] as const),
    ...who.map(({ id, by }) => [`faction:${id}`, by] as const),
    ...how.map(({ id, by }) => [`system:${id}`, by] as const),
  ];
  return pages.map(([page, user], index) => {
    // Two pages share a day. Index 0 and 1 fall on 20.01.2000, index 2 on the 19th; index 40 asks
    // for day 0 of January, which Date turns into 31.12.1999.
    const day = new Date(2000, 0, 20 - Math.floor(index / 2));
    const two = (value: number) => String(value).padStart(2, '0');
    return { page, user, date: `${two(day.getDate())}.${two(day.getMonth() + 1)}.${day.getFullYear()}` };
  });
}

export const lumewayWikiData = {
  ...written,
  outfits: notesOf(outfitNotes),
  pets: notesOf(petNotes),
  cones: notesOf(coneNotes),
  revisions: writeRevisions(),
  talkSeed,
};

/** Where everybody sits; whoever is named twice is shown once, and the last group takes the rest. */
export const characterGroups: readonly { key: string; title: string; ids?: readonly string[] }[] = [
  {
    key: 'coach7',
    title: 'Вагон 7 и ресторан',
    ids: ['trail', 'ilyena', 'pellin', 'haldor', 'sellwyn', 'galdo', 'dravick', 'quillane', 'orlec'],
  },
  { key: 'coach8', title: 'Спальный вагон', ids: ['ludvig', 'emmerly', 'mirabo', 'grevald'] },
  {
    key: 'station',
    title: 'Станция «Vessmark»',
    ids: ['vessmark', 'pavrin', 'kestrin', 'flamlet', 'lirra', 'ysmene', 'brosk', 'tamsel', 'velia', 'zelna'],
  },
  {
    key: 'whitmarrow',
    title: 'Whitmarrow и дворец',
    ids: ['vostrik', 'basko', 'lutessa', 'nerinna', 'dorrin', 'sabrel', 'rhaniel'],
  },
  { key: 'terminus', title: 'Конечная', ids: ['maelor', 'mirrel', 'thevessmark', 'silvette', 'fennick', 'wrenna'] },
  { key: 'others', title: 'Сядут, когда прицепят вагон' },
];
