import { cindervale } from './cindervale.ts';
import { dump } from './dump.ts';
import { kilnhollow } from './kilnhollow.ts';
import { ploughmark } from './ploughmark.ts';
import { readChapter, type StoryNode } from './scenes.ts';
import { stoneweir } from './stoneweir.ts';
import { window4 } from './window4.ts';

export const chapters = [stoneweir, dump, ploughmark, kilnhollow, cindervale, window4];

/** All scenes, in the order of the way. */
export const nodes: Readonly<Record<string, StoryNode>> = Object.fromEntries(chapters.flatMap(readChapter));
