/*
 * Gathers the script texts of the story into one record, each under the name of its import. String
 * keys such as these keep the order in which they are written, so whoever walks the record gets
 * pro, ch1, ch2, inter, ch3 and so on, ending with feast. Moving an entry therefore changes that
 * order, and renaming an import here renames its key too.
 */
import { between } from './between.ts';
import { bonds } from './bonds.ts';
import { ch1 } from './ch1.ts';
import { ch2 } from './ch2.ts';
import { ch3 } from './ch3.ts';
import { ch4 } from './ch4.ts';
import { ch5 } from './ch5.ts';
import { ch6 } from './ch6.ts';
import { ch7 } from './ch7.ts';
import { duets } from './duets.ts';
import { errands } from './errands.ts';
import { evenings } from './evenings.ts';
import { favours } from './favours.ts';
import { feast } from './feast.ts';
import { gatherings } from './gatherings.ts';
import { homeward } from './homeward.ts';
import { inter } from './inter.ts';
import { late } from './late.ts';
import { lettingGo } from './letting-go.ts';
import { levels } from './levels.ts';
import { pastimes } from './pastimes.ts';
import { people } from './people.ts';
import { pro } from './pro.ts';
import { rest } from './rest.ts';
import { roadside } from './roadside.ts';
import { smallPlaces } from './small-places.ts';
import { tales } from './tales.ts';
import { walks } from './walks.ts';

interface ChapterText {
  /**
   * Script source: blocks that each open with a "# label" line, as in rest.ts.
   */
  text: string;
  /** Where a new game begins. */
  start?: string;
}

/** All chapters in the order in which they are read, then what may happen in any of them. */
export const CHAPTER_TEXTS: Readonly<Record<string, ChapterText>> = {
  pro,
  ch1,
  ch2,
  inter,
  ch3,
  ch4,
  ch5,
  ch6,
  ch7,
  rest,
  between,
  favours,
  lettingGo,
  levels,
  bonds,
  evenings,
  late,
  people,
  roadside,
  walks,
  tales,
  pastimes,
  duets,
  errands,
  homeward,
  gatherings,
  smallPlaces,
  feast,
};
