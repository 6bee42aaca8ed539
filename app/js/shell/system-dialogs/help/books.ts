import type { TextPair } from '../../texts.ts';
import { accessoriesBook } from './books/accessories.ts';
import { documentsBook } from './books/documents.ts';
import { filesBook } from './books/files.ts';
import { gamesBook } from './books/games.ts';
import { keysBook } from './books/keys.ts';
import { listeningBook } from './books/listening.ts';
import { looksBook } from './books/looks.ts';
import { moreBook } from './books/more.ts';
import { picturesBook } from './books/pictures.ts';
import { programsBook } from './books/programs.ts';
import { talkingBook } from './books/talking.ts';
import { troubleBook } from './books/trouble.ts';
import { welcomeBook } from './books/welcome.ts';
import { windowsBook } from './books/windows.ts';

/**
 * Links in the markup: `data-topic` leads to another topic, `data-run` opens what the Run box would open. Keywords are
 * separated by a comma and a blank.
 */
interface HelpTopic {
  id: string;
  /** Ids of the programs that it is about; one of its own name is meant in any case. */
  programs?: readonly string[];
  title: TextPair;
  keywords: TextPair;
  content: TextPair;
}

export interface HelpBook {
  title: TextPair;
  topics: readonly HelpTopic[];
}

export const books: readonly HelpBook[] = [
  welcomeBook,
  windowsBook,
  filesBook,
  documentsBook,
  talkingBook,
  accessoriesBook,
  picturesBook,
  listeningBook,
  looksBook,
  programsBook,
  gamesBook,
  moreBook,
  troubleBook,
  keysBook,
];
