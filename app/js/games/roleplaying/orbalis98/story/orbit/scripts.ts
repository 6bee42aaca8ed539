import type { StoryScript } from '../format.ts';

export const scripts: Readonly<Record<string, StoryScript>> = {
  got_contract(game) {
    game.setQuest('contract', 20);
    game.setQuest('litre', 70);
    game.gainXp(300);
  },
};
