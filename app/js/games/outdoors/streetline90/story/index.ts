import type { Story } from '../rules/game.ts';
import { chapters } from './chapters.ts';
import { first } from './first.ts';
import { frenzies } from './frenzies.ts';
import { CHARACTERS } from './people.ts';
import { FARE_LINES, RUDE } from './street-talk.ts';

export const story: Story = {
  CHAPTERS: chapters,
  CHARACTERS,
  MISSION_LIST: [...first],
  FRENZIES: frenzies,
  FARE_LINES,
  RUDE,
};
