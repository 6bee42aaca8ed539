import { setQuest } from '../../rules/story.ts';
import type { StoryScript } from '../format.ts';

export const scripts: Readonly<Record<string, StoryScript>> = {
  got_contract(game) {
    setQuest(game, 'contract', 20);
    setQuest(game, 'litre', 70);
    game.gainXp(300);
  },
};
