/*
 * Joins the chapters, the people, the street lines and the three parts of the job list into the
 * one object that a game is built with.
 */
import type { Story } from '../rules/game.ts';
import { chapters } from './chapters.ts';
import { first } from './first.ts';
import { frenzies } from './frenzies.ts';
import { CHARACTERS } from './people.ts';
import { second } from './second.ts';
import { FARE_LINES, RUDE } from './street-talk.ts';
import { third } from './third.ts';

export const story: Story = {
  CHAPTERS: chapters,
  CHARACTERS,
  MISSION_LIST: [...first, ...second, ...third],
  FRENZIES: frenzies,
  FARE_LINES,
  RUDE,
};
