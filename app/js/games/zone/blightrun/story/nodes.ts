/*
 * Parses the chapters into two tables of scenes keyed by id, one per language, as soon as the
 * module loads, so a malformed scene throws on import. Ids must be unique across chapters:
 * `Object.fromEntries` lets a later duplicate silently replace the earlier scene.
 */
import { cindervale } from './cindervale.ts';
import { dump } from './dump.ts';
import { cindervale as englishCindervale } from './english/cindervale.ts';
import { dump as englishDump } from './english/dump.ts';
import { kilnhollow as englishKilnhollow } from './english/kilnhollow.ts';
import { ploughmark as englishPloughmark } from './english/ploughmark.ts';
import { retold } from './english/retold.ts';
import { stoneweir as englishStoneweir } from './english/stoneweir.ts';
import { window4 as englishWindow4 } from './english/window4.ts';
import { kilnhollow } from './kilnhollow.ts';
import { ploughmark } from './ploughmark.ts';
import { readChapter, type StoryNode } from './scenes.ts';
import { stoneweir } from './stoneweir.ts';
import { window4 } from './window4.ts';

export const chapters = [stoneweir, dump, ploughmark, kilnhollow, cindervale, window4];
/**
 * Must keep the order of `chapters`, since the two are paired by index alone.
 */
export const englishChapters = [
  englishStoneweir,
  englishDump,
  englishPloughmark,
  englishKilnhollow,
  englishCindervale,
  englishWindow4,
];

type Story = Readonly<Record<string, StoryNode>>;

/** All scenes, in the order of the way. */
export const nodes: Story = Object.fromEntries(chapters.flatMap(readChapter));
/**
 * `retold` gets each chapter with its English counterpart, and its result goes through the same
 * parser as the plain chapters.
 */
export const englishNodes: Story = Object.fromEntries(
  chapters.flatMap((chapter, at) => readChapter(retold(chapter, englishChapters[at]!))),
);
